/*
 * Renders the upper sections of a market's page inside the app's real store and providers, and
 * checks the text that a user would read. The result of a settled market goes through a sign-in
 * and a fake server, since its figures depend on what the server answers and on the orders in the
 * context. The other tests pass props or context values directly and drive the sections by presses
 * or by calling a child's callbacks. All tests share one store and one locale, which are put back
 * after each of them.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { act, cleanup, render, screen, userEvent } from '@testing-library/react-native';
import type { ReactElement } from 'react';

import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeAnswer, NEVER, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { changeAppLocale, initI18n } from '@/i18n';
import { mapMarketDetailPayload } from '@/market/mappers';
import { eventually, pass } from '@/realtime/phone.fixture';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';
import { YesPriceGraph } from '@/ui/charts/YesPriceGraph';

import { aMarketDetail, anOutcome } from '../../../../sandbox/samples/markets';
import { aClosedPosition, anOrder } from '../../../../sandbox/samples/trading';
import { ActionsContext, DataContext, type MarketDetailData } from '../marketDetailContexts';
import { someMarketData } from './marketData.fixture';
import { MarketChartOptionsSheet } from './MarketChartOptionsSheet';
import { MarketDetailHeader } from './MarketDetailHeader';
import { MarketDetailOutcomeTabs } from './MarketDetailOutcomeTabs';
import { ClosedPositionSummary } from './MarketDetailPositionSection';
import { MarketHero } from './MarketHero';

const PHONE = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 24, left: 0, right: 0, bottom: 0 },
};
const app = (element: ReactElement) => (
  <StoreProviders>
    <VelunThemeProvider>
      <SafeAreaProvider initialMetrics={PHONE}>
        <BottomSheetModalProvider>{element}</BottomSheetModalProvider>
      </SafeAreaProvider>
    </VelunThemeProvider>
  </StoreProviders>
);
/**
 * One mapped market serves several tests, which spread it into new objects and leave it unchanged.
 */
const market = mapMarketDetailPayload(aMarketDetail());

beforeAll(() => initI18n());
afterEach(async () => {
  cleanup();
  // The tree is unmounted first, so nothing on screen reacts to the sign-out. Without the reset,
  // the session of one test or the Hindi of the header test would reach the next one.
  await act(async () => {
    await store.dispatch(signOut());
    await changeAppLocale('en');
  });
});

describe('what the user got out of a settled market', () => {
  const settled = mapMarketDetailPayload(aMarketDetail({ status: 'settled' }));
  const nothing = { body: { positions: [] } };
  // Five matched shares make `hasTraded` true, so an empty list of positions no longer proves that
  // the user held nothing.
  const bought = [anOrder({ status: 3, matchedShares: 5 })];

  async function open(answer: FakeAnswer | Promise<FakeAnswer>, data: Partial<MarketDetailData> = {}) {
    store.dispatch(setAuthHydrating(false));
    // The answers are in place before the sign-in below, which starts the session that the
    // positions are read with. The sign-out route is there for `afterEach`.
    serve({
      'POST /v1/auth/sign-out': {},
      'GET /v1/users/me': { body: { id: '7' } },
      'GET /v1/portfolio/positions': answer,
    });
    await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
    const outcomes = [
      anOutcome({ isWinner: false }),
      anOutcome({ outcomeKey: 'no', outcomeLabel: 'CSK', isWinner: true }),
    ];
    // `data` is spread last, so a case can replace the orders, their loading flag or `showOrders`.
    render(
      app(
        <DataContext value={someMarketData({ market: settled, outcomes, ...data })}>
          <ClosedPositionSummary />
        </DataContext>,
      ),
    );
    await pass(2000);
    // Throws unless the winner's label is drawn. This matters for the cases that expect no
    // figures: an empty list then means that the figures are held back, not that nothing was
    // rendered.
    screen.getByText('CSK');
  }
  // Collects each text with a rupee sign or a dash, in the order drawn: what was invested, then
  // what came back. An empty list means that neither figures nor dashes are shown.
  const expectFigures = (figures: string[]) =>
    eventually(() =>
      expect(screen.queryAllByText(/₹|—/).map(({ props }) => props.children)).toEqual(figures),
    );

  // Figures appear once a position has come, or once an empty answer and loaded orders without a
  // matched share prove that nothing was held. Until then the result is loading and shows nothing.
  // Dashes stand for a result that stays unknown: the orders tell of a purchase that the list
  // lacks, or the server failed. The failure ends the loading even while `ordersLoading` is true.
  test.each([
    [
      'won',
      { body: { positions: [aClosedPosition({ totalInvested: '100000', totalReturns: '45' })] } },
      {},
      ['₹1,00,000.00', '+₹45.00'],
    ],
    ['held nothing', nothing, {}, ['₹0.00', '₹0.00']],
    ['no answer yet', NEVER, {}, []],
    ['orders not known yet', nothing, { ordersLoading: true }, []],
    ['bought shares that the list does not have yet', nothing, { orders: bought }, ['—', '—']],
    ['a server that fails', { status: 500 }, { ordersLoading: true }, ['—', '—']],
  ])('%s', async (_case, answer, data, figures) => {
    await open(answer, data);
    await expectFigures(figures);
  });

  // With `showOrders` false the positions query is skipped, so the empty answer served here is not
  // taken for "held nothing".
  test('a visitor has no figures', async () => {
    await open(nothing, { showOrders: false });
    await expectFigures(['—', '—']);
  });
});

