/*
 * Tests the cards as the app draws them, within the store and theme providers and with an empty
 * answer for each request. Beyond texts and presses, it checks which elements a live tick draws
 * again, how labels change with time, and when the banner row scrolls. Several tests rest on a
 * faked clock, which they move on by hand.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import type { ReactElement } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { PromoPlacement } from '@/api/releases';
import { useMarketEntity } from '@/api/useLiveMarks';
import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { MOCK_MARKETS, MOCK_ORDER_BOOK } from '@/market/mockMarkets';
import type { DisplayMarket } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { BannerImage } from './BannerImage';
import { ExploreLiveGaugeCard } from './ExploreGaugeCard';
import { MarketCard } from './MarketCard';
import { OrderBook } from './OrderBook';
import { PromoBannerCarousel } from './PromoBannerCarousel';
import { useStatusLabel } from './useStatusLabel';

/**
 * Kept apart from `draw` because `rerender` needs the same wrappers: with others React would mount
 * the element anew and lose its state.
 */
const inApp = (element: ReactElement) => (
  <StoreProviders>
    <ThemeProvider theme={lightTheme}>{element}</ThemeProvider>
  </StoreProviders>
);
const draw = (element: ReactElement) => render(inApp(element));

beforeAll(() => initI18n('en'));
beforeEach(() => {
  // Builds a new `Response` for each call, since a body can be read only once.
  globalThis.fetch = jest.fn(async () => new Response('{"data":[]}'));
});

const market = MOCK_MARKETS[0] as DisplayMarket;

// The first press must reach the NO button alone; were it passed on to the card's body, `onPress`
// would have been called too.
test('a market card opens by its body and trades by its buttons', () => {
  const onPress = jest.fn();
  const onTrade = jest.fn();
  draw(<MarketCard market={{ ...market, trades: 1 }} onPress={onPress} onTrade={onTrade} />);
  fireEvent.press(screen.getByRole('button', { name: '₹4.0' }));
  expect(onTrade).toHaveBeenCalledWith('no');
  expect(onPress).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: market.title }));
  expect(onPress).toHaveBeenCalledTimes(1);
  screen.getByText('Volume ₹8.36L · 1 trade');
  screen.getByText('₹0.00 invested');
});

test('a paused market cannot be traded, and says so in the words of the server', () => {
  const onTrade = jest.fn();
  draw(
    <MarketCard
      market={{ ...market, status: 'suspended', statusLabel: 'Rain stops play' }}
      onTrade={onTrade}
    />,
  );
  screen.getByText('Rain stops play');
  fireEvent.press(screen.getByRole('button', { name: '₹6.0' }));
  expect(onTrade).not.toHaveBeenCalled();
});

/**
 * Both teams get a picture, as `teamCrests` gives null when either lacks one.
 */
const withCrests = {
  ...market,
  teamA: { ...market.teamA!, imageUrl: 'https://a/1.png' },
  teamB: { ...market.teamB!, imageUrl: 'https://a/2.png' },
};

// Each case has its own `seq`, from which the figures are built. The store outlives a test, so
// equal figures could let the second case pass on what the first left behind. With 2 the price is
// 6.02 and the trades are 3002.
test.each([
  ['a market card', () => <MarketCard market={useMarketEntity(market)} />, 1, []],
  // For readers a button's name holds its price, so there the name is another one, too.
  ['a feed card', () => <ExploreLiveGaugeCard market={withCrests} />, 2, ['Text', 'Text', 'Text', 'Text']],
])('a tick draws the figures of %s and none of its frames', (_card, Live, seq, expected) => {
  draw(<Live />);
  // Elements whose type is a string are the host ones, those that reach the screen.
  const drawn = () => screen.UNSAFE_root.findAll(({ type }) => typeof type === 'string');
  // React keeps the props object of an element it does not draw again, so a new reference betrays
  // a redraw even where the values are equal.
  const before = drawn().map(({ props }) => props);
  const figures = { yesRealtimePrice: `6.0${seq}`, tradeVolume: `${seq}0000000`, tradeTotal: 3000 + seq };
  act(() => void liveStore.dispatch(setCatalogMark({ v: 1, seq, ts: seq, marketNo: market.id, ...figures })));
  screen.getByText(new RegExp(`₹6.0${seq}$`), { includeHiddenElements: true });
  screen.getByText(new RegExp(`3,?00${seq} trades$`));
  // Compares by position, which holds only while the tick adds or removes no host element.
  const changed = drawn().filter(({ props }, at) => props !== before[at]);
  expect(changed.map(({ type }) => type)).toEqual(expected);
});

