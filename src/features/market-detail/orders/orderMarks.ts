import { createContext, use } from 'react';

import { useLiveMark } from '@/api/useLiveMarks';
import { readAmountOrNull } from '@/core/read';
import type { ServerAmount, TradeSide } from '@/market/types';

/** What a share of each side is worth now, in rupees. */
export type OrderMarks = Record<TradeSide, number | null>;

/** Read by the figures that tick, so that a new price doesn't draw the orders again. */
export const OrderMarksContext = createContext<OrderMarks>({ yes: null, no: null });

export const useOrderMark = (side: TradeSide | null): number | null => use(OrderMarksContext)[side ?? 'yes'];

type Price = ServerAmount | null | undefined;

/** The prices that the screen knows; the live ones where it knows none. */
export function useOrderMarks(marketNo: string, yesPrice: Price, noPrice: Price): OrderMarks {
  const [yes, no] = [readAmountOrNull(yesPrice), readAmountOrNull(noPrice)];
  const live = useLiveMark(yes === null || no === null ? marketNo : null);
  return { yes: yes ?? readAmountOrNull(live.yes), no: no ?? readAmountOrNull(live.no) };
}
