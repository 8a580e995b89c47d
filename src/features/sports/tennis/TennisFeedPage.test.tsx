/*
 * Renders the whole tennis page inside its providers against a faked server, then checks which
 * matches, chips and requests come out. Each test calls answer before it renders, because the page
 * asks for its events once it stands. The data behind the answers is read again on each request,
 * so a test changes a variable or an array and lets time pass until the next poll brings the
 * change in.
 */
import { ThemeProvider } from '@shopify/restyle';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeRequest, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketRow, aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { TennisFeedPage } from './TennisFeedPage';

// Layout has no real sizes under test, so the list gets fixed ones. A parent 2000 high holds ten
// rows of 200, more than any test here lists, so no match goes missing for lack of room.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 2000 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 200 }),
}));
jest.mock('@/features/topics/ExplorePathBanners', () => ({ ExplorePathBanners: () => null }));
jest.mock('@/navigation/useNavigationGuard', () => ({
  useNavigationGuard: () => ({ openEvent: jest.fn() }),
}));

const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const ctx = { title: 'Tennis', feedEventType: 'tennis', topicsError: null, refetchTopics: async () => {} };
const scrollY = makeMutable(0);
const page = (isActive = true) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <TennisFeedPage {...{ ctx, scrollY, isActive }} contentTopPadding={0} />
      </ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);

/**
 * Equal to the polling interval of the page, so waiting MINUTE + 500 takes in one more poll.
 */
const MINUTE = 60_000;
/**
 * Minutes count from now: -30 began half an hour ago and makes the event live, 20 begins in twenty
 * minutes. Completion is set apart from that, so a match can be finished while its event still
 * says live. The home name doubles as the event number, and the market number is built from it;
 * answer builds its market rows the same way.
 */
const aMatch = (home: string, minutes: number, competition: string | null, completion: string) =>
  anEvent({
    eventNo: home,
    eventType: 'tennis',
    status: minutes < 0 ? 'live' : 'upcoming',
    startsAt: new Date(Date.now() + minutes * MINUTE).toISOString(),
    metadata: { homeTeamName: home, awayTeamName: 'Opponent', competition, completion },
    primaryMarket: aMarketSummary({ marketNo: `m-${home}` }),
  } as Parameters<typeof anEvent>[0]);

/** Answers the page with these matches; a search finds those of the player. Some have a market on the winner. */
function answer(matches: () => ReturnType<typeof aMatch>[], tradable = () => ['Varela']) {
  // Both arguments are functions so that later requests see changed data. The returned list holds
  // the requests made, which lets a test count them by route.
  return serve({
    'GET /v1/events': ({ query }: FakeRequest) => {
      // Looks in the title and the event number joined together and minds upper and lower case, so
      // a search must be spelled like the name.
      const data = matches().filter(
        ({ title, eventNo }) => !query.tennisSearch || `${title}${eventNo}`.includes(query.tennisSearch),
      );
      return { body: { data, total: data.length } };
    },
    'GET /v1/markets/active': () => {
      const data = tradable().map((eventNo) =>
        aMarketRow({ marketNo: `m-${eventNo}`, eventNo, eventType: 'tennis' }),
      );
      return { body: { data, total: data.length } };
    },
    'GET /v1/tennis/players': () => ({ body: { data: [] } }),
  });
}

/**
 * Reads the order on screen from the labels of the form "Varela vs Opponent" and keeps the first
 * word, so home names in these tests must be single words.
 */
const players = () =>
  screen.queryAllByLabelText(/ vs /).map(({ props }) => String(props['aria-label']).split(' ')[0]);
const chip = (name: string) => screen.getByRole('button', { name });

beforeAll(() => initI18n());
// The store is shared by the tests; answers cached in one would otherwise be served in the next.
afterEach(() => void store.dispatch(userApi.util.resetApiState()));

