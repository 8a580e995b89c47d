/*
 * Runs the session thunks against a scripted server and checks what is left in the Redux store, in
 * the phone's storage and in the in-memory access token. Each test lays out stored tokens, a
 * cached profile or a signed-in store, gives the server its answers by route, dispatches a thunk
 * and compares these places. The push and tracking services are mocks, so their calls show when a
 * session counted as begun or ended. Storage and the in-memory token belong to modules rather than
 * to a store, so a second store made within a test acts as the next run of the app.
 */
import { ApiError } from '@/core/errors';
import { getInMemoryAccessToken, onSignOut } from '@/core/session';
import { liveStore, makeStore } from '@/core/store';
import { recordBet } from '@/core/store/casinoBets';
import { setCatalogMark } from '@/core/store/live';
import { setTheme } from '@/core/store/preferences';
import { enablePortfolioWarm } from '@/core/store/ui';

import { AuthTransportError } from './authTransport';
import {
  aToken,
  HTML_PAGE,
  NEVER,
  OFFLINE,
  serve,
  tokenAnswer,
  tokens,
  type FakeAnswer,
  type FakeRequest,
} from './fakeServer.fixture';
import { getPendingReferralCode, persistPendingReferralCode } from './referralCodes';
import {
  completeSignIn,
  hydrateAuth,
  refreshSessionMe,
  refreshSessionOnForeground,
  sendEmailOtp,
  sendOtp,
  signOut,
  signOutRejectedSession,
  verifyOtp,
} from './sessionOperations';
import { provideSessionServices } from './sessionServices';
import {
  endSession,
  ensureFreshAccessToken,
  getCachedMe,
  getTokens,
  setCachedMe,
  setTokens,
} from './tokenStore';

const ME = 'GET /v1/users/me';
const REFRESH = 'POST /v1/auth/refresh';
const SIGN_OUT = 'POST /v1/auth/sign-out';
const SEND = 'POST /v1/auth/phone/send';
const VERIFY = 'POST /v1/auth/phone/verify';

const me = { id: '7', phone: '+919876543210', email: null };
/**
 * Differs from the server's profile in the id alone, so an expected id tells where a profile came
 * from: 7 is the server's answer, 7-cached the phone's copy.
 */
const cached = { ...me, id: '7-cached' } as never;

const services = {
  registerPush: jest.fn(),
  unregisterPush: jest.fn(async () => {}),
  trackEvent: jest.fn(),
  trackRegistration: jest.fn(),
};
// Copies the mocks over the silent defaults in the shared services object, which every test below
// then uses. This is why their recorded calls have to be cleared between tests.
provideSessionServices(services);

beforeEach(async () => {
  jest.clearAllMocks();
  // A new store does not start from nothing: tokens and the cached profile outlive it in storage.
  // Without this, a test would begin with the session of the one before.
  await endSession();
});
// Several tests end with fake timers on; a later test that waits for a real timer would then hang.
afterEach(() => jest.useRealTimers());

const auth = (store: ReturnType<typeof makeStore>) => store.getState().auth;

async function signedInStore() {
  const store = makeStore();
  serve({ [ME]: { body: me } });
  await store.dispatch(completeSignIn(tokenAnswer('a')));
  // Forgets the push and tracking calls of the sign-in itself, so that a test counts only what
  // happens after it.
  jest.clearAllMocks();
  return store;
}

