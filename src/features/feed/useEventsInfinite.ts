import { skipToken } from '@reduxjs/toolkit/query';

import { eventsApi, type EventsQuery, type SportEventRow } from '@/api/events';
import { usePublicRead } from '@/api/useSignedInRead';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

import { useListGrowth, useListLimit } from './useListGrowth';

type Fields = Record<string, string | number | boolean | undefined>;

export interface EventFilters {
  surface?: string;
  eventType?: string;
  /** Slugs, joined by commas. */
  tag?: string;
  sort?: string;
  youtubeChannel?: string;
  footballTournament?: string;
  footballFuture?: boolean | string;
  /** Filters that only one sport has, by the name under which they are sent. */
  cricket?: Fields;
  teamSearch?: Fields;
}

export interface EventListOptions extends EventFilters {
  enabled?: boolean;
  /** Only while the screen is in front. */
  pollingIntervalMs?: number;
}

/** A younger list, such as the one that the start has asked for, is not fetched again. */
const FRESH_S = 10;

const NO_EVENTS: SportEventRow[] = [];

/** Events, ten at first and ten more at every `loadMore`. */
export function useEventsInfinite({
  enabled = true,
  pollingIntervalMs = 0,
  cricket,
  teamSearch,
  ...filters
}: EventListOptions = {}) {
  const focused = useOptionalIsFocused();
  const asked = { ...filters, ...cricket, ...teamSearch };
  const length = useListLimit(asked);
  const query: EventsQuery = { ...asked, fields: 'compact', limit: length.limit, offset: 0 };
  const read = usePublicRead(eventsApi.endpoints.listEventsInfinite, enabled ? query : skipToken, {
    refetchOnMountOrArgChange: FRESH_S,
    pollingInterval: focused ? pollingIntervalMs : 0,
  });
  return { events: read.data?.data ?? NO_EVENTS, ...useListGrowth(read, length) };
}
