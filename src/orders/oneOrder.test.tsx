import fc from 'fast-check';

import type { PlaceOrderAnswer, PlaceOrderRequest } from '@/api/trading';
import { coercePlaceOrderReply } from '@/api/trading';
import { OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ApiError } from '@/core/errors';
import { store } from '@/core/store';
import { initI18n } from '@/i18n';
import { BUY, SELL } from '@/market/orders';

import { anOrder } from '../../sandbox/samples/trading';
import { lookForLostOrders, onLostOrderPlaced } from './lookForOrders';
import { type OrderAnswer, type OrderToPlace, submitTradeOrder } from './placeOrder';

/** What the line makes of one request. */
interface Fate {
  /** Null when it never arrives. */
  arrivesAfterMs: number | null;
  /** Null when the answer never comes through. */
  answerTakesMs: number | null;
  /** So long the phone waits before it gives up. */
  failsAfterMs: number;
}

interface Step {
  side: 'yes' | 'no';
  tradeType: typeof BUY | typeof SELL;
  shares: number;
  price: number;
  fate: Fate;
  /** Of each request that repeats the first. */
  later: Fate;
  /** Before the next step. */
  pauseMs: number;
  /** Whether the list can be read from now on, and by how much it trails. */
  listsTrailMs: number | null;
  /** So long a strict server works on an order. */
  workMs?: number;
}

/** More are refused. */
const MOST_SHARES = 30;
/**
 * "kept": a refusal is given again to whatever bears its key. "strict": so it is, but the key is refused while its first
 * request is worked on, and later for other terms.
 */
type Rules = 'kept' | 'fresh' | 'strict';
const refusal = (status: number, message: string): PlaceOrderAnswer => ({
  error: { status, data: new ApiError(message, status) },
});

interface Booked extends PlaceOrderRequest {
  orderId: string;
  atMs: number;
}

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

function aServer(rules: Rules) {
  const books: Booked[] = [];
  const asked = new Map<string, string>();
  const answers = new Map<string, PlaceOrderAnswer>();
  const server = {
    books,
    listsTrailMs: 0 as number | null,
    workMs: 0,
    async place(key: string, body: PlaceOrderRequest): Promise<PlaceOrderAnswer> {
      const earlier = answers.get(key);
      const text = JSON.stringify(body);
      if (rules === 'strict' && asked.has(key)) {
        if (!earlier) return refusal(409, 'A request with this key is in progress');
        if (asked.get(key) !== text) return refusal(422, 'This key was used for another request');
      }
      if (earlier) return earlier;
      asked.set(key, text);
      if (rules === 'strict') await wait(server.workMs);
      if (body.shares > MOST_SHARES) {
        const answer = refusal(409, 'POSITION_LIMIT: full');
        if (rules !== 'fresh') answers.set(key, answer);
        return answer;
      }
      const orderId = `o-${books.length + 1}`;
      books.push({ ...body, orderId, atMs: Date.now() });
      const answer = { data: coercePlaceOrderReply({ ok: true, orderId, matchedShares: 0 }) };
      answers.set(key, answer);
      return answer;
    },
    list() {
      const { listsTrailMs } = server;
      if (listsTrailMs === null) return OFFLINE;
      // Refused for its terms, a key doesn't tell whether an order stands: only a list that trails by little does.
      const trailMs = rules === 'strict' ? Math.min(listsTrailMs, 1000) : listsTrailMs;
      const listed = books.filter(({ atMs }) => Date.now() - atMs >= trailMs);
      const data = listed.map(({ atMs, ...order }) =>
        anOrder({ ...order, createdAt: new Date(atMs).toISOString() }),
      );
      return { body: { data, total: data.length } };
    },
  };
  return server;
}

type Server = ReturnType<typeof aServer>;

