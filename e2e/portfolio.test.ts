import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** The user holds 10 YES shares, bought at ₹6, and nothing else. */
async function withShares(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000311');
  const taker = servers.signIn('+919000000312').account;
  const { exchange } = servers.world;
  const market = [...servers.world.openMarkets()][0]!;
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  exchange.place({ account, market, side: 'yes', intent: 'buy', price: 600, shares: 10 });
  exchange.place({ account: taker, market, side: 'no', intent: 'buy', price: 400, shares: 10 });
  return { account, exchange, market };
}

test('what the user holds becomes a closed position once its market ends, and leads back to it', async ({
  page,
  servers,
}) => {
  const { account, exchange, market } = await withShares(page, servers);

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

test('a position that made a profit goes out as a sharp picture, with a link to its market', async ({
  page,
  servers,
}) => {
  const { exchange, market } = await withShares(page, servers);
  exchange.settle(market, 'yes');
  // In place of the browser's own window, which no test can reach.
  const sent: { type: string; width: number; text: string }[] = [];
  await page.exposeFunction('tellSent', (one: (typeof sent)[number]) => void sent.push(one));
  await page.addInitScript(() => {
    const { tellSent } = globalThis as unknown as { tellSent: (one: object) => Promise<void> };
    navigator.canShare = () => true;
    navigator.share = async ({ files, text } = {}) => {
      const picture = files![0]!;
      const { width } = await createImageBitmap(picture);
      await tellSent({ type: picture.type, width, text });
    };
  });

  await openApp(page, '/portfolio?tab=closed');
  await page.getByRole('button', { name: 'Share' }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByText(market.title).waitFor();
  await sheet.getByRole('button', { name: 'Share' }).click();
  await expect.poll(() => sent).toHaveLength(1);
  const [{ type, width, text }] = sent as [(typeof sent)[number]];
  expect(type).toBe('image/png');
  expect(width).toBeGreaterThan(2 * page.viewportSize()!.width);
  expect(text).toContain(market.title);
  expect(new URL(text.split(' ').at(-1)!).searchParams.get('m')).toBe(market.marketNo);

  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Positions' }).click(); // the link chose the other one only once
  await page.getByText('No orders').waitFor();
});
