/*
 * Plays out a race between a slow request and pushed news, with the real store and a fake server.
 * The news puts over 13 into the cache, the older answer overwrites it with 12, and the delayed
 * fetch of the markets has to notice and ask again.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { useCasinoLiveSignal } from '@/realtime/casinoChannel';

import { useZorbatRound } from './useZorbatRound';

jest.mock('@/realtime/casinoChannel', () => ({ useCasinoLiveSignal: jest.fn() }));

test('an answer that was asked for before the news of the next over does not stay in its place', async () => {
  const opensAt = new Date().toISOString();
  const closesAt = new Date(Date.now() + 60_000).toISOString();
  const over = (no: number) => {
    const currentRound = { roundNo: `${no}`, matchId: 'm', over: no, innings: 1, opensAt, closesAt };
    return { game: 'zorbat', currentRound };
  };
  const markets = [{ marketNo: 'M1', status: 'open', opensAt, title: 'Six?', outcomes: [] }];
  let newest = over(12);
  serve({
    'GET /v1/casino/zorbat/round': async () => {
      // The body is taken before the wait, so an answer carries what was newest when it was asked
      // for.
      const body = { data: { metadata: newest, markets } };
      await new Promise((resolve) => setTimeout(resolve, 500));
      return { body };
    },
  });
  const hear = (doc: object | null) =>
    jest.mocked(useCasinoLiveSignal).mockReturnValue({ signal: doc && { doc }, live: true } as never);
  hear(null);
  const table = renderHook(() => useZorbatRound('m'), { wrapper: StoreProviders });
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const shown = () => table.result.current.meta?.currentRound?.roundNo;
  await pass(600);
  expect(shown()).toBe('12');
  expect(table.result.current.markets).toHaveLength(1);

  act(() => table.result.current.refetch());
  await pass(100);
  newest = over(13);
  hear(newest);
  // The mock's new signal reaches the hook only when it renders again.
  table.rerender({});
  await pass(100);
  expect(shown()).toBe('13');
  await pass(500);
  expect(shown()).toBe('12');
  // The answer left a market in place, so only the differing over numbers cause this refetch: 1200
  // ms after the news, plus 500 ms for the answer.
  await pass(2000);
  expect(shown()).toBe('13');
});
