import { createModuleStore } from '@/core/moduleStore';
import { readAmount } from '@/core/read';
import { onSignOut } from '@/core/session';
import { BUY, FILLED, PARTLY_FILLED } from '@/market/orders';
import type { OrderRow, PendingPlacedOrder } from '@/market/types';

/** Orders that the server has accepted and its lists don't have yet; the order lists show them in front. */

const EXPIRY_MS = 30_000;
/** A server list this much younger than the order would have it. */
const GRACE_MS = 4000;

interface Fills {
  shares: number;
  /** Rupees; NaN once an event did not tell. */
  amount: number;
}

const NONE: readonly OrderRow[] = [];
const orders = new Map<string, PendingPlacedOrder>();
/** What the account's events have told of each order, also before the order stood here. */
const fills = new Map<string, Fills>();
const snapshot = createModuleStore(NONE);
let expiryTimer: ReturnType<typeof setTimeout> | undefined;

function publish() {
  const now = Date.now();
  for (const [orderId, { ts }] of orders) if (now - ts > EXPIRY_MS) orders.delete(orderId);
  const newestFirst = [...orders.values()].sort((a, b) => b.ts - a.ts);
  snapshot.set(newestFirst.map(({ row }) => row));

  // When no news ever come of an order, nobody must go on seeing it as open.
  clearTimeout(expiryTimer);
  const oldest = newestFirst.at(-1);
  if (oldest) expiryTimer = setTimeout(publish, oldest.ts + EXPIRY_MS + 1 - now);
}

/** Newest first; the same list until something changes. */
export const getPendingPlacedOrdersSnapshot = snapshot.get;
export const subscribePendingPlacedOrders = snapshot.subscribe;

export function addPendingPlacedOrder(row: OrderRow): void {
  orders.set(row.orderId, { row: withFills(row), ts: Date.now() });
  publish();
}

export function removePendingPlacedOrder(orderId: string): void {
  if (orders.delete(orderId)) publish();
}

/**
 * The answer to the placement and the events tell of the same first fills, and either may come first. So the larger
 * count is right, where their sum would show shares as bought that still wait.
 */
function withFills(row: OrderRow): OrderRow {
  const told = fills.get(row.orderId);
  const matchedShares = Math.max(readAmount(row.matchedShares), told?.shares ?? 0);
  const isPartly = matchedShares > 0 || row.status === FILLED;
  return {
    ...row,
    matchedShares,
    matchedAmount: matchedShares === told?.shares && Number.isFinite(told.amount) ? told.amount : null,
    remainingShares: Math.max(0, row.shares - matchedShares),
    // The server's lots may not have them yet, which would read as sold.
    availableShares: row.tradeType === BUY ? matchedShares : null,
    status: matchedShares >= row.shares ? FILLED : isPartly ? PARTLY_FILLED : row.status,
  };
}

interface OrderPatch {
  status?: number;
  /** Those of one fill; they add up. */
  matchedShares?: number;
  /** Rupees that they cost or brought, where that is known. */
  matchedAmount?: number;
}

export function updatePendingPlacedOrder(
  orderId: string,
  { status, matchedShares = 0, matchedAmount = Number.NaN }: OrderPatch,
): void {
  const { shares, amount } = fills.get(orderId) ?? { shares: 0, amount: 0 };
  if (matchedShares > 0) {
    fills.set(orderId, { shares: shares + matchedShares, amount: amount + matchedAmount });
  }
  const held = orders.get(orderId);
  if (!held) return;
  orders.set(orderId, { ...held, row: withFills({ ...held.row, status: status ?? held.row.status }) });
  publish();
}

/**
 * Drops what the server's list has, or what it would have had: `covers` tells which orders belong in that list, `listedAt`
 * when it came. An order placed after an old list is no less there.
 */
export function reconcilePendingPlacedOrders(
  serverOrderIds: Iterable<string>,
  { covers, listedAt = Date.now() }: { covers?: (row: OrderRow) => boolean; listedAt?: number } = {},
): void {
  const listed = new Set(serverOrderIds);
  const now = Date.now();
  const held = orders.size;
  for (const [orderId, { row, ts }] of orders) {
    const isPast = now - ts > EXPIRY_MS || (listedAt - ts > GRACE_MS && covers?.(row) === true);
    if (listed.has(orderId) || isPast) orders.delete(orderId);
  }
  if (orders.size < held) publish();
}

onSignOut(() => {
  orders.clear();
  fills.clear();
  publish();
});
