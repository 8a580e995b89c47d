/*
 * Checks profiles and the follow relation from two sides: what the app shows, and the sets and
 * preferences the sandbox keeps for the same people. Following is changed in a list and then on
 * the person's page, and each place must show what was done in the other. The remaining tests open
 * profiles by address and watch one over a loss of the network.
 */
import { circleOf } from '../sandbox/people';
import { REGULAR_PHONE } from '../sandbox/regular';
import { preferencesOf } from '../sandbox/routes/me';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('whom one follows in a list is followed on their page, and the other way round', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  // The test needs a follower whom the user does not follow yet, since it looks for a button that
  // says "Follow".
  const fan = [...circleOf(account).followers].at(-1)!;
  const { following } = circleOf(account);

  await openApp(page, `/profile/${account.userNo}`);
  await page.getByRole('button', { name: 'Edit profile' }).waitFor();
  await page.getByRole('button', { name: `${circleOf(account).followers.size} Followers` }).click();
  await page.getByRole('button', { name: `Follow ${fan.username}`, exact: true }).click();
  await page.getByRole('button', { name: `Following ${fan.username}`, exact: true }).waitFor();
  // Polled because the button may change before the sandbox has taken the request in.
  await expect.poll(() => following.has(fan)).toBe(true);

  await page.getByRole('button', { name: fan.username!, exact: true }).click();
  await page.waitForURL(`**/profile/${fan.userNo}`);
  // On the person's own page the button carries no name, and pressing it ends the following.
  await page.getByRole('button', { name: 'Following', exact: true }).click();
  await page.getByRole('button', { name: 'Follow', exact: true }).waitFor();
  await expect.poll(() => following.has(fan)).toBe(false);
  await page.getByRole('button', { name: 'Go back' }).last().click();
  // The list was left with "Following" on this row, so it must have taken over the change made on
  // the page.
  await page.getByRole('button', { name: `Follow ${fan.username}`, exact: true }).waitFor();
});

test('a link opens a profile only where there is one to see', async ({ page, servers, allowed }) => {
  allowed.push(/status of 403/);
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const [open, hidden] = [...circleOf(account).followers];
  preferencesOf(hidden!).profilePrivate = true;

  await openApp(page, `/profile/u/${open!.username}`);
  await page.getByRole('heading', { name: open!.username! }).waitFor();
  // A private profile has to be closed by both of its addresses, the number and the username.
  for (const address of [hidden!.userNo, `u/${hidden!.username}`]) {
    await openApp(page, `/profile/${address}`);
    await page.getByText('This trader has chosen to keep their profile private.').waitFor();
    // The name must not show even when it was part of the address.
    await expect(page.getByText(hidden!.username!)).toHaveCount(0);
  }
  for (const address of ['no-such-page', 'no-such-page/followers']) {
    await openApp(page, `/profile/${address}`);
    await page.getByText("This screen doesn't exist.").waitFor();
  }
});

test('a profile stays where it is when newly closed positions come in', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/ERR_INTERNET_DISCONNECTED/);
  const account = await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, `/profile/${account.userNo}`);
  const positions = page.getByText(/^Invested ₹/);
  await positions.first().waitFor();
  const before = await positions.allTextContents();
  await page.context().setOffline(true);
  // Waits until the app has noticed the loss, so that coming back online is a change for it.
  await page.getByText(/^We can't reach our network/).waitFor();
  // The sandbox moves on while the page is cut off, so the newly closed positions reach it after
  // the connection is back.
  servers.advance(600_000);
  await page.context().setOffline(false);
  await expect.poll(() => positions.allTextContents()).not.toEqual(before);
  // The button was there before the new rows; if they had pushed the page along, it would be out
  // of view.
  await expect(page.getByRole('button', { name: 'Edit profile' })).toBeInViewport();
});
