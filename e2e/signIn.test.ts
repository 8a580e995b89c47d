/*
 * Plays sign-in, PIN, e-mail and log-out in a browser, while the test process itself holds the
 * servers that the app talks to. A test can thus do what no user could: read a code that was just
 * sent, end sessions, spoil one answer, or look into an account after the screen has changed. The
 * usual path is an account opened on the servers, then the app opened, then the number and its
 * code typed, which leads to the PIN. Listeners, routes and waiters are set before the step that
 * they are to catch, since an answer may come at once.
 */
import type { Page, Route } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { APP_URL, expect, openApp, test } from './openApp';
import { stopTime } from './tapOn';

/**
 * Ends only when the verify step shows, so a caller may read the code from the servers right after
 * it.
 */
async function askForCode(page: Page, number: string) {
  await page.getByRole('textbox', { name: 'Mobile number' }).fill(number);
  const consent = page.getByRole('checkbox');
  // A click would untick a consent that is already given, as it may be when a test asks for a
  // second code.
  if (!(await consent.isChecked())) await consent.click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText('Verify your mobile number').waitFor();
}

/**
 * The lookup of a code can give null, and a field can be filled only with a string.
 */
async function enterCode(page: Page, code: string | null) {
  await page.getByLabel('Enter the code').fill(code ?? '');
  await page.getByRole('button', { name: 'Verify OTP' }).click();
}

/**
 * Takes the bare ten digits and adds the country code only for the servers: 9822222222 is typed,
 * and the code is looked up under +919822222222. The lookup has to follow askForCode, because that
 * is what makes the app ask for a code.
 */
async function signIn(page: Page, servers: Servers, number: string) {
  await askForCode(page, number);
  await enterCode(page, servers.sessions.codeFor(`+91${number}`));
}

/** Not the sheet with the code, which may still be on its way out. */
const pinPrompt = (page: Page) => page.getByRole('dialog', { name: 'Enter your PIN' });
/**
 * There is no button to press after this: the last digit sends the PIN, and callers wait for the
 * outcome directly.
 */
const typePin = (page: Page, pin: string) => page.getByRole('textbox', { name: 'Enter your PIN' }).fill(pin);
const explore = (page: Page) => page.getByRole('button', { name: 'Explore' });
const told = (page: Page) => page.getByRole('alert');

/** Only the browser knows that the servers are not where the app's address says. */
const fetchFrom = (servers: Servers, route: Route) =>
  route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });

/** An account with a PIN, as another phone would have made it. */
function openAccount(servers: Servers, number: string, pin: string, email: string | null = null) {
  // The account is the servers' own object and not a picture of it, so a test that keeps it can
  // later read what the app has changed, such as the e-mail address.
  const { account } = servers.signIn(`+91${number}`);
  account.email = email;
  servers.sessions.setPin(account, pin);
  return account;
}

