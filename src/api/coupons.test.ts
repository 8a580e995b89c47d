/*
 * Checks how the coupons in an answer are read: a field that makes no sense falls back by itself,
 * while an offer without a usable code or kind is dropped whole.
 */
import { coerceDepositCoupons } from './coupons';

const offer = { code: 'WELCOME', rewardKind: 'percent' };

test.each<[string, object, object]>([
  ['a least deposit as text', { minDepositMinor: '10000' }, { minDepositMinor: 10_000 }],
  ['a least deposit below nothing', { minDepositMinor: -1 }, { minDepositMinor: null }],
  ['half a paisa', { maxDepositMinor: 10.5 }, { maxDepositMinor: null }],
  ['empty texts', { capMinor: '', minDepositMinor: '' }, { capMinor: 0, minDepositMinor: null }],
  ['an unknown wallet', { creditWallet: 'cash', usage: 'often' }, { creditWallet: 'bonus', usage: 'once' }],
  ['an end', { validUntil: '2026-03-01T00:00:00Z' }, { validUntil: '2026-03-01T00:00:00Z' }],
])('coupon with %s', (_case, fields, read) => {
  expect(coerceDepositCoupons({ coupons: [{ ...offer, ...fields }] })).toMatchObject([read]);
});

test('offers that cannot be used are left out, the others stay', () => {
  // The last entry alone survives: the first has an unknown kind, the second an empty code, and
  // null is no record.
  const coupons = [{ ...offer, rewardKind: 'gift' }, { ...offer, code: '' }, null, offer];
  expect(coerceDepositCoupons({ coupons })).toHaveLength(1);
});
