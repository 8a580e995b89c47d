/*
 * Reads a game's past rounds page by page, from a public list and from the signed-in user's own,
 * and gives both in nearly the same shape.
 */
import { skipToken } from '@reduxjs/toolkit/query';

import { CASINO_HISTORY_PAGE, casinoApi } from '@/api/casino';
import { usePublicRead, useSignedInRead } from '@/api/useSignedInRead';
import { useAuthFetchEnabled } from '@/core/store/auth';

interface Asked {
  game: string;
  offset: number;
  enabled: boolean;
}

/**
 * With skipToken the query sends no request while the list is disabled.
 */
const pageOf = ({ game, offset, enabled }: Asked) =>
  enabled ? { game, limit: CASINO_HISTORY_PAGE, offset } : skipToken;

/** The rounds that everybody sees, a page at a time. */
export function useCasinoRounds(asked: Asked) {
  const { data, fetching, error, refetch, fulfilledTimeStamp } = usePublicRead(
    casinoApi.endpoints.getCasinoRounds,
    pageOf(asked),
  );
  return { page: data ?? null, loading: asked.enabled && fetching, error, refetch, fulfilledTimeStamp };
}

/** The rounds that the user bet on. */
export function useCasinoMyRounds(asked: Asked) {
  // Returned along with the page, because a null page alone doesn't tell whether the user is
  // signed in.
  const authed = useAuthFetchEnabled();
  const { data, fetching, error, refetch, fulfilledTimeStamp } = useSignedInRead(
    casinoApi.endpoints.getCasinoMyRounds,
    pageOf(asked),
  );
  // A disabled list doesn't count as loading, whatever the query reports.
  const loading = asked.enabled && fetching;
  return { page: data ?? null, loading, error, refetch, fulfilledTimeStamp, authed };
}
