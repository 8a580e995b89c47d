/*
 * Checks the pure rules behind the weather views: codes to conditions, conditions to scenes,
 * figures to text, and cities to regions and order. Nothing is rendered.
 */
import { aWeatherCity } from '../../../../sandbox/samples/topics';

import { artScene, weatherCondition } from './weatherConditions';
import { formatRain, formatTemp, formatWhole } from './weatherFormats';
import { effectiveWeatherRegion, pinHotCitiesFirst, weatherRegionCounts } from './weatherRegions';

// The rows probe the edges and gaps of the ranges: 1.5 falls between two single codes, 52.5 lies
// inside 51 to 55, and 76 sits between two snow ranges.
test.each([
  [null, 'unknown'],
  [0, 'clear'],
  [1.5, 'unknown'],
  [48, 'fog'],
  [52.5, 'drizzle'],
  [57, 'freezingDrizzle'],
  [76, 'unknown'],
  [77, 'snow'],
  [86, 'snowShowers'],
  [99, 'thunderstorm'],
  [100, 'unknown'],
])('the weather code %s means %s', (code, key) => {
  expect(weatherCondition(code).key).toBe(key);
});

test('only a clear no makes it night', () => {
  expect(artScene('clear', null).body).toBe('sun');
  expect(artScene('partlyCloudy', false)).toMatchObject({ body: 'moon', bodyBehind: true, cloud: 'one' });
  // A storm scene leaves the body out, so the moon chosen for night does not show.
  expect(artScene('thunderstorm', false)).toMatchObject({ body: null, cloud: 'storm', fall: 'rain' });
});

test('a figure that was not measured is none, and zero is one', () => {
  expect([formatTemp(0), formatTemp(null)]).toEqual(['0.0', '—']);
  expect([formatWhole(64.6, '%'), formatWhole(null, '%')]).toEqual(['65%', '—']);
  // Rain keeps its decimals, where rounding would turn 0.35 into 0.
  expect([formatRain(0.35), formatRain(0), formatRain(undefined)]).toEqual(['0.35', '0', '—']);
});

test('cities are counted by region, and a region without cities is none', () => {
  // The first country tests trimming and case. The last two, unlisted and null, both land in
  // "other", which makes its count 2.
  const cities = [' INDIA ', 'France', 'Atlantis', null].map((country, at) =>
    aWeatherCity({ cityId: String(at), country, hotTagSlugs: at === 2 ? ['trending'] : [] }),
  );
  const counts = weatherRegionCounts(cities);
  expect(counts).toEqual([
    { region: 'asia', count: 1 },
    { region: 'europe', count: 1 },
    { region: 'other', count: 2 },
  ]);
  expect(effectiveWeatherRegion('europe', counts)).toBe('europe');
  expect(effectiveWeatherRegion('africa', counts)).toBeNull();
  // Only city 2 is hot; the others keep their order behind it.
  expect(pinHotCitiesFirst(cities).map(({ cityId }) => cityId)).toEqual(['2', '0', '1', '3']);
});
