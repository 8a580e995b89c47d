/*
 * Buys, sells, bets and cancels through the page while handlers on the order address lose answers
 * or whole requests, then reads the account's orders from the servers. The scenarios are functions
 * of type `Play`, built from shared helpers that prepare a market, break and mend the line and
 * move the page's clock. `ORDERS` blocks the sending of orders and `LISTS` the lists in which the
 * app could find them, and the two are mended separately. A play decides by that order what the
 * app is able to know at each tap. The table at the end turns plays into tests, and the worst ones
 * run without `BAD_LINE`, too.
 */
import type { Page, Request } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { APP_URL, expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { spotOf, tapOn, tapTwice } from './tapOn';

/**
 * Lets the script that `clockAhead` puts into the page call the function it exposes there. The
 * result is a number because the function returns what `push` returns, the new length of the list.
 */
declare global {
  interface Window {
    noteDate: (date: string | null) => Promise<number>;
  }
}

/**
 * Orders that the servers carry out while the line loses the answer, and what a hurried user presses next. By the servers'
 * books, each buys or sells what the user knew of.
 */
const ORDERS = '**/v1/trading/orders';
/**
 * Matches only addresses with a query, which the `ORDERS` glob doesn't match. Reading lists and
 * sending orders can therefore be blocked independently.
 */
const LISTS = /v1\/trading\/orders\?/;
const NOT_KNOWN = 'Network request failed, please check your network';
const DEPOSIT = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

/** Of the next order, or of all until the line is mended. */
const loseAnswers = (page: Page, servers: Servers, { status = 500, times = Infinity } = {}) =>
  page.route(
    ORDERS,
    async (route) => {
      // Awaited before the failure is reported, so the servers have dealt with the order by the
      // time the page reads of an error.
      await route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });
      await route.fulfill({ status, json: { message: 'Internal server error' } });
    },
    { times },
  );
/**
 * Here the order never reaches the servers, whereas `loseAnswers` lets it through and hides the
 * outcome.
 */
const loseOrders = (page: Page) => page.route(ORDERS, (route) => route.abort());
/**
 * Removes whatever handlers were set for `ORDERS`, by whichever helper. Handlers for `LISTS` stay,
 * and a play has to lift those itself.
 */
const mendLine = (page: Page) => page.unroute(ORDERS);

/** Seconds of waiting for it pass in a moment. */
async function seeSoon(page: Page, text: string | RegExp, stepMs = 500) {
  // Each look first moves the page's clock by `stepMs` and then checks at once, about every 50
  // real milliseconds. A message that lives for less than one step could be missed, so the step
  // has to stay short.
  const look = async () => {
    await page.clock.runFor(stepMs);
    return page.getByText(text).first().isVisible();
  };
  await expect.poll(look, { intervals: [50] }).toBe(true);
}

/** That nobody knows what became of the order: by then the app has asked for it for a while. */
async function seeUnknown(page: Page) {
  await page.clock.runFor(1000);
  await page.clock.fastForward(14_000);
  await seeSoon(page, NOT_KNOWN, 1000);
  await page.clock.runFor(1000); // to read it
}

async function openSheet(page: Page) {
  await page.getByRole('button', { name: /^MI/ }).first().click();
  await button(page, 'Trade').waitFor();
}