test('the page opens on what is in play, and stays there while another page is looked at', async () => {
  // Read inside the callback below, so assigning it later changes what the next poll returns.
  let varela = 'live';
  answer(() => [
    aMatch('Marsh', 90, 'Pune Open', 'scheduled'),
    aMatch('Varela', -30, 'Pune Open', varela),
    aMatch('Aubry', 20, 'Goa Masters', 'scheduled'),
  ]);
  const { rerender } = render(page());
  await pass(500);
  expect(players()).toEqual(['Varela']);
  screen.getByLabelText(/^Varela to win/);

  // Leaves the page and comes back without a chip being pressed; the live selection has to survive
  // both steps.
  rerender(page(false));
  await pass(500);
  rerender(page());
  await pass(500);
  expect(players()).toEqual(['Varela']);

  fireEvent.press(chip('All tournaments'));
  await pass(100);
  // Varela is missing here because it is in play and has the Live chip. The others are ordered by
  // start: 20 minutes, then 90.
  expect(players()).toEqual(['Aubry', 'Marsh']);
  fireEvent.press(chip('Goa Masters'));
  await pass(100);
  expect(players()).toEqual(['Aubry']);

  // The new completion arrives with the next poll. Nothing is in play then, so the Live chip goes,
  // the selection falls back to all tournaments, and Varela is listed last as a match that is
  // over.
  fireEvent.press(chip('Live'));
  varela = 'finished';
  await pass(MINUTE + 500);
  expect(screen.queryByRole('button', { name: 'Live' })).toBeNull();
  expect(players()).toEqual(['Aubry', 'Marsh', 'Varela']);
});

test('a match that is announced while the page stands there gets its market with one more request', async () => {
  // Untraded never gets a market. It is there to show that a match without one doesn't cause a
  // request on each poll.
  const names = ['Varela', 'Untraded'];
  const requests = answer(
    () => names.map((name, at) => aMatch(name, 20 + at, null, 'scheduled')),
    () => names.filter((name) => name !== 'Untraded'),
  );
  const asked = () => requests.filter(({ route }) => route === 'GET /v1/markets/active').length;
  render(page());
  await pass(500);
  screen.getByLabelText(/^Varela to win/);
  expect(asked()).toBe(1);
  names.push('Aubry');
  await pass(MINUTE + 500);
  screen.getByLabelText(/^Aubry to win/);
  // Two more polls with the same three matches: the count stays at 2, one request for the first
  // list and one for Aubry.
  await pass(2 * MINUTE);
  expect(asked()).toBe(2);
});

test('without a tournament there are no chips, and every match is listed', async () => {
  answer(() => [aMatch('Marsh', 90, null, 'scheduled'), aMatch('Varela', -30, null, 'live')]);
  render(page());
  await pass(500);
  // With no chips to hold it, the match in play stays in the full list, ahead of the upcoming one.
  expect(players()).toEqual(['Varela', 'Marsh']);
  expect(screen.queryByRole('button', { name: /Live|All|Search/ })).toBeNull();
});

test('a search goes through all matches and leaves the chips as they were', async () => {
  answer(() => [aMatch('Marsh', 90, 'Goa Masters', 'scheduled'), aMatch('Varela', -30, 'Pune Open', 'live')]);
  render(page());
  await pass(500);
  fireEvent.press(chip('Search players'));
  const field = screen.getByTestId('feed-team-search');
  fireEvent.changeText(field, 'Marsh');
  await pass(1000);
  expect(players()).toEqual(['Marsh']);
  // The lookup throws when the chip is gone, so this call is a check by itself.
  chip('Pune Open');
  fireEvent.changeText(field, 'Nobody');
  await pass(1000);
  screen.getByText('No matches for “Nobody”');
  // Emptying the field ends the filter by name, and the selection from before the search applies
  // again.
  fireEvent.changeText(field, '');
  await pass(1000);
  expect(players()).toEqual(['Varela']);
});
