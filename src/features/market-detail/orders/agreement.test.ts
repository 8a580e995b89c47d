/*
 * Trades at random on the sandbox exchange and, after each step that goes through, compares what
 * the app works out from the server's answer with the exchange's own books. `happen` makes one
 * move, `readScreens` fetches the context and runs it through the app's functions, and `holdings`
 * boils the result down to figures that can be compared. The servers are shared by all seeds, but
 * each run opens its own market and two accounts, so no run sees another's orders. At the end the
 * market is settled and the cost of all buys has to add up once more.
 */
import { coercePlaceOrderContext } from '@/api/trading';
import { sellableOf } from '@/features/trade/orderFigures';
import { rupeesToMinor } from '@/market/money';
import { readPlaceOrderContextLots, summarizeRemainingAcquisitionLots } from '@/orders/acquisitionLots';
import { computeOrderStatusNumbers, soldFromBuy } from '@/orders/orderStatusNumbers';

import type { Account } from '../../../../sandbox/accounts';
import { lotShares, priceOf, remaining } from '../../../../sandbox/book';
import { createRandom, type Random } from '../../../../sandbox/random';
import { Refusal } from '../../../../sandbox/refusal';
import { type Servers, startServers } from '../../../../sandbox/servers';
import type { ListedMarket } from '../../../../sandbox/world';
import { describeOrder, listYourOrders } from './yourOrders';

/** The list of orders, the order's own screen and the trade sheet, held against the books of the exchange. */

