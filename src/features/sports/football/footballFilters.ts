/** What the football page can be narrowed to: matches in play, a competition, or who wins one. */
import type { FootballTournament } from '@/api/sports';
import type { EventRow } from '@/market/types';

import { eventFootballMatch } from '../matches/footballMatch';
import { footballMatchState } from '../matches/footballState';

export const FOOTBALL_LIVE_FILTER = 'live';
export const FOOTBALL_FUTURES_FILTER = 'futures';

/** One of the two above, a tournament's id, or null for all; undefined until there is something to choose from. */
export type FootballSelection = string | null | undefined;

export const hasLiveFootball = (tournaments: readonly FootballTournament[], liveCount = 0) =>
  liveCount > 0 || tournaments.some(({ liveEventCount }) => liveEventCount > 0);

export const hasFootballFutures = (futuresCount: number) => futuresCount > 0;

export function isLiveFootballEvent(event: EventRow): boolean {
  const match = eventFootballMatch(event);
  return match !== null && footballMatchState(match).kind === 'live';
}

/** Whether the server is asked for futures alone or for none; undefined where both may come. */
export function footballFutureFilter(
  offered: boolean,
  selected: boolean,
  wholeList: boolean,
): boolean | undefined {
  if (!offered) return undefined;
  if (selected) return true;
  return wholeList ? false : undefined;
}

interface Offer {
  tournaments: readonly FootballTournament[];
  showLive: boolean;
  showFutures: boolean;
}

/** The page begins with the matches in play; a chip that has gone leaves the whole list. */
export function settleSelection(
  selection: FootballSelection,
  { tournaments, showLive, showFutures }: Offer,
): FootballSelection {
  if (selection === undefined) {
    if (showLive) return FOOTBALL_LIVE_FILTER;
    return tournaments.length > 0 ? null : undefined;
  }
  const hasGone =
    (selection === FOOTBALL_LIVE_FILTER && !showLive) ||
    (selection === FOOTBALL_FUTURES_FILTER && !showFutures);
  return hasGone ? null : selection;
}

const withCountry = ({ name, country }: FootballTournament) =>
  country ? `${name.trim()} · ${country}` : name;
const keyOf = (label: string) => label.trim().toLowerCase();

/** Many countries have a Premier League, and some have it in two seasons at once. */
export function tournamentChipLabels(tournaments: readonly FootballTournament[]): Map<string, string> {
  const isRepeated = (labelOf: (tournament: FootballTournament) => string, tournament: FootballTournament) =>
    tournaments.filter((other) => keyOf(labelOf(other)) === keyOf(labelOf(tournament))).length > 1;
  return new Map(
    tournaments.map((tournament) => {
      const { tournamentId, name, season } = tournament;
      if (!isRepeated((one) => one.name, tournament)) return [tournamentId, name];
      const label = withCountry(tournament);
      return [tournamentId, season && isRepeated(withCountry, tournament) ? `${label} ${season}` : label];
    }),
  );
}
