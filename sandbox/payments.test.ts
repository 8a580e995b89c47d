/*
 * Tests paying in and out over HTTP against one running set of servers: deposits with coupons,
 * withdrawals with their review and cancellation, and the earnings of an affiliate. A typical test
 * signs in through newUser, opens a payment session, presses a button of its checkout page and
 * then reads the wallet or the records. The clock stands still, so delayed steps happen only when
 * a test moves it on. After each test the switches are cleared and the money in the world is
 * compared with what was issued.
 */
import { historyOf, moneyIn } from './audit.fixture';
import { total } from './book';
import { REGULAR_PHONE } from './regular';
import { startServers, type Servers } from './servers';

let servers: Servers;
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(() => servers.stop());
// A flag left set would change the tests that follow, since they share the servers. The audit then
// catches money that was made or lost on the way, which a look at one wallet can miss.
afterEach(() => {
  servers.switches.flags.clear();
  expect(moneyIn(servers.world)).toBe(servers.world.accounts.issued);
});

type Answer = { status: number; body: any };
let users = 0;
function newUser(phone = `+9192000000${(users += 1)}`) {
  const { account, tokens } = servers.signIn(phone);
  const headers = { authorization: `Bearer ${tokens.accessToken}`, 'content-type': 'application/json' };
  const ask = async (path: string, body?: object): Promise<Answer> => {
    const method = body ? 'POST' : 'GET';
    const response = await fetch(servers.url + path, { method, headers, body: body && JSON.stringify(body) });
    return { status: response.status, body: await response.json() };
  };
  /** Opens the page that a session leads to. Pressing a button of it answers with the status it goes back with. */
  const open = async (session: object) => {
    const returnUrl = 'velun://wallet';
    const { body } = await ask('/v1/pay/sessions', { direction: 'payin', ...session, returnUrl });
    return async (status: string) => {
      const headers = { 'content-type': 'application/x-www-form-urlencoded' };
      const address = `${body.checkoutUrl}?status=${status}`;
      const pressed = await fetch(address, { method: 'POST', headers, redirect: 'manual' });
      const [start, end] = pressed.headers.get('location')!.split('&status=');
      expect(start).toBe(`velun://wallet?intent=${body.intentId}`);
      return end;
    };
  };
  const pay = async (session: object, status = 'success') => {
    const press = await open(session);
    expect(await press(status)).toBe(status);
    return press;
  };
  const wallet = async () => (await ask('/v1/wallet')).body;
  return { account, ask, open, pay, wallet };
}
const balance = ({ wallets }: any) => wallets.map((wallet: any) => wallet.balance);

test('a deposit arrives once, with what its coupon promises', async () => {
  const { ask, pay, wallet } = newUser();
  const pressAgain = await pay({ amount: '1000.00', couponCode: 'WELCOME400' });
  // The first press decided the payment. Pressing again, even for a failure, answers with the old
  // outcome and credits nothing more.
  expect(await pressAgain('failed')).toBe('success');
  // A new user starts with 1,000 rupees: 1,000 + 1,000 deposited = 2,000, and the coupon's 400
  // goes to the bonus wallet beside it.
  expect(balance(await wallet())).toEqual(['2000.00', '400.00']);
  const { body } = await ask('/v1/wallet/movements?kind=recharge');
  expect(body).toMatchObject({ data: [{ status: 'approved', amountMinor: 100_000 }], total: 1 });

  const codes = (await ask('/v1/pay/coupons')).body.coupons.map(({ code }: any) => code);
  expect(codes).not.toEqual(expect.arrayContaining(['WELCOME50']));
  const session = { direction: 'payin', amount: '1000.00', returnUrl: 'velun://wallet' };
  expect(await ask('/v1/pay/sessions', { ...session, couponCode: 'WELCOME400' })).toMatchObject({
    status: 400,
    body: { message: expect.stringMatching(/coupon/) },
  });
});

