import type { Account } from './accounts';
import { priceOf, type Side } from './book';
import { copyLeaderOf, follow, visit } from './people';
import type { Random } from './random';
import { Refusal } from './refusal';
import type { ListedMarket, World } from './world';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** Users who trade in public: how often they are right, and what they ask of those who copy them. */
const TRADERS: [username: string, bio: string, skill: number, commissionBps: number | null][] = [
  ['nisha_reads_pitches', 'Cricket only. I wait for the tenth over.', 0.86, 1000],
  ['arjun_k', 'Bitcoin by day, football by night.', 0.79, 500],
  ['monsoon_meera', 'Weather markets. Chennai is my home ground.', 0.77, 800],
  ['kabir_shah', 'Small stakes, every day.', 0.72, null],
  ['the_third_umpire', 'Out is out.', 0.7, 1500],
  ['dev_from_surat', 'Diamonds and derbies.', 0.66, null],
  ['ritu_longshots', 'Nothing above ₹2.', 0.62, 200],
  ['professor_odds', 'Teaches statistics, trades it too.', 0.6, null],
  ['sunny_side_up', 'New here, be kind.', 0.55, null],
  ['ananya.b', 'Politics and parliament.', 0.52, null],
  ['quick_single', 'In and out within an over.', 0.48, null],
  ['lucky_harish', 'My wife says stop.', 0.42, null],
];
const FIRST = 'aarav diya ishaan kavya manav neha omkar pooja rohan sneha tara vivek'.split(' ');
const LAST = 'rao patel iyer khan das joshi gill menon bose shetty'.split(' ');
const NEXT_TRADE_MS = 40_000;

export interface Trader {
  account: Account;
  skill: number;
}

/** Opens the traders and everybody who follows them. The first trader is the most followed by far. */
export function openCommunity(world: World): { traders: Trader[]; fans: Account[] } {
  const random = world.random.fork('community');
  const traders = TRADERS.map(([username, bio, skill, commissionBps], i) =>
    world.during(-(40 + i * 11) * DAY_MS, () => {
      const avatarUrl = i % 3 === 2 ? 'velun:preset:star' : `/pictures/face/${username}.svg`;
      const account = world.openAccount({ username, bio, avatarUrl });
      const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
      world.accounts.credit(account, 4_000_000, line);
      if (commissionBps !== null)
        Object.assign(copyLeaderOf(account), { optedIn: true, enabled: i !== 4, commissionBps });
      return { account, skill };
    }),
  );
  const fans = FIRST.flatMap((first) => LAST.map((last) => `${first}_${last}`)).map((username, i) =>
    world.during(-(2 + (i % 90)) * DAY_MS, () => world.accounts.open({ username })),
  );
  for (const { account } of traders) {
    const isFirst = account === traders[0]!.account;
    for (const fan of fans) if (isFirst || random.next() < 0.15) follow(fan, account);
    for (const { account: other } of traders)
      if (other !== account && random.next() < 0.5) follow(account, other);
    for (const fan of fans.slice(0, 30)) visit(fan, account);
  }
  world.during(-3 * HOUR_MS, () => {
    for (const { account } of traders) for (let i = 0; i < 6; i += 1) tradeSomewhere(world, account, random);
  });
  keepTrading(world, traders, random);
  return { traders, fans };
}

/** Buys at what is asked, and at a little more where that is all gone; nobody minds when it cannot be. */
export function buy(world: World, account: Account, market: ListedMarket, side: Side, shares: number) {
  const best = side === 'yes' ? market.asks[0] : market.bids[0];
  if (!best) return;
  try {
    const price = Math.min(990, priceOf(side, best.yesPrice) + 30);
    world.exchange.place({ account, market, side, intent: 'buy', price, shares });
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
  }
}

/** Where it will take a while to come out: the markets of a user's orders are never forgotten. */
function tradeSomewhere(world: World, account: Account, random: Random) {
  const isLong = ({ closesAtMs }: ListedMarket) => closesAtMs > world.now() + 6 * HOUR_MS;
  const markets = [...world.openMarkets()].filter(isLong);
  if (markets.length === 0) return;
  buy(world, account, random.pick(markets), random.pick(['yes', 'no']), random.whole(5, 60));
}

/** One of them buys something now and then, so that there is always news to copy. */
function keepTrading(world: World, traders: Trader[], random: Random) {
  let nextAtMs = world.now() + NEXT_TRADE_MS;
  world.tell({
    step(now) {
      if (now < nextAtMs) return;
      nextAtMs = now + NEXT_TRADE_MS;
      tradeSomewhere(world, random.pick(traders).account, random);
    },
  });
}
