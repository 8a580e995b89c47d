/*
 * Renders the pill with the real store and the balance hook against a fake server, and follows one
 * session from signed out to signed in and back. The steps build on each other: the 900 loaded
 * early on is what the failing rounds must still show and what signing out must remove.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';

import { useHeaderBalance } from '@/api/useWallet';
import { type FakeAnswer, NEVER, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import { WalletPill } from './WalletPill';

const Header = () => <WalletPill balance={useHeaderBalance()} />;
const openScreen = () =>
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <Header />
      </ThemeProvider>
    </StoreProviders>,
  );

/**
 * Takes a promise as well, so that a test can hold the wallet's answer back and release it later.
 */
const walletAnswers = (wallet: FakeAnswer | Promise<FakeAnswer>) =>
  serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/wallet': wallet,
  });
const signIn = () => act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
const leave = () => act(async () => store.dispatch(signOut()));
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a balance that is late or cannot be had is the last one or a dash, and never 0', async () => {
  await initI18n();
  store.dispatch(setAuthHydrating(false));
  // The promise below runs its callback at once and puts its resolver here, so the call further
  // down releases the waiting request.
  let answer = (_wallet: FakeAnswer) => {};
  walletAnswers(new Promise((resolve) => (answer = resolve)));
  openScreen();
  screen.getByText('0'); // signed out

  await signIn();
  await wait(5000);
  screen.getByText('—');
  answer({ body: { wallets: [{ walletType: 'deposited', balance: '900' }] } });
  await wait(50);
  screen.getByText('900');

  // Three ways to get no balance: no reply, no connection and a server error. Each round mounts
  // the screen anew and must still find 900.
  for (const unheard of [NEVER, OFFLINE, { status: 502 }]) {
    screen.unmount(); // no screen shows it for a while, and the cache forgets the wallet
    await wait(50);
    walletAnswers(unheard);
    openScreen();
    await wait(5000);
    screen.getByText('900');
  }

  await leave();
  screen.getByText('0');
  // The wallet route still gives the 502 of the last round and the user id is again 7, so a 900
  // here could only be left over from before signing out.
  await signIn();
  await wait(5000);
  screen.getByText('—'); // the next user never sees it
  await leave();
});
