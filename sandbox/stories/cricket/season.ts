/*
 * Keeps a season of cricket going and opens the five-day matches that stand beside it. The season
 * owns a list of matches: each step moves them on, drops those that are over and then announces
 * new ones, so that league, cup and club matches never run out. Every one of them is made in one
 * place, which counts them and varies their markets by that count. Five-day matches are not in
 * that list; they are plain events with fixed texts, handed to askOpinion with their questions,
 * and the season reaches them only through world.events when it rests.
 */
import type { Random } from '../../random';
import type { ListedEvent, Story, World } from '../../world';
import { pairUp } from '../fixtures';
import { askOpinion } from '../opinion';
import { crest, sides, type Team } from '../teams';
import { CricketMatch, type MatchPlan, type Tournament } from './match';
import type { Language } from './questions';
import { CLUB_TEAMS, CRICKET_NATIONS, CRICKET_TEAMS, NAMESAKES } from './squads';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
const MATCH_EVERY_MS = 14 * MINUTE_MS;
/** Announced ahead, so that a list of matches has a second page. */
const AHEAD = 10;

const LEAGUE = { tournamentId: '6001', name: 'Premier T20 League', badge: 'T20-1E3A8A' };
/** Men and women play for cups of the same name. */
const CUPS = [
  { tournamentId: '6002', name: 'Champions Cup', badge: 'CUP-B45309' },
  { tournamentId: '6003', name: 'Champions Cup', badge: 'CUP-9D174D' },
];

const CLUBS = { tournamentId: '6004', name: 'City Clubs Trophy', badge: 'CLUB-0F766E' };

/** All cricket that is played ball by ball. */
export class CricketSeason implements Story {
  private matches: CricketMatch[] = [];
  private readonly random: Random;
  private readonly nextTeams = pairUp(CRICKET_TEAMS);
  private readonly nextNations = pairUp(CRICKET_NATIONS);
  private language: Language = 'en';
  private announced = 0;
  /**
   * The latest start given to a league match from the regular row. The next one is set 14 minutes
   * after it, so it has to be known before fillUp runs.
   */
  private lastStartMs: number;
  private restsUntilMs = 0;

  constructor(private readonly world: World) {
    this.random = world.random.fork('cricket');
    const now = world.now();
    // Two matches are already under way when the world opens and one is about to begin. Their
    // order counts: the second is asked about everything, and the third has its away team's market
    // first.
    const starts = [now - 19 * MINUTE_MS, now - 6 * MINUTE_MS, now + 8 * MINUTE_MS];
    for (const startsAtMs of starts) this.announce(startsAtMs, LEAGUE, this.nextTeams());
    this.lastStartMs = starts.at(-1)!;
    this.fillUp();
    this.openCups(now);
    this.playClubs(now - 9 * MINUTE_MS);
    // Nobody has asked a question about this one yet.
    this.announce(now + 3 * DAY_MS, CLUBS, CLUB_TEAMS, { asks: 'nothing' });
  }

  get inPlay() {
    return this.matches.filter(({ isInPlay }) => isInPlay);
  }

  /**
   * The order matters. Matches move first, because one that begins is no longer upcoming and
   * leaves a gap to fill. Those that are over go next, because a finished cup or club match left
   * in the list would keep its successor from being announced.
   */
  step(now: number) {
    for (const match of this.matches) match.step(now);
    const isOver = this.matches.filter((match) => match.isOver());
    if (isOver.length > 0) this.matches = this.matches.filter((match) => !match.isOver());
    this.fillUp();
    // Both cups have the same name, so this one check covers them: new cup matches come only when
    // the last of either cup is gone.
    if (!this.matches.some(({ event }) => event.metadata.competition === CUPS[0]!.name)) this.openCups(now);
    // Finds the club match by its missing fixture id. Its successor starts in two minutes, or when
    // the rest ends if that is later.
    if (!this.matches.some(({ event }) => event.externalFixtureId === null))
      this.playClubs(Math.max(this.restsUntilMs, now + 2 * MINUTE_MS));
  }

  /** Matches that are under way at once, until there are so many. Only their winners can be traded. */
  crowd(count: number) {
    const now = this.world.now();
    // Counts anew each time round, so it ends only because a start 2 to 15 minutes ago puts the
    // new match in play at once. These starts leave lastStartMs alone, and the regular row goes on
    // as before.
    while (this.inPlay.length < count) {
      const startsAtMs = now - this.random.whole(2, 15) * MINUTE_MS;
      this.announce(startsAtMs, LEAGUE, this.nextTeams(), { asks: 'winner' });
    }
  }