test("a new user takes a friend's code, sets a PIN, starts offline, and comes back with the PIN", async ({
  page,
  servers,
  allowed,
}) => {
  // The wrong entries, the spoiled answer and the cut line further down are all brought about by
  // this test, so their messages are expected.
  allowed.push(/status of (400|401|500)|ERR_INTERNET_DISCONNECTED/);
  const friend = openAccount(servers, '9800000001', '0000');
  const claimed: unknown[] = [];
  // Listens from before the app opens, so that no claim is missed and the list can be compared as
  // a whole at the end.
  page.on('request', (request) => {
    if (request.url().endsWith('/referrals/claim')) claimed.push(request.postDataJSON().code);
  });
  await openApp(page);
  await askForCode(page, '+91 98111 11111'); // as the phone's contacts hold it
  await enterCode(page, '000000');
  // The first wrong code leaves 2, so there are three attempts for a code, and the right one still
  // counts as the second.
  await expect(told(page)).toHaveText('Incorrect code. 2 attempts remaining.');
  await enterCode(page, servers.sessions.codeFor('+919811111111'));

  // The screen gives this field the focus a moment after it opens.
  await expect(page.getByLabel('Create a 4-digit PIN')).toBeFocused();
  await page.getByLabel('Create a 4-digit PIN').fill('4821');
  // Two digits swapped against 4821: as long as the two fields differ, Continue stays disabled.
  await page.getByLabel('Confirm your PIN').fill('4812');
  await expect(told(page)).toHaveText("The PINs don't match. Try again.");
  await expect(page.getByRole('button', { name: 'Continue' })).toBeDisabled();
  await page.getByLabel('Confirm your PIN').fill('4821');
  await page.getByRole('button', { name: 'Have a referral code?' }).click();
  const code = page.getByRole('textbox', { name: 'Have a referral code?' });
  await code.fill('NOBODY');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText("This referral code isn't valid").waitFor();
  await code.fill(friend.referralCode);
  // Spoils one answer only. The press below gets the referral through and then fails on the PIN;
  // the press after it finds the server well again and has only the PIN left to set.
  servers.switches.spoiled = [{ path: '/v1/auth/pin/set', status: 500, times: 1 }];
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText('Referral applied').waitFor();
  await expect(told(page)).toHaveText('Something broke on our side.');
  await page.getByRole('button', { name: 'Continue' }).click();
  await explore(page).waitFor();
  expect(claimed).toEqual(['NOBODY', friend.referralCode]); // and not once more with the second press
  // Compares by identity: the referrer has to be the very account that was opened above.
  expect(servers.signIn('+919811111111').account.referredBy).toBe(friend);

  // Cuts off only the calls to the servers. The page itself still loads, which is what lets the
  // app start without a line.
  await page.route('**/v1/**', (route) => route.abort('internetdisconnected'));
  await openApp(page);
  await explore(page).waitFor();
  await page.unroute('**/v1/**');

  // With this the stored session cannot be carried on, so the next start asks for the PIN and
  // names the number only by its last four digits.
  servers.sessions.expire({ all: true });
  await openApp(page);
  await page.getByText('+91 ••••••1111').waitFor();
  await typePin(page, '4812');
  // Five attempts for a PIN, unlike the three for a code; the forgotten PIN below uses up all
  // five.
  await expect(told(page)).toHaveText('Incorrect PIN. 4 attempts remaining.');
  await typePin(page, '4821');
  await explore(page).waitFor();
});

test('the keyboard makes way for the consent once the number is whole, but not for who corrects it', async ({
  page,
}) => {
  await openApp(page);
  const number = page.getByRole('textbox', { name: 'Mobile number' });
  // Types key by key, since the focus has to be watched between the ninth digit and the tenth.
  // Filling the field would set the number in one go.
  await number.pressSequentially('981111111');
  await expect(number).toBeFocused();
  await page.keyboard.press('2');
  await expect(number).not.toBeFocused();
  await number.click();
  // Takes the last digit of 98111 11112 away and types a 1. The number is whole again, yet the
  // field must keep the focus.
  for (const key of ['End', 'Backspace', '1']) await page.keyboard.press(key);
  await expect(number).toHaveValue('98111 11111');
  await expect(number).toBeFocused();

  // The other order: with the consent given first there is nothing to make way for, so the tenth
  // digit leaves the focus where it is.
  await openApp(page);
  await page.getByRole('checkbox').click();
  await number.pressSequentially('9811111111');
  await expect(page.getByRole('button', { name: 'Continue' })).toBeEnabled();
  await expect(number).toBeFocused();
});

test('a forgotten PIN is reset with a code from the e-mail', async ({ page, servers, allowed }) => {
  allowed.push(/status of 4(01|23)/);
  const account = openAccount(servers, '9822222222', '1111', 'asha@mail.in');
  await openApp(page);
  await signIn(page, servers, '9822222222');
  await typePin(page, '1111'); // the account is not new, but this phone is
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  // An order is the first to hear that the session has ended. Nothing of it may stay for whoever comes next.
  const trade = page.getByRole('button', { name: 'Trade', exact: true });
  await page.getByRole('button', { name: /^Yes/ }).first().click();
  await expect(trade).toBeEnabled();
  // Ends the session behind the app's back while the sheet is open, so that the order is refused
  // and not some earlier read.
  servers.sessions.expire({ all: true });
  await trade.click();
  await page.getByText('Welcome back').waitFor();
  await expect(trade).toHaveCount(0);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The first wrong PIN leaves 4 attempts, so the fifth leaves none and the account is locked
  // until the reset.
  for (let tries = 0; tries < 5; tries++) {
    await typePin(page, '9999');
    await told(page).waitFor();
  }
  await expect(told(page)).toHaveText('Too many wrong attempts. Reset your PIN to continue.');

  await page.getByRole('button', { name: 'Forgot PIN?' }).click();
  await page.getByText("We've sent a 6-digit code to a•••@mail.in").waitFor(); // the phone may be anyone's by now
  // Filling the last field sends the form, so it comes last and no button follows.
  const newPin = async (code: string) => {
    await page.getByLabel('Enter the code').fill(code);
    await page.getByLabel('Choose a new PIN').fill('2222');
    await page.getByLabel('Confirm your PIN').fill('2222');
  };
  await newPin('000000');
  await expect(told(page)).toHaveText('Incorrect code.');
  await newPin(servers.sessions.codeFor('asha@mail.in') ?? '');
  await explore(page).waitFor();
  // The check throws on a wrong PIN. Asking the servers shows that the new PIN was stored, not
  // merely that the screen moved on.
  expect(() => servers.sessions.checkPin(account, '2222')).not.toThrow();
});

