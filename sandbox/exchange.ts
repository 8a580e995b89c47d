/*
 * Matches orders for YES and NO shares and moves the money and shares they involve. place checks a
 * request, reserves money or shares, and lets match trade it against the other side; what is left
 * waits in the book or is ended. Each trade books maker and taker through buyShares or sellShares,
 * and cancel, tick and close release reservations through end. settle and void close the market
 * first, so nothing is waiting or reserved when they pay out or undo. Expiry and triggered
 * automations depend on someone calling tick.
 */
import { noMoney, put, sum, take, type Accounts, type LineDetails } from './accounts';
import { addLegs, armLegs, watchPrice, type Automation } from './automations';
import {
  FACE,
  freeShares,
  lotShares,
  newHolding,
  offerShares,
  priceOf,
  queue,
  reference,
  remaining,
  rupees,
  type Holding,
  type Market,
  type MarketStatus,
  type Order,
  type Trade,
  type Winner,
} from './book';
import { checkOrder, type PlaceRequest } from './checks';
import { Refusal } from './refusal';
import { count, expireBonus, feeOn, payWinners, undoTrades, type Listeners } from './settlement';

/**
 * Amounts are whole paise. The methods do not await, so two orders cannot interleave, but
 * listeners are told in the middle of the work, for instance after the maker is booked and before
 * the taker is.
 */
export class Exchange {
  /** Every order of a user, and those of the crowd that still wait. */
  readonly orders = new Map<string, Order>();
  /**
   * May still contain orders that were filled or cancelled in the meantime; tick drops them.
   */
  private readonly expiring = new Set<Order>();
  private orderCount = 0;
  private tradeCount = 0;

  constructor(
    private readonly accounts: Accounts,
    private readonly now: () => number,
    private readonly tell: Listeners,
  ) {}

  /** Takes an order, fills what it can and lets the rest wait. Nothing changes when it is refused. */
  place(request: PlaceRequest): Order {
    const { account, market, side, intent, price, shares, automations } = request;
    // A new holding is attached to the account only after the check, so a refusal does not leave
    // an empty one behind.
    const holding = account.holdings.get(market.marketNo) ?? newHolding(market);
    // Has to stay ahead of the counter, the maps and the wallet, because nothing below is rolled
    // back.
    checkOrder(request, holding);

    this.orderCount += 1;
    // One book serves both sides, in YES prices. Buying NO at 420 is the same as offering YES at
    // 580, so it becomes an ask; selling NO at 300 becomes a bid at 700.
    const order: Order = {
      orderId: `o-${this.orderCount}`,
      account,
      market,
      side,
      intent,
      price,
      yesPrice: side === 'yes' ? price : FACE - price,
      isBid: (side === 'yes') === (intent === 'buy'),
      shares,
      matched: 0,
      status: 'open',
      cancelReason: null,
      locked: noMoney(),
      offered: [],
      closeOrderId: request.closeOrderId ?? null,
      amount: 0,
      returned: 0,
      profit: null,
      heldProfit: 0,
      fee: 0,
      settlement: null,
      expiresAtMs: request.expiresAtMs ?? null,
      createdAtMs: this.now(),
      fills: [],
    };
    this.orders.set(order.orderId, order);
    account.holdings.set(market.marketNo, holding);
    market.holders.add(account);
    if (!account.crowd) account.orders.push(order);
    if (order.expiresAtMs !== null) this.expiring.add(order);
    // A buy reserves its worst case, the limit price for all its shares. Ten at 600 lock 6000, and
    // if they trade at 580, buyShares gives 200 back.
    if (intent === 'buy') {
      // Bonus money goes first: it cannot be withdrawn, so the user loses least by it.
      order.locked = take(account.available, price * shares, market.bonusAllowed ? 'bonus' : 'deposited');
      this.write(order, -price * shares, {
        category: 'order_lock',
        txType: 'ORDER_LOCK',
        label: 'Order placed',
      });
      this.tellOwner(order, 'FUNDS_LOCKED', { amountMinor: price * shares });
      // Comes before matching, since the order may fill at once and complete then arms its legs.
      if (automations) addLegs(account, market, side, automations, order);
    } else {
      // A sell reserves shares instead of money. The parts in order.offered are what sellShares
      // uses up and what end gives back.
      offerShares(order, holding);
    }
    this.tellOwner(order, 'ORDER_PLACED', { shares, limitPrice: rupees(price) });

    const blocked = this.match(order);
    // Calls end and not cancel, because the order is not in the book yet: indexOf would give -1,
    // and splice would remove the last waiting order.
    if (blocked) this.end(order, 'cancelled', 'stp_cancelled');
    else if (remaining(order) > 0) queue(order);
    this.tell.market(market);
    return order;
  }

