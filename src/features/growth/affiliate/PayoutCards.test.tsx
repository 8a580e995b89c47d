/*
 * Runs the withdrawal card inside the app's providers against a fake server, and checks which
 * payout requests go out and what the user then reads. withdraw() does the whole path from signing
 * in to the press; each test varies only the user or the refusal.
 */
import { Stack } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, type FakeRequest, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { Providers } from '@/shell/Providers';

import { anAffiliate } from '../../../../sandbox/samples/people';
import { AffiliateWithdrawCard } from './PayoutCards';

/**
 * ₹9,000 in paise, well above the ₹500 that is asked for, so the card's own check for too high an
 * amount does not stop the request.
 */
const mine = anAffiliate({ availableWithdrawMinor: 900_000 });
const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
    </Providers>
  ),
  index: () => <AffiliateWithdrawCard mine={mine} />,
};
/**
 * These two serve both as keys for the fake answers and as the filter on what was requested.
 */
const NOTE = 'POST /v1/me/affiliate/withdrawals';
const PAY = 'POST /v1/pay/sessions';
const ME = { id: '7', phone: '+919876543210' };

/**
 * Two turns, because work that ends in the first can set off timers or requests that need another
 * one.
 */
const settle = async () => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(50));
};

/** Asks for ₹500, and tells what of it has reached the servers. */
async function withdraw(me: object, refusal: FakeAnswer) {
  const requests: FakeRequest[] = serve({
    'GET /v1/users/me': { body: me },
    'POST /v1/auth/sign-out': { body: {} },
    [NOTE]: { body: { data: { amountMinor: 50_000 } } },
    [PAY]: refusal,
  });
  // Done before the render, so that the card's first requests already find a session.
  await setTokens(tokens('a', 900_000));
  renderRouter(ROUTES, { initialUrl: '/' });
  await settle();
  fireEvent.changeText(screen.getByLabelText('Enter the amount'), '500');
  fireEvent.press(screen.getByRole('button', { name: 'Withdraw' }));
  await settle();
  // Other requests, such as the one for the user, are left out; the order of these two is kept.
  return requests.map(({ route }) => route).filter((route) => [NOTE, PAY].includes(route));
}

// The store outlives a test, so the session is ended here, after the screen is gone.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle();
});

test.each([
  ['withdrawal_needs_email', /^Verify your email to withdraw/],
  ['withdrawal_needs_phone', /^Verify your mobile number to withdraw/],
  ['withdrawals_disabled', 'Withdrawals are temporarily unavailable.'],
  ['affiliate_short', 'That amount is more than you can withdraw right now.'],
])('a payout refused as %s says what is in its way, and keeps the amount', async (code, text) => {
  // The refusal comes from the second request, so the withdrawal has been noted by then.
  expect(await withdraw(ME, { status: 409, body: { code, message: 'No' } })).toEqual([NOTE, PAY]);
  screen.getByText(text);
  expect(screen.getByLabelText('Enter the amount')).toHaveDisplayValue('500');
});

test.each([
  ['e-mail address', { ...ME, emailLinkRequired: true }, /^Verify your email to withdraw/],
  ['number', { id: '7' }, /^Verify your mobile number to withdraw/],
])('without the %s that it needs, a payout is not even noted', async (_what, me, text) => {
  // The 500 is never served: the empty list shows that the card stopped before either request.
  expect(await withdraw(me, { status: 500 })).toEqual([]);
  screen.getByText(text);
});
