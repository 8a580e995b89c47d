/** Which coupons a deposit can have, what they give, and which is the best. Amounts are in paise. */
import type { DepositCoupon } from '@/api/coupons';
import { formatMinorToRupees } from '@/market/money';
import { withPlainDigits } from '@/ui/inputs/typedNumber';

/** Deposits for which a coupon counts; the limits are rupee texts and belong to it. */
export type CouponAmountRange =
  | { kind: 'none' }
  | { kind: 'min'; min: string; outside: boolean }
  | { kind: 'max'; max: string; outside: boolean }
  | { kind: 'between'; min: string; max: string; outside: boolean };

const isAmount = (amountMinor: number) => Number.isSafeInteger(amountMinor) && amountMinor > 0;

export function couponAmountRange(
  { minDepositMinor, maxDepositMinor }: DepositCoupon,
  amountMinor: number,
): CouponAmountRange {
  const isBelow = minDepositMinor !== null && amountMinor < minDepositMinor;
  const isAbove = maxDepositMinor !== null && amountMinor > maxDepositMinor;
  const outside = isAmount(amountMinor) && (isBelow || isAbove);
  const min = minDepositMinor === null ? null : formatMinorToRupees(minDepositMinor);
  const max = maxDepositMinor === null ? null : formatMinorToRupees(maxDepositMinor);
  if (min !== null && max !== null) return { kind: 'between', min, max, outside };
  if (min !== null) return { kind: 'min', min, outside };
  return max === null ? { kind: 'none' } : { kind: 'max', max, outside };
}

export function depositOutsideCouponRange(coupon: DepositCoupon, amountMinor: number): boolean {
  const range = couponAmountRange(coupon, amountMinor);
  return range.kind !== 'none' && range.outside;
}

/** What the coupon adds to the deposit. */
export function depositCouponBonusMinor(coupon: DepositCoupon, amountMinor: number): number {
  if (!isAmount(amountMinor)) return 0;
  const { rewardKind, fixedMinor, percentBps, capMinor } = coupon;
  const bonus =
    rewardKind === 'fixed' ? (fixedMinor ?? 0) : Math.floor((amountMinor * (percentBps ?? 0)) / 10_000);
  return Math.max(0, Math.min(bonus, capMinor ?? Infinity));
}

/** In the order in which coupons are listed. */
const ELIGIBLE = 0;
const BELOW_MINIMUM = 1;
const UNUSABLE = 2;

function tierOf(coupon: DepositCoupon, amountMinor: number) {
  if (amountMinor < (coupon.minDepositMinor ?? 0)) return BELOW_MINIMUM;
  if (depositOutsideCouponRange(coupon, amountMinor)) return UNUSABLE;
  return depositCouponBonusMinor(coupon, amountMinor) > 0 ? ELIGIBLE : UNUSABLE;
}

const DAY_MS = 86_400_000;

function lastDay({ validUntil }: DepositCoupon): number {
  const ms = Date.parse(validUntil ?? '');
  return Number.isNaN(ms) ? Infinity : Math.floor(ms / DAY_MS);
}

/** By what a coupon is ranked: of two, the first figure that differs decides, and the lower one comes first. */
function rankOf(coupon: DepositCoupon, amountMinor: number): (number | string)[] {
  const { minDepositMinor, creditWallet, usage, code } = coupon;
  const tier = tierOf(coupon, amountMinor);
  const bonusAt = (amount: number) => -depositCouponBonusMinor(coupon, amount);
  const minimum = minDepositMinor ?? 0;
  const value = {
    [ELIGIBLE]: [bonusAt(amountMinor)],
    [BELOW_MINIMUM]: [minimum, bonusAt(minimum)],
    [UNUSABLE]: [],
  }[tier];
  return [
    tier,
    ...value,
    creditWallet === 'deposited' ? 0 : 1,
    lastDay(coupon),
    usage === 'multiple' ? 0 : 1,
    code,
  ];
}

