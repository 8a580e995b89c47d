import { skipToken } from '@reduxjs/toolkit/query';

import { type EventMetadataEntry, eventsApi } from '@/api/events';
import { usePublicRead } from '@/api/useSignedInRead';

import { useRefetchOnReturn } from './useRefetchOnReturn';

const NONE: EventMetadataEntry[] = [];
/** Events open by the quarter of an hour, and their markets are asked for as often. */
const STALE_MS = 60_000;

/** What only one type of event has to say, for all events of the type. */
export function useEventMetadata(eventType: string | undefined, enabled = true) {
  const type = eventType?.trim();
  const read = usePublicRead(eventsApi.endpoints.getEventMetadata, enabled && type ? type : skipToken, {
    refetchOnMountOrArgChange: STALE_MS / 1000,
  });
  useRefetchOnReturn(read, STALE_MS);
  const { data, fetching, error, refetch } = read;
  return { data: data?.data ?? NONE, loading: fetching, error, refetch };
}
