import { sum, type Account } from './accounts';
import { total } from './book';
import type { World } from './world';

/** All money, wherever it is. It must be what was ever issued, to the paisa. */
export function moneyIn({ accounts, exchange, markets }: World) {
  let found = accounts.house;
  for (const { status, locked } of exchange.orders.values()) if (status === 'open') found += sum(locked);
  for (const { available, withdrawing, holdings } of accounts.all.values()) {
    found += sum(available) + withdrawing;
    for (const { heldProfit } of holdings.values()) found += heldProfit;
  }
  for (const { pot } of markets.values()) found += pot;
  return found;
}

/** These tell what became of money that an earlier line has taken away already. */
const TELL_ONLY = ['TRADE_BUY', 'PROFIT_VOID_REVERSAL', 'WITHDRAW'];

/** What the lines of a user's history add up to. It must be the balance. */
export const historyOf = ({ ledger }: Account) =>
  total(ledger.map(({ txType, amount }) => (TELL_ONLY.includes(txType) ? 0 : amount)));
