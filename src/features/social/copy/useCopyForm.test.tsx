/*
 * Runs the copy form against fake servers, with a real store, a signed-in user and mocked toasts.
 * A test sets the rows or routes, opens the form, acts on the hook's result and then looks at the
 * requests sent, the toasts and the form itself. Saves and stops stay unanswered unless a test
 * overrides their route, so that what happens while they are under way can be checked. Time is
 * moved by hand, and each test ends by clearing the alerts, the session and the request cache that
 * all of them share.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { type FakeAnswer, type FakeRequest, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { currentAppAlert, dismissAppAlert, ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { MIRROR, pickReady, typeOwn } from './termChoice';
import { useCopyForm } from './useCopyForm';

/**
 * Differs from the terms a new copier starts with in its limit, events and enabled flag, so a test
 * can tell which of the two the form shows. The limit of 7500 is no preset and appears in the
 * field as "75", while the share of 100 is one and leaves its field blank.
 */
const STORED = {
  id: 's-1',
  leaderUserNo: 'U1',
  mirrorBps: 100,
  maxNotionalMinor: 7500,
  eventTypes: ['cricket'],
  enabled: false,
};
const LIST = 'GET /v1/copy/subscriptions';
const LEADER = 'GET /v1/profiles/U1';
const SAVE = 'POST /v1/copy/subscriptions';
const STOP = 'DELETE /v1/copy/subscriptions/s-1';

/** What the servers hold, and the answers that a test keeps back. */
let rows: object[];
/**
 * By route. A second request to the same route takes the place of the first, whose answer can then
 * no longer be given.
 */
let held: Record<string, (answer: FakeAnswer) => void>;
let requests: FakeRequest[];
/**
 * The outer call names the route; the inner one runs when a request arrives and keeps its resolver
 * in held until answer() is called.
 */
const later = (route: string) => () =>
  new Promise<FakeAnswer>((resolve) => {
    held[route] = resolve;
  });
const sent = (route: string) => requests.filter((one) => one.route === route);
/**
 * Lets promises and short timers run inside act, so that the state they set is drawn before the
 * next check.
 */
const settle = () => act(async () => jest.advanceTimersByTimeAsync(10));
const answer = async (route: string, reply: FakeAnswer) => {
  // Throws when no request has reached the route yet, so the form must have sent it and settled
  // first.
  held[route]!(reply);
  await settle();
};

/**
 * Shared by all tests; afterEach clears the calls, or a count in one test would include those of
 * another.
 */
const show = jest.fn();
const onDone = jest.fn();

const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={{ show, showWithAction: jest.fn() }}>{children}</ToastContext>
  </StoreProviders>
);

async function openSheet() {
  const { result } = renderHook(() => useCopyForm('U1', onDone), { wrapper });
  await settle();
  return result;
}

async function open(routes: Parameters<typeof serve>[0] = {}) {
  // The array goes on growing as requests come in, which is why sent() filters it anew at each
  // call.
  requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    // A function, so that each request gets the rows as they are by then, also when a test
    // replaces them after opening the form.
    [LIST]: () => ({ body: rows }),
    [LEADER]: { body: { data: { userNo: 'U1' } } },
    [SAVE]: later(SAVE),
    [STOP]: later(STOP),
    ...routes,
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  return openSheet();
}

// The toasts and alerts below are compared with their English texts.
beforeAll(() => initI18n('en'));
beforeEach(() => {
  rows = [];
  held = {};
});
afterEach(async () => {
  // Dismissing one alert may bring up the next, so this goes on until none is left.
  for (let alert = currentAppAlert(); alert; alert = currentAppAlert()) dismissAppAlert(alert.id);
  await act(async () => store.dispatch(signOut()));
  // Otherwise the next test could begin with the subscriptions and profile that this one had read.
  store.dispatch(userApi.util.resetApiState());
  jest.clearAllMocks();
});

