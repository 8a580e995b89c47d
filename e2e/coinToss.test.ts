/*
 * The tests play the Coin Toss table against sandbox servers whose clock they move themselves.
 * They sign in, add money, step to a fresh round, open the app and bet, then carry time past the
 * close and look at how the result is told: in a pop-up, in a toast and by the money in the
 * header. The orders on the sandbox account show what was really bet, whatever the page says. The
 * last tests tap on fixed spots of the screen to make sure that a stray tap places no bet.
 */
import type { Page } from '@playwright/test';

import { type Account, sum } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { shareTime } from './sharedTime';
import { signedIn } from './signedIn';
import { IMPATIENT, passUntil, spotOf, stopTime, tapOn } from './tapOn';

/**
 * Counted from the close of a round. Until it is over, neither the side nor a changed amount of
 * money may show: for a close at 12:00:00 that is until 12:00:02.5.
 */
const ANIMATION_MS = 2500;
const DEPOSIT = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' } as const;

interface Round {
  roundNo: string;
  opensAt: string;
  closesAt: string;
}

/**
 * The answer depends on the servers' time, so the same call gives another round once that time has
 * been advanced past a close.
 */
async function currentRound({ url }: Servers): Promise<Round> {
  const answer = await fetch(`${url}/v1/casino/coin_toss/round`);
  const { data } = (await answer.json()) as { data: { metadata: { currentRound: Round } } };
  return data.metadata.currentRound;
}

/** The servers' time is then a little after an opening. */
async function beginRound(servers: Servers) {
  // The first call only tells when the running round ends. If that is 40 s away, time advances by
  // 50 s, and the second call gives the round after it. A test thus has nearly a whole round
  // ahead, whenever it starts.
  const { closesAt } = await currentRound(servers);
  servers.advance(Date.parse(closesAt) + 10_000 - servers.now());
  return currentRound(servers);
}

/**
 * Amounts are in hundredths and are grouped the Indian way: 12345678 becomes ₹1,23,456.78. This
 * must equal the text of the page to the letter.
 */
const moneyOf = ({ available }: Account) =>
  `₹${(sum(available) / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 })}`;

/**
 * The comma in the pattern ties the match to the whole first word of the button's name.
 */
const key = (page: Page, side: string) => page.getByRole('button', { name: new RegExp(`^${side},`) });
/**
 * The heading is there only when a bet has been taken, so tests wait for it before they move time,
 * and expect it gone when the round is over.
 */
const trades = (page: Page) => page.getByRole('heading', { name: 'Your trades this round' });

/**
 * One look at the page. The time is that of the page's clock, which can differ from the servers',
 * and money is empty when no amount follows the word Wallet.
 */
interface Note {
  atMs: number;
  isFlipping: boolean;
  tellsSide: boolean;
  money: string;
}

/** Notes all the time what the page says about the coin, also to readers, and the money in its header. */
function takeNotes() {
  // This function is sent to the page as text, so it can use nothing from outside its own body.
  // The notes stay on globalThis, where a later evaluate fetches them.
  const notes: Note[] = [];
  setInterval(() => {
    // Labels are not part of innerText, yet a screen reader would speak them and so could give the
    // side away.
    const labels = [...document.querySelectorAll('[aria-label]')].map((part) =>
      part.getAttribute('aria-label'),
    );
    const text = `${document.body.innerText} ${labels.join(' ')}`;
    notes.push({
      atMs: Date.now(),
      isFlipping: text.includes('Flipping…'),
      tellsSide: /heads|tails/i.test(text),
      money: /Wallet\s+(₹[\d,.]+)/i.exec(text)?.[1] ?? '',
    });
  }, 50);
  Object.assign(globalThis, { notes });
}

