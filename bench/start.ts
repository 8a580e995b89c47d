/**
 * From the page's address to the first screen that can be used: our home feed, beside one row of an empty app on the same
 * libraries. The least time that our splash stays is left out.
 */
import { execFileSync, execSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, chromium, type Page } from '@playwright/test';
import { signedIn } from '../e2e/signedIn';
import { type Servers, startServers } from '../sandbox/servers';

const RUNS = 7;
const SLOWDOWN = 4; // about a cheap phone
const root = path.join(__dirname, '..');

const APPS = [
  { name: 'this app', stage: '', dist: '.bench/start', shows: '% chance' },
  { name: 'empty app', stage: 'empty', dist: '.bench/start-empty', shows: 'Ready' },
];

const NETWORKS = [
  { name: 'files at hand', latency: 0, kbps: 0 },
  { name: 'slow 4G', latency: 150, kbps: 1600 },
];
type Network = (typeof NETWORKS)[number];

async function slowDown(page: Page, { latency, kbps }: Network) {
  const cdp = await page.context().newCDPSession(page);
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  if (kbps === 0) return;
  const bytesASecond = (kbps * 1000) / 8;
  await cdp.send('Network.enable');
  await cdp.send('Network.emulateNetworkConditions', {
    offline: false,
    latency,
    downloadThroughput: bytesASecond,
    uploadThroughput: bytesASecond,
  });
}

/** The only wait of this length at the start is that for the splash to have been seen. */
function skipSplash() {
  const wait = globalThis.setTimeout;
  const quick = (run: () => void, ms = 0, ...more: []) =>
    wait(run, ms > 1000 && ms <= 1800 ? 0 : ms, ...more);
  Object.assign(globalThis, { setTimeout: quick });
}

async function measure(browser: Browser, servers: Servers, app: (typeof APPS)[number], network: Network) {
  const page = await browser.newPage({ viewport: { width: 393, height: 852 } });
  try {
    await page.addInitScript('globalThis.__name = (named) => named'); // the compiler's mark on our functions
    await page.addInitScript(skipSplash);
    await signedIn(page, servers);
    await slowDown(page, network);
    const files = new Set<string>();
    page.on('request', (request) => files.add(new URL(request.url()).pathname));
    await page.goto('http://localhost:8787/', { waitUntil: 'commit' });
    const shown = await page.waitForFunction(
      (text) => document.querySelector('#root')?.textContent.includes(text) && performance.now(),
      app.shows,
      { polling: 'raf', timeout: 60_000 },
    );
    return { ms: Number(await shown.jsonValue()), files: [...files] };
  } finally {
    await page.context().close();
  }
}

function sizeOf(dist: string, files: string[]) {
  const kinds = { code: 0, rest: 0 };
  for (const name of files) {
    const file = path.join(root, dist, decodeURIComponent(name));
    if (name === '/' || !existsSync(file)) continue;
    kinds[name.endsWith('.js') ? 'code' : 'rest'] += gzipSync(readFileSync(file)).length / 1000;
  }
  return kinds;
}

const middle = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

async function main() {
  for (const app of APPS) {
    if (!process.env.BENCH_BUILT) {
      execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', app.dist], {
        cwd: root,
        env: { ...process.env, STAGE: app.stage },
        stdio: ['ignore', 'ignore', 'inherit'],
      });
    }
    const servers = await startServers({
      port: 0,
      dist: path.join(root, app.dist),
      clock: 'still',
      startAt: Date.now(),
    });
    const browser = await chromium.launch({
      executablePath:
        process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
      args: [
        `--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}, MAP localhost:8788 localhost:${servers.scoresPort}`,
      ],
    });
    try {
      for (const network of NETWORKS) {
        const runs = [];
        for (let run = 0; run < RUNS; run += 1) runs.push(await measure(browser, servers, app, network));
        const { code, rest } = sizeOf(app.dist, runs[0]!.files);
        console.log(
          `  ${app.name.padEnd(11)}${network.name.padEnd(15)}${middle(runs.map(({ ms }) => ms))
            .toFixed(0)
            .padStart(6)} ms;` +
            ` ${code.toFixed(0)} KB of code and ${rest.toFixed(0)} KB of fonts and pictures, compressed`,
        );
      }
    } finally {
      await browser.close();
      await servers.stop();
    }
  }
}

void main();
