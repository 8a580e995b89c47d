/*
 * Builds the filter lists of the sport and topic pages by counting events at each request. A route
 * takes the unsettled events of its type, groups them by a metadata field or matches them to a
 * fixed list of teams, players, cities or channels, and adds the figures from countsOf. Groups
 * exist just where an event does, and team and player rows without events are dropped, whereas
 * channels are listed even with none. The live-stats routes stand apart: they read the measure of
 * a single event.
 */
import type { Area } from '../area';
import { notFound } from '../refusal';
import {
  CHANNELS,
  CITIES,
  CRICKET_NATIONS,
  CRICKET_TEAMS,
  FOOTBALL_TEAMS,
  TENNIS_PLAYERS,
} from '../stories/names';
import { weatherOf } from '../stories/weather';
import { iso } from '../wire/markets';
import type { ListedEvent } from '../world';

/** What the sport and topic feeds filter by, counted from the events that there are. All of it is public. */
export const area: Area = (app, { world }) => {
  // Settled events are left out here, once for all the lists below, so their counts cover open
  // business alone.
  const eventsOf = (eventType: string) =>
    [...world.events.values()].filter((event) => event.eventType === eventType && event.status !== 'settled');

  app.get('/v1/cricket/filters', () => {
    const events = eventsOf('cricket');
    // The competition's name serves as its id too. The picture comes from the first event; group
    // makes no empty groups, so there is one.
    const tournaments = group(events, ({ competition }) => competition).map(([name, all]) => ({
      tournamentId: name,
      name,
      imageUrl: all[0]!.metadata.tournamentImageUrl,
      ...countsOf(all),
    }));
    const formats = group(events, ({ formatString }) => formatString).map(([format, all]) => {
      return { format, ...countsOf(all) };
    });
    const teams = [...CRICKET_TEAMS, ...CRICKET_NATIONS]
      .map((team) => teamRow(team, events))
      .filter(hasEvents);
    return { data: { tournaments, formats, teams } };
  });

  app.get('/v1/football/tournaments', () => {
    const events = eventsOf('football');
    const rows = group(events, ({ tournamentId }) => tournamentId).map(([tournamentId, all]) => {
      const name = String(all[0]!.metadata.competition);
      // The address follows the pattern that the badge picture reads, letters, a hyphen and six
      // hex digits: "World Cup" asks for "Wor-0F766E".
      const imageUrl = `/pictures/badge/${name.slice(0, 3)}-0F766E.svg`;
      return { tournamentId, name, country: 'World', season: '2027-28', imageUrl, ...countsOf(all) };
    });
    return {
      data: rows,
      futuresCount: events.filter(({ metadata }) => metadata.isFuture === true).length,
      liveCount: events.filter(isLive).length,
    };
  });
  app.get('/v1/football/teams', () => {
    const events = eventsOf('football');
    return { data: FOOTBALL_TEAMS.map((team) => teamRow(team, events)).filter(hasEvents) };
  });
  app.get('/v1/tennis/players', () => {
    const events = eventsOf('tennis');
    const rows = TENNIS_PLAYERS.map(({ playerId, name, country }) => ({
      playerId,
      name,
      countryCode: country,
      imageUrl: `/pictures/face/${name.replace(' ', '-')}.svg`,
      eventCount: events.filter(takesPart(playerId)).length,
    }));
    return { data: rows.filter(hasEvents) };
  });

  app.get('/v1/weather/cities', () => {
    const events = eventsOf('weather');
    // An empty array drops a city without an event. For the others the first matching event alone
    // supplies the number, the open markets and the trending tag.
    const rows = CITIES.flatMap((city) => {
      const event = events.find(({ metadata }) => metadata.cityId === city.cityId);
      if (!event) return [];
      const { cityId, name, country } = city;
      const hotTagSlugs = event.markets.some(({ tagSlugs }) => tagSlugs.includes('trending'))
        ? ['trending']
        : [];
      const { eventNo } = event;
      const { openMarketCount } = countsOf([event]);
      return {
        cityId,
        name,
        country,
        eventNo,
        openMarketCount,
        hotTagSlugs,
        weather: weatherOf(world, city),
      };
    });
    return { data: rows };
  });

  const channelRow = (channel: (typeof CHANNELS)[number]) => {
    const events = eventsOf('youtube').filter(({ metadata }) => metadata.channelId === channel.channelId);
    // If an event measures this channel's subscribers, its latest value is shown, so that the row
    // agrees with what is being traded. Without such an event or value the fixed number from the
    // list is used.
    const counted = events.find(({ metadata }) => metadata.metric === 'subscribers');
    const { eventCount, openMarketCount } = countsOf(events);
    const { channelId, name, handle, category, subscribers } = channel;
    const subscriberCount = counted?.measure?.().at(-1) ?? subscribers;
    // The views follow the subscriber count shown, but the videos are derived from the fixed
    // number and so do not move with it: 1500 subscribers give 400 + 100 = 500 videos.
    return {
      channelId,
      name,
      handle,
      category,
      avatarUrl: `/pictures/badge/${name.slice(0, 2).toUpperCase()}-B91C1C.svg`,
      subscriberCount,
      viewCount: subscriberCount * 312,
      videoCount: 400 + (subscribers % 700),
      eventCount,
      openMarketCount,
      statsUpdatedAt: iso(world.now() - 90_000),
    };
  };
  app.get('/v1/youtube/channels', () => ({ data: CHANNELS.map(channelRow) }));
  app.get<{ Params: { channelId: string } }>('/v1/youtube/channels/:channelId', ({ params }) => {
    const channel = CHANNELS.find(({ channelId }) => channelId === params.channelId);
    if (!channel) throw notFound('Channel');
    return { data: channelRow(channel) };
  });

  // An event without a measure is answered as not found. Both routes below use the same series:
  // the first its last value, the second the whole of it.
  const countOf = (eventNo: string) => {
    const { measure } = world.event(eventNo);
    if (!measure) throw notFound('Count');
    return measure();
  };
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo/live-stats', ({ params }) => ({
    data: { value: countOf(params.eventNo).at(-1) },
  }));
  app.get<{ Params: { eventNo: string } }>('/v1/events/:eventNo/live-stats/history', ({ params }) => ({
    data: countOf(params.eventNo).map((value) => ({ value })),
  }));
};

