import type { Page, Request } from '@playwright/test';

import { sum } from '../../sandbox/accounts';
import { fantasyOf } from '../../sandbox/fantasy/fantasy';
import type { Servers } from '../../sandbox/servers';
import { expect, openApp, test } from '../openApp';
import { signedIn } from '../signedIn';
import { stopTime } from '../tapOn';

const MINUTE_MS = 60_000;
/** How long an answer takes. */
const LINE_MS = 200;
/** What a table asks for when its result is due, also if the return has just asked for it. */
const ASKED_AT_RESULT = /coin-toss \/v1\/(wallet|casino\/coin_toss\/my-rounds)/;

/** Puts the app behind another one, or back in front of the user. */
const show = (page: Page, isShown: boolean) =>
  page.evaluate((shown) => {
    const state = shown ? 'visible' : 'hidden';
    Object.defineProperty(document, 'visibilityState', { configurable: true, get: () => state });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isShown);

/** Prices, payouts and sums, however the rows of a list follow each other in the page; how much was traded may lag. */
const figuresOn = (page: Page) =>
  page.evaluate(() =>
    document.body.innerText
      .replace(/(Vol )?₹[\d.,]+[KL]?( Vol)?(?=\s+·)|[\d,]+ trades/g, '')
      .match(/₹[\d.,]+|[\d.]+[x×]/g)
      ?.sort(),
  );

async function currentRound({ url }: Servers) {
  const answer = await fetch(`${url}/v1/casino/coin_toss/round`);
  const { data } = (await answer.json()) as {
    data: { metadata: { currentRound: { roundNo: string; closesAt: string } } };
  };
  return {
    roundNo: data.metadata.currentRound.roundNo,
    closesAtMs: Date.parse(data.metadata.currentRound.closesAt),
  };
}

test('what closed, reopened and ended while its screen slept is right as soon as it wakes', async ({
  page: marketPage,
  context,
  servers,
}) => {
  test.setTimeout(480_000);
  const { world } = servers;
  const account = await signedIn(marketPage, servers, '+919000000321');
  servers.advance((await currentRound(servers)).closesAtMs + 10_000 - servers.now());
  const market = world.market('10001');
  const match = [...world.footballMatches.values()].find(({ event }) => event.status === 'live')!;
  const fantasy = fantasyOf(world);
  const cricket = fantasy.listed.find(({ isLocked }) => !isLocked)!;
  const contest = fantasy.contestsOf(cricket).find(({ plan }) => plan.name === 'Duel 15')!;

  const [matchPage, table, contestPage] = [
    await context.newPage(),
    await context.newPage(),
    await context.newPage(),
  ];
  const screens: [page: Page, address: string][] = [
    [marketPage, `/market/${market.marketNo}`],
    [matchPage, `/event/${match.event.eventNo}`],
    [table, '/casino/coin-toss'],
    [contestPage, `/fantasy/contest/${contest.contestNo}`],
    [await context.newPage(), '/portfolio'],
    [await context.newPage(), '/profile'],
    [await context.newPage(), '/transactions'],
  ];
  for (const [page, address] of screens) await openApp(page, address);
  // One of the two wins.
  for (const side of [/^Heads,/, /^Tails,/]) await table.getByRole('button', { name: side }).click();
  await expect.poll(() => account.orders.length).toBe(2);

  // From here on the pages' clock, which they share, goes on only while they live.
  const { clock } = marketPage;
  await stopTime(marketPage);
  await context.route('**/v1/**', (route) => void setTimeout(() => void route.continue(), LINE_MS));
  async function live(ms: number) {
    for (let left = ms; left > 0; left -= 100) {
      await clock.runFor(100);
      await marketPage.waitForTimeout(100); // answers take as long by the pages’ clock
    }
  }

  /** All screens sleep until then, and none of them asks for anything twice when it wakes. */
  async function sleepUntil(atMs: number, happens: () => void) {
    await clock.fastForward(MINUTE_MS / 2); // what is asked that often would else come again while they wake
    for (const [page] of screens) await show(page, false);
    happens();
    servers.advance(atMs - servers.now());
    await live(1000); // what still comes in belongs to the time before
    const asked: string[] = [];
    const note = (request: Request) => {
      const { pathname, search } = new URL(request.url());
      if (pathname.startsWith('/v1/')) asked.push(`${request.frame().page().url()} ${pathname}${search}`);
    };
    context.on('request', note);
    await clock.setSystemTime(servers.now());
    for (const [page] of screens) {
      await show(page, true);
      await clock.runFor(20);
    }
    await live(1500);
    context.off('request', note);
    const isRepeated = (request: string, at: number) =>
      asked.indexOf(request) !== at && !ASKED_AT_RESULT.test(request);
    expect(asked.filter(isRepeated)).toEqual([]);
  }

  await sleepUntil((await currentRound(servers)).closesAtMs + 1500, () => {
    world.exchange.close(market);
    match.jumpTo('halfTime');
    contest.isFilled = true;
  });
  await expect(marketPage.getByText('The market is closed')).toBeVisible();
  await expect(matchPage.getByText('HT', { exact: true })).toBeVisible();
  await expect(table.getByRole('button', { name: /^Heads,/ })).toHaveCount(0);
  await expect(contestPage.getByText('Contest full')).toBeVisible();

  await sleepUntil(servers.now() + 2.25 * MINUTE_MS, () => {
    world.exchange.reopen(market);
    match.jumpTo('secondHalf');
    match.scoreGoal('home');
    contest.isFilled = false;
  });
  await expect(table.getByText(`Round #${(await currentRound(servers)).roundNo}`)).toBeVisible();
  const money = (sum(account.available) / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 });
  await expect(table.getByText(`₹${money}`)).toBeVisible();
  await expect(marketPage.getByText('The market is closed')).toHaveCount(0);
  await expect(contestPage.getByText('1 spots left')).toBeVisible();
  const anew = await context.newPage();
  for (const [page, address] of screens) {
    await openApp(anew, address);
    await stopTime(anew);
    await live(1000);
    const figures = await figuresOn(anew);
    expect(figures).toBeDefined();
    expect(await figuresOn(page), address).toEqual(figures);
  }

  await sleepUntil(servers.now() + 2 * MINUTE_MS, () => {
    world.exchange.settle(market, 'yes');
    match.jumpTo('over');
    servers.switches.flags.set('casinoPaused', true);
    while (!cricket.isOver) cricket.fixture.scorecard.bowl();
  });
  await expect(marketPage.getByText('Settled').first()).toBeVisible();
  await expect(matchPage.getByText('FT', { exact: true })).toBeVisible();
  await expect(table.getByText(`Round ${(await currentRound(servers)).roundNo} ·`)).toBeVisible();
  await expect(contestPage.getByText('Contest closed')).toBeVisible();
});
