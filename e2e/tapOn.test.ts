/*
 * Checks what hasty or repeated taps set off when something new comes up under the same thumb. The
 * tests in the loops sign in, open a page, measure a spot with `spotOf` and hand it to `tapOn`,
 * which keeps tapping there while it alone moves the page's time. Results are read from the page
 * or straight from the sandbox's objects, such as the account that `signedIn` returns. The later
 * tests cover the other side: deliberate presses must still count.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../sandbox/accounts';
import { withdraw } from '../sandbox/payments';
import { REGULAR_PHONE } from '../sandbox/regular';
import { filtersOf, movementsOf } from '../sandbox/saved';
import type { Servers } from '../sandbox/servers';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { IMPATIENT, passUntil, type Spot, spotOf, stopTime, tapOn } from './tapOn';

/**
 * `exact` matters for string names only, where "Trade" must be the whole name; Playwright ignores
 * it for a pattern.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

const TITLE = 'Will Brazil win?';
const marketOf = ({ world }: Servers) => [...world.openMarkets()].find(({ title }) => title === TITLE)!;

/** Only what tells them apart: an order leads to all others, and a failure would never end printing them. */
const ordersOf = ({ orders }: Account) =>
  orders.map(({ market, side, shares }) => `${side} ${shares} ${market.marketNo}`);

/** Where "Trade" comes up in the sheet that a button opens. */
async function tradeSpot(page: Page, opener: string | RegExp): Promise<Spot> {
  await button(page, opener).first().click();
  const spot = await spotOf(button(page, 'Trade'));
  // The sheet has to be gone before the caller goes on, or its first tap would land in the sheet
  // instead of on what lies below.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  return spot;
}

