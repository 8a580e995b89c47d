/*
 * Checks the coupon rules as plain functions, without a screen or a server. Small builders make
 * coupons with no conditions, so that a case names only what it is about. Amounts are in paise,
 * 100 to the rupee.
 */
import type { DepositCoupon } from '@/api/coupons';

import { aCoupon } from '../../../../sandbox/samples/money';
import {
  couponAmountRange,
  couponForDeposit,
  couponUpsell,
  depositCouponBonusMinor,
  pickAutoCoupon,
  rankDepositCoupons,
  sanitizeCouponDraft,
} from './depositCoupons';

/**
 * Clears the conditions that the sample coupon may bring. Builders spread it first and a case's
 * own fields last, so those win.
 */
const PLAIN: Partial<DepositCoupon> = {
  fixedMinor: null,
  percentBps: null,
  capMinor: null,
  minDepositMinor: null,
  maxDepositMinor: null,
  creditWallet: 'bonus',
  validUntil: null,
  usage: 'multiple',
  groupKey: null,
};
const fixed = (code: string, rupees: number, more: Partial<DepositCoupon> = {}): DepositCoupon =>
  aCoupon({ ...PLAIN, code, rewardKind: 'fixed', fixedMinor: rupees * 100, ...more });
/**
 * The share is in hundredths of a percent: 1000 is 10%.
 */
const percent = (code: string, percentBps: number, more: Partial<DepositCoupon> = {}): DepositCoupon =>
  aCoupon({ ...PLAIN, code, rewardKind: 'percent', percentBps, ...more });
const codes = (coupons: readonly DepositCoupon[]) => coupons.map(({ code }) => code);

// Both limits belong to the range. Zero is no amount yet, so it is not called outside.
test.each([
  [49_999, true],
  [50_000, false],
  [200_000, false],
  [200_001, true],
  [0, false],
])('for ₹500 to ₹2,000, %s paise are outside: %s', (amount, outside) => {
  const coupon = fixed('A', 50, { minDepositMinor: 50_000, maxDepositMinor: 200_000 });
  expect(couponAmountRange(coupon, amount)).toEqual({ kind: 'between', min: '500', max: '2,000', outside });
});

// For whole paise, 1001 × 333 / 10,000 is 33.33, rounded down to 33.
test.each([
  ['a share of the deposit', percent('A', 1000, { capMinor: 20_000 }), 100_000, 10_000],
  ['no more than the cap', percent('A', 1000, { capMinor: 20_000 }), 300_000, 20_000],
  ['whole paise', percent('A', 333), 1001, 33],
  ['a fixed sum, capped as well', fixed('A', 50, { capMinor: 3000 }), 100_000, 3000],
  ['nothing with a cap of 0', percent('A', 1000, { capMinor: 0 }), 100_000, 0],
  ['nothing for no amount', fixed('A', 50), 0, 0],
])('a bonus is %s', (_case, coupon, amount, bonus) => {
  expect(depositCouponBonusMinor(coupon, amount)).toBe(bonus);
});

test('offers are ranked by what they give now, then by what is missing; the useless ones come last', () => {
  const list = [
    fixed('TOO-SMALL', 900, { maxDepositMinor: 40_000 }),
    fixed('FAR', 500, { minDepositMinor: 500_000 }),
    fixed('NEAR', 60, { minDepositMinor: 100_000 }),
    fixed('NEAR-MORE', 80, { minDepositMinor: 100_000 }),
    fixed('B-ONCE', 50, { usage: 'once', validUntil: '2027-01-05T01:00:00Z' }),
    fixed('C', 50, { validUntil: '2027-01-05T20:00:00Z' }),
    fixed('B', 50, { validUntil: '2027-01-05T23:00:00Z' }),
    fixed('SOONER', 50, { validUntil: '2027-01-04T23:00:00Z', usage: 'once' }),
    fixed('FOREVER', 50),
    fixed('CASH', 50, { creditWallet: 'deposited' }),
    fixed('BEST', 70),
  ];
  const received = codes(list);
  // At ₹500 the larger bonus leads, then the one credited to the deposited wallet, then the
  // earlier last day. B, C and B-ONCE end on the same UTC day, so their hours do not count:
  // reusable ones go first, then the code decides. Those below their minimum follow, nearest
  // first.
  expect(codes(rankDepositCoupons(list, 50_000))).toEqual([
    'BEST',
    'CASH',
    'SOONER',
    'B',
    'C',
    'B-ONCE',
    'FOREVER',
    'NEAR-MORE',
    'NEAR',
    'FAR',
    'TOO-SMALL',
  ]);
  // Without an amount there is nothing to rank by, so the order stays as received.
  expect(codes(rankDepositCoupons(list, 0))).toEqual(received);
  expect(codes(list)).toEqual(received);
});

// ONCE can give ₹1,000. At ₹500 it gives ₹50 and is held back, though it ranks above SMALL; at
// ₹5,000 it gives ₹500, exactly half, which is enough.
test('a coupon that the user gets once is not spent on less than half of what it can give', () => {
  const once = percent('ONCE', 1000, { usage: 'once', capMinor: 100_000 });
  const list = [once, fixed('SMALL', 10)];
  expect(pickAutoCoupon(list, 50_000)?.code).toBe('SMALL');
  expect(pickAutoCoupon(list, 500_000)?.code).toBe('ONCE');
  expect(pickAutoCoupon([once], 50_000)).toBeNull();
  expect(pickAutoCoupon(list, 0)).toBeNull();
});

test('a larger deposit is suggested only for a larger bonus, in whole rupees', () => {
  // The minimum of ₹1,000.50 is rounded up to ₹1,001, which is ₹501 more than ₹500.
  const larger = fixed('MORE', 90, { minDepositMinor: 100_050 });
  const suggestion = { code: 'MORE', targetMinor: 100_100, addMinor: 50_100, bonusMinor: 9000 };
  expect(couponUpsell([fixed('NOW', 50), larger], 50_000, 0)).toEqual(suggestion);
  expect(couponUpsell([fixed('NOW', 90), larger], 50_000, 0)).toBeNull();
  expect(couponUpsell([larger], 50_000, 9000)).toBeNull();
  // The rounded target of 100,100 paise lies above this maximum, so no whole-rupee deposit fits.
  expect(couponUpsell([{ ...larger, maxDepositMinor: 100_080 }], 50_000, 0)).toBeNull();
});

test('a typed code is cleaned, and one that can be none is refused', () => {
  // The Devanagari digit becomes a plain 1, while the space and the exclamation mark are dropped.
  expect(sanitizeCouponDraft('wel come-१0!')).toBe('WELCOME-10');
  expect(couponForDeposit('  ', 'CHOSEN')).toEqual({ ok: true, code: 'CHOSEN' });
  expect(couponForDeposit('AB1', 'CHOSEN')).toEqual({ ok: true, code: 'AB1' });
  // A code has 3 to 32 characters and starts with a letter or digit; each of these breaks one of
  // those rules.
  for (const wrong of ['AB', '-ABC', 'A'.repeat(33)]) expect(couponForDeposit(wrong, null).ok).toBe(false);
});