test('a code pasted while its sheet slides in is taken, and Enter signs in', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 401/);
  openAccount(servers, '9866666661', '6666');
  await openApp(page);
  // Pastes at the first moment, and then at one when the sheet is half way up.
  await page.evaluate(() => {
    // Each opening of the sheet takes the next delay: 0 ms for the first round of the loop below,
    // 120 ms for the second.
    const delaysMs = [0, 120];
    let isOpen = false;
    // Inserts at the focus, so the text arrives only if the field already has it at that moment.
    const paste = () => document.execCommand('insertText', false, '111111');
    // Runs at every change of the document, and isOpen makes it act only when the field appears.
    // The observer lives in the loaded page, hence it is set after the app has opened, and a
    // reload would end it.
    new MutationObserver(() => {
      const hasField = document.querySelector('[autocomplete="one-time-code"]') !== null;
      if (hasField && !isOpen) setTimeout(paste, delaysMs.shift());
      isOpen = hasField;
    }).observe(document, { childList: true, subtree: true });
  });
  const code = page.getByLabel('Enter the code');
  // The attempts run on over both codes: 2 are left after the first round and 1 after the second,
  // where the message says "attempt".
  for (const left of [2, 1]) {
    await askForCode(page, '9866666661');
    await expect(code).toHaveValue('111111');
    await expect(page.getByRole('button', { name: 'Verify OTP' })).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(told(page)).toHaveText(new RegExp(`Incorrect code. ${left} attempts? remaining`));
    // Closes the sheet, which takes the field out of the document. Only then can the observer see
    // it open a second time.
    await page.keyboard.press('Escape');
  }
});

test('whoever forgot the PIN of an account without an e-mail address adds one, and then resets it', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 4(01|09)/);
  const account = openAccount(servers, '9877777771', '7777');
  await openApp(page);
  await signIn(page, servers, '9877777771');
  const forgot = page.getByRole('button', { name: 'Forgot PIN?' });
  await forgot.click();
  await page.getByText('Add your email', { exact: true }).waitFor();
  // Closing this step must lead back to the PIN, where the same button opens it again.
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await forgot.click();
  await page.getByLabel('Email address').fill('dev@mail.in');
  await page.keyboard.press('Enter');
  await page.getByLabel('Enter the code').fill(servers.sessions.codeFor('dev@mail.in') ?? '');
  await page.getByRole('button', { name: 'Verify email' }).click();
  // Linking the address also sends the code for the reset, so both messages stand in one text,
  // with a break between them that the pattern allows for.
  await page.getByText(/^Email linked\s+We've sent a 6-digit code to d•••@mail.in$/).waitFor();

  // The server drops the token while the code is on its way.
  servers.sessions.expire();
  const field = (name: string) => page.getByRole('textbox', { name }); // the dialog itself bears the same name
  await field('Enter the code').fill(servers.sessions.codeFor('dev@mail.in') ?? '');
  await field('Choose a new PIN').fill('7171');
  // Set up before the last field is filled, because that sends the request. A first refusal for
  // the dropped token is passed over; only an answer that is ok counts.
  const accepted = page.waitForResponse(
    (answer) => answer.url().endsWith('/pin/forgot/verify') && answer.ok(),
  );
  await field('Confirm your PIN').fill('7171');
  await accepted;
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(() => servers.sessions.checkPin(account, '7171')).not.toThrow();
});

test('a log-out on a dead line is one, also for whoever starts the app next', async ({ page, servers }) => {
  openAccount(servers, '9888888881', '8888');
  await openApp(page);
  await signIn(page, servers, '9888888881');
  await pinPrompt(page).waitFor();
  await page.route('**/v1/**', () => {}); // nothing is answered any more
  await stopTime(page); // before any deadline has passed: the app may be closed at once
  await page.getByRole('button', { name: 'Log out' }).click();
  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  // The poll runs in the test's process, so it goes on although time in the page stands still.
  await expect.poll(stored).not.toMatch(/accessToken/);
  // A page of the same context shares the storage, but not the route above, so this start does
  // reach the servers.
  const nextStart = await page.context().newPage();
  await openApp(nextStart);
  await nextStart.getByText('Welcome', { exact: true }).waitFor();
});

