/*
 * Runs `useGrowingRounds` with the real dice history query against a fake server, to check that
 * pages join without gaps and that reopening starts from the newest roll.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useCasinoRounds } from '../rounds/casinoHistory';
import { useGrowingRounds } from './useGrowingRounds';

/**
 * The async variant also lets pending promises settle, which the faked requests need.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('the last rolls are new whenever their sheet opens, and none is missing between two pages', async () => {
  let lastNo = 100;
  const settledAt = '2027-01-02T10:00:00Z';
  const roll = (roundNo: number) => ({ roundNo: String(roundNo), dieA: 3, dieB: 4, sum: 7, settledAt });
  serve({
    'GET /v1/casino/dice/rounds': ({ query }) => {
      const offset = Number(query.offset);
      // Offsets count back from the newest roll: with `lastNo` 100, offset 20 yields rolls 80 to
      // 61.
      const data = Array.from({ length: 20 }, (_, at) => roll(lastNo - offset - at));
      return { body: { total: 1000, limit: 20, offset, data } };
    },
  });
  const { result, rerender } = renderHook(
    (open: boolean) => useGrowingRounds(useCasinoRounds, 'dice', open),
    { wrapper: StoreProviders, initialProps: true },
  );
  const shown = () => result.current.rows?.map(({ roundNo }) => Number(roundNo));
  const countdown = (from: number, length: number) => Array.from({ length }, (_, at) => from - at);
  const readOn = async () => {
    await pass(100);
    act(() => result.current.loadMore());
    await pass(100);
  };
  await readOn();
  expect(shown()).toEqual(countdown(100, 40));

  rerender(false);
  await pass(60_000);
  // The handler reads this on each request, so 30 new rolls now shift all pages.
  lastNo = 130;
  rerender(true);
  // Closing dropped the old rows, so none may show before the new first page arrives.
  expect(shown()).toBeUndefined();
  await readOn();
  expect(shown()).toEqual(countdown(130, 40));
});
