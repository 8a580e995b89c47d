import type { Page, Route } from '@playwright/test';

import { sum } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { APP_URL, expect, openApp, test } from './openApp';

/**
 * The road from sign-in to a filled order while the line spoils one request. `npm test` tries the worst cases,
 * `npm run bad-line` every request of the road in every way. Each time the user ends with one order and true money.
 */
type Spoil = (route: Route, send: () => ReturnType<Route['fetch']>) => Promise<void>;

const WAYS = {
  late: async (route, send) => {
    const response = await send();
    await new Promise((resolve) => setTimeout(resolve, 5000));
    await route.fulfill({ response }).catch(() => {}); // by then the order may be placed, and the page closed
  },
  'received twice': async (route, send) => {
    await send();
    await route.fulfill({ response: await send() });
  },
  'answered with 502': async (route, send) => {
    await send();
    await route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad gateway</h1>' });
  },
  'answered with a page': async (route, send) => {
    await send();
    await route.fulfill({ status: 200, contentType: 'text/html', body: '<h1>Welcome to our Wi-Fi</h1>' });
  },
  'never answered': async (_route, send) => void (await send()),
} satisfies Record<string, Spoil>;

type Way = keyof typeof WAYS;

const ROAD = [
  'GET /v1/app/login-popup',
  'GET /v1/app/maintenance',
  'GET /v1/auth/pin/status',
  'GET /v1/catalog/event-types',
  'GET /v1/cms/screens/mobile_home',
  'GET /v1/events',
  'GET /v1/markets/:id',
  'GET /v1/me/affiliate/celebration',
  'GET /v1/me/bookmarks',
  'GET /v1/me/market-filters',
  'GET /v1/me/notifications',
  'GET /v1/me/preferences',
  'GET /v1/me/profile',
  'GET /v1/me/referrals',
  'GET /v1/me/risk-status',
  'GET /v1/portfolio/positions',
  'GET /v1/trading/orders',
  'GET /v1/trading/place-order-context/:id',
  'GET /v1/users/me',
  'GET /v1/wallet',
  'POST /v1/auth/phone/send',
  'POST /v1/auth/phone/verify',
  'POST /v1/auth/pin/set',
  'POST /v1/trading/orders',
];

const ORDER = 'POST /v1/trading/orders';
const WORST: [request: string, way: Way][] = [
  [ORDER, 'received twice'],
  [ORDER, 'answered with 502'],
  [ORDER, 'never answered'],
  ['POST /v1/auth/pin/set', 'answered with a page'],
  ['GET /v1/users/me', 'never answered'],
];

/** "GET /v1/markets/:id" for a request to our servers. */
function nameOf(method: string, url: string): string | null {
  const { origin, pathname } = new URL(url);
  if (origin !== APP_URL || !pathname.startsWith('/v1/')) return null;
  return `${method} ${pathname.replaceAll(/\/[^/]*\d[^/]*(?=\/|$)/g, (part) => (/^\/v\d$/.test(part) ? part : '/:id'))}`;
}

const PHONE = '9877000001';

/** What a patient person does next, by what is on the screen. */
async function goOn(page: Page, servers: Servers) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
  const isReady = async (name: string | RegExp) =>
    (await button(name).isVisible()) && button(name).isEnabled();
  const press = (name: string | RegExp) => button(name).click();
  const field = (name: string) => page.getByLabel(name, { exact: true }).first();

  const again = /^(Try again|Retry)$/;
  if (await isReady(again)) return press(again);
  if (await field('Create a 4-digit PIN').isVisible()) {
    await field('Create a 4-digit PIN').fill('4821');
    await field('Confirm your PIN').fill('4821');
    return press('Continue');
  }
  const pin = page.getByRole('textbox', { name: 'Enter your PIN' }); // the dialog around it has the same name
  if (await pin.isVisible()) return pin.fill('4821');
  if (await field('Enter the code').isVisible()) {
    await field('Enter the code').fill(servers.sessions.codeFor(`+91${PHONE}`) ?? '');
    if (await isReady('Verify OTP')) return press('Verify OTP');
    return (await isReady(/^Resend/)) ? press(/^Resend/) : undefined;
  }
  if (await field('Mobile number').isVisible()) {
    await field('Mobile number').fill(PHONE);
    const consent = page.getByRole('checkbox');
    if (!(await consent.isChecked())) await consent.click();
    return press('Continue');
  }
  const market = page.getByRole('radio', { name: 'Market', exact: true });
  if (await market.isVisible()) {
    if (!(await market.isChecked())) await market.click();
    // Only once: more money would be another order.
    if ((await field('Amount to spend').inputValue()) === '') await press('+₹100');
    return (await isReady('Trade')) ? press('Trade') : undefined;
  }
  const yes = page.getByRole('button', { name: /^Yes/ }).first();
  if (await yes.isVisible()) await yes.click();
}

