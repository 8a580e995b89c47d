/*
 * Lists the cities that have a weather event, joining the fixed city list with the world's events
 * by cityId. Cities without an event drop out, because flatMap gets an empty array for them.
 */
import type { Area } from '../area';
import { CITIES, CITY_WITHOUT_WEATHER, weatherOf } from '../stories/weather';
import { countsOf, eventsOf } from '../wire/topics';

/** Cities that there is a question about, with their weather now. */
export const area: Area = (app, { world, switches }) => {
  app.get('/v1/weather/cities', () => {
    const events = eventsOf(world, 'weather');
    const rows = CITIES.flatMap((city) => {
      const event = events.find(({ metadata }) => metadata.cityId === city.cityId);
      if (!event) return [];
      const { cityId, name, country } = city;
      const isTrending = event.markets.some(({ tagSlugs }) => tagSlugs.includes('trending'));
      // One chosen city reports null weather. For the others, fields set under the switch
      // `weather:<cityId>` override the computed ones, and an unset switch changes nothing.
      return {
        cityId,
        name,
        country,
        eventNo: event.eventNo,
        openMarketCount: countsOf([event]).openMarketCount,
        hotTagSlugs: isTrending ? ['trending'] : [],
        weather:
          cityId === CITY_WITHOUT_WEATHER
            ? null
            : {
                ...weatherOf(world, city),
                ...(switches.flags.get(`weather:${cityId}`) as object | undefined),
              },
      };
    });
    return { data: rows };
  });
};
