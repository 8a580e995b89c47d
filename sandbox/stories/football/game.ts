import type { Random } from '../../random';
import type { Team } from '../teams';
import { Lineup } from './lineup';

/** Ninety minutes pass in fifteen. */
export const MINUTE_MS = 10_000;
export const HALF_TIME_MS = 60_000;
const KICK_MS = 8000;
const KICKS = 5;
export const GOALS_A_MINUTE = 0.0145;
const SUBSTITUTIONS = [58, 66, 74, 81];

export type Side = 'home' | 'away';
const SIDES = ['home', 'away'] as const;

/** The parts of a game in their order, each with the minute that it begins at and the provider's name for it. */
const PARTS = {
  before: { from: 0, label: null },
  firstHalf: { from: 0, label: '1st half' },
  halfTime: { from: 45, label: 'HT' },
  secondHalf: { from: 45, label: '2nd half' },
  extraTime: { from: 90, label: 'Extra time' },
  shootOut: { from: 120, label: 'Penalties' },
  over: { from: 90, label: 'FT' },
};
export type Part = keyof typeof PARTS;
const ORDER = Object.keys(PARTS) as Part[];

/** When the whistle is near, and how many minutes are played on. */
const ENDS = {
  firstHalf: { last: 45, least: 0, most: 3 },
  secondHalf: { last: 90, least: 2, most: 6 },
  extraTime: { last: 120, least: 0, most: 2 },
} as const;
type Played = keyof typeof ENDS;

interface Incident {
  kind:
    | 'goal'
    | 'penalty'
    | 'own_goal'
    | 'yellow_card'
    | 'red_card'
    | 'second_yellow'
    | 'var'
    | 'substitution';
  minute: number;
  injuryMinute: number;
  team: Side | null;
  player: string | null;
  playerOut: string | null;
}

export const NOTHING = {
  shots: 0,
  shots_on_target: 0,
  corners: 0,
  fouls: 0,
  yellow_cards: 0,
  red_cards: 0,
  assists: 0,
};
type Counts = Record<Side, typeof NOTHING>;

/** Markets count the ninety minutes. */
const HALVES = { firstHalf: 45, secondHalf: 90 } as const;
export type Half = keyof typeof HALVES;

/** What markets ask about, with how much of it there is in a minute for both sides together. */
const A_MINUTE = {
  goals: GOALS_A_MINUTE * 2,
  corners: 0.11,
  fouls: 0.1,
  yellow_cards: 0.024,
  red_cards: 0.002,
  cards: 0.026,
};
export type Counted = keyof typeof A_MINUTE;
const SHARE = { home: 0.54, away: 0.46 };

/** What happens on the pitch, minute by minute. */
export class FootballGame {
  part: Part = 'before';
  minute = 0;
  injuryMinute = 0;
  hadExtraTime = false;
  readonly incidents: Incident[] = [];
  readonly lineups: Record<Side, Lineup>;
  readonly counts = { home: { ...NOTHING }, away: { ...NOTHING } };
  private readonly kicks: Record<Side, boolean[]> = { home: [], away: [] };
  private addedMinutes = 0;
  /** What had been counted when each half ended. */
  private readonly atWhistle: Partial<Record<Half, Counts>> = {};

  constructor(
    private readonly random: Random,
    [home, away]: [Team, Team],
    /** Somebody has to win. */
    private readonly isKnockout: boolean,
  ) {
    this.lineups = { home: new Lineup(home, random), away: new Lineup(away, random) };
  }

  get isBallInPlay() {
    return this.part in ENDS;
  }

  get label() {
    return PARTS[this.part].label;
  }

  /** Extra time counts for the match, but not for the markets. */
  get isRegularTimeOver() {
    return ORDER.indexOf(this.part) > ORDER.indexOf('secondHalf');
  }

  scoreAfter(minute = Infinity) {
    const isGoal = (one: Incident) =>
      one.minute <= minute && ['goal', 'penalty', 'own_goal'].includes(one.kind);
    const count = (team: Side) => this.incidents.filter((one) => isGoal(one) && one.team === team).length;
    return { home: count('home'), away: count('away') };
  }

  /** How much of something there has been, and how much more is to be expected. */
  expect({ what, half, side }: { what: Counted; half?: Half; side?: Side }) {
    const wanted: readonly Side[] = side ? [side] : SIDES;
    const until = (end: Half) => wanted.reduce((sum, one) => sum + this.countUntil(end, what, one), 0);
    const now = half === 'firstHalf' ? until('firstHalf') : until('secondHalf');
    const [from, to] = half === 'firstHalf' ? [0, 45] : half === 'secondHalf' ? [45, 90] : [0, 90];
    const share = side ? SHARE[side] : 1;
    const isWhistled = this.atWhistle[half === 'firstHalf' ? 'firstHalf' : 'secondHalf'] !== undefined;
    const minutesLeft = isWhistled ? 0 : to - Math.max(from, this.minute);
    return {
      now: half === 'secondHalf' ? now - until('firstHalf') : now,
      mean: A_MINUTE[what] * share * minutesLeft,
    };
  }

  get penalties() {
    const { home, away } = this.kicks;
    if (home.length === 0) return null;
    return { home: home.filter(Boolean).length, away: away.filter(Boolean).length };
  }

  /** Lets the next thing happen; answers how long it is until the one after it. */
  goOn(): number {
    switch (this.part) {
      case 'before':
        return this.begin('firstHalf');
      case 'halfTime':
        return this.begin('secondHalf');
      case 'shootOut':
        return this.shoot();
      case 'over':
        return Infinity;
      default:
        return this.playOn(this.part);
    }
  }

