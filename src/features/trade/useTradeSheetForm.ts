import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { RETAIL_TICK } from '@/market/money';
import { type SideLabel, sideLabels } from '@/market/sides';
import type { DisplayMarket, MarketLiveSnapshot, RetailBook, TradeSide } from '@/market/types';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import { legBoundsOf } from './legBounds';
import {
  type OrderDesk,
  orderFigures,
  outcomeIdOf,
  sizeMarketBuy,
  tradingBook,
  whyNoOrder,
} from './orderFigures';
import { isPriceNews, usePriceNews } from './priceNews';
import type { PlaceOverrides, SideOption } from './tradeSheetContexts';
import { useCurrentMarket } from './useCurrentMarket';
import { useMaxHold } from './useMaxHold';
import { draftOf, type OrderRequest, useOrderChoices } from './useOrderChoices';
import { type PlacementOptions, useOrderPlacement } from './useOrderPlacement';

export interface TradeFormInputs extends OrderRequest, Omit<PlacementOptions, 'resetKey'> {
  market: DisplayMarket;
  /** The buy whose shares a "sell-individual" sells. */
  closeOrderId?: string | null;
  isMock?: boolean;
  retailBookSeed?: RetailBook | null;
  liveSnapshot?: MarketLiveSnapshot | null;
}

function sideOptionsOf(
  { yes, yesPrice, noPrice }: DisplayMarket,
  labels: Record<TradeSide, SideLabel>,
): SideOption[] {
  const percent = Math.min(100, Math.max(0, yes));
  return [
    { id: 'yes', ...labels.yes, price: yesPrice, percent },
    { id: 'no', ...labels.no, price: noPrice, percent: 100 - percent },
  ];
}

/** The order of one trade sheet: what the user has chosen, what it costs or brings, and its way to the exchange. */
export function useTradeSheetForm({
  market,
  closeOrderId = null,
  isMock = false,
  retailBookSeed = null,
  liveSnapshot = null,
  onConfirm,
  onFailure,
  ...request
}: TradeFormInputs) {
  const { t } = useTranslation();
  const { initialSide, sellMode, resetKey = 0 } = request;
  const { ctx, ...answer } = usePlaceOrderContext(market.id, !isMock);
  const desk: OrderDesk = {
    market: useCurrentMarket(market, { contextStatus: ctx?.data?.status, snapshot: liveSnapshot }),
    book: tradingBook(retailBookSeed, ctx, liveSnapshot),
    context: ctx,
    isMock,
  };
  const { place: placeOrder, underWay } = useOrderPlacement({ resetKey, onConfirm, onFailure });
  // The book moves on with the order itself, but the sheet shows on what terms it went out.
  const shownDesk = underWay?.desk ?? desk;
  const isNews = usePriceNews(shownDesk);

  const { choices, maxQty, ...change } = useOrderChoices(desk, request);
  const draft = draftOf(choices, shownDesk, maxQty);
  const { side } = draft;
  const figures = orderFigures(shownDesk, draft, maxQty);
  const { isMax, takeMax } = useMaxHold(draft, figures, change.setQty);
  /** A field without a number orders nothing, whatever stood there before. */
  const [isFieldEmpty, setFieldEmpty] = useState(false);

  const labels = sideLabels(market, t);
  const order = {
    ...draft,
    sideLabel: labels[side],
    sideOptions: sideOptionsOf(desk.market, labels),
    priceTick: RETAIL_TICK,
    maxQty,
    isMax,
    sizeMarketBuy: (rupees: number) => sizeMarketBuy(shownDesk, side, rupees, maxQty),
    legBounds: legBoundsOf(shownDesk, draft),
    outcomeId: outcomeIdOf(desk, side),
    whyNoOrder: whyNoOrder(desk),
    submitting: underWay !== null,
    ...figures,
    ...(isFieldEmpty && { pay: 0, sized: false }),
  };

  /** Whether a share costs or brings what the user couldn't read yet. A price of his own goes out as it is. */
  function isNewPrice(price: number): boolean {
    if (draft.orderKind === 'limit' && choices.limitPrice !== null) return false;
    const priceAt = (known: OrderDesk) =>
      orderFigures(known, draftOf(choices, known, maxQty), maxQty).sentPrice;
    return isNews((known) => isPriceNews(draft.intent, priceAt(known), price));
  }

  function place({ automations, ...typed }: PlaceOverrides = {}) {
    const qty = typed.qty ?? figures.orderQty;
    placeOrder({
      isNewPrice,
      desk,
      draft: { ...draft, qty, limitPrice: typed.limitPrice ?? draft.limitPrice },
      expiry: draft,
      // The lot is one of the side that the sheet was opened for.
      closeOrderId: sellMode === 'sell-individual' && side === initialSide ? closeOrderId : null,
      automations,
    });
  }

  return { ctx, ...answer, order, change: { ...change, takeMax, setFieldEmpty }, place };
}
