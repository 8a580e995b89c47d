/*
 * Plays one crash round against faked server answers and faked timers, and checks that the stake
 * counted as invested falls to zero with the flight, whether or not the trade has been paid. Round
 * 7 opens as the test starts. The server first tells of a filled bet, the hook is rendered after
 * sign-in, and the clock then moves on before the answers are changed and the crash is reported.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useCrashTable } from './useCrashTable';

const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={{ show: jest.fn(), showWithAction: jest.fn() }}>{children}</ToastContext>
  </StoreProviders>
);
const BET = { slug: 'crash_gt_2x', side: 'yes', shares: 11, cost: '55.00' };

// The cases share one store, so each unmounts its hook and then signs out before the next one
// signs in.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

test.each([
  ['ends shortly before the next round opens', 58.5, true, 8],
  ['ends after that, on a slow line', 61, true, 8],
  ['is paid late', 58.5, false, 8],
  ['is paid late, and no further round is known', 58.5, false, 7],
])('a trade is over once its flight is, also where that %s', async (_case, crashesAt, isPaid, nextNo) => {
  const startMs = Date.now();
  const inSeconds = (seconds: number) => new Date(startMs + seconds * 1000).toISOString();
  /** One a minute; each takes bets for 50 seconds. */
  const round = (roundNo: number) => {
    // Round 7 opens at second 0 and closes at 50; round 8 opens at 60 and closes at 110.
    const opensAt = (roundNo - 7) * 60;
    const [opens, closes] = [opensAt, opensAt + 50].map(inSeconds);
    return { roundNo: String(roundNo), opensAt: opens, closesAt: closes, seedHash: 'hash' };
  };
  const tell = (lastNo: number, roundNo: number, bet: object, settledAt: string | null) => {
    const lastRound = { ...round(lastNo), serverSeed: 'seed', crashMultiplier: 3 };
    const metadata = { game: 'crash', intervalSeconds: 10, currentRound: round(roundNo), lastRound };
    serve({
      'GET /v1/users/me': { body: { id: '7' } },
      'POST /v1/auth/sign-out': {},
      'GET /v1/casino/crash/round': { body: { data: { metadata, markets: [] } } },
      'GET /v1/casino/crash/my-rounds': { body: { data: [{ roundNo: '7', settledAt, bets: [bet] }] } },
    });
  };
  const filled = { ...BET, status: 'filled' };
  tell(6, 7, filled, null);
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(useCrashTable, { wrapper });
  const heldAt = async (seconds: number) => {
    // Advances by what is left until that second after the start, so calls must go forward in
    // time.
    await act(() => jest.advanceTimersByTimeAsync(startMs + seconds * 1000 - Date.now()));
    return result.current.result.invested.total;
  };

  expect(await heldAt(49)).toBe(55);
  if (isPaid) tell(7, nextNo, { ...BET, status: 'settled', payout: '110.00' }, inSeconds(51));
  else tell(7, nextNo, filled, null);
  // Up to the crash the stake stays invested, even where the payout is already told.
  expect(await heldAt(crashesAt)).toBe(55);
  act(() => result.current.onCrash('7', 3));
  // For a crash at 58.5 these looks run from 58.6 to 62.5, across the opening of round 8 at 60;
  // the stake must not come back.
  for (const later of [0.1, 1, 2, 3, 4]) expect(await heldAt(crashesAt + later)).toBe(0);
});
