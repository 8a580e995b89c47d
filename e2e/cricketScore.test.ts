/*
 * Checks the floating live score over a market page and over its trade sheet: it must follow the
 * match, keep clear of the controls, and move without dragging the sheet along. Positions are
 * compared through bounding boxes, after waits that let animations end. The last test reads the
 * account's orders to learn whether a tap went through to the button beneath.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { spotOf } from './tapOn';

/**
 * Drags from the middle of the element by the given distance, where a negative `dy` is upwards.
 * The 25 steps give the page a run of moves, as from a finger, instead of one jump.
 */
async function drag(page: Page, what: Locator, [dx, dy]: [number, number]) {
  const { x, y, width, height } = (await what.boundingBox())!;
  const [fromX, fromY] = [x + width / 2, y + height / 2];
  await page.mouse.move(fromX, fromY);
  await page.mouse.down();
  await page.mouse.move(fromX + dx, fromY + dy, { steps: 25 });
  await page.mouse.up();
}

test('the score floats over a market and its trade sheet, and can be dragged out of the way', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000401');
  const match = servers.world.cricket.inPlay[0]!;
  const [market] = match.event.markets;
  await openApp(page, `/market/${market!.marketNo}`);

  const bubble = page.getByRole('button', { name: 'Show live score' });
  const scoreNow = () => {
    const { runs, wickets } = match.scorecard.current;
    return `${runs}-${wickets}`;
  };
  await expect(bubble).toContainText(scoreNow());
  match.bowl('six');
  await expect(bubble).toContainText(scoreNow());

  await bubble.click();
  const card = page.getByRole('button', { name: 'Hide live score' });
  await expect(card).toContainText('LIVE');
  // The open card has to close from the keyboard as well.
  await card.press('Enter');
  await expect(bubble).toBeVisible();

  await page
    .getByRole('button', { name: new RegExp('₹') })
    .last()
    .click();
  const sheet = page.getByRole('dialog', { name: market!.title });
  await page.getByRole('button', { name: 'Trade', exact: true }).waitFor();
  const floating = sheet.getByRole('button', { name: 'Show live score' });
  await floating.waitFor();
  await page.waitForTimeout(600); // the sheet has risen
  const boxOf = async (what: Locator) => (await what.boundingBox())!;
  // Each kind of order has its own step buttons, so the place of the score is checked for both.
  for (const [kind, step] of [
    ['Market', '+₹20'],
    ['Limit', '-100'],
  ] as const) {
    await sheet.getByRole('radio', { name: kind }).click();
    const steps = await boxOf(sheet.getByRole('button', { name: step }));
    const total = await boxOf(sheet.getByText('Total', { exact: true }));
    // The score has to end left of the step buttons, and its lower edge has to lie between their
    // top and the "Total" line. It may still be moving after the switch, so the measuring is
    // repeated.
    await expect(async () => {
      const { x, y, width, height } = await boxOf(floating);
      expect(x + width).toBeLessThan(steps.x);
      expect(y + height).toBeLessThan(total.y);
      expect(y + height).toBeGreaterThan(steps.y);
    }).toPass();
  }
  const before = { sheet: await sheet.boundingBox(), peek: await boxOf(floating) };
  await drag(page, floating, [250, -200]);
  await page.waitForTimeout(500);
  const above = (await floating.boundingBox())!;
  // The limit is below the 200 pixels dragged, which leaves room for the score to settle
  // elsewhere.
  expect(before.peek.y - above.y).toBeGreaterThan(150);
  await drag(page, floating, [0, 260]); // a sheet that is pulled down closes
  await page.waitForTimeout(500);
  const after = { sheet: await sheet.boundingBox(), peek: (await floating.boundingBox())! };
  // An unchanged box means that the drag moved the score alone.
  expect(after.sheet).toEqual(before.sheet);
  expect(after.peek.x).toBeGreaterThan(before.peek.x + 200);
  expect(after.peek.y - above.y).toBeGreaterThan(200);
  // The score on the page and the one in the sheet share a single stream.
  expect(match.streams.size).toBe(1);
});

test('a tap that closes the score orders nothing on "Trade" beneath it', async ({ page, servers }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const account = await signedIn(page, servers, '+919000000402');
  await openApp(page, '/market/10001');
  await page.getByRole('button', { name: /^MI/ }).first().click();
  const trade = page.getByRole('button', { name: 'Trade', exact: true });
  await trade.waitFor();
  await page.waitForTimeout(1000); // a press so soon after the sheet has opened would do nothing
  const sheet = page.getByRole('dialog');
  const bubble = sheet.getByRole('button', { name: 'Show live score' });
  await page.touchscreen.tap(...(await spotOf(bubble)));
  const score = sheet.getByRole('button', { name: 'Hide live score' });
  const { y, height } = (await trade.boundingBox())!;
  // The distance between the two upper edges brings the card level with the button: from 200 to
  // 560 it would be 360 down.
  await drag(page, score, [0, y - (await score.boundingBox())!.y]);
  await page.waitForTimeout(500);
  const [x] = await spotOf(score);
  // The column comes from the score and the row from "Trade", so the tap meets the card with the
  // button right below it.
  await page.touchscreen.tap(x, y + height / 2);
  await bubble.waitFor();
  await page.waitForTimeout(500);
  // The pause before this gives an unwanted order time to arrive.
  expect(account.orders).toHaveLength(0);
});
