/**
 * The page of a cricket match in a browser slowed down four times, about a cheap phone: eighty markets, a ball
 * every second, and a thumb that keeps scrolling down and up again.
 */
import { startServers } from '../sandbox/servers';
import { openBrowser, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { framesShown, report } from './tools/frames';
import { scrollBy } from './tools/scroll';
import { signIn } from './tools/signIn';

/**
 * Adds markets to a match in play until its event has eighty, opens the event's page and measures
 * the frames shown on the way down and on the way up. The timer that bowls starts before sign-in,
 * so the page gets live changes while it loads and through both scrolls. The `finally` block stops
 * that timer before the page and the servers.
 */
const SLOWDOWN = 4;
const MARKETS = 80;
const SCROLL_PX = 4000;
const SCROLL_PX_A_SECOND = 1000;

async function main() {
  const dist = buildPage('cricketEvent');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  const { world } = servers;
  const match = world.cricket.inPlay[1]!;
  const { markets, endsAtMs: closesAtMs } = match.event;
  // The loop relies on `addMarket` to lengthen this same `markets` array; a falsy answer ends it
  // early, with fewer markets. The titles added run 200, 205, 210 and so on.
  for (let runs = 200; markets.length < MARKETS; runs += 5) {
    const title = `Will there be ${runs} or more runs in the match?`;
    const details = { title, closesAtMs, chance: 0.5, result: () => null, description: '', pace: 8 };
    if (!world.addMarket(match.event, details)) break;
  }
  const page = await openBrowser(servers);
  const balls = setInterval(() => match.bowl('four'), 1000);
  try {
    await signIn(page, servers);
    await page.send('Page.navigate', { url: `http://localhost:8787/event/${match.event.eventNo}` });
    while (!(await page.run(() => document.body.innerText.includes('Match winner')))) await pause(200);
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await pause(3000);
    const scroll = (yDistance: number) =>
      framesShown(page, () => scrollBy(page, yDistance, SCROLL_PX_A_SECOND));
    const down = await scroll(-SCROLL_PX);
    // Read between the two scrolls, because the way up takes `scrollTop` back. It is the distance
    // really covered, which may fall short of 4000 px.
    const scrolled = await page.run(() =>
      Math.max(...[...document.querySelectorAll('*')].map(({ scrollTop }) => scrollTop)),
    );
    report(`scrolling ${Math.round(scrolled)} px down, shown`, down);
    report('and up again', await scroll(SCROLL_PX));
    console.log(`  ${markets.length} markets, ${match.scorecard.deliveries.length} balls`);
  } finally {
    clearInterval(balls);
    await page.close();
    await servers.stop();
  }
}

void main();
