import type { Random } from '../../random';
import type { ListedEvent, ListedMarket, Story, World } from '../../world';
import { chanceAbove } from '../chance';
import type { TENNIS_PLAYERS } from './players';

const GAME_MS = 30_000;
type Player = (typeof TENNIS_PLAYERS)[number];
type Games = [number, number];

const RATIOS = [
  'firstServe',
  'firstServePoints',
  'secondServePoints',
  'breakPoints',
  'serviceGames',
] as const;
const newFigures = () => ({
  aces: 0,
  doubleFaults: 0,
  pointsWon: 0,
  ratios: Object.fromEntries(RATIOS.map((name) => [name, { won: 0, of: 0 }])) as Record<
    (typeof RATIOS)[number],
    { won: number; of: number }
  >,
});

/** A tennis match over three sets, game by game. */
export class TennisMatch implements Story {
  readonly event: ListedEvent;
  private readonly sets: Games[] = [[0, 0]];
  private readonly figures = [newFigures(), newFigures()];
  private nextGameAtMs: number;
  private winner: 0 | 1 | null = null;
  private readonly questions: { market: ListedMarket; chance: () => number; answer: () => boolean | null }[] =
    [];

  constructor(
    private readonly world: World,
    private readonly random: Random,
    readonly players: [Player, Player],
    startsAtMs: number,
    competition: string,
  ) {
    const [one, two] = players;
    this.nextGameAtMs = startsAtMs + GAME_MS;
    const side = (prefix: string, { playerId, name, country, color }: Player) => ({
      [`${prefix}TeamId`]: playerId,
      [`${prefix}TeamName`]: name,
      [`${prefix}TeamShortName`]: name.split(' ')[1],
      [`${prefix}ImageUrl`]: `/pictures/face/${name.replace(' ', '-')}.svg`,
      [`${prefix}CountryCode`]: country,
      [`${prefix}FlagColor`]: color,
    });
    this.event = world.addEvent({
      title: `${one.name} vs ${two.name}`,
      eventType: 'tennis',
      tags: ['tennis'],
      startsAtMs,
      endsAtMs: startsAtMs + 40 * GAME_MS,
      bannerUrl: `/pictures/banner/tennis-${one.country}-${two.country}.svg`,
      metadata: {
        ...side('home', one),
        ...side('away', two),
        matchId: `t${one.playerId}${two.playerId}`,
        competition,
        round: random.pick(['Round of 16', 'Quarter-final', 'Semi-final']),
        bestOf: 3,
        gender: 'men',
        format: 'singles',
      },
    });
    this.play(world.now());
    this.ask();
    this.show();
  }

  step(now: number) {
    if (this.play(now)) this.show();
    for (const { market, chance, answer } of this.questions) {
      if (answer() === null) {
        market.chance = chance();
        continue;
      }
      market.closesAtMs = Math.min(market.closesAtMs, now);
      market.settlesAtMs = Math.min(market.settlesAtMs, now + 20_000);
    }
    if (this.winner !== null) this.event.endsAtMs = Math.min(this.event.endsAtMs, now + 30_000);
  }

  isOver = () => this.event.status === 'settled';

  private play(now: number) {
    let hasMoved = false;
    while (this.winner === null && this.nextGameAtMs <= now) {
      const games = this.sets.at(-1)!;
      // The server wins four games of five.
      const server = (games[0] + games[1]) % 2;
      const winner = this.random.next() < 0.79 ? server : 1 - server;
      games[winner]! += 1;
      this.countGame(server, winner === server);
      if (isSetOver(games)) this.endSet();
      this.nextGameAtMs += GAME_MS;
      hasMoved = true;
    }
    return hasMoved;
  }

  /** Points of a game that the server won or lost, told apart by the serve that began them. */
  private countGame(server: number, isHeld: boolean) {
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

  private endSet() {
    for (const player of [0, 1] as const) if (this.setsWon(player) === 2) this.winner = player;
    if (this.winner === null) this.sets.push([0, 0]);
  }

  private setsWon(player: number) {
    return this.sets.filter((games) => isSetOver(games) && games[player]! > games[1 - player]!).length;
  }

  private show() {
    const hasStarted = this.world.now() >= this.event.startsAtMs;
    const completion = this.winner !== null ? 'finished' : hasStarted ? 'live' : 'scheduled';
    const sets = this.sets.map(([player1, player2], i) => ({ set: i + 1, player1, player2 }));
    // A set that ended 7:6 was decided by one.
    const tiebreaks = sets
      .filter((games) => games.player1 + games.player2 === 13)
      .map((games) => {
        return { set: games.set, player1: games.player1 === 7 ? 7 : 4, player2: games.player2 === 7 ? 7 : 4 };
      });
    const winner = this.winner === null ? null : this.winner === 0 ? 'player1' : 'player2';
    const asOf = new Date(this.world.now()).toISOString();
    Object.assign(this.event.metadata, {
      completion,
      score: hasStarted ? { sets, tiebreaks, completion, winner, asOf } : null,
      stats: hasStarted ? this.stats() : null,
    });
  }

  private lead() {
    const games = this.sets.at(-1)!;
    const inSet = isSetOver(games) ? 0 : games[0] - games[1];
    return { sets: this.setsWon(0) - this.setsWon(1), games: inSet };
  }

  private ask() {
    const [one, two] = this.players;
    const labels = { yes: one.name, no: two.name };
    this.add(
      `Will ${one.name} win the match?`,
      'match_winner',
      () => (this.winner === null ? null : this.winner === 0),
      () => chanceAbove(this.lead().sets * 4 + this.lead().games, 0, 5),
      { labels, pace: 20, pinPriority: 1 },
    );
    const first = () => this.sets[0]!;
    this.add(
      `Will ${one.name} win the first set?`,
      'first_set_winner',
      () => (isSetOver(first()) ? first()[0] > first()[1] : null),
      () => chanceAbove(first()[0] - first()[1], 0, 3),
      { labels },
    );
    const played = () => this.sets.flat().reduce((all, games) => all + games, 0);
    this.add(
      'Will there be more than 22.5 games?',
      'total_games',
      () => (played() > 22.5 ? true : this.winner === null ? null : false),
      () => chanceAbove(this.setsWon(0) === 1 && this.setsWon(1) === 1 ? 29 : 22, 22.5, 5),
    );
    this.add(
      'Will it go to a deciding set?',
      'deciding_set',
      () => (this.sets.length === 3 ? true : this.winner === null ? null : false),
      () => chanceAbove(this.sets.length === 2 ? -Math.sign(this.lead().sets) * this.lead().games : 0, 0, 4),
    );
  }

  private add(
    title: string,
    categorySlug: string,
    answer: () => boolean | null,
    chance: () => number,
    details: Partial<ListedMarket> = {},
  ) {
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

const isSetOver = ([a, b]: Games) => Math.max(a, b) === 7 || (Math.max(a, b) === 6 && Math.abs(a - b) >= 2);
