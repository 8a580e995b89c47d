import type { Random } from '../../random';
import type { Team } from '../teams';
import { elevenOf, type CricketPlayer } from './squads';

export const OVERS = 20;
export const BALLS = OVERS * 6;
export const WICKETS = 10;
export const WICKET_CHANCE = 0.049;
/** Wides and no-balls are bowled again. */
const EXTRAS_CHANCE = 0.03;
/** Each may bowl four overs, and nobody two in a row. */
const BOWLERS = 5;
const WAYS_OUT = ['caught', 'caught', 'caught', 'bowled', 'lbw', 'run out', 'stumped'] as const;

/** What somebody wants to see next. */
export type Wish = 'six' | 'four' | 'wicket';

export interface Innings {
  batting: number;
  runs: number;
  wickets: number;
  balls: number;
  sixes: number;
  /** Runs when each over was complete. */
  byOver: number[];
}
export interface Delivery {
  eventId: string;
  innings: number;
  /** Counted from 0. */
  over: string;
  runs: number;
  extra: 'wd' | 'nb' | null;
  event: 'ball' | 'wicket';
  score: string;
  four: boolean;
  six: boolean;
  batter: CricketPlayer;
  bowler: CricketPlayer;
  /** Who caught, stumped or threw; null when nobody had to. */
  fielder: CricketPlayer | null;
  wayOut: (typeof WAYS_OUT)[number] | null;
}

/** What has happened on the field, ball by ball. When it happens is the match's business. */
export class Scorecard {
  readonly innings: Innings[] = [];
  readonly deliveries: Delivery[] = [];
  /** Without a winner nothing counts that was not decided before. */
  result: { winner: number | null; note: string } | null = null;
  /** Why nobody plays for the moment. */
  pause: string | null = null;
  readonly elevens: [CricketPlayer[], CricketPlayer[]];
  /** Draws on its own, so that runs do not depend on who makes them. */
  private readonly people: Random;
  /** Places in the batting order: who faces the ball, who waits at the other end, and who comes next. */
  private atBat = { striker: 0, partner: 1, next: 2 };

  constructor(
    private readonly random: Random,
    readonly teams: [Team, Team],
  ) {
    this.elevens = [elevenOf(teams[0]), elevenOf(teams[1])];
    this.people = random.fork('people');
    // Who bats first is known before the toss, so that a match that is under way can be caught up with.
    this.startInnings(random.whole(0, 1));
  }

  get current() {
    return this.innings.at(-1)!;
  }
  get target() {
    return this.innings.length > 1 ? this.innings[0]!.runs + 1 : 0;
  }
  get ballsLeft() {
    return BALLS - this.current.balls;
  }

  bowl(wish?: Wish) {
    const { current, random } = this;
    const luck = wish ? (wish === 'wicket' ? 0 : 0.5) : random.next();
    const isWicket = luck < WICKET_CHANCE;
    const extra = luck < 1 - EXTRAS_CHANCE ? null : luck < 1 - EXTRAS_CHANCE / 5 ? 'wd' : 'nb';
    const wished = { six: 6, four: 4, wicket: 0 };
    const runs = wish ? wished[wish] : isWicket ? 0 : extra ? 1 : pickRuns(random, current.wickets);
    this.deliveries.push({
      eventId: `${this.innings.length}-${this.deliveries.length + 1}`,
      innings: this.innings.length,
      over: String(Math.floor(current.balls / 6)),
      runs,
      extra,
      event: isWicket ? 'wicket' : 'ball',
      score: isWicket ? 'w' : `${runs}${extra ?? ''}`,
      four: runs === 4,
      six: runs === 6,
      ...this.castOf(isWicket),
    });
    current.runs += runs;
    if (isWicket) current.wickets += 1;
    if (runs === 6) current.sixes += 1;
    if (!extra) {
      current.balls += 1;
      if (current.balls % 6 === 0) current.byOver.push(current.runs);
    }
    this.changeEnds(isWicket, (extra ? 0 : runs) + (!extra && current.balls % 6 === 0 ? 1 : 0));
    const isChased = this.target > 0 && current.runs >= this.target;
    if (isChased || current.balls === BALLS || current.wickets === WICKETS) this.endInnings();
  }

