/*
 * Joins contests from their page and checks that each attempt costs what it should, however
 * hurried, lost or declined it is. openContest signs in, opens the named contest of the next
 * unlocked match and hands back readers for the user's entries and fees. chooseTeam then opens the
 * sheet and ticks a team, and joinButton pays from within it. The plan name selects the case, as
 * the contests differ in how their payment ends.
 */
import type { Page, Route } from '@playwright/test';

import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { deposit } from '../../sandbox/payments';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { Servers } from '../../sandbox/servers';
import { APP_URL, expect, openApp, test } from '../openApp';
import { shareTime } from '../sharedTime';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

/** The regular user looks at a contest of the next match; `joins` and `fees` tell what the servers know. */
async function openContest(page: Page, servers: Servers, name: string) {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const fantasy = fantasyOf(servers.world);
  const match = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === name)!;
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  await shareTime(page, servers);
  return {
    account,
    // A fee stands in the ledger as a negative amount in paise, so the sign is turned: -3000 reads
    // as 3000, which is ₹30.00. A double charge would show as a second item.
    fees: () =>
      account.ledger.filter(({ meta }) => meta?.contestNo === contest.contestNo).map(({ amount }) => -amount),
    // One status for each entry of this user, so a single item also proves that no second entry
    // was made.
    joins: () => contest.entries.filter((entry) => entry.account === account).map(({ status }) => status),
  };
}

const sheetOf = (page: Page) => page.getByRole('dialog').filter({ hasText: 'Join contest' });
const joinButton = (page: Page) => sheetOf(page).getByRole('button', { name: /^Join ₹/ });

async function chooseTeam(page: Page, label = 'T1') {
  // The page's own button opens the sheet, which has a Join button of its own. The locator must
  // match one element, so the sheet has to be closed when this is called.
  await page.getByRole('button', { name: /^Join ₹/ }).click();
  await sheetOf(page)
    .getByRole('checkbox', { name: new RegExp(`^${label}`) })
    .click();
}

test('a hurried join is paid once, and goes on when its sheet is closed', async ({ page, servers }) => {
  const { fees, joins } = await openContest(page, servers, 'Slow Bank');
  await chooseTeam(page);
  await tapTwice(page, joinButton(page));
  await expect(sheetOf(page).getByText('Your wallet is being charged')).toBeVisible();
  await expect(sheetOf(page).getByText('₹30.00')).toHaveCount(2);
  await page.getByRole('button', { name: 'Close sheet' }).click();
  // The sheet is gone before the payment is through, so the success message has to come from
  // outside it.
  await expect(sheetOf(page)).toHaveCount(0);
  await expect(page.getByText(/^Successfully participated/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Join with another team' })).toBeVisible();
  expect(joins()).toEqual(['paid']);
  expect(fees()).toEqual([3000]);
});

/**
 * In both cases the servers have taken the entry and just the answer fails to arrive: once as a
 * broken connection, once as a 502.
 */
const LOST = {
  'with its answer': (route: Route) => route.abort(),
  'behind a gateway': (route: Route) => route.fulfill({ status: 502, body: 'Bad gateway' }),
};

for (const [how, lose] of Object.entries(LOST)) {
  test(`a join that is lost ${how} is paid once and told as joined`, async ({ page, servers, faults }) => {
    const { fees, joins } = await openContest(page, servers, 'Mega Gold');
    await page.route(`${APP_URL}/v1/fantasy/contests/*/entries`, async (route) => {
      // The request is passed on to the servers before its answer is dropped. Without this step
      // nothing would have been joined, and the test would cover a plain failure instead.
      await route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });
      await lose(route);
    });
    await chooseTeam(page);
    await joinButton(page).click();
    await expect(page.getByText(/^Successfully participated/)).toBeVisible();
    // If the page sends the join again, the servers must not count it twice: one entry, and one
    // fee of 9900 paise.
    expect(joins()).toEqual(['paid']);
    expect(fees()).toEqual([9900]);
    // The dropped answers are expected to be logged as failed resources; other faults are kept for
    // the fixture.
    faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
  });
}

test('a declined payment is told, costs nothing, and the team can try again', async ({ page, servers }) => {
  const { fees, joins } = await openContest(page, servers, 'Weekend Special');
  await chooseTeam(page);
  await joinButton(page).click();
  await expect(sheetOf(page).getByText('Payment declined')).toBeVisible();
  expect(joins()).toEqual(['rejected']);
  // A refused entry stays on record as rejected, but no fee is left in the ledger.
  expect(fees()).toEqual([]);
  await sheetOf(page).getByRole('button', { name: 'Done' }).click();
  await chooseTeam(page);
  await expect(joinButton(page)).toBeEnabled();
});

test('a payment that is declined after the sheet was closed is told all the same', async ({
  page,
  servers,
}) => {
  await openContest(page, servers, 'Weekend Special');
  await chooseTeam(page);
  await joinButton(page).click();
  // Closed straight after the tap, so the refusal has to reach the user through the page instead
  // of the sheet.
  await page.getByRole('button', { name: 'Close sheet' }).click();
  await expect(page.getByText(/: Your wallet couldn't cover the entry fee/)).toBeVisible();
  await expect(sheetOf(page)).toHaveCount(0);
});

test('who lacks money adds it over the sheet, and goes on where they were', async ({ page, servers }) => {
  const { account } = await openContest(page, servers, 'Three Kings');
  // Set on the account directly, hence the reload that follows. 5000 paise are ₹50.00, far below
  // the fee of ₹1,000.00.
  account.available.deposited = 5000;
  await page.reload();
  await chooseTeam(page, 'T2');
  await sheetOf(page)
    .getByRole('button', { name: /^Add ₹\d+\.\d\d to join$/ })
    .click();
  await expect(page.getByText('How do you want to pay?')).toBeVisible();
  // Adds ₹5,000.00 on the server while the payment sheet is open, more than the fee needs.
  deposit(servers.world, account, 500_000);
  // Two sheets lie over each other; the last one is the payment sheet, and the join sheet below
  // must keep its ticked team.
  await page.getByRole('button', { name: 'Close sheet' }).last().click();
  await expect(sheetOf(page).getByRole('checkbox', { name: /^T2/ })).toBeChecked();
  await expect(joinButton(page)).toHaveText('Join ₹1,000.00');
});
