import { unwrapRtkError } from '@/api/adapters';
import { useGetCmsScreenQuery } from '@/api/cms';
import { MOBILE_HOME_SCREEN_KEY } from '@/core/cmsContent';

import { useRefetchOnReturn } from './useRefetchOnReturn';

const STALE_S = 300;

/** A screen as the editors published it. */
export function useCmsScreen(key: string = MOBILE_HOME_SCREEN_KEY) {
  const query = useGetCmsScreenQuery(key, { refetchOnMountOrArgChange: STALE_S });
  useRefetchOnReturn(query, STALE_S * 1000);
  const { data = null, isLoading, isFetching, error, refetch } = query;
  return {
    data,
    loading: isLoading,
    refreshing: isFetching && data !== null,
    error: unwrapRtkError(error),
    refetch: () => void refetch(),
  };
}
