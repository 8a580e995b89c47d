/**
 * From a touch to its answer on the screen, for every control of the trade sheet, in a browser slowed down four times
 * (about a cheap phone), while the market's book changes ten times a second beneath it.
 *
 * `BESIDE=.bench/old npm run bench trade` measures another build of this stage in turn with the new one, since the time of
 * day changes the figures more than most changes do.
 */
import { execSync } from 'node:child_process';
import path from 'node:path';
import { chromium, type Locator, type Page } from '@playwright/test';
import { signedIn } from '../e2e/signedIn';
import { startServers } from '../sandbox/servers';
import { buildPage } from './tools/buildPage';
import { moveBook } from './tools/moveBook';

const SLOWDOWN = 4;
const ROUNDS = 7;
const LIMIT_MS = 100;
const root = path.join(__dirname, '..');

interface Control {
  name: string;
  press: (page: Page) => Promise<unknown>;
  /** What the press changes: an element's attribute, value or presence, or what covers the foot of the page. */
  answer: [selector: string, tells: string];
}

const tap =
  (find: (page: Page) => Locator): Control['press'] =>
  async (page) => {
    const box = await find(page).boundingBox();
    if (!box) throw new Error('The control is not on the screen.');
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  };
const tapButton = (name: string) => tap((page) => page.getByRole('button', { name, exact: true }).last());
const tapRadio = (name: string) => tap((page) => page.getByRole('radio', { name, exact: true }));
const tapSwitch = tap((page) => page.getByRole('switch'));
const chosen = (name: string): Control['answer'] => [`[role=radio][aria-label="${name}"]`, 'aria-checked'];
const field = (name: string): Control['answer'] => [`input[aria-label="${name}"]`, 'value'];

/** In an order in which each finds what it needs, and the last leaves the sheet closed. */
const CONTROLS: Control[] = [
  {
    name: 'open the sheet',
    press: tap((page) => page.getByRole('button', { name: /₹\d/ }).first()),
    answer: ['', 'cover'],
  },
  {
    name: 'other side',
    press: tap((page) => page.getByRole('radio', { name: /₹/ }).last()),
    answer: ['[role=radio][aria-label*="₹"]', 'aria-checked'],
  },
  { name: 'sell', press: tapRadio('Sell'), answer: chosen('Sell') },
  { name: 'buy', press: tapRadio('Buy'), answer: chosen('Buy') },
  { name: 'market', press: tapRadio('Market'), answer: chosen('Market') },
  { name: 'amount +₹50', press: tapButton('+₹50'), answer: field('Amount to spend') },
  { name: 'limit', press: tapRadio('Limit'), answer: chosen('Limit') },
  { name: 'price one step', press: tapButton('Increase price'), answer: field('Limit price') },
  { name: 'price turned', press: turnPrice, answer: field('Limit price') },
  { name: 'shares +10', press: tapButton('+10'), answer: field('Shares') },
  { name: 'shares max', press: tapButton('Max'), answer: field('Shares') },
  {
    name: 'a key in shares',
    press: async (page) => {
      await page.getByRole('textbox', { name: 'Shares' }).focus();
      await page.waitForTimeout(200); // the field selects what is in it
      await page.keyboard.press('7');
    },
    answer: field('Shares'),
  },
  { name: 'expiry panel', press: tapButton('Expiry'), answer: ['[role=switch]', 'presence'] },
  { name: 'expiry on', press: tapSwitch, answer: ['[role=switch]', 'aria-checked'] },
  {
    name: 'end of day',
    press: tap((page) => page.getByRole('tab', { name: 'End of day' })),
    answer: ['[role=tab][aria-label="End of day"]', 'aria-selected'],
  },
  {
    name: 'book profit panel',
    press: tapButton('Book Profit'),
    answer: ['[aria-label="Expiry"]', 'aria-expanded'],
  },
  { name: 'book profit on', press: tapSwitch, answer: ['[role=switch]', 'aria-checked'] },
  { name: 'trigger one step', press: tapButton('Increase price'), answer: field('Price ₹') },
  { name: 'book profit off', press: tapSwitch, answer: ['[role=switch]', 'aria-checked'] },
  { name: 'close the panel', press: tapButton('Book Profit'), answer: ['[role=switch]', 'presence'] },
  { name: 'trade', press: tapButton('Trade'), answer: ['button[aria-label="Trade"]', 'aria-busy'] },
];

/** Holds the price for a moment, then circles the finger around it. */
async function turnPrice(page: Page) {
  const cdp = await page.context().newCDPSession(page);
  const box = await page.getByRole('textbox', { name: 'Limit price' }).boundingBox();
  if (!box) throw new Error('There is no price to turn.');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: { x: number; y: number }[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints: at });
  await touch('touchStart', { x, y });
  await page.waitForTimeout(600);
  for (let angle = 0; angle < 3; angle += 0.2) {
    await touch('touchMove', { x: x + 70 * Math.cos(angle), y: y + 70 * Math.sin(angle) });
    await page.waitForTimeout(16);
  }
  await touch('touchEnd');
}

