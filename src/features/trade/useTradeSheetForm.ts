import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { SellMode, TradeIntent } from '@/core/store/ui';
import { complementSharePrice, RETAIL_TICK } from '@/market/money';
import { onPriceLadder } from '@/market/sharePrices';
import { sideLabels } from '@/market/sides';
import type { DisplayMarket, MarketLiveSnapshot, RetailBook, TradeSide } from '@/market/types';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import { legBoundsOf } from './legBounds';
import type { ExpiryType } from './orderExpiry';
import {
  enteredQty,
  isTradable,
  markOnLadder,
  MAX_ORDER_QTY,
  type OrderDesk,
  type OrderDraft,
  orderFigures,
  type OrderKind,
  outcomeIdOf,
  proposedPriceOf,
  sellableOf,
  sizeMarketBuy,
  startingQty,
  tradingBook,
} from './orderFigures';
import type { PlaceOverrides, SideOption } from './tradeSheetContexts';
import { useCurrentMarket } from './useCurrentMarket';
import { useMaxHold } from './useMaxHold';
import { type PlacementOptions, useOrderPlacement } from './useOrderPlacement';

export interface TradeFormInputs extends Omit<PlacementOptions, 'resetKey'> {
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
  const liveMarket = useCurrentMarket(market, { contextStatus: ctx?.data?.status, snapshot: liveSnapshot });
  const desk: OrderDesk = { market: liveMarket, book, context: ctx, isMock };

  const maxQty =
    sellMode === 'sell-individual' && (initialQty ?? 0) > 0 ? startingQty(initialQty) : MAX_ORDER_QTY;

  /** The price to start from; null where it is the mark, which it then follows. */
  function proposedPrice(side: TradeSide, intent: TradeIntent): number | null {
    const price = proposedPriceOf(desk, side, intent);
    return price === markOnLadder(liveMarket, side) && initialLimitPrice === null ? null : price;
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
        : onPriceLadder(initialLimitPrice),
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
  /** A field without a number orders nothing, whatever stood there before. */
  const [isFieldEmpty, setFieldEmpty] = useState(false);

  const { side, intent, orderKind, amount } = form;
  const isMarketBuy = orderKind === 'market' && intent === 'buy';
  // The lot is one of the side that the sheet was opened for.
  const lot = sellMode === 'sell-individual' && side === initialSide ? closeOrderId : null;

  const { place: placeOrder, underWay } = useOrderPlacement({ resetKey, onConfirm, onFailure });
  // The book moves on with the order itself, but the sheet shows on what terms it went out.
  const shownDesk = underWay?.desk ?? desk;

  const sizeAmount = (rupees: number) => sizeMarketBuy(shownDesk, side, rupees, maxQty);
  const qty = isMarketBuy && amount !== null ? (sizeAmount(amount) ?? 0) : form.qty;
  const limitPrice = form.limitPrice ?? markOnLadder(shownDesk.market, side);
  const draft: OrderDraft = { side, intent, orderKind, qty, limitPrice, sellMode };
  const figures = orderFigures(shownDesk, draft, maxQty);

  const labels = sideLabels(market, t);
  const yesPercent = Math.min(100, Math.max(0, liveMarket.yes));
  const sideOptions: SideOption[] = [
    { id: 'yes', ...labels.yes, price: liveMarket.yesPrice, percent: yesPercent },
    { id: 'no', ...labels.no, price: liveMarket.noPrice, percent: 100 - yesPercent },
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
    const proposal = (of: TradeSide) => ({
      limitPrice: proposedPrice(of, next),
      awaitsBook: false,
    });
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

  function setOrderKind(next: OrderKind) {
    if (next !== orderKind) change({ orderKind: next, qty: qtyFor(next, intent), amount: null });
  }

  const setQty = (wanted: number) => change({ qty: enteredQty(wanted, maxQty), amount: null });
  const isLimitBuy = orderKind === 'limit' && intent === 'buy';
  const max = useMaxHold(isLimitBuy ? { qty, limitPrice } : null, setQty);

  function takeMax() {
    const all = enteredQty(Math.max(1, figures.maxAffordableQty), maxQty);
    setQty(all);
    if (isLimitBuy) max.hold(all, figures.balanceMinor);
  }

  function setAmount(rupees: number): number | null {
    change({ amount: rupees });
    return sizeAmount(rupees);
  }

  function place({ automations, ...typed }: PlaceOverrides = {}) {
    placeOrder({
      desk,
      draft: {
        ...draft,
        qty: typed.qty ?? figures.orderQty,
        limitPrice: typed.limitPrice ?? limitPrice,
      },
      expiry: form,
      closeOrderId: lot,
      automations,
    });
  }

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
    takeMax,
    isMax: max.isHeld,
    setAmount,
    setFieldEmpty,
    limitPrice,
    setLimitPrice: (price: number) => change({ limitPrice: onPriceLadder(price), awaitsBook: false }),
    expirationEnabled: form.expirationEnabled,
    setExpirationEnabled: (expirationEnabled: boolean) => change({ expirationEnabled }),
    expiryType: form.expiryType,
    setExpiryType: (expiryType: ExpiryType) => change({ expiryType }),
    expiresAt: form.expiresAt,
    setExpiresAt: (expiresAt: string | null) => change({ expiresAt }),
    sideLabel: labels[side],
    sideOptions,
    priceTick: RETAIL_TICK,
    maxQty,
    sizeMarketBuy: sizeAmount,
    legBounds: legBoundsOf(shownDesk, draft),
    outcomeId: outcomeIdOf(desk, side),
    tradable: isTradable(desk),
    submitting: underWay !== null,
    place,
    ...figures,
    ...(isFieldEmpty && { pay: 0, sized: false }),
  };
}
