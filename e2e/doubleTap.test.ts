/*
 * Checks which of several quick presses count while screens and sheets open, close or wait for an
 * answer. Places on the screen are often measured in advance with `spotOf`, because the second tap
 * has to land where something else lies at that moment. Where milliseconds matter, the page's
 * clock is stopped and moved by hand, and server answers are held back until the test releases
 * them.
 */
import type { Page } from '@playwright/test';

import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { passUntil, spotOf, stopTime, tapBoth, tapTwice } from './tapOn';

/**
 * Screens beneath the current one may hold buttons of the same name, hence the filter.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

test('a double tap goes no further than the dialog that it closes and the screen that it leaves', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000801');
  const { exchange } = servers.world;
  const market = [...servers.world.openMarkets()][0]!;
  // With the book emptied, the order below finds no counterpart and stays open to be cancelled.
  // The loop runs over a new array, so cancelling cannot disturb it.
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  const order = exchange.place({ account, market, side: 'yes', intent: 'buy', price: 90, shares: 10 });
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, 'View order').click();
  await tapTwice(page, button(page, 'Go back'));
  // The first tap returns to the market. The second lands on that screen's own "Go back" and must
  // not leave it.
  await expect(page).toHaveURL(/market/);

  await button(page, 'View order').click();
  await button(page, 'Cancel order').click();
  await tapTwice(page, page.getByRole('dialog').getByRole('button', { name: 'Cancel order' }));
  await page.getByText('Order cancelled').waitFor();
  // The second tap must not reach the order screen behind the dialog.
  await expect(page).toHaveURL(new RegExp(order.orderId));
  // At 400 ms apart both taps count: from the order to the market, then home.
  await tapTwice(page, button(page, 'Go back'), 400);
  await expect(page).toHaveURL('/'); // each was meant
});

test('a double tap on what stays counts twice', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000801');
  await openApp(page);
  await button(page, /^Yes/).first().click();
  const price = page.getByRole('textbox', { name: 'Limit price', exact: true });
  await price.fill('3');
  await tapTwice(page, button(page, 'Increase price'));
  // Two steps of 0.01 from 3 make 3.02; a swallowed tap would leave 3.01.
  await expect(price).toHaveValue('3.02');
});

test('a sheet that slides away keeps no press from the screen, nor from the next sheet', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000801');
  await openApp(page, '/profile');
  // Measured while no sheet is open, since the button is covered when the tap is due.
  const withdraw = await spotOf(button(page, 'Withdraw'));
  const besideSheet = [200, 20] as const;
  // The sheet is closed once by its button and once by a tap beside it.
  for (const isByButton of [true, false]) {
    await button(page, 'Add money').tap();
    const close = await spotOf(button(page, 'Close sheet'));
    await tapBoth(page, isByButton ? close : besideSheet, withdraw);
    const next = page.getByRole('dialog', { name: 'Withdraw' });
    // The new sheet has to accept a press of its own at once.
    await next.getByRole('button', { name: 'Close sheet' }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
});

test('the categories can be pressed while the wallet sheet slides away', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000802');
  await openApp(page);
  const cricket = await spotOf(button(page, 'Cricket'));
  await button(page, /^Open wallet/).tap();
  await tapBoth(page, await spotOf(button(page, 'Close sheet')), cricket);
  await expect(page).toHaveURL(/cricket/);
});

test('a sheet called back while the user closes it, and its order is answered, closes for good', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000804');
  await openApp(page);
  const yes = button(page, 'Yes, Will Brazil win?');
  // A handle to the element lets the test press the card later without Playwright checking whether
  // something covers it.
  const card = await yes.elementHandle();
  await yes.tap();
  const answer = await hold(page, /trading\/orders$/, 'POST');
  // The wait is set up before the tap, or a quick request could slip by.
  const asked = page.waitForRequest(/trading\/orders$/);
  await button(page, 'Trade').tap();
  await asked;

  await stopTime(page);
  await page.keyboard.press('Escape');
  // The answer arrives 40 ms into the closing, and the card is pressed 60 ms after that, while the
  // sheet may still be on its way out.
  await page.clock.runFor(40);
  answer();
  await page.getByText(/^Order placed/).waitFor({ state: 'attached' });
  await page.clock.runFor(60);
  await card!.evaluate((pressed) => (pressed as HTMLElement).click()); // the sheet may still lie over it
  await page.clock.runFor(1500);
  await page.clock.resume();
  // A trial click only checks that "Trade" can be pressed, so the sheet is open again and no order
  // is sent.
  await button(page, 'Trade').click({ trial: true });
  await page.keyboard.press('Escape');
  await page.waitForTimeout(1200); // time to come back
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a form that comes late orders nothing until it can have been read', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000806');
  await openApp(page);
  const yes = button(page, 'Yes, Will Brazil win?');
  const trade = button(page, 'Trade');
  await yes.tap();
  // Learned from a first opening, because the next taps come before the button exists.
  const spot = await spotOf(trade);
  await page.reload();
  await page.clock.fastForward(2000);

  const answer = await hold(page, '**/place-order-context/*');
  const asked = page.waitForRequest('**/place-order-context/*');
  await yes.tap();
  await asked;
  await page.touchscreen.tap(...spot); // nothing seems to happen
  await stopTime(page);
  await page.clock.runFor(2000);
  answer();
  // Moves on in steps of 20 ms, so the moment when the form appears is known to within one step.
  await passUntil(
    async () => (await trade.count()) > 0,
    () => page.clock.runFor(20),
  );
  await page.clock.runFor(400);
  // About 400 ms after the form came, this press is too early to count.
  await page.touchscreen.tap(...spot);
  await page.clock.runFor(500);
  // Runs in real time and leaves the stopped page clock alone, so the form grows no older: 400,
  // 500 and 100 ms add up to the second named below.
  await page.waitForTimeout(300); // until an order would have been taken
  expect(account.orders).toHaveLength(0);
  await page.clock.runFor(100);
  await page.touchscreen.tap(...spot); // now it has been in sight for a second, though the last press was early
  await page.clock.runFor(500);
  await expect.poll(() => account.orders.length).toBe(1);
});