  /** Skips what lies between; answers whether that part was still to come. */
  jumpTo(part: Part): boolean {
    if (ORDER.indexOf(part) <= ORDER.indexOf(this.part)) return false;
    const isDecider = part === 'extraTime' || part === 'shootOut';
    if (isDecider) {
      this.minute = Math.max(this.minute, PARTS.extraTime.from);
      this.equalize();
      this.hadExtraTime = true;
    }
    this.minute = Math.max(this.minute, PARTS[part].from);
    this.begin(part);
    return true;
  }

  /** Has the half end now, but for so many minutes. */
  playInjuryTime(minutes: number): boolean {
    if (!this.isBallInPlay) return false;
    this.minute = ENDS[this.part as Played].last;
    this.injuryMinute = Math.min(1, minutes);
    this.addedMinutes = minutes;
    return true;
  }

  strike(team: Side) {
    const counts = this.counts[team];
    const luck = this.random.next();
    const kind = luck < 0.1 ? 'penalty' : luck < 0.14 ? 'own_goal' : 'goal';
    counts.shots += 1;
    counts.shots_on_target += 1;
    if (kind === 'goal' && luck < 0.8) counts.assists += 1;
    // Whoever beats his own keeper plays for the other side.
    const scorers = kind === 'own_goal' ? (team === 'home' ? 'away' : 'home') : team;
    const player = this.lineups[scorers].pick();
    // Before a penalty, and where the scorer may have been offside.
    if (kind === 'penalty') this.review();
    else if (luck > 0.85) this.review(team, player);
    this.note({ kind, team, player, playerOut: null });
  }

  /** A straight red card, or a second yellow one. */
  sendOff(team: Side, kind: 'red_card' | 'second_yellow' = 'red_card', player = this.lineups[team].pick()) {
    this.counts[team].red_cards += 1;
    this.lineups[team].sendOff(player);
    this.note({ kind, team, player, playerOut: null });
  }

  /** The referee looks at the pictures again. */
  review(team: Side | null = null, player: string | null = null) {
    this.note({ kind: 'var', team, player, playerOut: null });
  }

  private countUntil(end: Half, what: Counted, side: Side): number {
    if (what === 'goals') return this.scoreAfter(HALVES[end])[side];
    const counts = (this.atWhistle[end] ?? this.counts)[side];
    return what === 'cards' ? counts.yellow_cards + counts.red_cards : counts[what];
  }

  private begin(part: Part): number {
    for (const half of Object.keys(HALVES) as Half[]) {
      if (ORDER.indexOf(part) <= ORDER.indexOf(half)) continue;
      this.atWhistle[half] ??= { home: { ...this.counts.home }, away: { ...this.counts.away } };
    }
    this.part = part;
    this.injuryMinute = 0;
    return part === 'halfTime' ? HALF_TIME_MS : MINUTE_MS;
  }

  private playOn(half: Played): number {
    const { last, least, most } = ENDS[half];
    if (this.minute < last) {
      this.minute += 1;
      if (this.minute === last) this.addedMinutes = this.random.whole(least, most);
    } else if (this.injuryMinute < this.addedMinutes) this.injuryMinute += 1;
    else return this.whistle(half);

    this.playMinute(this.random.next() < 0.54 ? 'home' : 'away', this.random.next());
    if (SUBSTITUTIONS.includes(this.minute))
      for (const team of SIDES) this.note({ kind: 'substitution', team, ...this.lineups[team].substitute() });
    return MINUTE_MS;
  }

  private whistle(half: Played): number {
    if (half === 'firstHalf') return this.begin('halfTime');
    const { home, away } = this.scoreAfter();
    if (!this.isKnockout || home !== away) return this.begin('over');
    this.hadExtraTime = true;
    return this.begin(half === 'secondHalf' ? 'extraTime' : 'shootOut');
  }

  private shoot(): number {
    const { home, away } = this.kicks;
    const shooters = home.length > away.length ? away : home;
    shooters.push(this.random.next() < 0.74);
    if (this.isShootOutWon()) this.part = 'over';
    return KICK_MS;
  }

  /** One side can't be caught any more by the kicks that are left. */
  private isShootOutWon() {
    const scored = this.penalties!;
    const left = (side: Side) =>
      Math.max(KICKS, this.kicks.home.length, this.kicks.away.length) - this.kicks[side].length;
    return scored.home > scored.away + left('away') || scored.away > scored.home + left('home');
  }

  private equalize() {
    const { home, away } = this.scoreAfter();
    for (let i = Math.abs(home - away); i > 0; i -= 1) this.strike(home < away ? 'home' : 'away');
  }

  private playMinute(team: Side, luck: number) {
    const counts = this.counts[team];
    if (luck < GOALS_A_MINUTE * 2) this.strike(team);
    else if (luck < 0.14) counts.corners += 1;
    else if (luck < 0.3) counts.shots += 1;
    else if (luck < 0.4) this.foul(team);
    if (luck > 0.22 && luck < 0.3) counts.shots_on_target += 1;
  }

  private foul(team: Side) {
    const counts = this.counts[team];
    counts.fouls += 1;
    const luck = this.random.next();
    if (luck > 0.25) return;
    const player = this.lineups[team].pick();
    if (luck < 0.01) return this.sendOff(team, 'red_card', player);
    counts.yellow_cards += 1;
    if (this.incidents.some((one) => one.kind === 'yellow_card' && one.player === player))
      this.sendOff(team, 'second_yellow', player);
    else this.note({ kind: 'yellow_card', team, player, playerOut: null });
  }

  private note(incident: Omit<Incident, 'minute' | 'injuryMinute'>) {
    const minute = Math.max(this.minute, PARTS[this.part].from + 1);
    this.incidents.push({ ...incident, minute, injuryMinute: this.injuryMinute });
  }
}