test('a toss is told when the coin has landed, and not by anything before', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000301');
  servers.world.accounts.credit(account, 100_000, {
    category: 'deposit',
    txType: 'DEPOSIT',
    label: 'Deposit',
  });
  const { closesAt, roundNo } = await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  const time = await shareTime(page, servers);
  // One of the two wins, so that money comes back in any case.
  await key(page, 'Heads').click();
  await key(page, 'Tails').click();
  await expect(page.getByText('You have')).toContainText(/on HEADS, ₹[\d.]+ on TAILS/);
  await expect(trades(page)).toBeVisible();

  const closesAtMs = Date.parse(closesAt);
  // Starts before time moves to the close, so that no moment of the toss goes unseen.
  await page.evaluate(takeNotes);
  await time.skipTo(closesAtMs - 500);
  const popUp = page.getByRole('dialog', { name: 'Coin Toss' });
  await expect(popUp).toContainText(/HEADS|TAILS/);
  const notes = await page.evaluate(() => (globalThis as unknown as { notes: Note[] }).notes);
  // In the first second after the close a note counts only if it says that the coin is flipping,
  // since the page may not have turned to the toss yet. After that second it counts in any case.
  const inAir = notes.filter(({ isFlipping, atMs }) => isFlipping || atMs > closesAtMs + 1000);
  const early = inAir.filter(({ atMs }) => atMs < closesAtMs + ANIMATION_MS);
  // Guards the two checks below, which an empty list would pass. With a note every 50 ms, the
  // stretch from 1000 to 2500 ms after the close alone has room for about 30.
  expect(early.length).toBeGreaterThan(5);
  expect(early.filter(({ tellsSide }) => tellsSide)).toEqual([]);
  // The winnings must not reach the header while the coin is in the air, because a changed amount
  // would tell the result.
  expect([...new Set(early.map(({ money }) => money))]).toHaveLength(1);

  await expect(popUp).toContainText(/You got back ₹\d+/);
  await popUp.getByRole('button', { name: 'Next round' }).click();
  await expect(popUp).toBeHidden();
  await expect(page.getByText(moneyOf(account)).first()).toBeVisible();
  expect(account.orders.map(({ market }) => market.status)).toEqual(['settled', 'settled']);
  await expect(page.getByText(`Round ${roundNo} ·`)).toHaveCount(0);
});

test('a hurried double tap in the last seconds is one bet, and one that waits is listed once it is taken', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000302');
  servers.world.accounts.credit(account, 100_000, {
    category: 'deposit',
    txType: 'DEPOSIT',
    label: 'Deposit',
  });
  const { closesAt } = await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  await key(page, 'Heads').waitFor();

  // Nobody offers anything at first.
  const { exchange, markets } = servers.world;
  // A Map keeps the order of insertion, so this is the coin toss market that was added last.
  const market = [...markets.values()].findLast(({ categorySlug }) => categorySlug === 'coin_toss')!;
  await page.route('**/v1/trading/orders', async (route) => {
    // All offers go just before the order reaches the servers, so the bet finds nobody to trade
    // with and waits. The loop runs over a new array and is not disturbed when an order leaves the
    // lists.
    for (const order of [...market.bids, ...market.asks]) exchange.cancel(order);
    await route.continue();
  });
  await key(page, 'Heads').click();
  // The order exists with nothing matched. Only then may the route go and new offers come, or the
  // bet might be taken at once.
  await expect.poll(() => account.orders.map(({ matched }) => matched)).toEqual([0]);
  await page.unroute('**/v1/trading/orders');
  await expect(trades(page)).toHaveCount(0);
  const other = servers.signIn('+919000000303').account;
  servers.world.accounts.credit(other, 100_000_000, DEPOSIT);
  const { yesPrice } = account.orders[0]!;
  const offer = { account: other, market, intent: 'buy', shares: 1000 } as const;
  // The prices of the two sides add up to 1000. If the waiting bet pays 520 for yes, this one pays
  // 480 for no, and the two meet.
  exchange.place({ ...offer, side: 'no', price: 1000 - yesPrice });
  // With the same numbers this is 470 for yes, which makes only 950 with the 480 above, so it
  // stays open for a bet on the other side.
  exchange.place({ ...offer, side: 'yes', price: yesPrice - 50 });
  await expect(trades(page)).toBeVisible();

  const time = await shareTime(page, servers);
  await time.skipTo(Date.parse(closesAt) - 3800);
  // Both clicks happen within one call inside the page, so no answer from the servers can come
  // between them. Two clicks sent from the test would be further apart.
  await key(page, 'Tails').evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  await expect(page.getByText('You have')).toContainText('on TAILS');
  const [, last] = account.orders;
  // One bet on Heads and one on Tails. A double tap that counted twice would make three.
  expect(account.orders).toHaveLength(2);
  await expect(page.getByText('You have')).toContainText(`₹${(last!.amount / 100).toFixed(2)} on TAILS`);
});

test('the last toss before a pause is told like any other', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000304');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const { closesAt } = await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  const time = await shareTime(page, servers);
  await key(page, 'Heads').click();
  await key(page, 'Tails').click();
  await expect.poll(() => account.orders).toHaveLength(2);
  await expect(trades(page)).toBeVisible();
  // The pause comes after both bets are taken and before the close, so this round still has to be
  // settled and told.
  servers.switches.flags.set('casinoPaused', true);
  await time.skipTo(Date.parse(closesAt) - 500);
  const popUp = page.getByRole('dialog', { name: 'Coin Toss' });
  await expect(popUp).toContainText(/You got back ₹\d+/);
  // Half a minute on, the pop-up must still be open and its button must still work, though the
  // casino is paused.
  await time.skipTo(Date.parse(closesAt) + 30_000);
  await popUp.getByRole('button', { name: 'Next round' }).click();
  await expect(page.getByText(moneyOf(account)).first()).toBeVisible();
  await expect(trades(page)).toHaveCount(0);
});

