import type { Account } from '../accounts';
import { priceOf } from '../book';
import { GAMES } from '../casino/games';
import { House } from '../casino/house';
import { Table } from '../casino/table';
import { Switches } from '../switches';
import type { World } from '../world';

const SECOND_MS = 1000;

/** Bets on rounds of three tables, two minutes after each other. The last one ended without a result. */
export function playPastRounds(world: World, account: Account, startedMsAgo: number) {
  const house = new House(world);
  for (const [i, name] of ['coin_toss', 'roulette', 'wheel'].entries()) {
    const game = GAMES.find((one) => one.game === name)!;
    let ago = startedMsAgo - i * 120 * SECOND_MS;
    const table = world.during(-ago, () => new Table(game, world, house, new Switches()));
    while (table.markets.length === 0) world.during(-(ago -= SECOND_MS), () => table.step(world.now()));
    const markets = [...table.markets];
    const [market] = markets;
    world.during(-ago, () => {
      const price = priceOf('yes', market!.asks[0]!.yesPrice);
      world.exchange.place({ account, market: market!, side: 'yes', intent: 'buy', price, shares: 10 });
    });
    world.during(market!.settlesAtMs - world.now(), () => {
      for (const one of markets) {
        const winner = name === 'wheel' ? null : one.result();
        if (winner) world.exchange.settle(one, winner);
        else world.exchange.void(one, 'The round ended without a result');
      }
      Object.assign(market!.event, { status: 'settled', settledAtMs: world.now() });
    });
  }
}
