import { useBottomSheetModal } from '@gorhom/bottom-sheet';
import * as Haptics from 'expo-haptics';
import { router } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';

import { createModuleStore } from '@/core/moduleStore';
import { useToast } from '@/core/show';
import { store } from '@/core/store';
import type { TradeRequest } from '@/core/store/ui';
import type { TakeAway } from '@/core/toastQueue';
import { quoteSide } from '@/market/quoteSide';
import { sideLabels } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { orderDetailHref } from '@/navigation/links';
import { notifyMarketOrderPlaced } from '@/orders/ownOrders';

import type { PlacedOrder } from './useOrderPlacement';

interface Options {
  request: TradeRequest | null;
  market: DisplayMarket | null;
  dismiss: () => void;
}

/** Takes away the toast of the last order. */
const lastToast = createModuleStore<TakeAway>(null);

/**
 * What a sheet does once its order is placed: the `onConfirm` of the form. It stays with the request that it was made
 * for, whose sheet may be closed or replaced by the time the answer is here.
 */
export function useTradeOutcome({ request, market, dismiss }: Options) {
  const { t } = useTranslation();
  const toast = useToast();
  const { dismissAll: closeSheets } = useBottomSheetModal();
  // Whoever begins the next order has read of the last; on a small phone its toast lies on "Trade".
  useEffect(() => lastToast.get()?.(), []);

  return (side: TradeSide, placed?: PlacedOrder) => {
    // Another request may hold the sheet, with an order that the user is still filling in.
    if (request && store.getState().ui.tradeRequest?.nonce === request.nonce) dismiss();
    const { orderId, marketNo } = placed ?? {};
    if (!orderId || !marketNo) return;

    notifyMarketOrderPlaced(marketNo);
    void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(() => {});
    const takeAway = toast.showWithAction({
      message: t('trading.orderPlaced', {
        label: quoteSide(market ? sideLabels(market, t)[side].label : t(`common.${side}`)),
      }),
      kind: 'success',
      actionLabel: t('trading.viewOrder'),
      onAction: () => {
        closeSheets(); // the user may have opened one meanwhile, which would lie over the order
        router.push(orderDetailHref(orderId, marketNo));
      },
    });
    lastToast.set(takeAway);
  };
}
