/**
 * What live prices cost in a browser: 1,000 marks a second over 400 markets, with 30 of their cards mounted; beside a
 * page that receives the same marks and does nothing with them.
 */
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';

/**
 * Measures each way of sending marks on two pages: first on one that only listens, then on the
 * built page with its cards. The first figure is the cost of receiving alone, so what lies above
 * it is the work done with the marks. After the processor readings, observers note the text
 * changes on the cards, and `measure` matches them by market and price with the times at which
 * `startMarks` sent them. Both times come from `Date.now`, so the page and this process need the
 * same clock.
 */
const MARKS_A_SECOND = 1000;
const MARKETS = 400;
const CARDS = 30;
const MEASURED_MS = 8000;
const ROADS = [
  { name: 'one by one', everyMs: 1 },
  { name: 'each 20 ms, as phones get their turn', everyMs: 20 },
];
const home = 'http://localhost:8787/';

interface Change {
  marketNo: string;
  text: string;
  atMs: number;
}

/** Every price that appears on a card, with its time. */
function watchCards() {
  // Observers sit only on cards mounted at this moment. One batch of mutations on a card makes one
  // entry, with the card's whole text at that time.
  const changes: Change[] = [];
  for (const card of document.querySelectorAll<HTMLElement>('[data-testid^="M"]')) {
    new MutationObserver(() => {
      changes.push({ marketNo: card.dataset.testid ?? '', text: card.textContent, atMs: Date.now() });
    }).observe(card, { subtree: true, childList: true, characterData: true });
  }
  Object.assign(globalThis, { changes });
}

function readPage() {
  // `watchCards` must have run on this page, as it puts `changes` there. `draws` is read as a
  // running count, of which `measure` uses the difference.
  const { changes, draws } = globalThis as unknown as { changes: Change[]; draws: Record<string, number> };
  const inView = [...document.querySelectorAll('[data-testid^="M"]')].filter((card) => {
    const { top, bottom } = card.getBoundingClientRect();
    return bottom > 0 && top < innerHeight;
  });
  const drawn = Object.values(draws).reduce((sum, times) => sum + times, 0);
  return { changes, drawn, inView: inView.length };
}

function listenOnly() {
  const socket = new WebSocket('ws://localhost:8787/v1/ws');
  socket.onopen = () => socket.send('{"op":"subscribe","channel":"catalog"}');
  socket.onmessage = () => {};
}

/** Sends marks until the returned function is called; `sentAtMs` tells when, by market and price. */
function startMarks({ live }: Servers, everyMs: number) {
  const sentAtMs = new Map<string, number>();
  const startMs = Date.now();
  let sent = 0;
  const sendMark = () => {
    const marketNo = `M${sent % MARKETS}`;
    // A market's price rises by 0.01 each round: M0 gets 1.00 at mark 0 and 1.01 at mark 400. It
    // starts over after 800 rounds, 320 seconds at this rate; until then market and price together
    // name a single mark.
    const price = (1 + (Math.floor(sent / MARKETS) % 800) / 100).toFixed(2);
    const ts = Date.now();
    sent += 1;
    sentAtMs.set(`${marketNo} ${price}`, ts);
    const noRealtimePrice = (10 - Number(price)).toFixed(2);
    const figures = { yesRealtimePrice: price, noRealtimePrice, status: 'open', tradeTotal: sent };
    live.publish('catalog', 'all', { v: 1, seq: live.nextSeq(), ts, marketNo, ...figures });
  };
  const timer = setInterval(() => {
    // Counts by the time gone by and not by ticks, so a late timer catches up: with ticks of 20
    // ms, about 20 marks go out together.
    while (sent < ((Date.now() - startMs) * MARKS_A_SECOND) / 1000) sendMark();
  }, everyMs);
  return { sentAtMs, stop: () => clearInterval(timer) };
}

/** How much of a core the page's process takes, and the thread that runs and lays it out. */
async function measureCpu(page: Page) {
  const read = async () => {
    const { metrics } = (await page.send('Performance.getMetrics')) as {
      metrics: { name: string; value: number }[];
    };
    const seconds = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? Number.NaN;
    return { all: seconds('ProcessTime'), main: seconds('ThreadTime') };
  };
  const before = await read();
  await pause(MEASURED_MS);
  const after = await read();
  // Two seconds of work in 8000 ms give 25 %. With several threads busy, the process can pass 100
  // %.
  const share = (seconds: number) => `${((seconds / MEASURED_MS) * 100_000).toFixed(0)} %`;
  return { all: share(after.all - before.all), main: share(after.main - before.main) };
}

/**
 * Two decimals, as in the keys of `sentAtMs`: ₹1.5 becomes 1.50. Text without such a price gives
 * NaN, which finds no entry there, and `measure` drops it.
 */
const priceIn = (text: string) => Number(/₹(\d+\.\d+)/.exec(text)?.[1]).toFixed(2);

async function measure(servers: Servers, page: Page, { name, everyMs }: (typeof ROADS)[number]) {
  const { sentAtMs, stop } = startMarks(servers, everyMs);
  await page.send('Page.navigate', { url: `${home}favicon.ico` });
  await pause(500);
  await page.run(listenOnly);
  await pause(1000);
  const received = await measureCpu(page);

  await page.send('Page.navigate', { url: home });
  const isThere = (last: number) => document.querySelector(`[data-testid=M${last}]`) !== null;
  while (!(await page.run(isThere, CARDS - 1))) await pause(200);
  await pause(2000);
  const shown = await measureCpu(page);
  console.log(
    `  ${name}: ${shown.all} of a core (main thread ${shown.main}); received alone ${received.all} (${received.main})`,
  );

  // Only now, so that the observers add nothing to the processor figures above.
  await page.run(watchCards);
  const before = await page.run(readPage);
  await pause(MEASURED_MS);
  const after = await page.run(readPage);
  stop();
  const aSecond = (count: number) => (count / (MEASURED_MS / 1000)).toFixed(0);
  // Each market changes 2.5 times a second, so six cards in view make 120 changes in 8 seconds,
  // printed as 15 a second.
  const changed = (MARKS_A_SECOND / MARKETS) * after.inView * (MEASURED_MS / 1000);
  const delays = after.changes
    .map(({ marketNo, text, atMs }) => atMs - (sentAtMs.get(`${marketNo} ${priceIn(text)}`) ?? Number.NaN))
    .filter((delay) => !Number.isNaN(delay))
    .sort((a, b) => a - b);
  console.log(
    `    ${aSecond(after.drawn - before.drawn)} cards drawn/s, for ${aSecond(changed)} changed prices/s in view;` +
      ` half on screen within ${delays[Math.floor(delays.length / 2)]} ms, slowest ${delays.at(-1)} ms`,
  );
}

async function main() {
  const dist = buildPage('prices', { stage: 'prices' });
  const servers = await startServers({ port: 0, dist, clock: 'still' });
  servers.world.markets.clear(); // theirs would come on top
  const page = await openBrowser(servers);
  try {
    await page.send('Performance.enable');
    for (const road of ROADS) await measure(servers, page, road);
  } finally {
    await page.close();
    await servers.stop();
  }
}

void main();
