/*
 * Checks how the casino readers treat incomplete or malformed answers, and how pages of history
 * are joined. A past roll needs all its fields, whereas a round of the user needs only its number.
 */
import { appendHistoryPage, coerceCasinoMyRounds, coerceCasinoRolls } from './casino';

const roll = { roundNo: '7', dieA: 3, dieB: 4, sum: 7, settledAt: '2026-01-02T03:04:05Z' };
const bet = { slug: 'sum-over-7', side: 'yes', shares: 5, status: 'settled' };

// Without a numeric total the rows that were kept are counted: two sent and one unsettled give 1,
// and so does '40' as text.
test.each<[string, object, object]>([
  [
    'a roll that is not settled is left out, and the rest counted',
    { data: [roll, { ...roll, settledAt: null }] },
    { data: [roll], total: 1, limit: 20, offset: 0 },
  ],
  ['a total as text is none', { data: [roll], total: '40' }, { total: 1 }],
  ['a page says where it is', { data: [], total: 40, limit: 5, offset: 20 }, { total: 40, offset: 20 }],
  ['half a die is none', { data: [{ ...roll, dieA: 3.5 }] }, { data: [] }],
])('past rounds: %s', (_case, body, page) => {
  expect(coerceCasinoRolls(body)).toMatchObject(page);
});

test('a round of the user stays without its dice and without bets that make no sense', () => {
  // Only the first bet survives: sides are case-sensitive, shares must be whole and the status
  // must be a known one.
  const bets = [bet, { ...bet, side: 'YES' }, { ...bet, shares: 2.5 }, { ...bet, status: 'lost' }];
  const { data } = coerceCasinoMyRounds({ data: [{ roundNo: '7', dieA: 3.5, bets }, { bets }] });
  expect(data).toEqual([
    {
      roundNo: '7',
      dieA: null,
      dieB: null,
      sum: null,
      settledAt: null,
      bets: [{ ...bet, fillPrice: null, cost: null, payout: null }],
    },
  ]);
});

// With a and b held, page 'bc' adds only c; at offset 0 the held rows are dropped.
test.each([
  ['the first page starts over', 0, 'c', 'c'],
  ['a round that moved to the next page shows once', 20, 'bc', 'abc'],
])('history: %s', (_case, offset, page, shown) => {
  const rounds = (text: string) => text.split('').map((roundNo) => ({ roundNo }));
  expect(appendHistoryPage(offset, rounds('ab'), rounds(page))).toEqual(rounds(shown));
});
