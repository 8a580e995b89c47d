/*
 * Gives the realtime code plain functions for changing the live store: each one builds its action
 * and dispatches it at once. Most wrap their action in `void`, so callers get nothing back to wait
 * for. The store's `dispatch` is picked up once, when the module loads.
 */
import { liveStore } from '@/core/store';
import * as live from '@/core/store/live';
import type { CatalogMark, MarketLiveSnapshot } from '@/market/types';

type Status = live.RealtimeConnectionStatus;

const { dispatch } = liveStore;

/** The only road into the live store's `realtime` slice. */
export const realtimeWrites = {
  setMarketSnapshot: (marketNo: string, snapshot: MarketLiveSnapshot) =>
    void dispatch(live.setMarketSnapshot({ marketNo, snapshot })),
  amendMarketSnapshot: (marketNo: string, changes: Partial<MarketLiveSnapshot>) =>
    void dispatch(live.amendMarketSnapshot({ marketNo, changes })),
  setCatalogMark: (mark: CatalogMark) => void dispatch(live.setCatalogMark(mark)),
  setCatalogMarks: (marks: CatalogMark[]) => {
    // An empty list sends no action, so passing one doesn't clear the marks.
    if (marks.length > 0) dispatch(live.setCatalogMarks(marks));
  },
  /** Null takes a mark away. */
  amendCatalogMarks: (changes: Record<string, CatalogMark | null>) => {
    // The same holds for an object without keys, while `{ a: null }` has one key and is sent.
    if (Object.keys(changes).length > 0) dispatch(live.amendCatalogMarks(changes));
  },
  markUserUnread: () => void dispatch(live.markUserUnread()),
  clearUserUnread: () => void dispatch(live.clearUserUnread()),
  setConnectionStatus: (marketNo: string, status: Status) =>
    void dispatch(live.setConnectionStatus({ marketNo, status })),
  setCatalogConnectionStatus: (status: Status) => void dispatch(live.setCatalogConnectionStatus(status)),
  setUserConnectionStatus: (status: Status) => void dispatch(live.setUserConnectionStatus(status)),
  clearMarket: (marketNo: string) => void dispatch(live.clearMarket(marketNo)),
};