/**
 * The present chance, 48, differs from the points that the tests pass, so a test can tell which of
 * the two a text comes from.
 */
const hero = (points: number[], title = market.title) => (
  <MarketHero
    market={{ ...market, title, yes: 48 }}
    tf="1D"
    onChangeTf={() => {}}
    points={points}
    chartStartMs={1}
    chartEndMs={9}
    chartReady
  />
);

test('the chance follows the finger over the chart, and comes back', () => {
  render(app(hero([40, 61.6, 43.46])));
  // The change runs from the first point to the last: 43.46 - 40 is 3.46, shown as 3.5. The
  // present chance of 48 has no part in it.
  screen.getByText('▲ 3.5 pts · today');
  screen.getByText('48%');
  const chart = screen.UNSAFE_getByType(YesPriceGraph);
  // The chart's callback is called directly in place of a gesture; 61.6 is rounded to 62%.
  act(() => void chart.props.onScrub({ value: 61.6 }));
  screen.getByText('62%');
  expect(screen.queryByText('48%')).toBeNull();
  act(() => void chart.props.onScrubEnd());
  screen.getByText('48%');
});

test('a bitcoin market opens on the price, and can show its chance', () => {
  render(app(hero([40, 50], 'Will Bitcoin be priced at 96500 or above?')));
  screen.getByText('BTC-PERPETUAL');
  // The chance is missing here and comes back after the switch below, which shows that the two
  // views replace each other.
  expect(screen.queryByText('48%')).toBeNull();
  act(() => void screen.UNSAFE_getByType(MarketChartOptionsSheet).props.onChangeView('chance'));
  screen.getByText('48%');
  screen.getByText('Market Chance · 1D');
});

test('a tapped tab is chosen before its market has come, and the page decides in the end', async () => {
  // Each option has its own chance of 29.6, while the market in the context is given 61. The
  // percentage on a tab thus tells which of the two it was drawn from.
  const options = ['Home', 'Draw', 'Away'].map((chipLabel, at) => ({
    ...market,
    id: `${101 + at}`,
    chipLabel,
    yes: 29.6,
  }));
  // The mock changes nothing, so after the press the context still holds the first market, as it
  // does while the next one is loading.
  const selectMarket = jest.fn();
  const tabs = (shown: number) =>
    app(
      <ActionsContext value={{ selectMarket } as never}>
        <DataContext
          value={someMarketData({ market: { ...options[shown]!, yes: 61 }, marketOptions: options })}
        >
          <MarketDetailOutcomeTabs />
        </DataContext>
      </ActionsContext>,
    );
  const chosen = () => screen.getByRole('tab', { selected: true });
  const { rerender } = render(tabs(0));
  expect(chosen()).toHaveTextContent('Home61%');
  await userEvent.press(screen.getByText('Away'));
  expect(selectMarket).toHaveBeenCalledWith(options[2]);
  // The tapped tab is selected at once, with the option's own 29.6 rounded to 30%, as the context
  // has no data for it yet.
  expect(chosen()).toHaveTextContent('Away30%');
  // The page now brings Draw although Away was tapped. The market from the context wins over the
  // tap, and its tab shows 61%.
  rerender(tabs(1));
  expect(chosen()).toHaveTextContent('Draw61%');
});

// The status may be a translation key or the server's own word. Both open forms share the green
// and have a countdown; the closed one is grey and has none.
test.each([
  ['open in Hindi', 'common.open', 'hi', 'खुला', '#30A159', true],
  ['the server says LIVE', 'LIVE', 'en', 'LIVE', '#30A159', true],
  ['closed: no countdown', 'common.closed', 'en', 'CLOSED', '#6B7280', false],
])('header: %s', async (_case, statusLabel, locale, text, color, counts) => {
  await act(() => changeAppLocale(locale));
  // 93,600,000 ms are 26 hours, which gives the 1d · 2h looked for below.
  const closesAtIso = new Date(Date.now() + 93_600_000).toISOString();
  render(
    app(
      <MarketDetailHeader
        statusLabel={statusLabel}
        closesAtIso={closesAtIso}
        isBookmarked={false}
        onBack={() => {}}
      />,
    ),
  );
  expect(screen.getByText(text)).toHaveStyle({ color });
  expect(screen.queryByText('1d · 2h') !== null).toBe(counts);
});
