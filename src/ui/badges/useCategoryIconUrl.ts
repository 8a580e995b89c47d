import { useCallback } from 'react';

import { catalogApi, type CatalogEventType } from '@/api/catalog';
import { usePublicRead } from '@/api/useSignedInRead';
import { formatEventType } from '@/market/mappers';

const NONE: CatalogEventType[] = [];

export function useCatalogEventTypes() {
  const read = usePublicRead(catalogApi.endpoints.getCatalogEventTypes, undefined);
  const { data, fetching, error, refetch } = read;
  return { eventTypes: data?.data ?? NONE, loading: fetching, error, refetch };
}

/** The icon of a category, by its slug ("ipl_2025") or as people write it ("Ipl 2025"). */
export function categoryIconUrl(
  eventTypes: readonly CatalogEventType[],
  category: string | null | undefined,
) {
  const name = category?.trim().toLowerCase();
  if (!name) return null;
  const match = eventTypes.find(
    ({ eventType }) => eventType.toLowerCase() === name || formatEventType(eventType).toLowerCase() === name,
  );
  return match?.iconUrl ?? null;
}

/** A lookup that stays the same function while the list of event types does. */
export function useCategoryIconUrl() {
  const { eventTypes } = useCatalogEventTypes();
  return useCallback(
    (category: string | null | undefined) => categoryIconUrl(eventTypes, category),
    [eventTypes],
  );
}
