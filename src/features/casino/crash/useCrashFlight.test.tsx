/*
 * Checks which settled rounds useCrashFlight still flies, by feeding it server documents one after
 * the other. Times are set relative to now, and the phase stays 'open' with no round in between,
 * so a flight can only come from the result itself.
 */
import { renderHook } from '@testing-library/react-native';

import { roundTiming } from '../rounds/roundClock';
import { parseCrashMetadata } from './crashRound';
import { useCrashFlight } from './useCrashFlight';

const ROUND_MS = 60_000;

/** What the servers tell so long after the opening of a round. */
function tell(roundNo: number, sinceMs: number, lastNo: number) {
  const round = (no: number) => {
    // Other rounds are placed by their distance: one number lower means opened a minute earlier.
    const opensAtMs = Date.now() - sinceMs + (no - roundNo) * ROUND_MS;
    const [opensAt, closesAt] = [opensAtMs, opensAtMs + 50_000].map((ms) => new Date(ms).toISOString());
    return { roundNo: String(no), opensAt, closesAt, seedHash: 'hash' };
  };
  const lastRound = { ...round(lastNo), serverSeed: 'seed', crashMultiplier: 3 };
  return parseCrashMetadata({ game: 'crash', intervalSeconds: 10, currentRound: round(roundNo), lastRound });
}

// At -8000 round 8 opens in 8 s, so round 7 closed its betting 2 s ago.
test.each([
  ['flies between the rounds', -8000, '7'],
  ['flies also when it comes a little late', 2000, '7'],
  ['takes no time from the next round when the user was away', 20_000, null],
])('the result of a round that was on the table %s', (_case, sinceMs, flies) => {
  const useFlight = (meta: ReturnType<typeof tell>) =>
    useCrashFlight(meta, roundTiming(meta, Date.now()), 'open', false).flightRound;
  // Round 6 was settled before the first render, so it counts as flown and nothing flies yet.
  const table = renderHook(useFlight, { initialProps: tell(7, 40_000, 6) });
  expect(table.result.current).toBeNull();
  table.rerender(tell(8, sinceMs, 7));
  expect(table.result.current).toBe(flies);
});

test('nor does one that ended while the servers told of no round', () => {
  const useFlight = (meta: ReturnType<typeof tell> | null) =>
    useCrashFlight(meta, roundTiming(meta, Date.now()), 'open', false).flightRound;
  const table = renderHook(useFlight, { initialProps: tell(7, 40_000, 6) as ReturnType<typeof tell> | null });
  table.rerender(null);
  // Round 8 opened and ended unseen; the last one on the table was 7.
  table.rerender(tell(9, 20_000, 8));
  expect(table.result.current).toBeNull();
});
