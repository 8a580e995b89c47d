/*
 * Follows links and push messages through the real gates, push host and tabs layout, in a test
 * router where plain texts take the place of many pages, and checks the address that is reached.
 * `serve` supplies the server's answers, the store and the secure storage hold the session, and
 * the mocked notification library plays the phone. `open` has to mount the app before `tapMessage`
 * can work, because the listener it calls is registered by the host. After each change `pass` lets
 * effects and timers run, so the address is read once the app has settled.
 */
import * as Notifications from 'expo-notifications';
import { Redirect, Stack } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';

import { type FakeAnswer, serve, tokens } from '@/auth/fakeServer.fixture';
import { deleteSecureItem, setSecureItem } from '@/auth/secureStorage';
import { AUTH_TOKENS_STORAGE_KEY } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { type Me, setPinSetupPending, setSession, useIsAuthenticated } from '@/core/store/auth';
import { PinGateHost } from '@/features/sign-in/PinGateHost';
import { SIGN_IN_HREF } from '@/navigation/links';
import { closeRollGate, openRollGate } from '@/realtime/rollGate';
import AuthLayout from '@/routes/(auth)/_layout';
import OrderDetailRoute from '@/routes/order/[orderId]';

import { AuthGate } from '../AuthGate';
import { IndexRedirect } from '../IndexRedirect';
import { Providers } from '../Providers';
import { TabsLayout } from '../TabsLayout';
import { PushNotificationHost } from './PushNotificationHost';

// The real order route stays in the test, with a screen that renders nothing, so what counts there
// is the address and its parameters.
jest.mock('@/features/market-detail/orders/OrderDetailScreen', () => ({ OrderDetailScreen: () => null }));

const ME = { id: '7' } as Me;
const page = (name: string) => () => <Text>{name}</Text>;

/**
 * Sends a signed-out visitor away by itself, unlike `page`. The link must therefore have been kept
 * before this redirect replaces the address.
 */
const personalPage = (name: string) => () =>
  useIsAuthenticated() ? <Text>{name}</Text> : <Redirect href={SIGN_IN_HREF} />;

/**
 * Groups in parentheses are not part of the address: '(auth)/phone' is reached as '/phone'.
 */
const ROUTES = {
  _layout: () => (
    <Providers>
      <AuthGate>
        <PushNotificationHost />
        <Stack screenOptions={{ headerShown: false }} />
        <PinGateHost />
      </AuthGate>
    </Providers>
  ),
  index: IndexRedirect,
  '(auth)/_layout': AuthLayout,
  '(auth)/phone': page('sign in'),
  '(auth)/pin': page('pin'),
  '(auth)/set-pin': page('set a pin'),
  '(tabs)/_layout': TabsLayout,
  '(tabs)/(explore)/_layout': () => <Stack />,
  '(tabs)/(explore)/index': page('the feed'),
  '(tabs)/leaderboard': page('the ranks'),
  '(tabs)/tavelle': page('the games'),
  '(tabs)/portfolio': page('the positions'),
  '(tabs)/profile': page('the profile'),
  'event/[eventNo]': page('the event'),
  'market/[id]': page('the market'),
  'order/[orderId]': OrderDetailRoute,
  'profile/copy': personalPage('copying'),
  transactions: personalPage('the money'),
};

/**
 * The async `act` also lets pending promises settle, which advancing the timers alone would not
 * do.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
const session = () => ({ me: ME, tokens: tokens('a', 900_000) });

async function signIn() {
  const mine = session();
  // The tokens are stored before the session is announced, so whatever reacts to the session can
  // already read them.
  await setSecureItem(AUTH_TOKENS_STORAGE_KEY, JSON.stringify(mine.tokens));
  await act(async () => void store.dispatch(setSession(mine)));
  await pass(100);
}

/**
 * Read through a function at each request, so a test can change the answer after `open`.
 */
let pinStatus: FakeAnswer;
async function open(initialUrl: string, { signedIn }: { signedIn: boolean }) {
  serve({ 'GET /v1/users/me': { body: ME }, 'GET /v1/auth/pin/status': () => pinStatus });
  // `beforeEach` resets the store but not this storage, so tokens left by an earlier test are
  // overwritten or removed here.
  if (signedIn) await setSecureItem(AUTH_TOKENS_STORAGE_KEY, JSON.stringify(session().tokens));
  else await deleteSecureItem(AUTH_TOKENS_STORAGE_KEY);
  const app = renderRouter(ROUTES, { initialUrl });
  await pass(0); // the texts load, then the splash has its time
  await pass(2000);
  await pass(100);
  return app;
}

/**
 * Counts on across the tests, because `noteOpened` remembers the last id and would ignore a tap
 * that repeats it.
 */
