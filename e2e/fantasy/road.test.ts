/*
 * Takes a new user along the whole way from the fantasy home to a paid entry, in one test. The
 * join button of a contest leads into the team builder, and saving the team leads back to the
 * match with that contest's sheet open. The page is driven by names read from the sandbox, and
 * entries, teams and balance are checked there at the end.
 */
import { sum } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

test('a new user goes from the home to a match, builds a team for a contest, and pays for it once', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000311');
  const fantasy = fantasyOf(servers.world);
  const match = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === 'Mega Lite')!;
  const [home, away] = match.fixture.teams;
  const team = match.crowdTeams[0]!;
  const nameOf = (pid: string) => match.players.find(({ playerId }) => playerId === pid)!.name;
  // The exact flag counts for strings; a pattern ignores it and brings its own anchors.
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const before = sum(account.available);

  await openApp(page, '/fantasy');
  await button(new RegExp(`^${home.short} vs ${away.short}`))
    .first()
    .click();
  await button('Join ₹25.00').first().click();
  // The user has no team yet, so the Join button has led to the builder instead of the sheet.
  for (const pid of team.pids) await button(`Add ${nameOf(pid)}`).click();
  await button('Next').click();
  const mark = (pid: string, letter: string) =>
    page.getByRole('group', { name: nameOf(pid) }).getByRole('button', { name: letter, exact: true });
  await mark(team.captainPid, 'C').click();
  await mark(team.viceCaptainPid, 'VC').click();
  await button('Save team').click();

  // The contest is asked for again, over its match, with the new team in it.
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByRole('checkbox', { name: /^T1/ })).toBeChecked();
  await expect(page).toHaveURL(new RegExp(`/fantasy/match/${match.id}$`));
  // Saving the team must not cost anything; the whole balance is still there, all of it deposited.
  expect(account.available).toMatchObject({ deposited: before });
  await tapTwice(page, sheet.getByRole('button', { name: 'Join ₹25.00' }));
  await expect(page.getByText(/^Successfully participated/)).toBeVisible();
  await expect(sheet).toBeHidden();

  // An array must match in length as well, so this also shows that there is exactly one team, and
  // the next line exactly one paid entry.
  expect(match.savedBy(account)).toMatchObject([team]);
  expect(contest.entries.filter((entry) => entry.account === account)).toMatchObject([{ status: 'paid' }]);
  // Despite the double tap the fee is taken once: from 10,000 paise, a fee of ₹25.00 leaves 7,500.
  expect(sum(account.available)).toBe(before - contest.plan.fee);

  await page.getByRole('tab', { name: /My contests/ }).click();
  await button(/^Mega Lite\./).click();
  await page.getByRole('tab', { name: 'Your teams' }).click();
  // Hidden tabs may hold the label too, so only visible ones are counted.
  await expect(page.getByText('T1', { exact: true }).filter({ visible: true })).toHaveCount(1);
});
