/*
 * Mounts `MatchListFeed` over a fake server and checks how the list grows by itself, when it
 * admits to being empty, and which rows count as on screen. Each test sets the answers with
 * `serve`, renders through `page` and moves time on with `pass`. The list grows by asking again
 * with a larger limit, so the limits of the recorded requests tell how far it went. The store
 * outlives a test, which is why its request cache has to be emptied in between.
 */
import { ThemeProvider } from '@shopify/restyle';
import { render, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { Text, TextInput } from 'react-native';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeRequest, serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';
import { userApi } from '@/core/requestCache';
import { StoreProviders } from '@/core/store/StoreProviders';
import { buildEventMarketList } from '@/features/feed/eventMarketList';
import { initI18n } from '@/i18n';
import { pass } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { MatchListFeed } from './MatchListFeed';
import { useRowOnScreen } from './onScreenRows';

// There is no real layout under Jest, so FlashList gets fixed sizes: a view 250 high, no header
// height, and rows of 100. Row n starts at (n - 1) * 100, so rows 1 to 3 show, the third by half,
// while row 6 starts at 500 and lies below the view.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 250 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 100 }),
}));
jest.mock('@/features/topics/ExplorePathBanners', () => ({ ExplorePathBanners: () => null }));

const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const ctx = {
  title: 'Football',
  feedEventType: 'football',
  topicsError: null,
  refetchTopics: async () => {},
};
const scrollY = makeMutable(0);

/**
 * Puts the answer of `useRowOnScreen` into text, so a test can read it off the screen. It has to
 * be a component of its own, because the hook needs the context that the list provides around its
 * rows.
 */
const Card = ({ eventNo }: { eventNo: string }) => (
  <Text>{`${eventNo} ${useRowOnScreen(eventNo) ? 'seen' : 'unseen'}`}</Text>
);

/** `total` matches, of which at most `cap` are ever answered. */
const answerEvents =
  (total: number, cap = total) =>
  (request: FakeRequest) => {
    // Each answer starts again at the first match and is as long as the limit allows. With a cap
    // of 25, a limit of 20 brings 20 matches, while 30 and 40 both bring the same 25.
    const length = Math.min(Number(request.query.limit), cap);
    const data = Array.from({ length }, (_, at) =>
      anEvent({
        eventNo: `${at + 1}`,
        eventType: 'football',
        primaryMarket: aMarketSummary({ marketNo: `m${at}` }),
      }),
    );
    // `total` is told even where `cap` holds matches back, so the list goes on believing that
    // there is more to load.
    return { body: { data, total } };
  };

type FeedProps = Partial<ComponentProps<typeof MatchListFeed>>;
/**
 * `props` is spread last, so a test can replace any default above it. `renderCard` is declared
 * further down, which works because `page` is first called when a test runs.
 */
const page = (props: FeedProps = {}) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <MatchListFeed
          {...{ ctx, scrollY }}
          isActive
          contentTopPadding={0}
          buildItems={buildEventMarketList}
          renderCard={renderCard}
          emptyTitle="No matches"
          emptyBody="Come back later"
          {...props}
        />
      </ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);
const renderCard = ({ event }: { event: { eventNo: string } }) => <Card eventNo={event.eventNo} />;

beforeAll(() => initI18n());
// Without this, the next test could be answered from the cache, and its first request would be
// missing from the recorded limits.
afterEach(() => void store.dispatch(userApi.util.resetApiState()));

const limits = (requests: FakeRequest[]) =>
  requests.filter(({ route }) => route === 'GET /v1/events').map(({ query }) => Number(query.limit));

/** Shows every tenth of what it loads. */
const buildItems: FeedProps['buildItems'] = (events) =>
  buildEventMarketList(events).filter((_item, at) => at % 10 === 0);

// With one row for every ten events, the list stays below the ten rows at which filling stops. In
// the first half 35 events make 4 rows, and the total of 35 ends it. In the second half the limits
// 30 and 40 both bring 25 events, and an answer without a new one ends it although the total says
// 500.
test('a short list fills itself until the server has no more, or brings nothing new', async () => {
  const all = serve({ 'GET /v1/events': answerEvents(35) });
  const { unmount } = render(page({ buildItems, fillShortList: true }));
  await pass(3000);
  expect(limits(all)).toEqual([10, 20, 30, 40]);
  unmount();

  // Both halves ask with the same limits, so the cache must go before the second. The first page
  // is unmounted beforehand, so that it can't ask again and mix with the new requests.
  store.dispatch(userApi.util.resetApiState());
  const capped = serve({ 'GET /v1/events': answerEvents(500, 25) });
  render(page({ buildItems, fillShortList: true }));
  await pass(10_000);
  expect(limits(capped)).toEqual([10, 20, 30, 40]);
});

