/*
 * Moves the tables and the followed cricket matches forward and builds the objects that describe
 * them. A step first advances the tables, then brings the map of followed matches in line with the
 * world, and lastly lets the house renew its bids. The over game has no table, so document and
 * markets branch on its name and answer from the matches instead. Tables and matches share one
 * house, which bids against their players from a single account.
 */
import type { Account } from '../accounts';
import { rupees, type Order } from '../book';
import type { CricketMatch } from '../stories/cricket/match';
import type { Switches } from '../switches';
import { iso } from '../wire/markets';
import type { ListedMarket, Story, World } from '../world';
import { GAMES } from './games';
import { House } from './house';
import { MatchOvers, OVER_QUESTIONS } from './overs';
import { Table } from './table';

/**
 * MatchOvers.begin writes the same name into the event metadata that roundsOf compares, so the two
 * must change together. No entry of GAMES may use it, because document and markets would then
 * never reach its table.
 */
const OVER_GAME = 'zorbat';
/**
 * Only shown in documents: the real closing time comes from the next ball, in MatchOvers.begin.
 * Six balls of 6000 ms make the 36 seconds.
 */
const OVER_TIMES = { roundSeconds: 36, bettingSeconds: 36, intervalSeconds: 6 };

/** All tables: eight with rounds of their own, and one that follows the overs of live cricket matches. */
export class Casino implements Story {
  readonly tables = new Map<string, Table>();
  /** Told when a match has moved, with its number. */
  onMatch: (matchId: string) => void = () => {};
  private readonly house: House;
  private readonly matches = new Map<string, MatchOvers>();

  constructor(
    private readonly world: World,
    private readonly switches: Switches,
  ) {
    this.house = new House(world);
    for (const game of GAMES) this.tables.set(game.game, new Table(game, world, this.house, switches));
    // One step before the world is told, so that matches already there are followed from the
    // start.
    this.step(world.now());
    world.tell(this);
  }

  step(now: number) {
    for (const table of this.tables.values()) table.step(now);
    for (const [matchId, match] of this.world.cricketMatches) {
      let overs = this.matches.get(matchId);
      if (!overs) this.matches.set(matchId, (overs = this.follow(match)));
      if (overs.step(now)) this.onMatch(matchId);
    }
    // Forgetting a match also drops its played overs. A Map allows keys to be deleted while they
    // are iterated.
    for (const matchId of this.matches.keys())
      if (!this.world.cricketMatches.has(matchId)) this.matches.delete(matchId);
    // Last, because the steps above can add markets: refill drops bids on markets that are no
    // longer open and replaces those with less than half their shares left.
    this.house.refill();
  }

  /** The document of a game, or of one match of the over game; null when there is none. */
  document(game: string, matchId?: string): object | null {
    if (game !== OVER_GAME) return this.tables.get(game)?.document() ?? null;
    if (!matchId) return this.matchList();
    const overs = this.matches.get(matchId);
    // With this switch on, a match that has a result is treated like an unknown one. Both get the
    // game without a match, not null.
    const forgets = this.switches.flags.get('casinoForgetsMatches') === true;
    if (!overs || (forgets && overs.match.scorecard.result !== null)) {
      return { ...this.overGame(), nextMatch: this.upcoming()[0] ?? null };
    }
    return this.matchDocument(overs);
  }

  markets(game: string, matchId?: string): ListedMarket[] {
    if (game !== OVER_GAME) return this.tables.get(game)?.markets ?? [];
    const overs = matchId ? this.matches.get(matchId) : this.live()[0];
    return overs?.markets ?? [];
  }

  lobby() {
    const games = [...this.tables.values()].map((table) => {
      const { roundNo, opensAt, closesAt } = table.round(table.current);
      // The underscored names only take questions and recent out of what the lobby shows.
      const { questions: _questions, recent: _recent, ...document } = table.document();
      const currentRound = { roundNo, opensAt, closesAt };
      return { ...document, currentRound, lastRound: { roundNo: String(table.last) } };
    });
    const live = this.live();
    const [first] = live;
    const [next] = this.upcoming();
    // During the last over of an innings next is null, so currentRound is null although the match
    // is live.
    const entry = {
      ...this.overGame(),
      currentRound: first?.next ? first.overRow(first.next) : null,
      lastRound: first?.results()[0] ?? null,
      liveMatches: live.length,
      nextMatch: next ?? null,
    };
    return [...games, entry];
  }

