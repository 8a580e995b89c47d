import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { eventsApi } from '@/api/events';
import { usePublicRead } from '@/api/useSignedInRead';
import type { EventMetadata } from '@/market/types';

import { parseLiveStatsTarget } from './liveStatsTarget';

/** How often a number in public is asked for. Counters take as long to get to it, so that they never stand still. */
export const REFETCH_MS = 20_000;

const NO_HISTORY: number[] = [];

/** The number in public that an event is about, as it is now, and how it came there. */
export function useEventLiveStats(
  eventNo: string,
  metadata: EventMetadata | null | undefined,
  { history = true, enabled = true } = {},
) {
  const target = useMemo(() => parseLiveStatsTarget(metadata), [metadata]);
  const isActive = enabled && eventNo !== '' && target !== null;
  const { getEventLiveStats, getEventLiveStatsHistory } = eventsApi.endpoints;
  const live = usePublicRead(getEventLiveStats, isActive ? eventNo : skipToken, {
    pollingInterval: REFETCH_MS,
    refetchOnMountOrArgChange: true, // who comes back doesn't wait for the next round
  });
  const past = usePublicRead(getEventLiveStatsHistory, isActive && history ? eventNo : skipToken);
  const points = past.data?.data;
  return {
    target,
    metric: target?.metric ?? null,
    value: live.data?.data.value ?? null,
    history: useMemo(() => points?.map(({ value }) => value) ?? NO_HISTORY, [points]),
    targetValue: target?.targetValue ?? null,
    comparison: target?.comparison ?? null,
    loading: isActive && live.loading,
    error: live.error,
    updatedAt: live.fulfilledTimeStamp ?? null,
  };
}
