import { skipToken } from '@reduxjs/toolkit/query';

import { sportsApi, type WeatherCity } from '@/api/sports';
import { usePublicRead } from '@/api/useSignedInRead';
import { useRefetchOnReturn } from '@/features/feed/useRefetchOnReturn';

const POLL_MS = 300_000;
const STALE_MS = 60_000;
const NO_CITIES: WeatherCity[] = [];

/** The weather of all cities that there are markets about. All who show some of it share one answer. */
export function useWeatherCities(enabled: boolean) {
  const read = usePublicRead(sportsApi.endpoints.getWeatherCities, enabled ? undefined : skipToken, {
    pollingInterval: POLL_MS,
    refetchOnMountOrArgChange: STALE_MS / 1000,
  });
  useRefetchOnReturn(read, STALE_MS);
  const { data = NO_CITIES, loading, error, refetch } = read;
  return { cities: data, loading, error, refetch };
}
