import { useTranslation } from 'react-i18next';

import type { OrderRow } from '@/market/types';
import { hasHiddenAveragePrecision } from '@/orders/orderFilters';
import { InfoButton } from '@/ui/buttons/InfoButton';

interface Props {
  order: OrderRow;
  testID?: string;
  /** Shows the trades behind the price. */
  onPress: () => void;
}

/** Beside an average price that has more digits than are shown. */
export function AveragePriceInfo({ order, testID = `average-price-info-${order.orderId}`, onPress }: Props) {
  const { t } = useTranslation();
  if (!hasHiddenAveragePrecision(order.exactAvgMatchPrice)) return null;
  return <InfoButton label={t('trading.averagePriceInfoTitle')} testID={testID} onPress={onPress} />;
}
