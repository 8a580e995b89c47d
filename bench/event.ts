/** An event with eighty markets beside the home feed, both slowed down four times and under the same rain of prices. */
import { type Servers, startServers } from '../sandbox/servers';
import type { ListedEvent } from '../sandbox/world';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { framesShown, report } from './tools/frames';
import { scrollBy } from './tools/scroll';
import { openQuestions } from './tools/openQuestions';
import { signIn } from './tools/signIn';

/**
 * Runs the same measurement on two pages, the home feed and then one event, so that their frame
 * reports can be compared. Marks with new prices are published from before sign-in until both
 * pages are done, for the event's own markets alone. Each page is loaded at full speed, slowed
 * down, left to settle and then scrolled while its frames are recorded.
 */
const SLOWDOWN = 4;
const MARKETS = 80;
const MARKS_A_SECOND = 100;
const MEASURED_MS = 6000;
const SCROLL_PX_A_SECOND = 800;

function startMarks({ live }: Servers, { markets }: ListedEvent) {
  let sent = 0;
  const timer = setInterval(() => {
    sent += 1;
    // Prices go from 1.00 to 8.99 and the other side gets the rest of 10: mark 1 has 1.07 and
    // 8.93. As 7 and 800 share no factor, 800 marks pass before a price comes back.
    const yes = 1 + ((sent * 7) % 800) / 100;
    live.publish('catalog', 'all', {
      v: 1,
      seq: live.nextSeq(),
      ts: Date.now(),
      marketNo: markets[sent % markets.length]!.marketNo,
      yesRealtimePrice: yes.toFixed(2),
      noRealtimePrice: (10 - yes).toFixed(2),
      status: 'open',
    });
  }, 1000 / MARKS_A_SECOND);
  return () => clearInterval(timer);
}

/** Down and up again, so that an event's header closes and opens. */
async function scroll(page: Page) {
  // Half of the measured time goes each way: 800 px a second for 3000 ms makes 2400 px.
  const halfway = (SCROLL_PX_A_SECOND * MEASURED_MS) / 2000;
  for (const yDistance of [-halfway, halfway]) {
    await scrollBy(page, yDistance, SCROLL_PX_A_SECOND);
  }
}

async function measure(page: Page, name: string, address: string) {
  // The page measured before may have left the slowdown on, and loading is not what is measured.
  await page.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await page.send('Page.navigate', { url: `http://localhost:8787${address}` });
  while (!(await page.run(() => /Will .*\?/.test(document.body.innerText)))) await pause(200);
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await pause(4000);
  report(name, await framesShown(page, () => scroll(page)));
}

/** The markets come in pages; here the first one holds them all. */
const ALL_AT_ONCE = `
  const ask = fetch;
  fetch = (request, options) => {
    const url = String(request.url ?? request);
    if (!url.includes('/v1/markets/active?')) return ask(request, options);
    return ask(url.replace(/limit=\\d+/, 'limit=${MARKETS}'), request.url ? { headers: request.headers } : options);
  };`;

async function main() {
  const dist = buildPage('event');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const event = openQuestions(servers, MARKETS);
  const page = await openBrowser(servers);
  const stopMarks = startMarks(servers, event);
  try {
    await signIn(page, servers);
    // Set once, before the first navigation: the browser runs it in each new document ahead of the
    // page's own scripts, so both pages ask through the changed `fetch`.
    await page.send('Page.addScriptToEvaluateOnNewDocument', { source: ALL_AT_ONCE });
    await measure(page, 'home feed', '/');
    await measure(page, `event, ${MARKETS} markets`, `/event/${event.eventNo}`);
  } finally {
    stopMarks();
    await page.close();
    await servers.stop();
  }
}

void main();
