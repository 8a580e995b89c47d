import { sum } from './accounts';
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
