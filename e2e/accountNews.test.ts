/*
 * Changes the sandbox's markets, accounts and follows directly while a page stands open, and
 * checks that the screen follows. `trade` gives a user a filled order by setting `someone` against
 * it, and each test signs in with a phone number of its own. Where news is told by hand, the state
 * is changed first and the page must already be subscribed.
 */
import type { Page } from '@playwright/test';

import { deposit } from '../sandbox/payments';
import { copyLeaderOf, follow } from '../sandbox/people';
import type { Servers } from '../sandbox/servers';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * `exact` counts only for a plain string; a pattern must carry its own anchors, as in /^Sell/.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** Somebody with a lot of money on the other side of every order. */
function someone(servers: Servers) {
  const { account } = servers.signIn('+919000000699');
  deposit(servers.world, account, 100_000_000);
  return account;
}

/** Fills at once, whatever the book holds. */
function trade(
  servers: Servers,
  account: ReturnType<typeof someone>,
  marketNo: string,
  order: { intent: 'buy' | 'sell'; price: number; shares: number },
) {
  const { world } = servers;
  const { exchange } = world;
  const market = world.market(marketNo);
  // The book is emptied first, since an older order at a better price would be matched instead.
  // The spread makes a copy, so cancelling cannot disturb the loop.
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  const { intent, price, shares } = order;
  // Prices of yes and no add up to 1000. A buy of yes at 600 is met by a buy of no at 400; a sale
  // of yes at 500 is met by a buy of yes at 500.
  const [side, yesPrice] = intent === 'buy' ? (['no', 1000 - price] as const) : (['yes', price] as const);
  // The other side has to be in the book before the user's order, which then fills on arrival.
  exchange.place({ account: someone(servers), market, side, intent: 'buy', price: yesPrice, shares });
  return exchange.place({ account, market, side: 'yes', ...order });
}

test('whoever watches a market to its end reads what was lost, there and in the portfolio', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000601');
  const { orderId } = trade(servers, account, '10001', { intent: 'buy', price: 600, shares: 10 });
  trade(servers, account, '10001', { intent: 'sell', price: 500, shares: 2 });
  await openApp(page, '/market/10001');
  const market = servers.world.market('10001');
  // The position must be on the screen before the market closes, or the page would not have
  // watched the end.
  await button(page, /^Sell/).first().waitFor();
  servers.world.exchange.close(market);
  await page
    .getByText(/closed/i)
    .first()
    .waitFor();
  servers.world.exchange.settle(market, 'no');

  const row = servers.order(orderId)!;
  // Ten shares bought at 600, two sold, eight left. At ₹6 each they cost ₹48, and "no" makes them
  // worthless; the loss on the two sold is not in this figure.
  expect(row.settlementPnl).toBe('-48.00');
  await page.getByText('−₹48.00').waitFor();
});

test('an order that the market ends a moment after it was placed is told', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000602');
  await openApp(page, '/market/10001');
  await button(page, /^MI/).click();
  // The order has to rest unfilled, or closing the market would have nothing to cancel.
  await page.getByRole('textbox', { name: 'Limit price', exact: true }).fill('0.5');
  await button(page, 'Trade').click();
  await page.getByText(/^Order placed/).waitFor();
  servers.world.exchange.close(servers.world.market('10001'));
  await page.getByText('Order cancelled', { exact: true }).waitFor();
  expect(account.orders.map(({ orderId }) => servers.order(orderId)!.status)).toEqual([5]);
});

test('the page for a new PIN takes the place of an open sheet', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000603');
  const address = '**/v1/auth/pin/status';
  await page.route(address, (route) => route.fulfill({ json: { pinSet: false } }));
  // Holds the answer back until `tell` is called, so that the sheet is already open when the page
  // learns that no PIN is set.
  const tell = await hold(page, address);
  await openApp(page, '/market/10001');
  await button(page, /^MI/).click();
  await button(page, 'Trade').waitFor();
  tell();
  await page.waitForURL('**/set-pin');
  await expect(button(page, 'Trade')).toHaveCount(0);
});

test('earnings and followers are right where their news comes in, and what is being typed stays', async ({
  page,
  servers,
}) => {
  const { world } = servers;
  const account = await signedIn(page, servers, '+919000000604');
  await openApp(page, '/profile/copy');
  const fee = page.getByRole('textbox', { name: 'Your fee on copier wins' });
  await fee.fill('7');
  // News told before the page has subscribed would reach nobody.
  await expect.poll(() => servers.live.hasSubscribers('user', String(account.id))).toBe(true);
  copyLeaderOf(account).earned += 279;
  const payload = { amountMinor: 279, rewardFor: 'a copied trade' };
  world.tellUser({ account, eventType: 'BONUS_CREDIT', market: null, payload });
  await page.getByText('₹2.79', { exact: true }).waitFor();
  await expect(fee).toHaveValue('7');

  // Slows the reading that follows the save, so that the 8 is typed before the saved 7 comes back.
  servers.switches.spoiled = [{ path: '/v1/copy/leader', method: 'GET', delayMs: 500 }];
  // Waited for from before the click, so that the answer cannot slip by.
  const readAnew = page.waitForResponse(
    (answer) => answer.url().endsWith('/copy/leader') && answer.request().method() === 'GET',
  );
  await button(page, 'Save').click();
  await page.getByText('Copy settings saved').waitFor();
  await fee.fill('8');
  await readAnew;
  await page.waitForTimeout(300); // until the page has read it
  await expect(fee).toHaveValue('8');

  await openApp(page, '/profile');
  await button(page, /^0 Followers/i).waitFor();
  await expect.poll(() => servers.live.hasSubscribers('user', String(account.id))).toBe(true);
  follow(someone(servers), account);
  // The payload is empty, so the new count of followers cannot be taken from the news itself.
  world.tellUser({ account, eventType: 'USER_FOLLOWED', market: null, payload: {} });
  await button(page, /^1 Followers/i).waitFor();
});
