/**
 * A table that is left open for an hour: sixty rounds, with the clocks of the page and of the servers moved on together,
 * so that they pass in a few minutes. Fails when the last rounds cost more than the first, in work or in memory.
 */
import { type CDPSession, chromium, type Page } from '@playwright/test';
import { type Servers, startServers } from '../sandbox/servers';
import { signedIn } from '../e2e/signedIn';
import { buildPage } from './tools/buildPage';

const ROUND_MS = 60_000;
const ROUNDS = 60;
/** Measured together: a single round is too short a time. */
const STRETCH = 10;
const STEP_MS = 500;
const MOST_GROWTH = 1.2;

/** Moves both clocks on, a step at a time; each step waits for the answers to what the page has asked. */
async function pass(page: Page, servers: Servers, ms: number, isAsking: () => boolean) {
  for (let gone = 0; gone < ms; gone += STEP_MS) {
    servers.advance(STEP_MS);
    await page.clock.runFor(STEP_MS);
    while (isAsking()) await new Promise((resolve) => setTimeout(resolve, 2));
  }
}

async function measure(devTools: CDPSession) {
  await devTools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devTools.send('Performance.getMetrics');
  const figure = (name: string) => metrics.find((metric) => metric.name === name)!.value;
  return {
    work: figure('ScriptDuration'),
    megabytes: figure('JSHeapUsedSize') / 1e6,
    nodes: figure('Nodes'),
    listeners: figure('JSEventListeners'),
  };
}

async function main() {
  const dist = buildPage('table');
  const servers = await startServers({ port: 0, dist, clock: 'still' });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    args: [
      `--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}, MAP localhost:8788 localhost:${servers.scoresPort}`,
    ],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 393, height: 852 } });
    const asked = new Set<object>();
    page.on('request', (request) => asked.add(request));
    page.on('requestfinished', (request) => asked.delete(request));
    page.on('requestfailed', (request) => asked.delete(request));
    const isAsking = () => asked.size > 0;
    await signedIn(page, servers);
    await page.clock.install({ time: servers.now() });
    await page.goto('http://localhost:8787/casino/coin-toss');
    await page.clock.pauseAt(servers.now() + 10_000);
    servers.advance(10_000);
    await pass(page, servers, STRETCH * ROUND_MS, isAsking); // everything has been drawn once by then

    const devTools = await page.context().newCDPSession(page);
    await devTools.send('Performance.enable');
    const stretches: Awaited<ReturnType<typeof measure>>[] = [];
    let before = await measure(devTools);
    for (let round = 0; round < ROUNDS; round += STRETCH) {
      await pass(page, servers, STRETCH * ROUND_MS, isAsking);
      const after = await measure(devTools);
      const stretch = { ...after, work: after.work - before.work };
      before = after;
      stretches.push(stretch);
      console.log(
        `  rounds ${round + 1} to ${round + STRETCH}: ${stretch.work.toFixed(2)} s of work, ` +
          `${stretch.megabytes.toFixed(1)} MB, ${stretch.nodes} nodes, ${stretch.listeners} listeners`,
      );
    }
    await page
      .getByText(/Pick a side|Next round starts in|Flipping/)
      .first()
      .waitFor();
    const [first, last] = [stretches[0]!, stretches.at(-1)!];
    for (const figure of ['work', 'megabytes', 'nodes', 'listeners'] as const) {
      if (last[figure] <= first[figure] * MOST_GROWTH) continue;
      throw new Error(`An open table grows: ${figure} went from ${first[figure]} to ${last[figure]}.`);
    }
  } finally {
    await browser.close();
    await servers.stop();
  }
}

void main();
