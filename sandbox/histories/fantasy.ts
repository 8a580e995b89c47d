import type { Account } from '../accounts';
import type { Contest } from '../fantasy/contest';
import { fantasyOf } from '../fantasy/fantasy';
import type { FantasyMatch, Fixture } from '../fantasy/match';
import { CLUB_TEAMS, CRICKET_TEAMS } from '../stories/cricket/squads';
import { Scorecard } from '../stories/cricket/scorecard';
import type { Team } from '../stories/teams';
import type { World } from '../world';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/** A match that nobody could trade on, so that the exchange knows nothing of it. */
function oldMatch(world: World, teams: [Team, Team], competition: string): Fixture {
  const startsAtMs = world.now() + 5 * MINUTE_MS;
  const fixtureId = String(80_000 + fantasyOf(world).matches.size);
  return {
    fixtureId,
    teams,
    scorecard: new Scorecard(world.random.fork(`old match ${fixtureId}`), teams),
    event: { title: `${teams[0].name} vs ${teams[1].name}`, startsAtMs, metadata: { competition } },
  };
}

/** Saves so many teams for a match, and enters them in the contests of these names. */
export function playFantasy(
  world: World,
  account: Account,
  match: FantasyMatch,
  contests: string[],
  teams = 1,
) {
  const random = world.random.fork(`fantasy ${match.id}`);
  const saved = Array.from({ length: teams }, () => match.save(account, match.inventTeam(random)));
  const isWanted = ({ plan }: Contest) => contests.includes(plan.name);
  for (const contest of fantasyOf(world).contestsOf(match).filter(isWanted))
    for (const { teamNo } of saved.slice(0, contest.plan.maxEntries ?? teams)) contest.join(account, teamNo);
}

/** One match that was won and one that rain ended: entry fees, prizes and refunds, and a place on a leaderboard. */
export function playPastFantasy(world: World, account: Account) {
  const fantasy = fantasyOf(world);
  const [first, second] = [CRICKET_TEAMS[3]!, CRICKET_TEAMS[5]!];
  world.during(-33 * HOUR_MS, () => {
    const played = fantasy.follow(oldMatch(world, CLUB_TEAMS, 'City Clubs Trophy'));
    playFantasy(world, account, played, ['Mega Contest', 'Hot Hundred', 'Duel 100', 'Free Practice'], 3);
    while (!played.fixture.scorecard.result) played.fixture.scorecard.bowl();
    const washedOut = fantasy.follow(oldMatch(world, [first, second], 'Premier T20 League'));
    playFantasy(world, account, washedOut, ['Mega Lite', 'Growing Pot']);
    washedOut.fixture.scorecard.abandon();
  });
  for (const hoursAgo of [32, 23]) world.during(-hoursAgo * HOUR_MS, () => fantasy.step(world.now()));
}

/** Teams in a match that is being played and in the next one. */
export function playFantasyTonight(world: World, account: Account) {
  const matches = fantasyOf(world).listed.filter(({ isOver }) => !isOver);
  const inPlay = matches.filter(({ isLocked }) => isLocked).at(-1);
  const next = matches.find(({ isLocked }) => !isLocked);
  world.during(-1.5 * HOUR_MS, () => {
    if (inPlay) playFantasy(world, account, inPlay, ['Mega Contest', 'Growing Pot', 'Last One Standing'], 2);
    if (next) playFantasy(world, account, next, ['Mega Lite', 'Free Practice'], 2);
  });
}
