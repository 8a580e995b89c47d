/*
 * Renders the charts of this folder under fake timers and checks what ends up on show: path
 * heights, label places, texts and requests. No view is measured in a test, so drawing goes in two
 * steps: render, then a made-up layout event that gives the chart its width. After that the fake
 * clock is moved on by hand, and animated shapes, gesture callbacks and answers of the fake server
 * are looked at in between. The tests of the event chart also run on the app's store, so what one
 * of them leaves there can reach the next.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactElement } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { Path } from 'react-native-svg';

import { serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { MOCK_RECENT_TRADES } from '@/market/mockMarkets';
import { lightTheme } from '@/theme/theme';

import { type ChartScrubHandle, ChartScrubOverlay } from './ChartScrubOverlay';
import { EventHeroChart } from './EventHeroChart';
import { TradeTape } from './TradeTape';
import { VelunLineChart } from './VelunLineChart';
import { YesPriceGraph } from './YesPriceGraph';

/**
 * A rerender replaces the whole tree, so it needs this wrapper as much as the first render does.
 */
const themed = (element: ReactElement) => <ThemeProvider theme={lightTheme}>{element}</ThemeProvider>;
/**
 * The async form lets promises settle between timers, which answers and scheduled callbacks need.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Gives every view that asks for its size the same width. */
function layOut(width: number) {
  // Only host views, whose type is a string: the components around them carry the same onLayout
  // prop and would be told twice.
  const asking = screen.UNSAFE_root.findAll(({ type, props }) => typeof type === 'string' && props.onLayout);
  // The event holds a width and no height.
  for (const view of asking) fireEvent(view, 'layout', { nativeEvent: { layout: { width } } });
}

function draw(element: ReactElement, width = 300) {
  const drawn = render(themed(element));
  // Has to follow the render, as there are no views to measure before it.
  layOut(width);
  return drawn;
}

// A fixed window, so that sizes which depend on it give the same pixels on any machine.
beforeAll(() => Dimensions.set({ window: { width: 393, height: 852, scale: 2, fontScale: 1 } }));

/**
 * A style may be a nested list; flattened, the last `left` in it counts.
 */
const leftOf = (element: { props: { style?: unknown } }) =>
  StyleSheet.flatten<{ left?: number }>(element.props.style as object).left;

// The range of 0 to 100 without padding turns a value into the height 100 - value: 100 lies at 0,
// 50 at 50 and 0 at 100.
describe('a line', () => {
  /** Heights of the line on show. */
  const line = () => {
    // Reads the animated props, since the path changes without a render. The query throws unless
    // there is exactly one Path.
    const { d } = screen.UNSAFE_getByType(Path).props.jestAnimatedProps.value as { d: string };
    // Takes the second number after each M or L, so 'M 0 100 L 300 100' gives [100, 100]. It can't
    // read the points of a curve.
    return [...d.matchAll(/[ML] \S+ (\S+)/g)].map(([, y]) => Number(y));
  };
  // Without the gradient, the line is the one Path that `line` looks for.
  const chart = (values: number[], animated = true) => (
    <VelunLineChart
      values={values}
      animated={animated}
      showGradient={false}
      verticalPadding={0}
      range={{ y: { min: 0, max: 100 } }}
    />
  );

  // The line starts at height 100, sets out for 0 and is turned back on its way.
  test('goes on from the shape on show, also with other points and out of the middle of a change', async () => {
    const { rerender } = draw(chart([0, 0]));
    rerender(themed(chart([100, 100, 100])));
    // About two frames, which is too short for the change to finish.
    await pass(34);
    const [before = 0] = line();
    // Three points at once, though the shape it came from had two: the old line is resampled to
    // the new count, and a flat one stays flat.
    expect(line()).toEqual([before, before, before]);
    expect(before).toBeGreaterThan(40);
    expect(before).toBeLessThan(100);

    // Turned round while between the two heights, and from three points back to two.
    rerender(themed(chart([0, 0])));
    await pass(17);
    expect(line()).toHaveLength(2);
    // Starting from the target of 0, the line would be above `before` now, with a smaller number.
    expect(line()[0]).toBeGreaterThan(before); // and not from the height it never reached
    expect(line()[0]).toBeLessThan(100);
    // Long enough for the rest of the change, so the line must stand exactly on its target.
    await pass(300);
    expect(line()).toEqual([100, 100]);
  });

  // One frame is enough here: any height between the old and the new would mean that it still
  // moved.
  test('jumps when it is not animated', async () => {
    const { rerender } = draw(chart([0, 0], false));
    rerender(themed(chart([100, 50], false)));
    await pass(17);
    expect(line()).toEqual([0, 50]);
  });
});

