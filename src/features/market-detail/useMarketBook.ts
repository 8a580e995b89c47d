import { useMemo } from 'react';

import { emptyContractOrderBook } from '@/market/contractBooks';
import { marketLiveToContractBook } from '@/market/liveAdapters';
import {
  resolveDetailBookDisplay,
  resolveDetailRetailBook,
  retailBookHasExecutableDepth,
} from '@/market/retailBook';
import type { MarketDetailPayload, MarketLiveSnapshot } from '@/market/types';
import { getCachedRetailBook } from '@/orders/cachedReaders';

import { resolveShownBook } from './liveFigures';
import { useRetailOrderbook } from './marketDataReads';

interface Sources {
  enabled: boolean;
  /** Whether the book is asked for, and how often; 0 for once. */
  asks: boolean;
  refetchInterval: number;
  live: Partial<MarketLiveSnapshot>;
  /** The market as of now. */
  shown: MarketDetailPayload | null;
}

/** The book to trade against, and the one to draw: of the fetched one and the live one, whichever tells more. */
export function useMarketBook(marketNo: string, { enabled, asks, refetchInterval, live, shown }: Sources) {
  const { data, loading, error } = useRetailOrderbook(marketNo, asks, { refetchInterval });
  const cached = useMemo(() => (enabled ? getCachedRetailBook(marketNo) : undefined), [marketNo, enabled]);
  const fetched = data ?? cached;

  const { book, quote = null, retail, retailDisplay, empty = false } = live;
  // Only a book that is made from bare orders needs the market's own prices.
  const marked = retail ? null : shown;
  const books = useMemo(() => {
    const liveBook = book && { book, quote, retail, retailDisplay, empty };
    const retailBook = resolveDetailRetailBook(fetched, liveBook, marked);
    const display = resolveDetailBookDisplay(fetched, liveBook);
    const orders = book ? marketLiveToContractBook({ book }) : emptyContractOrderBook();
    return { retailBook, shownBook: resolveShownBook(retailBook, display, orders) };
  }, [fetched, book, quote, retail, retailDisplay, empty, marked]);

  return {
    ...books,
    /** An empty book is one where nothing waits, not one that is still awaited. */
    depthLoaded: !enabled || Boolean(fetched ?? book) || !(loading || error),
    /** Nothing can be bought by the fetched book, and the live one only lists orders. */
    lacksOffers: !retail && !retailDisplay && data !== null && !retailBookHasExecutableDepth(data),
  };
}
