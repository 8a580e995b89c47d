/*
 * Checks the three written forms of a countdown on both sides of each change of unit, against a
 * fixed present.
 */
import { computeCountdown } from './countdown';

const NOW = Date.parse('2026-07-05T18:30:00.000Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();

// 0.4 seconds round down to 0 yet have not expired, and the short label stays at "1min". 93784 is
// 86400 + 7200 + 180 + 4.
test.each([
  [0.4, '1min', '0s', '0:00'],
  [61, '1min', '1m 1s', '1:01'],
  [3599, '59min', '59m 59s', '59:59'],
  [3600, '1hour', '1h 0m 0s', '1:00:00'],
  [86399, '23hours', '23h 59m 59s', '23:59:59'],
  [86400, '1day', '1d 0h 0m 0s', '24:00:00'],
  [93784, '1day', '1d 2h 3m 4s', '26:03:04'],
  [259200, '3days', '3d 0h 0m 0s', '72:00:00'],
])('%d seconds before the end', (left, label, verboseLabel, clockLabel) => {
  const seconds = Math.floor(left);
  expect(computeCountdown(inSeconds(left), NOW)).toEqual({
    label,
    verboseLabel,
    clockLabel,
    expired: false,
    seconds,
  });
});

test.each([
  ['now', inSeconds(0)],
  ['long ago', inSeconds(-9e5)],
  ['no time', 'soon'],
  ['nothing', null],
])('expired: %s', (_case, target) => {
  expect(computeCountdown(target, NOW)).toMatchObject({
    label: '',
    clockLabel: '',
    expired: true,
    seconds: 0,
  });
});
