/*
 * Plays rounds of the drawn games and checks that bets, balance and results appear at the right
 * moment. The servers and the page have separate clocks, and the helpers move both, so a test can
 * stand just before or after a result is due. The servers' account and round data are the
 * yardstick, and the page must not run ahead of what it may tell.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../sandbox/accounts';
import { REGULAR_PHONE } from '../sandbox/regular';
import type { Servers } from '../sandbox/servers';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** Both clocks together, or the table would say that the phone's is wrong. */
async function pass(page: Page, servers: Servers, ms: number) {
  // Steps of at most 500 ms keep the clocks that close while time passes: 1200 ms go as 500, 500
  // and 200.
  for (let left = ms; left > 0; left -= 500) {
    servers.advance(Math.min(500, left));
    await page.clock.runFor(Math.min(500, left));
  }
}

/**
 * Asks the server directly, so the test can know a result that the page still has to hold back.
 */
const roundOf = async (servers: Servers, game: string) => {
  const answer = await fetch(`${servers.url}/v1/casino/${game}/round`);
  return ((await answer.json()) as { data: { metadata: any } }).data.metadata;
};

async function newRound(servers: Servers, game: string) {
  const { currentRound } = await roundOf(servers, game);
  // Goes to 12 seconds past the close of the current round: with 20 seconds left, the servers move
  // on by 32. The round is then asked for again, because the first answer describes the old one.
  servers.advance(Date.parse(currentRound.closesAt) + 12_000 - servers.now());
  return (await roundOf(servers, game)).currentRound;
}

async function pauseAt(page: Page, servers: Servers, atMs: number) {
  // The page's clock can be paused only at a later time, so `atMs` must not lie behind it.
  await page.clock.pauseAt(atMs);
  servers.advance(atMs - servers.now());
}

/**
 * Deposited and bonus money are added in paise and written with Indian grouping: 12345678 becomes
 * ₹1,23,456.78.
 */
const rupeesOf = ({ available: { deposited, bonus } }: Account) =>
  `₹${((deposited + bonus) / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 })}`;

const HANDS: Record<string, string> = { high_card: 'HIGH CARD', pair: 'PAIR', straight: 'STRAIGHT' };
/**
 * Label and value follow each other without a space, as in the text of the page: dice of 3 and 5
 * give "Dice total8". Buckets count from 0 in the data and from 1 on the page, so 3 reads
 * "Bucket4".
 */
const GAMES: [game: string, key: RegExp, toldAfterMs: number, result: (round: any) => string][] = [
  ['dice', /^Yes, if 8/, 2500, ({ dieA, dieB }) => `Dice total${dieA + dieB}`],
  ['plinko', /^No/, 6279, ({ bucket }) => `Bucket${bucket + 1}`],
  ['roulette', /^Black, /, 2500, ({ rouletteNumber }) => `Roulette${rouletteNumber}`],
  ['flush', /^No/, 2500, ({ flushHand }) => `3-Card Poker${HANDS[flushHand]}`],
];

