/**
 * The cricket page in a browser slowed down four times, about a cheap phone: twenty matches in play, a ball in all of them
 * every second, and a thumb that keeps scrolling.
 */
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { framesShown, report } from './tools/frames';
import { scrollBy } from './tools/scroll';
import { signIn } from './tools/signIn';

const SLOWDOWN = 4;
const MATCHES = 20;
const SCROLL_PX = 4000;
const SCROLL_PX_A_SECOND = 1000;

/** The page with all matches in its first answer. */
async function openPage(page: Page, servers: Servers) {
  await signIn(page, servers);
  // Runs before the page's own scripts and replaces `fetch`. Only requests for the list of events
  // are changed: their limit becomes 100, well above the twenty matches. A request may come as a
  // string or as a `Request`; from the latter only the address and headers are passed on.
  const source = `
    const ask = fetch;
    fetch = (request, options) => {
      const url = String(request.url ?? request);
      if (!url.includes('/v1/events?')) return ask(request, options);
      return ask(url.replace(/limit=\\d+/, 'limit=100'), request.url ? { headers: request.headers } : options);
    };`;
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source });
  await page.send('Page.navigate', { url: 'http://localhost:8787/cricket' });
  // Asks every 200 ms until a live match is on the screen; it has no time limit of its own.
  while (!(await page.run(() => document.body.innerText.includes('LIVE')))) await pause(200);
}

async function main() {
  const dist = buildPage('cricket');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const { cricket, cricketMatches } = servers.world;
  cricket.crowd(MATCHES);
  const page = await openBrowser(servers);
  const balls = setInterval(() => cricket.inPlay.forEach((match) => match.bowl('four')), 1000);
  // Matches with at least one open stream, however many streams each has.
  const streams = () => [...cricketMatches.values()].filter((match) => match.streams.size > 0).length;
  let most = 0;
  // Samples every 50 ms, so a peak shorter than that can be missed.
  const counting = setInterval(() => (most = Math.max(most, streams())), 50);
  try {
    await openPage(page, servers);
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await pause(3000);
    const shown = await framesShown(page, () => scrollBy(page, -SCROLL_PX, SCROLL_PX_A_SECOND));
    // Takes the largest `scrollTop` within the page instead of naming the element that scrolls.
    // This gives the position really reached, which can be less than the 4000 px asked for when
    // the list is shorter.
    const scrolled = await page.run(() => {
      const parts = [...document.querySelectorAll('[data-testid="page-cricket"] *')];
      return Math.max(...parts.map(({ scrollTop }) => scrollTop));
    });
    report(`scrolling ${Math.round(scrolled)} px, shown`, shown);
    console.log(`  ${cricket.inPlay.length} matches in play, and never more than ${most} streams`);
  } finally {
    // Running intervals would keep the process alive after the report.
    clearInterval(balls);
    clearInterval(counting);
    await page.close();
    await servers.stop();
  }
}

void main();
