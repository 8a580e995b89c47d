/*
 * Works the trade sheet in a browser and then compares what the page shows with what the sandbox
 * servers hold. A test signs in a phone number of its own, opens the app, opens the sheet through
 * a helper or by hand, and fills in the form. The account and the servers are objects within the
 * test's reach, so it reads and changes their state directly, past the page. Signing in comes
 * before the app is opened. Where an order is checked, the wait for its toast comes first; without
 * it the account might not have the order yet.
 */
import type { Page } from '@playwright/test';
import type { Account } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

/** Opens the sheet from a card that also lists what the user has in its market. */
async function openSheet(page: Page) {
  const price = page.getByRole('button', { name: /^Yes ₹/ }).first();
  const more = button(page, 'Load more');
  // Either button may come first, and both can be there at once. Playwright's strict mode refuses
  // a wait on two matches, so first() picks one.
  await price.or(more).first().waitFor();
  // The events come first, page by page.
  while (!(await price.isVisible())) {
    await more.click();
    await price.or(more).first().waitFor();
  }
  await price.click();
  await button(page, 'Trade').waitFor();
}

/** The same for the first time on a page, which asks the servers for the market: it tells which one that is. */
async function openFirstSheet(page: Page, servers: Servers) {
  // Listening starts before the click, since a request sent in between would be missed. The
  // market's number is the last part of the request's path, and with it the test gets the servers'
  // own market object, which it can read and change.
  const asked = page.waitForRequest(/place-order-context/);
  await openSheet(page);
  return servers.world.market((await asked).url().split('/').at(-1)!);
}

/**
 * The account's own records have prices in paise. This looks the same orders up by number in the
 * form that has a numeric status and limitPrice as text in rupees, and keeps the account's
 * sequence.
 */
const ordersOf = (account: Account, servers: Servers) =>
  account.orders.map(({ orderId }) => servers.order(orderId)!);

test('a market buy spends the amount at most, and the toast leads to the order', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000101');
  await openApp(page);
  await openFirstSheet(page, servers);
  await choose(page, 'Market');
  await expect(button(page, 'Trade')).toBeDisabled();
  await field(page, 'Amount to spend').fill('50');
  // The button adds to what was typed: 50 + 50 = 100, the sum that price times shares may not pass
  // below.
  await button(page, '+₹50').click();
  // Read before the order goes out, so that the number of shares promised can be held against the
  // number ordered.
  const estimate = await page.getByText(/shares at ₹/).textContent();
  await button(page, 'Trade').click();

  await page.getByText(/^Order placed/).waitFor();
  const [order] = ordersOf(account, servers);
  expect(order).toMatchObject({ status: 3, tradeType: 1 });
  expect(estimate).toContain(`${order!.shares} shares`);
  expect(Number(order!.limitPrice) * order!.shares).toBeLessThanOrEqual(100);
  await page.getByText('View order').click();
  await page.waitForURL(`**/order/${order!.orderId}?marketNo=${order!.marketNo}`);
});

test('a limit order goes out at the price on screen and is listed at once', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000102');
  await openApp(page);
  await openFirstSheet(page, servers);
  await button(page, '+100').click();
  // The form starts with 10 shares, and the button adds to them: 10 + 100 = 110.
  await expect(field(page, 'Shares')).toHaveValue('110');
  // The third decimal is cut off and not rounded: 0.256 goes out as 0.25, where rounding would
  // give 0.26 and a dearer order.
  await field(page, 'Limit price').fill('0.256');
  // The server's lists trail a placement: this one never comes.
  await page.route(/trading\/orders\?/, () => {});
  await button(page, 'Trade').click();

  await page.getByText(/^Order placed/).waitFor();
  expect(ordersOf(account, servers)).toMatchObject([{ status: 1, limitPrice: '0.25', shares: 110 }]);
  // With the list request left unanswered, the row can't come from that list. The pattern above
  // asks for a question mark, so a request to the same path without a query still passes.
  await button(page, 'Open Orders').click();
  await page.getByTestId('page-all').getByText('₹0.25', { exact: true }).waitFor();
});

