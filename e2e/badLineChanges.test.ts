/*
 * Plays changes to copying, codes, alerts, settings, saved searches, the username and stop losses
 * through the real page, then compares the screen with what the sandbox servers have stored. A
 * test signs an account in, opens a page and sets up `page.route` handlers that drop answers, hold
 * them back or block the lists from which the app could learn the outcome. A flag such as `isDown`
 * is read at each request, so flipping it mends the line in the middle of a test. Handlers must be
 * in place before the tap they are meant for. The servers' state is read directly in the test's
 * own process, never through the blocked page.
 */
import type { Page } from '@playwright/test';

import { affiliateOf, referralOf } from '../sandbox/invites';
import { copyLeaderOf, subscriptionsOf } from '../sandbox/people';
import { REGULAR_PHONE } from '../sandbox/regular';
import { preferencesOf } from '../sandbox/routes/me';
import { filtersOf } from '../sandbox/saved';
import type { Servers } from '../sandbox/servers';
import { loseAnswers } from './loseAnswers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

/**
 * Changes that are carried out while their answer is lost or late, each with the second tap of somebody who does not
 * know. One wish stays one change, and nobody is told that it failed. `npm run bad-line` plays them.
 */
test.skip(!process.env.BAD_LINE);

/**
 * `exact` matters for plain strings, where 'Save' must not also match 'Save changes'. Playwright
 * ignores it when the name is a regular expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * Also used to prove that no failure is shown, so a new wording of an error has to be added here.
 * Otherwise `toHaveCount(0)` would pass while that error stands on the screen.
 */
const failure = (page: Page) =>
  page.getByText(/Network request failed|Could not|Something went wrong|went wrong/);

// Lost answers make the browser log failed loads, which are expected here, while other faults stay
// in the list. The array is emptied and refilled in place, because assigning a new one to the
// parameter would change nothing for whoever else holds it.
test.afterEach(({ faults }) => {
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
});

/** A trader whom the user doesn't copy yet, with the sheet open in which copying begins. */
async function openCopying(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const trader = servers.world.accounts.find(({ username }) => username === 'arjun_k')!;
  await openApp(page, `/profile/${trader.userNo}`);
  await button(page, 'Copy').click();
  await button(page, 'Start copying').waitFor();
  // Read at the time of the call: undefined until the servers have a subscription to this trader,
  // and its terms from then on.
  return () => subscriptionsOf(account).get(trader);
}

test('copying begins: the answer is lost, and the list cannot be had for a while', async ({
  page,
  servers,
}) => {
  const terms = await openCopying(page, servers);
  let isDown = true;
  // Only reading the list fails. `fallback` passes other methods on to handlers registered earlier
  // or to the network, so the request that begins copying isn't stopped here.
  await page.route('**/v1/copy/subscriptions', (route) =>
    isDown && route.request().method() === 'GET' ? route.abort() : route.fallback(),
  );
  await loseAnswers(page, servers, '/v1/copy/subscriptions');
  const start = button(page, 'Start copying');
  await tapTwice(page, start);
  await expect(failure(page).first()).toBeVisible();
  // This third tap still meets a list that is down, which comes back only after the click. The app
  // has to arrive at 'Copying' from there, with one set of terms stored.
  await start.click();
  isDown = false;
  await expect(button(page, 'Copying')).toBeVisible();
  expect(terms()).toMatchObject({ mirrorBps: 100, maxNotionalMinor: 10_000 });
});

test('copying begins: the request arrives when nobody waits for its answer any longer', async ({
  page,
  servers,
}) => {
  const terms = await openCopying(page, servers);
  // The change reaches the servers 4 seconds late in real time, and the page never gets its
  // answer, since the route is neither fulfilled nor aborted. Meanwhile the page's own clock jumps
  // 30 seconds after about one real second, so its waiting is over some 3 seconds before the
  // request arrives.
  await page.route('**/v1/copy/subscriptions', async (route) => {
    if (route.request().method() === 'GET') return route.fallback();
    await page.waitForTimeout(4000);
    await route.fetch({ url: `${servers.url}/v1/copy/subscriptions` }).catch(() => {});
  });
  await button(page, 'Start copying').click();
  await page.waitForTimeout(1000);
  await page.clock.fastForward(30_000);
  await page.getByText('Copy settings saved').waitFor();
  await expect(button(page, 'Copying')).toBeVisible();
  expect(terms()).toMatchObject({ mirrorBps: 100 });
});

