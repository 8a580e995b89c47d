import { Accounts, type Account, type LineDetails } from './accounts';
import { Crowd } from './crowd';
import { priceOf, total, type Market, type Side, type Trade, type Winner } from './book';
import { Exchange } from './exchange';
import { createRandom, type Random } from './random';
import { notFound } from './refusal';
import type { Bitcoin } from './stories/bitcoin';
import type { CricketMatch } from './stories/cricket/match';
import type { CricketSeason } from './stories/cricket/season';
import type { FootballMatch } from './stories/football/match';
import { openSeason } from './stories/season';
import type { TennisMatch } from './stories/tennis/match';

export interface ListedMarket extends Market {
  event: ListedEvent;
  opensAtMs: number;
  closesAtMs: number;
  /** When the result is asked for. */
  settlesAtMs: number;
  updatedAtMs: number;
  description: string;
  source: string;
  /** Null for an outcome that nobody has named. */
  labels: Record<Side, string | null>;
  images: Record<Side, string | null>;
  imageUrl: string | null;
  categorySlug: string | null;
  groupKey: string | null;
  groupTitle: string | null;
  tagSlugs: string[];
  pinPriority: number | null;
  /** Answers to the filters of search, such as the over or the line. */
  facets: Record<string, string>;
  /** What people think of YES, from 0 to 1. The crowd trades around it. */
  chance: number;
  /** Orders that the crowd sends in a minute, beside keeping the book filled. */
  pace: number;
  /** Who is right; null voids the market. */
  result: () => Winner | null;
  /** Prices of YES so far, oldest first. */
  history: { atMs: number; yes: number }[];
}

export interface ListedEvent {
  eventNo: string;
  title: string;
  eventType: string;
  status: 'upcoming' | 'live' | 'settled';
  /** It is over without having taken place. */
  isCancelled: boolean;
  startsAtMs: number;
  endsAtMs: number;
  createdAtMs: number;
  settledAtMs: number | null;
  /** Topics, the most important first. */
  tags: string[];
  hotTagSlugs: string[];
  homeCardStyle: 'auto' | 'event' | 'gauge';
  featured: boolean;
  /** A round of a table is found at its table alone: no list has it, and the crowd stays away. */
  isListed: boolean;
  pinPriority: number | null;
  bannerUrl: string;
  externalFixtureId: string | null;
  metadata: Record<string, unknown>;
  /** Sport documents that move with the match, such as `cricketScore`. */
  documents: () => Record<string, unknown>;
  /** The number that the event is about, where it counts something, up to now. */
  measure: (() => number[]) | null;
  markets: ListedMarket[];
}

/** Long texts and 25 trades; a dozen orders of the regular user. */
export type Example = 'longTexts' | 'manyOrders';

/** Something that goes on: a match, a price, a season of them. Called at every tick. */
export interface Story {
  step(now: number): void;
  /** Nothing more will happen: it can be forgotten. */
  isOver?(): boolean;
}

export interface UserEvent {
  account: Account;
  eventType: string;
  market: Market | null;
  payload: Record<string, unknown>;
}

export interface WorldOptions {
  seed: number;
  clock: 'real' | 'still';
  /** First moment of a still clock. */
  startAt?: number;
}

/** A Friday evening in India, in the middle of things. */
const STILL_START = Date.UTC(2028, 0, 7, 14, 40);
const WELCOME_MONEY = 100_000;
export const MOST_OPEN_MARKETS = 430;
/** Longest time that is lived through in one step when the clock is moved on. */
const STEP_MS = 2000;

/** How long an event can be looked up after its end; a round of a table is soon one of many. */
const KEPT_MS = 3 * 3_600_000;
const ROUND_KEPT_MS = 300_000;

const SETTLED = ['SETTLEMENT_CREDIT', 'POSITION_CLOSED'];

type Wanted<T, Required extends keyof T> = Partial<T> & Pick<T, Required>;

/** The stand-in's world: its clock, its people, what happens, and the markets about it. */
export class World {
  readonly random: Random;
  readonly accounts: Accounts;
  readonly exchange: Exchange;
  readonly crowd: Crowd;
  readonly events = new Map<string, ListedEvent>();
  readonly markets = new Map<string, ListedMarket>();
  /** Those with a live score stream, by the score provider's number. */
  readonly cricketMatches = new Map<string, CricketMatch>();
  readonly footballMatches = new Map<string, FootballMatch>();
  cricket!: CricketSeason;
  readonly tennisMatches = new Map<string, TennisMatch>();
  /** The price that the bitcoin markets are about. */
  bitcoin!: Bitcoin;
  /** Markets to try a screen with, by what is special about them. */
  readonly examples: Partial<Record<Example, ListedMarket>> = {};
  private stories: Story[] = [];
  private readonly userListeners: ((event: UserEvent) => void)[] = [];
  private readonly marketListeners: ((market: ListedMarket) => void)[] = [];
  private readonly still: number | null;
  private movedMs = 0;
  private lastEvent = 500;
  private lastMarket = 10_000;

