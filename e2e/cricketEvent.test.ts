/*
 * Watches one live match on its event page: a ball bowled in the sandbox must reach the score
 * there, and a bar with the team's short name takes over once the page is scrolled.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('a match ball by ball, and its score over the page while one reads the markets', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000161');
  const match = servers.world.cricket.inPlay[1]!;
  const { current } = match.scorecard;
  const score = () => `${current.runs}-${current.wickets}`;
  await openApp(page, `/event/${match.event.eventNo}`);
  await page.getByRole('button', { name: 'Live', exact: true }).click();
  await page.getByText(/^Over \d+:$/).waitFor();
  match.bowl('six');
  await page.getByText(score()).first().waitFor();

  const sticky = () => {
    // The pattern is built at each call, so after the wicket it finds only a bar with the new
    // score.
    const shown = new RegExp(`^${match.teams[current.batting]!.short}${score()}`);
    return page.locator('[aria-hidden=true]').filter({ hasText: shown }).last();
  };
  // Playwright counts an element of zero opacity as visible, so the style itself is checked.
  await expect(sticky()).toHaveCSS('opacity', '0');
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 700);
  await expect(sticky()).toHaveCSS('opacity', '1');
  match.bowl('wicket');
  await expect(sticky()).toBeVisible();
});
