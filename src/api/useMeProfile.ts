import { meApi } from './me';
import { useSignedInRead } from './useSignedInRead';

/** The signed-in user's own profile; all callers share one request. */
export function useMeProfile() {
  const { data, fetching, error, refetch } = useSignedInRead(meApi.endpoints.getMeProfile, undefined);
  return { profile: data?.data ?? null, loading: fetching, error, refetch };
}
