/*
 * Drives the trade sheet against a fake server and checks what is sent, what the user is told and
 * what the app's shared state holds afterwards. A test sets the server's answer or its place-order
 * context, opens the sheet, calls its actions inside act and lets time run with settle. The values
 * on `sheet` change with each step, so they are read again after it; a value copied out earlier
 * stays old. The order matters: an answer has to be in place before the press that it is for, and
 * a change of the context reaches an open sheet only when that is fetched again.
 */
import { act } from '@testing-library/react-native';

import { tradingApi } from '@/api/trading';
import { type FakeAnswer, OFFLINE } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { clearMaintenanceGate } from '@/core/maintenanceGate';
import { userApi } from '@/core/requestCache';
import { currentAppAlert } from '@/core/show';
import { store } from '@/core/store';
import { uiActions } from '@/core/store/ui';
import { isOwnOrderEcho, subscribeMarketOrderPlaced } from '@/orders/ownOrders';
import { getPendingPlacedOrdersSnapshot } from '@/orders/pendingOrders';

import { aRetailBook } from '../../../sandbox/samples/markets';
import { anOrder, aPosition } from '../../../sandbox/samples/trading';
import {
  details,
  open,
  orders,
  placed,
  server,
  settle,
  sheet,
  tick,
  toast,
  withSheet,
} from './tradeSheet.fixture';

withSheet();

