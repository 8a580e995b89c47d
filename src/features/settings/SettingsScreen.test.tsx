/*
 * Runs the settings screen and the e-mail link screen inside the real providers and router,
 * against a fake server and a clock moved by hand. The variables `held`, `channels`, `isBroken`
 * and `patch` are the server's state: tests change them midway, and the next request sees the
 * change. `open` starts the server, stores a session and renders; `openSettings` then moves on to
 * the settings. After each test the tree is unmounted and the shared store signed out, so that no
 * session leaks into the next one.
 */
import { router, Stack } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, type FakeRequest, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { SETTINGS_HREF } from '@/navigation/links';
import { setAppState } from '@/realtime/phone.fixture';
import { Providers } from '@/shell/Providers';

import { EmailChannelLinkScreen } from './channels/EmailChannelLinkScreen';
import { SettingsScreen } from './SettingsScreen';

/**
 * Moves the clock twice, so the time that passes is double the argument: `settle()` is 100 ms and
 * `settle(2000)` is 4 seconds. The second turn lets work run that was only scheduled by the first.
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};

const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
    </Providers>
  ),
  'profile/settings': SettingsScreen,
  n: EmailChannelLinkScreen,
  // An empty place to start from, so that the session can be restored before a screen under test
  // is drawn.
  elsewhere: () => null,
  '(auth)/phone': () => null,
};

const BANK = 'GET /v1/pay/bank';
const PATCH = 'PATCH /v1/me/preferences';
let held: Record<string, unknown>;
let channels: object[];
let isBroken: boolean;
let patch: (request: FakeRequest) => FakeAnswer | Promise<FakeAnswer>;

/**
 * The order counts: the server must answer before anything is rendered, and the tokens must be
 * stored before the app looks for a session.
 */
async function open(initialUrl = '/elsewhere') {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': { body: {} },
    'GET /v1/me/profile': { body: { data: { userNo: 'USR7', phone: '919876543210' } } },
    'GET /v1/me/preferences': () => ({ body: { data: { ...held } } }),
    'GET /v1/me/notification-channels': () => (isBroken ? { status: 500 } : { body: { data: { channels } } }),
    // Given as a function, so `isBroken` is read at each request and a test can mend the server
    // while the app is running.
    [BANK]: () => (isBroken ? { status: 500 } : { body: { linked: false } }),
    'GET /v1/notification-channels/email/confirm': { body: { ok: true } },
    'GET /v1/notification-channels/email/unsubscribe': { body: { ok: true } },
    'POST /v1/me/notification-channels/telegram/start': {
      body: { code: '482913', botUsername: 'alerts_bot' },
    },
    // The wrapper looks up `patch` at each request. Passing `patch` itself would fix the handler
    // at the moment `open` ran, and later replacements would do nothing.
    [PATCH]: (request) => patch(request),
  });
  await setTokens(tokens('a', 900_000));
  renderRouter(ROUTES, { initialUrl });
  await settle();
  const count = (route: string) => requests.filter((request) => request.route === route).length;
  return { requests, count };
}

async function openSettings() {
  const app = await open(); // the real one draws no screen either before the session is restored
  act(() => router.replace(SETTINGS_HREF));
  await settle();
  return app;
}

const toggle = (name: string) => screen.getByRole('switch', { name });
/**
 * Takes the state from whichever of the two props the switch sets.
 */
const isOn = (name: string) =>
  toggle(name).props.accessibilityState?.checked ?? toggle(name).props['aria-checked'];

beforeEach(() => {
  held = { locale: 'en', pushEnabled: true, marketClosingAlerts: true, profilePrivate: false };
  channels = [];
  isBroken = false;
  setAppState('active');
  // `Object.assign` changes `held` itself, so an accepted change is also in the answer to later
  // reads of the preferences.
  patch = ({ body }) => ({ body: { data: Object.assign(held, body) } });
});

afterEach(async () => {
  // Unmounting comes first, so that the sign-out does not redraw or redirect the screens of the
  // finished test.
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle();
});

