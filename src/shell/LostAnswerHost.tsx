import type { TFunction } from 'i18next';
import { useEffect, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';

import { lookForLostChanges, onLongUnknown } from '@/api/makeSure';
import { NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { useToast } from '@/core/show';
import { useIsAuthenticated } from '@/core/store/auth';
import { useIsOffline } from '@/core/store/network';
import { outcomeLabel, outcomeSide } from '@/market/orders';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { quoteSide } from '@/market/quoteSide';
import type { OrderRow } from '@/market/types';
import { orderDetailHref } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';
import { lookForLostOrders, onLostOrderPlaced } from '@/orders/lookForOrders';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

const nameOf = (order: OrderRow, t: TFunction) =>
  outcomeLabelOrGeneric(outcomeLabel(order), t(`common.${outcomeSide(order) ?? 'yes'}`));

/**
 * For changes whose answer was lost: has them looked for when the line or the user is back, tells of an order, also from
 * before a restart, once it is known to stand, and of others that nobody can tell of for long.
 */
export function LostAnswerHost() {
  const { t } = useTranslation();
  const toast = useToast();
  const isAuthenticated = useIsAuthenticated();
  const isActive = useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);
  const mayLook = !useIsOffline() && isAuthenticated && isActive;

  useEffect(
    () =>
      onLostOrderPlaced((order) => {
        toast.showWithAction({
          message: t('trading.orderPlaced', { label: quoteSide(nameOf(order, t)) }),
          kind: 'success',
          actionLabel: t('trading.viewOrder'),
          onAction: () => openScreen(orderDetailHref(order.orderId, order.marketNo)),
        });
        return true;
      }),
    [t, toast],
  );
  useEffect(() => onLongUnknown(() => toast.show(NETWORK_REQUEST_FAILED_MESSAGE, 'error')), [toast]);
  useEffect(() => {
    if (!mayLook) return;
    lookForLostChanges();
    void lookForLostOrders();
  }, [mayLook]);
  return null;
}