async function sendOver(server: Server, fate: Fate, { idempotencyKey, body }: OrderToPlace) {
  const { arrivesAfterMs, answerTakesMs, failsAfterMs } = fate;
  const lost: PlaceOrderAnswer = { error: { status: 0, data: OFFLINE } };
  const arrived =
    arrivesAfterMs === null
      ? new Promise<never>(() => {})
      : wait(arrivesAfterMs).then(() => server.place(idempotencyKey, body));
  const answered = arrived.then(async (answer) => {
    await wait(answerTakesMs ?? 1e6);
    return answer;
  });
  return Promise.race([answered, wait(failsAfterMs).then(() => lost)]);
}

const wishOf = ({ outcomeId, tradeType }: PlaceOrderRequest) => `${outcomeId} ${tradeType}`;

let userId = 100;

async function play(steps: readonly Step[], rules: Rules) {
  userId += 1;
  const server = aServer(rules);
  serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: `${userId}` } },
    'GET /v1/trading/orders': () => server.list(),
  });
  await store.dispatch(completeSignIn(tokenAnswer('a')));
  /** When the user first read of each order. */
  const readAtMs = new Map<string, number>();
  const faults: string[] = [];
  const read = (orderId: string) => readAtMs.set(orderId, readAtMs.get(orderId) ?? Date.now());
  const stop = onLostOrderPlaced(({ orderId }) => {
    if (readAtMs.has(orderId)) faults.push(`${orderId} is news twice`);
    read(orderId);
    return true;
  });

  const placed = new Set<string>();
  const pressedAtMs: number[] = [];
  function judge(step: Step, answer: OrderAnswer) {
    if (answer.outcome === 'placed') {
      const order = server.books.find(({ orderId }) => orderId === answer.orderId);
      if (!order || placed.has(order.orderId)) faults.push(`"placed", but not this one: ${answer.orderId}`);
      else if (order.shares !== step.shares || Number(order.limitPrice) !== step.price)
        faults.push(`${order.orderId} has other terms`);
      placed.add(answer.orderId!);
      read(answer.orderId!);
    } else if (answer.outcome === 'heldBack') {
      const rows = answer.earlier ?? [];
      const sharesOf = (orders: readonly { shares: number }[]) =>
        orders.reduce((sum, { shares }) => sum + shares, 0);
      const count = sharesOf(rows);
      const told = Number(/\d+/.exec(answer.failure!.message));
      // Of some another press has heard before, without their rows.
      const heardOf = sharesOf(server.books.filter(({ orderId }) => readAtMs.has(orderId)));
      if (told < count || told > count + heardOf) faults.push(`${told} shares told, but ${count} stand`);
      for (const { orderId } of rows) read(orderId);
    } else if (answer.outcome === 'refused' && step.shares <= MOST_SHARES) faults.push('refused for nothing');
  }

  const presses: Promise<void>[] = [];
  for (const step of steps) {
    server.listsTrailMs = step.listsTrailMs;
    server.workMs = step.workMs ?? 50;
    const { side, tradeType, shares, price, pauseMs } = step;
    let { fate } = step;
    pressedAtMs.push(Date.now());
    const answer = submitTradeOrder({
      marketId: '101',
      side,
      tradeType,
      qty: shares,
      orderKind: 'limit',
      limitPrice: price,
      outcomes: [
        { id: '101-yes', outcomeKey: 'yes' },
        { id: '101-no', outcomeKey: 'no' },
      ],
      submitOrder: async (order) => {
        const { data, error } = await order.send!(() => {
          const answer = sendOver(server, fate, order);
          fate = step.later;
          return answer;
        });
        if (error) throw error.data as Error;
        return data!;
      },
    });
    const told = answer.then(async (known) => {
      if (known.outcome === 'heldBack') await wait(1); // whoever has ordered hears it at the same moment
      judge(step, known);
    });
    presses.push(told);
    await jest.advanceTimersByTimeAsync(pauseMs);
  }
  await jest.advanceTimersByTimeAsync(200_000); // a press may send three times, and wait for each answer
  await Promise.all(presses);
  server.listsTrailMs = 0;
  void lookForLostOrders();
  await jest.advanceTimersByTimeAsync(120_000);
  stop();
  await store.dispatch(signOut());

  for (const [index, order] of server.books.entries()) {
    if (!readAtMs.has(order.orderId)) faults.push(`nobody told of ${order.orderId}`);
    const before = server.books.slice(0, index).findLast((other) => wishOf(other) === wishOf(order));
    // Its press came after the news of the one before, or else one wish has become two orders.
    if (!before) continue;
    const newsAtMs = readAtMs.get(before.orderId) ?? Infinity;
    if (!pressedAtMs.some((atMs) => atMs >= newsAtMs && atMs <= order.atMs))
      faults.push(`${order.orderId} beside ${before.orderId}`);
  }
  return faults;
}