declare global {
  interface Window {
    noteOrderPlaced: () => Promise<boolean>;
  }
}

async function walk(page: Page, servers: Servers) {
  // Noted by the page itself: on a busy machine the toast may come and go between two looks at it.
  let isPlaced = false;
  await page.exposeFunction('noteOrderPlaced', () => (isPlaced = true));
  await page.addInitScript(() => {
    const isTold = ({ target, addedNodes }: MutationRecord) =>
      [...addedNodes, target].some(
        (node) => node !== document.body && node.textContent?.startsWith('Order placed') === true,
      );
    new MutationObserver((changes) => {
      if (changes.some(isTold)) void window.noteOrderPlaced();
    }).observe(document, { childList: true, characterData: true, subtree: true });
  });
  await openApp(page);
  page.setDefaultTimeout(2000); // whatever goes away under the finger is not waited for
  for (let step = 0; !isPlaced; step += 1) {
    expect(step, 'steps without a way on').toBeLessThan(40);
    await goOn(page, servers).catch(() => {}); // what was there a moment ago may be gone
    await page.waitForTimeout(400);
    // Nobody waits half a minute in a test, but a toast must be seen: it stands for three and a half seconds.
    if (!isPlaced) await page.clock.fastForward(2500);
  }
}

async function expectOneTrueOrder(page: Page, servers: Servers) {
  const { account } = servers.signIn(`+91${PHONE}`);
  expect(account.orders).toHaveLength(1);
  const inWallet = async () => {
    const text = await page.getByTestId('wallet-pill').first().textContent();
    return Math.round(Number(text?.replaceAll(/[^\d.]/g, '')) * 100);
  };
  await page.clock.fastForward(30_000); // what was never answered is asked again; until then no figure stands there
  await expect.poll(inWallet).toBe(sum(account.available));
}

async function tryRoad(page: Page, servers: Servers, request: string, way: Way) {
  let isSpoiled = false;
  await page.route(`${APP_URL}/v1/**`, async (route) => {
    if (isSpoiled || nameOf(route.request().method(), route.request().url()) !== request)
      return route.fallback();
    isSpoiled = true;
    // Only the browser knows that the servers are not where the app's address says.
    await WAYS[way](route, () => route.fetch({ url: route.request().url().replace(APP_URL, servers.url) }));
  });
  await walk(page, servers);
  expect(isSpoiled).toBe(true);
  await expectOneTrueOrder(page, servers);
}

const forgetBadAnswers = (faults: string[]) =>
  faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));

const cases = process.env.BAD_LINE
  ? ROAD.flatMap((request) => Object.keys(WAYS).map((way) => [request, way as Way] as const))
  : WORST;

for (const [request, way] of cases) {
  test(`one order and true money: ${request}, ${way}`, async ({ page, servers, faults }) => {
    await tryRoad(page, servers, request, way);
    forgetBadAnswers(faults);
  });
}

test('the road asks for what is spoiled here, and for nothing else', async ({ page, servers }) => {
  test.skip(!process.env.BAD_LINE);
  const asked = new Set<string>();
  page.on('request', (request) => {
    const name = nameOf(request.method(), request.url());
    if (name) asked.add(name);
  });
  await walk(page, servers);
  expect([...asked].sort()).toEqual([...ROAD].sort());
});
