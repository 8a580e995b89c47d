/*
 * Tests what users do with one another over HTTP: copying a leader's trades, inviting friends and
 * visiting profiles. All tests share one world whose clock stands still, and each makes its own
 * users. A copy is not made while an order is placed but when the world next steps, so the copying
 * tests place an order, advance by a millisecond and then look at the copier's orders. After each
 * test the money in the world must still equal what was issued.
 */
import { moneyIn } from './audit.fixture';
import { priceOf, rupees } from './book';
import { REFERRAL_BONUS } from './invites';
import { circleOf, subscriptionsOf } from './people';
import { startServers, type Servers } from './servers';

let servers: Servers;
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
  servers.switches.crowd = false;
});
afterAll(() => servers.stop());
afterEach(() => expect(moneyIn(servers.world)).toBe(servers.world.accounts.issued));

let users = 0;
function newUser() {
  users += 1;
  const { account, tokens } = servers.signIn(`+9193000000${users}`);
  const headers = { authorization: `Bearer ${tokens.accessToken}`, 'content-type': 'application/json' };
  const ask = async (path: string, body?: object, method = body ? 'POST' : 'GET'): Promise<any> => {
    const response = await fetch(servers.url + path, { method, headers, body: body && JSON.stringify(body) });
    return response.json();
  };
  return { account, ask };
}
test('what a leader buys is bought for a copier in small, taken back with it, and shared when it wins', async () => {
  const { accounts, exchange } = servers.world;
  const [leader, copier] = [newUser(), newUser()];
  const line = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' };
  // 100,000 rupees, so that the leader can pay for an order large enough to reach the copier's
  // limit.
  accounts.credit(leader.account, 10_000_000, line);
  await leader.ask('/v1/copy/leader', { enabled: true, commissionBps: 1000 }, 'PATCH');
  const terms = { mirrorBps: 500, maxNotionalMinor: 20_000, eventTypes: ['politics'], enabled: true };
  await copier.ask('/v1/copy/subscriptions', { leaderUserNo: leader.account.userNo, ...terms });

  const market = [...servers.world.openMarkets()].findLast(
    ({ event, asks }) => event.eventType === 'politics' && asks[0]!.yesPrice > 500,
  )!;
  const { marketNo } = market;
  const place = (price: number, shares: number) => {
    const request = { account: leader.account, market, side: 'yes', intent: 'buy' } as const;
    const order = exchange.place({ ...request, price, shares });
    servers.advance(1);
    return order;
  };
  const copies = () => copier.account.orders.map(({ orderId }) => servers.order(orderId)!);

  const price = market.asks[0]!.yesPrice;
  // About 10,000 rupees' worth, of which a twentieth is 500 and thus above the limit of 200. At a
  // price of 600 the leader asks for 1,666 shares and the copier gets 20,000 / 600 = 33, not 83.
  place(price, Math.floor(1_000_000 / price));
  // A twentieth would be more than the copier wants to spend on one trade.
  const shares = Math.floor(terms.maxNotionalMinor / price);
  expect(copies()).toMatchObject([{ marketNo, limitPrice: rupees(price), shares }]);

  // Too low a price to be matched, so it rests. A twentieth of 2,000 is 100 shares, or 10 rupees,
  // within the limit.
  const resting = place(10, 2000);
  expect(copies()[1]).toMatchObject({ limitPrice: '0.10', shares: 100, status: 1 });
  exchange.cancel(resting);
  servers.advance(1);
  expect(copies()[1]).toMatchObject({ status: 5, cancelReason: 'leader_cancelled' });

  // A twentieth of fifteen rupees is not worth copying.
  place(10, 150);
  expect(copies()).toHaveLength(2);

  const bought = copies()[0]!.matchedShares;
  exchange.settle(market, 'yes');
  // A winning share pays 1,000 minor units. For 33 bought at 600 that is 33,000 - 19,800 = 13,200;
  // a twentieth, 660, comes off first, and the leader gets a tenth of the remaining 12,540, which
  // is 1,254.
  const profit = bought * 1000 - Number(copies()[0]!.matchedAmount) * 100;
  const totalCommissionMinor = Math.floor((profit - Math.floor(profit / 20)) / 10);
  expect(await leader.ask('/v1/copy/leader/stats')).toEqual({ totalCopiers: 1, totalCommissionMinor });
  expect(leader.account.available.bonus).toBe(totalCommissionMinor);
});

