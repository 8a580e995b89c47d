import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { sides, type Team } from '../teams';
import { inningsQuestions, winnerQuestions, type Question } from './questions';
import { BALLS, Scorecard } from './scorecard';

/** A match is over in half an hour instead of three. */
const BALL_MS = 6000;
const BREAK_MS = 60_000;
/** What wides and no-balls may add. */
const EXTRAS_MS = 180_000;
/** After a wicket trading rests, until everybody has seen it. */
const SUSPENSION_MS = 5000;

/** A twenty-over match, bowled ball by ball, with markets that follow it. */
export class CricketMatch implements Story {
  readonly fixtureId: string;
  readonly event: ListedEvent;
  readonly scorecard: Scorecard;
  /** Told after every ball. */
  readonly listeners = new Set<() => void>();
  nextBallAtMs: number;
  private readonly asked: (Question & { market: ListedMarket })[] = [];
  private suspendedUntilMs = 0;

  constructor(
    private readonly world: World,
    random: Random,
    readonly teams: [Team, Team],
    startsAtMs: number,
    competition: string,
  ) {
    const [home, away] = teams;
    this.fixtureId = String(90_000 + random.whole(0, 9999));
    this.nextBallAtMs = startsAtMs;
    this.event = world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'cricket',
      tags: ['cricket', 't20'],
      startsAtMs,
      endsAtMs: startsAtMs + 2 * BALLS * BALL_MS + BREAK_MS + EXTRAS_MS,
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
      documents: () => ({
        cricketScore: this.scoreLine(),
        cricketTeamColors: { home: home.color, away: away.color },
      }),
    });
    world.cricketMatches.set(this.fixtureId, this);
    this.scorecard = new Scorecard(random, teams);
    // Markets open for what is still to come, not for what is caught up with.
    this.play(world.now());
    this.ask(winnerQuestions(this.scorecard));
    this.ask(inningsQuestions(this.scorecard));
  }

  step(now: number) {
    const { scorecard } = this;
    const { innings, current } = scorecard;
    const before = { innings: innings.length, wickets: current.wickets };
    this.play(now);
    if (innings.length > before.innings) this.ask(inningsQuestions(scorecard));
    if (scorecard.current.wickets > before.wickets) this.suspendedUntilMs = now + SUSPENSION_MS;
    this.moveMarkets(now);
    if (scorecard.result) this.event.endsAtMs = Math.min(this.event.endsAtMs, now + 30_000);
  }

  isOver = () => this.event.status === 'settled';

  private play(now: number) {
    const { scorecard } = this;
    while (!scorecard.result && this.nextBallAtMs <= now) {
      const innings = scorecard.innings.length;
      scorecard.bowl();
      this.nextBallAtMs += scorecard.innings.length > innings ? BALL_MS + BREAK_MS : BALL_MS;
      for (const listener of this.listeners) listener();
    }
  }

  private moveMarkets(now: number) {
    const isResting = this.suspendedUntilMs > now;
    for (const { market, chance, answer } of this.asked) {
      const known = answer();
      if (known === null && !this.scorecard.result) {
        market.chance = chance();
        if (isResting) this.world.exchange.suspend(market);
        else if (this.suspendedUntilMs > 0) this.world.exchange.reopen(market);
        continue;
      }
      market.chance = known ? 0.99 : 0.01;
      market.closesAtMs = Math.min(market.closesAtMs, now);
      market.settlesAtMs = Math.min(market.settlesAtMs, now + 20_000);
    }
    if (!isResting) this.suspendedUntilMs = 0;
  }

  private ask(questions: Question[]) {
    const opensAtMs = Math.min(this.world.now(), this.event.startsAtMs) - 20 * 3_600_000;
    for (const question of questions) {
      const { title, answer, chance, details } = question;
      if (answer() !== null) continue;
      const market = this.world.addMarket(this.event, {
        title,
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
    const hasBegun = scorecard.current.balls > 0;
    return {
      homeTeam: home.name,
      homeShortName: home.short,
      homeScore: hasBegun ? scorecard.scoreOf(0) : null,
      awayTeam: away.name,
      awayShortName: away.short,
      awayScore: hasBegun ? scorecard.scoreOf(1) : null,
      note: scorecard.note(),
    };
  }
}
