/** What an event of a sport offers beside its markets. */
import { useMemo, useState } from 'react';

import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';

export type FootballTab = 'markets' | 'timeline' | 'stats' | 'lineups';
export type TennisTab = 'markets' | 'stats';

export interface SportTabs<Tab extends string> {
  /** None without a match. */
  tabs: readonly Tab[];
  active: Tab;
  setActive: (tab: Tab) => void;
}

export function footballTabs({ timeline, stats, lineups }: FootballMatch): FootballTab[] {
  // The order here is the order of the tabs. Whatever the match doesn't offer leaves `false`,
  // which the filter takes out.
  const tabs: (FootballTab | false)[] = [
    'markets',
    timeline !== null && 'timeline',
    stats.length > 0 && 'stats',
    lineups !== null && 'lineups',
  ];
  return tabs.filter((tab) => tab !== false);
}

export const tennisTabs = ({ score, stats }: TennisMatch): TennisTab[] =>
  score || stats ? ['markets', 'stats'] : ['markets'];

/**
 * One shared array, so that `tabs` keeps its identity between renders without a match.
 */
const NONE: readonly never[] = [];

/** A tab that disappears gives way to the markets at once, and for good. */
function useSportTabs<Match, Tab extends string>(
  match: Match | null,
  tabsOf: (match: Match) => readonly Tab[],
): SportTabs<Tab | 'markets'> {
  // `tabsOf` must be the same function on each render, or the tabs would be worked out anew every
  // time.
  const tabs = useMemo(() => (match ? tabsOf(match) : NONE), [match, tabsOf]);
  const [chosen, setActive] = useState<Tab | 'markets'>('markets');
  // The markets count as offered even without a match, when `tabs` is empty.
  const isOffered = chosen === 'markets' || tabs.includes(chosen);
  // Set while rendering, so React renders again at once. It ends there, as 'markets' is offered on
  // the next pass.
  if (!isOffered) setActive('markets');
  return { tabs, active: isOffered ? chosen : 'markets', setActive };
}

export const useFootballTabs = (match: FootballMatch | null) => useSportTabs(match, footballTabs);
export const useTennisTabs = (match: TennisMatch | null) => useSportTabs(match, tennisTabs);