test('each order is copied on the terms that hold when it is placed, and after the end none is', async () => {
  const [leader, copier] = [newUser(), newUser()];
  await leader.ask('/v1/copy/leader', { enabled: true, commissionBps: 0 }, 'PATCH');
  const agree = (terms: object) => {
    const usual = { mirrorBps: 5000, maxNotionalMinor: 20_000, eventTypes: ['politics'], enabled: true };
    return copier.ask('/v1/copy/subscriptions', {
      leaderUserNo: leader.account.userNo,
      ...usual,
      ...terms,
    });
  };
  const marketOf = (kind: string) =>
    [...servers.world.openMarkets()].findLast(({ event }) => event.eventType === kind)!;
  // Leaves the clock alone, so that a test can change the subscription between the order and its
  // copy.
  const place = (kind: string) => {
    const request = { account: leader.account, market: marketOf(kind), side: 'yes', intent: 'buy' } as const;
    servers.world.exchange.place({ ...request, price: 10, shares: 100 });
  };
  const sharesAfter = (kind: string) => {
    place(kind);
    servers.advance(1);
    return copier.account.orders.map(({ shares }) => shares);
  };

  await agree({});
  // Half of 100 shares. The weather order after it adds nothing, as only politics is agreed.
  expect(sharesAfter('politics')).toEqual([50]);
  expect(sharesAfter('weather')).toEqual([50]);
  // A second agreement with the same leader replaces the first. An empty list of kinds means all
  // of them, and 2,000 basis points of 100 shares are 20.
  await agree({ mirrorBps: 2000, eventTypes: [] });
  expect(sharesAfter('weather')).toEqual([50, 20]);
  await agree({ enabled: false });
  expect(sharesAfter('politics')).toEqual([50, 20]);
  expect(copier.account.orders.map(({ orderId }) => servers.order(orderId)!.status)).toEqual([1, 1]);

  const { id } = await agree({});
  await copier.ask(`/v1/copy/subscriptions/${id}`, {}, 'DELETE');
  expect(sharesAfter('politics')).toEqual([50, 20]);
  // Copying is on again when the order is placed, so only the clearing that follows can explain
  // the missing copy.
  await agree({});
  place('politics');
  subscriptionsOf(copier.account).clear(); // between the order and its copy
  servers.advance(1);
  expect(copier.account.orders).toHaveLength(2);
});

test('two users who copy each other buy once each, and only the one who was first is paid', async () => {
  const [one, other] = [newUser(), newUser()];
  // Each copies the other in full and in every kind of market. Five shares cost less than the
  // limit of 5,000, as a share is priced below 1,000, so the limit does not cut the copy.
  const terms = { mirrorBps: 10_000, maxNotionalMinor: 5000, eventTypes: [], enabled: true };
  for (const [leader, copier] of [
    [one, other],
    [other, one],
  ] as const) {
    await leader.ask('/v1/copy/leader', { enabled: true, commissionBps: 1000 }, 'PATCH');
    await copier.ask('/v1/copy/subscriptions', { leaderUserNo: leader.account.userNo, ...terms });
  }

  const { data } = await one.ask('/v1/casino/coin_toss/round');
  const { marketNo, buyYesPrice: limitPrice } = data.markets[0];
  const outcomeId = `${marketNo}-yes`;
  const order = { marketNo, outcomeId, tradeType: 1, orderType: 'limit', limitPrice, shares: 5 };
  expect(await one.ask('/v1/trading/orders', order)).toMatchObject({ matchedShares: 5 });
  // Several steps, as a copy that was itself copied would show up only on a later one.
  for (let i = 0; i < 5; i += 1) servers.advance(1);
  expect([one, other].map(({ account }) => account.orders.length)).toEqual([1, 1]);

  // A table pays the trader who was copied like any other market.
  const winnings = other.account.winnings;
  servers.world.exchange.settle(servers.world.market(marketNo), 'yes');
  // No twentieth comes off here. At a limit price of 5.00 the profit is 5 x (1,000 - 500) = 2,500,
  // the commission 250, and the copier's winnings grow by 2,250.
  const profit = 5 * (1000 - Math.round(Number(limitPrice) * 100));
  const totalCommissionMinor = Math.floor(profit / 10);
  expect(other.account.winnings - winnings).toBe(profit - totalCommissionMinor);
  expect(await one.ask('/v1/copy/leader/stats')).toEqual({ totalCopiers: 1, totalCommissionMinor });
});

