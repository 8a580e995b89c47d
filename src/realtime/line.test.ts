/*
 * Tests the way of a frame from the socket to the store in its separate parts: the link that
 * reconnects and gathers, the throttler and batcher behind it, the gate for sequence numbers, and
 * the reading of raw frames. Time is faked, so waits of minutes are counted exactly and cost
 * nothing. The link runs on fake sockets, whose handlers the tests call by hand.
 */
import type { MarketLiveSnapshot } from '@/market/types';

import { createCoalesceThrottler, createMicrotaskBatcher, createSnapshotThrottler } from './delivery';
import { type LinkOptions, openLink } from './link';
import { createSeqGate, shouldAcceptSnapshot } from './seqGate';
import { parseServerMessage, readWsMessageText } from './socket';

// Microtasks stay real, so that awaiting a resolved promise is enough to let the batcher drain.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

interface FakeSocket {
  readyState: number;
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (event: { data: string }) => void;
}

/** Opens a link on sockets that do only what the test has them do. */
function openFakeLink(options: Partial<LinkOptions> = {}) {
  const sockets: FakeSocket[] = [];
  globalThis.WebSocket = class {
    readyState = 0;
    /**
     * No close event follows, so the link has to go on without one.
     */
    close() {}
    send() {}
    constructor() {
      sockets.push(this);
    }
  } as never;
  const link = openLink({ onOpen: () => {}, onMessage: () => {}, onLost: () => {}, ...options });
  /** Milliseconds until the link tries another socket. */
  const nextAttempt = (everySecond = () => {}) => {
    const before = sockets.length;
    const from = Date.now();
    // The constructor of the fake adds to `sockets`, so a longer list means a new attempt. Steps
    // of 100 ms are fine enough for the shortest wait, 500.
    while (sockets.length === before) {
      jest.advanceTimersByTime(100);
      if ((Date.now() - from) % 1000 === 0) everySecond();
    }
    return Date.now() - from;
  };
  return { link, nextAttempt, socket: () => sockets.at(-1) };
}

test('attempts to connect are 0.5, 1, 2, 4 and then 8 seconds apart, until one succeeds', () => {
  const { link, nextAttempt, socket } = openFakeLink();
  const waits = (times: number) =>
    Array.from({ length: times }, () => {
      socket()?.onclose?.();
      return nextAttempt();
    });
  expect(waits(7)).toEqual([500, 1000, 2000, 4000, 8000, 8000, 8000]);
  // A socket that opens sets the delay back to its start, so the next two waits are 500 and 1000
  // again instead of 8000.
  socket()?.onopen?.();
  expect(waits(2)).toEqual([500, 1000]);

  link.close();
  expect(jest.getTimerCount()).toBe(0);
});

test('a quiet line is given up after 50 seconds, and later each time when the server answers no pings', () => {
  const { link, nextAttempt, socket } = openFakeLink();
  const lives = (everySecond?: () => void) => {
    socket()?.onopen?.();
    return nextAttempt(everySecond);
  };
  const event = () => socket()?.onmessage?.({ data: '{}' });
  let seconds = 0;
  const eventNowAndThen = () => ++seconds === 35 && event();
  // Pings go out every 25 seconds, and each life ends with the 500 ms before the next attempt.
  // With patience 1 the second ping finds the line dead, at 50 s; with 2 the third, at 75. In the
  // third life patience is 4, and the frame at 35 s starts the count again: the pings from 50 to
  // 125 are borne, the one at 150 is not. Patience 8 then lasts until the ninth ping, at 225.
  expect([lives(), lives(), lives(eventNowAndThen), lives()]).toEqual([50_500, 75_500, 150_500, 225_500]);

  // This one answers the first ping, and then no more.
  seconds = 0;
  // A frame one second after the ping at 25 s counts as its answer and sets patience back to 1.
  // The pings at 50 and 75 s go unanswered, and the second of them ends the line.
  expect(lives(() => ++seconds === 26 && event())).toBe(75_500);
  link.close();
});

