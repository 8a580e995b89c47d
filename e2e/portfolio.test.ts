/*
 * Checks the portfolio against positions and orders that the tests place straight in the sandbox's
 * exchange, not through the app's form. withShares makes one filled position, and waitInMarkets
 * adds resting orders that lengthen the list. The tests then settle a market, move its price or
 * leave the screen and return, and compare the page with the sandbox or with its own earlier
 * layout. The exchange counts in paise: 10 shares at 600 show as ₹60.00.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import type { ListedMarket } from '../sandbox/world';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** The user holds 10 YES shares, bought at ₹6, and nothing else. */
async function withShares(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000311');
  const taker = servers.signIn('+919000000312').account;
  const { exchange } = servers.world;
  const market = [...servers.world.openMarkets()][0]!;
  // With the resting orders gone, the two orders below can meet only each other. The loop runs
  // over a copy, as cancelling changes the market's lists.
  for (const other of [...market.bids, ...market.asks]) exchange.cancel(other);
  // YES at 600 and NO at 400 add up to 1,000 paise, so the two orders fill each other.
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
  // Gross less the fee, turned from paise into rupees: 3,920 would read 39.20. Taking both from
  // the holding keeps the fee's rate out of the test.
  const gain = ((closed!.gross - closed!.fee) / 100).toFixed(2);
  await page.getByText(`Returns +₹ ${gain}`).waitFor();
  await page.getByText(`+₹${gain}`, { exact: true }).waitFor(); // the total above agrees
  await row.click();
  await page.waitForURL(`**/market/${market.marketNo}`);
  // Settling and opening the position must neither remove it nor add a second one.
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
    // The picture is measured inside the page, because an exposed function takes only plain,
    // serializable values; type, width and text are enough.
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
  // Sought within the sheet, since the button that opened it has the same name.
  await sheet.getByRole('button', { name: 'Share' }).click();
  await expect.poll(() => sent).toHaveLength(1);
  const [{ type, width, text }] = sent as [(typeof sent)[number]];
  expect(type).toBe('image/png');
  // The viewport is measured in CSS pixels: on a screen 400 wide the picture must have more than
  // 800 pixels to look sharp.
  expect(width).toBeGreaterThan(2 * page.viewportSize()!.width);
  expect(text).toContain(market.title);
  // The link is the last word of the text, and its m parameter carries the market's number.
  expect(new URL(text.split(' ').at(-1)!).searchParams.get('m')).toBe(market.marketNo);

  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Positions' }).click(); // the link chose the other one only once
  await page.getByText('No orders').waitFor();
});

/** More orders than fit on the screen, each at one paisa, so that it waits. */
function waitInMarkets(account: Account, { world }: Servers, markets: readonly ListedMarket[]) {
  for (const market of markets)
    world.exchange.place({ account, market, side: 'yes', intent: 'buy', price: 1, shares: 1 });
}

test('total and rows follow the prices together, and whoever stands at the top sees new orders come', async ({
  page,
  servers,
}) => {
  const { account, exchange, market } = await withShares(page, servers);
  const others = [...servers.world.openMarkets()].filter((other) => other !== market);
  waitInMarkets(account, servers, others.slice(0, 12));
  await openApp(page, '/portfolio');
  // The label's parent holds the value and the returns too, so one locator serves for the text and
  // for the position.
  const total = page.getByText('Current value').locator('..');
  await expect(total).toContainText('₹60.00');

  const [buyer, seller] = ['+919000000313', '+919000000314'].map((phone) => servers.signIn(phone).account);
  const trade = { market, intent: 'buy', shares: 1 } as const;
  // Two other users trade one share at 200, which sets the new price. The user's 10 shares are
  // then worth 2,000 paise, ₹20.00, which is ₹40.00 less than they cost.
  exchange.place({ ...trade, account: buyer!, side: 'yes', price: 200 });
  exchange.place({ ...trade, account: seller!, side: 'no', price: 800 });
  // Moves the page's clock on by 31 seconds so that its timers fall due without a real wait.
  await page.clock.fastForward(31_000);
  // The total has a hyphen before the amount while the row has a true minus sign, so neither check
  // can be met by the other's text.
  await expect(total).toContainText('₹20.00Returns: -₹40.00');
  await page.getByText('Returns −₹ 40.00').waitFor();

  const place = await total.boundingBox();
  // Index 20 lies beyond the 12 markets used above, so this order makes a new row.
  const newest = others[20]!;
  waitInMarkets(account, servers, [newest]);
  await page.getByText(newest.title).waitFor();
  await page.waitForTimeout(500); // a list that moves does so a moment later
  expect(await total.boundingBox()).toEqual(place);
});

test('Back from a market finds the list where it was', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000311');
  const markets = [...servers.world.openMarkets()].slice(0, 15);
  waitInMarkets(account, servers, markets);
  await openApp(page, '/portfolio');
  await page.getByText(markets.at(-1)!.title).waitFor();
  // The wheel turns whatever lies under the mouse, so the pointer has to be over the list first.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 500);
  const row = page.getByRole('button', { name: markets[7]!.title });
  // The row must be wholly in view, otherwise the click would scroll to it and spoil the position
  // measured below.
  await expect(row).toBeInViewport({ ratio: 1 });
  await page.waitForTimeout(500); // until it rests
  const place = await row.boundingBox();
  await row.click();
  await page.waitForURL(/market/);
  await page.goBack();
  await expect(row).toBeInViewport();
  await expect.poll(() => row.boundingBox()).toEqual(place);
});
