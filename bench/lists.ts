/** Every long list beside the home feed, in a browser slowed down four times, about a cheap phone. */
import { REGULAR_PHONE } from '../sandbox/regular';
import { startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { openQuestions } from './tools/openQuestions';
import { reportScrolling } from './tools/scroll';
import { signIn } from './tools/signIn';

/**
 * Takes one signed-in page through nine addresses in turn and prints for each how it scrolled, how
 * much work that took and how many elements the document then has. An address is loaded at full
 * speed; once something on it is long enough to scroll, the slowdown comes on, and after a pause
 * the measurement begins. The same browser page serves them all, so the slowdown, the metrics and
 * the script that changes `fetch` carry over from one address to the next.
 */
const SLOWDOWN = 4;
const ROWS = 80;
const WAY = { px: 2400, pxASecond: 800 };

/** The rows come in pages; here the first one holds them all. */
const ALL_AT_ONCE = `
  const ask = fetch;
  fetch = (request, options) => {
    const url = String(request.url ?? request);
    if (!/[?&]limit=/.test(url)) return ask(request, options);
    return ask(url.replace(/limit=\\d+/, 'limit=${ROWS}'), request.url ? { headers: request.headers } : options);
  };`;

/** Whether there is more than one screen of it. */
function isLong() {
  // A part 700 px high needs more than 1400 px of content. The 400 px keep small scrolling boxes
  // from passing for the page's list.
  const parts = [...document.querySelectorAll('*')];
  return parts.some((part) => part.clientHeight > 400 && part.scrollHeight > 2 * part.clientHeight);
}

/** The page's own work, in time that the machine gave to it. */
async function workMs(page: Page) {
  const { metrics } = (await page.send('Performance.getMetrics')) as {
    metrics: { name: string; value: number }[];
  };
  // `TaskDuration` is a running total in seconds, so `measure` takes the difference of two
  // readings.
  return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value;
}

async function measure(page: Page, name: string, address: string) {
  await page.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await page.send('Page.navigate', { url: `http://localhost:8787${address}` });
  while (!(await page.run(isLong))) await pause(200);
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await pause(4000);
  // Read after the pause, so that work done while loading stays out of the figure.
  const before = await workMs(page);
  await reportScrolling(page, name, WAY);
  const elements = await page.run(() => document.querySelectorAll('*').length);
  console.log(`    ${Math.round((await workMs(page)) - before)} ms of work, ${elements} elements`);
}

async function main() {
  const dist = buildPage('lists');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const { eventNo } = openQuestions(servers, ROWS);
  const page = await openBrowser(servers);
  try {
    await signIn(page, servers, REGULAR_PHONE);
    // Thread time leaves out the time spent waiting for a processor. It has to be chosen here,
    // before `workMs` reads the first durations.
    await page.send('Performance.enable', { timeDomain: 'threadTicks' });
    await page.send('Page.addScriptToEvaluateOnNewDocument', { source: ALL_AT_ONCE });
    for (const [name, address] of Object.entries({
      'home feed': '/',
      'category feed': '/cricket',
      positions: '/portfolio',
      'closed positions': '/portfolio?tab=closed',
      transactions: '/transactions',
      'search results': '/search',
      notifications: '/profile/notifications',
      leaderboard: '/leaderboard',
      [`event, ${ROWS} markets`]: `/event/${eventNo}`,
    }))
      await measure(page, name, address);
  } finally {
    await page.close();
    await servers.stop();
  }
}

void main();
