/*
 * Plays through what becomes of a change whose sending fails, on a faked clock, with `find`
 * standing for the server's list. Each change notes when its caller was told and what, so the
 * tests can check the moment as well as the result. Between them they cover refusals, late
 * listings, repeats, costly changes, news and the sign-out.
 */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { ApiError, NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { changeSession, clearUserMemories } from '@/core/session';

import type { QueryResult } from './adapters';
import { lookForLostChanges, makeSure, onLongUnknown } from './makeSure';

jest.useFakeTimers();

/**
 * The two kinds of failure: after the first the change may have been made, while the second is a
 * clear no.
 */
const LOST = new TypeError('Failed to fetch');
const REFUSED = new ApiError('You have changed it already', 403);

const dispatch = jest.fn();
const network = { isConnected: true, isInternetReachable: true };
/**
 * Only what `makeSure` reads. The network is up, or the user would be told at once instead of
 * after 8 seconds.
 */
const api = { endpoint: 'rename', dispatch, getState: () => ({ network }) } as unknown as BaseQueryApi;

/** What the server's list says at a time, counted from the press; null when the change isn't in it. */
type Look = (ms: number) => string | null;
const nobody: Look = () => {
  throw LOST;
};

/** A change whose sending fails, and what became of it so far. */
function change(failure: Error, look: Look, options = {}) {
  const pressedMs = Date.now();
  const told: { after: number; result: QueryResult<string> }[] = [];
  const find = jest.fn(async () => look(Date.now() - pressedMs));
  const send = () => Promise.reject(failure);
  void makeSure(api, 'asha', { send, find, ...options }).then((result) =>
    told.push({ after: Date.now() - pressedMs, result }),
  );
  return { told, find };
}

const failsWith = (data: unknown) => ({ error: expect.objectContaining({ data }) });
const UNKNOWN = failsWith(expect.objectContaining({ message: NETWORK_REQUEST_FAILED_MESSAGE }));

beforeEach(() => {
  // A new session number ends searches left over from the test before, as they compare it before
  // each look.
  changeSession();
  clearUserMemories();
  dispatch.mockClear();
});

// The number is when the caller is told. A first look at 0 ms is too early for a missing change to
// count as not made; the second, at 4100 ms, is past the 4000 that a list may trail. When looking
// itself fails, patience ends at 8000.
test.each<[string, Error, Look, number, object]>([
  ['a refusal', REFUSED, () => 'asha', 0, failsWith(REFUSED)],
  ['made, and only the answer lost', LOST, () => 'asha', 0, { data: 'asha' }],
  ['made, and answered by a gateway', new ApiError('', 504), () => 'asha', 0, { data: 'asha' }],
  ['made, and listed a little later', LOST, (ms) => (ms > 2000 ? 'asha' : null), 4100, { data: 'asha' }],
  ['not made', LOST, () => null, 4100, failsWith(LOST)],
  ['nobody can tell', LOST, nobody, 8000, UNKNOWN],
])('%s', async (_case, failure, look, after, result) => {
  const { told } = change(failure, look);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(told).toEqual([{ after, result }]);
});

test('what nobody could tell is found later, and a refused repeat does not speak for it', async () => {
  let isBack = false;
  const look: Look = (ms) => (isBack ? 'asha' : nobody(ms));
  const first = change(LOST, look);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(first.told).toEqual([{ after: 8000, result: UNKNOWN }]);

  isBack = true;
  lookForLostChanges();
  // Same endpoint and same request as the unsure change, so the refusal is not believed and the
  // list is asked. Once the first search has ended, `another` is no repeat and its refusal stands.
  const repeat = change(REFUSED, look);
  await jest.advanceTimersByTimeAsync(5000);
  expect(repeat.told).toEqual([{ after: 0, result: { data: 'asha' } }]);
  expect(dispatch).toHaveBeenCalledTimes(1); // reads anew what the screens show
  const another = change(REFUSED, look);
  await jest.advanceTimersByTimeAsync(0);
  expect(another.told).toEqual([{ after: 0, result: failsWith(REFUSED) }]);
});

test('what would be made twice ends only when it is known, however long that takes', async () => {
  const options = { isCostly: true, listedAfterMs: 60_000 };
  const lost = change(LOST, (ms) => (ms < 300_000 ? nobody(ms) : 'asha'), options);
  const missing = change(LOST, () => null, options);
  // The looks come at 0, 4.1, 8.2, 16.4 and 32.8 seconds. The next is drawn forward to 60.1, just
  // past `listedAfterMs`, and only there does a missing change count as not made.
  await jest.advanceTimersByTimeAsync(59_000);
  expect(missing.told).toEqual([]);
  await jest.advanceTimersByTimeAsync(5000);
  expect(missing.told).toMatchObject([{ result: failsWith(LOST) }]);
  expect(lost.told).toEqual([]);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(lost.told).toMatchObject([{ result: { data: 'asha' } }]);
});

test('a server that stays away is asked ever less, but again after each piece of news', async () => {
  let isBack = false;
  const { told, find } = change(LOST, (ms) => (isBack ? 'asha' : nobody(ms)), { isCostly: true });
  await jest.advanceTimersByTimeAsync(3_600_000);
  // The pause grows with the time already waited, up to ten minutes, which makes 14 looks in this
  // hour.
  expect(find.mock.calls.length).toBeLessThan(15);
  isBack = true;
  lookForLostChanges();
  // News are passed on 1.5 seconds after the call, so 2 seconds are enough to cut the long pause
  // short.
  await jest.advanceTimersByTimeAsync(2000);
  expect(told).toMatchObject([{ result: { data: 'asha' } }]);
});

test('news that come while the server is asked are not missed', async () => {
  const asked = Date.now();
  const find = jest.fn(async () => {
    if (find.mock.calls.length > 1) return 'asha';
    await new Promise((resolve) => setTimeout(resolve, 30_000));
    throw LOST;
  });
  const send = () => Promise.reject(LOST);
  const made = makeSure(api, 'asha', { send, find, isCostly: true }).then(() => Date.now() - asked);
  await jest.advanceTimersByTimeAsync(10_000);
  lookForLostChanges();
  await jest.advanceTimersByTimeAsync(60_000);
  // The news came at 11.5 seconds, during the first question, and were kept. So the second look
  // follows at once; without them it would wait another 30 seconds.
  expect(await made).toBe(30_000);
});

test('whoever waits for what would be made twice is told once that nobody knows', async () => {
  const tell = jest.fn();
  const stop = onLongUnknown(tell);
  change(LOST, nobody);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(tell).not.toHaveBeenCalled(); // told as any failure
  change(LOST, nobody, { isCostly: true });
  await jest.advanceTimersByTimeAsync(600_000);
  expect(tell).toHaveBeenCalledTimes(1);
  stop();
});

test('after the sign-out nobody asks any more', async () => {
  const { told, find } = change(LOST, nobody, { isCostly: true });
  await jest.advanceTimersByTimeAsync(10_000);
  changeSession();
  const asked = find.mock.calls.length;
  await jest.advanceTimersByTimeAsync(60_000);
  // The search wakes from its pause, sees another session and gives up. Its caller still gets an
  // end, the failure, instead of waiting forever.
  expect(find).toHaveBeenCalledTimes(asked);
  expect(told).toHaveLength(1);
});