for (const apartMs of IMPATIENT) {
  test.describe(`tapped on every ${apartMs} ms`, () => {
    test('"Trade" on a market is one order', async ({ page, servers }) => {
      const account = await signedIn(page, servers, '+919000000811');
      const { marketNo } = marketOf(servers);
      await openApp(page, `/market/${marketNo}`);
      await button(page, /^Yes ₹/).click();
      // In the default 6000 ms this makes 14 taps when they are 450 ms apart (0, 450, up to 5850)
      // and 8 when they are 800 ms apart. Only one of them may become an order.
      await tapOn(page, await spotOf(button(page, 'Trade')), apartMs);
      expect(ordersOf(account)).toEqual([`yes 10 ${marketNo}`]);
    });

    test('a price in the order book opens its sheet', async ({ page, servers }) => {
      const account = await signedIn(page, servers, '+919000000812');
      await openApp(page, `/market/${marketOf(servers).marketNo}`);
      // The spot is known before the tapping starts: the tap that opens the sheet is followed by
      // others where "Trade" then stands, and none of those may order.
      const [x, y] = await tradeSpot(page, /^Yes ₹/);
      await tapOn(page, [x - 40, y], apartMs); // in the middle lies the line between the columns
      await expect(button(page, 'Trade')).toBeVisible();
      expect(ordersOf(account)).toEqual([]);
    });

    test('"Trade" on an event is one order', async ({ page, servers }) => {
      const account = await signedIn(page, servers, '+919000000813');
      const match = [...servers.world.events.values()].find(
        ({ eventType, status }) => eventType === 'cricket' && status === 'live',
      )!;
      await openApp(page, `/event/${match.eventNo}`);
      await button(page, /^Yes ₹/)
        .first()
        .click();
      await tapOn(page, await spotOf(button(page, 'Trade')), apartMs);
      // The test doesn't know which of the event's markets comes first, so only side and shares
      // are compared.
      expect(ordersOf(account)).toEqual([expect.stringMatching(/^yes 10 /)]);
    });

    test('"Cancel" takes back one withdrawal', async ({ page, servers }) => {
      const account = await signedIn(page, servers, REGULAR_PHONE);
      // Several pending withdrawals leave further "Cancel" buttons for the later taps to hit once
      // the first is used.
      for (const amount of [100_000, 110_000, 130_000]) withdraw(servers.world, account, amount);
      const pending = () =>
        movementsOf(account).filter(({ kind, status }) => kind === 'withdraw' && status === 'pending');
      // Counted after the three were added, so any that the account had before are included, and
      // exactly one must be missing at the end.
      const before = pending().length;
      await openApp(page, '/transactions');
      await page.getByRole('tab', { name: 'Withdraw' }).click();
      await page.getByRole('tab', { name: 'Pending' }).click();
      await tapOn(page, await spotOf(button(page, 'Cancel').first()), apartMs);
      expect(pending()).toHaveLength(before - 1);
    });

    test('"Remove from filter" takes out one market', async ({ page, servers }) => {
      const account = await signedIn(page, servers, REGULAR_PHONE);
      // This is the sandbox's own object, read again after the taps; only its former length is
      // kept, as a number.
      const filter = filtersOf(account).find(({ id }) => id === 'rainy-days')!;
      const before = filter.marketNos.length;
      await openApp(page);
      await button(page, filter.name).click();
      await tapOn(page, await spotOf(button(page, 'Remove from filter').first()), apartMs);
      expect(filter.marketNos).toHaveLength(before - 1);
    });

    test('"Save bank" links the account, and asks for no removal', async ({ page, servers }) => {
      await signedIn(page, servers, '+919000000815');
      await openApp(page, '/profile/bank');
      await page.getByRole('textbox', { name: 'Account holder name' }).fill('Asha Patel');
      await page.getByRole('textbox', { name: 'IFSC' }).fill('HDFC0001234');
      await page.getByRole('textbox', { name: 'Account number' }).fill('123456781111');
      // Seven taps at 450 ms or four at 800 ms. Those after the saving may hit what has taken the
      // button's place, but must not bring up a dialog.
      await tapOn(page, await spotOf(button(page, 'Save bank')), apartMs, { forMs: 3000 });
      await expect(button(page, 'Remove')).toBeVisible();
      await expect(page.getByRole('dialog')).toHaveCount(0);
    });

    test('the bell leaves unread what nobody has read', async ({ page, servers }) => {
      await signedIn(page, servers, REGULAR_PHONE);
      await openApp(page, '/portfolio');
      // The later taps land on whatever the opened screen has where the bell was. "Mark all read"
      // stays enabled only if they left something unread.
      await tapOn(page, await spotOf(button(page, 'Notifications')), apartMs, { forMs: 4000 });
      await expect(button(page, 'Mark all read')).toBeEnabled();
    });

    test('"Log out" keeps the PIN', async ({ page, servers }) => {
      await signedIn(page, servers, '+919000000816');
      await page.setViewportSize({ width: 393, height: 783 });
      await openApp(page, '/profile');
      const [x, y] = await spotOf(button(page, 'Log out'));
      await page.mouse.move(x, 400);
      // Scrolls by the distance that brings the button's middle to 702: from 1100 it would take
      // 398 px.
      await page.mouse.wheel(0, y - 702); // where the other button comes up
      // The wheel call doesn't wait for the scrolling to end, hence the poll. A precision of -1
      // accepts less than 5 px of difference.
      await expect.poll(async () => (await spotOf(button(page, 'Log out')))[1]).toBeCloseTo(702, -1);
      await tapOn(page, [x, 702], apartMs);
      await expect(button(page, 'Use another account')).toBeVisible();
    });
  });
}

for (const apartMs of [...IMPATIENT, 750]) {
  test(`tapped on every ${apartMs} ms, "Yes" on a card opens its sheet`, async ({ page, servers }) => {
    const account = await signedIn(page, servers, '+919000000814');
    await openApp(page);
    const [x, y] = await tradeSpot(page, /^Yes/);
    const yes = button(page, /^Yes/).first();
    // How far the page must still scroll until the middle of "Trade" lies 6 px below the upper
    // edge of "Yes". With that edge at 500 and `y` at 400 it is 106; afterwards the edge is at 394
    // and the result 0.
    const tooLow = async () => (await yes.boundingBox())!.y + 6 - y;
    await page.mouse.move(x, 400);
    await page.mouse.wheel(0, await tooLow());
    await expect.poll(async () => Math.abs(await tooLow())).toBeLessThan(2);
    await tapOn(page, await spotOf(yes), apartMs);
    await expect(button(page, 'Trade')).toBeVisible();
    expect(ordersOf(account)).toEqual([]);
  });
}

test('who buys three times in a row on purpose gets three orders', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000817');
  await openApp(page);
  for (const count of [1, 2, 3]) {
    await button(page, `Yes, ${TITLE}`).tap();
    await button(page, 'Trade').tap();
    // Each round waits for its order and for the sheet to go before the next tap, so the counts 1,
    // 2 and 3 stand for separate purchases.
    await expect.poll(() => ordersOf(account)).toHaveLength(count);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
});

