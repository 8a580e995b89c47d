import { clearUserMemories } from '@/core/session';

import { listRoundMarkets, tellBetOver, updateTable, wasToldByToast } from './toldResults';

const COIN = {};
const OVERS = {};
const toast = jest.fn();
const pay = (marketNo: string) => tellBetOver(marketNo, () => toast(marketNo));
const leave = (table: object) => updateTable(table, [], null);

beforeEach(() => {
  [COIN, OVERS].forEach(leave);
  clearUserMemories();
  toast.mockClear();
  listRoundMarkets('coin 1', ['c1']);
  listRoundMarkets('coin 2', ['c2']);
  listRoundMarkets('over 1', ['o1', 'o1b']);
  listRoundMarkets('over 2', ['o2']);
  updateTable(COIN, ['coin 1'], null);
});

test.each<[string, () => void, string[]]>([
  ['its table tells it', () => (pay('c1'), updateTable(COIN, ['coin 1'], 'coin 1'), leave(COIN)), []],
  [
    'the user leaves as soon as the table has told it',
    () => (updateTable(COIN, ['coin 1'], 'coin 1'), leave(COIN), pay('c1')),
    [],
  ],
  ['the user leaves before', () => (pay('c1'), leave(COIN)), ['c1']],
  ['the table goes on without a word', () => (pay('c1'), updateTable(COIN, ['coin 2'], null)), ['c1']],
  [
    'the news comes after a sleep, when the table is at the next round',
    () => (updateTable(COIN, ['coin 2'], null), pay('c1'), updateTable(COIN, ['coin 2'], 'coin 2')),
    ['c1'],
  ],
  ['another table is open', () => (pay('o1'), pay('o1b')), ['o1', 'o1b']],
  [
    'two overs are at stake, and the news of the first comes with its end',
    () => {
      updateTable(OVERS, ['over 2', 'over 1'], null);
      pay('o1');
      updateTable(OVERS, ['over 3', 'over 2'], 'over 1');
      pay('o2');
      leave(OVERS);
    },
    ['o2'],
  ],
  [
    'the table was opened after the end of betting, and never saw its market',
    () => (updateTable(COIN, ['coin 0'], null), pay('c0'), updateTable(COIN, ['coin 0'], 'coin 0')),
    [],
  ],
  ['its user signs out', () => (pay('c1'), clearUserMemories(), leave(COIN)), []],
])('a bet is told once where %s', (_case, play, toasts) => {
  play();
  expect(toast.mock.calls.flat()).toEqual(toasts);
});

test('who comes back to a table whose result a toast has told is not told again', () => {
  leave(COIN);
  pay('c1');
  updateTable(COIN, ['coin 1'], 'coin 1');
  expect(wasToldByToast('coin 1')).toBe(true);
  expect(wasToldByToast('coin 2')).toBe(false);
});
