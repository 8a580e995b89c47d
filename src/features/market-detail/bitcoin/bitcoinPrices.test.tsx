import { act, renderHook } from '@testing-library/react-native';

import { setAppState } from '@/realtime/phone.fixture';

import { useBitcoinHistoricalPrices } from './useBitcoinHistoricalPrices';
import { useBitcoinRealtimePrice } from './useBitcoinRealtimePrice';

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
  tell = (message: object) => act(() => this.onmessage?.({ data: JSON.stringify(message) }));
  price = (last_price: number) =>
    this.tell({
      method: 'subscription',
      params: { channel: 'ticker.BTC-PERPETUAL.100ms', data: { last_price } },
    });
}
let sockets: Socket[] = [];
const latest = () => sockets.at(-1)!;
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeEach(() => {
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
  expect(result.current).toMatchObject({ price: 110, delta: 22, changePct: 25 });

  act(() => latest().onclose?.());
  expect(result.current.price).toBe(110);
  pass(3000);
  latest().price(120);
  expect([sockets.length, result.current.price]).toEqual([2, 120]);

  pass(15_000);
  expect([sockets.length, sockets[1]?.closed]).toEqual([3, true]);
  setAppState('background');
  expect(latest().closed).toBe(true);
  setAppState('active');
  unmount();
  pass(60_000);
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
  pass(10_000);
  expect(result.current).toMatchObject({ loading: false, points: [] });
  expect(latest().closed).toBe(true);

  rerender(false);
  rerender(true);
  latest().tell({ id: 1, result: { ticks: [1, 2], close: [5, 6] } });
  expect([sockets.length, result.current.points]).toEqual([2, [5, 6]]);
  rerender(false);
  rerender(true);
  expect([sockets.length, result.current.loading]).toEqual([3, true]);
});

test('a market that closes before it opens has no history to ask for', () => {
  const time = '2028-01-07T09:00:00.000Z';
  const { result } = renderHook(() => useBitcoinHistoricalPrices(true, time, time));
  expect([sockets.length, result.current.loading]).toEqual([0, false]);
});
