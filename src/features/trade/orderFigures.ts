import type { SellMode, TradeIntent } from '@/core/store/ui';
import { isSuspendedMarketStatus, type NoTradeReason, whyNoTrade } from '@/market/marketStatus';
import {
  contextBonusAllowed,
  resolveOutcomeIdForSide,
  round2,
  rupeesToMinor,
  spendableBalanceMinor,
  usableBonusMinor,
} from '@/market/money';
import { mergeRetailBooks, resolveDetailRetailBook } from '@/market/retailBook';
import {
  buySharePriceForSide,
  markSharePriceForSide,
  onPriceLadder,
  sellSharePriceForSide,
} from '@/market/sharePrices';
import type {
  DisplayMarket,
  MarketLiveSnapshot,
  OutcomeRow,
  PlaceOrderContext,
  RetailBook,
  TradeSide,
} from '@/market/types';
import { readPlaceOrderContextPositions } from '@/market/valuationContext';
import { readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';

import {
  marketableBuyLimitPrice,
  marketableSellLimitPrice,
  maxAffordableMarketBuyQty,
  salePriceBesideOwn,
  sellableShares,
  sharesWithin,
} from './marketablePrices';

/** What an order costs, brings and needs: every figure of the trade sheet, and the checks before it is sent. */

export type OrderKind = 'market' | 'limit';

export const MAX_ORDER_QTY = 10_000;
const DEFAULT_QTY = 10;
const DEMO_BALANCE_MINOR = 245_000;
const NO_OUTCOMES: OutcomeRow[] = [];

/** What is known of the market and of the user's means in it. */
export interface OrderDesk {
  /** With its live prices. */
  market: DisplayMarket;
  book: RetailBook;
  context: PlaceOrderContext | null;
  /** A sample market: nothing is sent, and there is play money. */
  isMock: boolean;
}

/** The book to trade against: the one that the sheet was opened with or the fetched one, then what is live. */
export const tradingBook = (
  seed: RetailBook | null,
  context: PlaceOrderContext | null,
  snapshot: MarketLiveSnapshot | null | undefined,
): RetailBook => resolveDetailRetailBook(mergeRetailBooks(seed, context?.retailBook), snapshot);

export interface OrderDraft {
  side: TradeSide;
  intent: TradeIntent;
  orderKind: OrderKind;
  qty: number;
  limitPrice: number;
  sellMode?: SellMode;
}

export const markOnLadder = (market: DisplayMarket, side: TradeSide): number =>
  onPriceLadder(markSharePriceForSide(market, side));

/** A quantity to start with: whole, and one that an order may have. */
export function startingQty(wanted: number | null | undefined): number {
  const qty = wanted ?? DEFAULT_QTY;
  return Number.isFinite(qty) ? Math.min(MAX_ORDER_QTY, Math.max(1, Math.floor(qty))) : 1;
}

/** A quantity as it was entered; 0 stands for none yet. */
export function enteredQty(wanted: number, maxQty: number): number {
  if (wanted <= 0) return 0;
  return Number.isFinite(wanted) ? Math.min(maxQty, Math.max(1, Math.floor(wanted))) : 1;
}

export const outcomesOf = ({ context }: Pick<OrderDesk, 'context'>): OutcomeRow[] =>
  context?.data?.outcomes ?? NO_OUTCOMES;

export const outcomeIdOf = (desk: Pick<OrderDesk, 'context'>, side: TradeSide): string | null =>
  resolveOutcomeIdForSide(outcomesOf(desk), side);

export function sellableOf(
  { context, isMock }: Pick<OrderDesk, 'context' | 'isMock'>,
  side: TradeSide,
): number {
  if (isMock) return MAX_ORDER_QTY;
  return sellableShares({
    positions: readPlaceOrderContextPositions(context),
    openOrders: context?.openOrders ?? [],
    outcomeId: outcomeIdOf({ context }, side),
    automations: readPlaceOrderContextAutomations(context),
  });
}

/** What a share costs or brings right now. */
export const bestPriceOf = ({ market, book }: OrderDesk, side: TradeSide, intent: TradeIntent): number =>
  intent === 'sell' ? sellSharePriceForSide(market, side, book) : buySharePriceForSide(market, side, book);

/** What a limit order asks for until the user says otherwise: the mark for a buy, the best bid for a sale. */
export function proposedPriceOf(desk: OrderDesk, side: TradeSide, intent: TradeIntent): number {
  if (intent === 'buy') return markOnLadder(desk.market, side);
  const fallbackPrice = markSharePriceForSide(desk.market, side);
  const sale = { display: desk.book.display, side, fallbackPrice };
  const besideOwn = salePriceBesideOwn(sale, desk.context?.openOrders ?? [], outcomeIdOf(desk, side));
  return besideOwn ?? onPriceLadder(bestPriceOf(desk, side, intent));
}

/** The limit with which an order of this quantity goes out. */
export function sentPriceOf(desk: OrderDesk, draft: OrderDraft, qty: number): number {
  const { side, intent, orderKind, limitPrice } = draft;
  if (orderKind === 'limit') return onPriceLadder(limitPrice);
  const marketable = intent === 'sell' ? marketableSellLimitPrice : marketableBuyLimitPrice;
  const fallbackPrice = bestPriceOf(desk, side, intent);
  return marketable({ display: desk.book.display, side, qty, fallbackPrice });
}

/** The most shares that an amount in rupees buys at once; null when it buys none. */
export function sizeMarketBuy(
  desk: OrderDesk,
  side: TradeSide,
  amount: number,
  maxQty: number,
): number | null {
  const fallbackPrice = bestPriceOf(desk, side, 'buy');
  const { display } = desk.book;
  const qty = maxAffordableMarketBuyQty({ display, side, amount, fallbackPrice, maxQty });
  return qty > 0 ? qty : null;
}

function purseOf({ context, isMock }: OrderDesk) {
  if (isMock) return { balanceMinor: DEMO_BALANCE_MINOR, bonusMinor: 0 };
  const wallets = context?.wallets ?? [];
  const bonusAllowed = contextBonusAllowed(context?.data);
  return {
    balanceMinor: spendableBalanceMinor(wallets, bonusAllowed),
    bonusMinor: usableBonusMinor(wallets, bonusAllowed),
  };
}

/** Whether the user has the money, or the shares, for so many shares at this price. */
export function missingFor(
  desk: OrderDesk,
  { side, intent }: Pick<OrderDraft, 'side' | 'intent'>,
  qty: number,
  price: number,
): 'balance' | 'shares' | null {
  if (intent === 'sell') return qty > sellableOf(desk, side) ? 'shares' : null;
  return purseOf(desk).balanceMinor < rupeesToMinor(price * qty) ? 'balance' : null;
}

/**
 * Why nothing can be ordered, or null: without the server's word on the market nothing can. Between suspended and open
 * that word ages, and the market's own status is the live one.
 */
export function whyNoOrder({ market, context, isMock }: OrderDesk): NoTradeReason | 'unknown' | null {
  if (isMock) return null;
  if (!context) return 'unknown';
  const status = context.data?.status ?? null;
  return whyNoTrade(market, isSuspendedMarketStatus(status) ? undefined : status);
}

export type OrderFigures = ReturnType<typeof orderFigures>;

export function orderFigures(desk: OrderDesk, draft: OrderDraft, maxQty: number) {
  const { side, intent, orderKind, qty, sellMode } = draft;
  const isSale = intent === 'sell';
  const sellable = sellableOf(desk, side);
  const orderQty = isSale && sellMode === 'sell-all' ? sellable : qty;
  const effectivePrice =
    orderKind === 'limit' ? onPriceLadder(draft.limitPrice) : bestPriceOf(desk, side, intent);
  const price = sentPriceOf(desk, draft, orderQty);
  const { balanceMinor, bonusMinor } = purseOf(desk);
  const priceMinor = rupeesToMinor(effectivePrice);
  // At the limit of the order: a buy costs no more, and a sale brings no less.
  const pay = round2(price * orderQty);
  const affordable = priceMinor > 0 ? Math.floor(balanceMinor / priceMinor) : 1;
  return {
    sellable,
    orderQty,
    effectivePrice,
    /** The limit with which the order goes out. */
    sentPrice: price,
    pay,
    /** Shares that stand in the book for it; a sample market has none. */
    fillQty: desk.isMock
      ? orderQty
      : Math.min(orderQty, sharesWithin({ display: desk.book.display, side }, intent, price)),
    balanceMinor,
    bonusUsable: !isSale && bonusMinor > 0,
    enough: isSale ? orderQty <= sellable && sellable > 0 : balanceMinor >= rupeesToMinor(pay),
    sized: qty > 0,
    maxAffordableQty: isSale ? Math.min(sellable, maxQty) : Math.max(1, Math.min(affordable, maxQty)),
  };
}
