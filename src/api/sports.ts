/** What the sport and topic feeds filter by: tournaments, teams, players, channels, cities. Open to everyone. */
import {
  isRecord,
  readList,
  readNumberOrNull,
  readRecord,
  readText,
  readTextOrNull,
  readTexts,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftReadFn } from './adapters';
import { getPublicJson } from './publicJson';
import { path } from './request';

/**
 * For counts where unknown may be shown as 0. It adds no check of its own for fractions or
 * negative numbers; readWholeCount does that.
 */
const readCount = (value: unknown) => readNumberOrNull(value) ?? 0;

/**
 * Null says that a figure is not known and has to stay apart from a measured 0: a humidity of 0 is
 * kept, while a temperature sent as the text "31" becomes null.
 */
export interface CityWeather {
  tempC: number | null;
  feelsLikeC: number | null;
  humidityPct: number | null;
  windKmh: number | null;
  /** As the WMO numbers them. */
  weatherCode: number | null;
  cloudCover: number | null;
  rainMm: number | null;
  /**
   * Null for whatever is not a real boolean, the text "true" included, so test it against false
   * before taking it for night.
   */
  isDay: boolean | null;
  /**
   * Null as a whole when the server sends no record for the day; inside a record each figure can
   * still be null by itself.
   */
  today: { highC: number | null; lowC: number | null; rainChancePct: number | null } | null;
}

export interface WeatherCity {
  cityId: string;
  name: string;
  country: string | null;
  weather: CityWeather | null;
  /** The event whose markets are about this city. */
  eventNo: string;
  /**
   * 0 also when the server sends no number, so it can't tell "none" from "not told".
   */
  openMarketCount: number;
  hotTagSlugs: string[];
}

/**
 * The caller has to make sure that it passes a record. Each figure is read by itself, so one that
 * is unusable leaves the others standing.
 */
function coerceCityWeather(weather: UnknownRecord): CityWeather {
  const { today } = weather;
  return {
    tempC: readNumberOrNull(weather.tempC),
    feelsLikeC: readNumberOrNull(weather.feelsLikeC),
    humidityPct: readNumberOrNull(weather.humidityPct),
    windKmh: readNumberOrNull(weather.windKmh),
    weatherCode: readNumberOrNull(weather.weatherCode),
    cloudCover: readNumberOrNull(weather.cloudCover),
    rainMm: readNumberOrNull(weather.rainMm),
    isDay: typeof weather.isDay === 'boolean' ? weather.isDay : null,
    today: isRecord(today)
      ? {
          highC: readNumberOrNull(today.highC),
          lowC: readNumberOrNull(today.lowC),
          rainChancePct: readNumberOrNull(today.rainChancePct),
        }
      : null,
  };
}

/**
 * Rows for which the reader returns null are left out, so the result can be shorter than the list
 * that was sent.
 */
export function coerceWeatherCities(body: unknown): WeatherCity[] {
  return readList(readRecord(body).data, (city) => {
    const eventNo = readText(city.eventNo);
    // The id and the name need only be strings, so an empty name passes. The event number must
    // hold text, as it is what leads from the city to its markets.
    if (typeof city.cityId !== 'string' || typeof city.name !== 'string' || eventNo === '') return null;
    // A city without a weather record stays in the list with null for its weather, because its
    // markets can be shown all the same.
    return {
      cityId: city.cityId,
      name: city.name,
      country: readTextOrNull(city.country),
      weather: isRecord(city.weather) ? coerceCityWeather(city.weather) : null,
      eventNo,
      openMarketCount: readCount(city.openMarketCount),
      hotTagSlugs: readTexts(city.hotTagSlugs),
    };
  });
}

export interface YoutubeChannel {
  channelId: string;
  name: string;
  handle: string | null;
  avatarUrl: string | null;
  category: string | null;
  /**
   * The channel's own three figures are null when unknown, whereas the two counts of events and
   * markets below fall back to 0.
   */
  subscriberCount: number | null;
  viewCount: number | null;
  videoCount: number | null;
  eventCount: number;
  openMarketCount: number;
  statsUpdatedAt: string | null;
}

/**
 * Serves both as the row reader of the channel list and as the reader of a single channel. Null
 * drops the row from the list, and for a single channel it is the result itself.
 */
export function coerceYoutubeChannel(value: unknown): YoutubeChannel | null {
  const channel = readRecord(value);
  const channelId = readText(channel.channelId);
  const name = readText(channel.name);
  if (!channelId || !name) return null;
  return {
    channelId,
    name,
    handle: readTextOrNull(channel.handle),
    avatarUrl: readTextOrNull(channel.avatarUrl),
    category: readTextOrNull(channel.category),
    subscriberCount: readNumberOrNull(channel.subscriberCount),
    viewCount: readNumberOrNull(channel.viewCount),
    videoCount: readNumberOrNull(channel.videoCount),
    eventCount: readCount(channel.eventCount),
    openMarketCount: readCount(channel.openMarketCount),
    statsUpdatedAt: readTextOrNull(channel.statsUpdatedAt),
  };
}

