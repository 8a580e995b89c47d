/** Deposits and withdrawals against real servers, from the tap to the last toast. */
import { ANALYTICS } from '@/api/analytics';
import { portfolioApi } from '@/api/portfolio';
import { tradingApi } from '@/api/trading';
import { walletApi } from '@/api/wallet';
import { sendOtp, signOut, verifyOtp } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { spendableBalanceMinor } from '@/market/money';

import type { Account } from '../../../../sandbox/accounts';
import { affiliateOf } from '../../../../sandbox/invites';
import { startServers, type Servers } from '../../../../sandbox/servers';
import { TEST_CODE, TEST_PHONE } from '../../../../sandbox/sessions';
import { classifyCheckoutNavigation } from './checkoutAddress';
import { dismissInAppCheckout, readInAppCheckoutUrl, returnFromInAppCheckout } from './inAppCheckout';
import { readPayAttempt } from './payAttempt';
import type { PayCopy } from './payResult';
import { PAY_POLL_INTERVAL_MS, runDismissedPayReturn, runPayReturn, setPayReturnListener } from './payReturn';
import { payReturnUrl } from './payReturnUrl';
import { refreshDepositedBalance } from './refreshDepositedBalance';
import { giveUpCheckout, startHostedCheckout } from './startHostedCheckout';

const LOCAL = 'http://localhost:8787';
/**
 * The real fetch, kept for restoring it later and for requests that shall not be recorded.
 */
const send = globalThis.fetch;
/**
 * Taken before any test fakes the timers, so `pause` goes on in real time while the app's timers
 * stand still.
 */
const { setTimeout: realTimeout } = globalThis;
const pause = () => new Promise((resolve) => realTimeout(resolve, 5));

let servers: Servers;
let account: Account;
let told: PayCopy[];
let events: string[];
let requests: string[];
/**
 * Requests on their way; `rest` waits for this to stay at zero.
 */
let running = 0;

beforeAll(async () => {
  // Port 0 lets the system pick a free one. The servers' clock moves when `pass` advances it.
  servers = await startServers({ port: 0, clock: 'still' });
  ANALYTICS.enabled = true;
  // Leads the app's requests to the test servers and notes them by method and path. Analytics are
  // answered on the spot and noted by event name, so they don't show up among the requests.
  globalThis.fetch = async (resource, init) => {
    const { href } = new URL(resource instanceof Request ? resource.url : resource);
    const url = href.replace(LOCAL, servers.url);
    if (url.endsWith('/analytics/send')) {
      events.push(JSON.parse(init?.body as string).payload.name);
      return new Response();
    }
    requests.push(`${init?.method ?? 'GET'} ${new URL(url).pathname}`);
    running += 1;
    try {
      return await send(url, init);
    } finally {
      // Failed requests have to be counted down too, or `rest` would wait forever.
      running -= 1;
    }
  };
});
afterAll(async () => {
  globalThis.fetch = send;
  ANALYTICS.enabled = false;
  await servers.stop();
});

beforeEach(async () => {
  [told, events, requests] = [[], [], []];
  await store.dispatch(sendOtp(TEST_PHONE));
  await store.dispatch(verifyOtp(TEST_CODE));
  account = servers.world.accountOfPhone(TEST_PHONE)!;
  setPayReturnListener((copy) => told.push(copy));
  // Faked after the sign-in, which needs real time. What stays real is what network answers and
  // promises depend on; faking it would leave requests hanging.
  jest.useFakeTimers({ doNotFake: ['Date', 'nextTick', 'setImmediate', 'queueMicrotask', 'performance'] });
  // Drops whatever the sign-in has sent, so that a test finds just the events of its payment.
  events = [];
});
afterEach(async () => {
  jest.useRealTimers();
  servers.switches.flags.clear();
  // The payment modules keep their state between tests; signing out clears the remembered payment,
  // the page on show and the poll.
  await store.dispatch(signOut());
});

/** Until all requests are answered and what follows from them is done. */
async function rest() {
  // Six pauses in a row must find nothing running; a request seen in between starts the count
  // again, because its answer may lead to another.
  for (let quiet = 0; quiet < 6; quiet = running > 0 ? 0 : quiet + 1) await pause();
}
/**
 * The servers' clock goes first, so that a poll fired by the app's timers already finds credits
 * that have come due. One call fires at most one look of a poll, however long the time: the next
 * timer is set only after the answer has arrived.
 */
