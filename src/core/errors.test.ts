/*
 * Checks the way from any thrown value to the line a user reads: finding the text in a payload,
 * telling a network failure from an answer, and replacing text that looks like raw data. The
 * tables go through these steps in that order, and the last test covers the error object that
 * carries the result.
 */
import {
  ApiError,
  coerceErrorMessageText,
  getErrorMessage,
  isNetworkError,
  MaintenanceBlockedError,
  NETWORK_REQUEST_FAILED_MESSAGE,
  toUserFacingError,
} from './errors';

const GENERIC = 'Something went wrong. Please try again.';

/**
 * `nested(8)` puts its text at depth 8, where a text is still returned because that check comes
 * before the depth limit. `nested(9)` has a record there, which yields nothing.
 */
const nested = (depth: number): unknown => (depth === 0 ? 'deep' : { message: nested(depth - 1) });
const cycle: Record<string, unknown> = { message: null };
// The inner reference is met while the outer record is still being walked, so it adds no text and
// only "once" remains.
cycle.message = ['once', cycle];
const shared = { message: 'same' };
const badRequest = (message: unknown) => ({
  message,
  details: { validationErrors: [{ message: 'No quantity' }, 'odd', { message: 'No price' }] },
});

// Only an undefined message gives way to `error`; null does not. The validation errors are used
// only where the message is empty or says no more than "bad request", whatever its case and outer
// spaces.
test.each([
  ['a text as it stands', ' spaced ', ' spaced '],
  ['a list, its empty items left out', ['a', '', null, 3], 'a, 3'],
  ['a null message before the error', { message: null, error: 'unseen' }, ''],
  ['the error where there is no message', { error: { message: 'inner' } }, 'inner'],
  ['eight levels', nested(8), 'deep'],
  ['nine levels', nested(9), ''],
  ['a cycle', cycle, 'once'],
  ['one record twice', [shared, shared], 'same, same'],
  ['what was wrong with a bad request', badRequest(' Bad Request'), 'No quantity, No price'],
  ['a message that says more', badRequest('Market closed'), 'Market closed'],
])('payload text: %s', (_case, payload, text) => {
  expect(coerceErrorMessageText(payload)).toBe(text);
});

// The last row adds a cause to the shared `cycle` while the table is built, before any test runs.
// The payload test is not affected, since the text search does not look at `cause`.
test.each([
  ['no answer, whatever the message', new ApiError('Odd', 0, null), true],
  ['a cause of a cause', new Error('x', { cause: { cause: { status: 'FETCH_ERROR' } } }), true],
  ['an aborted request', Object.assign(new Error('x'), { name: 'AbortError' }), true],
  ['the browser', new TypeError('Failed to fetch'), true],
  ['the phone', new Error('java.net.UnknownHostException: Unable to resolve host'), true],
  ['Node', new Error('connect ECONNREFUSED 127.0.0.1:8787'), true],
  ['the server saying so', new ApiError('Upstream timeout', 504, { message: 'Upstream timeout' }), true],
  ['a word that only contains offline', new Error('offliner not found'), false],
  ['an answer', new ApiError('Not enough balance', 422, null), false],
  ['a cycle of causes', Object.assign(cycle, { cause: cycle }), false],
])('network failure: %s', (_case, error, network) => {
  expect(isNetworkError(error)).toBe(network);
  // Comparing the two booleans checks both directions: the network line appears for these failures
  // and for no other row.
  expect(getErrorMessage(error) === NETWORK_REQUEST_FAILED_MESSAGE).toBe(network);
});

// "42" is refused because it parses as JSON. "Closed [since 12:30" passes: the bracket is never
// closed, and what stands before the colon is a number, not a key.
test.each([
  [
    'a message of the server',
    new ApiError('x', 422, { message: ['Too late', 'Closed'] }),
    'Too late, Closed',
  ],
  ['a body that is JSON text', new ApiError('x', 422, ' {"message":"Too late"}'), 'Too late'],
  ['a body that only looks like JSON', new ApiError('x', 422, '{oops'), GENERIC],
  ['a body without a text', new ApiError('HTTP 500', 500, null), 'HTTP 500'],
  ['nothing', undefined, GENERIC],
  ['blanks', new Error('  '), GENERIC],
  ['an object dump', new Error('Failed: [object Object]'), GENERIC],
  ['a page of a proxy', new ApiError('x', 502, '<html ><body>Bad gateway</body></html>'), GENERIC],
  ['a piece of a page', new ApiError('x', 502, '<h1>Bad gateway</h1>'), GENERIC],
  ['braces in the middle', new Error('Range [1, 5] only'), GENERIC],
  ['a quoted key', new Error('body "code": "E1"'), GENERIC],
  ['a cut record', new Error('got { code: x'), GENERIC],
  ['a number', new Error('42'), GENERIC],
  ['a time after a bracket', new Error('Closed [since 12:30'), 'Closed [since 12:30'],
])('shown to the user: %s', (_case, error, text) => {
  expect(getErrorMessage(error)).toBe(text);
});

// A pattern that tries a long run again from each of its characters takes time that grows with the
// square of the length, and at this size it would miss the limit by far.
test('a long answer is judged at once', () => {
  const started = performance.now();
  getErrorMessage(new Error(`[${'a'.repeat(200_000)}`));
  getErrorMessage(new Error(`"${'a'.repeat(200_000)} ${' '.repeat(200_000)}x`));
  expect(performance.now() - started).toBeLessThan(1000);
});

test('an error that may be shown stays the same object, another keeps what it stood for', () => {
  const blocked = new MaintenanceBlockedError();
  expect(toUserFacingError(blocked)).toBe(blocked);

  const body = { code: 'E1' };
  const shown = toUserFacingError(new ApiError('{"code":"E1"}', 409, body));
  expect(shown).toBeInstanceOf(ApiError);
  expect(shown).toMatchObject({ message: GENERIC, status: 409, body });

  // A plain error is rebuilt as `Error` with its name copied, so code that checks the name still
  // works, while `instanceof` on the original class would not.
  const named = toUserFacingError(Object.assign(new Error('[1]'), { name: 'AuthRefreshError' }));
  expect([named.name, named.message]).toEqual(['AuthRefreshError', GENERIC]);
  expect(toUserFacingError({ message: 'Too late' })).toEqual(new Error('Too late'));
});
