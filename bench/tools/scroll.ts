import { type Page, pause } from './browser';
import { framesShown, report } from './frames';

interface Way {
  /** How far it goes down and up again; less where the page is shorter. */
  px: number;
  pxASecond: number;
  times?: number;
}

/** A thumb's way over the page; below 0 it goes down. */
export const scrollBy = (page: Page, yDistance: number, pxASecond: number) =>
  page.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 500,
    yDistance,
    speed: pxASecond,
    gestureSourceType: 'mouse', // a synthetic touch moves nothing and reports perfect frames
    preventFling: true,
  });

/** Finds what lies under the thumb, and how far it can still go down. */
function findScroller() {
  const canScroll = (element: Element) =>
    element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);
  let found = document.elementFromPoint(200, 500);
  while (found && !canScroll(found)) found = found.parentElement;
  Object.assign(globalThis, { scroller: found });
  return found ? found.scrollHeight - found.clientHeight - found.scrollTop : 0;
}

const scrollTop = () => (globalThis as unknown as { scroller: Element }).scroller.scrollTop;

/** Notes when the page's own code has its turn. */
function watchOwnFrames() {
  const own = { frames: [] as number[], isOver: false };
  let lastMs = performance.now();
  const onFrame = (nowMs: number) => {
    own.frames.push(nowMs - lastMs);
    lastMs = nowMs;
    if (!own.isOver) requestAnimationFrame(onFrame);
  };
  requestAnimationFrame(onFrame);
  Object.assign(globalThis, { own });
}

function takeOwnFrames() {
  const { own } = globalThis as unknown as { own: { frames: number[]; isOver: boolean } };
  own.isOver = true;
  return own.frames.slice(1);
}

/**
 * What a thumb sees that goes down and up again. It never runs into the page's end: there the page stands still, which
 * shows no frames and would read like a stop.
 */
export async function reportScrolling(page: Page, title: string, { px, pxASecond, times = 1 }: Way) {
  const distance = Math.min(px, await page.run(findScroller));
  const go = (yDistance: number) => scrollBy(page, yDistance, pxASecond);
  if (distance < 100) throw new Error(`${title}: the page has nothing to scroll.`);
  const startTop = await page.run(scrollTop);
  await go(-distance);
  await pause(500);
  const moved = (await page.run(scrollTop)) - startTop;
  if (moved < distance * 0.95) throw new Error(`${title}: scrolled ${moved} px in place of ${distance}.`);
  await go(distance);
  await pause(500);

  await page.run(watchOwnFrames);
  const shown = await framesShown(page, async () => {
    for (let at = 0; at < times; at += 1) {
      await go(-distance);
      await go(distance);
    }
  });
  report(title, shown);
  report("  with the page's own code in them", await page.run(takeOwnFrames));
}
