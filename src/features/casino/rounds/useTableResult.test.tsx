/*
 * Checks that the payments for four bets on one round reach the user once, as one sum, by the
 * toast or by the table but not by both. Each case opens a table while betting is on, drives it
 * through phases and fake time, and names who must tell. The shared ending then compares the
 * toasts and opens a second table on the told result, to see whether that one stays silent.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { changeSession, clearUserMemories } from '@/core/session';
import { store } from '@/core/store';
import { recordBet } from '@/core/store/casinoBets';
import { StoreProviders } from '@/core/store/StoreProviders';
import { setAppState } from '@/realtime/phone.fixture';
import { noteBet, tellBetOver } from '@/realtime/toldResults';

import { useTableResult } from './useTableResult';

const START = Date.now();
const BETTING = { roundNo: '7', isUntold: false, reveal: null };
const ROLLING = { ...BETTING, isUntold: true };
/**
 * The table is already at round 8 while it tells round 7, so roundNo and reveal differ.
 */
const TOLD = { ...BETTING, roundNo: '8', reveal: { roundNo: '7' } };
const NEXT = { ...BETTING, roundNo: '8' };

const aBet = {
  slug: 'coin_toss',
  side: 'yes',
  shares: 64,
  status: 'settled',
  cost: '198.00',
  payout: '640.00',
};
const lost = { ...aBet, side: 'no', shares: 5, cost: '2.00', payout: '0.00' };
/**
 * The costs add up to 2 + 198 + 2 + 2 = 204 and the payouts to 640: in minor units, the 20,400 and
 * 64,000 that the toast must get.
 */
const ROUND = { roundNo: '7', settledAt: new Date(START).toISOString(), bets: [lost, aBet, lost, lost] };

const toast = jest.fn<boolean, [number]>(() => true);
const winnerFor = () => 'yes' as const;
const openTable = (phase: typeof BETTING | typeof TOLD) =>
  renderHook((now: typeof TOLD) => useTableResult({ game: 'coin_toss', winnerFor, ...now }), {
    wrapper: StoreProviders,
    initialProps: phase as typeof TOLD,
  });
type Table = ReturnType<typeof openTable>;

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/** Four bets on one round: each is paid by itself. */
const pay = () => [0, 64_000, 0, 0].forEach((paidMinor) => tellBetOver(paidMinor, toast));
const show = (table: Table, phase: object) => table.rerender(phase as typeof TOLD);

beforeAll(() => {
  store.dispatch(
    recordBet({ roundNo: '7', slug: 'coin_toss', side: 'yes', shares: 64, cost: 198, payout: 640 }),
  );
  // At another table: the rounds of all games have the same numbers.
  store.dispatch(recordBet({ roundNo: '7', slug: 'sum_gt_7', side: 'yes', shares: 5, cost: 20, payout: 50 }));
});
beforeEach(() => {
  jest.setSystemTime(START);
  changeSession();
  clearUserMemories();
  noteBet('coin_toss', '7');
  serve({ 'GET /v1/casino/coin_toss/my-rounds': { body: { data: [ROUND] } } });
  toast.mockClear();
  setAppState('active');
});
afterEach(cleanup);

test.each<[string, (table: Table) => Promise<void>, 'table' | 'toast']>([
  [
    'the user has left before the end',
    async (table) => {
      // Unmounted while betting is on, the table never had isUntold set, so its effect never
      // opened the roll gate.
      table.unmount();
      await pass(11_000);
      pay();
    },
    'toast',
  ],
  [
    'the user leaves before the table tells it',
    async (table) => {
      await pass(10_000);
      show(table, ROLLING);
      await pass(1000);
      pay();
      // The round is still untold, so the toast has to wait. It may come only once the table is
      // gone, within the 2000 ms that follow each case.
      await pass(1500);
      expect(toast).not.toHaveBeenCalled();
      table.unmount();
    },
    'toast',
  ],
  [
    'the table goes on without a word',
    async (table) => {
      await pass(10_000);
      show(table, ROLLING);
      pay();
      await pass(4000);
      show(table, NEXT);
    },
    'toast',
  ],
  [
    'the table is hidden when it could tell it',
    async (table) => {
      await pass(10_000);
      show(table, ROLLING);
      pay();
      // Goes to the background before the reveal: the hook calls tellAtTable only when in front,
      // so the telling has to wait for the return to active.
      setAppState('background');
      show(table, TOLD);
      await pass(500);
      setAppState('active');
    },
    'table',
  ],
  [
    'the user stays',
    async (table) => {
      await pass(10_000);
      show(table, ROLLING);
      pay();
      await pass(2500);
      show(table, TOLD);
    },
    'table',
  ],
  [
    'the news comes after the table has told it',
    async (table) => {
      await pass(10_000);
      show(table, ROLLING);
      await pass(1500);
      show(table, TOLD);
      await pass(1000);
      // Payments that arrive 1000 ms after the reveal must not bring a toast, even though the
      // table goes away directly afterwards.
      pay();
      table.unmount();
    },
    'table',
  ],
])('four bets on a round are told once, as one sum, where %s', async (_case, play, teller) => {
  const table = openTable(BETTING);
  await play(table);
  await pass(2000);
  expect(toast.mock.calls).toEqual(teller === 'toast' ? [[64_000, 20_400]] : []);
  // Who comes back while the result is still shown there isn't told again by the table.
  const told = openTable(TOLD).result.current.roundResult;
  // After a toast the reopened table keeps quiet. After a telling at the table it still shows 640,
  // since nobody has dismissed the result.
  expect(told?.won ?? null).toBe(teller === 'toast' ? null : 640);
});