describe('the chance of a market', () => {
  // Each case gives the points and the `left` of both labels in a chart 300 wide. The third has
  // the labels of the first at the same places, so points that are no number are dropped before
  // the rest is spread over the width.
  test.each([
    ['its high point inside, its low one at the edge', [40, 55, 50], { '55%': 115, '40%': 2 }],
    ['its high point at the end, before the dot', [40, 50, 60], { '60%': 214, '40%': 2 }],
    ['a gap', [Number.NaN, 40, 55, 50, Number.NaN], { '55%': 115, '40%': 2 }],
  ])('%s', (_case, points, labels) => {
    draw(<YesPriceGraph points={points} />);
    for (const [text, left] of Object.entries(labels)) expect(leftOf(screen.getByText(text))).toBe(left);
    // The pattern matches any text that isn't empty, so no third label may appear.
    expect(screen.getAllByText(/./)).toHaveLength(2);
  });

  // Highest and lowest are the same in a flat line, and its figure must not be written twice.
  test('flat, with one figure, and none for less than two points', () => {
    draw(<YesPriceGraph points={[50, 50]} />);
    expect(screen.getAllByText(/./)).toEqual([screen.getByText('50%')]);
    // A lone NaN counts as no point at all. `screen` stands for the latest render, so the charts
    // drawn earlier don't disturb the query.
    for (const points of [[], [50], [Number.NaN]]) {
      draw(<YesPriceGraph points={points} enableScrub />);
      expect(screen.queryByText(/./)).toBeNull();
    }
  });

  // Three points over two hours lie at 09:00, 10:00 and 11:00. The text is cut from the ISO form,
  // which is UTC, so the machine's time zone plays no part.
  test('tells of the points under a finger, and when it lifts', async () => {
    const told: string[] = [];
    const startMs = Date.UTC(2028, 0, 7, 9);
    draw(
      <YesPriceGraph
        points={[40, 55.4, 50]}
        enableScrub
        startMs={startMs}
        endMs={startMs + 7_200_000}
        onScrub={({ value, date }) => told.push(`${value} at ${date.toISOString().slice(11, 16)}`)}
        onScrubEnd={() => told.push('end')}
      />,
    );
    await pass(1);
    // The touch at 5 tells nothing yet, 10 is nearest to the first point and 140 to the second.
    // Lifting adds 'end' and no further reading.
    fireGestureHandler(getByGestureTestId('scrub'), [
      { state: State.BEGAN, x: 5 },
      { state: State.ACTIVE, x: 10 },
      { state: State.ACTIVE, x: 140 },
      { state: State.END, x: 140 },
    ]);
    await pass(1);
    expect(told).toEqual(['40 at 09:00', '55.4 at 10:00', 'end']);
  });

  // The label keeps 2 from the left edge and is pushed back at the right one, while the rule stays
  // at the finger. Where the label can't fit, the left edge wins.
  test.each([
    ['at the left edge', 300, 10, 2],
    ['at the right edge', 300, 290, 170],
    ['wider than its chart', 100, 50, 2],
  ])('what stands under the finger stays inside: %s', (_case, width, x, left) => {
    // The overlay is moved through its handle and not by props, hence the ref.
    const overlay = createRef<ChartScrubHandle>();
    draw(<ChartScrubOverlay ref={overlay} width={width} />);
    act(() => overlay.current?.setScrub({ x, valueLabel: '55%' }));
    expect(leftOf(screen.getByTestId('scrub-rule'))).toBe(x);
    expect(leftOf(screen.getByTestId('scrub-label'))).toBe(left);
    expect(screen.getAllByText(/./)).toHaveLength(1);
    // Null takes away the rule too, not just the label.
    act(() => overlay.current?.setScrub(null));
    expect(screen.queryByTestId('scrub-rule')).toBeNull();
  });
});