test('a payment that takes a while arrives later, a cancelled one never', async () => {
  const { pay, wallet } = newUser();
  await pay({ amount: '500.00' }, 'pending');
  await pay({ amount: '700.00' }, 'failed');
  expect(balance(await wallet())[0]).toBe('1000.00');
  // Enough for the pending 500 to arrive on top of the 1,000 of the start; the failed 700 stays
  // away.
  servers.advance(20_000);
  expect(balance(await wallet())[0]).toBe('1500.00');
});

test('a withdrawal is held until it has been looked at, and can be taken back before', async () => {
  const { account, ask, pay, wallet } = newUser();
  const payout = { direction: 'payout', amount: '1000.00', returnUrl: 'https://velun.example/wallet' };
  // The balance of 1,000 would cover this, but none of it is winnings, and only winnings can be
  // withdrawn.
  expect(await ask('/v1/pay/sessions', payout)).toMatchObject({ status: 409, body: { code: 'amount_high' } });
  // Winnings say how much may leave and the credit brings the money itself, so both are set: 1,000
  // + 3,000 = 4,000 rupees.
  Object.assign(account, { winnings: 300_000 });
  servers.world.accounts.credit(account, 300_000, {
    category: 'deposit',
    txType: 'DEPOSIT',
    label: 'Deposit',
  });

  await pay(payout);
  const held = await wallet();
  // 4,000 less the 1,000 on hold. The limits count a withdrawal as soon as it is pending: 50,000 -
  // 1,000 and 3 - 1.
  expect(held).toMatchObject({
    wallets: [{ balance: '3000.00', onHold: '1000.00' }, {}],
    withdrawalUsage: { amountLeftInr: 49_000, countLeft: 2 },
  });
  const [movement] = (await ask('/v1/wallet/movements?kind=withdraw')).body.data;
  expect(movement).toMatchObject({ status: 'pending', reviewState: 'awaiting_review', feeMinor: 2000 });
  const cancel = async () => (await ask(`/v1/pay/withdrawals/${movement.paymentRequestId}/cancel`, {})).body;
  // Only the first cancel gives the money back; the balance below would be 5,000 if the second did
  // too.
  expect([await cancel(), await cancel()]).toEqual([{ outcome: 'ok' }, { outcome: 'already_done' }]);
  expect(balance(await wallet())[0]).toBe('4000.00');

  await pay(payout);
  // Exactly the time a review takes, so the withdrawal is approved on this step.
  servers.advance(180_000);
  expect((await wallet()).wallets[0]).toMatchObject({ balance: '3000.00', onHold: '0.00' });
  const { data: approved } = (await ask('/v1/wallet/movements?kind=withdraw&status=approved')).body;
  const [first, second] = [movement.paymentRequestId, approved[0].paymentRequestId];
  const { items } = (await ask('/v1/portfolio/activity?limit=4')).body;
  // The newest first. The hold takes the amount from the balance; the payment that follows ends
  // the hold and takes nothing more from it.
  expect(items.map(({ amount, meta, ref }: any) => [ref.txType, amount, meta.requestId])).toEqual([
    ['WITHDRAW', '-1000.00', second],
    ['WITHDRAW_HOLD', '-1000.00', second],
    ['WITHDRAW_RELEASE', '1000.00', first],
    ['WITHDRAW_HOLD', '-1000.00', first],
  ]);
  // 1,000 at the start + 3,000 credited - 1,000 sent = 3,000 rupees, in minor units.
  expect(historyOf(account)).toBe(300_000);
  const { data: notices } = (await ask('/v1/me/notifications')).body;
  expect(notices[0]).toMatchObject({ metadata: { eventType: 'WITHDRAWAL_COMPLETED' }, readAt: null });
});

test('a cancelled withdrawal may come back later than it is cancelled', async () => {
  const { account, ask, pay, wallet } = newUser();
  account.winnings = 100_000;
  servers.switches.flags.set('cancelOutcome', 'release_pending');
  await pay({ direction: 'payout', amount: '1000.00' });
  const withdrawal = async () => (await ask('/v1/wallet/movements?kind=withdraw')).body.data[0];
  const { paymentRequestId } = await withdrawal();
  await ask(`/v1/pay/withdrawals/${paymentRequestId}/cancel`, {});
  expect(await withdrawal()).toMatchObject({ status: 'cancelled' });
  // Cancelled already, yet the money is not in the balance: it returns only once the clock has
  // moved on.
  expect(balance(await wallet())[0]).toBe('0.00');
  servers.advance(20_000);
  expect(balance(await wallet())[0]).toBe('1000.00');
});

