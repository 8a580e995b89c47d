/**
 * An hour with the app, through all its areas, with the clocks of the page and of the servers moved on together, so that it
 * passes in a few minutes: what the app holds and does after a quarter of the hour, and at its end.
 */
import { chromium } from '@playwright/test';
import { signedIn } from '../e2e/signedIn';
import { REGULAR_PHONE } from '../sandbox/regular';
import { startServers } from '../sandbox/servers';
import { buildPage } from './tools/buildPage';
import { Hand } from './tools/hand';
import { WALKS } from './tools/walks';
import { weigh } from './tools/weigh';

const MINUTE_MS = 60_000;
const LAPS = 8;
const LAP_MS = (60 * MINUTE_MS) / LAPS;
/** Between the laps nobody touches the phone, and no frames need to be drawn. */
const REST_STEP_MS = 5000;

async function main() {
  process.env.EXPO_PUBLIC_FANTASY = 'true'; // all areas, also the one that is usually off
  const dist = buildPage('hour');
  const servers = await startServers({ port: 0, dist, clock: 'still' });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    args: [
      `--host-resolver-rules=MAP localhost:8787 localhost:${servers.port}, MAP localhost:8788 localhost:${servers.scoresPort}`,
    ],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 393, height: 852 } });
    const hand = new Hand(page, servers);
    await signedIn(page, servers, REGULAR_PHONE);
    await page.clock.install({ time: servers.now() });
    await page.goto('http://localhost:8787/');
    await page.clock.pauseAt(servers.now() + MINUTE_MS);
    servers.advance(MINUTE_MS);

    const startMs = servers.now();
    const weighed: Record<string, number>[] = [];
    for (let lap = 1; lap <= LAPS; lap += 1) {
      const askedBefore = hand.asked.length;
      for (const [area, walk] of Object.entries(WALKS)) {
        await walk(hand).catch((cause: unknown) => {
          throw new Error(`Lost in "${area}", lap ${lap}, at ${page.url()}`, { cause });
        });
      }
      await hand.wait(startMs + lap * LAP_MS - servers.now(), REST_STEP_MS);
      if (lap !== LAPS / 4 && lap !== LAPS) continue;
      const requests = hand.asked.length - askedBefore;
      weighed.push({ 'requests a minute': (requests * MINUTE_MS) / LAP_MS, ...(await weigh(hand)) });
    }
    const [quarter, end] = weighed as [Record<string, number>, Record<string, number>];
    console.log(`  ${'after'.padEnd(34)}${'15 minutes'.padStart(12)}${'60 minutes'.padStart(12)}`);
    for (const [name, before] of Object.entries(quarter)) {
      const columns = [before, end[name]!].map((value) => value.toFixed(1).padStart(12));
      console.log(`  ${name.padEnd(34)}${columns.join('')}`);
    }
  } finally {
    await browser.close();
    await servers.stop();
  }
}

void main();