  /** Takes an order out of the book and gives back what it reserved. */
  cancel(order: Order, reason = 'user_cancelled'): boolean {
    // Makes a second cancel harmless, and keeps finished orders, which are no longer in the book,
    // away from the splice below.
    if (order.status !== 'open') return false;
    const waiting = order.isBid ? order.market.bids : order.market.asks;
    waiting.splice(waiting.indexOf(order), 1);
    this.end(order, reason === 'expired_gtc' ? 'expired' : 'cancelled', reason);
    this.tell.market(order.market);
    return true;
  }

  /** What time brings about: orders that expire, and the sells of automations whose price was reached. */
  tick(markets: Iterable<Market>) {
    for (const order of this.expiring) {
      // Finished orders pass this test as well; cancel ignores them, and they leave the set.
      // Deleting from a Set while looping over it is allowed.
      if (order.status === 'open' && !this.isDue(order)) continue;
      this.cancel(order, 'expired_gtc');
      this.expiring.delete(order);
    }
    for (const market of markets) {
      for (const automation of market.automations) {
        // The sale may move the price and trigger others. Those further down the list still fire
        // in this pass, those already passed wait for the next tick.
        if (automation.status === 'triggering') this.fire(automation, market);
      }
    }
  }

  suspend(market: Market) {
    // Unlike close, this leaves waiting orders and their reservations as they are.
    if (market.status === 'open') this.setStatus(market, 'suspended');
  }

  /** After a pause, or after a close that came too early. */
  reopen(market: Market) {
    // Orders and automations that a close has ended do not come back.
    if (market.status === 'suspended' || market.status === 'closed') this.setStatus(market, 'open');
  }

  /** Ends trading. What still waits in the book goes back to its owners. */
  close(market: Market) {
    if (market.status !== 'open' && market.status !== 'suspended') return;
    this.setStatus(market, 'closed');
    // Loops over a copy, because cancel takes each order out of these same arrays and the loop
    // would otherwise skip some.
    for (const order of [...market.bids, ...market.asks]) this.cancel(order, 'market_closed');
    // Follows the cancellations on purpose, as ending an order calls armLegs and could arm an
    // automation after this loop had passed it.
    for (const automation of market.automations) {
      if (['pending_fill', 'armed', 'triggering'].includes(automation.status)) automation.status = 'expired';
    }
  }

  /** Pays the winning side. */
  settle(market: Market, winner: Winner) {
    if (market.status === 'settled' || market.status === 'voided') return;
    // Does nothing if the market is closed already. The final status is set last, after the money
    // has been paid.
    this.close(market);
    payWinners(market, winner, this.accounts, this.tell);
    this.setStatus(market, 'settled');
  }

  /** Undoes the market, for a match that was never finished; or only the purchases of shares that are still held. */
  void(market: Market, reason: string, salesStand = false) {
    if (market.status === 'settled' || market.status === 'voided') return;
    this.close(market);
    // Must come before undoTrades, which receives salesStand only through the market.
    Object.assign(market, { voidReason: reason, salesStand });
    undoTrades(market, this.accounts, this.tell);
    this.setStatus(market, 'voided');
  }

  /**
   * An order is due at the very millisecond of its expiry, and one without an expiry is never due.
   */
  private isDue = ({ expiresAtMs }: Order) => expiresAtMs !== null && expiresAtMs <= this.now();

  private setStatus(market: Market, status: MarketStatus) {
    market.status = status;
    this.tell.market(market);
  }