/** Who wins a cup is an open question for weeks, but nothing is played in it. */
const isLive = ({ status, metadata }: ListedEvent) => status === 'live' && metadata.isFuture !== true;
const hasEvents = ({ eventCount }: { eventCount: number }) => eventCount > 0;
/**
 * Takes the id first and returns the test, so that it can be handed straight to filter.
 */
const takesPart = (id: string) => (event: ListedEvent) =>
  event.metadata.homeTeamId === id || event.metadata.awayTeamId === id;

/**
 * Adds up over the events given, so one event goes in as a list of one, and an empty list gives
 * zeros, which hasEvents then sorts out.
 */
function countsOf(events: ListedEvent[]) {
  const markets = events.flatMap((event) => event.markets);
  return {
    eventCount: events.length,
    liveEventCount: events.filter(isLive).length,
    openMarketCount: markets.filter(({ status }) => status === 'open').length,
  };
}

function teamRow({ teamId, name, short, color }: (typeof FOOTBALL_TEAMS)[number], events: ListedEvent[]) {
  // The colour's first character is cut off, so "#1D4ED8" goes into the address as "1D4ED8"; a "#"
  // there would start the fragment.
  const imageUrl = `/pictures/badge/${short}-${color.slice(1)}.svg`;
  return { teamId, name, shortName: short, imageUrl, ...countsOf(events.filter(takesPart(teamId))) };
}

/** Events under what they have in common; those without it are left out. */
function group(events: ListedEvent[], keyOf: (metadata: ListedEvent['metadata']) => unknown) {
  const groups = new Map<string, ListedEvent[]>();
  for (const event of events) {
    const key = keyOf(event.metadata);
    // Keys that are not strings are skipped. A Map keeps the order of insertion, so groups come in
    // the order of their first event, and events within a group keep theirs.
    if (typeof key === 'string') groups.set(key, [...(groups.get(key) ?? []), event]);
  }
  return [...groups];
}
