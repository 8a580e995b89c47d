/*
 * Tests presses that come at awkward moments: right after an order, after a refusal, with the
 * keyboard up or while a sheet moves. spotOf gives a point and the raw touchscreen taps it, so
 * whatever lies there gets the press, without the checks and retries of a locator's tap. Where the
 * moment counts, stopTime halts the page's clock and runFor moves it on in known steps. Whether an
 * order went out is read from the sandbox account, not from the screen alone.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { passUntil, spotOf, stopTime } from './tapOn';

/**
 * exact applies to names given as strings; a pattern such as /^Yes ₹/ matches whatever price
 * follows.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

const SMALL_PHONE = { width: 360, height: 640 };

const marketOf = ({ world }: Servers) =>
  [...world.openMarkets()].find(({ title }) => title === 'Will Brazil win?')!;
/**
 * Gives texts such as "yes 10", so a comparison of the whole list also catches an order that went
 * out twice. The tests leave the number of shares alone, so 10 is what the form starts with.
 */
const ordersOf = ({ orders }: Account) => orders.map(({ side, shares }) => `${side} ${shares}`);

for (const next of ['no', 'yes'] as const) {
  test(`on a market's page "${next}" can be bought as soon as an order is placed`, async ({
    page,
    servers,
  }) => {
    const account = await signedIn(page, servers, '+919000000831');
    await openApp(page, `/market/${marketOf(servers).marketNo}`);
    await button(page, /^Yes ₹/).tap();
    await button(page, 'Trade').tap();
    // Waits just for the message to be in the document, not for it to be visible, so that the next
    // tap comes as early as it can.
    await page.getByText(/^Order placed/).waitFor({ state: 'attached' });
    // Where the sheet slid away a moment ago.
    await page.touchscreen.tap(...(await spotOf(button(page, next === 'no' ? /^No ₹/ : /^Yes ₹/))));
    await button(page, 'Trade').tap();
    // Both orders must be there, once each and in this order: a tap that got lost would leave one,
    // a doubled one would make three.
    await expect.poll(() => ordersOf(account)).toEqual(['yes 10', `${next} 10`]);
  });
}

test('"Trade" goes again after a refusal', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000832');
  const market = marketOf(servers);
  // The limits are copied, so the change stays with this market. Ten shares are more than 5 and
  // get refused; with 60 further down the same order passes.
  market.limits = { ...market.limits, orderShares: 5 };
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, /^Yes ₹/).tap();
  const spot = await spotOf(button(page, 'Trade'));
  await page.touchscreen.tap(...spot);
  await page.getByText(/^You cannot place 10 shares/).waitFor();
  await page.waitForTimeout(500);
  market.limits.orderShares = 60;
  // The same point as before, with nothing touched in between: the button has to be in its place
  // and working again.
  await page.touchscreen.tap(...spot);
  await expect.poll(() => ordersOf(account)).toEqual(['yes 10']);
});

test('"Trade" goes again after the news of another price', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000836');
  const market = marketOf(servers);
  await openApp(page, `/market/${market.marketNo}`);
  await button(page, /^Yes ₹/).tap();
  await page.getByRole('radio', { name: 'Market', exact: true }).tap();
  await field(page, 'Amount to spend').fill('50');
  const estimate = page.getByText(/shares at ₹/);
  const before = await estimate.textContent();
  const spot = await spotOf(button(page, 'Trade'));
  await stopTime(page);
  // Leaves one ask, the last in the list, so the sum to spend buys at another price than the one
  // estimated.
  while (market.asks.length > 1) servers.world.exchange.cancel(market.asks[0]!);
  // Time goes on in steps of 20 ms until the new estimate is on the screen, so the tap falls right
  // after the change.
  await passUntil(
    async () => (await estimate.textContent()) !== before,
    () => page.clock.runFor(20),
  );
  await page.touchscreen.tap(...spot);
  await page.getByText(/^The price has changed/).waitFor({ state: 'attached' });
  await page.clock.runFor(1300);
  // The first tap brought the news of the price and must not have bought anything.
  expect(ordersOf(account)).toEqual([]);
  await page.touchscreen.tap(...spot);
  await page.clock.resume();
  await expect.poll(() => ordersOf(account)).toHaveLength(1);
});

