/*
 * Renders the weather hero and its status bar, and checks the texts, the number of requests and
 * the animated opacity. open serves the given cities, wraps the hero in the providers it needs,
 * waits a second and hands back the requests for counting. The store outlives a test, so its
 * request cache is emptied after each one.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aWeatherCity } from '../../../../sandbox/samples/topics';
import { WeatherEventHero } from './WeatherEventHero';
import { WeatherStatusBar } from './WeatherStatusBar';

const METRICS = {
  frame: { x: 0, y: 0, width: 393, height: 800 },
  insets: { top: 40, left: 0, right: 0, bottom: 0 },
};

/**
 * The figures sit on the edges of the formatting: -0.4 has to come out as 0° without a minus,
 * -2.24 as -2.2 and 12.6 as 13, while the missing low is the only dash.
 */
const WEATHER = {
  tempC: -0.4,
  feelsLikeC: -2.24,
  humidityPct: 80,
  windKmh: 12.6,
  weatherCode: 95,
  cloudCover: 40,
  rainMm: 0.35,
  isDay: false,
  today: { highC: 3, lowC: null, rainChancePct: 55 },
};

async function open(cities: object[], metadata: object = {}) {
  const requests = serve({ 'GET /v1/weather/cities': { body: { data: cities } } });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <WeatherEventHero eventNo="501" title="Rain?" metadata={{ ...metadata }} onBack={jest.fn()} />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  await pass(1000);
  return requests;
}

beforeAll(() => initI18n());
beforeEach(() => setAppState('active'));
afterEach(() => act(() => void store.dispatch(userApi.util.resetApiState())));

test('the city of the event with its weather, and a dash for what was not measured', async () => {
  await open(
    [
      aWeatherCity({ eventNo: '500', name: 'Delhi' }),
      aWeatherCity({ eventNo: '501', name: 'Leh', country: 'India', weather: WEATHER }),
    ],
    { locationName: 'Somewhere', localDate: '2028-01-08' },
  );
  // getByText throws when a text is missing or appears twice, so each lookup is a check in itself.
  for (const text of [
    'Leh, India',
    '0°',
    'Thunderstorm',
    'Feels like -2.2 °C',
    '40%',
    '0.35 mm',
    '13 km/h',
  ]) {
    screen.getByText(text);
  }
  screen.getByText(/Jan/);
  screen.getByText('3.0 °C');
  screen.getByText('—');
});

// The first case also has a date that can't be read, and the second a place name of blanks, which
// must give way to the title.
test.each([
  ['its place', { locationName: 'Leh', localDate: 'soon' }, 'Leh'],
  ['its title', { locationName: ' ' }, 'Rain?'],
])('an event whose city is not listed shows %s and claims no weather', async (_case, metadata, name) => {
  await open([aWeatherCity({ eventNo: '500', name: 'Delhi' })], metadata);
  screen.getByText(name);
  screen.getByText('Weather unavailable');
  // The large temperature, the four figures of now and the three of today make eight.
  expect(screen.getAllByText('—')).toHaveLength(8);
  // The feels-like line is left out altogether instead of holding a dash, and the unreadable date
  // must not show up as "Invalid Date".
  expect(screen.queryByText(/Feels like|Invalid/)).toBeNull();
});

test('nothing is asked for while the app is in the background, and the weather stays', async () => {
  const requests = await open([aWeatherCity({ eventNo: '501', name: 'Leh', weather: WEATHER })]);
  setAppState('background');
  await pass(700_000);
  expect(requests).toHaveLength(1);
  screen.getByText('Thunderstorm');
  // The text is looked for again before any time passes, so the weather has to be there before the
  // new answer is.
  setAppState('active');
  screen.getByText('Thunderstorm');
  await pass(1000);
  expect(requests).toHaveLength(2);
});

test('the status bar is filled just before the markets get there', async () => {
  const scrollY = makeMutable(0);
  const marketsTop = makeMutable(0);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <WeatherStatusBar {...{ scrollY, marketsTop }} />
      </StoreProviders>
    </SafeAreaProvider>,
  );
  // Each step gives where the markets begin, how far the screen is scrolled and the expected
  // opacity. With markets at 300 and an inset of 40, they meet the status bar at 260, where it has
  // to be full; 12 points earlier it is half.
  const steps = [
    [0, 0, 0], // nobody knows yet where the markets begin
    [300, 0, 0],
    [300, 248, 0.5],
    [300, 260, 1],
    [300, 900, 1],
  ] as const;
  for (const [top, scrolled, opacity] of steps) {
    marketsTop.set(top);
    scrollY.set(scrolled);
    await pass(50);
    expect(screen.getByTestId('weather-status-bar')).toHaveAnimatedStyle({ opacity });
  }
});
