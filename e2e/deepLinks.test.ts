/*
 * Opens the app at many addresses and checks which screen comes up, where Back leads, and what of
 * the address reaches the page. Several tests start signed out: they prepare an account in the
 * sandbox, open a link, pass the sign-in with `enterCode`, and expect the link to have been kept
 * meanwhile. Others hand over made-up names, codes or pages and expect none of them to be shown or
 * followed.
 */
import type { Page } from '@playwright/test';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * Leaves out the query, so `/?tab=hot` counts as `/`.
 */
const path = (page: Page) => new URL(page.url()).pathname;

async function enterCode(page: Page, phone: string, codeFor: (destination: string) => string | null) {
  await page.getByLabel('Mobile number').fill(phone);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText('Verify your mobile number').waitFor();
  // The code is looked up only now, after the verification screen has appeared, and under the
  // number with its country prefix.
  await page.getByLabel('Enter the code').fill(codeFor(`+91${phone}`) ?? '');
  await page.getByRole('button', { name: 'Verify OTP' }).click();
}

test('a link opens its screen, and the way back from it leads home', async ({ page, servers }) => {
  await signedIn(page, servers);
  await openApp(page, '/profile/notifications');
  await page.getByText("You're all caught up").waitFor();
  // The link was the first page opened, so there is no earlier screen of the app to return to, and
  // home has to take its place.
  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
  expect(path(page)).toBe('/');
});

test("the browser's Back leads to the page of the link, also from a page that was loaded again", async ({
  page,
  servers,
}) => {
  await signedIn(page, servers);
  await page.goto('/topic/cricket'); // in real time, so that the app starts in the steps that users see
  // Screens left behind can stay in the document while hidden, so only visible elements count.
  const shown = page.getByRole('main').locator(':visible');
  const topic = page.getByRole('heading', { name: 'Cricket', exact: true });
  const market = shown.and(page.getByRole('button', { name: 'Save market' }));
  // The second round reloads the market page, which wipes whatever the app remembered in memory.
  // Back must then work from the browser's history alone.
  for (const isLoadedAgain of [false, true]) {
    await topic.waitFor();
    await shown
      .getByText(/^Will .*\?$/)
      .first()
      .click();
    await page.waitForURL('**/market/*');
    if (isLoadedAgain) await page.reload();
    await market.waitFor();
    await page.goBack();
    await topic.waitFor();
    expect(path(page)).toBe('/topic/cricket');
  }
  await page.goForward();
  await market.waitFor();
  expect(path(page)).toMatch(/^\/market\//);
});

test('the tabs never lead out of the app, whatever the browser showed before it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers);
  await page.goto('/terms'); // stands for another site: the app starts anew after it
  await openApp(page, '/portfolio');
  await page.getByRole('button', { name: 'Notifications' }).click();
  await page.getByText("You're all caught up").waitFor();
  await page.goBack();
  await page.getByRole('tab', { name: 'Closed' }).waitFor();
  await page.getByRole('button', { name: 'Explore' }).click();
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
  expect(path(page)).toBe('/');
  // Back from home has to reach the portfolio, and not the page that stood before the app.
  await page.goBack();
  await expect.poll(() => path(page)).toBe('/portfolio');
});

test('a link waits for the sign-in and for the PIN', async ({ page, servers }) => {
  const phone = '9877777777';
  servers.signIn(`+91${phone}`); // a known user who has never set a PIN
  await page.route('**/v1/me/referrals', (route) => route.fulfill({ json: { data: {} } }));
  await openApp(page, '/leaderboard');
  await enterCode(page, phone, (destination) => servers.sessions.codeFor(destination));

  // The screen gives this field the focus a moment after it opens.
  await expect(page.getByLabel('Create a 4-digit PIN')).toBeFocused();
  await page.getByLabel('Create a 4-digit PIN').fill('4821');
  await page.getByLabel('Confirm your PIN').fill('4821');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.getByRole('button', { name: 'Ranks' })).toHaveAttribute('aria-current', 'true');
  expect(path(page)).toBe('/leaderboard');

  // A reload starts again on the link. Pressing another tab must still lead away from it.
  await page.reload();
  await page.clock.fastForward(2000);
  await page.getByRole('button', { name: 'Explore' }).click();
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
});

// Each address is also the path expected after the sign-in, and the text proves that its screen
// was drawn.
for (const [what, address, shown] of [
  ['the inbox', '/profile/notifications', "You're all caught up"],
  ["somebody's profile", '/profile/u/nisha_reads_pitches', 'nisha_reads_pitches'],
  ["the field for a friend's code", '/referral-claim', 'Enter a referral code'],
] as const) {
  test(`a link to ${what} waits for the sign-in, too`, async ({ page, servers }) => {
    const phone = '9855555555';
    // With a PIN set beforehand, the step that creates one does not come between the code and the
    // screen.
    servers.sessions.setPin(servers.signIn(`+91${phone}`).account, '4821');
    await openApp(page, address);
    await enterCode(page, phone, (destination) => servers.sessions.codeFor(destination));
    await page.getByText(shown).first().waitFor();
    expect(path(page)).toBe(address);
  });
}

