import type { EventHero } from '../eventHeroes';
import { WeatherEventHero } from './WeatherEventHero';
import { WeatherStatusBar } from './WeatherStatusBar';

/** What the screen of a city's weather has of its own. */
export const WEATHER_EVENT: EventHero = {
  color: 'transparent', // it has one for each appearance
  hero: ({ event: { eventNo, title, metadata }, onBack, scrollY, marketsTop }) => (
    <WeatherEventHero {...{ eventNo, title, metadata, onBack, scrollY, marketsTop }} />
  ),
  overlay: ({ scrollY, marketsTop }) => <WeatherStatusBar {...{ scrollY, marketsTop }} />,
};
