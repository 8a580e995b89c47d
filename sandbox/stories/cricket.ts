/*
 * Plays a twenty-over cricket match from random draws and runs markets whose chances and answers
 * come from its state. The constructor first bowls every ball that is already due, then asks its
 * questions; from there step bowls what has come due and brings the markets up to date. bowl
 * changes the current innings, and endInnings either starts the second one or fixes the result.
 * Each question holds closures over that state, so chance and answer are worked out afresh
 * whenever they are called. The same state also feeds the score documents, and listeners hear of
 * each ball after it has been counted.
 */
import type { Random } from '../random';
import type { ListedEvent, ListedMarket, Story, World } from '../world';
import { chanceAbove } from './chance';
import type { Team } from './names';

const OVERS = 20;
const BALLS = OVERS * 6;
const WICKETS = 10;
const WICKET_CHANCE = 0.049;
/** How much runs vary from ball to ball. */
const RUNS_SPREAD = 3.2;
/** A match is over in half an hour instead of three. */
const BALL_MS = 6000;
const BREAK_MS = 60_000;
/** Wides and no-balls are bowled again, so a match may take this much longer. */
const EXTRAS_CHANCE = 0.03;
/**
 * Room for 30 repeated deliveries of 6 seconds each.
 */
const EXTRAS_MS = 180_000;
/**
 * The score a side is expected to reach before a ball is bowled. runsToCome(120, 0) gives about
 * 156.7, so the first innings starts close to even.
 */
const PAR = 157;
/** After a wicket trading rests, until everybody has seen it. */
const SUSPENSION_MS = 5000;

export interface Innings {
  /**
   * Index into teams: 0 is the home side, 1 the away side.
   */
  batting: number;
  runs: number;
  wickets: number;
  /**
   * Legal balls only. Wides and no-balls add runs but leave this as it is.
   */
  balls: number;
  sixes: number;
  /** Runs when each over was complete. */
  byOver: number[];
}
export interface Delivery {
  eventId: string;
  /**
   * Counted from 1, unlike the over.
   */
  innings: number;
  /** Counted from 0. */
  over: string;
  runs: number;
  extra: 'wd' | 'nb' | null;
  event: 'ball' | 'wicket';
  score: string;
  four: boolean;
  six: boolean;
}

/**
 * Overs and balls, not a decimal fraction: 17 balls are 2.5, two overs and five balls.
 */
const oversOf = (balls: number) => `${Math.floor(balls / 6)}.${balls % 6}`;
const notation = ({ runs, wickets, balls }: Innings) => `${runs}/${wickets} (${oversOf(balls)} ov)`;

/** A question about the match: its chance while it is played, and the answer once that is certain. */
interface Question {
  market: ListedMarket;
  /**
   * step uses this only while answer gives null and the match is still on.
   */
  chance: () => number;
  /**
   * null means still open. Once it is true or false, step closes the market.
   */
  answer: () => boolean | null;
}

/** A twenty-over match, bowled ball by ball, with markets that follow it. */
export class CricketMatch implements Story {
  readonly fixtureId: string;
  readonly event: ListedEvent;
  readonly innings: Innings[] = [];
  readonly deliveries: Delivery[] = [];
  /** Told after every ball. */
  readonly listeners = new Set<() => void>();
  private readonly questions: Question[] = [];
  nextBallAtMs: number;
  /**
   * 0 means that no suspension is waiting to be lifted.
   */
  private suspendedUntilMs = 0;
  /** Markets open for what is still to come, not for what was caught up with. */
  private isWatched = false;
  /**
   * winner is an index into teams. Once this is set, no more balls are bowled.
   */
  private result: { winner: number; note: string } | null = null;

