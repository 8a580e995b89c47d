/*
 * Presents a user's trading: orders, fills, sale profits, open and closed positions, automations
 * and lots. Orders, lots and automations are linked by object identity, an order finding its lot
 * through the account's holding in that market. Amounts are summed in paise and turned into rupee
 * text at the end, and open shares are valued at the market's last price.
 */
import { sum, type Account } from '../accounts';
import type { Automation } from '../automations';
import { lotShares, priceOf, remaining, rupees, type Holding, type Order, type Side } from '../book';
import type { ListedMarket } from '../world';
import { iso, outcomeId } from './markets';

/**
 * Cancelled legs don't count, but legs with another status do, so a flag can stay true after its
 * automation has run.
 */
const hasLeg = (order: Order, kind: Automation['kind']) =>
  order.market.automations.some(
    (one) => one.buy === order && one.kind === kind && one.status !== 'cancelled',
  );

/** An order as lists show it. The money of matches after `bookedUntilMs` is not known yet. */
export function orderRow(order: Order, bookedUntilMs: number) {
  const { account, side, intent, matched } = order;
  const market = order.market as ListedMarket;
  // The lot that this buy opened. It is undefined for a sale or once the lot is gone, and the
  // fields below treat that as zero shares and no unrealized result.
  const lot = account.holdings.get(market.marketNo)?.lots.find((one) => one.buy === order);
  // Average in rupees: 1250 paise for 3 shares is 4.1666..., sent as "4.17" and "4.166667". The
  // Number step drops trailing zeros, so 4.5 goes out as "4.5". With nothing matched it is null,
  // which avoids dividing by zero.
  const exact = matched > 0 ? order.amount / matched / 100 : null;
  const isSettled = market.status === 'settled' || market.status === 'voided';
  const money = (paise: number | null) => (paise === null ? null : rupees(paise));
  // Judged by the last fill: one fill later than bookedUntilMs hides the whole amount, earlier
  // fills included. Checking matched first guards the access to that fill.
  const isBooked = matched > 0 && order.fills.at(-1)!.atMs <= bookedUntilMs;
  // Null and zero differ here. Available shares are null for a sale or an unmatched buy, but 0 for
  // a matched buy whose lot is gone. The fee is taken from profit only for sales, so the gross and
  // net figures differ there: a profit of 300 with a fee of 30 gives 3.00 and 2.70.
  return {
    orderId: order.orderId,
    marketNo: market.marketNo,
    marketTitle: market.title,
    imageUrl: market.imageUrl ?? market.event.bannerUrl,
    eventType: market.event.eventType,
    eventMetadata: market.event.metadata,
    outcomeId: outcomeId(market.marketNo, side),
    outcomeKey: side,
    outcomeLabel: market.labels[side],
    yesOutcomeLabel: market.labels.yes,
    noOutcomeLabel: market.labels.no,
    tradeType: intent === 'buy' ? (1 as const) : (2 as const),
    orderType: 'limit',
    status: statusOf(order),
    limitPrice: rupees(order.price),
    shares: order.shares,
    matchedShares: matched,
    remainingShares: order.status === 'open' ? remaining(order) : 0,
    availableShares: intent === 'buy' && matched > 0 ? (lot ? lotShares(lot) : 0) : null,
    availableSharesAfterRestingSells: intent === 'buy' && matched > 0 ? (lot?.free ?? 0) : null,
    avgMatchPrice: exact === null ? null : exact.toFixed(2),
    exactAvgMatchPrice: exact === null ? null : String(Number(exact.toFixed(6))),
    matchedAmount: isBooked ? rupees(order.amount) : null,
    lockedAmount: rupees(sum(order.locked)),
    returnedAmount: rupees(order.returned),
    cancelReason: order.cancelReason,
    expiryType: order.expiresAtMs === null ? 'gtc' : 'datetime',
    expiresAt: order.expiresAtMs === null ? null : iso(order.expiresAtMs),
    targetLotTradeId: order.closeOrderId ? `ord:${order.closeOrderId}` : null,
    hasBookProfit: hasLeg(order, 'book_profit'),
    hasStopLoss: hasLeg(order, 'stop_loss'),
    unrealizedPnl: lot && !isSettled ? rupees(valueOf(market, side) * lotShares(lot) - lot.cost) : null,
    realizedGrossPnl: intent === 'sell' ? money(order.profit) : null,
    realizedPnl: money(order.profit === null ? null : order.profit - (intent === 'sell' ? order.fee : 0)),
    settlementPnl: order.settlement === null ? null : rupees(order.settlement - order.fee),
    createdAt: iso(order.createdAtMs),
    updatedAt: iso(order.fills.at(-1)?.atMs ?? order.createdAtMs),
  };
}
export type OrderRow = ReturnType<typeof orderRow>;

