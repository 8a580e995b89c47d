/*
 * Walks through sign-up, a first PIN, a changed PIN and an added email address, losing the answer
 * to each step that the servers have already carried out. Each step follows the same path: the app
 * reports that it is offline, the line is mended, and the same entry is sent again. The tests then
 * check what the user reads or that the app moves on. Codes are taken straight from the servers'
 * sessions, whose clock is separate from the page's.
 */
import type { Page } from '@playwright/test';

import { loseAnswers } from './loseAnswers';
import { APP_URL, expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * Codes and PINs that work while their answer is lost. What works once is refused when it is sent again, and the user
 * has to learn why. `npm run bad-line` plays them.
 */
test.skip(!process.env.BAD_LINE);

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const told = (page: Page) => page.getByRole('alert');
const OFFLINE = 'Please check your internet connection and try again.';

test.afterEach(({ faults }) => {
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
});

/**
 * `unroute` finds a handler by the very pattern it was registered with, so this has to be the full
 * address under `APP_URL`. A glob that matches the same requests would remove nothing.
 */
const lineIsBack = (page: Page, address: string) => page.unroute(APP_URL + address);

test('a sign-up with a friend’s code and a first PIN', async ({ page, servers }) => {
  const friend = servers.signIn('+919800000001').account;
  const number = '+919811111112';
  await openApp(page, `/r/${friend.referralCode}`);
  await button(page, 'OK').click();
  await field(page, 'Mobile number').fill('9811111112');
  await page.getByRole('checkbox').click();
  await button(page, 'Continue').click();
  const enter = async (code: string) => {
    await page.getByLabel('Enter the code').fill(code);
    await button(page, 'Verify OTP').click();
  };
  await page.getByText('Verify your mobile number').waitFor();
  // Kept, because the code is used up by the first try and later replaced. The test needs it for a
  // wrong code derived from it and to notice when the new one has been issued.
  const first = servers.sessions.codeFor(number)!;
  await loseAnswers(page, servers, '/v1/auth/phone/verify');
  await enter(first);
  await expect(told(page)).toHaveText(OFFLINE);
  await lineIsBack(page, '/v1/auth/phone/verify');
  // The same code goes out again and is refused, as it has already been used. That costs an
  // attempt: 2 remain now, and 1 after the wrong code below.
  await button(page, 'Verify OTP').click();
  await expect(told(page)).toHaveText(
    'Your first try may have worked. 2 attempts remaining. Ask for a new code.',
  );
  // Only the last digit is raised by one, and 9 wraps round to 0, so 123459 would become 123450: a
  // wrong code of the right length.
  await enter(first.slice(0, -1) + ((Number(first.at(-1)) + 1) % 10)); // a slip: one code in eleven passes for the first
  await expect(told(page)).toHaveText('Incorrect code. 1 attempt remaining.');
  // Servers and page keep separate clocks, so both move by the same 31 seconds before a new code
  // is asked for.
  servers.advance(31_000);
  await page.clock.fastForward(31_000);
  await button(page, 'Resend OTP').click();
  await expect.poll(() => servers.sessions.codeFor(number)).not.toBe(first);
  await enter(servers.sessions.codeFor(number)!);
  await page.getByText('Referral applied').waitFor();

  await loseAnswers(page, servers, '/v1/auth/pin/set');
  await page.getByLabel('Create a 4-digit PIN').fill('4821');
  await page.getByLabel('Confirm your PIN').fill('4821');
  await button(page, 'Continue').click();
  await expect(told(page)).toHaveText(OFFLINE);
  await lineIsBack(page, '/v1/auth/pin/set');
  await button(page, 'Continue').click();
  await button(page, 'Explore').waitFor();
  // A dialog asking for the PIN might open a little late, and its absence would be confirmed at
  // once without this real second.
  await page.waitForTimeout(1000);
  await expect(page.getByRole('dialog')).toHaveCount(0); // this device knows the PIN already
});

test('a changed PIN, and an address', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919811111113');
  await openApp(page, '/profile/settings');

  await button(page, /PIN/).click();
  const typeAll = async (entries: [string, string][]) => {
    for (const [name, digits] of entries) await field(page, name).fill(digits);
  };
  // Kept apart from the current PIN, because after the lost answer the test types only these two
  // again.
  const chosen: [string, string][] = [
    ['Choose a new PIN', '2222'],
    ['Confirm your PIN', '2222'],
  ];
  await loseAnswers(page, servers, '/v1/auth/pin/change');
  // No button is pressed in this form: filling in the last field sends it. The servers change 1234
  // to 2222, but the page doesn't hear of it.
  await typeAll([['Enter your current PIN', '1234'], ...chosen]);
  await expect(told(page)).toHaveText(OFFLINE);
  await lineIsBack(page, '/v1/auth/pin/change');
  await typeAll(chosen);
  await expect(told(page)).toHaveText(
    'Your first try may have worked. 4 attempts remaining. Try the new PIN you chose then.',
  );
  // The PIN chosen in the first try is now the current one. Entering it here completes the change
  // without typing the new PIN again.
  await field(page, 'Enter your current PIN').fill('2222');
  await page.getByText('PIN changed').waitFor();
  expect(() => servers.sessions.checkPin(account, '2222')).not.toThrow();

  await button(page, /mail/i).first().click();
  await field(page, 'Email address').fill('asha@mail.in');
  await page.keyboard.press('Enter');
  await page.getByLabel('Enter the code').waitFor();
  await loseAnswers(page, servers, '/v1/auth/email/link/verify');
  let isDown = true;
  // With the account blocked as well, the app can't find out that the address was added, so it has
  // to say that it is offline. Once the account can be read, the refused second try still ends
  // with the address shown and the dialog closed.
  await page.route('**/v1/users/me', (route) => (isDown ? route.abort() : route.fallback()));
  await page.getByLabel('Enter the code').fill(servers.sessions.codeFor('asha@mail.in')!);
  await button(page, 'Verify email').click();
  await expect(told(page)).toHaveText(OFFLINE);
  isDown = false;
  await button(page, 'Verify email').click(); // refused by now
  await page.getByText('asha@mail.in').first().waitFor();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