test('two fast taps are one order', async () => {
  await open();
  // Both taps fall into one act, so no draw comes between them, and `submitting` as drawn can't be
  // what stops the second.
  act(() => {
    sheet.place();
    sheet.place();
  });
  expect(sheet.submitting).toBe(true);
  // Keeps the function of this moment, as a button does that is still on the screen when the order
  // has gone through.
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

const MAINTENANCE = { status: 503, body: { code: 'maintenance_mode', message: 'Back soon' } };
test('maintenance says nothing of an order whose answer was lost before', async () => {
  await open();
  const told: (string | null)[] = [];
  for (const answer of [OFFLINE, MAINTENANCE]) {
    server.answer = answer;
    act(() => sheet.place());
    // Longer than the 21 seconds after which the next test sees the sheet give up on a lost
    // answer, so each round ends with a settled failure.
    await settle(22_000);
    // With the gate lifted, `tradeError` prefers `messageAfterwards` to `message`. Clearing it
    // before the read checks the words that stay on the sheet, and not the passing ones about
    // maintenance.
    act(clearMaintenanceGate);
    told.push(sheet.tradeError);
  }
  // It may stand, so that nobody says that it could not be placed.
  expect(told).toEqual([NETWORK_REQUEST_FAILED_MESSAGE, NETWORK_REQUEST_FAILED_MESSAGE]);
});

test('after an order without an answer the sheet shows and sends what holds now', async () => {
  const dearer = aRetailBook();
  // A price unlike the one at opening shows which book the second order was sized by. At 7.00, an
  // amount of 50 buys 7 shares for 49, and an eighth would cost 56.
  dearer.display!.yes.asks = [{ price: '7.00', qty: 100, kind: 'ask', route: 'mint' }];
  await open();
  server.answer = OFFLINE;
  act(() => sheet.place());
  await settle(15_000);
  expect(sheet).toMatchObject({ tradeError: null, submitting: true }); // it may still turn up in the list
  await settle(6000);
  expect(sheet).toMatchObject({ tradeError: NETWORK_REQUEST_FAILED_MESSAGE, submitting: false });

  tick('6.80');
  server.context = { ...server.context, retailBook: dearer };
  // Changing the fake server alone tells the sheet nothing; the stale tag makes it fetch the
  // context, and with it the dearer book.
  store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext']));
  await settle();
  expect(sheet.limitPrice).toBe(6.8);
  await settle(400); // the user reads it
  server.answer = placed();
  act(() => sheet.setOrderKind('market'));
  act(() => void sheet.setAmount(50));
  act(() => sheet.place());
  await settle();
  // The last request is taken from the end, because the lost order may have been sent more than
  // once in between.
  const [first, second] = [orders()[0], orders().at(-1)];
  expect(second?.body).toMatchObject({ shares: 7, limitPrice: '7.00' });
  // The first order may still stand, so the new press carries the same key although its body
  // differs. A fresh key would let both be placed.
  expect(second?.headers['idempotency-key']).toBe(first?.headers['idempotency-key']);
});

test('an open sheet says itself that its order was placed after all', async () => {
  await open();
  server.answer = { status: 500, body: { message: 'Internal server error' } };
  act(() => sheet.place());
  await settle(21_000);
  expect(sheet.tradeError).toBe(NETWORK_REQUEST_FAILED_MESSAGE);
  const before = orders().length;
  server.orders = [anOrder({ createdAt: new Date().toISOString() })];
  await settle(15_000);
  // An ordinary failure is cleared by `clearAtChange` at this point. This one is marked `isNews`
  // and has to outlive the keystroke; its 10 shares come from the order that was found, not from
  // the 20 just typed.
  act(() => sheet.setQty(20)); // the news may come while the user types
  expect(sheet.tradeError).toBe('Your earlier order for 10 shares was placed. Tap again to order more.');
  expect(sheet.tradeErrorKind).toBe('info');
  // Finding the earlier order only changes the message. Nothing more is sent until the user taps
  // again.
  expect(orders()).toHaveLength(before);
});

test('once maintenance is over the sheet no longer tells of it', async () => {
  await open();
  server.answer = MAINTENANCE;
  act(() => sheet.place());
  await settle();
  expect(sheet.tradeError).toBe('Back soon');
  // No time passes here: the failure already holds both texts, and the redraw alone switches from
  // one to the other.
  act(clearMaintenanceGate);
  expect(sheet.tradeError).toBe('Could not place order');
  expect(orders()).toHaveLength(1);
});

test('the next user hears nothing of an order whose answer comes after the sign-out', async () => {
  let reply: (answer: FakeAnswer) => void = () => {};
  // The promise runs its function at once, so `reply` is the real resolver before the sheet opens,
  // and the test decides when the answer comes.
  server.answer = new Promise<FakeAnswer>((resolve) => (reply = resolve));
  await open();
  act(() => sheet.place());
  await act(async () => store.dispatch(signOut()));
  // With nothing matched the whole order would rest in the book, so a leak to the next user would
  // show in the pending orders as well as in a toast.
  reply(placed({ matchedShares: 0 }));
  await settle();
  expect([toast.show, toast.showWithAction].flatMap(({ mock }) => mock.calls)).toEqual([]);
  expect(getPendingPlacedOrdersSnapshot()).toEqual([]);
});

describe('a market that was suspended when it was fetched', () => {
  beforeEach(async () => {
    server.detail = { status: 'suspended' };
    // Both sources have to say suspended, or the sheet could take the market for open from the
    // other. The spread keeps the rest of the context as the form needs it.
    server.context = { ...server.context, data: { ...(server.context.data as object), status: 'suspended' } };
    await open();
  });

  test('can be traded once the live channel says so, and is fetched again, once', async () => {
    expect(sheet.tradable).toBe(false);
    // Counted after opening, so that the fetches of the opening itself don't matter. The first
    // tick may add one; the second tick and a whole minute must add none.
    const before = details().length;
    tick('6.20', 'open');
    expect(sheet.tradable).toBe(true);
    await settle();
    tick('6.30', 'open');
    await settle(60_000);
    expect(details()).toHaveLength(before + 1);
    act(() => sheet.place());
    await settle();
    expect(orders()).toHaveLength(1);
  });

  test('can be traded in a sheet opened later, also without a live channel', async () => {
    // Only the context changes, while the market's detail still says suspended. The later sheet
    // has to go by the fresher word, and no tick helps it.
    server.context = { ...server.context, data: { ...(server.context.data as object), status: 'open' } };
    await settle(20_000); // the word on the orders has aged
    await open();
    expect(sheet.tradable).toBe(true);
  });
});

test('a market that opens again can be traded once the line is back, in the same sheet', async () => {
  const { data } = server.context;
  server.context = { ...server.context, data: { ...(data as object), status: 'closed' } };
  server.detail = { status: 'closed' };
  await open();
  expect(sheet.tradable).toBe(false);
  // The live channel will say open while the context can't be fetched. The last context said
  // closed, and here the tick alone must not make the market tradable.
  server.contextStatus = 500;
  server.detail = {};
  tick('6.20', 'open');
  await settle(10_000); // every try has failed
  expect(sheet.tradable).toBe(false);
  server.contextStatus = 200;
  server.context = { ...server.context, data };
  // The test neither reopens the sheet nor makes the context stale, so the sheet itself has to try
  // again after its failures.
  await settle(20_000);
  expect(sheet.tradable).toBe(true);
});

describe('a sheet that is closed while its order is under way', () => {
  const heard = jest.fn();
  let reply: (answer: FakeAnswer) => void;
  beforeEach(async () => {
    // The answer is held back until a test calls `reply`. By then the first sheet has made way for
    // one on another market, and the order has outlived the sheet that sent it.
    server.answer = new Promise<FakeAnswer>((resolve) => {
      reply = resolve;
    });
    await open();
    act(() => sheet.place());
    await open({ marketNo: '102', side: 'no' });
  });

  test('still tells of its order, and leaves the next sheet alone', async () => {
    const stop = subscribeMarketOrderPlaced(heard);
    // Of the 10 shares 4 are matched, so the pending order below has 6 remaining.
    reply(placed({ matchedShares: 4 }));
    await settle();
    stop();
    expect(heard.mock.calls).toEqual([['101']]);
    expect(toast.showWithAction.mock.calls).toMatchObject([
      [{ message: 'Order placed (Mumbai Indians).', actionLabel: 'View order' }],
    ]);
    // A success normally ends the trade request. Here the request belongs to the next sheet, and
    // clearing it would close a sheet that the user has just opened.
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
    // The failure belongs to market 101. The sheet that is now open must neither show it nor be
    // locked by it.
    expect(sheet).toMatchObject({ side: 'no', tradeError: null, submitting: false });
  });
});

test('the lists learn of an order after its sheet is gone, and its fill is no news', async () => {
  const listed = () => server.requests.filter(({ route }) => route === 'GET /v1/trading/orders').length;
  await settle(1500); // an order of another test may still be due
  // The subscription stays open so that the list is in use; a list that nobody uses would not be
  // fetched again when it goes stale.
  void store.dispatch(tradingApi.endpoints.getOrders.initiate({ limit: 5 }));
  await open();
  act(() => sheet.place());
  // Brackets the delay: 1.4 seconds after the press there is still one fetch of the list, and at
  // 1.6 seconds there are two. The sheet is gone well before that.
  await settle(1400);
  expect([store.getState().ui.tradeRequest, listed()]).toEqual([null, 1]);
  await settle(200);
  expect([isOwnOrderEcho('o-9'), listed()]).toEqual([true, 2]);
});

test('what an order filled before the own one stopped it is news', async () => {
  server.answer = placed({ orderId: 'o-stopped', matchedShares: 4, stpCancelled: true });
  await open();
  act(() => sheet.place());
  await settle();
  expect(sheet.tradeError).toBe("You can't trade against your own resting order.");
  // The sheet has told only of the refusal. Were the order taken for an own echo, the user would
  // never hear of the 4 shares that it did buy.
  expect(isOwnOrderEcho('o-stopped')).toBe(false);
});

test('a reason that appears on a closing sheet is told once more', async () => {
  server.answer = { status: 409, body: { message: 'This market is suspended. Try again in a moment.' } };
  await open();
  act(() => sheet.place());
  // Well inside `CLOSING_MS`, the 600 milliseconds in which a reason is taken as unread. Closing
  // the sheet then runs `tellOnClose`, which repeats it as a toast.
  await settle(100);
  expect(sheet.tradeError).toBe('This market is suspended. Try again in a moment.');
  act(() => void store.dispatch(uiActions.clearTradeRequest()));
  expect(toast.show).toHaveBeenCalledTimes(1);
});

/**
 * Returns a function, so that the answer is set when the row runs and not while the table is
 * built. The message is `unknown` because one row wraps it in an object.
 */
const refused = (message: unknown) => () => {
  server.answer = { body: { ok: false, message } };
};
const SUSPENDED = 'This market is suspended. Try again in a moment.';
const SHARES_HELD =
  'You can only sell shares you already hold that are not reserved by Book Profit or Stop Loss.';

// Each row has a name, a step that brings the refusal about, and what the user is told: a string
// is the line on the sheet, an object an alert. The last four rows change the form or the context
// instead of the server's answer.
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
    () => (server.answer = placed({ matchedShares: 4, stpCancelled: true })),
    "You can't trade against your own resting order.",
  ],
  ['no reason', refused(' '), 'Unknown error'],
  ['a reason for machines', refused('{"code":17}'), 'Something went wrong. Please try again.'],
  [
    'an error with a reason',
    () => (server.answer = { status: 409, body: { message: SUSPENDED } }),
    SUSPENDED,
  ],
  [
    'a stake of a game',
    () =>
      (server.answer = { status: 400, body: { code: 'CASINO_STAKE_BOUNDS', minStake: 5, maxStake: 2000 } }),
    'Trade amount must be between ₹5 and ₹2000',
  ],
  [
    'the safety checks',
    () =>
      (server.answer = {
        status: 403,
        body: { message: 'RISK_ORDER_REJECTED: the account is under review' },
      }),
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
      // No `setExpiresAt` follows, so the form asks for a date and has none.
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
      // One more than the 35 NO shares that the user holds.
      sheet.setQty(36);
    },
    { title: 'Not enough shares', message: SHARES_HELD },
  ],
  [
    'a market that has closed meanwhile',
    async () => {
      server.context = { ...server.context, data: { status: 'closed' } };
      store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext']));
      // The new context has to arrive before the press, or the sheet would still take the market
      // for open.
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
  // Taken after the row's own changes, so that only what the refusal does to the form can make a
  // difference.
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
  // Set once the sheet is open, so it can only see the block by asking again, which `onFailure`
  // brings about through `invalidateAfterRiskRejection`.
  server.risk = { active: true, severity: 'hard_block', items: [{ id: '1' }] };
  server.answer = { status: 403, body: { message: 'RISK_ORDER_REJECTED: under review' } };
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
  // The mark for NO is now 4.00, but 3.45 was set by hand and stays, although it equalled the mark
  // when it was set.
  tick('6');
  expect(sheet.limitPrice).toBe(3.45);
  act(() => sheet.setSide('yes'));
  // The user's price is carried over to the other side as 10 − 3.45 = 6.55. The mark of YES would
  // be 6.00.
  expect(sheet.limitPrice).toBe(6.55);
  act(() => sheet.setIntent('sell')); // there are only NO shares to sell, at what they fetch
  expect(sheet).toMatchObject({ side: 'no', limitPrice: 3.75, qty: 10 });
  act(() => sheet.setIntent('buy'));
  // Changing between buying and selling has dropped the price set by hand, so NO follows the mark
  // again: 10 − 6.30 = 3.70.
  tick('6.3');
  expect(sheet.limitPrice).toBe(3.7);

  await open({ initialLimitPrice: 6 });
  tick('6.4');
  expect(sheet.limitPrice).toBe(6);
});

