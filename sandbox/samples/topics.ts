/*
 * Makes sample rows for weather, a video channel and football. The city and the channel pass
 * through the app's own coercers by way of `sampleOf`, so a row that these leave out throws, while
 * the football makers just spread the given fields over fixed defaults. Fields replace whole
 * values at the top level: whoever changes a part of a nested object has to pass all of it.
 */
import { coerceWeatherCities, coerceYoutubeChannel } from '@/api/sports';

import type { weatherOf } from '../stories/weather';
import { aMarketSummary } from './markets';
import { sampleOf } from './sampleOf';

type Weather = ReturnType<typeof weatherOf>;

const WEATHER: Weather = {
  tempC: 27.5,
  feelsLikeC: 28,
  humidityPct: 74,
  windKmh: 12,
  weatherCode: 61,
  isDay: true,
  cloudCover: 88,
  rainMm: 1.4,
  today: { highC: 30, lowC: 20, rainChancePct: 35 },
};

const CITY = {
  cityId: 'chennai',
  name: 'Chennai',
  country: 'India',
  eventNo: '521',
  openMarketCount: 3,
  hotTagSlugs: ['trending'],
  weather: WEATHER,
};
/** It rains in Chennai. */
export const aWeatherCity = sampleOf(CITY, (row) => coerceWeatherCities({ data: [row] })[0]);
/**
 * Merges the fields into the full weather first, because `sampleOf` would replace `weather` as a
 * whole: `someWeather({ tempC: 31 })` still sends a humidity of 74 to the coercer.
 */
export const someWeather = (fields: Partial<Weather> = {}) =>
  aWeatherCity({ weather: { ...WEATHER, ...fields } }).weather!;

const CHANNEL = {
  channelId: 'UCgullylab',
  name: 'Gully Lab',
  handle: '@gullylab',
  category: 'science-technology',
  avatarUrl: null,
  subscriberCount: 4_930_000,
  viewCount: 1_538_160_000,
  videoCount: 1000,
  eventCount: 2,
  openMarketCount: 6,
  statsUpdatedAt: '2028-01-07T14:28:30.000Z',
};
export const aYoutubeChannel = sampleOf(CHANNEL, coerceYoutubeChannel);

/**
 * The casts widen the types, so that a test may pass null for a score or a number for
 * `injuryMinutes`, which inference from the values here would refuse.
 */
const LIVE = {
  status: 'live',
  homeScore: 1 as number | null,
  awayScore: 0 as number | null,
  minute: 63 as number | null,
  injuryMinutes: null as number | null,
  periodLabel: '2nd half' as string | null,
  hasLiveData: true,
  extraTime: false,
  penaltiesHome: null as number | null,
  penaltiesAway: null as number | null,
  updatedAt: '2028-01-07T14:30:00.000Z',
};
/** Brazil lead by a goal after 63 minutes. Also the content of a frame of the football channel. */
export const aFootballState = (fields: Partial<typeof LIVE> = {}) => ({ ...LIVE, ...fields });

/**
 * Cuts the `#` off the colour, since it would start a fragment in a URL: Brazil's badge is
 * `BRA-F7DF1E.svg`.
 */
const side = (teamId: string, name: string, shortName: string, color: string) => ({
  teamId,
  name,
  shortName,
  color,
  imageUrl: `http://localhost:8787/pictures/badge/${shortName}-${color.slice(1)}.svg`,
});
/** The `football` document of an event. */
export const aFootballDocument = (fields: object = {}) => ({
  matchId: 'f505',
  kickoffAt: '2028-01-07T13:20:00.000Z',
  home: side('301', 'Brazil', 'BRA', '#F7DF1E'),
  away: side('307', 'Japan', 'JPN', '#BC002D'),
  league: { tournamentId: '7001', name: 'International Friendlies', country: 'World', imageUrl: null },
  live: aFootballState(),
  matchResult: ['HOME', 'DRAW', 'AWAY'].map((outcome, i) => ({
    outcome,
    marketNo: String(301 + i),
    market: aMarketSummary({ marketNo: String(301 + i), title: ['Brazil', 'Draw', 'Japan'][i] }),
  })),
  marketIndex: [],
  stats: { items: [{ key: 'corners', home: 4, away: 2 }] },
  timeline: {
    halfTime: { home: 0, away: 0 },
    events: [
      { kind: 'goal', team: 'home', minute: 58, injuryMinute: 0, player: 'Caio Marques', playerOut: null },
    ],
  },
  lineups: null,
  ...fields,
});
