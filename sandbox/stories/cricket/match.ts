import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { sides, type Team } from '../teams';
import { inningsQuestions, winnerQuestions, type Language, type Question } from './questions';
import { nextOutQuestions, rareQuestions } from './rareQuestions';
import { BALLS, Scorecard, type Wish } from './scorecard';

/** A match is over in half an hour instead of three. */
const BALL_MS = 6000;
const BREAK_MS = 60_000;
/** What wides and no-balls may add. */
const EXTRAS_MS = 180_000;
/** After a wicket trading rests, until everybody has seen it. */
const SUSPENSION_MS = 5000;
/** The result becomes official after so long; until then nobody trades on it. */
const OFFICIAL_AFTER_MS = 15 * 60_000;
const SHOWER_MS = 120_000;
const SHOWER_CHANCE = 0.06;
const WASHOUT_CHANCE = 0.15;

const isAboutResult = ({ details }: Question) => details.categorySlug === 'match_winner';

export interface Tournament {
  tournamentId: string;
  name: string;
  badge: string;
}

export interface MatchPlan {
  teams: [Team, Team];
  startsAtMs: number;
  tournament: Tournament;
  language: Language;
  /** The away team's market comes first. */
  awayFirst?: boolean;
  /** What can be traded: the usual, only the winner (also while it is played), something of every kind, or nothing. */
  asks?: 'usual' | 'winner' | 'everything' | 'nothing';
  /** Nobody tells of its balls: events carry its score, and that is all. */
  hasNoStream?: boolean;
  /** The markets on its winner have neither labels nor pictures of their own. */
  hasNoNames?: boolean;
}

/** A twenty-over match, bowled ball by ball, with markets that follow it. */
export class CricketMatch implements Story {
  readonly fixtureId: string;
  readonly event: ListedEvent;
  readonly scorecard: Scorecard;
  readonly teams: [Team, Team];
  /** Told after every ball, and when the play stops or goes on. */
  readonly listeners = new Set<() => void>();
  /** What cuts each stream that tells of this match. */
  readonly streams = new Set<() => void>();
  nextBallAtMs: number;
  private readonly asked: (Question & { market: ListedMarket })[] = [];
  private suspendedUntilMs = 0;
  /** Innings whose markets are open. */
  private askedInnings = 0;
  /** The wicket whose victim people have been asked for. */
  private askedWicket = '';
  private rainsUntilMs = 0;
  private isFinished = false;
  /** After how many balls it rains, if it does, and whether that is the end. */
  private readonly shower: { afterBalls: number; isWashout: boolean } | null;