  constructor({ seed, clock, startAt = STILL_START }: WorldOptions) {
    this.still = clock === 'still' ? startAt : null;
    this.random = createRandom(seed);
    this.accounts = new Accounts(this.now);
    this.exchange = new Exchange(this.accounts, this.now, {
      user: (account, eventType, market, payload) => {
        // A table's bet has an event of its own, whether it won or lost.
        const isBetOver = !(market as ListedMarket).event.isListed && SETTLED.includes(eventType);
        this.tellUser({ account, eventType: isBetOver ? 'CASINO_BET_SETTLED' : eventType, market, payload });
      },
      market: (market) => this.marketChanged(market as ListedMarket),
    });
    this.crowd = new Crowd(this, this.random.fork('crowd'));
    openSeason(this);
    this.crowd.step(0);
  }

  now = () => (this.still ?? Date.now()) + this.movedMs;

  /** Until when the money of matches is booked: it trails them, as where books and banks are two systems. */
  bookedUntil = () => (this.still === null ? this.now() - 2000 : this.now());

  /** Lives through the moment: stories go on, markets close and settle, orders expire, the crowd trades. */
  tick(withCrowd = true, passedMs = 250) {
    const now = this.now();
    for (const story of this.stories) story.step(now);
    this.stories = this.stories.filter((story) => !story.isOver?.());
    for (const event of this.events.values()) if (event.status !== 'settled') this.moveOn(event, now);
    this.forgetOldEvents(now);
    this.exchange.tick(this.openMarkets());
    if (withCrowd) this.crowd.step(passedMs);
  }

  /** Moves the clock on, in small steps so that nothing on the way is missed. */
  advance(ms: number, withCrowd = true) {
    // A journey of days takes larger steps, or it would take minutes.
    const step = Math.max(STEP_MS, Math.ceil(ms / 1500));
    for (let left = ms; left > 0; left -= step) {
      this.movedMs += Math.min(step, left);
      this.tick(withCrowd, Math.min(step, left));
    }
  }

  /** Lets something happen at another time than now, such as a history that begins in the past. */
  during<T>(awayMs: number, happen: () => T): T {
    this.movedMs += awayMs;
    const result = happen();
    this.movedMs -= awayMs;
    return result;
  }

  tell(story: Story) {
    this.stories.push(story);
  }

  *openMarkets(): Generator<ListedMarket> {
    for (const event of this.events.values()) {
      if (event.status === 'settled' || !event.isListed) continue;
      for (const market of event.markets) if (market.status === 'open') yield market;
    }
  }

  addEvent(
    details: Wanted<ListedEvent, 'title' | 'eventType' | 'startsAtMs' | 'endsAtMs' | 'bannerUrl'>,
  ): ListedEvent {
    this.lastEvent += 1;
    const now = this.now();
    const event: ListedEvent = {
      eventNo: String(this.lastEvent),
      status: details.startsAtMs > now ? 'upcoming' : 'live',
      isCancelled: false,
      createdAtMs: Math.min(now, details.startsAtMs) - 36 * 3_600_000,
      settledAtMs: null,
      tags: [details.eventType],
      hotTagSlugs: [],
      homeCardStyle: 'auto',
      featured: false,
      isListed: true,
      pinPriority: null,
      externalFixtureId: null,
      metadata: {},
      documents: () => ({}),
      measure: null,
      markets: [],
      ...details,
    };
    this.events.set(event.eventNo, event);
    return event;
  }

  /** Opens a market, or answers null when there are as many as a phone can hold. */
  addMarket(
    event: ListedEvent,
    details: Wanted<ListedMarket, 'title' | 'closesAtMs' | 'chance' | 'result' | 'description'>,
  ): ListedMarket | null {
    if (event.isListed && [...this.openMarkets()].length >= MOST_OPEN_MARKETS) return null;
    this.lastMarket += 1;
    const now = this.now();
    const random = this.random.fork(`market ${this.lastMarket}`);
    const opensAtMs = details.opensAtMs ?? now;
    const lastYes = Math.round(Math.min(0.97, Math.max(0.03, details.chance)) * 1000);
    const history = pastPrices(random, opensAtMs, now, lastYes);
    const pace = details.pace ?? 4;
    const minutes = Math.min(30, Math.max(0, now - opensAtMs) / 60_000);
    const tradeCount = details.tradeCount ?? Math.round(minutes * pace * random.between(0.5, 1));
    const trades = pastTrades(random, history, tradeCount, this.lastMarket);
    const market: ListedMarket = {
      marketNo: String(this.lastMarket),
      status: 'open',
      event,
      opensAtMs,
      settlesAtMs: details.closesAtMs + 60_000,
      updatedAtMs: now,
      source: 'Official result',
      labels: { yes: 'Yes', no: 'No' },
      images: { yes: null, no: null },
      imageUrl: null,
      categorySlug: null,
      groupKey: null,
      groupTitle: null,
      tagSlugs: [],
      pinPriority: null,
      facets: {},
      pace,
      limits: { orderShares: 2000, orderAmount: 1_000_000, positionShares: 5000, automations: 500 },
      bonusAllowed: true,
      automationsEnabled: true,
      feeBps: 500,
      bids: [],
      asks: [],
      lastYes,
      lastTradeAtMs: history.at(-1)?.atMs ?? now,
      trades,
      tradeCount,
      tradeVolume: total(
        trades.map(({ takerSide, yesPrice, shares }) => priceOf(takerSide, yesPrice) * shares),
      ),
      pot: 0,
      holders: new Set(),
      automations: [],
      winner: null,
      voidReason: null,
      history,
      ...details,
    };
    event.markets.push(market);
    this.markets.set(market.marketNo, market);
    this.marketChanged(market);
    return market;
  }

