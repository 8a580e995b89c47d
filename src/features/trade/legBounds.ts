import type { AutomationKind } from '@/orders/tradingAutomations';

import { pricesOfBuy } from './marketablePrices';
import { markOnLadder, type OrderDesk, type OrderDraft, sentPriceOf } from './orderFigures';

/** The price above which Book Profit has to stay, and the one below which Stop Loss has to. */
export type LegBounds = Record<AutomationKind, number>;

/**
 * For the legs of a buy. At what its shares cost, or where the last trade is already, a leg would sell them at once,
 * and Book Profit at a loss.
 */
export function legBoundsOf(desk: OrderDesk, draft: OrderDraft): LegBounds {
  const { side, qty } = draft;
  const { display } = desk.book;
  const { cheapest, dearest } = pricesOfBuy({ display, side, qty }, sentPriceOf(desk, draft, qty));
  const last = markOnLadder(desk.market, side);
  return { book_profit: Math.max(dearest, last), stop_loss: Math.min(cheapest, last) };
}

export const isWithinBounds = (kind: AutomationKind, price: number, bounds: LegBounds): boolean =>
  kind === 'book_profit' ? price > bounds.book_profit : price < bounds.stop_loss;
