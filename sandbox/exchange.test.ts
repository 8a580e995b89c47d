/*
 * Runs an Exchange through scripted cases and through long random sequences, and checks that money
 * and shares are conserved. setUp builds a separate clock, accounts, exchange and markets for each
 * case, so no state passes from one to another, and time moves only when a test calls pass.
 * Scripted orders are short phrases in rupees, which the order helper turns into requests in
 * paise; the random test builds its requests directly. audit recomputes the totals from accounts,
 * orders, lots and books instead of relying on what place returned.
 */
import fc from 'fast-check';
import { Accounts, sum, type Account } from './accounts';
import { historyOf } from './audit.fixture';
import { FACE, lotShares, remaining, type Market, type Order } from './book';
import type { PlaceRequest } from './checks';
import { Exchange } from './exchange';
import { Refusal } from './refusal';

const MINUTE = 60_000;

/**
 * The clock starts at 1_000_000, and the tests that set expiresAtMs count from that same number,
 * so the two have to change together.
 */
function setUp(marketCount = 1) {
  let nowMs = 1_000_000;
  const now = () => nowMs;
  const told: string[] = [];
  const accounts = new Accounts(now);
  // Keeps just the event types, in the order they were told, because that is what the tests
  // compare.
  const tell = { user: (_: Account, eventType: string) => told.push(eventType), market: () => {} };
  const exchange = new Exchange(accounts, now, tell);
  const markets = Array.from({ length: marketCount }, (_, i): Market => ({
    marketNo: String(i + 1),
    title: `Market ${i + 1}`,
    status: 'open',
    limits: { orderShares: 1000, orderAmount: 1_000_000, positionShares: 3000, automations: 50 },
    bonusAllowed: true,
    automationsEnabled: true,
    feeBps: 500,
    bids: [],
    asks: [],
    lastYes: 500,
    lastTradeAtMs: 0,
    trades: [],
    tradeCount: 0,
    tradeVolume: 0,
    pot: 0,
    holders: new Set(),
    automations: [],
    winner: null,
    voidReason: null,
  }));
  const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
  // Takes rupees and credits paise: open(60, 40) gives 6000 deposited and 4000 bonus. Without a
  // bonus the account starts with one ledger line, and the refusal test counts on that.
  const open = (rupees: number, bonus = 0) => {
    const account = accounts.open();
    accounts.credit(account, rupees * 100, line);
    if (bonus > 0) accounts.credit(account, bonus * 100, line, 'bonus');
    return account;
  };
  const market = markets[0]!;
  const order = (account: Account, what: string, details: Partial<PlaceRequest> = {}) => {
    // A phrase that does not fit the pattern makes exec return null, and the destructuring then
    // throws, so a typo fails the test at once.
    const [, intent, shares, side, price] = /^(buy|sell) (\d+) (yes|no) at ([\d.]+)$/.exec(what)!;
    // Prices must be whole paise, and decimal rupees are not exact in binary: 1.1 * 100 gives
    // 110.00000000000001, hence the rounding.
    const request = {
      account,
      market,
      intent,
      side,
      shares: Number(shares),
      price: Math.round(Number(price) * 100),
    };
    // The details come last so that a test can replace what the phrase said, for instance the
    // market.
    return exchange.place({ ...request, ...details } as PlaceRequest);
  };
  return { accounts, exchange, markets, market, open, order, told, pass: (ms: number) => (nowMs += ms) };
}
type Setting = ReturnType<typeof setUp>;

const total = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
const rupeesOf = (account: Account) => sum(account.available) / 100;

