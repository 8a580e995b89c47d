/*
 * Plays random markets, wallets and orders through the sandbox exchange and compares the outcome
 * with the figures that the sheet would have shown. Each run builds a world, reads a desk from the
 * server-shaped answers, computes the figures and only then places the order, because placing
 * changes both book and wallet. The sandbox counts in paise and the sheet in rupees, so amounts
 * are converted before they are compared. Counters make sure that the interesting cases really
 * came up.
 */
import fc from 'fast-check';

import { coercePlaceOrderContext } from '@/api/trading';
import { mapMarketDetailPayload } from '@/market/mappers';
import type { MarketLiveSnapshot, TradeSide } from '@/market/types';
import { buildPlaceOrderBody } from '@/orders/placeOrderBody';
import { defaultBookProfitPrice, defaultStopLossPrice } from '@/orders/tradingAutomations';

import { Accounts, sum, type Account } from '../../../sandbox/accounts';
import { attachLegs } from '../../../sandbox/automations';
import { FACE, freeShares, priceOf, remaining, type Order } from '../../../sandbox/book';
import { Exchange } from '../../../sandbox/exchange';
import { Refusal } from '../../../sandbox/refusal';
import { marketSnapshot, retailBook } from '../../../sandbox/wire/books';
import { outcomeId } from '../../../sandbox/wire/markets';
import { automationRow } from '../../../sandbox/wire/orders';
import type { ListedMarket } from '../../../sandbox/world';
import { legBoundsOf } from './legBounds';
import {
  missingFor,
  type OrderDesk,
  type OrderDraft,
  orderFigures,
  outcomeIdOf,
  sentPriceOf,
  sizeMarketBuy,
  tradingBook,
} from './orderFigures';

/** What the sheet promises, held against what the exchange then does. */

const MAX_QTY = 10_000;
/**
 * Rounding matters here: 4.35 × 100 comes out just below 435 in floating point.
 */
const paise = (rupees: number) => Math.round(rupees * 100);

/**
 * A fresh exchange with a clock that stands still and listeners that do nothing. The limits lie
 * well above what the drafts ask for, so that a refusal comes down to money or shares.
 */
function openMarket() {
  const now = () => 1_000_000;
  const accounts = new Accounts(now);
  const exchange = new Exchange(accounts, now, { user: () => {}, market: () => {} });
  const market = {
    marketNo: '101',
    title: 'Market',
    status: 'open',
    limits: { orderShares: MAX_QTY, orderAmount: 1e9, positionShares: 1e6, automations: 50 },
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
  } as unknown as ListedMarket;
  // Amounts are in paise. The bonus goes to a wallet of its own, and only when there is one.
  const open = (money: number, bonus = 0, crowd = false) => {
    const account = accounts.open({ crowd });
    const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
    accounts.credit(account, money, line);
    if (bonus > 0) accounts.credit(account, bonus, line, 'bonus');
    return account;
  };
  return { exchange, market, open };
}

/** The sheet's view of the market, read from the server's own answers. */
function deskOf(market: ListedMarket, account: Account, isLive: boolean): OrderDesk {
  const lots = account.holdings.get(market.marketNo)?.lots ?? [];
  // The answer passes through the app's own reader, so that step is tested too. Shares on offer
  // are part of netShares because sellableShares takes open sales off itself; sending only the
  // free ones would deduct them twice. The outcomes are listed with "no" first, so a lookup that
  // expected "yes" there would pick the wrong id.
  const context = coercePlaceOrderContext({
    ok: true,
    data: {
      status: market.status,
      bonusAllowed: market.bonusAllowed,
      outcomes: (['no', 'yes'] as const).map((side) => ({ id: outcomeId('101', side), outcomeKey: side })),
    },
    wallets: Object.entries(account.available).map(([walletType, balanceMinor]) => ({
      walletType,
      balanceMinor,
    })),
    positions: lots.map(({ side, free, offered }) => ({
      outcomeId: outcomeId('101', side),
      netShares: String(free + offered),
    })),
    openOrders: account.orders
      .filter(({ status }) => status === 'open')
      .map((order) => ({
        orderId: order.orderId,
        outcomeId: outcomeId('101', order.side),
        tradeType: order.intent === 'buy' ? 1 : 2,
        status: order.matched > 0 ? 2 : 1,
        remainingShares: remaining(order),
      })),
    retailBook: retailBook(market),
    automations: market.automations.map((one) => automationRow(one, market.marketNo)),
  });
  const mark = (price: number) => (price / 100).toFixed(2);
  // Without the live snapshot the book rests on the context alone, as in a sheet whose channel
  // hasn't spoken yet.
  return {
    market: mapMarketDetailPayload({
      marketNo: '101',
      title: 'Market',
      status: market.status,
      yesRealtimePrice: mark(market.lastYes),
      noRealtimePrice: mark(FACE - market.lastYes),
    }),
    book: tradingBook(null, context, isLive ? (marketSnapshot(market, 1, 1) as MarketLiveSnapshot) : null),
    context,
    isMock: false,
  };
}

