import { act, cleanup, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { clearUserMemories } from '@/core/session';
import { liveStore, store } from '@/core/store';
import { resetMatchLive } from '@/core/store/live';
import { setNetworkStatus } from '@/core/store/network';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { resetMatchLiveForTests, useMatchLiveScore, useMatchLiveSubscription } from './matchLive';
import { connectMatchStreamerChannel } from './matchStream';

// Jest hoists this call above the imports, so `matchLive` already receives the mock when it loads.
jest.mock('./matchStream', () => ({ connectMatchStreamerChannel: jest.fn() }));

/**
 * Handlers are taken from the real signature and made `Required`, so that a test can call each one
 * without a check.
 */
type Handlers = Parameters<typeof connectMatchStreamerChannel>[1];
/** The streams that are open, by fixture. */
const open = new Map<string, Required<Handlers>>();

beforeEach(() => {
  // An earlier test may have left the app in the background, where no stream would open.
  setAppState('active');
  jest.mocked(connectMatchStreamerChannel).mockImplementation((fixtureId, handlers) => {
    open.set(fixtureId, handlers as Required<Handlers>);
    return () => open.delete(fixtureId);
  });
});
afterEach(() => {
  // Unmounting comes first and leaves the released streams lingering; the reset then closes them,
  // which also empties `open`, and clears the cuts and the store.
  cleanup();
  resetMatchLiveForTests();
});

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const watch = (fixtureId: string) =>
  renderHook(() => useMatchLiveSubscription(fixtureId), { wrapper: StoreProviders });
/**
 * Calls may add up over the whole file, so tests compare this with a count taken earlier.
 */
const opened = () => jest.mocked(connectMatchStreamerChannel).mock.calls.length;
/**
 * Only the fields these tests rely on are filled in; the cast hides the rest. `receivedAt` matters
 * because it decides whether the held snapshot is cleared first.
 */
const aReading = (runs: number) =>
  ({ liveScore: { runs }, receivedAt: Date.now() }) as unknown as MatchLiveSnapshot;
const runsOf = (snapshot?: MatchLiveSnapshot | null) => snapshot?.liveScore?.runs ?? null;

interface AppStateMock {
  addEventListener: (this: void, event: 'change', listener: (state: string) => void) => unknown;
}
/**
 * Plays a change of app state by calling every listener registered with the mocked `AppState` so
 * far.
 */
function setAppState(state: 'active' | 'background') {
  const { calls } = jest.mocked<AppStateMock>(AppState).addEventListener.mock;
  act(() => calls.forEach(([, listener]) => listener(state)));
}

test('all who show a match share its stream, which waits a while for them to come back', () => {
  const before = opened();
  const [one, other] = [watch('a'), watch('a')];
  one.unmount();
  other.unmount();
  pass(19_000);
  // Coming back after 19 of the 20 seconds cancels the pending close. The next 5 seconds reach 24,
  // past the old deadline, and the first stream is still open.
  const back = watch('a');
  pass(5000);
  expect([opened() - before, open.has('a')]).toEqual([1, true]);
  back.unmount();
  pass(20_000);
  expect(open.has('a')).toBe(false);
});

test('a match on screen takes the place of one that only lingers, and else waits for one', () => {
  const lingering = watch('0');
  lingering.unmount();
  // Five streams fit outside the web. Fixture 0 lingers in one place until 5 needs it; 6 finds
  // only streams in use and has to wait.
  const shown = ['1', '2', '3', '4', '5', '6'].map(watch);
  expect([...open.keys()]).toEqual(['1', '2', '3', '4', '5']);
  expect(shown[5]!.result.current.status).toBe('connecting');
  // Fixture 2 now merely lingers, so it is closed at once in favour of 6, without its 20 seconds.
  shown[1]!.unmount();
  expect([...open.keys()]).toEqual(['1', '3', '4', '5', '6']);
});

test('a phone that sleeps opens no stream, and one that wakes only what is on the screen', () => {
  const { result } = watch('a');
  // This one only lingers when the phone falls asleep, so waking must not bring it back.
  watch('b').unmount();
  setAppState('background');
  expect([open.size, result.current.status]).toEqual([0, 'connecting']);
  watch('c');
  expect(open.size).toBe(0);
  setAppState('active');
  expect([...open.keys()]).toEqual(['a', 'c']);
});

test('a match is followed anew as soon as the network is back', () => {
  watch('a');
  const before = opened();
  act(() => void store.dispatch(setNetworkStatus({ isConnected: false, isInternetReachable: false })));
  act(() => void store.dispatch(setNetworkStatus({ isConnected: true, isInternetReachable: true })));
  // Exactly one new connection: the old stream is closed and replaced although nothing had
  // reported it broken.
  expect([opened() - before, open.has('a')]).toEqual([1, true]);
});

test('the first reading at once, then the newest every 200 ms', () => {
  const { result } = watch('a');
  const runs: (number | null)[] = [];
  const send = (value: number) => act(() => open.get('a')!.onSnapshot(aReading(value)));
  const look = () => runs.push(runsOf(result.current.snapshot));
  send(1);
  look();
  pass(50);
  send(2);
  pass(70);
  send(3);
  // This brings the clock to 249 ms, and 1 is still shown. At 250 ms, which is 200 after reading 2
  // arrived, 3 appears; it has replaced 2 in the meantime.
  pass(129);
  look();
  pass(1);
  look();
  expect(runs).toEqual([1, 1, 3]);
});

test('a score goes on when the phone’s clock is put back', () => {
  const { result } = watch('a');
  // The held reading is stamped an hour ahead, so the next one looks older and is stored only
  // because the match is cleared first.
  act(() => open.get('a')!.onSnapshot({ ...aReading(1), receivedAt: Date.now() + 3_600_000 }));
  act(() => open.get('a')!.onSnapshot(aReading(2)));
  pass(200);
  expect(runsOf(result.current.snapshot)).toBe(2);
});

test('after a minute without its stream a score is not live, and gives way to a later one of the event', () => {
  const start = Date.now();
  const { result, rerender } = renderHook((fetchedAtMs: number) => useMatchLiveScore('a', fetchedAtMs), {
    wrapper: StoreProviders,
    initialProps: start,
  });
  const shown = () => [runsOf(result.current.snapshot), result.current.isLost];
  act(() => open.get('a')!.onConnected());
  act(() => open.get('a')!.onSnapshot(aReading(7)));
  // Ten quiet minutes do not make a score old as long as the stream stands.
  pass(600_000);
  expect(shown()).toEqual([7, false]);

  // Reading 8 must be flushed before the status changes, or storing it would set the connection
  // back to open; the check on the status below guards that order.
  act(() => open.get('a')!.onSnapshot(aReading(8)));
  act(() => open.get('a')!.onDisconnected());
  expect(liveStore.getState().matchLive.connections.a).toBe('connecting');
  // The event was fetched 30 seconds after the cut, so its own score line is the later one. It
  // takes over only when the minute is full: at 59 seconds 8 is still shown, at 60 null.
  rerender(Date.now() + 30_000);
  pass(59_000);
  expect(shown()).toEqual([8, false]);
  pass(1000);
  expect(shown()).toEqual([null, true]);
  // Now the event dates from before the cut, so the stream's 8 is shown again, though still marked
  // as lost.
  rerender(start);
  expect(shown()).toEqual([8, true]);
  act(() => open.get('a')!.onConnected());
  expect(shown()).toEqual([8, true]); // the old score is no truer for the new line
  act(() => open.get('a')!.onSnapshot(aReading(9)));
  pass(200);
  expect(shown()).toEqual([9, false]);
});

test('who signs in next is told the state of the match anew', () => {
  const { result } = watch('a');
  watch('b').unmount();
  act(() => open.get('a')!.onSnapshot(aReading(7)));
  const before = opened();
  act(() => {
    clearUserMemories();
    liveStore.dispatch(resetMatchLive());
  });
  // Both streams are closed, but only `a` is still held, so a single new one opens.
  expect([opened() - before, ...open.keys()]).toEqual([1, 'a']);
  act(() => open.get('a')!.onSnapshot(aReading(7)));
  expect(runsOf(result.current.snapshot)).toBe(7);
});
