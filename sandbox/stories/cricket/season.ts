import type { World } from '../../world';
import { Fixtures, pairUp } from '../fixtures';
import { askOpinion } from '../opinion';
import { crest, sides } from '../teams';
import { CricketMatch } from './match';
import { CRICKET_NATIONS, CRICKET_TEAMS } from './squads';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** One match after the other, two of them under way from the start. */
export function playLeague(world: World) {
  const random = world.random.fork('cricket');
  const next = pairUp(CRICKET_TEAMS);
  const now = world.now();
  const announce = (startsAtMs: number) =>
    new CricketMatch(world, random.fork(String(startsAtMs)), next(), startsAtMs, 'Premier T20 League');
  const starts = [now - 19 * MINUTE_MS, now - 6 * MINUTE_MS, now + 8 * MINUTE_MS, now + 3 * HOUR_MS];
  world.tell(new Fixtures(announce, 14 * MINUTE_MS, starts));
}

/** Five days of cricket between nations: three ways to end, and a score line without a live stream. */
export function openTestMatch(world: World) {
  const [home, away] = [CRICKET_NATIONS[0]!, CRICKET_NATIONS[1]!];
  const now = world.now();
  const event = world.addEvent({
    title: `${home.name} vs ${away.name}, 2nd Test`,
    eventType: 'cricket',
    tags: ['cricket', 'test-cricket'],
    startsAtMs: now - 2 * DAY_MS - 9 * HOUR_MS,
    endsAtMs: now + 2 * DAY_MS,
    bannerUrl: '/pictures/banner/cricket-IND-AUS.svg',
    featured: true,
    metadata: {
      ...sides(home, away),
      competition: 'Border Series',
      tournamentImageUrl: '/pictures/badge/TEST-7C2D12.svg',
      formatString: 'Test',
      eventShortName: 'IND vs AUS',
      scheduledAt: new Date(now - 2 * DAY_MS - 9 * HOUR_MS).toISOString(),
    },
    documents: () => ({
      cricketScore: {
        homeTeam: home.name,
        homeShortName: home.short,
        homeScore: '412/10 (118.3 ov) & 61/2 (19 ov)',
        awayTeam: away.name,
        awayShortName: away.short,
        awayScore: '356/10 (104.2 ov)',
        note: 'Day 3: India lead by 117 runs',
      },
      cricketTeamColors: { home: home.color, away: away.color },
    }),
  });
  const group = {
    categorySlug: 'match_winner',
    groupKey: 'match_winner',
    groupTitle: 'Match winner',
    pace: 15,
  };
  const description =
    'Settles on the official result after the fifth day. A match that is called off without a ball bowled is voided.';
  return askOpinion(world, event, [
    {
      ...group,
      title: `Will ${home.name} win the match?`,
      chance: 0.55,
      description,
      labels: { yes: home.name, no: 'Not India' },
      images: { yes: crest(home), no: null },
      tagSlugs: ['hot'],
    },
    {
      ...group,
      title: 'Will the match end in a draw?',
      chance: 0.24,
      description,
      labels: { yes: 'Draw', no: 'A winner' },
    },
    {
      ...group,
      title: `Will ${away.name} win the match?`,
      chance: 0.21,
      description,
      labels: { yes: away.name, no: 'Not Australia' },
      images: { yes: crest(away), no: null },
    },
    ...home.players.slice(0, 3).map((player, i) => ({
      title: `Will ${player} score 50 or more in the second innings?`,
      chance: 0.34 - i * 0.06,
      categorySlug: 'player_runs',
      description: `Counts the runs of ${player} in India’s second innings only. If he does not bat, the market is voided.`,
    })),
  ]);
}
