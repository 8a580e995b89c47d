/*
 * Tests the hero and the market card through what a user meets: texts, roles and labels, inside
 * the providers that both need. The clock starts each test at the same moment, `serve` gives the
 * answers and records the requests, and `pass` lets time go by, so the tests can count how often
 * the number is asked for. Store and request cache are shared by all tests, so what one leaves
 * there has to be cleared.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactElement } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { YouTubeEventHero } from './YouTubeEventHero';
import { YouTubeMarketCard } from './YouTubeMarketCard';

/**
 * Given up front so that SafeAreaProvider draws its children at once, without waiting for a native
 * measurement.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 393, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
/**
 * Built from local parts, where month 0 is January, so the notch reads 09:05 in whatever time zone
 * the tests run.
 */
const NOW = new Date(2028, 0, 7, 9, 5).getTime();

const inApp = (element: ReactElement) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{element}</ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);

beforeAll(() => initI18n());
beforeEach(() => {
  jest.setSystemTime(NOW);
  setAppState('active');
});
// The hero tests all use event 501. An answer left in the cache would spare a later test its
// request and spoil the count.
afterEach(() => act(() => void store.dispatch(userApi.util.resetApiState())));

describe('the hero', () => {
  const VIDEO = { subjectType: 'video', metric: 'views', videoId: 'v' };
  const stats = 'GET /v1/events/501/live-stats';
  // Read anew for each request, so a test can change the number between two of them.
  let views: number;

  // Draws the hero with a live video and returns the growing list of requests. The given props
  // come last and replace the defaults.
  function open(props: Partial<ComponentProps<typeof YouTubeEventHero>> = {}) {
    views = 900;
    const requests = serve({ [stats]: () => ({ body: { data: { value: views } } }) });
    const view = { title: 'The newest video', categoryLabel: 'YOUTUBE', isLive: true };
    render(
      inApp(
        <YouTubeEventHero
          {...{ view, eventNo: '501', bannerUrl: null, metadata: VIDEO, onBack: jest.fn() }}
          {...props}
        />,
      ),
    );
    return requests;
  }
  // Finds the counter by its role and its label of digits and commas. "2,900" becomes 2900; one
  // comma is taken out, which is enough for the numbers used here.
  const counter = () =>
    Number(screen.getByRole('img', { name: /^[\d,]+$/ }).props['aria-label'].replace(',', ''));

  test('the number counts on from where it was, also after a time in which nobody looked', async () => {
    const requests = open();
    // Before the first answer there is a skeleton and no counter.
    expect(screen.queryByRole('img')).toBeNull();
    await pass(1000);
    expect(counter()).toBe(900);
    screen.getByText('Current views');
    screen.getByText('09:05');

    // Five minutes in the background bring no second request, and the notch still tells the old
    // time.
    setAppState('background');
    await pass(300_000);
    expect(requests).toHaveLength(1);
    screen.getByText('09:05');
    views = 2900;
    setAppState('active');
    // Checked before any time passes: the old number is there at once, not a skeleton, and the
    // clock has already caught up.
    expect(counter()).toBe(900);
    screen.getByText('09:10');
    // By now the second answer is in and the number is on its way, so it lies strictly between the
    // old and the new one.
    await pass(1500);
    expect(requests).toHaveLength(2);
    expect(counter()).toBeGreaterThan(900);
    expect(counter()).toBeLessThan(2900);
    await pass(20_000);
    expect(counter()).toBe(2900);
  });

  test('nobody asks for the number while the markets fill the screen', async () => {
    const scrollY = makeMutable(0);
    // The hero is out of sight once the scrolling reaches marketsTop. At 300 a whole minute passes
    // without a request; a single point back, at 299, the next one goes out within a second.
    const requests = open({ scrollY, marketsTop: makeMutable(300) });
    await pass(21_500);
    expect(requests).toHaveLength(2);
    scrollY.set(300);
    await pass(60_000);
    expect(requests).toHaveLength(2);
    scrollY.set(299);
    await pass(1000);
    expect(requests).toHaveLength(3);
  });

  test('without a number to follow nothing is asked for, and an empty question gives way to the title', async () => {
    // The hook finds no metric for a video paired with `subscribers`, so the counter is not drawn
    // and no request is made.
    const requests = open({ metadata: { ...VIDEO, metric: 'subscribers' }, question: '  ' });
    await pass(1000);
    expect(requests).toEqual([]);
    expect(screen.queryByText(/^Current/)).toBeNull();
    // Once in the header, and once in the card where the blank question would be.
    expect(screen.getAllByText('The newest video')).toHaveLength(2);
    expect(screen.queryByRole('button', { name: 'View markets' })).toBeNull();
  });
});

