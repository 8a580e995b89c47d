/*
 * Turns frames into the milliseconds between them and prints a summary. `framesShown` records a
 * browser trace while `during` runs and reads the drawn frames from it; `report` takes such a
 * list, whatever its source.
 */
import { type Page, pause } from './browser';

/** Times of the frames that reached the screen: the browser goes on scrolling while the page's code is busy. */
export async function framesShown(page: Page, during: () => Promise<unknown>) {
  // Throws away earlier events, so that an older trace neither ends the wait below nor adds its
  // frames.
  page.takeEvents();
  const traceConfig = {
    includedCategories: ['disabled-by-default-devtools.timeline.frame'],
    excludedCategories: ['*'],
  };
  await page.send('Tracing.start', { traceConfig, transferMode: 'ReportEvents' });
  await during();
  await page.send('Tracing.end');
  const told: ReturnType<Page['takeEvents']> = [];
  while (!told.some(({ method }) => method === 'Tracing.tracingComplete')) {
    await pause(200);
    told.push(...page.takeEvents());
  }
  const trace = told.flatMap(({ params }) => (params.value ?? []) as { name: string; ts: number }[]);
  const shownMs = trace.filter(({ name }) => name === 'DrawFrame').map(({ ts }) => ts / 1000);
  // Stamps of 100, 116 and 150 ms become 0, 16 and 34; the leading 0 has no frame before it and is
  // dropped.
  return shownMs
    .toSorted((a, b) => a - b)
    .map((ms, at, all) => ms - (all[at - 1] ?? ms))
    .slice(1);
}

/** One line on how smoothly something went. */
export function report(title: string, frames: number[]) {
  const sorted = frames.toSorted((a, b) => a - b);
  const seconds = frames.reduce((sum, ms) => sum + ms, 0) / 1000;
  // Of 101 frames, 0.99 picks index 99, the second slowest, and 1 picks the slowest.
  const at = (share: number) => (sorted[Math.floor((sorted.length - 1) * share)] ?? 0).toFixed(1);
  console.log(
    `  ${title.padEnd(34)}${(frames.length / seconds).toFixed(1).padStart(5)} frames/s;` +
      ` 99 % within ${at(0.99)} ms, slowest ${at(1)} ms`,
  );
}