/** Everything that must be true at any moment, whatever has happened. */
function audit({ accounts, exchange, markets }: Setting) {
  const faults: string[] = [];
  // Records a fault instead of throwing, so that a failing audit lists the broken rules together.
  const must = (isTrue: boolean, what: string) => isTrue || faults.push(what);
  const everybody = [...accounts.all.values()];
  const holdings = everybody.flatMap((account) => [...account.holdings.values()]);
  const waiting = [...exchange.orders.values()].filter(({ status }) => status === 'open');
  // Money sits in a wallet, in a withdrawal, in the lock of a waiting buy, in held profit, in a
  // pot or with the house. The heldFee of a holding is not added, because it is a share of
  // heldProfit and would count twice.
  const found =
    total(everybody.map((account) => sum(account.available) + account.withdrawing)) +
    total(waiting.map(({ locked }) => sum(locked))) +
    total(holdings.map(({ heldProfit }) => heldProfit)) +
    total(markets.map(({ pot }) => pot)) +
    accounts.house;
  must(found === accounts.issued, `${found} paise found, ${accounts.issued} issued`);
  for (const account of everybody) {
    const { id, available } = account;
    must(available.deposited >= 0 && available.bonus >= 0, `wallet of ${id} below zero`);
    must(historyOf(account) === sum(available), `the history of ${id} does not add up to the balance`);
  }
  for (const order of waiting) {
    // A buy must have its limit price locked for each share still wanted, even after fills at
    // better prices: 12 shares at 600 with 5 matched leave 7 * 600 = 4200. A sell must have as
    // many shares set aside as it still wants to sell.
    const reserved =
      order.intent === 'buy' ? sum(order.locked) : total(order.offered.map(({ shares }) => shares));
    const needed = remaining(order) * (order.intent === 'buy' ? order.price : 1);
    must(reserved === needed, `${order.orderId} reserves ${reserved} and needs ${needed}`);
  }
  for (const market of markets) {
    const lots = holdings.filter((holding) => holding.market === market).flatMap((holding) => holding.lots);
    const out = (side: string) => total(lots.filter((lot) => lot.side === side).map(lotShares));
    // Shares come into being and vanish in pairs of one YES and one NO, and each pair is backed by
    // FACE in the pot: 10 pairs need 10,000 paise.
    must(
      out('yes') === out('no') && market.pot === out('yes') * FACE,
      'the pot does not cover the shares that are out',
    );
    // The smallest of the four values stands for all of them. The last one says that the bonus
    // part of a lot cannot be larger than its cost.
    must(
      lots.every(({ free, offered, cost, bonus }) => Math.min(free, offered, bonus, cost - bonus) >= 0),
      'a lot is overdrawn',
    );
    const offers = waiting
      .filter((order) => order.market === market && order.intent === 'sell')
      .map(remaining);
    must(total(lots.map((lot) => lot.offered)) === total(offers), 'shares are offered twice');
    // The first entry on each side is the best price, so comparing these two is enough to show
    // that the book is not crossed.
    const [bid, ask] = [market.bids[0], market.asks[0]];
    must(!bid || !ask || bid.yesPrice < ask.yesPrice, 'two orders that should have traded stand in the book');
    must(
      [...market.bids, ...market.asks].every(({ status }) => status === 'open'),
      'a finished order is in the book',
    );
  }
  expect(faults).toEqual([]);
}

