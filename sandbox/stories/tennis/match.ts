/*
 * Plays a tennis match one game at a time on the world's clock and keeps its event and markets in
 * line with the score. The constructor catches up with games that should already be over, asks who
 * will win, and adds the other questions only if the match has begun. After that, step drives the
 * match: it plays the games that are due, publishes the score into the event's metadata, then
 * updates or closes the markets. The questions hold functions that read the shared score, so
 * nothing has to be passed to them when it changes.
 */
import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { chanceAbove } from '../chance';
import { type Discipline, faceOf, idOf, nameOf, type Side } from './players';
import { TennisScore } from './score';

const GAME_MS = 30_000;
/** The umpires' report comes a quarter of an hour after the last ball; until then nobody is paid. */
const OFFICIAL_AFTER_MS = 15 * 60_000;
/** One match in a dozen is given up. */
const RETIRES_IN_A_GAME = 0.004;

const RATIOS = [
  'firstServe',
  'firstServePoints',
  'secondServePoints',
  'breakPoints',
  'serviceGames',
] as const;
/**
 * A function, not a constant, so that each player gets counters of their own. Object.fromEntries
 * forgets the key names, hence the cast.
 */
const newFigures = () => ({
  aces: 0,
  doubleFaults: 0,
  pointsWon: 0,
  ratios: Object.fromEntries(RATIOS.map((name) => [name, { won: 0, of: 0 }])) as Record<
    (typeof RATIOS)[number],
    { won: number; of: number }
  >,
});

interface Question {
  market: ListedMarket;
  chance: () => number;
  /** Null while it is open, and for good when the match was given up before. */
  answer: () => boolean | null;
}

/** What a side of the net is called in the event. */
function sideOf(prefix: 'home' | 'away', side: Side) {
  const [first, partner] = side;
  return {
    [`${prefix}TeamId`]: idOf(side),
    [`${prefix}TeamName`]: nameOf(side),
    [`${prefix}TeamShortName`]: partner ? null : nameOf(side).split(' ').at(-1),
    [`${prefix}ImageUrl`]: faceOf(first!),
    [`${prefix}CountryCode`]: first!.country,
    [`${prefix}FlagColor`]: first!.color,
    ...(partner && {
      [`${prefix}PlayerName`]: first!.name,
      [`${prefix}PartnerName`]: partner.name,
      [`${prefix}PartnerImageUrl`]: faceOf(partner),
      [`${prefix}PartnerCountryCode`]: partner.country,
    }),
  };
}

/** A tennis match, game by game. */
export class TennisMatch implements Story {
  readonly event: ListedEvent;
  readonly score: TennisScore;
  private readonly figures = [newFigures(), newFigures()];
  /**
   * When the next game is over, not when it begins: the first one counts 30 seconds after the
   * start.
   */
  private nextGameAtMs: number;
  private officialAtMs: number | null = null;
  private readonly questions: Question[] = [];
  private hasAskedAll = false;

  constructor(
    private readonly world: World,
    private readonly random: Random,
    readonly sides: [Side, Side],
    startsAtMs: number,
    { competition, format, gender, bestOf }: Discipline,
  ) {
    const [one, two] = sides;
    this.nextGameAtMs = startsAtMs + GAME_MS;
    this.score = new TennisScore(random, bestOf, format === 'singles');
    // The end is an estimate until there is a winner. It allows 14 games a set, so a best of three
    // gets 3 * 14 * 30 s = 21 minutes, plus the 15 before the report.
    this.event = world.addEvent({
      title: `${nameOf(one)} vs ${nameOf(two)}`,
      eventType: 'tennis',
      tags: ['tennis'],
      startsAtMs,
      endsAtMs: startsAtMs + bestOf * 14 * GAME_MS + OFFICIAL_AFTER_MS,
      bannerUrl: `/pictures/banner/tennis-${one[0]!.country}-${two[0]!.country}.svg`,
      metadata: {
        ...sideOf('home', one),
        ...sideOf('away', two),
        matchId: `t${idOf(one)}-${idOf(two)}-${startsAtMs}`,
        competition,
        round: random.pick(['Round of 16', 'Quarter-final', 'Semi-final']),
        bestOf,
        gender,
        format,
      },
    });
    world.tennisMatches.set(this.event.eventNo, this);
    // Catching up comes before asking: with no questions yet nobody can retire, and add skips what
    // the score has already decided.
    this.play(world.now());
    this.askWinner();
    this.askOthers();
    this.show();
  }