/** Sends an order the way the sheet does, and gives what the exchange made of it, or why it refused. */
function place(
  { exchange, market }: ReturnType<typeof openMarket>,
  account: Account,
  desk: OrderDesk,
  draft: OrderDraft,
): Order | Refusal {
  const { side, intent, qty } = draft;
  // Also a market draft goes out as a limit order; its kind shows only in the price that
  // sentPriceOf picks.
  const terms = { marketId: '101', qty, orderKind: 'limit', limitPrice: sentPriceOf(desk, draft, qty) };
  const body = buildPlaceOrderBody(
    { ...terms, tradeType: intent === 'buy' ? 1 : 2 },
    outcomeIdOf(desk, side)!,
  );
  expect(body.outcomeId).toBe(outcomeId('101', side));
  // Read back from the finished body, so that whatever its formatting does to the price counts as
  // well.
  const price = paise(Number(body.limitPrice));
  try {
    return exchange.place({ account, market, side, intent, price, shares: body.shares });
  } catch (error) {
    // A refusal is a result to compare. Anything else is a failure of the sandbox and has to break
    // the run.
    if (error instanceof Refusal) return error;
    throw error;
  }
}

const whole = (min: number, max: number) => fc.integer({ min, max });
const side = fc.constantFrom<TradeSide>('yes', 'no');

/** Others' orders around a middle, thin and deep, on both sides and by both ways. */
const others = fc.record({
  middle: whole(1, 999),
  orders: fc.array(fc.record({ side, away: whole(1, 400), shares: whole(1, 60) }), { maxLength: 30 }),
  /** Shares that others offer, and not only buys of the other side. */
  offers: fc.array(fc.record({ side, away: whole(1, 400), shares: whole(1, 40) }), { maxLength: 8 }),
});

/**
 * Small wallets are drawn as often as wide-ranging ones, so that orders the user can't pay for
 * turn up beside those that go through.
 */
const setting = fc.record({
  others,
  /** The user's own shares, and how many of them are on offer or guarded already. */
  held: fc.record({ side, shares: whole(0, 300), offered: whole(0, 30), guarded: whole(0, 30) }),
  money: fc.oneof(whole(0, 5_000), whole(0, 500_000)),
  bonus: whole(0, 5_000),
  bonusAllowed: fc.boolean(),
  /** Whether the market's live channel has spoken yet. */
  isLive: fc.boolean(),
});
type Setting = typeof setting extends fc.Arbitrary<infer Value> ? Value : never;

/**
 * The order of the steps matters: holdings are bought while the user is rich and the book holds no
 * crowd, then partly offered or guarded, and only then does the wallet get its drawn amount. The
 * crowd's orders follow, and the desk is read last, so that it sees the finished book.
 */
