import type { Locator, Page, Route } from '@playwright/test';

/** As on a slow line. */
const ANSWER_MS = 600;
const STEP_MS = 50;

/** How far apart impatient people tap. */
export const IMPATIENT = [450, 800];

export type Spot = readonly [x: number, y: number];

/** The middle of something that can be pressed. */
export async function spotOf(target: Locator): Promise<Spot> {
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  return [x + width / 2, y + height / 2];
}

/** Stops the page's time, and tells where it stands. */
export async function stopTime(page: Page): Promise<number> {
  const stop = async () => {
    const atMs = (await page.evaluate(() => Date.now())) + 1000;
    await page.clock.pauseAt(atMs);
    return atMs;
  };
  return stop().catch(stop); // a busy machine comes too late at first, and finds it standing then
}

interface Options {
  forMs?: number;
  /** Moves on what has to keep up with the page's time. */
  follow?: (byMs: number) => void;
}

/**
 * Taps on a spot, whatever is there by then, and goes on for some seconds. The page's time moves on only here, with the
 * answers in it: a slow machine taps no later than a fast one.
 */
export async function tapOn(
  page: Page,
  [x, y]: Spot,
  apartMs: number,
  { forMs = 6000, follow }: Options = {},
) {
  let nowMs = 0;
  let held: { dueMs: number; answer: () => Promise<unknown> }[] = [];
  const hold = async (route: Route) => {
    const request = route.request();
    await new Promise<void>((resolve) => {
      const answer = () => {
        resolve();
        return request.response().catch(() => null);
      };
      held.push({ dueMs: nowMs + ANSWER_MS, answer });
    });
    await route.continue().catch(() => {}); // the page may have given it up
  };
  const answerUpTo = async (ms: number) => {
    const due = held.filter(({ dueMs }) => dueMs <= ms);
    if (due.length === 0) return;
    held = held.filter((one) => !due.includes(one));
    await Promise.all(due.map(({ answer }) => answer()));
    await page.waitForTimeout(50); // until the page has read them
  };

  await page.route('**/v1/**', hold);
  await stopTime(page);
  follow?.(1000);
  while (nowMs < forMs) {
    await page.touchscreen.tap(x, y);
    for (const nextMs = nowMs + apartMs; nowMs < nextMs; nowMs += STEP_MS) {
      await page.clock.runFor(STEP_MS);
      follow?.(STEP_MS);
      await answerUpTo(nowMs);
    }
  }
  await page.unroute('**/v1/**', hold);
  await answerUpTo(Infinity);
  await page.clock.resume();
}
