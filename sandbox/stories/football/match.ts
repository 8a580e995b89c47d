import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { crest, sides, type Team } from '../teams';
import { Lineup } from './lineup';

/** Ninety minutes pass in fifteen. */
const MINUTE_MS = 10_000;
const HALF_TIME_MS = 60_000;
const GOALS_A_MINUTE = 0.0145;

/** Team sheets are handed in so long before the kick-off. */
const SHEET_MS = 60 * MINUTE_MS;
const SUBSTITUTIONS = [58, 66, 74, 81];

type Side = 'home' | 'away';
interface Incident {
  kind: 'goal' | 'penalty' | 'own_goal' | 'yellow_card' | 'second_yellow' | 'substitution';
  minute: number;
  team: Side;
  player: string;
  playerOut: string | null;
}
const NOTHING = {
  shots: 0,
  shots_on_target: 0,
  corners: 0,
  fouls: 0,
  yellow_cards: 0,
  red_cards: 0,
  assists: 0,
};
type Count = keyof typeof NOTHING;
/** One question, as the app's football pages sort and word it. */
interface Question {
  market: ListedMarket;
  family: string;
  outcome: string;
  line: number | null;
  /** Whether it would be right if the match ended so. */
  isRight: (home: number, away: number) => boolean;
}

/** A football match, minute by minute. The markets jump when a goal falls. */
export class FootballMatch implements Story {
  readonly event: ListedEvent;
  /** Told when a minute has passed. */
  readonly listeners = new Set<() => void>();
  minute = 0;
  updatedAtMs: number;
  /** The part of the match that was told of last. */
  private toldPart = '';
  private readonly incidents: Incident[] = [];
  private readonly lineups: Record<Side, Lineup>;
  private readonly counts = { home: { ...NOTHING }, away: { ...NOTHING } };
  private readonly questions: Question[] = [];