/**
 * Matches a toast only by its whole text, and covers a win, money back and a loss, so a count of 0
 * means that no result was told in this way.
 */
const toast = (page: Page) =>
  page.getByTestId('toasts').getByText(/^(You (won|got back) ₹[\d.]+|Better luck next time)$/);

// The negative value is a phone that is 30 s slow, the positive one a phone that is five minutes
// fast.
for (const aheadMs of [-30_000, 300_000]) {
  test(`a phone that is ${aheadMs / 1000} s ahead has all the time to bet, and its table tells the toss`, async ({
    page,
    servers,
  }) => {
    const account = await signedIn(page, servers, '+919000000305');
    servers.world.accounts.credit(account, 100_000, DEPOSIT);
    servers.switches.flags.set('serverTime', true);
    const { closesAt } = await beginRound(servers);
    // The wrong clock has to be in place before the page loads, so that the app never sees the
    // right time.
    await page.clock.install({ time: servers.now() + aheadMs });
    const time = await shareTime(page, servers, aheadMs);
    await page.goto('/casino/coin-toss');
    await key(page, 'Heads').waitFor();
    // Times for the page are in phone time. At 300,000 ahead this is 292 s past closesAt as the
    // phone reads it, but 8 s before the close for the servers. An app that went by its own clock
    // would take no bet here.
    await time.skipTo(Date.parse(closesAt) + aheadMs - 8000);
    await key(page, 'Heads').click();
    await key(page, 'Tails').click();
    await expect.poll(() => account.orders).toHaveLength(2);
    // The stakes have to be gone from the header before the notes begin, or their deduction would
    // count as a second amount below.
    await expect(page.getByText(moneyOf(account)).first()).toBeVisible();
    await page.evaluate(takeNotes);
    await expect(page.getByRole('dialog')).toContainText(/You got back ₹\d+/);
    const notes = await page.evaluate(() => (globalThis as unknown as { notes: Note[] }).notes);
    // Answers tell the time to the second.
    const early = notes.filter(({ atMs }) => atMs < Date.parse(closesAt) + aheadMs + ANIMATION_MS - 1000);
    expect([...new Set(early.map(({ money }) => money))]).toHaveLength(1);
    const toldAtMs = time.now();
    // Three more seconds give a toast time to appear. The pop-up has told the result already, and
    // it must not be told twice.
    await expect.poll(time.now).toBeGreaterThan(toldAtMs + 3000);
    await expect(toast(page)).toHaveCount(0);
  });
}

test('a toss that ends while its table sleeps is told once, when the user is back', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000306');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const { closesAt } = await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  await key(page, 'Heads').click();
  await expect(trades(page)).toBeVisible();

  const show = (state: 'visible' | 'hidden') =>
    page.evaluate((now) => {
      // The property must be configurable because show runs twice, and a second definition would
      // throw otherwise. Redefining it fires no event, so the next line sends one.
      Object.defineProperty(document, 'visibilityState', { configurable: true, get: () => now });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await show('hidden');
  // Both steps are counted from the close: the first stops 1.5 s after it, the second goes 18.5 s
  // further. The servers thus pass through the end of the round while the page sleeps.
  for (const afterMs of [1500, 20_000]) servers.advance(Date.parse(closesAt) + afterMs - servers.now());
  await page.waitForTimeout(500); // what the servers tell comes in
  await expect(toast(page)).toHaveCount(0);
  // Only the servers' time was advanced, so the page's clock is brought up to it before the page
  // wakes.
  await page.clock.setSystemTime(servers.now());
  await show('visible');
  await expect(toast(page)).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(trades(page)).toHaveCount(0);
});

test('a toss is told at another table, too', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000307');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const { closesAt } = await beginRound(servers);
  await openApp(page, '/tavelle');
  await page.getByRole('button', { name: /^Coin Toss/ }).click();
  await key(page, 'Heads').click();
  await expect(trades(page)).toBeVisible();
  await page.goBack();
  await page.getByRole('button', { name: /^3-Card Poker/ }).click();
  // The other table has to be open before time moves, or the toss might still be told at its own
  // table.
  await page.getByText('What will the three cards make?').waitFor();
  const time = await shareTime(page, servers);
  await time.skipTo(Date.parse(closesAt) - 500);
  await expect(toast(page)).toBeVisible();
});

/**
 * Bets on both sides, and waits for the result. Its button lies where a key was, and will be. Time passes only in steps:
 * on a busy machine the next round would be there before the first tap.
 */
