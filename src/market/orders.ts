import { readAmount, readAmountOrNull, readTimeMs } from '@/core/read';

import { round2 } from './money';
import type { OrderRow, PositionCard, ServerAmount, TradeSide } from './types';

/** An order's `status`. */
export const OPEN = 1;
export const PARTLY_FILLED = 2;
export const FILLED = 3;
export const CANCELLED_BY_USER = 4;
/** By the user, by the system. */
export const CANCELLED: readonly number[] = [CANCELLED_BY_USER, 5];

/** An order's `tradeType`. */
export const BUY = 1;
export const SELL = 2;

export type OrderStatusKind = 'unmatched' | 'partial' | 'matched' | 'sold' | 'partialCancelled' | 'cancelled';

/** The one word under which every screen shows an order. */
export function resolveOrderStatusKind(
  order: Pick<OrderRow, 'status' | 'matchedShares' | 'availableShares'>,
): OrderStatusKind {
  const anyFilled = readAmount(order.matchedShares) > 0;
  if (CANCELLED.includes(order.status)) return anyFilled ? 'partialCancelled' : 'cancelled';
  // No count means that the server did not say, not that the shares are gone.
  if (order.status === FILLED) return order.availableShares === 0 ? 'sold' : 'matched';
  return anyFilled ? 'partial' : 'unmatched';
}

/** Those that it has bought or sold, or still may. */
export const standingShares = (order: Pick<OrderRow, 'status' | 'matchedShares' | 'shares'>): number =>
  CANCELLED.includes(order.status) ? readAmount(order.matchedShares) : order.shares;

/** Null where nothing was sent; a text that is no number counts as 0. */
export function exactNumber(value: unknown): number | null {
  return value === undefined || value === null || value === '' ? null : readAmount(value);
}

/** Rupees paid for the filled shares, not rounded. */
export function exactOrderInvested(order: OrderRow): number {
  const paid = readAmount(order.matchedAmount);
  const price = exactNumber(order.exactAvgMatchPrice) ?? readAmount(order.avgMatchPrice);
  return paid > 0 ? paid : price * readAmount(order.matchedShares);
}

/** Rupees won or lost, as the portfolio tells it: until the market is settled, what the shares would bring now counts. */
export function portfolioOrderReturn(order: OrderRow): number | null {
  const { settlementPnl, unrealizedPnl, realizedPnl, realizedPnL } = order;
  return [settlementPnl, unrealizedPnl, realizedPnl, realizedPnL].map(exactNumber).find(isKnown) ?? null;
}

const isKnown = (value: number | null) => value !== null;

type OutcomeFields = Pick<
  OrderRow,
  | 'outcomeId'
  | 'outcomeKey'
  | 'outcome_key'
  | 'side'
  | 'outcomeLabel'
  | 'outcome_label'
  | 'yesOutcomeLabel'
  | 'noOutcomeLabel'
>;

/** By the order's own words, else by the form of the outcome's id. */
export function outcomeSide(order: OutcomeFields): TradeSide | null {
  const named = (order.outcomeKey ?? order.outcome_key ?? order.side)?.toLowerCase();
  if (named === 'yes' || named === 'no') return named;
  const id = String(order.outcomeId ?? '');
  if (id === '1' || /[-:]yes$/.test(id)) return 'yes';
  return id === '2' || /[-:]no$/.test(id) ? 'no' : null;
}

const isYesOrNo = (text: string) => ['yes', 'no'].includes(text.toLowerCase());

/** The name of what was bought. A label that only says yes or no gives way to the market's own names of the sides. */
export function outcomeLabel(
  order: OutcomeFields,
  yesLabel?: string | null,
  noLabel?: string | null,
): string {
  const label = order.outcomeLabel ?? order.outcome_label ?? '';
  if (label.trim() && !isYesOrNo(label.trim())) return label;
  const names = { yes: yesLabel ?? order.yesOutcomeLabel, no: noLabel ?? order.noOutcomeLabel };
  const side = outcomeSide(order);
  const name = side && names[side];
  if (name?.trim()) return name;
  if (label.trim()) return label;
  const key = order.outcomeKey ?? order.outcome_key;
  if (key?.toLowerCase() === 'yes') return 'Yes';
  return key?.toLowerCase() === 'no' ? 'No' : key || 'Yes';
}