  /** Ends all that is played, and lets nothing begin for a while. */
  rest(forMs: number) {
    const now = this.world.now();
    for (const match of this.matches) if (match.event.status === 'live') match.playOut();
    for (const match of this.matches) if (match.event.status === 'upcoming') match.postpone(now + forMs);
    this.restsUntilMs = now + forMs;
    // Only ever moves later. With the last start 134 minutes ahead, a rest of 10 minutes changes
    // nothing; a rest of 180 minutes moves it to 180, and the next new match starts at 194.
    this.lastStartMs = Math.max(this.lastStartMs, this.restsUntilMs);
    for (const event of this.world.events.values()) {
      // A match of five days goes on in the morning.
      if (event.eventType !== 'cricket' || event.metadata.formatString !== 'Test') continue;
      event.status = 'upcoming';
      // A match that was due after the rest keeps its time: one that starts in 15 hours isn't
      // touched by a rest of ten minutes.
      event.startsAtMs = Math.max(event.startsAtMs, now + forMs);
    }
  }

  word(language: Language) {
    this.language = language;
    for (const match of this.matches) match.word(language);
  }

  private fillUp() {
    const ahead = this.matches.filter(({ event }) => event.status === 'upcoming').length;
    for (let missing = AHEAD - ahead; missing > 0; missing -= 1) {
      // Counts from now if the last start has passed, as after a long jump in time, so no match is
      // announced for the past. From a last start at 8 minutes, the next are at 22, 36 and 50.
      this.lastStartMs = Math.max(this.lastStartMs, this.world.now()) + MATCH_EVERY_MS;
      this.announce(this.lastStartMs, LEAGUE, this.nextTeams());
    }
  }

  private openCups(now: number) {
    // Four nations make two matches a round, so each cup takes one whole round from nextNations.
    // The second cup plays two hours after the first on both days.
    CUPS.forEach((cup, i) => {
      for (const days of [1, 2])
        this.announce(now + days * DAY_MS + i * 2 * HOUR_MS, cup, this.nextNations(), { hasNoNames: true });
    });
  }

  /** A match that no stream tells of. */
  private playClubs(startsAtMs: number) {
    this.announce(startsAtMs, CLUBS, CLUB_TEAMS, { hasNoStream: true, asks: 'winner' });
  }

  private announce(
    startsAtMs: number,
    tournament: Tournament,
    teams: [Team, Team],
    details: Partial<MatchPlan> = {},
  ) {
    this.announced += 1;
    // The count is part of the label, so that two matches with the same start still get different
    // ones.
    const random = this.random.fork(`${startsAtMs} ${this.announced}`);
    const { language } = this;
    // Of the third match, and of every tenth after it, the away team's market was opened first.
    const awayFirst = this.announced % 10 === 3;
    // Picks the 2nd, 6th, 10th match and so on. Those numbers are even and the ones for awayFirst
    // odd, so no match is both. Whatever details say about asks wins, since they are spread last.
    const asks = this.announced % 4 === 2 ? 'everything' : 'usual';
    this.matches.push(
      new CricketMatch(this.world, random, {
        teams,
        startsAtMs,
        tournament,
        language,
        awayFirst,
        asks,
        ...details,
      }),
    );
  }
}

/**
 * Shared by both teams and the draw, so that the three questions carry one group key and settle by
 * one description.
 */
const TEST_GROUP = {
  categorySlug: 'match_winner',
  groupKey: 'match_winner',
  groupTitle: 'Match winner',
  pace: 15,
  description:
    'Settles on the official result after the fifth day. A match that is called off without a ball bowled is voided.',
};

const aboutWinner = (team: Team, chance: number) => ({
  ...TEST_GROUP,
  title: `Will ${team.name} win the match?`,
  chance,
  labels: { yes: team.name, no: `Not ${team.name}` },
  images: { yes: crest(team), no: null },
});
const aboutDraw = (chance: number) => ({
  ...TEST_GROUP,
  title: 'Will the match end in a draw?',
  chance,
  labels: { yes: 'Draw', no: 'A winner' },
});

