import { coerceReferrals } from './referrals';

test.each<[string, object, object]>([
  ['nothing', {}, { code: null, canChangeCode: true, programEnabled: false, earnedMinor: 0, referrals: [] }],
  ['a code that is fixed', { canChangeCode: false }, { canChangeCode: false }],
  [
    'an unknown state',
    { referrals: [{ status: 'late', amountMinor: '150' }] },
    { referrals: [{ status: 'pending', amountMinor: 150 }] },
  ],
  ['an empty row', { referrals: [null] }, { referrals: [{ userNo: '', username: null, status: 'pending' }] }],
])('referrals with %s', (_case, data, summary) => {
  expect(coerceReferrals({ data })).toMatchObject(summary);
});
