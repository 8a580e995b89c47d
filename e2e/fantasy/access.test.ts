/*
 * Leads a signed-in regular user through the screens of the fantasy area and hands every stop to
 * look, which does the checking. The stops are plain data: an address, sometimes with buttons to
 * press there. Those that need no particular match are a fixed list, while those inside a match or
 * contest are worked out from the account's own entries, so that test has to sign in before it can
 * build them.
 */
import type { Account } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import type { SavedTeam } from '../../sandbox/fantasy/match';
import { REGULAR_PHONE } from '../../sandbox/regular';
import type { Servers } from '../../sandbox/servers';
import { look, type Place, prepareLook } from '../lookAtPlaces';
import { test } from '../openApp';
import { signedIn } from '../signedIn';

/**
 * An address comes back with a press where the press uncovers another view, as Completed does on
 * the contests.
 */
const TABS_AND_LISTS: readonly Place[] = [
  { at: '/fantasy' },
  { at: '/fantasy/contests' },
  { at: '/fantasy/contests', press: ['Completed'] },
  { at: '/fantasy/leaderboard', press: ['Prize breakup'] },
  { at: '/fantasy/account' },
  { at: '/fantasy/more' },
  { at: '/fantasy/live' },
  { at: '/fantasy/my-matches' },
  { at: '/fantasy/notifications' },
  { at: '/fantasy/transactions', press: ['Filters'] },
  { at: '/fantasy/history' },
  { at: '/fantasy/points' },
];

/** A match to come and one in play, with contests that the user has joined. */
function matchPlaces({ world }: Servers, account: Account): readonly Place[] {
  const fantasy = fantasyOf(world);
  const entries = fantasy.entriesOf(account);
  // The sandbox has to hold two kinds of entries for this user: one in a match that is not locked
  // yet, and one in a match that is locked but not over. Without either of them the lines below
  // throw.
  const next = entries.find(({ contest }) => !contest.match.isLocked)!;
  const live = entries.find(({ contest: { match } }) => match.isLocked && !match.isOver)!;
  const { match } = next.contest;
  const lobby = `/fantasy/match/${match.id}`;
  // The cast only satisfies the compiler; a user without a saved team for this match would fail
  // here.
  const [{ teamNo }] = match.savedBy(account) as [SavedTeam];
  const contest = `/fantasy/contest/${live.contest.contestNo}`;
  // A line of the standings that carries no entry is not the user's own, which gives the
  // comparison an opponent.
  const other = live.contest.standings().find(({ entry }) => !entry)!;
  return [
    { at: lobby },
    { at: lobby, press: ['My contests'] },
    { at: lobby, press: ['My teams'] },
    { at: lobby, press: ['Join ₹'], opens: 'Join contest' },
    { at: `${lobby}/team` },
    { at: `${lobby}/team?teamNo=${teamNo}`, press: ['Next'] },
    { at: `${lobby}/preview?teamNo=${teamNo}` },
    { at: `${lobby}/player?pid=${match.players[0]!.playerId}` },
    { at: `/fantasy/match/${live.contest.match.id}` },
    { at: `/fantasy/contest/${next.contest.contestNo}` },
    { at: contest },
    { at: contest, press: ['Leaderboard'] },
    { at: `${contest}/team?entryNo=${live.entry.entryNo}` },
    { at: `${contest}/compare?entryNo=${other.entryNo}` },
  ];
}

test.describe('nothing stands in the way of readers and keyboards', () => {
  // Eight minutes for each test, because a single one visits a dozen places or more.
  test.describe.configure({ timeout: 480_000 });
  test.beforeEach(({ page }) => prepareLook(page));

  test('on the tabs of the fantasy area and its lists', async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, TABS_AND_LISTS, { sentences: true });
  });

  test('in matches, teams and contests', async ({ page, servers }) => {
    const account = await signedIn(page, servers, REGULAR_PHONE);
    await look(page, matchPlaces(servers, account), { sentences: true });
  });
});