  /** What a user has bet on in the rounds of a game, the newest round first. */
  roundsOf(account: Account, game: string) {
    // A Map keeps the order in which rounds were first bet on, so reversing it puts the newest
    // first as long as account.orders runs from old to new.
    const rounds = new Map<string, Order[]>();
    for (const order of account.orders) {
      const { metadata } = (order.market as ListedMarket).event;
      if (metadata.game !== game || order.intent !== 'buy') continue;
      const roundNo = String(metadata.roundNo);
      rounds.set(roundNo, [...(rounds.get(roundNo) ?? []), order]);
    }
    return [...rounds].reverse().map(([roundNo, orders]) => {
      // Until the market of each bet here is settled or voided, outcomeOf gets false and returns
      // null for the dice, so an undecided round does not give them away.
      const isSettled = orders.every(
        ({ market }) => market.status === 'settled' || market.status === 'voided',
      );
      const { settledAtMs } = (orders[0]!.market as ListedMarket).event;
      return {
        ...this.outcomeOf(game, roundNo, isSettled),
        settledAt: isSettled && settledAtMs !== null ? iso(settledAtMs) : null,
        bets: orders.map(betRow),
      };
    });
  }

  /** The rounds of a table that are over, the newest first. */
  history(game: string, { limit, offset }: { limit: number; offset: number }) {
    const table = this.tables.get(game);
    if (!table) return [];
    // Counts back from the last round: with last 100, offset 10 and limit 3 this gives 90, 89 and
    // 88.
    return Array.from({ length: limit }, (_, i) => table.last - offset - i).map((roundNo) => {
      return { ...this.outcomeOf(game, String(roundNo), true), settledAt: table.settledAt(roundNo) };
    });
  }

  private outcomeOf(game: string, roundNo: string, isSettled: boolean) {
    // The over game has no table, so its dice stay null, as they do for games whose outcome has no
    // such fields.
    const result = isSettled ? this.tables.get(game)?.result(Number(roundNo)) : null;
    const { dieA = null, dieB = null } = (result ?? {}) as Partial<Record<'dieA' | 'dieB', number>>;
    return { roundNo, dieA, dieB, sum: dieA !== null && dieB !== null ? dieA + dieB : null };
  }

  private follow = (match: CricketMatch) => new MatchOvers(match, this.world, this.house, this.switches);

  private live() {
    return [...this.matches.values()].filter(({ inPlay }) => inPlay !== null);
  }

  private upcoming() {
    return [...this.world.cricketMatches.values()]
      .filter(({ event }) => event.status === 'upcoming')
      .sort((a, b) => a.event.startsAtMs - b.event.startsAtMs)
      .map(({ fixtureId, teams, event }) => ({
        matchId: fixtureId,
        teamA: teams[0].name,
        teamB: teams[1].name,
        title: event.title,
        formatLabel: 'T20',
        competition: event.metadata.competition,
        startsAt: iso(event.startsAtMs),
      }));
  }

  private overGame() {
    const questions = OVER_QUESTIONS.map(([slug, title, chance]) => {
      // The chance times the ten rupees a share pays: 0.62 becomes 6.2. Number drops a trailing
      // zero, so 0.5 gives 5.
      return { slug, title, fairYes: Number((chance * 10).toFixed(1)) };
    });
    return { game: OVER_GAME, displayName: 'Zorbat', ...OVER_TIMES, questions };
  }

  private matchList() {
    const matches = this.live().map((overs) => ({
      matchId: overs.match.fixtureId,
      match: overs.summary(),
      currentRound: overs.next && overs.overRow(overs.next),
      inPlayRound: overs.inPlay && overs.overRow(overs.inPlay),
    }));
    // Who names no match can play the first.
    const [first] = this.live();
    const shown = first
      ? this.matchDocument(first)
      : { ...this.overGame(), nextMatch: this.upcoming()[0] ?? null };
    return { ...shown, matches, upcoming: this.upcoming() };
  }

  private matchDocument(overs: MatchOvers) {
    const recent = overs.results();
    return {
      ...this.overGame(),
      match: overs.summary(),
      nextMatch: this.upcoming()[0] ?? null,
      currentRound: overs.next && overs.overRow(overs.next),
      inPlayRound: overs.inPlay && overs.overRow(overs.inPlay),
      lastRound: recent[0] ?? null,
      recent,
    };
  }
}

/**
 * With nothing matched the bet is open or rejected, and price, cost and payout are null. A partly
 * matched order counts as filled, with the matched shares only. Amounts are in hundredths of a
 * rupee: 4300 for 10 shares gives a fillPrice of 4.30.
 */
function betRow(order: Order) {
  const market = order.market as ListedMarket;
  const isOver = market.status === 'settled' || market.status === 'voided';
  // All that came back: for shares sold early, for those held to the end, or of a round that was called off.
  const payout = rupees(order.amount + (order.profit ?? 0) + (order.settlement ?? 0));
  return {
    slug: market.categorySlug,
    side: order.side,
    shares: order.matched > 0 ? order.matched : order.shares,
    status:
      order.matched === 0 ? (order.status === 'open' ? 'open' : 'rejected') : isOver ? 'settled' : 'filled',
    fillPrice: order.matched > 0 ? (order.amount / order.matched / 100).toFixed(2) : null,
    cost: order.matched > 0 ? rupees(order.amount) : null,
    payout: order.matched > 0 && isOver ? payout : null,
  };
}
