/*
 * Runs useWithoutLiveEnded against a live server fixture and a replaced fetch, to see how a list
 * learns of ends it could not hear. Each test opens the feed, lets a status change while the
 * server is stopped, and looks at the list after the reconnection. The server's statuses,
 * isReachable and asked are shared by all of this, and are set afresh before each test.
 */
import { cleanup, renderHook } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { useCatalogLiveHost } from '@/realtime/catalogChannel';
import { type LiveServer } from '@/realtime/liveServer.fixture';
import { eventually, pass, startPhone } from '@/realtime/phone.fixture';

import { useWithoutLiveEnded } from './liveEnded';

const MARKETS = ['1', '2', '3'];
const own = (marketNo: string) => [marketNo];

let server: LiveServer;
let isReachable = true;
const asked: string[] = [];

beforeEach(async () => {
  server = await startPhone();
  asked.length = 0;
  isReachable = true;
  MARKETS.forEach((marketNo) => server.trade(marketNo, '5.00'));
  globalThis.fetch = async (address) => {
    const marketNos = new URL(address as string).searchParams.get('marketNos') ?? '';
    asked.push(marketNos);
    // A settled market is simply left out of the answer; its absence is the only sign of its end.
    const open = marketNos.split(',').filter((marketNo) => server.statuses.get(marketNo) !== 'settled');
    const data = open.map((marketNo) => ({ marketNo, status: 'open', yesRealtimePrice: '5' }));
    // When unreachable, the request is still recorded in asked but answered with 404.
    return Response.json({ data, total: data.length }, { status: isReachable ? 200 : 404 });
  };
});
afterEach(async () => {
  // The hook is unmounted first, so it does not live through the server's stop.
  cleanup();
  await server.stop();
});

async function openFeed() {
  const useFeed = () => {
    useCatalogLiveHost();
    return useWithoutLiveEnded(MARKETS, own);
  };
  const { result } = renderHook(useFeed, { wrapper: StoreProviders });
  await eventually(() => expect(server.open()).toBe(1));
  await pass(200);
  // The very same array, not an equal one: nothing is filtered while no market has ended.
  expect(result.current).toBe(MARKETS);
  return result;
}

/** Lets the line go while `happen` does. */
async function miss(happen: () => void) {
  // The change has to fall between stop and start, or the hook could hear of it directly.
  await server.stop();
  happen();
  await server.start();
  await eventually(() => expect(server.open()).toBe(1));
  await pass(200);
}

test('a market that ended while the line was cut leaves the list when the line is back', async () => {
  const feed = await openFeed();
  await miss(() => server.statuses.set('2', 'settled'));
  await eventually(() => expect(feed.current).toEqual(['1', '3']));
  expect(asked).toEqual(['2']);

  await miss(() => server.statuses.set('3', 'settled'));
  await eventually(() => expect(feed.current).toEqual(['1']));
  // Number 2 is not asked for again, since its end is already known.
  expect(asked).toEqual(['2', '3']);
});

test('one whose end could not be asked for is asked for at the next connection', async () => {
  const feed = await openFeed();
  isReachable = false;
  await miss(() => server.statuses.set('2', 'settled'));
  // A failed request must not be taken for an end, so the list is still the untouched array.
  expect(feed.current).toBe(MARKETS);
  isReachable = true;
  // Nothing changes during this cut; the reconnection alone has to bring the question up again.
  await miss(() => {});
  await eventually(() => expect(feed.current).toEqual(['1', '3']));
});
