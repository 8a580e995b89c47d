import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useLiveSelector } from '@/core/store/hooks';
import { useHeldMarks } from '@/core/store/live';

import {
  type LiveMarkPair,
  type LiveTick,
  mergeMarketEntity,
  resolveLiveMarkPair,
  snapshotLiveFields,
} from '@/market/liveMerge';
import type { CatalogMark, DisplayMarket, MarketLiveSnapshot } from '@/market/types';

type Key = string | null | undefined;

/** What `pick` takes out of the market's catalog mark. A record counts as changed when one of its fields does. */
export function useCatalogMarkField<Value>(
  marketNo: Key,
  pick: (mark: CatalogMark | undefined) => Value,
): Value {
  useHeldMarks([marketNo]);
  return useLiveSelector(
    ({ realtime }) => pick(marketNo ? realtime.catalogMarks[marketNo] : undefined),
    shallowEqual,
  );
}

/** The same for the snapshot of the market's own channel. */
export function useMarketLiveField<Value>(
  marketNo: Key,
  pick: (snapshot: MarketLiveSnapshot | undefined) => Value,
): Value {
  return useLiveSelector(
    ({ realtime }) => pick(marketNo ? realtime.marketSnapshots[marketNo] : undefined),
    shallowEqual,
  );
}

/** The live prices of both sides; null for a side that no channel has told. */
export function useLiveMark(marketNo: Key): LiveMarkPair {
  useHeldMarks([marketNo]);
  return useLiveSelector(({ realtime }) => {
    const tick = marketNo ? realtime.catalogMarks[marketNo] : undefined;
    const snapshot = marketNo ? realtime.marketSnapshots[marketNo] : undefined;
    return resolveLiveMarkPair({ tick, snapshot: snapshotLiveFields(snapshot) });
  }, shallowEqual);
}

/** Only what the merge reads: a mark's time and number change with every frame. */
function tickFields(mark: CatalogMark | undefined): LiveTick | null {
  if (!mark) return null;
  const { yesRealtimePrice, noRealtimePrice, status, tradeVolume, tradeTotal } = mark;
  return { yesRealtimePrice, noRealtimePrice, status, tradeVolume, tradeTotal };
}

/** The market with its live price, status and trade figures; the same object until one of them changes. */
export function useMarketEntity<Market extends DisplayMarket | null | undefined>(
  market: Market,
  { enabled = true }: { enabled?: boolean } = {},
): Market | DisplayMarket {
  const marketNo = enabled ? market?.id : undefined;
  const tick = useCatalogMarkField(marketNo, tickFields);
  const snapshot = useMarketLiveField(marketNo, snapshotLiveFields);
  return useMemo(() => market && mergeMarketEntity(market, { tick, snapshot }), [market, tick, snapshot]);
}
