/*
 * Opens questions about tomorrow's weather in a city and works out its present weather. Nothing is
 * stored: `weatherOf` derives its figures from the world's clock and from random streams named
 * after the city and its local day or hour, so repeated calls within one moment agree. Both
 * functions read the same city row, whose rain figure is the chance in the question and the odds
 * in the simulation.
 */
import type { World } from '../world';
import { askOpinion } from './opinion';

/**
 * `utcHours` is a fixed offset without summer time, `high` is the middle of the daily highs in °C,
 * and `rain` is a probability from 0 to 1.
 */
export const CITIES = [
  { cityId: 'mumbai', name: 'Mumbai', country: 'India', utcHours: 5.5, high: 32, rain: 0.08 },
  { cityId: 'delhi', name: 'Delhi', country: 'India', utcHours: 5.5, high: 21, rain: 0.15 },
  { cityId: 'bengaluru', name: 'Bengaluru', country: 'India', utcHours: 5.5, high: 28, rain: 0.12 },
  { cityId: 'chennai', name: 'Chennai', country: 'India', utcHours: 5.5, high: 30, rain: 0.35 },
  { cityId: 'kolkata', name: 'Kolkata', country: 'India', utcHours: 5.5, high: 25, rain: 0.1 },
  { cityId: 'dubai', name: 'Dubai', country: 'United Arab Emirates', utcHours: 4, high: 26, rain: 0.05 },
  { cityId: 'london', name: 'London', country: 'United Kingdom', utcHours: 0, high: 9, rain: 0.55 },
  { cityId: 'new-york', name: 'New York', country: 'United States', utcHours: -5, high: 3, rain: 0.4 },
  { cityId: 'nairobi', name: 'Nairobi', country: 'Kenya', utcHours: 3, high: 26, rain: 0.3 },
  { cityId: 'leh', name: 'Leh', country: 'India', utcHours: 5.5, high: 2, rain: 0.2 },
];

/** Its weather station is out of order. */
export const CITY_WITHOUT_WEATHER = 'leh';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Between the warmest hour, three in the afternoon, and the coldest. */
const DAILY_SWING = 10;

export function openWeather(world: World, city: (typeof CITIES)[number]) {
  const now = world.now();
  // Tomorrow by Indian time, for cities elsewhere too: at 20:00 UTC on the 1st it is already the
  // 2nd in India, so this gives the 3rd.
  const tomorrow = new Date(now + DAY_MS + 5.5 * HOUR_MS).toISOString().slice(0, 10);
  const random = world.random.fork(`questions for ${city.name}, ${tomorrow}`);
  // The end, 18:30 UTC, is midnight in India, when the date in `localDate` is over there.
  const event = world.addEvent({
    title: `${city.name} weather tomorrow`,
    eventType: 'weather',
    tags: ['weather'],
    startsAtMs: now - 10 * HOUR_MS,
    endsAtMs: Date.parse(`${tomorrow}T18:30:00Z`),
    bannerUrl: `/pictures/banner/weather-${city.name}.svg`,
    homeCardStyle: city.cityId === 'chennai' ? 'gauge' : 'auto',
    metadata: { cityId: city.cityId, locationName: city.name, localDate: tomorrow },
  });
  const description = `Settles on the daily summary of the weather office for ${city.name}, published the next morning.`;
  const facets = { city: city.name };
  return askOpinion(world, event, [
    {
      facets,
      title: `Will it rain in ${city.name} tomorrow?`,
      chance: city.rain,
      description,
      tagSlugs: city.rain > 0.3 ? ['trending'] : [],
    },
    {
      facets,
      title: `Will ${city.name} reach ${city.high} °C tomorrow?`,
      chance: random.between(0.35, 0.65),
      description,
    },
    {
      facets,
      title: `Will ${city.name} stay below ${city.high - 12} °C all night?`,
      chance: random.between(0.2, 0.8),
      description,
    },
  ]);
}

/** The weather of a city now. It changes by the hour, and is the same for everybody who asks. */
export function weatherOf(world: World, { cityId, utcHours, high, rain }: (typeof CITIES)[number]) {
  // Shifted by the offset, so that plain division below yields local days and hours.
  const localMs = world.now() + utcHours * HOUR_MS;
  const hour = (localMs % DAY_MS) / HOUR_MS;
  // One stream for the whole local day keeps `highC` steady from hour to hour.
  const day = world.random.fork(`${cityId} ${Math.floor(localMs / DAY_MS)}`);
  const highC = high + Math.round(day.normal() * 2);
  // A new stream each local hour. The order of the draws below matters: moving one changes the
  // values of those after it.
  const random = world.random.fork(`${cityId} ${Math.floor(localMs / HOUR_MS)}`);
  // A cosine over 24 hours: 1 at 15:00, 0.5 at 9:00 and 21:00, 0 at 3:00. With a high of 32, nine
  // o'clock gives 32 - 10 * 0.5 = 27 °C.
  const warmth = (1 + Math.cos(((hour - 15) / 12) * Math.PI)) / 2;
  const tempC = Number((highC - DAILY_SWING * (1 - warmth)).toFixed(1));
  const isRaining = random.next() < rain;
  const cloudCover = isRaining ? random.whole(70, 100) : random.whole(0, 90);
  const windKmh = random.whole(3, 28);
  return {
    tempC,
    feelsLikeC: Number((tempC - windKmh / 12).toFixed(1)),
    humidityPct: random.whole(isRaining ? 75 : 35, isRaining ? 98 : 75),
    windKmh,
    weatherCode: codeOf(isRaining, cloudCover, tempC, random.next()),
    isDay: hour >= 6 && hour < 18,
    cloudCover,
    rainMm: isRaining ? random.whole(2, 80) / 10 : 0,
    today: { highC, lowC: highC - DAILY_SWING, rainChancePct: Math.round(rain * 100) },
  };
}

/** As the WMO numbers them. */
function codeOf(isRaining: boolean, cloudCover: number, tempC: number, luck: number) {
  // Dry weather goes by cloud alone, from 0 for a clear sky to 3 for an overcast one; `luck` plays
  // no part.
  if (!isRaining) return cloudCover > 80 ? 3 : cloudCover > 40 ? 2 : cloudCover > 15 ? 1 : 0;
  // Below 1 °C the rain falls as snow: 71 is snowfall, 85 snow showers.
  if (tempC < 1) return luck < 0.7 ? 71 : 85;
  if (luck < 0.15) return 95;
  // What thunder leaves over: drizzle in 25 of 100 cases, rain in 30, showers in 30.
  return luck < 0.4 ? 51 : luck < 0.7 ? 61 : 80;
}
