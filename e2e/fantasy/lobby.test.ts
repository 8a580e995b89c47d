/*
 * Checks the lobby of a match: its list of contests, the user's teams and the state of their
 * entries, through lock, cancellation and settlement. nextMatch supplies an unlocked match with
 * saved teams, and most steps change the sandbox directly and then let the page find out. To make
 * that happen the servers are moved first and the page's clock afterwards, so that requests made
 * by its timers meet the new state. Some tests also hold back or rewrite answers to reach moments
 * that would otherwise pass too quickly.
 */
import type { Page } from '@playwright/test';

import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import type { Servers } from '../../sandbox/servers';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

const REGULAR = '+919876543211';
const MINUTE_MS = 60_000;

/** A match to come, for which the user has saved teams. */
async function nextMatch(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, REGULAR);
  const fantasy = fantasyOf(servers.world);
  // The saved team matters: the tests below copy it or join with it, and take the first one
  // without checking that it exists.
  const match = fantasy.listed.find((one) => !one.isLocked && one.savedBy(account).length > 0)!;
  return { account, fantasy, match };
}
const feesOf = (page: Page) => page.getByRole('button', { name: /^Join ₹/ });

test('a lobby lists, sorts and narrows its contests', async ({ page, servers }) => {
  const { match } = await nextMatch(page, servers);
  await openApp(page, `/fantasy/match/${match.id}`);
  await expect(page.getByText('21 contests')).toBeVisible();
  await expect(page.getByText('Mega Contest')).toBeVisible();
  await page.getByRole('button', { name: 'View more (2)' }).first().click();
  await expect(page.getByRole('button', { name: 'Show less' })).toBeVisible();

  // Exact, as other buttons may contain the same letters in a longer name.
  await page.getByRole('button', { name: 'H2H', exact: true }).click();
  await expect(page.getByText('4 contests').first()).toBeVisible();
  await page.getByRole('button', { name: 'Sort by Most filled' }).click();
  await page.getByRole('button', { name: 'Entry', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Sort by Entry' })).toBeVisible();
  // Proves both steps at once: this fee must come first among the H2H contests when they are
  // sorted by entry.
  await expect(feesOf(page).first()).toHaveAccessibleName('Join ₹15.00');
});

test('two quick taps on Copy make one team', async ({ page, servers }) => {
  const { account, match } = await nextMatch(page, servers);
  await openApp(page, `/fantasy/match/${match.id}`);
  const teams = match.savedBy(account).length;
  await page.getByRole('tab', { name: /My teams/ }).click();
  await tapTwice(page, page.getByRole('button', { name: 'Copy team' }).first());
  await expect(page.getByText('Team copied')).toBeVisible();
  // The button offers the number after the next free one before the tap: with 3 teams, one copy
  // makes 4 and the button says 5. A second copy would make it say 6.
  await expect(page.getByRole('button', { name: `Create team ${teams + 2}` })).toBeVisible();
  expect(match.savedBy(account)).toHaveLength(teams + 1);
});

test('a lobby closes within a second of the lock, also without an answer', async ({ page, servers }) => {
  const { match } = await nextMatch(page, servers);
  await openApp(page, `/fantasy/match/${match.id}`);
  const fees = feesOf(page);
  await expect(fees.first()).toBeVisible();
  // The handler neither answers nor aborts, so requests hang and the page has nothing but its own
  // clock to go by.
  await page.route('**/v1/fantasy/**', () => {});
  await page.clock.pauseAt(match.startsAtMs - 1500);
  await expect(fees.first()).toBeVisible();
  // From 1500 ms before the start, 2000 ms lead to 500 ms after it, which is where the title's
  // second comes from.
  await page.clock.runFor(2000);
  await expect(page.getByText('Lineups locked').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Create team' })).toBeHidden();
  await expect(fees).toHaveCount(0);
});

test('an entry says whether it is paid, refused or refunded', async ({ page, servers }) => {
  const { account, fantasy, match } = await nextMatch(page, servers);
  const { teamNo } = match.savedBy(account)[0]!;
  const contest = (name: string) => fantasy.contestsOf(match).find(({ plan }) => plan.name === name)!;
  // These joins go straight to the sandbox before the page is opened, so the list starts with all
  // three states in it.
  contest('Slow Bank').join(account, teamNo);
  contest('Weekend Special').join(account, teamNo);
  contest('Duel 15').join(account, teamNo);
  // Set by hand to get a voided contest without waiting for one to be called off.
  contest('Duel 15').isCancelled = true;
  // Three seconds are enough for one payment to be refused, while that of Slow Bank is still open.
  servers.advance(3000);

  await openApp(page, `/fantasy/match/${match.id}`);
  await page.getByRole('tab', { name: /My contests/ }).click();
  const card = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}\\.`) });
  await expect(card('Slow Bank')).toContainText('Waiting for payment');
  await expect(card('Weekend Special')).toContainText('Entry rejected');
  await expect(card('Duel 15')).toContainText('Voided');

  // The payment comes through while the list is open, and the balance with it.
  const balance = page.waitForRequest('**/v1/wallet');
  servers.advance(MINUTE_MS);
  await page.clock.fastForward(MINUTE_MS);
  await expect(card('Slow Bank')).toContainText('Scheduled');
  await balance;
});

test('a match that is called off takes no more teams, in its lobby, its contests and a half-picked one', async ({
  page,
  servers,
}) => {
  const { match, fantasy } = await nextMatch(page, servers);
  const calledOff = page.getByText(/^The match was called off/);
  await openApp(page, `/fantasy/match/${match.id}`);
  await page.getByRole('button', { name: 'Create team' }).click();
  await page
    .getByText(/^Pick|credits/i)
    .first()
    .waitFor();
  // Called off while the builder is open; the 20 seconds on the page's clock give it the chance to
  // ask again.
  match.fixture.scorecard.abandon();
  await page.clock.fastForward(20_000);
  // The notice can stand in the document more than once: the last is taken for the builder on top,
  // the first for the lobby after going back.
  await expect(calledOff.last()).toBeVisible();
  await page.getByRole('button', { name: 'Go back' }).last().click();
  await expect(calledOff.first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Create team' })).toHaveCount(0);

  await openApp(page, `/fantasy/contest/${fantasy.contestsOf(match)[0]!.contestNo}`);
  await expect(calledOff).toBeVisible();
});

test('prizes that are paid some time after a match are told to who waits for them', async ({
  page,
  servers,
}) => {
  const { account, fantasy, match } = await nextMatch(page, servers);
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === 'Slow Bank')!;
  contest.join(account, match.savedBy(account)[0]!.teamNo);
  // Brings the servers to one minute after the start, however far away it is: target time minus
  // present time.
  servers.advance(match.startsAtMs + MINUTE_MS - servers.now());
  let isPaid = false;
  await page.route('**/v1/fantasy/me/entries', async (route) => {
    const answer = await route.fetch({ url: `${servers.url}/v1/fantasy/me/entries` });
    const text = await answer.text();
    // Until isPaid is set, settled entries are passed off as live, which imitates prizes that lag
    // behind the match. The status and headers of the real answer are kept.
    await route.fulfill({ response: answer, body: isPaid ? text : text.replaceAll('"settled"', '"live"') });
  });
  await openApp(page, `/fantasy/match/${match.id}`);
  const card = page.getByRole('button', { name: /^Slow Bank\./ });
  await expect(card).toContainText('Live');
  await page.getByRole('tab', { name: /My contests/ }).click();
  // Bowls the match to its end, so that the match is over while the entries still look unpaid.
  while (!match.isOver) match.fixture.scorecard.bowl();
  servers.advance(1000);
  await page.clock.fastForward(MINUTE_MS);
  await page.getByText('Completed').first().waitFor();
  await expect(card).toContainText('Live');
  // The route reads this flag on each request, so the next answer goes through unchanged.
  isPaid = true;
  await page.clock.fastForward(MINUTE_MS);
  await expect(card).not.toContainText('Live');
});
