import type { Page, Route } from '@playwright/test';

import { sum } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { APP_URL, expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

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
  // What was never answered is asked again after half a minute; until then no figure stands there.
  await expect.poll(inWallet, { timeout: 40_000 }).toBe(sum(account.available));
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
    test.setTimeout(90_000);
    await tryRoad(page, servers, request, way);
    forgetBadAnswers(faults);
  });
}

test('the road asks for what is spoiled here, and for nothing else', async ({ page, servers }) => {
  test.skip(!process.env.BAD_LINE);
  test.setTimeout(90_000);
  const asked = new Set<string>();
  page.on('request', (request) => {
    const name = nameOf(request.method(), request.url());
    if (name) asked.add(name);
  });
  await walk(page, servers);
  expect([...asked].sort()).toEqual([...ROAD].sort());
});

/**
 * Orders that the servers carry out while the line loses the answer, and what a hurried user presses next. By the servers'
 * books, each buys or sells what the user knew of.
 */
const LISTS = /v1\/trading\/orders\?/;
const NOT_KNOWN = 'Network request failed, please check your network';
const DEPOSIT = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

const loseAnswer = (page: Page, servers: Servers, status = 500) =>
  page.route(
    '**/v1/trading/orders',
    async (route) => {
      await route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });
      await route.fulfill({ status, json: { message: 'Internal server error' } });
    },
    { times: 1 },
  );

/** Seconds of waiting for it pass in a moment. */
async function seeSoon(page: Page, text: string | RegExp) {
  await expect(async () => {
    await page.clock.runFor(500);
    await expect(page.getByText(text).first()).toBeVisible({ timeout: 100 });
  }).toPass();
}

async function openSheet(page: Page) {
  await page.getByRole('button', { name: /^MI/ }).first().click();
  await button(page, 'Trade').waitFor();
}

async function closeSheet(page: Page) {
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** A trade sheet for somebody who holds 50 shares of the market. */
async function openMarket(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000501');
  const { accounts, exchange } = servers.world;
  accounts.credit(account, 100_000, DEPOSIT);
  const market = servers.world.market('10001');
  exchange.place({ account, market, side: 'yes', intent: 'buy', price: 500, shares: 50 });
  await openApp(page, '/market/10001');
  await openSheet(page);
  /** Since then: shares, and those of a sale with a minus. */
  const ordered = () =>
    account.orders.slice(1).map(({ intent, shares }) => (intent === 'buy' ? shares : -shares));
  return { account, market, ordered };
}

async function openDice(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000502');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const answer = await fetch(`${servers.url}/v1/casino/dice/round`);
  const { closesAt } = ((await answer.json()) as any).data.metadata.currentRound;
  servers.advance(Date.parse(closesAt) + 12_000 - servers.now());
  await openApp(page, '/casino/dice');
  return { account, bet: page.getByRole('button', { name: /^Yes, if 8/ }) };
}

type Play = (page: Page, servers: Servers) => Promise<void>;

const oneOrder =
  (status: number): Play =>
  async (page, servers) => {
    const { ordered } = await openMarket(page, servers);
    await loseAnswer(page, servers, status);
    await button(page, 'Trade').dblclick();
    await seeSoon(page, /^Order placed/);
    expect(ordered()).toEqual([10]);
  };

const oneSale: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  await choose(page, 'Sell');
  await loseAnswer(page, servers);
  await button(page, 'Sell MI').dblclick();
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([-10]);
};

/** Ten shares are bought, and all that the user reads is that the network failed. */
async function buyUnseen(page: Page, servers: Servers) {
  const opened = await openMarket(page, servers);
  await loseAnswer(page, servers);
  await page.route(LISTS, (route) => route.abort());
  await button(page, 'Trade').click();
  await seeSoon(page, NOT_KNOWN);
  return opened;
}

const twentyAfterTen: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await field(page, 'Shares').fill('20');
  await page.unroute(LISTS);
  await button(page, 'Trade').click();
  await seeSoon(page, 'Your earlier order for 10 shares was placed. Tap again to order more.');
  expect(ordered()).toEqual([10]);
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([10, 20]);
};

const tenMore: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await closeSheet(page);
  await page.unroute(LISTS);
  await seeSoon(page, /^Order placed/);
  await page.clock.fastForward(120_000);
  await openSheet(page);
  await button(page, 'Trade').click();
  await expect.poll(ordered).toEqual([10, 10]);
};

const restart: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await page.reload();
  await page.clock.fastForward(2000);
  await page.unroute(LISTS);
  await openSheet(page);
  await field(page, 'Shares').fill('20');
  await button(page, 'Trade').click();
  await seeSoon(page, 'Your earlier order for 10 shares was placed.');
  expect(ordered()).toEqual([10]);
};

const notTheOneBefore: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  await page.reload();
  await page.clock.fastForward(2000);
  await page.route('**/v1/trading/orders', (route) => route.abort(), { times: 1 });
  await openSheet(page);
  await button(page, 'Trade').click();
  await seeSoon(page, NOT_KNOWN);
  expect(ordered()).toEqual([10]);
};

const saleOfToday: Play = async (page, servers) => {
  const { account, market, ordered } = await openMarket(page, servers);
  const sellAtMarket = async () => {
    await choose(page, 'Sell');
    await choose(page, 'Market');
    await button(page, 'Sell MI').click();
  };
  await page.route('**/v1/trading/orders', (route) => route.abort(), { times: 1 });
  await sellAtMarket();
  await seeSoon(page, NOT_KNOWN);
  await closeSheet(page);
  const { yesPrice } = market.bids[0]!;
  while (market.bids[0]!.yesPrice > yesPrice - 10) servers.world.exchange.cancel(market.bids[0]!);
  await page.clock.fastForward(60_000);
  await openSheet(page);
  await sellAtMarket();
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([-10]);
  expect(account.orders.at(-1)).toMatchObject({ status: 'filled' });
};

const secondBet: Play = async (page, servers) => {
  const { account, bet } = await openDice(page, servers);
  await loseAnswer(page, servers);
  await bet.click();
  await seeSoon(page, /^You have ₹/);
  expect(account.orders).toHaveLength(1);
  await page.clock.runFor(1000); // so soon after the first the same tap twice would be one bet
  await bet.click();
  await seeSoon(page, `You have ₹${(account.orders[0]!.amount / 50).toFixed(2)}`);
  expect(account.orders).toHaveLength(2);
};

const PLAYS: [name: string, play: Play, isWorst?: boolean][] = [
  ...[520, 524, 408, 499].map((status): [string, Play] => [`one order, ${status}`, oneOrder(status)]),
  ['one order, 500', oneOrder(500), true],
  ['one sale, 500', oneSale],
  ['ten shares are told before twenty more are bought', twentyAfterTen, true],
  ['once an order is found, ten more are ten more', tenMore],
  ['a restart forgets nothing', restart, true],
  ['one that never arrived is not taken for the one before a restart', notTheOneBefore],
  ['a sale that never arrived goes out at what shares fetch by then', saleOfToday, true],
  ['a bet is in the list, and the next tap is a second one', secondBet, true],
];

for (const [name, play, isWorst] of PLAYS) {
  if (!isWorst && !process.env.BAD_LINE) continue;
  test(`a lost answer: ${name}`, async ({ page, servers, faults }) => {
    await play(page, servers);
    forgetBadAnswers(faults);
  });
}