test('a friend who joins by a link brings both a bonus that can be traded, once', async () => {
  const [friend, newcomer] = [newUser(), newUser()];
  const { referralLink } = (await friend.ask('/v1/me/referrals')).data;
  const claim = () => newcomer.ask('/v1/me/referrals/claim', { code: referralLink });
  expect(await claim()).toEqual({ data: { applied: true, program: 'referral' } });
  expect(await claim()).toMatchObject({ code: 'already_claimed' });
  for (const { account } of [friend, newcomer]) expect(account.available.bonus).toBe(REFERRAL_BONUS);
  expect((await friend.ask('/v1/me/referrals')).data).toMatchObject({ referredCount: 1, earnedMinor: 5000 });

  const market = [...servers.world.openMarkets()][0]!;
  const price = priceOf('yes', market.asks[0]!.yesPrice);
  servers.world.exchange.place({
    account: friend.account,
    market,
    side: 'yes',
    intent: 'buy',
    price,
    shares: 1,
  });
  // The bonus is spent before deposited money: a share costs less than the bonus, so all of its
  // price comes from there.
  expect(friend.account.available.bonus).toBe(REFERRAL_BONUS - price);
});

test('a bonus that waits is paid to both friends when it is granted, and to neither otherwise', async () => {
  const { account, ask } = newUser();
  const join = (body: object) => ask('/_control/friends', { phone: account.phone, ...body });
  for (const bonus of ['pending', 'skipped', 'failed']) await join({ bonus });
  const shown = async () => {
    const { referrals, referredCount, earnedMinor } = (await ask('/v1/me/referrals')).data;
    return [referrals.map(({ status }: any) => status).sort(), referredCount, earnedMinor];
  };
  expect(await shown()).toEqual([['failed', 'pending', 'skipped'], 3, 0]);
  // Grants the bonus that was waiting instead of adding a friend: the count stays at 3 and pending
  // turns into credited.
  await join({ bonus: 'credited', waiting: true });
  expect(await shown()).toEqual([['credited', 'failed', 'skipped'], 3, REFERRAL_BONUS]);
  expect(account.available.bonus).toBe(REFERRAL_BONUS);
});

test('a private profile is closed to others, and a visit leaves a trace only its owner sees', async () => {
  const [owner, visitor] = [newUser(), newUser()];
  const address = `/v1/profiles/${owner.account.userNo}`;
  expect((await visitor.ask(address)).data).toMatchObject({ isSelf: false, viewsCount: 1 });
  expect((await owner.ask(`${address}/views`)).data).toMatchObject([{ userNo: visitor.account.userNo }]);
  expect(await visitor.ask(`${address}/views`)).toMatchObject({ statusCode: 403 });

  // Followed while the profile is open, since taking it back has to work after the profile closes.
  await visitor.ask(`${address}/follow`, {});
  await owner.ask('/v1/me/preferences', { profilePrivate: true }, 'PATCH');
  expect(await visitor.ask(address)).toMatchObject({ statusCode: 403 });
  expect(await visitor.ask(`${address}/follow`, {}, 'DELETE')).toEqual({ data: { following: false } });
  // Still one: neither the refused visit nor the owner's own look adds to the count.
  expect((await owner.ask(address)).data).toMatchObject({ isSelf: true, viewsCount: 1 });
  expect(circleOf(owner.account).visitors.size).toBe(1);
});
