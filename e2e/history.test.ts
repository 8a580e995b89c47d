/*
 * Checks the history of the wallet against the servers: a withdrawal that is cancelled, one whose
 * cancellation gets no answer, and an old debit behind many newer credits. The first two start
 * from `withdrawingAll`, which leaves the page on the "Withdraw" tab with one withdrawal pending.
 * Amounts on the servers are in hundredths of a rupee, so 100,000 there is ₹1,000 on the page.
 */
import type { Page } from '@playwright/test';

import { withdraw } from '../sandbox/payments';
import { movementsOf } from '../sandbox/saved';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** The user has asked for all of the ₹1,000 there was, and looks at it in the history. */
async function withdrawingAll(page: Page, servers: Servers, phone: string) {
  const account = await signedIn(page, servers, phone);
  // Set before the withdrawal, which takes the whole of it and so leaves the full ₹1,000 on hold.
  account.winnings = 100_000;
  withdraw(servers.world, account, 100_000);
  await openApp(page, '/transactions');
  await page.getByText('On hold ₹1,000').waitFor();
  await page.getByText('−₹1,000').waitFor();
  await page.getByRole('tab', { name: 'Withdraw' }).click();
  return account;
}

const cancel = (page: Page) => page.getByRole('button', { name: 'Cancel' });

test('a withdrawal is taken back, and balance, history and servers agree', async ({ page, servers }) => {
  const account = await withdrawingAll(page, servers, '+919000000501');
  await cancel(page).click();
  await page.getByText('Withdrawal cancelled').waitFor();
  await expect(cancel(page)).toHaveCount(0);
  // The arrows move from tab to tab and Space chooses the one reached, so this also covers working
  // the tabs by keyboard.
  await page.getByRole('tab', { name: 'Withdraw' }).press('ArrowLeft');
  for (const key of ['ArrowLeft', 'Space']) await page.keyboard.press(key); // on to the account
  await page.getByText('On hold ₹0').waitFor();
  await page.getByText('Refund').waitFor();
  await expect(page.getByText('₹1,000', { exact: true })).toHaveCount(2); // the balance, and the one line without a sign
  await expect(page.getByText('−₹1,000')).toHaveCount(0);
  expect(account.available.deposited).toBe(100_000);
  // The array must match in length too: the cancelled withdrawal is the one movement there is,
  // with no second one for the refund.
  expect(movementsOf(account)).toMatchObject([{ status: 'cancelled' }]);
});

test('a cancellation whose answer was lost is told as what it became', async ({ page, servers, allowed }) => {
  allowed.push(/ERR_FAILED/);
  const account = await withdrawingAll(page, servers, '+919000000502');
  await page.route(
    '**/v1/pay/withdrawals/*/cancel',
    async (route) => {
      // The servers carry out the cancellation before the page's request is broken off, so the
      // page sees a failure where there was a success. Only the port is changed, to reach the
      // servers directly.
      await route.fetch({ url: route.request().url().replace(/:\d+/, `:${servers.port}`) });
      await route.abort();
    },
    { times: 1 },
  );
  await cancel(page).click();
  await page.getByText('Withdrawal cancelled').waitFor();
  await expect(cancel(page)).toHaveCount(0);
  expect(account.available.deposited).toBe(100_000);
});

test('what went out long ago is found behind a page of money that came in', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000503');
  const { accounts } = servers.world;
  const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
  // The debit is made first, so it is the oldest line, and the 25 deposits after it fill the first
  // page.
  accounts.debit(account, 1234, { ...line, category: 'wallet_adjustment', txType: 'ADJUSTMENT' });
  for (let i = 0; i < 25; i += 1) accounts.credit(account, 100, line);
  await openApp(page, '/transactions');
  await page.getByRole('tab', { name: 'Debit' }).click();
  // The first page holds no debit, so the tab looks empty although more can be loaded. The button
  // has to stay, or the ₹12.34 could not be reached.
  await page.getByText(/^No wallet movements yet/).waitFor();
  await page.getByRole('button', { name: 'Load more' }).click();
  await page.getByText('−₹12.34').waitFor();
  await expect(page.getByRole('button', { name: 'Load more' })).toHaveCount(0);
});
