/** How much of a leader's order a copier trades, as the servers work it out. Money is in paise. */
import type { ProfileTrade } from '@/api/profiles';
import { readAmount } from '@/core/read';
import { NO_FIGURE, rupeesToMinor } from '@/market/money';

/** Smaller copies are not placed. */
export const COPY_MIN_NOTIONAL_MINOR = 100;
export const COPY_MAX_COMMISSION_BPS = 2000;
export const MIRROR_PRESETS_BPS = [50, 100, 200, 300, 500] as const;
export const MAX_NOTIONAL_PRESETS_MINOR = [5000, 10_000, 25_000, 50_000] as const;

const WHOLE_BPS = 10_000;

interface CopyTerms {
  leaderNotionalMinor: number;
  mirrorBps: number;
  maxNotionalMinor: number;
  minNotionalMinor?: number;
}

export type CopyPreview =
  | { ok: true; notionalMinor: number }
  | { ok: false; reason: 'invalid' | 'below_min' };

export function previewCopyNotional({
  leaderNotionalMinor,
  mirrorBps,
  maxNotionalMinor,
  minNotionalMinor = COPY_MIN_NOTIONAL_MINOR,
}: CopyTerms): CopyPreview {
  const [leader, mirror, cap, floor] = [
    leaderNotionalMinor,
    mirrorBps,
    maxNotionalMinor,
    minNotionalMinor,
  ].map(Math.trunc) as [number, number, number, number];
  if (!(leader > 0 && mirror >= 1 && cap > 0)) return { ok: false, reason: 'invalid' };
  const notionalMinor = Math.min(Math.floor((leader * mirror) / WHOLE_BPS), cap);
  return notionalMinor < floor ? { ok: false, reason: 'below_min' } : { ok: true, notionalMinor };
}

/** What the leader spends on a trade; 0 when that can't be told. */
export function avgTradeNotionalMinor(
  trades: readonly Pick<ProfileTrade, 'matchedPrice' | 'matchedShares'>[],
): number {
  const values = trades
    .map(({ matchedPrice, matchedShares }) => [readAmount(matchedPrice), readAmount(matchedShares)] as const)
    .filter(([price, shares]) => price > 0 && shares > 0)
    .map(([price, shares]) => rupeesToMinor(price * shares));
  if (values.length === 0) return 0;
  return Math.round(values.reduce((sum, value) => sum + value, 0) / values.length);
}

/** Without the sign: 1, 0.5, 12.5. */
export function percentFromBps(bps: number): string {
  const percent = bps / 100;
  return Number.isInteger(percent) ? String(percent) : percent.toFixed(1);
}

/** A commission that is not known is no 0: the trader may well take one. */
export const feeText = (bps: number | null): string => (bps === null ? NO_FIGURE : percentFromBps(bps));

const DECIMAL = /^(\d+\.?\d*|\.\d+)$/;

/** A number as people type it: 5, 0.5, .5; null for anything else, also below 0. */
export const readDecimal = (text: string): number | null => (DECIMAL.test(text) ? Number(text) : null);

/** The fee that a user types in percent; nothing typed means none. Null for what can't be a fee. */
export function commissionBpsOf(typed: string): number | null {
  const text = typed.trim();
  const bps = text === '' ? 0 : (readDecimal(text) ?? NaN) * 100;
  return bps <= COPY_MAX_COMMISSION_BPS ? Math.round(bps) : null;
}
