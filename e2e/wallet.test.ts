/*
 * Takes money into the wallet and out of it through the page, and compares wallet, notices and
 * history with the sandbox account. Most steps run through openAddMoney and pay, the second of
 * which also answers in the payment provider's window. Failures are made in two ways: by flags and
 * balances set on the servers, or by routes that answer in their place. The servers count in
 * paise, the page shows rupees. Signing in comes first, and flags or balances are set before the
 * screen that depends on them opens.
 */
import type { Page } from '@playwright/test';
import { withdraw } from '../sandbox/payments';
import { REGULAR_PHONE } from '../sandbox/regular';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * A pattern ignores the exact option and matches part of the name, which suits buttons whose name
 * goes on with a changing sum.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * The radio's name goes on after the code, so just its beginning is compared. The code becomes
 * part of a pattern unescaped and must therefore be plain letters and digits.
 */
const offer = (page: Page, code: string) => page.getByRole('radio', { name: new RegExp(`^${code}`) });

async function openAddMoney(page: Page) {
  await openApp(page);
  await button(page, /^Open wallet/).click();
  await page.getByRole('dialog', { name: 'Add money' }).waitFor();
}

/** Presses the sheet's last button and, in the window that it opens, one of the provider's. */
async function pay(page: Page, name: string, choice: RegExp) {
  // Listening starts before the click, since the window may open before the click returns. Only
  // one window is expected per call.
  const opened = page.waitForEvent('popup');
  await button(page, name).click();
  await (await opened).getByRole('button', { name: choice }).click();
}

test('money is added with a coupon; wallet, notices and history agree with the servers', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000605');
  await openAddMoney(page);
  await button(page, '₹1,000').click();
  await expect(field(page, 'Apply discount coupon')).toHaveValue('WELCOME400');
  await pay(page, 'Proceed to pay ₹1,000', /^Pay/);
  await page.getByText('Money added').waitFor();
  // The ₹1,000 from the start, ₹1,000 paid in and ₹400 from the coupon make 2,400. The bonus is
  // kept apart from deposits in the account.
  await button(page, 'Open wallet ₹2,400').waitFor();
  expect(account.available).toEqual({ deposited: 200_000, bonus: 40_000 });

  await button(page, /^Notifications/).click();
  await page.getByText('₹400.00 for your deposit.').waitFor();
  await page.getByText('₹1000.00 is in your wallet.').click();
  await button(page, /^Transaction history/).click();
  await page.getByText('+₹400', { exact: true }).waitFor();
  await expect(page.getByText('+₹1,000', { exact: true })).toHaveCount(2); // the account began with as much
});

test('a credit that comes 20 s late is awaited, also while nobody tells of it', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000606');
  servers.switches.flags.set('depositDelayMs', 20_000);
  // With the events off nothing tells the page of the credit, so it has to ask by itself until the
  // money is there.
  servers.switches.flags.set('userEvents', false);
  await openAddMoney(page);
  await pay(page, 'Proceed to pay ₹500', /^Pay/);
  await page.getByText('Waiting for confirmation.').waitFor();
  await button(page, 'Open wallet ₹1,000').waitFor();
  // There are two clocks. This one lets the servers book the credit; the page's clock is then run
  // for 15 s, firing its timers on the way, so that it asks again. Moving just one of them would
  // leave the page waiting.
  servers.advance(20_000);
  await page.clock.runFor(15_000);
  await page.getByText('Money added').waitFor();
  // 1,000 + 500 paid in + 200 on top.
  await button(page, 'Open wallet ₹1,700').waitFor();
});

test('a payment that cannot start keeps the form, and one that fails says so', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/ERR_FAILED/);
  const account = await signedIn(page, servers, '+919000000607');
  await openAddMoney(page);
  await field(page, 'Amount').fill('750');
  // Breaks off one request and then steps aside, so the second try below reaches the servers.
  await page.route(/pay\/sessions/, (route) => route.abort(), { times: 1 });
  await button(page, 'Proceed to pay ₹750').click();
  await page.getByText(/^Network request failed/).waitFor();
  await expect(field(page, 'Amount')).toHaveValue('750');

  await pay(page, 'Proceed to pay ₹750', /^Cancel/);
  await page.getByText('Payment not completed.').waitFor();
  // The provider's window must have closed itself, leaving the app's page alone.
  expect(page.context().pages()).toHaveLength(1);
  expect(account.available).toEqual({ deposited: 100_000, bonus: 0 });

  await button(page, 'Open wallet ₹1,000').click(); // at once, with the toast still there
  const proceed = button(page, 'Proceed to pay ₹500');
  // A trial click waits until the button is stable and can be hit but doesn't press it. Measured
  // earlier, the sheet might still be moving.
  await proceed.click({ trial: true }); // the sheet has come to rest
  const toast = (await page.getByTestId('toast').boundingBox())!;
  // The toast's lower edge may touch the button's upper edge but not cover it.
  expect(toast.y + toast.height).toBeLessThanOrEqual((await proceed.boundingBox())!.y);
});