  /** A new user, with money to start with. */
  openAccount(details: Partial<Account>): Account {
    const account = this.accounts.open(details);
    const line: LineDetails = { category: 'deposit', txType: 'DEPOSIT', label: 'Welcome money' };
    this.accounts.credit(account, WELCOME_MONEY, line);
    return account;
  }

  market(marketNo: string): ListedMarket {
    const market = this.markets.get(marketNo);
    if (!market) throw notFound('Market');
    return market;
  }
  event(eventNo: string): ListedEvent {
    const event = this.events.get(eventNo);
    if (!event) throw notFound('Event');
    return event;
  }
  accountOfPhone(phone: string) {
    return this.accounts.find((account) => account.phone === phone);
  }

  onUserEvent(listener: (event: UserEvent) => void) {
    this.userListeners.push(listener);
  }
  onMarketChange(listener: (market: ListedMarket) => void) {
    this.marketListeners.push(listener);
  }
  tellUser(event: UserEvent) {
    for (const listener of this.userListeners) listener(event);
  }

  private marketChanged(market: ListedMarket) {
    market.updatedAtMs = this.now();
    const last = market.history.at(-1);
    if (last && last.yes !== market.lastYes && last.atMs < market.lastTradeAtMs) {
      market.history.push({ atMs: market.lastTradeAtMs, yes: market.lastYes });
      // Every other price is enough of what is long past.
      if (market.history.length > 1500)
        market.history = market.history.filter((_, i) => i > 1000 || i % 2 === 0);
    }
    for (const listener of this.marketListeners) listener(market);
  }

  private moveOn(event: ListedEvent, now: number) {
    if (event.status === 'upcoming' && event.startsAtMs <= now) event.status = 'live';
    for (const market of event.markets) {
      if (market.closesAtMs <= now) this.exchange.close(market);
      if (market.status !== 'closed' || market.settlesAtMs > now) continue;
      const winner = market.result();
      if (winner) this.exchange.settle(market, winner);
      else this.exchange.void(market, 'There is no official result');
    }
    if (
      event.endsAtMs > now ||
      event.markets.some((market) => market.status !== 'settled' && market.status !== 'voided')
    ) {
      return;
    }
    event.status = 'settled';
    event.settledAtMs = now;
  }

  /** Events that ended a while ago and that no user took part in. */
  private forgetOldEvents(now: number) {
    for (const event of this.events.values()) {
      const hasUsers = () => event.markets.some(({ holders }) => [...holders].some(({ crowd }) => !crowd));
      const keptMs = event.isListed ? KEPT_MS : ROUND_KEPT_MS;
      if (event.settledAtMs === null || event.settledAtMs > now - keptMs || hasUsers()) continue;
      this.events.delete(event.eventNo);
      this.cricketMatches.delete(event.externalFixtureId?.split(':')[1] ?? '');
      this.footballMatches.delete(`f${event.eventNo}`);
      this.tennisMatches.delete(event.eventNo);
      for (const { marketNo } of event.markets) this.markets.delete(marketNo);
    }
  }
}

const PAST_STEP_MS = 15_000;

/** A plausible way to today's price: a walk backwards from it, in steps that grow longer. */
function pastPrices(random: Random, fromMs: number, toMs: number, yes: number) {
  const points: { atMs: number; yes: number }[] = [];
  const spanMs = toMs - fromMs;
  const count = Math.max(1, Math.min(400, Math.floor(spanMs / PAST_STEP_MS)));
  const agoMs = (i: number) => PAST_STEP_MS * i + (spanMs - PAST_STEP_MS * count) * (i / count) ** 2;
  let price = yes;
  for (let i = 0; i < count; i += 1) {
    points.push({ atMs: Math.round(toMs - agoMs(i)), yes: Math.round(price) });
    const stepMs = agoMs(i + 1) - agoMs(i);
    price += random.normal() * 9 * Math.sqrt((stepMs * count) / spanMs) + (500 - price) * 0.01;
    price = Math.min(970, Math.max(30, price));
  }
  return points.reverse();
}

/** At the prices of that time, the last one at the present price. */
function pastTrades(random: Random, history: ListedMarket['history'], count: number, marketNumber: number) {
  return Array.from({ length: count }, (_, i): Trade => {
    const { atMs, yes } = history[Math.ceil(((i + 1) * history.length) / count) - 1]!;
    return {
      tradeId: `t-${marketNumber}-${i}`,
      atMs,
      yesPrice: yes,
      shares: random.whole(1, 20) * 5,
      kind: random.pick(['create', 'create', 'p2p', 'destroy'] as const),
      takerSide: random.pick(['yes', 'no'] as const),
    };
  });
}
