/*
 * Runs whole worlds on a still clock and checks what must hold in them: repeatable runs, filled
 * books, right results and kept money. Each test opens its own world and moves it with advance,
 * which ticks stories, markets and crowd in small steps. As the seed is fixed, a failing run can
 * be repeated.
 */
import { sum } from './accounts';
import { moneyIn } from './audit.fixture';
import { priceOf, remaining, type Side } from './book';
import { MOST_OPEN_MARKETS, World, type ListedMarket } from './world';

const MINUTE = 60_000;
const openWorld = (seed = 1) => new World({ seed, clock: 'still' });

/**
 * Counts different prices, not orders: bids at 480, 480 and 470 are two levels. The answer is a
 * pair, bids first.
 */
const levelsOf = ({ bids, asks }: ListedMarket) =>
  [bids, asks].map((orders) => new Set(orders.map(({ yesPrice }) => yesPrice)).size);

/** What is left of a world when everything that is only internal is taken away. */
const traceOf = (world: World) =>
  [...world.markets.values()].map(({ marketNo, title, status, lastYes, tradeCount, bids, asks }) =>
    [marketNo, title, status, lastYes, tradeCount, bids.length, asks.length, bids[0]?.yesPrice].join('|'),
  );

test('the same seed and steps give the same world, another seed another one', () => {
  const [one, same, other] = [openWorld(), openWorld(), openWorld(2)];
  for (const world of [one, same, other]) world.advance(3 * MINUTE);
  expect(traceOf(same)).toEqual(traceOf(one));
  expect(traceOf(other)).not.toEqual(traceOf(one));
});

test('for forty minutes books stay filled, prices move, and markets begin, close and settle', () => {
  const world = openWorld();
  const [first] = [...world.events.values()];
  // Markets change in place, so the old price has to be kept as a number beside each one.
  const before = new Map([...world.openMarkets()].map((market) => [market, market.lastYes]));
  expect(Math.min(...[...before.keys()].map(({ tradeCount }) => tradeCount))).toBe(0);
  const seen = new Set<string>();
  let thinnest = Infinity;
  // Twenty rounds of two minutes make the forty. Books are looked at after each round, as a look
  // at the end alone would miss one that ran thin on the way.
  for (let i = 0; i < 20; i += 1) {
    world.advance(2 * MINUTE);
    const open = [...world.openMarkets()];
    expect(open.length).toBeLessThanOrEqual(MOST_OPEN_MARKETS);
    for (const market of open) thinnest = Math.min(thinnest, ...levelsOf(market));
    for (const market of world.markets.values()) seen.add(market.status);
  }
  expect(thinnest).toBeGreaterThanOrEqual(5);
  expect(first!.status).toBe('settled');
  // Other statuses, such as voided, may turn up too.
  expect([...seen].sort()).toEqual(expect.arrayContaining(['closed', 'open', 'settled']));
  const moved = [...before].filter(([market, price]) => market.lastYes !== price);
  expect(moved.length).toBeGreaterThan(before.size / 2);
  expect([...world.events.values()].filter(({ status }) => status === 'upcoming').length).toBeGreaterThan(2);
});

test.each([
  ['exactly the target', 0, 'yes'],
  ['half a dollar less', -0.5, 'no'],
] as const)('a bitcoin market settles as it reads: %s', (_case, difference, winner) => {
  const world = openWorld();
  const market = [...world.openMarkets()].find(({ event }) => event.metadata.type === '15_min')!;
  // The target comes from the title, so the result is held against what a user reads. A title in
  // other words stops the test here.
  const [, target] = /^At \d+:\d\d [ap]m, will Bitcoin be priced at (\d+) or above\?$/.exec(market.title)!;
  // This has to come before the clock moves, because the result is asked for on the way.
  world.bitcoin.hold(Number(target) + difference);
  // Ends exactly one minute after closing, the default moment for settling, which counts as
  // reached. The crowd is left out.
  world.advance(market.closesAtMs - world.now() + MINUTE, false);
  expect(market).toMatchObject({ status: 'settled', winner });
});

test('a cup has one winner', () => {
  const cup = [...openWorld().events.values()].find(({ title }) => title.startsWith('Nations Cup'))!;
  // However often it is asked for.
  const askAll = () => cup.markets.filter((market) => market.result() === 'yes').map(({ title }) => title);
  // A winner drawn anew at each call would bring several titles into the set.
  const winners = new Set(Array.from({ length: 10 }, askAll).flat());
  expect([cup.markets.length, winners.size]).toEqual([8, 1]);
});

test('money is kept while a user trades with the crowd to the end of a match', () => {
  const world = openWorld();
  const anna = world.openAccount({ phone: '+919000000001' });
  const [match] = [...world.events.values()];
  for (const [i, market] of match!.markets.slice(0, 6).entries()) {
    const side: Side = i % 2 === 0 ? 'yes' : 'no';
    // A buyer of YES meets an ask, a buyer of NO a bid for YES; priceOf turns the YES price into
    // that of the side.
    const best = side === 'yes' ? market.asks[0]! : market.bids[0]!;
    const price = priceOf(side, best.yesPrice);
    // Never more than the one order still offers, so that the buy fills at once: 4 left means 4
    // shares, 25 left means 10.
    const shares = Math.min(10, remaining(best));
    const buy = world.exchange.place({ account: anna, market, side, intent: 'buy', price, shares });
    expect(buy.status).toBe('filled');
  }
  world.advance(25 * MINUTE);
  expect(match!.status).toBe('settled');
  // Compared to the paisa, after both trading and settlement.
  expect(moneyIn(world)).toBe(world.accounts.issued);
  expect(anna.ledger.at(-1)!.balance).toBe(sum(anna.available));
});
