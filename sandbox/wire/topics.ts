import { crest, type Team } from '../stories/teams';
import type { ListedEvent, World } from '../world';

/** What the topic pages filter by is counted from the events that there are. */
export const eventsOf = (world: World, eventType: string) =>
  [...world.events.values()].filter((event) => event.eventType === eventType && event.status !== 'settled');

/** Who wins a cup is an open question for weeks, but nothing is played in it. */
export const isLive = ({ status, metadata }: ListedEvent) => status === 'live' && metadata.isFuture !== true;

export const takesPart = (id: string) => (event: ListedEvent) =>
  event.metadata.homeTeamId === id || event.metadata.awayTeamId === id;

export function countsOf(events: ListedEvent[]) {
  const markets = events.flatMap((event) => event.markets);
  return {
    eventCount: events.length,
    liveEventCount: events.filter(isLive).length,
    openMarketCount: markets.filter(({ status }) => status === 'open').length,
  };
}

/** The teams that play in one of these events. */
export function teamRows(teams: Team[], events: ListedEvent[]) {
  const rows = teams.map((team) => {
    const { teamId, name, short } = team;
    const counts = countsOf(events.filter(takesPart(teamId)));
    return { teamId, name, shortName: short, imageUrl: crest(team), ...counts };
  });
  return rows.filter(({ eventCount }) => eventCount > 0);
}

/** Events under what they have in common; those without it are left out. */
export function groupEvents(events: ListedEvent[], keyOf: (metadata: ListedEvent['metadata']) => unknown) {
  const groups = new Map<string, ListedEvent[]>();
  for (const event of events) {
    const key = keyOf(event.metadata);
    if (typeof key === 'string') groups.set(key, [...(groups.get(key) ?? []), event]);
  }
  return [...groups];
}