// The second trade has a time, a price and an amount that can't be read as such; each must appear
// unchanged instead of as an invalid date or NaN.
test('a tape shows what it was sent, and times that are none as they came', async () => {
  // The texts looked for below come from the translations, which must be loaded before the first
  // render.
  await initI18n();
  const [trade] = MOCK_RECENT_TRADES;
  if (!trade) throw new Error('There are no sample trades.');
  const odd = { ...trade, tradeId: 'odd', createdAt: 'soon', yesPrice: '—', matchedShares: 'many' };
  const { rerender } = draw(
    <TradeTape
      trades={[{ ...trade, yesPrice: '6.5', noPrice: '7', matchedShares: '1200' }, odd]}
      noLabel="CSK"
    />,
  );
  // getByText throws when a text is missing or there twice, so the call is the check. '6.5' and
  // '7' both get one decimal, and '1200' its separator.
  for (const text of ['Yes', 'CSK', '₹ 6.5', '₹ 7.0', '1,200', 'soon', '—', 'many']) screen.getByText(text);
  // An empty list shows its message in place of the column heads.
  rerender(themed(<TradeTape trades={[]} />));
  screen.getByText('No trades yet · Be the first to trade.');
  expect(screen.queryByText('Time')).toBeNull();
});

describe('the chart of an event', () => {
  const page = (marketNo: string) => (
    <StoreProviders>
      {themed(<EventHeroChart marketNo={marketNo} height={150} currentYesPct={42} />)}
    </StoreProviders>
  );
  // `tsUnix` counts seconds, so the milliseconds of the clock are divided by 1000 and the minutes
  // multiplied by 60. The chance is a fraction: 0.2 is shown as 20%.
  const row = (minutesAgo: number, chance: number) => ({
    id: String(minutesAgo),
    outcomeId: '1',
    tsUnix: Date.now() / 1000 - minutesAgo * 60,
    chance,
  });

  // The store outlives a test, so the state it needs is set anew before each.
  beforeEach(() => store.dispatch(setAuthHydrating(false)));

  // One row is five hours old and one five minutes, so only the later falls within 1H.
  test('shows the timeframe that is asked for, and the present chance while there is nothing else', async () => {
    serve({ 'GET /v1/markets/101/price-history': { body: { data: [row(300, 0.2), row(5, 0.6)] } } });
    render(page('101'));
    layOut(300);
    // Nothing has been answered yet, so this is the `currentYesPct` handed in.
    screen.getByText('42%');
    await pass(100);
    screen.getByText('20%');
    // The new figure is expected without any waiting, so it has to come from rows that are already
    // loaded.
    fireEvent.press(screen.getByRole('tab', { name: '1H' }));
    screen.getByText('60%');
    expect(screen.queryByText('20%')).toBeNull();
  });

  // The numbers of requests are running totals. The third visit comes some 70 seconds after the
  // first request but only 40 after the second visit: age counts from the answer, and a visit in
  // between doesn't renew it.
  test('asks again on a visit a minute later, not before', async () => {
    // Another market than in the test before, whose cached answer would otherwise do for this one.
    const requests = serve({ 'GET /v1/markets/102/price-history': { body: { data: [] } } });
    for (const [awayMs, asked] of [
      [0, 1],
      [30_000, 1],
      [40_000, 2],
    ] as const) {
      // Time passes while the chart is unmounted, so the answer has to be kept without anyone
      // using it.
      await pass(awayMs);
      const { unmount } = render(page('102'));
      await pass(100);
      expect(requests).toHaveLength(asked);
      unmount();
    }
  });
});