async function closeSheet(page: Page) {
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** Somebody who holds 50 shares of the market. */
async function prepareMarket(page: Page, servers: Servers) {
  // The 50 shares are bought directly on the exchange, before the page opens. That purchase is the
  // account's first order, which is why the plays skip one entry when they count what the user
  // did.
  const account = await signedIn(page, servers, '+919000000501');
  const { accounts, exchange } = servers.world;
  accounts.credit(account, 100_000, DEPOSIT);
  const market = servers.world.market('10001');
  exchange.place({ account, market, side: 'yes', intent: 'buy', price: 500, shares: 50 });
  return { account, market };
}

async function openMarket(page: Page, servers: Servers) {
  const { account, market } = await prepareMarket(page, servers);
  await openApp(page, '/market/10001');
  await openSheet(page);
  /** Since then: shares, and those of a sale with a minus. */
  const ordered = () =>
    account.orders.slice(1).map(({ intent, shares }) => (intent === 'buy' ? shares : -shares));
  // `ordered` is a function so that each check reads the servers' books anew. A purchase of 10
  // followed by a sale of 10 reads as [10, -10].
  return { account, market, ordered };
}

async function openDice(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000502');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const answer = await fetch(`${servers.url}/v1/casino/dice/round`);
  const { closesAt } = ((await answer.json()) as any).data.metadata.currentRound;
  // Puts the servers' clock 12 seconds past the close of the current round, wherever in the round
  // the test began. With 20 seconds left, it moves by 32.
  servers.advance(Date.parse(closesAt) + 12_000 - servers.now());
  await openApp(page, '/casino/dice');
  return { account, bet: page.getByRole('button', { name: /^Yes, if 8/ }) };
}

/**
 * A play passes by returning and fails by throwing from one of its checks.
 */
type Play = (page: Page, servers: Servers) => Promise<void>;

/**
 * Takes the status first and returns the play, so that one scenario can stand in the table several
 * times. Only the first answer is lost, and two quick taps must still leave a single order of 10
 * shares, the amount already in the sheet.
 */
const oneOrder =
  (status: number): Play =>
  async (page, servers) => {
    const { ordered } = await openMarket(page, servers);
    await loseAnswers(page, servers, { status, times: 1 });
    await tapTwice(page, button(page, 'Trade'));
    await seeSoon(page, /^Order placed/);
    expect(ordered()).toEqual([10]);
  };

const oneSale: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  await choose(page, 'Sell');
  await loseAnswers(page, servers, { times: 1 });
  await tapTwice(page, button(page, 'Sell MI'));
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([-10]);
};

/** Ten shares are bought, and all that the user reads is that the network failed. */
async function buyUnseen(page: Page, servers: Servers) {
  const opened = await openMarket(page, servers);
  await loseAnswers(page, servers);
  // With the lists blocked too, the app can't discover the order by itself. They are still blocked
  // when this function returns, although orders go through again, so the caller chooses when the
  // app may find out.
  await page.route(LISTS, (route) => route.abort());
  await button(page, 'Trade').click();
  // The servers' books are checked first, so that the order is certain to exist before the app
  // gives up on it.
  await expect.poll(opened.ordered).toEqual([10]);
  await seeUnknown(page);
  await mendLine(page);
  return opened;
}

const twentyAfterTen: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await field(page, 'Shares').fill('20');
  await page.unroute(LISTS);
  // This tap places nothing. It only tells of the ten shares bought before, and the twenty are
  // bought by the tap after the message has been read.
  await button(page, 'Trade').click();
  await seeSoon(page, 'Your earlier order for 10 shares was placed. Tap again to order more.');
  expect(ordered()).toEqual([10]);
  await page.clock.runFor(1500); // to read it
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([10, 20]);
};

const tappingOn: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await field(page, 'Shares').fill('20');
  await page.touchscreen.tap(30, 300); // the sheet takes back what Playwright has scrolled
  await page.clock.runFor(500);
  const spot = await spotOf(button(page, 'Trade'));
  await page.unroute(LISTS);
  servers.advance(10_000); // the first press is long past
  // The taps keep landing on one fixed spot, whatever the sheet shows there by then, and the
  // servers' clock follows along. None of them may buy the twenty shares, as the message has just
  // appeared.
  await tapOn(page, spot, 450, { follow: (ms) => servers.advance(ms) });
  expect(ordered()).toEqual([10]);
  await page.getByText(EARLIER_TEN).waitFor();
};

const tenMore: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await closeSheet(page);
  await page.unroute(LISTS);
  await seeSoon(page, /^Order placed/);
  // Two minutes pass after the first order was found and told, so the same ten shares are now a
  // new wish and must give a second order.
  await page.clock.fastForward(120_000);
  await openSheet(page);
  await button(page, 'Trade').click();
  await expect.poll(ordered).toEqual([10, 10]);
};

