/*
 * Gives one account two months of history by running ordinary actions of the world under a shifted
 * clock. The offset handed to world.during counts from now, so -HOUR_MS is an hour ago. Later
 * steps lean on what earlier ones left behind: the community supplies traders for the quizzes,
 * quizzes and matches supply holdings, and the last step goes over the notices gathered by then.
 * The helpers return nothing; they change the world and the accounts in place.
 */
import type { Account } from './accounts';
import { priceOf, type Holding, type Side } from './book';
import { buy, openCommunity, type Trader } from './community';
import { redeem } from './coupons';
import { playFantasyTonight, playPastFantasy } from './histories/fantasy';
import { playManyRounds, playPastRounds } from './histories/games';
import { bookEverything } from './histories/ledger';
import { placeManyOrders } from './histories/orders';
import { playPastMatch, sellPart } from './histories/positions';
import { affiliateOf, bonusOf, joinBy } from './invites';
import { noticesOf } from './notices';
import { awaitDeposit, decide, deposit, failDeposit, withdraw } from './payments';

import { preferencesOf } from './routes/me';
import { copyLeaderOf, follow, subscribe, visit } from './people';
import { bookmarksOf, filtersOf, movementsOf } from './saved';
import { CRICKET_TEAMS } from './stories/cricket/squads';
import { askOpinion } from './stories/opinion';
import type { Team } from './stories/teams';
import type { ListedMarket, World } from './world';

/** A user who has been here for a while: signs in like the test number, and finds a history. */
export const REGULAR_PHONE = '+919876543211';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
const QUIZ_MS = 12 * HOUR_MS;

/**
 * Runs roughly from the oldest day to the present. A step moved up may find no traders, holdings
 * or markets to work with, and one moved to the end would miss the pass over the notices.
 */
