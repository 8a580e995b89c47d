import { useState } from 'react';

import { useFantasyLeaderboard } from '../data/reads';

const PAGE = 50;

/** The ranks of one leaderboard, always from the top: they move while somebody reads on. */
export function useStandings(id: string | undefined) {
  const [asked, setAsked] = useState({ id, limit: PAGE });
  const limit = asked.id === id ? asked.limit : PAGE;
  const read = useFantasyLeaderboard(id, limit);
  return { ...read, loadMore: () => setAsked({ id, limit: limit + PAGE }) };
}