export const coerceYoutubeChannels = (body: unknown) => readList(readRecord(body).data, coerceYoutubeChannel);

interface EventCounts {
  eventCount: number;
  liveEventCount: number;
}

/**
 * Spread into the results for tournaments, formats and teams, so that all of them treat a missing
 * count alike, as 0.
 */
const coerceCounts = (row: UnknownRecord): EventCounts => ({
  eventCount: readCount(row.eventCount),
  liveEventCount: readCount(row.liveEventCount),
});

export interface CricketTournament extends EventCounts {
  tournamentId: string;
  name: string;
  imageUrl: string | null;
  openMarketCount: number;
}

export interface FootballTournament extends CricketTournament {
  country: string | null;
  season: string | null;
}

/**
 * Takes any value, since the football reader passes its raw row through here too. Without an id or
 * a name there is nothing to select or show, so the row is given up.
 */
export function coerceCricketTournament(value: unknown): CricketTournament | null {
  const tournament = readRecord(value);
  const tournamentId = readText(tournament.tournamentId);
  const name = readText(tournament.name);
  if (!tournamentId || !name) return null;
  return {
    tournamentId,
    name,
    imageUrl: readTextOrNull(tournament.imageUrl),
    ...coerceCounts(tournament),
    openMarketCount: readCount(tournament.openMarketCount),
  };
}

/**
 * The shared fields and the check for id and name come from the cricket reader. Its result has no
 * country or season, so these are read from the raw value once more. A null from that reader is
 * passed on by the && and drops the row.
 */
export function coerceFootballTournament(value: unknown): FootballTournament | null {
  const tournament = coerceCricketTournament(value);
  const { country, season } = readRecord(value);
  return tournament && { ...tournament, country: readTextOrNull(country), season: readTextOrNull(season) };
}

/**
 * All three parts come from one answer: the tournaments from its data list, the two counts from
 * fields beside that list.
 */
export interface FootballTournaments {
  tournaments: FootballTournament[];
  /** Competitions whose winner can be traded. */
  futuresCount: number;
  liveCount: number;
}

export const coerceFootballTournaments = (body: unknown) =>
  readList(readRecord(body).data, coerceFootballTournament);

/**
 * Accepts nothing but whole numbers: 3 stays 3, while 2.5, the text "3" and a missing value give
 * 0. Math.max turns -1 into 0, so the result can't be negative.
 */
const readWholeCount = (value: unknown) => (Number.isInteger(value) ? Math.max(0, Number(value)) : 0);

export const coerceFootballFuturesCount = (body: unknown) => readWholeCount(readRecord(body).futuresCount);
export const coerceFootballLiveCount = (body: unknown) => readWholeCount(readRecord(body).liveCount);

export interface CricketFormat extends EventCounts {
  format: string;
}

export interface CricketTeam extends EventCounts {
  teamId: string;
  name: string;
  /**
   * Filled with the full name when the server has no short one, so it can be shown without a
   * check.
   */
  shortName: string;
  imageUrl: string | null;
}

export interface CricketFilters {
  tournaments: CricketTournament[];
  formats: CricketFormat[];
  teams: CricketTeam[];
}

/**
 * Returned as this very object whenever there is no data, so that comparing by reference sees no
 * change between two empty reads. Changing it in place would alter every later empty result.
 */
export const EMPTY_CRICKET_FILTERS: CricketFilters = { tournaments: [], formats: [], teams: [] };

/**
 * The format's own text is what identifies the row, so a row without it is dropped.
 */
export function coerceCricketFormat(value: unknown): CricketFormat | null {
  const row = readRecord(value);
  const format = readText(row.format);
  return format ? { format, ...coerceCounts(row) } : null;
}

export function coerceCricketTeam(value: unknown): CricketTeam | null {
  const team = readRecord(value);
  const teamId = readText(team.teamId);
  const name = readText(team.name);
  if (!teamId || !name) return null;
  // A team sent as " India " without a short name gets "India" for both, as the name is already
  // trimmed here.
  const shortName = readText(team.shortName) || name;
  return { teamId, name, shortName, imageUrl: readTextOrNull(team.imageUrl), ...coerceCounts(team) };
}

/**
 * Each list has its own row reader, so a bad row costs just itself and leaves the other lists
 * untouched.
 */
export function coerceCricketFilters(body: unknown): CricketFilters {
  const { data } = readRecord(body);
  if (!isRecord(data)) return EMPTY_CRICKET_FILTERS;
  return {
    tournaments: readList(data.tournaments, coerceCricketTournament),
    formats: readList(data.formats, coerceCricketFormat),
    teams: readList(data.teams, coerceCricketTeam),
  };
}