test('some shares are sold, and then all the others', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000103');
  await openApp(page);
  const market = await openFirstSheet(page, servers);
  await page.keyboard.press('Escape');
  // High enough to fill whole: a rest in the book would stand in the way of the sale.
  const price = market.asks[0]!.yesPrice + 100;
  // Placed straight at the exchange, past the page, so that the test starts from a known holding
  // of 30 shares.
  servers.world.exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares: 30 });
  // Adds up the free shares of the lots anew at each call, so it can be polled. The holding must
  // exist by then, or the lookup fails.
  const held = () => account.holdings.get(market.marketNo)!.lots.reduce((sum, lot) => sum + lot.free, 0);

  // The shares were bought behind the page's back; loading it again lets the sheet start from the
  // new holding.
  await page.reload();
  await page.clock.fastForward(2000);
  const sell = button(page, 'Sell Yes');
  const openSale = async () => {
    await openSheet(page);
    await choose(page, 'Sell');
    await choose(page, 'Market');
  };
  await openSale();
  await field(page, 'Shares').fill('12');
  // The estimate has to count the 12 shares before the sale is sent. Afterwards 30 - 12 = 18 are
  // left.
  await page.getByText('12 shares at ₹').waitFor();
  await sell.click();
  await page.getByText(/^Order placed/).waitFor();
  expect(held()).toBe(18);

  await openSale();
  // Two presses add 20 shares, more than the 18 still held whatever the field began with, so the
  // form must object and lock the button.
  await button(page, '+10').click();
  await button(page, '+10').click();
  await page.getByText('You don’t hold enough shares to sell this quantity.').waitFor();
  await expect(sell).toBeDisabled();
  await button(page, 'Max').click();
  await sell.click();
  // Polled from the account and not awaited through the toast, because the first sale's toast has
  // the same text and could satisfy the wait too early.
  await expect.poll(held).toBe(0);
});

test('a refused order says why, keeps what was entered and goes out once it fits', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000104');
  await openApp(page);
  const market = await openFirstSheet(page, servers);
  // A copy, because the next line changes the limits object in place and the old values are put
  // back at the end.
  const limits = { ...market.limits };
  // Lowered after the sheet has asked for its market, so the form can still let 70 shares through
  // to be refused.
  market.limits.orderShares = 60;
  await field(page, 'Limit price').fill('1.5');
  await field(page, 'Shares').fill('70');
  await button(page, 'Trade').click();
  await page
    .getByText('You cannot place 70 shares in one order. The maximum for this market is 60 shares.')
    .waitFor();
  await expect(field(page, 'Limit price')).toHaveValue('1.5');
  // 70 - 10 = 60, which is exactly the maximum and therefore allowed. The change must also take
  // away the message about the 70.
  await button(page, '-10').click();
  await expect(page.getByText('You cannot place 70 shares')).toBeHidden();
  await button(page, 'Trade').click();
  await page.getByText(/^Order placed/).waitFor();
  market.limits = limits;
  // The list must match in length too, so this also shows that the refused attempt left no order
  // behind.
  expect(ordersOf(account, servers)).toMatchObject([{ limitPrice: '1.50', shares: 60 }]);
});

test('expiry, book profit and stop loss reach the server as set', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000105');
  await openApp(page);
  const market = await openFirstSheet(page, servers);
  await field(page, 'Limit price').fill('1');

  await button(page, 'Expiry').click();
  // The switch has no name here, and strict mode demands a single match. These steps therefore
  // depend on one switch being on screen at a time, which fixes the sequence of opening a part and
  // then switching it on.
  await page.getByRole('switch').click();
  await page.getByRole('tab', { name: 'Custom' }).click();
  await button(page, 'Decrease Minute').click();
  await button(page, 'Done').click();
  await button(page, 'Change Date & Time').waitFor();

  await button(page, 'Book Profit').click();
  await page.getByRole('switch').click();
  await field(page, 'Price ₹').fill('9.85');
  await button(page, 'Stop Loss').click();
  await page.getByRole('switch').click();
  // The limit price has a button of the same name further up, so the last one belongs to the stop
  // loss. One press lowers its price by a paisa, from 90 to 89.
  await button(page, 'Decrease price').last().click();
  // One share more than the order's 10, so the form must refuse; 4 then passes. The book profit's
  // quantity is left alone and covers all 10.
  await field(page, 'Quantity').fill('11');
  await button(page, 'Trade').click();
  await page.getByText('Stop Loss shares must be less than or equal to the order shares (10).').waitFor();
  await field(page, 'Quantity').fill('4');
  await button(page, 'Trade').click();

  await page.getByText(/^Order placed/).waitFor();
  const [order] = ordersOf(account, servers);
  expect(order).toMatchObject({ limitPrice: '1.00', expiryType: 'datetime' });
  // Measured on the servers' clock. The expiry is checked between two bounds, more than a minute
  // ahead and before the market closes.
  const expiresInMin = (Date.parse(order!.expiresAt!) - servers.now()) / 60_000;
  expect(expiresInMin).toBeGreaterThan(1);
  expect(Date.parse(order!.expiresAt!)).toBeLessThan(market.closesAtMs);
  // The market keeps the legs of its accounts together, so the user's own are picked out by
  // account.
  const legs = market.automations.filter((leg) => leg.account === account);
  expect(legs).toMatchObject([
    { kind: 'book_profit', price: 985, shares: 10 },
    { kind: 'stop_loss', price: 89, shares: 4 },
  ]);
});

