/*
 * Checks the football page against the match data of the sandbox servers, in both directions: a
 * goal made on the servers has to reach the card, and a bet made on the page has to reach the
 * account. The second test narrows the list and compares it with what the servers hold. The
 * session is put in place before the app opens, because it is written into the page as it loads.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * Named here because the bet is later looked up by it on the servers.
 */
const PHONE = '+919000000101';

test.describe('football', () => {
  test('a goal shows on the card, and the match can be bet on from there', async ({ page, servers }) => {
    await signedIn(page, servers, PHONE);
    await openApp(page, '/football');
    const match = [...servers.world.footballMatches.values()].find(({ isInPlay }) => isInPlay)!;
    const [home, away] = match.teams;
    await page.getByRole('button', { name: `${home.name} vs ${away.name}` }).waitFor();

    // Read before the goal is scored: with 1 on the board, the card must show 2 afterwards.
    const goals = match.live().awayScore! + 1;
    match.scoreGoal('away');
    // The ball is there only for a while, so it is awaited first, and its going is checked last.
    await page.getByTestId('football-away-goal-ball').waitFor();
    await expect(page.getByTestId('football-away-score').first()).toHaveText(String(goals));
    await expect(page.getByTestId('football-away-goal-ball')).toHaveCount(0);

    await page.getByRole('button', { name: `${away.name} to win` }).click();
    const sheet = page.getByRole('dialog', { name: `Will ${away.name} win?` });
    await sheet.getByRole('button', { name: 'Trade', exact: true }).click();
    // Looks afresh at each call, since the order arrives some time after the press. Until then
    // there is none and the title is undefined.
    const bet = () => servers.world.accountOfPhone(PHONE)!.orders.at(-1);
    await expect.poll(() => bet()?.market.title).toBe(`Will ${away.name} win?`);
    expect(bet()!.side).toBe('yes');
  });

  test('the list is narrowed by chip and by team', async ({ page, servers }) => {
    await signedIn(page, servers, PHONE);
    await openApp(page, '/football');
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
    const cards = page.getByRole('button', { name: / vs / });
    const matches = [...servers.world.footballMatches.values()];
    // Before any chip is pressed the list holds just the matches in play.
    await expect(cards).toHaveCount(matches.filter(({ isInPlay }) => isInPlay).length);

    await press('All leagues');
    // The first match is taken as one in play. Under this chip it is gone, and matches to come
    // show their time, such as "In 25m".
    const [inPlay] = matches;
    await expect(page.getByText(/^In \d+m$/).first()).toBeVisible();
    await expect(page.getByRole('button', { name: inPlay!.event.title })).toHaveCount(0);

    await press('Futures');
    await page.getByRole('button', { name: 'Nations Cup winner' }).waitFor();
    await expect(cards).toHaveCount(0);

    await press('Search teams');
    await page.getByRole('textbox', { name: 'Search teams' }).fill('jap');
    await page.getByTestId('feed-team-suggestions').getByRole('button', { name: 'Japan' }).click();
    // Reading all the texts does not wait, and a loop over no cards would pass, so one card has to
    // be there first.
    await expect(cards.first()).toBeVisible();
    for (const name of await cards.allInnerTexts()) expect(name).toContain('Japan');
    await press('Close search');
    // Leaving the search brings back the chip that was chosen before it.
    await page.getByRole('button', { name: 'Nations Cup winner' }).waitFor();
  });
});
