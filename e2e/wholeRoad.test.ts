/*
 * Follows one new user from the sign-in form to the first purchase and compares the sums on screen
 * with the servers' account to the paisa. The page does the signing in itself; the test then
 * fetches the same account from the servers by phone number. From there on the wallet, the
 * estimate and the invested sum are read as text, turned into paise and held against the account.
 */
import type { Locator, Page } from '@playwright/test';

import { sum } from '../sandbox/accounts';
import { lotShares } from '../sandbox/book';
import { expect, openApp, test } from './openApp';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** The amounts that the user reads there, in paise. */
async function amountsIn(shown: Locator) {
  const text = (await shown.textContent()) ?? '';
  return [...text.matchAll(/₹([\d,]+(?:\.\d+)?)/g)].map(([, amount]) =>
    Math.round(Number(amount!.replaceAll(',', '')) * 100),
  );
}

test('a new user signs in, buys, and finds every paisa where the servers have it', async ({ page, servers }, {
  repeatEachIndex,
}) => {
  // A repeated run gets another number, since the account must be new.
  const phone = String(9_877_777_770 + repeatEachIndex);
  await openApp(page);
  await page.getByLabel('Mobile number').fill(phone);
  await page.getByRole('checkbox').click();
  await button(page, 'Continue').click();
  await page.getByText('Verify your mobile number').waitFor();
  await page.getByLabel('Enter the code').fill(servers.sessions.codeFor(`+91${phone}`) ?? '');
  await button(page, 'Verify OTP').click();
  // The screen gives this field the focus a moment after it opens.
  await expect(page.getByLabel('Create a 4-digit PIN')).toBeFocused();
  await page.getByLabel('Create a 4-digit PIN').fill('4821');
  await page.getByLabel('Confirm your PIN').fill('4821');
  await button(page, 'Continue').click();

  const { account } = servers.signIn(`+91${phone}`);
  // Taken before the purchase, as the base for the sums at the end.
  const before = sum(account.available);
  const inWallet = () => amountsIn(page.getByTestId('wallet-pill'));
  await expect.poll(inWallet).toEqual([before]);

  await page.getByRole('button', { name: /^Yes/ }).first().click();
  await page.getByRole('radio', { name: 'Market', exact: true }).click();
  await button(page, '+₹100').click();
  const estimate = page.getByText(/shares at ₹/);
  // Reads the digits at the start and stops at the first other character, so the text must begin
  // with the number of shares.
  const shares = Number.parseInt((await estimate.textContent()) ?? '', 10);
  const [price] = await amountsIn(estimate);
  const [total] = await amountsIn(page.getByText('Total', { exact: true }).locator('..'));
  // Both are whole paise, so the product is exact and can be compared without tolerance.
  expect(total).toBe(shares * price!);
  await button(page, 'Trade').click();
  await page.getByText('Order placed (Yes).').waitFor();

  const lots = [...account.holdings.values()].flatMap((holding) => holding.lots);
  // One lot in all holdings, on the YES side and with the promised number of shares.
  expect(lots.map((lot) => [lot.side, lotShares(lot)])).toEqual([['yes', shares]]);
  const { cost } = lots[0]!;
  expect(cost).toBeLessThanOrEqual(total!); // better prices in the book are the user's gain
  expect(sum(account.available)).toBe(before - cost);
  // The page learns of the new balance a little later than the servers have it, hence the poll.
  await expect.poll(inWallet).toEqual([before - cost]);
  await expect.poll(() => amountsIn(page.getByText(/₹.* invested$/).first())).toEqual([cost]);
});