  constructor(
    private readonly world: World,
    private readonly random: Random,
    readonly teams: [Team, Team],
    startsAtMs: number,
    competition: string,
  ) {
    const [home, away] = teams;
    this.fixtureId = String(90_000 + random.whole(0, 9999));
    this.nextBallAtMs = startsAtMs;
    // 240 balls, the break and the room for extras come to 28 minutes. step brings the end forward
    // when the match is over sooner.
    const endsAtMs = startsAtMs + 2 * BALLS * BALL_MS + BREAK_MS + EXTRAS_MS;
    this.event = world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'cricket',
      tags: ['cricket', 't20'],
      startsAtMs,
      endsAtMs,
      bannerUrl: `/pictures/banner/cricket-${home.short}-${away.short}.svg`,
      externalFixtureId: `entity:${this.fixtureId}`,
      hotTagSlugs: random.next() < 0.4 ? ['hot'] : [],
      metadata: {
        ...sides(home, away),
        competition,
        tournamentImageUrl: '/pictures/badge/T20-1E3A8A.svg',
        formatString: 'T20',
        eventShortName: `${home.short} vs ${away.short}`,
        scheduledAt: new Date(startsAtMs).toISOString(),
      },
      // A function, so that the score is read when it is asked for. It needs a current innings,
      // which exists only after startInnings below.
      documents: () => ({
        cricketScore: this.scoreLine(),
        cricketTeamColors: { home: home.color, away: away.color },
      }),
    });
    world.fixtures.set(this.fixtureId, this);
    // Who bats first is known before the toss, so that a match that is under way can be caught up with.
    this.startInnings(random.whole(0, 1));
    // While this catches up, isWatched is still false and endInnings asks nothing. The questions
    // below are then about the innings that is now under way, and add drops those that are already
    // decided.
    while (!this.result && this.nextBallAtMs <= world.now()) this.bowl();
    this.askWinner();
    this.askInnings();
    this.isWatched = true;
  }

  step(now: number) {
    // Taken before bowling, so that the count afterwards shows whether a wicket fell in this step.
    const { wickets } = this.current;
    while (!this.result && this.nextBallAtMs <= now) this.bowl();
    if (this.current.wickets > wickets) this.suspendedUntilMs = now + SUSPENSION_MS;
    const isOver = this.result !== null;
    const isResting = this.suspendedUntilMs > now;
    for (const { market, chance, answer } of this.questions) {
      const known = answer();
      if (known === null && !isOver) {
        market.chance = chance();
        if (isResting) this.world.exchange.suspend(market);
        else if (this.suspendedUntilMs > 0) this.world.exchange.reopen(market);
        continue;
      }
      // The answer is certain here, because a finished match leaves no question at null.
      market.chance = known ? 0.99 : 0.01;
      // The minimum keeps the first moment at which the answer was known. Later steps come through
      // here again and must not push closing or settling back.
      market.closesAtMs = Math.min(market.closesAtMs, now);
      market.settlesAtMs = Math.min(market.settlesAtMs, now + 20_000);
    }
    if (!isResting) this.suspendedUntilMs = 0;
    // Ten seconds later than the markets settle at the latest, so the event outlasts them.
    if (isOver) this.event.endsAtMs = Math.min(this.event.endsAtMs, now + 30_000);
  }

  /**
   * Goes by the settled event, not by the last ball; hasResult is true sooner.
   */
  isOver = () => this.event.status === 'settled';

  get hasResult() {
    return this.result !== null;
  }

  get current() {
    return this.innings.at(-1)!;
  }
  get target() {
    // One run more than the first innings made: 160 sets a target of 161. During the first innings
    // it is 0, which the other methods read as no chase yet.
    return this.innings.length > 1 ? this.innings[0]!.runs + 1 : 0;
  }

  /** The whole state, in the form of the score provider. */
  document() {
    const { current, target, teams } = this;
    const side = (index: number) => {
      const played = this.innings.filter(({ batting }) => batting === index);
      const { teamId, name, short } = teams[index]!;
      // A side that has not started its innings gets null instead of a score.
      const scores = played.length > 0 ? played.map(notation).join(' & ') : null;
      return { team_id: Number(teamId), name, short_name: short, scores_full: scores };
    };
    const ballsLeft = BALLS - current.balls;
    return {
      match_info: {
        title: this.event.title,
        short_title: `${teams[0].short} vs ${teams[1].short}`,
        format_str: 'T20',
        status_note: this.note(),
        teama: side(0),
        teamb: side(1),
      },
      live: {
        live_score: {
          overs: Number(oversOf(current.balls)),
          runs: current.runs,
          wickets: current.wickets,
          runrate: rate(current.runs, current.balls),
          required_runrate: target > 0 ? rate(target - current.runs, ballsLeft) : null,
          target,
        },
        live_inning: {
          batting_team_id: Number(teams[current.batting]!.teamId),
          scores_full: notation(current),
          equations: { overs: Number(oversOf(current.balls)), runs: current.runs, wickets: current.wickets },
        },
        commentaries: this.deliveries.slice(-36).map(({ eventId, over, event, score, four, six }) => {
          return { event_id: eventId, event, over, score, four, six };
        }),
      },
    };
  }

  private scoreLine() {
    const score = (index: number) =>
      this.innings
        .filter(({ batting }) => batting === index)
        .map(notation)
        .join(' & ') || null;
    const [home, away] = this.teams;
    const hasBegun = this.current.balls > 0;
    return {
      homeTeam: home.name,
      homeShortName: home.short,
      homeScore: hasBegun ? score(0) : null,
      awayTeam: away.name,
      awayShortName: away.short,
      awayScore: hasBegun ? score(1) : null,
      note: this.note(),
    };
  }

  private note() {
    const { current, target, teams } = this;
    // The result comes first, because the state of the chase would otherwise still be reported
    // after the match.
    if (this.result) return this.result.note;
    const batting = teams[current.batting]!;
    if (target > 0)
      return `${batting.short} need ${target - current.runs} runs in ${BALLS - current.balls} balls`;
    return current.balls > 0 ? `${batting.name} are batting first` : `${batting.name} will bat first`;
  }

  private startInnings(batting: number) {
    this.innings.push({ batting, runs: 0, wickets: 0, balls: 0, sixes: 0, byOver: [] });
  }

  private bowl() {
    const { current, random } = this;
    // One draw decides between outcomes that exclude each other: below 0.049 a wicket, from 0.97 a
    // wide, from 0.994 a no-ball, and anything between is an ordinary ball. pickRuns makes its own
    // draws for the runs.
    const luck = random.next();
    const isWicket = luck < WICKET_CHANCE;
    const extra = luck < 1 - EXTRAS_CHANCE ? null : luck < 1 - EXTRAS_CHANCE / 5 ? 'wd' : 'nb';
    const runs = isWicket ? 0 : extra ? 1 : pickRuns(random, current.wickets);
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
    });
    // The delivery above was recorded with the balls bowled before it, so the seventh legal ball
    // belongs to over 1. The counts may change only after that.
    current.runs += runs;
    if (isWicket) current.wickets += 1;
    if (runs === 6) current.sixes += 1;
    // An extra is bowled again, so it uses up no ball. Keeping the over check in here also stops a
    // wide right after a complete over from adding that over twice.
    if (!extra) {
      current.balls += 1;
      if (current.balls % 6 === 0) current.byOver.push(current.runs);
    }
    // Comes before endInnings, which adds the break on top: the second innings starts 66 seconds
    // after the last ball of the first.
    this.nextBallAtMs += BALL_MS;
    const isChased = this.target > 0 && current.runs >= this.target;
    // A chase can also end on an extra, so the runs are checked after every delivery. Listeners
    // are told after this and see the new innings or the result.
    if (isChased || current.balls === BALLS || current.wickets === WICKETS) this.endInnings();
    for (const listener of this.listeners) listener();
  }

  private endInnings() {
    const { current, target, teams } = this;
    if (this.innings.length === 1) {
      this.startInnings(1 - current.batting);
      this.nextBallAtMs += BREAK_MS;
      // Runs after startInnings, because askInnings asks about whichever innings is current.
      if (this.isWatched) this.askInnings();
      return;
    }
    const chasing = teams[current.batting]!;
    const defending = teams[1 - current.batting]!;
    // A tie goes to a super over, which is settled by luck here.
    const hasWon = current.runs >= target || (current.runs === target - 1 && this.random.next() < 0.5);
    // The chasing side wins by wickets left, the defending side by runs. With a target of 161, a
    // chase that ends on 150 is lost by 10 runs.
    const margin = hasWon
      ? `${chasing.name} won by ${WICKETS - current.wickets} wickets`
      : `${defending.name} won by ${Math.max(1, target - 1 - current.runs)} runs`;
    this.result = { winner: hasWon ? current.batting : 1 - current.batting, note: margin };
  }

  private chanceOfHome() {
    const { current, target } = this;
    const ballsLeft = BALLS - current.balls;
    // Projects the final score. In a chase of 161, 100 for 3 with 36 balls left is good for about
    // 44 more, or 144. With a spread of about 10.8 the batting side wins with a chance of about
    // 0.07.
    const expected = current.runs + runsToCome(ballsLeft, current.wickets);
    // Before the chase nobody knows how good the other side will be.
    const spread = Math.sqrt(ballsLeft * RUNS_SPREAD + (target > 0 ? 1 : 500));
    // Half a run below the target, so that reaching it exactly lies above the line. In the first
    // innings the score is measured against par instead.
    const battingWins = chanceAbove(expected, target > 0 ? target - 0.5 : PAR, spread);
    return current.batting === 0 ? battingWins : 1 - battingWins;
  }

  private askWinner() {
    const [home, away] = this.teams;
    // The outer call fixes the side, and the inner one is the answer that add needs.
    const won = (index: number) => () => (this.result ? this.result.winner === index : null);
    const about = {
      categorySlug: 'match_winner',
      groupKey: 'match_winner',
      groupTitle: 'Match winner',
      description: `Settles on the official result of ${this.event.title}. A super over counts; a match without a result is voided.`,
      pace: 40,
    };
    this.add(`Will ${home.name} win the match?`, won(0), () => this.chanceOfHome(), {
      ...about,
      labels: { yes: home.name, no: away.name },
      images: { yes: picture(home), no: picture(away) },
      tagSlugs: ['hot'],
      pinPriority: 1,
    });
    // Takes the rest of the home side's chance, so the two markets always add up to 1.
    this.add(`Will ${away.name} win the match?`, won(1), () => 1 - this.chanceOfHome(), {
      ...about,
      labels: { yes: away.name, no: home.name },
      images: { yes: picture(away), no: picture(home) },
    });
  }

  /** Questions about the innings that is about to be played, or is under way. */
  private askInnings() {
    // Holds on to this innings. this.current moves to the other side later, while these questions
    // must go on counting the same one.
    const innings = this.current;
    const { name, short } = this.teams[innings.batting]!;
    const hasEnded = () => innings !== this.current || this.result !== null;
    const left = () => BALLS - innings.balls;

    // Builds a question on a count that can only grow. It is yes as soon as the count passes the
    // line, but no only when the innings has ended. The lines end in a half, so a count never lies
    // on one.
    const total = (
      title: string,
      line: number,
      categorySlug: string,
      count: () => number,
      toCome: () => number,
      spread: number,
    ) =>
      this.add(
        title,
        () => (count() > line ? true : hasEnded() ? false : null),
        () => chanceAbove(count() + toCome(), line, Math.sqrt(left() * spread)),
        {
          categorySlug,
          description: `Counts the innings of ${name} as the official scorecard has it, extras included.`,
          pace: 8,
        },
      );
    const runs = () => runsToCome(left(), innings.wickets);
    // Rounded to tens: before the first ball about 157 becomes 160, and the questions ask for 140,
    // 160 and 180. For an innings under way the runs already made are included.
    const likely = Math.round((innings.runs + runs()) / 10) * 10;
    for (const line of [likely - 20, likely, likely + 20]) {
      total(
        `Will ${name} score ${line} or more?`,
        line - 0.5,
        'match_aggregate',
        () => innings.runs,
        runs,
        RUNS_SPREAD,
      );
    }
    // About 7.8 sixes for a full innings, close to the line of 7.5. For rare events the variance
    // per ball is about the same as their chance, which is why 0.065 serves as the spread too, as
    // WICKET_CHANCE does for wickets.
    const sixes = () => left() * 0.065;
    total(`Will ${name} hit 8 or more sixes?`, 7.5, 'match_sixes', () => innings.sixes, sixes, 0.065);
    const wickets = () => left() * WICKET_CHANCE;
    total(
      `Will ${name} lose 7 or more wickets?`,
      6.5,
      'fall_of_wicket',
      () => innings.wickets,
      wickets,
      WICKET_CHANCE,
    );

    for (const overs of [6, 10, 15]) {
      // Gives 49, 82 and 123 runs for 6, 10 and 15 overs.
      const line = Math.round(overs * 8.2);
      const answer = () => {
        const reached =
          innings.byOver[overs - 1] ?? (innings.runs >= line || hasEnded() ? innings.runs : null);
        return reached === null ? null : reached >= line;
      };
      const chance = () => {
        // Balls up to the end of that over, not of the innings. With 30 runs for 1 wicket after 4
        // overs, the 12 balls left bring about 17 more, so 49 after 6 overs has a chance of about
        // 0.42.
        const balls = Math.max(0, overs * 6 - innings.balls);
        const expected = innings.runs + runsToCome(balls, innings.wickets);
        return chanceAbove(expected, line - 0.5, Math.sqrt(balls * RUNS_SPREAD));
      };
      this.add(`Will ${name} have ${line} or more after ${overs} overs?`, answer, chance, {
        categorySlug: 'runs_by_over',
        groupKey: `runs_by_over_${this.innings.length}`,
        groupTitle: `${short} runs by over`,
        facets: { over: String(overs) },
        description: `Counts all runs of ${name} when over ${overs} is complete, or when the innings ends before it.`,
        pace: 12,
      });
    }
  }

  private add(
    title: string,
    answer: () => boolean | null,
    chance: () => number,
    details: Pick<ListedMarket, 'description'> & Partial<ListedMarket>,
  ) {
    // No market opens on something already decided, such as a line passed while the match was
    // being caught up with.
    if (answer() !== null) return;
    const result = () => (answer() === null ? null : answer() ? 'yes' : 'no');
    // Lies 20 hours before the start or before now, whichever is earlier, so the market counts as
    // open from the moment it is added.
    const opensAtMs = Math.min(this.world.now(), this.event.startsAtMs) - 20 * 3_600_000;
    const closesAtMs = this.event.endsAtMs;
    const market = this.world.addMarket(this.event, {
      title,
      chance: chance(),
      result,
      opensAtMs,
      closesAtMs,
      ...details,
    });
    // Without a market there is nothing for step to update, so the question is dropped.
    if (market) this.questions.push({ market, answer, chance });
  }
}