function arrange({ others: { middle, orders, offers }, held, money, bonus, bonusAllowed, isLive }: Setting) {
  const world = openMarket();
  const { exchange, market, open } = world;
  const [maker, seller] = [open(1e12, 0, true), open(1e12, 0, true)];
  const user = open(1e9);
  market.bonusAllowed = bonusAllowed;

  // The user and the seller have bought their shares before.
  for (const { account, of, shares } of [
    { account: user, of: held.side, shares: held.shares },
    { account: seller, of: 'yes' as const, shares: 500 },
    { account: seller, of: 'no' as const, shares: 500 },
  ]) {
    if (shares === 0) continue;
    // The maker waits with a buy of the opposite side, which gives the account's own buy below
    // something to match.
    exchange.place({
      account: maker,
      market,
      side: of === 'yes' ? 'no' : 'yes',
      intent: 'buy',
      price: 500,
      shares,
    });
    exchange.place({ account, market, side: of, intent: 'buy', price: 500, shares });
  }
  // Asked anew for each use, so the guard is capped by what is free after the offer was placed.
  const free = (wanted: number) => Math.min(wanted, freeShares(user, market, held.side));
  if (free(held.offered) > 0) {
    // The highest price that an order may have here, which leaves the offer waiting behind cheaper
    // ones.
    const offer = { side: held.side, intent: 'sell' as const, price: FACE - 1, shares: free(held.offered) };
    exchange.place({ account: user, market, ...offer });
  }
  if (free(held.guarded) > 0) {
    const legs = { stopLoss: { price: 1, shares: free(held.guarded) } };
    attachLegs(user, market, held.side, legs, free(held.guarded));
  }
  // Replaces what was left of the money that paid for the holdings.
  user.available = { deposited: money, bonus };

  // Both ends are excluded. With a middle of 100 and 400 away a buy of YES would land at -300 and
  // is skipped.
  const isLadder = (price: number) => price > 0 && price < FACE;
  for (const order of orders) {
    const price = priceOf(order.side, middle) - order.away;
    if (isLadder(price)) exchange.place({ account: maker, market, intent: 'buy', ...order, price });
  }
  // At most 8 offers of 40 shares come to 320, within the 500 that the seller holds of each side.
  for (const offer of offers) {
    const price = priceOf(offer.side, middle) + offer.away;
    if (isLadder(price)) exchange.place({ account: seller, market, intent: 'sell', ...offer, price });
  }
  return { world, user, desk: deskOf(market, user, isLive) };
}

const holds = (property: fc.IProperty<unknown>) => fc.assert(property, { numRuns: 1000 });

/**
 * Small quantities are drawn more often, as they are likelier to fit one level. The limit also
 * reaches ₹0 and ₹10, so that sentPriceOf has to bring it onto the ladder.
 */
const draftOf = fc.record({
  side,
  intent: fc.constantFrom('buy' as const, 'sell' as const),
  orderKind: fc.constantFrom('market' as const, 'limit' as const),
  qty: fc.oneof(whole(1, 20), whole(1, 300)),
  limitPrice: whole(0, 1000).map((price) => price / 100),
});

test('the exchange takes and gives what the sheet said', () => {
  // Without these counts the test could pass although its conditions were never met.
  const seen = { wholeFills: 0, sales: 0, refused: 0 };
  holds(
    fc.property(setting, draftOf, (given, draft) => {
      const { world, user, desk } = arrange(given);
      const figures = orderFigures(desk, draft, MAX_QTY);
      const price = sentPriceOf(desk, draft, draft.qty);
      const isMissing = missingFor(desk, draft, draft.qty, price) !== null;
      // Two separate calculations have to agree: enough uses the rounded total, missingFor the
      // price times the quantity. With nothing to sell both say no, as a draft has at least one
      // share.
      expect(figures.enough).toBe(!isMissing);
      const { maxAffordableQty } = figures;
      // For a buy the figure is never below 1, even when a single share is too dear, so 1 proves
      // nothing. Market orders are left out because their price can rise with the quantity, while
      // the figure is based on the best one.
      if (draft.orderKind === 'limit' && maxAffordableQty > 1) {
        expect(missingFor(desk, draft, maxAffordableQty, price)).toBeNull();
      }

      // A buy of YES and a sale of NO both take the asks; the other two take the bids. This has to
      // be read before the order changes the book.
      const waiting =
        (draft.side === 'yes') === (draft.intent === 'buy') ? world.market.asks : world.market.bids;
      const best = waiting[0];
      const depth = waiting
        .filter(({ yesPrice }) => yesPrice === best?.yesPrice)
        .reduce((all, order) => all + remaining(order), 0);
      const before = sum(user.available);
      const result = place(world, user, desk, draft);

      expect(result instanceof Refusal).toBe(isMissing);
      if (result instanceof Refusal) {
        seen.refused += 1;
        return;
      }
      const said = paise(figures.pay);
      // An exact match is promised only when the first level covers the whole quantity and its
      // first order isn't the user's own. Deeper fills may come out better than the sheet said.
      if (draft.orderKind === 'market' && depth >= draft.qty && best?.account !== user) {
        seen.wholeFills += 1;
        expect([result.status, result.amount]).toEqual(['filled', said]);
      }
      // The total was reckoned at the limit, so cheaper levels can only lower what leaves the
      // wallet.
      if (draft.intent === 'buy') expect(before - sum(user.available)).toBeLessThanOrEqual(said);
      else if (result.matched > 0) {
        seen.sales += 1;
        // Compares the price per share without dividing. If 10 shares were said to bring 4200
        // paise and 4 were sold, those must bring at least 1680.
        expect(result.amount * draft.qty).toBeGreaterThanOrEqual(said * result.matched);
      }
    }),
  );
  // Each promise was put to the test.
  for (const count of Object.values(seen)) expect(count).toBeGreaterThan(5);
});

