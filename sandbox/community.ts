import type { Account } from './accounts';
import { priceOf, type Side } from './book';
import { copyLeaderOf, follow, visit } from './people';
import type { Random } from './random';
import { Refusal } from './refusal';
import { preferencesOf } from './routes/me';
import type { ListedMarket, World } from './world';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

type Details = [username: string | null, bio: string | null, skill: number, commissionBps: number | null];

/** Users who trade in public: how often they are right, and what they ask of those who copy them. */
const TRADERS: Details[] = [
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
  [null, null, 0.81, null],
  ['captain_of_the_gully_cricket_club_indore', 'Names were not always limited.', 0.83, 700],
  ['shy_sana', 'Nobody else reads this.', 0.74, 300],
  [null, 'No name, no fame.', 0.35, null],
  ['MWMW_WMWM', null, 0.76, null],
  ...'gopal tina_g bhavesh rekha_9 sam1r jignesh farah mohan_b priyanka zoya_k om_nath lata'
    .split(' ')
    .map((name, i): Details => [name, null, 0.56 - i * 0.03, null]),
  ...'yash_07 hetal nikhil_r ruksar devika balu_55 anjali iqbal_m suresh pinky'
    .split(' ')
    .map((name, i): Details => [name, 'Here for the cricket.', 0.2 + i * 0.03, null]),
  ['allin_al', 'One more, and I am even.', 0.02, null],
];
const PRIVATE = 'shy_sana';
/** Has lost more than anybody. */
const GAMBLER = 'allin_al';
const PRESETS = ['velun:preset:star', 'velun:preset:chef-2-o@yes50', 'velun:preset:none', 'velun:preset:sun'];
const FIRST = 'aarav diya ishaan kavya manav neha omkar pooja rohan sneha tara vivek'.split(' ');
const LAST = 'rao patel iyer khan das joshi gill menon bose shetty'.split(' ');
const NEXT_TRADE_MS = 40_000;

export interface Trader {
  account: Account;
  skill: number;
  /** How much more than others the trader puts into each market. */
  stake: number;
}

/** Opens the traders and everybody who follows them. The first trader is the most followed by far. */
export function openCommunity(world: World): { traders: Trader[]; fans: Account[] } {
  const random = world.random.fork('community');
  const traders = TRADERS.map(([username, bio, skill, commissionBps], i) =>
    world.during(-(40 + i * 11) * DAY_MS, () => {
      const picture = i % 3 === 2 ? PRESETS[i % PRESETS.length]! : `/pictures/face/${username}.svg`;
      const avatarUrl = username && picture;
      const account = world.openAccount({ username, bio, avatarUrl });
      const stake = username === GAMBLER ? 8 : 1;
      const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
      world.accounts.credit(account, 4_000_000 * stake, line);
      if (commissionBps !== null)
        Object.assign(copyLeaderOf(account), { optedIn: true, enabled: i !== 4, commissionBps });
      preferencesOf(account).profilePrivate = username === PRIVATE;
      return { account, skill, stake };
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
