/*
 * Joins the bookmarked markets with the icons their rows need and hands the rows on with the rest
 * of the bookmark read, such as refetch.
 */
import { useMemo } from 'react';

import { catalogApi } from '@/api/catalog';
import { usePublicRead } from '@/api/useSignedInRead';
import { useRefetchOnEnds } from '@/features/feed/liveEnded';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { useBookmarks } from '@/ui/cards/useBookmarks';

import { mapMarketsToRows } from './marketRows';

/** The bookmarked markets as lines of a list. */
export function useBookmarkRows() {
  const { items, ...read } = useBookmarks();
  useRefetchOnEnds(items, read.refetch);
  const topics = usePublicRead(catalogApi.endpoints.getCatalogTopics, undefined).data?.data;
  const iconUrlOf = useCategoryIconUrl();
  // Mapped anew only when the bookmarks, the topics or the icon lookup change. Until the topics
  // are there, political markets have null for an icon.
  const rows = useMemo(
    () =>
      mapMarketsToRows(items, {
        politicsIconUrl: topics?.find(({ slug }) => slug === 'politics')?.iconUrl,
        categoryIconUrl: ({ category }) => iconUrlOf(category),
      }),
    [items, topics, iconUrlOf],
  );
  return { rows, ...read };
}
