/*
 * Moves affiliate earnings to the deposit balance, and starts a payout, over a line that drops,
 * delays or fails the answers. `openEarnings` notes the balance before the page opens and returns
 * a function that reads from the servers how much has left it since. Most tests then press,
 * disturb the line or the page, wait for the message and compare that sum with ₹100, which is
 * 10,000 paise. The restart test runs in each run, while the group below needs `BAD_LINE`.
 */
import type { Page } from '@playwright/test';

import { affiliateOf, balanceOf } from '../sandbox/invites';
import { REGULAR_PHONE } from '../sandbox/regular';
import type { Servers } from '../sandbox/servers';
import { type Loss, loseAnswers } from './loseAnswers';
import { hold } from './hold';
import { APP_URL, expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

/**
 * An affiliate takes earnings while the line loses answers, and taps again. Each wish moves its money once. `npm test`
 * tries the worst case, `npm run bad-line` all of them.
 */
test.beforeEach(({ allowed }) => void allowed.push(/Failed to load resource/));

/**
 * Used both for routing in the page, under `APP_URL`, and for sending straight to the servers,
 * under their own address.
 */
const ADDRESS = '/v1/me/affiliate/transfer-to-deposit';
const MOVED = '₹100 moved to your deposit balance. Bonus: ₹5';
const UNKNOWN = /^Network request failed/;

/**
 * The page has two fields with this placeholder. The first belongs to the move, and the last, used
 * in the payout test, to the withdrawal.
 */
const amount = (page: Page) => page.getByPlaceholder('Enter the amount').first();
const move = (page: Page) => page.getByRole('button', { name: 'Move to deposit', exact: true });

/** Gives what has been moved since, in paise, by the servers' books. */
async function openEarnings(page: Page, servers: Servers, address = '/profile/affiliate') {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  // Taken before the page opens. The difference grows as earnings leave: if 50,000 becomes 40,000,
  // 10,000 has been moved. The bonus isn't part of it.
  const before = balanceOf(servers.world, account).toDeposit;
  await openApp(page, address);
  return () => before - balanceOf(servers.world, account).toDeposit;
}

/**
 * The keys become the names of the tests. An empty entry leaves the kind of loss to the default of
 * `loseAnswers`.
 */
const LOSSES: Record<string, Loss> = {
  'cut off': {},
  'answered with 500': { status: 500 },
  'answered with 524': { status: 524 },
  'answered with 408': { status: 408 },
};

test('a restart of the app does not forget a move that is on its way', async ({ page, servers }) => {
  const moved = await openEarnings(page, servers);
  const arrivals: string[] = [];
  await page.route(APP_URL + ADDRESS, async (route) => {
    // Headers and body are read before the wait, because the page reloads during it. The request
    // is then sent from the test itself and doesn't depend on the page that made it.
    const { authorization = '' } = route.request().headers();
    const body = route.request().postData();
    arrivals.push('on its way');
    await new Promise((resolve) => setTimeout(resolve, 5000));
    const headers = { authorization, 'content-type': 'application/json' };
    const { status } = await fetch(servers.url + ADDRESS, { method: 'POST', headers, body }); // the page has gone
    arrivals.push(`answered with ${status}`);
  });
  await amount(page).fill('100');
  await move(page).click();
  // The reload must come after the request has left the page. Otherwise there might be no move on
  // its way to remember.
  await expect.poll(() => arrivals).toEqual(['on its way']);
  await page.reload();
  await page.clock.fastForward(2000);
  await expect(move(page)).toHaveAttribute('aria-busy', 'true');
  await amount(page).fill('100');
  // `force` skips Playwright's wait for a button that can be pressed, as this one is busy. It
  // stands for a user who taps anyway, and the tap must not send a second move.
  await move(page).click({ force: true });
  await page.getByText(MOVED).waitFor();
  await expect(amount(page)).toHaveValue('');
  await amount(page).fill('100');
  await expect(move(page)).toBeEnabled();
  // Each request that the page sends would add its own 'on its way', so two entries prove that
  // there was one request and one answer.
  expect(arrivals).toEqual(['on its way', 'answered with 200']);
  expect(moved()).toBe(10_000);
});

test.describe('the rest', () => {
  test.skip(!process.env.BAD_LINE);

  for (const [how, loss] of Object.entries(LOSSES)) {
    test(`earnings are moved once: ${how}`, async ({ page, servers }) => {
      const moved = await openEarnings(page, servers);
      const writes = await loseAnswers(page, servers, ADDRESS, loss);
      await amount(page).fill('100');
      await tapTwice(page, move(page));
      await page.getByText(MOVED).waitFor();
      await expect(amount(page)).toHaveValue('');
      expect(moved()).toBe(10_000);
      expect(writes).toHaveLength(1);
    });
  }

  test('answered after 8 s, with Back and the page opened again', async ({ page, servers }) => {
    const moved = await openEarnings(page, servers, '/profile');
    // Opened by a tap within the app, so that Back returns to the profile and the second opening
    // doesn't load the app anew.
    const open = () => page.getByRole('button', { name: /^Affiliate/ }).click();
    await open();
    await loseAnswers(page, servers, ADDRESS, { afterMs: 8000 });
    await amount(page).fill('100');
    await move(page).click();
    await page.waitForTimeout(1000);
    await page.goBack();
    await open();
    await expect(move(page)).toHaveAttribute('aria-busy', 'true');
    await amount(page).fill('100');
    await move(page).click({ force: true });
    await page.getByText(MOVED).waitFor();
    await expect(amount(page)).toHaveValue('');
    await amount(page).fill('100');
    await expect(move(page)).toBeEnabled();
    expect(moved()).toBe(10_000);
  });

  test('two tabs that are pressed while the line is slow move one amount', async ({ page, servers }) => {
    const moved = await openEarnings(page, servers);
    // A page of the same browser context shares its storage with the first, as two tabs of one
    // user do.
    const other = await page.context().newPage();
    await other.goto(APP_URL + '/profile/affiliate');
    const letGo: (() => void)[] = [];
    for (const tab of [page, other]) {
      // Each tab's request for the activity list is held back, which keeps both moves pending
      // until the test releases the answers together.
      letGo.push(await hold(tab, '**/v1/portfolio/activity*'));
      await amount(tab).fill('100');
    }
    // Pressed together, so that neither tab can finish before the other has begun. Afterwards both
    // fields are empty, yet only one amount has moved.
    await Promise.all([move(page).click(), move(other).click()]);
    await page.waitForTimeout(500); // until both wait for their turn
    for (const answer of letGo) answer();
    for (const tab of [page, other]) await expect(amount(tab)).toHaveValue('');
    expect(moved()).toBe(10_000);
  });

  test('what was not moved can be moved a minute later', async ({ page, servers }) => {
    const moved = await openEarnings(page, servers);
    // Only the first request is cut off, and it never reaches the servers. The 10,000 paise at the
    // end thus come from the second tap alone, a minute later by the page's clock.
    await page.route('**/transfer-to-deposit', (route) => route.abort(), { times: 1 });
    await amount(page).fill('100');
    await move(page).click();
    await page.getByText(UNKNOWN).waitFor();
    await expect(move(page)).toBeDisabled();
    await page.clock.fastForward(60_000);
    await expect(move(page)).toBeEnabled();
    await move(page).click();
    await page.getByText(MOVED).waitFor();
    expect(moved()).toBe(10_000);
  });

  test('a payout whose start had no answer can be had by the next tap', async ({ page, servers }) => {
    const account = await signedIn(page, servers, REGULAR_PHONE);
    await openApp(page, '/profile/affiliate');
    await loseAnswers(page, servers, '/v1/me/affiliate/withdrawals', { status: 500 });
    await page.getByPlaceholder('Enter the amount').last().fill('100');
    const withdraw = page.getByRole('button', { name: 'Withdraw', exact: true });
    await withdraw.click();
    await page.getByText(UNKNOWN).waitFor();
    await page.unroute(APP_URL + '/v1/me/affiliate/withdrawals');
    // Waiting for the new page starts before the tap, since the event could otherwise pass
    // unnoticed. It is awaited only afterwards.
    const pages = page.context().waitForEvent('page');
    await withdraw.click();
    await (await pages).getByRole('button').first().waitFor();
    // The servers started a payout at the first tap already. A total of 10,000 and not 20,000
    // shows that the second tap led to that same payout.
    expect(affiliateOf(account)).toMatchObject({ requested: 10_000, withdrawn: 0 });
  });
});
