/*
 * Plays bets, payments and returns to the app through toldResults on fake timers, and checks which
 * sums reach the toast. `list` sets what the fake server answers for each game's rounds, `noteBet`
 * and `tellAtTable` record rounds, `pay` reports a payment, and `pass` lets the pauses between
 * looks run out. Sums are in paise, paid before staked. The toast mock returns true unless a test
 * says otherwise, which means that somebody read it.
 */
import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { clearUserMemories } from '@/core/session';
import { store } from '@/core/store';

import { noteBet, tellAtTable, tellBetOver, tellMissedBets } from './toldResults';

/**
 * The prefix `mock` lets Jest's hoisted factory refer to this map. It belongs to the test module,
 * so it outlives `jest.resetModules()`, which the restart test relies on.
 */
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
/**
 * Passing on the arguments as they came keeps a toast without a known stake apart: it is recorded
 * as `[640]`, not `[640, undefined]`.
 */
const tell = (...sums: [paidMinor: number, stakedMinor?: number]) => toast(...sums) as boolean;
const pay = (paidMinor: number) => tellBetOver(paidMinor, tell);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

const aBet = { slug: 'any', side: 'yes', shares: 5, status: 'settled', cost: '20.00', payout: '50.00' };
const lost = { ...aBet, payout: '0.00' };
const running = { ...aBet, status: 'filled', payout: null };
type Bets = (typeof aBet | typeof running | object)[];

/** What the servers' lists say: rounds with their bets, by game. */
function list(games: Record<string, Record<string, Bets>>) {
  // Drops cached answers, so that a second `list` within a test is what the next look finds.
  store.dispatch(userApi.util.resetApiState());
  const rowsOf = (rounds: Record<string, Bets>) =>
    Object.entries(rounds).map(([roundNo, bets]) => {
      // `includes` compares by identity: only the very object `running` keeps a round open, a
      // spread copy of it would not.
      return { roundNo, settledAt: bets.includes(running) ? null : '2028-01-07T14:40:00Z', bets };
    });
  return serve(
    Object.fromEntries(
      Object.entries(games).map(([game, rounds]) => [
        `GET /v1/casino/${game}/my-rounds`,
        { body: { data: rowsOf(rounds) } },
      ]),
    ),
  );
}

afterEach(() => void jest.useRealTimers());
beforeEach(() => {
  jest.useFakeTimers({ now: START }); // the cache forgets after minutes
  clearUserMemories();
  toast.mockReset().mockReturnValue(true);
});

// Nothing was bet on here, so the bare payment is told. The first payment starts a window of 1000
// ms that later ones do not extend: 0 + 500 + 140 makes 640, while one after 2000 ms starts a new
// sum.
test.each<[string, () => Promise<void> | void, number[]]>([
  ['within a second are one sum', async () => (pay(0), pay(500), await pass(900), pay(140)), [640]],
  ['later are news of their own', async () => (pay(0), await pass(2000), pay(500)), [0, 500]],
  ['before a sign-out end with it', async () => (pay(500), await pass(500), clearUserMemories()), []],
])('payments for what was bet on another phone %s', async (_case, play, toasts) => {
  await play();
  await pass(2000);
  expect(toast.mock.calls).toEqual(toasts.map((paidMinor) => [paidMinor]));
});

// The table has told the coin round, so only the dice bets count: 5000 + 0 paid for 2000 + 2000.
// The late payment finds no untold round, and as rounds are known here, its bare amount is not
// told either.
test('each of two games that end together is told once, whoever tells it', async () => {
  list({ coin: { 1: [lost] }, dice: { 1: [aBet, lost] } });
  noteBet('coin', '1');
  noteBet('dice', '1');
  [0, 5000, 0].forEach(pay);
  tellAtTable('coin', '1');
  await pass(10_000);
  pay(0); // late
  await pass(10_000);
  expect(toast.mock.calls).toEqual([[5000, 4000]]);
});

test('of two games that end together each is told, also where one of the lists has it later', async () => {
  list({ coin: { 1: [running] }, dice: { 1: [aBet] } });
  noteBet('coin', '1');
  noteBet('dice', '1');
  [2000, 5000].forEach(pay);
  // Long enough for the window of 1000 ms and the first look 400 ms later, which finds only the
  // dice round settled. The look after that reads the new coin list.
  await pass(1500);
  list({ coin: { 1: [{ ...aBet, payout: '25.00' }] }, dice: { 1: [aBet] } });
  await pass(10_000);
  expect(toast.mock.calls).toEqual([
    [5000, 2000],
    [2500, 2000],
  ]);
});

