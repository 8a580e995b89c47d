/*
 * Runs the two price hooks and the chart against a fake WebSocket and a clock moved by hand. Each
 * socket that the code opens is pushed to `sockets`, so the length of that list tells how often a
 * line was opened, and `latest()` is the one to speak through. The tests follow a line through
 * loss, silence, background and unmount, and check which figures stay on screen meanwhile.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { initI18n } from '@/i18n';
import { setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { BitcoinChart } from '../hero/HeroChart';
import { useBitcoinHistoricalPrices } from './useBitcoinHistoricalPrices';
import { useBitcoinRealtimePrice } from './useBitcoinRealtimePrice';

/**
 * Does nothing by itself: it never calls `onopen`, and `close` only sets a flag without firing
 * `onclose`. A test has to call the handlers to play the exchange's part.
 */
class Socket {
  onopen: (() => void) | null = null;
  onmessage: ((event: { data: string }) => void) | null = null;
  onclose: (() => void) | null = null;
  onerror: (() => void) | null = null;
  sent: string[] = [];
  closed = false;
  constructor() {
    sockets.push(this);
  }
  send = (text: string) => void this.sent.push(text);
  close = () => void (this.closed = true);
  /**
   * Wrapped in `act` so that the state is settled before the next expectation. Closing a
   * connection sets its handlers to null, so speaking through a closed socket is silently ignored.
   */
  tell = (message: object) => act(() => this.onmessage?.({ data: JSON.stringify(message) }));
  /**
   * Ticks lie a minute apart from 0: `history(5, 6)` sends the ticks 0 and 60,000.
   */
  history = (...close: number[]) =>
    this.tell({ id: 1, result: { ticks: close.map((_, at) => at * 60_000), close } });
  price = (last_price: number) =>
    this.tell({
      method: 'subscription',
      params: { channel: 'ticker.BTC-PERPETUAL.100ms', data: { last_price } },
    });
}
let sockets: Socket[] = [];
/**
 * Looked up at each call, since a reconnect puts a new socket at the end.
 */
const latest = () => sockets.at(-1)!;
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeEach(() => {
  // Comes before anything is rendered, because the hooks open a line only while the app is active.
  setAppState('active');
  sockets = [];
  globalThis.WebSocket = Socket as unknown as typeof WebSocket;
});

test('the price comes back after a line that closed and one that died silently, and ends with the screen', () => {
  const { result, rerender, unmount } = renderHook((target?: number) =>
    useBitcoinRealtimePrice(true, target),
  );
  expect(result.current.price).toBeNull();
  latest().onopen?.();
  expect(latest().sent.join()).toContain('ticker.BTC-PERPETUAL.100ms');
  latest().price(100);
  latest().price(110);
  expect(result.current).toMatchObject({ price: 110, delta: 10 });
  rerender(88); // another market of the group: no frame may measure from the old one's price
  // 110 − 88 = 22, and 22 / 88 is 25 percent. The new reference is applied to the price already
  // held, without another message.
  expect(result.current).toMatchObject({ price: 110, delta: 22, changePct: 25 });

  act(() => latest().onclose?.());
  expect(result.current.price).toBe(110);
  // The wait after a lost line is three seconds; the second socket opens at its end.
  pass(3000);
  latest().price(120);
  expect([sockets.length, result.current.price]).toEqual([2, 120]);

  // No message for 15 seconds counts as a dead line: the second socket is closed and a third
  // opened, though no close event came.
  pass(15_000);
  expect([sockets.length, sockets[1]?.closed]).toEqual([3, true]);
  setAppState('background');
  expect(latest().closed).toBe(true);
  setAppState('active');
  unmount();
  pass(60_000);
  // Coming back to the front opened the fourth socket. None follows in the minute after unmount,
  // so no retry timer was left running.
  expect([sockets.length, latest().closed, latest().onmessage]).toEqual([4, true, null]);
});

test('the history is waited for ten seconds, and asked for anew after another chart', () => {
  const [opens, closes] = ['2028-01-07T09:00:00.000Z', '2028-01-07T12:00:00.000Z'];
  const { result, rerender } = renderHook(
    (shown: boolean) => useBitcoinHistoricalPrices(shown, opens, closes),
    {
      initialProps: true,
    },
  );
  expect(result.current.loading).toBe(true);
  // The unanswered request ends as an empty history, not as endless loading.
  pass(10_000);
  expect(result.current).toMatchObject({ loading: false, points: [] });
  expect(latest().closed).toBe(true);

  // Switching off clears the pending retry, and switching on asks at once, so the second socket
  // appears without any time passing.
  rerender(false);
  rerender(true);
  latest().history(5, 6);
  expect([sockets.length, result.current.points]).toEqual([2, [5, 6]]);
  rerender(false);
  expect(result.current.points).toEqual([]);
  rerender(true);
  expect(sockets).toHaveLength(3);
});

/** A phone tells a view's width when the view comes, not when somebody begins to ask for it. */
function layOutNewViews(known: Set<ReactTestInstance>) {
  // A string type marks a host view, the only kind that a phone lays out.
  for (const view of screen.UNSAFE_root.findAll(({ type }) => typeof type === 'string')) {
    if (!known.has(view) && view.props.onLayout)
      fireEvent(view, 'layout', { nativeEvent: { layout: { width: 300 } } });
    // Views without `onLayout` are remembered too. One that gains the handler later receives no
    // event, just as on a phone.
    known.add(view);
  }
}

test('the chart of a question that has just begun comes within minutes, goes on, and outlasts a failure', async () => {
  await initI18n();
  const opensAtIso = new Date().toISOString();
  const views = new Set<ReactTestInstance>();
  const answer = (...prices: number[]) => {
    latest().history(...prices);
    layOutNewViews(views);
  };
  render(
    <ThemeProvider theme={lightTheme}>
      <BitcoinChart opensAtIso={opensAtIso} closesAtIso={null} hasTarget />
    </ThemeProvider>,
  );
  // While the clock still stands at the opening time, the span is empty and no line can be asked
  // for; the hook tries again after ten seconds.
  pass(10_000);
  answer(96_350);
  // One price makes no line, so no label may appear, and the next request comes after ten seconds
  // instead of sixty.
  expect(screen.queryByText(/96,350/)).toBeNull();
  pass(10_000);
  answer(96_350, 96_400);
  screen.getByText('Low: 96,350');
  pass(60_000);
  answer(96_350, 96_400, 95_360);
  screen.getByText('Low: 95,360');

  pass(60_000);
  // A failed refresh keeps the last line of the same market on screen.
  act(() => latest().onclose?.());
  screen.getByText('Low: 95,360');
  setAppState('background');
  const asked = sockets.length;
  pass(600_000);
  // Ten minutes in the background open no socket at all; returning asks immediately.
  expect(sockets).toHaveLength(asked);
  setAppState('active');
  answer(96_350, 95_000);
  screen.getByText('Low: 95,000');
});

// Equal times fail the `startMs < endMs` check, so the hook settles on an empty history without
// opening a socket.
test('a market that closes before it opens has no history to ask for', () => {
  const time = '2028-01-07T09:00:00.000Z';
  const { result } = renderHook(() => useBitcoinHistoricalPrices(true, time, time));
  expect([sockets.length, result.current.loading]).toEqual([0, false]);
});
