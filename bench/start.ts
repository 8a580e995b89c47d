/**
 * From the page's address to the first screen that can be used: our home feed, beside one row of an empty app on the same
 * libraries, built in the same way. The two take turns, so that whatever else this machine does slows both. The least time
 * that the splash stays is left out.
 */
import { execFileSync } from 'node:child_process';
import path from 'node:path';
import { type Servers, startServers } from '../sandbox/servers';
import { openBrowser, pause } from './tools/browser';

/**
 * Serves the two builds from servers of their own and measures their starts run by run, on one
 * network and then on the other. A script set before navigation fills the browser's storage and
 * looks, frame by frame, for the text that marks the first screen. It leaves its figures on the
 * page's global object, where `measure` polls for them. `main` prints the middle values for each
 * app and the middle of the ratios between them.
 */
const RUNS = Number(process.env.BENCH_RUNS ?? 9);
const SLOWDOWN = 4; // about a cheap phone
const PATIENCE_MS = 120_000;
const root = path.join(__dirname, '..');

const APPS = [
  { name: 'this app', stage: '', dist: '.bench/start', shows: '% chance' },
  { name: 'empty app', stage: 'empty', dist: '.bench/start-empty', shows: 'Ready' },
] as const;
type App = (typeof APPS)[number];

/**
 * Latency is in milliseconds and throughput in bytes a second, so 200,000 is 1.6 Mbit/s. With
 * `null` the network is left as it is.
 */
const NETWORKS = [
  { name: 'files at hand', conditions: null },
  {
    name: 'slow 4G',
    conditions: { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 200_000 },
  },
] as const;
type Network = (typeof NETWORKS)[number];

function build({ stage, dist }: App) {
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', dist], {
    cwd: root,
    env: { ...process.env, STAGE: stage },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}

/** What a signed-in user's browser holds from the last visit. */
function storedSession(servers: Servers) {
  const { account, tokens } = servers.signIn('+919000000001');
  servers.sessions.setPin(account, '1234');
  const expiresAtMs = Date.now() + 3_600_000;
  return {
    velun_auth_tokens_v1: { ...tokens, expiresAtMs },
    velun_pin_device_v1: { deviceKey: 'device', accountLabel: 'x', expiresAtMs },
  };
}

/** Runs in the page before its own code, and notes when the text stands there and how much had come until then. */
const watch = (text: string, stored: object) => `
  for (const [key, value] of Object.entries(${JSON.stringify(stored)})) localStorage.setItem(key, JSON.stringify(value));
  // The page believes that the splash has been seen long enough.
  const now = performance.now.bind(performance);
  performance.now = () => now() + 1800;
  const look = () => {
    if (!document.querySelector('#root')?.textContent.includes(${JSON.stringify(text)})) return requestAnimationFrame(look);
    const files = performance.getEntriesByType('resource');
    const sizeOf = (isWanted) =>
      files.filter(({ name }) => name.endsWith('.js') === isWanted).reduce((sum, file) => sum + file.encodedBodySize / 1000, 0);
    globalThis.firstScreen = { ms: now(), code: sizeOf(true), rest: sizeOf(false) };
  };
  requestAnimationFrame(look);`;

/**
 * `ms` is read from the clock as it was before the script moved it on by 1800, so that shift is
 * not in the figure. `code` and `rest` are in thousands of bytes, counted before decompression.
 */
type Start = Record<'ms' | 'code' | 'rest', number>;

async function measure(servers: Servers, { shows }: App, { conditions }: Network): Promise<Start> {
  const page = await openBrowser(servers);
  try {
    await page.send('Page.enable');
    await page.send('Page.addScriptToEvaluateOnNewDocument', {
      source: watch(shows, storedSession(servers)),
    });
    // Slowdown and network are set before navigation, because here loading itself is measured.
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    if (conditions) {
      await page.send('Network.enable');
      await page.send('Network.emulateNetworkConditions', conditions);
    }
    await page.send('Page.navigate', { url: 'http://localhost:8787/' });
    // The page notes its own time, so the 250 ms between two questions do not blur the figure.
    for (const startedAt = Date.now(); Date.now() - startedAt < PATIENCE_MS; await pause(250)) {
      const start = await page.run(() => (globalThis as { firstScreen?: Start }).firstScreen ?? null);
      if (start) return start;
    }
    throw new Error(`"${shows}" never showed.`);
  } finally {
    await page.close();
  }
}

/**
 * Of nine values this is the fifth, of eight the upper of the two in the middle, and of none 0.
 */
const middle = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

async function main() {
  // Any text in `BENCH_BUILT`, even 0, skips the builds; the `dist` folders must then be filled
  // already.
  if (!process.env.BENCH_BUILT) APPS.forEach(build);
  const open = APPS.map(async (app) => ({
    app,
    servers: await startServers({
      port: 0,
      dist: path.join(root, app.dist),
      clock: 'still',
      startAt: Date.now(),
    }),
  }));
  const both = await Promise.all(open);
  for (const network of NETWORKS) {
    const runs = both.map((): Start[] => []);
    for (let run = 0; run < RUNS; run += 1) {
      for (const [at, { servers, app }] of both.entries())
        runs[at]!.push(await measure(servers, app, network));
    }
    for (const [at, { app }] of both.entries()) {
      const figure = (name: keyof Start) => middle(runs[at]!.map((run) => run[name])).toFixed(0);
      console.log(
        `  ${app.name.padEnd(11)}${network.name.padEnd(15)}${figure('ms').padStart(6)} ms;` +
          ` ${figure('code')} KB of code and ${figure('rest')} KB of other files until then`,
      );
    }
    // Each run is set against the run of the other app measured next to it. With 2000, 3000 and
    // 4000 ms against 1000, 2000 and 1000, the ratios are 2, 1.5 and 4, and 2.00 is printed, where
    // the two middle times would give 3.00. The order of `APPS` decides which app is divided by
    // which.
    const ratio = middle(runs[0]!.map(({ ms }, run) => ms / runs[1]![run]!.ms)).toFixed(2);
    console.log(`  ${''.padEnd(11)}${network.name.padEnd(15)}${ratio.padStart(6)} times the empty app`);
  }
  await Promise.all(both.map(({ servers }) => servers.stop()));
}

void main();
