/*
 * Covers the alerts by e-mail, the bank account and the logging out, each as the user meets it on
 * the page. The tests share one phone number and sign in anew. Where the page alone can't prove a
 * result, they ask the servers' sessions or step in between page and server.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

const PHONE = '+919000000005';

test('a mailed link turns the alerts by e-mail on, and its reader finds them in the settings', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, PHONE);
  await openApp(page, '/profile/settings');
  await page.getByRole('button', { name: 'Connect, Email' }).click();
  await page.getByRole('textbox', { name: 'Email (optional)' }).fill('asha@example.com');
  await page.getByRole('button', { name: 'Send confirmation' }).click();
  await expect(page.getByText('Check asha@example.com.').first()).toBeVisible();

  // The token is taken from the sessions under the word “link” and the address, in place of
  // opening a mail. It exists only once the confirmation has been sent, hence the wait for the
  // message before.
  const token = servers.sessions.codeFor('link asha@example.com');
  await openApp(page, `/n?screen=email-confirm&token=${token}`);
  await page.getByText('Email confirmed. Alerts are on.').waitFor();
  await page.getByRole('button', { name: 'Settings' }).click();
  await expect(page.getByRole('switch', { name: 'Email' })).toBeChecked();
});

test('a bank account that is saved without an answer is the one that then shows', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/ERR_FAILED/);
  await signedIn(page, servers, PHONE);
  await openApp(page, '/profile/bank');
  const save = async (account: string) => {
    await page.getByRole('textbox', { name: 'Account holder name' }).fill('Asha Patel');
    await page.getByRole('textbox', { name: 'IFSC' }).fill('hdfc 0001234');
    await page.getByRole('textbox', { name: 'Account number' }).fill(account);
    await page.getByRole('button', { name: 'Save bank' }).click();
  };
  // A first account has to be there, since “Replace” is offered only beside a saved one. It is
  // saved before the route below is set, so its answer arrives.
  await save('123456781111');
  await page.getByText('••••1111').waitFor();
  await page.getByRole('button', { name: 'Replace' }).click();

  // The server makes the change, and its answer is lost on the way.
  await page.route('**/v1/pay/bank', async (route) => {
    // Other methods pass untouched, so the page can still read which account the server holds.
    if (route.request().method() !== 'PUT') return route.fallback();
    // The PUT reaches the server and is carried out; only then does the abort make it look like a
    // network failure to the page.
    await route.fetch({ url: `${servers.url}/v1/pay/bank` });
    await route.abort();
  });
  await save('123456782222');
  await page.getByText('••••2222').waitFor();
  // The lost answer must not be told as a failure, since the new account, ending in 2222, has been
  // saved.
  await expect(page.getByText('Could not save the bank account.')).toBeHidden();
});

test('whoever logs out in the settings, even by two taps, is asked for the PIN', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, PHONE);
  await openApp(page, '/profile/settings');
  await tapTwice(page, page.getByRole('button', { name: 'Log out' }));
  await page.getByRole('heading', { name: 'Welcome back' }).waitFor();
  // Polled, because the heading may stand before the server has ended the session. Zero means that
  // no session of the account is left.
  await expect.poll(() => servers.sessions.countOf(account)).toBe(0);
});
