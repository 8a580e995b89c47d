import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { SellMode, TradeIntent } from '@/core/store/ui';
import { mergeLiveIntoFeaturedMarket } from '@/market/liveMerge';
import { complementSharePrice, RETAIL_TICK } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import type { DisplayMarket, MarketLiveSnapshot, RetailBook, TradeSide } from '@/market/types';
import type { OrderFailure } from '@/orders/placeOrder';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import type { ExpiryType } from './orderExpiry';
import {
  bestPriceOf,
  enteredQty,
  isTradable,
  markOnLadder,
  MAX_ORDER_QTY,
  onOrderLadder,
  type OrderDesk,
  type OrderDraft,
  orderFigures,
  type OrderKind,
  outcomeIdOf,
  sellableOf,
  sizeMarketBuy,
  startingQty,
  tradingBook,
} from './orderFigures';
import type { SideOption } from './tradeSheetContexts';
import { type PlacedOrder, type SentTerms, useOrderPlacement } from './useOrderPlacement';

export interface TradeFormInputs {
  market: DisplayMarket;
  initialSide: TradeSide;
  initialIntent?: TradeIntent;
  sellMode?: SellMode;
  /** The buy whose shares a "sell-individual" sells. */
  closeOrderId?: string | null;
  isMock?: boolean;
  retailBookSeed?: RetailBook | null;
  liveSnapshot?: MarketLiveSnapshot | null;
  initialLimitPrice?: number | null;
  initialQty?: number | null;
  /** Another value starts the form over. */
  resetKey?: unknown;
  /** Without a record when nothing was really sent. */
  onConfirm: (side: TradeSide, placed?: PlacedOrder) => void;
  onFailure: (failure: OrderFailure) => void;
}

interface Form {
  resetKey: unknown;
  side: TradeSide;
  intent: TradeIntent;
  orderKind: OrderKind;
  qty: number;
  /** Rupees that a market buy is to cost, as typed. */
  amount: number | null;
  /** Null while the price follows the mark. */
  limitPrice: number | null;
  /** A sale opened before the book was known: its price is still to be proposed. */
  awaitsBook: boolean;
  expirationEnabled: boolean;
  expiryType: ExpiryType;
  expiresAt: string | null;
}