// Both markets end in six minutes. After 61 seconds 4:59 are left, and the open one has passed the
// moment from which it closes soon. The hook returns keys, not translated words.
test('an open market closes soon when its time comes, a paused one stays paused', async () => {
  const closesAtIso = new Date(Date.now() + 6 * 60_000).toISOString();
  const open = { ...market, status: 'open' as const, statusLabel: 'common.open', closesAtIso };
  const paused = { ...open, status: 'suspended' as const, statusLabel: 'common.suspended' };
  const shown = [open, paused].map((each) => renderHook(() => useStatusLabel(each)).result);
  expect(shown.map(({ current }) => current)).toEqual(['common.open', 'common.suspended']);
  await act(async () => jest.advanceTimersByTimeAsync(61_000));
  expect(shown.map(({ current }) => current)).toEqual(['common.closingSoon', 'common.suspended']);
});

test('the bars of an order book share one scale, that of the levels on show', () => {
  const { buy } = MOCK_ORDER_BOOK;
  // Lies beyond the three levels shown. Were it counted in the scale, its quantity would press the
  // other bars to almost nothing.
  const far = { price: 1, qty: 9_999_999 };
  draw(
    <OrderBook
      levels={3}
      contract={{ ...MOCK_ORDER_BOOK, buy: { asks: buy.asks, bids: [...buy.bids, far] } }}
    />,
  );
  const shares = screen
    .getAllByTestId('depth')
    .map((bar) => Math.round(parseFloat(StyleSheet.flatten(bar.props.style).width)));
  // Six bars are three levels on two sides. Only one reaches 100, so the sides are not scaled
  // apart.
  expect(shares).toEqual([4, 39, 100, 21, 17, 8]);
  expect(screen.queryByText('1.00')).toBeNull();
});

test('a banner that cannot be loaded gives way to an icon, until it has another address', () => {
  const pictures = () => screen.UNSAFE_queryAllByType(Image).map(({ props }) => props.source);
  const { rerender } = draw(<BannerImage uri="https://a/1.png" height={72} />);
  // Calls the handler by hand, as no picture is loaded here.
  act(() => void screen.UNSAFE_getByType(Image).props.onError());
  expect(pictures()).toEqual([]);
  rerender(inApp(<BannerImage uri="https://a/2.png" height={72} />));
  expect(pictures()).toEqual(['https://a/2.png']);
});

describe('promotions', () => {
  const banner = (id: number) => ({ id, title: `Banner ${id}` }) as PromoPlacement;
  // The way from one banner to the next: the measured width of 300 and the gap. It must match the
  // carousel's own for the scrolls below to come out as whole banners.
  const step = 300 + lightTheme.spacing.space4;
  let scrolls: [x: number, animated: boolean][];

  beforeEach(() => {
    scrolls = [];
    // Records each scroll as the banner it goes to and whether it is animated.
    jest.spyOn(ScrollView.prototype as never, 'scrollTo').mockImplementation(((to: {
      x: number;
      animated: boolean;
    }) => {
      scrolls.push([to.x / step, to.animated]);
    }) as never);
  });

  // No layout is run in a test, and without a width the loop does not start.
  const measure = () =>
    fireEvent(screen.getByTestId('banners'), 'layout', { nativeEvent: { layout: { width: 300 } } });
  const row = () => screen.UNSAFE_getByType(ScrollView);
  const at = (banners: number) => ({ nativeEvent: { contentOffset: { x: banners * step } } });
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));

  test('go round without an end, and wait for a finger', () => {
    draw(<PromoBannerCarousel banners={[banner(1), banner(2)]} />);
    measure();
    // Drops the jump to the first banner that measuring sets off.
    scrolls = [];
    wait(6000);
    expect(scrolls).toEqual([
      [1, true],
      [2, true], // the copy of the first
    ]);
    // Reports that the row has arrived at the copy, which brings the unseen jump to 0; the next
    // tick then goes on to 1.
    fireEvent(row(), 'scroll', at(2));
    wait(3000);
    expect(scrolls.slice(2)).toEqual([
      [0, false],
      [1, true],
    ]);

    scrolls = [];
    fireEvent(row(), 'scrollBeginDrag');
    wait(60_000);
    fireEvent(row(), 'scrollEndDrag');
    // The row comes to rest at 0, so the next step leads to 1 again, not to 2.
    fireEvent(row(), 'momentumScrollEnd', at(0));
    // The pause has to end in an `act` of its own: state is applied when `act` returns, and only
    // then does the new interval of 3000 start.
    wait(6000);
    wait(2999);
    expect(scrolls).toEqual([]);
    wait(1);
    expect(scrolls).toEqual([[1, true]]);
  });

  test('a single one stands still', () => {
    draw(<PromoBannerCarousel banners={[banner(1)]} />);
    expect(screen.UNSAFE_queryByType(ScrollView)).toBeNull();
    expect(screen.getAllByText('Banner 1')).toHaveLength(1);
  });
});
