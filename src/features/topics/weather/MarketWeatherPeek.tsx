import type { DisplayMarket } from '@/market/types';

import { isWeatherTopic } from '../topicFeed';
import { useWeatherCities } from './useWeatherCities';
import { WeatherPeek } from './WeatherPeek';

/** The weather now over a screen about tomorrow's; nothing for other markets. */
export function MarketWeatherPeek({ market }: { market: Pick<DisplayMarket, 'category' | 'eventNo'> }) {
  const { category, eventNo } = market;
  const { cities } = useWeatherCities(isWeatherTopic('', category, '') && Boolean(eventNo));
  const city = cities.find((one) => one.eventNo === eventNo);
  return city?.weather ? <WeatherPeek city={city} /> : null;
}
