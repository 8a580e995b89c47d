/*
 * Checks the ready-made histories of the sandbox through its HTTP interface, as a client would see
 * them. One server with a clock that stands still serves all tests, so what a test changes stays
 * for those after it, and other phone numbers keep their users apart from the regular one.
 * `signIn` gives a test its account and a way to ask, and after each test the money in the world
 * is counted again.
 */
import { sum } from '../accounts';
import { historyOf, moneyIn } from '../audit.fixture';
import { REGULAR_PHONE } from '../regular';
import { startServers, type Servers } from '../servers';

let servers: Servers;
beforeAll(async () => {
  // Port 0 lets the system pick a free one, which is why requests are built from `servers.url`.
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(() => servers.stop());
// No test may create or lose money: what is found in the world has to equal what was issued.
afterEach(() => expect(moneyIn(servers.world)).toBe(servers.world.accounts.issued));

function signIn(phone: string) {
  const { account, tokens } = servers.signIn(phone);
  const headers = { authorization: `Bearer ${tokens.accessToken}`, 'content-type': 'application/json' };
  // A body makes it a POST, none a GET. The status of the response is not looked at, so a refusal
  // comes back as ordinary JSON that a test can compare.
  const ask = async (path: string, body?: object): Promise<any> => {
    const method = body ? 'POST' : 'GET';
    const response = await fetch(servers.url + path, { method, headers, body: body && JSON.stringify(body) });
    return response.json();
  };
  // Follows the cursor from page to page until it is null and gathers all positions on the way.
  // With 50 to a page, 500 positions take at least ten requests. The summary of the last page is
  // the one returned.
  const closed = async () => {
    const positions: any[] = [];
    let cursor: string | null = '';
    let summary = {} as Record<'totalInvested' | 'totalReturns', string>;
    while (cursor !== null) {
      const page: any = await ask(`/v1/portfolio/positions?status=closed&limit=50&cursor=${cursor}`);
      positions.push(...page.positions);
      ({ summary, nextCursor: cursor } = page);
    }
    return { positions, summary };
  };
  return { account, ask, closed };
}

test('the regular user has closed positions of every kind, and sales with every kind of profit', async () => {
  const { account, ask, closed } = signIn(REGULAR_PHONE);
  const { positions } = await closed();
  // A settled position on one side becomes true or false for won or lost; the others keep their
  // reason and side as text, such as `voided yes` or `settled mixed`.
  const kinds = positions.map(({ closeReason, side, winnerSide }) =>
    closeReason === 'settled' && side !== 'mixed' ? side === winnerSide : `${closeReason} ${side}`,
  );
  expect([...new Set(kinds)]).toEqual(
    expect.arrayContaining([true, false, 'user_sell yes', 'partial_realization yes', 'voided yes']),
  );
  expect(kinds).toContain('settled mixed');
  expect(positions.map(({ casinoGame }) => casinoGame)).toContain('coin_toss');
  const crest = expect.stringMatching(/^http.*svg$/);
  const teams = { homeTeamImageUrl: crest, awayTeamImageUrl: crest };
  expect(positions).toContainEqual(
    expect.objectContaining({ eventMetadata: expect.objectContaining(teams) }),
  );

  const profits = await Promise.all(
    positions.map(({ marketNo }) => ask(`/v1/trading/trades?marketNo=${marketNo}&limit=1`)),
  );
  // Markets without a profit on a sale give an empty list, which `flatMap` drops.
  const states = profits.flatMap(({ sellProfit }) => sellProfit?.status ?? []);
  expect(states).toEqual(expect.arrayContaining(['forfeited', 'held', 'released', 'reversed']));
  // Adding up the history must lead to the balance that the account has now.
  expect(historyOf(account)).toBe(sum(account.available));
});

test('the history of the regular user tells of everything, in order, and of games with their name', async () => {
  const { ask } = signIn(REGULAR_PHONE);
  const { items } = await ask('/v1/portfolio/activity?limit=500');
  // Referrals are told apart by the role in their meta; entries without a role use the type of
  // their transaction.
  const told = new Set(items.map(({ category, meta, ref }: any) => `${category} ${meta.role ?? ref.txType}`));
  expect([...told]).toEqual(
    expect.arrayContaining([
      'trade FANTASY_ENTRY',
      'trade FANTASY_PRIZE',
      'copy COPY_COMMISSION',
      'wallet_adjustment ADJUSTMENT',
      'profit_payout PROFIT_PAYOUT',
      'profit_void_reversal PROFIT_VOID_REVERSAL',
      'trade_void_reversal TRADE_VOID_REVERSAL',
      'trade_void_refund TRADE_VOID_REFUND',
      'settlement SETTLEMENT',
      'settlement SETTLEMENT_REFUND',
      'referral referee',
      'referral referrer',
      'referral REWARD_BONUS',
      'deposit DEPOSIT',
      'deposit AFFILIATE_TRANSFER_IN',
      'withdraw WITHDRAW',
      'withdraw WITHDRAW_HOLD',
      'withdraw WITHDRAW_RELEASE',
      'order_lock ORDER_LOCK',
      'order_refund ORDER_REFUND',
      'order_unlock ORDER_CANCEL',
      'trade TRADE_SELL',
      'trade TRADE_CORRECTION',
      'bonus_expiry BONUS_EXPIRY',
      'bonus DEPOSIT_COUPON',
      'escrow ESCROW_HOLD',
    ]),
  );
  const times = items.map(({ createdAt }: any) => Date.parse(createdAt));
  // Newest first. `toSorted` makes a copy, so the list is compared with its sorted self and not
  // with itself; equal times may stand next to each other.
  expect(times).toEqual(times.toSorted((a: number, b: number) => b - a));
  // Comes from the round on the wheel that was called off as a whole, which paid its bets back.
  const refund = items.find(({ category }: any) => category === 'trade_void_refund');
  expect(refund.meta).toMatchObject({ walletType: 'deposited', eventMetadata: { game: 'wheel' } });
});

test('money and a withdrawal wait for the regular user until somebody decides', async () => {
  const { ask } = signIn(REGULAR_PHONE);
  const pending = async () => (await ask('/v1/wallet/movements?status=pending')).data;
  expect((await pending()).map(({ kind }: any) => kind)).toEqual(['withdraw', 'recharge']);
  const onHold = async () => Number((await ask('/v1/wallet')).wallets[0].onHold);
  // Has to be read before the approval, since the test compares how much the hold has gone down.
  const before = await onHold();
  await ask('/_control/movements', { phone: REGULAR_PHONE, status: 'approved' });
  // One approval without an id clears both waiting movements, and 1200 leaves the hold.
  expect([await pending(), before - (await onHold())]).toEqual([[], 1200]);
});

test('five hundred closed positions come in whole pages, and make up for what the balance has become', async () => {
  const phone = '+919400000001';
  const { account: other, ask } = signIn('+919400000002');
  await ask('/_control/positions', { phone, count: 500 });
  // A second request is refused with 409, although it is for another user and for one position.
  expect(await ask('/_control/positions', { phone: other.phone, count: 1 })).toMatchObject({
    statusCode: 409,
  });

  const { account, closed } = signIn(phone);
  const { positions, summary } = await closed();
  // Counts different markets, so a position that came on two pages, or was skipped between them,
  // would show.
  expect(new Set(positions.map(({ marketNo }) => marketNo)).size).toBe(500);
  // The summary holds decimal text while balances are counted in hundredths; rounding takes away
  // what the multiplication of fractions leaves behind.
  const earned = Math.round(Number(summary.totalReturns) * 100);
  // The returns are what was gained beyond the deposits, so both together must give the balance.
  expect(sum(account.available)).toBe(account.deposits + earned);
});

test('a user gets orders in every state on one market', async () => {
  const { account, ask } = signIn('+919400000003');
  const { marketNo } = await ask('/_control/orders', { phone: account.phone });
  const { data } = await ask(`/v1/trading/orders?marketNo=${marketNo}&limit=50`);
  // The reason for a cancellation goes before the status, and an order with some but not all
  // shares matched is marked: 40 of 100 on a cancelled buy reads `buy user_cancelled in part`.
  const states = data.map((order: any) => {
    const part = order.matchedShares > 0 && order.matchedShares < order.shares ? ' in part' : '';
    return `${order.tradeType === 1 ? 'buy' : 'sell'} ${order.cancelReason ?? order.status}${part}`;
  });
  const wanted = [
    'buy 1',
    'buy 2 in part',
    'buy 3',
    'buy expired_gtc',
    'buy risk_rejected',
    'buy stp_cancelled',
    'buy user_cancelled',
    'buy user_cancelled in part',
    'sell 1',
    'sell 2 in part',
    'sell 3',
  ];
  // Compares whole sets, so a state that nobody expected fails the test as much as a missing one.
  expect(new Set(states)).toEqual(new Set(wanted));
  const { data: context } = await ask(`/v1/trading/place-order-context/${marketNo}`);
  const legs = context.automations.map(({ kind, status }: any) => `${kind} ${status}`);
  expect(legs).toEqual(
    expect.arrayContaining(['book_profit triggered', 'book_profit armed', 'stop_loss armed']),
  );
  // Exactly two of the orders are tied to the lot of an earlier trade.
  expect(data.filter((order: any) => order.targetLotTradeId)).toHaveLength(2);
});