  /** Trades with what waits on the other side. True when an order of the same user stands in the way. */
  private match(order: Order): boolean {
    const { market, isBid } = order;
    const waiting = isBid ? market.asks : market.bids;
    while (remaining(order) > 0 && waiting.length > 0) {
      const best = waiting[0]!;
      // The best offer stands first, so if this one does not fit the limit, none behind it will.
      if (isBid ? best.yesPrice > order.yesPrice : best.yesPrice < order.yesPrice) return false;
      // Catches orders that tick has not reached yet. cancel removes the order from this same
      // array, so the loop goes on with the next one. Standing before the owner check, it also
      // keeps a user's own expired order from blocking.
      if (this.isDue(best)) {
        this.cancel(best, 'expired_gtc');
        continue;
      }
      if (best.account === order.account) return true;
      this.trade(order, best, Math.min(remaining(order), remaining(best)));
      // complete leaves the book alone, so a filled maker is taken out here; a partly filled one
      // keeps its place at the front.
      if (remaining(best) === 0) waiting.shift();
    }
    return false;
  }

  /** Trades at the price of the order that waited, so the one that came never pays more than it offered. */
  private trade(taker: Order, maker: Order, shares: number) {
    const { market } = taker;
    const { yesPrice } = maker;
    // With different intents shares change hands and the pot ends as it was. Two buys pay FACE per
    // share between them, say 580 and 420, and create a pair; two sells take the same amount out
    // and destroy one.
    const kind = taker.intent !== maker.intent ? 'p2p' : taker.intent === 'buy' ? 'create' : 'destroy';
    this.tradeCount += 1;
    const tradeId = `t-${this.tradeCount}`;
    const trade: Trade = { tradeId, atMs: this.now(), yesPrice, shares, kind, takerSide: taker.side };
    // A history that is told afterwards has trades from before the newest one.
    const place = market.trades.findLastIndex(({ atMs }) => atMs <= trade.atMs) + 1;
    // With trades at 10, 20 and 30, one at 25 goes to index 2 of 3: it joins the history but does
    // not become the last price.
    const isNewest = place === market.trades.length;
    market.trades.splice(place, 0, trade);
    market.tradeCount += 1;
    market.tradeVolume += priceOf(taker.side, yesPrice) * shares;
    if (isNewest) Object.assign(market, { lastYes: yesPrice, lastTradeAtMs: trade.atMs });

    // Both holdings exist, since place attached one for each order. matched is raised first
    // because the checks for completion and for the first fill rely on it.
    for (const order of [maker, taker]) {
      const price = priceOf(order.side, yesPrice);
      const holding = order.account.holdings.get(market.marketNo)!;
      order.matched += shares;
      order.amount += price * shares;
      holding.lastTradeAtMs = trade.atMs;
      if (!order.account.crowd) order.fills.push({ tradeId, atMs: trade.atMs, price, shares });
      // The difference afterwards is what this fill gave back; it stays zero for a sell.
      const before = order.returned;
      if (order.intent === 'buy') this.buyShares(order, holding, price, shares);
      else this.sellShares(order, holding, price, shares);
      if (remaining(order) === 0) this.complete(order);
      this.tellMatched(order, order === taker ? maker : taker, price, shares);
      const amountMinor = order.returned - before;
      if (amountMinor > 0) this.tellOwner(order, 'FUNDS_UNLOCKED', { amountMinor });
    }
    // Runs once both sides are booked, so automations are judged on finished holdings.
    watchPrice(market);
  }

  private buyShares(order: Order, holding: Holding, price: number, shares: number) {
    const { account, market } = order;
    // Bonus pays first and deposited money returns first. With 4000 bonus and 2000 deposited
    // locked, a fill of 5800 uses the whole bonus and the 200 returned are deposited money. What
    // stays locked is again the limit price times the remaining shares.
    const paid = take(order.locked, price * shares, 'bonus');
    const unneeded = (order.price - price) * shares;
    put(account.available, take(order.locked, unneeded, 'deposited'));
    order.returned += unneeded;
    market.pot += price * shares;

    // The crowd's shares are all alike; a user's are told apart by the buy that brought them.
    const lotId = account.crowd ? `crowd-${order.side}` : `lot-${order.orderId}`;
    // Later fills of the same order add to its lot, so the cost becomes a mixture: 5 shares at 550
    // and 5 at 600 make 10 for 5750.
    let lot = holding.lots.find((known) => known.lotId === lotId);
    if (!lot) {
      lot = {
        lotId,
        buy: account.crowd ? null : order,
        side: order.side,
        free: 0,
        offered: 0,
        cost: 0,
        bonus: 0,
      };
      holding.lots.push(lot);
    }
    lot.free += shares;
    lot.cost += price * shares;
    lot.bonus += paid.bonus;
    holding.bought += price * shares;
    holding.sides.add(order.side);

    const meta = { matchedShares: shares, matchedPrice: rupees(price), side: order.side };
    this.write(order, -price * shares, { category: 'trade', txType: 'TRADE_BUY', label: 'Bought', meta });
    if (unneeded > 0) {
      this.write(order, unneeded, {
        category: 'order_refund',
        txType: 'ORDER_REFUND',
        label: 'Order refund',
        meta,
      });
    }
  }

