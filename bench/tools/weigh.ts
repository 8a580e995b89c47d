/*
 * Measures what the app costs at rest and then what a few taps cost, through a DevTools session on
 * the hand's page. `weigh` expects the home screen, lets time pass there and reads the browser's
 * metrics, the stores and the timers; `weighTap` then repeats each pair in `TAPS`. The second
 * function of a pair must lead back to where the first can be done again, or the next repeat
 * fails.
 */
import type { CDPSession } from '@playwright/test';
import type { Hand } from './hand';

/**
 * Odd, so that the median is one of the measured values.
 */
const REPEATS = 5;
const STANDING_MS = 120_000;

/** Taps that every user makes all day, and what takes them back. */
const TAPS: Record<string, (hand: Hand) => [tap: () => Promise<void>, back: () => Promise<void>]> = {
  'open the trade sheet': (hand) => [
    () => hand.priceButton().click(),
    () => hand.page.keyboard.press('Escape'),
  ],
  'open the search': (hand) => [
    () => hand.page.getByRole('search', { name: 'Search markets' }).click(),
    () => hand.page.evaluate(() => history.back()),
  ],
  'switch to another tab': (hand) => [
    () => hand.button('Portfolio').click(),
    () => hand.button('Explore').click(),
  ],
  'switch to another category': (hand) => [
    () => hand.button('Cricket').click(),
    () => hand.button('All').click(),
  ],
};

/**
 * The few fields of React's internal tree nodes that the walk below reads.
 */
interface Fiber {
  stateNode: { current: Fiber } | null;
  child: Fiber | null;
  sibling: Fiber | null;
  memoizedProps: { store?: { getState(): Record<string, unknown> } } | null;
}

/** The stores stand in the first components of the tree. */
function readStores() {
  const root = document.getElementById('root') as unknown as Record<string, Fiber>;
  const key = Object.keys(root).find((name) => name.startsWith('__reactContainer'))!;
  const states = new Set<Record<string, unknown>>();
  // The container's own node may be the outdated one of React's two trees; `current` on its
  // `stateNode` leads to the tree now shown.
  const fibers = [root[key]!.stateNode!.current];
  // A stack in place of recursion: the child is pushed last and so visited first. The set counts a
  // state once, even when several components receive the same store.
  for (let fiber = fibers.pop(); fiber; fiber = fibers.pop()) {
    const store = fiber.memoizedProps?.store;
    if (store) states.add(store.getState());
    fibers.push(...[fiber.sibling, fiber.child].filter((next) => next !== null));
  }
  const cache = [...states].find((state) => 'userApi' in state)!.userApi as Record<string, object>;
  return {
    entries: Object.keys(cache.queries!).length + Object.keys(cache.mutations!).length,
    kilobytes: JSON.stringify([...states]).length / 1000,
  };
}

/** The test tool's clock holds every timer of the page. */
function countTimers() {
  const { __pwClock } = globalThis as unknown as {
    __pwClock: { controller: { _timers: Map<number, unknown> } };
  };
  return __pwClock.controller._timers.size;
}

async function figuresOf(devTools: CDPSession) {
  const { metrics } = await devTools.send('Performance.getMetrics');
  return (name: string) => metrics.find((metric) => metric.name === name)!.value;
}

/** The page's own work for a tap, in which a busy machine shows less than in the time that passes. */
async function weighTap(hand: Hand, devTools: CDPSession, name: string) {
  const times: number[] = [];
  for (let at = 0; at < REPEATS; at += 1) {
    const [tap, back] = TAPS[name]!(hand);
    // `TaskDuration` is a running total in seconds, so a tap's cost is the difference of two
    // readings, times 1000 for milliseconds.
    const before = (await figuresOf(devTools))('TaskDuration');
    // Clicks without `hand.tap`, which would wait another second and bring that work into the
    // figure.
    await tap();
    // The page's clock stands still otherwise; these 100 ms let work that the tap put on timers
    // run before the second reading.
    await hand.page.clock.fastForward(100);
    times.push(1000 * ((await figuresOf(devTools))('TaskDuration') - before));
    await hand.wait(1500);
    await back();
    await hand.wait(1500);
  }
  // The median keeps one slow repeat from counting: 9, 10, 11, 12 and 40 ms give 11.
  return times.toSorted((a, b) => a - b)[Math.floor(REPEATS / 2)]!;
}

/** What the app holds and does while its user stands on the home screen, and what a tap costs. */
export async function weigh(hand: Hand): Promise<Record<string, number>> {
  const devTools = await hand.page.context().newCDPSession(hand.page);
  // `threadTicks` counts the thread's processor time in place of time passed.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const askedBefore = hand.asked.length;
  await hand.wait(STANDING_MS);
  const requests = hand.asked.length - askedBefore;
  // Without this, memory would include garbage that merely hasn't been collected yet.
  await devTools.send('HeapProfiler.collectGarbage');
  const figure = await figuresOf(devTools);
  const { entries, kilobytes } = await hand.page.evaluate(readStores);
  const weighed: Record<string, number> = {
    'memory, MB': figure('JSHeapUsedSize') / 1e6,
    'DOM nodes': figure('Nodes'),
    'event listeners': figure('JSEventListeners'),
    'running timers': await hand.page.evaluate(countTimers),
    'open sockets and streams': hand.servers.live.connections + hand.streams.size,
    'requests a minute, standing': (requests * 60_000) / STANDING_MS,
    'entries in the cache': entries,
    'size of the stores, KB': kilobytes,
  };
  // The taps come last, so that what they load and leave behind stays out of the figures at rest.
  for (const name of Object.keys(TAPS)) weighed[`${name}, ms`] = await weighTap(hand, devTools, name);
  await devTools.detach();
  return weighed;
}
