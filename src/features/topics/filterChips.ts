/** The user's own chips on the explore tab: the bookmarks, and one for each saved filter. */
import type { MarketFilter } from '@/api/filters';

import type { CategoryChip } from './categoryChips';

export const BOOKMARKS_CHIP_ID = 'mybookmarks';
const FILTER_PREFIX = 'myfilter:';

/**
 * Someone signed out gets no chip, whatever the count says.
 */
export const shouldShowBookmarksChip = (signedIn: boolean, bookmarkCount: number) =>
  signedIn && bookmarkCount > 0;

export const bookmarksChip = (label: string): CategoryChip => ({
  id: BOOKMARKS_CHIP_ID,
  label,
  filterKey: BOOKMARKS_CHIP_ID,
  iconName: 'bookmarkOn',
});

export const marketFilterChipId = (filterId: string) => `${FILTER_PREFIX}${filterId}`;

/**
 * Expects the chip's id, not its address: "myfilter:12" gives "12", while "myfilter-12" gives
 * null. The bare prefix gives an empty string, so compare the result with null.
 */
export const marketFilterIdFromChip = (chipId: string): string | null =>
  chipId.startsWith(FILTER_PREFIX) ? chipId.slice(FILTER_PREFIX.length) : null;

/**
 * The id and the filter key are the same text, so both lead back to the filter's id.
 */
export const marketFilterChips = (filters: readonly MarketFilter[]): CategoryChip[] =>
  filters.map(({ id, name, kind }) => ({
    id: marketFilterChipId(id),
    label: name,
    filterKey: marketFilterChipId(id),
    iconName: kind === 'query' ? 'search' : 'bookmark',
  }));