  /** What the shares had cost comes back at once; a profit on them is held until the market settles. */
  private sellShares(order: Order, holding: Holding, price: number, shares: number) {
    const { account, market } = order;
    let cost = 0;
    let bonus = 0;
    let wanted = shares;
    for (const part of order.offered) {
      const taken = Math.min(part.shares, wanted);
      // Parts used up by an earlier fill stay in the list with no shares. Their lot may be empty
      // by now, and portion would divide zero by zero.
      if (taken === 0) continue;
      const { lot } = part;
      // Both portions must be taken before offered goes down, while lotShares still counts the
      // shares being sold. Selling 4 of 10 that cost 5750 takes 2300.
      const lotCost = portion(lot.cost, taken, lotShares(lot));
      const lotBonus = portion(lot.bonus, taken, lotShares(lot));
      lot.cost -= lotCost;
      lot.bonus -= lotBonus;
      lot.offered -= taken;
      part.shares -= taken;
      wanted -= taken;
      cost += lotCost;
      bonus += lotBonus;
      if (lot.buy) lot.buy.profit = (lot.buy.profit ?? 0) + price * taken - lotCost;
    }
    holding.lots = holding.lots.filter((lot) => lotShares(lot) > 0);

    // Shares that cost 6000 and sell for 8000 give 6000 now and hold 2000; sold for 3000 they give
    // 3000 and hold nothing.
    const profit = price * shares - cost;
    const held = Math.max(0, profit);
    const principal = price * shares - held;
    // No more bonus can expire than the sale pays out now: of 4000 bonus only 3000 expire when the
    // principal is 3000.
    const expired = Math.min(bonus, principal);
    account.available.deposited += principal;
    // The full price leaves the pot, and the held part moves to heldProfit. A loss counts against
    // winnings only up to the user's own money: with 4000 bonus in a cost of 6000, a loss of 3000
    // counts as 2000.
    market.pot -= price * shares;
    // What a loss takes from the bonus was never won.
    if (profit < 0) holding.lostWinnings -= count(account, Math.max(profit, bonus - cost));

    // Only noted here, not deducted: a held profit of 2000 at 500 basis points owes 100, due when
    // the market settles.
    const fee = feeOn(account, market, held);
    holding.heldProfit += held;
    holding.heldFee += fee;
    // Adds zero for a profit and the size of the loss otherwise.
    holding.losses += held - profit;
    holding.gross += profit;
    holding.soldShares += shares;
    holding.soldBonus += bonus;
    holding.expiredBonus += expired;
    order.profit = (order.profit ?? 0) + profit;
    order.heldProfit += held;
    order.fee += fee;

    const meta = { matchedShares: shares, matchedPrice: rupees(price), side: 'sell', outcomeKey: order.side };
    this.write(order, principal, {
      category: 'trade',
      txType: 'TRADE_SELL',
      label: 'Sold',
      profit: Math.min(0, profit),
      meta,
    });
    // The principal was credited in full as deposited money, so the expired part is taken out
    // again, after the sale in the ledger.
    expireBonus(account, market, expired, this.accounts);
  }

  private complete(order: Order) {
    order.status = 'filled';
    if (order.account.crowd) this.orders.delete(order.orderId);
    else armLegs(order);
  }

