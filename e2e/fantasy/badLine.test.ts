/*
 * Joins contests and copies teams while answers get lost, payments hang or the phone sleeps, and
 * checks that the app ends up telling the truth. The whole file is skipped unless BAD_LINE is set.
 * Each test disturbs one step, then lets time or the line recover and compares two sides: what the
 * page says, and what the sandbox has recorded as entries, ledger lines or teams. Where writes are
 * collected, their number shows that nothing was sent twice.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { Servers } from '../../sandbox/servers';
import { loseAnswers } from '../loseAnswers';
import { expect, openApp, test } from '../openApp';
import { shareTime } from '../sharedTime';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

/** What happens to a contest's entries and to new teams while the line, or the phone, is away. Part of `npm run bad-line`. */
test.skip(!process.env.BAD_LINE);
const sheetOf = (page: Page) => page.getByRole('dialog').filter({ hasText: 'Join contest' });
const joinButton = (page: Page) => sheetOf(page).getByRole('button', { name: /^Join ₹/ });

/**
 * Finds a contest by the name of its plan in the first listed match that is not locked. Both joins
 * and fees are functions, so each call reads the present state and can be polled.
 */
function contestOf(servers: Servers, account: Account, name: string) {
  const fantasy = fantasyOf(servers.world);
  const match = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === name)!;
  const joins = () =>
    contest.entries.filter((entry) => entry.account === account).map(({ status }) => status);
  // Charges stand in the ledger as negative amounts and are turned round here: -3000 becomes 3000.
  // Ledger lines without meta are passed over.
  const fees = () =>
    account.ledger.filter(({ meta }) => meta?.contestNo === contest.contestNo).map(({ amount }) => -amount);
  return { contest, match, joins, fees };
}

/**
 * Opens the sheet with the first join button and ticks the teams. A name is matched by its
 * beginning only, so T1 would also fit a T10, and Playwright refuses to click when two elements
 * match.
 */
async function choose(page: Page, ...teams: string[]) {
  await page
    .getByRole('button', { name: /^Join ₹/ })
    .first()
    .click();
  for (const team of teams)
    await sheetOf(page)
      .getByRole('checkbox', { name: new RegExp(`^${team}`) })
      .click();
}

test.afterEach(({ faults }) => {
  // The array is changed in place because the fixture holds the same one; a new array would not
  // reach it. Requests that fail on purpose are logged by the browser, and only those messages are
  // dropped.
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
});

test('a join that is paid and answered with 500 is told as joined, also to a sheet that is opened again', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, joins, fees } = contestOf(servers, account, 'Slow Bank');
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  const writes = await loseAnswers(page, servers, '/v1/fantasy/contests/*/entries', { status: 500 });
  await choose(page, 'T1');
  await tapTwice(page, joinButton(page));
  await page.getByRole('button', { name: 'Close sheet' }).click();
  await expect(sheetOf(page)).toHaveCount(0);
  await page.getByRole('button', { name: /^Join/ }).first().click();
  // The reopened sheet must know of the payment under way; offering to join again here would
  // invite a second fee.
  await expect(sheetOf(page).getByRole('button', { name: 'Confirming payment…' })).toBeVisible();
  servers.advance(10_000);
  await page.getByText(/^Successfully participated/).waitFor();
  // Two taps, an answer of 500 and a reopened sheet still come to one paid entry, one fee of 3000
  // and one request.
  expect([joins(), fees(), writes.length]).toEqual([['paid'], [3000], 1]);
});

test('two teams are joined although the phone sleeps while the first is paid', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, joins } = contestOf(servers, account, 'Slow Bank');
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  const time = await shareTime(page, servers);
  await choose(page, 'T1', 'T2');
  await joinButton(page).click();
  await page.getByText('Your wallet is being charged').waitFor();
  await page.waitForResponse(`**/v1/fantasy/contests/${contest.contestNo}`);
  await time.skipTo(time.now() + 300); // between two looks
  // Two minutes pass in one leap, as for a phone that slept. The second team has yet to be paid
  // then, so the app has to pick up the rest of the work after waking.
  await time.skipTo(time.now() + 120_000);
  await page.getByText(/^Successfully participated/).waitFor();
  expect(joins()).toEqual(['paid', 'paid']);
});

test('a contest that is called off while its fee is open declines no payment', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, joins, fees } = contestOf(servers, account, 'Lost in the Post');
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  await choose(page, 'T1');
  await joinButton(page).click();
  // The entry must exist with its fee still open before the contest is called off, or the case
  // under test would not arise.
  await expect.poll(joins).toEqual(['pending_payment']);
  contest.isCancelled = true;
  // Stepping the contest by hand applies the cancellation at once.
  contest.step(servers.now());
  await sheetOf(page).getByText('Contest cancelled, entry fee returned').waitFor();
  await expect(sheetOf(page).getByRole('button', { name: 'Add money' })).toHaveCount(0);
  // The entry is voided and the ledger has no line for this contest, because the fee was never
  // taken.
  expect([joins(), fees()]).toEqual([['voided'], []]);
});

test('a team is copied once, whatever becomes of the answer', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { match } = contestOf(servers, account, 'Slow Bank');
  // The user already has teams here, so the result is measured against this number and not against
  // one.
  const before = match.savedBy(account).length;
  await openApp(page, `/fantasy/match/${match.id}`);
  await page.getByRole('tab', { name: /^My teams/i }).click();
  const writes = await loseAnswers(page, servers, `/v1/fantasy/matches/${match.id}/teams`);
  await tapTwice(page, page.getByRole('button', { name: 'Copy team' }).first());
  await page.getByText('Team copied').waitFor();
  expect([match.savedBy(account).length, writes.length]).toEqual([before + 1, 1]);
});

test('whoever joins while nobody can tell of it does not read of a payment', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, joins } = contestOf(servers, account, 'Slow Bank');
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  await choose(page, 'T1');
  let isDown = true;
  const address = `/v1/fantasy/contests/${contest.contestNo}`;
  // The pattern ends with the contest's number, so it stops the looks at the contest but not the
  // join itself, whose address goes on with /entries. The handler reads isDown at every request,
  // so changing the variable brings the line back.
  await page.route(`**${address}`, (route) => (isDown ? route.abort() : route.fallback()));
  await loseAnswers(page, servers, `${address}/entries`);
  await joinButton(page).click();
  await sheetOf(page).getByText('This is taking longer than usual').waitFor();
  // The app has heard nothing about the entry at this point, so it may speak of a delay but not of
  // a charge.
  await expect(sheetOf(page).getByText('Your wallet is being charged')).toHaveCount(0);
  isDown = false;
  servers.advance(10_000);
  await page.getByText(/^Successfully participated/).waitFor();
  expect(joins()).toEqual(['paid']);
});
