/*
 * Runs the Bitcoin page against a fake server through two sleeps of an hour each. After the first,
 * new markets must appear with a single round of requests; after the second, the requests fail and
 * the page must keep what is still open. The server's handlers read hour and failure at the time
 * of each call, so setting these changes the next answers.
 */
import { ThemeProvider } from '@shopify/restyle';
import { render, screen } from '@testing-library/react-native';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketRow } from '../../../../sandbox/samples/markets';
import { BitcoinFeedPage } from './BitcoinFeedPage';

jest.mock('../ExplorePathBanners', () => ({ ExplorePathBanners: () => null }));
// There is no push in it, so nothing that navigates can be pressed in this test.
jest.mock('@/navigation/useNavigationGuard', () => ({ useNavigationGuard: () => ({}) }));

const HOUR = 3_600_000;
/**
 * With metrics given, the provider draws its children at once instead of waiting for a native
 * measurement.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const ctx = { title: 'Bitcoin', topicsError: null, refetchTopics: async () => {} };

test('after an hour of sleep the next markets stand there, and after a failed request those that go on', async () => {
  await initI18n();
  setAppState('active');
  let hour = 1;
  let failure: FakeAnswer | null = null;
  const asked = serve({
    'GET /v1/markets/active': () => {
      // Counted from the moment of the request: the hourly market closes 30 minutes after it was
      // fetched, so an hour of sleep outlasts it.
      const closesIn = (ms: number) => ({ closesAt: new Date(Date.now() + ms).toISOString() });
      const data = [
        aMarketRow({
          marketNo: `m${hour}`,
          eventNo: `e${hour}`,
          title: `Hour ${hour}`,
          ...closesIn(HOUR / 2),
        }),
        aMarketRow({ marketNo: 'm9', eventNo: 'e9', title: 'Year', ...closesIn(999 * HOUR) }),
      ];
      return failure ?? { body: { data, total: 2 } };
    },
    'GET /v1/events/metadata/crypto': () =>
      failure ?? { body: { data: [{ eventNo: `e${hour}`, metadata: { type: 'hourly' } }] } },
  });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <BitcoinFeedPage {...{ ctx, scrollY: makeMutable(0) }} isActive contentTopPadding={0} />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  await pass(500);
  screen.getByText('Hour 1');

  const sleep = () => {
    setAppState('background');
    jest.setSystemTime(Date.now() + HOUR); // the phone's timers sleep, too
    // Forgets the earlier requests, so that the count starts with the waking.
    asked.length = 0;
    setAppState('active');
  };
  hour = 2;
  sleep();
  await pass(2000);
  screen.getByText('Hour 2');
  screen.getByText('Hourly Markets');
  // Another 20 seconds must bring no further requests: one for the markets and one for the
  // metadata make the 2.
  await pass(20_000);
  expect(asked.filter(({ route }) => /active|metadata/.test(route))).toHaveLength(2);

  failure = { status: 400 };
  sleep();
  await pass(2000);
  // By now Hour 2 closed half an hour ago, while Year has hundreds of hours left.
  screen.getByText('Year');
  expect(screen.queryByText('Hour 2')).toBeNull();
});
