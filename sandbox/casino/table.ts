import { createHash } from 'node:crypto';
import { createRandom, hash } from '../random';
import type { Switches } from '../switches';
import { iso } from '../wire/markets';
import type { ListedEvent, Story, World } from '../world';
import { GAMES, winnerOf, type Game } from './games';
import { TABLE_MARKET, type House } from './house';

/** From the end of betting until the bets are paid. */
const SETTLE_MS = 1000;
const LATE_SETTLE_MS = 5000;
const RECENT = 20;

const sha = (text: string) => createHash('sha256').update(text).digest('hex');

/**
 * One game's table. Its rounds follow the clock, each is drawn from a seed of its own that is published afterwards, and
 * a question of a round is a market of the exchange. Switches: "casinoEarlyMarkets" lists them before their round
 * opens, "casinoLateResults" pays five seconds late, "casinoNoResults" leaves rounds without a result, "casinoPaused"
 * lets none follow the round on the table.
 */
export class Table implements Story {
  readonly roundMs: number;
  private readonly offsetMs: number;
  /** What the table tells is as old as the last step, when its bets were paid as well. */
  private seenAtMs = 0;
  private settleMs = SETTLE_MS;
  private event: ListedEvent | null = null;
  private eventNo = 0;
  private isPaused = false;
  private readonly withoutResult = new Set<number>();

  constructor(
    readonly game: Game,
    private readonly world: World,
    private readonly house: House,
    private readonly switches: Switches,
  ) {
    // Tables do not all close at the same moment.
    this.offsetMs = GAMES.indexOf(game) * 7000;
    this.roundMs = (game.bettingSec + game.intervalSec) * 1000;
    this.step(world.now());
  }

  step(now: number) {
    this.seenAtMs = now;
    const running = Math.floor((now - this.offsetMs) / this.roundMs);
    const isClosed = now >= this.closesAt(running);
    const isEarly = this.switches.flags.get('casinoEarlyMarkets') === true;
    this.isPaused = this.eventNo > 0 && this.switches.flags.get('casinoPaused') === true;
    if (this.isPaused) return;
    const wanted = isClosed && isEarly ? running + 1 : running;
    if (wanted !== this.eventNo && (!isClosed || isEarly)) this.open(wanted);
  }

  /** The round that takes bets, or the next one to do so. */
  get current() {
    if (this.isPaused) return this.eventNo;
    const running = Math.floor((this.seenAtMs - this.offsetMs) / this.roundMs);
    return this.seenAtMs < this.closesAt(running) ? running : running + 1;
  }

  /** The newest round that has been paid. */
  get last() {
    const isPaid = (roundNo: number) => this.seenAtMs >= this.closesAt(roundNo) + this.settleMs;
    return [this.current, this.current - 1].find(isPaid) ?? this.current - 2;
  }

  /** Those that take bets now. */
  get markets() {
    return this.eventNo === this.current ? (this.event?.markets ?? []) : [];
  }

  opensAt = (roundNo: number) => roundNo * this.roundMs + this.offsetMs;
  closesAt = (roundNo: number) => this.opensAt(roundNo) + this.game.bettingSec * 1000;

  round(roundNo: number) {
    return {
      roundNo: String(roundNo),
      opensAt: iso(this.opensAt(roundNo)),
      closesAt: iso(this.closesAt(roundNo)),
      seedHash: sha(this.seedOf(roundNo)),
      ...this.game.roundDetails?.(roundNo),
    };
  }

  /** A round with its outcome, from so many rounds ago on. */
  result(roundNo: number) {
    if (this.withoutResult.has(roundNo)) return null;
    return { ...this.round(roundNo), serverSeed: this.seedOf(roundNo), ...this.outcome(roundNo) };
  }

  settledAt = (roundNo: number) => iso(this.closesAt(roundNo) + SETTLE_MS);

  /** The document that the game's screen lives on. */
  document() {
    const { game, displayName, bettingSec, intervalSec, details } = this.game;
    const recent = Array.from({ length: RECENT }, (_, i) => this.result(this.last - i)).filter(Boolean);
    return {
      game,
      displayName,
      roundSeconds: this.roundMs / 1000,
      bettingSeconds: bettingSec,
      intervalSeconds: intervalSec,
      questions: this.game.questions(this.current).map(({ slug, title, chance, details: more }) => {
        return { slug, title, fairYes: Number((chance * 10).toFixed(2)), ...more };
      }),
      ...details,
      currentRound: this.round(this.current),
      lastRound: recent[0] ?? null,
      recent,
    };
  }

  private seedOf = (roundNo: number) => sha(`${this.world.random.fork(this.game.game).next()} ${roundNo}`);
  private outcome = (roundNo: number) =>
    this.game.draw(createRandom(hash(this.seedOf(roundNo))), roundNo) as Record<string, unknown>;

  private open(roundNo: number) {
    const { game, displayName } = this.game;
    const { flags } = this.switches;
    const closesAtMs = this.closesAt(roundNo);
    this.settleMs = flags.get('casinoLateResults') === true ? LATE_SETTLE_MS : SETTLE_MS;
    if (flags.get('casinoNoResults') === true) this.withoutResult.add(roundNo);
    this.eventNo = roundNo;
    this.event = this.world.addEvent({
      title: `${displayName}, round ${roundNo}`,
      eventType: 'casino',
      isListed: false,
      startsAtMs: this.opensAt(roundNo),
      endsAtMs: closesAtMs,
      bannerUrl: `/pictures/topic/${game}.svg`,
      metadata: { game, roundNo: String(roundNo) },
    });
    for (const question of this.game.questions(roundNo)) {
      const result = () =>
        this.withoutResult.has(roundNo) ? null : winnerOf(this.game, question, this.outcome(roundNo));
      const market = this.world.addMarket(this.event, {
        ...TABLE_MARKET,
        title: question.title,
        description: 'Settles on the result of the round. A winning share pays ₹10.',
        categorySlug: question.slug,
        chance: question.chance,
        opensAtMs: this.opensAt(roundNo),
        closesAtMs,
        settlesAtMs: closesAtMs + this.settleMs,
        result,
        ...(question.labels && { labels: question.labels }),
      });
      if (market) this.house.quote(market);
    }
  }
}
