/*
 * Pins down how incomplete answers about sports, weather and channels are read: which rows are
 * dropped, which values become null and which become 0. The tests hand raw bodies straight to the
 * coercions, so neither a store nor a network takes part.
 */
import {
  coerceCricketFilters,
  coerceFootballLiveCount,
  coerceFootballTournaments,
  coerceTennisPlayers,
  coerceWeatherCities,
  coerceYoutubeChannels,
  EMPTY_CRICKET_FILTERS,
} from './sports';

test('rows without what identifies them are left out', () => {
  const city = { cityId: 'c', name: 'Pune', eventNo: '7' };
  // An empty event number drops the second row and a numeric cityId the third, so one of three is
  // left.
  expect(
    coerceWeatherCities({ data: [city, { ...city, eventNo: '' }, { ...city, cityId: 1 }] }),
  ).toHaveLength(1);
  // A name of blanks counts as no name.
  expect(coerceFootballTournaments({ data: [{ tournamentId: 't', name: ' ' }, { name: 'Cup' }] })).toEqual(
    [],
  );
  expect(coerceYoutubeChannels({ data: [{ channelId: 'c' }, { channelId: 'c', name: 'C' }] })).toHaveLength(
    1,
  );
});

test('weather that was not measured is not zero, and a figure written as text is none', () => {
  const weather = { tempC: '31', humidityPct: 0, isDay: 'true', today: [] };
  // The empty city name is accepted here, unlike an empty event number.
  const [city] = coerceWeatherCities({ data: [{ cityId: 'c', name: '', eventNo: '7', weather }] });
  expect(city?.weather).toMatchObject({ tempC: null, humidityPct: 0, isDay: null, today: null });
});

test.each([
  [3, 3],
  [2.5, 0],
  [-1, 0],
  ['3', 0],
  [undefined, 0],
])('%p live matches are %p', (liveCount, count) => {
  expect(coerceFootballLiveCount({ liveCount })).toBe(count);
});

test('a team without a short name has its name, a player that of the country', () => {
  // The blanks around the name are trimmed before it also serves as the short name.
  const filters = coerceCricketFilters({ data: { teams: [{ teamId: 'i', name: ' India ' }] } });
  expect(filters.teams[0]).toMatchObject({ name: 'India', shortName: 'India' });
  const players = coerceTennisPlayers({ data: [{ playerId: 'p', name: 'P', countryCode: 'IN' }] });
  expect(players[0]).toMatchObject({ teamId: 'p', shortName: 'IN' });
  // One object for "none yet", or every read would look like a change.
  expect(coerceCricketFilters({ data: null })).toBe(EMPTY_CRICKET_FILTERS);
});
