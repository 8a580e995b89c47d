/*
 * Checks names, initials and figures as they come out of the path from a raw answer through
 * coerceLeaderboard and mapLeaderboardResponse, and the two formatters on their own. The entries
 * leave fields out, so the results also rest on what coerceLeaderboard puts in their place.
 * Further tests cover how the user is found in the list, the order of the sorts and the figures of
 * a card.
 */
import { coerceLeaderboard } from '@/api/leaderboard';

import {
  formatAccuracyLabel,
  formatInrPnl,
  isYourEntry,
  mapLeaderboardResponse,
  nextLeaderboardSort,
} from './leaderboardModel';
import { rankCardMetrics } from './rankCardMetrics';

const mapped = (entries: object[], you: object = {}) =>
  mapLeaderboardResponse(coerceLeaderboard({ entries, you, distribution: {} }));

// The pairs walk through the fallbacks: a blank name counts as none, USR0000 has nothing left
// without its zeros and so keeps its last four characters, and USRX has no digits, so its initials
// come from the name.
test.each([
  ['Ravi Kumar', 'USR1', 'Ravi Kumar', 'RK'],
  [' meera ', 'USR1', 'meera', 'ME'],
  [' ', 'USR-000123', 'Player 123', '23'],
  [null, 'usr_0042', 'Player 42', '42'],
  [null, 'USR0000', 'Player 0000', '00'],
  [null, 'USRX', 'Player X', 'X'],
])('%j with the number %s is called %s, in short %s', (username, userNo, name, initials) => {
  expect(mapped([{ username, userNo }]).podium).toMatchObject([{ name, initials }]);
});

// The comma in '-1,250.5' has to go before parsing. The minus expected in the labels is the sign
// U+2212, not a hyphen.
test.each([
  [1500, '+₹1.5K'],
  [-250, '−₹250'],
  ['-1,250.5', '−₹1.3K'],
  [12_345_678, '+₹1.23Cr'],
  ['', '₹0'],
  ['none', '₹0'],
  [null, '₹0'],
])('a profit of %j reads %s', (pnl, label) => {
  expect(formatInrPnl(pnl)).toBe(label);
});

test.each([
  [62.45, '62.5%'],
  ['71.26', '71.3%'],
  [0, '0.0%'],
  ['', '—'],
  [null, '—'],
])('an accuracy of %j reads %s', (accuracy, label) => {
  expect(formatAccuracyLabel(accuracy)).toBe(label);
});

test('a user without rank, name and number still has a card, and marks nobody in the list', () => {
  const { you, podium, list } = mapped([{ rank: 1, userNo: 'USR7', accuracyPct: null }]);
  // Without a number the name is made from '0000', and the initials from what follows Player in
  // it. The user's accuracy stays null, while that of the entry below turns to 0.
  expect(you).toMatchObject({ rank: null, name: 'Player 0000', initials: '00', accuracy: null });
  expect(podium).toMatchObject([{ rank: 1, accuracy: 0, volumeLabel: '—', pnlLabel: '₹0' }]);
  expect(list).toEqual([]);
  expect(isYourEntry(you, podium[0]!)).toBe(false);
});

test('the user is found by number, and by rank only where a number is missing', () => {
  const entries = [
    { rank: 1, userNo: 'USR7' },
    { rank: 2, userNo: 'USR8' },
  ];
  const marked = (you: object) => {
    const snapshot = mapped(entries, you);
    return snapshot.podium.map((entry) => isYourEntry(snapshot.you, entry));
  };
  // The number USR8 wins over the rank, which would have marked the first row.
  expect(marked({ rank: 1, userNo: 'USR8' })).toEqual([false, true]);
  expect(marked({ rank: 1 })).toEqual([true, false]);
});

test('the toggle goes round, and each sort has its own figure in front', () => {
  const [entry] = mapped([{ userNo: 'USR7', accuracyPct: 62.45, volume: '12000.00', pnl: '-250.00' }]).podium;
  // Object.values follows the order in which rankCardMetrics writes its keys: headline, meta,
  // headlineColor. Moving a key there breaks this test.
  const shown = (['accuracy', 'volume', 'pnl'] as const).map((sort) => [
    nextLeaderboardSort(sort),
    ...Object.values(rankCardMetrics(entry!, sort, formatAccuracyLabel(entry!.accuracy))),
  ]);
  expect(shown).toEqual([
    ['volume', '62.5%', 'Vol ₹12K', 'yes700'],
    ['pnl', '₹12K', '62.5% accuracy', 'textPrimary'],
    ['accuracy', '−₹250', '62.5% · Vol ₹12K', 'no700'],
  ]);
});