/** 1 waits, 2 is partly filled and waits, 3 is filled, 4 was cancelled by the user, 5 by the system. */
function statusOf({ status, matched, cancelReason }: Order) {
  // Matched shares matter only while the order is open; one that was partly filled and then
  // cancelled gets 4 or 5 like any other.
  if (status === 'open') return matched > 0 ? 2 : 1;
  if (status === 'filled') return 3;
  return cancelReason === 'user_cancelled' ? 4 : 5;
}

const valueOf = (market: ListedMarket, side: Side) => priceOf(side, market.lastYes);

export function fillRows(order: Order) {
  return order.fills.map(({ tradeId, atMs, price, shares }) => ({
    tradeId,
    orderId: order.orderId,
    marketNo: order.market.marketNo,
    matchedPrice: rupees(price),
    matchedShares: String(shares),
    totalAmount: rupees(price * shares),
    createdAt: iso(atMs),
  }));
}

/** What became of the money of these sales: back at once, or waiting for the end of the market. */
export function sellProfit(orders: Order[]) {
  // Sales without a match are left out, and null means there is nothing to tell. All orders must
  // belong to one market, because its status is read from the first sale alone.
  const sales = orders.filter(({ intent, matched }) => intent === 'sell' && matched > 0);
  if (sales.length === 0) return null;
  const add = (figure: (order: Order) => number) => sales.reduce((all, order) => all + figure(order), 0);
  const profit = add((order) => order.heldProfit);
  const fee = add((order) => order.fee);
  const { status, salesStand } = sales[0]!.market;
  // In a voided market held profit is lost if sales stand; otherwise the sales are undone.
  const whenVoided = salesStand ? 'forfeited' : 'reversed';
  const whenOver = status === 'voided' ? whenVoided : 'released';
  const isOver = status === 'settled' || status === 'voided';
  // Exactly one state holds, so at most one of the four amounts isn't "0". For sales of 1200 with
  // 300 profit and a fee of 30, the principal is 900: while the market runs 300 is held, after
  // settlement 270 is released, and when voided the fee shows 0 and the full 300 is forfeited or
  // reversed.
  const state = profit === 0 ? 'none' : isOver ? whenOver : 'held';
  const amountIf = (wanted: string, amount: number) => String(state === wanted ? amount : 0);
  return {
    principalMinor: String(add((order) => order.amount) - profit),
    feeMinor: String(status === 'voided' ? 0 : fee),
    feeIsProjected: status !== 'settled',
    heldMinor: amountIf('held', profit),
    releasedMinor: amountIf('released', profit - fee),
    forfeitedMinor: amountIf('forfeited', profit),
    reversedMinor: amountIf('reversed', profit),
    status: state,
  };
}

/** The shares of one side that a user holds now. */
export function openPositions(holding: Holding) {
  const market = holding.market as ListedMarket;
  return (['yes', 'no'] as const).flatMap((side) => {
    const lots = holding.lots.filter((lot) => lot.side === side);
    const shares = lots.reduce((all, lot) => all + lotShares(lot), 0);
    // A side without shares adds no row, which also keeps the average below from dividing by zero.
    if (shares === 0) return [];
    // Lots are merged before averaging: 10 shares for 4000 paise and 10 for 5000 give an average
    // of "4.5000". At a last price of 500 the value is 10000, a gain of 1000 or 11.11 percent.
    const cost = lots.reduce((all, lot) => all + lot.cost, 0);
    const value = valueOf(market, side) * shares;
    return {
      ...aboutMarket(market),
      outcomeId: outcomeId(market.marketNo, side),
      outcomeKey: side,
      outcomeLabel: market.labels[side],
      netShares: String(shares),
      avgCost: (cost / shares / 100).toFixed(4),
      costBasis: rupees(cost),
      currentPrice: rupees(valueOf(market, side)),
      currentValue: rupees(value),
      unrealizedPnl: rupees(value - cost),
      unrealizedPnlPct: Number((((value - cost) / cost) * 100).toFixed(2)),
      lastTradeAt: iso(holding.lastTradeAtMs),
    };
  });
}