  constructor(
    private readonly world: World,
    random: Random,
    private readonly plan: MatchPlan,
  ) {
    const { teams, startsAtMs, tournament } = plan;
    const [home, away] = teams;
    this.teams = teams;
    this.fixtureId = String(90_000 + random.whole(0, 9999));
    while (world.cricketMatches.has(this.fixtureId)) this.fixtureId = String(Number(this.fixtureId) + 1);
    this.nextBallAtMs = startsAtMs;
    this.event = world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'cricket',
      tags: ['cricket', 't20'],
      startsAtMs,
      endsAtMs: startsAtMs + 2 * BALLS * BALL_MS + BREAK_MS + EXTRAS_MS,
      bannerUrl: `/pictures/banner/cricket-${home.short}-${away.short}.svg`,
      externalFixtureId: plan.hasNoStream ? null : `entity:${this.fixtureId}`,
      hotTagSlugs: random.next() < 0.4 ? ['hot'] : [],
      metadata: {
        ...sides(home, away),
        competition: tournament.name,
        tournamentId: tournament.tournamentId,
        tournamentImageUrl: `/pictures/badge/${tournament.badge}.svg`,
        formatString: 'T20',
        eventShortName: `${home.short} vs ${away.short}`,
        scheduledAt: new Date(startsAtMs).toISOString(),
      },
      documents: () => ({
        cricketScore: this.scoreLine(),
        cricketTeamColors: { home: home.color, away: away.color },
      }),
    });
    if (!plan.hasNoStream) world.cricketMatches.set(this.fixtureId, this);
    this.scorecard = new Scorecard(random, teams);
    const sky = random.fork('sky');
    this.shower =
      sky.next() < SHOWER_CHANCE
        ? { afterBalls: sky.whole(20, 200), isWashout: sky.next() < WASHOUT_CHANCE }
        : null;
    // Markets open for what is still to come, not for what is caught up with.
    this.play(world.now());
    const winners = winnerQuestions(this.scorecard, !plan.hasNoNames);
    if (plan.asks !== 'nothing') this.ask(plan.awayFirst ? winners.reverse() : winners);
    this.askAboutInnings(world.now());
  }

  get isInPlay() {
    return this.event.status === 'live' && !this.scorecard.result;
  }

  step(now: number) {
    const { scorecard } = this;
    const { innings, current } = scorecard;
    const before = { innings: innings.length, wickets: current.wickets };
    this.play(now);
    this.askAboutInnings(now);
    if (scorecard.current.wickets > before.wickets) this.suspendedUntilMs = now + SUSPENSION_MS;
    this.moveMarkets(now);
    if (scorecard.result && !this.isFinished) this.finish(now);
  }

  isOver = () => this.event.status === 'settled';

  /** The next ball, at once and as it is wanted. */
  bowl(wish: Wish) {
    const now = this.world.now();
    if (!this.isInPlay) return;
    this.clearUp(now);
    const innings = this.scorecard.innings.length;
    this.scorecard.bowl(wish);
    this.nextBallAtMs = now + (this.scorecard.innings.length > innings ? BALL_MS + BREAK_MS : BALL_MS);
    if (wish === 'wicket') this.suspendedUntilMs = now + SUSPENSION_MS;
    this.moveMarkets(now);
    this.tell();
  }

  /** Takes the wickets that are left, so that the innings ends in the middle of an over. */
  bowlOut() {
    const innings = this.scorecard.innings.length;
    while (this.isInPlay && this.scorecard.innings.length === innings) this.bowl('wicket');
  }

  /** Nobody plays and nobody trades while it rains. What was to come, comes later. */
  rain(forMs = SHOWER_MS, now = this.world.now()) {
    if (this.scorecard.result) return;
    this.scorecard.pause = 'Rain stops play';
    this.rainsUntilMs = now + forMs;
    this.nextBallAtMs += forMs;
    this.suspendedUntilMs = this.rainsUntilMs;
    this.event.endsAtMs += forMs;
    for (const { market } of this.asked) {
      market.closesAtMs += forMs;
      market.settlesAtMs += forMs;
    }
    this.tell();
  }

  /** The rain is over. */
  clearUp(now = this.world.now()) {
    if (!this.scorecard.pause) return;
    this.scorecard.pause = null;
    this.nextBallAtMs = Math.min(this.nextBallAtMs, now + BALL_MS);
    this.suspendedUntilMs = Math.min(this.suspendedUntilMs, now);
    this.tell();
  }

  /** Called off for good: whatever is still open is undone. */
  abandon(now = this.world.now()) {
    const { scorecard, world, event } = this;
    if (scorecard.result) return;
    const undecided = this.asked.filter(({ answer }) => answer() === null);
    scorecard.abandon();
    this.isFinished = true;
    for (const { market } of undecided) world.exchange.void(market, 'The match was abandoned');
    event.endsAtMs = now;
    this.tell();
  }

  /** Plays what is left in one go, and makes the result official. */
  playOut() {
    const now = this.world.now();
    while (!this.scorecard.result) this.scorecard.bowl();
    this.moveMarkets(now);
    this.isFinished = true;
    this.event.endsAtMs = now;
    for (const { market } of this.asked) Object.assign(market, { closesAtMs: now, settlesAtMs: now });
    this.tell();
  }

  /** Begins later than announced. */
  postpone(notBeforeMs: number) {
    const laterMs = notBeforeMs - this.event.startsAtMs;
    if (laterMs <= 0) return;
    this.nextBallAtMs += laterMs;
    this.event.startsAtMs += laterMs;
    this.event.endsAtMs += laterMs;
    this.event.metadata.scheduledAt = new Date(this.event.startsAtMs).toISOString();
    for (const { market } of this.asked) {
      market.closesAtMs += laterMs;
      market.settlesAtMs += laterMs;
    }
  }

  /** Words the questions about the result in another language. */
  word(language: Language) {
    for (const { market, titles } of this.asked) if (titles) market.title = titles[language];
  }

  private play(now: number) {
    const { scorecard, shower } = this;
    while (!scorecard.result && this.nextBallAtMs <= now) {
      const innings = scorecard.innings.length;
      scorecard.bowl();
      this.nextBallAtMs += scorecard.innings.length > innings ? BALL_MS + BREAK_MS : BALL_MS;
      if (scorecard.deliveries.length === shower?.afterBalls) {
        if (shower.isWashout) this.abandon(now);
        else this.rain(SHOWER_MS, this.nextBallAtMs - BALL_MS);
      }
      this.tell();
    }
    if (this.rainsUntilMs <= now) this.clearUp(now);
  }

  private tell() {
    for (const listener of this.listeners) listener();
  }

  private moveMarkets(now: number) {
    const { result } = this.scorecard;
    const isResting = this.suspendedUntilMs > now;
    for (const question of this.asked) {
      const { market, chance, answer } = question;
      const known = answer();
      if (known === null && !result) {
        market.chance = chance();
        if (isResting) this.world.exchange.suspend(market);
        else if (this.suspendedUntilMs > 0) this.world.exchange.reopen(market);
        continue;
      }
      market.chance = known ? 0.99 : 0.01;
      // Who has won stays on the card until it is official.
      if (isAboutResult(question)) this.world.exchange.suspend(market);
      else {
        market.closesAtMs = Math.min(market.closesAtMs, now);
        market.settlesAtMs = Math.min(market.settlesAtMs, now + 20_000);
      }
    }
    if (!isResting) this.suspendedUntilMs = 0;
  }

  private finish(now: number) {
    this.isFinished = true;
    this.event.endsAtMs = now + OFFICIAL_AFTER_MS;
    const official = { closesAtMs: this.event.endsAtMs, settlesAtMs: this.event.endsAtMs };
    for (const { market } of this.asked.filter(isAboutResult)) Object.assign(market, official);
  }

  /** A match that is far off has nothing but its winner to trade. */
  private askAboutInnings(now: number) {
    const { scorecard, plan, event } = this;
    const { asks = 'usual' } = plan;
    if (asks === 'winner' || asks === 'nothing' || event.startsAtMs > now) return;
    const innings = scorecard.innings.length;
    const wicket = `${innings}-${scorecard.current.wickets}`;
    if (asks === 'everything' && this.askedWicket !== wicket) {
      this.askedWicket = wicket;
      this.ask(nextOutQuestions(scorecard));
    }
    if (this.askedInnings === innings) return;
    this.askedInnings = innings;
    this.ask(inningsQuestions(scorecard));
    if (asks === 'everything') this.ask(rareQuestions(scorecard));
  }

  private ask(questions: Question[]) {
    const opensAtMs = Math.min(this.world.now(), this.event.startsAtMs) - 20 * 3_600_000;
    const known = new Set(this.asked.map(({ title }) => title));
    for (const question of questions) {
      const { title, titles, answer, chance, details } = question;
      if (answer() !== null || this.scorecard.result || known.has(title)) continue;
      const market = this.world.addMarket(this.event, {
        title: titles?.[this.plan.language] ?? title,
        chance: chance(),
        result: () => (answer() === null ? null : answer() ? 'yes' : 'no'),
        opensAtMs,
        closesAtMs: this.event.endsAtMs,
        ...details,
      });
      if (market) this.asked.push({ ...question, market });
    }
  }

  /** The score as events carry it. */
  private scoreLine() {
    const { scorecard } = this;
    const [home, away] = this.teams;
    const hasBegun = scorecard.deliveries.length > 0;
    /** A star stands before the side that bats. */
    const scoreOf = (side: number) => {
      const score = hasBegun ? scorecard.scoreOf(side) : null;
      const bats = !scorecard.result && scorecard.current.batting === side;
      return score && bats ? `*${score}` : score;
    };
    return {
      homeTeam: home.name,
      homeShortName: home.short,
      homeScore: scoreOf(0),
      awayTeam: away.name,
      awayShortName: away.short,
      awayScore: scoreOf(1),
      note: scorecard.note(),
    };
  }
}
