/*
 * Mounts the provider on a store of its own and checks that several rejections in one signed-in
 * period lead to one sign-out and one move to the sign-in. A second test checks the error that
 * `useAuth` throws outside the provider.
 */
import { act, render } from '@testing-library/react-native';

import { reportSessionRejected } from '@/core/session';
import { makeStore } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';

import { AuthProvider, useAuth } from './AuthProvider';
import { serve, tokenAnswer } from './fakeServer.fixture';
import { leaveToSignIn } from './leaveToSignIn';
import { completeSignIn } from './sessionOperations';

// The automatic mock counts the calls without navigating.
jest.mock('./leaveToSignIn');

test('a session that the server ends leads to the sign-in once, and again after the next sign-in', async () => {
  const requests = serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  const store = makeStore();
  render(
    <StoreProviders store={store}>
      <AuthProvider>{null}</AuthProvider>
    </StoreProviders>,
  );
  await act(async () => reportSessionRejected()); // nobody is signed in
  expect(leaveToSignIn).not.toHaveBeenCalled();

  // The second round proves that a new sign-in resets the provider's guard; without the reset the
  // count would stay at 1.
  for (const period of [1, 2]) {
    await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
    await act(async () => {
      // Five reports in a row stand for five waiting requests; only the first may pass the guard.
      for (let waiting = 0; waiting < 5; waiting += 1) reportSessionRejected();
    });
    expect(store.getState().auth.session).toBeNull();
    expect(leaveToSignIn).toHaveBeenCalledTimes(period);
    expect(requests.filter(({ route }) => route === 'POST /v1/auth/sign-out')).toHaveLength(period);
  }
});

test('useAuth tells where it belongs', () => {
  const Lost = () => (useAuth(), null);
  // React logs errors thrown while rendering, so the expected one is kept out of the output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Lost />)).toThrow('useAuth must be used within AuthProvider.');
});