function aboutMarket(market: ListedMarket) {
  const { event } = market;
  // Sport is tested before crypto, and any other type falls back to a plain event. The short label
  // drops the first "Will " and keeps three letters, so "Will India win" gives "IND".
  const isSport = ['cricket', 'football', 'tennis'].includes(event.eventType);
  const isCrypto = event.eventType === 'bitcoin';
  return {
    marketNo: market.marketNo,
    marketTitle: market.title,
    marketStatus: market.status,
    eventNo: event.eventNo,
    eventTitle: event.title,
    eventType: event.eventType,
    eventMetadata: event.metadata,
    casinoGame: event.isListed ? null : String(event.metadata.game),
    imageUrl: market.imageUrl ?? event.bannerUrl,
    display: {
      kind: isSport ? 'sports' : isCrypto ? 'crypto' : 'event',
      ticker: isCrypto ? 'BTC' : undefined,
      short: isCrypto ? 'BTC' : market.title.replace('Will ', '').slice(0, 3).toUpperCase(),
      color: isCrypto ? '#F7931A' : '#1652F0',
    },
  };
}

/** A market that a user is through with: sold out of, or ended. */
export function closedPosition(holding: Holding) {
  // The close reason is chosen in order: voided first, then sold out when no shares were left at
  // the end, then held to the end, with or without earlier sales. A win by the house leaves both
  // winner fields null. At least one side must be recorded, since the single side is read without
  // a check.
  const market = holding.market as ListedMarket;
  const { bought, gross, fee, soldShares, sharesAtEnd, sides, lastTradeAtMs } = holding;
  const heldToEnd = soldShares > 0 ? 'partial_realization' : 'settled';
  const winnerSide = market.winner === 'house' ? null : market.winner;
  return {
    ...aboutMarket(market),
    side: sides.size > 1 ? ('mixed' as const) : [...sides][0]!,
    outcomesHeld: sharesAtEnd,
    totalInvested: rupees(bought),
    totalGrossReturns: rupees(gross),
    totalReturns: rupees(gross - fee),
    realizedPnl: rupees(gross - fee),
    closeReason: market.status === 'voided' ? 'voided' : sharesAtEnd === 0 ? 'user_sell' : heldToEnd,
    winnerSide,
    winnerLabel: winnerSide && market.labels[winnerSide],
    lastTradeAt: iso(lastTradeAtMs),
  };
}

/**
 * A holding with nothing bought never counts as closed. Otherwise it closes when its lots are
 * gone, even in a running market, or when the market ends with lots still there.
 */
export const isClosed = ({ bought, lots, market }: Holding) =>
  bought > 0 && (lots.length === 0 || market.status === 'settled' || market.status === 'voided');

/**
 * The one stored price serves as both trigger and sale price. Automations on the same side of a
 * market share a group id, whichever buy they belong to.
 */
export function automationRow(
  { automationNo, kind, price, shares, status, side, buy, sellOrderId }: Automation,
  marketNo: string,
) {
  return {
    automationNo,
    kind,
    triggerPrice: rupees(price),
    sellPrice: rupees(price),
    shares,
    status,
    outcomeId: outcomeId(marketNo, side),
    parentBuyOrderId: buy?.orderId ?? null,
    childSellOrderId: sellOrderId,
    ocoGroupId: `${marketNo}-${side}`,
  };
}

/**
 * An account without a holding here gets an empty list. The entry price is a number in rupees, not
 * text: a cost of 4250 paise for 10 shares gives 4.25. It divides by the lot's shares, so it
 * counts on a lot not being empty.
 */
export function lotRows(account: Account, market: ListedMarket) {
  return (account.holdings.get(market.marketNo)?.lots ?? []).map((lot) => ({
    lotId: lot.lotId,
    originOrderId: lot.buy?.orderId,
    outcomeId: outcomeId(market.marketNo, lot.side),
    availableShares: lotShares(lot),
    displayEntryPrice: lot.cost / lotShares(lot) / 100,
  }));
}
