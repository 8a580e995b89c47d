/*
 * Walks through the fantasy home, the tab of own contests and the question for a username, mostly
 * to see what remains right after time has passed or the user has been elsewhere. The tests pick a
 * coming match from the sandbox, find its card by the short names of both teams, and then change
 * the match or the clock behind the page's back. Where the page's own timers have to notice, its
 * clock is moved by the same amount as the servers'.
 */
import type { Page } from '@playwright/test';

import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { CricketMatch } from '../../sandbox/stories/cricket/match';
import { hold } from '../hold';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

/**
 * Takes the first match because a name can occur more than once. Strings match in part here, which
 * is why callers pass anchored patterns.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();

test('the home leads to matches, and a match that starts moves to those in play', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const next = fantasyOf(servers.world).listed.find(
    (match) => !match.isLocked && match.savedBy(account).length > 0,
  )!;
  const [home, away] = next.fixture.teams;
  // Anchored only at the start, since the card's accessible name goes on with its state, such as
  // Live.
  const card = new RegExp(`^${home.short} vs ${away.short}`);

  await openApp(page, '/fantasy');
  await page.getByText('My Matches').waitFor();
  await tapTwice(page, button(page, card));
  await expect(page).toHaveURL(new RegExp(`/fantasy/match/${next.id}$`));
  await page.goBack();
  await expect(page).toHaveURL(/\/fantasy$/);

  // Only the matches of the chosen league stay.
  await button(page, /^Champions Cup$/).click();
  // This works because the chosen match belongs to another league than the one tapped.
  await expect(button(page, card)).toHaveCount(0);
  await button(page, /^All$/).click();

  // Twenty seconds past the start: a match 10 minutes away gives 620,000 ms. The servers move
  // first, so that whatever the page asks during its fastForward is answered with the match in
  // play.
  const leftMs = next.startsAtMs - servers.now() + 20_000;
  servers.advance(leftMs);
  await page.clock.fastForward(leftMs);
  await expect(button(page, card)).toHaveAccessibleName(/Live.*Contests? Joined/);

  await button(page, /^View All$/).click();
  await expect(button(page, card)).toHaveAccessibleName(/Live/);
});

test('who comes back to a tab finds no match that has ended meanwhile', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  const next = fantasyOf(servers.world).listed.find(({ isLocked }) => !isLocked)!;
  const [home, away] = next.fixture.teams;
  const card = page.getByRole('button', { name: new RegExp(`^${home.short} vs ${away.short}`) });
  await openApp(page, '/fantasy');
  await expect(card).toHaveCount(1);
  await button(page, /^My contests$/).click();
  await page.getByRole('tab', { name: 'Upcoming' }).waitFor();
  // Hidden copies of a card may remain in the document after a change of tab, so just the visible
  // ones count.
  await expect(card.filter({ visible: true })).toHaveCount(1);
  await button(page, /^Account$/).click();
  await page.getByText('Total Cash').waitFor();
  // The page's clock is not pushed on here, so it is the return to a tab that has to bring the
  // news.
  servers.advance(next.startsAtMs - servers.now() + 30_000);
  (next.fixture as CricketMatch).abandon();
  await button(page, /^Home$/).click();
  await expect(card.filter({ visible: true })).toHaveCount(0);
  await button(page, /^My contests$/).click();
  await expect(card.filter({ visible: true })).toHaveCount(0);
});

test('the chosen part of the own contests outlives a visit elsewhere', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/fantasy/contests');
  await page.getByRole('tab', { name: 'Completed' }).click();
  const cards = page.getByRole('button', { name: / vs .*Completed/ });
  await expect(cards).toHaveCount(2);
  await button(page, /^Home$/).click();
  await page.getByText('Upcoming Matches').waitFor();
  await button(page, /^My contests$/).click();
  await expect(page.getByRole('tab', { name: 'Completed' })).toHaveAttribute('aria-selected', 'true');
});

test('who closes the question for a username while it is saved, and opens it again, is led on', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000777');
  await openApp(page, '/profile');
  // Set up before the form is sent, so that the PATCH waits until answer() is called.
  const answer = await hold(page, '**/v1/me/profile', 'PATCH');
  const enter = page.getByRole('button', { name: /^Fantasy/ });
  const field = page.getByRole('textbox', { name: 'Username' });
  await enter.click();
  await field.fill('ravi_777');
  await page.getByRole('button', { name: 'Save and continue' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(field).toHaveCount(0);
  await enter.click();
  // The second sheet starts empty while the first save is still under way; the late answer must
  // then lead on from this new sheet.
  await expect(field).toHaveValue('');
  answer();
  await page.waitForURL('**/fantasy');
  expect(account.username).toBe('ravi_777');
});