async function pass(ms: number) {
  await rest();
  servers.advance(ms);
  jest.advanceTimersByTime(ms);
  await rest();
}

/**
 * The servers count in paise, the app's payments in rupees.
 */
const balance = () => account.available.deposited / 100;
const deposit = (more = {}) =>
  startHostedCheckout({ direction: 'payin', rawAmount: '500', balanceBefore: balance(), ...more });

/** Starts a payment and waits for its page. */
async function open(more = {}) {
  const end = deposit(more);
  await rest();
  // The promise is wrapped in an object, since returning it bare would make `open` wait for the
  // end of the page.
  return { end, url: readInAppCheckoutUrl()! };
}

/** Presses a button of the payment page, which leads back to the app. */
async function press(url: string, status: string) {
  const headers = { 'content-type': 'application/x-www-form-urlencoded' };
  // The redirect is not followed, so that its address can be read and handed to the app, as the
  // page would do.
  const answer = await send(`${url}?status=${status}`, { method: 'POST', headers, redirect: 'manual' });
  const address = answer.headers.get('location')!;
  expect(classifyCheckoutNavigation(address, payReturnUrl(), false)).toEqual({ kind: 'return' });
  returnFromInAppCheckout(address);
  return address;
}

// Each row gives the button's status, changes to the request, the toasts in order and the closing
// event. In the last row the noted balance is far above the real one: any difference counts as
// moved, so success is believed at once. A null balance has nothing to compare, and success is
// believed as well.
test.each([
  ['paid', 'success', {}, ['moneyAdded'], 'deposit_completed'],
  ['cancelled', 'failed', {}, ['paymentNotCompleted'], 'payment_failed'],
  ['not yet decided', 'pending', {}, ['waiting'], undefined],
  [
    'a withdrawal',
    'success',
    { direction: 'payout', rawAmount: '1,000.00' },
    ['withdrawalSent'],
    'withdrawal_completed',
  ],
  [
    'earnings, whose balance nobody has noted',
    'success',
    { direction: 'payout', source: 'affiliate', balanceBefore: null },
    ['withdrawalSent'],
    'withdrawal_completed',
  ],
  ['paid, while more was spent', 'success', { balanceBefore: 99_999 }, ['moneyAdded'], 'deposit_completed'],
])('%s: told once, also when its link is opened again', async (_case, status, request, copies, event) => {
  servers.world.accounts.credit(account, 200_000, {
    category: 'deposit',
    txType: 'DEPOSIT',
    label: 'Deposit',
  });
  account.winnings = 200_000;
  affiliateOf(account).requested = 50_000;
  const { end, url } = await open(request);
  const address = await press(url, status);
  await end;
  const { searchParams } = new URL(address);
  const again = { intent: searchParams.get('intent'), status: searchParams.get('status') };
  // The first return has claimed the payment, so neither the same link nor a look for dismissed
  // ones finds it again.
  expect(await runPayReturn(again)).toBeNull();
  expect(await runDismissedPayReturn()).toBeNull();
  await pass(5 * PAY_POLL_INTERVAL_MS);
  expect(told).toEqual(copies);
  // The first event tells of the start and is left out.
  expect(events.slice(1)).toEqual(event ? [event] : []);
});

test.each([
  ['', 0],
  [', also when more is spent meanwhile', 80_000],
])('a credit that comes 20 s late is told when it is there%s', async (_case, spent) => {
  servers.switches.flags.set('depositDelayMs', 20_000);
  const { end, url } = await open();
  await press(url, 'success');
  await end;
  // The provider's word is shown first, then taken back once the balance is read and has not
  // moved.
  expect(told).toEqual(['moneyAdded', 'waiting']);
  // With 800 rupees spent, the first poll at 15 s reads a lower balance and takes it as the new
  // mark. The credit of 500 at 20 s lifts it above that mark, so the poll at 30 s reports it,
  // although the balance is still 300 below the start.
  servers.world.accounts.debit(account, spent, { category: 'trade', txType: 'TRADE_BUY', label: 'Bought' });
  await pass(PAY_POLL_INTERVAL_MS);
  expect(told).toHaveLength(2);
  await pass(PAY_POLL_INTERVAL_MS);
  expect(told).toEqual(['moneyAdded', 'waiting', 'moneyAdded']);
  expect(events).toEqual(['deposit_started', 'deposit_completed']);

  requests = [];
  await pass(5 * PAY_POLL_INTERVAL_MS);
  // Once the money is told of, no poll may remain.
  expect(requests).toEqual([]);
});

