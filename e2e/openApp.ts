import { execSync } from 'node:child_process';
import { type AddressInfo, createServer } from 'node:net';
import path from 'node:path';
import { test as base, expect, type Page } from '@playwright/test';
import { startServers } from '../sandbox/servers';

type Servers = Awaited<ReturnType<typeof startServers>>;

/** Those of the test under way. */
let running: Servers | null = null;

/** The address that development builds have built in; the browser is told where it really is. */
export const APP_URL = 'http://localhost:8787';

const chromium = process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim();

/** The browser is told the port when it starts, so all servers of a worker have to use the same. */
const freePort = () =>
  new Promise<number>((resolve) => {
    const probe = createServer().listen(0, () => {
      const { port } = probe.address() as AddressInfo;
      probe.close(() => resolve(port));
    });
  });

/** The fantasy area is tested in a build that has it switched on, and what only developers see in one of theirs. */
function usualBuild(file: string) {
  if (file.includes(`${path.sep}fantasy${path.sep}`)) return 'dist-fantasy';
  return path.basename(file) === 'development.test.ts' ? 'dist-dev' : 'dist';
}

/** Messages that a page may leave in the console although all is well. */
const HARMLESS = [/Download the React DevTools/];

export const test = base.extend<
  { servers: Servers; allowed: RegExp[]; faults: string[] },
  { port: number; scoresPort: number }
>({
  port: [async ({}, use) => use(await freePort()), { scope: 'worker' }],
  scoresPort: [async ({}, use) => use(await freePort()), { scope: 'worker' }],
  /** Each test has a world of its own: what one buys up, the next would miss. */
  servers: [
    async ({ port, scoresPort }, use, { file }) => {
      const dist = path.join(__dirname, '..', process.env.APP_DIST ?? usualBuild(file));
      const servers = await startServers({ port, scoresPort, seed: 1, clock: 'still', dist });
      running = servers;
      // It stands still while that of the page goes on, which would look like a clock that is off.
      servers.switches.flags.set('serverTime', false);
      await use(servers);
      await servers.stop();
    },
    { auto: true },
  ],
  launchOptions: [
    async ({ port, scoresPort }, use) =>
      use({
        executablePath: chromium,
        ignoreDefaultArgs: ['--disable-popup-blocking'], // windows open for a tap only, as for users
        args: [
          // No other machine is there, whatever servers the page was built for.
          `--host-resolver-rules=MAP localhost:8787 localhost:${port}, MAP localhost:8788 localhost:${scoresPort}, MAP * ~NOTFOUND, EXCLUDE 127.0.0.1`,
          '--disable-background-networking',
          '--disable-component-update',
          '--disable-sync',
        ],
      }),
    { scope: 'worker' },
  ],
  baseURL: APP_URL,
  /** What may go wrong in a test that makes it, whenever the page tells of it: an answer can come after the last step. */
  allowed: async ({}, use) => use([]),
  /** What went wrong in the page. */
  faults: [
    async ({ page, allowed }, use) => {
      const faults: string[] = [];
      page.on('pageerror', (error) => faults.push(`${error.message}\n${error.stack ?? ''}`));
      page.on('console', (message) => {
        if (message.type() !== 'error' || HARMLESS.some((known) => known.test(message.text()))) return;
        faults.push(`${message.text()} (${message.location().url})`);
      });
      await use(faults);
      const isAllowed = (fault: string) => allowed.some((pattern) => pattern.test(fault));
      expect(
        faults.filter((fault) => !isAllowed(fault)),
        'errors in the page',
      ).toEqual([]);
    },
    { auto: true },
  ],
});

/** Opens an address of the app at the servers' time, with the splash's fixed time skipped. */
export async function openApp(page: Page, address = '/') {
  await page.clock.install({ time: running?.now() });
  await page.goto(address);
  await page.clock.fastForward(2000);
  await page.clock.resume();
}

/** The same, until the code of the next screens is there, too. */
export async function openWhole(page: Page, address?: string) {
  const last = page.waitForRequest(/\/Inter_400Regular\.\w+\.woff2$/); // fetched after the code
  await openApp(page, address);
  await last;
}

export { expect };