test('nothing is called empty while further pages may still hold a match', async () => {
  serve({ 'GET /v1/events': answerEvents(20) });
  // Drops the first 15 events: the first page of 10 gives no row at all, and the second, with 20
  // events, gives 5.
  const lateOnes: FeedProps['buildItems'] = (events) => buildEventMarketList(events).slice(15);
  const draw = jest.fn(renderCard);
  const emptyTitle = 'No matches';
  render(page({ buildItems: lateOnes, fillShortList: true, renderCard: draw, emptyTitle }));
  // Looks every 20 ms, for at most 800 ms, so that even a brief flash of the empty text would be
  // caught before the first card is drawn.
  for (let at = 0; at < 40 && draw.mock.calls.length === 0; at += 1) {
    expect(screen.queryByText(emptyTitle)).toBeNull();
    await pass(20);
  }
  // The loop also ends when its 40 steps run out; this makes sure that it ended because a card was
  // drawn.
  expect(draw).toHaveBeenCalled();
});

test('a list that fails to grow asks no further, and keeps what it has', async () => {
  const grow = answerEvents(50);
  const requests = serve({
    'GET /v1/events': (request) => (request.query.limit === '10' ? grow(request) : { status: 400, body: {} }),
  });
  render(page({ buildItems, fillShortList: true }));
  // Ten seconds leave ample time for a repeated request, so the limits that follow show that the
  // error stopped the filling.
  await pass(10_000);
  expect(limits(requests)).toEqual([10, 20]);
  screen.getByText(/^1 /);
  // Growing is now up to the user: the button stays, and so does the row of the first answer, in
  // place of the error state.
  screen.getByRole('button', { name: 'Load more' });
  expect(screen.queryByText('Could not load category')).toBeNull();
});

test('only the rows that show are on screen, after a moment, and none once the page is left', async () => {
  serve({ 'GET /v1/events': answerEvents(8) });
  render(page());
  // A row must have been in view for 250 ms before it counts, so at 200 ms even the first is still
  // unseen.
  await pass(200);
  screen.getByText('1 unseen');
  await pass(400);
  screen.getByText('1 seen');
  screen.getByText('6 unseen');
  screen.rerender(page({ isActive: false }));
  // The pattern matches "unseen" as well, so this says that no card is left at all: a page that
  // isn't active draws no list.
  expect(screen.queryByText(/seen/)).toBeNull();
});

/**
 * Keeps its text in its own state, which a remount would lose. Comparing the input's node before
 * and after shows whether the header was kept.
 */
function Search() {
  const [text, setText] = useState('');
  return <TextInput testID="search" value={text} onChangeText={setText} />;
}

test('the search keeps its place while another filter loads, and an emptiness not known yet is not told', async () => {
  const onEventsChange = jest.fn();
  serve({ 'GET /v1/events': (request) => answerEvents(request.query.footballSearch ? 0 : 3)(request) });
  const props = { header: <Search />, onEventsChange };
  render(page(props));
  await pass(500);
  const search = screen.getByTestId('search');
  screen.rerender(page({ ...props, teamSearch: { footballSearch: 'x' } }));
  // No time has passed since the filter changed, so its answer is still out. An empty list told
  // here would be a guess.
  expect(onEventsChange.mock.calls.map(([events]) => events.length)).toEqual([3]);
  expect(screen.getByTestId('search')).toBe(search);
  await pass(500);
  // The empty state appears inside the list, below the header, and that is why the search field is
  // still the same node.
  screen.getByText('No matches');
  expect(screen.getByTestId('search')).toBe(search);
  // Leaving the page must not tell of emptiness once more: the calls stay at 3 and 0.
  screen.rerender(page({ ...props, isActive: false }));
  await pass(500);
  expect(onEventsChange.mock.calls.map(([events]) => events.length)).toEqual([3, 0]);
});