  step(now: number) {
    // True in one step at most, as askOthers below sets the flag. The first game takes 30 seconds,
    // so without this the event would stay 'scheduled' until that game is over.
    const hasBegun = !this.hasAskedAll && now >= this.event.startsAtMs;
    if (this.play(now) || hasBegun) this.show();
    this.askOthers();
    const { winner } = this.score;
    // Set once: ??= keeps later steps from pushing the report further away.
    if (winner !== null) this.officialAtMs ??= now + OFFICIAL_AFTER_MS;
    for (const { market, chance, answer } of this.questions) {
      const known = answer();
      // A question can be decided while the match goes on, and can stay null after a retirement;
      // in both cases its chance is left alone and the market is closed.
      if (known === null && winner === null) {
        market.chance = chance();
      } else if (market.categorySlug === 'match_winner') {
        this.world.exchange.suspend(market);
        market.closesAtMs = this.officialAtMs!;
        market.settlesAtMs = this.officialAtMs!;
      } else {
        // Math.min makes the first step after the decision count: later steps have a larger now
        // and change nothing.
        market.closesAtMs = Math.min(market.closesAtMs, now);
        market.settlesAtMs = Math.min(market.settlesAtMs, now + 20_000);
      }
    }
    if (this.officialAtMs !== null) this.event.endsAtMs = this.officialAtMs;
  }

  isOver = () => this.event.status === 'settled';

  /** A player gives up: the other one wins, and what was still open is voided. */
  retire(player: 0 | 1 = this.random.pick([0, 1] as const)) {
    this.score.retire(player);
    this.show();
  }

  /** The rest is played in a moment. */
  finish() {
    // The loop goes past play, so nobody retires on the way. The next step finds the winner and
    // starts the wait for the official result.
    this.nextGameAtMs = Math.min(this.nextGameAtMs, this.world.now());
    while (this.score.winner === null) this.playGame();
    this.show();
  }

  private play(now: number) {
    let hasMoved = false;
    // A late call loses no game: with one due at 30 s, a call at 95 s plays those of 30, 60 and 90
    // and leaves the next for 120.
    while (this.score.winner === null && this.nextGameAtMs <= now) {
      this.playGame();
      // While it is caught up with, before anybody can bet on it, nobody gives up.
      const canRetire = this.score.winner === null && this.questions.length > 0;
      // Over 22 games this comes to 1 - 0.996^22, about 8.4 %. A retirement sets the winner, which
      // also ends the loop.
      if (canRetire && this.random.next() < RETIRES_IN_A_GAME) this.retire();
      hasMoved = true;
    }
    return hasMoved;
  }

  private playGame() {
    // Read before win changes the score. An even number of games in the set means that player 0
    // serves; at 3-2, 5 % 2 gives player 1.
    const [a, b] = this.score.last;
    // The server wins four games of five.
    const server = ((a + b) % 2) as 0 | 1;
    const isHeld = this.random.next() < 0.79;
    this.score.win(isHeld ? server : server === 0 ? 1 : 0);
    this.countGame(server, isHeld);
    this.nextGameAtMs += GAME_MS;
  }

  /** Points of a game that the server won or lost, told apart by the serve that began them. */
  private countGame(server: number, isHeld: boolean) {
    // A held game of 6 points with a draw of 2 gives the server max(4, 4) = 4. With 4 first serves
    // in and 3 of them won, the second serve gets min(1, 2), so 1 of 2. A broken game of 7 points
    // leaves the server 3 and the other side the 4 that win it.
    const { random } = this;
    const [own, other] = [this.figures[server]!, this.figures[1 - server]!];
    const points = random.whole(4, 8);
    const won = isHeld ? Math.max(4, points - random.whole(0, 3)) : points - 4;
    const first = Math.min(points, random.whole(2, 5));
    const wonOnFirst = Math.min(won, first, random.whole(1, 5));
    const add = (figures: typeof own, name: (typeof RATIOS)[number], wonNow: number, ofNow: number) => {
      figures.ratios[name].won += wonNow;
      figures.ratios[name].of += ofNow;
    };
    add(own, 'firstServe', first, points);
    add(own, 'firstServePoints', wonOnFirst, first);
    add(own, 'secondServePoints', Math.min(won - wonOnFirst, points - first), points - first);
    add(own, 'serviceGames', isHeld ? 1 : 0, 1);
    // A lost game is a break point taken, 1 of 1; a held one of more than 6 points counts as one
    // missed, 0 of 1.
    if (!isHeld || points > 6) add(other, 'breakPoints', isHeld ? 0 : 1, 1);
    own.pointsWon += won;
    other.pointsWon += points - won;
    if (random.next() < 0.4) own.aces += 1;
    if (random.next() < 0.2) own.doubleFaults += 1;
  }

  /** Each figure of both players, as the provider pairs them. */
  private stats() {
    const [player1, player2] = this.figures.map(({ ratios, ...counts }) => ({ ...counts, ...ratios }));
    return Object.fromEntries(
      Object.entries(player1!).map(([name, value]) => {
        return [name, { player1: value, player2: player2![name as keyof typeof player2] }];
      }),
    );
  }

