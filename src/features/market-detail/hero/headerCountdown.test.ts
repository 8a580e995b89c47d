/*
 * Checks how far the countdown has run and how its label is shortened, with times counted in
 * minutes before one fixed close.
 */
import { compactCountdownLabel, countdownElapsedProgress } from './headerCountdown';

const CLOSE = '2028-01-07T12:00:00.000Z';
const before = (minutes: number) => new Date(Date.parse(CLOSE) - minutes * 60_000).toISOString();

// With 90 of 600 minutes left, (600 - 90) / 600 gives 0.85. A market that opens 10 minutes after
// its close has a negative span, so its progress is null, yet 30 minutes left still count as the
// final window.
test.each([
  ['90 minutes left of 10 hours', 600, 90, 0.85, false],
  ['half of the last hour', 600, 30, 0.5, true],
  ['open for 40 minutes in all', 40, 40, 0, true],
  ['a quarter of those 40 left', 40, 10, 0.75, true],
  ['past the close', 600, -5, 1, true],
  ['opens after it closes', -10, 30, null, true],
])('countdown: %s', (_case, opened, left, progress, isFinalWindow) => {
  const shown = countdownElapsedProgress(before(opened), CLOSE, Date.parse(before(left)));
  expect(shown).toEqual({ progress, isFinalWindow });
});

test('the label names no seconds before the last hour, and never a unit that is used up', () => {
  expect(compactCountdownLabel('2d 3h 15m 40s')).toBe('2d · 3h · 15m');
  expect(compactCountdownLabel('1d 0h 0m 5s')).toBe('1d');
  expect(compactCountdownLabel('45m 12s', true)).toBe('45m · 12s');
  expect(compactCountdownLabel('10m 0s', true)).toBe('10m');
});
