import type { Account, Accounts, Purse } from './accounts';
import {
  FACE,
  lotShares,
  reference,
  total,
  type Holding,
  type Intent,
  type Market,
  type Winner,
} from './book';

export interface Listeners {
  /** Something happened to a user's money or orders. */
  user(account: Account, eventType: string, market: Market, payload: Record<string, unknown>): void;
  /** The book, the price or the status of a market has changed. */
  market(market: Market): void;
}

export const feeOn = (account: Account, { feeBps }: Market, profit: number) =>
  account.crowd || profit <= 0 ? 0 : Math.floor((profit * feeBps) / 10_000);

/** Keeps count of how much of a balance was won. Gives by how much that has changed. */
export function count(account: Account, profit: number): number {
  const before = account.winnings;
  account.winnings = Math.max(0, before + profit);
  return account.winnings - before;
}

/** Bonus money is good for one trade. Shares bought with it pay like any others; then the house takes it back. */
export function expireBonus(account: Account, market: Market, amount: number, accounts: Accounts) {
  if (amount === 0) return;
  account.available.deposited -= amount;
  accounts.house += amount;
  accounts.write(account, -amount, {
    category: 'bonus_expiry',
    txType: 'BONUS_EXPIRY',
    label: 'Used bonus expired',
    source: 'market',
    ref: reference(market),
  });
}

/** Pays 10 rupees for each share of the winning side and lets go of the profits held back until now. */
export function payWinners(market: Market, winner: Winner, accounts: Accounts, tell: Listeners) {
  market.winner = winner;
  for (const [account, holding] of holdingsOf(market)) {
    const released = releaseProfit(account, holding, accounts);
    let paid = 0;
    let fees = 0;
    let earned = 0;
    let expired = 0;
    for (const lot of holding.lots) {
      const payout = lot.side === winner ? FACE * lotShares(lot) : 0;
      const profit = payout - lot.cost;
      const fee = feeOn(account, market, profit);
      paid += payout - fee;
      if (payout > 0) expired += lot.bonus;
      fees += fee;
      earned += profit - fee;
      market.pot -= payout;
      accounts.house += fee;
      holding.gross += profit;
      count(account, Math.max(profit - fee, lot.bonus - lot.cost));
      if (lot.buy) Object.assign(lot.buy, { settlement: profit, fee: lot.buy.fee + fee });
    }
    account.available.deposited += paid;
    holding.fee += fees;
    if (holding.lots.length > 0 && !account.crowd) {
      accounts.write(account, paid, {
        category: 'settlement',
        txType: 'SETTLEMENT',
        label: 'Market settled',
        source: 'market',
        profit: earned,
        meta: { commissionMinor: fees, grossAmountMinor: paid + fees },
        ref: reference(market),
      });
    }
    expireBonus(account, market, expired, accounts);
    if ((holding.lots.length > 0 || released.amount > 0) && !account.crowd) {
      const amountMinor = released.amount + paid - expired;
      const amounts = { marketNo: market.marketNo, amountMinor, commissionMinor: released.fee + fees };
      tell.user(account, amountMinor > 0 ? 'SETTLEMENT_CREDIT' : 'POSITION_CLOSED', market, amounts);
    }
    finish(holding);
  }
  // Nobody's shares won: what they cost stays with the house.
  if (winner === 'house') {
    accounts.house += market.pot;
    market.pot = 0;
  }
}

/**
 * Undoes a market: everybody gets back what they paid in, less what they took out. Where sales stand, only shares that
 * are still held are paid back, and the profits that were held back are forfeited.
 */
