/*
 * Checks what becomes of a server call on its way to the cache and the screen: which failures a
 * read repeats, how payloads and arguments are shaped, and which message an error ends up with.
 * The tests of repeated reads use fake timers, so that the waits of one and two seconds can be
 * stepped through exactly. They switch back to real timers at their end. The test of a returning
 * connection speaks to the code through the app's shared store.
 */
import {
  ApiError,
  MaintenanceBlockedError,
  NETWORK_REQUEST_FAILED_MESSAGE,
  RequestTimeoutError,
} from '@/core/errors';
import { store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';

import { qraftInvokeArgs, qraftQueryFn, qraftReadFn, unwrapQraftPayload, unwrapRtkError } from './adapters';

const failure = (status: number, body: unknown = null) => new ApiError('Failed', status, body);
/**
 * Only the name marks an abort for `isWorthRepeating`, so a plain error with that name will do.
 */
const aborted = Object.assign(new Error('Aborted'), { name: 'AbortError' });

// The number is how many requests a read makes in all: 3 is the first and both repeats, 1 means
// that the failure is final. An error that is no `ApiError` gets the status 0 and is therefore
// repeated like a lost network.
test.each<[string, unknown, number]>([
  ['no network', failure(0), 3],
  ['a server that fails', failure(502), 3],
  ['a 503 that is no maintenance', failure(503, { code: 'overloaded' }), 3],
  ['an error of another kind', new Error('x'), 3],
  ['maintenance', failure(503, { code: 'maintenance_mode' }), 1],
  ['a closed gate', new MaintenanceBlockedError(), 1],
  ['an abort', aborted, 1],
  ['half a minute of waiting', new RequestTimeoutError(), 1],
  ['a refusal', failure(422), 1],
])('%s: a read makes its requests, a mutation one', async (_case, error, requests) => {
  jest.useFakeTimers();
  const call = jest.fn(async () => {
    throw error;
  });
  const read = qraftReadFn(call);
  // The first wait lasts 1000 ms, so at 999 nothing may have been repeated.
  await jest.advanceTimersByTimeAsync(999);
  expect(call).toHaveBeenCalledTimes(1);
  // One more millisecond starts the second request, and 1999 further ones stop just short of the
  // third, which is due at 3000.
  await jest.advanceTimersByTimeAsync(1 + 1999);
  expect(call).toHaveBeenCalledTimes(Math.min(requests, 2));
  await jest.advanceTimersByTimeAsync(1);
  const status = error instanceof ApiError ? error.status : 0;
  // The read resolves even after its last failure, and hands over the error object itself.
  expect(await read).toEqual({ error: { status, data: error } });
  expect(call).toHaveBeenCalledTimes(requests);
  jest.useRealTimers();

  // The same call goes through the mutation's path, which may add just one request, even for
  // errors that a read repeats.
  await qraftQueryFn(call);
  expect(call).toHaveBeenCalledTimes(requests + 1);
});

test('a read that succeeds at last gives what its reader makes of the payload', async () => {
  jest.useFakeTimers();
  const call = jest.fn(async () => ({ data: { total: '5' }, response: new Response() }));
  // Only the first call fails; the second returns the envelope, of which the reader gets the
  // content of `data` alone.
  call.mockRejectedValueOnce(failure(0));
  const read = qraftReadFn(call, (payload) => [payload]);
  await jest.runAllTimersAsync();
  expect(await read).toEqual({ data: [{ total: '5' }] });
  jest.useRealTimers();
});

test('a read that waits for its next try makes it as soon as the connection is back', async () => {
  jest.useFakeTimers();
  const tell = (isConnected: boolean) =>
    store.dispatch(setNetworkStatus({ isConnected, isInternetReachable: isConnected }));
  const call = jest.fn(async () => 5).mockRejectedValueOnce(failure(0));
  const read = qraftReadFn(call);
  await jest.advanceTimersByTimeAsync(100);
  // The clock stands at 100 of 1000 ms and isn't moved again, so only the returning connection can
  // end the wait; otherwise the test would run into its time limit.
  tell(false);
  tell(true);
  expect(await read).toEqual({ data: 5 });
  // The timer of the shortened wait must be cleared too, or it would stay behind.
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

// An envelope has no keys besides `data`, `response` and `error`. The page's `total` makes it a
// payload, although it has `data`.
test.each<[string, unknown, unknown]>([
  ['the envelope of the client', { data: 5, response: {} }, 5],
  ['an envelope that holds nothing', { data: null }, null],
  ['a page', { data: [5], total: 1 }, { data: [5], total: 1 }],
  ['an empty record', {}, {}],
  ['a text', 'data', 'data'],
])('payload of %s', (_case, value, payload) => {
  expect(unwrapQraftPayload(value)).toEqual(payload);
});

test('the arguments of an operation hold what was given, a null body too', () => {
  expect(qraftInvokeArgs({ query: { page: 1 }, path: undefined })).toEqual({
    parameters: { query: { page: 1 } },
  });
  expect(qraftInvokeArgs({ body: null })).toStrictEqual({ parameters: {}, body: null });
});

// The status inside the body comes first, and the outer one, such as 409, steps in where the body
// has none.
test.each<[string, unknown, object | null]>([
  ['nothing', undefined, null],
  ['no network', { status: 0, data: failure(0) }, { message: NETWORK_REQUEST_FAILED_MESSAGE, status: 0 }],
  [
    'texts of a body',
    { data: { status: 422, message: ['Too late', 'Closed'] } },
    { message: 'Too late, Closed', status: 422 },
  ],
  [
    'a body without its status',
    { status: 409, data: { message: 'Closed' } },
    { message: 'Closed', status: 409 },
  ],
  ['a thrown error', new Error('Closed'), { message: 'Closed' }],
  ['something else', { code: 'E1' }, { message: 'Something went wrong. Please try again.' }],
])('error for the screen: %s', (_case, error, shown) => {
  const result = unwrapRtkError(error);
  // Compares just the fields named in the table, as the result is an error object with more to it.
  if (shown) expect(result).toMatchObject(shown);
  else expect(result).toBeNull();
});
