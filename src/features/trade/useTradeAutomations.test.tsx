/*
 * Drives useTradeAutomations through the app's real store and request layer against a fake server,
 * for legs attached to held shares and for those sent with a buy. The served routes read the
 * automations, refusal and contextMs variables when a request comes in, so a test changes the
 * server by assigning them after openLegs has rendered the hook. An accepted change alters only
 * the server's list; the hook sees it when the place-order context is fetched again. Time moves
 * only through settle, so the waits in a test decide which requests have gone out and which
 * answers have arrived.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { type FakeAnswer, type FakeRequest, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import { anAutomation } from '../../../sandbox/samples/trading';
import { type TradeAutomationsOptions, useTradeAutomations } from './useTradeAutomations';

const ATTACH = 'POST /v1/trading/automations';
const PATCH = 'PATCH /v1/trading/automations/101001';
const CANCEL = 'POST /v1/trading/automations/101001/cancel';
const THROUGH: FakeAnswer = { status: 409, body: { message: 'STOP_LOSS_ALREADY_THROUGH' } };

const toast = { show: jest.fn(), showWithAction: jest.fn() };
const settle = (ms = 300) => act(async () => jest.advanceTimersByTimeAsync(ms));

let requests: FakeRequest[];
let automations: object[];
/**
 * While this is set, the changing routes answer with it and leave the list as it was; null lets
 * changes through.
 */
let refusal: FakeAnswer | null;
/** How long the place-order context takes to arrive. */
let contextMs: number;

const around = (price: number) => ({ book_profit: price, stop_loss: price });
const sent = (route: string) => requests.filter((request) => request.route === route).map(({ body }) => body);
/**
 * It has the number 101001 unless the fields say otherwise, which is the one that the PATCH and
 * CANCEL routes are served for.
 */
const aStopLoss = (fields = {}) =>
  anAutomation({ kind: 'stop_loss', triggerPrice: '4.20', shares: 20, ...fields });

beforeEach(async () => {
  await initI18n();
  automations = [aStopLoss()];
  refusal = null;
  contextMs = 10;
  const change = (apply: (body: FakeRequest['body']) => void) => (request: FakeRequest) => {
    if (!refusal) apply(request.body);
    return refusal ?? { body: { ok: true } };
  };
  requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/trading/place-order-context/101': async () => {
      // The list is read before the wait, so a slow answer still carries the list that was
      // assigned when the request came in.
      const body = { ok: true, data: { status: 'open' }, automations };
      await new Promise((resolve) => setTimeout(resolve, contextMs));
      return { body };
    },
    [ATTACH]: change(({ bookProfit }) => {
      // Only bookProfit is read here, so a test that attaches a stop loss alone would fail on this
      // line.
      const { price, shares } = bookProfit as { price: string; shares: number };
      automations = [...automations, anAutomation({ automationNo: '101002', triggerPrice: price, shares })];
    }),
    [PATCH]: change(({ price, shares }) => {
      automations = [aStopLoss({ triggerPrice: price, shares })];
    }),
    [CANCEL]: change(() => {
      // A cancelled automation stays in the list, so the leg ends only because its status no
      // longer counts as active.
      automations = [aStopLoss({ status: 'cancelled' })];
    }),
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});

afterEach(async () => {
  // Unmounting comes first because it sends a change that still waits. The cached context has to
  // go as well, or the next test could start from this one's list, and the toast's calls are
  // cleared because tests count them.
  cleanup();
  await act(async () => store.dispatch(signOut()));
  store.dispatch(userApi.util.resetApiState());
  jest.clearAllMocks();
});

const Wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={toast}>{children}</ToastContext>
  </StoreProviders>
);

/**
 * A rerender replaces the earlier options instead of adding to them: whatever it leaves out falls
 * back to the defaults below. That is why tests repeat the mode each time, and why bounds return
 * to 6 when they aren't passed.
 */
async function openLegs(initialProps: Partial<TradeAutomationsOptions> = {}) {
  const useLegs = (options: Partial<TradeAutomationsOptions>) => {
    const { ctx } = usePlaceOrderContext('101');
    return useTradeAutomations({
      marketNo: '101',
      outcomeId: '101-yes',
      automations: readPlaceOrderContextAutomations(ctx),
      enabled: true,
      mode: 'attach',
      bounds: around(6),
      defaultShares: 30,
      maxShares: 30,
      isMock: false,
      ...options,
    });
  };
  const view = renderHook(useLegs, { wrapper: Wrapper, initialProps });
  // The default 300 ms outlast the 10 ms of the context, so the returned hook already knows the
  // server's list.
  await settle();
  return view;
}

