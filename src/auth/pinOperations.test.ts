/*
 * Runs the PIN operations against a fake server and looks at three things: the requests that went
 * out, the device record left in storage, and the state of the store. `serve` takes answers by
 * route and returns the list of requests, which fills as the operations run. Tests start either
 * from a session put straight into the token store and the Redux store, or from a remembered
 * device without any session. Storage and the sign-in flag live outside the store, so a new store
 * alone does not reset them.
 */
import { ApiError } from '@/core/errors';
import { makeStore } from '@/core/store';
import { setSession } from '@/core/store/auth';

import {
  aToken,
  HTML_PAGE,
  OFFLINE,
  serve,
  tokenAnswer,
  tokens,
  type FakeAnswer,
} from './fakeServer.fixture';
import { getRememberedPinDevice, pinFailure, setRememberedPinDevice } from './pinDevice';
import {
  changePin,
  fetchPinStatus,
  forgetPinDevice,
  mayAddEmailToReset,
  resetPinSignedIn,
  sendPinReset,
  setPin,
  signInWithPin,
} from './pinOperations';
import { getSecureItem } from './secureStorage';
import { sendOtp, signOut, verifyOtp } from './sessionOperations';
import { setTokens } from './tokenStore';

const LOGIN = 'POST /v1/auth/pin/login';
/**
 * Ends a minute from the start of the run, so that the parser still takes it in the tests below.
 */
const device = { deviceKey: 'key', accountLabel: 'r•••@mail.in', expiresAtMs: Date.now() + 60_000 };

/**
 * The session is put in place without any code being sent, as after a restart. The tokens go to
 * both places: requests take theirs from the token store, while the device label comes from the
 * profile in the Redux store.
 */
async function signedIn() {
  const store = makeStore();
  const held = tokens('a', 900_000);
  await setTokens(held);
  store.dispatch(setSession({ tokens: held, me: { id: '7', phone: '+919876543210' } as never }));
  return store;
}

test('a new PIN makes this device remembered, and stays nowhere', async () => {
  const store = await signedIn();
  const requests = serve({
    'POST /v1/auth/pin/set': { body: { deviceKey: 'key', deviceKeyExpiresInSec: 60 } },
  });
  await store.dispatch(setPin('4711'));
  expect(requests[0]).toMatchObject({
    body: { pin: '4711', platform: 'android' },
    headers: { authorization: `Bearer ${tokens('a', 0).accessToken}` },
  });
  // The label is made from the phone in the session, since the answer holds only the key and its
  // lifetime.
  expect(await getRememberedPinDevice()).toMatchObject({ deviceKey: 'key', accountLabel: '+91 ••••••3210' });
  expect(await getSecureItem('velun_pin_device_v1')).not.toContain('4711');
  expect(JSON.stringify(store.getState())).not.toContain('4711');
});

// The page has no boolean `pinSet`, and reading that as false would look like an account without a
// PIN.
test('an answer that says nothing about a PIN does not send the user off to set one', async () => {
  const store = await signedIn();
  serve({ 'GET /v1/auth/pin/status': HTML_PAGE });
  await expect(store.dispatch(fetchPinStatus())).rejects.toThrow('Authentication request unavailable');
});

// An empty body counts as done, but a page of HTML does not, although neither carries a word about
// the PIN.
test('a PIN is changed when the server says so, also without a word, and not by the page of a hotel', async () => {
  const store = await signedIn();
  serve({ 'POST /v1/auth/pin/change': { body: '' } });
  await store.dispatch(changePin('4711', '4821'));
  serve({ 'POST /v1/auth/pin/change': HTML_PAGE });
  await expect(store.dispatch(changePin('4711', '4821'))).rejects.toThrow(
    'Authentication request unavailable',
  );
});

const TOKEN_REFUSED = { status: 401, body: { message: 'Unauthorized', code: 'unauthorized' } };
const RESET = 'POST /v1/auth/pin/forgot/verify';

// The number is how often the reset itself is sent. Only a 401 about the token leads to a refresh
// and a second try; when that is refused too, the failure has status 0, so it does not read as a
// wrong code. A 401 about the code or the PIN is passed on after one try, because a repeat would
// use up another attempt.
test.each<[string, FakeAnswer, number, object]>([
  ['the token', TOKEN_REFUSED, 2, { name: 'AuthRefreshUnavailableError', status: 0 }],
  ['the code', { status: 401, body: { message: 'Invalid code' } }, 1, { status: 401 }],
  ['the PIN', { status: 401, body: { code: 'pin_incorrect', attemptsLeft: 2 } }, 1, { status: 401 }],
])('a 401 about %s costs no attempt that the user did not make', async (_case, answer, attempts, failure) => {
  const store = await signedIn();
  const requests = serve({ [RESET]: answer, 'POST /v1/auth/refresh': { body: tokenAnswer('new') } });
  await expect(store.dispatch(resetPinSignedIn('123456', '4711'))).rejects.toMatchObject(failure);
  expect(requests.filter(({ route }) => route === RESET)).toHaveLength(attempts);
});

test('a right code goes through although the server has dropped the token', async () => {
  const store = await signedIn();
  serve({
    // Takes only the refreshed token, so the reset can succeed on its second try alone, and the
    // key that ends up stored must come from there.
    [RESET]: ({ headers }) =>
      headers.authorization === `Bearer ${aToken('new')}`
        ? { body: { deviceKey: 'new-key', deviceKeyExpiresInSec: 60 } }
        : TOKEN_REFUSED,
    'POST /v1/auth/refresh': { body: tokenAnswer('new') },
  });
  await store.dispatch(resetPinSignedIn('123456', '4711'));
  expect(await getRememberedPinDevice()).toMatchObject({ deviceKey: 'new-key' });
});

