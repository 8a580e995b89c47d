/*
 * Feeds made-up network states to the listener that the app registered and reads which messages
 * appear. One test walks through a whole story, so each step depends on those before it: a loss,
 * its dismissal, the return and a second loss.
 */
import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';

import { OFFLINE, serve } from '@/auth/fakeServer.fixture';

import { NetworkHost } from './NetworkHost';
import { OfflineBanner } from './OfflineBanner';
import { Providers } from './Providers';

const AppLayout = () => (
  <Providers>
    <NetworkHost />
    <OfflineBanner>
      <Text>the app</Text>
    </OfflineBanner>
  </Providers>
);

const BANNER = /We can't reach our network/;
const network = (isConnected: boolean, isInternetReachable: boolean | null) =>
  act(() => {
    // The latest listener registered, so the app must be drawn before the first call.
    const [listener] = jest.mocked(NetInfo.addEventListener).mock.lastCall!;
    listener({ isConnected, isInternetReachable } as NetInfoState);
  });

test('the loss of the connection is told until it is read, its return once', async () => {
  serve({ 'GET /v1/users/me': OFFLINE });
  renderRouter({ _layout: AppLayout, index: () => null });
  await act(async () => jest.advanceTimersByTime(0));

  // Null means not yet known, which does not count as a loss; a connection with a plain false
  // does.
  network(true, null);
  expect(screen.queryByText(BANNER)).toBeNull();
  network(true, false);
  expect(screen.getByText(BANNER)).toBeOnTheScreen();
  expect(screen.getByText('the app')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  // Still the same loss, now without any connection: the closed banner stays closed.
  network(false, false);
  expect(screen.queryByText(BANNER)).toBeNull();
  expect(screen.queryByText('Back online')).toBeNull();

  network(true, null);
  expect(screen.getByText('Back online')).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(5000));
  // The return was already told at the null, so the confirmation stays silent.
  network(true, true);
  expect(screen.queryByText('Back online')).toBeNull();

  // A new loss shows the banner again, although the earlier one was closed by hand.
  network(false, false);
  expect(screen.getByText(BANNER)).toBeOnTheScreen();
});
