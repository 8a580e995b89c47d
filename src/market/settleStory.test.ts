/*
 * Checks how a settled market gets its winner and how the user's rows add up to a story, a share
 * count and rupees. The functions are pure, so each case hands in plain rows and compares the
 * result. Winner cases go from the server's word down to the last prices.
 */
import type { OutcomeRow } from './types';
import {
  classifySettleStory,
  remainingInventory,
  resolveWinningOutcome,
  sumPositionMoney,
  winnerFromOutcomes,
} from './settleStory';

const yes = (row: OutcomeRow): OutcomeRow => ({ outcomeKey: 'yes', ...row });
/**
 * The key in capitals shows that the side is read without regard to case.
 */
const no = (row: OutcomeRow): OutcomeRow => ({ outcomeKey: 'NO', ...row });
const market = { yesPrice: 5.1, noPrice: 4.9, yesOutcomeLabel: ' India ', noOutcomeLabel: 'Pakistan' };

// The named winner stands second, yet beats the payout of 10, because all rows are searched for a
// name first. 9.5 is just enough for a price; at 9.49 the market's 5.1 against 4.9 picks YES,
// whose label is trimmed.
test.each([
  [
    'a named winner goes before a payout',
    [yes({ settlementPayout: '10' }), no({ isWinner: true })],
    'Pakistan',
  ],
  ['a payout as text', [no({ settlementPayout: '0' }), yes({ settlementPayout: '10' })], 'India'],
  [
    'a price near 10',
    [yes({ realtimePrice: '0.5' }), no({ realtimePrice: 9.5, outcomeLabel: 'Draw' })],
    'Draw',
  ],
  ['a price not near enough: the market decides', [no({ realtimePrice: 9.49 })], 'India'],
  ['no outcomes', null, 'India'],
])('winner on the card of a settled market: %s', (_case, outcomes, label) => {
  expect(resolveWinningOutcome(market, outcomes)?.label).toBe(label);
});

test('equal prices make no winner, and prices none in the list of closed positions', () => {
  expect(resolveWinningOutcome({ yesPrice: 5, noPrice: 5 }, [])).toBeNull();
  expect(winnerFromOutcomes([yes({ realtimePrice: 10 }), no({ settlementPayout: 'soon' })])).toBeNull();
  expect(winnerFromOutcomes([no({ isWinner: true, outcomeLabel: ' ' })])).toEqual({
    side: 'no',
    label: 'No',
  });
});

// No shares left is asked first, so even the winning side counts as exited.
test.each([
  ['sold out before the end', { heldSide: 'yes', winnerSide: 'yes', remainingShares: 0 }, 'exited'],
  [
    'both sides, a gain',
    { heldSide: 'mixed', winnerSide: 'yes', remainingShares: 2, returns: 0.0002 },
    'won',
  ],
  ['both sides, no gain', { heldSide: 'mixed', winnerSide: 'yes', remainingShares: 2 }, 'lost'],
  ['the winning side', { heldSide: 'no', winnerSide: 'no', remainingShares: 2 }, 'won'],
  ['nobody named the winner', { heldSide: 'yes', winnerSide: null, remainingShares: 2 }, 'lost'],
] as const)('settle story: %s', (_case, settled, story) => {
  expect(classifySettleStory(settled)).toBe(story);
});

test('shares and money of rows that name them differently', () => {
  expect(remainingInventory([{ netShares: '-3' }, { outcomesHeld: 9 }])).toBe(3);
  // A net count of 0 adds nothing and a blank one counts as missing, so the held shares decide: 5,
  // with -2 raised to 0.
  expect(
    remainingInventory([{ netShares: '0' }, { netShares: ' ', outcomesHeld: 5 }, { outcomesHeld: -2 }]),
  ).toBe(5);
  const rows = [
    { totalInvested: '10.10', totalReturns: 0.105 },
    { costBasis: 0.2, realizedPnl: '-20.5' },
  ];
  // The second row falls back to its other two fields: 0.105 - 20.5 is -20.395, rounded after
  // adding.
  expect([sumPositionMoney(rows, 'invested'), sumPositionMoney(rows, 'returns')]).toEqual([10.3, -20.39]);
});
