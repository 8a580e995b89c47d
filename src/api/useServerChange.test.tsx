/*
 * Checks the two ends of a server change, using the preferences patch as an example. Accepted, it
 * runs `afterwards` even if the component is gone; refused, it skips that and reports an error.
 */
import { act, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, OFFLINE, serve } from '@/auth/fakeServer.fixture';
import { NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { StoreProviders } from '@/core/store/StoreProviders';

import { meApi } from './me';
import { useServerChange } from './useServerChange';

const afterwards = jest.fn();
const openScreen = () =>
  renderHook(() => useServerChange(meApi.endpoints.patchMePreferences, afterwards), {
    wrapper: StoreProviders,
  });

test('an accepted change has its consequences, also when its screen has gone', async () => {
  let accept = (_answer: FakeAnswer) => {};
  // The answer is a promise held open by the test, which leaves time to see `isPending` and to
  // unmount before the server accepts.
  serve({ 'PATCH /v1/me/preferences': new Promise((resolve) => (accept = resolve)) });
  const { result, unmount } = openScreen();
  let sent: Promise<unknown> | undefined;
  await act(async () => void (sent = result.current.mutateAsync({ pushEnabled: true })));
  expect(result.current.isPending).toBe(true);
  unmount();
  accept({ body: { data: { pushEnabled: true } } });
  await sent;
  expect(afterwards).toHaveBeenCalledWith(expect.objectContaining({ ok: true }), { pushEnabled: true });
});

test('a refused one has none, and says why in words for the user', async () => {
  // The mock is shared by both tests and still holds the call from the first.
  afterwards.mockClear();
  serve({ 'PATCH /v1/me/preferences': OFFLINE });
  const { result } = openScreen();
  const onError = jest.fn();
  await act(async () => result.current.mutate({ pushEnabled: true }, { onError }));
  await act(async () => jest.advanceTimersByTimeAsync(10_000));
  // Compares the whole list of calls, so a second call of `onError` would fail too.
  expect(onError.mock.calls).toMatchObject([[{ message: NETWORK_REQUEST_FAILED_MESSAGE }]]);
  expect(result.current).toMatchObject({ isPending: false, error: { status: 0 } });
  expect(afterwards).not.toHaveBeenCalled();
});
