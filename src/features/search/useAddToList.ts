import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { holdChange, holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import type { MarketFilter } from '@/api/filters';
import { useToast } from '@/core/show';
import { useMarketFilterActions } from '@/features/feed/useMarketFilters';

/** For a name sheet that doesn't tell that it has closed. */
const RESET_AFTER_MS = 2500;
const ADDITION = 'addToList';

/** Puts the ticked markets into a saved list. `onAdded` then begins a new search, once. */
export function useAddToList(selection: readonly string[], onAdded: () => void) {
  const { t } = useTranslation();
  const { showWithAction } = useToast();
  const { create, addMarkets } = useMarketFilterActions();
  const pendingReset = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(pendingReset.current), []);

  const add = async ({ id, name }: MarketFilter) => {
    const count = await addMarkets(id, selection);
    // One that could not be added has just been told, and is read first.
    const queue = count < selection.length;
    if (count > 0) showWithAction({ message: t('filters.addedToFilter', { count, name }), queue });
    return count > 0;
  };
  const resetNow = () => {
    if (pendingReset.current === undefined) return;
    clearTimeout(pendingReset.current);
    pendingReset.current = undefined;
    onAdded();
  };
  return {
    busy: useIsUnderWay(ADDITION),
    addTo: async (list: MarketFilter) => {
      if (await holdOnce(ADDITION, () => add(list))) onAdded();
    },
    /** Whether there is a new list, with markets or without. */
    addToNew: async (name: string) => {
      const list = await create(name);
      if (!list) return false;
      if (await holdChange(ADDITION, () => add(list)))
        pendingReset.current = setTimeout(resetNow, RESET_AFTER_MS);
      return true;
    },
    /** The name sheet has closed. */
    resetNow,
  };
}
