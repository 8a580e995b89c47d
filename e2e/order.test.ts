/*
 * Takes one order through its life while its screen stays open: waiting, filled in part,
 * cancelled. The other side acts directly on the exchange, and each change is awaited on the page
 * before the next is made. At the end the market is settled, and the order's address has to lead
 * to the market instead.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('an order is followed on its screen: filled in part, cancelled, and its money comes back', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000301');
  const { exchange } = servers.world;
  const market = [...servers.world.openMarkets()][0]!;
  // Empties the book, so that the order finds nobody to match. The two lists are copied into a new
  // one first, as cancelling may change them during the walk.
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  const order = exchange.place({
    account,
    market,
    side: 'yes',
    intent: 'buy',
    price: 90,
    shares: 10,
  });
  const address = `/order/${order.orderId}?marketNo=${market.marketNo}`;
  await openApp(page, address);
  await page.getByText('Unmatched', { exact: true }).first().waitFor();
  // 10 shares at 90 paise are 900 paise.
  await page.getByText('₹9', { exact: true }).waitFor();

  const taker = servers.signIn('+919000000302').account;
  // 910 and 90 make up the full 1000, so the two orders meet. 4 of the 10 shares match, worth 4 ×
  // 90 = 360 paise, and the other 6 × 90 = 540 come back on cancelling.
  exchange.place({ account: taker, market, side: 'no', intent: 'buy', price: 910, shares: 4 });
  await page.getByText('Partial', { exact: true }).waitFor();
  await page.getByText('₹3.6', { exact: true }).waitFor();

  await page.getByRole('button', { name: 'Cancel order' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel order' }).click();
  await page.getByText('Partial & cancelled').waitFor();
  await page.getByText('₹5.4 returned to your wallet').waitFor();
  await expect(page.getByRole('button', { name: 'Cancel order' })).toHaveCount(0);
  expect(servers.order(order.orderId)).toMatchObject({ status: 4, matchedShares: 4 });

  // A notice leads to the order, too, unless its market is over.
  exchange.settle(market, 'yes');
  await page.goto(`${address}&marketWhenInactive=1`);
  await page.clock.fastForward(2000);
  await page.waitForURL(`**/market/${market.marketNo}`);
});