test('an order with an expiry is not called good till cancelled', async () => {
  await open({ initialLimitPrice: 6, initialQty: 250 });
  // Switching the expiry on leaves its type at `gtc`, so the text keeps its GTC until a real
  // expiry is chosen. The amount is 250 × 6 = 1,500.
  act(() => sheet.setExpirationEnabled(true));
  expect(sheet.disclaimer).toBe('Limit buy order · GTC. ₹1,500.00 at risk.');
  act(() => sheet.setExpiryType('market_close'));
  expect(sheet.disclaimer).toBe('Limit buy order. ₹1,500.00 at risk.');
});

test('a mark at the end of the scale is shown as the price that an order can have', async () => {
  await open({ side: 'no' });
  // YES at 10 puts NO at 0, which no order can carry. The price is held at 0.01, and 10 shares
  // then cost 0.10.
  tick('10');
  expect(sheet).toMatchObject({ limitPrice: 0.01, pay: 0.1 });
});

test('selling all counts all that can be sold, on whichever side', async () => {
  await open({ intent: 'sell', sellMode: 'sell-all', initialQty: 10 });
  expect(sheet).toMatchObject({ orderQty: 0, enough: false, sized: true });
  act(() => sheet.setSide('no'));
  // The size is now the 35 shares held and not the 10 that the sheet was opened with: 35 × 3.85 =
  // 134.75.
  expect(sheet).toMatchObject({ orderQty: 35, pay: 134.75, enough: true, limitPrice: 3.85 });
  act(() => sheet.place({ qty: 35 }));
  await settle();
  expect(orders()[0]?.body).toMatchObject({ outcomeId: '101-no', tradeType: 2, shares: 35 });
});

test.each([
  ['its own side', 'no', 'o-1'],
  ['the other side', 'yes', undefined],
] as const)('a sale closes its lot on %s only', async (_case, side, closed) => {
  // Shares on both sides, so that the sale on YES can be sent too and the missing lot number is
  // the only difference.
  server.context.positions = ['yes', 'no'].map((key) =>
    aPosition({ netShares: '35', outcomeId: `101-${key}` }),
  );
  await open({
    side: 'no',
    intent: 'sell',
    sellMode: 'sell-individual',
    closeOrderId: 'o-1',
    initialQty: 12,
  });
  // The sale is bound to a lot of 12 shares, so a larger quantity is cut down to that.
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
  // At 3.85 a share, 12 cost 46.20 and a 13th would bring it to 50.05, over the 50 that the user
  // entered.
  expect(sheet).toMatchObject({ qty: 12, pay: 46.2 });
  act(() => sheet.setOrderKind('limit'));
  // The quantity of a limit order is kept apart from the amount, and comes back as it was.
  expect(sheet.qty).toBe(10);
});