const testMetadata = (home: Team, away: Team, competition: string, startsAtMs: number) => ({
  ...sides(home, away),
  competition,
  tournamentId: competition,
  tournamentImageUrl: '/pictures/badge/TEST-7C2D12.svg',
  formatString: 'Test',
  eventShortName: `${home.short} vs ${away.short}`,
  scheduledAt: new Date(startsAtMs).toISOString(),
});

/** Five days of cricket between nations: three ways to end, and a score line without a live stream. */
export function openTestMatch(world: World): ListedEvent {
  // The first two nations must stay India and Australia: the banner, the note on the score and the
  // description of the runs markets name them in fixed text.
  const [home, away] = [CRICKET_NATIONS[0]!, CRICKET_NATIONS[1]!];
  const now = world.now();
  // Began two days and nine hours ago, which makes this the third day, as the note on the score
  // says.
  const startsAtMs = now - 2 * DAY_MS - 9 * HOUR_MS;
  const event = world.addEvent({
    title: `${home.name} vs ${away.name}, 2nd Test`,
    eventType: 'cricket',
    tags: ['cricket', 'test-cricket'],
    startsAtMs,
    endsAtMs: now + 2 * DAY_MS,
    bannerUrl: '/pictures/banner/cricket-IND-AUS.svg',
    featured: true,
    metadata: testMetadata(home, away, 'Border Series', startsAtMs),
    // The scores are fixed and have to agree with the note: 412 and 61 make 473, less 356 leaves
    // the lead of 117.
    documents: () => ({
      cricketScore: {
        homeTeam: home.name,
        homeShortName: home.short,
        homeScore: '*412/10 (118.3 ov) & 61/2 (19 ov)',
        awayTeam: away.name,
        awayShortName: away.short,
        awayScore: '356/10 (104.2 ov)',
        note: 'Day 3: India lead by 117 runs',
      },
      cricketTeamColors: { home: home.color, away: away.color },
    }),
  });
  // The three ways to end add up to one: 0.55, 0.24 and 0.21. The runs markets stand outside that
  // group, with chances of 0.34, 0.28 and 0.22 down the batting order.
  return askOpinion(world, event, [
    { ...aboutWinner(home, 0.55), tagSlugs: ['hot'] },
    aboutDraw(0.24),
    aboutWinner(away, 0.21),
    ...home.players.slice(0, 3).map((player, i) => ({
      title: `Will ${player} score 50 or more in the second innings?`,
      chance: 0.34 - i * 0.06,
      categorySlug: 'player_runs',
      description: `Counts the runs of ${player} in India’s second innings only. If he does not bat, the market is voided.`,
    })),
  ]);
}

/** Where rain is forecast for all five days, the draw is what people trade first. */
export const openRainyTest = (world: World) =>
  announceTest(world, [CRICKET_NATIONS[2]!, CRICKET_NATIONS[3]!], 'Harbour Series', 15 * HOUR_MS);

/** Both teams go by the same two letters. */
export const openTestOfNamesakes = (world: World) =>
  announceTest(world, NAMESAKES, 'Desert Series', 4 * DAY_MS);

/**
 * Opens a five-day match that is still to come, so its documents hold colours but no score. The
 * title uses full names, which keeps teams with the same short name apart where the banner and the
 * short event name can't.
 */
function announceTest(world: World, [home, away]: [Team, Team], series: string, inMs: number): ListedEvent {
  const startsAtMs = world.now() + inMs;
  const event = world.addEvent({
    title: `${home.name} vs ${away.name}, 1st Test`,
    eventType: 'cricket',
    tags: ['cricket', 'test-cricket'],
    startsAtMs,
    endsAtMs: startsAtMs + 5 * DAY_MS,
    bannerUrl: `/pictures/banner/cricket-${home.short}-${away.short}.svg`,
    metadata: testMetadata(home, away, series, startsAtMs),
    documents: () => ({ cricketTeamColors: { home: home.color, away: away.color } }),
  });
  // The draw comes first and is the likeliest; the three chances add up to one. Each market is
  // then given an opening time a day before now.
  const markets = [aboutDraw(0.46), aboutWinner(home, 0.31), aboutWinner(away, 0.23)];
  return askOpinion(
    world,
    event,
    markets.map((market) => ({ ...market, opensAtMs: world.now() - DAY_MS })),
  );
}