// Decoded, the first address becomes `//evil.example/login`, which a browser reads as another
// host. The second one needs two rounds of decoding for the same result: `%252F`, then `%2F`, then
// `/`.
for (const address of ['/%2Fevil.example%2Flogin', '/%252Fevil.example%252Flogin']) {
  test(`${address} leads to no other site after the sign-in`, async ({ page, servers }) => {
    const phone = '9844444444';
    servers.sessions.setPin(servers.signIn(`+91${phone}`).account, '4821');
    await openApp(page, address);
    await enterCode(page, phone, (destination) => servers.sessions.codeFor(destination));
    await page.getByText("This screen doesn't exist.").waitFor();
    // A single slash is left, so the address stays a path within the app.
    expect(path(page)).toBe('/evil.example/login');
  });
}

test('the code of an invite link says nothing in the name of the app', async ({ page }) => {
  // One text has spaces and the other only letters, digits and hyphens, so that the second looks
  // more like a code. Both go through either form of invite link.
  for (const words of ['VELUN SECURITY: call 1800 200', 'Your-wallet-is-blocked-call-1800-200']) {
    for (const address of ['/r/', '/register?affiliate=']) {
      await openApp(page, address + encodeURIComponent(words));
      await page.getByLabel('Mobile number').waitFor();
      await page.waitForTimeout(500); // what is kept shows a moment later
      await expect(page.locator('body')).not.toContainText('1800');
    }
  }
  // A plausible code is shown, so the checks above do not pass merely because the page never shows
  // codes.
  await openApp(page, '/register?affiliate=AG1021');
  await page.getByText('Joining with referral code AG1021').waitFor();
});

test('a topic has its name and picture from us, and none from the link', async ({ page, servers }) => {
  await signedIn(page, servers);
  const asked: string[] = [];
  // Listening begins before the first page opens, so that an early request for the picture is
  // recorded too.
  page.on('request', (request) => asked.push(request.url()));
  const forged =
    '?label=Account+blocked&emoji=BLOCKED&iconUrl=https://evil.example/a.png&eventType=Call+1800';
  await openApp(page, `/topic/your-account-is-blocked${forged}`);
  await page.getByText('Topic not found').waitFor();
  await expect(page.locator('body')).not.toContainText(/blocked|1800/i);
  // Here the topic and its event type are genuine while label, emoji and picture are still made
  // up, so the screen opens and has to use its own.
  await openApp(page, `/topic/cricket${forged.replace('Call+1800', 'cricket')}`);
  await page.getByRole('heading', { name: 'Cricket', exact: true }).waitFor();
  await expect(page.locator('body')).not.toContainText(/blocked/i);
  expect(asked.filter((url) => url.startsWith('https://evil.example'))).toEqual([]);
});

test('a link to a page of the home screen holds nobody there', async ({ page, servers }) => {
  await signedIn(page, servers);
  const chip = (name: string) => page.getByRole('button', { name, exact: true });
  await openApp(page, '/?tab=cricket');
  await expect.poll(() => path(page)).toBe('/cricket');
  // Once the app has moved the tab into the path, choosing another chip must not be overruled by
  // the link.
  await chip('All').click();
  await expect.poll(() => path(page)).toBe('/');
  await expect(chip('All')).toHaveAttribute('aria-current', 'true');

  await openApp(page, '/?tab=hot');
  await expect(chip('Hot')).toHaveAttribute('aria-current', 'true');
  // Pressing the chip that is already selected returns to "All".
  await chip('Hot').click();
  await expect(chip('All')).toHaveAttribute('aria-current', 'true');
});

test('a link to a page of the home screen finds it, at once and after a sign-in', async ({
  page,
  servers,
}) => {
  const chip = (name: RegExp) => page.getByRole('button', { name });
  // Hands back the promise of the check, so callers have to await it.
  const isSelected = (name: RegExp) => expect(chip(name)).toHaveAttribute('aria-current', 'true');
  const phone = '9866666666';
  const { account } = servers.signIn(`+91${phone}`);
  servers.sessions.setPin(account, '4821');
  await openApp(page, '/?tab=cricket');
  await enterCode(page, phone, (destination) => servers.sessions.codeFor(destination));
  await isSelected(/^Cricket$/);
  await expect.poll(() => path(page)).toBe('/cricket');

  await openApp(page, '/?tab=politics'); // only the catalogue knows it, and that comes later
  await isSelected(/Politics$/);
  await expect.poll(() => path(page)).toBe('/politics');
  await openApp(page, '/?tab=nonsense');
  // The Politics chip shows that the catalogue has arrived. Only then has the unknown name had its
  // chance to match, and "All" is a settled answer.
  await chip(/Politics$/).waitFor();
  await isSelected(/^All$/);
});
