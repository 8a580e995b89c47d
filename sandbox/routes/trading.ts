/*
 * Serves the trading routes: it places, lists and cancels orders, shows their fills, and manages
 * the automations that sell a holding at set prices. Rupee prices arrive as strings, pass a schema
 * and become whole paise before they reach the exchange. Handlers find the account through its
 * session, then look up orders or automations by owner, so an id of someone else reads as not
 * found. Placing goes through a store of earlier answers first, then the checks of market side,
 * risk and stake, and then the exchange.
 */
import { cut, pageOf, type Area } from '../area';
import { attachLegs, cancelAutomation, changeAutomation, type Legs } from '../automations';
import { freeShares, type Order } from '../book';
import { LEAST_STAKE_INR, MOST_STAKE_INR } from '../casino/house';
import { notFound, Refusal } from '../refusal';
import type { Account } from '../accounts';
import { retailBook } from '../wire/books';
import { outcomeId, sideOfOutcome } from '../wire/markets';
import { automationRow, fillRows, lotRows, openPositions, orderRow, sellProfit } from '../wire/orders';
import type { ListedMarket } from '../world';

/** From 0.01 to 9.99. */
const price = { type: 'string', pattern: '^(?!0(\\.0{1,2})?$)\\d(\\.\\d{1,2})?$' };
const shares = { type: 'integer', minimum: 1, maximum: 1_000_000 };
const text = { type: 'string', minLength: 1, maxLength: 100 };
const leg = { type: 'object', required: ['price', 'shares'], properties: { price, shares } };
/**
 * Neither leg is required, so an empty object passes and readLegs gives two undefined legs. A leg
 * that is sent needs both price and shares.
 */
const legs = { type: 'object', properties: { bookProfit: leg, stopLoss: leg } };
const body = (required: string[], properties: Record<string, object>) => ({
  schema: { body: { type: 'object', required, properties } },
});

interface LegBody {
  price: string;
  shares: number;
}
interface LegsBody {
  bookProfit?: LegBody;
  stopLoss?: LegBody;
}
/**
 * tradeType 1 buys and 2 sells. limitPrice is in rupees as text, and expiresAt is read only when
 * expiryType is 'datetime'.
 */
interface PlaceBody {
  marketNo: string;
  outcomeId: string;
  tradeType: 1 | 2;
  orderType: 'limit';
  limitPrice: string;
  shares: number;
  expiryType?: 'gtc' | 'datetime' | 'market_close';
  expiresAt?: string | null;
  automations?: LegsBody;
  closeOrderId?: string;
}

/**
 * Rounding matters because the product of a decimal can fall just short: 4.35 * 100 gives
 * 434.99999999999994, which becomes 435 paise.
 */
const paise = (rupees: string) => Math.round(Number(rupees) * 100);
const readLeg = (sent: LegBody | undefined) => sent && { price: paise(sent.price), shares: sent.shares };
const readLegs = ({ bookProfit, stopLoss }: LegsBody): Legs => ({
  bookProfit: readLeg(bookProfit),
  stopLoss: readLeg(stopLoss),
});

/** Refusals of the desk that watches limits and risk come as an answer, all others as an error. */
const DESK = /^(ORDER_SIZE_LIMIT|ORDER_NOTIONAL_LIMIT|POSITION_LIMIT|RISK_ORDER_REJECTED)/;

