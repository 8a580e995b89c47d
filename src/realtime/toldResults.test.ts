import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { clearUserMemories } from '@/core/session';
import { store } from '@/core/store';

import {
  listRoundMarkets,
  noteBet,
  tellBetOver,
  tellMissedBet,
  updateTable,
  wasToldByToast,
} from './toldResults';

const mockStorage = new Map<string, string>();
jest.mock('@react-native-async-storage/async-storage', () => ({
  __esModule: true,
  default: {
    getItem: async (key: string) => mockStorage.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStorage.set(key, value),
    removeItem: async (key: string) => void mockStorage.delete(key),
  },
}));

const COIN = {};
const OVERS = {};
const toast = jest.fn();
toast.mockReturnValue(true);
const pay = (marketNo: string) => tellBetOver(marketNo, () => toast(marketNo) as boolean);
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

describe('news that nobody has read', () => {
  const bet = {
    slug: 'coin_toss',
    side: 'yes',
    shares: 5,
    status: 'settled',
    cost: '20.00',
    payout: '50.00',
  };
  const listRound = (fields: object, ...bets: object[]) => {
    store.dispatch(userApi.util.resetApiState());
    serve({
      'GET /v1/casino/coin/my-rounds': {
        body: { data: [{ roundNo: '1', settledAt: '2028-01-07T14:40:00Z', bets, ...fields }] },
      },
    });
  };
  const comeBack = async (tell = tellMissedBet) => {
    const told = tell((paidMinor) => toast(paidMinor) as boolean);
    await jest.advanceTimersByTimeAsync(1000);
    await told;
  };

  afterEach(() => void jest.useRealTimers());
  beforeEach(() => {
    jest.useFakeTimers(); // the cache forgets after minutes
    leave(COIN);
    noteBet('c1');
  });

  test.each<[string, object, object[], unknown[]]>([
    ['a win, all bets together', {}, [bet, { ...bet, payout: '10.50' }], [6050]],
    ['a loss', {}, [{ ...bet, payout: '0.00' }], [0]],
    ['a round that goes on', { settledAt: null }, [{ ...bet, status: 'filled', payout: null }], []],
    ['a round that was called off', {}, [{ ...bet, payout: '20.00' }], []],
    ['a bet that nobody took', {}, [{ ...bet, status: 'rejected', cost: null, payout: null }], []],
  ])(
    'who comes back is told of it once, if there is something to tell: %s',
    async (_case, round, bets, told) => {
      listRound(round, ...bets);
      await comeBack();
      await comeBack();
      expect(toast.mock.calls.flat()).toEqual(told);
    },
  );

  test('what a toast told to an empty room is told again, what the table has told is not', async () => {
    listRound({}, bet);
    toast.mockReturnValueOnce(false);
    pay('c1');
    await comeBack();
    pay('c1'); // the channel repeats itself
    expect(toast.mock.calls.flat()).toEqual(['c1', 5000]);

    toast.mockClear();
    noteBet('c2');
    updateTable(COIN, ['coin 2'], 'coin 2');
    listRound({ roundNo: '2' }, bet);
    await comeBack();
    expect(toast).not.toHaveBeenCalled();
  });

  test('a restart of the app forgets no bet, and tells none again', async () => {
    listRound({}, bet);
    const restart = async () => {
      jest.resetModules();
      const again = require('./toldResults') as typeof import('./toldResults');
      await comeBack(again.tellMissedBet);
    };
    await restart();
    await restart();
    expect(toast.mock.calls).toEqual([[5000]]);
  });
});
