import type { Account } from '../accounts';
import { priceOf, type Side } from '../book';
import { GAMES } from '../casino/games';
import { House } from '../casino/house';
import { Table } from '../casino/table';
import { Switches } from '../switches';
import type { World } from '../world';

const SECOND_MS = 1000;

/** A table as it was that long ago, with a house of its own. */
function openTable(world: World, name: string, msAgo: number) {
  const game = GAMES.find((one) => one.game === name)!;
  return world.during(-msAgo, () => new Table(game, world, new House(world), new Switches()));
}

interface Bet {
  /** The place of its question. */
  question: number;
  side: Side;
  stake: number;
  /** What ends without a result, so that its bets are paid back. */
  calledOff?: 'question' | 'round' | undefined;
}

/** A bet on the first round that opens from then on. Tells when that round was over. */
function playRound(world: World, account: Account, table: Table, msAgo: number, bet: Bet): number {
  const { question, side, stake, calledOff } = bet;
  let ago = msAgo;
  while (table.markets.length === 0) world.during(-(ago -= SECOND_MS), () => table.step(world.now()));
  const markets = [...table.markets];
  const market = markets[question % markets.length]!;
  const { event, settlesAtMs } = market;
  world.during(-ago, () => {
    const [best] = side === 'yes' ? market.asks : market.bids;
    const price = priceOf(side, best!.yesPrice);
    const shares = Math.floor(stake / price);
    world.exchange.place({ account, market, side, intent: 'buy', price, shares });
  });
  world.during(settlesAtMs - world.now(), () => {
    for (const one of markets) {
      const isVoid = calledOff === 'round' || (calledOff === 'question' && one === market);
      const winner = isVoid ? null : one.result();
      if (winner) world.exchange.settle(one, winner);
      else world.exchange.void(one, 'The round ended without a result');
    }
    Object.assign(event, { status: 'settled', settledAtMs: world.now() });
    table.step(world.now());
  });
  return world.now() - settlesAtMs;
}

/** Bets on rounds of three tables, two minutes after each other. The last one ended without a result. */
export function playPastRounds(world: World, account: Account, startedMsAgo: number) {
  for (const [i, name] of ['coin_toss', 'roulette', 'wheel'].entries()) {
    const msAgo = startedMsAgo - i * 120 * SECOND_MS;
    const calledOff = name === 'wheel' ? 'round' : undefined;
    const bet = { question: 0, side: 'yes', stake: 5000, calledOff } as const;
    playRound(world, account, openTable(world, name, msAgo), msAgo, bet);
  }
}

/** A long evening at one table, round after round. One question was called off, and its bet paid back. */
export function playManyRounds(
  world: World,
  account: Account,
  name: string,
  startedMsAgo: number,
  count: number,
) {
  const table = openTable(world, name, startedMsAgo);
  let msAgo = startedMsAgo;
  for (let i = 0; i < count; i += 1) {
    const calledOff = i === count - 3 ? 'question' : undefined;
    const side = i % 3 === 0 ? 'no' : 'yes';
    msAgo = playRound(world, account, table, msAgo, { question: i, side, stake: 1000, calledOff });
  }
}