function orderGame({ eventMetadata }: OrderRow): string | null {
  const named = [eventMetadata?.type, eventMetadata?.game].find(
    (value): value is string => typeof value === 'string' && value.trim() !== '',
  );
  return named?.trim() ?? null;
}

export function mapOrderToPosition(
  order: OrderRow,
  yesLabel?: string | null,
  noLabel?: string | null,
): PositionCard {
  const invested = exactOrderInvested(order);
  const pnl = portfolioOrderReturn(order) ?? 0;
  return {
    id: order.orderId,
    title: order.marketTitle ?? order.marketNo,
    kind: 'sports',
    side: outcomeSide(order) ?? 'yes',
    outcomeLabel: outcomeLabel(order, yesLabel, noLabel),
    shares: order.shares ?? 0,
    avg: 0,
    pnl,
    realizedPnl: pnl,
    unrealizedPnl: pnl,
    pnlPct: invested > 0 ? (pnl / invested) * 100 : 0,
    spark: [],
    color: '',
    category: order.eventType ?? undefined,
    eventType: order.eventType ?? null,
    casinoGame: orderGame(order),
    showReturns: order.status === FILLED,
    imageUrl: order.imageUrl ?? null,
  };
}

/** "raw" counts shares that a resting sell has listed as still there. */
export type Availability = 'reservation-adjusted' | 'raw';

/** Filled shares that can still be sold; null when the server gives no count. */
function availableShares(order: OrderRow, availability: Availability): number | null {
  const unlisted = availability === 'raw' ? null : order.availableSharesAfterRestingSells;
  const shares = unlisted ?? order.availableShares ?? null;
  return shares === null ? null : Math.max(0, readAmount(shares));
}

/** The part of an amount that some of its shares have; as text, for no digit of it is rounded away. */
function scaleAmount(
  amount: OrderRow['matchedAmount'],
  from: unknown,
  to: number,
): OrderRow['matchedAmount'] {
  const whole = readAmountOrNull(amount);
  const shares = readAmount(from);
  if (whole === null || shares === to) return amount;
  return String((whole * to) / (shares === 0 ? 1 : shares));
}

const filledPart = (order: OrderRow, shares: number): OrderRow => ({
  ...order,
  shares,
  matchedShares: shares,
  matchedAmount: scaleAmount(order.matchedAmount, order.matchedShares, shares),
  // The server tells that of the shares still held, with those that a resting sell has listed.
  unrealizedPnl: scaleAmount(order.unrealizedPnl, order.availableShares ?? shares, shares),
  status: FILLED,
});

const restingPart = (order: OrderRow): OrderRow => ({
  ...order,
  shares: order.remainingShares ?? 0,
  status: OPEN,
});

const PART = /-(matched|unmatched)$/;

/** The id to cancel or sell by, from the id of a row that shows only a part of the order. */
export const ownOrderId = (displayedId: string): string => displayedId.replace(PART, '');

