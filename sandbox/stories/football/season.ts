/*
 * Fills the world with football: a timetable of matches and a market on who wins the cup. A
 * Calendar announces matches ahead of time, steps those it holds and lets go of them once they are
 * settled. playFootball sets up two calendars, one for the matches of the next two hours and one
 * for the coming days, and hands them to the world. openCup stands apart from them and only adds
 * one long-running event.
 */
import type { Story, World } from '../../world';
import { pairUp } from '../fixtures';
import { askOpinion } from '../opinion';
import { crest, type Team } from '../teams';
import { FootballMatch, type League } from './match';
import { FOOTBALL_TEAMS } from './squads';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

const CUP: League = {
  tournamentId: '7002',
  name: 'Nations Cup',
  country: 'World',
  season: '2027-28',
  tag: 'nations-cup',
  isKnockout: true,
};
const FRIENDLIES: League = {
  tournamentId: '7001',
  name: 'International Friendlies',
  country: 'World',
  season: '2027-28',
  tag: 'friendlies',
  isKnockout: false,
};
/** Two go by one name. */
export const FOOTBALL_LEAGUES = [FRIENDLIES, CUP, { ...FRIENDLIES, tournamentId: '7003', country: 'Europe' }];

/** Matches at fixed intervals, announced so many times ahead. */
class Calendar implements Story {
  /**
   * Settled matches are taken out after each step, so the list does not grow for ever.
   */
  private matches: FootballMatch[] = [];

  constructor(
    private nextAtMs: number,
    private readonly everyMs: number,
    private readonly ahead: number,
    private readonly announce: (startsAtMs: number) => FootballMatch[],
  ) {}

  step(now: number) {
    // Keeps the next `ahead` intervals filled. At 21 minutes and 6 ahead the limit is 126 minutes
    // from now: a first start 4 minutes ago leads to starts up to minute 122, seven in all.
    while (this.nextAtMs < now + this.ahead * this.everyMs) {
      this.matches.push(...this.announce(this.nextAtMs));
      this.nextAtMs += this.everyMs;
    }
    for (const match of this.matches) match.step(now);
    this.matches = this.matches.filter((match) => !match.isOver());
  }
}

/**
 * Two matches at a time, the first of them under way from the start. Mostly nothing is played for a few minutes before
 * the next two begin. The cup also has its matches of the coming days.
 */
export function playFootball(world: World) {
  const random = world.random.fork('football');
  const now = world.now();
  const play = (next: () => [Team, Team], startsAtMs: number, league: League) => {
    // The teams come first, because the name of the random fork needs them: it tells apart two
    // matches that start together.
    const teams = next();
    return new FootballMatch(
      world,
      random.fork(`${startsAtMs} ${teams[0].short}`),
      teams,
      startsAtMs,
      league,
    );
  };
  const today = pairUp(FOOTBALL_TEAMS);
  const later = pairUp([...FOOTBALL_TEAMS].reverse());
  let friendly = 0;
  const calendars = [
    new Calendar(now - 4 * MINUTE_MS, 21 * MINUTE_MS, 6, (startsAtMs) => {
      // Odd counts take entry 0 and even ones entry 2, so the two leagues of one name take turns.
      // Entry 1, the cup, has its own match beside them.
      friendly += 1;
      const league = FOOTBALL_LEAGUES[friendly % 2 === 0 ? 2 : 0]!;
      return [play(today, startsAtMs, league), play(today, startsAtMs, CUP)];
    }),
    new Calendar(now + 20 * HOUR_MS, 9 * HOUR_MS, 6, (startsAtMs) => [play(later, startsAtMs, CUP)]),
  ];
  for (const calendar of calendars) {
    // Stepped once here, so that the first matches are there as soon as this function returns.
    calendar.step(now);
    world.tell(calendar);
  }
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
    metadata: { competition: CUP.name, tournamentId: CUP.tournamentId, isFuture: true },
    // Teams and markets are matched by position alone, so the markets must stay in the order of
    // FOOTBALL_TEAMS. The markets are read when the document is asked for, as the event is added
    // before its questions.
    documents: () => ({
      footballFuture: {
        competition: CUP.name,
        kind: 'Winner',
        teamCount: FOOTBALL_TEAMS.length,
        teams: event.markets.map(({ marketNo }, i) => {
          const { name, color } = FOOTBALL_TEAMS[i]!;
          return { marketNo, name, color, imageUrl: crest(FOOTBALL_TEAMS[i]!) };
        }),
      },
    }),
  });
  // One chance for each team, by position, adding up to 1. A further team needs an entry here, and
  // the others have to give way to it.
  const chances = [0.21, 0.19, 0.17, 0.14, 0.11, 0.08, 0.05, 0.05];
  const questions = FOOTBALL_TEAMS.map((team, i) => ({
    title: `Will ${team.name} win the Nations Cup?`,
    chance: chances[i]!,
    images: { yes: crest(team), no: null },
    imageUrl: crest(team),
    description:
      'Settles when the final has been played, penalties included. A team that withdraws counts as no.',
  }));
  return askOpinion(world, event, questions, true);
}