describe('a start', () => {
  // Lifetimes in milliseconds, counted from when the token is made: 900,000 leaves a quarter of an
  // hour, while -1 has run out already and forces a refresh before the profile is asked for.
  const good = 900_000;
  const dead = -1;
  const NEW = { body: tokenAnswer('new') };
  // A gateway's error page is no verdict on the session. A refresh that meets it fails without
  // ending anything, unlike the 403 in the last row, which signs the user out.
  const DOWN = { status: 502, ...HTML_PAGE };
  // Refuses the old token and accepts the new one, so the profile arrives only if the 401 leads to
  // a refresh and a second try with its result.
  const meForNewToken = ({ headers }: FakeRequest) =>
    headers.authorization === `Bearer ${aToken('new')}` ? { body: me } : { status: 401 };

  // The columns are the case, the lifetime of the stored token, the server's routes, the profile
  // id expected and the name of the token expected; null for both means signed out. Only a refusal
  // ends a session. With a 401 and no refresh to be had, the old token and 7-cached stay; with a
  // 401 even for the refreshed token, both are null.
  test.each<[string, number, Parameters<typeof serve>[0], string | null, string | null]>([
    ['confirmed', good, { [ME]: { body: me } }, '7', 'old'],
    ['confirmed after a refresh', dead, { [ME]: { body: me }, [REFRESH]: NEW }, '7', 'new'],
    ['without network', good, {}, '7-cached', 'old'],
    ['behind a hotel’s sign-in page', good, { [ME]: HTML_PAGE }, '7-cached', 'old'],
    ['with an unwell server', good, { [ME]: { status: 500 } }, '7-cached', 'old'],
    [
      'with an unwell server after a refresh',
      dead,
      { [ME]: { status: 404 }, [REFRESH]: NEW },
      '7-cached',
      'new',
    ],
    ['that no refresh could renew', dead, { [ME]: { status: 401 }, [REFRESH]: DOWN }, '7-cached', 'old'],
    ['whose token the server has dropped', good, { [ME]: meForNewToken, [REFRESH]: NEW }, '7', 'new'],
    ['whose dropped token none can replace now', good, { [ME]: { status: 401 } }, '7-cached', 'old'],
    ['whose new token is refused too', good, { [ME]: { status: 401 }, [REFRESH]: NEW }, null, null],
    ['whose refresh is refused', dead, { [REFRESH]: { status: 403 } }, null, null],
  ])('of a session %s', async (_case, livesForMs, routes, id, token) => {
    await setTokens(tokens('old', livesForMs));
    await setCachedMe(cached);
    serve(routes);
    const store = makeStore();
    await store.dispatch(hydrateAuth());

    const { session, isHydrating } = auth(store);
    expect(isHydrating).toBe(false);
    expect(session?.me.id ?? null).toBe(id);
    expect(session?.tokens.accessToken ?? null).toBe(token && aToken(token));
    // Storage has to agree with the store. A refreshed token kept only in the store would be lost
    // at the next start, and an ended session left in storage would come back.
    expect((await getTokens())?.accessToken ?? null).toBe(token && aToken(token));
    expect((await getCachedMe())?.id ?? null).toBe(id);
    // Push is registered only for a profile that the server confirmed, hence for id 7 and not for
    // 7-cached.
    expect(services.registerPush).toHaveBeenCalledTimes(id === '7' ? 1 : 0);
    // Or the phone would go on showing the messages of a user who is signed out.
    expect(services.unregisterPush).toHaveBeenCalledTimes(id ? 0 : 1);
  });

  test('without a session asks nobody, and ends the messages of the last one', async () => {
    const requests = serve({});
    const store = makeStore();
    await store.dispatch(hydrateAuth());
    expect(auth(store)).toMatchObject({ session: null, isHydrating: false });
    expect(requests).toEqual([]);
    // Null, since no access token is left to send along.
    expect(services.unregisterPush).toHaveBeenCalledWith(null);
  });

  test('without network or cached profile knows the user from the token', async () => {
    await setTokens(tokens('old', good));
    serve({});
    const store = makeStore();
    await store.dispatch(hydrateAuth());
    // With no cached profile to fall back on, the offline session takes the id and phone from the
    // access token itself.
    expect(auth(store).session?.me).toMatchObject({ id: 'user-old', phone: '+919876543210' });
  });

  test('on a stalled network opens all the same, and the late answer still counts', async () => {
    await setTokens(tokens('old', good));
    await setCachedMe(cached);
    let answer: (answer: FakeAnswer) => void = () => {};
    serve({ [ME]: new Promise((resolve) => (answer = resolve)) });
    const store = makeStore();
    // Has to come before the dispatch, or the start deadline would run on a real timer that the
    // test cannot move forward.
    jest.useFakeTimers();
    const start = store.dispatch(hydrateAuth());
    // Past the 8 seconds that hydrateAuth waits for the server, so it falls back to the cached
    // profile while the request is still open.
    await jest.advanceTimersByTimeAsync(10_000);
    await start;
    expect(auth(store)).toMatchObject({ session: { me: { id: '7-cached' } }, isHydrating: false });

    answer({ body: me });
    await jest.advanceTimersByTimeAsync(10);
    // The late answer is applied because it is confirmed, the session number has not changed and a
    // session is still held. Push registration waits for this moment too, which makes it one call
    // in all.
    expect(auth(store).session?.me.id).toBe('7');
    expect(services.registerPush).toHaveBeenCalledTimes(1);
  });
});

