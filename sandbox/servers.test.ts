/*
 * Runs the sandbox servers in this process and talks to them as the app does, over HTTP and web
 * sockets. `ask` sends a request, `connect` collects the frames of a socket, and `newUser` gives
 * an account with its token; `control` and `servers` reach behind the API to set faults, move the
 * clock or read the world. One world serves all tests in turn, so orders placed and time passed
 * stay for those that follow, and a test that sets a lasting fault lifts it again at its end.
 */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import { bytesToB64url, sealHttpRequest, utf8Bytes } from '@/core/payloadCrypto';
import { createRealtimeWebSocket, readWsMessageText, safeWsSend } from '@/realtime/socket';
import { PAYLOAD_PUBLIC_KEY } from './encryption';
import { startServers, type Servers } from './servers';
import { TEST_CODE, TEST_PHONE } from './sessions';

let servers: Servers;
// Port 0 takes free ports for both servers, and the still clock moves with `advance` alone, so no
// tick changes the world in the middle of a test.
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(() => servers.stop());

type Answer = { status: number; body: any };

/**
 * Sends one request and reads the answer as JSON whatever its status, so an answer that is not
 * JSON rejects. Any body but undefined makes it a POST unless a method is named. The caller's
 * headers are spread last and win over those set here.
 */
async function ask(
  path: string,
  options: { token?: string; body?: unknown; method?: string; headers?: object } = {},
): Promise<Answer> {
  const { token, body, method = body === undefined ? 'GET' : 'POST', headers } = options;
  const response = await fetch(servers.url + path, {
    method,
    headers: {
      ...(token && { authorization: `Bearer ${token}` }),
      ...(body !== undefined && { 'content-type': 'application/json' }),
      ...headers,
    },
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  return { status: response.status, body: await response.json() };
}
const control = (name: string, body: object) => ask(`/_control/${name}`, { body });

let phones = 0;
/**
 * Counts up to a number not used before, +919000000001 and so on, so that no two callers share a
 * wallet or orders. The account is the server's own object: a test may read it or set its balance
 * directly.
 */
function newUser() {
  phones += 1;
  const { account, tokens } = servers.signIn(`+9190000${String(phones).padStart(5, '0')}`);
  return { account, token: tokens.accessToken };
}
/** A connection, with all that it was told. */
async function connect(path = '/v1/ws') {
  const socket = new WebSocket(servers.url.replace('http', 'ws') + path);
  const frames: any[] = [];
  // Listens before the opening is awaited, so that a frame sent right at the start is not lost.
  socket.on('message', (raw: Buffer) => frames.push(JSON.parse(raw.toString())));
  await once(socket, 'open');
  const send = (frame: unknown) => socket.send(JSON.stringify(frame));
  const subscribe = (fields: object) => send({ op: 'subscribe', ...fields });
  // Looks through all frames since the connection was made and waits for another message as long
  // as none fits. An old frame satisfies it at once, so `test` has to name what sets the awaited
  // one apart.
  const heard = async (channel: string, test: (data: any) => boolean) => {
    while (!frames.some((frame) => frame.channel === channel && test(frame.data)))
      await once(socket, 'message');
  };
  return { socket, frames, send, subscribe, heard };
}
/**
 * Takes the first open market with enough pace and a last YES price under 8.00, as prices count in
 * hundredths here. The search runs anew at each call, so a test that needs the same market twice
 * has to keep it.
 */
const liveMarket = () =>
  [...servers.world.openMarkets()].find(({ pace, lastYes }) => pace > 20 && lastYes < 800)!;
/**
 * `limitPrice` is a decimal string, while `exchange.place` takes hundredths: '1.00' here is 100
 * there.
 */
const buying = (marketNo: string, limitPrice: string, shares: number) => ({
  marketNo,
  outcomeId: `${marketNo}-yes`,
  tradeType: 1,
  orderType: 'limit',
  limitPrice,
  shares,
  expiryType: 'gtc',
  expiresAt: null,
});

describe('signing in', () => {
  test('a code makes an account with ₹1,000; its tokens are renewed once each', async () => {
    await ask('/v1/auth/phone/send', { body: { phone: TEST_PHONE } });
    // A wrong code does not spoil the sign-in: the right one still works in the next request.
    const wrong = await ask('/v1/auth/phone/verify', { body: { phone: TEST_PHONE, code: '000000' } });
    expect(wrong).toMatchObject({ status: 401, body: { message: 'Invalid code' } });
    const { body: tokens } = await ask('/v1/auth/phone/verify', {
      body: { phone: TEST_PHONE, code: TEST_CODE },
    });
    expect(tokens).toMatchObject({ referralApplied: false, expiresIn: 900 });
    const { body: wallet } = await ask('/v1/wallet', { token: tokens.accessToken });
    expect(wallet.wallets[0]).toMatchObject({ walletType: 'deposited', balance: '1000.00' });

    // Sends the same refresh token both times, so the second renewal fails because the first has
    // used it up.
    const renew = () => ask('/v1/auth/refresh', { body: { refreshToken: tokens.refreshToken } });
    expect((await renew()).status).toBe(200);
    expect((await renew()).status).toBe(401);
  });

  test('a remembered device signs in with the PIN alone, until five wrong ones', async () => {
    const { token } = newUser();
    const { body: device } = await ask('/v1/auth/pin/set', { token, body: { pin: '4711' } });
    const login = (pin: string) => ask('/v1/auth/pin/login', { body: { deviceKey: device.deviceKey, pin } });
    expect((await login('4711')).body.accessToken).toBeDefined();
    expect((await login('0000')).body).toMatchObject({ code: 'pin_incorrect', attemptsLeft: 4 });
    // The first wrong PIN left 4 attempts and these use them up, after which even the right PIN is
    // refused.
    for (let i = 0; i < 4; i += 1) await login('0000');
    expect((await login('4711')).body).toMatchObject({ code: 'pin_locked' });
  });

  test('tokens run out when time passes', async () => {
    const { token } = newUser();
    // One second more than the 900 that `expiresIn` promises. The clock is shared, so tokens of
    // earlier tests have run out as well.
    servers.advance(901_000);
    expect((await ask('/v1/wallet', { token })).status).toBe(401);
  });
});

test('an order moves wallet, position and book; repeated with its key it is the same order', async () => {
  const { token, account } = newUser();
  account.available.deposited = 1_000_000; // enough for whatever is offered
  const market = liveMarket();
  // Takes price and quantity from the book on offer, so that the order can ask for exactly 5
  // shares more than it will get at once.
  const best = (await ask(`/v1/markets/${market.marketNo}/orderbook/retail`)).body.data.bestExecutable.buyYes;
  const order = {
    token,
    body: buying(market.marketNo, best.price, best.qty + 5),
    headers: { 'idempotency-key': 'once' },
  };
  const placed = await ask('/v1/trading/orders', order);
  expect(placed.body).toMatchObject({ ok: true, matchedShares: best.qty, fillPrice: best.price });
  // The same key and body again: the answer has to be equal, and the balance below shows that the
  // order was charged once.
  expect(await ask('/v1/trading/orders', order)).toEqual(placed);

  const { body: context } = await ask(`/v1/trading/place-order-context/${market.marketNo}`, { token });
  // Rounds because a decimal price times 100 can miss the whole number: 4.35 * 100 gives
  // 434.99999999999994.
  const price = Math.round(Number(best.price) * 100);
  // The filled part is spent and the waiting 5 shares are locked at the same price, so the balance
  // falls by the whole order.
  expect(context.wallets[0].balanceMinor).toBe(1_000_000 - price * (best.qty + 5));
  expect(context.positions).toMatchObject([{ netShares: String(best.qty), outcomeKey: 'yes' }]);
  // Only a row that stands for a whole market names a side; the app would take the first one's for all.
  expect(context.positions[0]).not.toHaveProperty('side');
  // Status 2 goes with an order filled in part; the samples have 1 for one that waits untouched
  // and 3 for a filled one.
  expect(context.openOrders).toMatchObject([{ status: 2, matchedShares: best.qty, remainingShares: 5 }]);
  // The 5 shares left over now stand in the book themselves, as its first YES level.
  expect(context.retailBook.yesLevels[0]).toMatchObject({ price: best.price, qty: 5 });

  const { orderId } = placed.body;
  await ask(`/v1/trading/orders/${orderId}/cancel`, { token, body: { marketNo: market.marketNo } });
  expect(servers.order(orderId)).toMatchObject({
    status: 4,
    cancelReason: 'user_cancelled',
    lockedAmount: '0.00',
  });
});

test('a repeat that overtakes the first, or comes with it, is the same order', async () => {
  const { token, account } = newUser();
  const order = {
    token,
    body: buying(liveMarket().marketNo, '0.50', 5),
    headers: { 'idempotency-key': 'twice' },
  };
  // Holds back just one of the three requests, so that the others can pass it. Whichever comes
  // through first makes the order, and the rest have to answer with that one.
  await control('answers', { path: '/v1/trading/orders', method: 'POST', delayMs: 100, times: 1 });
  const place = () => ask('/v1/trading/orders', order);
  const [first, ...repeats] = await Promise.all([place(), place(), place()]);
  expect(first.body).toMatchObject({ ok: true });
  expect(repeats).toEqual([first, first]);
  // Equal answers alone would not prove it, so the account's own list is counted too.
  expect(account.orders).toHaveLength(1);
});

test.each([
  ['no shares', { shares: 0 }, 400, /shares must be >= 1/],
  ['a price off the scale', { limitPrice: '12' }, 400, /limitPrice must match/],
  ['an outcome of another market', { outcomeId: '1-yes' }, 400, /outcomeId/],
  ['a market that does not exist', { marketNo: '1' }, 404, /Market not found/],
  ['more than the balance', { limitPrice: '9.99', shares: 900 }, 402, /does not cover/],
  ['a date that is missing', { expiryType: 'datetime' }, 400, /expiresAt/],
  [
    'more than the limit, as an answer',
    { shares: 5000 },
    200,
    /^ORDER_SIZE_LIMIT: order of 5000 shares exceeds/,
  ],
])('an order is refused for %s', async (_case, fields, status, message) => {
  const { token, account } = newUser();
  const refused = await ask('/v1/trading/orders', {
    token,
    body: { ...buying(liveMarket().marketNo, '0.10', 1), ...fields },
  });
  expect(refused).toMatchObject({ status, body: { message: expect.stringMatching(message) } });
  // A refusal leaves nothing behind: no order, and the full 1,000.00 in hundredths.
  expect([account.orders, account.available.deposited]).toEqual([[], 100_000]);
});

test('the channels tell of an order in its order, and of what it did to the market', async () => {
  const { token, account } = newUser();
  const market = liveMarket();
  const { socket, frames, subscribe, heard } = await connect();
  subscribe({ channel: 'user', accessToken: token });
  subscribe({ channel: 'market', marketNo: market.marketNo });
  subscribe({ channel: 'catalog' });
  // Waits for the answer to the last of the three subscriptions, so that the order is not placed
  // before the channels listen.
  await heard('catalog', (data) => data.cards[market.marketNo].status === 'open');

  // The price of the first offer, so that the buy is filled at once and its whole story can be
  // told.
  const price = (market.asks[0]!.yesPrice / 100).toFixed(2);
  // Read before the order, because `market` is the server's live object and its count grows with
  // the trade.
  const before = market.tradeCount;
  await ask('/v1/trading/orders', { token, body: buying(market.marketNo, price, 5) });
  await heard('market', (data) => data.tradeTotal === before + 1 && data.lastPrice.yes === price);
  await heard('catalog', (data) => data.marketNo === market.marketNo && data.yesRealtimePrice === price);

  const told = frames.filter(({ channel }) => channel === 'user').map(({ data }) => data);
  expect(told.map(({ eventType }) => eventType)).toEqual([
    'FUNDS_LOCKED',
    'ORDER_PLACED',
    'ORDER_MATCHED',
    'FUNDS_SPENT',
  ]);
  expect(told[2]).toMatchObject({
    userId: account.id,
    notificationAction: 'fully_filled',
    payload: { matchedShares: 5, fillPrice: price },
  });
  // Frames without `data` have no number. Comparing with the sorted set proves that the numbers
  // strictly rise: a repeated one makes the set shorter, and a late one changes the order.
  const numbers = frames.flatMap(({ data }) => (data ? [data.seq] : []));
  expect(numbers).toEqual([...new Set(numbers)].sort((a, b) => a - b));
  socket.close();
});

test('the inbox tells each side of a sale of its own order', async () => {
  const [seller, buyer] = [newUser(), newUser()];
  const market = liveMarket();
  const { exchange } = servers.world;
  const order = { market, side: 'yes', shares: 5 } as const;
  // The seller needs shares first and buys them from the best offer.
  exchange.place({ ...order, account: seller.account, intent: 'buy', price: market.asks[0]!.yesPrice });
  // Clears all bids, so that the sale below meets the buyer's order and no other. The loop relies
  // on `cancel` to take the order out of `bids`.
  while (market.bids[0]) exchange.cancel(market.bids[0]);
  const bought = exchange.place({ ...order, account: buyer.account, intent: 'buy', price: 100 });
  const sold = exchange.place({ ...order, account: seller.account, intent: 'sell', price: 100 });
  // Reads the first row as the newest. One trade makes a row for both sides, and each has to name
  // the reader's own order.
  const newest = async ({ token }: typeof seller) =>
    (await ask('/v1/me/notifications', { token })).body.data[0].metadata.orderId;
  expect([await newest(seller), await newest(buyer)]).toEqual([sold.orderId, bought.orderId]);
});

test('a channel out of order refuses or stays silent, and lets everybody come again when it is mended', async () => {
  const market = liveMarket();
  const fault = (what: string | null) => control('channels/market', { fault: what });
  // The ping follows the subscription, so its pong marks the point by which a refusal must have
  // come.
  const visit = async () => {
    const connection = await connect();
    connection.subscribe({ channel: 'market', marketNo: market.marketNo });
    connection.send({ op: 'ping' });
    return connection;
  };
  await fault('down');
  const refused = await visit();
  while (!refused.frames.some(({ op }) => op === 'pong')) await once(refused.socket, 'message');
  expect(refused.frames.map(({ op }) => op)).toEqual(['connected', 'error', 'pong']);

  // Starts to listen before the fault is lifted, since the socket may close before the control
  // request has its answer.
  const ends = once(refused.socket, 'close');
  await fault(null);
  await ends;
  const heard = await visit();
  await heard.heard('market', ({ status }) => status === 'open');
  // Greeting, market and pong make three frames; all have to be in before the channel falls
  // silent, or the count below would be wrong.
  while (heard.frames.length < 3) await once(heard.socket, 'message');

  await fault('mute');
  heard.send({ op: 'ping' });
  // Two changes that a working channel would tell of. The second also leaves the market open for
  // the tests that follow.
  servers.world.exchange.suspend(market);
  servers.world.exchange.reopen(market);
  // Silence cannot be awaited, so a frame that should not come gets 100 ms to show itself.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect([heard.frames.length, heard.socket.readyState]).toEqual([3, WebSocket.OPEN]);
  await fault(null);
});

test('the pages of a market’s trades hold all that it counts, the newest first', async () => {
  const { longTexts } = servers.world.examples;
  expect(longTexts!.tradeCount).toBeGreaterThanOrEqual(25);
  for (const { marketNo, tradeCount, tradeVolume } of [longTexts!, liveMarket()]) {
    const rows: any[] = [];
    // Starts at 1 so that the first page is asked for; from then on the server's own total counts.
    let total = 1;
    while (rows.length < total) {
      const { body } = await ask(`/v1/markets/${marketNo}/trades?limit=400&offset=${rows.length}`);
      rows.push(...body.data);
      // An empty page ends the loop, which would otherwise ask for the same offset for ever if the
      // total were too high.
      total = body.data.length > 0 ? body.total : 0;
    }
    // Counts distinct ids, so that a trade shown on two pages cannot stand in for one that is left
    // out.
    expect(new Set(rows.map(({ tradeId }) => tradeId)).size).toBe(tradeCount);
    // Adds up whole hundredths, because sums of decimals drift: 0.1 + 0.2 is not 0.3.
    const paid = rows.reduce((all, { totalAmount }) => all + Math.round(totalAmount * 100), 0);
    expect(paid).toBe(tradeVolume);
    const times = rows.map(({ createdAt }) => Date.parse(createdAt));
    // `toSorted` makes a copy; `sort` would reorder `times` itself, and the comparison would
    // always hold.
    expect(times).toEqual(times.toSorted((a, b) => b - a));
  }
});

test('a mark is told to whoever came after it was last told', async () => {
  const market = liveMarket();
  const { exchange } = servers.world;
  const isSuspended = (data: any) => data.marketNo === market.marketNo && data.status === 'suspended';
  for (const _visitor of ['first', 'second']) {
    const { socket, subscribe, heard } = await connect();
    subscribe({ channel: 'catalog' });
    await heard('catalog', (data) => data.cards?.[market.marketNo].status === 'open');
    exchange.suspend(market);
    await heard('catalog', isSuspended);
    socket.close();
    // The server learns of the closing a little later. The market must reopen with nobody
    // subscribed: then the last status told is still 'suspended', and the second visitor has to
    // hear of the new suspension all the same.
    while (servers.live.hasSubscribers('catalog', 'all')) await new Promise(setImmediate);
    exchange.reopen(market);
  }
});

test('the list of hot events holds those with a hot market', async () => {
  const { body } = await ask('/v1/events?tag=hot&fields=compact&limit=500');
  const hot = [...servers.world.openMarkets()].filter(({ tagSlugs }) => tagSlugs.includes('hot'));
  // With no hot market the check below would pass without proving anything.
  expect(hot.length).toBeGreaterThan(0);
  const listed = body.data.map(({ eventNo }: any) => eventNo);
  // Checks one direction: each event with a hot market is listed, while further events in the list
  // do no harm.
  expect(listed).toEqual(expect.arrayContaining(hot.map(({ event }) => event.eventNo)));
});

test('the football channel tells of a match once at first, then minute by minute', async () => {
  // `jumpTo` moves the match as well as answering whether it could, so the search changes the
  // match it finds.
  const match = [...servers.world.footballMatches.values()].find((one) => one.jumpTo('firstHalf'))!;
  const { socket, frames, subscribe } = await connect();
  const matchId = `f${match.event.eventNo}`;
  // No match has the number 0, so the first subscription brings the error in frame 1 and the
  // second the state in frame 2, after the greeting.
  for (const marketNo of ['f0', matchId]) subscribe({ channel: 'football', marketNo });
  while (frames.length < 3) await once(socket, 'message');
  expect(frames[1]).toMatchObject({ op: 'error', code: 'invalid_subscribe' });
  const { data: first } = frames[2];
  expect(first).toMatchObject({ v: 1, matchId, status: 'live', hasLiveData: true });
  // These 20 seconds bring two minutes of play, and each has to arrive in a frame of its own.
  servers.advance(20_000);
  while (frames.length < 5) await once(socket, 'message');
  expect(frames.slice(3).map(({ data }) => data.minute)).toEqual([first.minute + 1, first.minute + 2]);
  socket.close();
});

test('the price feed answers after a request that makes no sense', async () => {
  const { socket, frames, send } = await connect('/ws/api/v2');
  const method = 'public/get_tradingview_chart_data';
  const end_timestamp = servers.now();
  // Ten minutes at one candle a minute give 11 values, because both ends count.
  const params = { resolution: '1', start_timestamp: end_timestamp - 600_000, end_timestamp };
  // The first two are nonsense, and the feed has to survive them to answer the third, known by its
  // `id`.
  for (const frame of [null, { method, params: null }, { id: 1, method, params }]) send(frame);
  while (frames.length < 3) await once(socket, 'message');
  expect(frames[2]).toMatchObject({ id: 1, result: { status: 'ok' } });
  expect(frames[2].result.close).toHaveLength(11);
  socket.close();
});

test('in maintenance only signing in and cancelling work, except for testers', async () => {
  const { token, account } = newUser();
  const market = liveMarket();
  // The order has to exist before maintenance begins, since none can be placed during it.
  const { body } = await ask('/v1/trading/orders', { token, body: buying(market.marketNo, '0.05', 1) });
  await control('maintenance', { on: true, message: 'New engine', eta: '2028-01-07T18:00:00Z' });
  expect(await ask('/v1/events')).toMatchObject({
    status: 503,
    body: { code: 'maintenance_mode', message: 'New engine' },
  });
  expect((await ask('/v1/app/maintenance')).body.data).toMatchObject({ enabled: true, bypass: false });
  expect((await ask(`/v1/trading/orders/${body.orderId}/cancel`, { token, body: {} })).status).toBe(200);
  // The same token that belongs to a listed phone now gets through while maintenance goes on.
  await control('maintenance', { on: true, testers: [account.phone] });
  expect((await ask('/v1/wallet', { token })).status).toBe(200);
  // Left on, it would turn away the requests of the tests below.
  await control('maintenance', { on: false });
});

test('a test can spoil answers, for as many requests as it wants', async () => {
  await control('answers', { path: '/v1/events', status: 500, times: 1 });
  expect((await ask('/v1/events')).status).toBe(500);
  expect((await ask('/v1/events')).status).toBe(200);
});

test('a sealed request is opened, and its answer is sealed for the sender alone', async () => {
  const secret = crypto.getRandomValues(new Uint8Array(32));
  const serverKey = new Uint8Array(Buffer.from(PAYLOAD_PUBLIC_KEY, 'base64url'));
  const iv = crypto.getRandomValues(new Uint8Array(12));
  // The phone is too short on purpose: a refusal that names the pattern proves that the server
  // opened the envelope and read what was in it.
  const { envelope, openResponse } = sealHttpRequest(utf8Bytes('{"phone":"12"}'), secret, serverKey, iv);
  const headers = { 'x-velun-enc': '1' };
  const { status, body } = await ask('/v1/auth/phone/send', { body: envelope, headers });
  expect(status).toBe(400);
  // `openResponse` belongs to this one sealed request, and the status above was readable without
  // it.
  const opened = JSON.parse(Buffer.from(openResponse(body.iv, body.ct)).toString());
  expect(opened.message).toMatch('phone must match pattern');
  expect(bytesToB64url(serverKey)).toBe(PAYLOAD_PUBLIC_KEY);
});

test('a build that seals its frames talks to the live channels like any other', async () => {
  // Set before the socket is made. Neither these variables nor the global class are put back, so a
  // test added below would run with them.
  process.env.EXPO_PUBLIC_PAYLOAD_ENC = 'true';
  process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY = PAYLOAD_PUBLIC_KEY;
  process.env.EXPO_PUBLIC_USER_APP_ORIGIN = 'http://localhost:8787';
  globalThis.WebSocket = WebSocket as never;
  const socket = createRealtimeWebSocket(`${servers.url.replace('http', 'ws')}/v1/ws`);
  const sent: string[] = [];
  const read: string[] = [];
  // Keeps each frame twice, as it came over the wire and as the app reads it, to compare the two
  // at the end.
  socket.onmessage = async ({ data }) => {
    sent.push(data);
    read.push((await readWsMessageText(data, socket)) ?? 'unreadable');
  };
  const heard = async (op: string) => {
    while (!read.some((text) => text.includes(`"op":"${op}"`))) await once(socket as never, 'message');
  };
  await once(socket as never, 'open');
  safeWsSend(socket, { op: 'subscribe', channel: 'market', marketNo: liveMarket().marketNo });
  await heard('snapshot');
  safeWsSend(socket, { op: 'ping' });
  await heard('pong');
  // A frame that shows its `op` on the wire was not sealed. The first two may do so; the snapshot
  // and the pong were read by the app but must not appear here.
  expect(sent.filter((text) => text.includes('"op"')).map((text) => JSON.parse(text).op)).toEqual([
    'connected',
    'hello',
  ]);
  socket.close();
});