// Twelve later rounds push the coin round out of the map, which keeps the last 12. The table has
// told all that remain, so no list is requested.
test('a bet that was never placed is not looked for without an end', async () => {
  const requests = list({ coin: {} });
  noteBet('coin', '1');
  for (let roundNo = 1; roundNo <= 12; roundNo += 1) {
    noteBet('dice', String(roundNo));
    tellAtTable('dice', String(roundNo));
  }
  pay(0);
  await pass(10_000);
  expect(requests).toHaveLength(0);
});

// The 5000 must not show while both open rounds still run, for it would reveal a result that no
// list has yet.
test('news that is faster than the list, or of a bet that the table has told, gives away no later round', async () => {
  list({ coin: { 1: [aBet], 2: [running] }, dice: { 7: [running] } });
  noteBet('coin', '1');
  tellAtTable('coin', '1');
  noteBet('coin', '2');
  noteBet('dice', '7');
  pay(5000);
  await pass(2000);
  expect(toast).not.toHaveBeenCalled();
  list({ coin: { 1: [aBet], 2: [running] }, dice: { 7: [lost] } });
  await pass(10_000);
  expect(toast.mock.calls).toEqual([[0, 2000]]);
});

describe('news that nobody has read', () => {
  // The promise is awaited only after time has moved, because its pauses hang on the fake timers.
  const comeBack = async (tellMissed = tellMissedBets) => {
    const told = tellMissed(tell);
    await pass(10_000);
    await told;
  };
  beforeEach(() => noteBet('coin', '1'));

  test.each<[string, Record<string, Bets>, number[]]>([
    ['all bets together', { 1: [aBet, { ...aBet, cost: '45.04', payout: '0.00' }] }, [5000, 6504]],
    ['a loss', { 1: [lost] }, [0, 2000]],
    ['a round that goes on', { 1: [running] }, []],
    ['a round that was called off', { 1: [{ ...aBet, payout: '20.00' }] }, []],
    ['a bet that nobody took', { 1: [{ ...aBet, status: 'rejected', cost: null, payout: null }] }, []],
  ])('who comes back is told of it once, if there is something to tell: %s', async (_case, rounds, told) => {
    list({ coin: rounds });
    await comeBack();
    // The second return must add nothing. Even rounds, where cost equals payout, are marked as
    // told without a toast.
    await comeBack();
    expect(toast.mock.calls.flat()).toEqual(told);
  });

  test('who comes back before the list has the result is told as soon as it does', async () => {
    list({ coin: { 1: [running] } });
    void tellMissedBets(tell);
    await pass(1000);
    list({ coin: { 1: [aBet] } });
    await pass(2000);
    expect(toast.mock.calls).toEqual([[5000, 2000]]);
  });

  // A toast that returns false leaves the round untold and ends the looks, so the next return
  // tells the same sums again.
  test('what a toast told to an empty room is told again, and what the table has told is not', async () => {
    list({ coin: { 1: [aBet] } });
    toast.mockReturnValueOnce(false);
    pay(5000);
    await pass(1500);
    await comeBack();
    expect(toast.mock.calls).toEqual(Array(2).fill([5000, 2000]));

    toast.mockClear();
    noteBet('coin', '2');
    tellAtTable('coin', '2');
    list({ coin: { 1: [aBet], 2: [aBet] } });
    await comeBack();
    expect(toast).not.toHaveBeenCalled();
  });

  test('a restart of the app forgets no bet, and tells none again', async () => {
    list({ coin: { 1: [aBet], 2: [aBet] } });
    const restart = async (first?: (again: typeof import('./toldResults')) => void) => {
      // Lets pending writes to the storage finish before the modules are thrown away.
      await pass(0);
      jest.resetModules();
      const again = require('./toldResults') as typeof import('./toldResults');
      first?.(again); // before the notes of the last time have been read
      await comeBack(again.tellMissedBets);
    };
    await restart(({ noteBet: note }) => note('coin', '2'));
    await restart();
    // Round 1 comes from storage and round 2 from the new module's memory, merged into one sum:
    // 5000 + 5000 paid for 2000 + 2000.
    expect(toast.mock.calls).toEqual([[10_000, 4000]]);
  });
});
