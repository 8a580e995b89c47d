/*
 * Opens the ranking as a signed-in trader, sorts it, and follows a card to the trader's profile.
 * The names expected come from the accounts and trades that the sandbox already holds.
 */
import { REGULAR_PHONE } from '../sandbox/regular';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('the ranking follows from real trades, and leads to a trader', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/leaderboard');
  // A name that ends in a rank such as `#1` tells these cards from the other buttons.
  const cards = page.getByRole('button', { name: /#\d+$/ });
  await expect(cards).toHaveCount(20);
  await expect(page.getByText(account.username!)).toBeVisible();

  await page.getByRole('tab', { name: 'All time' }).click();
  await page.getByRole('button', { name: 'Sort by Accuracy' }).click();
  // Whoever trades most has lost nearly all of it.
  await expect(cards.first()).toHaveText(/allin_al0\.0% accuracy₹\d+(\.\d)?K#1/);
  await page.getByRole('button', { name: 'Sort by Volume' }).click();
  await expect(page.getByText('allin_al')).toHaveCount(0);

  await cards.filter({ hasText: 'arjun_k' }).click();
  // The number is looked up on the servers, so the address proves that the card led to the right
  // trader.
  const trader = servers.world.accounts.find(({ username }) => username === 'arjun_k')!;
  await expect(page).toHaveURL(`/profile/${trader.userNo}`);
});
