import type { Account } from '../accounts';
import { FACE, priceOf, type Intent, type Order, type Side } from '../book';
import type { PlaceRequest } from '../checks';
import { Refusal } from '../refusal';
import type { ListedMarket, World } from '../world';

/** How far people change their minds meanwhile. */
const SWING = 0.12;
const MINUTE_MS = 60_000;

/**
 * Gives a user an order of every kind on one market, as a long evening would leave them: the first `minutesAgo`, the
 * others a minute after each other.
 */
export function placeManyOrders(world: World, account: Account, market: ListedMarket, minutesAgo = 0) {
  const { exchange, crowd } = world;
  if (market.status !== 'open' || market.chance < 0.25 || market.chance > 0.6)
    throw new Refusal(409, 'Take an open market whose YES costs between 2.50 and 6 rupees.');

  let passed = 0;
  /** A minute later, as long as that is not yet to come. */
  const then = <T>(happen: () => T): T => {
    passed += minutesAgo > 0 ? 1 : 0;
    return world.during(Math.min(0, passed - minutesAgo) * MINUTE_MS, happen);
  };
  const place = (intent: Intent, side: Side, shares: number, price: number, more?: Partial<PlaceRequest>) =>
    then(() => exchange.place({ account, market, intent, side, shares, price, ...more }));
  const bid = () => market.bids[0]!.yesPrice;
  const ask = () => market.asks[0]!.yesPrice;
  const buy = (shares: number, more?: Partial<PlaceRequest>) => place('buy', 'yes', shares, ask() + 2, more);
  const sell = ({ orderId }: Order, shares: number) =>
    place('sell', 'yes', shares, bid(), { closeOrderId: orderId });
  const think = (chance: number) => {
    market.chance = chance;
    then(() => crowd.step(0));
  };
  const { chance } = market;
  const legs = (up: number, shares: number) => ({
    bookProfit: { price: ask() + up, shares },
    stopLoss: { price: bid() - 150, shares },
  });

  // The price rises: one buy is sold by its book profit, another in part by hand. Then it falls, for a sale at a loss.
  buy(10, { automations: legs(60, 6) });
  const early = buy(8);
  think(chance + SWING);
  const dear = buy(4);
  then(() => exchange.tick([market]));
  sell(early, 5);
  think(chance);
  sell(dear, 2);

  buy(5, { automations: legs(200, 5) });
  place('buy', 'no', 6, priceOf('no', bid()) + 2);

  /** Stands before all others, so that the crowd takes from it. */
  const waiting = (shares: number, taken: number) => {
    const order = place('buy', 'yes', shares, bid() + 1);
    then(() => crowd.take(order, taken));
    return order;
  };
  const cancel = (order: Order, reason?: string) => then(() => exchange.cancel(order, reason));
  cancel(waiting(7, 3));
  cancel(place('buy', 'yes', 5, bid() - 40));
  cancel(place('buy', 'yes', 5, bid() - 50), 'risk_rejected');
  const soon = world.now() - Math.max(0, minutesAgo - passed - 2) * MINUTE_MS;
  place('buy', 'yes', 5, bid() - 60, { expiresAtMs: soon });
  then(() => exchange.tick([]));
  place('buy', 'no', 5, FACE - ask() - 70, {
    automations: { bookProfit: { price: FACE - bid() + 150, shares: 5 } },
  });
  place('sell', 'yes', 2, ask() + 90);
  const offer = place('sell', 'yes', 3, ask() - 1);
  then(() => crowd.take(offer, 1));
  // Meets the user's own offer.
  place('buy', 'yes', 2, offer.price);
  waiting(9, 4);
}