test('a withdrawal whose money goes late is told then', async () => {
  account.winnings = 200_000;
  const { end, url } = await open({
    direction: 'payout',
    rawAmount: '1,000.00',
    balanceBefore: balance() - 1000,
  });
  await press(url, 'success');
  await end;
  expect(told).toEqual(['withdrawalSent', 'waiting']);
  await pass(PAY_POLL_INTERVAL_MS);
  // For a withdrawal the mark is not lowered by polls, so this fall in the balance counts as the
  // money going out.
  servers.world.accounts.debit(account, 10_000, { category: 'trade', txType: 'TRADE_BUY', label: 'Taken' });
  await pass(PAY_POLL_INTERVAL_MS);
  expect(told).toEqual(['withdrawalSent', 'waiting', 'withdrawalSent']);
});

test('an open trade sheet can spend the money at once, although no event tells of it', async () => {
  const { getPlaceOrderContext } = tradingApi.endpoints;
  // Both subscriptions stay open until the end of the test, as a sheet and a header on screen
  // would keep them.
  const sheet = store.dispatch(getPlaceOrderContext.initiate('10001'));
  const header = store.dispatch(walletApi.endpoints.getWallet.initiate());
  await Promise.all([sheet, header]);
  const spendable = () => {
    const { data } = getPlaceOrderContext.select('10001')(store.getState());
    return spendableBalanceMinor(data?.wallets ?? [], false);
  };
  const before = spendable();
  const { end, url } = await open();
  requests = [];
  await press(url, 'success');
  await end;
  await rest();
  expect(spendable()).toBe(before + 50_000);
  // The refreshed wallet has to serve both readers with a single request.
  expect(requests.filter((one) => one === 'GET /v1/wallet')).toHaveLength(1);
  [sheet, header].forEach((shown) => shown.unsubscribe());
});

test.each([
  ['is read', 200],
  ['cannot be read', 400],
])('the activity is asked for again once the balance %s', async (_case, status) => {
  const activity = store.dispatch(portfolioApi.endpoints.getPortfolioActivity.initiate({ limit: 5 }));
  await activity;
  const usual = globalThis.fetch;
  let answer = () => {};
  // Holds back the wallet's answer until `answer` is called, and swaps it for an error in the
  // second row. It wraps the recording fetch, so requests are still noted.
  globalThis.fetch = async (resource, init) => {
    const response = await usual(resource, init);
    if (!response.url.endsWith('/v1/wallet')) return response;
    await new Promise<void>((resolve) => (answer = resolve));
    return status === 200 ? response : Response.json({}, { status });
  };
  requests = [];
  const balance = refreshDepositedBalance().catch(() => null);
  const asked = () => requests.filter((one) => one.endsWith('/activity')).length;
  await rest();
  // Asked for while the balance is still open, the activity could miss the new entry.
  expect(asked()).toBe(0);
  answer();
  await balance;
  await rest();
  expect(asked()).toBe(1);
  globalThis.fetch = usual;
  activity.unsubscribe();
});

test('a page closed by hand leaves time for a return by another way, and then waits for news', async () => {
  const { end } = await open();
  // While a page is on show the payment can't be claimed as dismissed.
  expect(await runDismissedPayReturn()).toBeNull(); // the user looks at the profile behind it
  dismissInAppCheckout();
  // One millisecond short of the 800 that a return may still take after the page is closed.
  await pass(799);
  expect(told).toEqual([]);
  await pass(1);
  await end;
  expect(told).toEqual(['waiting']);

  requests = [];
  // Separate steps, since each poll sets the next timer only after its answer. Six intervals give
  // four reads, the limit in `PAY_POLL_ATTEMPTS`.
  for (let i = 0; i < 6; i += 1) await pass(PAY_POLL_INTERVAL_MS);
  expect(requests.filter((one) => one === 'GET /v1/wallet')).toHaveLength(4);
  expect(told).toEqual(['waiting']);
});

