/*
 * Walks through the user's own screens: the balance, the language, the log-out, the form for name
 * and picture, and the saved markets. The tests work by the buttons a user would press and compare
 * the result with the account object in the sandbox. The last one overrules the server's answer
 * and holds it back, to see what the list shows before and after it.
 */
import { REGULAR_PHONE } from '../sandbox/regular';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

test('the profile tab tells what the balance is made of, and leads on', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile');
  // Turns an amount on the screen back into paise: it goes two elements up from the label and
  // takes the first sum after a ₹, so "₹1,234.50" gives 123450. A row without a sum gives NaN,
  // which equals no balance, so the polling goes on.
  const paise = async (row: RegExp) => {
    const text = (await page.getByText(row).locator('../..').textContent()) ?? '';
    const amount = /₹([\d,.]+)/.exec(text)?.[1];
    // Rounded because the product can miss the whole number: 19.99 * 100 is 1998.9999999999998.
    return Math.round(Number(amount?.replaceAll(',', '')) * 100);
  };
  await expect.poll(() => paise(/^Bonus you can/)).toBe(account.available.bonus);
  const own = async () => (await paise(/^Deposited money/)) + (await paise(/^The rest of/));
  await expect.poll(own).toBe(account.available.deposited); // what was paid in may still come between the two

  await page.getByRole('button', { name: /^Bonus/ }).click();
  const sheet = page.getByRole('dialog', { name: 'Bonus Usage Example' });
  await expect(sheet.getByText('₹50 + ₹20 + ₹45')).toBeInViewport();
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toHaveCount(0);

  // Coming back asks for the money again.
  await page.getByRole('button', { name: 'Portfolio' }).click();
  // Listening starts before the tap, as the request may go out at once.
  const asked = page.waitForRequest(/\/v1\/wallet$/);
  await page.getByRole('button', { name: 'Me', exact: true }).click();
  await asked;

  await page.getByRole('button', { name: 'Profile', exact: true }).last().click();
  await page.waitForURL(`**/profile/${account.userNo}`);
});

test('the profile speaks a newly chosen language throughout', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile');
  // The page has to have shown this line in English first; the test is about text that was already
  // there when the language changed.
  await page.getByText(/^Joined/).waitFor();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Hindi' }).click();
  await page.goBack();
  // In Hindi these words end the line, where English has "Joined" at its start.
  await expect(page.getByText(/से जुड़े$/)).toBeVisible();
});

test('after the log-out Back shows nothing of the user', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page);
  await page.getByRole('button', { name: 'Me', exact: true }).click();
  await tapTwice(page, page.getByRole('button', { name: 'Log out' }));
  const signIn = page.getByRole('heading', { name: 'Welcome back' });
  await signIn.waitFor();
  // Back goes to an entry from the time when the user was signed in, and the sign-in screen must
  // stand there too.
  await page.goBack();
  await expect(signIn).toBeVisible();
  await expect(page.getByText('regular_ravi')).toHaveCount(0);
});

test('a new user takes a name and a face', async ({ page, servers, allowed }) => {
  allowed.push(/status of 4/);
  const account = await signedIn(page, servers, '+919000000301');
  account.bio = 'Trades at night.';
  servers.world.accounts.open({ username: 'taken1' });
  await openApp(page, '/profile/edit');
  const username = page.getByRole('textbox', { name: 'Username' });
  const save = page.getByRole('button', { name: 'Save changes' });
  // force skips Playwright's wait for an enabled button, which would otherwise last until the test
  // timed out.
  await save.click({ force: true }); // dead as it is, it says what is missing
  await page.getByText('Username is required').waitFor();

  await username.pressSequentially('a b');
  await expect(page.getByText('Minimum 4 characters')).toHaveCount(0);
  await username.pressSequentially('c');
  await page.getByText('Minimum 4 characters').waitFor();
  await username.pressSequentially('रवि');
  // Neither the space nor the Hindi letters got into the field, so of "a b", "c" and "रवि" there
  // remains "abc".
  await expect(username).toHaveValue('abc');
  await page.getByText(/^Use only letters/).waitFor();
  await expect(save).toBeDisabled();
  // This name meets the form's own rules and belongs to the account opened above, so the refusal
  // has to come from the server.
  await username.fill('taken1');
  await save.click();
  await page.getByText('Username is already taken').waitFor();

  await username.fill('new_ravi');
  await page.getByRole('radio', { name: 'Actress 1' }).click();
  await page.getByRole('radiogroup', { name: 'Background' }).getByRole('radio', { name: 'Green' }).click();
  await page.getByText('Actress 1 · Green').waitFor();
  await save.click();
  await page.getByText('Profile updated').waitFor();
  await expect.poll(() => new URL(page.url()).pathname).not.toBe('/profile/edit');
  expect(account.username).toBe('new_ravi');
  // Picture and background are kept together in one string, with the background after the @.
  expect(account.avatarUrl).toBe('velun:preset:actress-1-o@yes50');
  // The form was not used to change the bio, so saving must leave it alone.
  expect(account.bio).toBe('Trades at night.');
});

test('a market that is no longer saved leaves the list at once, and comes back when the server refuses', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 409/);
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/bookmarks');
  const row = page.getByRole('button', { name: /^Will it rain in Mumbai/ });
  await row.click();
  const taken = page.waitForRequest((request) => request.method() === 'DELETE');
  const address = '**/v1/me/bookmarks/*';
  await page.route(address, (route) => route.fulfill({ status: 409, json: { message: 'Not now' } }));
  // The refusal waits until answer is called, which leaves time to look at the list before it
  // arrives.
  const answer = await hold(page, address, 'DELETE');
  await page.getByRole('button', { name: 'Remove from saved' }).click();
  await taken;
  await page.getByRole('button', { name: 'Go back' }).click();
  // The server has not answered yet, so the app must have taken the row out by itself.
  await expect(row).toHaveCount(0);
  answer();
  // Once the 409 is in, the row has to return without a reload.
  await expect(row).toBeVisible();
});
