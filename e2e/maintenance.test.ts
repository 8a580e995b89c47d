/*
 * Switches the servers' maintenance on and off and checks what the page makes of it. The first
 * test keeps one signed-in page through both changes, with notices put straight into the account's
 * list as signs of what has been fetched. The second begins while maintenance is on and goes
 * through the whole sign-in. Each switch is awaited, so that the page's next request meets the new
 * state.
 */
import { noticesOf } from '../sandbox/notices';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const control = (servers: Servers, name: string, body: object) =>
  fetch(`${servers.url}/_control/${name}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

// Hooks run before the servers fixture stops its servers, so there is still someone to answer.
test.afterEach(({ servers }) => control(servers, 'maintenance', { on: false }));

test('maintenance closes the app at the next request, and it opens again by itself', async ({
  page,
  servers,
  allowed,
}) => {
  // The browser reports a 503 as a console error, which the faults fixture would count against the
  // test.
  allowed.push(/status of 503/);
  const account = await signedIn(page, servers);
  const notice = { body: '', readAtMs: null, icon: 'bell', tint: 'brand', marketTitle: null, metadata: {} };
  noticesOf(account).push({ ...notice, id: 'n-1', title: 'Hello', createdAtMs: servers.now() });
  await openApp(page, '/profile/notifications');
  const entry = page.getByRole('button', { name: /^Hello/ });
  await entry.waitFor();

  await control(servers, 'maintenance', { on: true, message: 'New servers are moving in.' });
  // Sent straight to the element, for a usual click would wait until nothing covers the entry.
  await entry.dispatchEvent('click'); // a late request of the start may have closed the app already
  const screen = page.getByRole('dialog');
  await screen.getByText('New servers are moving in.').waitFor();
  // Escape must not get past this dialog: its button is pressed next.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Check again' }).click();
  await expect(page.getByRole('button', { name: 'Check again' })).toBeEnabled();
  await expect(page.getByRole('button', { name: 'Tester sign-in' })).toHaveCount(0);

  await control(servers, 'maintenance', { on: false });
  noticesOf(account).push({ ...notice, id: 'n-2', title: 'We are back', createdAtMs: servers.now() });
  // No button is pressed this time. The jump fires the page's timers that are due within 25
  // seconds, and the new entry shows that the list was fetched again, not merely uncovered.
  await page.clock.fastForward(25_000);
  await page.getByRole('button', { name: /^We are back/ }).waitFor();
  await expect(screen).toHaveCount(0);
});

test('a tester signs in all the same and is let through', async ({ page, servers, allowed }) => {
  allowed.push(/status of 503/);
  const phone = '9866666666';
  const { account } = servers.signIn(`+91${phone}`);
  servers.sessions.setPin(account, '1234');
  // The servers know the number with +91, while the form below takes it without.
  await control(servers, 'maintenance', { on: true, testers: [`+91${phone}`] });
  await openApp(page);
  await page.getByRole('button', { name: 'Tester sign-in' }).click();
  await page.getByText('Maintenance is on. Sign in with a tester account.').waitFor();

  await page.getByLabel('Mobile number').fill(phone);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText('Verify your mobile number').waitFor();
  // Read after the verify screen has come, when the request for a code has been made.
  await page.getByLabel('Enter the code').fill(servers.sessions.codeFor(`+91${phone}`) ?? '');
  await page.getByRole('button', { name: 'Verify OTP' }).click();
  await page.getByRole('textbox', { name: 'Enter your PIN' }).fill('1234');
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
  await expect(page.getByText("We'll be back soon")).toHaveCount(0);
});
