import * as Haptics from 'expo-haptics';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { store } from '@/core/store';
import type { TradeRequest } from '@/core/store/ui';
import { quoteSide } from '@/market/quoteSide';
import { sideLabels } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { orderDetailHref } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';
import { notifyMarketOrderPlaced } from '@/orders/ownOrders';
import { useToastsAboveFoot } from '@/ui/feedback/toastFloor';

import type { PlacedOrder } from './useOrderPlacement';

interface Options {
  request: TradeRequest | null;
  market: DisplayMarket | null;
  dismiss: () => void;
}

/**
 * What a sheet does once its order is placed: the `onConfirm` of the form. It stays with the request that it was made
 * for, whose sheet may be closed or replaced by the time the answer is here.
 */
export function useTradeOutcome({ request, market, dismiss }: Options) {
  const { t } = useTranslation();
  const toast = useToast();
  const [keptFree, setKeptFree] = useState(Infinity); // on a small phone "Trade" may stand anywhere in the lower half
  useToastsAboveFoot(keptFree);

  return (side: TradeSide, placed?: PlacedOrder) => {
    // Another request may hold the sheet, with an order that the user is still filling in.
    if (request && store.getState().ui.tradeRequest?.nonce === request.nonce) dismiss();
    setKeptFree(0); // what is told next stays longer than the sheet
    const { orderId, marketNo } = placed ?? {};
    if (!orderId || !marketNo) return;

    notifyMarketOrderPlaced(marketNo);
    void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(() => {});
    toast.showWithAction({
      message: t('trading.orderPlaced', {
        label: quoteSide(market ? sideLabels(market, t)[side].label : t(`common.${side}`)),
      }),
      kind: 'success',
      actionLabel: t('trading.viewOrder'),
      onAction: () => openScreen(orderDetailHref(orderId, marketNo)),
    });
  };
}
