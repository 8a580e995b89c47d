import { useState } from 'react';

import { useFantasyLeaderboard } from '../data/reads';

const PAGE = 50;

/** The ranks of one leaderboard, always from the top: they move while somebody reads on. */
export function useStandings(id: string | undefined) {
  const [limit, setLimit] = useState(PAGE);
  const [shownId, setShownId] = useState(id);
  if (id !== shownId) {
    setShownId(id);
    setLimit(PAGE); // also for a board that the user comes back to
  }
  const read = useFantasyLeaderboard(id, limit);
  return { ...read, loadMore: () => setLimit(limit + PAGE) };
}
