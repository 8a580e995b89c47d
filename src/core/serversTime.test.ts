import { getClockAheadMs, noteServersTime } from './serversTime';

/** The servers' true time; the clock of this device is off by `aheadMs`. */
const START = Date.parse('2028-01-07T14:40:00Z');
/** An answer that took this long, and told the time halfway. */
function answer(aheadMs: number, tookMs: number, cutMs = 0) {
  const askedMs = START + aheadMs;
  jest.setSystemTime(askedMs + tookMs);
  const toldMs = START + tookMs / 2;
  noteServersTime(cutMs === 0 ? toldMs : Math.floor(toldMs / cutMs) * cutMs, askedMs, cutMs);
}

beforeAll(() => void jest.useFakeTimers());
afterAll(() => void jest.useRealTimers());

test.each<[string, () => void, number]>([
  ['a clock that is off is known, also by a slow answer', () => answer(30_000, 6000), 30_000],
  ['one that tells seconds only takes nothing away from that', () => answer(30_000, 1500, 1000), 30_000],
  ['a clock that was set is noticed', () => answer(-300_000, 200), -300_000],
  ['also by a slow answer, and the next one', () => (answer(60_000, 6000), answer(60_000, 200)), 60_000],
  ['one that is right again', () => answer(0, 200, 1000), 0],
  ['stays so, however long an answer takes', () => answer(0, 6000), 0],
])('%s', (_case, play, aheadMs) => {
  play();
  expect(Math.abs(getClockAheadMs() - aheadMs)).toBeLessThanOrEqual(250);
});