describe('a code', () => {
  const phone = '+919876543210';

  test('sent carries the device, and its challenge decides where it is checked', async () => {
    const requests = serve({
      'POST /v1/auth/email/send': { body: { expiresInSec: 300, resendAfterSec: 30 } },
      'POST /v1/auth/email/verify': { body: tokenAnswer('a') },
      [ME]: { body: me },
    });
    const store = makeStore();
    // The address is trimmed and put in lower case before it is sent, and the challenge keeps that
    // form. Since it holds an email and no phone, verifyOtp picks the email route.
    const challenge = await store.dispatch(sendEmailOtp(' Ravi@Mail.in '));
    expect(challenge).toEqual({ email: 'ravi@mail.in', expiresInSec: 300, resendAfterSec: 30 });
    await store.dispatch(verifyOtp('123456', ' FRIEND ', ''));

    const [sent, checked] = requests;
    const device = sent?.headers['x-device-install-id'];
    expect(device).toBeTruthy();
    expect(sent?.body).toEqual({ email: 'ravi@mail.in', deviceInstallId: device, platform: 'android' });
    expect(checked).toMatchObject({
      route: 'POST /v1/auth/email/verify',
      body: { email: 'ravi@mail.in', code: '123456', referralCode: 'FRIEND', deviceInstallId: device },
    });
    // verifyOtp adds a referral or affiliate code to the body only if something remains of it
    // after trimming; otherwise the key is absent, not empty.
    expect(checked?.body).not.toHaveProperty('affiliateCode');
  });

  test('asked for too soon leaves the time to wait', async () => {
    serve({ [SEND]: { status: 429, body: { message: 'Wait', retryAfterSec: 45 } } });
    const store = makeStore();
    await expect(store.dispatch(sendOtp(phone))).rejects.toMatchObject({ status: 429 });
    // The thunk rejects, yet it stores a challenge first: the 45 of retryAfterSec becomes
    // resendAfterSec, so the countdown can go on for the code sent earlier.
    expect(auth(store)).toMatchObject({
      otpChallenge: { phoneE164: phone, resendAfterSec: 45 },
      isLoading: false,
    });
  });

  test.each<[string, FakeAnswer]>([
    ['without network', OFFLINE],
    ['behind a hotel’s sign-in page', HTML_PAGE],
  ])('asked for %s was not sent', async (_case, answer) => {
    serve({ [SEND]: answer });
    const store = makeStore();
    await expect(store.dispatch(sendOtp(phone))).rejects.toThrow(AuthTransportError);
    // Neither failure names a time to wait, so no challenge is stored, and the loading flag is
    // lowered although the thunk threw.
    expect(auth(store)).toMatchObject({ otpChallenge: null, isLoading: false });
  });

  test('that is wrong keeps the challenge', async () => {
    serve({ [SEND]: { body: {} }, [VERIFY]: { status: 401, body: { message: 'Invalid code' } } });
    const store = makeStore();
    await store.dispatch(sendOtp(phone));
    await expect(store.dispatch(verifyOtp('000000'))).rejects.toThrow(ApiError);
    expect(auth(store)).toMatchObject({
      otpChallenge: { phoneE164: phone },
      session: null,
      isLoading: false,
    });
    // A 400 or 401 from the verify route is tracked before the error is passed on. The event sent
    // for the requested code came earlier, hence the check of the last call.
    expect(services.trackEvent).toHaveBeenLastCalledWith('otp_invalid');
  });

  test('needs a challenge', async () => {
    await expect(makeStore().dispatch(verifyOtp('123456'))).rejects.toThrow('No OTP challenge found.');
  });
});

// After the flags come whether the account is new, whether a referral claim is offered and what is
// tracked. A referralApplied of either truth value marks a new account; its absence means the
// account existed. An applied affiliate code rules out the claim just as a referral does.
test.each([
  ['a new account without a code', { referralApplied: false }, true, true, 'no'],
  ['a new account with a friend’s code', { referralApplied: true }, true, false, 'yes'],
  [
    'a new account with an affiliate’s code',
    { referralApplied: false, affiliateApplied: true },
    true,
    false,
    'no',
  ],
  ['an account that was there', {}, false, false, 'no'],
])('signs in %s', async (_case, flags, isNew, offersClaim, referral) => {
  serve({ [ME]: { body: me } });
  await persistPendingReferralCode('FRIEND');
  const store = makeStore();
  await store.dispatch(completeSignIn({ ...tokenAnswer('a'), ...flags }));
  expect(auth(store)).toMatchObject({
    session: { me, tokens: { accessToken: aToken('a') } },
    pinSetupPending: isNew,
    offerReferralClaim: offersClaim,
  });
  // The pending code survives only while it can still be claimed; in the other cases the sign-in
  // deletes it.
  expect(await getPendingReferralCode()).toBe(offersClaim ? 'FRIEND' : null);
  expect(services.trackEvent).toHaveBeenCalledWith('otp_verified', { referral });
  expect(services.trackRegistration).toHaveBeenCalledTimes(isNew ? 1 : 0);
});

