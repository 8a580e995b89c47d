/** Five hundred closed positions beside the home feed, both in a browser slowed down four times, about a cheap phone. */
import { openVeteran } from '../sandbox/histories/positions';
import { startServers } from '../sandbox/servers';
import { openBrowser, type Page, pause } from './tools/browser';
import { buildPage } from './tools/buildPage';
import { reportScrolling } from './tools/scroll';
import { signIn } from './tools/signIn';

/**
 * Scrolls the home feed and then the closed positions of one account, both in the same way, so
 * that the second report can be read against the first. `main` gives the account its history,
 * signs in with the same phone number and sets the script that widens requests for closed
 * positions. `measure` then loads each page at full speed and slows it down before scrolling.
 */
const SLOWDOWN = 4;
const POSITIONS = 500;
const PHONE = '+919000000444';
const WAY = { px: 2400, pxASecond: 800, times: 2 };

/** The positions come in pages; here the first one holds them all. */
const ALL_AT_ONCE = `
  const ask = fetch;
  fetch = (request, options) => {
    const url = String(request.url ?? request);
    if (!url.includes('status=closed')) return ask(request, options);
    return ask(url.replace(/limit=\\d+/, 'limit=${POSITIONS}'), request.url ? { headers: request.headers } : options);
  };`;

/**
 * `isThere` runs in the browser, so it may use what the page has, such as `document`, but no
 * variable of this module. The wait for it has no limit of its own.
 */
async function measure(page: Page, name: string, address: string, isThere: () => boolean) {
  await page.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await page.send('Page.navigate', { url: `http://localhost:8787${address}` });
  while (!(await page.run(isThere))) await pause(200);
  await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await pause(4000);
  await reportScrolling(page, name, WAY);
}

async function main() {
  const dist = buildPage('portfolio');
  const servers = await startServers({ port: 0, dist, clock: 'still', startAt: Date.now() });
  openVeteran(servers.world, PHONE, POSITIONS);
  const page = await openBrowser(servers);
  try {
    await signIn(page, servers, PHONE);
    await page.send('Page.addScriptToEvaluateOnNewDocument', { source: ALL_AT_ONCE });
    await measure(page, 'home feed', '/', () => /Will .*\?/.test(document.body.innerText));
    await measure(page, `${POSITIONS} closed positions`, '/portfolio?tab=closed', () => {
      const heights = [...document.querySelectorAll('*')].map(({ scrollHeight }) => scrollHeight);
      // For 500 positions this comes to about 100 px each.
      return Math.max(...heights) > 50_000; // all of them, and not one page
    });
  } finally {
    await page.close();
    await servers.stop();
  }
}

void main();