test('a withdrawal goes out and is taken back', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000608');
  // Winnings are a part of the deposited sum, not an addition to it: the account holds ₹1,000, and
  // this marks all of it as won and so free to withdraw.
  account.winnings = 100_000;
  await openApp(page, '/profile');
  await button(page, 'Withdraw').click();
  await page.getByText('Available to withdraw').waitFor();
  await pay(page, 'Withdraw ₹1,000', /^Confirm/);
  await page.getByText('Withdrawal sent').waitFor();
  // To spend, paid in, won and given; the rest is on hold.
  await expect(page.getByText('₹0.00', { exact: true })).toHaveCount(4);
  expect(account).toMatchObject({ available: { deposited: 0 }, withdrawing: 100_000 });
  await button(page, 'Withdraw').click();
  // The label's parent holds the amount as well, so the two are checked together.
  await expect(page.getByText('Available to withdraw').locator('..')).toContainText('₹0.00');
  await page.keyboard.press('Escape');

  await button(page, /^Transaction history/).click();
  await page.getByRole('tab', { name: 'Withdraw' }).click();
  await button(page, 'Cancel').click();
  await page.getByText('Withdrawal cancelled').waitFor();
  await page.goBack();
  // Cancelling returns the money with its mark as winnings, so the same sum shows up twice again.
  await expect(page.getByText('₹1,000.00', { exact: true })).toHaveCount(2); // to spend, all of it won
  expect(account).toMatchObject({ available: { deposited: 100_000 }, withdrawing: 0 });
});

test('the wallet opens from the header; the amount is what was pasted, with the best offer for it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000601');
  await openAddMoney(page);
  const amount = field(page, 'Amount');
  // Pasted text may bring decimals, a currency sign, Indian grouping or Devanagari digits. The
  // sequence matters at its end: the last entry leaves ₹1,000 in the field, on which the offers
  // below are reckoned.
  for (const [pasted, kept] of [
    ['500.00', '500'],
    ['₹ 10,00,000', '1000000'],
    ['५००', '500'],
    ['1,000', '1000'],
  ] as const) {
    await amount.fill(pasted);
    await amount.blur();
    await expect(amount).toHaveValue(kept);
  }
  await button(page, 'Proceed to pay ₹1,000').waitFor();
  const code = field(page, 'Apply discount coupon');
  await expect(code).toHaveValue('WELCOME400');
  await page.getByText('₹1,400').waitFor();

  await offer(page, 'WELCOME400').click(); // once more takes it away
  await expect(code).toHaveValue('');
  await offer(page, 'DOUBLE').click();
  // This offer adds ₹200 to the ₹1,000, less than the ₹400 of the one before, which is why it
  // wasn't the one suggested.
  await page.getByText('₹1,200').waitFor();
  // The ₹9,000 are what is missing to the ₹10,000 this offer asks for; the press raises the amount
  // and takes the offer in one step.
  await button(page, /^Add ₹9,000 more/).click();
  await button(page, 'Proceed to pay ₹10,000').waitFor();
  await expect(code).toHaveValue('BIGTICKET');
  // Falling below the minimum doesn't silently drop the chosen coupon: the form says why it no
  // longer holds, and its offer is locked.
  await button(page, '₹500').click();
  await page.getByText('Coupon only valid for amount ₹10,000 or more').waitFor();
  await expect(offer(page, 'BIGTICKET')).toBeDisabled();
});

test('a coupon found by its code is applied, but not once the user has dropped it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000602');
  await openAddMoney(page);
  const code = field(page, 'Apply discount coupon');
  // Small letters are accepted and find the offer in capitals. The form stands at ₹500, so ₹75
  // more makes 575.
  await code.fill('friends75');
  await button(page, 'Apply').click();
  await offer(page, 'FRIENDS75').waitFor();
  await page.getByText('₹575').waitFor();
  await button(page, 'Remove').click();

  // Keeps the lookup's answer back until the returned function is called, so that the text can
  // change while the question is still out.
  const answer = await hold(page, /coupons\/lookup/);
  await code.fill('FRIENDS75');
  await button(page, 'Apply').click();
  await code.fill('FRIENDS');
  // The listener has to stand before the answer is let go, or it could miss it.
  const late = page.waitForResponse(/coupons\/lookup/);
  answer();
  await (await late).finished();
  // Nothing on screen shows that an answer was ignored, so the page gets time in which it could
  // wrongly apply it.
  await page.waitForTimeout(300);
  await expect(code).toHaveValue('FRIENDS');
  await expect(offer(page, 'FRIENDS75')).toHaveCount(0);
  await button(page, 'Apply').waitFor();
});

