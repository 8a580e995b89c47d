/*
 * Runs the cancel hook against a fake server under fake timers and checks the toast, the returned
 * flags and the number of cancel requests. beforeEach signs a user in, each test sets its own
 * server answers, and afterEach signs out. What is cancelled or under way is kept outside the
 * hook, so it outlives a screen and must be emptied between cases, which share order o-1.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { type FakeAnswer, HTML_PAGE, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { anOrder } from '../../sandbox/samples/trading';
import { useOrderCancel } from './useOrderCancel';

const CANCEL = 'POST /v1/trading/orders/o-1/cancel';
const toast = { show: jest.fn(), showWithAction: jest.fn() };
const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={toast}>{children}</ToastContext>
  </StoreProviders>
);

const settle = () => act(() => jest.advanceTimersByTimeAsync(10_000));

beforeAll(() => initI18n());
beforeEach(async () => {
  // One toast mock serves the whole suite, and the cases compare its full call list, so earlier
  // calls must go.
  toast.show.mockClear();
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  // Signing out empties the module's list of cancelled ids. Otherwise o-1 from an accepted case
  // would make the next cancel return before sending.
  await act(async () => store.dispatch(signOut()));
});

// Each row gives the answer to the cancel, the status the order list then reports, and the toast.
// The same 409 is told as an error with status 3 but as a cancel with status 4, so the list
// decides.
test.each([
  ['an accepted cancel', {}, 1, ['Order cancelled', 'warning']],
  [
    'a refused one',
    { status: 409, body: { message: 'This order is no longer open.' } },
    3,
    ['This order is no longer open.', 'error'],
  ],
  [
    'a refusal, since another try has cancelled it',
    { status: 409, body: { message: 'This order is no longer open.' } },
    4,
    ['Order cancelled', 'warning'],
  ],
  ['a lost answer, with the order gone', OFFLINE, 4, ['Order cancelled', 'warning']],
  ['a page of the network in the server’s place', HTML_PAGE, 1, [expect.any(String), 'error']],
  ['a lost request, with the order still there', OFFLINE, 1, [expect.stringContaining('Network'), 'error']],
])('%s is told as what it is, and two taps send one', async (_case, answer, status, told) => {
  const requests = serve({
    [CANCEL]: answer,
    'GET /v1/trading/orders': { body: { data: [anOrder({ orderId: 'o-1', status })], total: 1 } },
    'POST /v1/auth/sign-out': {},
  });
  const { result } = renderHook(() => useOrderCancel('101'), { wrapper });
  // Both taps fall before any answer, so the second meets the first still under way and must add
  // neither a request nor a toast.
  act(() => {
    result.current.cancel('o-1');
    result.current.cancel('o-1');
  });
  expect([result.current.isCancelling('o-1'), result.current.isCancelling('o-2')]).toEqual([true, false]);
  await settle();
  expect(toast.show.mock.calls).toEqual([told]);
  expect(requests.filter(({ route }) => route === CANCEL)).toHaveLength(1);
  expect(result.current.isCancelling('o-1')).toBe(false);
});

test('a cancel under way is known to the next screen, and one that was made is not sent again', async () => {
  // The test holds the resolver and so decides when the server answers.
  let answer = (_reply: FakeAnswer) => {};
  const requests = serve({
    [CANCEL]: new Promise<FakeAnswer>((resolve) => (answer = resolve)),
    'POST /v1/auth/sign-out': {},
  });
  const first = renderHook(() => useOrderCancel('101'), { wrapper });
  act(() => first.result.current.cancel('o-1'));
  first.unmount();
  const { result } = renderHook(() => useOrderCancel('101'), { wrapper });
  expect(result.current.isCancelling('o-1')).toBe(true);
  act(() => result.current.cancel('o-1'));
  answer({ body: { ok: true } });
  await settle();
  expect(result.current.mayCancel(anOrder({ orderId: 'o-1' }))).toBe(false);
  // This tap stops at the list of cancelled ids, since nothing is under way any longer.
  act(() => result.current.cancel('o-1'));
  await settle();
  expect(requests.filter(({ route }) => route === CANCEL)).toHaveLength(1);
});
