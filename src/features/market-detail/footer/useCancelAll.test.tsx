/*
 * Runs the cancel hook against a fake server, with real store providers and a mocked toast, and
 * checks what the user is told. Each case sets the answer to the cancel request and, if need be,
 * the state the orders end in, then calls the hook twice at once. One request and one toast must
 * come of it.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { type FakeAnswer, type FakeRequest, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { isOwnCancelEcho } from '@/orders/ownOrders';

import { anOrder } from '../../../../sandbox/samples/trading';
import { useCancelAll } from './useCancelAll';

const CANCEL = 'POST /v1/trading/orders/batch-cancel';
const toast = { show: jest.fn(), showWithAction: jest.fn() };
const Wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={toast}>{children}</ToastContext>
  </StoreProviders>
);

let requests: FakeRequest[];
let answer: FakeAnswer;
/** What the server has of both orders. */
let statuses: number[];

beforeEach(async () => {
  await initI18n();
  toast.show.mockClear();
  statuses = [1, 1];
  // A function, so the list is built from the statuses at the time of each request, and not from
  // those that stood during the setup.
  const orders = () => statuses.map((status, at) => anOrder({ orderId: `o-${at + 1}`, status }));
  requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/trading/orders': () => ({ body: { data: orders(), total: 2 } }),
    // Read when the request comes, since a test sets its answer only after this setup.
    [CANCEL]: () => answer,
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  // Unmounts the hook before signing out, so that it doesn't react to the session's end.
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

async function cancelTwice() {
  const { result } = renderHook(() => useCancelAll('101', ['o-1', 'o-2']), { wrapper: Wrapper });
  await act(async () => {
    // Neither call is awaited, so the second starts while the first is still under way.
    void result.current.cancelAll();
    void result.current.cancelAll();
    // Moves the fake clock on, so that whatever waits for a timer is done before the checks.
    await jest.advanceTimersByTimeAsync(5000);
  });
  expect(result.current.isPending).toBe(false);
  expect(requests.filter(({ route }) => route === CANCEL)).toHaveLength(1);
}

// After the title come the answer, the statuses the orders end in and the count to be told. An
// answer of 2 stands as it is, but an answer of 0 with both orders at 4 is told as 2. An order at
// 3 isn't counted, so [4, 3] gives 1, even when the request was refused.
test.each<[string, FakeAnswer, number[], number]>([
  ['as the answer says', { body: { cancelled: 2 } }, [1, 1], 2],
  ['one is bought meanwhile', { body: { cancelled: 1 } }, [4, 3], 1],
  ['another try has cancelled them', { body: { cancelled: 0 } }, [4, 4], 2],
  ['the answer is lost', OFFLINE, [4, 4], 2],
  ['refused, since one of them is gone', { status: 409, body: { message: 'Gone' } }, [4, 3], 1],
])('a double tap cancels once, and what is cancelled counts: %s', async (_case, reply, ends, count) => {
  answer = reply;
  statuses = ends;
  await cancelTwice();
  expect(toast.show.mock.calls).toEqual([[`Cancelled ${count} of 2 orders`, 'warning']]);
  // Holds in every case above, also where o-2 ended at 3 and wasn't counted.
  expect(isOwnCancelEcho('o-2')).toBe(true);
});

// The statuses stay at [1, 1] from the setup, so nothing was cancelled and the failure itself is
// told.
test.each([
  ['the line broke before', OFFLINE, 'Network request failed, please check your network'],
  ['the server refused', { status: 409, body: { message: 'Try again later.' } }, 'Try again later.'],
])('orders that still wait are not told as cancelled: %s', async (_case, failure, text) => {
  answer = failure;
  await cancelTwice();
  expect(toast.show.mock.calls).toEqual([[text, 'error']]);
});
