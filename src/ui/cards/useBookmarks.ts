import { useMemo, useState } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { trackAppEvent } from '@/api/analytics';
import { bookmarksApi, type BookmarksQuery } from '@/api/bookmarks';
import type { ActiveMarketsPage } from '@/api/markets';
import { useSignedInPick, useSignedInRead } from '@/api/useSignedInRead';
import { useToastOptional } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import { mapActiveMarketRow } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';

/** Which markets are bookmarked, for every card. */
export const BOOKMARKS_SET_PARAMS: BookmarksQuery = { limit: 500, offset: 0, fields: 'marketNo' };
/** The markets themselves, for the lists that show them. */
export const BOOKMARKS_LIST_PARAMS: BookmarksQuery = { limit: 50, offset: 0 };

/** Seconds after which a list that is opened again is asked for anew: it also holds markets that have ended since. */
const STALE_S = 30;

const NONE: ReadonlySet<string> = new Set();
const NO_MARKETS: DisplayMarket[] = [];

const sets = new WeakMap<ActiveMarketsPage, ReadonlySet<string>>();

/** One set for each answer, whoever asks. */
function marketNosOf(page: ActiveMarketsPage | undefined): ReadonlySet<string> {
  if (!page) return NONE;
  const known = sets.get(page);
  if (known) return known;
  const marketNos = new Set(page.data.flatMap(({ marketNo }) => marketNo || []));
  sets.set(page, marketNos);
  return marketNos;
}

export function useBookmarkedMarketNos() {
  const { data, fetching } = useSignedInRead(bookmarksApi.endpoints.listBookmarks, BOOKMARKS_SET_PARAMS);
  return { bookmarkedMarketNos: marketNosOf(data), loading: fetching };
}

/** The same for one card, which is then not drawn again for the bookmarks of others. */
export function useIsBookmarked(marketNo: string): boolean {
  return useSignedInPick(bookmarksApi.endpoints.listBookmarks, BOOKMARKS_SET_PARAMS, (page) =>
    marketNosOf(page).has(marketNo),
  );
}

export function useBookmarks() {
  const read = useSignedInRead(bookmarksApi.endpoints.listBookmarks, BOOKMARKS_LIST_PARAMS, {
    refetchOnMountOrArgChange: STALE_S,
  });
  const { data, fetching, error, refetch } = read;
  const items = useMemo(() => data?.data.map(mapActiveMarketRow) ?? NO_MARKETS, [data]);
  return { items, loading: fetching, error, refetch };
}

/** Adds or takes away a bookmark; every card and list shows it at once, and takes it back when the server refuses. */
export function useToggleBookmark() {
  const dispatch = useAppDispatch();
  const toast = useToastOptional();
  const [underWay] = useState(() => new Set<string>());

  const send = async (marketNo: string, isBookmarked: boolean) => {
    const { addBookmark, removeBookmark } = bookmarksApi.endpoints;
    const change = isBookmarked ? removeBookmark : addBookmark;
    const { error } = await dispatch(change.initiate(marketNo, { track: false }));
    underWay.delete(marketNo);
    if (error) toast?.show(unwrapRtkError(error)?.message || 'Could not update bookmark', 'error');
    else trackAppEvent('bookmark_toggled', { on: isBookmarked ? 'no' : 'yes' });
  };
  return {
    toggle: (marketNo: string, isBookmarked: boolean) => {
      if (underWay.has(marketNo)) return;
      underWay.add(marketNo);
      void send(marketNo, isBookmarked);
    },
  };
}
