/*
 * Checks that an event about the account brings new figures to a screen that is already open. Each
 * test sets the server's answers, opens a screen, changes the answers, and then applies an event
 * as the live channel would. The screens, store and providers are the real ones; only the server
 * is fake.
 */
import { Stack } from 'expo-router';
import { act, cleanup, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { ReferAndEarnScreen } from '@/features/growth/referral/ReferAndEarnScreen';
import { ProfileScreen } from '@/features/social/account/ProfileScreen';
import { applyUserEvent } from '@/realtime/userEvents';

import { aDashboard } from '../../sandbox/samples/money';
import { aReferralSummary } from '../../sandbox/samples/people';
import { Providers } from './Providers';

const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
    </Providers>
  ),
  profile: ProfileScreen,
  refer: ReferAndEarnScreen,
};

const settle = async () => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(300));
};
/**
 * Goes straight to the event handler, without a channel. The user id 7 is the one that the fake
 * server gives for the signed-in account.
 */
const happen = async (eventType: string, payload: object) => {
  act(
    () =>
      void applyUserEvent({ v: 1, seq: 1, ts: Date.now(), userId: 7, eventType, payload: { ...payload } }),
  );
  await settle();
};

const aWalletOf = (balance: string) => ({
  body: { wallets: [{ walletType: 'deposited', balance, buyingPower: balance }] },
});
const { earnings, ...dashboard } = aDashboard();
/**
 * Only the principal varies; the other figures stay those of the sample.
 */
const aPortfolioOf = (availablePrincipal: string) => {
  const cashFlow = { ...earnings?.cashFlow, availablePrincipal };
  return { body: { ...dashboard, earnings: { ...earnings, cashFlow } } };
};

/**
 * Read through functions at each request, so a new value counts from the next request on. They
 * outlive a test, so each test sets the ones it looks at before it opens a screen.
 */
let wallet: FakeAnswer;
let portfolio: FakeAnswer;
let referrals: FakeAnswer;

async function open(initialUrl: string) {
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/wallet': () => wallet,
    'GET /v1/portfolio': () => portfolio,
    'GET /v1/me/profile': { body: { data: { userNo: 'USR7' } } },
    'GET /v1/me/referrals': () => referrals,
  });
  await setTokens(tokens('a', 900_000));
  renderRouter(ROUTES, { initialUrl });
  await settle();
}

// The store is shared by the tests, so the session has to end here or the next test would start
// signed in. The screen is unmounted first and doesn't react to the sign-out.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle();
});

test('what a game has paid out is split into the stake and the winnings', async () => {
  wallet = aWalletOf('1000');
  portfolio = aPortfolioOf('1000');
  await open('/profile');
  expect(screen.getAllByText('₹1,000.00')).toHaveLength(2); // to spend, and all of it paid in

  wallet = aWalletOf('5000');
  portfolio = aPortfolioOf('3000');
  // 400,000 in minor units is ₹4,000, the rise from 1,000 to 5,000. Of that, 2,000 goes to the
  // principal, now 3,000, and the remaining 2,000 is winnings.
  await happen('CASINO_BET_SETTLED', { amountMinor: 400_000 });
  for (const amount of ['₹5,000.00', '₹3,000.00', '₹2,000.00']) {
    expect(screen.getByText(amount)).toBeOnTheScreen();
  }
});

test('a friend’s bonus stands where a toast sends the user to look for it', async () => {
  const [friend] = aReferralSummary().referrals;
  const summary = (earnedMinor: number, status: string) => ({
    body: { data: { ...aReferralSummary(), earnedMinor, referrals: [{ ...friend, status }] } },
  });
  referrals = summary(0, 'pending');
  await open('/refer');
  // Seen here first, because the checks for their absence below would also pass on a screen that
  // never showed them.
  expect(screen.getByText('₹0')).toBeOnTheScreen();
  expect(screen.getByText('Pending')).toBeOnTheScreen();

  referrals = summary(5000, 'credited');
  await happen('REFERRAL_BONUS_CREDIT', { amountMinor: 5000 });
  expect(screen.queryByText('₹0')).toBeNull();
  expect(screen.queryByText('Pending')).toBeNull();
});
