import { expect, type Locator, type Page, type Route } from '@playwright/test';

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

/** Pages whose time somebody moves on in small steps, and which hardly feel any between two taps. */
export const goesInSteps = new WeakSet<Page>();

/** Stops the page's time, and tells where it stands. */
export async function stopTime(page: Page): Promise<number> {
  const stop = async () => {
    // Each frame of each page has a clock of its own, and none can go back.
    const pages = page.context().pages();
    const frames = pages.flatMap((one) => one.frames());
    const times = await Promise.all(frames.map((frame) => frame.evaluate(() => Date.now()).catch(() => 0)));
    const atMs = Math.max(...times) + 1000;
    await page.clock.pauseAt(atMs);
    return atMs;
  };
  return stop().catch(stop); // a busy machine comes too late at first, and finds it standing then
}

/** Repeats what lets some of the stopped time pass, until something is there. */
export async function passUntil(isThere: () => Promise<boolean>, pass: () => Promise<unknown>) {
  const look = async () => {
    if (await isThere()) return true;
    await pass();
    return false;
  };
  await expect.poll(look, { intervals: [0] }).toBe(true);
}

/** Taps on both spots in quick succession, whatever is there by then, however slow the page is. */
export async function tapBoth(page: Page, first: Spot, second: Spot, apartMs = 120) {
  const runs = !goesInSteps.has(page);
  if (runs) await stopTime(page);
  await page.touchscreen.tap(...first);
  if (runs) await page.clock.runFor(apartMs);
  await page.touchscreen.tap(...second);
  if (runs) await page.clock.resume();
}

export async function tapTwice(page: Page, target: Locator, apartMs?: number) {
  const [x, y] = await spotOf(target);
  await tapBoth(page, [x, y], [x + 3, y - 3], apartMs);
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