test('a refused switch goes back alone, although others were pressed after it', async () => {
  await openSettings();
  // A placeholder until the request arrives; the promise below then puts its own `resolve` here,
  // which lets the test choose when the refusal comes.
  let refuse = (_answer: FakeAnswer) => {};
  const accept = patch;
  patch = (request) =>
    'marketClosingAlerts' in request.body
      ? new Promise<FakeAnswer>((resolve) => (refuse = resolve))
      : accept(request);
  fireEvent.press(toggle('Market closing alerts'));
  fireEvent.press(toggle('Private profile'));
  await settle();
  // Both switches have moved, although the first request is still unanswered: the screen does not
  // wait for the server.
  expect([isOn('Market closing alerts'), isOn('Private profile')]).toEqual([false, true]);
  refuse({ status: 422, body: { message: 'No' } });
  await settle();
  expect([isOn('Market closing alerts'), isOn('Private profile')]).toEqual([true, true]);
  fireEvent.press(toggle('Push notifications'));
  // One second passes in all, and the message about the refusal must outlast it.
  await settle(500);
  expect(isOn('Push notifications')).toBe(false);
  expect(screen.getByText('Could not update setting. Try again.')).toBeOnTheScreen(); // there is time to read it
});

test('what is linked is told only once it is known, and that comes by itself', async () => {
  isBroken = true;
  await openSettings();
  // Four seconds of failing answers, in which no row may claim to be linked or unlinked.
  await settle(2000);
  expect(screen.queryByText(/^(Unlinked|Not linked|Connect)$/)).toBeNull();
  isBroken = false;
  // Nothing is pressed in these 20 seconds, so the texts below can come only from the app asking
  // again by itself.
  await settle(10_000);
  expect(screen.getAllByText('Unlinked')).toHaveLength(2);
  expect(screen.getByText('Not linked')).toBeOnTheScreen();
});

test('the bot is waited for, given up on, and waited for again when the user comes back from it', async () => {
  const { count } = await openSettings();
  const polls = () => count('GET /v1/me/notification-channels');
  fireEvent.press(screen.getByRole('button', { name: 'Connect, Telegram' }));
  await settle();
  expect(screen.getByText('482913')).toBeOnTheScreen();
  expect(screen.getByText('Resend in 01:00')).toBeOnTheScreen();
  const before = polls();
  await settle(2500);
  expect(polls()).toBeGreaterThan(before);

  // Two minutes, well past the one-minute countdown, after which the polling must have stopped.
  await settle(60_000);
  expect(screen.getByText('Resend code')).toBeOnTheScreen();
  expect(screen.getByText('Send the code to the bot, then come back.')).toBeOnTheScreen();
  const last = polls();
  // Ten more seconds without a single request show that the polling has ended and not just slowed
  // down.
  await settle(5000);
  expect(polls()).toBe(last);

  // The link appears on the server only now, so the screen can learn of it only from a request
  // made after the return from the background.
  channels = [{ channel: 'telegram', status: 'linked', displayName: '@asha', enabled: true }];
  act(() => setAppState('background'));
  act(() => setAppState('active'));
  await settle();
  expect(screen.getByText('Telegram is on. Alerts will come from @alerts_bot.')).toBeOnTheScreen();
  expect(screen.queryByText('482913')).toBeNull();
  expect(isOn('Telegram')).toBe(true);
});

test('each link of a mail is followed once, also when it comes to the open screen', async () => {
  const { requests } = await open('/n?screen=email-confirm&token=t1');
  expect(screen.getByText('Email confirmed. Alerts are on.')).toBeOnTheScreen();
  // Changes the parameters of the screen that is already open instead of mounting a new one, which
  // is how a second link reaches it.
  act(() => router.setParams({ screen: 'email-unsubscribe', token: 't2' }));
  await settle();
  expect(screen.getByText('Marketing emails turned off.')).toBeOnTheScreen();
  const followed = requests.filter(({ route }) => route.includes('/notification-channels/email/'));
  // Comparing the whole list proves the order as well as the count: a link followed twice would
  // add a third token.
  expect(followed.map(({ query }) => query.token)).toEqual(['t1', 't2']);
  // The requests must carry no session although a user is signed in here; the token in the query
  // is what they send.
  expect(followed.every(({ headers }) => headers.authorization === undefined)).toBe(true);
});
