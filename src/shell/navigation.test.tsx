/*
 * Drives the real gate, redirect and tabs through a small set of routes whose pages are mostly
 * plain texts. Each test opens the app at an address, signed in or out, presses what a user would
 * press and reads the path. The store, the waiting link and the list of push results are shared by
 * the tests, so each test sets or empties what it relies on.
 */
import { type Href, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Pressable, Text } from 'react-native';

import { serve, tokens } from '@/auth/fakeServer.fixture';
import { deleteSecureItem, setSecureItem } from '@/auth/secureStorage';
import { AUTH_TOKENS_STORAGE_KEY } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { type Me, setSession } from '@/core/store/auth';
import { isMarketRoute } from '@/navigation/navigationState';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';

import { AuthGate } from './AuthGate';
import { IndexRedirect } from './IndexRedirect';
import { peekPendingDeepLink, setPendingDeepLink } from './pendingDeepLink';
import { Providers } from './Providers';
import { TabsLayout } from './TabsLayout';

const ME = { id: '7' } as Me;
const page = (name: string) => () => <Text>{name}</Text>;

const ROUTES = {
  _layout: () => (
    <Providers>
      <AuthGate>
        <Stack screenOptions={{ headerShown: false }} />
      </AuthGate>
    </Providers>
  ),
  index: IndexRedirect,
  '(auth)/phone': page('sign in'),
  '(tabs)/_layout': TabsLayout,
  '(tabs)/(explore)/_layout': () => <Stack />,
  '(tabs)/(explore)/index': page('the feed'),
  '(tabs)/leaderboard': page('the ranks'),
  '(tabs)/tavelle': page('the games'),
  '(tabs)/portfolio': page('the positions'),
  '(tabs)/profile': page('the profile'),
  'order/[orderId]': OrderPage,
  'market/[id]': MarketPage,
};

/**
 * Together with the market page it makes a circle, each leading to the other, which is what the
 * last test walks round.
 */
function OrderPage() {
  const { returnOrPush } = useNavigationGuard();
  return (
    <StackSubScreen title="Order">
      <Pressable role="button" onPress={() => returnOrPush('/market/7' as Href, isMarketRoute('7'))}>
        <Text>its market</Text>
      </Pressable>
    </StackSubScreen>
  );
}

/**
 * What `push` returned for each tap: true if it went ahead, false if it was held back. The test
 * takes the values out with `splice(0)`, so each look sees only the taps since the last.
 */
const ran: boolean[] = [];
function MarketPage() {
  const { push } = useNavigationGuard();
  return (
    <StackSubScreen title="Market">
      <Pressable role="button" onPress={() => ran.push(push('/order/o-1' as Href))}>
        <Text>my order</Text>
      </Pressable>
    </StackSubScreen>
  );
}

const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

/**
 * The tokens in secure storage and the session in the store must tell the same story, so both are
 * written before the first render. Signed out, both are cleared, as an earlier test may have left
 * them filled.
 */
async function open(initialUrl: string, signedIn = true) {
  const session = signedIn ? { me: ME, tokens: tokens('a', 900_000) } : null;
  if (session) await setSecureItem(AUTH_TOKENS_STORAGE_KEY, JSON.stringify(session.tokens));
  else await deleteSecureItem(AUTH_TOKENS_STORAGE_KEY);
  store.dispatch(setSession(session));
  const app = renderRouter(ROUTES, { initialUrl });
  await pass(0); // the texts load, then the splash has its time
  await pass(2000);
  await pass(100);
  return app;
}

beforeEach(() => void serve({ 'GET /v1/users/me': { body: ME } }));

test('whoever is signed out lands at the sign-in, and a waiting link goes on waiting', async () => {
  setPendingDeepLink('/order/o-1?marketNo=7');
  const app = await open('/', false);
  expect(app.getPathname()).toBe('/phone');
  // Still whole, with its query, so that it can be followed after the sign-in.
  expect(peekPendingDeepLink()).toBe('/order/o-1?marketNo=7');
});

test('the link that started the app is followed once, and the way back from it leads home', async () => {
  setPendingDeepLink('/order/o-1');
  const app = await open('/');
  expect(app.getPathname()).toBe('/order/o-1');
  // Taken out when followed; otherwise a later pass through the start would open the order again.
  expect(peekPendingDeepLink()).toBeNull();

  // The app was started by the link, yet the feed must lie beneath the order for this to lead
  // anywhere.
  fireEvent.press(screen.getByRole('button', { name: 'Go back' }));
  await pass(100);
  expect(screen.getByText('the feed')).toBeOnTheScreen();
});

test('a sign-out takes the tabs away', async () => {
  const app = await open('/leaderboard');
  expect(screen.getByText('the ranks')).toBeOnTheScreen();
  // Only the store changes here. The gate has to notice that by itself and leave the tabs.
  await act(async () => void store.dispatch(setSession(null)));
  await pass(100);
  expect(app.getPathname()).toBe('/phone');
});

test('the tab bar leads to the tabs; home pressed at home sends the feed to its top', async () => {
  const app = await open('/portfolio');
  // A counter that only grows and is shared by the tests, so it is compared with its value at the
  // start and not with zero.
  const presses = () => store.getState().ui.exploreScrollTopNonce;
  const before = presses();

  fireEvent.press(screen.getByRole('button', { name: 'Explore' }));
  await pass(100);
  expect(app.getPathname()).toBe('/');
  expect(screen.getByText('the feed')).toBeOnTheScreen();
  // Coming from another tab is mere navigation; the feed keeps its place. Just the second press,
  // made at home, raises the counter.
  expect(presses()).toBe(before);

  fireEvent.press(screen.getByRole('button', { name: 'Explore' }));
  expect(presses()).toBe(before + 1);
});

test('a second tap opens nothing twice, and whoever comes back may tap at once', async () => {
  const app = await open('/market/7');
  // Held on to for the whole test, so the tap after the return goes to the same market page as the
  // first two.
  const button = screen.getByText('my order');
  const tap = () => fireEvent.press(button);
  tap();
  tap();
  // Both taps fall in the same moment, before the order is open: the first goes through, the
  // second is refused.
  expect(ran.splice(0)).toEqual([true, false]);
  await pass(200);
  expect(app.getPathname()).toBe('/order/o-1');

  // To the market that lies below, and not to a second copy of it.
  fireEvent.press(screen.getByText('its market'));
  await pass(200);
  expect(app.getPathname()).toBe('/market/7');
  // No time is added for the guard beyond the move itself: once back, the page must take a tap
  // straight away.
  tap();
  expect(ran.splice(0)).toEqual([true]);
  await pass(200);
  // Pages beneath stay mounted with their own back buttons; the last one found belongs to the page
  // on top.
  fireEvent.press(screen.getAllByRole('button', { name: 'Go back' }).at(-1)!);
  await pass(200);
  expect(app.getPathname()).toBe('/market/7');
});
