/*
 * Drives the team builder of one match in the browser and checks the outcome against the sandbox's
 * own objects. Both tests take the match and the team to pick from nextMatch, and sign in before
 * the app is opened. The first builds the team tap by tap and then reads what was saved; the
 * second saves it straight on the match, opens it for a change and lets the lock fall on it.
 */
import type { Page } from '@playwright/test';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import type { Servers } from '../../sandbox/servers';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { tapTwice } from '../tapOn';

const MINUTE_MS = 60_000;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** The first match that can still be played, and a team that may be picked for it. */
function nextMatch(servers: Servers) {
  const match = fantasyOf(servers.world).listed.find(({ isLocked }) => !isLocked)!;
  const team = match.crowdTeams[0]!;
  // The names keep the order of team.pids, and the row helper in the first test relies on it to
  // find a player's name by the index of the id.
  const names = team.pids.map((pid) => match.players.find(({ playerId }) => playerId === pid)!.name);
  return { match, team, names };
}

test('eleven taps, two leaders, and a double tap saves one team', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000301');
  const { match, team, names } = nextMatch(servers);
  await openApp(page, `/fantasy/match/${match.id}/team`);
  const next = button(page, 'Next');
  await expect(next).toBeDisabled();

  // A double tap takes nobody out again.
  await tapTwice(page, button(page, `Add ${names[0]}`));
  // Had the second tap counted as a removal, the button would be called Add again.
  await expect(button(page, `Remove ${names[0]}`)).toBeVisible();
  // The first player is in already, so ten more make the 11 / 11.
  for (const name of names.slice(1)) await button(page, `Add ${name}`).click();
  await page.getByText('11 / 11').waitFor();
  await next.click();

  const row = (pid: string) => page.getByRole('group', { name: names[team.pids.indexOf(pid)] });
  await row(team.captainPid).getByRole('button', { name: 'C', exact: true }).click();
  // A captain alone is not enough; a vice-captain has to be marked too.
  await expect(button(page, 'Save team')).toBeDisabled();
  // Back leads to the list, with everybody still in the team.
  void page.goBack().catch(() => {}); // the app holds it back, so it would never end
  await expect(page.getByText('11 / 11')).toBeVisible();
  await next.click();
  await row(team.viceCaptainPid).getByRole('button', { name: 'VC', exact: true }).click();
  await tapTwice(page, button(page, 'Save team'));

  await page.waitForURL(`**/fantasy/match/${match.id}`);
  const saved = match.savedBy(account);
  // Two entries here would mean that the second tap had saved another team.
  expect(saved).toHaveLength(1);
  expect(saved[0]).toMatchObject({ ...team });
});

test('the lock that falls while a team is changed ends it in that second', async ({
  page,
  servers,
  faults,
}) => {
  const account = await signedIn(page, servers, '+919000000302');
  const { match, team } = nextMatch(servers);
  const { teamNo } = match.save(account, team);
  // Leaves exactly one minute: with a start ten minutes ahead the servers move nine, and the
  // fastForward further down covers the tenth.
  const beforeLock = match.startsAtMs - servers.now() - MINUTE_MS;
  servers.advance(beforeLock);
  await openApp(page, `/fantasy/match/${match.id}/team?teamNo=${teamNo}`);
  await button(page, 'Next').click();
  const save = button(page, 'Save team');
  await expect(save).toBeEnabled();

  await page.route('**/v1/fantasy/**', (route) => route.abort()); // the phone's own clock has to tell
  await page.clock.fastForward(MINUTE_MS);
  await expect(save).toBeDisabled();
  await expect(page.getByText('Lineups locked')).toBeVisible();
  await expect(page.getByRole('timer')).toBeHidden();
  await button(page, 'Go back').click();
  await expect(button(page, 'Next')).toBeDisabled();
  await expect(page.getByRole('button', { name: /^Add / }).first()).toBeDisabled();
  // The aborted requests leave these entries behind. The array is changed in place, because the
  // fixture holds the same one, and other faults stay in it.
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
});