async function openResult(page: Page, servers: Servers, phone: string) {
  const account = await signedIn(page, servers, phone);
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const { closesAt } = await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  // Measured before any bet, while the key is in its normal place. The callers tap on this spot
  // later.
  const heads = await spotOf(key(page, 'Heads'));
  await key(page, 'Heads').click();
  await key(page, 'Tails').click();
  await expect.poll(() => account.orders.length).toBe(2);
  await expect(trades(page)).toBeVisible();

  // The page's clock stands still from here, and the servers are brought to the same moment. From
  // now on both have to be moved by equal amounts.
  servers.advance((await stopTime(page)) - servers.now());
  const leftMs = Date.parse(closesAt) - servers.now();
  servers.advance(leftMs);
  await page.clock.fastForward(leftMs);
  // The servers go first, so that the page's timers find them already at the new time.
  const pass = async (ms: number) => {
    servers.advance(ms);
    await page.clock.runFor(ms);
    await page.waitForTimeout(100); // what the servers tell comes in
  };
  const popUp = page.getByRole('dialog', { name: 'Coin Toss' });
  await passUntil(
    () => popUp.isVisible(),
    () => pass(100),
  );
  const button = (await popUp.getByRole('button', { name: 'Next round' }).boundingBox())!;
  const { width, height } = page.viewportSize()!;
  // Brings the button onto the spot of the key. A centred pop-up moves by half of any change in
  // height: if the button is 60 px too low, the window loses 120 px. A button that is too high
  // gives a negative number, and the window grows.
  const tooLow = button.y + button.height / 2 - heads[1];
  await page.setViewportSize({ width, height: height - 2 * Math.round(tooLow) }); // it is in the middle
  return { account, popUp, heads, pass };
}

for (const apartMs of IMPATIENT) {
  test(`who taps on "Next round" every ${apartMs} ms bets on nothing`, async ({ page, servers }) => {
    const { account, popUp, heads } = await openResult(page, servers, '+919000000308');
    // A second tap would call off what the first has armed.
    await page.evaluate(() => {
      // The hint may be gone again before the test looks, so seeing it once leaves a lasting mark
      // on the body.
      const look = () => {
        if (document.body.innerText.includes('Tap again to cancel')) document.body.dataset.armed = 'yes';
      };
      new MutationObserver(look).observe(document.body, { subtree: true, childList: true });
    });
    // The taps go on for 12 s on the same spot, first on the button and then on whatever takes its
    // place, while the servers' time moves along.
    await tapOn(page, heads, apartMs, { forMs: 12_000, follow: (ms) => servers.advance(ms) });
    await expect(popUp).toBeHidden();
    await expect(page.locator('[data-armed]')).toHaveCount(0);
    // A precision of -1 allows a difference of less than 5 px. It shows that the key is back under
    // the spot, so that the taps could have hit it.
    expect((await spotOf(key(page, 'Heads')))[1]).toBeCloseTo(heads[1], -1);
    expect(account.orders.length).toBe(2);
  });
}

test('a result that goes by itself leaves a moment in which no key takes a press', async ({
  page,
  servers,
}) => {
  const { account, popUp, heads, pass } = await openResult(page, servers, '+919000000309');
  await passUntil(
    () => popUp.isHidden(),
    () => pass(100),
  );
  let sinceMs = 0;
  // Steps on until the key is visible again, nine steps at most. The tap must come right then, as
  // the moment without presses is short.
  for (; sinceMs < 900 && !(await key(page, 'Heads').isVisible()); sinceMs += 100) await pass(100);
  expect(sinceMs).toBeLessThan(900);
  await page.touchscreen.tap(...heads);
  await pass(1500); // a bet can be called off for a while
  expect(account.orders.length).toBe(2);
  // The same tap now does bet. This proves that the spot is right and that the first tap was
  // ignored rather than missed.
  await page.touchscreen.tap(...heads);
  await pass(1500);
  await expect.poll(() => account.orders.length).toBe(3);
});

test('who taps on a bet in the portfolio comes to its table, and bets on nothing there', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000310');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  await beginRound(servers);
  await openApp(page, '/casino/coin-toss');
  // Taken at the table, but used in the portfolio: a tap there opens the table, and the next one
  // would land on this key.
  const heads = await spotOf(key(page, 'Heads'));
  await key(page, 'Heads').click();
  await key(page, 'Tails').click();
  await expect.poll(() => account.orders.length).toBe(2);
  await page.getByRole('button', { name: 'Go back' }).click();
  await page.getByRole('button', { name: 'Portfolio' }).click();
  await page
    .getByText(/^Coin toss/i)
    .first()
    .waitFor();
  await tapOn(page, heads, 1100, { forMs: 2200, follow: (ms) => servers.advance(ms) });
  // Shows that a tap did open the table. Otherwise an unchanged number of orders would prove
  // nothing.
  await expect(page).toHaveURL(/coin-toss/);
  await page.waitForTimeout(1500); // a bet can be called off for a while
  expect(account.orders.length).toBe(2);
});
