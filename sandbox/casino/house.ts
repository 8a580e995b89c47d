import type { Account } from '../accounts';
import { FACE, remaining, type Order, type Side } from '../book';
import type { ListedMarket, World } from '../world';

/** Enough for the largest stake at the smallest price. */
const SHARES = 50_000;
export const LEAST_STAKE_INR = 5;
export const MOST_STAKE_INR = 2000;

/** What the house asks for a share: a little more than it is worth. */
const askFor = (worth: number) => Math.min(FACE - 1, Math.round(worth * 1.04 + 8));

/** Takes every bet of the tables: one large bid on each side of each question, filled up after every round of bets. */
export class House {
  private readonly account: Account;
  private readonly bids = new Map<ListedMarket, Order[]>();

  constructor(private readonly world: World) {
    this.account = world.accounts.open({ crowd: true });
    const line = { category: 'deposit', txType: 'DEPOSIT', label: 'House' };
    world.accounts.credit(this.account, 1_000_000_000_000, line);
  }

  /** Bids for what the other side does not pay: whoever buys YES at 4.30 meets a bid for NO at 5.70. */
  quote(market: ListedMarket) {
    const worth = Math.round(market.chance * FACE);
    const bid = (side: Side, otherWorth: number) =>
      this.world.exchange.place({
        account: this.account,
        market,
        side,
        intent: 'buy',
        price: FACE - askFor(otherWorth),
        shares: SHARES,
      });
    this.bids.set(market, [bid('yes', FACE - worth), bid('no', worth)]);
  }

  refill() {
    for (const [market, bids] of this.bids) {
      if (market.status !== 'open') {
        this.bids.delete(market);
      } else if (bids.some((order) => remaining(order) < SHARES / 2)) {
        for (const order of bids) this.world.exchange.cancel(order, 'house_cleanup');
        this.quote(market);
      }
    }
  }
}

/** What every market of a table has in common. Its bets pay exactly what the table shows: ten rupees a share. */
export const TABLE_MARKET = {
  feeBps: 0,
  bonusAllowed: false,
  automationsEnabled: false,
  pace: 0,
  limits: { orderShares: 1_000_000, orderAmount: 1_000_000, positionShares: 1_000_000, automations: 0 },
} satisfies Partial<ListedMarket>;