test('a sign-out holds against a refresh on its way, and the next user finds nothing of the last', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 401/); // of what was still being loaded when the user left
  openAccount(servers, '9833333333', '3333');
  openAccount(servers, '9844444444', '4444');
  await openApp(page);
  await signIn(page, servers, '9833333333');
  await pinPrompt(page).waitFor();
  // Both tabs share one storage, and so one pair of tokens. The log-out in the first has to reach
  // the second as well.
  const otherTab = await page.context().newPage();
  await openApp(otherTab);
  await pinPrompt(otherTab).waitFor();

  const welcome = page.getByText('Welcome', { exact: true });
  let isAsked = false;
  // Lets the server renew the token at once but holds the answer back until the welcome screen
  // shows, which is after the log-out. The app then gets new tokens for a user who has left.
  await page.route('**/v1/auth/refresh', async (route) => {
    isAsked = true;
    const response = await fetchFrom(servers, route);
    await welcome.waitFor();
    await route.fulfill({ response });
  });
  const renewed = page.waitForResponse('**/v1/auth/refresh');
  // The token has nearly run out when the user comes back to the app. The server renews it, but the answer is late.
  const comeBack = async () => {
    // Five seconds of life are left to the token, and the event stands for the return to the app.
    // The poll repeats both until this tab is the one that asks.
    await page.evaluate(() => {
      const tokens = JSON.parse(localStorage.getItem('velun_auth_tokens_v1') ?? '{}');
      localStorage.setItem(
        'velun_auth_tokens_v1',
        JSON.stringify({ ...tokens, expiresAtMs: Date.now() + 5000 }),
      );
      document.dispatchEvent(new Event('visibilitychange'));
    });
    return isAsked;
  };
  await expect.poll(comeBack).toBe(true); // the other tab may renew it first
  await page.getByRole('button', { name: 'Log out' }).click();
  // Makes sure that the late answer was a real renewal. A refusal would leave nothing to store,
  // and the check of the storage would prove little.
  expect((await renewed).status()).toBe(200);
  await otherTab.getByText('Welcome', { exact: true }).waitFor();
  await otherTab.close();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/9833333333|accessToken/);
  await openApp(page);
  await welcome.waitFor();

  await signIn(page, servers, '9844444444');
  await typePin(page, '4444');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  const held = await page.evaluate(() => JSON.stringify(localStorage));
  expect(held).toMatch('9844444444');
  expect(held).not.toMatch('9833333333');
});

test('a required e-mail address comes before the PIN, and can be put off only while no code goes out', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 503/);
  const account = openAccount(servers, '9855555555', '5555');
  // Keeps the real answer and adds the demand for an address. It is worked out anew for each
  // request, so it falls away once the account has one.
  await page.route('**/v1/users/me', async (route) => {
    const response = await fetchFrom(servers, route);
    await route.fulfill({
      response,
      json: { ...(await response.json()), emailLinkRequired: !account.email },
    });
  });
  await openApp(page);
  await signIn(page, servers, '9855555555');
  await page.getByText('Add your email').waitFor();
  // Escape must not get round the demand: the PIN is not asked for yet.
  await page.keyboard.press('Escape');
  await expect(page.getByText('Enter your PIN')).toHaveCount(0);

  const skip = page.getByRole('button', { name: 'Continue without email for now' });
  const send = page.getByRole('button', { name: 'Send code' });
  await page.getByLabel('Email address').fill('ravi@mail');
  await expect(send).toBeDisabled();
  // Typed with capitals, but the code is looked up and the address stored in small letters.
  await page.getByLabel('Email address').fill('Ravi@Mail.in');
  // Fails the first send only. That failure brings the way round, and the second send, which
  // works, takes it away again.
  servers.switches.spoiled = [
    { path: '/v1/auth/email/link/send', status: 503, message: 'No codes go out at the moment.', times: 1 },
  ];
  await expect(skip).toHaveCount(0);
  await send.click();
  await expect(told(page)).toHaveText('No codes go out at the moment.');
  await skip.waitFor();

  await send.click();
  await page.getByLabel('Enter the code').fill(servers.sessions.codeFor('ravi@mail.in') ?? '');
  await expect(skip).toHaveCount(0);
  await page.getByRole('button', { name: 'Verify email' }).click();
  await page.getByText('Enter your PIN', { exact: true }).waitFor();
  expect(account.email).toBe('ravi@mail.in');
});
