import { coercePlaceOrderReply, type PlaceOrderAnswer } from '@/api/trading';
import { ApiError } from '@/core/errors';
import { store } from '@/core/store';
import { networkActions } from '@/core/store/network';

import { sendUntilKnown } from './sendUntilKnown';
import { newPress, type OpenKey } from './sentOrders';

const YES: PlaceOrderAnswer = { data: coercePlaceOrderReply({ orderId: 'o-1' }) };
const NO: PlaceOrderAnswer = { data: coercePlaceOrderReply({ ok: false, message: 'POSITION_LIMIT: full' }) };
const failure = (status: number): PlaceOrderAnswer => ({
  error: { status, data: new ApiError(`HTTP ${status}`, status) },
});
const [LOST, WORKED_ON, NO_TOKEN, BUSY] = [0, 409, 401, 429].map(failure) as [
  PlaceOrderAnswer,
  PlaceOrderAnswer,
  PlaceOrderAnswer,
  PlaceOrderAnswer,
];

type Try = [takesMs: number, answer: PlaceOrderAnswer];

const body = {
  marketNo: '101',
  outcomeId: '101-yes',
  tradeType: 1,
  orderType: 'limit',
  shares: 10,
  expiresAt: null,
};
const aPress = (ageMs: number) => ({
  ...newPress(body as Parameters<typeof newPress>[0]),
  atMs: Date.now() - ageMs,
});

/** What it comes to, after how many seconds and tries. The last of `script` holds for all further tries. */
async function send(script: Try[], ...agesMs: number[]) {
  const key: OpenKey = { idempotencyKey: 'k-1', presses: (agesMs.length > 0 ? agesMs : [0]).map(aPress) };
  const sentAtMs = Date.now();
  let tries = 0;
  const once = () => {
    const [takesMs, answer] = script[Math.min(tries, script.length - 1)]!;
    tries += 1;
    return new Promise<PlaceOrderAnswer>((resolve) => setTimeout(resolve, takesMs, answer));
  };
  const end = { seconds: 0, isPlaced: null as boolean | null, isSure: false };
  void sendUntilKnown(once, key).then(({ isPlaced, isSure }) =>
    Object.assign(end, { isPlaced, isSure, seconds: (Date.now() - sentAtMs) / 1000 }),
  );
  await jest.advanceTimersByTimeAsync(60_000);
  return { ...end, tries };
}

const NEVER = 1e9;

test.each<[string, Try[], { isPlaced: boolean | null; isSure?: boolean; tries?: number }, [number, number]]>([
  ['a yes', [[300, YES]], { isPlaced: true, tries: 1 }, [0.3, 0.3]],
  ['a no', [[300, NO]], { isPlaced: false, isSure: true, tries: 1 }, [0.3, 0.3]],
  [
    'a yes after a failure',
    [
      [100, LOST],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [0.4, 1],
  ],
  [
    'a yes after silence',
    [
      [NEVER, LOST],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [5, 5.2],
  ],
  [
    'the first one’s late yes',
    [
      [9000, YES],
      [100, WORKED_ON],
    ],
    { isPlaced: true },
    [9, 9],
  ],
  [
    'a yes after it was worked on unseen',
    [
      [100, LOST],
      [100, WORKED_ON],
      [100, WORKED_ON],
      [100, YES],
    ],
    { isPlaced: true },
    [1, 5],
  ],
  [
    'a no to each repeat',
    [
      [100, LOST],
      [100, NO],
    ],
    { isPlaced: false, isSure: false },
    [15, 16],
  ],
  [
    'no token for a while',
    [
      [100, NO_TOKEN],
      [100, NO_TOKEN],
      [100, YES],
    ],
    { isPlaced: true, tries: 3 },
    [1, 3],
  ],
  ['no token at all', [[100, NO_TOKEN]], { isPlaced: null }, [15, 16]],
  [
    'a server that is busy for a while',
    [
      [100, BUSY],
      [100, YES],
    ],
    { isPlaced: true, tries: 2 },
    [0.4, 1],
  ],
  ['a server that is busy', [[100, BUSY]], { isPlaced: false, isSure: true }, [5, 6]],
  [
    'a busy server after a failure',
    [
      [100, LOST],
      [100, BUSY],
    ],
    { isPlaced: null },
    [5, 7],
  ],
  ['no answer', [[100, LOST]], { isPlaced: null }, [15, 16]],
  ['silence', [[NEVER, LOST]], { isPlaced: null, tries: 3 }, [30, 30]],
])('it asks until it knows: %s', async (_case, script, expected, [from, to]) => {
  const end = await send(script);
  expect(end).toMatchObject(expected);
  expect(end.seconds).toBeGreaterThanOrEqual(from);
  expect(end.seconds).toBeLessThanOrEqual(to);
});

test('a no counts at once only where no other press has borne the key for long', async () => {
  expect(await send([[100, NO]], 60_000, 0)).toMatchObject({ isPlaced: false, isSure: false, seconds: 0.1 });
  expect((await send([[100, NO]], 4000, 0)).seconds).toBeGreaterThan(10);
});

test('a press whose turn comes late isn’t sent', async () => {
  expect(await send([[100, YES]], 16_000)).toMatchObject({ isPlaced: null, tries: 0 });
});

test('it stops when the phone is offline', async () => {
  store.dispatch(networkActions.setNetworkStatus({ isConnected: false, isInternetReachable: false }));
  expect(await send([[100, LOST]])).toMatchObject({ isPlaced: null, tries: 1 });
});
