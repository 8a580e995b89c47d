/**
 * A market's page in a browser slowed down four times, about a cheap phone: which of its parts a change draws anew, and
 * what a thumb that keeps scrolling sees while the book changes ten times a second, beside the home feed.
 */
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { REGULAR_PHONE } from '../sandbox/regular';
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { moveBook } from './tools/moveBook';
import { reportScrolling } from './tools/scroll';
import { signIn } from './tools/signIn';

const SLOWDOWN = 4;
const BOOK_MS = 100;
const WATCHED_MS = 4000;
const WAY = { px: 800, pxASecond: 800, times: 5 };
const root = path.join(__dirname, '..');

/** The page's own components, each in a file of its name. */
const PARTS = readdirSync(path.join(root, 'src/features/market-detail'), {
  recursive: true,
  encoding: 'utf8',
})
  .filter((file) => /^[A-Z]\w+\.tsx$/.test(path.basename(file)))
  .map((file) => path.basename(file, '.tsx'));

interface Fiber {
  type: unknown;
  flags: number;
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

/** Counts in `drawn` how often each component runs, by the door that React keeps open for its developer tools. */
function countDraws() {
  const PERFORMED_WORK = 1;
  const drawn: Record<string, number> = {};
  const nameOf = (type: unknown): string | undefined => {
    if (typeof type === 'function') return type.name;
    const { type: inner, render } = (type ?? {}) as { type?: unknown; render?: unknown };
    return inner || render ? nameOf(inner ?? render) : undefined;
  };
  const visit = (fiber: Fiber) => {
    const hasRun = (fiber.flags & PERFORMED_WORK) !== 0;
    const name = hasRun ? nameOf(fiber.type) : undefined;
    if (name) drawn[name] = (drawn[name] ?? 0) + 1;
    if (fiber.alternate?.child === fiber.child) return; // nothing below has changed
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_id: number, { current }: { current: Fiber }) => visit(current),
    onCommitFiberUnmount() {},
  };
  Object.assign(globalThis, { drawn, __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}

/** An order comes and goes behind the best price: the book changes, and no price does. */
function changeDepth({ world }: Servers, marketNo: string) {
  const market = world.market(marketNo);
  const account = world.accounts.open({ crowd: true });
  world.accounts.credit(account, 1e9, { category: 'deposit', txType: 'DEPOSIT', label: 'Crowd' });
  const { exchange } = world;
  let order: ReturnType<typeof exchange.place> | null = null;
  const timer = setInterval(() => {
    const behind = market.bids[1];
    if (order) {
      exchange.cancel(order);
      order = null;
    } else if (behind) {
      const { yesPrice: price } = behind;
      order = exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares: 7 });
    }
  }, BOOK_MS);
  return () => clearInterval(timer);
}

async function reportDraws(page: Page, title: string) {
  const readDraws = () => ({ ...(globalThis as unknown as { drawn: Record<string, number> }).drawn });
  const before = await page.run(readDraws);
  await pause(WATCHED_MS);
  const after = await page.run(readDraws);
  const times = (name: string) => ((after[name] ?? 0) - (before[name] ?? 0)) / (WATCHED_MS / 1000);
  const shown = PARTS.filter((name) => name in after);
  const drawn = shown.filter((name) => times(name) > 0).sort((a, b) => times(b) - times(a));
  console.log(`  ${title}: ${drawn.length} of ${shown.length} parts are drawn anew, times a second:`);
  console.log(`    ${drawn.map((name) => `${name} ${times(name).toFixed(1)}`).join(', ')}`);
}

async function open(page: Page, address: string, text: string) {
  await page.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await page.send('Page.navigate', { url: `http://localhost:8787${address}` });
  while (!String(await page.run(() => document.body.innerText)).includes(text)) await pause(200);
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await pause(3000);
}

async function main() {
  // Names of components must outlive the build.
  const dist = buildPage('market', { options: ['--no-minify'] });
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const { marketNo } = servers.world.examples.manyOrders!;
  const page = await openBrowser(servers);
  try {
    await signIn(page, servers, REGULAR_PHONE);
    const source = `globalThis.__name = (named) => named; (${countDraws.toString()})()`;
    const { identifier } = await page.send('Page.addScriptToEvaluateOnNewDocument', { source });
    await open(page, `/market/${marketNo}`, 'Qty at');
    const stopDepth = changeDepth(servers, marketNo);
    await reportDraws(page, 'the book changes ten times a second');
    stopDepth();
    const stopTrades = moveBook(servers, marketNo);
    await reportDraws(page, 'book and price change ten times a second');

    // Counting takes time of its own.
    await page.send('Page.removeScriptToEvaluateOnNewDocument', { identifier });
    await open(page, '/', 'Will ');
    await reportScrolling(page, 'home feed', WAY);
    await open(page, `/market/${marketNo}`, 'Qty at');
    await reportScrolling(page, 'market', WAY);
    stopTrades();
  } finally {
    await page.close();
    await servers.stop();
  }
}

void main();
