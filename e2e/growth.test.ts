/*
 * Follows the ways in which users bring others and earn by it: joining by a link, moving and
 * withdrawing earnings, listing referred users, applying as an affiliate, and the announcement
 * that leads to inviting. Most tests press a button on the page, often twice, and compare the
 * sandbox's own records before and after. Several break the line or have requests refused through
 * routes. Those end by clearing the failed loads from `faults`, which they brought about on
 * purpose.
 */
import type { Page } from '@playwright/test';

import { affiliateOf, balanceOf } from '../sandbox/invites';
import { REGULAR_PHONE } from '../sandbox/regular';
import { APP_URL, expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/**
 * Empties and refills the same array, as a new one would leave the caller's list as it was. Faults
 * other than failed loads stay in it.
 */
const forgetBadAnswers = (faults: string[]) =>
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));

/**
 * Takes a new user from the number to the signed-in app. The number is typed without its country
 * code, while the one-time code is looked up under `+91` and the number. `codeFor` is called only
 * after "Continue" has been pressed, since no code need exist before that.
 */
async function signUp(page: Page, phone: string, codeFor: (destination: string) => string | null) {
  await page.getByLabel('Mobile number').fill(phone);
  await page.getByRole('checkbox').click();
  await button(page, 'Continue').click();
  await page.getByLabel('Enter the code').fill(codeFor(`+91${phone}`) ?? '');
  await button(page, 'Verify OTP').click();
  await page.getByLabel('Create a 4-digit PIN').fill('4821');
  await page.getByLabel('Confirm your PIN').fill('4821');
  await button(page, 'Continue').click();
  await button(page, 'Explore').waitFor();
}

// The two kinds differ in the link that is followed and in the field of the new account that has
// to point to its owner.
for (const kind of ['friend', 'affiliate'] as const) {
  test(`whoever comes by the link of a ${kind} joins by it, also after breaking off the sign-up`, async ({
    page,
    servers,
  }) => {
    const { account: owner } = servers.signIn(REGULAR_PHONE);
    const isFriend = kind === 'friend';
    await openApp(
      page,
      isFriend ? `/r/${owner.referralCode}` : `/register?affiliate=${affiliateOf(owner).code}`,
    );
    // The first visit ends at the form. The next address carries no code, so the sign-up can know
    // of the owner only by what was kept from the first.
    await page.getByLabel('Mobile number').waitFor();
    await openApp(page);
    if (isFriend) await button(page, 'OK').click(); // it is told that the code is kept
    await signUp(page, '9811111112', (destination) => servers.sessions.codeFor(destination));
    const { referredBy, affiliatedTo } = servers.signIn('+919811111112').account;
    expect(isFriend ? referredBy : affiliatedTo).toBe(owner);
  });
}

test('earnings are moved once, whatever becomes of the answer', async ({ page, servers, faults }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { toDeposit } = balanceOf(servers.world, account);
  await openApp(page, '/profile/affiliate');
  const amount = page.getByPlaceholder('Enter the amount').first();
  const move = button(page, 'Move to deposit');

  await amount.fill('100');
  let isLineDown = false;
  // The transfer does reach the servers and is carried out there; only its answer is thrown away.
  // To the page this looks the same as a transfer that never arrived.
  await page.route('**/v1/me/affiliate/transfer-to-deposit', async (route) => {
    isLineDown = true;
    // This request is sent by the test and not by the page, so it goes to the servers' own address
    // instead of the app's.
    await route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });
    await route.abort('connectionreset');
  });
  // From the transfer on, the activity fails as well, so the page can't find out there whether the
  // money was moved until the flag is cleared.
  await page.route('**/v1/portfolio/activity*', (route) =>
    isLineDown ? route.abort('internetdisconnected') : route.continue(),
  );
  await tapTwice(page, move);
  await expect(page.getByText(/^Network request failed/)).toBeVisible();
  await expect(move).toBeDisabled(); // as long as nobody can tell what became of it
  isLineDown = false;
  await page.getByText('₹100 moved to your deposit balance. Bonus: ₹5').waitFor();
  await expect(amount).toHaveValue('');
  // The servers count in hundredths of a rupee, so ₹100 is 10,000. A second transfer, by the
  // second tap or by a retry, would have taken 20,000.
  expect(balanceOf(servers.world, account).toDeposit).toBe(toDeposit - 10_000);
  // The second transfer runs over an unbroken line, to show that the page is fit for use again
  // after the lost answer.
  await page.unrouteAll();

  await amount.fill('200');
  await tapTwice(page, move);
  await page.getByText('₹200 moved to your deposit balance. Bonus: ₹10').waitFor();
  // Counted from the balance at the start: 10,000 for the first transfer and 20,000 for the
  // second.
  expect(balanceOf(servers.world, account).toDeposit).toBe(toDeposit - 30_000);
  forgetBadAnswers(faults);
});

