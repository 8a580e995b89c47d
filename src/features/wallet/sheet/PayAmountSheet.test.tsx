/*
 * Drives the payment sheet with presses and typing against fake server answers, and checks both
 * what it shows and what it sends. Answers stand in one table by method and path, which the setup
 * refills before signing in; a test may replace an entry or hold it back and release it by hand.
 * Replies get through when a helper advances Jest's timers, so a step that waits for one has to
 * settle first.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { type FakeAnswer, type FakeRequest, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { walletApi } from '@/api/wallet';
import { userApi } from '@/core/requestCache';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import type { PayDirection } from '../pay/payAmount';
import { PayAmountSheet } from './PayAmountSheet';

// The frame and the kit's own input need a sheet around them.
jest.mock('@/ui/sheets/SheetFrame', () => ({
  // Draws the content and the footer but not the header, so the title and its close button cannot
  // be found in these tests.
  SheetFrame: ({ children, footer }: { children: ReactNode; footer: ReactNode }) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
jest.mock('@/ui/inputs/SheetTextInput', () => jest.requireActual('@/ui/inputs/SheetTextInput.web'));

const PAY = 'POST /v1/pay/sessions';
const WALLET = 'GET /v1/wallet';
const OFFERS = 'GET /v1/pay/coupons';
const ADDRESS = 'TQn9Y2khEsLJW1ChVWFMSMeRDow5KcbLSE';
const OFFER = { code: 'PLUS10', rewardKind: 'percent', percentBps: 1000 };

/**
 * Payment settings are laid over the defaults, so wallet({ withdrawalFeePercent: 10 }) still has
 * crypto switched on. The usage is taken as given, and is empty unless a test passes it.
 */
const wallet = (payments = {}, withdrawalUsage = {}) => ({
  body: {
    wallets: [{ walletType: 'deposited', balance: '5000.00' }],
    payments: { withdrawalFeePercent: 2, cryptoDepositsEnabled: true, ...payments },
    withdrawalUsage,
  },
});

let answers: Record<string, FakeAnswer | Promise<FakeAnswer>>;
let requests: FakeRequest[];
const show = jest.fn();
/**
 * Lets promise callbacks run as the timers advance, all inside act, so that what a reply changes
 * is rendered before the next line looks.
 */
const settle = (ms = 10) => act(async () => jest.advanceTimersByTimeAsync(ms));
/**
 * Puts a pending promise in the table and returns the function that resolves it. Call it before
 * the request is made, or the request gets the old answer. The executor runs at once, so the empty
 * function is replaced before anyone can call it.
 */
const later = (route: string) => {
  let answer = (_answer: FakeAnswer) => {};
  answers[route] = new Promise((resolve) => (answer = resolve));
  return async (reply: FakeAnswer) => {
    answer(reply);
    await settle();
  };
};
/**
 * Comparing this whole list also checks how many payment requests went out, and in which order.
 */
const sent = () => requests.filter(({ route }) => route === PAY).map(({ body }) => body);
const button = (name: string | RegExp) => screen.getByRole('button', { name });
/**
 * The lookup throws unless exactly one button has the name, so a press also proves that the button
 * is there.
 */
const press = (name: string | RegExp) => fireEvent.press(button(name));

async function open(direction: PayDirection) {
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
          <ToastContext value={{ show, showWithAction: jest.fn() }}>
            <PayAmountSheet direction={direction} onClose={() => {}} />
          </ToastContext>
        </SafeAreaInsetsContext>
      </ThemeProvider>
    </StoreProviders>,
  );
  // Replies that are not held back reach the sheet here, before the test looks at it.
  await settle();
}

beforeAll(() => initI18n('en'));
beforeEach(async () => {
  const earnings = { cashFlow: { availableWinnings: '5000.00' } };
  answers = {
    [WALLET]: wallet(),
    [OFFERS]: { body: { coupons: [OFFER] } },
    'GET /v1/portfolio': { body: { earnings } },
    'GET /v1/users/me': { body: { id: '7', email: 'a@b.in', phone: '+919876543210' } },
    'POST /v1/auth/sign-out': {},
  };
  // Reads the table at the moment of lookup, so an answer that a test sets after this setup is
  // found too.
  requests = serve(new Proxy({}, { get: (_none, route: string) => answers[route] }));
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  // The store is shared by the tests. The sheet is unmounted first, so it cannot react to the
  // sign-out, and the emptied request cache keeps one test's wallet from the next.
  cleanup();
  await act(async () => store.dispatch(signOut()));
  store.dispatch(userApi.util.resetApiState());
  jest.clearAllMocks();
});