// The number is how often the profile is asked for. A server error is tried again after 1 and
// after 2 seconds, which makes 3 requests; a 401 is final, so it stays at 1.
test.each<[string, FakeAnswer, number]>([
  ['cannot be had', { status: 500, body: { message: 'Something broke on our side.' } }, 3],
  ['is refused', { status: 401 }, 1],
])('a sign-in whose profile %s keeps no tokens', async (_case, answer, requests) => {
  jest.useFakeTimers();
  const asked = serve({ [ME]: answer });
  const store = makeStore();
  // The expectation is attached before the clock moves. Otherwise the rejection would arrive with
  // nobody handling it and could fail the test by itself.
  const failed = expect(store.dispatch(completeSignIn(tokenAnswer('a')))).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(5000);
  await failed;
  expect(asked).toHaveLength(requests);
  // The tokens are stored only once the profile is there, so a failed sign-in has nothing to undo.
  expect([auth(store).session, await getTokens(), getInMemoryAccessToken()]).toEqual([null, null, undefined]);
});

test('a line that breaks for a moment behind the code does not cost the sign-in', async () => {
  jest.useFakeTimers();
  const answers: FakeAnswer[] = [OFFLINE, { body: me }];
  serve({ [ME]: () => answers.shift() ?? OFFLINE });
  const store = makeStore();
  const done = store.dispatch(completeSignIn(tokenAnswer('a')));
  // Covers exactly the first pause: the request at 0 ms finds no network, the one at 1000 ms gets
  // the profile.
  await jest.advanceTimersByTimeAsync(1000);
  await done;
  expect(auth(store).session?.me.id).toBe('7');
});

test('a sign-in answer without tokens replaces none', async () => {
  const held = tokens('old', 1000);
  await setTokens(held);
  await expect(makeStore().dispatch(completeSignIn({ accessToken: 'a' }))).rejects.toThrow();
  // The answer is checked for tokens before anything is written, so the session already held stays
  // whole.
  expect(await getTokens()).toEqual(held);
});

