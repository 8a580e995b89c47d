import { useMemo } from 'react';

import { useMarketDetail } from '@/api/marketDetailData';
import { useCatalogMarkField } from '@/api/useLiveMarks';
import { readRecord } from '@/core/read';
import { mergeMarketEntity } from '@/market/liveMerge';
import { mapMarketDetailPayload } from '@/market/mappers';
import { isMarketTerminal, isMarketTradingInactive, isTerminalMarketStatus } from '@/market/marketStatus';
import type { CatalogMark, DisplayMarket, MarketLiveSnapshot } from '@/market/types';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';

import { resolveLiveDetail } from './liveFigures';
import { useRecheckAfterClose, useRechecks } from './useRecheckAfterClose';

export const POLL_MS = 3000;
const NOTHING_LIVE: Partial<MarketLiveSnapshot> = {};
/** An answer that holds no market; whoever shows it finds the words. */
const NO_MARKET = new Error('');

interface DetailAnswer {
  data?: { data: { status?: string } | null };
  error?: unknown;
}

/** How a market ended is the last that happens to it, and one that doesn't exist won't come. */
const untilEnded = ({ data, error }: DetailAnswer) =>
  isTerminalMarketStatus(data?.data?.status) || readRecord(error).status === 404 ? 0 : POLL_MS;

const priceAndStatus = (mark: CatalogMark | undefined) => ({
  yesRealtimePrice: mark?.yesRealtimePrice,
  noRealtimePrice: mark?.noRealtimePrice,
  status: mark?.status,
});

/** The market itself, with its price and status of now: what its own answer says, and what is heard since. */
export function useMarketNow(
  marketNo: string,
  provisional: DisplayMarket,
  { enabled, asks, isKeptLive }: Record<'enabled' | 'asks' | 'isKeptLive', boolean>,
) {
  const pollingInterval = isKeptLive ? 0 : untilEnded;
  const { data: detail, loading, error, refetch } = useMarketDetail(marketNo, asks, { pollingInterval });
  const fetched = detail?.status ? ({ status: 'new', apiStatus: detail.status } as const) : provisional;
  const hasEnded = isMarketTerminal(fetched);

  const { snapshot, status: channel } = useMarketLiveSubscription(enabled && !hasEnded ? marketNo : null);
  const live = snapshot ?? NOTHING_LIVE;
  // Cards go by the mark; where the market's own channel has nothing to say yet, the page agrees with them.
  const tick = useCatalogMarkField(isKeptLive || hasEnded ? null : marketNo, priceAndStatus);
  // One by one: a new book must not look like a new price to whoever shows the price.
  const { lastPrice, status = null } = live;
  const { shown, isBehind, market } = useMemo(() => {
    const snapshotFields = { lastYes: lastPrice?.yes ?? null, lastNo: lastPrice?.no ?? null, status };
    const sources = { tick, snapshot: snapshotFields };
    if (!detail) return { shown: null, isBehind: false, market: mergeMarketEntity(provisional, sources) };
    const now = resolveLiveDetail(detail, sources);
    return { ...now, market: mapMarketDetailPayload(now.shown) };
  }, [detail, provisional, tick, lastPrice, status]);

  useRechecks(asks && isBehind, refetch);
  useRecheckAfterClose({
    closesAtIso: detail?.closesAt ?? provisional.closesAtIso ?? null,
    resolved: hasEnded,
    enabled: asks,
    recheck: refetch,
  });
  return {
    detail,
    /** The same as of now. */
    shown,
    market,
    live,
    isLive: channel === 'open',
    isActive: enabled && !isMarketTradingInactive(fetched),
    error: enabled && !detail ? (error ?? (loading ? null : NO_MARKET)) : null,
  };
}