test('changes of a saved leg go out once, after the last of them', async () => {
  const { result } = await openLegs();
  expect(result.current).toMatchObject({
    stopLoss: { enabled: true, price: 4.2, shares: 20, status: 'armed' },
    bookProfit: { enabled: false },
    hasUnsaved: false,
  });
  // In all 600 ms pass without a request, so each change must start the wait anew. The last price,
  // 0, is raised to 0.01 before it is kept and sent.
  for (const price of [4.1, 4, 0]) {
    act(() => result.current.setPrice('stop_loss', price));
    await settle(200);
  }
  expect(sent(PATCH)).toEqual([]);
  await settle();
  expect(sent(PATCH)).toEqual([{ price: '0.01', shares: 20 }]);
  expect(result.current.stopLoss).toMatchObject({ price: 0.01, shares: 20 });

  // The other trigger price gives the list a new signature, and since no change of the leg is
  // under way any more, the leg takes over 3.
  automations = [aStopLoss({ triggerPrice: '3.00' })]; // changed on another phone
  act(() => void store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext'])));
  await settle();
  expect(result.current.stopLoss.price).toBe(3);
});

test('a refused change leaves what the server has', async () => {
  const { result } = await openLegs();
  refusal = THROUGH;
  act(() => result.current.setPrice('stop_loss', 5));
  await settle(600);
  expect(toast.show.mock.calls).toEqual([
    ['Last trade is already at or below this Stop Loss price.', 'error'],
  ]);
  expect(result.current.stopLoss).toMatchObject({ price: 4.2, automationNo: '101001' });

  // Switching off a saved leg is a request too. While it is refused the leg stays on with its
  // number; once it is accepted, the next list ends the leg.
  await act(() => result.current.toggle('stop_loss', false));
  expect(result.current.stopLoss).toMatchObject({ enabled: true, price: 4.2, automationNo: '101001' });
  refusal = null;
  await act(() => result.current.toggle('stop_loss', false));
  await settle();
  expect(result.current.stopLoss).toMatchObject({ enabled: false, automationNo: null, status: null });
});

test.each<[string, FakeAnswer, string]>([
  ['refused', THROUGH, 'Last trade is already at or below this Stop Loss price.'],
  ['lost', OFFLINE, 'Network request failed, please check your network'],
])('who sets a leg or switches one off is told that it was %s', async (_case, answer, told) => {
  const wanted = { triggerPrice: '6.10', shares: 30 };
  automations = [aStopLoss(wanted)];
  const { result } = await openLegs();
  await act(() => result.current.toggle('book_profit', true));
  refusal = answer;
  // Each of these differs from the wanted book profit in one respect: status, outcome, shares or
  // price. The stop loss above shares its price and shares but not its kind. None of them may pass
  // for the leg that failed to be set.
  automations.push(
    anAutomation({ ...wanted, status: 'cancelled' }),
    anAutomation({ ...wanted, outcomeId: '101-no' }),
    anAutomation({ ...wanted, shares: 20 }),
    anAutomation({ ...wanted, triggerPrice: '6.20' }),
  );
  const isSet = jest.fn();
  act(() => void result.current.applyAttach().then(isSet));
  await settle(9000);
  expect(isSet).toHaveBeenCalledWith(false);
  expect(toast.show.mock.calls).toEqual([[told, 'error']]);

  act(() => void result.current.toggle('stop_loss', false));
  await settle(9000);
  // One toast is from the attach and one from the cancel, so each failure is told once.
  expect(toast.show).toHaveBeenCalledTimes(2);
  expect(result.current.stopLoss.enabled).toBe(true);
});

test('a leg that the network has sent twice is set, though the second request is refused', async () => {
  const { result } = await openLegs();
  await act(() => result.current.toggle('book_profit', true));
  refusal = { status: 409, body: { message: 'AUTOMATION_CAP' } };
  // This is just what the leg asks for: the bound 6 gives a price of 6.10, and the default is 30
  // shares. Finding it in the list outweighs the 409, so applyAttach gives true and no error is
  // shown.
  automations.push(anAutomation({ triggerPrice: '6.10', shares: 30 }));
  const isSet = jest.fn();
  act(() => void result.current.applyAttach().then(isSet));
  await settle();
  expect(isSet).toHaveBeenCalledWith(true);
  expect(toast.show).not.toHaveBeenCalled();
});

test('an older list does not undo a change that is under way', async () => {
  const { result } = await openLegs();
  act(() => result.current.setPrice('stop_loss', 4));
  // Only the status is new here, and the trigger price is still 4.20. The leg takes the status but
  // keeps the user's 4, because its change is open and the automation number is the same.
  automations = [aStopLoss({ status: 'pending_fill' })];
  act(() => void store.dispatch(userApi.util.invalidateTags(['PlaceOrderContext'])));
  await settle(100);
  expect(result.current.stopLoss).toMatchObject({ price: 4, status: 'pending_fill' });
  // The price has waited only 100 ms, so this joins it, and one request carries both 4.00 and 15.
  act(() => result.current.setShares('stop_loss', 15));
  await settle(600);
  expect(sent(PATCH)).toEqual([{ price: '4.00', shares: 15 }]);
});

test('a change that still waits when the sheet is closed goes out at once', async () => {
  const { result, unmount } = await openLegs();
  // No more than maxShares can be sold, so 99 becomes 30 in the request.
  act(() => result.current.setShares('stop_loss', 99));
  refusal = THROUGH;
  unmount();
  await settle(10);
  expect(sent(PATCH)).toEqual([{ price: '4.20', shares: 30 }]);
  expect(toast.show).toHaveBeenCalledTimes(1);
  // Long enough for the original wait to run out, which must not send the change a second time.
  await settle(600);
  expect(sent(PATCH)).toHaveLength(1);
});

test('new legs are attached once, and are saved when the next list has them', async () => {
  const { result } = await openLegs();
  await act(() => result.current.toggle('book_profit', true));
  expect(result.current).toMatchObject({ hasUnsaved: true, bookProfit: { price: 6.1, shares: 30 } });
  // The slow context holds open the time between the accepted request and the list that shows the
  // new leg. The hook stays busy through it, and a further applyAttach gives false without sending
  // anything.
  contextMs = 1000;
  act(() => {
    void result.current.applyAttach();
    void result.current.applyAttach();
  });
  await settle();
  expect(result.current).toMatchObject({ busy: true, hasUnsaved: true });
  await act(async () => expect(await result.current.applyAttach()).toBe(false));
  await settle(1000);
  expect(result.current).toMatchObject({
    busy: false,
    hasUnsaved: false,
    bookProfit: { automationNo: '101002', price: 6.1 },
  });
  expect(sent(ATTACH)).toEqual([
    { marketNo: '101', outcomeId: '101-yes', bookProfit: { price: '6.10', shares: 30 } },
  ]);
});

test('the ready-made prices of a buy follow what it pays until the user sets one, and none may be in reach', async () => {
  const { result, rerender } = await openLegs({ mode: 'place-buy' });
  await act(() => result.current.toggle('book_profit', true));
  await act(() => result.current.toggle('stop_loss', true));
  const prices = () => [result.current.bookProfit.price, result.current.stopLoss.price];
  rerender({ mode: 'place-buy', bounds: { book_profit: 7, stop_loss: 6.5 } });
  expect(prices()).toEqual([7.1, 6.4]);
  // Setting shares doesn't end the following of the price, but setting the price does. With bounds
  // of 8 the book profit therefore moves to 8.1, while the stop loss stays at 6.2.
  act(() => result.current.setShares('book_profit', 3));
  act(() => result.current.setPrice('stop_loss', 6.2));
  rerender({ mode: 'place-buy', bounds: around(8) });
  expect(prices()).toEqual([8.1, 6.2]);

  const problem = () => result.current.validatePlaceBuy(30);
  expect(problem()).toBeNull();
  // The stop loss now equals its bound, which is already too close; the book profit has followed
  // to 6.3 and still fits.
  rerender({ mode: 'place-buy', bounds: around(6.2) });
  expect(problem()).toBe('Stop Loss must be below ₹6.2, the price you pay or the last price.');
  act(() => result.current.setPrice('book_profit', 6.2));
  expect(problem()).toBe('Book Profit must be above ₹6.2, the price you pay or the last price.');
  // A leg that is switched off isn't checked, so its bad price no longer blocks the buy.
  await act(() => result.current.toggle('book_profit', false));
  await act(() => result.current.toggle('stop_loss', false));
  expect(problem()).toBeNull();
});

test('the legs of a buy stay on the phone, and must fit the buy', async () => {
  const { result, rerender } = await openLegs({ mode: 'place-buy', defaultShares: 10 });
  // The server lists an active stop loss, but a buy's legs don't take over what is listed.
  expect(result.current.stopLoss.enabled).toBe(false);
  await act(() => result.current.toggle('book_profit', true));
  // A new default leaves the leg at its 10 shares, which fit a buy of 10 but not one of 5.
  rerender({ mode: 'place-buy', defaultShares: 5 });
  expect(result.current.validatePlaceBuy(10)).toBeNull();
  expect(result.current.validatePlaceBuy(5)).toBe(
    'Book Profit shares must be less than or equal to the order shares (5).',
  );
  expect(result.current.placeBuyPayload()).toEqual({ bookProfit: { price: '6.10', shares: 10 } });
  // With amountBuys the leg shrinks along with the buy, from 10 shares to 9, instead of being
  // reported as too large.
  rerender({ mode: 'place-buy', amountBuys: 9 }); // the price has risen, and the rupees buy less
  expect(result.current.validatePlaceBuy(9)).toBeNull();
  expect(result.current.placeBuyPayload()).toEqual({ bookProfit: { price: '6.10', shares: 9 } });
  // Switching the leg off and on again starts it from the present values: 7.10 from the bound 7,
  // and 5 shares.
  rerender({ mode: 'place-buy', defaultShares: 5, bounds: around(7) });
  await act(() => result.current.toggle('book_profit', false));
  await act(() => result.current.toggle('book_profit', true));
  expect(result.current.placeBuyPayload()).toEqual({ bookProfit: { price: '7.10', shares: 5 } });
  // Another outcome starts both legs over, switched off, so the buy has nothing to send along.
  rerender({ mode: 'place-buy', outcomeId: '101-no' });
  expect(result.current.placeBuyPayload()).toBeUndefined();
  expect(requests.every(({ route }) => !route.includes('automations'))).toBe(true);
});
