/** How the cricket page is narrowed: to live matches, a tournament, a format, a team, or a search. */
import type { CricketFilters } from '@/api/sports';

import { teamSearchKey } from '../kit/teamSearch';

/** What can be chosen from, as the server counts it. */
export type CricketFilterSet = CricketFilters;

/** The chip of the matches in play. */
export const CRICKET_LIVE_FILTER = 'live';

const KINDS = ['tournament', 'format', 'team'] as const;

export interface CricketChoice {
  kind: (typeof KINDS)[number];
  value: string;
}

/** Names a chip; null is the one of all matches. */
type ChipKey = string | null;

export const cricketChipId = ({ kind, value }: CricketChoice): string => `${kind}:${value}`;

export function cricketChoiceOf(key: ChipKey): CricketChoice | null {
  const [name = '', ...rest] = key?.split(':') ?? [];
  const kind = KINDS.find((known) => known === name);
  const value = rest.join(':');
  return kind && value ? { kind, value } : null;
}

export const hasLiveCricket = ({ tournaments, formats, teams }: CricketFilterSet): boolean =>
  [...tournaments, ...formats, ...teams].some(({ liveEventCount }) => liveEventCount > 0);

export const hasCricketChips = (filters: CricketFilterSet): boolean =>
  filters.tournaments.length > 0 || hasLiveCricket(filters);

export function isCricketChoiceOffered({ kind, value }: CricketChoice, filters: CricketFilterSet): boolean {
  if (kind === 'tournament') return filters.tournaments.some(({ tournamentId }) => tournamentId === value);
  if (kind === 'format') return filters.formats.some(({ format }) => format === value);
  return filters.teams.some(({ teamId }) => teamId === value);
}

/** The chip that counts: what the server no longer offers stands for all matches until it comes back. */
export function effectiveCricketChip(key: ChipKey, filters: CricketFilterSet, showLive: boolean): ChipKey {
  if (key === CRICKET_LIVE_FILTER) return showLive ? key : null;
  const choice = cricketChoiceOf(key);
  return choice && isCricketChoiceOffered(choice, filters) ? key : null;
}

const FIELDS = { tournament: 'cricketTournament', format: 'cricketFormat', team: 'cricketTeam' } as const;

/** What the events are asked for with. A search looks through all matches, whatever the chip. */
export function cricketEventFilters(
  key: ChipKey,
  searchText = '',
  teamId: string | null = null,
  showLive = false,
): Record<string, string | boolean> | undefined {
  if (teamId !== null) return { cricketTeam: teamId };
  if (searchText.trim()) return { cricketSearch: searchText.trim() };
  if (key === CRICKET_LIVE_FILTER) return { cricketLive: true };
  const choice = cricketChoiceOf(key);
  if (choice) return { [FIELDS[choice.kind]]: choice.value };
  return showLive ? { cricketLive: false } : undefined;
}

export const cricketFilterKey = (key: ChipKey, searchText = '', teamId: string | null = null): ChipKey =>
  teamSearchKey(searchText, teamId) ?? key;