/** Orders as rows to show: filled ones with the shares that are left, partly filled ones in two parts. */
export function expandOrdersForDisplay(
  orders: readonly OrderRow[],
  mode: string,
  { availability = 'reservation-adjusted' }: { availability?: Availability } = {},
): OrderRow[] {
  return orders.flatMap((order) => {
    const buys = order.tradeType !== SELL;
    const available = availableShares(order, availability);
    const held = available ?? readAmount(order.matchedShares);
    const cancelled = CANCELLED.includes(order.status);
    if (order.status === FILLED) return buys && available !== 0 ? [filledPart(order, held)] : [];
    if (cancelled && readAmount(order.matchedShares) <= 0) return [];
    if (!cancelled && order.status !== PARTLY_FILLED) return [{ ...order }];

    const filled = buys && held > 0 ? [filledPart(order, held)] : [];
    const resting = cancelled ? [] : [restingPart(order)];
    if (mode === 'matched') return filled;
    if (mode === 'unmatched') return resting;
    return [
      ...filled.map((part) => ({ ...part, orderId: `${order.orderId}-matched` })),
      ...resting.map((part) => ({ ...part, orderId: `${order.orderId}-unmatched` })),
    ];
  });
}

/** False once it is over for good: shares that are up for sale come back when the sell is cancelled. */
export const mayShow = (order: OrderRow): boolean =>
  expandOrdersForDisplay([order], 'all', { availability: 'raw' }).length > 0;

export const isResting = (order: OrderRow): boolean =>
  (order.status === OPEN || order.status === PARTLY_FILLED) && (order.remainingShares ?? 0) > 0;

/** Begins a sell's `targetLotTradeId` where that names a buy order. */
export const LOT_OF_ORDER = 'ord:';

interface Lot {
  row: OrderRow;
  free: number;
  /** 0 when it is not known, which counts as oldest. */
  boughtAtMs: number;
}

const sameText = (a: ServerAmount | null | undefined, b: ServerAmount | null | undefined) =>
  String(a ?? '') === String(b ?? '');

/** The lots that a resting sell takes its shares from, in this order. `byAge` holds the oldest first. */
function lotsOfSell(sell: OrderRow, lots: readonly Lot[], byAge: readonly Lot[]): readonly Lot[] {
  const target = sell.targetLotTradeId?.trim();
  if (!target) {
    return byAge.filter(
      ({ row }) => row.marketNo === sell.marketNo && sameText(row.outcomeId, sell.outcomeId),
    );
  }
  if (!target.startsWith(LOT_OF_ORDER)) return [];
  const orderId = target.slice(LOT_OF_ORDER.length);
  return lots.filter(({ row }) => row.orderId === orderId || row.orderId.startsWith(`${orderId}-`));
}

function withFreeShares({ row, free }: Lot): OrderRow[] {
  if (free === row.shares) return [row];
  if (free <= 0) return [];
  const paid = readAmountOrNull(row.matchedAmount);
  const matchedAmount = paid === null ? row.matchedAmount : String(round2((paid * free) / row.shares));
  const unrealizedPnl = scaleAmount(row.unrealizedPnl, row.shares, free);
  return [{ ...row, shares: free, matchedShares: free, availableShares: free, matchedAmount, unrealizedPnl }];
}

/** The rows without the shares that resting sells have listed; a lot that is listed whole is left out. */
export function withoutListedShares(rows: readonly OrderRow[], orders: readonly OrderRow[]): OrderRow[] {
  const sells = orders.filter((order) => order.tradeType === SELL && isResting(order));
  if (sells.length === 0) return [...rows];

  const lots = new Map<OrderRow, Lot>();
  for (const row of rows) {
    if (row.status !== FILLED || row.tradeType === SELL || !(row.shares > 0)) continue;
    lots.set(row, { row, free: row.shares, boughtAtMs: readTimeMs(row.createdAt) ?? 0 });
  }
  const inOrder = [...lots.values()];
  const byAge = [...inOrder].sort((a, b) => a.boughtAtMs - b.boughtAtMs);
  for (const sell of sells) {
    let wanted = sell.remainingShares ?? 0;
    for (const lot of lotsOfSell(sell, inOrder, byAge)) {
      const taken = Math.min(lot.free, wanted);
      lot.free -= taken;
      wanted -= taken;
    }
  }
  return rows.flatMap((row) => {
    const lot = lots.get(row);
    return lot ? withFreeShares(lot) : [row];
  });
}