/** A phone's browser lays its keyboard over the page. */
async function showKeyboard(page: Page, height: number) {
  await page.evaluate((seen) => {
    // height is that of the keyboard: 260 leaves 380 of the 640 pixels in sight, and 0 gives them
    // all back. Being configurable, the property can be defined again when the keyboard goes.
    Object.defineProperty(visualViewport!, 'height', { value: seen, configurable: true });
    // Redefining the height raises no event, so the page has to be told of it.
    visualViewport!.dispatchEvent(new Event('resize'));
  }, SMALL_PHONE.height - height);
}

async function openBookProfit(page: Page) {
  await button(page, 'Trade').waitFor();
  // The parts of the form come in one after the other: before its turn each stands still, and then it moves.
  await page.waitForFunction(() =>
    document.getAnimations().every(({ effect }) => effect?.getComputedTiming().endTime === Infinity),
  );
  await button(page, 'Book Profit').tap();
  await page.getByRole('switch').tap();
}

test('on a small phone an order with a price for Book Profit goes out at the first press', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000833');
  await page.setViewportSize(SMALL_PHONE);
  await openApp(page, `/market/${marketOf(servers).marketNo}`);
  await button(page, /^Yes ₹/).tap();
  await openBookProfit(page);
  const price = field(page, 'Price ₹');
  // The upper edge of the sheet in whole pixels, so that fractions do not make two equal places
  // differ.
  const place = async () => Math.round((await page.getByRole('dialog').boundingBox())!.y);
  const atRest = await place();
  await price.tap();
  await showKeyboard(page, 260);
  await expect.poll(place).not.toEqual(atRest);
  await price.fill('9.8');
  await showKeyboard(page, 0);
  // The sheet has to be back before the button's place is taken, or the tap would go to where
  // "Trade" was with the keyboard up.
  await expect.poll(place).toEqual(atRest);
  await page.touchscreen.tap(...(await spotOf(button(page, 'Trade'))));
  await expect.poll(() => ordersOf(account)).toEqual(['yes 10']);
});

test('on a small phone the options of a filter stay in sight while one searches them', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000837');
  await page.setViewportSize(SMALL_PHONE);
  await openApp(page, '/search');
  await button(page, 'Filter: All markets').tap();
  await page.getByRole('menuitem', { name: 'Weather' }).tap();
  await button(page, 'Add filter').tap();
  await page.getByRole('menuitem', { name: 'City' }).tap();
  await page.getByPlaceholder('Search City…').tap();
  await showKeyboard(page, 290);
  await page.getByPlaceholder('Search City…').fill('lon');
  await page.touchscreen.tap(...(await spotOf(page.getByRole('checkbox', { name: 'London' }))));
  const apply = await spotOf(button(page, 'Apply'));
  // The keyboard covers the lowest 290 of 640 pixels, so "Apply" has to lie above 350 to be within
  // reach.
  expect(apply[1]).toBeLessThan(SMALL_PHONE.height - 290);
  await page.touchscreen.tap(...apply);
  await button(page, 'City: London').waitFor();
});

async function finger(page: Page) {
  // The touchscreen of Playwright makes whole taps only. Holding and moving a finger goes through
  // the DevTools protocol, which ties these tests to Chromium; touchEnd is sent without points,
  // since no finger is left.
  const devTools = await page.context().newCDPSession(page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints });
}

for (const [when, isHeldBefore] of [
  ['that slides out already', false],
  ['that closes under the finger', true],
] as const) {
  test(`a sheet ${when} can't be pulled back`, async ({ page, servers }) => {
    await signedIn(page, servers, '+919000000838');
    await openApp(page, `/market/${marketOf(servers).marketNo}`);
    await page.getByRole('link', { name: 'How it works' }).tap();
    const sheet = page.getByRole('dialog', { name: 'How it works' });
    await spotOf(sheet.getByRole('button').first()); // it stands
    await stopTime(page);
    const touch = await finger(page);
    // Escape starts the closing, and the 50 ms bring the sheet part of the way out.
    const close = async () => {
      await page.keyboard.press('Escape');
      await page.clock.runFor(50);
    };

    if (!isHeldBefore) await close();
    const x = 100;
    const y = (await sheet.boundingBox())!.y - 10; // its handle
    await touch('touchStart', { x, y });
    // Eight moves of 20 pixels, 160 in all, with about a frame's time between them. When the
    // finger is down first, the closing starts at 80, halfway through the pull.
    for (let up = 20; up <= 160; up += 20) {
      await touch('touchMove', { x, y: y - up });
      await page.clock.runFor(16);
      if (isHeldBefore && up === 80) await close();
    }
    await touch('touchEnd');
    await page.clock.runFor(1000);
    // After another second the sheet must be gone; had the pull won, it would be standing there
    // again.
    await expect(sheet).toHaveCount(0);
  });
}

