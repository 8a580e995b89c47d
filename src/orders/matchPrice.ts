import { readAmount, readAmountOrNull } from '@/core/read';
import type { OrderRow } from '@/market/types';

type Matched = Pick<OrderRow, 'exactAvgMatchPrice' | 'avgMatchPrice' | 'matchedShares'>;

/** Rupees a share. The exact average comes first, so that every screen rounds the same figure. */
export const matchPrice = ({ exactAvgMatchPrice, avgMatchPrice }: Matched): number | null =>
  readAmountOrNull(exactAvgMatchPrice) ?? readAmountOrNull(avgMatchPrice);

/** What a share cost or brought over several orders, not rounded. Orders of unknown price don't count. */
export function averageMatchPrice(orders: readonly Matched[]): number | null {
  let shares = 0;
  let amount = 0;
  for (const order of orders) {
    const matched = readAmount(order.matchedShares);
    const price = matchPrice(order) ?? 0;
    if (matched <= 0 || price <= 0) continue;
    shares += matched;
    amount += matched * price;
  }
  return shares > 0 ? amount / shares : null;
}