test('frames are gathered in their order, and not for longer when timers rest in the background', () => {
  const told: unknown[] = [];
  const { link, nextAttempt, socket } = openFakeLink({
    onMessage: ({ op }) => void told.push(op),
    gatherMs: 50,
  });
  const frame = (op: number) => socket()?.onmessage?.({ data: JSON.stringify({ op }) });
  socket()?.onopen?.();
  [1, 2].forEach(frame);
  expect(told).toEqual([]);
  jest.advanceTimersByTime(50);
  expect(told).toEqual([1, 2]);

  frame(3);
  jest.setSystemTime(Date.now() + 60); // no timer fires
  // The clock is 60 ms past frame 3, more than the 50 to gather, so the arrival of frame 4 itself
  // delivers both.
  frame(4);
  expect(told).toEqual([1, 2, 3, 4]);

  // Frame 5 is still being gathered when its socket goes, and is dropped with it.
  frame(5);
  socket()?.onclose?.();
  nextAttempt();
  socket()?.onopen?.();
  frame(6);
  jest.advanceTimersByTime(50);
  expect(told).toEqual([1, 2, 3, 4, 6]);

  frame(7);
  link.close();
  expect(jest.getTimerCount()).toBe(0);
});

test('the first value goes out at once, then the latest of each interval', () => {
  const seen: string[] = [];
  const start = Date.now();
  const throttler = createCoalesceThrottler<string>(
    (value) => seen.push(`${value}@${Date.now() - start}`),
    200,
  );
  for (const [value, at] of [
    ['a', 0],
    ['b', 50],
    ['c', 120],
    ['d', 600],
  ] as const) {
    jest.advanceTimersByTime(start + at - Date.now());
    throttler.push(value);
  }
  jest.advanceTimersByTime(1000);
  // The wait runs from the first value held back: b at 50 sets the timer for 250, and c replaces b
  // meanwhile. Even after a long pause d is not sent at once, but 200 ms after it came.
  expect(seen).toEqual(['a@0', 'c@250', 'd@800']);
});

test('a new trade does not wait for its turn', () => {
  const deliver = jest.fn();
  const throttler = createSnapshotThrottler(deliver, 200);
  const push = (tsUnix: number, trades: number) =>
    throttler.push({
      lastPrice: { tsUnix },
      trades: Array(trades).fill({}),
    } as unknown as MarketLiveSnapshot);
  push(1, 0);
  push(1, 0);
  // NaN differs from every number, so without the check for a finite time this would pass for a
  // new trade.
  push(Number.NaN, 0); // no time was told
  expect(deliver).toHaveBeenCalledTimes(1);
  push(2, 0);
  push(2, 1);
  expect(deliver).toHaveBeenCalledTimes(3);
});

test('what is pushed in one go arrives as one list', async () => {
  const flush = jest.fn();
  const batcher = createMicrotaskBatcher<number>(flush);
  [1, 2].forEach(batcher.push);
  await Promise.resolve();
  [3, 4].forEach(batcher.push);
  // 3 and 4 are still waiting for their microtask here, and are dropped.
  batcher.dispose();
  await Promise.resolve();
  expect(flush.mock.calls).toEqual([[[1, 2]]]);
});

test('the gate lets newer frames through, and those of a server that does not count', () => {
  const gate = createSeqGate();
  expect([0, 0, 5, 5, 4, 6].map((seq) => shouldAcceptSnapshot(gate, seq))).toEqual([
    true,
    true,
    true,
    false,
    false,
    true,
  ]);
});

// By time, 1 at 20 starts a new count after 100 at 10. Then 101 at 11 is refused although its
// number is higher, since it was sent before the new count began. A low number without a time
// proves nothing and is refused too.
test('a lower number with a later time begins a new count, and what is left of the old one stays out', () => {
  const gate = createSeqGate();
  const frames = [
    [100, 10],
    [99, 9],
    [1, 20],
    [101, 11],
    [2, 21],
    [1, 20],
    [1, null],
  ] as const;
  const accepted = frames.filter(([seq, sentAtMs]) => shouldAcceptSnapshot(gate, seq, sentAtMs));
  expect(accepted.map(([seq]) => seq)).toEqual([100, 1, 2]);
});

test.each([
  ['[1]', null],
  ['null', null],
  ['42', null],
  ['{', null],
  ['{"op":null}', { op: null }],
])('the message in %s', (text, message) => {
  expect(parseServerMessage(text)).toEqual(message);
});

test.each<[string, unknown, string | null]>([
  ['a part of a buffer', new TextEncoder().encode('..₹5..').subarray(2, 6), '₹5'],
  ['a blob', new Blob(['₹5']), '₹5'],
  ['something else', 5, null],
])('a frame that is %s', async (_case, data, text) => {
  expect(await readWsMessageText(data, {} as WebSocket)).toBe(text);
});
