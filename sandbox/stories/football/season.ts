import type { World } from '../../world';
import { Fixtures, pairUp } from '../fixtures';
import { askOpinion } from '../opinion';
import { crest } from '../teams';
import { FootballMatch } from './match';
import { FOOTBALL_TEAMS } from './squads';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
const LEAGUE = { tournamentId: '7001', name: 'International Friendlies', country: 'World' };

/** One match after the other, the first of them under way from the start. */
export function playFriendlies(world: World) {
  const random = world.random.fork('football');
  const next = pairUp(FOOTBALL_TEAMS);
  const now = world.now();
  const announce = (startsAtMs: number) =>
    new FootballMatch(world, random.fork(String(startsAtMs)), next(), startsAtMs, LEAGUE);
  const starts = [now - 4 * MINUTE_MS, now + 9 * MINUTE_MS, now + 5 * HOUR_MS];
  world.tell(new Fixtures(announce, 13 * MINUTE_MS, starts));
}

/** Who wins a competition: one market for every team. */
export function openCup(world: World) {
  const now = world.now();
  const event = world.addEvent({
    title: 'Nations Cup winner',
    eventType: 'football',
    tags: ['football', 'nations-cup'],
    startsAtMs: now - 12 * DAY_MS,
    endsAtMs: now + 40 * DAY_MS,
    bannerUrl: '/pictures/banner/football-CUP.svg',
    metadata: { competition: 'Nations Cup', tournamentId: '7002', isFuture: true },
    documents: () => ({
      footballFuture: {
        competition: 'Nations Cup',
        kind: 'Winner',
        teamCount: FOOTBALL_TEAMS.length,
        teams: event.markets.map(({ marketNo }, i) => {
          const { name, color } = FOOTBALL_TEAMS[i]!;
          return { marketNo, name, color, imageUrl: crest(FOOTBALL_TEAMS[i]!) };
        }),
      },
    }),
  });
  const chances = [0.21, 0.19, 0.17, 0.14, 0.11, 0.08, 0.05, 0.05];
  const questions = FOOTBALL_TEAMS.map((team, i) => ({
    title: `Will ${team.name} win the Nations Cup?`,
    chance: chances[i]!,
    images: { yes: crest(team), no: null },
    imageUrl: crest(team),
    groupKey: 'winner',
    groupTitle: 'Winner',
    description:
      'Settles when the final has been played, penalties included. A team that withdraws counts as no.',
  }));
  return askOpinion(world, event, questions);
}