export function openRegular(world: World) {
  // Opened before the first of its rounds, which come 0.1 of a day or 2.4 hours later, and before
  // the first payment, which is dated 61 days back.
  const account = world.during(-62 * DAY_MS, () =>
    world.openAccount({
      phone: REGULAR_PHONE,
      username: 'regular_ravi',
      bio: 'Pune. Cricket first, then the weather.',
      avatarUrl: '/pictures/face/regular_ravi.svg',
    }),
  );
  // More rounds than fit on a page.
  playManyRounds(world, account, 'dice', 61.9 * DAY_MS, 24);
  playManyRounds(world, account, 'plinko', 61.5 * DAY_MS, 24);
  // Rewrites the times of the movements that exist when it ends, so payments made further down
  // keep their usual format.
  payInAndOut(world, account);
  world.during(-16 * DAY_MS, () => {
    world.accounts.credit(account, 2_500_000, { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' });
  });
  const { traders, fans } = openCommunity(world);
  // Has to come before bringPeople, which leaves out the fans who joined here by the user's own
  // code.
  world.during(-15.5 * DAY_MS, () => makeFriends(world, account, traders, fans));
  bringPeople(world, account, fans);
  playQuiz(world, account, traders, 'City quiz league, week 1', 15 * DAY_MS);
  const reward = { category: 'referral', txType: 'REWARD_BONUS', label: 'Reward' };
  world.during(-13 * DAY_MS, () => world.accounts.credit(account, 27_000, reward, 'bonus'));
  const [first, second, third] = CRICKET_TEAMS as [Team, Team, Team];
  playPastMatch(world, account, [first, second], 12 * DAY_MS);
  playPastMatch(world, account, [third, first], 10 * DAY_MS); // by now the reward is used up
  playQuiz(world, account, traders, 'City quiz league, week 2', 7 * DAY_MS);
  // The cast promises at least one holding. If the quizzes and matches above had left none, taking
  // the market out of it would throw.
  const [{ market: known }] = [...account.holdings.values()] as [Holding];
  world.during(-5 * DAY_MS, () => bookEverything(world, account, known));
  playPastFantasy(world, account);
  // Started 17 hours ago and settled 13 hours later, this one is over 4 hours ago, before the
  // orders that follow.
  playQuiz(world, account, traders, 'City quiz league, final', 17 * HOUR_MS);

  // A list taken once and used for both the orders and the bookmarks. The market that
  // spendTheEvening opens later is not in it.
  const markets = [...world.openMarkets()];
  // Buys at the best price on offer, or `below` under it so that the order waits. The book is kept
  // in yes prices: a buyer of yes meets the first ask, a buyer of no the first bid, and priceOf
  // turns that into the price of the side. The floor is 1, so a best price of 45 with 60 below
  // gives 1 and not -15. An empty side of the book would throw here.
  const trade = (market: ListedMarket, side: Side, shares: number, below = 0) => {
    const best = side === 'yes' ? market.asks[0] : market.bids[0];
    const price = Math.max(1, priceOf(side, best!.yesPrice) - below);
    return world.exchange.place({ account, market, side, intent: 'buy', price, shares });
  };
  world.during(-2 * HOUR_MS, () => {
    // With sixty markets, the 30 even ones are bought at the best price, 5 or 15 shares each, as i
    // % 4 is then 0 or 2. Of the odd ones, 5, 15, 25, 35, 45 and 55 are cancelled again and the
    // other 24 are left waiting.
    markets.slice(0, 60).forEach((market, i) => {
      const side = i % 3 === 0 ? 'no' : 'yes';
      // Most were filled, some wait below the market, and a few were taken back.
      if (i % 2 === 0) trade(market, side, 5 + (i % 4) * 5);
      else if (i % 5 !== 0) trade(market, side, 20, 60);
      else world.exchange.cancel(trade(market, side, 10, 80));
    });
    world.crowd.step(0);
  });
  playFantasyTonight(world, account);
  world.during(-HOUR_MS, () => {
    // Holdings without lots have nothing to sell. Of the rest the fifth to the ninth are taken, so
    // with fewer than five none is sold.
    const held = [...account.holdings.values()].filter(({ lots }) => lots.length > 0).slice(4, 9);
    // Prices have moved in the user's favour, so there are profits to be held back.
    for (const { market, lots } of held)
      (market as ListedMarket).chance += lots[0]!.side === 'yes' ? 0.08 : -0.08;
    // Comes between the change of chance and the sales, so that the crowd has had its step at the
    // new chances before the user sells.
    world.crowd.step(0);
    for (const { market } of held) sellPart(world, account, market as ListedMarket, 1);
  });
  saveMarkets(account, markets);
  spendTheEvening(world, account);
  playPastRounds(world, account, 20 * MINUTE_MS);
  // The withdrawal is left without a decision, unlike those of payInAndOut. The coupon is redeemed
  // for the same 200,000 as the deposit just before it.
  world.during(-10 * MINUTE_MS, () => {
    awaitDeposit(world, account, 150_000);
    withdraw(world, account, 120_000);
    deposit(world, account, 200_000);
    redeem(world, account, 'MATCHDAY10', 200_000);
  });

  // Comes after the orders above, so the subscriptions made here do not exist yet while those are
  // placed, though they are dated days back.
  leadAndCopy(world, account, traders, fans);

  // Notices older than a day count as read an hour after they came: one from 25 hours ago was read
  // 24 hours ago. Newer ones are left as they are. The age limit also keeps the time of reading
  // out of the future.
  const yesterday = world.now() - DAY_MS;
  for (const notice of noticesOf(account))
    if (notice.createdAtMs < yesterday) notice.readAtMs = notice.createdAtMs + HOUR_MS;
}

/** Bookmarks of every kind of event, a list and a search. */
function saveMarkets(account: Account, markets: ListedMarket[]) {
  // Takes the first `count` markets of a type in the order of the list. A type without markets
  // gives an empty list, so the bookmarks below skip it instead of storing an undefined number.
  const numbersOf = (eventType: string, count: number) =>
    markets
      .filter(({ event }) => event.eventType === eventType)
      .slice(0, count)
      .map(({ marketNo }) => marketNo);
  const kinds = ['cricket', 'football', 'bitcoin', 'weather', 'youtube', 'politics'];
  for (const marketNo of kinds.flatMap((kind) => numbersOf(kind, 1))) bookmarksOf(account).add(marketNo);
  // A list names its markets and has no criteria; a query has criteria and names no markets.
  filtersOf(account).push(
    {
      id: 'rainy-days',
      name: 'Rainy days',
      kind: 'list',
      criteria: null,
      marketNos: numbersOf('weather', 4),
    },
    {
      id: 'bitcoin-today',
      name: 'Bitcoin today',
      kind: 'query',
      criteria: { v: 1, q: '', eventType: 'bitcoin' },
      marketNos: [],
    },
  );
}

/** One market, and an order of every kind on it. */
function spendTheEvening(world: World, account: Account) {
  // The callback's result comes back through world.during, so the market opened two hours ago can
  // be used at the present time below.
  const [market] = world.during(-2 * HOUR_MS, () => {
    const now = world.now();
    const event = world.addEvent({
      title: 'Pune metro, airport line',
      eventType: 'politics',
      tags: ['politics'],
      startsAtMs: now,
      endsAtMs: now + 20 * DAY_MS,
      bannerUrl: '/pictures/banner/politics-metro.svg',
    });
    const title = 'Will the Pune metro open its airport line on time?';
    const description = 'On time is on the first day of next month, with passengers on board.';
    askOpinion(world, event, [{ title, description, chance: 0.45, pace: 2 }]);
    world.crowd.step(0);
    return event.markets;
  });
  // Runs outside the shifted clock. The market is then left in world.examples, where other code
  // can find it.
  placeManyOrders(world, account, market!, 55);
  world.examples.manyOrders = market;
}

/** Some joined by the user's own code, and some traders by that of an affiliate. */
function makeFriends(world: World, account: Account, traders: Trader[], fans: Account[]) {
  // The indices used in this function need at least ten traders and 46 fans.
  joinBy(world, account, traders[9]!.account.referralCode);
  // An older offer had paise in it.
  bonusOf(fans[40]!).amount = 5050;
  const bonuses = ['credited', 'credited', 'credited', 'pending', 'skipped', 'failed'] as const;
  // Fans 40 to 45 get one outcome each: 40 to 42 credited, 43 pending, 44 skipped and 45 failed.
  for (const [i, bonus] of bonuses.entries()) joinBy(world, fans[40 + i]!, account.referralCode, bonus);
  // Some never chose a name, and one of them signed up by e-mail.
  Object.assign(fans[41]!, { username: null, phone: '+919812300041' });
  Object.assign(fans[42]!, { username: null, email: 'no.name@example.in' });
  const application = {
    name: 'Ravi Kulkarni',
    email: 'ravi@example.in',
    mobile: REGULAR_PHONE,
    state: 'Maharashtra',
    city: 'Pune',
    channel: 'telegram',
    communitySize: 2400,
    communityName: 'Pune Cricket Talk',
    communityUrl: 'https://example.in/pune-cricket-talk',
  };
  Object.assign(affiliateOf(account), { status: 'approved', isCelebrated: true, application });
  // Traders 4 to 9, so the one whose code the user joined by is also among those the user brought
  // in.
  for (const trader of traders.slice(4, 10)) joinBy(world, trader.account, affiliateOf(account).code);
  for (const one of [traders[0]!, traders[2]!]) follow(account, one.account);
  // Of these seventeen, fans 0, 4, 8, 12 and 16 get a face, 2, 6, 10 and 14 the preset, and the
  // odd ones keep what they had. Each third one, from 0 to 15, gets the bio.
  for (const [i, fan] of fans.slice(0, 17).entries()) {
    follow(fan, account);
    visit(fan, account);
    if (i % 2 === 0) fan.avatarUrl = i % 4 === 0 ? `/pictures/face/${fan.username}.svg` : 'velun:preset:star';
    if (i % 3 === 0) fan.bio = 'Here for the cricket.';
  }
  // One of the seventeen above, so the user has a follower with a private profile.
  preferencesOf(fans[15]!).profilePrivate = true;
}

/** Sixty with the traders. Each joined on a day of their own, and began with some money. */
function bringPeople(world: World, account: Account, fans: Account[]) {
  // Six of the first sixty fans joined by the user's own code and are left out. The other 54 and
  // the six traders who joined by the affiliate code make the sixty.
  const newcomers = fans.slice(0, 60).filter((fan) => fan.referredBy !== account);
  for (const [i, fan] of newcomers.entries()) {
    // Sets the clock to an hour after the fan signed up, whatever the time is now: for a fan of 3
    // days ago the offset is -71 hours.
    world.during(fan.createdAtMs + HOUR_MS - world.now(), () => {
      joinBy(world, fan, affiliateOf(account).code);
      // Amounts go round in steps of 20,000, with 50 more for each odd place: 20,000 for the first
      // fan, 40,050 for the second, 140,000 for the seventh and 20,050 for the eighth.
      const amount = 20_000 * (1 + (i % 7)) + 50 * (i % 2);
      world.accounts.credit(fan, amount, { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' });
    });
  }
}

/** Others copy the user, and the user copies the first of the traders. */
function leadAndCopy(world: World, account: Account, traders: Trader[], fans: Account[]) {
  Object.assign(copyLeaderOf(account), { optedIn: true, enabled: true, commissionBps: 500 });
  const terms = { mirrorBps: 100, maxNotionalMinor: 10_000, eventTypes: [], enabled: true };
  // Eight copiers, two traders and six fans. The first is dated 3 days back and the last 10.
  const copiers = [...[3, 5].map((i) => traders[i]!.account), ...fans.slice(0, 6)];
  copiers.forEach((copier, i) => subscribe(copier, account, terms, world.now() - (i + 3) * DAY_MS));
  const chosen = { ...terms, mirrorBps: 200, eventTypes: ['cricket', 'football'] };
  subscribe(account, traders[0]!.account, chosen, world.now() - 9 * DAY_MS);
}

const STATES = ['approved', 'approved', 'rejected', 'approved', 'failed', 'cancelled'] as const;

/** More movements than fit on a page, of every kind. */
function payInAndOut(world: World, account: Account) {
  // Each even i is a payment in and the odd one after it a withdrawal, and both share a status: 4
  // and 5 take 'rejected'. Only 'failed' and 'rejected' make a payment in fail, so under
  // 'cancelled' it goes through. The days run from 61 back to 16 back, one movement a day.
  for (let i = 0; i < 46; i += 1) {
    const status = STATES[Math.floor(i / 2) % STATES.length]!;
    const amount = 10_000 * ((i % 7) + 1);
    world.during((i - 61) * DAY_MS, () => {
      if (i % 2 === 1) decide(world, account, withdraw(world, account, amount), status);
      else if (status === 'failed' || status === 'rejected') failDeposit(world, account, amount);
      else deposit(world, account, amount);
    });
  }
  // Some databases write their times this way, and the app has to cope.
  for (const movement of movementsOf(account))
    movement.createdAt = movement.createdAt.replace('T', ' ').replace('Z', '456+00');
}

/** An event that is over: opened, traded and settled, so that there are closed positions and a ranking. */
function playQuiz(world: World, account: Account, traders: Trader[], title: string, startedMsAgo: number) {
  // Forked by title, so each quiz has draws of its own, and another quiz added before it would not
  // change them.
  const random = world.random.fork(title);
  const markets = world.during(-startedMsAgo, () => {
    const now = world.now();
    const event = world.addEvent({
      title,
      eventType: 'politics',
      tags: ['quiz'],
      startsAtMs: now,
      endsAtMs: now + QUIZ_MS,
      bannerUrl: '/pictures/banner/politics-quiz.svg',
    });
    const cities = ['Pune', 'Kochi', 'Jaipur', 'Surat', 'Indore', 'Mysuru', 'Nagpur'];
    // Chances rise from 0.30 for the first city to 0.72 for the seventh, and the even places win.
    // The result depends on the place alone, so the trading below and the settling later get the
    // same answer. When addMarket gives nothing, the empty list drops that city.
    const opened = cities.flatMap((city, i) => {
      const chance = 0.3 + i * 0.07;
      const description = 'Settles on the table of the league when the round is over.';
      const result = () => (i % 2 === 0 ? ('yes' as const) : ('no' as const));
      const closesAtMs = now + QUIZ_MS;
      const question = `Will ${city} win its round?`;
      return world.addMarket(event, { title: question, chance, closesAtMs, description, result }) ?? [];
    });
    world.crowd.step(0);
    for (const [i, market] of opened.entries()) {
      // The outcome is looked up before the event is over, so that `right` can be dealt out by
      // skill. The user misses the sixth and seventh markets, and buys from 100 shares in the
      // first to 400 in the seventh.
      const [right, wrong] = market.result() === 'yes' ? (['yes', 'no'] as const) : (['no', 'yes'] as const);
      // Right about most of them.
      buy(world, account, market, i < 5 ? right : wrong, 100 + i * 50);
      for (const [place, { account: trader, skill, stake }] of traders.entries()) {
        // Drawn before it is known whether the trader buys at all. A draw of 50 with a stake of 3
        // asks for 150 shares.
        const shares = random.whole(10, 200) * stake;
        if (place % 13 === 12) world.crowd.step(0); // or the last would find nothing to buy
        if (random.next() < 0.7) buy(world, trader, market, random.next() < skill ? right : wrong, shares);
      }
    }
    return opened;
  });
  // An hour after the end of the quiz: for one that started 17 hours ago the offset is 12 + 1 -
  // 17, or -4 hours.
  world.during(QUIZ_MS + HOUR_MS - startedMsAgo, () => {
    for (const market of markets) world.exchange.settle(market, market.result()!);
    // The default stands in when no market was opened, so that the missing first element does not
    // throw and no event is marked as settled.
    const [{ event } = { event: null }] = markets;
    if (event) Object.assign(event, { status: 'settled', settledAtMs: world.now() });
  });
}