for (const [when, forMs, name] of [
  ['leaves', 50, 'Save market'],
  ['has left', 500, /^Yes ₹/],
] as const) {
  test(`a finger that a sheet ${when} beneath it presses nothing on the screen`, async ({
    page,
    servers,
  }) => {
    await signedIn(page, servers, '+919000000839');
    await openApp(page, `/market/${marketOf(servers).marketNo}`);
    const beneath = button(page, name);
    // Measured before the sheet opens, because afterwards the sheet lies over the button.
    const [x, y] = await spotOf(beneath);
    await page.getByRole('link', { name: 'How it works' }).tap();
    const sheet = page.getByRole('dialog', { name: 'How it works' });
    await spotOf(sheet.getByRole('button').first()); // it stands
    const touch = await finger(page);
    await stopTime(page);
    await touch('touchStart', { x, y });
    await page.keyboard.press('Escape');
    // The finger stays down meanwhile: after 50 ms the sheet is still on its way, after 500 ms it
    // is gone.
    await page.clock.runFor(forMs);
    await touch('touchEnd');
    await page.clock.runFor(1000);
    // A press that fell through would show in these two checks: "Yes" would have opened a dialog,
    // and "Save market" would have vanished.
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(beneath).toBeVisible();
    // A true tap on the same point shows that the button does answer, so its silence before was
    // not for want of a working button.
    await page.touchscreen.tap(x, y);
    await page.clock.resume();
    await (name === 'Save market' ? expect(beneath).toBeHidden() : button(page, 'Trade').waitFor());
  });
}

test('a category that is held for a moment is pressed', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000834');
  await openApp(page);
  const [x, y] = await spotOf(button(page, 'Cricket'));
  const touch = await finger(page);
  await touch('touchStart', { x, y });
  await page.waitForTimeout(300);
  // A finger that rests is seldom quite still; 300 ms and a shift of 3 pixels must still count as
  // a press, not as a scroll.
  await touch('touchMove', { x: x + 3, y });
  await touch('touchEnd');
  await expect(page).toHaveURL(/cricket/);
});

test('on a small phone the next order goes out while the last one is told', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000835');
  await page.setViewportSize(SMALL_PHONE);
  await openApp(page, `/market/${marketOf(servers).marketNo}`);
  await button(page, /^Yes ₹/).tap();
  const spot = await spotOf(button(page, 'Trade'));
  await page.touchscreen.tap(...spot);
  await page.getByText(/^Order placed/).waitFor();
  await button(page, /^Yes ₹/).tap();
  await button(page, 'Trade').waitFor();
  await page.waitForTimeout(900); // until the price after the first order has been read
  // The point comes from the first order's sheet, so the second sheet must stand in the same
  // place, and the message about the first order must not catch the tap.
  await page.touchscreen.tap(...spot);
  await expect.poll(() => ordersOf(account)).toEqual(['yes 10', 'yes 10']);
});

for (const withLeg of [false, true]) {
  const open = withLeg ? ' with Book Profit open' : '';
  test(`on a small phone an order${open} goes out while another is told of`, async ({ page, servers }) => {
    const account = await signedIn(page, servers, '+919000000837');
    await page.setViewportSize(SMALL_PHONE);
    await openApp(page, `/market/${marketOf(servers).marketNo}`);
    await button(page, /^Yes ₹/).tap();
    if (withLeg) await openBookProfit(page);
    const spot = await spotOf(button(page, 'Trade'));
    // An order of the same user in another market, placed in the sandbox, so that its message
    // appears while the form is open and without a tap in the app.
    const elsewhere = { account, market: servers.world.market('10001'), side: 'yes', intent: 'buy' } as const;
    servers.world.exchange.place({ ...elsewhere, price: 900, shares: 5 });
    await page.getByText(/^Filled 5/).waitFor();
    await page.waitForTimeout(500); // until it stands
    await page.touchscreen.tap(...spot);
    // The 5 shares bought elsewhere come first; the 10 from the form show that the single tap
    // reached "Trade" despite the message.
    await expect.poll(() => ordersOf(account)).toEqual(['yes 5', 'yes 10']);
  });
}
