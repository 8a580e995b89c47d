import type { Switches } from '../switches';
import type { CricketMatch } from '../stories/cricket/match';
import { OVERS, oversOf, type Delivery } from '../stories/cricket/scorecard';
import { iso } from '../wire/markets';
import type { ListedEvent, World } from '../world';
import { TABLE_MARKET, type House } from './house';

const BALL_MS = 6000;
/** What "casinoLongOvers" adds to the time in which an over takes bets. */
const LONGER_MS = 120_000;
const RECENT = 12;
const LINES = { runsLine: 7.5, singlesLine: 2.5, dotsMin: 3 };

function countOver(balls: Delivery[]) {
  const count = (test: (ball: Delivery) => boolean) => balls.filter(test).length;
  return {
    runs: balls.reduce((all, { runs }) => all + runs, 0),
    fours: count(({ four }) => four),
    sixes: count(({ six }) => six),
    wickets: count(({ event }) => event === 'wicket'),
    singles: count(({ runs, extra }) => runs === 1 && !extra),
    twos: count(({ runs }) => runs === 2),
    dots: count(({ runs }) => runs === 0),
    extras: count(({ extra }) => extra !== null),
  };
}
type Totals = ReturnType<typeof countOver>;

/** The questions of every over, with how often they came true in overs like these. */
export const OVER_QUESTIONS: [
  slug: string,
  title: string,
  chance: number,
  isYes: (over: Totals) => boolean,
][] = [
  ['zb_runs_over', `More than ${LINES.runsLine} runs?`, 0.5, ({ runs }) => runs > LINES.runsLine],
  ['zb_boundary', 'A four or a six?', 0.62, ({ fours, sixes }) => fours + sixes > 0],
  ['zb_six', 'A six?', 0.3, ({ sixes }) => sixes > 0],
  ['zb_wicket', 'A wicket?', 0.26, ({ wickets }) => wickets > 0],
  [
    'zb_singles',
    `More than ${LINES.singlesLine} singles?`,
    0.5,
    ({ singles }) => singles > LINES.singlesLine,
  ],
  ['zb_two', 'A two (2 runs)?', 0.34, ({ twos }) => twos > 0],
  ['zb_dots', `${LINES.dotsMin} or more dot balls?`, 0.35, ({ dots }) => dots >= LINES.dotsMin],
  ['zb_extra', 'A wide or no-ball?', 0.17, ({ extras }) => extras > 0],
  ['zb_two_boundaries', 'Two or more boundaries?', 0.26, ({ fours, sixes }) => fours + sixes >= 2],
  ['zb_odd_runs', 'Odd number of runs?', 0.5, ({ runs }) => runs % 2 === 1],
];

interface Over {
  roundNo: string;
  innings: number;
  /** Counted from 1. */
  over: number;
  opensAtMs: number;
  closesAtMs: number;
  /** Null for an over that was under way before anybody could bet on it. */
  event: ListedEvent | null;
  voidReason: string | null;
  isSettled: boolean;
}

/**
 * The overs of one match: while one is bowled, the next one takes bets. Switches: "casinoVoidOvers" pays back the bets
 * on every over that ends, "casinoLongOvers" announces a late end of betting, which comes with the over before anyway.
 */
export class MatchOvers {
  inPlay: Over | null = null;
  next: Over | null = null;
  /** The newest first. */
  private readonly played: Over[] = [];
  private seen = '';

  constructor(
    readonly match: CricketMatch,
    private readonly world: World,
    private readonly house: House,
    private readonly switches: Switches,
  ) {}

  /** True when there is something new to tell. */
  step(now: number): boolean {
    const { event, scorecard } = this.match;
    // A match can also end without another ball.
    const state = `${scorecard.deliveries.length} ${scorecard.result !== null}`;
    if (now < event.startsAtMs || state === this.seen) return false;
    this.seen = state;
    const innings = scorecard.innings.length;
    const over = scorecard.current.byOver.length + 1;
    const isBowled = !scorecard.result && over <= OVERS;
    const isSame = this.inPlay?.innings === innings && this.inPlay.over === over;
    if (isBowled && isSame) return true;

    if (this.inPlay) this.end(this.inPlay, now);
    const wasNext = this.next?.innings === innings && this.next.over === over;
    // An innings may end early; then nobody bowls the over that people have bet on.
    if (this.next && !(isBowled && wasNext)) this.end(this.next, now);
    this.inPlay = !isBowled ? null : wasNext ? this.next : this.begin(innings, over, now, false);
    if (this.inPlay) closeBets(this.inPlay, now);
    this.next = isBowled && over < OVERS ? this.begin(innings, over + 1, now, true) : null;
    return true;
  }