  /**
   * The order must be out of the book, or never have been in it, before this is called.
   */
  private end(order: Order, status: 'cancelled' | 'expired', reason: string) {
    const { account, market } = order;
    order.status = status;
    order.cancelReason = reason;
    const back = sum(order.locked);
    put(account.available, order.locked);
    order.locked = noMoney();
    order.returned += back;
    // Parts already sold have zero shares left, so only the unsold ones become free again.
    for (const { lot, shares } of order.offered) {
      lot.offered -= shares;
      lot.free += shares;
    }
    order.offered = [];
    if (account.crowd) {
      this.orders.delete(order.orderId);
      return;
    }
    // A buy that ends half filled has brought shares too, so its legs get their chance here as
    // well as in complete.
    armLegs(order);
    // Zero for a sell, which had no money locked, so it gets neither a ledger line nor the unlock
    // message.
    if (back > 0) {
      this.write(order, back, {
        category: 'order_unlock',
        txType: 'ORDER_CANCEL',
        label: 'Order cancelled',
        meta: { reason },
      });
    }
    this.tell.user(account, status === 'expired' ? 'ORDER_EXPIRED' : 'ORDER_CANCELLED', market, {
      orderId: order.orderId,
      marketNo: market.marketNo,
      reason,
    });
    if (back > 0) this.tellOwner(order, 'FUNDS_UNLOCKED', { amountMinor: back });
  }

  private fire(automation: Automation, market: Market) {
    const { account, side, kind, price } = automation;
    // Its shares are its own to sell now, and its twin has nothing left to guard.
    automation.status = 'triggered';
    for (const twin of market.automations) {
      if (twin.account === account && twin.side === side && twin.status === 'armed')
        twin.status = 'cancelled';
    }
    const payload = { kind, marketNo: market.marketNo, automationNo: automation.automationNo };
    try {
      // The user may have sold some of the shares since the automation was set, so the sale is
      // capped at what is free.
      const shares = Math.min(automation.shares, freeShares(account, market, side));
      // The trigger price is also the limit: a stop loss at 450 does not sell below 450, and what
      // finds no buyer waits in the book.
      const order = this.place({ account, market, side, intent: 'sell', price, shares });
      automation.sellOrderId = order.orderId;
      this.tell.user(account, 'AUTOMATION_TRIGGERED', market, { ...payload, orderId: order.orderId });
    } catch (error) {
      // A refusal ends the automation, as tick fires only those still triggering; other errors are
      // passed on.
      if (!(error instanceof Refusal)) throw error;
      automation.status = 'failed';
      this.tell.user(account, 'AUTOMATION_FAILED', market, payload);
    }
  }

  /**
   * The crowd has no history. For users the order number goes into both meta and ref.
   */
  private write(order: Order, amount: number, { meta, ...line }: LineDetails) {
    const { account, market, orderId } = order;
    if (account.crowd) return;
    const ref = { ...reference(market), orderId };
    this.accounts.write(account, amount, { source: 'market', ...line, meta: { ...meta, orderId }, ref });
  }

  private tellOwner(order: Order, eventType: string, payload: Record<string, unknown>) {
    const { account, market, orderId } = order;
    if (account.crowd) return;
    this.tell.user(account, eventType, market, { orderId, marketNo: market.marketNo, ...payload });
  }

  private tellMatched(order: Order, other: Order, price: number, shares: number) {
    const { account, market, intent } = order;
    if (account.crowd) return;
    const amount = price * shares;
    const [mine, theirs] = intent === 'buy' ? ['buy', 'sell'] : ['sell', 'buy'];
    // The other order is named only when one buys and the other sells; with two buys the key would
    // call a buyer the seller.
    const counterpart =
      other.intent === intent
        ? {}
        : { [`${theirs}OrderId`]: other.orderId, [`${theirs}UserId`]: other.account.id };
    this.tell.user(account, 'ORDER_MATCHED', market, {
      marketNo: market.marketNo,
      [`${mine}OrderId`]: order.orderId,
      [`${mine}UserId`]: account.id,
      [`${mine}AmountMinor`]: amount,
      ...counterpart,
      matchedShares: shares,
      matchedPrice: rupees(price),
      fillPrice: rupees(price),
      cost: rupees(amount),
      partial: remaining(order) > 0,
      first: order.matched === shares,
    });
    this.tellOwner(order, intent === 'buy' ? 'FUNDS_SPENT' : 'FUNDS_RECEIVED', { amountMinor: amount });
  }
}

/** A part of an amount in whole paise; the last part takes what rounding left over. */
const portion = (amount: number, part: number, whole: number) => Math.floor((amount * part) / whole);
