/** Which tennis matches a page lists, and in what order. */
import type { MatchListItem } from '@/features/feed/eventMarketList';
import { sortWithCatalogPinFirst } from '@/market/categoryList';
import type { EventRow } from '@/market/types';

import { eventTennisMatch } from '../matches/tennisMatch';
import { TENNIS_IN_PLAY_WINDOW_MS, tennisMatchState } from '../matches/tennisState';

/** Stands among the names of competitions. */
export const TENNIS_LIVE_FILTER = '__live__';

/** A competition, the matches in play, or null for all; undefined until the page or the user has chosen. */
export type TennisSelection = string | null | undefined;

export interface TennisCompetition {
  name: string;
  /** Of its events. */
  count: number;
}

export interface TennisChipSource {
  competitions: TennisCompetition[];
  /** Whether anything is in play. */
  showLive: boolean;
}

type Events = readonly EventRow[];
type Kind = ReturnType<typeof tennisMatchState>['kind'];

const competitionOf = (event: EventRow) => eventTennisMatch(event)?.competition ?? null;
const startOf = (event: EventRow) => {
  const startsAt = Date.parse(event.startsAt ?? '');
  return Number.isNaN(startsAt) ? Infinity : startsAt;
};

/** What isn't a match, such as the winner of a tournament, goes by its time alone. */
function stateOf(event: EventRow, now: number): Kind {
  const match = eventTennisMatch(event);
  if (match) return tennisMatchState({ match, eventStatus: event.status, winnerTradable: null, now }).kind;
  const startsAt = startOf(event);
  if (startsAt > now) return 'upcoming';
  return now <= startsAt + TENNIS_IN_PLAY_WINDOW_MS ? 'inPlay' : 'over';
}

export const isUnfinishedTennisMatch = (event: EventRow, now: number): boolean =>
  eventTennisMatch(event) !== null && stateOf(event, now) !== 'over';

export const hasTennisInPlay = (events: Events, now: number) =>
  events.some((event) => stateOf(event, now) === 'inPlay');

/** The busiest first. */
export function tennisCompetitions(events: Events): TennisCompetition[] {
  const counts = new Map<string, number>();
  for (const event of events) {
    const name = competitionOf(event);
    if (name) counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  return [...counts]
    .map(([name, count]) => ({ name, count }))
    .sort((one, other) =>
      one.count === other.count ? one.name.localeCompare(other.name) : other.count - one.count,
    );
}

export const tennisChipSource = (events: Events, now: number): TennisChipSource => ({
  competitions: tennisCompetitions(events),
  showLive: hasTennisInPlay(events, now),
});

/** What stays chosen after the events have changed. */
export function settledTennisSelection(
  previous: TennisSelection,
  competitions: readonly TennisCompetition[],
  showLive: boolean,
): TennisSelection {
  if (previous === TENNIS_LIVE_FILTER && !showLive) return null;
  if (previous !== undefined || competitions.length === 0) return previous;
  return showLive ? TENNIS_LIVE_FILTER : null;
}

/** What counts now: a competition that isn't there stays chosen, for when it comes back. */
export function effectiveTennisSelection(
  selection: TennisSelection,
  competitions: readonly TennisCompetition[],
  showLive: boolean,
): string | null {
  const settled = settledTennisSelection(selection, competitions, showLive) ?? null;
  const isListed = settled === TENNIS_LIVE_FILTER || competitions.some(({ name }) => name === settled);
  return isListed ? settled : null;
}

/** With a chip for the matches in play, "all" leaves those to it. */
export function filterTennisItems<Item extends MatchListItem>(
  items: readonly Item[],
  selection: string | null,
  now: number,
  showLive = false,
): Item[] {
  const isInPlay = ({ event }: Item) => stateOf(event, now) === 'inPlay';
  if (selection === TENNIS_LIVE_FILTER) return items.filter(isInPlay);
  if (selection !== null) return items.filter(({ event }) => competitionOf(event) === selection);
  return showLive ? items.filter((item) => !isInPlay(item)) : [...items];
}

const GROUPS: readonly Kind[] = ['inPlay', 'upcoming', 'over'];

/** In play, then by how soon it begins, then by how lately it began; what the catalogue pins stands before all. */
export function sortTennisItems<Item extends MatchListItem>(items: readonly Item[], now: number): Item[] {
  return sortWithCatalogPinFirst(
    items,
    ({ event }) => event.pinPriority,
    (rest) => {
      const keyed = rest.map((item) => {
        const group = GROUPS.indexOf(stateOf(item.event, now));
        const start = startOf(item.event);
        return { item, group, order: GROUPS[group] === 'over' ? -start : start };
      });
      keyed.sort((one, other) => {
        if (one.group !== other.group) return one.group - other.group;
        return one.order === other.order ? 0 : one.order - other.order; // two without a start: Infinity on both sides
      });
      return keyed.map(({ item }) => item);
    },
  );
}
