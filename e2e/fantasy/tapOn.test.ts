/*
 * Taps on the buttons that save, join and copy a fantasy team, at each pace in `IMPATIENT`, and
 * checks that a burst of taps does the work of one. Each test signs a user in, takes a match or
 * contest straight from the servers' world, and works on the page up to the button in question.
 * The outcome is then read from the servers' own objects, not from the page. The last test taps
 * normally: it closes and reopens the join sheet during a payment, and moves the servers' time on
 * to let the payment end.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { Servers } from '../../sandbox/servers';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { IMPATIENT, spotOf, tapOn } from '../tapOn';

/**
 * Screens can leave hidden buttons of the same name in the page, and a click on a locator that
 * finds two of them fails.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

/** The next match, one of its contests, and what the servers know of the user there. */
function nextMatch({ world }: Servers, account: Account, name: string) {
  const fantasy = fantasyOf(world);
  const match = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(match).find(({ plan }) => plan.name === name)!;
  // A function, so that each call reads the contest's entries afresh. A list made here would still
  // show the state before the taps.
  const entries = () =>
    contest.entries.filter((entry) => entry.account === account).map(({ status }) => status);
  return { match, contest, entries };
}

for (const apartMs of IMPATIENT) {
  test.describe(`tapped on every ${apartMs} ms`, () => {
    test('"Save team" pays for no contest', async ({ page, servers }) => {
      const account = await signedIn(page, servers, '+919000000821');
      const { match, contest, entries } = nextMatch(servers, account, 'Mega Gold');
      // The picks are borrowed from a team that the match already has, so the test need not put
      // together a selection of its own.
      const { pids, captainPid, viceCaptainPid } = match.crowdTeams[0]!;
      const nameOf = (pid: string) => match.players.find(({ playerId }) => playerId === pid)!.name;
      await openApp(page, `/fantasy/match/${match.id}/team?joinContest=${contest.contestNo}`);
      for (const pid of pids) await button(page, `Add ${nameOf(pid)}`).click();
      await button(page, 'Next').click();
      // The buttons are looked up within the player's own group, as the letters repeat from player
      // to player. Without `exact`, "C" would find "VC" too.
      const mark = (pid: string, letter: string) =>
        page.getByRole('group', { name: nameOf(pid) }).getByRole('button', { name: letter, exact: true });
      await mark(captainPid, 'C').click();
      await mark(viceCaptainPid, 'VC').click();
      await tapOn(page, await spotOf(button(page, 'Save team')), apartMs);
      // The address named a contest to join, so a tap too many could go on from saving to paying.
      // One saved team and no entry, whatever its status, show that none did.
      expect(match.savedBy(account)).toHaveLength(1);
      expect(entries()).toEqual([]);
    });

    test('"Join" pays for one team', async ({ page, servers }) => {
      const account = await signedIn(page, servers, REGULAR_PHONE);
      const { contest, entries } = nextMatch(servers, account, 'Slow Bank');
      await openApp(page, `/fantasy/contest/${contest.contestNo}`);
      await button(page, /^Join ₹/).click();
      const sheet = page.getByRole('dialog');
      await sheet.getByRole('checkbox', { name: /^T1/ }).click();
      // `follow` moves the servers' time along by the milliseconds it is handed, so that a payment
      // can run its course while the taps go on.
      await tapOn(page, await spotOf(sheet.getByRole('button', { name: /^Join ₹/ })), apartMs, {
        forMs: 12_000,
        follow: (ms) => servers.advance(ms),
      });
      expect(entries()).toEqual(['paid']);
    });

    test('"Copy team" makes one copy', async ({ page, servers }) => {
      const account = await signedIn(page, servers, REGULAR_PHONE);
      const { match } = nextMatch(servers, account, 'Slow Bank');
      // This user may have teams already, so the copy is counted as growth by one and not as a
      // total.
      const before = match.savedBy(account).length;
      await openApp(page, `/fantasy/match/${match.id}`);
      await page.getByRole('tab', { name: /^Teams|My teams/ }).click();
      await tapOn(page, await spotOf(button(page, /^Copy team/).first()), apartMs);
      expect(match.savedBy(account)).toHaveLength(before + 1);
    });
  });
}

test('a join sheet that is opened while a team is being paid shows that team, and ticks no other', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { contest, entries } = nextMatch(servers, account, 'Slow Bank');
  await openApp(page, `/fantasy/contest/${contest.contestNo}`);
  const join = button(page, /^Join/);
  const sheet = page.getByRole('dialog');
  const team = (label: string) => sheet.getByRole('checkbox', { name: new RegExp(`^${label}`) });
  await join.click();
  await team('T1').click();
  await sheet.getByRole('button', { name: /^Join ₹/ }).click();
  await sheet.getByText('Your wallet is being charged').waitFor();
  await button(page, 'Close sheet').click();
  // The old sheet has to be gone first, or the checks below could pass on it instead of on the one
  // opened next.
  await expect(sheet).toHaveCount(0);
  await join.click();
  await expect(team('T1')).toBeChecked();
  await expect(team('T2')).not.toBeChecked();
  servers.advance(20_000);
  await expect.poll(entries).toEqual(['paid']);
  // The paid team no longer counts as a choice and no other has taken its place, so the button
  // asks for teams and can't be pressed.
  await expect(sheet.getByRole('button', { name: 'Select teams' })).toBeDisabled();
  await expect(team('T2')).not.toBeChecked();
});
