import { act, cleanup, render } from '@testing-library/react-native';
import { useEffect } from 'react';

import { tradingApi } from '@/api/trading';
import { OFFLINE, serve, tokenAnswer, type FakeAnswer, type FakeRequest } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { currentAppAlert, dismissAppAlert, ToastContext } from '@/core/show';
import { liveStore, store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { resetRealtime, setMarketSnapshot } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { type TradeRequest, uiActions, useTradeRequest } from '@/core/store/ui';
import { initI18n } from '@/i18n';
import { mapMarketDetailPayload } from '@/market/mappers';
import type { MarketLiveSnapshot } from '@/market/types';
import { isOwnOrderEcho, subscribeMarketOrderPlaced } from '@/orders/ownOrders';
import { getPendingPlacedOrdersSnapshot } from '@/orders/pendingOrders';

import { aMarketDetail, aRetailBook } from '../../../sandbox/samples/markets';
import { aPosition } from '../../../sandbox/samples/trading';
import { useTradeSheetActions, useTradeSheetData } from './tradeSheetContexts';
import { TradeSheetProvider } from './TradeSheetProvider';
import { useTradeOutcome } from './useTradeOutcome';

const PLACE = 'POST /v1/trading/orders';
const market = mapMarketDetailPayload(aMarketDetail());
const toast = { show: jest.fn(), showWithAction: jest.fn() };

let sheet: ReturnType<typeof useTradeSheetData> & ReturnType<typeof useTradeSheetActions>;
function Probe() {
  const shown = { ...useTradeSheetData(), ...useTradeSheetActions() };
  useEffect(() => {
    sheet = shown;
  });
  return null;
}

/** The sheet without its looks. Pulling it down takes the request away, as it does in the app. */
function Sheet() {
  const request = useTradeRequest();
  const close = () => store.dispatch(uiActions.clearTradeRequest());
  const shown = request && { ...market, id: request.marketNo };
  const onConfirm = useTradeOutcome({ request, market: shown, dismiss: close });
  if (!request || !shown) return null;
  const { side, intent, nonce, ...rest } = request;
  return (
    <TradeSheetProvider
      key={nonce}
      {...rest}
      market={shown}
      initialSide={side}
      initialIntent={intent}
      resetKey={nonce}
      onConfirm={onConfirm}
      onClose={close}
    >
      <Probe />
    </TradeSheetProvider>
  );
}

const settle = (ms = 300) => act(async () => jest.advanceTimersByTimeAsync(ms));

type Answer = FakeAnswer | Promise<FakeAnswer> | ((request: FakeRequest) => FakeAnswer | Promise<FakeAnswer>);
let answer: Answer;
let context: Record<string, unknown>;
let risk: object | null;
let requests: FakeRequest[];
const orders = () => requests.filter(({ route }) => route === PLACE);
const placed = (fields = {}) => ({ body: { ok: true, orderId: 'o-9', matchedShares: 10, ...fields } });

async function open(fields: Partial<TradeRequest> = {}) {
  await act(async () => {
    jest.advanceTimersByTime(1); // each request has a time of its own
    store.dispatch(uiActions.requestTrade({ ...market, id: fields.marketNo ?? '101' }, fields.side ?? 'yes'));
    const request = store.getState().ui.tradeRequest!;
    store.dispatch({ type: uiActions.requestTrade.type, payload: { ...request, ...fields } });
  });
  await settle();
}

beforeEach(async () => {
  await initI18n();
  answer = placed();
  risk = null;
  context = {
    ok: true,
    data: {
      status: 'open',
      outcomes: [
        { id: '101-yes', outcomeKey: 'yes' },
        { id: '101-no', outcomeKey: 'no' },
      ],
    },
    wallets: [{ walletType: 'deposited', balanceMinor: 100_000 }],
    positions: [aPosition({ netShares: '35', outcomeId: '101-no', outcomeKey: 'no' })],
    retailBook: aRetailBook(),
  };
  const contextAnswer = () => ({ body: context });
  requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/risk-status': () => ({ body: { data: risk } }),
    'GET /v1/trading/orders': { body: { data: [], total: 0 } },
    'GET /v1/trading/place-order-context/101': contextAnswer,
    'GET /v1/trading/place-order-context/102': contextAnswer,
    [PLACE]: (request) => (typeof answer === 'function' ? answer(request) : answer),
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  render(
    <StoreProviders>
      <ToastContext value={toast}>
        <Sheet />
      </ToastContext>
    </StoreProviders>,
  );
});

afterEach(async () => {
  cleanup();
  for (let alert = currentAppAlert(); alert; alert = currentAppAlert()) dismissAppAlert(alert.id);
  store.dispatch(uiActions.clearTradeRequest());
  liveStore.dispatch(resetRealtime());
  await act(async () => store.dispatch(signOut()));
  store.dispatch(userApi.util.resetApiState());
  jest.clearAllMocks();
});

test('two fast taps are one order', async () => {
  await open();
  act(() => {
    sheet.place();
    sheet.place();
  });
  expect(sheet.submitting).toBe(true);
  const { place } = sheet;
  await settle();
  act(() => place()); // the sheet was still sliding away
  await settle();
  expect(orders().map(({ body }) => body)).toEqual([
    {
      marketNo: '101',
      outcomeId: '101-yes',
      tradeType: 1,
      orderType: 'limit',
      limitPrice: '6.20',
      shares: 10,
      expiryType: 'gtc',
      expiresAt: null,
    },
  ]);
  expect(store.getState().ui.tradeRequest).toBeNull();
});

test('a lost answer and a second confirm are one order, though the market moves', async () => {
  const keys = () => orders().map(({ headers }) => headers['idempotency-key']);
  answer = OFFLINE;
  await open();
  act(() => sheet.place());
  await settle();
  expect(sheet).toMatchObject({
    tradeError: 'Network request failed, please check your network',
    submitting: false,
  });
  tick('6.80');
  answer = placed();
  act(() => sheet.place());
  await settle();
  await open({ initialLimitPrice: 6.2 });
  act(() => sheet.place());
  await settle();
  const [first, second, third] = keys();
  expect(first).toBeTruthy();
  expect(second).toBe(first);
  expect(third).not.toBe(first); // that one was answered, so this is another order
});

test('a lost market order is repeated on its own terms, for it may have moved the price itself', async () => {
  await open();
  act(() => sheet.setOrderKind('market'));
  act(() => void sheet.setAmount(50));
  answer = OFFLINE;
  act(() => sheet.place());
  await settle();
  const level = { price: '7.00', qty: 100 };
  const dearer = aRetailBook({ bestExecutable: { buyYes: level, buyNo: level } });
  dearer.display!.yes.asks = [{ ...level, kind: 'ask', route: 'mint' }];
  context = { ...context, retailBook: dearer };
  store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext']));
  await settle();
  expect(sheet).toMatchObject({ qty: 8, pay: 50 });
  act(() => sheet.place());
  await settle();
  act(() => void sheet.setAmount(60)); // a new wish
  answer = placed();
  act(() => sheet.place());
  await settle();
  const [first, second, third] = orders().map(({ headers, body }) => ({
    key: headers['idempotency-key'],
    ...body,
  }));
  expect(first).toMatchObject({ shares: 8, limitPrice: '6.25' });
  expect(second).toEqual(first);
  expect(third).toMatchObject({ shares: 8, limitPrice: '7.00' });
  expect(third?.key).not.toBe(first?.key);
});

function tick(yes: string) {
  const seq = Date.now();
  const lastPrice = { yes, no: String(10 - Number(yes)), tsUnix: 1 };
  const snapshot = { v: 1, marketNo: '101', seq, ts: seq, lastPrice, trades: [], empty: true };
  act(() => {
    jest.advanceTimersByTime(1);
    liveStore.dispatch(
      setMarketSnapshot({ marketNo: '101', snapshot: snapshot as unknown as MarketLiveSnapshot }),
    );
  });
}

describe('a sheet that is closed while its order is under way', () => {
  const heard = jest.fn();
  let reply: (answer: FakeAnswer) => void;
  beforeEach(async () => {
    answer = new Promise<FakeAnswer>((resolve) => {
      reply = resolve;
    });
    await open();
    act(() => sheet.place());
    await open({ marketNo: '102', side: 'no' });
  });

  test('still tells of its order, and leaves the next sheet alone', async () => {
    const stop = subscribeMarketOrderPlaced(heard);
    reply(placed({ matchedShares: 4 }));
    await settle();
    stop();
    expect(heard.mock.calls).toEqual([['101']]);
    expect(toast.showWithAction.mock.calls).toMatchObject([
      [{ message: 'Order placed (Mumbai Indians).', actionLabel: 'View order' }],
    ]);
    expect(store.getState().ui.tradeRequest).toMatchObject({ marketNo: '102' });
    expect(getPendingPlacedOrdersSnapshot()).toMatchObject([
      { orderId: 'o-9', marketNo: '101', remainingShares: 6, status: 2 },
    ]);
  });

  test('still says why there is none', async () => {
    reply({ status: 409, body: { message: 'POSITION_LIMIT: you can buy up to 25 more' } });
    await settle();
    expect(toast.show.mock.calls).toEqual([
      [
        'Could not place order (Mumbai Indians). ' +
          'This quantity would exceed your position limit. You can buy up to 25 more shares.',
        'warning',
      ],
    ]);
    expect(sheet).toMatchObject({ side: 'no', tradeError: null, submitting: false });
  });
});

test('the lists learn of an order after its sheet is gone, and its fill is no news', async () => {
  const listed = () => requests.filter(({ route }) => route === 'GET /v1/trading/orders').length;
  await settle(1500); // an order of another test may still be due
  void store.dispatch(tradingApi.endpoints.getOrders.initiate({ limit: 5 }));
  await open();
  act(() => sheet.place());
  await settle(1400);
  expect([store.getState().ui.tradeRequest, listed()]).toEqual([null, 1]);
  await settle(200);
  expect([isOwnOrderEcho('o-9'), listed()]).toEqual([true, 2]);
});

test('what an order filled before the own one stopped it is news', async () => {
  answer = placed({ orderId: 'o-stopped', matchedShares: 4, stpCancelled: true });
  await open();
  act(() => sheet.place());
  await settle();
  expect(sheet.tradeError).toBe("You can't trade against your own resting order.");
  expect(isOwnOrderEcho('o-stopped')).toBe(false);
});

test('a reason that appears on a closing sheet is told once more', async () => {
  answer = { status: 409, body: { message: 'This market is suspended. Try again in a moment.' } };
  await open();
  act(() => sheet.place());
  await settle(100);
  expect(sheet.tradeError).toBe('This market is suspended. Try again in a moment.');
  act(() => void store.dispatch(uiActions.clearTradeRequest()));
  expect(toast.show).toHaveBeenCalledTimes(1);
});

const refused = (message: unknown) => () => {
  answer = { body: { ok: false, message } };
};
const SUSPENDED = 'This market is suspended. Try again in a moment.';
const SHARES_HELD =
  'You can only sell shares you already hold that are not reserved by Book Profit or Stop Loss.';

test.each<[string, () => unknown, string | { title: string; message: string }]>([
  [
    'too many shares at once',
    refused('ORDER_SIZE_LIMIT: order of 500 shares exceeds the per-order limit of 200 shares'),
    'You cannot place 500 shares in one order. The maximum for this market is 200 shares.',
  ],
  [
    'too many, without a figure',
    refused('ORDER_SIZE_LIMIT: too large'),
    'You cannot place this many shares in one order. Try a smaller quantity.',
  ],
  [
    'too much money',
    refused('ORDER_NOTIONAL_LIMIT: order of ₹5000.00 exceeds the per-order limit of ₹2,500.'),
    'This order exceeds the maximum order value of ₹2,500 for this market.',
  ],
  [
    'too large a position',
    refused({ message: 'POSITION_LIMIT: full' }),
    'This quantity would exceed your position limit for this market. Try fewer shares.',
  ],
  ['shares of a lot that are gone', refused('LOT_INSUFFICIENT_SHARES: 0'), SHARES_HELD],
  [
    'a leg that would fire at once',
    refused('STOP_LOSS_ALREADY_THROUGH'),
    'Last trade is already at or below this Stop Loss price.',
  ],
  ['legs enough', refused('AUTOMATION_CAP'), 'You already have Book Profit and Stop Loss on this outcome.'],
  [
    'legs enough in the market',
    refused('AUTOMATION_MARKET_CAP'),
    'This market has reached its automation limit.',
  ],
  ['no legs here', refused('Automations are DISABLED.'), 'Automations are disabled.'],
  [
    'the own order in the way',
    () => (answer = placed({ stpCancelled: true })),
    "You can't trade against your own resting order.",
  ],
  ['no reason', refused(' '), 'Unknown error'],
  ['a reason for machines', refused('{"code":17}'), 'Something went wrong. Please try again.'],
  ['an error with a reason', () => (answer = { status: 409, body: { message: SUSPENDED } }), SUSPENDED],
  [
    'a stake of a game',
    () => (answer = { status: 400, body: { code: 'CASINO_STAKE_BOUNDS', minStake: 5, maxStake: 2000 } }),
    'Trade amount must be between ₹5 and ₹2000',
  ],
  [
    'the safety checks',
    () => (answer = { status: 403, body: { message: 'RISK_ORDER_REJECTED: the account is under review' } }),
    {
      title: 'Order not placed: safety check',
      message:
        'This order was not accepted due to safety checks. Any amount temporarily reserved has been released back to your wallet.',
    },
  ],
  [
    'a time of expiry that was never picked',
    () => {
      sheet.setExpirationEnabled(true);
      sheet.setExpiryType('datetime');
    },
    'Pick expiration',
  ],
  [
    'too little money',
    () => sheet.setQty(5000),
    { title: 'Insufficient balance', message: 'Add funds to place this order.' },
  ],
  [
    'shares that the user does not hold',
    () => {
      sheet.setSide('no');
      sheet.setIntent('sell');
      sheet.setQty(36);
    },
    { title: 'Not enough shares', message: SHARES_HELD },
  ],
  [
    'a market that has closed meanwhile',
    async () => {
      context = { ...context, data: { status: 'closed' } };
      store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext']));
      await jest.advanceTimersByTimeAsync(100);
    },
    { title: 'Not tradable', message: 'This market is not open for trading.' },
  ],
])('a refusal says why, and leaves the form as it was: %s', async (_case, arrange, told) => {
  await open();
  await act(async () => void (await arrange()));
  const form = () => {
    const { side, intent, orderKind, qty, limitPrice, expiryType, submitting } = sheet;
    return { side, intent, orderKind, qty, limitPrice, expiryType, submitting };
  };
  const before = form();
  act(() => sheet.place());
  await settle();
  if (typeof told === 'string') expect(sheet.tradeError).toBe(told);
  else expect(currentAppAlert()).toMatchObject(told);
  expect(form()).toEqual({ ...before, submitting: false });
  expect(store.getState().ui.tradeRequest).not.toBeNull();
  expect(getPendingPlacedOrdersSnapshot()).toEqual([]);
});

test('a refusal by the safety checks has the sheet look at the account again', async () => {
  await open();
  expect(sheet).toMatchObject({ tradable: true, riskAffectsTrading: false });
  risk = { active: true, severity: 'hard_block', items: [{ id: '1' }] };
  answer = { status: 403, body: { message: 'RISK_ORDER_REJECTED: under review' } };
  act(() => sheet.place());
  await settle();
  expect(sheet).toMatchObject({
    tradable: false,
    hardBlocked: true,
    riskAffectsTrading: true,
    tradeError: null,
  });
});

test('the limit price follows the mark until the user sets one, even the same', async () => {
  await open();
  tick('6.55');
  expect(sheet).toMatchObject({ limitPrice: 6.55, pay: 65.5 });
  act(() => sheet.setSide('no'));
  expect(sheet.limitPrice).toBe(3.45);
  act(() => sheet.setLimitPrice(3.45));
  tick('6');
  expect(sheet.limitPrice).toBe(3.45);
  act(() => sheet.setSide('yes'));
  expect(sheet.limitPrice).toBe(6.55);
  act(() => sheet.setIntent('sell')); // there are only NO shares to sell, at what they fetch
  expect(sheet).toMatchObject({ side: 'no', limitPrice: 3.75, qty: 10 });
  act(() => sheet.setIntent('buy'));
  tick('6.3');
  expect(sheet.limitPrice).toBe(3.7);

  await open({ initialLimitPrice: 6 });
  tick('6.4');
  expect(sheet.limitPrice).toBe(6);
});

test('an order with an expiry is not called good till cancelled', async () => {
  await open({ initialLimitPrice: 6, initialQty: 250 });
  act(() => sheet.setExpirationEnabled(true));
  expect(sheet.disclaimer).toBe('Limit buy order · GTC. ₹1,500.00 at risk.');
  act(() => sheet.setExpiryType('market_close'));
  expect(sheet.disclaimer).toBe('Limit buy order. ₹1,500.00 at risk.');
});

test('a mark at the end of the scale is shown as the price that an order can have', async () => {
  await open({ side: 'no' });
  tick('10');
  expect(sheet).toMatchObject({ limitPrice: 0.01, pay: 0.1 });
});

test('selling all counts all that can be sold, on whichever side', async () => {
  await open({ intent: 'sell', sellMode: 'sell-all', initialQty: 10 });
  expect(sheet).toMatchObject({ orderQty: 0, enough: false, sized: true });
  act(() => sheet.setSide('no'));
  expect(sheet).toMatchObject({ orderQty: 35, pay: 134.75, enough: true, limitPrice: 3.85 });
  act(() => sheet.place({ qty: 35 }));
  await settle();
  expect(orders()[0]?.body).toMatchObject({ outcomeId: '101-no', tradeType: 2, shares: 35 });
});

test.each([
  ['its own side', 'no', 'o-1'],
  ['the other side', 'yes', undefined],
] as const)('a sale closes its lot on %s only', async (_case, side, closed) => {
  context.positions = ['yes', 'no'].map((key) => aPosition({ netShares: '35', outcomeId: `101-${key}` }));
  await open({
    side: 'no',
    intent: 'sell',
    sellMode: 'sell-individual',
    closeOrderId: 'o-1',
    initialQty: 12,
  });
  act(() => sheet.setQty(40));
  expect(sheet.qty).toBe(12);
  act(() => sheet.setSide(side));
  act(() => sheet.place());
  await settle();
  expect(orders()[0]?.body.closeOrderId).toBe(closed);
});

test('a market buy is sized by its amount, also when the user changes the side', async () => {
  await open();
  act(() => sheet.setOrderKind('market'));
  expect(sheet).toMatchObject({ qty: 0, sized: false });
  act(() => void sheet.setAmount(50));
  expect(sheet).toMatchObject({ qty: 8, pay: 50 });
  act(() => sheet.setSide('no'));
  expect(sheet).toMatchObject({ qty: 12, pay: 46.2 });
  act(() => sheet.setOrderKind('limit'));
  expect(sheet.qty).toBe(10);
});
