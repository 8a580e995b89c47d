import { Suspense } from 'react';
import { View } from 'react-native';

import { lateComponent } from '@/core/lateComponent';

import type { EventHero } from '../eventHeroes';

const WeatherEventHero = lateComponent(async () => (await import('./WeatherEventHero')).WeatherEventHero);
const WeatherStatusBar = lateComponent(async () => (await import('./WeatherStatusBar')).WeatherStatusBar);

/** Until the hero's code is there. */
const ROOM = <View style={{ height: 308 }} />;

/** What the screen of a city's weather has of its own. */
export const WEATHER_EVENT: EventHero = {
  color: 'transparent', // it has one for each appearance
  hero: ({ event: { eventNo, title, metadata }, onBack, scrollY, marketsTop }) => (
    <Suspense fallback={ROOM}>
      <WeatherEventHero {...{ eventNo, title, metadata, onBack, scrollY, marketsTop }} />
    </Suspense>
  ),
  overlay: ({ scrollY, marketsTop }) => <WeatherStatusBar {...{ scrollY, marketsTop }} />,
};
