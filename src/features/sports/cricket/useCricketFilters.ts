import { EMPTY_CRICKET_FILTERS, sportsApi } from '@/api/sports';

import { useChipCounts } from '../matches/sportFilters';

/** What the cricket page can be narrowed to; nothing is asked for while the page isn't the one in view. */
export function useCricketFilters(enabled: boolean) {
  const { data = EMPTY_CRICKET_FILTERS, ...read } = useChipCounts(
    sportsApi.endpoints.getCricketFilters,
    enabled,
  );
  return { filters: data, ...read };
}
