/*
 * Tests sheets at moments that are hard to hit: between two slow frames, before they appear, and
 * together with a message. The first two tests stop the page's time, tap at fixed spots and let
 * drawFrames move the clock, then resume it for the final check. The last test measures where the
 * button and the message lie.
 */
import type { Page } from '@playwright/test';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { spotOf, stopTime } from './tapOn';

/**
 * A spot near the top of the page, above the sheet, where a tap closes it.
 */
const BESIDE_SHEET = [190, 60] as const;

/** So far apart a cheap phone draws them while prices move. */
const FRAME_MS = 120;

/** The page's time has to stand: each frame then leaps over what a fast phone would draw in between. */
async function drawFrames(page: Page, count: number) {
  // Eight rounds make 960 ms of page time, but only about 160 ms of real time.
  for (let left = count; left > 0; left -= 1) {
    await page.clock.fastForward(FRAME_MS);
    await page.waitForTimeout(20); // the page lays out in real time
  }
}

/**
 * The opener is a spot and not a locator: a tap on coordinates doesn't wait until the link is
 * free, so it can fall while the sheet is still moving.
 */
async function openMarket(page: Page, servers: Servers) {
  await signedIn(page, servers, '+919000000841');
  await openApp(page, '/market/10001');
  return {
    sheet: page.getByRole('dialog', { name: 'How it works' }),
    opener: await spotOf(page.getByRole('link', { name: 'How it works' })),
  };
}

test('with slow frames a sheet opens again while it still slides away', async ({ page, servers }) => {
  const { sheet, opener } = await openMarket(page, servers);
  await page.touchscreen.tap(...opener);
  await sheet.getByRole('button', { name: 'Close' }).click({ trial: true }); // once it stands
  await stopTime(page);
  await page.touchscreen.tap(...BESIDE_SHEET);
  // 240 ms into the closing, the sheet is still on its way when the next tap comes.
  await drawFrames(page, 2);
  await page.touchscreen.tap(...opener);
  await drawFrames(page, 8);
  await page.clock.resume();
  await expect(sheet).toBeInViewport();
});

test('with slow frames Escape closes a sheet that is still to appear, and the next tap opens it', async ({
  page,
  servers,
}) => {
  const { sheet, opener } = await openMarket(page, servers);
  await stopTime(page);
  await page.touchscreen.tap(...opener);
  // No frame is drawn between tap and key, so Escape meets a sheet that has not appeared yet.
  await page.keyboard.press('Escape');
  await drawFrames(page, 4);
  await expect(sheet).toHaveCount(0);
  await page.touchscreen.tap(...opener);
  await drawFrames(page, 8);
  await page.clock.resume();
  await expect(sheet).toBeInViewport();
});

test('a message covers neither the buttons of a low sheet nor the title row of a tall one', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000842');
  const bonus = { account, eventType: 'REFERRAL_BONUS_CREDIT', market: null, payload: { amountMinor: 5000 } };
  const button = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true });
  const expectFree = async (name: string) => {
    await button(name).click({ trial: true }); // once the sheet stands
    servers.world.tellUser(bonus);
    const message = page.getByTestId('toast');
    // 5000 minor units are told as ₹50.00. The trial click presses nothing, but waits until the
    // message stands still and is covered by nothing.
    await message.getByText(/^₹50\.00 bonus/).click({ trial: true });
    const [key, told] = await Promise.all([button(name), message].map((one) => one.boundingBox()));
    // The message may lie above or below the button, so the two are sorted by their top edge
    // first. A button from 500 to 548 then needs a message that starts below 548; touching is not
    // enough.
    const [upper, lower] = key!.y < told!.y ? [key!, told!] : [told!, key!];
    expect(upper.y + upper.height).toBeLessThan(lower.y);
  };
  await page.setViewportSize({ width: 360, height: 640 });
  await openApp(page, '/casino/dice');
  await page.getByRole('button', { name: 'Custom', exact: true }).click();
  await page.getByRole('dialog').getByRole('textbox').fill('700');
  await expectFree('Save');
  // A fresh page has no message left from the low sheet, so the tall one is measured with its own.
  await openApp(page);
  await page.getByRole('button', { name: /^Arrange categories/ }).click();
  await expectFree('Close');
});