describe('a sign-out', () => {
  test('ends everything of the user and nothing of the device', async () => {
    const store = await signedInStore();
    store.dispatch(recordBet({ roundNo: '1', slug: 's', side: 'yes', shares: 1, cost: 1, payout: 10 }));
    store.dispatch(enablePortfolioWarm());
    store.dispatch(setTheme('dark'));
    // Catalog marks live in liveStore, which is one for the whole app and not part of the store
    // made here; signOut has to reset it separately.
    liveStore.dispatch(setCatalogMark({ v: 1, marketNo: '1', ts: 1, seq: 1 }));

    const order: string[] = [];
    // Records the in-memory token at the moment of the call, which shows that push is released
    // while the token still works.
    services.unregisterPush.mockImplementation(
      async () => void order.push(`push ${getInMemoryAccessToken()}`),
    );
    onSignOut(() => order.push('memories'));
    // Notes the refresh token, then answers as if there were no network; the sign-out has to
    // succeed all the same.
    serve({ [SIGN_OUT]: ({ body }) => (order.push(`server ${String(body.refreshToken)}`), OFFLINE) });
    await store.dispatch(signOut());

    expect(order).toEqual([`push ${aToken('a')}`, 'server refresh-a', 'memories']);
    expect(store.getState()).toMatchObject({
      auth: { session: null, otpChallenge: null, isLoading: false },
      casinoBets: { bets: {} },
      ui: { portfolioWarmEnabled: false },
      preferences: { theme: 'dark' },
    });
    expect(liveStore.getState().realtime.catalogMarks).toEqual({});
    expect([await getTokens(), await getCachedMe(), getInMemoryAccessToken()]).toEqual([
      null,
      null,
      undefined,
    ]);
  });

  test('holds when the app is closed before it is through', async () => {
    const store = await signedInStore();
    const requests = serve({ [SIGN_OUT]: {}, [ME]: { body: me }, [REFRESH]: { body: tokenAnswer('new') } });
    // Stops the sign-out halfway: the note that the user is leaving is stored, but endSession is
    // not reached.
    services.unregisterPush.mockReturnValueOnce(NEVER);
    jest.useFakeTimers(); // which stop with the app
    void store.dispatch(signOut());
    // Puts renewed tokens into storage after the user has chosen to leave. The next start must
    // take the note as stronger than these tokens, however fresh they are.
    await ensureFreshAccessToken({ force: true }); // for a request that was still under way

    const nextRun = makeStore();
    await nextRun.dispatch(hydrateAuth());
    expect(auth(nextRun)).toMatchObject({ session: null, isHydrating: false });
    expect([await getTokens(), await getCachedMe(), getInMemoryAccessToken()]).toEqual([
      null,
      null,
      undefined,
    ]);
    // Once for the sign-out that was cut short and once more for the next start, which repeats the
    // release.
    expect(services.unregisterPush).toHaveBeenCalledTimes(2);
    expect(requests.at(-1)).toMatchObject({ route: SIGN_OUT, body: { refreshToken: 'refresh-new' } });

    // The note of leaving must not outlive the session it was meant for, or the start after this
    // new sign-in would throw the user out again.
    await nextRun.dispatch(completeSignIn(tokenAnswer('b')));
    const thirdRun = makeStore();
    await thirdRun.dispatch(hydrateAuth());
    expect(auth(thirdRun).session?.me.id).toBe('7');
  });

  test('ends the newest refresh token, not the one that the push request has used up', async () => {
    const store = await signedInStore();
    services.unregisterPush.mockImplementationOnce(
      async () => void (await ensureFreshAccessToken({ force: true })),
    );
    const requests = serve({ [REFRESH]: { body: tokenAnswer('new') }, [SIGN_OUT]: {} });
    await store.dispatch(signOut());
    // The first entry is the refresh made during the push request, which spends refresh-a; the
    // second is the sign-out. signOut reads the tokens again after the push step for this reason.
    expect(requests.map(({ body }) => body.refreshToken)).toEqual(['refresh-a', 'refresh-new']);
  });

  test('does not wait for a server that is silent', async () => {
    const store = await signedInStore();
    services.unregisterPush.mockReturnValueOnce(NEVER);
    serve({ [SIGN_OUT]: NEVER });
    jest.useFakeTimers();
    const done = store.dispatch(signOut());
    // More than the 5 seconds that signOut grants the push release. The request that ends the
    // session at the server is not waited for at all.
    await jest.advanceTimersByTimeAsync(15_000);
    await done;
    expect(auth(store).session).toBeNull();
  });

  test('of a rejected session stands back while something else runs', async () => {
    const store = await signedInStore();
    serve({});
    const first = store.dispatch(signOut());
    // Does nothing, because the running sign-out raised the loading flag before its first pause.
    // The second call, further down, does nothing either, as no session is left by then.
    await store.dispatch(signOutRejectedSession());
    await first;
    await store.dispatch(signOutRejectedSession());
    expect(services.unregisterPush).toHaveBeenCalledTimes(1);
  });
});

test('a profile that comes after the next user has signed in is not theirs', async () => {
  const store = await signedInStore();
  let answer: (answer: FakeAnswer) => void = () => {};
  serve({ [ME]: new Promise((resolve) => (answer = resolve)) });
  // Remembers the session number before it asks. By the time it is through, a session exists
  // again, so checking merely for one would give the next user this profile; the number tells the
  // two apart.
  const late = store.dispatch(refreshSessionMe());
  serve({ [ME]: { body: { ...me, id: '8' } } });
  await store.dispatch(signOut());
  await store.dispatch(completeSignIn(tokenAnswer('b')));
  answer({ body: me });
  await late;
  expect(auth(store).session?.me.id).toBe('8');
  // The cache matters as much as the store: a wrong profile in it would show up at the next start
  // without network.
  expect((await getCachedMe())?.id).toBe('8');
});

test('back in the foreground, the session takes renewed tokens', async () => {
  const store = await signedInStore();
  const before = store.getState();
  await store.dispatch(refreshSessionOnForeground());
  // The very same state object: tokens that are still good and equal to those held cause no
  // dispatch, so nothing draws again.
  expect(store.getState()).toBe(before);

  // A lifetime of 0 makes the stored token due for renewal, while the store still holds the one
  // from the sign-in.
  await setTokens(tokens('a', 0));
  serve({ [REFRESH]: { body: tokenAnswer('new') } });
  await store.dispatch(refreshSessionOnForeground());
  expect(auth(store).session?.tokens.accessToken).toBe(aToken('new'));
});
