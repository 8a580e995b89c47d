import { createContext, use } from 'react';

import type { TradeSide } from '@/market/types';

/** What a share of each side is worth now, in rupees. Read by the figures that tick, so that a new price draws only them. */
export const OrderMarksContext = createContext<Record<TradeSide, number>>({ yes: 0, no: 0 });

export const useOrderMark = (side: TradeSide | null) => use(OrderMarksContext)[side ?? 'yes'];
