/**
 * A game table in a browser slowed down four times, about a cheap phone, beside the home page under a thumb that scrolls:
 * while the book of its question moves, and while the coin is in the air.
 */
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { report } from './tools/frames';
import { moveBook } from './tools/moveBook';
import { scrollBy } from './tools/scroll';
import { signIn } from './tools/signIn';

const SLOWDOWN = 4;
const SCROLL_PX = 3000;
const SCROLL_PX_A_SECOND = 600;
const BETTING_MS = 55_000;
/** For loading the table until betting ends and the coin is thrown. */
const LEAD_MS = 15_000;
/** The servers' time stands still, so that no result comes and the coin stays in the air as long as it can. */
const MEASURED_MS = 5000;

async function open(page: Page, address: string, isDrawn: () => boolean) {
  await page.send('Page.navigate', { url: `http://localhost:8787${address}` });
  while (!(await page.run(isDrawn))) await pause(100);
  await pause(3000);
}

/** Times of the frames in which the page's own code had its turn. */
function watchFrames(measuredMs: number) {
  return new Promise<number[]>((resolve) => {
    const startMs = performance.now();
    const frames: number[] = [];
    let lastMs = startMs;
    const onFrame = (nowMs: number) => {
      frames.push(nowMs - lastMs);
      lastMs = nowMs;
      if (nowMs - startMs < measuredMs) requestAnimationFrame(onFrame);
      else resolve(frames.slice(1));
    };
    requestAnimationFrame(onFrame);
  });
}

async function currentRound({ url }: Servers) {
  const answer = await fetch(`${url}/v1/casino/coin_toss/round`);
  const { data } = (await answer.json()) as {
    data: { metadata: { currentRound: { closesAt: string } }; markets: { marketNo: string }[] };
  };
  return { closesAtMs: Date.parse(data.metadata.currentRound.closesAt), markets: data.markets };
}

/** Opens the table so long before betting ends, at the servers' time, and moves the book of its question. */
async function openTable(page: Page, servers: Servers, leadMs: number) {
  const { closesAtMs } = await currentRound(servers);
  servers.advance(closesAtMs + 60_000 - leadMs - servers.now());
  const aheadMs = servers.now() - (await page.run(() => Date.now()));
  const source = `{
    const { Date: Plain } = globalThis;
    Date = class extends Plain {
      constructor(...parts) { super(...(parts.length > 0 ? parts : [Date.now()])); }
      static now() { return Plain.now() + ${aheadMs}; }
    };
  }`;
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source });
  const { markets } = await currentRound(servers);
  await open(page, '/casino/coin-toss', () => document.body.innerText.includes('Round #'));
  return moveBook(servers, markets[0]!.marketNo);
}

async function main() {
  const dist = buildPage('table');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const page = await openBrowser(servers);
  try {
    await signIn(page, servers);
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await open(page, '/', () => document.body.innerText.includes('chance'));
    const scrolled = scrollBy(page, -SCROLL_PX, SCROLL_PX_A_SECOND);
    report('home page, scrolling', await page.run(watchFrames, MEASURED_MS));
    await scrolled;

    const stopFirst = await openTable(page, servers, BETTING_MS);
    report('table, its book moving', await page.run(watchFrames, MEASURED_MS));
    stopFirst();

    const stopSecond = await openTable(page, servers, LEAD_MS);
    const latestMs = Date.now() + 2 * LEAD_MS;
    while (!(await page.run(() => document.body.innerText.includes('Flipping')))) {
      if (Date.now() > latestMs)
        throw new Error('The coin was not seen in the air: the machine is too busy.');
      await pause(20);
    }
    report('table, the coin in the air', await page.run(watchFrames, MEASURED_MS));
    stopSecond();
  } finally {
    await page.close();
    await servers.stop();
  }
}

void main();
