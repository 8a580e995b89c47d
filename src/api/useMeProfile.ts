import { useAuthFetchEnabled } from '@/core/store/auth';

import { unwrapRtkError } from './adapters';
import { useGetMeProfileQuery } from './me';

/** The signed-in user's own profile; all callers share one request. */
export function useMeProfile() {
  const signedIn = useAuthFetchEnabled();
  // Not `data`: on a mounted screen it outlives the sign-out and would show the last user.
  const { currentData, isFetching, error, refetch } = useGetMeProfileQuery(undefined, { skip: !signedIn });
  return {
    profile: currentData?.data ?? null,
    loading: isFetching,
    error: unwrapRtkError(error),
    refetch: () => {
      if (signedIn) void refetch(); // a skipped query has nothing to fetch again, and throws
    },
  };
}
