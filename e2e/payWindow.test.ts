/*
 * Drives the wallet's payments across two windows: the app's page and the popup that holds the
 * payment page. The tests sign in through open, press through the wallet's form with pressPay or
 * payIn, then act in the popup and watch both the app's text and the sandbox account. Buttons show
 * rupees while the account counts paise, so paying ₹1,000 must raise deposited by 100,000. The
 * last tests replace window.open to play browsers that have one window, where the payment page
 * takes the place of the app.
 */
import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * The exact match matters: without it "Withdraw" would also find "Withdraw ₹1,000".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** The payment page leaves, and its window closes, before the press is over. */
const pressAndLeave = (page: Page, name: string) =>
  button(page, name)
    .click()
    .catch(() => {});

/**
 * The account returned is the sandbox's own object, so a test can read its balances again after a
 * payment.
 */
async function open(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000501');
  await openApp(page);
  return account;
}

/**
 * Ends with the last press and waits for nothing after it, because a popup, a refusal or a blocked
 * window may follow, depending on the test.
 */
async function pressPay(page: Page) {
  await page.getByRole('button', { name: /^Open wallet/ }).click();
  await button(page, '₹1,000').click();
  await button(page, 'Proceed to pay ₹1,000').click();
}

/** Asks to add ₹1,000; the last press opens the payment page's window. */
async function payIn(page: Page) {
  // Listening has to start before the press, or the popup could open unnoticed. The promise is not
  // awaited here, since nothing has opened a window yet.
  const opened = page.waitForEvent('popup');
  await pressPay(page);
  return opened;
}

test('the payment page has its own window, which closes once the money is paid', async ({
  page,
  servers,
}) => {
  const { available } = await open(page, servers);
  // Kept as a number, because the sandbox changes available in place.
  const before = available.deposited;
  const payment = await payIn(page);
  await button(payment, 'Pay ₹1000.00').waitFor();
  expect(new URL(payment.url()).origin).not.toBe(new URL(page.url()).origin);
  // The browser throws when it forbids the assignment, so landing in the catch is the wanted
  // result. Otherwise the payment page could send the app's window to another address.
  const isRefused = await payment.evaluate(() => {
    try {
      window.opener.top.location = '/elsewhere'; // what a page may do to the window that has opened it
      return false;
    } catch {
      return true;
    }
  });
  expect(isRefused).toBe(true);
  await pressAndLeave(payment, 'Pay ₹1000.00');
  await page.getByText('Money added').waitFor();
  // ₹1,000 is 100,000 paise. isClosed is read once, without waiting, so the window must be gone by
  // the time the app tells of the money.
  expect([payment.isClosed(), available.deposited]).toEqual([true, before + 100_000]);
});

test('a payment whose page the user closes is still open', async ({ page, servers }) => {
  await open(page, servers);
  const payment = await payIn(page);
  await button(payment, 'Cancel').waitFor();
  // The window goes without a choice having been made, so the app can call the payment neither
  // paid nor cancelled.
  await payment.close();
  await page.getByText('Waiting for confirmation.').waitFor();
});

test('a page whose timers the browser has put to sleep is told by the one to which payments return', async ({
  page,
  servers,
}) => {
  // Registered before open loads the app, because an init script runs only in documents that load
  // after it.
  await page.addInitScript(() => {
    const start = setInterval;
    // Drops just the intervals of 500 ms and starts the others as usual. Without that regular look
    // at the window, the cancelled payment has to become known through the page to which it
    // returns.
    globalThis.setInterval = ((act: () => void, ms: number) => (ms === 500 ? 0 : start(act, ms))) as never;
  });
  await open(page, servers);
  await pressAndLeave(await payIn(page), 'Cancel');
  await page.getByText('Payment not completed.').waitFor();
});

test('a payment page that cuts its window off from the app does not count as closed', async ({
  page,
  servers,
}) => {
  await page.context().route('**/checkout/*', async (route) => {
    if (route.request().method() !== 'GET') return route.continue();
    const response = await route.fetch();
    // With this header the browser cuts the tie between the two windows: the payment page has no
    // opener, and to the app the window looks closed although it is still open.
    const headers = { ...response.headers(), 'Cross-Origin-Opener-Policy': 'same-origin' };
    return route.fulfill({ response, headers });
  });
  await open(page, servers);
  const payment = await payIn(page);
  await page.evaluate(() => Object.defineProperty(document, 'visibilityState', { value: 'hidden' }));
  await button(payment, 'Cancel').waitFor();
  expect(await payment.evaluate(() => window.opener)).toBeNull();
  await page.waitForTimeout(1000); // it is looked at every half second
  await pressAndLeave(payment, 'Cancel');
  await page.getByText('Payment not completed.').waitFor();
});

/** Opens the payment page by another tap. */
async function showPage(page: Page) {
  const opened = page.waitForEvent('popup');
  await button(page, 'Show payment page').click();
  await pressAndLeave(await opened, 'Cancel');
  await page.getByText('Payment not completed.').waitFor();
}

test('a window that the browser refuses opens by another tap', async ({ page, servers }) => {
  await page.addInitScript(() => {
    const openWindow = window.open.bind(window);
    // The first call puts the real function back and returns null, as a popup blocker would, so
    // the next tap gets a true window.
    window.open = () => {
      window.open = openWindow;
      return null;
    };
  });
  await open(page, servers);
  await pressPay(page);
  await showPage(page);
});

