import type { Account } from './accounts';
import { FACE, freeShares, remaining, type Order, type Side } from './book';
import type { Random } from './random';
import type { ListedMarket, World } from './world';

const LEVELS = 7;
const FEWEST_LEVELS = 5;
/** Where people trade more often than this, the two sides of a book stand close together. */
const BUSY_PACE = 10;
/** Enough for any market; nobody refills it. */
const PURSE = 1_000_000_000_000;

/**
 * Simulated traders. Makers keep both sides of every book filled around what people think of the market; takers buy
 * and sell into it. All of it goes through the exchange, so a user trades with them as with anybody.
 */
export class Crowd {
  private readonly makers: Account[];
  private readonly takers: Account[];
  /** Where the makers last put the middle of a book, and how far apart they keep its sides. */
  private readonly quotes = new Map<
    ListedMarket,
    { middle: number; half: number; gap: number; orders: Order[] }
  >();

  constructor(
    private readonly world: World,
    private readonly random: Random,
  ) {
    const open = () => {
      const account = world.accounts.open({ crowd: true });
      world.accounts.credit(account, PURSE, { category: 'deposit', txType: 'DEPOSIT', label: 'Crowd' });
      return account;
    };
    this.makers = Array.from({ length: 6 }, open);
    this.takers = Array.from({ length: 14 }, open);
  }

  step(passedMs: number) {
    for (const market of this.quotes.keys()) {
      if (market.status !== 'open' && market.status !== 'suspended') this.quotes.delete(market);
    }
    for (const market of this.world.openMarkets()) {
      if (this.random.next() < (market.pace * passedMs) / 60_000) this.trade(market);
      this.fill(market);
    }
  }

  /** Somebody takes so many shares of an order that waits. It must be the best of its side. */
  take({ market, isBid, yesPrice }: Order, shares: number) {
    this.send(market as ListedMarket, this.random.pick(this.takers), !isBid, yesPrice, shares);
  }

  /** Moves the makers' orders when opinion has moved, or when somebody has taken them. */
  private fill(market: ListedMarket) {
    const middle = Math.round(Math.min(0.96, Math.max(0.04, market.chance)) * FACE);
    let quote = this.quotes.get(market);
    if (!quote) {
      const half = market.pace > BUSY_PACE ? this.random.whole(2, 4) : this.random.whole(4, 12);
      quote = { middle, half, gap: this.random.whole(4, 6), orders: [] };
      this.quotes.set(market, quote);
    }
    const { half } = quote;
    const hasMoved = Math.abs(quote.middle - middle) >= half;
    const isDeep = levels(market.bids) >= FEWEST_LEVELS && levels(market.asks) >= FEWEST_LEVELS;
    const spread = isDeep ? market.asks[0]!.yesPrice - market.bids[0]!.yesPrice : Infinity;
    if (!hasMoved && spread <= 2 * (half + quote.gap)) return;
    // Near the ends of the scale the levels move closer together, so that all of them fit.
    const gap = Math.max(
      1,
      Math.min(quote.gap, Math.floor((Math.min(middle, FACE - middle) - half - 1) / LEVELS)),
    );
    for (const order of quote.orders) this.world.exchange.cancel(order, 'house_cleanup');
    quote.middle = middle;
    quote.orders = [];
    for (let level = 0; level < LEVELS; level += 1) {
      const away = half + level * gap;
      const shares = this.random.whole(2, 12) * (10 + level * 5);
      quote.orders.push(this.send(market, this.random.pick(this.makers), true, middle - away, shares));
      quote.orders.push(this.send(market, this.random.pick(this.makers), false, middle + away, shares));
    }
  }

  private trade(market: ListedMarket) {
    // The last price is pulled towards opinion; what is left is chance.
    const isUp = this.random.next() < 0.5 + (market.chance * FACE - market.lastYes) / 200;
    const best = isUp ? market.asks[0] : market.bids[0];
    if (!best || this.takers.includes(best.account)) return;
    const shares = Math.min(remaining(best), this.random.whole(1, 20) * 5);
    this.send(market, this.random.pick(this.takers), isUp, best.yesPrice, shares);
  }

  /** Sells what the trader has before buying the other side: both move the price the same way. */
  private send(
    market: ListedMarket,
    account: Account,
    isUp: boolean,
    yesPrice: number,
    shares: number,
  ): Order {
    const owned: Side = isUp ? 'no' : 'yes';
    const canSell = freeShares(account, market, owned) >= shares;
    const side: Side = canSell ? owned : isUp ? 'yes' : 'no';
    const price = side === 'yes' ? yesPrice : FACE - yesPrice;
    return this.world.exchange.place({
      account,
      market,
      side,
      intent: canSell ? 'sell' : 'buy',
      price,
      shares,
    });
  }
}

function levels(orders: Order[]) {
  let count = 0;
  let last = -1;
  for (const { yesPrice } of orders) {
    if (yesPrice !== last) count += 1;
    if (count >= FEWEST_LEVELS) return count;
    last = yesPrice;
  }
  return count;
}
