/*
 * Checks which failures leave it open whether a change was made. Each case puts one error through
 * `isOutcomeUnknown` twice, as it was thrown and as `toUserFacingError` turns it over. Refusals
 * and failures from before the sending must give false; timeouts, failed fetches and failures of a
 * server or gateway must give true.
 */
import {
  ApiError,
  MaintenanceBlockedError,
  NotSentError,
  RequestTimeoutError,
  toUserFacingError,
} from './errors';
import { isOutcomeUnknown } from './outcome';

// The status range alone doesn't decide: 503 with `maintenance_mode` lies outside 400 to 499 and
// is still false, while 408 and 499 lie inside it and are true.
test.each([
  ['a refusal', new ApiError('Not enough balance', 400), false],
  ['no rights', new ApiError('Unauthorized', 401), false],
  ['too many requests', new ApiError('Slow down', 429), false],
  ['maintenance, told by the server', new ApiError('', 503, { code: 'maintenance_mode' }), false],
  ['maintenance, known to the app', new MaintenanceBlockedError(), false],
  ['no token to be had', new NotSentError(Object.assign(new Error('Offline'), { status: 0 })), false],
  ['a gateway that gave up', new ApiError('HTTP 408', 408), true],
  ['a connection that was closed', new ApiError('HTTP 499', 499), true],
  ['a server that failed', new ApiError('Internal server error', 500), true],
  ['a gateway without its server', new ApiError('HTTP 502', 502), true],
  ['a server that answers something else', new ApiError('HTTP 520', 520), true],
  ['no answer in time', new RequestTimeoutError(), true],
  ['a failed fetch', new TypeError('Failed to fetch'), true],
])('%s', (_case, error, isUnknown) => {
  expect(isOutcomeUnknown(error)).toBe(isUnknown);
  // The conversion has to keep what the verdict is read from. If it made a plain `Error` of a 400,
  // the result would turn from false to true.
  expect(isOutcomeUnknown(toUserFacingError(error))).toBe(isUnknown); // as screens get it
});