test('nobody’s terms are replaced by whoever could not see them', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const trader = servers.world.accounts.find(({ username }) => username === 'nisha_reads_pitches')!;
  // A copy, since a change made in place to the stored object would otherwise show on both sides
  // of the last comparison, which would then pass whatever happened.
  const stored = { ...subscriptionsOf(account).get(trader)! };
  let isDown = true;
  await page.route('**/v1/copy/subscriptions', (route) => (isDown ? route.abort() : route.fallback()));
  await openApp(page, `/profile/${trader.userNo}`);
  await button(page, 'Copy').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: 'Retry' }).waitFor();
  // While the existing terms can't be read, the sheet must not offer to start afresh, as that
  // would send default terms over the stored ones. After Retry it offers 'Save changes' and shows
  // the stored 2%.
  await expect(button(page, 'Start copying')).toHaveCount(0);
  isDown = false;
  await sheet.getByRole('button', { name: 'Retry' }).click();
  await button(page, 'Save changes').waitFor();
  await expect(button(page, '2%')).toHaveAttribute('aria-pressed', 'true');
  expect(subscriptionsOf(account).get(trader)).toEqual(stored);
});

test('what is saved although its answer was lost is told as saved', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  // The order matters: the message is awaited first, and only then is the absence of a failure
  // checked. The other way round, the check would pass at once, before the app had told anything.
  const isSaved = async (text: string | RegExp) => {
    await page.getByText(text).first().waitFor();
    await expect(failure(page)).toHaveCount(0);
  };

  await test.step('the own offer to be copied', async () => {
    await openApp(page, '/profile/copy');
    await loseAnswers(page, servers, '/v1/copy/leader');
    await field(page, 'Your fee on copier wins').fill('12.5');
    await tapTwice(page, button(page, 'Save'));
    await isSaved('Copy settings saved');
    // The fee is typed in percent and stored in basis points: 12.5 × 100 = 1250.
    expect(copyLeaderOf(account).commissionBps).toBe(1250);
  });
  await test.step('the referral code, which can be changed once', async () => {
    await openApp(page, '/profile/refer');
    // `writes` gathers the requests that change something, so its length tells a single write from
    // a repeated one even where the stored result would look the same.
    const writes = await loseAnswers(page, servers, '/v1/me/referrals');
    await button(page, 'Edit').click();
    await field(page, 'Your code').fill('ravi-plays');
    await button(page, 'Save').click();
    // The first Save only opens a dialog that asks again. The double tap goes to the Save inside
    // it, so the search is limited to the dialog.
    await tapTwice(page, page.getByRole('dialog').getByRole('button', { name: 'Save' }));
    await isSaved('Code updated');
    expect([account.referralCode, referralOf(account).hasChangedCode]).toEqual(['ravi-plays', true]);
    expect(writes).toHaveLength(1);
  });
  await test.step('the affiliate code, too', async () => {
    await openApp(page, '/profile/affiliate');
    await loseAnswers(page, servers, '/v1/me/affiliate/code');
    await button(page, /^(Edit|Change).*code/i).click();
    await field(page, 'Your code').fill('ravi-earns');
    await tapTwice(page, button(page, 'Save code'));
    await isSaved('Code updated');
    expect(affiliateOf(account).code).toBe('ravi-earns');
  });
  await test.step('a mail that confirms the address for alerts', async () => {
    await openApp(page, '/profile/settings');
    const writes = await loseAnswers(page, servers, '/v1/me/notification-channels/email/start');
    await button(page, 'Connect, Email').click();
    await field(page, 'Email (optional)').fill('ravi@example.com');
    await tapTwice(page, button(page, 'Send confirmation'));
    await isSaved('Check ravi@example.com.');
    // The stored state wouldn't show a second mail, so the writes are counted: two taps, one
    // request.
    expect(writes).toHaveLength(1);
  });
  await test.step('a private profile, and the language', async () => {
    await openApp(page, '/profile/settings');
    await loseAnswers(page, servers, '/v1/me/preferences');
    await page.getByRole('switch', { name: 'Private profile' }).click();
    await isSaved(/^Profile is private/);
    await expect(page.getByRole('switch', { name: 'Private profile' })).toBeChecked();
    await button(page, 'Hindi').click();
    await page.getByRole('button', { name: 'English' }).waitFor();
    // Polled, because the page may change its language before the servers have stored it. Both
    // values are checked together, so that saving the language can't quietly undo the private
    // profile.
    await expect.poll(() => preferencesOf(account)).toMatchObject({ profilePrivate: true, locale: 'hi' });
    await button(page, 'English').click();
    await isSaved('Language updated');
    expect(preferencesOf(account).locale).toBe('en');
  });
});