test('two taps on Save send the terms once, and those can no longer change; nor does a tap after it save again', async () => {
  const form = await open();
  act(() => form.current.change({ mirror: pickReady(300), eventTypes: ['tennis'] }));
  // Both calls come from the same render, before the form can be drawn as saving. The second has
  // to be turned away by mutateOnce, which then returns nothing to wait for.
  act(() => {
    void form.current.save();
    void form.current.save();
  });
  await settle();
  // While the save is pending, change is locked and this has no effect.
  act(() => form.current.change({ mirror: pickReady(50) }));
  expect(form.current.terms.mirror.value).toBe(300);

  await answer(SAVE, { body: STORED });
  expect(show.mock.calls).toEqual([['Copy settings saved', 'success']]);
  expect(onDone).toHaveBeenCalledTimes(1);
  // The finished save has set isClosing, so this one returns before it sends anything.
  await act(() => form.current.save());
  expect(sent(SAVE).map(({ body }) => body)).toEqual([
    { leaderUserNo: 'U1', mirrorBps: 300, maxNotionalMinor: 10_000, eventTypes: ['tennis'], enabled: true },
  ]);
});

test('nothing is saved while a field holds no number, and a refusal leaves the form as it was', async () => {
  const form = await open({ [SAVE]: { status: 409, body: { message: 'No copiers right now.' } } });
  const type = (text: string) =>
    act(() => form.current.change({ mirror: typeOwn(MIRROR, form.current.terms.mirror, text) }));
  // "7" gives a good 700 and is not saved here. Emptying the field keeps 700, but no chip shows
  // that value; "0" and "x" can't be read as a share. Each of these three leaves isGood false,
  // which stops save at its first line.
  for (const text of ['7', '', '0', 'x']) {
    type(text);
    if (text !== '7') await act(() => form.current.save());
  }
  expect(sent(SAVE)).toEqual([]);

  type('7');
  await act(() => form.current.save());
  expect(show.mock.calls).toEqual([['No copiers right now.', 'error']]);
  expect(onDone).not.toHaveBeenCalled();
  expect(form.current.terms.mirror).toEqual({ value: 700, text: '7', isGood: true });
});

test('the stored terms take the place of what was typed before they came', async () => {
  const form = await open({ [LIST]: later(LIST) });
  expect(form.current.isKnown).toBe(false);
  // Typing is allowed before the list has come; only saving has to wait. Once the subscription
  // appears, its terms replace all four fields, not just those left untouched.
  act(() => form.current.change({ mirror: typeOwn(MIRROR, form.current.terms.mirror, '7') }));
  await answer(LIST, { body: [STORED] });
  expect(form.current).toMatchObject({
    isKnown: true,
    terms: {
      mirror: { value: 100, text: '' },
      cap: { value: 7500, text: '75' },
      eventTypes: ['cricket'],
      enabled: false,
    },
  });
});

test('nobody begins to copy before it is known whom they copy', async () => {
  // Unlike a refused profile, a refused list is never passed over: without it the form can't tell
  // a new copy from a change.
  const form = await open({ [LIST]: { status: 403, body: { message: 'Not now.' } } });
  expect(form.current.failure).toMatchObject({ message: 'Not now.' });
  await act(() => form.current.save());
  expect(sent(SAVE)).toEqual([]);
});

test('a new limit that is lost on its way is not called saved', async () => {
  rows = [STORED];
  const form = await open({ [SAVE]: OFFLINE });
  act(() => form.current.change({ cap: pickReady(5000) }));
  // Not awaited, because the clock has to be moved by the next line while the save is still
  // running.
  act(() => void form.current.save());
  await act(async () => jest.advanceTimersByTimeAsync(9000)); // the list goes on naming the old one
  expect(show.mock.calls).toEqual([['Network request failed, please check your network', 'error']]);
  // The failed save does not put the stored 7500 back, so the user can try again with what they
  // chose.
  expect(form.current.terms.cap.value).toBe(5000);
});

test('terms that were set on another phone are those to change', async () => {
  // This first form leaves an empty list in the cache. The second must ask again when it mounts,
  // or it would offer the first terms as if nothing were stored.
  await open();
  rows = [STORED];
  const form = await openSheet();
  expect(form.current.terms).toMatchObject({ eventTypes: ['cricket'], enabled: false });
});

