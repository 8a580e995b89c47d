/*
 * Keeps a fixed list of deposit coupons and works out who may have them and what they pay. Offers
 * are listed or found by code, checkCoupon vets a deposit, and redeem credits the bonus. They
 * share a set of used keys per account, which redeem alone writes, so a coupon stays open until it
 * is redeemed.
 */
import type { Account } from './accounts';
import { perAccount } from './area';
import { Refusal } from './refusal';
import type { World } from './world';

interface Coupon {
  code: string;
  rewardKind: 'fixed' | 'percent';
  fixedMinor: number | null;
  percentBps: number | null;
  /** The largest bonus. */
  capMinor: number | null;
  minDepositMinor: number | null;
  maxDepositMinor: number | null;
  creditWallet: 'bonus' | 'deposited';
  usage: 'once' | 'multiple';
  /** Of the coupons of one group a user gets only one. */
  groupKey: string | null;
  /** Days that it is good for from now on. */
  days: number | null;
  /** Found only by those who know the code. */
  isSecret: boolean;
}

/**
 * The kind follows from whether a fixed amount is given: CASH25 becomes fixed, WEEKEND5 percent.
 * Details come last and override the defaults.
 */
const coupon = (code: string, details: Partial<Coupon>): Coupon => ({
  code,
  rewardKind: details.fixedMinor === undefined ? 'percent' : 'fixed',
  fixedMinor: null,
  percentBps: null,
  capMinor: null,
  minDepositMinor: null,
  maxDepositMinor: null,
  creditWallet: 'bonus',
  usage: 'once',
  groupKey: null,
  days: null,
  isSecret: false,
  ...details,
});

/**
 * The shared group makes the three welcome coupons exclude one another: redeeming one spends them
 * all.
 */
const WELCOME = { groupKey: 'welcome', days: 6 };
const COUPONS = [
  coupon('WELCOME50', { fixedMinor: 5000, minDepositMinor: 20_000, maxDepositMinor: 49_900, ...WELCOME }),
  coupon('WELCOME150', { fixedMinor: 15_000, minDepositMinor: 50_000, maxDepositMinor: 99_900, ...WELCOME }),
  coupon('WELCOME400', { fixedMinor: 40_000, minDepositMinor: 100_000, ...WELCOME }),
  coupon('DOUBLE', { percentBps: 10_000, capMinor: 20_000, minDepositMinor: 10_000 }),
  coupon('MATCHDAY10', {
    percentBps: 1000,
    capMinor: 50_000,
    minDepositMinor: 50_000,
    usage: 'multiple',
    days: 1,
  }),
  coupon('CASH25', { fixedMinor: 2500, minDepositMinor: 50_000, creditWallet: 'deposited' }),
  coupon('WEEKEND5', { percentBps: 500, usage: 'multiple', days: 3 }),
  coupon('BIGTICKET', { percentBps: 1500, capMinor: 300_000, minDepositMinor: 1_000_000 }),
  coupon('FRIENDS75', { fixedMinor: 7500, minDepositMinor: 30_000, isSecret: true }),
];

const usedBy = perAccount(() => new Set<string>());
/**
 * A coupon is remembered by its group, or by its code if it has none. One for multiple use is not
 * spent even though redeem records it.
 */
const isSpent = (account: Account, { usage, code, groupKey }: Coupon) =>
  usage === 'once' && usedBy(account).has(groupKey ?? code);

/**
 * The secret mark is left out of the offer, and the end is counted from the time passed in.
 */
const row = ({ days, isSecret: _isSecret, ...offer }: Coupon, now: number) => ({
  ...offer,
  validUntil: days === null ? null : new Date(now + days * 86_400_000).toISOString(),
});

export const offersTo = (account: Account, now: number) =>
  COUPONS.filter((one) => !one.isSecret && !isSpent(account, one)).map((one) => row(one, now));

/**
 * Finds secret coupons too, and forgives spaces and lower case: " friends75 " finds FRIENDS75.
 */
export function offerOf(account: Account, code: string, now: number) {
  const found = COUPONS.find((one) => one.code === code.trim().toUpperCase());
  return found && !isSpent(account, found) ? row(found, now) : null;
}

/** Refuses a coupon that this deposit cannot have. */
export function checkCoupon(account: Account, code: string, amount: number) {
  // Unlike offerOf this compares exactly, so the code must come in the form the offer carries.
  const found = COUPONS.find((one) => one.code === code);
  if (!found || isSpent(account, found))
    throw new Refusal(400, 'This coupon is no longer available.', { code: 'coupon_invalid' });
  const { minDepositMinor, maxDepositMinor } = found;
  // Both limits are inclusive and null sets none: WELCOME50 takes 20,000 to 49,900, DOUBLE
  // anything from 10,000.
  if (amount < (minDepositMinor ?? 0) || amount > (maxDepositMinor ?? Infinity))
    throw new Refusal(400, 'This coupon is for other amounts.', { code: 'coupon_amount' });
}

/** Credits what the coupon promises, once the deposit has arrived. */
export function redeem(world: World, account: Account, code: string, amount: number) {
  const found = COUPONS.find((one) => one.code === code);
  // Checked again because the coupon or its group may have been used since the deposit was vetted.
  // Then nothing is credited and nothing is thrown.
  if (!found || isSpent(account, found)) return;
  const { fixedMinor, percentBps, capMinor, creditWallet, groupKey } = found;
  // DOUBLE on 30,000 comes to 30,000 and is cut to its cap of 20,000. WEEKEND5 on 1,999 comes to
  // 99.95 and is rounded down to 99.
  const bonus = Math.min(
    fixedMinor ?? Math.floor((amount * (percentBps ?? 0)) / 10_000),
    capMinor ?? Infinity,
  );
  // Noted before the credit and the event, so whatever they set off finds the coupon used.
  usedBy(account).add(groupKey ?? code);
  const line = { category: 'bonus', txType: 'DEPOSIT_COUPON', label: `Coupon ${code}` };
  world.accounts.credit(account, bonus, line, creditWallet);
  const payload = { amountMinor: bonus, rewardFor: 'your deposit' };
  world.tellUser({ account, eventType: 'BONUS_CREDIT', market: null, payload });
}