test('no paisa and no share appears or vanishes, whatever happens in whatever order', () => {
  const whole = (min: number, max: number) => fc.integer({ min, max });
  const sometimes = <T>(one: fc.Arbitrary<T>) => fc.option(one, { freq: 3 });
  const who = whole(0, 3);
  const where = whole(0, 1);
  // The frequent prices run from 463 to 543 in steps of ten. A YES buy at 543 and a NO buy at 463
  // add up to 1006, so they trade and 6 paise a share go back to the taker. The legs lie at 510 to
  // 560 and 440 to 490, near enough to be reached.
  const placing = fc.record({
    do: fc.constant('place' as const),
    who,
    where,
    intent: fc.constantFrom('buy' as const, 'sell' as const),
    side: fc.constantFrom('yes' as const, 'no' as const),
    // Few prices, so that orders meet often.
    price: fc.oneof({ weight: 8, arbitrary: whole(46, 54).map((tens) => tens * 10 + 3) }, whole(1, 999)),
    shares: whole(1, 40),
    lasts: sometimes(whole(1, 5)),
    legs: sometimes(fc.record({ up: whole(51, 56), down: whole(44, 49), shares: whole(1, 40) })),
    closesOwnBuy: fc.boolean(),
  });
  // Settling and voiding are final for a market, so they get a weight of 1 against 150 for
  // placing; otherwise many runs would spend their steps on a market that is over.
  const step = fc.oneof(
    { weight: 150, arbitrary: placing },
    { weight: 15, arbitrary: fc.record({ do: fc.constant('cancel' as const), which: whole(0, 99) }) },
    { weight: 12, arbitrary: fc.record({ do: fc.constant('wait' as const), minutes: whole(1, 3) }) },
    {
      weight: 1,
      arbitrary: fc.record({
        do: fc.constantFrom('suspend' as const, 'reopen' as const, 'close' as const),
        where,
      }),
    },
    {
      weight: 1,
      arbitrary: fc.record({
        do: fc.constantFrom('settle' as const, 'void' as const),
        where,
        isYes: fc.boolean(),
        salesStand: fc.boolean(),
      }),
    },
  );

  // Counts the runs that reach the void check after a bonus has expired, so that the check cannot
  // pass merely because the case never came up.
  let undoneWithBonus = 0;
  fc.assert(
    fc.property(fc.array(step, { minLength: 20, maxLength: 120, size: 'max' }), (steps) => {
      // Must be built inside the property, since each run, and each smaller example tried after a
      // failure, needs untouched accounts.
      const setting = setUp(2);
      const { accounts, exchange, markets, pass } = setting;
      // One run thus covers both a market that takes bonus money and one that does not.
      markets[1]!.bonusAllowed = false;
      // The mix is deliberate in its effects: mostly deposited money, some bonus, mostly bonus,
      // and a user with so little that larger orders are refused.
      const users = [
        setting.open(4000),
        setting.open(4000, 300),
        setting.open(300, 4000),
        setting.open(50, 50),
      ];
      // Copies, because the exchange changes the available object in place.
      const paidIn = users.map(({ available }) => ({ ...available }));
      for (const market of markets) {
        // Somebody has shares to sell from the first step on.
        setting.order(users[0]!, 'buy 30 yes at 5', { market });
        // 500 and 500 make 1000, so the two buys meet and leave 30 YES with the first user and 30
        // NO with the second.
        setting.order(users[1]!, 'buy 30 no at 5', { market });
      }
      for (const one of steps) {
        // Text rather than a reference, so that the balances from before the step can still be
        // compared after it.
        const before = JSON.stringify(users.map(({ available }) => available));
        try {
          if (one.do === 'place') {
            const account = users[one.who]!;
            const market = markets[one.where]!;
            // Finds the oldest buy on this side whatever its status, so a sell may also name a buy
            // that has no shares left.
            const buy = account.orders.find(
              (order) => order.market === market && order.intent === 'buy' && order.side === one.side,
            );
            const { legs } = one;
            // The expiry counts from the start of the run, not from the current time, so after a
            // few waits an order can arrive with its time already past.
            exchange.place({
              ...one,
              account,
              market,
              expiresAtMs: one.lasts !== null ? 1_000_000 + one.lasts * MINUTE : null,
              closeOrderId: one.closesOwnBuy && one.intent === 'sell' ? buy?.orderId : null,
              automations: legs
                ? {
                    bookProfit: { price: legs.up * 10, shares: legs.shares },
                    stopLoss: { price: legs.down * 10, shares: legs.shares },
                  }
                : undefined,
            });
          } else if (one.do === 'cancel') {
            // Finished orders are among the candidates too; cancel answers false for them and
            // changes nothing.
            const orders = users.flatMap((account) => account.orders);
            if (orders.length > 0) exchange.cancel(orders[one.which % orders.length]!);
          } else if (one.do === 'wait') {
            pass(one.minutes * MINUTE);
            // Waiting orders do not expire by the clock alone: tick or a later match has to come
            // across them.
            exchange.tick(markets);
          } else if (one.do === 'settle') exchange.settle(markets[one.where]!, one.isYes ? 'yes' : 'no');
          else if (one.do === 'void') exchange.void(markets[one.where]!, 'test', one.salesStand);
          else exchange[one.do](markets[one.where]!);
        } catch (error) {
          // A refusal is an answer; what it must not do is leave something behind.
          if (!(error instanceof Refusal)) throw error;
          expect(JSON.stringify(users.map(({ available }) => available))).toBe(before);
        }
        // Runs after refused steps as well, so a failure points to the step that caused it.
        audit(setting);
      }
      // A settlement, or a void that lets sales stand, has moved money between users, so the
      // starting balances can no longer be expected. Runs of even length end by settlement too,
      // which gives both endings their share.
      if (
        markets.some(({ status, salesStand }) => status === 'settled' || salesStand) ||
        steps.length % 2 === 0
      ) {
        for (const market of markets) exchange.settle(market, 'no');
        audit(setting);
        // With the markets finished nothing is locked, held or in a pot, so wallets and house
        // together must make up the whole amount issued.
        expect(total(users.map(({ available }) => sum(available))) + accounts.house).toBe(accounts.issued);
        return;
      }
      // Without a winner everybody has again what they came with, in both wallets.
      if (users.some(({ ledger }) => ledger.some(({ txType }) => txType === 'BONUS_EXPIRY')))
        undoneWithBonus += 1;
      for (const market of markets) exchange.void(market, 'test');
      audit(setting);
      // Compares the wallets one by one: a bonus returned as deposited money would keep the total
      // right and still be wrong.
      expect(users.map(({ available, winnings }) => ({ ...available, winnings }))).toEqual(
        paidIn.map((money) => ({ ...money, winnings: 0 })),
      );
    }),
    { numRuns: 300 },
  );
  expect(undoneWithBonus).toBeGreaterThan(20);
});

