/*
 * Runs the football page against a fake server and checks which matches each chip shows, which
 * requests it sends, and what happens when the tournaments change or can't be had. `openPage`
 * serves and renders, `choose` presses a chip, and `shown` and `asked` sum up the screen and the
 * requests. The request cache and the state of the score channel live in stores that outlast a
 * test, so both are put back afterwards.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeRequest, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { liveStore, store } from '@/core/store';
import { setFootballConnection } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { FootballFeedPage } from './FootballFeedPage';

// The view is 800 high and rows are 100, so the few matches of a test all fit and a missing name
// means that it was filtered out.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 800 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 100 }),
}));
jest.mock('@/navigation/useNavigationGuard', () => ({ useNavigationGuard: () => ({}) }));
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

/**
 * The home team's name gives the status away: Brazil for a match in play, Spain for any other.
 * Numbers follow the position, so no two matches of one call share an id.
 */
const matchesThatAre = (...statuses: string[]) =>
  statuses.map((status, at) =>
    anEvent({
      eventNo: `${at + 1}`,
      eventType: 'football',
      primaryMarket: aMarketSummary({ marketNo: `m${at}` }),
      football: aFootballDocument({
        matchId: `f${at}`,
        home: { teamId: `t${at}`, name: status === 'live' ? 'Brazil' : 'Spain' },
        live: aFootballState({ status }),
      }),
    }),
  );
/** A match that is on, and one to come. */
const EVENTS = matchesThatAre('live', 'scheduled');
const LEAGUE = { tournamentId: '7001', name: 'Friendlies', eventCount: 2, liveEventCount: 1 };

/**
 * Read anew at each request, so a test can change the answer while the page is open.
 */
let tournaments: { status?: number; body: unknown };

/**
 * A `total` above the number of events makes the page believe that the server has more.
 */
function openPage(events = EVENTS, total = events.length) {
  const requests = serve({
    'GET /v1/events': () => ({ body: { data: events, total } }),
    'GET /v1/football/tournaments': () => tournaments,
    'GET /v1/football/teams': () => ({ body: { data: [] } }),
  });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <FootballFeedPage {...{ ctx }} scrollY={makeMutable(0)} contentTopPadding={0} isActive />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  return requests;
}
/**
 * Sums up each request for events by its filter: the futures flag if it was sent, else the
 * tournament, and `undefined` if neither was.
 */
const asked = (requests: FakeRequest[]) =>
  requests
    .filter(({ route }) => route === 'GET /v1/events')
    .map(({ query: { footballFuture, footballTournament } }) => footballFuture ?? footballTournament);
/**
 * Names come in this fixed order, whatever their order on the screen.
 */
const shown = () => ['Brazil', 'Spain'].filter((name) => screen.queryByText(name));
const choose = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await pass(500);
};

beforeAll(() => initI18n());
// One test changes this answer and another makes it fail, so it is set anew before each.
beforeEach(() => {
  tournaments = { body: { data: [LEAGUE], futuresCount: 1, liveCount: 1 } };
});
afterEach(() => {
  act(() => void liveStore.dispatch(setFootballConnection('idle')));
  store.dispatch(userApi.util.resetApiState());
});

test('the page opens on the matches in play, and each chip asks for its own', async () => {
  const requests = openPage();
  await pass(1000);
  expect([shown(), asked(requests)]).toEqual([['Brazil'], ['false']]);
  await choose('All leagues');
  // The match in play is left to its own chip as long as there is one.
  expect(shown()).toEqual(['Spain']);
  await choose('Friendlies');
  expect(shown()).toEqual(['Brazil', 'Spain']);
  await choose('Futures');
  // Four views but three requests: the matches in play and all leagues both come from the events
  // asked for with "false", so changing between those two sends nothing.
  expect(asked(requests)).toEqual(['false', '7001', 'true']);
});

test('when the last match in play has ended, all leagues are shown', async () => {
  openPage();
  await pass(1000);
  // Only the tournaments' answer changes; the event itself still says that Brazil is live. With a
  // live count of 0 the chip goes, and the match turns up among all leagues.
  tournaments = { body: { data: [{ ...LEAGUE, liveEventCount: 0 }], futuresCount: 1, liveCount: 0 } };
  // Long enough for the page to have asked for the tournaments again.
  await pass(62_000);
  expect(screen.queryByTestId('football-live-icon')).toBeNull();
  expect(shown()).toEqual(['Brazil', 'Spain']);
});

// The server claims 3 matches and gives 2. If the last one loaded is live, the third may be live
// too, so the button is offered. If a scheduled one has already followed, no more live ones are
// expected, and the button is absent.
test.each([
  ['behind one that has just ended', ['finished', 'live'], 1],
  ['not behind those to come', ['live', 'scheduled'], 0],
])('further matches in play may be found %s', async (_case, statuses, buttons) => {
  openPage(matchesThatAre(...statuses), 3);
  await pass(1000);
  expect(shown()).toEqual(['Brazil']);
  expect(screen.queryAllByRole('button', { name: 'Load more' })).toHaveLength(buttons);
});

test('whoever signs out still stands on the matches in play', async () => {
  openPage();
  await pass(1000);
  // Empties the cache under an open page, so the tournaments are unknown for a moment. That gap
  // must not push the page over to all leagues.
  act(() => void store.dispatch(userApi.util.resetApiState()));
  await pass(1000);
  expect(shown()).toEqual(['Brazil']);
});

test('without an answer about tournaments the matches are there all the same', async () => {
  tournaments = { status: 400, body: {} };
  const requests = openPage();
  await pass(2000);
  // Without tournaments there are no chips to choose by, so the page sends one request with
  // neither filter and shows both matches.
  expect([shown(), asked(requests)]).toEqual([['Brazil', 'Spain'], [undefined]]);
  expect(screen.queryByRole('button', { name: 'All leagues' })).toBeNull();
});

test('the list is asked for less often while the channel tells of the scores', async () => {
  const requests = openPage();
  await pass(1000);
  const asksIn = async (ms: number) => {
    const before = asked(requests).length;
    await pass(ms);
    return asked(requests).length - before;
  };
  // The idle channel is measured first, since the connection stays open once set: one request in
  // 31 seconds before, none in 60 after.
  expect(await asksIn(31_000)).toBe(1);
  act(() => void liveStore.dispatch(setFootballConnection('open')));
  expect(await asksIn(60_000)).toBe(0);
});