for (const [game, key, toldAfterMs, resultOf] of GAMES) {
  test(`${game}: a bet is taken with one tap, and nothing tells the result before its time`, async ({
    page,
    servers,
  }) => {
    const account = await signedIn(page, servers, REGULAR_PHONE);
    const { closesAt, roundNo } = await newRound(servers, game);
    await openApp(page, `/casino/${game}`);
    const bet = page.getByRole('button', { name: key }).first();
    await expect(bet).toBeEnabled();
    await pauseAt(page, servers, servers.now() + 30_000);

    const bets = account.orders.length;
    await bet.click();
    await pass(page, servers, 1500);
    await expect(page.getByText(/^You have ₹/)).toBeVisible();
    expect(account.orders).toHaveLength(bets + 1);

    const balance = page.getByText(/^₹[\d,]+\.\d\d$/).first();
    const strip = page.getByLabel(/^Last (rolls|drops|spins)/);
    const showsMoney = async () => {
      await pass(page, servers, 100); // the page's own clock stands still
      expect(await balance.innerText()).toBe(rupeesOf(account));
    };
    // Each failed try has also moved both clocks by 100 ms, so repeating it lets the page catch
    // up.
    await expect(showsMoney).toPass();
    // Balance and past results as they stand before the draw, for comparison once the server knows
    // more.
    const told = [await balance.innerText(), await strip.innerText()];
    // By now the server has drawn, settled and paid.
    const leftMs = Date.parse(closesAt) - servers.now();
    servers.advance(leftMs);
    await page.clock.fastForward(leftMs);
    // Stops 300 ms before the result may be told.
    await pass(page, servers, toldAfterMs - 300);
    const { lastRound } = await roundOf(servers, game);
    // The round is already the last one on the server, so the unchanged page below is holding back
    // a result that exists.
    expect(lastRound.roundNo).toBe(roundNo);
    expect([await balance.innerText(), await strip.innerText()]).toEqual(told);
    await expect(page.getByRole('alert')).toHaveCount(0);

    // From 300 ms before the moment to 600 ms after it.
    await pass(page, servers, 900);
    await expect(page.getByRole('alert')).toContainText(resultOf(lastRound));
    await expect(showsMoney).toPass();
    await page.getByRole('button', { name: 'Next round' }).click();
    await pass(page, servers, 500);
    await expect(page.getByRole('alert')).toHaveCount(0);
  });
}

test('a double tap in the last seconds is one bet, also when the answer is faster', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const { closesAt } = await newRound(servers, 'dice');
  await openApp(page, '/casino/dice');
  const bet = page.getByRole('button', { name: /^Yes, if 8/ });
  await expect(bet).toBeEnabled();
  await pauseAt(page, servers, Date.parse(closesAt) - 3000);
  await pass(page, servers, 100);

  const bets = account.orders.length;
  await bet.click();
  // Steps of 10 ms catch the answer soon after it is drawn, so that the second press follows
  // closely.
  await expect(async () => {
    await page.clock.runFor(10);
    expect(await page.getByText(/^You have ₹/).isVisible()).toBe(true);
  }).toPass();
  // Forced, because the button may not accept a press now, and Playwright would otherwise wait
  // until it did.
  await bet.click({ force: true });
  await pass(page, servers, 500);
  expect(account.orders).toHaveLength(bets + 1);
});

test('past rounds come page by page, and money that came back is no win', async ({ page, servers }) => {
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/casino/dice');
  for (const [game, strip, refund] of [
    ['dice', 'Last rolls, View all', 'Below 7 · No · ₹6.14 refunded'],
    ['plinko', 'Last drops, View all', 'Bucket 4 · No · ₹8.66 refunded'],
  ] as const) {
    if (game !== 'dice') await page.goto(`/casino/${game}`);
    await page.getByRole('button', { name: strip }).click();
    const own = page.getByText(/ · (Yes|No) · /);
    await expect(page.getByText(refund, { exact: true })).toHaveCount(1);
    // Own bets come 20 to a page, and the next page adds the remaining 4.
    await expect(own).toHaveCount(20);
    await page.getByRole('button', { name: 'Load more' }).first().click();
    await expect(own).toHaveCount(24);
  }
});

test('on a small phone the name of a game stands whole beside the wallet', async ({ page, servers }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/casino/flush');
  // The wallet takes its share of the width, so the name is measured only once it is there.
  await page.getByText('Wallet', { exact: true }).waitFor();
  const missing = () =>
    page.getByRole('heading', { name: '3-Card Poker' }).evaluate((line) => {
      // A range around the text gives the width of the letters themselves, even where the heading
      // cuts them off. Letters of 130 pixels in a heading of 110 would give 20, and zero or less
      // means that the name fits.
      const letters = document.createRange();
      letters.selectNodeContents(line);
      return letters.getBoundingClientRect().width - line.getBoundingClientRect().width;
    });
  await expect.poll(missing).toBeLessThanOrEqual(0);
});