/**
 * Runs per over: 100 runs from 84 balls give 7.14. Without any balls it is 0 rather than a
 * division by zero.
 */
const rate = (runs: number, balls: number) => (balls > 0 ? Number(((runs * 6) / balls).toFixed(2)) : 0);

/** Those who bat later hit fewer boundaries, which is why a wicket moves the price. */
function pickRuns(random: Random, wickets: number) {
  // Of the balls that get here, 31% bring nothing, 38.5% one run and 7% two; the rest are
  // boundaries. A second draw turns some of those into singles, 30% of them when three wickets are
  // down.
  const luck = random.next();
  if (luck < 0.31) return 0;
  if (luck < 0.695) return 1;
  if (luck < 0.765) return 2;
  if (random.next() < wickets * 0.1) return 1;
  return luck < 0.915 ? 4 : 6;
}

/** Runs that so many balls are good for, with the wickets that are likely to fall on the way. */
const runsToCome = (balls: number, wickets: number) =>
  balls * (1.55 - 0.083 * Math.min(WICKETS, wickets + (balls * WICKET_CHANCE) / 2));

/**
 * Drops the first character of the colour, so #1E3A8A goes into the path as 1E3A8A.
 */
export const picture = ({ short, color }: Team) => `/pictures/badge/${short}-${color.slice(1)}.svg`;

/**
 * Flattens the two teams into the fields of an event's metadata. The order of the arguments
 * decides which one is the home side.
 */
export function sides(home: Team, away: Team) {
  return {
    homeTeamId: home.teamId,
    homeTeamName: home.name,
    homeTeamShortName: home.short,
    homeTeamImageUrl: picture(home),
    awayTeamId: away.teamId,
    awayTeamName: away.name,
    awayTeamShortName: away.short,
    awayTeamImageUrl: picture(away),
  };
}