test('a sheet that was closed still tells what became of its order', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000107');
  await openApp(page);
  const market = await openFirstSheet(page, servers);
  const { switches } = servers;
  // Holds back the answer to one placement for 700 ms, long enough for Escape to close the sheet
  // first. The missing Trade button proves that it was gone, and the toast must come all the same.
  const late = { path: '/v1/trading/orders', method: 'POST', delayMs: 700, times: 1 };
  switches.spoiled = [late];
  await field(page, 'Limit price').fill('0.8');
  await button(page, 'Trade').click();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Trade')).toHaveCount(0);
  await page.getByText(/^Order placed/).waitFor();
  expect(ordersOf(account, servers)).toMatchObject([{ marketNo: market.marketNo, status: 1 }]);
});

test('what speaks against an order covers no field and leaves the button in its place', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919876543211');
  await openApp(page, '/market/10001');
  await page.getByRole('button', { name: /^MI/ }).click();
  const sheet = page.getByRole('dialog', { name: 'Will Mumbai Indians win the match?' });
  await sheet.getByRole('button', { name: 'Book Profit' }).click();
  await sheet.getByRole('switch').click();
  const quantity = sheet.getByRole('textbox', { name: 'Quantity' });
  await quantity.fill('9999');
  await quantity.blur();
  // Hides the helper of the same name for the rest of this test.
  const button = sheet.getByRole('button', { name: 'Trade', exact: true });
  const place = await button.boundingBox();
  await button.click();
  const message = (await sheet.getByRole('alert').boundingBox())!;
  // The form may need a moment to move, hence the poll. Both values are upper edges, so the 30 px
  // leave room for the field's own height above the message.
  await expect.poll(async () => (await quantity.boundingBox())!.y).toBeLessThan(message.y - 30);
  // Zero digits means a difference under half a pixel: the message may not push the button away
  // from the user's finger.
  expect((await button.boundingBox())!.y).toBeCloseTo(place!.y, 0);
});

/** The user's own, which the page may refuse; then no answer comes. */
const pressBack = (page: Page) => page.goBack({ timeout: 500 }).catch(() => null);

test('Back closes the sheet and stays on the screen, and the next one leads on', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000108');
  await openApp(page);
  const sheet = page.getByRole('dialog', { name: 'Will Brazil win?' });
  await openSheet(page);
  await pressBack(page); // from the app's first page it would lead out of the app
  await expect(sheet).toHaveCount(0);
  await expect(button(page, 'Explore')).toBeVisible();

  await page.getByText('Will Brazil win?').last().click();
  await page.waitForURL('**/market/*');
  await page.getByRole('button', { name: /^Yes/ }).last().click();
  await sheet.waitFor();
  await pressBack(page);
  await expect(sheet).toHaveCount(0);
  // The sheet took the first Back for itself, so the address still names the market; the next Back
  // leaves it. Going forward must then find the market again in the history.
  expect(page.url()).toContain('/market/');
  await pressBack(page);
  await page.waitForURL((url) => url.pathname === '/');
  await page.goForward();
  await page.waitForURL('**/market/*');
});
