/*
 * Walks through a small app with blank screens and checks that leaving for the sign-in clears the
 * history behind it.
 */
import { type Href, router, Stack } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';

import { leaveToSignIn } from './leaveToSignIn';

test("no way leads back from the sign-in to the last user's screens", async () => {
  const blank = () => null;
  const app = renderRouter({
    _layout: () => <Stack />,
    index: blank,
    withdraw: blank,
    settings: blank,
    '(auth)/phone': blank,
  });
  // Advancing the fake timers inside `act` lets each navigation settle before the next one starts.
  const go = async (navigate: () => void) => {
    act(navigate);
    await act(async () => jest.advanceTimersByTime(100));
  };
  await go(() => router.push('/withdraw' as Href));
  await go(() => router.push('/settings' as Href));
  await go(leaveToSignIn);
  expect(app.getPathname()).toBe('/phone');
  expect(router.canGoBack()).toBe(false);
});