const restart: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  // Playwright's handlers outlive a reload, so the lists are still blocked when the app starts
  // again. What it knows of the unanswered order has to come from what it kept.
  await page.reload();
  await orderTwenty(page);
  expect(ordered()).toEqual([10]);
};

const notTheOneBefore: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  await page.reload();
  await page.clock.fastForward(2000);
  // The second order never arrives, but the lists can be read and contain an equal one from before
  // the reload. The app must go on to say that the outcome is unknown instead of taking that older
  // order for this one.
  await loseOrders(page);
  await openSheet(page);
  await button(page, 'Trade').click();
  await seeUnknown(page);
  expect(ordered()).toEqual([10]);
};

const saleOfToday: Play = async (page, servers) => {
  const { account, market, ordered } = await openMarket(page, servers);
  await loseOrders(page);
  await sellAtMarket(page);
  await seeUnknown(page);
  await mendLine(page);
  await closeSheet(page);
  lowerBids(servers, market);
  await page.clock.fastForward(60_000);
  await openSheet(page);
  await sellAtMarket(page);
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([-10]);
  // The bids have fallen since the first try. Sent again at its old price, the sale could remain
  // unmatched, so 'filled' shows that it went out at the present one.
  expect(account.orders.at(-1)).toMatchObject({ status: 'filled' });
};

const secondBet: Play = async (page, servers) => {
  const { account, bet } = await openDice(page, servers);
  await loseAnswers(page, servers, { times: 1 });
  await bet.click();
  await seeSoon(page, /^You have ₹/);
  expect(account.orders).toHaveLength(1);
  await page.clock.runFor(1000); // so soon after the first the same tap twice would be one bet
  await bet.click();
  // Twice the stake in rupees, from an amount in paise: × 2 / 100 is the same as / 50. A bet of
  // 1,000 paise gives ₹20.00 for the two.
  await seeSoon(page, `You have ₹${(account.orders[0]!.amount / 50).toFixed(2)}`);
  expect(account.orders).toHaveLength(2);
};

/** All that is sent is lost, but for the first order: that one reaches the servers when `arrive` is called. */
async function delayOrder(page: Page, servers: Servers) {
  let request: Request | null = null;
  await page.route(ORDERS, async (route) => {
    // `??=` keeps the first request even if the app sends the order again, so the late arrival is
    // the original one.
    request ??= route.request();
    await route.abort('connectionreset');
  });
  // To be called only after an order was pressed, since there is no request to repeat before that.
  // It is sent through the context and not the page, so the handlers on the page don't catch it,
  // and it carries the original headers and body.
  return async () => {
    const headers = await request!.allHeaders();
    const url = request!.url().replace(APP_URL, servers.url);
    await page.context().request.post(url, { headers, data: request!.postData()! });
  };
}

/**
 * Expects an open sheet. The side is chosen before the order type, and the button's name follows
 * from the side.
 */
const sellAtMarket = async (page: Page) => {
  await choose(page, 'Sell');
  await choose(page, 'Market');
  await button(page, 'Sell MI').click();
};

/** What the shares fetch falls by a tick or more. */
function lowerBids(servers: Servers, market: ReturnType<Servers['world']['market']>) {
  const { yesPrice } = market.bids[0]!;
  // The best bid stands first and is read again after each cancellation. From a best bid of 480,
  // those at 480, 475 and 471 would go, and the loop would stop at 470. The market needs a bid
  // that low, because an empty list would make this throw.
  while (market.bids[0]!.yesPrice > yesPrice - 10) servers.world.exchange.cancel(market.bids[0]!);
}