test('earnings are paid out by the payment page', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { toWithdraw } = balanceOf(servers.world, account);
  await openApp(page, '/profile/affiliate');
  await page.getByPlaceholder('Enter the amount').last().fill('50');
  // The wait begins before the tap, or a window that opens quickly could be missed.
  const opened = page.waitForEvent('popup');
  await tapTwice(page, button(page, 'Withdraw'));
  const payment = await opened;
  await button(payment, 'Confirm withdrawal')
    .click()
    .catch(() => {}); // its window closes before the press is over
  await expect(page.getByPlaceholder('Enter the amount').last()).toHaveValue('');
  expect(balanceOf(servers.world, account).toWithdraw).toBe(toWithdraw - 5000);
});

test('all whom an affiliate brought can be listed, also when a page fails at first', async ({
  page,
  servers,
  faults,
}) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile/affiliate');
  await button(page, 'View all, Referred users').click();
  const sheet = page.getByRole('dialog', { name: 'Referred users (60)' });
  const joined = sheet.getByText(/^Joined/);
  await expect(joined).toHaveCount(50);
  let failures = 0;
  // The first three requests for the second page are refused and the fourth goes through.
  await page.route('**/referrals?*offset=50*', async (route) => {
    failures += 1;
    await (failures <= 3 ? route.fulfill({ status: 500, body: '{}' }) : route.continue());
  });
  await button(page, 'Load more').click();
  // A single press leads to all three refused requests, so the page tries again by itself before
  // it gives up. Pressing again sooner would mix the two rounds of attempts.
  await expect.poll(() => failures).toBe(3);
  await button(page, 'Load more').click();
  // The second press adds the last 10 to the 50 that were there, and with all 60 listed the button
  // goes away.
  await expect(joined).toHaveCount(60);
  await expect(button(page, 'Load more')).toHaveCount(0);
  forgetBadAnswers(faults);
});

test('an application is sent once, and its approval is celebrated until the servers know it was seen', async ({
  page,
  servers,
  faults,
}) => {
  const phone = '+919000000507';
  const account = await signedIn(page, servers, phone);
  await openApp(page, '/profile/affiliate');
  // Sent while still empty, the form has to bring its first complaint into view.
  await button(page, 'Apply').click();
  await expect(page.getByText('This field is required.').first()).toBeInViewport();
  const answers = {
    Name: 'Asha',
    Email: 'asha@example.in',
    Mobile: '+919000000507',
    State: 'Kerala',
    City: 'Kochi',
    'Community size': '1,000',
    'Community name': 'Kochi Cricket',
    'Community link': 'https://example.in/kochi',
  };
  // Without `exact`, "Name" would also find "Community name", as labels are otherwise matched by
  // part and without regard to case.
  for (const [field, answer] of Object.entries(answers)) {
    await page.getByLabel(field, { exact: true }).fill(answer);
  }
  await button(page, 'YouTube').click();
  await tapTwice(page, button(page, 'Apply'));
  await page.getByText('Your application is in review.').waitFor();
  // What was typed as "1,000" arrives as the number 1000.
  expect(affiliateOf(account).application).toMatchObject({ channel: 'youtube', communitySize: 1000 });

  // Just the first report that the celebration was seen is refused; the next one reaches the
  // servers.
  await page.route('**/celebration/seen', (route) => route.fulfill({ status: 500, body: '{}' }), {
    times: 1,
  });
  const body = JSON.stringify({ phone, status: 'approved' });
  const headers = { 'content-type': 'application/json' };
  // The approval is given from outside the page, which has to learn of it while it stands open.
  await fetch(`${servers.url}/_control/affiliate`, { method: 'POST', headers, body });
  const celebration = page.getByRole('dialog', { name: 'Affiliate request approved' });
  const refused = page.waitForResponse('**/celebration/seen');
  await button(page, 'Maybe Later').click();
  await refused;
  // The refused report leaves the dialog standing, so the user can press again, and that press is
  // the one the servers record.
  await expect(celebration).toBeInViewport();
  await button(page, 'Go to Affiliate Dashboard').click();
  await expect(celebration).toHaveCount(0);
  await expect.poll(() => affiliateOf(account).isCelebrated).toBe(true);
  await page.getByRole('heading', { name: 'Affiliate Dashboard' }).waitFor();
  forgetBadAnswers(faults);
});

test('an announcement comes once, over the home screen alone, and leaves with the user', async ({
  page,
  servers,
}) => {
  servers.switches.flags.set('popup', true);
  await signedIn(page, servers);
  const popup = page.getByRole('dialog', { name: /friend/i });
  await openApp(page, '/portfolio');
  // The app has to be drawn before the count of zero below means anything.
  await button(page, 'Explore').waitFor();
  await expect(popup).toHaveCount(0);
  await button(page, 'Explore').click();
  await popup.waitFor();
  await button(page, 'Invite').click();
  await page.waitForURL(`${APP_URL}/profile/refer`);
  await openApp(page);
  await button(page, 'Explore').waitFor();
  // There is no event to wait for when something should stay away, so the announcement is given a
  // second in which it could come.
  await page.waitForTimeout(1000);
  await expect(popup).toHaveCount(0);
});