test('of two withdrawals of the same money only the first is sent', async () => {
  const { account, open, wallet } = newUser();
  account.winnings = 100_000;
  const payout = { direction: 'payout', amount: '1000.00' };
  // Both pages are open before either button is pressed, so the check made on opening passes twice
  // and only the one on pressing can stop the second.
  const [first, second] = [await open(payout), await open(payout)];
  expect([await first('success'), await second('success')]).toEqual(['success', 'failed']);
  expect((await wallet()).wallets[0]).toMatchObject({ balance: '0.00', onHold: '1000.00' });
});

test('an affiliate gets what was earned once, as balance and by a payout', async () => {
  const { account, ask, open } = newUser(REGULAR_PHONE);
  const available = async () => {
    const { availableDepositMinor, availableWithdrawMinor } = (await ask('/v1/me/affiliate')).body.data;
    return [availableDepositMinor, availableWithdrawMinor];
  };
  const [toDeposit, toWithdraw] = await available();
  const { deposited, bonus } = account.available;
  const move = () => ask('/v1/me/affiliate/transfer-to-deposit', { amountMinor: toDeposit });
  // Earnings moved to the balance bring a twentieth on top, rounded down: 1,999 would give 99.
  const bonusMinor = Math.floor(toDeposit / 20);
  expect((await move()).body).toEqual({ data: { amountMinor: toDeposit, bonusMinor } });
  expect(await move()).toMatchObject({ status: 409, body: { code: 'amount_high' } });
  expect(account.available).toEqual({ deposited: deposited + toDeposit, bonus: bonus + bonusMinor });

  // A payout from the affiliate source needs this request first; without it the session is refused
  // with affiliate_short.
  await ask('/v1/me/affiliate/withdrawals', { amountMinor: toWithdraw });
  const payout = { direction: 'payout', source: 'affiliate', amount: (toWithdraw / 100).toFixed(2) };
  const [first, second] = [await open(payout), await open(payout)];
  expect([await first('success'), await second('success')]).toEqual(['success', 'failed']);
  expect(await available()).toEqual([0, 0]);
});

test("an affiliate's earnings are the sum of their days, and each day that of its markets", async () => {
  const { ask } = newUser(REGULAR_PHONE);
  const read = async (path: string) => (await ask(`/v1/me/affiliate${path}`)).body.data;
  const sumOf = (rows: { amountMinor: number }[]) => total(rows.map(({ amountMinor }) => amountMinor));
  const days = await read('/earnings/days?limit=100');
  // Keeps the loop below from passing on an empty list. The sum can match only while all days fit
  // in the limit of 100.
  expect(days.length).toBeGreaterThan(50);
  expect(sumOf(days)).toBe((await read('')).earnedMinor);
  for (const { date, amountMinor } of days) {
    expect(sumOf((await read(`/earnings/days/${date}`)).markets)).toBe(amountMinor);
  }
});

test.each([
  ['deposits are closed', { deposits: false }, { direction: 'payin' }, 409, 'deposits_disabled'],
  [
    'a contact is missing',
    { withdrawalNeeds: 'email' },
    { direction: 'payout' },
    409,
    'withdrawal_needs_email',
  ],
  ['an affiliate asked for less', {}, { direction: 'payout', source: 'affiliate' }, 409, 'affiliate_short'],
  [
    'the way back is a script',
    {},
    { direction: 'payin', returnUrl: 'javascript:alert(1)' },
    400,
    'invalid_request',
  ],
])('no checkout when %s', async (_case, flags, session, status, code) => {
  for (const [name, value] of Object.entries(flags)) servers.switches.flags.set(name, value);
  // The case comes last, so its own returnUrl replaces the usual one.
  const body = { amount: '1000.00', returnUrl: 'velun://wallet', ...session };
  expect(await newUser().ask('/v1/pay/sessions', body)).toMatchObject({ status, body: { code } });
});