// All three conditions are tried: the failure code, a sign-in by code, and no linked address. The
// order matters, because the sign-in flag is shared by all stores.
test('only an owner without an address, signed in by a code in this run, adds one to reset the PIN', async () => {
  const failure = new ApiError('x', 409, JSON.stringify({ code: 'pin_reset_no_email' }));
  const signInWith = async (me: object) => {
    const store = makeStore();
    serve({
      'POST /v1/auth/phone/send': { body: {} },
      'POST /v1/auth/phone/verify': { body: tokenAnswer('a') },
      'GET /v1/users/me': { body: { id: '7', ...me } },
    });
    await store.dispatch(sendOtp('+919876543210'));
    await store.dispatch(verifyOtp('123456'));
    return store;
  };
  // Has to come before the first `signInWith`, while nobody has signed in by code yet.
  const restored = await signedIn();
  expect(restored.dispatch(mayAddEmailToReset(failure))).toBe(false);

  // An address that was typed but not verified does not count as linked, so the owner may still
  // add one.
  const store = await signInWith({ email: 'typed@mail.in', emailVerified: false });
  expect(store.dispatch(mayAddEmailToReset(failure))).toBe(true);
  // An error without a body reads as 'other', which is not a missing address.
  expect(store.dispatch(mayAddEmailToReset(new ApiError('x', 500)))).toBe(false);
  await store.dispatch(signOut());
  // Signing out has ended the permission, and a session that is merely put back does not renew it.
  expect((await signedIn()).dispatch(mayAddEmailToReset(failure))).toBe(false);

  // The code sign-in holds again here, so the verified address alone makes the answer false.
  const owner = await signInWith({ email: 'own@mail.in', emailVerified: true });
  expect(owner.dispatch(mayAddEmailToReset(failure))).toBe(false);
});

// The server may name the address in either field; `destination` is read first, and both pass
// through the same mask.
test.each(['destination', 'email'])(
  'whoever holds a signed-out phone reads no address (%s)',
  async (field) => {
    await setRememberedPinDevice(device);
    serve({ 'POST /v1/auth/pin/reset/send': { body: { [field]: 'ravi.k@mail.in' } } });
    expect(await makeStore().dispatch(sendPinReset())).toEqual({ destination: 'r•••@mail.in' });
  },
);

test('a remembered device signs in with the PIN, without any token', async () => {
  await setRememberedPinDevice(device);
  const requests = serve({ [LOGIN]: { body: tokenAnswer('b') }, 'GET /v1/users/me': { body: { id: '7' } } });
  const store = makeStore();
  await store.dispatch(signInWithPin('4711'));
  expect(requests[0]?.body).toMatchObject({ deviceKey: 'key', pin: '4711' });
  // The device key in the body stands in for the token, so no authorization header may go along.
  expect(requests[0]?.headers).not.toHaveProperty('authorization');
  expect(store.getState().auth).toMatchObject({ session: { me: { id: '7' } }, isLoading: false });
});

// A wrong PIN leaves the key usable for the next try. Only when the server no longer knows the
// device is the record deleted, and the refusal still reaches the caller with its count.
test.each([
  ['pin_incorrect', true],
  ['pin_device_not_remembered', false],
])('after %s the device is still remembered: %s', async (code, isRemembered) => {
  await setRememberedPinDevice(device);
  serve({ [LOGIN]: { status: 401, body: { code, attemptsLeft: 2 } } });
  const refused = await makeStore()
    .dispatch(signInWithPin('0000'))
    .catch((error: unknown) => error);
  expect(pinFailure(refused)).toEqual({ code, attemptsLeft: 2 });
  expect(await getRememberedPinDevice()).toEqual(isRemembered ? device : null);
});

test('forgetting works offline, and then there is nothing to sign in with', async () => {
  await setRememberedPinDevice(device);
  // The server cannot be reached, yet the local record goes, because it is deleted before the
  // request.
  const requests = serve({ 'POST /v1/auth/pin/device/forget': OFFLINE });
  const store = makeStore();
  await store.dispatch(forgetPinDevice());
  await expect(store.dispatch(signInWithPin('4711'))).rejects.toThrow('This device is not remembered.');
  // The one request is the attempt to forget; the sign-in stops before sending, as it finds no
  // device.
  expect(requests).toHaveLength(1);
});

test('a key that has run out counts as none', async () => {
  // By the time of the read the clock shows this moment or a later one, and both count as run out.
  await setRememberedPinDevice({ ...device, expiresAtMs: Date.now() });
  expect(await getRememberedPinDevice()).toBeNull();
});

// First the nested form of the answer, then the flat one. An impossible count becomes null without
// losing a known code, and an unknown code becomes 'other'.
test.each([
  [{ error: { details: { response: { code: 'pin_incorrect', attemptsLeft: 2 } } } }, 'pin_incorrect', 2],
  [{ code: 'pin_locked', attemptsLeft: -1 }, 'pin_locked', null],
  [{ code: 'rate_limited', attemptsLeft: 1.5 }, 'other', null],
])('%j', (body, code, attemptsLeft) => {
  expect(pinFailure(new ApiError('x', 401, JSON.stringify(body)))).toEqual({ code, attemptsLeft });
});