/** A team or a player to search a feed for. */
export interface FeedTeam {
  /**
   * For tennis this holds the player's id, so it must not be taken for the id of a team there.
   */
  teamId: string;
  name: string;
  /**
   * Null when the server has none; unlike in CricketTeam, the full name does not step in.
   */
  shortName: string | null;
  imageUrl: string | null;
  eventCount: number;
}

/**
 * The two field names say where a sport keeps its id and its short text. A tennis row with
 * playerId "p" and countryCode "IN" comes out with teamId "p" and shortName "IN", so one shape
 * serves both sports.
 */
const coerceFeedTeams = (body: unknown, idField: string, shortField: string): FeedTeam[] =>
  readList(readRecord(body).data, (row) => {
    const teamId = readText(row[idField]);
    const name = readText(row.name);
    if (!teamId || !name) return null;
    return {
      teamId,
      name,
      shortName: readTextOrNull(row[shortField]),
      imageUrl: readTextOrNull(row.imageUrl),
      eventCount: readCount(row.eventCount),
    };
  });

export const coerceFootballTeams = (body: unknown) => coerceFeedTeams(body, 'teamId', 'shortName');
export const coerceTennisPlayers = (body: unknown) => coerceFeedTeams(body, 'playerId', 'countryCode');

export const getYoutubeChannels = async () =>
  coerceYoutubeChannels(await getPublicJson('/v1/youtube/channels'));

/**
 * The channel lies under data. If that holds no usable channel the result is null rather than an
 * error, and callers have to handle it.
 */
export const getYoutubeChannel = async (channelId: string) =>
  coerceYoutubeChannel(readRecord(await getPublicJson(path`/v1/youtube/channels/${channelId}`)).data);

/**
 * One request feeds all three readers, so the list and its counts stem from the same moment.
 */
export async function getFootballTournaments(): Promise<FootballTournaments> {
  const body = await getPublicJson('/v1/football/tournaments');
  return {
    tournaments: coerceFootballTournaments(body),
    futuresCount: coerceFootballFuturesCount(body),
    liveCount: coerceFootballLiveCount(body),
  };
}

export const getCricketFilters = async () => coerceCricketFilters(await getPublicJson('/v1/cricket/filters'));
export const getFootballTeams = async () => coerceFootballTeams(await getPublicJson('/v1/football/teams'));
export const getTennisPlayers = async () => coerceTennisPlayers(await getPublicJson('/v1/tennis/players'));

/**
 * The endpoints join the shared userApi, so their results live in its cache and follow its tags.
 * Weather comes through the typed client and gives its coercion to qraftReadFn; the others use
 * getters that have coerced the body already.
 */
export const sportsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getWeatherCities: build.query({
      // The void parameter gives the query its argument type, which lets the hook be called with
      // no argument.
      queryFn: (_none: void) => qraftReadFn(() => client().v1.weatherControllerCities(), coerceWeatherCities),
      providesTags: [{ type: TAG.WeatherCities, id: 'LIST' }],
    }),
    getYoutubeChannels: build.query({
      queryFn: (_none: void) => qraftReadFn(getYoutubeChannels),
      providesTags: [{ type: TAG.YoutubeChannels, id: 'LIST' }],
    }),
    getYoutubeChannel: build.query({
      queryFn: (channelId: string) => qraftReadFn(() => getYoutubeChannel(channelId)),
      // Tagged by its own id, so invalidating the tag LIST refreshes the list of channels but not
      // a single one that is open.
      providesTags: (_channel, _error, channelId) => [{ type: TAG.YoutubeChannels, id: tagId(channelId) }],
    }),
    getFootballTournaments: build.query({
      queryFn: (_none: void) => qraftReadFn(getFootballTournaments),
      providesTags: [{ type: TAG.FootballTournaments, id: 'LIST' }],
    }),
    getCricketFilters: build.query({
      queryFn: (_none: void) => qraftReadFn(getCricketFilters),
      providesTags: [{ type: TAG.CricketFilters, id: 'LIST' }],
    }),
    getFootballTeams: build.query({
      queryFn: (_none: void) => qraftReadFn(getFootballTeams),
      providesTags: [{ type: TAG.FootballTeams, id: 'LIST' }],
    }),
    getTennisPlayers: build.query({
      queryFn: (_none: void) => qraftReadFn(getTennisPlayers),
      providesTags: [{ type: TAG.TennisPlayers, id: 'LIST' }],
    }),
  }),
});

/**
 * RTK Query derives these names from the endpoints, so renaming an endpoint renames its hook too.
 */
export const {
  useGetWeatherCitiesQuery,
  useGetYoutubeChannelsQuery,
  useGetYoutubeChannelQuery,
  useGetFootballTournamentsQuery,
  useGetCricketFiltersQuery,
  useGetFootballTeamsQuery,
  useGetTennisPlayersQuery,
} = sportsApi;
