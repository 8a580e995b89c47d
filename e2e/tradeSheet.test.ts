/*
 * Checks the arithmetic of the trade sheet, the way from its toast to the order, and how it
 * behaves on a small screen or with slow answers. The tests type into the form while changing
 * funds and offers directly on the sandbox servers, and expect the open page to follow. Prices and
 * money are in paise on the servers and in rupees on screen, so comparisons convert between them.
 * Signing in comes before the app is opened, and routes that hold or refuse a request are set
 * before the click that sends it.
 */
import type { Page } from '@playwright/test';
import { isActive } from '../sandbox/automations';
import { remaining } from '../sandbox/book';
import { deposit } from '../sandbox/payments';
import type { Servers } from '../sandbox/servers';
import { formatInrPrice } from '../src/market/money';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Leaves one offer of YES shares, so far above the last price. */
function offerDearly({ world }: Servers, marketNo: string, above: number) {
  const market = world.market(marketNo);
  // Looks at the best offer again in each round, so it ends once cancelling has emptied the list.
  while (market.asks[0]) world.exchange.cancel(market.asks[0]);
  const price = 1000 - (market.lastYes + above);
  const maker = world.accounts.open({ crowd: true });
  // Ample for 500 shares, which cost at most 500 × 1000 = 500,000 paise.
  maker.available.deposited = 1_000_000;
  world.exchange.place({ account: maker, market, side: 'no', intent: 'buy', price, shares: 500 });
  return market;
}

test('the sheet counts what is typed, what there is to spend and what the order really pays', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000121');
  await openApp(page, '/market/10001');
  await page.getByRole('button', { name: /^MI/ }).click();
  const trade = button(page, 'Trade');
  await trade.waitFor();

  const shares = field(page, 'Shares');
  await shares.fill('');
  // Key by key, because fill would set the whole text at once. The field takes the point but no
  // digits after it, and leaving it drops the point as well.
  await shares.pressSequentially('3.99');
  await expect(shares).toHaveValue('3.');
  await shares.blur();
  await expect(shares).toHaveValue('3');

  await field(page, 'Limit price').fill('4');
  await button(page, 'Max').click();
  await expect(shares).toHaveValue('250'); // for ₹1,000
  await button(page, 'Increase price').click();
  // After Max the number follows the price: 1000 / 4.01 is 249.4, cut to 249 so that the order
  // stays within the funds.
  await expect(shares).toHaveValue('249');
  await expect(trade).toBeEnabled();

  // Devanagari digits for 300. At ₹4.01 they cost ₹1,203, more than the ₹1,000 there is; the ₹500
  // deposited next covers it. A typed number stays, unlike one set by Max.
  await shares.fill('३००');
  await page.getByText(/^Add funds/).waitFor();
  deposit(servers.world, account, 50_000);
  await expect(trade).toBeEnabled();
  await expect(shares).toHaveValue('300');
  await expect(field(page, 'Limit price')).toHaveValue('4.01');

  const market = offerDearly(servers, '10001', 30);
  const last = market.lastYes;
  // Switches a leg on and returns the price it suggests, in paise. Rounding is needed because a
  // product such as 4.35 * 100 comes out slightly under 435.
  const legPrice = async (name: string) => {
    await button(page, name).click();
    await page.getByRole('switch').click();
    return Math.round(Number(await field(page, 'Price ₹').inputValue()) * 100);
  };
  await page.getByRole('radio', { name: 'Market', exact: true }).click();
  await field(page, 'Amount to spend').fill('100');
  await page.getByText(`shares at ${formatInrPrice((last + 30) / 100)}`).waitFor();
  // Book profit lies ten paise above what the order pays, stop loss ten below the last price. With
  // 600 last and 630 to pay these are 640 and 590. Ten below the 630 would be 620, which the last
  // price has already passed, and the leg would sell at once.
  expect(await legPrice('Book Profit')).toBe(last + 40);
  expect(await legPrice('Stop Loss')).toBe(last - 10);
  await page.waitForTimeout(500); // time to read the new price
  await trade.click();
  await page.getByText(/^Order placed/).waitFor();

  servers.advance(5000); // time for a leg that has been reached to sell
  const [order] = account.orders;
  expect(order).toMatchObject({ intent: 'buy', price: last + 30, status: 'filled' });
  expect(remaining(order!)).toBe(0);
  // A leg that had been triggered would have added a selling order, so one order and two active
  // legs mean that neither was.
  expect(account.orders).toHaveLength(1);
  const legs = market.automations.filter((leg) => leg.account === account && isActive(leg));
  expect(legs.map(({ kind, shares: guarded }) => [kind, guarded])).toEqual([
    ['book_profit', order!.shares],
    ['stop_loss', order!.shares],
  ]);
});

