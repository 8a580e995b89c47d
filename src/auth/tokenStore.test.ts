/*
 * Runs the token store against a fake server and checks four things: the tokens in storage, the
 * token in memory, the requests sent, and whether the session was reported as rejected. The tests
 * share the store's module state, meaning its write queue, the refresh in flight and the session
 * number, so they begin by writing a record of their own. Reads are slowed down on purpose, which
 * opens the gaps where a write, a sign-out or another caller can slip in between two steps of a
 * refresh.
 */
import { getInMemoryAccessToken, onSessionRejected } from '@/core/session';

import {
  aToken,
  HTML_PAGE,
  OFFLINE,
  serve,
  tokenAnswer,
  tokens,
  type FakeAnswer,
} from './fakeServer.fixture';
import { setSecureItem } from './secureStorage';
import {
  AUTH_ME_STORAGE_KEY,
  AUTH_TOKENS_STORAGE_KEY,
  AuthRefreshError,
  AuthRefreshUnavailableError,
  endSession,
  ensureFreshAccessToken,
  getCachedMe,
  getTokens,
  setTokens,
} from './tokenStore';

/** A phone takes its time to decrypt, and the value is that from before. */
jest.mock('./secureStorage', () => {
  const real = jest.requireActual('./secureStorage');
  const getSecureItem = async (key: string) => {
    // The value is fetched before the pause, so a write that lands within those two milliseconds
    // leaves the caller with an outdated record. The store has to notice this and read again.
    const value = await real.getSecureItem(key);
    await new Promise((resolve) => setTimeout(resolve, 2));
    return value;
  };
  // Writes and deletions stay as they are; only the read is replaced.
  return { ...real, getSecureItem };
});

const REFRESH = 'POST /v1/auth/refresh';
const SIGN_OUT = 'POST /v1/auth/sign-out';
const rejected = jest.fn();
onSessionRejected(rejected);

beforeEach(() => rejected.mockClear());

/** An answer that comes when the test says so. */
function later() {
  // The promise runs its callback at once, so `send` is already the real resolver when it is
  // returned. The empty function only gives the variable a value until then.
  let send: (answer: FakeAnswer) => void = () => {};
  const answer = new Promise<FakeAnswer>((resolve) => {
    send = resolve;
  });
  return { answer, send };
}