/** The prices at which orders were sent. */
function watchPrices(page: Page): string[] {
  const prices: string[] = [];
  page.on('request', (request) => {
    // The event fires for requests that a handler answers or aborts as well, so lost orders are
    // counted too. The method and the end of the address leave out lists and batch cancellations.
    if (request.method() === 'POST' && request.url().endsWith('/v1/trading/orders'))
      prices.push((request.postDataJSON() as { limitPrice: string }).limitPrice);
  });
  return prices;
}

/**
 * Playwright looks for a plain string anywhere within a text, so this also finds the message when
 * more words follow.
 */
const EARLIER_TEN = 'Your earlier order for 10 shares was placed.';

const saleAtAnotherPrice: Play = async (page, servers) => {
  const { market, ordered } = await openMarket(page, servers);
  const prices = watchPrices(page);
  await loseAnswers(page, servers);
  await page.route(LISTS, (route) => route.abort());
  await sellAtMarket(page);
  await seeUnknown(page);
  await mendLine(page);
  lowerBids(servers, market);
  // A price that has just come counts as unread.
  const sellAgain = async () => {
    await page.clock.runFor(2000);
    // Presses on only until a second price has been sent. Repeats at the old price don't count,
    // since the set holds each price once.
    if (new Set(prices).size < 2) await button(page, 'Sell MI').click();
    return new Set(prices).size;
  };
  await expect.poll(sellAgain).toBe(2);
  // Only now can the app find the first sale. Two prices were sent by then and both could reach
  // the servers, yet the books must show one sale of 10.
  await page.unroute(LISTS);
  await seeSoon(page, EARLIER_TEN);
  expect(ordered()).toEqual([-10]);
};

const slowSale: Play = async (page, servers) => {
  const { market, ordered } = await openMarket(page, servers);
  let answer = () => {};
  // The function given to a Promise runs at once, so `answer` is the real resolver before any
  // handler can need it.
  const isLate = new Promise<void>((resolve) => (answer = resolve));
  await page.route(ORDERS, async (route) => {
    // The servers carry out the sale immediately, and only the answer is held back. Delivering it
    // may fail if the page has stopped waiting, which is ignored.
    const response = await route.fetch({ url: route.request().url().replace(APP_URL, servers.url) });
    await isLate;
    await route.fulfill({ response }).catch(() => {});
  });
  await sellAtMarket(page);
  await expect.poll(ordered).toEqual([-10]);
  await closeSheet(page);
  lowerBids(servers, market);
  await page.clock.runFor(3000);
  await openSheet(page);
  await sellAtMarket(page);
  // Released only after the second sale was pressed from a new sheet and at lower bids, so both
  // presses overlap.
  answer();
  await seeSoon(page, EARLIER_TEN);
  await page.clock.runFor(2000);
  expect(ordered()).toEqual([-10]);
};

const laterThanTheLook: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  const arrive = await delayOrder(page, servers);
  await button(page, 'Trade').click();
  await seeUnknown(page);
  await mendLine(page);
  await field(page, 'Shares').fill('20');
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  // The first order reaches the servers after the next one was placed. They must turn it down,
  // which leaves [20] and not [20, 10].
  await arrive();
  expect(ordered()).toEqual([20]);
};

/** The page comes from another address than the API, whose `Date` the browser hides then. */
const clockAhead: Play = async (page, servers) => {
  const { account } = await prepareMarket(page, servers);
  servers.switches.flags.set('serverTime', true);
  // The phone runs two minutes ahead of the servers. The clock, the exposed function and the
  // script all have to be set up before the page loads, which is why this play doesn't use
  // `openMarket`.
  await page.clock.install({ time: servers.now() + 120_000 });
  const dates: (string | null)[] = [];
  await page.exposeFunction('noteDate', (date: string | null) => dates.push(date));
  await page.addInitScript(() => {
    const load = window.fetch.bind(window);
    window.fetch = async (...request) => {
      const response = await load(...request);
      // Awaited before the app receives the response, so the date is noted before the app can act
      // on the answer.
      if (response.url.includes('/v1/trading/orders')) await window.noteDate(response.headers.get('Date'));
      return response;
    };
  });
  await page.goto(`${servers.url.replace('localhost', '127.0.0.1')}/market/10001`);
  await page.clock.fastForward(2000);
  await page.clock.resume();
  await openSheet(page);
  await loseAnswers(page, servers);
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/, 1000);
  expect(account.orders.slice(1).map(({ shares }) => shares)).toEqual([10]);
  // Holds only if at least one response was seen and none had a readable date. With no responses
  // noted the set would be empty and the check would fail.
  expect(new Set(dates)).toEqual(new Set([null]));
};

