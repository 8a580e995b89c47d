import { useCallback, useEffect, useMemo, useState } from 'react';

import { casinoApi } from '@/api/casino';
import { usePublicRead } from '@/api/useSignedInRead';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

import { chaseOpen, chaseRoll } from '../rounds/chase';
import { useRoundRefresh } from '../rounds/useRoundRefresh';
import { useTimeAt } from '../rounds/useTimeAt';
import { type CasinoLobbyEntry, lobbyBackstopMs, readLobbyEntry, soonestLobbyBoundary } from './lobbyEntry';

/** So often a lobby that has never come is asked for again. */
const WITHOUT_ANSWER_MS = 15_000;

/** All games with their rounds, kept fresh while the tab is in front. */
export function useCasinoLobby() {
  const focused = useOptionalIsFocused();
  const [backstopMs, setBackstopMs] = useState(WITHOUT_ANSWER_MS);
  const answer = usePublicRead(casinoApi.endpoints.getCasinoLobby, undefined, {
    refetchOnMountOrArgChange: true,
    pollingInterval: focused ? backstopMs : 0,
  });
  const { data, loading, error, refetch: ask, fulfilledTimeStamp } = answer;
  const refetch = useCallback(() => void ask(), [ask]);

  const games = useMemo(
    () => (data?.data.games ?? []).map(readLobbyEntry).filter((entry) => entry !== null),
    [data],
  );
  const bySlug = useMemo(
    () => new Map<string, CasinoLobbyEntry>(games.map((entry) => [entry.game, entry])),
    [games],
  );
  const paceMs = data ? lobbyBackstopMs(games) : WITHOUT_ANSWER_MS;
  if (paceMs !== backstopMs) setBackstopMs(paceMs);

  // Taken anew with each answer and not when the time comes: the search for a result begins at its boundary.
  const nowMs = useTimeAt(fulfilledTimeStamp);
  const { atMs, opens } = soonestLobbyBoundary(games, nowMs) ?? {};
  useEffect(() => {
    if (!focused || atMs === undefined) return undefined;
    return opens ? chaseOpen(atMs, refetch) : chaseRoll(atMs, refetch);
  }, [focused, atMs, opens, refetch]);
  useRoundRefresh(null, nowMs, focused, refetch);

  // A lobby that failed is asked for again behind what tells of it.
  return { games, bySlug, loading: loading && !error, error, refetch };
}
