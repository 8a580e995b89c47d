/**
 * The home page in a browser slowed down four times, about a cheap phone: 300 cards, 500 marks a second, and a thumb that
 * keeps scrolling.
 */
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { framesShown, report } from './tools/frames';
import { scrollBy } from './tools/scroll';
import { signIn } from './tools/signIn';

const SLOWDOWN = 4;
const CARDS = 300;
const MARKETS = 400; // as many as a phone keeps prices of
const MARKS_A_SECOND = 500;
const MEASURED_MS = 8000;
const SCROLL_PX_A_SECOND = 1000;

/** Every third event has two markets, and so a card with two rows. */
function fillWorld({ world }: Servers) {
  world.events.clear();
  world.markets.clear();
  const now = world.now();
  for (let at = 0; at < CARDS; at += 1) {
    const event = world.addEvent({
      title: `Team ${at} against Team ${at + 1}, round ${at % 7}`,
      eventType: ['cricket', 'football', 'politics'][at % 3]!,
      startsAtMs: now - 3_600_000,
      endsAtMs: now + (at + 1) * 3_600_000,
      bannerUrl: '',
    });
    const count = at % 3 === 0 ? (MARKETS - CARDS) / (CARDS / 3) + 1 : 1;
    for (let no = 0; no < count; no += 1) {
      world.addMarket(event, {
        title: `Will Team ${at + no} win this match?`,
        closesAtMs: event.endsAtMs,
        chance: 0.5,
        result: () => null,
        description: '',
      });
    }
  }
}

/** New prices all over the catalogue, as many a second as asked for. */
function startMarks({ world, live }: Servers) {
  const numbers = [...world.markets.keys()];
  const startMs = Date.now();
  let sent = 0;
  const timer = setInterval(() => {
    for (; sent < ((Date.now() - startMs) * MARKS_A_SECOND) / 1000; sent += 1) {
      const yes = 1 + ((sent * 7) % 800) / 100;
      live.publish('catalog', 'all', {
        v: 1,
        seq: live.nextSeq(),
        ts: Date.now(),
        marketNo: numbers[(sent * 167) % numbers.length], // 167 and 400 share no factor: each has its turn
        yesRealtimePrice: yes.toFixed(2),
        noRealtimePrice: (10 - yes).toFixed(2),
        status: 'open',
      });
    }
  }, 4);
  return () => clearInterval(timer);
}

/** Opens the home page for a signed-in user, with all events in its first answer. */
async function openHome(page: Page, servers: Servers) {
  await signIn(page, servers);
  const source = `
    const ask = fetch;
    fetch = (request, options) => {
      const url = String(request.url ?? request);
      if (!url.includes('/v1/events?')) return ask(request, options);
      return ask(url.replace(/limit=\\d+/, 'limit=${CARDS}'), request.url ? { headers: request.headers } : options);
    };`;
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source });
  await page.send('Page.navigate', { url: 'http://localhost:8787/' });
  while (!(await page.run(() => document.body.innerText.includes('Team 0 against')))) await pause(200);
}

/** Rows whose text changed, and rows that anything changed in: a price may touch no other row than its own. */
async function watchRows(measuredMs: number) {
  const seen = { priced: 0, touched: 0 };
  const observer = new MutationObserver((records) => {
    const rowOf = ({ target }: MutationRecord) => {
      const element = target instanceof Element ? target : target.parentElement;
      return element?.closest('[style*="position: absolute"]');
    };
    seen.priced += new Set(records.filter(({ type }) => type === 'characterData').map(rowOf)).size;
    seen.touched += new Set(records.map(rowOf)).size;
  });
  const home = document.querySelector('[data-testid="page-all"]')!;
  observer.observe(home, { subtree: true, childList: true, characterData: true, attributes: true });
  await new Promise((resolve) => setTimeout(resolve, measuredMs));
  observer.disconnect();
  return seen;
}

/** Times of the frames in which the page's own code had its turn, and how near the screen came to rows not yet drawn. */
function watchScroll(measuredMs: number) {
  const parts = [...document.querySelectorAll('[data-testid="page-all"] *')];
  const list = parts.find((element) => element.scrollHeight > 3 * element.clientHeight)!;
  const drawnBelow = () => {
    const rows = [...list.querySelectorAll('[style*="position: absolute"]')];
    const ends = rows.map((row) => row.getBoundingClientRect().bottom - innerHeight);
    return Math.max(...ends.filter((end) => end < 10_000)); // rows in reserve are parked far away
  };
  return new Promise<{ frames: number[]; drawnAhead: number; scrolled: number }>((resolve) => {
    const startMs = performance.now();
    const startTop = list.scrollTop;
    const frames: number[] = [];
    let drawnAhead = Infinity;
    let lastMs = startMs;
    const onFrame = (nowMs: number) => {
      frames.push(nowMs - lastMs);
      lastMs = nowMs;
      if (frames.length % 8 === 0) drawnAhead = Math.min(drawnAhead, drawnBelow());
      if (nowMs - startMs < measuredMs) requestAnimationFrame(onFrame);
      else resolve({ frames: frames.slice(1), drawnAhead, scrolled: list.scrollTop - startTop });
    };
    requestAnimationFrame(onFrame);
  });
}

async function main() {
  const dist = buildPage('explore');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  fillWorld(servers);
  const page = await openBrowser(servers);
  const stopMarks = startMarks(servers);
  try {
    await openHome(page, servers);
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await pause(3000);

    const { priced, touched } = await page.run(watchRows, MEASURED_MS / 2);
    console.log(`  prices changed on ${priced} rows, and ${touched} rows were drawn for it`);

    const watched = page.run(watchScroll, MEASURED_MS);
    const shown = await framesShown(page, () =>
      scrollBy(page, (-SCROLL_PX_A_SECOND * MEASURED_MS) / 1000, SCROLL_PX_A_SECOND),
    );
    const { frames, drawnAhead, scrolled } = await watched;
    report(`scrolling ${Math.round(scrolled)} px, shown`, shown);
    report("  with the page's own code in them", frames);
    console.log(`  rows were always drawn at least ${Math.round(drawnAhead)} px beyond the screen`);
  } finally {
    stopMarks();
    await page.close();
    await servers.stop();
  }
}

void main();
