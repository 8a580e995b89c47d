/*
 * Follows one market, found by its title, in the browser and in the servers' world side by side.
 * The page is driven through small locator helpers, while other people's orders, closing and
 * settling go directly to the exchange. What the page shows is then held against the account and
 * market objects, which change as the servers work. Where timing matters, answers are delayed or
 * replaced before the step that needs them.
 */
import type { Page } from '@playwright/test';
import { FACE } from '../sandbox/book';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

const TITLE = 'Will Brazil win?';
const card = (page: Page) => page.getByRole('button', { name: TITLE }).first();
/**
 * Searches the open markets alone, so a test that closes or settles the market has to keep the
 * object it got before.
 */
const marketOf = ({ world }: Servers) => [...world.openMarkets()].find(({ title }) => title === TITLE)!;

/** Home lies below the market's page, with buttons of the same names. */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();
/**
 * Amounts are in paise: 1234 becomes ₹12.34. Thousands get no separator.
 */
const rupees = (paise: number) => `₹${(paise / 100).toFixed(2)}`;
/**
 * A string has to be the whole text, so 'Unmatched · 0' is not met by 'Unmatched · 0 / 10'. On a
 * pattern exact has no effect.
 */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true });

test('a card leads to its market, whole while the servers are still to answer', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000701');
  await openApp(page);
  await card(page).waitFor();
  // Set once the card is drawn, so the title on the next page has to come from what the app
  // already holds.
  servers.switches.spoiled = [{ path: '/v1/markets', delayMs: 60_000 }];
  await card(page).click();
  await page.waitForURL(`**/market/${marketOf(servers).marketNo}`);
  await expect(text(page, TITLE).first()).toBeVisible();
});

test('a market opened by its link shows at once that it is loading', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000701');
  servers.switches.spoiled = [{ path: '/v1/markets', delayMs: 60_000 }];
  // Not openApp, which skips the first 2000 ms and with them the state looked for here.
  await page.goto(`/market/${marketOf(servers).marketNo}`);
  await expect(page.locator('#root [aria-busy=true]').first()).toBeVisible();
  await expect(page.locator('#launch')).toHaveCount(0);
});

test('the other outcomes of a match come in above its market without moving it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000701');
  // Leaves time to measure the title before the outcomes arrive. Without the delay both boxes
  // could be taken with the tabs already in place, and the comparison would prove nothing.
  servers.switches.spoiled = [{ path: '/v1/events/', delayMs: 2000 }];
  await openApp(page, `/market/${marketOf(servers).marketNo}`);
  const title = text(page, TITLE).first();
  await title.hover(); // once it stands still
  const before = await title.boundingBox();
  await page.getByRole('tab', { name: /Draw/ }).waitFor();
  expect(await title.boundingBox()).toEqual(before);
});