test('an address mended while the withdrawal is on its way stays as it was sent, and goes to no bank', async () => {
  const answer = later(PAY);
  await open('payout');
  press('Crypto wallet');
  const address = () => screen.getByLabelText('USDT TRC20 address');
  fireEvent.changeText(address(), ADDRESS);
  press('Send to crypto wallet');
  await settle();
  fireEvent.changeText(address(), ADDRESS.replace('TQn', 'TXn'));
  press('Bank');
  // The address field is drawn only for crypto, so finding it also shows that the press on Bank
  // was ignored.
  expect(address()).toHaveDisplayValue(ADDRESS);
  await answer({ status: 400, body: { message: 'Not now' } });
  screen.getByText('Not now');
  // The same edit gets through now: the refusal has unlocked the fields.
  fireEvent.changeText(address(), ADDRESS.replace('TQn', 'TXn'));
  expect(address()).not.toHaveDisplayValue(ADDRESS);
  press('Bank');
  press('Withdraw ₹1,000');
  await settle();
  const toBank = { direction: 'payout', amount: '1000.00', source: 'opinion', returnUrl: expect.any(String) };
  // The second request carries neither provider nor address, although an address had been typed
  // before the switch to the bank.
  expect(sent()).toEqual([{ ...toBank, provider: 'cipherbc', cryptoAddress: ADDRESS }, toBank]);
});

test('₹5,000 pressed while a page for ₹500 is asked for changes neither amount nor coupon', async () => {
  const answer = later(PAY);
  await open('payin');
  press('Proceed to pay ₹500');
  press('₹5,000');
  press('Remove');
  // The name still says ₹500, so the press on ₹5,000 has not reached the amount.
  expect(button('Proceed to pay ₹500')).toBeBusy();
  expect(screen.getByLabelText('Apply discount coupon')).toHaveDisplayValue('PLUS10');
  await answer({ status: 400, body: { message: 'Not now' } });
  expect(sent()).toEqual([expect.objectContaining({ amount: '500.00', couponCode: 'PLUS10' })]);
});

test('nobody withdraws for a fee from before the sheet was opened', async () => {
  // A subscription outside the sheet fills the cache with the 2% fee, so the sheet opens with an
  // earlier answer at hand.
  const header = store.dispatch(walletApi.endpoints.getWallet.initiate());
  await settle();
  const fail = later(WALLET);
  await open('payout');
  screen.getByText('Withdrawal fee (2%)');
  // The cached fee may be shown, but the button waits until the sheet's own read has ended.
  expect(button('Withdraw ₹1,000')).toBeBusy();

  await fail({ status: 403, body: { message: 'Not now' } });
  screen.getByText('Not now');
  const answer = later(WALLET);
  press('Retry');
  expect(button('Withdraw ₹1,000')).toBeBusy();
  await answer(wallet({ withdrawalFeePercent: 10 }));
  screen.getByText('Withdrawal fee (10%)');
  expect(button('Withdraw ₹1,000')).toBeEnabled();
  header.unsubscribe();
});

test.each([
  ['another phone has used up the count', { countLeft: 0 }, '0 withdrawals left today'],
  ['more is wanted than is left', { countLeft: 1, amountLeftInr: 400 }, 'Left today: ₹400'],
  ['none is used up', { countLeft: 1, amountLeftInr: 4000 }, 'Too many attempts. Wait a minute.'],
])('of the limits of the day the one in the way is told: %s', async (_case, usage, text) => {
  answers[PAY] = { status: 429, body: { message: 'Slow down' } };
  await open('payout');
  // Set after the sheet has opened, so only a later read of the wallet can bring these figures.
  // The default ₹1,000 exceeds the ₹400 of the second case but not the ₹4,000 of the third, which
  // therefore gets the general message.
  answers[WALLET] = wallet({}, usage);
  press('Withdraw ₹1,000');
  await settle();
  expect(screen.getByRole('alert')).toHaveTextContent(text);
});

test('a deposit waits for its offers, but not long, and what comes late is not shown as sent', async () => {
  const offer = later(OFFERS);
  const answer = later(PAY);
  await open('payin');
  await settle(7500);
  expect(button('Proceed to pay ₹500')).toBeBusy();
  // Opening took 10 ms, so the button is busy at 7,510 ms and can be pressed at 8,010.
  await settle(500);
  press('Proceed to pay ₹500');
  await offer({ body: { coupons: [OFFER] } });
  // The request has already left without a code; filling the field now would show a coupon that
  // the deposit does not have.
  expect(screen.getByLabelText('Apply discount coupon')).toHaveDisplayValue('');
  await answer({ status: 400, body: { message: 'Not now' } });
  expect(sent()).toEqual([expect.not.objectContaining({ couponCode: 'PLUS10' })]);
});