test('so does one that the user closes before the payment page is there', async ({ page, servers }) => {
  await open(page, servers);
  const goOn = await hold(page, '**/pay/sessions', 'POST');
  const empty = await payIn(page);
  await empty.getByText('Loading…').waitFor();
  await empty.close();
  // The answer arrives when the window is already gone, so the app has to offer a button that
  // opens a new one.
  goOn();
  await showPage(page);
});

test('a payment given up before its page is there takes its window along, and the next one is whole', async ({
  page,
  servers,
}) => {
  const { available } = await open(page, servers);
  const before = available.deposited;
  const goOn = await hold(page, '**/pay/sessions', 'POST');
  const empty = await payIn(page);
  // Awaited from before the key press, since the window may close at once.
  const closed = empty.waitForEvent('close');
  await page.keyboard.press('Escape');
  await closed;
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.getByRole('button', { name: /^Open wallet/ }).click();
  await button(page, '₹5,000').click();
  // This is the answer to the ₹1,000 payment that was given up. It must have reached the page in
  // full before the next payment starts, or the test would not show that a stale answer leaves the
  // new payment alone.
  const late = page.waitForResponse('**/pay/sessions');
  goOn();
  await (await late).finished();
  const opened = page.waitForEvent('popup');
  await button(page, 'Proceed to pay ₹5,000').click();
  await pressAndLeave(await opened, 'Pay ₹5000.00');
  await page.getByText('Money added').waitFor();
  // ₹5,000 is 500,000 paise; nothing of the abandoned ₹1,000 may be in the sum.
  expect(available.deposited).toBe(before + 500_000);
});

test('a payment that cannot start closes its window again, and a sign-out elsewhere does', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 409/);
  await open(page, servers);
  const refusal = { status: 409, json: { code: 'deposits_disabled', message: 'Closed' } };
  // Refuses one request; the second press reaches the sandbox.
  await page.route('**/pay/sessions', (route) => route.fulfill(refusal), { times: 1 });
  const refused = await payIn(page);
  await page.getByText('Deposits are temporarily unavailable.').waitFor();
  expect(refused.isClosed()).toBe(true);

  const opened = page.waitForEvent('popup');
  await button(page, 'Proceed to pay ₹1,000').click(); // the form has stayed
  const payment = await opened;
  await button(payment, 'Cancel').waitFor();
  const closed = payment.waitForEvent('close');
  const other = await page.context().newPage();
  // An address of the same origin shares the app's localStorage without running a second copy of
  // the app.
  await other.goto('/favicon.ico');
  // Changes made in another page raise storage events in the app's page. Removing key by key gives
  // events that name their keys, whereas clear() would send a single one with a null key.
  await other.evaluate(() => Object.keys(localStorage).forEach((key) => localStorage.removeItem(key)));
  await closed;
});

/** What browsers inside other apps do instead of opening a window, and whether another tap is needed then. */
const ONE_WINDOW: [string, boolean, () => void][] = [
  ['opens no other window', true, () => (window.open = () => null)],
  [
    'opens it in place of this one',
    false,
    () => {
      window.open = () => {
        // The page leaves after 100 ms, which gives the caller time to call it off through
        // top.stop.
        const leave = setTimeout(() => (top!.location.href = 'about:blank'), 100);
        top!.stop = () => clearTimeout(leave); // the real one would leave the test waiting for the blank page
        return top;
      };
    },
  ],
  [
    'does so without a word, as on iPhones',
    false,
    () => {
      const userAgent = 'Mozilla/5.0 (iPhone) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148';
      Object.defineProperty(navigator, 'userAgent', { value: userAgent });
      window.open = () => {
        top!.location.href = 'about:blank';
        // The same null as from a refused window, although the page has already been sent away;
        // the user agent is what sets this case apart.
        return null;
      };
    },
  ],
];

for (const [kind, needsTap, takeWindows] of ONE_WINDOW) {
  test(`money goes in and out by a browser that ${kind}`, async ({ page, servers, allowed }) => {
    allowed.push(/status of 409/);
    await page.addInitScript(takeWindows);
    const account = await open(page, servers);
    // This puts a new object in available, so the balance is read through account from here on.
    Object.assign(account, { available: { deposited: 100_000, bonus: 0 }, winnings: 100_000 });
    // Serves paying in and taking out alike: the choice is made in the app's own window, which
    // then has to come back to the profile without a toast.
    const finish = async (choice: string) => {
      if (needsTap) await button(page, 'Show payment page').click();
      await button(page, choice).click();
      await page.waitForURL('**/profile');
      await button(page, 'Withdraw').waitFor();
      await expect(page.getByTestId('toasts')).toBeEmpty();
    };

    // The first try is refused, to show that the form is still there and works after a window that
    // could not be used.
    const refusal = { status: 409, json: { code: 'deposits_disabled', message: 'Closed' } };
    await page.route('**/pay/sessions', (route) => route.fulfill(refusal), { times: 1 });
    await pressPay(page);
    await page.getByText('Deposits are temporarily unavailable.').waitFor();
    await button(page, 'Proceed to pay ₹1,000').click();
    await finish('Pay ₹1000.00');
    expect(account.available.deposited).toBe(200_000);

    await button(page, 'Withdraw').click();
    await button(page, 'Withdraw ₹1,000').click();
    await finish('Confirm withdrawal');
    // The 200,000 paise from before, less the 100,000 that now stand under withdrawing.
    expect(account).toMatchObject({ available: { deposited: 100_000 }, withdrawing: 100_000 });
  });
}