  /** Those who bat now; one alone once a side is all out. */
  get atCrease(): CricketPlayer[] {
    const eleven = this.elevens[this.current.batting]!;
    return [this.atBat.striker, this.atBat.partner].flatMap((place) => eleven[place] ?? []);
  }

  /** The scores of a team, null before it has batted. */
  scoreOf(team: number): string | null {
    const played = this.innings.filter(({ batting }) => batting === team);
    return played.length > 0 ? played.map(notation).join(' & ') : null;
  }

  /** How it stands, in a sentence. */
  note(): string {
    const { current, target, teams } = this;
    if (this.result) return this.result.note;
    if (this.pause) return this.pause;
    const batting = teams[current.batting]!;
    if (target > 0) {
      const chase = `${batting.short} need ${target - current.runs} runs in ${this.ballsLeft} balls`;
      return current.balls > 0 ? chase : `Innings break: ${chase}`;
    }
    return current.balls > 0 ? `${batting.name} are batting first` : `${batting.name} will bat first`;
  }

  /** The match ends as it stands, without a winner. */
  abandon() {
    this.result = { winner: null, note: 'Match abandoned due to rain' };
  }

  private castOf(isWicket: boolean): Pick<Delivery, 'batter' | 'bowler' | 'fielder' | 'wayOut'> {
    const { batting, balls } = this.current;
    const fielders = this.elevens[1 - batting]!;
    const bowler = fielders[fielders.length - 1 - (Math.floor(balls / 6) % BOWLERS)]!;
    const wayOut = isWicket ? this.people.pick(WAYS_OUT) : null;
    const keeper = fielders.find(({ role }) => role === 'WK')!;
    const others = fielders.filter((one) => one !== bowler);
    const needsNobody = wayOut === null || wayOut === 'bowled' || wayOut === 'lbw';
    const fielder = needsNobody ? null : wayOut === 'stumped' ? keeper : this.people.pick(others);
    return { batter: this.elevens[batting]![this.atBat.striker]!, bowler, fielder, wayOut };
  }

  /** Whoever is out makes room for the next; after an odd number of crossings the other one faces the ball. */
  private changeEnds(isWicket: boolean, crossings: number) {
    const { striker, partner, next } = this.atBat;
    const facing = isWicket ? next : striker;
    const isCrossed = crossings % 2 === 1;
    this.atBat = {
      striker: isCrossed ? partner : facing,
      partner: isCrossed ? facing : partner,
      next: next + (isWicket ? 1 : 0),
    };
  }

  private startInnings(batting: number) {
    this.atBat = { striker: 0, partner: 1, next: 2 };
    this.innings.push({ batting, runs: 0, wickets: 0, balls: 0, sixes: 0, byOver: [] });
  }

  private endInnings() {
    const { current, target, teams } = this;
    if (this.innings.length === 1) {
      this.startInnings(1 - current.batting);
      return;
    }
    const chasing = teams[current.batting]!;
    const defending = teams[1 - current.batting]!;
    // A tie goes to a super over, which is settled by luck here.
    const hasWon = current.runs >= target || (current.runs === target - 1 && this.random.next() < 0.5);
    const note = hasWon
      ? `${chasing.name} won by ${WICKETS - current.wickets} wickets`
      : `${defending.name} won by ${Math.max(1, target - 1 - current.runs)} runs`;
    this.result = { winner: hasWon ? current.batting : 1 - current.batting, note };
  }
}

export const oversOf = (balls: number) => `${Math.floor(balls / 6)}.${balls % 6}`;
export const notation = ({ runs, wickets, balls }: Innings) => `${runs}/${wickets} (${oversOf(balls)} ov)`;

/** Those who bat later hit fewer boundaries, which is why a wicket moves the price. */
function pickRuns(random: Random, wickets: number) {
  const luck = random.next();
  if (luck < 0.31) return 0;
  if (luck < 0.695) return 1;
  if (luck < 0.765) return 2;
  if (random.next() < wickets * 0.1) return 1;
  return luck < 0.915 ? 4 : 6;
}