test('an order placed from a card stands on its market, and can be cancelled there', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000702');
  const before = account.available.deposited;
  await openApp(page);
  await tapTwice(page, card(page));
  await button(page, /^Yes ₹/).click();
  await field(page, 'Limit price').fill('1');
  await tapTwice(page, button(page, 'Trade'));

  await text(page, 'Unmatched · 0 / 10').waitFor();
  await text(page, 'All · 1').waitFor();
  // Ten shares at ₹1 take 10 × 100 = 1000 paise, and take them once although Trade was tapped
  // twice.
  expect(account.available.deposited).toBe(before - 1000);
  await button(page, 'Cancel').click();
  // The first button asks, this one confirms; exact names keep the two apart.
  await button(page, 'Cancel order').click();
  await text(page, 'Unmatched · 0').waitFor();
  await text(page, 'Cancelled · 1').waitFor();
  await expect(button(page, 'Cancel')).toHaveCount(0);
  // Arrays are compared in length, too, so this also shows that the second tap placed no second
  // order.
  expect(account.orders.map(({ orderId }) => servers.order(orderId))).toMatchObject([{ status: 4 }]);
  expect(account.available.deposited).toBe(before);

  // One tap too many opened no second page.
  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a part of an order is sold, and order, footer and servers agree on what is left', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000703');
  const market = marketOf(servers);
  // One below the first ask, so that the purchases do not take that ask but meet the seller's
  // offer: a no at FACE - price is the other side of a yes at price.
  const price = market.asks[0]!.yesPrice - 1;
  // Enough for both orders at one price.
  const { account: seller } = servers.signIn('+919000000704');
  // 60 shares cover 20 + 30 and leave 10 on offer.
  const offer = { side: 'no', intent: 'buy', price: FACE - price, shares: 60 } as const;
  servers.world.exchange.place({ account: seller, market, ...offer });
  const buy = (shares: number) =>
    servers.world.exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares });
  buy(20);
  buy(30);
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, 'Sell').last().click(); // of the older order
  await choose(page, 'Market');
  // 20 tells that the sheet belongs to the first order; the other one has 30.
  await expect(field(page, 'Shares')).toHaveValue('20');
  await field(page, 'Shares').fill('5');
  // Were both taps to sell, 10 shares would go and the lots would end at 10 and 30.
  await tapTwice(page, button(page, 'Sell Yes'));

  await text(page, 'Sold · 5 / 5').waitFor();
  await text(page, 'Matched · 15 / 15').waitFor();
  const { lots } = account.holdings.get(market.marketNo)!;
  expect(lots.map(({ free }) => free)).toEqual([15, 30]);
  await text(page, rupees(lots[0]!.cost)).first().waitFor();
  const totals = button(page, /^Total Invested/);
  await expect(totals).toContainText(rupees(lots[0]!.cost + lots[1]!.cost));
  // 45 is 15 + 30. The last price is read after the sale, which may have moved it. At 400 the
  // footer would show 45 × 400 = 18000 paise, as ₹180.00.
  await expect(totals).toContainText(rupees(45 * market.lastYes));
});

test('a market that was closed too early opens again under the eyes of someone who holds shares', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000705');
  const market = marketOf(servers);
  const { exchange } = servers.world;
  const price = market.asks[0]!.yesPrice;
  exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares: 10 });
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, 'Sell').waitFor();
  // From here until the market is open again the page is neither reloaded nor pressed, so it has
  // to learn of both changes by itself.
  exchange.close(market);
  await text(page, 'The market is closed').waitFor();
  await expect(button(page, 'Sell')).toHaveCount(0);
  exchange.reopen(market);
  await expect(button(page, /^Yes ₹/)).toBeEnabled();
  await button(page, 'Sell').click();
  await expect(button(page, 'Sell Yes')).toBeEnabled();
});

test('a market settles under the eyes of someone about to buy more', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000704');
  const market = marketOf(servers);
  const { exchange } = servers.world;
  const price = market.asks[0]!.yesPrice;
  const { amount } = exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares: 10 });
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, /^Yes ₹/).click();
  await expect(button(page, 'Trade')).toBeEnabled();

  // The list of what is closed trails the settlement, and nobody tells when it has caught up.
  servers.switches.flags.set('userEvents', false);
  // Takes only requests with "closed" in their query; those for other positions still reach the
  // servers.
  const closed = /portfolio\/positions\?.*closed/;
  await page.route(closed, (route) => route.fulfill({ json: { ok: true, positions: [] } }));
  // Settled against the holder: yes shares pay nothing on a no, so the loss is the whole amount
  // paid.
  exchange.settle(market, 'no');
  await text(page, 'This market is not open for trading.').waitFor();
  await expect(button(page, 'Trade')).toBeDisabled();
  await page.keyboard.press('Escape');
  await text(page, 'SETTLED').waitFor();
  await expect(button(page, /^(Yes|No) ₹/)).toHaveCount(0);
  // Two elements up from the label stands the block that holds its figure as well.
  const result = text(page, 'You earned').locator('xpath=../..');
  await expect(result).toContainText('—'); // and not ₹0.00: who has bought shares has won or lost
  // Once the empty answer is gone, a later request gets the servers' own list, and the clock is
  // moved on to bring that request about. The sign expected is a true minus, not a hyphen: 4000
  // paise paid show as −₹40.00.
  await page.unroute(closed);
  await page.clock.fastForward(3000);
  await expect(result).toContainText(`−${rupees(amount)}`);
});
