/*
 * Plays one football match against the world's clock and keeps its event and markets in step with
 * it. Each step lets the game go on until its next turn lies ahead of now, then works out the
 * markets' chances again. Who wins is asked at once, goals from the kick-off on, and the rest only
 * in a knockout league. Goals, red cards and jumps ordered from outside run through the same
 * follow() as the clock, which opens markets, closes them and tells the listeners. Once regular
 * time is over or the match is cancelled, trading is suspended and an official settling time is
 * set.
 */
import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { crest, sides, type Team } from '../teams';
import { FootballGame, HALF_TIME_MS, MINUTE_MS, NOTHING, type Part, type Side } from './game';
import { answerOf, chanceOf, everythingElse, howManyGoals, type Question, whoWins } from './questions';

/** Team sheets are handed in so long before the kick-off. */
const SHEET_MS = 60 * MINUTE_MS;
const USUAL_MS = 90 * MINUTE_MS + HALF_TIME_MS;
/** More than is ever added to both halves. */
const ADDED_MS = 10 * MINUTE_MS;
/** Until a result is official, nobody is paid. */
const OFFICIAL_AFTER_MS = 15 * 60_000;
/** Orders in a minute on who wins, once the match is on. */
const LIVE_PACE = 25;
const DELAYS_IN_MINUTES = [2, 4, 12];
/**
 * Parts that are not named here count as 'live', which live() falls back to.
 */
const STATUSES: Partial<Record<Part, string>> = { before: 'scheduled', over: 'finished' };

export interface League {
  tournamentId: string;
  name: string;
  country: string;
  season: string;
  tag: string;
  isKnockout: boolean;
}

type Count = keyof typeof NOTHING;

/**
 * Keeps the question beside its market, so that the chance can be worked out again and the closing
 * times moved.
 */
interface AskedQuestion extends Question {
  market: ListedMarket;
}

/** A football match and the markets about it, which jump when a goal falls. */
export class FootballMatch implements Story {
  readonly event: ListedEvent;
  /** Told of everything that happens. */
  readonly listeners = new Set<() => void>();
  private readonly game: FootballGame;
  private updatedAtMs: number;
  /** When the next minute begins. */
  private nextAtMs: number;
  private isCancelled = false;
  /**
   * Set once, so that follow() does not put off the official time again with each further turn of
   * the game.
   */
  private isResultAwaited = false;
  private readonly questions: AskedQuestion[] = [];

