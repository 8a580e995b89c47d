/*
 * Renders the whole event screen with the real stores and theme against a fake server, and checks
 * what a user can see and press. Each test sets the shared markets array, calls open, and may
 * change the array and call refetch to play a later answer of the server. Layout sizes, navigation
 * and the catalog channel are mocked; realtime changes are dispatched to the live store by hand.
 * The stores, alerts and EVENT_HEROES outlive a test, so afterEach has to clear them.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve } from '@/auth/fakeServer.fixture';
import { TAG, tagId, userApi } from '@/core/requestCache';
import { currentAppAlert, dismissAppAlert } from '@/core/show';
import { liveStore, store } from '@/core/store';
import { resetRealtime, setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../sandbox/samples/markets';
import { EventDetailScreen } from './EventDetailScreen';
import { EVENT_HEROES } from './eventHeroes';

// The test renderer does no layout, so the list would measure nothing and draw no rows. Fixed
// sizes give it an 800-high window with rows of 200.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 800 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 200 }),
}));
jest.mock('@/navigation/useOptionalIsFocused', () => ({ useOptionalIsFocused: () => true }));
jest.mock('@/navigation/useSafeBack', () => ({ useSafeBack: () => jest.fn() }));
// jest.mock is hoisted above the declarations, and Jest lets its factory name an outside variable
// if that begins with "mock". The value is read when the hook is called, after the const below is
// set.
jest.mock('@/navigation/useNavigationGuard', () => ({
  useNavigationGuard: () => ({ openMarket: mockOpenMarket }),
}));
jest.mock('@/realtime/catalogChannel', () => ({ CatalogRealtimeHost: () => null }));
const mockOpenMarket = jest.fn();

/**
 * Given up front so that the safe area provider renders its children without waiting for a native
 * measurement.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/**
 * Builds one line of the group 'seats'. The extra fields are spread last, so groupKey: null turns
 * it into a market that stands alone.
 */
const seats = (marketNo: string, fields: object = {}) =>
  aMarketSummary({
    marketNo,
    title: `More than ${marketNo} seats?`,
    groupKey: 'seats',
    groupTitle: 'Seats',
    categorySlug: null,
    yesOutcomeLabel: 'Yes',
    noOutcomeLabel: 'No',
    yesImageUrl: null,
    noImageUrl: null,
    ...fields,
  });

/**
 * Read by the server's answer at the time of each request, so assigning a new array changes what
 * the next fetch returns.
 */
let markets: object[];
const event = {
  ...anEvent({ eventType: 'politics', title: 'State election', externalFixtureId: null }),
  metadata: {},
};

/**
 * The given fields come last in the answer and can replace any of the event's own, the featured
 * market and the markets included.
 */
async function open(fields: object = {}) {
  serve({
    'GET /v1/events/501': () => ({ body: { data: { ...event, featuredMarket: null, markets, ...fields } } }),
  });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <EventDetailScreen eventNo="501" />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  // Lets five seconds pass for the requests and updates to settle before the test looks at the
  // screen.
  await pass(5000);
}
/**
 * Marks the cached event as stale, which makes the mounted screen fetch it again while its local
 * state stays.
 */
const refetch = async () => {
  act(() => void store.dispatch(userApi.util.invalidateTags([{ type: TAG.EventDetail, id: tagId('501') }])));
  await pass(1000);
};
/**
 * Matches the start of the name, as a tab's label may go on after the number. '4' would fit both
 * 40 and 45 and make getByRole throw.
 */
const tab = (name: string) => screen.getByRole('tab', { name: new RegExp(`^${name}`) });

beforeAll(() => initI18n());
beforeEach(() => {
  // The third line is suspended from the start, so a group of three has two that can be chosen.
  markets = [seats('40'), seats('45'), seats('50', { status: 'suspended' })];
});
// Removes the hero a test may have added, then dismisses alerts until none is current, since
// closing one may bring up the next. Resetting both stores drops realtime marks and cached
// answers, so the next test must fetch its own event.
afterEach(() => {
  delete EVENT_HEROES.weather;
  for (let alert = currentAppAlert(); alert; alert = currentAppAlert()) dismissAppAlert(alert.id);
  act(() => void liveStore.dispatch(resetRealtime()));
  act(() => void store.dispatch(userApi.util.resetApiState()));
});

test('the line chosen in a group stays chosen when the event is fetched again, and comes back with its market', async () => {
  await open();
  fireEvent.press(tab('45'));
  expect(tab('45')).toBeSelected();
  const all = markets;
  // Takes out the chosen 45. The selection falls to 40, yet the choice is remembered, for 45 is
  // selected again once it returns.
  markets = [all[0]!, all[2]!];
  await refetch();
  expect(tab('40')).toBeSelected();
  markets = all;
  await refetch();
  expect(tab('45')).toBeSelected();

  // Pressing the group's title opens the chosen line, not the first of the group.
  fireEvent.press(screen.getByText('Seats'));
  expect(mockOpenMarket.mock.lastCall[0].id).toBe('45');
});

// The question is expected three times, once per entry of places. Hidden elements are included
// because a copy that is not on view would otherwise be left out of the count.
test('the header says which of several questions its chance is about, also as a bar', async () => {
  await open();
  const places = ['header', 'bar', 'card'];
  const said = screen.getAllByText('More than 40 seats?', { includeHiddenElements: true });
  expect(said).toHaveLength(places.length);
});

test('a suspended market cannot be chosen', async () => {
  await open();
  fireEvent.press(tab('50'));
  expect(tab('40')).toBeSelected();
});

