/*
 * Runs the fantasy account and more screens inside the real providers and store, against a fake
 * server. Each test opens a path with its own answers, lets fake time pass, and then checks the
 * drawn text, the store or the requests made. The store is shared between tests, so each one ends
 * by signing out.
 */
import { Stack } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, OFFLINE, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { Providers } from '@/shell/Providers';

import { aDashboard } from '../../../../sandbox/samples/money';
import { FantasyAccountScreen } from './FantasyAccountScreen';
import { FantasyMoreScreen } from './FantasyMoreScreen';

/**
 * Two turns, because the first may set off work that itself waits for a timer. The default lets
 * 100 ms pass in all.
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};

const AppLayout = () => (
  <Providers>
    <Stack />
  </Providers>
);

/**
 * The given answers are spread last, so a test replaces only the routes it names. By default the
 * profile has the status that these tests count as verified.
 */
async function open(path: string, answers: Record<string, FakeAnswer> = {}) {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/me/profile': { body: { data: { userNo: 'USR7', kycStatus: 3 } } },
    ...answers,
  });
  // Has to come before rendering, so that the app starts with a signed-in user.
  await setTokens(tokens('a', 900_000));
  const app = renderRouter(
    {
      _layout: AppLayout,
      account: FantasyAccountScreen,
      more: FantasyMoreScreen,
      '(auth)/phone': () => null,
    },
    { initialUrl: path },
  );
  await settle();
  return { app, requests };
}

afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle(); // or the store would wait for a timer that ended with the test
});

const wallets = (payments = {}) => ({
  body: { payments, wallets: [{ walletType: 'deposited', balance: '1200' }] },
});
/**
 * Keeps the sample dashboard but for two figures: a fixed 900.5 that can be withdrawn or played as
 * principal, and the winnings under test.
 */
const dashboard = (availableWinnings: string) => {
  const { earnings, ...rest } = aDashboard();
  const cashFlow = { ...earnings!.cashFlow, availablePrincipal: '900.5', availableWinnings };
  return { body: { ...rest, earnings: { ...earnings, cashFlow } } };
};
const withdraw = () => screen.queryByRole('button', { name: 'Withdraw' });

test('money that can’t be had is a dash and never ₹0', async () => {
  await open('/account', { 'GET /v1/wallet': OFFLINE, 'GET /v1/portfolio': { status: 502 } });
  // Twenty more seconds in two turns: until loading is given up, the card shows skeletons instead
  // of dashes.
  await settle(10_000);
  // Total, deposit and winnings; the bonus line is left out when its amount is unknown.
  expect(screen.getAllByText('—')).toHaveLength(3);
  expect(screen.queryByText(/₹/)).toBeNull();
});

test('winnings leave by the sheet for fantasy money', async () => {
  await open('/account', { 'GET /v1/wallet': wallets(), 'GET /v1/portfolio': dashboard('299.5') });
  for (const amount of ['₹1,200.00', '₹900.50', '₹299.50']) screen.getByText(amount);
  expect(screen.queryByText('Bonus Amount')).toBeNull();
  fireEvent.press(withdraw()!);
  expect(store.getState().ui).toMatchObject({ walletSheetMode: 'withdraw', walletSheetSource: 'fantasy' });
});

// The last column is the button's disabled state: true for a button that is there but disabled,
// undefined where there is no button at all.
test.each([
  ['without winnings', wallets(), '0.00', undefined, true],
  ['while nobody can withdraw', wallets({ withdrawalsEnabled: false }), '50', undefined, undefined],
  ['before the user is verified', wallets(), '50', { body: { data: { kycStatus: 2 } } }, undefined],
])('%s nothing can be withdrawn', async (_case, wallet, winnings, profile, isDisabled) => {
  await open('/account', {
    'GET /v1/wallet': wallet,
    'GET /v1/portfolio': dashboard(winnings),
    ...(profile && { 'GET /v1/me/profile': profile }),
  });
  expect(withdraw()?.props.accessibilityState?.disabled).toBe(isDisabled);
  // Only the unverified case brings its own profile, so that alone must show the verify button.
  expect(screen.queryByText('Verify Now') !== null).toBe(profile !== undefined);
});

test('two quick taps sign out once', async () => {
  const { app, requests } = await open('/more');
  const row = screen.getByText('Log out');
  // Both presses share one act, so the second meets the handler of the same render and the loading
  // flag can't have removed it yet.
  act(() => {
    fireEvent.press(row);
    fireEvent.press(row); // before the screen is drawn again
  });
  await settle(6000);
  expect(app.getPathname()).toBe('/phone');
  expect(requests.filter(({ route }) => route === 'POST /v1/auth/sign-out')).toHaveLength(1);
});