test('two taps make one session, and another amount takes its place', async () => {
  const onHandoff = jest.fn();
  void deposit({ onHandoff });
  void deposit({ onHandoff });
  const { end } = await open({ rawAmount: '700', onHandoff });
  await deposit({ rawAmount: '700', onHandoff }); // the sheet is still on its way out
  // Four calls, two sessions: the repeated taps join the one under way. Only the 700 is handed
  // off, as the 500 was replaced before its page came.
  expect(requests.filter((one) => one === 'POST /v1/pay/sessions')).toHaveLength(2);
  expect(readPayAttempt()).toMatchObject({ amount: 700 });
  expect(onHandoff).toHaveBeenCalledTimes(1);
  dismissInAppCheckout();
  await pass(800);
  await end;
});

test('a payment that cannot start changes nothing, and can be tried again', async () => {
  // Status 0 shows that the amount was refused without asking the server; the 409 below is the
  // server's own.
  await expect(deposit({ rawAmount: 'much' })).rejects.toMatchObject({ code: 'amount_format', status: 0 });
  servers.switches.flags.set('deposits', false);
  const onHandoff = jest.fn();
  await expect(deposit({ onHandoff })).rejects.toMatchObject({ code: 'deposits_disabled', status: 409 });
  expect([onHandoff.mock.calls, events, readPayAttempt(), readInAppCheckoutUrl()]).toEqual([
    [],
    [],
    null,
    null,
  ]);
  servers.switches.flags.clear();
  const { end, url } = await open();
  await press(url, 'failed');
  await end;
});

test('a payment given up before its page is there opens none, and the same can be asked for again', async () => {
  const onHandoff = jest.fn();
  const end = deposit({ onHandoff });
  // Comes before the session is answered, so the late answer must open nothing, while the promise
  // still has to resolve.
  giveUpCheckout();
  const second = await open();
  await end;
  expect(onHandoff).not.toHaveBeenCalled();
  // Once the page is there, giving up must leave it alone.
  giveUpCheckout(); // the sheet closes itself under the page
  expect(readInAppCheckoutUrl()).toBe(second.url);
  await press(second.url, 'success');
  await second.end;
  expect(told).toEqual(['moneyAdded']);
});

test('the next payment is not taken for the one that is still awaited', async () => {
  // Far longer than the test runs, so the first credit never arrives and its poll stays open.
  servers.switches.flags.set('depositDelayMs', 600_000);
  const first = await open();
  await press(first.url, 'success');
  await first.end;
  servers.switches.flags.clear();
  const second = await open();
  await press(second.url, 'success');
  await second.end;
  await pass(5 * PAY_POLL_INTERVAL_MS);
  // Settling the second payment ends the first one's poll, which would otherwise see the new
  // credit and report its own money a second time.
  expect(told).toEqual(['moneyAdded', 'waiting', 'moneyAdded']);
});

test.each([
  ['on show', rest],
  ['still awaited', async () => {}],
])('a sign-out ends a payment whose page is %s, and nothing more is told or asked', async (_case, wait) => {
  const end = deposit();
  await wait();
  await store.dispatch(signOut());
  expect([readInAppCheckoutUrl(), readPayAttempt()]).toEqual([null, null]);
  // Lets the wait after a closed page run out; by then there is no payment left to claim, so
  // nothing is told.
  await pass(800);
  await end;
  requests = [];
  await pass(5 * PAY_POLL_INTERVAL_MS);
  expect([told, requests, readInAppCheckoutUrl()]).toEqual([[], [], null]);
});

test('a page that comes after the sign-out is not the next user’s, even if that one asks for the same', async () => {
  const usual = globalThis.fetch;
  let late = '';
  let arrive = () => {};
  globalThis.fetch = async (...question) => {
    const answer = await usual(...question);
    // Read from a copy, because a body can be read once and the app still needs it.
    late = ((await answer.clone().json()) as { intentId: string }).intentId;
    await new Promise<void>((resolve) => (arrive = resolve));
    return answer;
  };
  void deposit();
  await rest();
  // Only the first user's session is held back; the requests that follow pass freely.
  globalThis.fetch = usual;
  await store.dispatch(signOut());
  await store.dispatch(sendOtp(TEST_PHONE));
  await store.dispatch(verifyOtp(TEST_CODE));

  void deposit();
  // The old answer is let go while the new user's equal request is under way, when the two could
  // most easily be mixed up.
  arrive();
  await rest();
  // Makes sure that the held answer really came; without its id the next check would prove
  // nothing.
  expect(late).not.toBe('');
  expect(readPayAttempt()?.intentId).not.toBe(late);
  expect(readInAppCheckoutUrl()).not.toBeNull();
});
