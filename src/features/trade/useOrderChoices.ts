import { useState } from 'react';

import type { SellMode, TradeIntent } from '@/core/store/ui';
import { complementSharePrice } from '@/market/money';
import { onPriceLadder } from '@/market/sharePrices';
import type { TradeSide } from '@/market/types';

import type { ExpiryChoice, ExpiryType } from './orderExpiry';
import {
  enteredQty,
  markOnLadder,
  MAX_ORDER_QTY,
  type OrderDesk,
  type OrderDraft,
  type OrderKind,
  proposedPriceOf,
  sellableOf,
  sizeMarketBuy,
  startingQty,
} from './orderFigures';

/** What is known of the order when its sheet opens. */
export interface OrderRequest {
  initialSide: TradeSide;
  initialIntent?: TradeIntent;
  sellMode?: SellMode;
  initialLimitPrice?: number | null;
  initialQty?: number | null;
  /** Another value starts the form over. */
  resetKey?: unknown;
}

interface Choices extends Omit<OrderDraft, 'limitPrice'>, ExpiryChoice {
  resetKey: unknown;
  /** Rupees that a market buy is to cost, as typed. */
  amount: number | null;
  /** Null while the price follows the mark. */
  limitPrice: number | null;
  /** A sale opened before the book was known: its price is still to be proposed. */
  awaitsBook: boolean;
}

/** What the user has chosen of the order, and what each choice does to the others. */
export function useOrderChoices(
  desk: OrderDesk,
  {
    initialSide,
    initialIntent = 'buy',
    sellMode,
    initialLimitPrice = null,
    initialQty = null,
    resetKey = 0,
  }: OrderRequest,
) {
  const maxQty =
    sellMode === 'sell-individual' && (initialQty ?? 0) > 0 ? startingQty(initialQty) : MAX_ORDER_QTY;

  /** The price to start from; null where it is the mark, which it then follows. */
  function proposedPrice(side: TradeSide, intent: TradeIntent): number | null {
    const price = proposedPriceOf(desk, side, intent);
    return price === markOnLadder(desk.market, side) && initialLimitPrice === null ? null : price;
  }

  /** A market buy is sized by its amount, and there is none yet. */
  const qtyFor = (orderKind: OrderKind, intent: TradeIntent) =>
    orderKind === 'market' && intent === 'buy' ? 0 : startingQty(initialQty);

  const start = (orderKind: OrderKind): Choices => ({
    resetKey,
    sellMode,
    side: initialSide,
    intent: initialIntent,
    orderKind,
    qty: qtyFor(orderKind, initialIntent),
    amount: null,
    limitPrice:
      initialLimitPrice === null
        ? proposedPrice(initialSide, initialIntent)
        : onPriceLadder(initialLimitPrice),
    awaitsBook: initialIntent === 'sell' && initialLimitPrice === null && !desk.isMock && !desk.context,
    expirationEnabled: false,
    expiryType: 'gtc',
    expiresAt: null,
  });

  const [choices, setChoices] = useState(() => start('limit'));
  const change = (changes: Partial<Choices>) => setChoices((held) => ({ ...held, ...changes }));
  const { side, intent, orderKind } = choices;
  if (choices.resetKey !== resetKey) setChoices(start(orderKind));
  else if (choices.awaitsBook && desk.context) {
    change({ limitPrice: proposedPrice(side, intent), awaitsBook: false });
  }

  function setSide(next: TradeSide) {
    setChoices((held) => {
      if (held.side === next) return held;
      const price = held.limitPrice === null ? null : complementSharePrice(held.limitPrice);
      return { ...held, side: next, limitPrice: price, awaitsBook: false };
    });
  }

  function setIntent(next: TradeIntent) {
    if (next === intent) return;
    const { qty } = draftOf(choices, desk, maxQty);
    const proposal = (of: TradeSide) => ({ limitPrice: proposedPrice(of, next), awaitsBook: false });
    if (next === 'buy') {
      // A market buy is sized anew, by what stands in its field for the amount.
      change({ intent: next, qty: orderKind === 'market' ? 0 : qty, ...proposal(side) });
      return;
    }
    const other: TradeSide = side === 'yes' ? 'no' : 'yes';
    const sold = sellableOf(desk, side) === 0 && sellableOf(desk, other) > 0 ? other : side;
    const sellable = sellableOf(desk, sold);
    const wanted = qty > 0 ? qty : startingQty(initialQty);
    change({
      side: sold,
      intent: next,
      qty: sellable > 0 ? startingQty(Math.min(wanted, sellable)) : wanted,
      amount: null,
      ...proposal(sold),
    });
  }

  return {
    choices,
    maxQty,
    setSide,
    setIntent,
    setOrderKind: (next: OrderKind) => {
      if (next !== orderKind) change({ orderKind: next, qty: qtyFor(next, intent), amount: null });
    },
    setQty: (wanted: number) => change({ qty: enteredQty(wanted, maxQty), amount: null }),
    setAmount: (rupees: number) => change({ amount: rupees }),
    setLimitPrice: (price: number) => change({ limitPrice: onPriceLadder(price), awaitsBook: false }),
    setExpirationEnabled: (expirationEnabled: boolean) => change({ expirationEnabled }),
    setExpiryType: (expiryType: ExpiryType) => change({ expiryType }),
    setExpiresAt: (expiresAt: string | null) => change({ expiresAt }),
  };
}

/** The order that these choices make at the prices of the desk. */
export function draftOf(choices: Choices, desk: OrderDesk, maxQty: number) {
  const { side, intent, orderKind, amount } = choices;
  const isSizedByAmount = orderKind === 'market' && intent === 'buy' && amount !== null;
  return {
    ...choices,
    qty: isSizedByAmount ? (sizeMarketBuy(desk, side, amount, maxQty) ?? 0) : choices.qty,
    limitPrice: choices.limitPrice ?? markOnLadder(desk.market, side),
  };
}
