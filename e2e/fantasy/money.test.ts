/*
 * Compares the amounts shown in the fantasy area with those on the sandbox account, and looks at
 * the pages around them: transactions, leaderboard, point system and a player's matches. Amounts
 * are held in paise and turned into Indian notation before they are searched for. The second test
 * joins and abandons on the server side, so the page has to pick up each change of the balance by
 * itself.
 */
import { sum } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { CricketMatch } from '../../sandbox/stories/cricket/match';
import { expect, openApp, test } from '../openApp';
import { shareTime } from '../sharedTime';
import { signedIn } from '../signedIn';

test('the money of the fantasy area, where it went, and whom it ranks', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/fantasy/account');
  // Paise become rupees with two decimals and Indian grouping: 12,345,650 gives 1,23,456.50.
  const cash = (sum(account.available) / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 });
  await expect(page.getByText(`₹${cash}`, { exact: true })).toBeVisible();

  await page.getByRole('button', { name: 'Recent Transactions' }).click();
  const paidIn = page.getByText(/^\+ ₹/);
  await paidIn.first().waitFor();
  await page.getByRole('button', { name: 'Filters' }).click();
  await page.getByRole('tab', { name: 'Entry fees' }).click();
  // With the filter on entry fees no incoming amount may remain.
  await expect(paidIn).toHaveCount(0);
  await expect(page.getByText('No transactions yet')).toHaveCount(0); // the first page holds none, the next ones do
  await page.getByRole('button', { name: 'Load more' }).click();
  await expect(page.getByText(/^- ₹/).first()).toBeVisible();
  await page.getByRole('button', { name: 'Go back' }).click();

  await page.getByRole('button', { name: 'Leaderboard' }).click();
  await page.getByText('Prize breakup').click();
  await page.getByText('#11–40').waitFor();
  // The longer list is asked for from the start again, with a limit of 100 and offset 0, not as a
  // second page of 50. The wait is set up before the click so that the request is not missed.
  const longer = page.waitForRequest(/leaderboards\/101\?limit=100&offset=0$/);
  const more = page.getByRole('button', { name: 'Load more' });
  await more.click();
  await longer;
  await expect(more).toHaveCount(0);

  // Who comes back to a leaderboard starts with its first page.
  await page.getByRole('button', { name: 'Champions Cup' }).click();
  // The limit has to be back at 50, so the length reached before must not be remembered for this
  // league.
  const shorter = page.waitForRequest(/leaderboards\/101\?limit=50&offset=0$/);
  await page.getByRole('button', { name: 'Premier T20 League' }).click();
  await shorter;

  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByRole('button', { name: 'Fantasy Point System' }).click();
  await page.getByText('Strike rate bonus applies', { exact: false }).waitFor();
  await page.getByRole('tab', { name: 'Test' }).click();
  await page.getByText('In Tests, batting and bowling', { exact: false }).waitFor();
});

test('what a fee takes and a match that is called off gives back shows wherever money does', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000321'); // nothing else moves their money
  // Makes the total differ from the deposited part. For a user without winnings both would
  // otherwise be the same text, and a locator that finds two elements fails.
  account.available.bonus = 5000;
  const fantasy = fantasyOf(servers.world);
  const match = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === 'Small Hot')!;
  const button = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true });
  const rupees = (paise: number) => {
    const text = (paise / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 });
    return page.getByText(`₹${text}`, { exact: true }).filter({ visible: true });
  };
  // Reads the account at each call, so the same check serves before and after the fee.
  const expectMoney = async () => {
    await expect(rupees(sum(account.available))).toBeVisible();
    await expect(rupees(account.available.deposited - account.winnings)).toBeVisible();
  };

  await openApp(page, '/fantasy/account');
  await expectMoney();
  // Saves a team and joins on the server, without the page taking part; the visit to Home and back
  // must be enough to show the new sums.
  contest.join(account, match.save(account, match.crowdTeams[0]!).teamNo);
  await button(/^Home$/).click();
  await page.getByText('Upcoming Matches').waitFor();
  await button(/^Account$/).click();
  await expectMoney();
  await button(/^Home$/).click();

  const time = await shareTime(page, servers);
  // The match is under way when it is called off, with the fee already taken.
  await time.skipTo(match.startsAtMs + 30_000);
  const pill = page.getByTestId('wallet-pill').filter({ visible: true });
  // Read before the match is abandoned, so that the change can be put down to the money given
  // back.
  const before = await pill.textContent();
  (match.fixture as CricketMatch).abandon();
  await time.skipTo(time.now() + 60_000);
  // Only a change is asked for, not a certain amount.
  await expect(pill).not.toHaveText(before!);
});

test('a player’s matches open and close one by one', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  const [match] = fantasyOf(servers.world).listed;
  const player = match!.players[0]!;
  await openApp(page, `/fantasy/match/${match!.id}/player?pid=${player.playerId}`);
  await page.getByRole('heading', { name: player.name }).waitFor();
  const rows = page.getByRole('button', { name: / vs / });
  const facts = page.getByText('Selected By');
  const count = await rows.count();
  // All rows start open, one set of facts each.
  await expect(facts).toHaveCount(count);
  await rows.nth(1).click();
  await expect(facts).toHaveCount(count - 1);
  // With 5 rows the count goes from 5 to 4 as the second closes, to 3 as the first closes, and
  // back to 4 as the second opens. Were the rows to close one another, these numbers would not
  // come out.
  await rows.first().click();
  await rows.nth(1).click();
  await expect(facts).toHaveCount(count - 1);
  await expect(rows.first()).toHaveAttribute('aria-expanded', 'false');
});
