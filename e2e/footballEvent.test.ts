/*
 * Plays out football matches on the sandbox servers and checks what the event's screen and the
 * feed make of them. Both tests take a match from the servers' world and act on that same object,
 * so the page has to learn of the goal or the kick-off from the servers. Ball, score and markets
 * are then looked for on the page.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('a goal is seen once: on the event’s screen, and not again in the feed behind it', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000161');
  await openApp(page, '/football');
  const match = [...servers.world.footballMatches.values()].find(({ isInPlay }) => isInPlay)!;
  await page.getByRole('button', { name: match.event.title }).click();
  await page.getByRole('tab', { name: 'Lineups' }).waitFor();

  // Worked out before the goal is scored: from 1 for the away side, the page must come to show 2.
  const goals = match.live().awayScore! + 1;
  match.scoreGoal('away');
  // The ball has to be seen before its absence is checked below, or a count of zero would pass
  // before it ever came.
  await page.getByTestId('football-hero-away-ball').waitFor();
  await expect(page.getByTestId('football-hero-away-score')).toHaveText(String(goals));
  await expect(page.getByTestId('football-hero-away-ball')).toHaveCount(0);

  await page.getByRole('button', { name: 'Go back' }).click();
  await expect(page.getByTestId('football-away-score').first()).toHaveText(String(goals));
  await expect(page.getByTestId('football-away-goal-ball')).toHaveCount(0);
});

test('a match of many markets shows them all, and what has happened so far', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000162');
  const match = [...servers.world.footballMatches.values()].find(({ event }) => event.markets.length > 30)!;
  match.sendOff('home');
  await openApp(page, `/event/${match.event.eventNo}`);
  await page.getByRole('button', { name: 'Fouls', exact: true }).click();
  await page.getByText('More than 3.5 fouls in the first half?').waitFor();

  await page.getByRole('tab', { name: 'Timeline' }).click();
  await page.getByLabel(/Red card, .*, Argentina$/).waitFor();
  await expect(page.getByText('More than 3.5 fouls in the first half?')).toHaveCount(0);
});