describe('matching', () => {
  test('a YES buy meets a NO buy at the price that makes ten rupees, and never pays more than it offered', () => {
    const { order, open, market } = setUp();
    const [anna, bela] = [open(100), open(100)];
    order(bela, 'buy 10 no at 4.2');
    // The NO buy at 420 stands in the book as an offer of YES at 580. The bid of 600 locks 6000,
    // pays 5800 and gets 200 back, and 5800 + 4200 fill the pot.
    const buy = order(anna, 'buy 10 yes at 6');
    expect(buy).toMatchObject({ status: 'filled', amount: 5800, returned: 200 });
    expect([rupeesOf(anna), rupeesOf(bela), market.pot]).toEqual([42, 58, 10_000]);
  });

  test('the best price comes first, then the oldest order', () => {
    const { order, open } = setUp();
    const [taker, ...makers] = [open(1000), open(100), open(100), open(100)];
    const [late, early, cheap] = [makers[0]!, makers[1]!, makers[2]!];
    const second = order(early, 'buy 5 no at 4');
    const third = order(late, 'buy 5 no at 4');
    // NO at 450 means YES at 550, so this last comer is served ahead of the two at 600, and those
    // follow in the order they were placed.
    const first = order(cheap, 'buy 5 no at 4.5');
    const buy = order(taker!, 'buy 12 yes at 6');
    expect([first, second, third].map(({ matched }) => matched)).toEqual([5, 5, 2]);
    expect(buy.fills.map(({ price, shares }) => [price, shares])).toEqual([
      [550, 5],
      [600, 5],
      [600, 2],
    ]);
  });

  test('an order does not trade with another of the same user', () => {
    const { order, open, told } = setUp();
    const [anna, bela] = [open(100), open(100)];
    order(bela, 'buy 3 no at 5');
    order(anna, 'buy 5 no at 4');
    // Locks 5600. Three shares trade at 500, which returns 600; then her own NO buy at YES 600 is
    // next, and the other five shares return 3500, together 4100.
    const buy = order(anna, 'buy 8 yes at 7');
    expect(buy).toMatchObject({
      status: 'cancelled',
      cancelReason: 'stp_cancelled',
      matched: 3,
      returned: 4100,
    });
    expect(told.slice(-2)).toEqual(['ORDER_CANCELLED', 'FUNDS_UNLOCKED']);
  });
});

describe('selling', () => {
  /** Anna holds 10 YES shares bought at 6 rupees, and Bela stands ready to buy them. */
  const holding = () => {
    const setting = setUp();
    const [anna, bela] = [setting.open(100), setting.open(1000)];
    setting.order(bela, 'buy 10 no at 4');
    // Leaves Anna with 40 rupees and 10,000 paise in the pot.
    const buy = setting.order(anna, 'buy 10 yes at 6');
    return { ...setting, anna, bela, buy };
  };

  test('what the shares had cost comes back at once, the profit after the settlement less the fee', () => {
    const { order, exchange, market, anna, bela, told } = holding();
    order(bela, 'buy 10 yes at 8');
    // The cost of 6000 brings her from 40 back to 100 rupees. The profit of 2000 less the fee of
    // 100 follows at settlement, which makes 119 although YES lost.
    const sale = order(anna, 'sell 10 yes at 8');
    expect(sale).toMatchObject({ amount: 8000, heldProfit: 2000, fee: 100 });
    expect(rupeesOf(anna)).toBe(100);
    exchange.settle(market, 'no');
    expect(rupeesOf(anna)).toBe(119);
    // One each: she has no shares left, and her balance rises all the same.
    expect(told.filter((eventType) => eventType === 'SETTLEMENT_CREDIT')).toHaveLength(2);
  });

  // Each row has the sale price, the last two ledger amounts and the rupees left from the sale.
  // The 6000 paid contain 4000 bonus: at cost 6000 return and 4000 expire, at a loss 3000 return
  // and all of it expires.
  test.each([
    ['at cost', 6, [6000, -4000], 20],
    ['at a loss', 3, [3000, -3000], 0],
    ['at a profit', 8, [6000, -4000], 20],
  ])(
    'shares bought with bonus and sold %s pay in full, then the bonus expires',
    (_case, price, lines, rest) => {
      const { order, open } = setUp();
      const [anna, bela] = [open(60, 40), open(1000)];
      order(bela, 'buy 10 no at 4');
      order(anna, 'buy 10 yes at 6');
      expect(anna.available).toEqual({ deposited: 4000, bonus: 0 });
      order(bela, `buy 10 yes at ${price}`);
      order(anna, `sell 10 yes at ${price}`);
      expect(anna.ledger.slice(-2).map(({ amount }) => amount)).toEqual(lines);
      expect(anna.available).toEqual({ deposited: 4000 + rest * 100, bonus: 0 });
    },
  );

  test('a voided market undoes profits and losses alike', () => {
    const { order, exchange, market, anna, bela, open } = holding();
    const carl = open(100);
    // Anna gains 4 * 150 = 600 on these shares and loses 6 * 400 = 2400 on the others, so the void
    // has to reverse both kinds.
    order(carl, 'buy 4 yes at 7.5');
    order(anna, 'sell 4 yes at 7.5');
    order(carl, 'buy 6 yes at 2');
    order(anna, 'sell 6 yes at 2');
    exchange.void(market, 'match_abandoned');
    expect([anna, bela, carl].map(rupeesOf)).toEqual([100, 1000, 100]);
    expect([anna.winnings, ...anna.orders.map(({ profit }) => profit)]).toEqual([0, 0, 0, 0]);
  });

  test('a share can be offered only once, and not while an automation guards it', () => {
    const { order, anna, buy } = holding();
    // Of 10 shares 5 get offered and the legs guard 4, the larger of the two and not their sum, so
    // 1 is left. The guard counts even though the buy carrying the legs is still open.
    const legs = { bookProfit: { price: 900, shares: 4 }, stopLoss: { price: 200, shares: 3 } };
    const guarded = order(anna, 'buy 1 yes at 1', { automations: legs });
    order(anna, 'sell 5 yes at 9', { closeOrderId: buy.orderId });
    expect(() => order(anna, 'sell 2 yes at 9')).toThrow('INSUFFICIENT_SHARES: you can sell 1 shares');
    expect(guarded.status).toBe('open');
  });
});