describe('a market', () => {
  // Shared by the tests of this block, of which only the first presses a side or opens the market.
  const onTrade = jest.fn();
  const onOpen = jest.fn();

  // Null labels make the card fall back on Yes and No. The given fields come last and win over the
  // defaults.
  function draw(fields: object = {}) {
    const event = anEvent({ eventType: 'youtube' });
    const summary = aMarketSummary({
      title: 'Will it?',
      yesOutcomeLabel: null,
      noOutcomeLabel: null,
      ...fields,
    });
    const market = mapEventMarketSummary(summary, event);
    render(inApp(<YouTubeMarketCard {...{ market, onOpen, onTrade }} imageUrl={null} />));
  }
  const minutesAgo = (minutes: number) => new Date(NOW - minutes * 60_000).toISOString();

  test('a certain outcome leaves the other a price, and both can be pressed by anybody', () => {
    // One and a half minutes are rounded down to "1 min" in the footer.
    const traded = { tradeCount: 1, updatedAt: minutesAgo(1.5) };
    // The price of 0 for no is not shown as it is: the side falls back on the chance, where the
    // floor of 0.01 applies.
    draw({ yesRealtimePrice: '10', noRealtimePrice: '0', tagSlugs: ['trending'], ...traded });
    screen.getByText('1 trade · Last updated 1 min ago');
    screen.getByText('Trending');
    fireEvent.press(screen.getByLabelText('No ₹0.01'));
    expect(onTrade).toHaveBeenLastCalledWith('no');
    fireEvent.press(screen.getByRole('button', { name: 'Will it?' }));
    expect(onOpen).toHaveBeenCalledTimes(1);
    // Nobody is signed in here, so there is no bookmark, while trading and opening still work.
    expect(screen.queryByRole('button', { name: 'Save market' })).toBeNull();
  });

  test('a suspended one says so, and takes no orders', () => {
    // Without a time of update the footer ends with the trades, which is what the `$` in the
    // pattern checks.
    draw({ status: 'suspended', updatedAt: null });
    screen.getByText('Suspended');
    screen.getByText(/trades?$/);
    expect(screen.getByRole('button', { name: /Yes ₹/ })).toBeDisabled();
  });

  test('who is signed in can save it', async () => {
    store.dispatch(setAuthHydrating(false));
    const requests = serve({
      'POST /v1/auth/sign-out': {},
      'GET /v1/users/me': { body: { id: '7' } },
      'GET /v1/me/bookmarks': { body: { data: [], total: 0 } },
    });
    await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
    draw({ marketNo: '101' });
    await pass(500);
    fireEvent.press(screen.getByRole('button', { name: 'Save market' }));
    await pass(100);
    // The pattern accepts any method that starts with P, POST and PUT alike, so the test does not
    // depend on which one saves.
    expect(requests.map(({ route }) => route)).toContainEqual(expect.stringMatching(/^P\w+ .*bookmarks?/));
    // The store outlives the test, and a session left in it would carry over into whatever runs
    // next.
    await act(async () => store.dispatch(signOut()));
  });
});