/** The order of one trade sheet: what the user has chosen, what it costs or brings, and its way to the exchange. */
export function useTradeSheetForm({
  market,
  initialSide,
  initialIntent = 'buy',
  sellMode,
  closeOrderId = null,
  isMock = false,
  retailBookSeed = null,
  liveSnapshot = null,
  initialLimitPrice = null,
  initialQty = null,
  resetKey = 0,
  onConfirm,
  onFailure,
}: TradeFormInputs) {
  const { t } = useTranslation();
  const { ctx, loading, fetching, error, refetch } = usePlaceOrderContext(market.id, !isMock);

  const book = tradingBook(retailBookSeed, ctx, liveSnapshot);
  const liveMarket = mergeLiveIntoFeaturedMarket(market, liveSnapshot?.lastPrice?.yes);
  const desk: OrderDesk = { market: liveMarket, book, context: ctx, isMock };

  const maxQty =
    sellMode === 'sell-individual' && (initialQty ?? 0) > 0 ? startingQty(initialQty) : MAX_ORDER_QTY;

  /** What to ask for at first: the mark for a buy, the best bid for a sale. */
  function proposedPrice(side: TradeSide, intent: TradeIntent): number | null {
    const mark = markOnLadder(liveMarket, side);
    const price = intent === 'sell' ? onOrderLadder(bestPriceOf(desk, side, intent)) : mark;
    return price === mark && initialLimitPrice === null ? null : price;
  }

  /** A market buy is sized by its amount, and there is none yet. */
  const qtyFor = (orderKind: OrderKind, intent: TradeIntent) =>
    orderKind === 'market' && intent === 'buy' ? 0 : startingQty(initialQty);

  const startForm = (orderKind: OrderKind): Form => ({
    resetKey,
    side: initialSide,
    intent: initialIntent,
    orderKind,
    qty: qtyFor(orderKind, initialIntent),
    amount: null,
    limitPrice:
      initialLimitPrice === null
        ? proposedPrice(initialSide, initialIntent)
        : onOrderLadder(initialLimitPrice),
    awaitsBook: initialIntent === 'sell' && initialLimitPrice === null && !isMock && !ctx,
    expirationEnabled: false,
    expiryType: 'gtc',
    expiresAt: null,
  });

  const [form, setForm] = useState(() => startForm('limit'));
  const change = (changes: Partial<Form>) => setForm((held) => ({ ...held, ...changes }));
  if (form.resetKey !== resetKey) setForm(startForm(form.orderKind));
  else if (form.awaitsBook && ctx) {
    change({ limitPrice: proposedPrice(form.side, form.intent), awaitsBook: false });
  }

  const { side, intent, orderKind, amount } = form;
  const limitPrice = form.limitPrice ?? markOnLadder(liveMarket, side);
  const isMarketBuy = orderKind === 'market' && intent === 'buy';

  /**
   * A market order that is under way, and the sheet shows its terms however the book moves. It keeps to them also when
   * the answer was lost: the order may stand, and on other terms the server would take the next try for a second one.
   */
  const [lastSent, setLastSent] = useState<(SentTerms & { wish: string }) | null>(null);
  const wish = JSON.stringify([resetKey, side, intent, orderKind, amount ?? form.qty]);
  const sent = orderKind === 'market' && lastSent?.wish === wish ? lastSent : null;

  const sizeAmount = (rupees: number) =>
    sent && rupees === amount ? sent.qty : sizeMarketBuy(desk, side, rupees, maxQty);
  const qty = isMarketBuy && amount !== null ? (sizeAmount(amount) ?? 0) : form.qty;
  const draft: OrderDraft = { side, intent, orderKind, qty, limitPrice, sellMode, sentPrice: sent?.price };
  const figures = orderFigures(desk, draft, maxQty);

  const yesLabel = outcomeLabelOrGeneric(market.yesOutcomeLabel, t('common.yes'));
  const noLabel = outcomeLabelOrGeneric(market.noOutcomeLabel, t('common.no'));
  const yesPercent = Math.min(100, Math.max(0, liveMarket.yes));
  const sideOptions: SideOption[] = [
    { id: 'yes', label: yesLabel, price: liveMarket.yesPrice, percent: yesPercent },
    { id: 'no', label: noLabel, price: liveMarket.noPrice, percent: 100 - yesPercent },
  ];

  function setSide(next: TradeSide) {
    setForm((held) => {
      if (held.side === next) return held;
      const price = held.limitPrice === null ? null : complementSharePrice(held.limitPrice);
      return { ...held, side: next, limitPrice: price, awaitsBook: false };
    });
  }

  function setIntent(next: TradeIntent) {
    if (next === intent) return;
    if (next === 'buy') {
      // A market buy is sized anew, by what stands in its field for the amount.
      const bought = orderKind === 'market' ? 0 : qty;
      change({ intent: next, qty: bought, limitPrice: proposedPrice(side, next), awaitsBook: false });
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
      limitPrice: proposedPrice(sold, next),
      awaitsBook: false,
    });
  }

  function setOrderKind(next: OrderKind) {
    if (next !== orderKind) change({ orderKind: next, qty: qtyFor(next, intent), amount: null });
  }

  const setQty = (wanted: number) => change({ qty: enteredQty(wanted, maxQty), amount: null });

  function setAmount(rupees: number): number | null {
    change({ amount: rupees });
    return sizeAmount(rupees);
  }

  const { place, submitting } = useOrderPlacement({
    desk,
    draft: { ...draft, qty: figures.orderQty },
    expiry: form,
    // The lot is one of the side that the sheet was opened for.
    closeOrderId: sellMode === 'sell-individual' && side === initialSide ? closeOrderId : null,
    resetKey,
    onSend(terms) {
      setLastSent({ ...terms, wish });
      // When the order fails, the next try is for the same price.
      if (orderKind === 'limit') change({ limitPrice: terms.price });
    },
    onRefused: () => setLastSent(null),
    onConfirm,
    onFailure,
  });

  return {
    ctx,
    loading,
    fetching,
    error,
    refetch,
    side,
    setSide,
    intent,
    setIntent,
    orderKind,
    setOrderKind,
    qty,
    setQty,
    setAmount,
    limitPrice,
    setLimitPrice: (price: number) => change({ limitPrice: onOrderLadder(price), awaitsBook: false }),
    expirationEnabled: form.expirationEnabled,
    setExpirationEnabled: (expirationEnabled: boolean) => change({ expirationEnabled }),
    expiryType: form.expiryType,
    setExpiryType: (expiryType: ExpiryType) => change({ expiryType }),
    expiresAt: form.expiresAt,
    setExpiresAt: (expiresAt: string | null) => change({ expiresAt }),
    yesLabel,
    noLabel,
    sideOptions,
    priceTick: RETAIL_TICK,
    maxQty,
    sizeMarketBuy: sizeAmount,
    maxLoss: figures.pay,
    outcomeId: outcomeIdOf(desk, side),
    tradable: isTradable(desk),
    submitting,
    place,
    ...figures,
  };
}