test('a search is saved once, although the list of those saved cannot be had for a while', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  // The account may have saved searches already, so the test counts from here.
  const before = filtersOf(account).length;
  await openApp(page, '/search');
  let isDown = true;
  await page.route('**/v1/me/market-filters', (route) =>
    isDown && route.request().method() === 'GET' ? route.abort() : route.fallback(),
  );
  const writes = await loseAnswers(page, servers, '/v1/me/market-filters');
  await page.getByPlaceholder('Search markets, events…').fill('rain');
  await button(page, 'Save search').click();
  await field(page, 'Filter name').fill('Rain');
  await tapTwice(page, button(page, 'Create'));
  await expect(failure(page).first()).toBeVisible();
  isDown = false;
  await button(page, 'Create').click();
  await page.getByText('Saved “Rain”').waitFor();
  // One more search in the servers' list and one write in total: the third tap, made once the list
  // could be read again, found the search there instead of sending another.
  expect([filtersOf(account).length, writes.length]).toEqual([before + 1, 1]);
});

test('a name that was taken is the user’s own, however often it is sent', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000301');
  await openApp(page, '/profile/edit');
  let isDown = true;
  await page.route('**/v1/me/profile', (route) =>
    isDown && route.request().method() === 'GET' ? route.abort() : route.fallback(),
  );
  await loseAnswers(page, servers, '/v1/me/profile');
  // The profile can be read while the page reloads, since the form needs it. It is blocked again
  // just before saving, so that the app can't look up whether the name went through, and opened
  // once more for the last tap.
  isDown = false;
  await page.reload();
  await page.clock.fastForward(2000);
  await field(page, 'Username').fill('new_ravi');
  isDown = true;
  const save = button(page, 'Save changes');
  await tapTwice(page, save);
  await expect(failure(page).first()).toBeVisible();
  isDown = false;
  await save.click(); // refused by now, since a name is taken for good
  await page.getByText('Profile updated').waitFor();
  expect(account.username).toBe('new_ravi');
});

test('a stop loss is taken back, set and changed, each once', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const market = servers.world.examples.manyOrders!;
  // Asks the servers' market anew at each call and counts armed stop losses only, so one that was
  // taken back drops out. An empty list means that nothing guards the position.
  const prices = () =>
    market.automations
      .filter((one) => one.account === account && one.kind === 'stop_loss' && one.status === 'armed')
      .map(({ price }) => price);
  await openApp(page, `/market/${market.marketNo}`);
  await page
    .getByRole('button', { name: /Total Invested/ })
    .first()
    .click();
  // The trailing `**` also covers longer addresses, such as the one that cancels a single
  // automation. Switching off, setting and changing the price therefore all lose their answers.
  await loseAnswers(page, servers, '/v1/trading/automations**');
  const stopLoss = page.getByRole('switch', { name: 'Stop Loss' });
  await expect(stopLoss).toBeChecked();
  await stopLoss.click();
  await expect(stopLoss).not.toBeChecked();
  expect(prices()).toEqual([]);
  await stopLoss.click();
  await tapTwice(page, button(page, 'Apply'));
  await expect(button(page, 'Apply')).toHaveCount(0);
  expect(prices()).toHaveLength(1);
  const price = field(page, 'Price ₹').last();
  await price.fill('0.5');
  // Leaving the field is what sends the new price, as there is no button to press. ₹0.5 is stored
  // as 50 paise.
  await price.blur();
  await expect.poll(prices).toEqual([50]);
  // A failure could still turn up late, and a check for its absence passes immediately, so a real
  // second goes by first.
  await page.waitForTimeout(1000);
  await expect(failure(page)).toHaveCount(0);
  await expect(price).toHaveValue('0.5');
});

test('a stop loss that sells before it could be switched off is not told as off', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const market = servers.world.examples.manyOrders!;
  const stopLoss = market.automations.find(
    (one) => one.account === account && one.kind === 'stop_loss' && one.status === 'armed',
  )!;
  await openApp(page, `/market/${market.marketNo}`);
  await page
    .getByRole('button', { name: /Total Invested/ })
    .first()
    .click();
  // Unlike a lost answer, this request never reaches the servers, so the stop loss stays in force
  // there while the user believes it was switched off.
  await page.route('**/v1/trading/automations/*/cancel', (route) => route.abort());
  await page.getByRole('switch', { name: 'Stop Loss' }).click();
  await page.clock.runFor(2000);
  // The test starts the sale by hand, and moving the servers' clock by a second completes it:
  // 'triggering' becomes 'triggered'. The user must then read of a failure, because the shares
  // were sold after all.
  stopLoss.status = 'triggering';
  servers.advance(1000);
  await expect(failure(page).first()).toBeVisible();
  expect(stopLoss.status).toBe('triggered');
});
