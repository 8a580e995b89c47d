/*
 * Reads one published screen by its key, and speaks of refreshing only when a fetch runs while
 * there is data to show.
 */
import { cmsApi } from '@/api/cms';
import { usePublicRead } from '@/api/useSignedInRead';
import { MOBILE_HOME_SCREEN_KEY } from '@/core/cmsContent';

import { useRefetchOnReturn } from './useRefetchOnReturn';

/**
 * In seconds, as the query option takes it; the check on return wants milliseconds.
 */
const STALE_S = 300;

/** A screen as the editors published it. */
export function useCmsScreen(key: string = MOBILE_HOME_SCREEN_KEY) {
  const read = usePublicRead(cmsApi.endpoints.getCmsScreen, key, { refetchOnMountOrArgChange: STALE_S });
  useRefetchOnReturn(read, STALE_S * 1000);
  const { data = null, loading, fetching, error, refetch } = read;
  return { data, loading, refreshing: fetching && data !== null, error, refetch: () => void refetch() };
}