/**
 * Fifteen milliseconds outlast several of the slowed reads, so a request that was going to be sent
 * has been sent by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 15));

// The limit is exclusive: a token is kept only while more than 30,000 ms remain. With 31,000 it is
// used as it is, with exactly 30,000 it is renewed, and `force` renews it whatever time is left.
test.each([
  ['good for long', 31_000, undefined, 0],
  ['about to end', 30_000, undefined, 1],
  ['ended', -1, undefined, 1],
  ['good for an hour, but refused by a server', 3_600_000, { force: true }, 1],
])('a token %s', async (_case, livesForMs, options, refreshes) => {
  const requests = serve({ [REFRESH]: { body: tokenAnswer('new') } });
  await setTokens(tokens('old', livesForMs));
  const { accessToken } = await ensureFreshAccessToken(options);
  expect(requests).toHaveLength(refreshes);
  expect(accessToken).toBe(aToken(refreshes > 0 ? 'new' : 'old'));
  expect(getInMemoryAccessToken()).toBe(accessToken);
});

// Ten seconds are less than the 30-second margin, so even the unforced call tries a refresh and
// then falls back on the held tokens. The forced call may not fall back, since its caller has
// already been refused with them. The 403 with a page counts as no answer because its body begins
// with markup.
test('a refresh that is no answer changes nothing that is stored', async () => {
  const held = tokens('old', 10_000);
  const noAnswers: FakeAnswer[] = [
    HTML_PAGE,
    { status: 403, ...HTML_PAGE },
    OFFLINE,
    { body: '{"accessToken": "a", "refr' },
    { body: { ...tokenAnswer('new'), refreshToken: ' ' } },
    { body: { ...tokenAnswer('new'), expiresIn: '900' } },
    { body: { ...tokenAnswer('new'), expiresIn: 0 } },
    { status: 500, body: { message: 'down' } },
    { status: 429 },
  ];
  for (const answer of noAnswers) {
    serve({ [REFRESH]: answer });
    await setTokens(held);
    expect(await ensureFreshAccessToken()).toEqual(held); // ten good seconds are left
    await expect(ensureFreshAccessToken({ force: true })).rejects.toThrow(AuthRefreshUnavailableError);
    expect(await getTokens()).toEqual(held);
  }
  expect(rejected).not.toHaveBeenCalled();
});

// The first caller to finish reading starts the refresh and the other four join it. The report is
// made inside that shared promise, which is why five failures lead to one request and one report.
test('a session that the server ended is ended once for everyone who waits', async () => {
  const requests = serve({ [REFRESH]: { status: 401, body: { message: 'Unknown token' } } });
  await setTokens(tokens('old', 0));
  await setSecureItem(AUTH_ME_STORAGE_KEY, JSON.stringify({ id: '1' }));
  const calls = await Promise.allSettled(Array.from({ length: 5 }, () => ensureFreshAccessToken()));
  for (const call of calls) expect(call).toMatchObject({ reason: new AuthRefreshError() });
  expect(requests).toHaveLength(1);
  expect(rejected).toHaveBeenCalledTimes(1);
  expect([await getTokens(), await getCachedMe(), getInMemoryAccessToken()]).toEqual([null, null, undefined]);
});

// The fake server replaces its refresh token at each use and records any request that brings an
// older one. `most` is the highest number of refreshes that were open at the same moment.
test('a used refresh token is never sent again, whenever a request comes', async () => {
  const stale: unknown[] = [];
  let valid = 'refresh-0';
  let running = 0;
  let most = 0;
  serve({
    [REFRESH]: async ({ body }) => {
      most = Math.max(most, (running += 1));
      await settled();
      running -= 1;
      if (body.refreshToken !== valid) stale.push(body.refreshToken);
      const next = Number(valid.split('-')[1]) + 1;
      valid = `refresh-${next}`;
      return { body: tokenAnswer(String(next), 1) }; // due again at once
    },
  });
  await setTokens(tokens('0', 0));
  const calls = Array.from({ length: 200 }, async (_, i) => {
    // The calls spread over about 25 ms, and up to 19 extra microtask turns shift them against
    // each other, so they arrive between different steps of a running refresh.
    await new Promise((resolve) => setTimeout(resolve, i / 8));
    for (let turn = 0; turn < i % 20; turn += 1) await Promise.resolve();
    return ensureFreshAccessToken({ force: i % 3 === 0 });
  });
  await Promise.all(calls);
  expect(stale).toEqual([]);
  expect(most).toBe(1);
});

// The last column lists the requests expected after the refresh itself. Tokens that arrive too
// late must be signed out at the server, while a refusal leaves nothing to end.
test.each([
  ['new tokens', { body: tokenAnswer('late') }, [[SIGN_OUT, 'refresh-late']]],
  ['a refusal', { status: 401 }, []],
])('a refresh that answers %s after the sign-out brings nothing back', async (_case, answer, ended) => {
  const refresh = later();
  const requests = serve({ [REFRESH]: refresh.answer, [SIGN_OUT]: {} });
  await setTokens(tokens('old', 0));
  const waiting = ensureFreshAccessToken().catch((error: unknown) => error);
  // The refresh must have reached the server before the session ends. Otherwise the call could
  // find an empty storage and fail with the other error.
  while (requests.length === 0) await settled();
  await endSession();
  refresh.send(answer);
  expect(await waiting).toBeInstanceOf(AuthRefreshUnavailableError);
  expect([await getTokens(), getInMemoryAccessToken()]).toEqual([null, undefined]);
  expect(rejected).not.toHaveBeenCalled();
  // The new session ends at the server as well: the sign-out knew only the old token.
  while (requests.length <= ended.length) await settled();
  expect(requests.slice(1).map(({ route, body }) => [route, body.refreshToken])).toEqual(ended);
});

// The session number keeps the two users apart. The second user's valid tokens are returned
// without waiting, and only the forced refresh queues behind the first one. The late 401 belongs
// to a session that is over, so it must neither clear the second user's tokens nor report a
// rejection.
test('the next user neither waits for the refresh of the last one nor suffers from it', async () => {
  const refresh = later();
  const requests = serve({
    [REFRESH]: ({ body }) =>
      body.refreshToken === 'refresh-first' ? refresh.answer : { body: tokenAnswer('second-new') },
  });
  await setTokens(tokens('first', 0));
  const first = ensureFreshAccessToken().catch((error: unknown) => error);
  await settled();

  await endSession();
  const second = tokens('second', 900_000);
  await setTokens(second);
  expect(await ensureFreshAccessToken()).toEqual(second);
  const forced = ensureFreshAccessToken({ force: true });
  await settled();
  expect(requests).toHaveLength(1); // one at a time, whoever asked

  refresh.send({ status: 401 });
  expect(await first).toBeInstanceOf(AuthRefreshUnavailableError);
  expect(await forced).toMatchObject({ refreshToken: 'refresh-second-new' });
  expect(rejected).not.toHaveBeenCalled();
});

// The record is written straight to storage, as another tab would do it, so the session number
// here stays the same. After the 401 the store reads again, finds a different refresh token and
// uses that record instead of ending the session.
test('another tab has used the refresh token first', async () => {
  const other = tokens('other', 900_000);
  serve({
    [REFRESH]: async () => {
      await setSecureItem(AUTH_TOKENS_STORAGE_KEY, JSON.stringify(other));
      return { status: 401 };
    },
  });
  await setTokens(tokens('old', 0));
  expect(await ensureFreshAccessToken()).toEqual(other);
  expect(rejected).not.toHaveBeenCalled();
});

// The third row has a valid expiry, so the missing refresh token alone decides. In the last row an
// expiry of 0 counts as none.
test.each([
  ['nothing', ''],
  ['half a record', '{"accessToken":'],
  ['no refresh token', JSON.stringify({ accessToken: 'a', expiresAtMs: 1 })],
  ['no expiry', JSON.stringify({ accessToken: 'a', refreshToken: 'r', expiresAtMs: 0 })],
])('%s in the storage is no session', async (_case, stored) => {
  await setSecureItem(AUTH_TOKENS_STORAGE_KEY, stored);
  await expect(ensureFreshAccessToken()).rejects.toThrow('No stored tokens');
  expect(rejected).toHaveBeenCalledTimes(1);
});