const someMs = (...choices: number[]) => fc.constantFrom(...choices);
const LONG_MS = 20_000;
const aFate: fc.Arbitrary<Fate> = fc.record({
  arrivesAfterMs: fc.option(someMs(50, 50, 3000, LONG_MS)),
  answerTakesMs: fc.option(someMs(50, 4000, 20_000)),
  failsAfterMs: someMs(100, 2000, 30_000),
});
const aStep: fc.Arbitrary<Step> = fc.record({
  side: fc.constantFrom('yes' as const, 'yes' as const, 'no' as const),
  tradeType: fc.constantFrom(BUY, BUY, SELL) as fc.Arbitrary<typeof BUY | typeof SELL>,
  shares: fc.constantFrom(10, 10, 20, 40),
  price: fc.constantFrom(6.2, 6.2, 6.3),
  fate: aFate,
  later: aFate,
  pauseMs: someMs(700, 3000, 6000, 12_000, 40_000),
  listsTrailMs: fc.option(someMs(0, 1500, 3500, 9000)),
  workMs: someMs(50, 50, 4000, 9000),
});

/** A larger order arrives before the first one, which is then given its refusal. */
const overtaken: Step[] = [
  { shares: 10, fate: { arrivesAfterMs: LONG_MS, answerTakesMs: 50, failsAfterMs: 30_000 } },
  { shares: 40, fate: { arrivesAfterMs: 50, answerTakesMs: null, failsAfterMs: 100 } },
].map((step) => ({
  ...step,
  later: step.fate,
  side: 'yes',
  tradeType: BUY,
  price: 6.2,
  pauseMs: 700,
  listsTrailMs: null,
}));

/** No answer comes through, and no list; then more is ordered, on a line that is fine again. */
const unseen: Step[] = [
  { shares: 10, pauseMs: 40_000, fate: { arrivesAfterMs: 50, answerTakesMs: null, failsAfterMs: 2000 } },
  { shares: 20, pauseMs: 700, fate: { arrivesAfterMs: 50, answerTakesMs: 50, failsAfterMs: 30_000 } },
].map((step) => ({ ...step, later: step.fate, side: 'yes', tradeType: BUY, price: 6.2, listsTrailMs: null }));

/** Two presses, both refused under the key that they share, go on to a new one at the same time. */
const together: Step[] = [
  { shares: 40, pauseMs: 3700, fate: { arrivesAfterMs: 50, answerTakesMs: 4000, failsAfterMs: 30_000 } },
  { shares: 10, pauseMs: 700, fate: { arrivesAfterMs: 50, answerTakesMs: 50, failsAfterMs: 30_000 } },
].map((step) => ({ ...step, later: step.fate, side: 'yes', tradeType: BUY, price: 6.2, listsTrailMs: 0 }));

beforeAll(() => initI18n());

test('whatever the line does, one wish is one order, and the user reads the truth of it', async () => {
  await fc.assert(
    fc.asyncProperty(
      fc.array(aStep, { minLength: 2, maxLength: 5 }),
      fc.constantFrom<Rules>('kept', 'fresh', 'strict'),
      async (steps, rules) => {
        // Refused anew for every press, a key doesn't tell of one that is still on its way.
        const isNever = ({ fate, later }: Step) =>
          rules === 'fresh' && [fate, later].some(({ arrivesAfterMs }) => arrivesAfterMs === LONG_MS);
        fc.pre(!steps.some(isNever));
        expect(await play(steps, rules)).toEqual([]);
      },
    ),
    {
      numRuns: 150,
      examples: [overtaken, unseen, together].map((steps) => [steps, 'kept']),
    },
  );
});