  constructor(
    private readonly world: World,
    random: Random,
    readonly teams: [Team, Team],
    private readonly kickoffAtMs: number,
    private readonly league: League,
  ) {
    const [home, away] = teams;
    this.updatedAtMs = world.now();
    this.nextAtMs = kickoffAtMs;
    this.game = new FootballGame(random, teams, league.isKnockout);
    this.event = world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'football',
      tags: ['football', league.tag],
      startsAtMs: kickoffAtMs,
      endsAtMs: kickoffAtMs + USUAL_MS,
      bannerUrl: `/pictures/banner/football-${home.short}-${away.short}.svg`,
      metadata: { ...sides(home, away), competition: league.name, tournamentId: league.tournamentId },
      // Built anew on each call. It reads this.event, which is set only when addEvent has
      // returned, so it cannot be called before that.
      documents: () => ({ football: this.document() }),
    });
    world.footballMatches.set(`f${this.event.eventNo}`, this);
    // Catches up first when the kick-off has passed, because the first chances and the pace of the
    // market depend on where the game stands.
    this.play(world.now());
    this.askWhoWins();
    // Used only if the match has not begun: 0.02 cancels it, 0.1 delays it, and from 0.15 on it
    // goes ahead as announced. Both need the markets asked above, whose times they change.
    const luck = random.next();
    if (this.game.part !== 'before') this.follow();
    else if (luck < 0.04) this.cancel();
    else if (luck < 0.15) this.delay(random.pick(DELAYS_IN_MINUTES));
  }

  step(now: number) {
    if (this.isCancelled) return;
    if (this.play(now)) this.follow();
    // Done even when the game has not moved, while the listeners are told only after a turn of the
    // game.
    for (const question of this.questions) question.market.chance = chanceOf(question, this.game);
  }

  /**
   * Waits for the settlement, not for the final whistle, so the match is still stepped while its
   * result is awaited.
   */
  isOver = () => this.event.status === 'settled';

  get isInPlay() {
    return this.live().status === 'live';
  }

  /** Has a goal fall now. */
  scoreGoal(team: Side): boolean {
    // False tells the caller that nothing was changed. sendOff and review keep the same rule.
    if (this.isCancelled || !this.game.isBallInPlay) return false;
    this.game.strike(team);
    this.follow();
    return true;
  }

  sendOff(team: Side): boolean {
    if (this.isCancelled || !this.game.isBallInPlay) return false;
    this.game.sendOff(team);
    this.follow();
    return true;
  }

  review(): boolean {
    if (this.isCancelled || !this.game.isBallInPlay) return false;
    this.game.review();
    this.follow();
    return true;
  }

  jumpTo(part: Part): boolean {
    // The check for a cancelled match comes first, since the call to the game already makes the
    // jump when it succeeds.
    if (this.isCancelled || !this.game.jumpTo(part)) return false;
    // A match that is started early must not be listed as starting later than now. One that began
    // earlier keeps its start.
    this.event.startsAtMs = Math.min(this.event.startsAtMs, this.world.now());
    this.goOnIn(part === 'halfTime' ? HALF_TIME_MS : MINUTE_MS);
    return true;
  }

  playInjuryTime(minutes: number): boolean {
    if (this.isCancelled || !this.game.playInjuryTime(minutes)) return false;
    // Comes before goOnIn, whose follow() may set the official end. That end must not be moved on
    // afterwards.
    this.moveEnd(minutes * MINUTE_MS);
    this.goOnIn(MINUTE_MS);
    return true;
  }

  /** The announced time stays: people see that the match is late. */
  delay(minutes: number): boolean {
    if (this.isCancelled || this.game.part !== 'before') return false;
    // Before the kick-off this is the moment the game begins, so delays add up: 4 minutes and then
    // 12 make 16. kickoffAtMs stays as announced, and the document and the team sheets go by it.
    this.nextAtMs += minutes * 60_000;
    this.event.startsAtMs = this.nextAtMs;
    this.moveEnd(minutes * 60_000);
    return true;
  }

  cancel(): boolean {
    if (this.isCancelled || this.game.isRegularTimeOver) return false;
    // Set before the listeners are told, as live() reads it. It also makes each market's result
    // null.
    this.isCancelled = true;
    this.awaitResult();
    this.tell();
    return true;
  }

  live() {
    const { game } = this;
    const status = this.isCancelled ? 'cancelled' : (STATUSES[game.part] ?? 'live');
    // A cancelled match has no score or minute here, even if it was cancelled during play.
    const hasStarted = status === 'live' || status === 'finished';
    const { home, away } = game.scoreAfter();
    const { penalties } = game;
    return {
      status,
      homeScore: hasStarted ? home : null,
      awayScore: hasStarted ? away : null,
      minute: hasStarted ? game.minute : null,
      injuryMinutes: hasStarted && game.injuryMinute > 0 ? game.injuryMinute : null,
      periodLabel: game.label,
      hasLiveData: hasStarted,
      extraTime: game.hadExtraTime,
      penaltiesHome: penalties?.home ?? null,
      penaltiesAway: penalties?.away ?? null,
      updatedAt: new Date(this.updatedAtMs).toISOString(),
    };
  }

  /** The match as events carry it; market summaries are put in by whoever answers the request. */
  document() {
    const { counts, incidents, lineups, minute } = this.game;
    const side = (team: Team) => {
      const { teamId, name, short, color } = team;
      return { teamId, name, shortName: short, color, imageUrl: crest(team) };
    };
    const { tournamentId, name, country } = this.league;
    // Made up from the corners: 7 against 3 gives 50 + 6, so 56 for home and 44 for away. The two
    // shares come to 100.
    const possession = 50 + Math.round((counts.home.corners - counts.away.corners) * 1.5);
    const hasSheets = this.world.now() >= this.kickoffAtMs - SHEET_MS;
    return {
      matchId: `f${this.event.eventNo}`,
      kickoffAt: new Date(this.kickoffAtMs).toISOString(),
      home: side(this.teams[0]),
      away: side(this.teams[1]),
      league: { tournamentId, name, country, imageUrl: leagueBadge(name) },
      live: this.live(),
      matchResult: this.questions
        .filter(({ family }) => family === 'match_result')
        .map(({ outcome, market }) => ({ outcome, marketNo: market.marketNo })),
      marketIndex: this.questions.map(({ market, family, outcome, line = null, team = null }) => {
        return { marketNo: market.marketNo, family, outcome, line, team };
      }),
      stats: {
        items: [
          { key: 'possession', home: possession, away: 100 - possession },
          ...(Object.keys(NOTHING) as Count[]).map((key) => {
            return { key, home: counts.home[key], away: counts.away[key] };
          }),
        ],
      },
      timeline: { halfTime: minute >= 45 ? this.game.scoreAfter(45) : null, events: incidents },
      lineups: hasSheets ? { home: lineups.home.sheet(), away: lineups.away.sheet() } : null,
    };
  }

  private play(now: number): boolean {
    const before = this.nextAtMs;
    // Runs several turns when the clock has moved far. With the next turn at 1000, now at 3500 and
    // turns of 1000, it goes on three times and stops at 4000. goOn must give a positive time, or
    // the loop would not end.
    while (this.nextAtMs <= now) this.nextAtMs += this.game.goOn();
    return this.nextAtMs !== before;
  }

  private follow() {
    // Comes before awaitResult, after which no more questions are asked. A match that catches up
    // past regular time in one go still gets its goal markets, and they are suspended right away.
    if (this.game.part !== 'before') this.askAboutGoals();
    if (this.game.isRegularTimeOver && !this.isResultAwaited) this.awaitResult();
    this.tell();
  }

  private tell() {
    // Set before the listeners run, so that a document they ask for carries the new time.
    this.updatedAtMs = this.world.now();
    for (const listener of this.listeners) listener();
  }

  private goOnIn(ms: number) {
    // Replaces the turn that was due, so the clock runs on from now and not from the old
    // timetable.
    this.nextAtMs = this.world.now() + ms;
    this.follow();
  }

  private moveEnd(byMs: number) {
    // Markets asked later take their closing time from the event, so both have to move together.
    this.event.endsAtMs += byMs;
    for (const { market } of this.questions) {
      market.closesAtMs += byMs;
      market.settlesAtMs += byMs;
    }
  }

  /** Nobody trades on what has happened already, and a cancelled match pays everybody back. */
  private awaitResult() {
    // Replaces the planned end, whether it was still ahead or not. Closing and settling fall on
    // the same moment, 15 minutes from now.
    this.isResultAwaited = true;
    const officialAtMs = this.world.now() + OFFICIAL_AFTER_MS;
    this.event.endsAtMs = officialAtMs;
    for (const { market } of this.questions) {
      this.world.exchange.suspend(market);
      market.closesAtMs = officialAtMs;
      market.settlesAtMs = officialAtMs;
    }
  }

  private askWhoWins() {
    this.ask(whoWins(this.teams), this.game.part === 'before' ? 4 : LIVE_PACE);
  }

  /** From the kick-off on: a match that is far off has few who trade on it. In the cup, everything is asked. */
  private askAboutGoals() {
    // The 'btts' question is in every set from howManyGoals, so finding it means that this has
    // been done. follow() can therefore call here after every turn.
    if (this.isResultAwaited || this.questions.some(({ family }) => family === 'btts')) return;
    for (const { market, outcome } of this.questions) {
      market.pace = LIVE_PACE;
      if (outcome === 'HOME') market.tagSlugs = ['trending'];
    }
    this.ask(howManyGoals());
    if (this.league.isKnockout) this.ask(everythingElse(this.teams));
  }

  private ask(questions: Question[], pace?: number) {
    for (const question of questions) {
      // The details are spread last, so a question can replace the defaults, as 'draw_no_bet' does
      // with the labels. The opening time lies 30 hours before the kick-off or before now,
      // whichever is earlier.
      const market = this.world.addMarket(this.event, {
        title: question.title,
        chance: chanceOf(question, this.game),
        closesAtMs: this.event.endsAtMs + ADDED_MS,
        opensAtMs: Math.min(this.world.now(), this.kickoffAtMs) - 30 * 3_600_000,
        description: 'Counts 90 minutes and injury time, not extra time or penalties.',
        // A function, so the answer is read from the game when it is called and takes in a later
        // cancellation.
        result: () => (this.isCancelled ? null : answerOf(question, this.game)),
        labels: { yes: null, no: null },
        ...(pace !== undefined && { pace }),
        ...question.details,
      });
      // A question for which addMarket gives nothing back is dropped, and so appears neither in
      // the document nor in later updates.
      if (market) this.questions.push({ ...question, market });
    }
  }
}

/**
 * 'Nations Cup' becomes /pictures/badge/Nat-0F766E.svg.
 */
export const leagueBadge = (name: string) => `/pictures/badge/${name.slice(0, 3)}-0F766E.svg`;