export function undoTrades(market: Market, accounts: Accounts, tell: Listeners) {
  const { marketNo, salesStand = false } = market;
  for (const [account, holding] of holdingsOf(market)) {
    const { heldProfit, bought, losses, soldBonus, lots } = holding;
    const cost = total(lots.map((lot) => lot.cost));
    const paid = salesStand ? cost : bought;
    const bonus = total(lots.map((lot) => lot.bonus)) + (salesStand ? 0 : soldBonus);
    const expired = salesStand ? 0 : holding.expiredBonus;
    const received = salesStand ? 0 : bought - cost - losses - expired;
    const refund = paid - received;
    // The profits of sellers were never paid out: they are there for those who bought from them.
    market.pot += heldProfit - (refund - expired);
    accounts.house -= expired;

    const about = { source: 'market', ref: reference(market) } as const;
    if (heldProfit > 0 && !salesStand) {
      accounts.write(account, heldProfit, {
        category: 'profit_void_reversal',
        txType: 'PROFIT_VOID_REVERSAL',
        label: 'Held profit returned',
        ...about,
      });
    }
    let regained = salesStand ? 0 : losses;
    for (const [walletType, amount] of Object.entries({ deposited: paid - bonus, bonus })) {
      if (amount === 0) continue;
      account.available[walletType as Purse] += amount;
      accounts.write(account, amount, {
        category: 'trade_void_refund',
        txType: 'TRADE_VOID_REFUND',
        label: 'Purchase refunded',
        ...about,
        profit: regained,
        meta: { walletType, fillCount: countFills(account, market, 'buy') },
      });
      regained = 0;
    }
    if (received > 0) {
      account.available.deposited -= received;
      accounts.write(account, -received, {
        category: 'trade_void_reversal',
        txType: 'TRADE_VOID_REVERSAL',
        label: 'Sale reversed',
        ...about,
        meta: { walletType: 'deposited', fillCount: countFills(account, market, 'sell') },
      });
    }

    if (!salesStand) account.winnings += holding.lostWinnings;
    for (const order of account.orders) {
      if (order.market !== market || order.matched === 0) continue;
      Object.assign(order, { profit: salesStand ? Math.min(0, order.profit ?? 0) : 0, fee: 0 });
    }
    Object.assign(holding, { gross: salesStand ? -losses : 0, fee: 0 });
    finish(holding);
    if (account.crowd || bought === 0) continue;
    if (refund > 0) tell.user(account, 'FUNDS_RECEIVED', market, { marketNo, amountMinor: refund });
    tell.user(account, 'POSITION_CLOSED', market, { marketNo });
  }
  // What sellers have lost by sales that stand.
  accounts.house += market.pot;
  market.pot = 0;
}

const countFills = ({ orders }: Account, market: Market, intent: Intent) =>
  total(
    orders.filter((one) => one.market === market && one.intent === intent).map(({ fills }) => fills.length),
  );

function releaseProfit(account: Account, holding: Holding, accounts: Accounts) {
  const { heldProfit, heldFee, market } = holding;
  const released = { amount: heldProfit - heldFee, fee: heldFee };
  if (heldProfit === 0) return released;
  account.available.deposited += heldProfit - heldFee;
  accounts.house += heldFee;
  count(account, heldProfit - heldFee);
  Object.assign(holding, { heldProfit: 0, heldFee: 0, fee: holding.fee + heldFee });
  accounts.write(account, heldProfit - heldFee, {
    category: 'profit_payout',
    txType: 'PROFIT_PAYOUT',
    label: 'Profit payout',
    source: 'market',
    profit: heldProfit - heldFee,
    meta: { commissionMinor: heldFee, grossAmountMinor: heldProfit },
    ref: reference(market),
  });
  return released;
}

function* holdingsOf(market: Market): Generator<[Account, Holding]> {
  for (const account of market.holders) {
    yield [account, account.holdings.get(market.marketNo)!];
    if (account.crowd) account.holdings.delete(market.marketNo);
  }
}

function finish(holding: Holding) {
  holding.sharesAtEnd = total(holding.lots.map(lotShares));
  Object.assign(holding, { lots: [], heldProfit: 0, heldFee: 0 });
}
