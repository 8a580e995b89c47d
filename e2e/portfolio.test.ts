import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('what the user holds becomes a closed position once its market ends, and leads back to it', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000311');
  const taker = servers.signIn('+919000000312').account;
  const { exchange } = servers.world;
  const market = [...servers.world.openMarkets()][0]!;
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  exchange.place({ account, market, side: 'yes', intent: 'buy', price: 600, shares: 10 });
  exchange.place({ account: taker, market, side: 'no', intent: 'buy', price: 400, shares: 10 });

  await openApp(page, '/portfolio');
  const row = page.getByRole('button', { name: market.title });
  await row.waitFor();
  await page.getByText('Invested ₹60.00').waitFor();

  exchange.settle(market, 'yes');
  await page.getByRole('tab', { name: 'Closed' }).click();
  await page.getByText('Won', { exact: true }).waitFor();
  const [closed] = [...account.holdings.values()];
  const gain = ((closed!.gross - closed!.fee) / 100).toFixed(2);
  await page.getByText(`Returns +₹ ${gain}`).waitFor();
  await page.getByText(`+₹${gain}`, { exact: true }).waitFor(); // the total above agrees
  await row.click();
  await page.waitForURL(`**/market/${market.marketNo}`);
  expect(account.holdings.size).toBe(1);
});
