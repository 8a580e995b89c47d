/*
 * Puts the time limit to the test through the clients built on it, with `fetch` replaced by a spy
 * and the clock by fake timers. A request is started, the clock is moved to one millisecond before
 * its limit and then onto it, while a mock catches the failure so that it can be looked at between
 * the steps. The last tests let answers arrive, and tell which empty ones count as a broken line.
 */
import { getErrorMessage, isNetworkError, NETWORK_REQUEST_FAILED_MESSAGE } from './errors';
import { fetchInTime, REQUEST_TIMEOUT_MS } from './fetchInTime';
import { gatedFetch } from './gatedFetch';
import { createJsonClient } from './jsonClient';
import { payloadEncFetch } from './payloadEnc';

const URL_TEXT = 'http://localhost/v1/wallet';
const send = jest.spyOn(globalThis, 'fetch');
/**
 * Never settles and ignores its signal, so only the timer can make the request fail.
 */
const silence = () => new Promise<Response>(() => {});
/**
 * Headers and five characters arrive, then the stream stays open: the limit has to cover the body
 * as well.
 */
const brokenOff = async () =>
  new Response(new ReadableStream({ start: (body) => body.enqueue(new TextEncoder().encode('{"dat')) }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['the user API, which says nothing', silence, () => payloadEncFetch(URL_TEXT)],
  ['the user API, whose answer breaks off', brokenOff, () => payloadEncFetch(URL_TEXT)],
  ['the payment API', silence, () => gatedFetch(URL_TEXT)],
  ['a plain server', silence, () => createJsonClient({ baseUrl: URL_TEXT }).request('/x')],
])('half a minute is enough for %s', async (_case, answer, ask) => {
  send.mockImplementation(answer);
  const failed = jest.fn();
  ask().catch(failed);
  await jest.advanceTimersByTimeAsync(REQUEST_TIMEOUT_MS - 1);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  const [failure] = failed.mock.lastCall;
  expect(isNetworkError(failure)).toBe(true);
  expect(getErrorMessage(failure)).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  // The request itself ends too, or it would hold back those behind it.
  expect(send.mock.lastCall?.[1]?.signal?.aborted).toBe(true);
});

test('a request may have a limit of its own, and its caller may end it', async () => {
  const failed = jest.fn();
  const aborter = new AbortController();
  // Fails only when the signal it was given is aborted. That is not the caller's own signal, so
  // the abort must have been passed on.
  const obeys = (_resource: unknown, { signal }: RequestInit) =>
    new Promise<Response>((_resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
  fetchInTime(silence, URL_TEXT, {}, 60_000).catch(failed);
  // Past the usual 30,000 ms, which shows that the fourth argument replaces the default.
  await jest.advanceTimersByTimeAsync(59_999);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(failed).toHaveBeenCalledTimes(1);

  fetchInTime(obeys, URL_TEXT, { signal: aborter.signal }).catch(failed);
  aborter.abort();
  // Moves no time, but lets the waiting promise callbacks run.
  await jest.advanceTimersByTimeAsync(0);
  expect(failed.mock.lastCall[0]).toMatchObject({ name: 'AbortError' });
  // A timer left behind by the aborted request would be counted here.
  expect(jest.getTimerCount()).toBe(0);
});

test.each([200, 204, 304, 503])('an answer with status %i comes through whole', async (status) => {
  // `Response` throws when it is given a body with 204 or 304.
  const body = status === 204 || status === 304 ? null : '{"a":"₹"}';
  send.mockResolvedValue(new Response(body, { status, headers: { 'X-Kept': 'yes' } }));
  const response = await payloadEncFetch(URL_TEXT);
  expect([response.status, response.headers.get('x-kept'), await response.text()]).toEqual([
    status,
    'yes',
    body ?? '',
  ]);
});

test.each([
  ['breaks off after its headers', 'GET', {}, false],
  ['says that it is empty', 'GET', { 'Content-Length': '0' }, true],
  ['has no body by its nature', 'HEAD', {}, true],
  ['tells that something was done', 'POST', {}, true],
])('an empty answer that %s', async (_case, method, headers, counts) => {
  send.mockResolvedValue(new Response('', { headers }));
  const failure = await payloadEncFetch(URL_TEXT, { method }).then(
    () => null,
    (error: unknown) => error,
  );
  expect(failure === null).toBe(counts);
  expect(isNetworkError(failure)).toBe(!counts);
});
