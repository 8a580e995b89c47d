import { useRef, useState } from 'react';

import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { RETAIL_TICK, round2 } from '@/market/money';
import { BUY, SELL } from '@/market/orders';
import type { TradeSide } from '@/market/types';
import { hadNoAnswer, type OrderFailure, submitTradeOrder } from '@/orders/placeOrder';
import { usePlaceOrderMutation } from '@/orders/usePlaceOrderMutation';

import { type ExpiryType, type OrderExpiry, resolveOrderExpiry } from './orderExpiry';
import {
  isTradable,
  missingFor,
  type OrderDesk,
  type OrderDraft,
  outcomesOf,
  sentPriceOf,
} from './orderFigures';
import type { PlaceOverrides } from './tradeSheetContexts';

const DEMO_PLACEMENT_MS = 700;

export interface PlacedOrder {
  orderId: string | null;
  marketNo: string;
  totalShares: number;
  /** The price sent, for all shares. */
  investedRupees: number;
}

export interface SentTerms {
  qty: number;
  price: number;
}

interface Options {
  desk: OrderDesk;
  /** With the quantity that a confirm orders. */
  draft: OrderDraft;
  expiry: { expirationEnabled: boolean; expiryType: ExpiryType; expiresAt: string | null };
  /** The buy order whose shares are sold, if the sale is of one lot. */
  closeOrderId: string | null;
  resetKey: unknown;
  /** Told the terms on which an order goes out. */
  onSend: (terms: SentTerms) => void;
  /** Not called when the answer was lost: the order may stand then. */
  onRefused: () => void;
  /** Without a record when nothing was really sent. */
  onConfirm: (side: TradeSide, placed?: PlacedOrder) => void;
  onFailure: (failure: OrderFailure) => void;
}

/** Checks the order of a sheet and sends it, once however often the button is pressed. */
export function useOrderPlacement(options: Options) {
  const { desk, draft, resetKey, onConfirm, onFailure } = options;
  const { market, context, isMock } = desk;
  const { side, intent, orderKind, sellMode } = draft;
  const isSale = intent === 'sell';
  const { mutateAsync } = usePlaceOrderMutation();

  /** The order under way, or the one that was placed: the sheet is closing then, and one more tap must not buy again. */
  const current = useRef<{ resetKey: unknown } | null>(null);
  const [shown, setShown] = useState<{ resetKey: unknown } | null>(null);

  function place(overrides: PlaceOverrides = {}) {
    if (current.current && current.current.resetKey === resetKey) return;
    const alert = (title: string, body: string) => void showAppAlert(title, body);
    if (!isTradable(desk)) {
      const isKnown = isMock || context !== null;
      const body = isKnown ? i18n.t('trading.notTradableBody') : i18n.t('trading.marketInfoUnavailable');
      return alert(i18n.t('trading.notTradableTitle'), body);
    }
    const { qty = draft.qty, limitPrice = draft.limitPrice, automations } = overrides;
    const price = sentPriceOf(desk, { ...draft, limitPrice }, qty);
    const missing = missingFor(desk, draft, qty, price);
    if (missing === 'balance') {
      return alert(i18n.t('trading.insufficientBalanceTitle'), i18n.t('trading.insufficientBalanceBody'));
    }
    if (missing === 'shares') {
      return alert(i18n.t('trading.insufficientSharesTitle'), i18n.t('trading.insufficientSharesBody'));
    }
    const expiry = resolveOrderExpiry({ ...options.expiry, orderKind, closesAtIso: market.closesAtIso });
    if (!expiry) return onFailure({ message: i18n.t('trading.pickExpiration'), isRiskRejected: false });

    const order = { resetKey };
    current.current = order;
    setShown(order);
    options.onSend({ qty, price });
    if (isMock) {
      setTimeout(() => onConfirm(side), DEMO_PLACEMENT_MS);
      return;
    }
    void send({ qty, price }, { ...expiry, automations }).then((isPlaced) => {
      if (isPlaced || current.current !== order) return;
      current.current = null;
      setShown(null);
    });
  }

  async function send({ qty, price }: SentTerms, details: OrderExpiry & Pick<PlaceOverrides, 'automations'>) {
    let isPlaced = false;
    let isLost = false;
    await submitTradeOrder({
      ...details,
      marketId: market.id,
      side,
      qty,
      orderKind: 'limit',
      limitPrice: price,
      priceStep: RETAIL_TICK.step,
      tradeType: isSale ? SELL : BUY,
      closeOrderId: options.closeOrderId,
      outcomes: outcomesOf(desk),
      submitOrder: (order) =>
        mutateAsync(order).catch((error: unknown) => {
          isLost = hadNoAnswer(error);
          throw error;
        }),
      analytics: {
        surface: 'trade',
        kind: orderKind,
        action: isSale && sellMode === 'sell-all' ? sellMode : intent,
      },
      onFailure,
      onConfirm: (_side, orderId) => {
        isPlaced = true;
        const investedRupees = round2(price * qty);
        onConfirm(side, { orderId, marketNo: market.id, totalShares: qty, investedRupees });
      },
    });
    if (!isPlaced && !isLost) options.onRefused();
    return isPlaced;
  }

  return { place, submitting: shown !== null && shown.resetKey === resetKey };
}
