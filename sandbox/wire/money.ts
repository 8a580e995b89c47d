/*
 * Adds up an account's orders and holdings and presents the result as wallet, ledger and dashboard
 * answers. Both the wallet and the dashboard start from the same pass over the account, so their
 * held money agrees. Sums stay in minor units until the last step, where most become rupee text;
 * ledger rows keep the raw numbers.
 */
import { sum, withdrawable, type Account, type LedgerLine, type Purse } from '../accounts';
import { lotShares, priceOf, rupees } from '../book';
import type { paymentRules, withdrawalsLeft } from '../payments';
import { iso } from './markets';

/** All that a user has, and where it is. */
export function figuresOf(account: Account) {
  const locked: Record<Purse, number> = { deposited: 0, bonus: 0 };
  for (const order of account.orders) {
    // Only open orders count as locking money; what a closed order still records in its locked
    // field is passed over.
    if (order.status !== 'open') continue;
    locked.deposited += order.locked.deposited;
    locked.bonus += order.locked.bonus;
  }
  let held = 0;
  let invested = 0;
  let value = 0;
  let realized = 0;
  let payouts = 0;
  for (const { heldProfit, lots, market, gross, fee } of account.holdings.values()) {
    held += heldProfit;
    realized += gross - fee;
    // Payouts count winning holdings one by one and drop losses, unlike realized: settled results
    // of 300 and -200 give payouts of 300 but realized of 100.
    if (market.status === 'settled') payouts += Math.max(0, gross - fee);
    for (const lot of lots) {
      invested += lot.cost;
      // Every lot is valued at the market's last price for its side, not at what it cost.
      value += priceOf(lot.side, market.lastYes) * lotShares(lot);
    }
  }
  return { locked, held, invested, value, realized, payouts, unrealized: value - invested };
}

export function walletAnswer(
  account: Account,
  payments: ReturnType<typeof paymentRules>,
  withdrawalUsage: ReturnType<typeof withdrawalsLeft>,
) {
  const { locked, held } = figuresOf(account);
  // Held sale profit and withdrawals under way count against the deposited wallet; the bonus
  // wallet holds only what open orders locked.
  const onHold = { deposited: locked.deposited + held + account.withdrawing, bonus: locked.bonus };
  const wallet = (purse: Purse) => ({
    walletType: purse,
    balance: rupees(account.available[purse]),
    onHold: rupees(onHold[purse]),
    lockedBalance: rupees(onHold[purse]),
  });
  return {
    ok: true,
    // The first wallet speaks for all of them.
    wallets: [{ ...wallet('deposited'), buyingPower: rupees(sum(account.available)) }, wallet('bonus')],
    payments,
    withdrawalUsage,
  };
}

export function ledgerRow({ ledgerId, atMs, amount, balance, txType, label, source, ref }: LedgerLine) {
  return {
    ledgerId,
    createdAt: iso(atMs),
    txType,
    label,
    source,
    amountMinor: amount,
    balanceMinor: balance,
    ref,
  };
}

/** With what is known of the market's event: the app finds out by it which game a row is about. */
export function activityItem(line: LedgerLine, eventMetadata?: object) {
  // The line's own ref is spread first, so ledgerId and txType always come from the line itself.
  // Metadata goes into a copy of meta, leaving the ledger untouched.
  const { ledgerId, atMs, category, txType, label, amount, source, profit, meta, ref } = line;
  return {
    createdAt: iso(atMs),
    category,
    amount: rupees(amount),
    label,
    source,
    pnlImpact: profit !== 0,
    meta: eventMetadata ? { ...meta, eventMetadata } : meta,
    ref: { ...ref, ledgerId, txType },
  };
}

/** The dashboard: wallet, open positions and earnings in one answer. */
export function dashboard(account: Account) {
  const { locked, held, invested, value, realized, payouts, unrealized } = figuresOf(account);
  // Equals the two onHold figures of walletAnswer together. The portfolio value adds it to balance
  // and open lots, so moving money from available to locked doesn't change the total.
  const onHold = locked.deposited + locked.bonus + held + account.withdrawing;
  const balance = sum(account.available);
  const total = realized + unrealized;
  // Winnings are taken as a part of the deposited purse, so principal is the remainder: 500
  // deposited with 120 withdrawable leaves 380.
  const winnings = withdrawable(account);
  const wallet = { balance: rupees(balance), locked: rupees(onHold) };
  return {
    userId: String(account.id),
    wallet: { ...wallet, buyingPower: rupees(balance), onHold: rupees(onHold) },
    summary: {
      invested: rupees(invested),
      currentValue: rupees(value),
      unrealizedPnl: rupees(unrealized),
      totalPnl: rupees(total),
      portfolioValue: rupees(balance + onHold + value),
    },
    earnings: {
      wallet,
      cashFlow: {
        availablePrincipal: rupees(account.available.deposited - winnings),
        availableWinnings: rupees(winnings),
        deposits: rupees(account.deposits),
        withdrawals: rupees(account.withdrawals),
      },
      tradingPnl: {
        total: rupees(total),
        markets: {
          winnings: rupees(payouts),
          realized: rupees(realized),
          unrealized: rupees(unrealized),
          marketPayouts: rupees(payouts),
        },
      },
      truncated: false,
    },
  };
}
