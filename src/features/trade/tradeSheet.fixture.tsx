/*
 * Puts the real trade sheet provider, stores and sign-in over a fake server, for tests that press
 * and read the sheet through code. A test file calls withSheet once to register the set-up and
 * clean-up, then opens a request in each test, acts through the shared sheet object and looks at
 * the requests that the server got. The server object holds the answers and is read when a request
 * comes in, so a test can change them midway. Time stands on fake timers, so nothing proceeds
 * until a helper moves the clock.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { act, cleanup, render } from '@testing-library/react-native';
import { type ReactNode, useEffect } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { type FakeAnswer, type FakeRequest, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { useMarketDetail } from '@/api/marketDetailData';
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
import type { MarketLiveSnapshot, OrderRow } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { aMarketDetail, aRetailBook } from '../../../sandbox/samples/markets';
import { aPosition } from '../../../sandbox/samples/trading';
import { useTradeSheetActions, useTradeSheetData } from './tradeSheetContexts';
import { TradeSheetProvider } from './TradeSheetProvider';
import { useTradeOutcome } from './useTradeOutcome';

/** The trade sheet over a server that answers as a test wants it, without the sheet kit around it. */

const PLACE = 'POST /v1/trading/orders';
const DETAIL = 'GET /v1/markets/101';
const market = mapMarketDetailPayload(aMarketDetail());
export const toast = { show: jest.fn(), showWithAction: jest.fn() };

/** What the views read and call, as of the last draw. */
export const sheet = {} as ReturnType<typeof useTradeSheetData> & ReturnType<typeof useTradeSheetActions>;
function Probe() {
  const shown = { ...useTradeSheetData(), ...useTradeSheetActions() };
  // Without a dependency list this runs after each draw of Probe. The exported object is filled
  // and not replaced, so importers keep a valid reference, but a function or value copied out of
  // it earlier may be stale.
  useEffect(() => {
    Object.assign(sheet, shown);
  });
  return null;
}

/** Pulling the sheet down takes the request away, as it does in the app. */
function Sheet({ children }: { children: ReactNode }) {
  const request = useTradeRequest();
  const close = () => store.dispatch(uiActions.clearTradeRequest());
  const { data } = useMarketDetail(request?.marketNo);
  // Until the detail has come, the sample market stands in under the requested id, so a request
  // for 102 is drawn as market 102 with the figures of the sample.
  const shown = request && { ...(data ? mapMarketDetailPayload(data) : market), id: request.marketNo };
  const onConfirm = useTradeOutcome({ request, market: shown, dismiss: close });
  // The return has to stay below the hooks, which must run in the same order whether or not a
  // request is there.
  if (!request || !shown) return null;
  // The nonce becomes the key, so a new request mounts a new provider and nothing typed before
  // carries over.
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
      {children}
    </TradeSheetProvider>
  );
}

/**
 * The async timer call lets promises resolve between timers, so an answer and the timers it starts
 * both fit in one wait.
 */
export const settle = (ms = 300) => act(async () => jest.advanceTimersByTimeAsync(ms));

/**
 * A promise keeps an order under way until the test resolves it; a function can answer by what was
 * sent.
 */
type Answer = FakeAnswer | Promise<FakeAnswer> | ((request: FakeRequest) => FakeAnswer | Promise<FakeAnswer>);
export const server = {
  /** To an order. */
  answer: {} as Answer,
  context: {} as Record<string, unknown>,
  contextStatus: 200,
  /** What the server says about the market itself. */
  detail: {} as Partial<ReturnType<typeof aMarketDetail>>,
  risk: null as object | null,
  /** What it lists as the user's. */
  orders: [] as OrderRow[],
  requests: [] as FakeRequest[],
};
export const orders = () => server.requests.filter(({ route }) => route === PLACE);
export const details = () => server.requests.filter(({ route }) => route === DETAIL);
/**
 * Later fields win: placed({ matchedShares: 4 }) is an order of which four shares matched.
 */
export const placed = (fields = {}) => ({
  body: { ok: true, orderId: 'o-9', matchedShares: 10, ...fields },
});

export async function open(fields: Partial<TradeRequest> = {}) {
  await act(async () => {
    jest.advanceTimersByTime(1); // each request has a time of its own
    store.dispatch(uiActions.requestTrade({ ...market, id: fields.marketNo ?? '101' }, fields.side ?? 'yes'));
    const request = store.getState().ui.tradeRequest!;
    // Dispatched by type, past the action creator, to lay the given fields over the request just
    // made. The nonce stays the same unless the fields bring one.
    store.dispatch({ type: uiActions.requestTrade.type, payload: { ...request, ...fields } });
  });
  await settle();
}

/** A word of the market's own channel. */
export function tick(yes: string, status?: string) {
  // Read before the clock moves on by one below, so two ticks in a row carry rising sequence
  // numbers.
  const seq = Date.now();
  // The two sides add up to 10: tick('6.5') gives "3.5" for no.
  const lastPrice = { yes, no: String(10 - Number(yes)), tsUnix: 1 };
  const snapshot = { v: 1, marketNo: '101', seq, ts: seq, lastPrice, status, trades: [], empty: true };
  act(() => {
    jest.advanceTimersByTime(1);
    liveStore.dispatch(
      setMarketSnapshot({ marketNo: '101', snapshot: snapshot as unknown as MarketLiveSnapshot }),
    );
  });
}

/** Draws the sheet for every test of a file, with the given views. */
export function withSheet(views?: ReactNode) {
  beforeEach(async () => {
    await AsyncStorage.clear(); // orders without an answer are remembered beyond the sign-out
    await initI18n();
    // The server object outlives a test, so what a test may have changed goes back to its default
    // here.
    server.answer = placed();
    server.risk = null;
    server.detail = {};
    server.contextStatus = 200;
    server.orders = [];
    server.context = {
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
    // A function, so that status and body are looked up at each request. Both markets share it,
    // outcome ids of 101 included.
    const context = () => ({ status: server.contextStatus, body: server.context });
    server.requests = serve({
      'POST /v1/auth/sign-out': {},
      'GET /v1/users/me': { body: { id: '7' } },
      'GET /v1/me/risk-status': () => ({ body: { data: server.risk } }),
      [DETAIL]: () => ({ body: { ok: true, data: aMarketDetail(server.detail) } }),
      'GET /v1/trading/orders': () => ({ body: { data: server.orders, total: server.orders.length } }),
      'GET /v1/trading/place-order-context/101': context,
      'GET /v1/trading/place-order-context/102': context,
      [PLACE]: (request) => (typeof server.answer === 'function' ? server.answer(request) : server.answer),
    });
    store.dispatch(setAuthHydrating(false));
    await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
    // No request is open yet, so Sheet draws nothing until open is called.
    render(
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
            <ToastContext value={toast}>
              <BottomSheetModalProvider>
                <Sheet>{views}</Sheet>
              </BottomSheetModalProvider>
            </ToastContext>
          </SafeAreaInsetsContext>
        </ThemeProvider>
      </StoreProviders>,
    );
  });

  afterEach(async () => {
    // The tree goes first, so that the store changes below don't redraw a sheet still on screen.
    cleanup();
    // Alerts come up one at a time, so this goes on until none is current.
    for (let alert = currentAppAlert(); alert; alert = currentAppAlert()) dismissAppAlert(alert.id);
    store.dispatch(uiActions.clearTradeRequest());
    liveStore.dispatch(resetRealtime());
    await act(async () => store.dispatch(signOut()));
    // Cached answers would otherwise serve the next test in place of its own.
    store.dispatch(userApi.util.resetApiState());
    jest.clearAllMocks();
  });
}