  private show() {
    const { score, world } = this;
    const hasStarted = world.now() >= this.event.startsAtMs;
    const over = score.isRetired ? 'retired' : 'finished';
    const completion = score.winner !== null ? over : hasStarted ? 'live' : 'scheduled';
    const row = ([player1, player2]: [number, number], at: number) => ({ set: at + 1, player1, player2 });
    const winner = score.winner === null ? null : score.winner === 0 ? 'player1' : 'player2';
    const sets = score.sets.map(row);
    const tiebreaks = [...score.tiebreaks].map(([at, points]) => row(points, at));
    const asOf = new Date(world.now()).toISOString();
    // Assigned into the metadata, so that the names and ids from the constructor stay. The sets
    // and the completion are a snapshot, so a change of the score needs another call.
    Object.assign(this.event.metadata, {
      completion,
      score: hasStarted ? { sets, tiebreaks, completion, winner, asOf } : null,
      stats: hasStarted ? this.stats() : null,
    });
  }

  private lead() {
    const { score } = this;
    // A finished last set is already in the set count, so its games must not count again.
    const inSet = score.isSetOver(score.sets.length - 1) ? 0 : score.last[0] - score.last[1];
    return { sets: score.setsWon(0) - score.setsWon(1), games: inSet };
  }

  /** Every third match is asked about by its second player, in the title alone. */
  private askWinner() {
    const { score, sides } = this;
    const asked = Number(this.event.eventNo) % 3 === 0 ? 1 : 0;
    const [own, other] = [nameOf(sides[asked]), nameOf(sides[1 - asked]!)];
    // A set weighs four games: a set up and 1-3 down in the next gives 4 - 2 = 2. The lead is the
    // first player's, so a question about the second takes the complement.
    const chanceOfFirst = () => chanceAbove(this.lead().sets * 4 + this.lead().games, 0, 5);
    this.add(
      `Will ${own} win the match?`,
      'match_winner',
      () => (score.winner === null ? null : score.winner === asked),
      () => (asked === 0 ? chanceOfFirst() : 1 - chanceOfFirst()),
      {
        labels: asked === 0 ? { yes: own, no: other } : { yes: null, no: null },
        pace: 20,
        pinPriority: 1,
        description:
          'Settles on the official result, a quarter of an hour after the match. If a player retires, the other one wins.',
      },
    );
  }

  /** Until a match begins there is the one question. */
  private askOthers() {
    if (this.hasAskedAll || this.world.now() < this.event.startsAtMs) return;
    this.hasAskedAll = true;
    const { score, sides } = this;
    const [one, two] = sides.map(nameOf) as [string, string];
    // A retirement does not count as played out, so what is undecided then keeps the answer null,
    // and its market gets null as its result.
    const isPlayedOut = () => score.winner !== null && !score.isRetired;
    const first = () => score.sets[0]!;
    this.add(
      `Will ${one} win the first set?`,
      'first_set_winner',
      () => (score.isSetOver(0) ? first()[0] > first()[1] : null),
      () => chanceAbove(first()[0] - first()[1], 0, 3),
      { labels: { yes: one, no: two } },
    );
    const usual = score.bestOf === 5 ? 38 : 22;
    // In a best of three, yes is certain from the 23rd game on, no only at the end. The estimate
    // stays at 22 against 22.5 up to 19 games, then rises: 21 played make it 24.
    this.add(
      `Will there be more than ${usual}.5 games?`,
      'total_games',
      () => (score.gamesPlayed > usual ? true : isPlayedOut() ? false : null),
      () => chanceAbove(Math.max(usual, score.gamesPlayed + 3), usual + 0.5, 5),
    );
    // The last possible set counts as soon as it is listed, before it is won. Level sets give 0,
    // above -0.5; one set ahead gives -1, below it.
    this.add(
      'Will it go to a deciding set?',
      'deciding_set',
      () => (score.sets.length === score.bestOf ? true : isPlayedOut() ? false : null),
      () => chanceAbove(-Math.abs(this.lead().sets), -0.5, 2),
    );
  }

  private add(
    title: string,
    categorySlug: string,
    answer: Question['answer'],
    chance: () => number,
    details: Partial<ListedMarket> = {},
  ) {
    // After catching up, the score may have answered the question already; then no market is
    // opened for it.
    if (answer() !== null) return;
    const market = this.world.addMarket(this.event, {
      title,
      categorySlug,
      chance: chance(),
      closesAtMs: this.event.endsAtMs,
      opensAtMs: Math.min(this.world.now(), this.event.startsAtMs) - 20 * 3_600_000,
      description:
        'Settles on the official score. If a player retires before the question is decided, it is voided.',
      result: () => (answer() === null ? null : answer() ? 'yes' : 'no'),
      pace: 6,
      ...details,
    });
    if (market) this.questions.push({ market, answer, chance });
  }
}
