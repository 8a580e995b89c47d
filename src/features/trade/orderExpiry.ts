import { readTimeMs } from '@/core/read';

import type { OrderKind } from './orderFigures';

/** When an order that has not filled is taken back. */

/** Until cancelled, until the end of the day, or until a time that the user picks. */
export type ExpiryType = 'gtc' | 'market_close' | 'datetime';

export interface ExpiryChoice {
  expirationEnabled: boolean;
  expiryType: ExpiryType;
  expiresAt: string | null;
}

/** A week: what the date dialog offers at first. */
export const CUSTOM_EXPIRY_OFFSET_MS = 604_800_000;

const isoOf = (timeMs: number) => new Date(timeMs).toISOString();

/** The market's close, as far as it still sets an end: a market may trade on past the time that was planned. */
export function latestExpiryMs(closesAtIso: string | null | undefined, nowMs: number): number | null {
  const closesAtMs = readTimeMs(closesAtIso);
  return closesAtMs !== null && closesAtMs > nowMs ? closesAtMs : null;
}

/** The end of the user's day, or the market's close when that comes first. */
export function resolveEndOfDayExpiry(
  closesAtIso: string | null | undefined,
  nowMs: number = Date.now(),
): string {
  const endOfDayMs = new Date(nowMs).setHours(23, 59, 59, 999);
  return isoOf(Math.min(endOfDayMs, latestExpiryMs(closesAtIso, nowMs) ?? endOfDayMs));
}

export function clampExpiryMs(timeMs: number, earliestMs: number, latestMs: number | null): number {
  const notTooLate = latestMs === null ? timeMs : Math.min(timeMs, latestMs);
  return Math.max(notTooLate, earliestMs);
}

/** Where the date dialog starts: at the time picked before, else a week ahead, and always at one that it offers. */
export function expiryToStartFrom(
  expiresAt: string | null,
  closesAtIso: string | null | undefined,
  nowMs: number,
): Date {
  const wishedMs = readTimeMs(expiresAt) ?? nowMs + CUSTOM_EXPIRY_OFFSET_MS;
  return new Date(clampExpiryMs(wishedMs, nowMs, latestExpiryMs(closesAtIso, nowMs)));
}

/** The day of one dialog at the hour and minute of the other, as far as the market allows it. */
export function pickedExpiry(
  day: Date,
  time: Date,
  closesAtIso: string | null | undefined,
  nowMs: number,
): string {
  const pickedMs = new Date(day).setHours(time.getHours(), time.getMinutes(), 0, 0);
  return isoOf(clampExpiryMs(pickedMs, nowMs, latestExpiryMs(closesAtIso, nowMs)));
}

export interface OrderExpiry {
  expiryType: 'gtc' | 'datetime';
  expiresAt: string | null;
}

const UNTIL_CANCELLED: OrderExpiry = { expiryType: 'gtc', expiresAt: null };

/** What the order says of its end; null when the user wants a time of their own and has none to come. */
export function resolveOrderExpiry(
  chosen: ExpiryChoice & { orderKind: OrderKind; closesAtIso: string | null | undefined },
  nowMs: number = Date.now(),
): OrderExpiry | null {
  const { expirationEnabled, expiryType, expiresAt } = chosen;
  if (!expirationEnabled || expiryType === 'gtc') return UNTIL_CANCELLED;
  if (expiryType === 'market_close') {
    return { expiryType: 'datetime', expiresAt: resolveEndOfDayExpiry(chosen.closesAtIso, nowMs) };
  }
  if ((readTimeMs(expiresAt) ?? 0) > nowMs) return { expiryType, expiresAt };
  // The choice is not on the screen of a market order, so nobody could be asked to complete it.
  return chosen.orderKind === 'market' ? UNTIL_CANCELLED : null;
}