test('two taps ask for one payment, and the form stays when it is refused', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 4/);
  await signedIn(page, servers, '+919000000603');
  const sent: unknown[] = [];
  // Taken one by one, a refusal for each request that arrives; a request too many would shift the
  // later messages.
  const refusals = [
    { status: 400, json: { message: 'This coupon is no longer available.' } },
    { status: 409, json: { code: 'deposits_disabled', message: 'Closed' } },
    { status: 429, json: { message: 'Slow down' } },
  ];
  await page.route(/pay\/sessions/, async (route) => {
    sent.push(route.request().postDataJSON());
    // Keeps the first request open while the second tap falls.
    await new Promise((resolve) => setTimeout(resolve, 300));
    await route.fulfill(refusals.shift());
  });
  await openAddMoney(page);
  await button(page, '₹1,000').click();
  await expect(field(page, 'Apply discount coupon')).toHaveValue('WELCOME400');

  // Takes the place of the file's helper of the same name inside this test.
  const pay = button(page, 'Proceed to pay ₹1,000');
  // Both clicks happen in one call inside the page. Playwright's own click would first wait for
  // the button to be enabled and so might never hit the moment in question.
  await pay.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await page.getByText('That offer is no longer available').waitFor();
  expect(sent).toMatchObject([{ direction: 'payin', amount: '1000.00', couponCode: 'WELCOME400' }]);
  await expect(offer(page, 'WELCOME400')).toHaveCount(0);
  // With the refused coupon gone the form moves on to the next offer by itself, and the following
  // request must carry that one.
  await expect(field(page, 'Apply discount coupon')).toHaveValue('DOUBLE');

  await pay.click();
  await page.getByText('Deposits are temporarily unavailable.').waitFor();
  expect(sent[1]).toMatchObject({ couponCode: 'DOUBLE' });
  await pay.click();
  await page.getByText('Too many attempts. Wait a minute.').waitFor();
  await field(page, 'Amount').fill('');
  await button(page, 'Proceed to pay ₹0').click();
  await page.getByText('Enter an amount.').waitFor();
  // The empty amount is stopped in the form: still the three requests from before.
  expect(sent).toHaveLength(3);
});

test('a withdrawal is checked before it is asked for', async ({ page, servers, allowed }) => {
  allowed.push(/status of 409/);
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile');
  await button(page, 'Withdraw').click();
  const amount = field(page, 'Amount');
  await amount.fill('999');
  await page.getByText('Minimum withdrawal is ₹1,000').waitFor();
  await expect(button(page, 'Withdraw ₹999')).toBeDisabled();

  await amount.fill('1000.509');
  // The third decimal doesn't count: 1000.50 less two percent, which is 20.01, leaves 980.49.
  await page.getByText('₹980.49', { exact: true }).waitFor(); // what is left of it
  await button(page, '₹25,000').click();
  await button(page, 'Crypto wallet').click();
  const send = button(page, 'Send to crypto wallet');
  await send.click();
  await page.getByText(/^Enter a TRC20 address/).waitFor();
  // The spaces around the address must not matter. With it accepted, the next obstacle shows: the
  // balance is too small for ₹25,000.
  await field(page, 'USDT TRC20 address').fill(' TWRX2Bx1hbzDwyHPHkSDZwUaz5EoGnwFmn ');
  await send.click();
  await page.getByText("You don't have sufficient balance to withdraw").waitFor();

  // Set this late so that the steps above still meet the servers' own answers.
  await page.route(/pay\/sessions/, (route) =>
    route.fulfill({ status: 409, json: { code: 'withdrawal_needs_email' } }),
  );
  await button(page, 'Bank').click();
  await button(page, '₹1,000').click();
  await button(page, 'Withdraw ₹1,000').click();
  const prompt = page.getByText(/^Verify your email to withdraw/);
  await prompt.waitFor();
  // Escape may close the prompt alone; the withdrawal sheet under it has to stay.
  await page.keyboard.press('Escape');
  await expect(prompt).toHaveCount(0);
  await expect(page.getByRole('dialog', { name: 'Withdraw' })).toBeVisible();
});

test('who has withdrawn as often as the day allows is not told to wait a minute', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 429/);
  const account = await signedIn(page, servers, '+919000000609');
  Object.assign(account, { available: { deposited: 500_000, bonus: 0 }, winnings: 500_000 });
  // Uses up the day's three withdrawals on the servers directly. Of the ₹5,000 there are ₹2,000
  // left, so the next one can't fail for want of money.
  for (let i = 0; i < 3; i += 1) withdraw(servers.world, account, 100_000);
  await openApp(page, '/profile');
  await button(page, 'Withdraw').click();
  const send = button(page, 'Withdraw ₹1,000');
  await send.click();
  // The refusal has status 429, for which a deposit says to wait a minute. That advice would be
  // wrong here, so the reason must come from more than the status.
  await expect(page.getByRole('alert')).toHaveText('0 withdrawals left today');
  await expect(send).toBeEnabled();
});