let servers: Servers;
beforeAll(async () => {
  // Port 0 lets the system pick a free one, so test files can run side by side.
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(() => servers.stop());

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
const SIDES = ['yes', 'no'] as const;

function openMarket() {
  const { world } = servers;
  const [event] = world.events.values();
  const title = 'Will it rain?';
  // Closes 1e7 ms ahead, nearly three hours, so the market stays open until the test settles it.
  const details = { title, description: '', closesAtMs: world.now() + 1e7, chance: 0.5, result: () => null };
  return world.addMarket(event!, details)!;
}

function openAccount(phone: string) {
  const { account, tokens } = servers.signIn(phone);
  // In paise, so a million rupees: far more than 100 orders of at most 60 shares can cost, so no
  // order fails for want of money.
  account.available.deposited = 1e8;
  return { account, token: tokens.accessToken };
}

/** Buys, sells, with or without a word of which buy, or cancels; or somebody else does who trades against that. */
function happen(random: Random, market: ListedMarket, user: Account, other: Account) {
  const { exchange } = servers.world;
  const own = user.orders.filter((order) => order.market === market);
  const open = own.filter(({ status }) => status === 'open');
  const buys = own.filter(({ intent }) => intent === 'buy');
  // About one move in eight is a cancel, provided something is open.
  if (open.length > 0 && random.next() < 0.12) return exchange.cancel(random.pick(open));

  const side = random.pick(SIDES);
  // Prices stay within a few steps of 7 around 500, close enough that some orders match at once
  // while others are left waiting.
  const price = priceOf(side, 500 + random.whole(-4, 4) * 7);
  const order = { market, side, price, shares: random.whole(1, 60) };
  // Half of the remaining moves are buys of the other account, which give the user someone to
  // trade against.
  if (random.next() < 0.5) return exchange.place({ ...order, account: other, intent: 'buy' });
  if (buys.length === 0 || random.next() < 0.5)
    return exchange.place({ ...order, account: user, intent: 'buy' });

  // Six sales in ten name the buy they sell from, the others leave that to the exchange. A named
  // buy also sets the side, since its shares are of that side.
  const closed = random.next() < 0.6 ? random.pick(buys) : null;
  // The later fields override those spread from `order`. The number of shares is drawn without a
  // look at what is held, so the exchange may refuse the sale; the caller expects that.
  return exchange.place({
    ...order,
    account: user,
    intent: 'sell',
    side: closed?.side ?? side,
    shares: random.whole(1, 25),
    closeOrderId: closed?.orderId,
  });
}

async function readScreens(market: ListedMarket, token: string) {
  // Goes over HTTP, so the server's answer and the app's reading of it are tested along with the
  // sums.
  const address = `${servers.url}/v1/trading/place-order-context/${market.marketNo}`;
  const response = await fetch(address, { headers: { authorization: `Bearer ${token}` } });
  const context = coercePlaceOrderContext(await response.json());
  const lots = readPlaceOrderContextLots(context);
  const orders = context.openOrders ?? [];
  const names = { outcomes: context.data?.outcomes, yesLabel: 'Yes', noLabel: 'No' };
  const setting = { ...names, lots, isSettled: market.status === 'settled' };
  const { rows, maps } = listYourOrders(orders, setting);
  const lines = rows.map((row) => describeOrder(row, maps, setting));
  return { context, lots, orders, lines };
}
type Screens = Awaited<ReturnType<typeof readScreens>>;

/** Money in paise. */
function holdings({ context, lots, lines }: Screens) {
  // Each figure is a pair: first what the lots or the trade sheet say, then what the lines of the
  // list add up to. Sales are left out of the second, as only buys hold shares.
  const { remainingShares, invested } = summarizeRemainingAcquisitionLots(lots, () => 0);
  const buys = lines.filter(({ isSale }) => !isSale);
  return {
    shares: [remainingShares, sum(buys.map(({ filled }) => filled))],
    cost: [rupeesToMinor(invested), rupeesToMinor(sum(buys.map((line) => line.invested ?? 0)))],
    toSell: SIDES.map((side) => [
      sellableOf({ context, isMock: false }, side),
      sum(buys.filter((line) => line.side === side).map(({ sellable }) => sellable)),
    ]),
  };
}

test.each([2, 3, 4, 7])(
  'screens, trade sheet and exchange tell one story, whatever was traded: %i',
  async (seed) => {
    // The same seed gives the same moves, so a failure can be repeated. The seed is also the last
    // digit of the phone numbers, which keeps the accounts of the runs apart.
    const random = createRandom(seed);
    const market = openMarket();
    const { account: user, token } = openAccount(`+91900009000${seed}`);
    const { account: other } = openAccount(`+91900009100${seed}`);
    const seen = { restingInPart: 0, soldInPart: 0, listed: 0 };

    for (let step = 0; step < 100; step += 1) {
      try {
        happen(random, market, user, other);
      } catch (error) {
        // A refused move is part of the game and the step is skipped; any other error fails the
        // test.
        if (!(error instanceof Refusal)) throw error;
        continue;
      }
      const screens = await readScreens(market, token);
      const lots = user.holdings.get(market.marketNo)?.lots ?? [];
      // Both halves of a pair must equal the one figure from the books.
      const twice = (figure: number) => [figure, figure];
      const freeOf = (side: string) => sum(lots.filter((lot) => lot.side === side).map(({ free }) => free));
      expect(holdings(screens)).toEqual({
        shares: twice(sum(lots.map(lotShares))),
        cost: twice(sum(lots.map(({ cost }) => cost))),
        toSell: SIDES.map((side) => twice(freeOf(side))),
      });

      for (const order of user.orders.filter((one) => one.market === market)) {
        const { orderId, amount, matched, locked, status } = order;
        // Every order of the user has to be in the answer, also a cancelled or finished one; a
        // missing row fails here.
        const row = screens.orders.find((one) => one.orderId === orderId)!;
        // Taken out because it is a quotient: it is compared below to within rounding, while the
        // other numbers must be exact.
        const { matchedPrice, ...numbers } = computeOrderStatusNumbers(row);
        expect(numbers).toEqual({
          invested: amount / 100,
          onHold: (locked.deposited + locked.bonus) / 100,
          matched,
          unmatched: status === 'open' ? remaining(order) : 0,
          orderPrice: order.price / 100,
          refund: order.returned / 100,
        });
        if (matched > 0) expect(matchedPrice).toBeCloseTo(amount / matched / 100, 5);
        if (status === 'open' && matched > 0) seen.restingInPart += 1;

        const line = screens.lines.find((one) => one.row.orderId === orderId);
        const lot = lots.find(({ buy }) => buy === order);
        // Sales have no lot, nor has a buy of which nothing matched. Past this point the order is
        // a buy with a lot.
        if (!lot) continue;
        const left = lotShares(lot);
        const sold = soldFromBuy(row, screens.orders, screens.lots)?.soldShares ?? 0;
        // What is left is reached in two ways, by the line and by matched less sold. For 10
        // bought, 4 sold and 3 listed, all of this reads 6, 3 and 6.
        expect([line?.filled, line?.sellable, matched - sold]).toEqual([left, lot.free, left]);
        expect([rupeesToMinor(line?.invested ?? 0), line?.price]).toEqual([lot.cost, matchedPrice]);
        if (sold > 0) seen.soldInPart += 1;
        if (lot.offered > 0) seen.listed += 1;
      }
    }
    // Each of them was put to the test.
    expect(Math.min(...Object.values(seen))).toBeGreaterThan(5);

    servers.world.exchange.settle(market, 'yes');
    const { lines } = await readScreens(market, token);
    const bought = user.orders.filter((order) => order.market === market && order.intent === 'buy');
    // After settling, sales and buys share the cost between them without overlap: a buy of 62.00
    // might be told as 24.80 on its sale and 37.20 on the rest. The sum must be what all buys
    // cost, to the paisa.
    const told = rupeesToMinor(sum(lines.map(({ invested }) => invested ?? 0)));
    expect(told).toBe(sum(bought.map(({ amount }) => amount)));
  },
);