test('what an amount buys is never refused for lack of money, and one share more would cost too much', () => {
  holds(
    fc.property(setting, side, whole(1, 3000), (given, bought, percent) => {
      const { world, user, desk } = arrange(given);
      const usable = orderFigures(
        desk,
        { side: bought, intent: 'buy', orderKind: 'market', qty: 1, limitPrice: 5 },
        MAX_QTY,
      ).balanceMinor;
      // The draw counts in thousandths: 250 of a usable 4000 paise gives ₹10. From 1000 upwards
      // the whole balance is spent, which tests the edge where one paisa decides.
      const amount = Math.floor(Math.min(usable, (usable * percent) / 1000)) / 100;
      const qty = sizeMarketBuy(desk, bought, amount, MAX_QTY);
      const draft = { side: bought, intent: 'buy', orderKind: 'market', limitPrice: 5 } as const;
      const costOf = (shares: number) => paise(orderFigures(desk, { ...draft, qty: shares }, MAX_QTY).pay);
      // When nothing can be bought, qty is null and the first share itself must be too dear. At
      // MAX_QTY the cap ends the purchase, not the money, so there is nothing to check.
      if ((qty ?? 0) < MAX_QTY) expect(costOf((qty ?? 0) + 1)).toBeGreaterThan(paise(amount));
      if (qty === null) return;

      expect(costOf(qty)).toBeLessThanOrEqual(paise(amount));
      expect(place(world, user, desk, { ...draft, qty })).not.toBeInstanceOf(Refusal);
    }),
  );
});

test('the ready-made legs of a buy go out with it and don’t sell its shares at once', () => {
  let armed = 0;
  const draft = draftOf.map((any) => ({ ...any, intent: 'buy' as const }));
  holds(
    fc.property(setting, draft, (given, buy) => {
      // Plenty of money and no shares from before, so neither a short wallet nor an earlier offer
      // or guard of the user's gets in the way.
      const { world, user, desk } = arrange({ ...given, money: 1e9, held: { ...given.held, shares: 0 } });
      const { exchange, market } = world;
      const { book_profit, stop_loss } = legBoundsOf(desk, buy);
      if (book_profit === 9.99 || stop_loss === 0.01) return; // no price is left for a leg
      const { side: bought, intent, qty: shares } = buy;
      const legs = {
        bookProfit: { price: paise(defaultBookProfitPrice(book_profit)), shares },
        stopLoss: { price: paise(defaultStopLossPrice(stop_loss)), shares },
      };
      const price = paise(sentPriceOf(desk, buy, shares));
      // Placed directly and not through place, so a refusal is thrown and fails the run.
      exchange.place({ account: user, market, side: bought, intent, price, shares, automations: legs });
      const statuses = market.automations.map(({ status }) => status);
      // A leg that is already triggering would sell the shares just bought.
      expect(statuses).not.toContain('triggering');
      if (statuses.includes('armed')) armed += 1;
    }),
  );
  // Ensures that some runs really got as far as an armed leg, since an empty list of statuses
  // passes the check above too.
  expect(armed).toBeGreaterThan(5);
});
