/** Which of a match's players the list shows, in which order, and in which of its two columns. */
import type { TextKey } from '@/i18n/types';

import type { FantasyPlayer, FantasyRole } from '../data/players';
import { fantasyCredit } from '../data/teamRules';

/** Who is in form: those announced for this match, and until then those who played the last one. */
export type RecentKind = 'playingXi' | 'playedLast';

export interface PoolFilter {
  /** Null for all of them. */
  role: FantasyRole | null;
  recentOnly: boolean;
}

export type PlayerSortKey = 'selected' | 'avg' | 'credits';
export interface PlayerSort {
  key: PlayerSortKey;
  direction: 'desc' | 'asc';
}

export const PLAYER_SORTS = [
  { key: 'selected', labelKey: 'fantasy.selByShort' },
  { key: 'avg', labelKey: 'fantasy.ptsShort' },
  { key: 'credits', labelKey: 'fantasy.crShort' },
] as const satisfies readonly { key: PlayerSortKey; labelKey: TextKey }[];

const VALUES: Record<PlayerSortKey, (player: FantasyPlayer) => number> = {
  selected: ({ selectedByPct }) => selectedByPct,
  avg: ({ avgPoints }) => avgPoints,
  credits: ({ credit }) => fantasyCredit(credit),
};

export const recentKind = (players: readonly FantasyPlayer[]): RecentKind =>
  players.some(({ announcedXi }) => announcedXi) ? 'playingXi' : 'playedLast';

export function filterPool(
  players: readonly FantasyPlayer[],
  { role, recentOnly }: PoolFilter,
  kind: RecentKind,
): FantasyPlayer[] {
  const isRecent = ({ announcedXi, playedLastMatch }: FantasyPlayer) =>
    kind === 'playingXi' ? announcedXi : playedLastMatch === true;
  return players.filter(
    (player) => (role === null || player.role === role) && (!recentOnly || isRecent(player)),
  );
}

export function sortPlayers(players: readonly FantasyPlayer[], sort: PlayerSort | null): FantasyPlayer[] {
  if (!sort) return [...players];
  const valueOf = VALUES[sort.key];
  const sign = sort.direction === 'desc' ? -1 : 1;
  return [...players].sort((a, b) => sign * (valueOf(a) - valueOf(b)));
}

/** Whoever doesn't play for the first side stands in the second column. */
export function splitBySide(
  players: readonly FantasyPlayer[],
  [first]: readonly string[],
): [FantasyPlayer[], FantasyPlayer[]] {
  const isFirst = ({ teamShortName }: FantasyPlayer) => teamShortName === first;
  return [players.filter(isFirst), players.filter((player) => !isFirst(player))];
}

/** The largest first, then the smallest, then the server's own order. */
export function nextPlayerSort(current: PlayerSort | null, key: PlayerSortKey): PlayerSort | null {
  if (current?.key !== key) return { key, direction: 'desc' };
  return current.direction === 'desc' ? { key, direction: 'asc' } : null;
}