  get markets() {
    return (this.next?.event?.markets ?? []).filter(({ status }) => status === 'open');
  }

  /** The match as the table shows it. */
  summary() {
    const { fixtureId, event, teams, scorecard } = this.match;
    const { runs, wickets, balls } = scorecard.current;
    const [teamA, teamB] = teams.map(({ name, short }) => ({ name, shortName: short }));
    return {
      matchId: fixtureId,
      title: event.title,
      format: 'T20',
      inning: scorecard.innings.length,
      teamA,
      teamB,
      score: { runs, wickets, overs: Number(oversOf(balls)) },
    };
  }

  overRow({ innings, over, opensAtMs, closesAtMs, roundNo, isSettled }: Over) {
    const balls = this.ballsOf(innings, over).map(({ runs, extra, event }) => {
      return { runs, label: extra ?? (event === 'wicket' ? 'W' : String(runs)) };
    });
    return {
      roundNo,
      opensAt: iso(opensAtMs),
      closesAt: iso(closesAtMs),
      over,
      matchId: this.match.fixtureId,
      inning: innings,
      ...LINES,
      balls,
      settled: isSettled,
    };
  }

  results() {
    return this.played.slice(0, RECENT).map((over) => ({
      ...this.overRow(over),
      ...countOver(this.ballsOf(over.innings, over.over)),
      voidReason: over.voidReason,
    }));
  }

  private ballsOf(innings: number, over: number) {
    return this.match.scorecard.deliveries.filter(
      (ball) => ball.innings === innings && Number(ball.over) === over - 1,
    );
  }

  private begin(innings: number, over: number, now: number, takesBets: boolean): Over {
    const { scorecard, nextBallAtMs } = this.match;
    const laterMs = this.switches.flags.get('casinoLongOvers') === true ? LONGER_MS : 0;
    const round: Over = {
      roundNo: `${this.match.fixtureId}${innings}${String(over).padStart(2, '0')}`,
      innings,
      over,
      opensAtMs: takesBets ? now : now - 6 * BALL_MS,
      // Until the last ball of the over before it; between two innings that is a while.
      closesAtMs: takesBets ? nextBallAtMs + (5 - (scorecard.current.balls % 6)) * BALL_MS + laterMs : now,
      event: null,
      voidReason: null,
      isSettled: false,
    };
    if (!takesBets) return round;
    const event = this.world.addEvent({
      title: `${this.match.event.title}, over ${over}`,
      eventType: 'casino',
      isListed: false,
      startsAtMs: now,
      endsAtMs: round.closesAtMs,
      bannerUrl: this.match.event.bannerUrl,
      metadata: { game: 'zorbat', roundNo: round.roundNo },
    });
    for (const [slug, title, chance, isYes] of OVER_QUESTIONS) {
      const market = this.world.addMarket(event, {
        ...TABLE_MARKET,
        title,
        description: 'Settles on the live score when the over ends. A winning share pays ₹10.',
        categorySlug: slug,
        chance,
        opensAtMs: now,
        closesAtMs: round.closesAtMs,
        settlesAtMs: Infinity,
        result: () => {
          if (round.voidReason) return null;
          return isYes(countOver(this.ballsOf(innings, over))) ? 'yes' : 'no';
        },
      });
      if (market) this.house.quote(market);
    }
    round.event = event;
    return round;
  }

  private end(round: Over, now: number) {
    const isComplete = this.match.scorecard.innings[round.innings - 1]!.byOver.length >= round.over;
    const isVoid = !isComplete || this.switches.flags.get('casinoVoidOvers') === true;
    round.voidReason = isVoid ? 'over_not_completed' : null;
    round.isSettled = true;
    this.played.unshift(round);
    closeBets(round, now);
    for (const market of round.event?.markets ?? []) market.settlesAtMs = now;
  }
}

/** At the latest when its first ball is due. */
function closeBets(round: Over, now: number) {
  round.closesAtMs = Math.min(round.closesAtMs, now);
  if (!round.event) return;
  round.event.endsAtMs = round.closesAtMs;
  for (const market of round.event.markets) market.closesAtMs = round.closesAtMs;
}