/** The page has just been loaded. */
async function orderTwenty(page: Page) {
  await page.clock.fastForward(2000);
  await openSheet(page);
  await field(page, 'Shares').fill('20');
  await page.unroute(LISTS); // sooner, and the app would have found the earlier order by itself
  await button(page, 'Trade').click();
  await seeSoon(page, EARLIER_TEN);
}

const signedInAgain: Play = async (page, servers) => {
  const { ordered } = await buyUnseen(page, servers);
  await page.goto('/profile/settings');
  await page.clock.fastForward(2000);
  await button(page, 'Log out').click();
  await page.getByRole('heading', { name: 'Welcome back' }).waitFor();
  const { tokens } = servers.signIn('+919000000501');
  // Signs the same account in again without the form, by storing fresh tokens where the app looks
  // for them. The lifetime comes in seconds and the expiry is kept in milliseconds: 3600 becomes
  // 3,600,000 added to the servers' time.
  await page.evaluate((stored) => localStorage.setItem('velun_auth_tokens_v1', JSON.stringify(stored)), {
    ...tokens,
    expiresAtMs: servers.now() + tokens.expiresIn * 1000,
  });
  await page.goto('/market/10001');
  await orderTwenty(page);
  expect(ordered()).toEqual([10]);
};

const bothPressesAreTold: Play = async (page, servers) => {
  const { ordered } = await openMarket(page, servers);
  await loseOrders(page);
  await button(page, 'Trade').click();
  await page.clock.runFor(500);
  await closeSheet(page);
  await openSheet(page);
  await button(page, 'Trade').click();
  // Mended only after the second press, so neither press could arrive before. The single order
  // then has to account for two messages, one to each press.
  await mendLine(page);
  await seeSoon(page, /^Order placed/);
  await seeSoon(page, EARLIER_TEN);
  expect(ordered()).toEqual([10]);
};

const twoSalesAlike: Play = async (page, servers) => {
  const { account, market } = await prepareMarket(page, servers);
  const { exchange } = servers.world;
  const again = { account, market, side: 'yes', intent: 'buy', price: 500, shares: 50 } as const;
  // A second purchase equal to the first, so that two positions differ only in the order they came
  // from. `closeOrderId` is what later tells their sales apart.
  exchange.place(again);
  const [first, second] = account.orders;
  await openApp(page, '/market/10001');
  await loseAnswers(page, servers);
  await page.route(LISTS, (route) => route.abort());
  const sell = page.getByRole('button', { name: 'Sell', exact: true });
  await sell.first().click();
  await button(page, 'Sell MI').click();
  await seeUnknown(page);
  await mendLine(page);
  await closeSheet(page);
  await sell.last().click();
  await button(page, 'Sell MI').click();
  await seeSoon(page, /^Order placed/);
  const told = page.getByTestId('toasts');
  const isEmpty = async () => {
    await page.clock.runFor(500);
    return (await told.textContent()) === '';
  };
  // Waits until earlier messages have gone. Otherwise the check for 'Order placed' further down
  // would find the message about the second sale and prove nothing about the first.
  await expect.poll(isEmpty).toBe(true);
  await page.unroute(LISTS);
  const closed = account.orders.slice(2).map(({ closeOrderId }) => closeOrderId);
  expect(closed).toEqual([second!.orderId, first!.orderId]); // the newer buy stands above
  await seeSoon(page, /^Order placed/);
  await told.getByText('View order').click();
  // Leads to the sale that was pressed first, which comes after the two purchases in the books.
  // The `\b` keeps a longer number that begins alike from matching.
  await expect(page).toHaveURL(new RegExp(`/order/${account.orders[2]!.orderId}\\b`));
};

