import { skipToken } from '@reduxjs/toolkit/query';

import { type EventMetadataEntry, eventsApi } from '@/api/events';
import { usePublicRead } from '@/api/useSignedInRead';

const NONE: EventMetadataEntry[] = [];

/** What only one type of event has to say, for all events of the type. */
export function useEventMetadata(eventType: string | undefined, enabled = true) {
  const type = eventType?.trim();
  const read = usePublicRead(eventsApi.endpoints.getEventMetadata, enabled && type ? type : skipToken);
  const { data, fetching, error, refetch } = read;
  return { data: data?.data ?? NONE, loading: fetching, error, refetch };
}
