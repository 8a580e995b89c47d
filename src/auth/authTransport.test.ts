/*
 * Checks how failures of auth requests are sorted: unreachable server or genuine refusal, how long
 * to wait for the next code, and what a silent refusal is called. Only the last test sends a
 * request, through the fake server.
 */
import { ApiError } from '@/core/errors';

import { isAuthTransportError, otpRetryAfterSec, postAuthJson } from './authTransport';
import { serve } from './fakeServer.fixture';

/**
 * A bare `Error` inherits '' as its message, which is a string and would end the search there.
 * Undefined lets it go on to the cause.
 */
const causedBy = (cause: unknown) => Object.assign(new Error(), { message: undefined, cause });
const offline = new TypeError('Network request failed');

// A status of 100 or more settles the matter before any text is read, so the 503 is no transport
// failure despite its "timeout". The search reads the failure and two causes below it, so a
// network error three causes down goes unseen.
test.each([
  ['a network that failed', offline, true],
  ['an aborted request', Object.assign(new Error('x'), { name: 'AbortError' }), true],
  ['no answer at all', new ApiError('x', 0), true],
  ['a server that speaks of a timeout', new ApiError('Gateway timeout', 503), false],
  ['a cause within a cause', causedBy(causedBy(offline)), true],
  ['a cause too deep to be one', causedBy(causedBy(causedBy(offline))), false],
  ['a refusal', new ApiError('Invalid code', 401), false],
  ['nothing', undefined, false],
])('an unreachable server: %s', (_case, failure, expected) => {
  expect(isAuthTransportError(failure)).toBe(expected);
});

test.each([
  [429, '{"retryAfterSec":30}', 30],
  [429, '{"error":{"details":{"response":{"retryAfterSec":12}}}}', 12],
  [429, '{"retryAfterSec":0}', null],
  [429, '{"retryAfterSec":2.5}', null],
  [429, '{"retryAfterSec":"30"}', null],
  [429, '<html>', null],
  [400, '{"retryAfterSec":30}', null],
])('%i with %s is a wait of %s s', (status, body, seconds) => {
  expect(otpRetryAfterSec(new ApiError('x', status, body))).toBe(seconds);
});

test('a refusal without a word is named by its request', async () => {
  serve({ 'POST /x': { status: 409 } });
  await expect(postAuthJson('/x', {}, {}, 'Set PIN failed')).rejects.toEqual(
    new ApiError('Set PIN failed (409)', 409, ''),
  );
});