const cancelledAll: Play = async (page, servers) => {
  const { account, market } = await prepareMarket(page, servers);
  const { exchange } = servers.world;
  for (const price of [10, 20, 30])
    exchange.place({ account, market, side: 'yes', intent: 'buy', price, shares: 5 });
  await openApp(page, '/market/10001');
  await page.getByText('Unmatched · 3').waitFor();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 400);
  await button(page, 'Cancel all').click();
  // An earlier press arrives just before this one, whose answer says that nothing was left to cancel.
  await page.route('**/v1/trading/orders/batch-cancel', (route) => {
    // Skips the 50 shares of the preparation and cancels the three open orders before the page's
    // own request goes on. That request then finds nothing to cancel, and the user must still read
    // that 3 of 3 were cancelled.
    for (const order of account.orders.slice(1)) exchange.cancel(order);
    return route.fallback();
  });
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel all' }).click();
  await seeSoon(page, 'Cancelled 3 of 3 orders');
};

const refusedUnseen: Play = async (page, servers) => {
  const { market, ordered } = await openMarket(page, servers);
  servers.switches.flags.set('keptRefusals', true);
  // The sheet's ten shares now exceed the limit, so the servers refuse them, while the lost answer
  // hides the refusal. Five shares fit, and the refused order must not keep them from being
  // bought.
  market.limits.orderShares = 8;
  await loseAnswers(page, servers);
  await button(page, 'Trade').click();
  await seeUnknown(page);
  await mendLine(page);
  await field(page, 'Shares').fill('5');
  await button(page, 'Trade').click();
  await seeSoon(page, /^Order placed/);
  expect(ordered()).toEqual([5]);
};

/**
 * Plays without the third entry count as not the worst. The first line spreads one scenario over
 * four statuses.
 */
const PLAYS: [name: string, play: Play, isWorst?: boolean][] = [
  ...[520, 524, 408, 499].map((status): [string, Play] => [`one order, ${status}`, oneOrder(status)]),
  ['one order, 500', oneOrder(500), true],
  ['one sale, 500', oneSale],
  ['ten shares are told before twenty more are bought', twentyAfterTen, true],
  ['whoever taps on buys nothing beside what he hasn’t read of', tappingOn, true],
  ['once an order is found, ten more are ten more', tenMore],
  ['a restart forgets nothing', restart, true],
  ['one that never arrived is not taken for the one before a restart', notTheOneBefore],
  ['a sale that never arrived goes out at what shares fetch by then', saleOfToday, true],
  ['a bet is in the list, and the next tap is a second one', secondBet, true],
  ['a sale is one sale, though the price has moved', saleAtAnotherPrice, true],
  ['a slow sale is one sale, also from a new sheet', slowSale, true],
  ['an order that arrives late is not placed beside the next one', laterThanTheLook, true],
  ['an order is found by a phone whose clock is off, at another address', clockAhead, true],
  ['a sign-out forgets nothing', signedInAgain, true],
  ['an order that was refused unseen doesn’t speak for a smaller one', refusedUnseen, true],
  ['of two presses, each is told what became of it', bothPressesAreTold],
  ['two sales alike are told apart', twoSalesAlike],
  ['all are cancelled, whatever the last answer says', cancelledAll],
];

for (const [name, play, isWorst] of PLAYS) {
  // Plays left out here are never registered, so they don't appear as skipped tests in a normal
  // run.
  if (!isWorst && !process.env.BAD_LINE) continue;
  test(`a lost answer: ${name}`, async ({ page, servers, faults }) => {
    await play(page, servers);
    // Runs once the play has passed, and in place for the same reason as elsewhere: the list
    // belongs to the fixture.
    faults.splice(0, faults.length, ...faults.filter((fault) => !fault.includes('Failed to load resource')));
  });
}
