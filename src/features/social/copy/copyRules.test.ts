/*
 * Checks the sums behind a copied order and the way a typed or stored term becomes a choice. The
 * first half feeds amounts in paise and hundredths of a percent to the rules and compares the
 * results. The second half plays a series of entries through one field, where each entry starts
 * from the choice that the one before it left.
 */
import { avgTradeNotionalMinor, commissionBpsOf, percentFromBps, previewCopyNotional } from './copyRules';
import { CAP, MIRROR, pickReady, showStored, typeOwn } from './termChoice';

// 1% of 5000 paise is 50, under the minimum of 100. 5% of 1,000,000 is 50,000, which the limit
// cuts to 10,000. Half of 199 is 99.5, rounded down to 99 and so refused too.
test.each([
  ['one percent of ₹120', [12_000, 100, 10_000], 120],
  ['too little to be placed', [5000, 100, 10_000], 'below_min'],
  ['more than the limit', [1_000_000, 500, 10_000], 10_000],
  ['just below a rupee', [199, 5000, 10_000], 'below_min'],
  ['parts of a paisa', [12_000.9, 100, 10_000], 120],
  ['no share', [12_000, 0, 10_000], 'invalid'],
  ['no limit', [12_000, 100, 0], 'invalid'],
  ['no trades', [0, 100, 10_000], 'invalid'],
] as const)('a copied order: %s', (_case, [leaderNotionalMinor, mirrorBps, maxNotionalMinor], expected) => {
  const preview = previewCopyNotional({ leaderNotionalMinor, mirrorBps, maxNotionalMinor });
  expect(preview.ok ? preview.notionalMinor : preview.reason).toBe(expected);
});

test('the average trade leaves out what has no price or no shares', () => {
  const trade = (matchedPrice: string, matchedShares: string) => ({ matchedPrice, matchedShares });
  const trades = [trade('6.0', '10'), trade('5.5', '10'), trade('0', '10'), trade('6', 'many')];
  // 6.0 × 10 and 5.5 × 10 make 6000 and 5500 paise, on average 5750. The other two trades count
  // neither in the sum nor in the divisor.
  expect(avgTradeNotionalMinor(trades)).toBe(5750);
  expect(avgTradeNotionalMinor(trades.slice(2))).toBe(0);
});

test('percentages have one decimal at most', () => {
  // 125 is 1.25%, which rounds up to 1.3; 1 is 0.01%, too little for one decimal.
  expect([50, 100, 2000, 125, 1].map(percentFromBps)).toEqual(['0.5', '1', '20', '1.3', '0.0']);
});

test.each([
  ['12.34', 1234],
  ['', 0],
  [' 20 ', 2000],
  ['20.01', null],
  ['-1', null],
  ['5%', null],
])('a fee typed as "%s"', (typed, bps) => expect(commissionBpsOf(typed)).toBe(bps));

/** What is typed one after the other, beginning with the ready value 1 % or ₹100. */
test.each([
  ['a number', MIRROR, ['7.5'], 750, true],
  ['almost nothing', MIRROR, ['0.004'], 1, true],
  ['nothing', MIRROR, ['0'], 100, false],
  ['no number', MIRROR, ['7', '7x'], 700, false],
  ['a comma, which would be ten times as much', MIRROR, ['2,5'], 100, false],
  ['a rubbed out word: the ready value stands again', MIRROR, ['x', ''], 100, true],
  ['a rubbed out number that no chip shows', MIRROR, ['7', ''], 700, false],
  ['rupees as people write them', CAP, ['₹ 1,000'], 100_000, true],
  ['a single dot', CAP, ['.'], 10_000, false],
] as const)('%s in the field of one’s own', (_case, term, texts, value, isGood) => {
  const start = pickReady(term === CAP ? 10_000 : 100);
  // After "7" the value is 700, so emptying the field leaves 700, which is no preset and therefore
  // not good. After "x" it is still 100, which is one.
  const choice = texts.reduce((held, text) => typeOwn(term, held, text), start);
  expect(choice).toEqual({ value, isGood, text: texts.at(-1) });
});

test('a stored value stands in the field unless a chip shows it, and keeps its last digit', () => {
  expect(showStored(MIRROR, 333)).toEqual({ value: 333, text: '3.3', isGood: true });
  expect(showStored(CAP, 1250)).toEqual({ value: 1250, text: '12.5', isGood: true });
  expect(showStored(MIRROR, 200)).toEqual(pickReady(200));
  expect(showStored(MIRROR, 0).isGood).toBe(false); // not told
});
