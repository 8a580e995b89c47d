/*
 * Drives the hook against the app's own store and reads what one attempt to trade leaves behind:
 * an alert, or else a trade request in the ui state. Alerts and store outlive a render, so `open`
 * dismisses the alert that it has read, and the last test clears its request and signs out.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';
import { router } from 'expo-router';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { currentAppAlert, dismissAppAlert } from '@/core/show';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { uiActions } from '@/core/store/ui';
import { initI18n } from '@/i18n';
import { mapActiveMarketRow } from '@/market/mappers';

import { useTradeSheet } from './useTradeSheet';

const marketWith = (status: string) =>
  mapActiveMarketRow({ marketNo: 'M1', status, yesRealtimePrice: '6', noRealtimePrice: '4' });

/** Asks for the sheet; gives the title of the alert that came instead, or else the request. */
function open(status = 'open', ...more: [book?: null, price?: number, qty?: number, intent?: 'sell']) {
  const { result } = renderHook(useTradeSheet, { wrapper: StoreProviders });
  act(() => result.current.openTrade(marketWith(status), 'no', ...more));
  const alert = currentAppAlert();
  if (alert) dismissAppAlert(alert.id);
  return alert ?? store.getState().ui.tradeRequest;
}

beforeAll(() => initI18n());
afterEach(cleanup);

test.each([
  ['settled_closed', 'Market settled'],
  ['closed_suspended', expect.stringMatching(/closed|not tradable/i)],
  ['suspended', 'Market suspended'],
])('a market that is %s takes no orders', (status, title) => {
  // Arrays have to match in length, so Close is the only button. Nobody is signed in here, and
  // still no sign-in is offered: the market's status is checked before the account.
  expect(open(status)).toMatchObject({ title, buttons: [{ text: 'Close' }] });
});

test('a guest is led to the sign-in, a user to the sheet', async () => {
  const push = jest.spyOn(router, 'push').mockImplementation(() => {});
  const alert = open();
  expect(alert).toMatchObject({
    title: 'Sign in to trade',
    buttons: [{ style: 'cancel' }, { text: 'Sign in' }],
  });
  // `open` may also give a trade request, which has no buttons. If nothing is pressed here, the
  // expectation below fails.
  if (alert && 'buttons' in alert) alert.buttons[1]?.onPress?.();
  expect(push).toHaveBeenCalledWith('/(auth)/phone');

  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  // The null skips the book, so that 4.1 lands in `initialLimitPrice` and 3 in `initialQty`.
  expect(open('open', null, 4.1, 3, 'sell')).toMatchObject({
    marketNo: 'M1',
    side: 'no',
    intent: 'sell',
    initialLimitPrice: 4.1,
    initialQty: 3,
  });
  store.dispatch(uiActions.clearTradeRequest());
  await act(async () => store.dispatch(signOut()));
});
