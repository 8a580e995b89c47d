/** Parts of the world, by which the cities can be narrowed. */
import type { WeatherCity } from '@/api/sports';
import { hotTagOf } from '@/market/categoryList';

/**
 * Names must be in lower case, because the lookup lowers the country before it compares. Different
 * names of one country each need an entry, as "uk" and "united kingdom" have. "other" is empty on
 * purpose: it catches what is not listed.
 */
const COUNTRIES = {
  asia: [
    'india',
    'nepal',
    'bangladesh',
    'sri lanka',
    'pakistan',
    'bhutan',
    'maldives',
    'china',
    'taiwan',
    'japan',
    'south korea',
    'korea',
    'hong kong',
    'singapore',
    'malaysia',
    'indonesia',
    'thailand',
    'vietnam',
    'philippines',
  ],
  middleEast: [
    'united arab emirates',
    'uae',
    'saudi arabia',
    'qatar',
    'oman',
    'bahrain',
    'kuwait',
    'israel',
    'jordan',
    'turkey',
    'türkiye',
    'iran',
    'iraq',
    'lebanon',
  ],
  europe: [
    'france',
    'united kingdom',
    'uk',
    'england',
    'germany',
    'spain',
    'italy',
    'netherlands',
    'belgium',
    'switzerland',
    'austria',
    'portugal',
    'ireland',
    'sweden',
    'norway',
    'denmark',
    'finland',
    'poland',
    'czech republic',
    'czechia',
    'greece',
    'russia',
  ],
  americas: [
    'united states',
    'united states of america',
    'usa',
    'canada',
    'mexico',
    'brazil',
    'argentina',
    'chile',
    'colombia',
    'peru',
  ],
  africa: ['south africa', 'nigeria', 'kenya', 'egypt', 'morocco', 'ghana', 'ethiopia', 'tanzania'],
  oceania: ['australia', 'new zealand', 'fiji'],
  other: [],
} satisfies Record<string, string[]>;

export type WeatherRegion = keyof typeof COUNTRIES;
/**
 * Keeps the order in which the keys are written above, from "asia" to "other". The counts, and so
 * the chips, follow it.
 */
export const WEATHER_REGIONS = Object.keys(COUNTRIES) as WeatherRegion[];

/**
 * The table turned round, from country to region. A country listed under two regions would end up
 * in the later one.
 */
const regions = new Map(
  WEATHER_REGIONS.flatMap((region) => COUNTRIES[region].map((country) => [country, region] as const)),
);

/**
 * " INDIA " is trimmed and lowered to "india" and gives "asia". A country that is null or not
 * listed gives "other".
 */
export const weatherRegionOf = (country: string | null): WeatherRegion =>
  regions.get(country?.trim().toLowerCase() ?? '') ?? 'other';

export interface WeatherRegionCount {
  region: WeatherRegion;
  count: number;
}

/** The regions that have cities. */
export const weatherRegionCounts = (cities: readonly WeatherCity[]): WeatherRegionCount[] =>
  WEATHER_REGIONS.map((region) => ({ region, count: filterCitiesByRegion(cities, region).length })).filter(
    ({ count }) => count > 0,
  );

/** A region that has lost its cities is none until they are back. */
export const effectiveWeatherRegion = (
  selected: WeatherRegion | null,
  counts: readonly WeatherRegionCount[],
) => (counts.some(({ region }) => region === selected) ? selected : null);

/**
 * For null the very same array comes back, not a copy.
 */
export const filterCitiesByRegion = (cities: readonly WeatherCity[], region: WeatherRegion | null) =>
  region === null ? cities : cities.filter(({ country }) => weatherRegionOf(country) === region);

const isHot = ({ hotTagSlugs }: WeatherCity) => hotTagOf(hotTagSlugs) !== null;

/**
 * Two passes keep the order within each group and leave the given array as it was. Cities 0, 1, 2,
 * 3 with only 2 hot become 2, 0, 1, 3.
 */
export const pinHotCitiesFirst = (cities: readonly WeatherCity[]): WeatherCity[] => [
  ...cities.filter(isHot),
  ...cities.filter((city) => !isHot(city)),
];
