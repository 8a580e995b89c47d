/** How long fetched market data counts as fresh, and whether the live channel stands in for fetching it. */
import type { RealtimeConnectionStatus } from '@/core/store/live';

export const MARKET_DETAIL_STALE_MS = 30_000;
export const RETAIL_BOOK_STALE_MS = 15_000;
export const MARKET_TRADES_STALE_MS = 15_000;
export const PRICE_HISTORY_STALE_MS = 60_000;
export const PLACE_ORDER_CONTEXT_STALE_MS = 15_000;
export const TRADES_LIVE_POLL_MS = 8000;
export const LIVE_REST_STALE_MS = Infinity;

/** "bootstrap": nothing live yet; "live": no need to poll; "degraded": the channel is closed, fetched data is all there is. */
export type LiveMode = 'bootstrap' | 'live' | 'degraded';

export function resolveWsLiveMode(
  enabled: boolean,
  status: RealtimeConnectionStatus,
  hasSnapshot: boolean,
): LiveMode {
  if (!enabled) return 'bootstrap';
  if (status === 'open' && hasSnapshot) return 'live';
  return status === 'closed' ? 'degraded' : 'bootstrap';
}

export function resolveMarketDetailLiveMode(screen: {
  enabled: boolean;
  hasDetail: boolean;
  liveStatus: RealtimeConnectionStatus;
  hasLiveSnapshot: boolean;
}): LiveMode {
  return resolveWsLiveMode(screen.enabled && screen.hasDetail, screen.liveStatus, screen.hasLiveSnapshot);
}

export const staleTimeForLiveMode = (mode: LiveMode, staleMs: number): number =>
  mode === 'live' ? LIVE_REST_STALE_MS : staleMs;
