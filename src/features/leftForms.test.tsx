/** Forms whose answer comes after the user has left them. */
import { router, Stack } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, type FakeRequest, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { appPath } from '@/navigation/links';
import { Providers } from '@/shell/Providers';

import { anAffiliate } from '../../sandbox/samples/people';
import { AffiliateDepositCard, AffiliateWithdrawCard } from './growth/affiliate/PayoutCards';
import { ReferralClaimScreen } from './growth/referral/ReferralClaimScreen';
import { LinkedBankScreen } from './settings/LinkedBankScreen';
import { readInAppCheckoutUrl } from './wallet/pay/inAppCheckout';

/**
 * 900,000 minor units are available on both sides. The fake payout replies with 50,000 minor units
 * for a typed 500, so the amount that fillPayout enters stays well below the limit.
 */
const mine = anAffiliate({ availableDepositMinor: 900_000, availableWithdrawMinor: 900_000 });
/**
 * The forms stand in a real Stack under the app's own Providers, because what these tests look at
 * comes after a form is gone: a toast, a path, a checkout page.
 */
const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
    </Providers>
  ),
  '(tabs)/index': () => null,
  market: () => null,
  bank: LinkedBankScreen,
  code: ReferralClaimScreen,
  move: () => <AffiliateDepositCard mine={mine} />,
  withdraw: () => <AffiliateWithdrawCard mine={mine} />,
};

const BANK = 'PUT /v1/pay/bank';
const CLAIM = 'POST /v1/me/referrals/claim';
const MOVE = 'POST /v1/me/affiliate/transfer-to-deposit';
const WITHDRAW = 'POST /v1/me/affiliate/withdrawals';
const PAY = 'POST /v1/pay/sessions';

let requests: FakeRequest[];
/** Those that wait, by route. */
let answers: Record<string, (answer: FakeAnswer) => void>;
/**
 * Advances the fake clock twice, each time in an act of its own, so that what the first turn
 * renders or schedules gets a turn too. By default that makes 100 ms in all.
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};
/**
 * Lets a held request go. It throws when the route was not asked for, so a form that sent nothing
 * fails here and doesn't pass unnoticed.
 */
const answer = async (route: string, reply: FakeAnswer) => {
  answers[route]!(reply);
  await settle();
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

/**
 * Starts signed in on the market page and pushes the form on top. The five routes that write
 * answer with promises that stay open until `answer` resolves them.
 */
async function open(path: string) {
  // Emptied for each test, so a resolver left from the test before can't stand in for a request
  // that was not sent.
  answers = {};
  const later = ({ route }: FakeRequest) =>
    new Promise<FakeAnswer>((resolve) => {
      // Keyed by route alone: a second request to the same route would replace the resolver of the
      // first.
      answers[route] = resolve;
    });
  requests = serve({
    'GET /v1/users/me': { body: { id: '7', phone: '+919876543210' } },
    'POST /v1/auth/sign-out': { body: {} },
    'GET /v1/pay/bank': { body: { linked: false } },
    'GET /v1/portfolio/activity': { body: { items: [] } },
    ...Object.fromEntries([BANK, CLAIM, MOVE, WITHDRAW, PAY].map((route) => [route, later])),
  });
  // The tokens are stored before the first render, so the form's screens mount with a session
  // already there.
  await setTokens(tokens('a', 900_000));
  const app = renderRouter(ROUTES, { initialUrl: '/market' });
  await settle();
  act(() => router.push(appPath(path)));
  await settle();
  return app;
}
/**
 * Replaces the form's route and doesn't push over it. A pushed page would leave the form mounted
 * beneath, and that is another case than the one tested here.
 */
async function leave() {
  act(() => router.replace(appPath('/market')));
  await settle();
}

afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle();
});

const fillBank = () => {
  type('Account holder name', 'Asha Rao');
  type('IFSC', 'HDFC0001234');
  type('Account number', '123456789012');
  press('Save bank');
};
const fillPayout = (button: string) => {
  type('Enter the amount', '500');
  press(button);
};

// The form is gone when the refusal comes, so the message alone would not say what failed. The
// toast must read, for example, "Linked bank: No such account."
test.each([
  ['a bank account', '/bank', fillBank, BANK, 'No such account.', 'Linked bank'],
  ['a move of earnings', '/move', () => fillPayout('Move to deposit'), MOVE, 'Not now.', 'Move to deposit'],
])('%s that is refused is told by a toast that names it', async (_what, path, send, route, message, form) => {
  await open(path);
  send();
  await settle();
  await leave();
  await answer(route, { status: 400, body: { message } });
  screen.getByText(`${form}: ${message}`);
});

test('who skips the question for a friend’s code is not led home by its answer', async () => {
  const app = await open('/code');
  type('Have a referral code?', 'ASHA');
  press('Apply');
  await settle();
  press('Skip');
  await settle();
  // The user has moved on from where Skip led. The claim then succeeds, which is the answer that
  // could still navigate.
  act(() => router.push(appPath('/market')));
  await settle();
  await answer(CLAIM, { body: { data: { program: 'user' } } });
  expect(app.getPathname()).toBe('/market');
});

// The payout takes two requests. In the first case the user leaves while the withdrawal waits, in
// the second the withdrawal is answered and the pay session waits.
test.each([
  ['noted', WITHDRAW],
  ['paid out', PAY],
])('a payout that was left while it was %s opens no page', async (_step, last) => {
  await open('/withdraw');
  fillPayout('Withdraw');
  await settle();
  if (last === PAY) await answer(WITHDRAW, { body: { data: { amountMinor: 50_000 } } });
  await leave();
  // The reply carries a checkout address in both cases, so the null below means that it was passed
  // over, not that there was none.
  await answer(last, {
    status: 201,
    body: { data: { amountMinor: 50_000 }, intentId: 'i-1', checkoutUrl: 'https://pay.example/1' },
  });
  expect(readInAppCheckoutUrl()).toBeNull();
  // Who leaves during the first request must not cause the second: 0 pay sessions are asked for
  // then, and 1 when the user left later.
  expect(requests.filter(({ route }) => route === PAY)).toHaveLength(last === PAY ? 1 : 0);
});
