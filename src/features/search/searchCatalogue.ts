/** What the search can be narrowed by, as the catalogue has it now. */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { catalogApi, type MarketCategory, type MarketFacet } from '@/api/catalog';
import { usePublicRead } from '@/api/useSignedInRead';
import { categoriesFromCatalog, homeCategoryLabelKey } from '@/features/explore/homeCategories';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';

import type { SearchCategory } from './searchScope';

/**
 * One shared array keeps its identity from render to render while there is no answer. A fresh `[]`
 * each time would rerun the effects and memos that depend on the list.
 */
const NO_CATEGORIES: MarketCategory[] = [];
const NO_FACETS: MarketFacet[] = [];

/** Never those of another event type. */
export function useMarketCategories(eventType: string | null) {
  // A null or empty event type turns into `skipToken`, so no request is made for it.
  const { data } = usePublicRead(catalogApi.endpoints.getMarketCategories, eventType || skipToken);
  // `known` tells an empty answer from none at all: `[]` counts as known, and a saved condition
  // missing from it may then be dropped.
  return { subcategories: data ?? NO_CATEGORIES, known: data !== undefined };
}

export function useMarketFacets(eventType: string | null) {
  const { data } = usePublicRead(catalogApi.endpoints.getMarketFacets, eventType || skipToken);
  return { facets: data ?? NO_FACETS, known: data !== undefined };
}

/** Empty until the catalogue has answered. */
export function useSearchCategories(): readonly SearchCategory[] {
  const { t } = useTranslation();
  const { eventTypes } = useCatalogEventTypes();
  return useMemo(
    () =>
      (categoriesFromCatalog(eventTypes) ?? []).flatMap((chip) => {
        // A chip without an event type cannot narrow a search, so the empty array drops it from
        // the flattened list.
        if (!chip.eventType) return [];
        const labelKey = homeCategoryLabelKey(chip);
        return [{ eventType: chip.eventType, label: labelKey ? t(labelKey) : chip.label }];
      }),
    [eventTypes, t],
  );
}