test('"View order" leads to the order, whatever lies over it, and the next sheet opens', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000122');
  await openApp(page, '/market/10001');
  const openSheet = () => page.getByRole('button', { name: /^MI/ }).click();
  const openPosition = () => page.getByRole('button', { name: /^Total Invested/ }).click();
  // One round with nothing over the toast, one with the position and one with a new sheet. The
  // position comes after the first round because it needs shares to show.
  for (const cover of [null, openPosition, openSheet]) {
    await openSheet();
    await field(page, 'Limit price').fill('9');
    await button(page, 'Trade').click();
    await page.getByText(/^Order placed/).waitFor();
    // The old sheet must be gone first, or the wait for the cover's dialog would be met by it.
    await expect(page.getByRole('dialog')).toHaveCount(0);
    if (cover) {
      await cover();
      await page.getByRole('dialog').waitFor();
    }
    await page.getByText('View order').click();
    await page.waitForURL(`**/order/${account.orders.at(-1)!.orderId}?marketNo=10001`);
    await page.getByText('Order detail').waitFor();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await page.goBack();
  }
});

const STATUS_BAR = 40;

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 640 } });

  test('a toast leaves in sight why the order failed, and is itself below the status bar', async ({
    page,
    servers,
    allowed,
  }) => {
    allowed.push(/400/);
    const devTools = await page.context().newCDPSession(page);
    // Gives the browser page an inset such as a phone's status bar makes, before the app is
    // loaded. It goes through the Chrome DevTools protocol and so needs a Chromium browser.
    await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: STATUS_BAR } });
    const account = await signedIn(page, servers, '+919000000129');
    deposit(servers.world, account, 100_000);
    const market = servers.world.market('10001');
    // Goes straight to the exchange, so the refusal that the route below gives the page's own
    // order doesn't touch it.
    const buy = () =>
      servers.world.exchange.place({ account, market, side: 'yes', intent: 'buy', price: 900, shares: 5 });
    buy();
    await openApp(page, '/market/10001');
    await page.getByRole('button', { name: /^MI/ }).click();
    await page.route('**/v1/trading/orders', (route) =>
      route.fulfill({ status: 400, json: { message: 'No.' } }),
    );
    await button(page, 'Trade').click();
    await page.getByRole('alert').waitFor();
    buy(); // on another phone
    const toast = page.getByText(/^Filled 5/);
    await toast.click({ trial: true }); // once it stands
    // Both boxes are measured together after the toast has stopped moving; a box taken during the
    // animation would say nothing about where it ends up.
    const [told, failed] = await Promise.all(
      [toast, page.getByRole('alert')].map((one) => one.boundingBox()),
    );
    expect(told!.y).toBeGreaterThan(STATUS_BAR);
    expect(told!.y + told!.height).toBeLessThan(failed!.y);
  });
});

test("the form's questions don't wait for each other", async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000131');
  await openApp(page);
  const asked = page.waitForRequest('**/place-order-context/*');
  // Holds the market's answer until the other question has been sent. A form that asked them one
  // after the other would wait here for good, and the Trade button would never appear.
  await page.route(/\/v1\/markets\/\d+$/, async (route) => {
    await asked;
    await route.continue();
  });
  await button(page, 'Yes, Will Brazil win?').tap();
  await button(page, 'Trade').waitFor();
});