/** Placing, listing and cancelling orders, their trades, and automations. */
export const area: Area = (app, { world, sessions, switches }) => {
  const { exchange } = world;
  // An unknown id and an order of another account end in the same 404, so the answer doesn't tell
  // that the order exists.
  const ownOrder = (account: Account, orderId: string): Order => {
    const order = exchange.orders.get(orderId);
    if (order?.account !== account) throw notFound('Order');
    return order;
  };
  const rowsOf = (orders: Order[]) => orders.map((order) => orderRow(order, world.bookedUntil()));
  // Copied before reversing, since reverse works in place and would turn round the account's own
  // list.
  const newest = (account: Account) => [...account.orders].reverse();

  // Gathers in one answer what an order form for this market needs. An account without a holding
  // here gets an empty list of positions.
  app.get<{ Params: { marketNo: string } }>('/v1/trading/place-order-context/:marketNo', (request) => {
    const account = sessions.require(request);
    const market = world.market(request.params.marketNo);
    const holding = account.holdings.get(market.marketNo);
    const automations = market.automations
      .filter((one) => one.account === account)
      .map((one) => automationRow(one, market.marketNo));
    // These ids are made from the market number and the side; sideOfOutcome turns them back into a
    // side when an order or automation is sent.
    const outcomes = (['yes', 'no'] as const).map((side) => ({
      id: outcomeId(market.marketNo, side),
      outcomeKey: side,
      outcomeLabel: market.labels[side],
    }));
    const { status, bonusAllowed, automationsEnabled } = market;
    return {
      ok: true,
      data: { status, outcomes, bonusAllowed, automationsEnabled, automations },
      wallets: (['deposited', 'bonus'] as const).map((walletType) => ({
        walletType,
        balanceMinor: account.available[walletType],
      })),
      positions: holding ? openPositions(holding) : [],
      lots: lotRows(account, market),
      openOrders: rowsOf(newest(account).filter((order) => order.market === market)),
      retailBook: retailBook(market),
      automations,
      automationsEnabled,
    };
  });

  // A repeated request must not buy twice: its first answer is given again.
  const answers = new Map<string, object | Refusal>();
  app.post<{ Body: PlaceBody }>(
    '/v1/trading/orders',
    body(['marketNo', 'outcomeId', 'tradeType', 'orderType', 'limitPrice', 'shares'], {
      marketNo: text,
      outcomeId: text,
      tradeType: { enum: [1, 2] },
      orderType: { const: 'limit' },
      limitPrice: price,
      shares,
      expiryType: { enum: ['gtc', 'datetime', 'market_close'] },
      expiresAt: { type: ['string', 'null'] },
      automations: legs,
      closeOrderId: text,
    }),
    (request) => {
      const account = sessions.require(request);
      const sentKey = request.headers['idempotency-key'];
      // The account id is part of the key, so two accounts that send the same header never get
      // each other's answers. A request without the header is neither looked up with success nor
      // stored.
      const key = typeof sentKey === 'string' ? `${account.id} ${sentKey}` : '';
      try {
        const earlier = answers.get(key);
        // A kept refusal is thrown inside the try on purpose: the catch below then gives it the
        // same form as the first time, an answer for the desk's refusals and an error for others.
        if (earlier instanceof Refusal) throw earlier;
        if (earlier) return earlier;
        // Nothing is awaited between the lookup and the store, so a second request with the same
        // key can't slip in between and place another order.
        const answer = place(account, request.body);
        if (key) answers.set(key, answer);
        return answer;
      } catch (error) {
        // Refusals are kept only while this switch is on. Otherwise the same key may try again,
        // for instance after the wallet or a limit has changed.
        if (error instanceof Refusal && key && switches.flags.get('keptRefusals') === true)
          answers.set(key, error);
        if (error instanceof Refusal && DESK.test(error.message))
          return { ok: false, message: error.message };
        throw error;
      }
    },
  );

  // Turns the checked body into an order at the exchange and sums up what was filled at once.
  // Refusals are thrown, and the calling handler decides whether they are kept and in which form
  // they go out.
  const place = (account: Account, sent: PlaceBody) => {
    const market = world.market(sent.marketNo);
    const side = sideOfOutcome(sent.marketNo, sent.outcomeId);
    if (!side)
      throw new Refusal(400, 'outcomeId does not belong to this market', { code: 'invalid_request' });
    // The message has to begin with the code, as DESK tests the start of it. That makes the client
    // see ok: false here instead of a 403.
    if (switches.flags.get(`risk:${account.id}`) === 'hard_block') {
      throw new Refusal(403, 'RISK_ORDER_REJECTED: the account is under review', {
        code: 'RISK_ORDER_REJECTED',
      });
    }
    const price = paise(sent.limitPrice);
    // The bounds hold for buys in markets whose event is not listed. Sells skip them, so a small
    // holding can still be sold.
    if (!market.event.isListed && sent.tradeType === 1) checkStake(price, sent.shares);
    const order = exchange.place({
      account,
      market,
      side,
      intent: sent.tradeType === 1 ? 'buy' : 'sell',
      price,
      shares: sent.shares,
      expiresAtMs: expiryOf(sent, market, world.now()),
      closeOrderId: sent.closeOrderId,
      automations: sent.automations && readLegs(sent.automations),
    });
    const { matched, amount, cancelReason } = order;
    // The amount is in paise over all filled shares, so fillPrice is an average: 24800 for 40
    // shares gives 24800 / 40 / 100 = 6.20. Without a fill both fields are null, which also avoids
    // dividing by zero.
    return {
      ok: true,
      orderId: order.orderId,
      matchedShares: matched,
      fillPrice: matched > 0 ? (amount / matched / 100).toFixed(2) : null,
      cost: matched > 0 ? (amount / 100).toFixed(2) : null,
      // With a fill before it the order did succeed in part; its cancellation is told on the user channel.
      stpCancelled: cancelReason === 'stp_cancelled' && matched === 0,
    };
  };

  app.get<{ Querystring: { marketNo?: string; matchStatus?: string } }>('/v1/trading/orders', (request) => {
    const { marketNo, matchStatus } = request.query;
    const rows = newest(sessions.require(request)).filter((order) => {
      if (marketNo && order.market.marketNo !== marketNo) return false;
      // An order that is partly filled and still open appears under 'matched' and under
      // 'unmatched'. With another value or none, the status filters nothing out.
      if (matchStatus === 'matched') return order.matched > 0;
      return matchStatus !== 'unmatched' || order.status === 'open';
    });
    // The total counts the filtered orders before the page is cut, so a client can tell how many
    // pages there are.
    return { data: rowsOf(cut(rows, pageOf(request.query))), total: rows.length };
  });

  app.get<{ Querystring: { orderId?: string; orderIds?: string; marketNo?: string } }>(
    '/v1/trading/trades',
    (request) => {
      const account = sessions.require(request);
      const { orderId, orderIds, marketNo } = request.query;
      // orderIds wins over orderId, and either wins over marketNo: with orderIds 'a,b' and a
      // marketNo, the market is ignored. With none of them the trades of all the account's orders
      // are listed.
      const wanted = orderIds?.split(',') ?? (orderId ? [orderId] : null);
      const orders = newest(account).filter((order) =>
        wanted ? wanted.includes(order.orderId) : !marketNo || order.market.marketNo === marketNo,
      );
      const rows = orders.flatMap(fillRows);
      // Worked out over all the chosen orders, not just the page that is sent. A query by a single
      // orderId leaves the field out.
      const profit = orderIds || marketNo ? sellProfit(orders) : null;
      return {
        data: cut(rows, pageOf(request.query)),
        total: rows.length,
        ...(profit && { sellProfit: profit }),
      };
    },
  );

  app.post<{ Params: { orderId: string } }>('/v1/trading/orders/:orderId/cancel', (request) => {
    const order = ownOrder(sessions.require(request), request.params.orderId);
    if (!exchange.cancel(order))
      throw new Refusal(409, 'This order is no longer open.', { code: 'ORDER_NOT_OPEN' });
    return { ok: true, orderId: order.orderId };
  });
  app.post<{ Body: { orderIds: string[] } }>(
    '/v1/trading/orders/batch-cancel',
    body(['orderIds'], { orderIds: { type: 'array', items: text, maxItems: 500 } }),
    (request) => {
      const account = sessions.require(request);
      // Ownership of the whole list is checked before the first cancel, so one foreign or unknown
      // id refuses the request with nothing cancelled. Orders that can't be cancelled any more are
      // just not counted.
      const orders = request.body.orderIds.map((orderId) => ownOrder(account, orderId));
      return { ok: true, cancelled: orders.filter((order) => exchange.cancel(order)).length };
    },
  );

  // Walks the markets in the account's holdings and returns the market too, because a change needs
  // it to work out the free shares.
  const ownAutomation = (account: Account, automationNo: string) => {
    for (const { market } of account.holdings.values()) {
      const automation = market.automations.find(
        (one) => one.automationNo === automationNo && one.account === account,
      );
      if (automation) return { automation, market };
    }
    throw notFound('Automation');
  };
  app.get('/v1/trading/automations', (request) => {
    const account = sessions.require(request);
    const rows = [...account.holdings.values()].flatMap(({ market }) =>
      market.automations
        .filter((one) => one.account === account)
        .map((one) => automationRow(one, market.marketNo)),
    );
    return { data: rows };
  });
  // The legs stand at the top level of this body, not under automations as in an order, which is
  // why readLegs can take the body itself.
  app.post<{ Body: LegsBody & { marketNo: string; outcomeId: string } }>(
    '/v1/trading/automations',
    body(['marketNo', 'outcomeId'], { marketNo: text, outcomeId: text, ...legs.properties }),
    (request) => {
      const account = sessions.require(request);
      const market = world.market(request.body.marketNo);
      const side = sideOfOutcome(market.marketNo, request.body.outcomeId);
      if (!side)
        throw new Refusal(400, 'outcomeId does not belong to this market', { code: 'invalid_request' });
      attachLegs(account, market, side, readLegs(request.body), freeShares(account, market, side));
      return { ok: true };
    },
  );
  app.patch<{ Params: { automationNo: string }; Body: LegBody }>(
    '/v1/trading/automations/:automationNo',
    body(['price', 'shares'], { price, shares }),
    (request) => {
      const account = sessions.require(request);
      const { automation, market } = ownAutomation(account, request.params.automationNo);
      // readLeg gives undefined only when no leg was sent. The schema demands price and shares
      // here, so the assertion holds.
      changeAutomation(
        automation,
        market,
        readLeg(request.body)!,
        freeShares(account, market, automation.side),
      );
      return { ok: true };
    },
  );
  app.post<{ Params: { automationNo: string } }>(
    '/v1/trading/automations/:automationNo/cancel',
    (request) => {
      cancelAutomation(ownAutomation(sessions.require(request), request.params.automationNo).automation);
      return { ok: true };
    },
  );
};