/** Milliseconds from the last touch or key before an answer until that answer has been drawn. */
const timeAnswer = (page: Page, [selector, tells]: Control['answer']) =>
  page.evaluate(
    ([css, what]) => {
      const state = () => {
        if (what === 'cover') return document.elementFromPoint(200, innerHeight - 1);
        const element = document.querySelector<HTMLInputElement>(css);
        if (what === 'presence') return String(element !== null);
        return what === 'value' ? element?.value : element?.getAttribute(what);
      };
      const before = state();
      let touchedAtMs = 0;
      const onTouch = (event: Event) => {
        touchedAtMs = event.timeStamp;
      };
      const kinds = ['touchmove', 'touchend', 'keydown']; // a tap is one when the finger leaves
      for (const kind of kinds) addEventListener(kind, onTouch, { capture: true });
      const answered = new Promise<number>((resolve) => {
        // Not frame by frame: a page that is asked for frames all the time is busy with them.
        const watch = new MutationObserver(() => {
          if (touchedAtMs === 0 || state() === before) return;
          watch.disconnect();
          for (const kind of kinds) removeEventListener(kind, onTouch, { capture: true });
          const drawn = new MessageChannel(); // its message comes after the frame
          drawn.port1.onmessage = () => resolve(performance.now() - touchedAtMs);
          requestAnimationFrame(() => drawn.port2.postMessage(null));
        });
        watch.observe(document, { subtree: true, childList: true, attributes: true, characterData: true });
      });
      Object.assign(globalThis, { answered });
    },
    [selector, tells] as const,
  );
async function readAnswer(page: Page, name: string) {
  const answered = page.evaluate(() => (globalThis as unknown as { answered: Promise<number> }).answered);
  const tooLate = new Promise<never>((_resolve, reject) => {
    setTimeout(() => reject(new Error(`Nothing answered "${name}".`)), 10_000).unref();
  });
  return Promise.race([answered, tooLate]);
}

type Times = Map<string, number[]>;

/** One press of each control, in a page whose book moves only meanwhile. */
async function measureRound({ page, cdp, servers, marketNo }: Stage, times: Times) {
  const stop = moveBook(servers, marketNo);
  for (const { name, press, answer } of CONTROLS) {
    await timeAnswer(page, answer);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await press(page);
    times.set(name, [...(times.get(name) ?? []), await readAnswer(page, name)]);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await page.waitForTimeout(800); // until nothing moves any more
  }
  await page.getByText(/^Order placed/).waitFor();
  await page.waitForTimeout(4000); // the toast lies over the sheet
  stop();
}

type Stage = Awaited<ReturnType<typeof openStage>>;

async function openStage(build: string) {
  const servers = await startServers({ port: 0, dist: build });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
    args: [
      `--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}, MAP localhost:8788 localhost:${servers.scoresPort}`,
    ],
  });
  const page = await browser.newPage({
    viewport: { width: 393, height: 852 },
    hasTouch: true,
    isMobile: true,
  });
  await page.addInitScript('globalThis.__name = (named) => named'); // the compiler's mark on our functions
  const account = await signedIn(page, servers);
  servers.world.accounts.credit(account, 1e8, { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' });
  const market = [...servers.world.openMarkets()].find(
    ({ chance, closesAtMs }) => Math.abs(chance - 0.5) < 0.2 && closesAtMs > servers.now() + 3_600_000,
  );
  if (!market) throw new Error('There is no market that could go either way.');
  await page.goto(`http://localhost:8787/?market=${market.marketNo}`);
  await page.getByRole('button', { name: /₹\d/ }).first().waitFor();
  await page.waitForTimeout(2000);
  const cdp = await page.context().newCDPSession(page);
  const close = async () => {
    await browser.close();
    await servers.stop();
  };
  return { page, cdp, servers, marketNo: market.marketNo, close };
}

function report(times: Times) {
  let slow = 0;
  for (const [name, list] of times) {
    const sorted = list.toSorted((a, b) => a - b);
    const at = (share: number) =>
      (sorted[Math.floor((sorted.length - 1) * share)] ?? NaN).toFixed(0).padStart(4);
    if (Number(at(0.5)) > LIMIT_MS) slow += 1;
    console.log(`  ${name.padEnd(20)} best ${at(0)}, median ${at(0.5)}, slowest ${at(1)}`);
  }
  console.log(
    slow === 0 ? `  all within ${LIMIT_MS} ms` : `  ${slow} controls take more than ${LIMIT_MS} ms`,
  );
}

async function main() {
  const dist = buildPage('trade', { stage: 'trade' });
  const builds = [dist, ...(process.env.BESIDE ? [path.resolve(root, process.env.BESIDE)] : [])];
  const stages = await Promise.all(builds.map(openStage));
  const times = stages.map((): Times => new Map());
  try {
    for (let round = 0; round < ROUNDS; round += 1) {
      for (const [at, stage] of stages.entries()) await measureRound(stage, times[at]!);
    }
  } finally {
    for (const stage of stages) await stage.close();
  }
  for (const [at, build] of builds.entries()) {
    console.log(`  ${path.relative(root, build)}, milliseconds from touch to answer:`);
    report(times[at]!);
  }
}

void main();
