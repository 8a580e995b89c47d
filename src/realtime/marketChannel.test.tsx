/*
 * Mounts the live hook against a local server and checks what the store still holds once the
 * components are gone. Each test begins with one trade and goes through the same helper, which
 * waits until the hook shows the server's price. The records of market 1 are then read straight
 * from the store.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { liveStore } from '@/core/store';

import type { LiveServer } from './liveServer.fixture';
import { resetMarketLiveForTests, useMarketLiveSubscription } from './marketChannel';
import { resetMarketChannelForTests } from './marketClient';
import { eventually, startPhone } from './phone.fixture';

let server: LiveServer;
const held = () => {
  const { marketSnapshots, connections, catalogMarks } = liveStore.getState().realtime;
  return { snapshot: marketSnapshots['1'], connection: connections['1'], mark: catalogMarks['1'] };
};

beforeEach(async () => {
  server = await startPhone();
  server.trade('1', '5.00');
});
afterEach(async () => {
  cleanup();
  resetMarketLiveForTests();
  resetMarketChannelForTests();
  await server.stop();
});

async function visit() {
  const place = renderHook(() => useMarketLiveSubscription('1'), { wrapper: StoreProviders });
  await eventually(() => expect(place.result.current.snapshot?.lastPrice?.yes).toBe(server.prices.get('1')));
  return place;
}

test('the prices of a market live as long as somebody shows it', async () => {
  const sheet = await visit();
  const screen = await visit();
  await act(async () => sheet.unmount());
  expect(held().snapshot).toBeDefined();
  await act(async () => screen.unmount());
  // To toEqual an undefined property counts as absent, so snapshot, connection and mark must all
  // be gone. They are forgotten in a microtask after the last release, which the async act lets
  // run first.
  expect(held()).toEqual({});

  server.trade('1', '6.00');
  await visit();
});

test('a market that ended during the visit stays ended', async () => {
  const screen = await visit();
  server.statuses.set('1', 'settled');
  server.trade('1', '10.00');
  await eventually(() => expect(screen.result.current.snapshot?.status).toBe('settled'));
  await act(async () => screen.unmount());
  // A settled market is not displayable, so its prices are cleared but an ended mark is written
  // back.
  expect(held()).toMatchObject({ snapshot: undefined, mark: { status: 'settled' } });
});
