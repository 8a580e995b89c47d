/*
 * Runs the profile screen inside the real providers and a small router, against a fake server and
 * fake timers. Each test changes the answers, moves through the routes and then checks texts,
 * paths and the number of requests. Answers and store outlive a single test, so they are set anew
 * before each one and the user is signed out after it.
 */
import { Stack, router } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, NEVER, serve, tokens } from '@/auth/fakeServer.fixture';
import { provideSessionServices } from '@/auth/sessionServices';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { appPath } from '@/navigation/links';
import { Providers } from '@/shell/Providers';

import { aDashboard } from '../../../../sandbox/samples/money';
import { ProfileScreen } from './ProfileScreen';

/**
 * Timers advance twice, so that work started by the first round can finish in the second. The time
 * that passes is thus double the argument: 100 ms by default, 4 seconds for settle(2000).
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};
const go = async (navigate: () => void) => {
  act(navigate);
  await settle();
};

/**
 * The group name in brackets is not part of the path, so the sign-in page is found at /phone.
 */
const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
    </Providers>
  ),
  profile: ProfileScreen,
  elsewhere: () => null,
  '(auth)/phone': () => null,
};

/**
 * Both are read by a function at each request, so a test can assign a new answer while the app is
 * running.
 */
let wallet: FakeAnswer;
let profile: FakeAnswer;

async function open() {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': NEVER,
    'GET /v1/wallet': () => wallet,
    'GET /v1/me/profile': () => profile,
    'GET /v1/portfolio': { body: aDashboard() },
  });
  // The tokens must be stored before the first render, so that the app starts with a session.
  await setTokens(tokens('a', 900_000));
  const app = renderRouter(ROUTES, { initialUrl: '/profile' });
  await settle();
  const count = (path: string) => requests.filter(({ route }) => route === `GET ${path}`).length;
  return { app, requests, count };
}

// The tree goes first, so that signing out doesn't navigate a screen of a finished test.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle(); // or the store would wait for a timer that ended with the test
});

beforeEach(() => {
  wallet = {
    body: {
      wallets: [
        { walletType: 'deposited', balance: '1200', buyingPower: '1,250.50', onHold: '20' },
        { walletType: 'bonus', balance: '50' },
      ],
    },
  };
  // There is no username here, so the phone number takes the place of the name.
  profile = { body: { data: { userNo: 'USR7', phone: '919876543210', followerCount: 4 } } };
});

// The parts add up to what can be spent: 938.00 + 262.50 + 50.00 = 1,250.50. The 20.00 on hold is
// told apart from them.
test('the balance is told with what it is made of, and can be hidden', async () => {
  await open();
  for (const amount of ['₹1,250.50', '₹20.00', '₹938.00', '₹262.50', '₹50.00'])
    expect(screen.getByText(amount)).toBeOnTheScreen();
  expect(screen.getAllByText('+91 98765 43210')).toHaveLength(1); // the name, and not once more below it

  fireEvent.press(screen.getByRole('button', { name: 'Available balance' }));
  // A masked sum has a space after the currency sign, so this pattern finds only sums that still
  // show digits.
  expect(screen.queryAllByText(/₹\d/)).toEqual([]);
  expect(screen.getAllByText('₹ ••••')).toHaveLength(4);
});

test('whoever comes back to the screen finds the money as it is now, and a profile that could not be had', async () => {
  profile = { status: 404 };
  const { count } = await open();
  expect(screen.getByText('User')).toBeOnTheScreen();
  expect(screen.queryByText('Followers')).toBeNull();
  expect(count('/v1/wallet')).toBe(1);

  await go(() => router.push(appPath('/elsewhere')));
  wallet = { body: { wallets: [{ walletType: 'deposited', balance: '7', buyingPower: '7' }] } };
  profile = { body: { data: { userNo: 'USR7', username: 'asha' } } };
  await go(() => router.back());
  expect(screen.getAllByText('₹7.00')).toHaveLength(2); // to spend, and all of it paid in
  expect(screen.getByText('asha')).toBeOnTheScreen();

  await go(() => router.push(appPath('/elsewhere')));
  await go(() => router.back());
  // The first return finds no profile and asks for both again; the second has one and asks for the
  // money alone. So the wallet is read 1 + 1 + 1 times and the profile 1 + 1.
  expect([count('/v1/wallet'), count('/v1/me/profile')]).toEqual([3, 2]);
});

test('money and profile that could not be had come by themselves', async () => {
  const answers = { wallet, profile };
  wallet = profile = { status: 500 };
  await open();
  await settle(2000);
  expect(screen.getByText('User')).toBeOnTheScreen();
  // The brackets are needed, since a statement that begins with a brace would be read as a block.
  // Nobody presses or navigates after this: the good answers must be fetched without help.
  ({ wallet, profile } = answers);
  await settle(10_000);
  expect(screen.getByText('+91 98765 43210')).toBeOnTheScreen();
  expect(screen.getByText('₹1,250.50')).toBeOnTheScreen();
});

test('logging out ends at the sign-in, after two taps, on a dead line and with the user gone elsewhere', async () => {
  // Neither the push service nor the sign-out request ever answers, so logging out has to end
  // without them.
  provideSessionServices({ unregisterPush: () => NEVER });
  const { app, requests } = await open();
  const logOut = screen.getByRole('button', { name: 'Log out' });
  fireEvent.press(logOut);
  fireEvent.press(logOut);
  await go(() => router.push(appPath('/elsewhere')));
  expect(app.getPathname()).toBe('/elsewhere');

  await settle(5000);
  expect(store.getState().auth.session).toBeNull();
  expect(app.getPathname()).toBe('/phone');
  expect(router.canGoBack()).toBe(false);
  expect(requests.filter(({ route }) => route === 'POST /v1/auth/sign-out')).toHaveLength(1);
  // The service is shared by the module, and the sign-out after the test would otherwise meet the
  // one that never answers.
  provideSessionServices({ unregisterPush: async () => {} });
});