let messageNo = 0;
const response = (data: object) =>
  ({
    notification: {
      date: 1,
      request: { identifier: `message ${(messageNo += 1)}`, trigger: { type: 'push' }, content: { data } },
    },
  }) as unknown as Notifications.NotificationResponse;

async function tapMessage(data: object) {
  // The last registration belongs to the app mounted most recently; earlier tests may have left
  // listeners of their own.
  const [listener] = jest.mocked(Notifications.addNotificationResponseReceivedListener).mock.lastCall!;
  await act(async () => listener(response(data)));
  await pass(100);
}

beforeEach(async () => {
  pinStatus = { body: { pinSet: true } };
  store.dispatch(setPinSetupPending(false));
  store.dispatch(setSession(null));
});

// Has to stay ahead of the other tests: `takeStartMessage` asks the phone once per loaded module,
// and that flag is not reset between them. For the same reason the response is mocked before
// `open`.
test('the message that started the app opens above the tabs', async () => {
  const started = response({ screen: 'event-detail', eventNo: 'E 1' });
  jest.mocked(Notifications.getLastNotificationResponse).mockReturnValue(started);
  const app = await open('/', { signedIn: true });
  expect(screen.getByText('the event')).toBeOnTheScreen();
  // The link is made as '/event/E%201', and the router reports it decoded.
  expect(app.getPathname()).toBe('/event/E 1');

  await tapMessage({ screen: 'portfolio' });
  expect(app.getPathname()).toBe('/portfolio');
  await tapMessage({ screen: 'nowhere' });
  expect(app.getPathname()).toBe('/portfolio');
});

test('a message tapped while signed out waits for the sign-in', async () => {
  const app = await open('/', { signedIn: false });
  await tapMessage({ screen: 'home', orderId: 'o-1', marketNo: '7' });
  expect(app.getPathname()).toBe('/phone');
  await signIn();
  expect(app.getPathname()).toBe('/order/o-1');
  expect(app.getSearchParams()).toMatchObject({ marketNo: '7', marketWhenInactive: '1' });
});

// The first sign-in empties the slot. At the sign-out the address has not changed yet, so nothing
// is stored again and the second sign-in ends at '/'.
test.each(['/portfolio', '/order/o-1?marketNo=7', '/profile/copy', '/transactions?tab=bonus'])(
  'a link to %s waits for the sign-in, but nobody is led back to where they signed out',
  async (link) => {
    const app = await open(link, { signedIn: false });
    expect(app.getPathname()).toBe('/phone');
    await signIn();
    expect(app.getPathnameWithParams()).toBe(link);

    await act(async () => void store.dispatch(setSession(null)));
    await pass(100);
    expect(app.getPathname()).toBe('/phone');
    await signIn();
    expect(app.getPathname()).toBe('/');
  },
);

test('whoever has to set a PIN first comes to the link afterwards', async () => {
  pinStatus = { body: { pinSet: false } };
  const app = await open('/market/7?from=share', { signedIn: true });
  expect(app.getPathname()).toBe('/set-pin');

  pinStatus = { body: { pinSet: true } };
  await act(async () => void store.dispatch(setPinSetupPending(false)));
  await pass(100);
  expect(app.getPathnameWithParams()).toBe('/market/7?from=share');

  // With the slot empty, the market page is stored first as the place to come back to. The tapped
  // message then replaces it, so '/leaderboard' opens when the flag falls.
  await act(async () => void store.dispatch(setPinSetupPending(true)));
  await tapMessage({ screen: 'leaderboard' });
  expect(app.getPathname()).toBe('/market/7');
  await act(async () => void store.dispatch(setPinSetupPending(false)));
  await pass(100);
  expect(app.getPathname()).toBe('/leaderboard');
});

test('a message that arrives while a game rolls is shown once its result is', async () => {
  await open('/', { signedIn: true });
  const [listener] = jest.mocked(Notifications.addNotificationReceivedListener).mock.lastCall!;
  const { notification } = response({ screen: 'portfolio' });
  // `response` builds no title, so the text expected below is added here.
  Object.assign(notification.request.trigger!, { remoteMessage: { notification: { title: 'You won' } } });

  // The gate must be open before the message arrives, otherwise it would be shown at once.
  openRollGate();
  await act(async () => listener(notification));
  expect(Notifications.scheduleNotificationAsync).not.toHaveBeenCalled();
  closeRollGate();
  await pass(600);
  expect(Notifications.scheduleNotificationAsync).toHaveBeenCalledWith({
    content: expect.objectContaining({ title: 'You won', data: { screen: 'portfolio' } }),
    trigger: { channelId: 'default' },
  });
});
