import { createContext } from 'react';

import type { DisplayMarket } from '@/market/types';

import type { MoverItem } from './homeFeed';

interface Movers {
  movers: readonly MoverItem[];
  /** The movers' markets, by number. */
  markets: ReadonlyMap<string, DisplayMarket>;
}

/** Reaches the strip of movers past the list, whose rows don't change with them. */
export const MoversContext = createContext<Movers>({ movers: [], markets: new Map() });
