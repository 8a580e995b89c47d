/*
 * Follows a contest page from before the lock into play, with the browser on one side and the
 * sandbox's contest objects on the other. Each test looks up an entry of the regular user in a
 * contest with a fixed plan name, opens its page, and then has shareTime move the time on. What
 * the page shows is compared with standings(), which is read afresh whenever it is needed.
 */
import { readFile } from 'node:fs/promises';

import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { REGULAR_PHONE } from '../../sandbox/regular';
import { expect, openApp, test } from '../openApp';
import { shareTime } from '../sharedTime';
import { signedIn } from '../signedIn';

test('an entry gets another team, and with the lock the others can be seen, opened and saved', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, entry } = fantasyOf(servers.world)
    .entriesOf(account)
    .find((one) => one.contest.plan.name === 'Free Practice' && !one.contest.match.isLocked)!;
  const { match, contestNo } = contest;
  // Compared by reference, so the user needs a second saved team in this match; without one the
  // label below would fail.
  const other = match.savedBy(account).find((team) => team !== entry.team)!;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const tab = (name: string) => page.getByRole('tab', { name });

  await openApp(page, `/fantasy/contest/${contestNo}`);
  await tab('Your teams').click();
  await button('Swap team').click();
  await expect(page.getByRole('radio', { name: /Current team$/ })).toBeDisabled();
  await page.getByRole('radio', { name: new RegExp(`^${other.label},`) }).click();
  await button('Confirm swap').click();
  await page.getByText(`Swapped to ${other.label}`).waitFor();
  // The sandbox runs in the same process, so the entry must now hold the very object that savedBy
  // returned, not merely an equal one.
  expect(entry.team).toBe(other);
  await button('Swap team').click(); // the sheet opens as often as it is wanted
  await expect(
    page.getByRole('radio', { name: new RegExp(`^${other.label},.*Current team$`) }),
  ).toBeDisabled();
  await button('Close sheet').last().click();

  await tab('Leaderboard').click();
  await expect(page.getByText('Other teams are revealed when the match starts.')).toBeVisible();
  await expect(button('Joined')).toBeDisabled();
  // Points and comparisons would give away other teams, so neither may appear before the start.
  await expect(page.getByText(/ pts/)).toHaveCount(0);
  await expect(button(/^Compare with/)).toHaveCount(0);

  const time = await shareTime(page, servers);
  // A minute before the start the contest must still be open; the next skip lands on the start
  // itself, where it has to be closed.
  await time.skipTo(match.startsAtMs - 60_000);
  await expect(page.getByText('Contest closed')).toHaveCount(0);
  await time.skipTo(match.startsAtMs);
  await expect(page.getByText('Contest closed')).toBeVisible();
  await expect(page.getByText(/ pts/).first()).toBeVisible();
  await expect(button(/^Compare with/).first()).toBeVisible();

  // The wait begins before the click, as a download that starts at once would otherwise be missed.
  const saved = page.waitForEvent('download');
  await button('Download teams').click();
  const file = await saved;
  expect(file.suggestedFilename()).toMatch(new RegExp(`^\\w+-vs-\\w+-${contestNo}\\.csv$`));
  const records = (await readFile(await file.path(), 'utf8')).split('\r\n');
  // Splitting must give two pieces more than there are standings, so 10 entries make 12.
  expect(records).toHaveLength(contest.standings().length + 2);
});

test('points and ranks follow the match, over by over', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest } = fantasyOf(servers.world)
    .entriesOf(account)
    .find((one) => one.contest.plan.name === 'Mega Contest' && one.contest.match.status === 'live')!;
  const best = () => contest.standings()[0]!.points;
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  await page.getByRole('tab', { name: 'Leaderboard' }).click();
  // The poll calls best() on each try, so it looks for the top score of that moment and not for
  // one fixed when the waiting began.
  const isShown = () => expect.poll(() => page.getByText(`${best()} pts`).first().isVisible()).toBe(true);
  await isShown();

  const before = best();
  const time = await shareTime(page, servers);
  const match = servers.world.cricketMatches.get(contest.match.id)!;
  // Six sixes on the server's match have to lift the top score, or the second isShown would pass
  // on the old number.
  for (let ball = 0; ball < 6; ball += 1) match.bowl('six');
  expect(best()).toBeGreaterThan(before);
  await time.skipTo(servers.now() + 15_000);
  await isShown();
});
