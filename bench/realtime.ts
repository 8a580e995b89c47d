/** What live prices cost in a browser: 1,000 marks a second over 400 markets, with 30 of their cards on the page. */
import { execFileSync, execSync } from 'node:child_process';
import path from 'node:path';
import { type CDPSession, chromium, type Page } from '@playwright/test';
import { startServers } from '../sandbox/servers';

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
const watchCards = (page: Page) =>
  page.evaluate(() => {
    const changes: Change[] = [];
    for (const card of document.querySelectorAll<HTMLElement>('[data-testid^="M"]')) {
      new MutationObserver(() => {
        changes.push({ marketNo: card.dataset.testid ?? '', text: card.textContent, atMs: Date.now() });
      }).observe(card, { subtree: true, childList: true, characterData: true });
    }
    Object.assign(globalThis, { changes });
  });

const readPage = (page: Page) =>
  page.evaluate(() => {
    const { changes, draws } = globalThis as unknown as { changes: Change[]; draws: Record<string, number> };
    return { changes, drawn: Object.values(draws).reduce((sum, times) => sum + times, 0) };
  });

/** Of the page's process, and of the thread that runs and lays it out. */
async function cpuSeconds(cdp: CDPSession) {
  const { metrics } = await cdp.send('Performance.getMetrics');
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
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
    args: [`--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}`],
  });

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
    const page = await browser.newPage({ viewport: { width: 393, height: 852 } });
    await page.addInitScript('globalThis.__name = (named) => named'); // the compiler's mark on our functions
    await page.goto('http://localhost:8787/');
    await page.getByTestId(`M${CARDS - 1}`).waitFor();
    const cdp = await page.context().newCDPSession(page);
    await cdp.send('Performance.enable');

    const startMs = Date.now();
    const feed = setInterval(() => {
      while (sent < ((Date.now() - startMs) * MARKS_A_SECOND) / 1000) sendMark();
    }, 1);
    await page.waitForTimeout(2000);
    await watchCards(page);
    const before = { cpu: await cpuSeconds(cdp), sent, ...(await readPage(page)) };
    await page.waitForTimeout(MEASURED_MS);
    const after = { cpu: await cpuSeconds(cdp), sent, ...(await readPage(page)) };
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
    await browser.close();
    await servers.stop();
  }
}

const priceIn = (text: string) => Number(/₹(\d+\.\d+)/.exec(text)?.[1]).toFixed(2);

void main();
