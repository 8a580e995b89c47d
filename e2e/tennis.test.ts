/*
 * Follows the tennis page through a bet, its chips and its player search, and then through the end
 * of all live matches. Expected titles are taken from the sandbox's matches rather than written
 * down, and the bet is checked on the account itself. The server's clock and the page's are
 * separate, so a test that lets time pass has to move both.
 */
import type { Page } from '@playwright/test';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const matches = (page: Page) => page.getByTestId('page-tennis').getByRole('button', { name: / vs / });

test('live matches come first, all others are one chip away, and a player is bet on from the card', async ({
  page,
  servers,
}) => {
  const events = [...servers.world.tennisMatches.values()].map(({ event }) => event);
  const titles = (status: string) =>
    events.filter((event) => event.status === status).map(({ title }) => title);
  const account = await signedIn(page, servers, '+919000000301');
  await openApp(page, '/tennis');
  await expect(button(page, 'Live')).toHaveAttribute('aria-pressed', 'true');
  await expect(matches(page)).toHaveCount(titles('live').length);
  for (const title of titles('live')) await expect(button(page, title)).toBeVisible();

  // Who is asked about is the second player: the first one's win is the NO.
  const [player, asked] = titles('live')[0]!.split(' vs ');
  await page.getByRole('button', { name: `${player} to win` }).click();
  const sheet = page.getByRole('dialog', { name: `Will ${asked} win the match?` });
  await expect(sheet).toBeInViewport({ ratio: 0.5 });
  // The sheet's choice is named by the last word of the player's name: "Mateus Varela" would give
  // "Varela".
  const surname = player!.split(' ').at(-1)!;
  await expect(sheet.getByRole('radio', { name: surname })).toBeChecked();
  await sheet.getByRole('button', { name: 'Trade', exact: true }).click();
  await expect.poll(() => account.orders.map(({ side }) => side)).toEqual(['no']);
  await expect(sheet).toHaveCount(0);

  await button(page, 'All tournaments').click();
  await expect(button(page, titles('upcoming')[0]!)).toBeVisible();
  await expect(button(page, titles('live')[0]!)).toHaveCount(0);

  await button(page, 'Search players').click();
  await page.getByTestId('feed-team-search').fill('Varela');
  await button(page, 'Mateus Varela').click();
  // At least one match must be there, since the loop below would pass on an empty list.
  await expect(matches(page)).not.toHaveCount(0);
  for (const title of await matches(page).all()) await expect(title).toHaveAccessibleName(/Varela/);
});

test('when the last match ends, it stays on the list without a way to bet on it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000302');
  await openApp(page, '/tennis');
  await expect(button(page, 'Live')).toBeVisible();
  const playing = [...servers.world.tennisMatches.values()].filter(({ event }) => event.status === 'live');
  for (const match of playing) match.finish();
  servers.advance(60_000);
  // One second more than the server moved on, which gives the page's timers the time to ask again.
  await page.clock.fastForward(61_000);
  await expect(button(page, 'Live')).toHaveCount(0);
  await expect(button(page, 'All tournaments')).toHaveAttribute('aria-pressed', 'true');
  await page.getByTestId('page-tennis').getByText('Ended').last().scrollIntoViewIfNeeded();
  const [player] = playing[0]!.event.title.split(' vs ');
  const bet = page.getByRole('button', { name: `${player} to win` }).last();
  await expect(bet).toBeDisabled();
  // `force` skips Playwright's wait for an enabled button, which would never end here.
  await bet.click({ force: true });
  // A count of 0 holds at once, so a dialog that comes up late needs this time to be noticed.
  await page.waitForTimeout(500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