test('a stop loss sells when the price falls to it, and its twin is off', () => {
  const { order, exchange, market, open, told } = setUp();
  const [anna, bela, carl] = [open(100), open(1000), open(1000)];
  order(bela, 'buy 10 no at 4');
  const automations = { bookProfit: { price: 800, shares: 10 }, stopLoss: { price: 450, shares: 10 } };
  order(anna, 'buy 10 yes at 6', { automations });
  expect(market.automations.map(({ status }) => status)).toEqual(['armed', 'armed']);
  order(bela, 'buy 1 no at 5.6');
  // Trades at 440, below the stop of 450. That only marks the automation; its sell is placed by
  // tick, and the bid for 20 at 450 has to be waiting by then.
  order(carl, 'buy 1 yes at 4.4');
  order(carl, 'buy 20 yes at 4.5');
  exchange.tick([market]);
  expect(market.automations.map(({ status }) => status)).toEqual(['cancelled', 'triggered']);
  expect(anna.orders.at(-1)).toMatchObject<Partial<Order>>({
    intent: 'sell',
    status: 'filled',
    amount: 4500,
  });
  expect(told).toContain('AUTOMATION_TRIGGERED');
});

test('an order expires at its time, and closing a market returns what still waits', () => {
  const { order, exchange, market, open, pass } = setUp();
  const [anna, bela] = [open(100), open(100)];
  const short = order(anna, 'buy 5 yes at 3', { expiresAtMs: 1_000_000 + MINUTE });
  const long = order(anna, 'buy 5 yes at 2');
  pass(MINUTE);
  // Would meet the bid at 300, but that one is due at this very moment and is removed instead of
  // traded. The bid at 200 is too low, so the new order waits.
  order(bela, 'buy 5 no at 7');
  exchange.tick([market]);
  expect([short.status, long.status, rupeesOf(anna)]).toEqual(['expired', 'open', 90]);
  exchange.close(market);
  expect([long.cancelReason, rupeesOf(anna)]).toEqual(['market_closed', 100]);
});

// The 1001 shares cost only 10.01 rupees, so the balance covers them and the share limit alone is
// tested.
test.each([
  ['more than the balance', 'buy 100 yes at 9', 'does not cover'],
  [
    'more shares than one order may have',
    'buy 1001 yes at 0.01',
    'order of 1001 shares exceeds the per-order limit of 1000 shares',
  ],
  ['shares that are not there', 'sell 1 no at 5', 'INSUFFICIENT_SHARES'],
])('refused: %s', (_case, what, message) => {
  const setting = setUp();
  const anna = setting.open(100);
  expect(() => setting.order(anna, what)).toThrow(message);
  // The single ledger line is the deposit, so a refused order has left no trace in the history.
  expect([rupeesOf(anna), anna.orders, anna.ledger.length]).toEqual([100, [], 1]);
  audit(setting);
});