  constructor(
    private readonly world: World,
    private readonly random: Random,
    readonly teams: [Team, Team],
    private readonly startsAtMs: number,
    private readonly league: { tournamentId: string; name: string; country: string },
  ) {
    const [home, away] = teams;
    this.updatedAtMs = world.now();
    this.lineups = { home: new Lineup(home, random), away: new Lineup(away, random) };
    this.event = world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'football',
      tags: ['football', 'friendlies'],
      startsAtMs,
      endsAtMs: startsAtMs + 90 * MINUTE_MS + HALF_TIME_MS,
      bannerUrl: `/pictures/banner/football-${home.short}-${away.short}.svg`,
      metadata: { ...sides(home, away), competition: league.name, tournamentId: league.tournamentId },
      documents: () => ({ football: this.document() }),
    });
    world.footballMatches.set(`f${this.event.eventNo}`, this);
    this.play(world.now());
    this.ask();
  }

  step(now: number) {
    const hasMoved = this.play(now);
    // It also begins, and comes back from half-time, between two minutes.
    const { status, periodLabel } = this.live();
    const part = `${status} ${periodLabel}`;
    if (hasMoved || part !== this.toldPart) {
      this.toldPart = part;
      this.updatedAtMs = now;
      for (const listener of this.listeners) listener();
    }
    for (const question of this.questions) question.market.chance = this.chanceOf(question.isRight);
  }

  isOver = () => this.event.status === 'settled';

  get score() {
    return this.scoreAfter(90);
  }

  private scoreAfter(minute: number) {
    const isGoal = (one: Incident) =>
      one.minute <= minute && ['goal', 'penalty', 'own_goal'].includes(one.kind);
    const count = (team: Side) => this.incidents.filter((one) => isGoal(one) && one.team === team).length;
    return { home: count('home'), away: count('away') };
  }

  live() {
    const { home, away } = this.score;
    const isHalfTime =
      this.minute === 45 && this.world.now() < this.startsAtMs + 45 * MINUTE_MS + HALF_TIME_MS;
    const hasStarted = this.world.now() >= this.startsAtMs;
    return {
      status: this.minute >= 90 ? 'finished' : hasStarted ? 'live' : 'scheduled',
      homeScore: hasStarted ? home : null,
      awayScore: hasStarted ? away : null,
      minute: hasStarted ? this.minute : null,
      injuryMinutes: null,
      periodLabel: this.minute >= 90 ? 'FT' : isHalfTime ? 'HT' : this.minute >= 45 ? '2nd half' : '1st half',
      hasLiveData: hasStarted,
      extraTime: false,
      penaltiesHome: null,
      penaltiesAway: null,
      updatedAt: new Date(this.updatedAtMs).toISOString(),
    };
  }

  /** The match as events carry it; market summaries are put in by whoever answers the request. */
  document() {
    const side = (team: Team) => {
      const { teamId, name, short, color } = team;
      return { teamId, name, shortName: short, color, imageUrl: crest(team) };
    };
    const { home: homeCounts, away: awayCounts } = this.counts;
    const possession = 50 + Math.round((homeCounts.corners - awayCounts.corners) * 1.5);
    const hasSheets = this.world.now() >= this.startsAtMs - SHEET_MS;
    return {
      matchId: `f${this.event.eventNo}`,
      kickoffAt: new Date(this.startsAtMs).toISOString(),
      home: side(this.teams[0]),
      away: side(this.teams[1]),
      league: { ...this.league, imageUrl: `/pictures/badge/${this.league.country.slice(0, 3)}-0F766E.svg` },
      live: this.live(),
      matchResult: this.questions
        .filter(({ family }) => family === 'match_result')
        .map(({ outcome, market }) => ({ outcome, marketNo: market.marketNo })),
      marketIndex: this.questions.map(({ market, family, outcome, line }) => {
        return { marketNo: market.marketNo, family, outcome, line, team: null };
      }),
      stats: {
        items: [
          { key: 'possession', home: possession, away: 100 - possession },
          ...(Object.keys(NOTHING) as Count[]).map((key) => {
            return { key, home: homeCounts[key], away: awayCounts[key] };
          }),
        ],
      },
      timeline: {
        halfTime: this.minute >= 45 ? this.scoreAfter(45) : null,
        events: this.incidents.map((incident) => ({ injuryMinute: 0, ...incident })),
      },
      lineups: hasSheets ? { home: this.lineups.home.sheet(), away: this.lineups.away.sheet() } : null,
    };
  }

  private play(now: number): boolean {
    const before = this.minute;
    for (;;) {
      const pause = this.minute >= 45 ? HALF_TIME_MS : 0;
      if (this.minute >= 90 || this.startsAtMs + (this.minute + 1) * MINUTE_MS + pause > now) break;
      this.minute += 1;
      this.updatedAtMs = now;
      this.playMinute(this.random.next() < 0.54 ? 'home' : 'away', this.random.next());
      if (SUBSTITUTIONS.includes(this.minute))
        for (const team of ['home', 'away'] as const)
          this.note({ kind: 'substitution', team, ...this.lineups[team].substitute() });
    }
    return this.minute !== before;
  }

  private playMinute(team: Side, luck: number) {
    const counts = this.counts[team];
    if (luck < GOALS_A_MINUTE * 2) this.strike(team);
    else if (luck < 0.14) counts.corners += 1;
    else if (luck < 0.3) counts.shots += 1;
    else if (luck < 0.4) this.foul(team);
    if (luck > 0.22 && luck < 0.3) counts.shots_on_target += 1;
  }

  private strike(team: Side) {
    const counts = this.counts[team];
    const luck = this.random.next();
    const kind = luck < 0.1 ? 'penalty' : luck < 0.14 ? 'own_goal' : 'goal';
    counts.shots += 1;
    counts.shots_on_target += 1;
    if (kind === 'goal' && luck < 0.8) counts.assists += 1;
    // Whoever beats his own keeper plays for the other side.
    const scorers = kind === 'own_goal' ? (team === 'home' ? 'away' : 'home') : team;
    this.note({ kind, team, player: this.lineups[scorers].pick(), playerOut: null });
  }

  private foul(team: Side) {
    const counts = this.counts[team];
    counts.fouls += 1;
    if (this.random.next() > 0.25) return;
    const player = this.lineups[team].pick();
    const isSecond = this.incidents.some((one) => one.kind === 'yellow_card' && one.player === player);
    if (isSecond) {
      counts.red_cards += 1;
      this.lineups[team].sendOff(player);
    }
    counts.yellow_cards += 1;
    this.note({ kind: isSecond ? 'second_yellow' : 'yellow_card', team, player, playerOut: null });
  }

  private note(incident: Omit<Incident, 'minute'>) {
    this.incidents.push({ ...incident, minute: this.minute });
  }

  private ask() {
    const [home, away] = this.teams;
    const result = {
      categorySlug: 'match_result',
      groupKey: 'match_result',
      groupTitle: 'Match result',
      pace: 25,
    };
    this.add(`Will ${home.name} win?`, 'match_result', 'HOME', null, (a, b) => a > b, {
      ...result,
      tagSlugs: ['trending'],
    });
    this.add('Will the match end in a draw?', 'match_result', 'DRAW', null, (a, b) => a === b, result);
    this.add(`Will ${away.name} win?`, 'match_result', 'AWAY', null, (a, b) => a < b, result);
    this.add('Will both teams score?', 'btts', 'YES', null, (a, b) => a > 0 && b > 0, {
      categorySlug: 'goals',
    });
    for (const line of [1.5, 2.5, 3.5]) {
      const group = { categorySlug: 'goals', groupKey: 'total_goals_ou', groupTitle: 'Total goals' };
      this.add(
        `More than ${line} goals in the match?`,
        'total_goals_ou',
        'OVER',
        line,
        (a, b) => a + b > line,
        group,
      );
    }
  }

  private add(
    title: string,
    family: string,
    outcome: string,
    line: number | null,
    isRight: Question['isRight'],
    details: Partial<ListedMarket>,
  ) {
    const final = () => isRight(this.score.home, this.score.away);
    const market = this.world.addMarket(this.event, {
      title,
      chance: this.chanceOf(isRight),
      closesAtMs: this.event.endsAtMs,
      opensAtMs: Math.min(this.world.now(), this.startsAtMs) - 30 * 3_600_000,
      description: 'Counts 90 minutes and injury time, not extra time or penalties.',
      result: () => (final() ? 'yes' : 'no'),
      ...details,
    });
    if (market) this.questions.push({ market, family, outcome, line, isRight });
  }

  /** Goes through the goals that may still fall. */
  private chanceOf(isRight: Question['isRight']) {
    const mean = GOALS_A_MINUTE * (90 - this.minute);
    const { home, away } = this.score;
    let chance = 0;
    for (let a = 0; a <= 7; a += 1) {
      for (let b = 0; b <= 7; b += 1) {
        if (isRight(home + a, away + b)) chance += poisson(a, mean * 1.08) * poisson(b, mean * 0.92);
      }
    }
    return chance;
  }
}

function poisson(count: number, mean: number) {
  let chance = Math.exp(-mean);
  for (let i = 1; i <= count; i += 1) chance *= mean / i;
  return chance;
}
