import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { clearUserMemories } from '@/core/session';
import { store } from '@/core/store';

import { noteBet, tellAtTable, tellBetOver, tellMissedBet } from './toldResults';

const mockStorage = new Map<string, string>();
jest.mock('@react-native-async-storage/async-storage', () => ({
  __esModule: true,
  default: {
    getItem: async (key: string) => mockStorage.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStorage.set(key, value),
    removeItem: async (key: string) => void mockStorage.delete(key),
  },
}));

const START = Date.parse('2028-01-07T14:40:00Z');
const toast = jest.fn();
const tell = (paidMinor: number) => toast(paidMinor) as boolean;
const pay = (paidMinor: number) => tellBetOver(paidMinor, Date.now(), tell);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

afterEach(() => void jest.useRealTimers());
beforeEach(() => {
  jest.useFakeTimers({ now: START }); // the cache forgets after minutes
  clearUserMemories();
  toast.mockReset().mockReturnValue(true);
});

test.each<[string, () => Promise<void> | void, number[]]>([
  ['within a second are one sum', async () => (pay(0), pay(500), await pass(900), pay(140)), [640]],
  ['later are news of their own', async () => (pay(0), await pass(2000), pay(500)), [0, 500]],
  ['before a sign-out end with it', async () => (pay(500), await pass(500), clearUserMemories()), []],
  ['from before a table told them are old', async () => (pay(500), await pass(500), tellAtTable()), []],
  [
    'long after a table told another round count',
    async () => (tellAtTable(), await pass(20_000), pay(500)),
    [500],
  ],
])('payments %s', async (_case, play, toasts) => {
  await play();
  await pass(2000);
  expect(toast.mock.calls.flat()).toEqual(toasts);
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
        body: { data: [{ roundNo: '1', settledAt: new Date(START).toISOString(), bets, ...fields }] },
      },
    });
  };
  const comeBack = async (tellMissed = tellMissedBet) => {
    const told = tellMissed(tell);
    await pass(1000);
    await told;
  };
  beforeEach(() => noteBet('coin', '1'));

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

  test('what a toast told to an empty room is told again, and what the table has told is not', async () => {
    listRound({}, bet);
    toast.mockReturnValueOnce(false);
    pay(5000);
    await pass(1000);
    await comeBack();
    expect(toast.mock.calls.flat()).toEqual([5000, 5000]);

    toast.mockClear();
    noteBet('coin', '2');
    await pass(60_000);
    tellAtTable();
    listRound({ roundNo: '2', settledAt: new Date().toISOString() }, bet);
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
