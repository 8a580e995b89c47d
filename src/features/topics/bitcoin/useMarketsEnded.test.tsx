/*
 * Runs the hook against the real live store and a wound clock, and counts how often it calls back.
 * One test ends a market through the store, the other lets its closing time pass.
 */
import { act, renderHook } from '@testing-library/react-native';

import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { CatalogMark } from '@/market/types';

import { useMarketsEnded } from './useMarketsEnded';

const HOUR_MS = 3_600_000;
/**
 * The tests share one store, so the sequence keeps growing across them and each test uses market
 * numbers of its own.
 */
let seq = 0;
const tell = (marketNo: string, status: string) =>
  act(
    () => void liveStore.dispatch(setCatalogMark({ marketNo, status, seq: ++seq, ts: seq } as CatalogMark)),
  );

function follow(marketNos: string[], closesInMs: number[]) {
  const onEnded = jest.fn();
  const markets = closesInMs.map((ms, at) => ({
    id: marketNos[at]!,
    closesAtIso: new Date(Date.now() + ms).toISOString(),
  }));
  const { rerender } = renderHook(
    ({ listed }: { listed: typeof markets }) => useMarketsEnded(listed, true, onEnded),
    { wrapper: StoreProviders, initialProps: { listed: markets } },
  );
  // Keeps the last markets of the list: show(1) drops market 1 and leaves market 2.
  return { onEnded, show: (count: number) => rerender({ listed: markets.slice(-count) }) };
}

test('the end of a market is told once, by the live channels', () => {
  const { onEnded, show } = follow(['1', '2'], [60_000, 2 * HOUR_MS]);
  tell('1', 'closed');
  expect(onEnded).toHaveBeenCalledTimes(1);
  tell('2', 'open');
  show(1); // the list has been asked for again
  // Market 1 is off the list by now, so the clock can't report it a second time, and market 2 has
  // another hour to run.
  act(() => jest.advanceTimersByTime(HOUR_MS));
  expect(onEnded).toHaveBeenCalledTimes(1);
});

test('without a word from them it is told by the clock, also after a sleep', () => {
  // Markets 3 and 4 are due together 65 seconds in: nothing at 59, one call for both by 69. Market
  // 5 ends after 26 hours, far beyond the longest single wait, so the timer has to be set again
  // many times to reach it.
  const { onEnded } = follow(['3', '4', '5'], [60_000, 60_000, 26 * HOUR_MS]);
  act(() => jest.advanceTimersByTime(59_000));
  expect(onEnded).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(10_000));
  expect(onEnded).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(27 * HOUR_MS));
  expect(onEnded).toHaveBeenCalledTimes(2);
});