function compareRanks(one: (number | string)[], other: (number | string)[]): number {
  const at = one.findIndex((figure, index) => figure !== other[index]);
  return at === -1 ? 0 : one[at]! < other[at]! ? -1 : 1;
}

/** The best for this amount first. */
export function rankDepositCoupons(coupons: readonly DepositCoupon[], amountMinor: number) {
  if (!isAmount(amountMinor)) return coupons;
  return coupons
    .map((coupon) => ({ coupon, rank: rankOf(coupon, amountMinor) }))
    .sort((one, other) => compareRanks(one.rank, other.rank))
    .map(({ coupon }) => coupon);
}

/** Whether a coupon that the user gets only once would give less than half of what it can. */
function isWastedOn(coupon: DepositCoupon, amountMinor: number): boolean {
  const { usage, groupKey, rewardKind, capMinor } = coupon;
  const isLimited = usage !== 'multiple' || groupKey !== null;
  return (
    isLimited &&
    rewardKind === 'percent' &&
    capMinor !== null &&
    depositCouponBonusMinor(coupon, amountMinor) * 2 < capMinor
  );
}

/** The coupon that a deposit gets without the user's doing. */
export function pickAutoCoupon(coupons: readonly DepositCoupon[], amountMinor: number): DepositCoupon | null {
  if (!isAmount(amountMinor)) return null;
  const isPick = (coupon: DepositCoupon) =>
    tierOf(coupon, amountMinor) === ELIGIBLE && !isWastedOn(coupon, amountMinor);
  return rankDepositCoupons(coupons, amountMinor).find(isPick) ?? null;
}

export interface CouponUpsell {
  code: string;
  /** The deposit that gets it. */
  targetMinor: number;
  /** What is missing for that. */
  addMinor: number;
  bonusMinor: number;
}

/** The next larger deposit that gets a larger bonus than this one. */
export function couponUpsell(
  coupons: readonly DepositCoupon[],
  amountMinor: number,
  appliedBonusMinor: number,
): CouponUpsell | null {
  if (!isAmount(amountMinor)) return null;
  const ranked = rankDepositCoupons(coupons, amountMinor);
  const [best] = ranked;
  const bestBonus =
    best && tierOf(best, amountMinor) === ELIGIBLE ? depositCouponBonusMinor(best, amountMinor) : 0;
  const toBeat = Math.max(bestBonus, appliedBonusMinor);

  for (const coupon of ranked) {
    if (tierOf(coupon, amountMinor) !== BELOW_MINIMUM) continue;
    const targetMinor = Math.ceil((coupon.minDepositMinor ?? 0) / 100) * 100; // deposits are whole rupees
    const bonusMinor = depositCouponBonusMinor(coupon, targetMinor);
    if (targetMinor > (coupon.maxDepositMinor ?? Infinity) || bonusMinor <= toBeat) continue;
    return { code: coupon.code, targetMinor, addMinor: targetMinor - amountMinor, bonusMinor };
  }
  return null;
}

/** What stays in the field of what was typed. */
export const sanitizeCouponDraft = (typed: string): string =>
  withPlainDigits(typed)
    .toUpperCase()
    .replace(/[^A-Z0-9-]/g, '')
    .slice(0, 32);

/** Null for what can be no code. */
export function normalizeDepositCouponCode(text: string): string | null {
  const code = text.trim().toUpperCase();
  return /^[A-Z0-9][A-Z0-9-]{2,31}$/.test(code) ? code : null;
}

/** The code to send: the typed one, or with an empty field the one chosen before. */
export function couponForDeposit(
  draft: string,
  chosen: string | null,
): { ok: true; code: string | null } | { ok: false } {
  if (draft.trim() === '') return { ok: true, code: chosen };
  const code = normalizeDepositCouponCode(draft);
  return code === null ? { ok: false } : { ok: true, code };
}
