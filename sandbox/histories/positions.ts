import type { Account } from '../accounts';
import { priceOf, type Side } from '../book';
import { buy } from '../community';
import { deposit } from '../payments';
import { Refusal } from '../refusal';
import { CRICKET_TEAMS } from '../stories/cricket/squads';
import { pairUp } from '../stories/fixtures';
import { sides, type Team } from '../stories/teams';
import type { ListedMarket, World } from '../world';

const HOUR_MS = 3_600_000;
const MATCH_MS = 4 * HOUR_MS;
const MATCH_EVERY_MS = 6 * HOUR_MS;
/** How many markets a match has at the most. */
const MOST = 25;
/** By how much YES rises until the middle of the match. */
const RISE = 0.2;

interface Fate {
  bought: Side[];
  /** The part of the YES shares that is sold when they have risen. */
  sold: number;
  /** "undone" takes the sales back as well; "called off" lets them stand and keeps their profits. */
  end: Side | 'undone' | 'called off';
}

/** Whatever can become of a position. */
const FATES: Fate[] = [
  { bought: ['yes'], sold: 0, end: 'yes' },
  { bought: ['yes'], sold: 0, end: 'no' },
  { bought: ['yes'], sold: 1, end: 'yes' },
  { bought: ['yes'], sold: 0.5, end: 'yes' },
  { bought: ['yes', 'no'], sold: 0, end: 'no' },
  { bought: ['yes', 'yes'], sold: 0.5, end: 'undone' },
  { bought: ['yes'], sold: 1, end: 'called off' },
];

/** A match of the past, in whose markets the user took part, each with an end of its own. */
export function playPastMatch(
  world: World,
  account: Account,
  [home, away]: [Team, Team],
  startedMsAgo: number,
  count = FATES.length,
) {
  const after = (ms: number, happen: () => void) => world.during(ms - startedMsAgo, happen);
  const played: { market: ListedMarket; fate: Fate }[] = [];
  const event = world.during(-startedMsAgo, () => {
    const now = world.now();
    return world.addEvent({
      title: `${home.name} vs ${away.name}`,
      eventType: 'cricket',
      tags: ['cricket', 't20'],
      startsAtMs: now,
      endsAtMs: now + MATCH_MS,
      bannerUrl: `/pictures/banner/cricket-${home.short}-${away.short}.svg`,
      metadata: { ...sides(home, away), competition: 'Premier T20 League', formatString: 'T20' },
    });
  });
  after(0, () => {
    for (let i = 0; i < count; i += 1) {
      const market = world.addMarket(event, {
        title: `Will ${home.name} score ${110 + 5 * i} runs or more?`,
        chance: 0.4,
        closesAtMs: event.endsAtMs,
        result: () => null,
        description: 'Settles on the official scorecard.',
        labels: { yes: `${home.short} ${110 + 5 * i}+`, no: 'Fewer' },
      });
      if (market) played.push({ market, fate: FATES[i % FATES.length]! });
    }
    world.crowd.step(0);
    for (const [i, { market, fate }] of played.entries())
      for (const side of fate.bought) buy(world, account, market, side, 4 + 2 * (i % 5));
  });
  after(MATCH_MS / 2, () => {
    for (const { market } of played) market.chance += RISE;
    world.crowd.step(0);
    for (const { market, fate } of played) sellPart(world, account, market, fate.sold);
  });
  after(MATCH_MS, () => {
    for (const { market, fate } of played) {
      if (fate.end === 'undone') world.exchange.void(market, 'The match was abandoned because of rain');
      else if (fate.end === 'called off') world.exchange.void(market, 'The scorecard was withdrawn', true);
      else world.exchange.settle(market, fate.end);
    }
    Object.assign(event, { status: 'settled', settledAtMs: world.now() });
  });
}

/** A new user with a past of so many positions, all of them over. */
export function openVeteran(world: World, phone: string, count: number): Account {
  if (world.accountOfPhone(phone)) throw new Refusal(409, 'This number has a past already.');
  const matches = Math.ceil(count / MOST);
  const account = world.during(-(matches + 1) * MATCH_EVERY_MS, () => {
    const opened = world.openAccount({ phone });
    deposit(world, opened, 2_000_000);
    return opened;
  });
  const next = pairUp(CRICKET_TEAMS);
  for (let left = matches; left > 0; left -= 1) {
    const markets = Math.min(MOST, count - (matches - left) * MOST);
    playPastMatch(world, account, next(), left * MATCH_EVERY_MS, markets);
  }
  return account;
}

/** Sells shares of each buy at what is offered for them. */
export function sellPart(world: World, account: Account, market: ListedMarket, part: number) {
  for (const { side, buy: bought, ...lot } of account.holdings.get(market.marketNo)!.lots) {
    const shares = Math.floor(lot.free * part);
    const best = side === 'yes' ? market.bids[0] : market.asks[0];
    if (shares === 0 || !best) continue;
    const price = priceOf(side, best.yesPrice);
    const closeOrderId = bought?.orderId;
    world.exchange.place({ account, market, side, intent: 'sell', price, shares, closeOrderId });
  }
}
