/** What live prices cost in a browser: 1,000 marks a second over 400 markets, with 30 of their cards on the page. */
import { execFileSync } from 'node:child_process';
import path from 'node:path';
import { startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';

const MARKS_A_SECOND = 1000;
const MARKETS = 400;
const CARDS = 30;
const MEASURED_MS = 10_000;
const root = path.join(__dirname, '..');
const dist = path.join(root, '.bench', 'prices');

interface Change {
  marketNo: string;
  text: string;
  atMs: number;
}

/** Every price that appears on a card, with its time. */
function watchCards() {
  const changes: Change[] = [];
  for (const card of document.querySelectorAll<HTMLElement>('[data-testid^="M"]')) {
    new MutationObserver(() => {
      changes.push({ marketNo: card.dataset.testid ?? '', text: card.textContent, atMs: Date.now() });
    }).observe(card, { subtree: true, childList: true, characterData: true });
  }
  Object.assign(globalThis, { changes });
}

function readPage() {
  const { changes, draws } = globalThis as unknown as { changes: Change[]; draws: Record<string, number> };
  return { changes, drawn: Object.values(draws).reduce((sum, times) => sum + times, 0) };
}

/** Of the page's process, and of the thread that runs and lays it out. */
async function cpuSeconds(page: Page) {
  const { metrics } = (await page.send('Performance.getMetrics')) as {
    metrics: { name: string; value: number }[];
  };
  const read = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? Number.NaN;
  return { page: read('ProcessTime'), mainThread: read('ThreadTime') };
}

async function main() {
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', dist], {
    cwd: root,
    env: { ...process.env, STAGE: 'prices' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  const servers = await startServers({ port: 0, dist, clock: 'still' });
  servers.live.addChannel('catalog', { keyOf: () => 'all' });
  const page = await openBrowser(servers.port);

  /** When each price was sent, by market and text. */
  const sentAtMs = new Map<string, number>();
  let sent = 0;
  const sendMark = () => {
    const marketNo = `M${sent % MARKETS}`;
    const price = (1 + (Math.floor(sent / MARKETS) % 800) / 100).toFixed(2);
    const ts = Date.now();
    sent += 1;
    sentAtMs.set(`${marketNo} ${price}`, ts);
    const noRealtimePrice = (10 - Number(price)).toFixed(2);
    const figures = { yesRealtimePrice: price, noRealtimePrice, status: 'open', tradeTotal: sent };
    servers.live.publish('catalog', 'all', { v: 1, seq: sent, ts, marketNo, ...figures });
  };

  try {
    await page.send('Page.navigate', { url: 'http://localhost:8787/' });
    while (
      !(await page.run((last) => document.querySelector(`[data-testid=M${last}]`) !== null, CARDS - 1))
    ) {
      await pause(200);
    }
    await page.send('Performance.enable');

    const startMs = Date.now();
    const feed = setInterval(() => {
      while (sent < ((Date.now() - startMs) * MARKS_A_SECOND) / 1000) sendMark();
    }, 1);
    await pause(2000);
    await page.run(watchCards);
    const before = { cpu: await cpuSeconds(page), sent, ...(await page.run(readPage)) };
    await pause(MEASURED_MS);
    const after = { cpu: await cpuSeconds(page), sent, ...(await page.run(readPage)) };
    clearInterval(feed);

    const perSecond = (count: number) => (count / (MEASURED_MS / 1000)).toFixed(0);
    const share = (seconds: number) => `${((seconds / MEASURED_MS) * 100_000).toFixed(0)} %`;
    const marks = after.sent - before.sent;
    const delays = after.changes
      .map(({ marketNo, text, atMs }) => atMs - (sentAtMs.get(`${marketNo} ${priceIn(text)}`) ?? Number.NaN))
      .filter((delay) => !Number.isNaN(delay))
      .sort((a, b) => a - b);
    console.log(
      `  ${perSecond(marks)} marks/s cost ${share(after.cpu.page - before.cpu.page)} of a core` +
        ` (main thread ${share(after.cpu.mainThread - before.cpu.mainThread)})`,
    );
    console.log(
      `  ${perSecond(after.drawn - before.drawn)} cards drawn/s, for ${perSecond((marks / MARKETS) * CARDS)} changed prices/s`,
    );
    console.log(
      `  from server to page: half within ${delays[Math.floor(delays.length / 2)]} ms, slowest ${delays.at(-1)} ms`,
    );
  } finally {
    await page.close();
    await servers.stop();
  }
}

const priceIn = (text: string) => Number(/₹(\d+\.\d+)/.exec(text)?.[1]).toFixed(2);

void main();
