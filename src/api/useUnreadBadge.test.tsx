/*
 * Drives the badge hook through a sign-in, a refused answer, a good answer and a sign-out, and
 * counts the notification requests that the fake server records. The seed that all bells share
 * lives in the hook's module and the store is the app's own, so each step builds on the one before
 * and their order matters.
 */
import { act, renderHook } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useUnreadBadge } from './useUnreadBadge';

const bell = () => renderHook(() => useUnreadBadge(), { wrapper: StoreProviders });
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));
const signIn = () => act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));

test('the bells ask once for each sign-in, and again where no answer came', async () => {
  const account = { 'POST /v1/auth/sign-out': {}, 'GET /v1/users/me': { body: { id: '7' } } };
  const serveInbox = (answer: Parameters<typeof serve>[0][string]) => {
    const requests = serve({ ...account, 'GET /v1/me/notifications': answer });
    return () => requests.filter(({ route }) => route === 'GET /v1/me/notifications');
  };
  store.dispatch(setAuthHydrating(false));
  const first = bell();
  // A refused question clears the seed, which is why the bells mounted further down ask again.
  let asked = serveInbox({ status: 400 });
  await signIn();
  await settle();
  expect(asked()).toHaveLength(1);
  expect(first.result.current).toBe(false);

  asked = serveInbox({ body: { data: [], unreadCount: 3 } });
  // Two bells mount but one request is expected: the first sets the seed before its answer comes,
  // and the second finds it set.
  bell();
  bell();
  await settle();
  expect(asked()).toMatchObject([{ query: { limit: '1', offset: '0', scope: 'opinion' } }]);
  expect(first.result.current).toBe(true);

  await act(async () => store.dispatch(signOut()));
  expect(first.result.current).toBe(false);
  await signIn();
  await settle();
  // The sign-out cleared the seed, so the three mounted bells add one request between them: 1 + 1
  // = 2.
  expect(asked()).toHaveLength(2);
  expect(first.result.current).toBe(true);
  await act(async () => store.dispatch(signOut()));
});
