/*
 * Tests the plain functions behind the book: what a tap means, how a column is filled up or cut,
 * and when a spread is shown.
 */
import { padLadderLevels, resolveBookSpread, tradeIntentFromBookTap } from './bookLadder';

// An ask keeps its side and is rounded, 6.404 to 6.4. A bid changes sides: NO at 2.25 becomes YES
// at 10 − 2.25 = 7.75.
test.each([
  ['yes', 'ask', 6.404, { side: 'yes', limitPrice: 6.4 }],
  ['yes', 'bid', 6.4, { side: 'no', limitPrice: 3.6 }],
  ['no', 'bid', 2.25, { side: 'yes', limitPrice: 7.75 }],
] as const)('a tap on a %s %s at %d', (side, column, price, intent) => {
  expect(tradeIntentFromBookTap(side, column, price)).toEqual(intent);
});

test('a column has as many rows as it should, whatever the book holds', () => {
  const rows = ['6.10', '6.20', '6.30'].map((price) => ({ price, qty: 5 }));
  expect(padLadderLevels(rows, 2)).toEqual(rows.slice(0, 2));
  const padded = padLadderLevels(rows, 5);
  expect(padded.map(({ price }) => price)).toEqual(['6.10', '6.20', '6.30', '0.00', '0.00']);
  // Each added row is a copy of its own, so changing one would not change the others.
  expect(padded[3]).not.toBe(padded[4]);
  expect(padLadderLevels(rows, -1)).toEqual([]);
});

// The second number is the policy's limit; null and 0 both count as no policy. A spread equal to
// the limit is still tight.
test.each([
  ['none known', null, 0.5, null],
  ['nothing to tell', 0, null, null],
  ['no policy', 0.3, 0, { spreadInr: 0.3, verdict: null }],
  ['beyond the policy', 0.8, 0.5, { spreadInr: 0.8, verdict: 'wide' }],
  ['just within it', 0.5, 0.5, { spreadInr: 0.5, verdict: 'tight' }],
  ['none at all, with a policy', 0, 0.5, { spreadInr: 0, verdict: 'tight' }],
])('spread: %s', (_case, spreadInr, maxIndicativeSpread, shown) => {
  expect(resolveBookSpread({ spreadInr, spreadPolicy: { maxIndicativeSpread } })).toEqual(shown);
});
