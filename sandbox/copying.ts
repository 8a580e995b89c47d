import type { Account } from './accounts';
import { reference, remaining, type Order } from './book';
import { copiersOf, copyLeaderOf, type Subscription, subscriptionsOf } from './people';
import { Refusal } from './refusal';
import { count, feeOn } from './settlement';
import type { ListedMarket, Story, UserEvent, World } from './world';

const LEAST_NOTIONAL = 100;
const SETTLED = ['SETTLEMENT_CREDIT', 'POSITION_CLOSED', 'CASINO_BET_SETTLED'];

interface Copy {
  of: Order;
  leader: Account;
  commissionBps: number;
}

/**
 * Places a part of a leader's buys for those who copy them, and takes the leader's share of what they win. Copies are
 * not copied again, or two users who copy each other would never end.
 */
export class Copying implements Story {
  private readonly copies = new Map<Order, Copy>();
  /** Nothing is placed in the middle of another order; it is done right after, at the latest with the next tick. */
  private waiting: (() => void)[] = [];

  constructor(private readonly world: World) {
    world.tell(this);
    world.onUserEvent((event) => this.listen(event));
  }

  step() {
    const due = this.waiting;
    this.waiting = [];
    for (const act of due) act();
  }

  private soon(act: () => void) {
    if (this.waiting.length === 0) setImmediate(() => this.step());
    this.waiting.push(act);
  }

  private listen({ account, eventType, market, payload }: UserEvent) {
    const order = this.world.exchange.orders.get(String(payload.orderId));
    if (eventType === 'ORDER_PLACED' && order?.intent === 'buy') {
      const copiers = [...copiersOf(this.world, account)];
      if (copiers.length === 0) return;
      this.soon(() => {
        // Known by now: an order is told of before `copy` can note that it is one.
        if (this.copies.has(order)) return;
        for (const [copier] of copiers) {
          const terms = subscriptionsOf(copier).get(account); // somebody may have stopped meanwhile
          if (terms) this.copy(order, copier, terms);
        }
      });
    } else if ((eventType === 'ORDER_CANCELLED' || eventType === 'ORDER_EXPIRED') && order) {
      this.soon(() => this.cancelCopies(order));
    } else if (SETTLED.includes(eventType) && market) {
      this.payLeaders(account, market as ListedMarket);
    }
  }

  private copy(
    order: Order,
    copier: Account,
    { mirrorBps, maxNotionalMinor, eventTypes, enabled }: Subscription,
  ) {
    const { account: leader, market, side, price, shares: wanted, expiresAtMs } = order;
    const { eventType } = (market as ListedMarket).event;
    if (!enabled || (eventTypes.length > 0 && !eventTypes.includes(eventType))) return;
    const notional = Math.min(Math.floor((price * wanted * mirrorBps) / 10_000), maxNotionalMinor);
    const shares = Math.floor(notional / price);
    if (notional < LEAST_NOTIONAL || shares === 0) return;
    const { commissionBps } = copyLeaderOf(leader);
    try {
      const request = { account: copier, market, side, price, shares, expiresAtMs };
      const copied = this.world.exchange.place({ ...request, intent: 'buy' });
      this.copies.set(copied, { of: order, leader, commissionBps });
    } catch (error) {
      // Short of funds, or at a limit: this one is skipped.
      if (!(error instanceof Refusal)) throw error;
    }
  }

  private cancelCopies(order: Order) {
    for (const [copy, { of }] of this.copies)
      if (of === order && remaining(copy) > 0) this.world.exchange.cancel(copy, 'leader_cancelled');
  }

  /** Out of the copier's profit, after the house has had its fee. */
  private payLeaders(account: Account, market: ListedMarket) {
    const { accounts } = this.world;
    for (const [order, { leader, commissionBps }] of this.copies) {
      if (order.account !== account || order.market !== market) continue;
      this.copies.delete(order);
      const profit = order.settlement ?? 0;
      const share = Math.floor(((profit - feeOn(account, market, profit)) * commissionBps) / 10_000);
      if (share <= 0) continue;
      const about = { source: 'market', ref: reference(market) } as const;
      const reason = `Your share for copying ${leader.username ?? leader.userNo}`;
      const paid = {
        category: 'wallet_adjustment',
        txType: 'COPY_FEE',
        label: 'Paid to a trader',
        meta: { reason },
      };
      accounts.debit(account, share, { ...paid, ...about, profit: -share });
      count(account, -share);
      const earned = { category: 'copy', txType: 'COPY_COMMISSION', label: 'Copy commission' };
      accounts.credit(leader, share, { ...earned, ...about }, 'bonus');
      copyLeaderOf(leader).earned += share;
      const payload = { amountMinor: share, rewardFor: 'a copied trade' };
      this.world.tellUser({ account: leader, eventType: 'BONUS_CREDIT', market, payload });
    }
  }
}
