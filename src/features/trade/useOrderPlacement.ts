import { useRef, useState } from 'react';

import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { RETAIL_TICK, round2 } from '@/market/money';
import { BUY, SELL } from '@/market/orders';
import type { TradeSide } from '@/market/types';
import { type OrderFailure, submitTradeOrder, type UnplacedOutcome } from '@/orders/placeOrder';
import type { PlaceBuyAutomations } from '@/orders/tradingAutomations';
import { usePlaceOrderMutation } from '@/orders/usePlaceOrderMutation';

import { type ExpiryChoice, type OrderExpiry, resolveOrderExpiry } from './orderExpiry';
import {
  missingFor,
  type OrderDesk,
  type OrderDraft,
  outcomesOf,
  sentPriceOf,
  whyNoOrder,
} from './orderFigures';

const DEMO_PLACEMENT_MS = 700;

export interface PlacedOrder {
  orderId: string | null;
  marketNo: string;
  totalShares: number;
  /** The price sent, for all shares. */
  investedRupees: number;
}

/** An order as the form has it when the button is pressed. */
export interface FormOrder {
  desk: OrderDesk;
  draft: OrderDraft;
  expiry: ExpiryChoice;
  /** The buy order whose shares are sold, if the sale is of one lot. */
  closeOrderId: string | null;
  automations?: PlaceBuyAutomations;
  /** Whether the user couldn't read this price yet, so that he must be told first. */
  isNewPrice: (price: number) => boolean;
}

export interface PlacementOptions {
  /** Another value is another sheet. */
  resetKey: unknown;
  /** Without a record when nothing was really sent. */
  onConfirm: (side: TradeSide, placed?: PlacedOrder) => void;
  onFailure: (failure: OrderFailure, outcome: UnplacedOutcome) => void;
}

/** Why the order can't go out as it is, in an alert's title and text. */
function obstacleTo({ desk, draft }: FormOrder, price: number): [string, string] | null {
  const reason = whyNoOrder(desk);
  if (reason) {
    const body = reason === 'unknown' ? 'trading.marketInfoUnavailable' : 'trading.notTradableBody';
    return [i18n.t('trading.notTradableTitle'), i18n.t(body)];
  }
  const missing = missingFor(desk, draft, draft.qty, price);
  if (missing === 'balance') {
    return [i18n.t('trading.insufficientBalanceTitle'), i18n.t('trading.insufficientBalanceBody')];
  }
  if (missing === 'shares') {
    return [i18n.t('trading.insufficientSharesTitle'), i18n.t('trading.insufficientSharesBody')];
  }
  return null;
}

/** Checks the order of a sheet and sends it, once however often the button is pressed. */
export function useOrderPlacement({ resetKey, onConfirm, onFailure }: PlacementOptions) {
  const { mutateAsync } = usePlaceOrderMutation();

  /** The order under way, or the one that was placed: the sheet is closing then, and one more tap must not buy again. */
  const current = useRef<{ resetKey: unknown } | null>(null);
  const [shown, setShown] = useState<{ resetKey: unknown; desk: OrderDesk } | null>(null);

  function place(order: FormOrder) {
    if (current.current && current.current.resetKey === resetKey) return;
    const { desk, draft } = order;
    const price = sentPriceOf(desk, draft, draft.qty);
    const obstacle = obstacleTo(order, price);
    if (obstacle) {
      showAppAlert(...obstacle);
      return;
    }
    const { orderKind } = draft;
    const expiry = resolveOrderExpiry({ ...order.expiry, orderKind, closesAtIso: desk.market.closesAtIso });
    if (!expiry) {
      onFailure({ message: i18n.t('trading.pickExpiration'), isRiskRejected: false }, 'refused');
      return;
    }
    if (order.isNewPrice(price)) {
      onFailure({ message: i18n.t('trading.priceChanged'), isRiskRejected: false }, 'refused');
      return;
    }

    const underWay = { resetKey, desk };
    current.current = underWay;
    setShown(underWay);
    if (desk.isMock) {
      setTimeout(() => onConfirm(draft.side), DEMO_PLACEMENT_MS);
      return;
    }
    void send(order, price, expiry).then((isPlaced) => {
      if (isPlaced || current.current !== underWay) return;
      current.current = null;
      setShown(null);
    });
  }

  async function send(order: FormOrder, price: number, expiry: OrderExpiry): Promise<boolean> {
    const { desk, draft, closeOrderId, automations } = order;
    const { side, intent, qty, sellMode } = draft;
    const marketNo = desk.market.id;
    const isSale = intent === 'sell';
    const answer = await submitTradeOrder({
      ...expiry,
      marketId: marketNo,
      side,
      qty,
      orderKind: 'limit',
      limitPrice: price,
      priceStep: RETAIL_TICK.step,
      tradeType: isSale ? SELL : BUY,
      closeOrderId,
      automations,
      outcomes: outcomesOf(desk),
      submitOrder: mutateAsync,
      analytics: {
        surface: 'trade',
        kind: draft.orderKind,
        action: isSale && sellMode === 'sell-all' ? sellMode : intent,
      },
    });
    if (answer.outcome !== 'placed') {
      if (answer.failure) onFailure(answer.failure, answer.outcome);
      return false;
    }
    const investedRupees = round2(price * qty);
    onConfirm(side, { orderId: answer.orderId, marketNo, totalShares: qty, investedRupees });
    return true;
  }

  return { place, underWay: shown && shown.resetKey === resetKey ? shown : null };
}