test('nobody agrees to a fee, or changes what was stopped on another phone, before both are read anew', async () => {
  rows = [STORED];
  let commissionBps = 500;
  const leader = () => ({
    data: { userNo: 'U1', copyLeader: { optedIn: true, enabled: true, commissionBps } },
  });
  await open({
    // The first form is answered at once and fills the cache. From the second request on, the
    // answer waits, so the second form shows old data while it reads anew.
    [LIST]: () => (sent(LIST).length > 1 ? later(LIST)() : { body: rows }),
    [LEADER]: () => (sent(LEADER).length > 1 ? later(LEADER)() : { body: leader() }),
  });
  const form = await openSheet();
  expect(form.current.subscription).toMatchObject({ id: 's-1' });
  // The list is now known to be empty but the fee is still being read, so isKnown stays false and
  // save sends nothing.
  await answer(LIST, { body: [] });
  await act(() => form.current.save());
  expect(sent(SAVE)).toEqual([]);

  // Must come before the next line, since leader() puts the fee of that moment into the answer.
  commissionBps = 2000;
  await answer(LEADER, { body: leader() });
  expect(form.current).toMatchObject({ isKnown: true, subscription: undefined });
  expect(form.current.profile?.copyLeader).toMatchObject({ commissionBps: 2000 });
});

// With a stored subscription the 403 on the profile is left out of what the form waits for, so one
// save goes out. Without one, the same 403 becomes the form's failure and blocks saving.
test.each([
  ['can be changed', [STORED], 1, undefined],
  ['cannot be begun', [], 0, 'Private.'],
])('copying a trader who has gone private %s', async (_what, listed, times, message) => {
  rows = listed;
  const form = await open({ [LEADER]: { status: 403, body: { message: 'Private.' } } });
  // The answer to this save is kept back and never given, so awaiting it would hang the test.
  act(() => void form.current.save());
  await settle();
  expect(sent(SAVE)).toHaveLength(times);
  expect(form.current.failure?.message).toBe(message);
});

test('whoever begins to copy and stops is shown so, although the list cannot be read anew', async () => {
  // Only the first reading of the list succeeds, and it is empty. The subscription seen after
  // saving must therefore come from the answer to the save.
  const form = await open({
    [LIST]: () => (sent(LIST).length > 1 ? { status: 500 } : { body: rows }),
    [SAVE]: { body: STORED },
    [STOP]: { body: { ok: true } },
  });
  await act(() => form.current.save());
  await settle();
  expect(form.current.subscription).toMatchObject({ id: 's-1' });
  act(() => void form.current.stop());
  expect(currentAppAlert()).toMatchObject({
    title: 'Stop copying this trader?',
    message: 'Open copy orders stay until you cancel them.', // or their fills would come as a surprise
  });
  // The second button confirms; the first is Cancel.
  act(() => currentAppAlert()!.buttons[1]!.onPress!());
  await settle();
  expect(sent(STOP)).toHaveLength(1);
  expect(form.current.subscription).toBeUndefined();
});

test('a stop is sent after the save that is under way, told when it fails, and final when it is done', async () => {
  rows = [STORED];
  const form = await open();
  const confirmStop = async () => {
    act(() => void form.current.stop());
    act(() => currentAppAlert()!.buttons[1]!.onPress!());
    // Calling onPress directly does not go through the alert's own view, so the helper takes the
    // alert away and the next round finds its own.
    dismissAppAlert(currentAppAlert()!.id);
    await settle();
  };
  act(() => form.current.change({ enabled: true }));
  act(() => void form.current.save());
  await settle();
  await confirmStop();
  // The stop waits for the save, and goes out even though that save is then refused.
  expect(sent(STOP)).toEqual([]);
  await answer(SAVE, { status: 409, body: { message: 'Busy' } });
  expect(sent(STOP)).toHaveLength(1);

  await answer(STOP, new TypeError('Network request failed'));
  await act(async () => jest.advanceTimersByTimeAsync(5000)); // the list goes on naming the trader
  expect(show).toHaveBeenLastCalledWith('Network request failed, please check your network', 'error');
  expect(onDone).not.toHaveBeenCalled();

  await confirmStop();
  // Comes before the answer, so that a list read after the stop no longer names the trader.
  rows = [];
  await answer(STOP, { body: { ok: true } });
  expect(show).toHaveBeenLastCalledWith('Stopped copying', 'success');
  expect(onDone).toHaveBeenCalledTimes(1);
  // The one save counted here is the refused one from before; a finished stop closes the form just
  // as a finished save does.
  await act(() => form.current.save());
  expect(sent(SAVE)).toHaveLength(1);
});