/** A stake buys whole shares, so it may be a little more than they cost. */
function checkStake(price: number, shares: number) {
  // A stake buys as many whole shares as fit, so it was less than the price of one share more. If
  // the least stake were 50 rupees, at 620 paise 8 shares pass, as 9 * 620 = 5580 is above 5000,
  // but 7 don't, as 8 * 620 = 4960.
  const isTooLow = price * (shares + 1) <= LEAST_STAKE_INR * 100;
  if (!isTooLow && price * shares <= MOST_STAKE_INR * 100) return;
  const bounds = { minStake: LEAST_STAKE_INR, maxStake: MOST_STAKE_INR };
  const message = `The trade amount must be between ₹${LEAST_STAKE_INR} and ₹${MOST_STAKE_INR}.`;
  throw new Refusal(400, message, { code: 'CASINO_STAKE_BOUNDS', ...bounds });
}

/**
 * Gives the expiry in milliseconds, or null for an order that has no end of its own, which covers
 * 'gtc' and a missing expiryType.
 */
function expiryOf({ expiryType, expiresAt }: PlaceBody, market: ListedMarket, now: number): number | null {
  if (expiryType === 'market_close') return market.closesAtMs;
  if (expiryType !== 'datetime') return null;
  const atMs = Date.parse(expiresAt ?? '');
  // A missing or unreadable date parses to NaN, which is not greater than anything, so it is
  // refused along with times that have passed.
  if (atMs > now) return atMs;
  throw new Refusal(400, 'expiresAt must be a time to come', { code: 'invalid_request' });
}