// Volumes 1, 9 and 5 give the order 45, 50, 40. After the refetch a fresh sort would give 40, 55,
// 50, 45, but the known lines keep their places and the new 55 goes to the end in spite of its 70.
test('what is traded most comes first, but nothing changes places while the user looks at it', async () => {
  // Number-like keys are listed in ascending order, so the server sends 40, 45, 50 and the
  // expected order can come from the sorting alone.
  const traded = (amounts: Record<string, number>) =>
    Object.entries(amounts).map(([marketNo, tradeVolume]) =>
      seats(marketNo, { tradeVolume: `${tradeVolume}` }),
    );
  const shown = () =>
    screen.getAllByRole('tab').map((one) => /\d+/.exec(within(one).getByText(/^\d+$/).props.children)?.[0]);
  markets = traded({ 40: 1, 45: 9, 50: 5 });
  await open();
  expect(shown()).toEqual(['45', '50', '40']);
  markets = traded({ 40: 99, 45: 9, 50: 50, 55: 70 });
  await refetch();
  expect(shown()).toEqual(['45', '50', '40', '55']);
});

// The tabs are taken by position because their labels do not tell them apart. The second one must
// bring up the question about 45.
test('lines whose chips read the same show their question', async () => {
  markets = ['40', '45'].map((no) => seats(no, { title: `More than ${no} seats in phase 2?` }));
  await open();
  fireEvent.press(screen.getAllByRole('tab')[1]!);
  screen.getByText('More than 45 seats in phase 2?');
});

// The fetched status stays 'suspended'; the mark in the live store alone opens the market. The
// sign-in alert proves that the press was accepted, as a disabled button would raise none.
test('a market that was suspended when it was fetched can be bought once it is open again', async () => {
  markets = [seats('60', { groupKey: null, status: 'suspended' })];
  await open();
  act(() => void liveStore.dispatch(setCatalogMark({ v: 1, seq: 1, ts: 1, marketNo: '60', status: 'open' })));
  fireEvent.press(screen.getAllByRole('button', { name: /^Yes/ })[0]!);
  expect(currentAppAlert()?.title).toBe('Sign in to trade');
});

test('an event that was cancelled says so, and claims no chance', async () => {
  markets = [];
  await open({ status: 'cancelled' });
  screen.getByText('Cancelled');
  screen.getByText('No markets for this event yet.');
  // With no market there is no price to derive a chance from, so an even 50 must not appear.
  expect(screen.queryByText('50')).toBeNull();
});

// The hero reads its title and the three markets of beforeEach from the page it is given. The
// markets are loaded, so the missing 'Seats' shows that the panel replaced them.
test('a kind of event with a hero of its own has it in place of the general header, and its panel in place of the markets', async () => {
  EVENT_HEROES.weather = {
    color: '#123456',
    hero: ({ event: { title }, markets: { length } }) => <Text>{`${title} with ${length} markets`}</Text>,
    panel: () => <Text>Forecast</Text>,
  };
  await open({ eventType: 'weather' });
  screen.getByText('State election with 3 markets');
  screen.getByText('Forecast');
  expect(screen.queryByText('Seats')).toBeNull();
});

// Covers a cricket event without two teams and a "vs" title of another sport; neither may be drawn
// as a cricket match.
test.each([
  ['general_event', 'Will PM Modi visit Japan?'],
  ['cricket', 'IPL 2027 Winner'],
  ['kabaddi', 'Patna vs Odisha'],
])('an event of the type %s that is no cricket match is headed by its title', async (eventType, title) => {
  await open({ eventType, title });
  expect(screen.getByRole('heading')).toHaveTextContent(title);
  expect(screen.queryByText('Yet to bat')).toBeNull();
});

test('a match without a score yet has the letters of its teams, and the chances of a market in Hindi', async () => {
  const metadata = {
    homeTeamName: 'India',
    homeTeamShortName: 'IND',
    awayTeamName: 'Australia',
    awayTeamShortName: 'AUS',
  };
  // A price of 6.5 out of 10 gives India 65%, and Australia gets the remaining 35%. The Hindi
  // title holds the team's name in Latin letters.
  const winner = seats('70', { title: 'क्या India मैच जीतेगी?', groupKey: null, yesRealtimePrice: '6.5' });
  // The copy in the list has the match_winner category, while the featured one keeps the null from
  // seats.
  markets = [seats('40'), { ...winner, categorySlug: 'match_winner' }];
  await open({
    eventType: 'cricket',
    title: 'India vs Australia, 2nd T20I',
    metadata,
    featuredMarket: winner,
  });
  expect(screen.getByRole('heading')).toHaveTextContent('IND vs AUS');
  screen.getByLabelText('India 65%');
  screen.getByLabelText('Australia 35%');
});

// The event's own status is 'live' in both cases. A suspended winner market leaves it LIVE, but a
// settled one makes it read 'Ended'.
test.each([
  ['rests', 'suspended', 'LIVE'],
  ['has ended', 'settled', 'Ended'],
])('a tennis match whose market on the winner %s', async (_case, status, shown) => {
  markets = [aMarketSummary({ marketNo: '70', categorySlug: 'match_winner', status })];
  const players = { homeTeamName: 'Mateus Varela', awayTeamName: 'Lukas Brandt', completion: 'live' };
  await open({ eventType: 'tennis', status: 'live', startsAt: new Date().toISOString(), metadata: players });
  screen.getByText(shown);
});

// This hero has neither panel nor overlay, so the pill in the list's empty slot is what tells of
// the cancellation.
test('an event whose own hero knows nothing of its end says it above the markets that are gone', async () => {
  EVENT_HEROES.weather = { color: '#123456', hero: () => <Text>Rain</Text> };
  markets = [];
  await open({ eventType: 'weather', status: 'cancelled' });
  screen.getByText('Cancelled');
});
