import { useMemo, useState } from 'react';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

import { useMoneyAfter } from '../contest/useEntryMoney';
import { fantasyListScreenPollMs } from '../data/matchState';
import { useFantasyHomeMatches, useFantasyMyMatches } from '../data/reads';
import { useListTime } from '../data/useListTime';

/** All matches and the user's own, both asked for as often as the most eager match of either wants it. */
export function useFantasyHomeLists() {
  const [pollMs, setPollMs] = useState(0);
  const home = useFantasyHomeMatches({ pollMs });
  const mine = useFantasyMyMatches({ pollMs });
  const states = useMemo(() => [...home.matches, ...mine.matches], [home.matches, mine.matches]);
  // A lock counts like a new answer: a match that wanted no questions before it is looked after from then on.
  const now = useListTime(states);
  const wantedMs = useMemo(() => fantasyListScreenPollMs(states, now), [states, now]);
  if (wantedMs !== pollMs) setPollMs(wantedMs);
  // The next poll may be a minute away, and a match may have begun or ended meanwhile.
  useRefreshOnReturn(() => void home.refetch(), useOptionalIsFocused());
  // Prizes and refunds come with the end of a match.
  useMoneyAfter(mine.matches.map(({ matchStatus }) => matchStatus).join());
  return { home, mine, now };
}