test("who taps on a coupon's offer adds what it said, and not what the next one says", async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile');
  await button(page, 'Add money').click();
  const amount = page.getByRole('textbox', { name: 'Amount', exact: true });
  const offer = button(page, /^Add ₹500 more/);
  await offer.waitFor();
  await page.clock.runFor(1000); // a busy machine would still see the sheet rise
  // Five taps, at 0, 450, 900, 1350 and 1800 ms; only the offer that was read first may change the
  // amount.
  await tapOn(page, await spotOf(offer), 450, { forMs: 2000 });
  await expect(amount).toHaveValue(/^1,?000$/);
});

test('after Escape, or pressed by a screen reader, a button counts at once', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000818');
  await openApp(page, '/profile');
  // Kept as bare coordinates, because `touchscreen.tap` presses there at once, without the waiting
  // that a locator's tap does.
  const [x, y] = await spotOf(button(page, 'Add money'));
  const sheet = page.getByRole('dialog');
  await page.touchscreen.tap(x, y);
  await sheet.waitFor();
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  await page.touchscreen.tap(x, y);
  await sheet.waitFor();
  // Calling `click()` inside the page fires a click with no touch or pointer events before it.
  await page.getByRole('button', { name: 'Close sheet' }).evaluate((one: HTMLElement) => one.click());
  await expect(sheet).toHaveCount(0);
  // Playwright's mouse has no setting for force, so this press goes through the DevTools protocol,
  // which only Chromium offers.
  const devTools = await page.context().newCDPSession(page);
  const press = { x, y, button: 'left', clickCount: 1, force: 0 } as const;
  await devTools.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...press });
  await devTools.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...press });
  await sheet.waitFor();
});

test('a dialog whose answers would come up under the thumb makes room, and can be answered at once', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000820');
  const market = marketOf(servers);
  const order = servers.world.exchange.place({
    account,
    market,
    side: 'yes',
    intent: 'buy',
    price: 10,
    shares: 10,
  });
  await openApp(page, `/order/${order.orderId}?marketNo=${market.marketNo}`);
  const cancel = button(page, 'Cancel order');
  const [, y] = await spotOf(cancel);
  // Puts the middle of the screen 51 px above the button: with `y` at 400 the height becomes 698
  // and its middle 349. The button may move with the new size, so its spot is measured again.
  await page.setViewportSize({ width: 393, height: 2 * Math.round(y - 51) }); // the answers stand below the middle
  const spot = await spotOf(cancel);
  await stopTime(page);
  await page.touchscreen.tap(...spot);
  // Time stands still but for these 800 ms, so the answer is pressed that soon after the dialog
  // was asked for, however slow the machine.
  await page.clock.runFor(800);
  // The page's button and the dialog's answer share a name, so the search has to stay inside the
  // dialog.
  const answer = page.getByRole('dialog').getByRole('button', { name: 'Cancel order' });
  const { x, y: top, height } = (await answer.boundingBox())!;
  await page.touchscreen.tap(x + 20, top + height / 2);
  await page.clock.resume();
  await page.getByText('Order cancelled').waitFor();
});

test('an announcement takes no press before it can have been seen', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000819');
  servers.switches.flags.set('popup', 'every_session');
  const answer = await hold(page, '**/v1/app/login-popup*');
  // Listening starts before the page opens, or the request could be over before anyone waits for
  // it.
  const asked = page.waitForRequest('**/v1/app/login-popup*');
  await openApp(page);
  await asked;
  // Time has to stop before the answer is let through; otherwise the announcement could age unseen
  // before the first tap.
  await stopTime(page);
  answer();
  const invite = button(page, 'Invite');
  await passUntil(
    async () => (await invite.count()) > 0,
    () => page.clock.runFor(20),
  );
  await page.clock.runFor(50); // until its first frame
  const { x, y } = (await invite.boundingBox())!;
  // This early tap must do nothing, which the unchanged address shows after another 500 ms. The
  // same spot is then pressed again and must lead on, so the first tap can't merely have missed.
  await page.touchscreen.tap(x + 20, y + 20);
  await page.clock.runFor(500);
  await expect(page).toHaveURL('/');
  await page.touchscreen.tap(x + 20, y + 20);
  await page.clock.resume();
  await expect(page).toHaveURL(/refer/);
});
