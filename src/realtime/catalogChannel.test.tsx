/*
 * Mounts two hosts against a test server and reads how many sockets it holds open. Each host gets
 * a hand-made navigation, whose focus and blur the test fires through the listeners registered on
 * it. The hosts share one channel, so the socket goes only when the last of them is covered or
 * unmounted.
 */
import { render } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';

import { CatalogRealtimeHost } from './catalogChannel';
import { eventually, pass, startPhone } from './phone.fixture';

/** A screen of the navigator, which others can cover. */
function aScreen() {
  const listeners: Record<string, () => void> = {};
  const navigation = {
    isFocused: () => true,
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener;
      return () => delete listeners[event];
    },
  };
  const { unmount } = render(
    <NavigationContext value={navigation as never}>
      <CatalogRealtimeHost />
    </NavigationContext>,
  );
  const emit = (event: 'focus' | 'blur') => listeners[event]?.();
  return { unmount, emit, listeners };
}

test('the prices come as long as a screen that shows them is in front', async () => {
  const server = await startPhone();
  const feed = aScreen();
  await eventually(() => expect(server.open()).toBe(1));

  const event = aScreen();
  feed.emit('blur');
  await pass(1000);
  expect(server.open()).toBe(1);
  event.emit('blur');
  await eventually(() => expect(server.open()).toBe(0), 1000);

  feed.emit('focus');
  // The second focus must not count the same screen twice: after two holds and one release a
  // viewer would remain, and the socket would stay open.
  feed.emit('focus');
  await eventually(() => expect(server.open()).toBe(1));
  feed.unmount();
  await eventually(() => expect(server.open()).toBe(0), 1000);
  expect(feed.listeners).toEqual({});
  event.unmount();
  expect(jest.getTimerCount()).toBe(0);
  await server.stop();
});
