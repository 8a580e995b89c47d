/*
 * Draws the match card and the whole cricket page against a fake server, moves the clock with
 * `pass`, and checks both what stands on the screen and which requests went out. The stream
 * connector is mocked and never reports anything, so scores, starts and LIVE come from the event
 * row alone. Card tests go through the page's own list builder, while page tests reduce the
 * recorded requests to the filter each one asked for. All tests share one store, whose request
 * cache is emptied after each.
 */
import { ThemeProvider } from '@shopify/restyle';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import type { SportEventRow } from '@/api/events';
import { type FakeRequest, serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketRow, aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { CricketFeedPage } from './CricketFeedPage';
import { CricketMatchCard } from './CricketMatchCard';
import { buildCricketMatchList } from './cricketMatchList';
import { connectMatchStreamerChannel } from './matchStream';

// The connector must return a function, as its caller gets one for closing the channel; this one
// does nothing.
jest.mock('./matchStream', () => ({ connectMatchStreamerChannel: jest.fn(() => () => {}) }));
jest.mock('@/features/topics/ExplorePathBanners', () => ({ ExplorePathBanners: () => null }));
// No navigation container is drawn here, so the hooks that need one are replaced and the rest of
// the module stays real. Callbacks given to `useFocusEffect` never run in these tests.
jest.mock('expo-router', () => ({
  ...jest.requireActual('expo-router'),
  useRouter: () => ({}),
  useNavigationContainerRef: () => ({}),
  useFocusEffect: () => {},
}));

/**
 * With initial metrics the provider draws its children at once; without them it would wait for a
 * native measurement that never comes in a test.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const wrap = (content: ReactElement) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{content}</ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);

beforeAll(() => initI18n());
// The store outlives a single test, so an answer cached by one would otherwise be served to the
// next. `void` keeps the dispatched result from being returned to Jest.
afterEach(() => void store.dispatch(userApi.util.resetApiState()));

describe('a match card', () => {
  const [HOME, AWAY] = ['Mumbai Indians', 'Chennai Super Kings'];
  const cricketScore = { homeTeam: HOME, homeScore: '145/3 (18.2)', awayTeam: AWAY, awayScore: null };
  // By default the match has no start time and no fixture to follow. `event` is spread last, so a
  // test can override any of this, the score included.
  const match = (market: Parameters<typeof aMarketSummary>[0], event: Partial<SportEventRow> = {}) => {
    const featuredMarket = aMarketSummary(market);
    return {
      ...anEvent({ startsAt: null, externalFixtureId: null, featuredMarket }),
      cricketScore,
      ...event,
    };
  };
  const actions = { onPress: jest.fn(), onTrade: jest.fn(), onTradeResult: jest.fn() };
  const draw = (event: SportEventRow) =>
    render(wrap(<CricketMatchCard {...buildCricketMatchList([event])[0]!} {...actions} />));
  // Labels come in drawing order, so comparing the whole array also fixes the order of the
  // buttons.
  const buttons = () =>
    screen.getAllByTestId('football-price-button-price').map(({ props }) => props['aria-label'] as string);
  // Picks names, scores, the dash for no score and percentages in drawing order. The children of a
  // text may be an array, such as the runs followed by the overs, which is why the caller flattens
  // them.
  const rows = () =>
    screen
      .getAllByText(/^(Mumbai Indians|Chennai Super Kings|145\/3.*|—|\d+%)$/)
      .map((text) => text.props.children);

  // The title asks about the away team, so that team is YES and stands first, although the event
  // lists it second. At a YES price of 3.80 it has 38%, and the home team gets the rest: ₹6.2 and
  // 62%. The missing away score is drawn as a dash.
  test('sells YES of the away team’s market under the away team’s name and score', async () => {
    serve({ 'GET /v1/markets/active': { body: { data: [], total: 0 } } });
    const labels = { yesOutcomeLabel: null, noOutcomeLabel: null };
    draw(match({ title: `Will ${AWAY} win the match?`, yesRealtimePrice: '3.80', ...labels }));
    await pass(100);
    expect(buttons()).toEqual([`${AWAY} to win, ₹3.8`, `${HOME} to win, ₹6.2`]);
    expect(rows().flat().join(' ')).toMatch(/^Chennai.*—.*38.*Mumbai.*145\/3.*62/);
    fireEvent.press(screen.getByText('₹3.8'));
    expect(actions.onTrade).toHaveBeenLastCalledWith('yes');
  });

  // Neither the title nor the labels name a team, so the card must show the question itself and
  // plain Yes and No buttons instead of team buttons.
  test('asks its question where no team stands for YES', async () => {
    serve({});
    const title = 'क्या कोई जीतेगा?';
    draw(match({ title, yesOutcomeLabel: 'हाँ', noOutcomeLabel: 'नहीं' }));
    await pass(100);
    screen.getByText(title);
    expect(screen.getByLabelText(/^Yes ₹6.2$/)).toBeTruthy();
    expect(screen.queryByTestId('football-price-button-price')).toBeNull();
  });

  test('offers all three results once they are there', async () => {
    const titles = [
      'Will the match end in a draw?',
      `Will ${AWAY} win the match?`,
      `Will ${HOME} win the match?`,
    ];
    // The server answers draw, away, home with the prices 2, 3 and 4. The buttons must still stand
    // home, draw, away, hence 4, 2, 3 below.
    const data = titles.map((title, at) =>
      aMarketRow({ title, marketNo: `r${at}`, yesRealtimePrice: `${at + 2}` }),
    );
    const requests = serve({ 'GET /v1/markets/active': { body: { data, total: 3 } } });
    draw(match({ title: titles[0] }));
    await pass(100);
    expect(requests[0]?.query).toMatchObject({ eventNo: '501', categorySlug: 'match_winner', limit: '10' });
    expect(buttons()).toEqual(['MI to win, ₹4.0', 'Draw, ₹2.0', 'CSK to win, ₹3.0']);
    fireEvent.press(screen.getByText('₹2.0'));
    // `r0` is the draw's own market, not the one that stands for the event; only the first
    // argument matters here.
    expect(actions.onTradeResult.mock.lastCall?.[0]).toMatchObject({ id: 'r0' });
  });

  // The status stays `live` in both drawings; the note with the result is the sole difference, and
  // it must be enough to end LIVE.
  test('is no longer LIVE once it has its result', () => {
    const note = 'Mumbai Indians won by 12 runs';
    const { rerender } = draw(match({}, { status: 'live' }));
    screen.getByText('LIVE');
    const [ended] = buildCricketMatchList([
      match({}, { status: 'live', cricketScore: { ...cricketScore, note } }),
    ]);
    rerender(wrap(<CricketMatchCard {...ended!} {...actions} />));
    expect(screen.queryByText('LIVE')).toBeNull();
  });

  test('turns from its start to LIVE at the time itself', async () => {
    serve({});
    draw(match({}, { startsAt: new Date(Date.now() + 90_000).toISOString() }));
    // A start 90 seconds ahead falls on the next day when the test runs just before midnight, so
    // both words are accepted.
    screen.getByText(/Starts (Today|Tomorrow), /);
    expect(screen.queryByText('LIVE')).toBeNull();
    await pass(95_000);
    screen.getByText('LIVE');
    expect(screen.queryByText(/Starts /)).toBeNull();
  });
});

describe('the page', () => {
  const counts = (liveEventCount: number) => ({
    data: { tournaments: [{ tournamentId: '6', name: 'Cup', eventCount: 2, liveEventCount }] },
  });
  const ctx = {
    title: 'Cricket',
    feedEventType: 'cricket',
    topicsError: null,
    refetchTopics: async () => {},
  };
  const page = (isActive = true) =>
    wrap(<CricketFeedPage {...{ ctx, isActive }} scrollY={makeMutable(0)} contentTopPadding={0} />);
  const events = { body: { data: [], total: 0 } };
  // Turns each list request into one word: `cricketLive` if it was sent, else the tournament, else
  // `all`. A request with `cricketLive=false` therefore reads `false`, which is not the same as
  // `all`.
  const asked = (requests: FakeRequest[]) =>
    requests
      .filter(({ route }) => route === 'GET /v1/events')
      .map(({ query: { cricketLive, cricketTournament } }) => cricketLive ?? cricketTournament ?? 'all');

  let live: number;
  // Opens the page with one live match. `live` is read when the filters are answered, so a test
  // can change it later and the next refresh tells the new count.
  const openLive = async () => {
    live = 1;
    const requests = serve({
      'GET /v1/events': events,
      'GET /v1/cricket/filters': async () => {
        // The filters take 300 ms, so a page that did not wait for them would be caught sending a
        // list request without the live filter.
        await new Promise((resolve) => setTimeout(resolve, 300));
        return { body: counts(live) };
      },
    });
    render(page());
    await pass(500);
    return requests;
  };

  test('stands on the live matches from its first request, also when it is come back to', async () => {
    const requests = await openLive();
    expect(asked(requests)).toEqual(['true']);
    screen.rerender(page(false));
    await pass(500);
    screen.rerender(page());
    await pass(500);
    // Coming back may ask again, so the number of requests is left open; what counts is that none
    // of them asked for anything but live matches.
    expect(new Set(asked(requests))).toEqual(new Set(['true']));

    fireEvent.press(screen.getByRole('button', { name: 'All matches' }));
    await pass(500);
    fireEvent.press(screen.getByRole('button', { name: 'Cup' }));
    await pass(500);
    // While live matches exist, the chip for all matches sends `false`; the tournament chip sends
    // its id.
    expect(asked(requests).slice(-2)).toEqual(['false', '6']);

    fireEvent.press(screen.getByRole('button', { name: 'Live' }));
    live = 0;
    // Long enough for the filters to be asked again. With no live match left the chip goes, the
    // selection falls back to all matches, and the live parameter is dropped altogether.
    await pass(61_000);
    expect(screen.queryByRole('button', { name: 'Live' })).toBeNull();
    expect(asked(requests).at(-1)).toBe('all');
  });

  // Each case leaves with `false` and comes back with `true`: one by hiding the page, the other by
  // the state of the app while the page stays active.
  test.each([
    ['another page was shown', (isBack: boolean) => screen.rerender(page(isBack))],
    ['the phone slept', (isBack: boolean) => setAppState(isBack ? 'active' : 'background')],
  ])('has no chip left for live matches that ended while %s', async (_case, comeBack) => {
    const requests = await openLive();
    comeBack(false);
    live = 0;
    await pass(40_000);
    comeBack(true);
    // After 200 ms the 300 ms answer is still on its way, so the old chip stands and the list must
    // not claim to be empty. The 300 ms that follow bring the total to 500, past the answer.
    await pass(200);
    screen.getByRole('button', { name: 'Live' }); // until somebody knows better
    expect(screen.queryByText('Nothing in Cricket yet')).toBeNull();
    await pass(300);
    expect(screen.queryByRole('button', { name: 'Live' })).toBeNull();
    expect(asked(requests).at(-1)).toBe('all');
  });

  // A failed filter request must not hold the list back: the page settles without chips and asks
  // once, for all matches. The list is empty, so there is no card that could open a stream.
  test('shows all matches when nobody can say what is live', async () => {
    const requests = serve({
      'GET /v1/events': events,
      'GET /v1/cricket/filters': { status: 400, body: {} },
    });
    render(page());
    await pass(1500);
    expect(asked(requests)).toEqual(['all']);
    screen.getByText('Nothing in Cricket yet');
    expect(connectMatchStreamerChannel).not.toHaveBeenCalled();
  });
});
