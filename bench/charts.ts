/** Frames a second of a chart of 200 points in a browser slowed down four times, about a cheap phone. */
import { execSync } from 'node:child_process';
import { type CDPSession, chromium, type Page } from '@playwright/test';
import { startServers } from '../sandbox/servers';
import { buildPage } from './tools/buildPage';

const SLOWDOWN = 4;
const MEASURED_MS = 4000;

/** Seconds that the page's thread has worked; other programs on this machine don't count. */
async function workedFor(cdp: CDPSession) {
  // The value is a running total, so a span is the difference between two calls. It is in seconds.
  const { metrics } = await cdp.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0;
}

/** Times of all frames, and in how many of them the line was another one. */
const watchFrames = (page: Page) =>
  page.evaluate(
    (measuredMs) =>
      new Promise<{ frames: number[]; moved: number }>((resolve) => {
        // Looked up once: `moved` counts changes to the `d` of this one element.
        const line = document.querySelector('path[fill="none"]');
        const frames: number[] = [];
        const startMs = performance.now();
        let lastMs = startMs;
        let shape = line?.getAttribute('d');
        let moved = 0;
        // The first entry runs from the start to the first callback, which isn't a whole frame,
        // and is cut off at the end. The last frame may finish a little after the 4000 ms.
        const onFrame = (nowMs: number) => {
          frames.push(nowMs - lastMs);
          lastMs = nowMs;
          const next = line?.getAttribute('d');
          if (next !== shape) moved += 1;
          shape = next;
          if (nowMs - startMs < measuredMs) requestAnimationFrame(onFrame);
          else resolve({ frames: frames.slice(1), moved });
        };
        requestAnimationFrame(onFrame);
      }),
    MEASURED_MS,
  );

/**
 * Keeps a finger moving until `untilDone` settles, whether it succeeds or fails, so it has to run
 * beside the measurement and not before it.
 */
async function scrub(cdp: CDPSession, page: Page, untilDone: Promise<unknown>) {
  const box = await page.locator('svg').boundingBox();
  if (!box) throw new Error('There is no chart on the page.');
  let done = false;
  void untilDone.finally(() => (done = true));
  const touch = (type: 'touchStart' | 'touchMove', share: number) =>
    cdp.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: box.x + box.width * share, y: box.y + box.height / 2 }],
    });
  await touch('touchStart', 0.5);
  for (let step = 0; !done; step += 1) {
    // The finger swings between 10 % and 90 % of the chart's width. A full swing takes 2π × 20,
    // about 126 steps, so at least a second with the pause of 8 ms.
    await touch('touchMove', 0.5 + 0.4 * Math.sin(step / 20));
    await page.waitForTimeout(8);
  }
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function measure(title: string, cdp: CDPSession, page: Page, scrubbed: boolean) {
  const before = await workedFor(cdp);
  // Not awaited yet, because the scrubbing must happen while the frames are being recorded.
  const watched = watchFrames(page);
  if (scrubbed) await scrub(cdp, page, watched);
  const { frames, moved } = await watched;
  const workMs = ((await workedFor(cdp)) - before) * 1000;

  const sorted = frames.toSorted((a, b) => a - b);
  // The sum of the recorded frames, not the nominal 4 seconds, so that the rates fit the frames
  // that were counted.
  const seconds = frames.reduce((sum, ms) => sum + ms, 0) / 1000;
  // With 240 frames this is index 236 of the sorted list, which leaves out the three slowest.
  const slow = (sorted[Math.floor((sorted.length - 1) * 0.99)] ?? 0).toFixed(1);
  const perSecond = (count: number) => (count / seconds).toFixed(1).padStart(5);
  console.log(
    `  ${title.padEnd(20)}${perSecond(frames.length)} frames/s,${perSecond(moved)} with a new line,` +
      ` 99 % within ${slow} ms; ${(workMs / frames.length).toFixed(1)} ms of work a frame`,
  );
}

async function main() {
  const dist = buildPage('charts', { stage: 'charts' });
  const servers = await startServers({ port: 0, dist });
  // The page is opened at the fixed ports 8787 and 8788, while the servers run on whichever ports
  // were free. The browser's resolver rules lead one to the other.
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
    args: [
      `--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}, MAP localhost:8788 localhost:${servers.scoresPort}`,
    ],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 393, height: 852 }, hasTouch: true });
    await page.addInitScript('globalThis.__name = (named) => named'); // the compiler's mark on our functions
    const cdp = await page.context().newCDPSession(page);
    await cdp.send('Performance.enable', { timeDomain: 'threadTicks' });
    for (const [title, address] of [
      ['at rest', '/morph?every=0'],
      ['morphing', '/morph'],
    ] as const) {
      await page.goto(`http://localhost:8787${address}`);
      await page.locator('path[fill="none"]').waitFor();
      // Slowed down only once the line is there, so loading takes its normal time. The second of
      // waiting keeps the start-up out of the figures, and the rate goes back to 1 before the next
      // address is loaded.
      await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
      await page.waitForTimeout(1000);
      await measure(title, cdp, page, false);
      await measure(`${title}, scrubbed`, cdp, page, true);
      await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    }
  } finally {
    await browser.close();
    await servers.stop();
  }
}

void main();
