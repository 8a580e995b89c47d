/*
 * Finds markets by their wording, trades them, and checks that the holding on the servers is the
 * very question the user saw. One test buys from the card of a tennis cup, the other searches for
 * four questions and trades each on its own screen. Both place the order through `trade`, which
 * expects the order form to be open already.
 */
import type { Page } from '@playwright/test';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** Other screens lie below, with buttons of the same names. */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

/** At whatever price there is. */
async function trade(page: Page) {
  await page.getByRole('radio', { name: 'Market', exact: true }).click();
  await button(page, '+₹20').click();
  await button(page, 'Trade').click();
}

test('a cup’s card names the player whom it sells', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000821');
  await openApp(page, '/tennis');
  await button(page, 'All tournaments').click();
  const about = button(page, /Australian Open 2027 Winner/);
  await expect(about).toContainText('Will Mateus Varela win?');
  // The button that sells is not inside the one that describes the cup but beside it, so the
  // search steps up to their common parent.
  await about
    .locator('..')
    .getByRole('button', { name: /^Yes ₹/ })
    .click();
  await page.getByRole('dialog', { name: 'Will Mateus Varela win?' }).waitFor();
  await trade(page);
  // Read anew at each poll. Until the order has been filled the list differs from the expected
  // one, and the poll goes on.
  const held = () => [...account.holdings.values()].map(({ market, lots }) => [market.title, lots[0]?.side]);
  await expect.poll(held).toEqual([['Will Mateus Varela win?', 'yes']]);
});

test('whatever an editor asks is found, opens as a market of its own, and is traded there', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000822');
  const questions = [
    'Will PM Modi visit Japan?',
    'USD vs INR above 92?',
    'Will Mumbai Indians win IPL 2027?',
    'Straight sets in the final?', // "Straight" is also what a table of cards asks
  ];
  for (const question of questions) {
    await openApp(page, '/search');
    await page.getByRole('textbox', { name: 'Search' }).fill(question);
    // The page's clock is moved by hand here, so the search that follows the typing is given its
    // 300 ms at once.
    await page.clock.fastForward(300);
    await page.getByText(question, { exact: true }).click();
    await page.waitForURL('**/market/*');
    await button(page, /^Yes ₹/).click();
    await trade(page);
    // The trade has to show on the page before the next question is opened, or leaving could come
    // ahead of the order.
    await page.getByText('All · 1', { exact: true }).waitFor();
  }
  const held = [...account.holdings.values()].filter(({ lots }) => lots.length > 0);
  expect(held.map(({ market }) => market.title)).toEqual(questions);

  // The last question bought is reached in two more ways, from the portfolio and from the screen
  // of its order, and both must lead to the same market.
  const { marketNo, title } = held.at(-1)!.market;
  await openApp(page, '/portfolio');
  await button(page, `${title}, Yes`).click();
  await page.waitForURL(`**/market/${marketNo}`);
  await openApp(page, `/order/${account.orders.at(-1)!.orderId}?marketNo=${marketNo}`);
  await button(page, 'View market').click();
  await page.waitForURL(`**/market/${marketNo}`);
});
