/*
 * Checks whether the fetched list or the live channel decides what a market's card shows when the
 * two disagree. Both draw on the same server prices and statuses, so the tests pull them apart by
 * timing: an answer is held back, the line is frozen, or the server is stopped. The feed helper
 * first brings the card to 5.00 and then, through a trade without another fetch, to 6.00.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { useListActiveMarketsInfiniteQuery, useListActiveMarketsQuery } from '@/api/markets';
import { useMarketEntity } from '@/api/useLiveMarks';
import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { mapActiveMarketRow } from '@/market/mappers';

import { useCatalogLiveHost } from './catalogChannel';
import type { LiveServer } from './liveServer.fixture';
import { eventually, pass, startPhone } from './phone.fixture';

let server: LiveServer;
let answering: Promise<void> | null = null;

/** The list tells of the same market as the channel, with the volume of an hour ago. */
const row = () => ({
  marketNo: '1',
  status: server.statuses.get('1') ?? 'open',
  yesRealtimePrice: server.prices.get('1'),
  tradeVolume: '100',
});

beforeEach(async () => {
  server = await startPhone();
  answering = null;
  server.trade('1', '5.00');
  serve({
    'GET /v1/markets/active': async () => {
      // Built before the wait, so a held answer carries the price at the time of asking, not at
      // the time of arrival.
      const body = { data: [row()], total: 1 };
      await answering;
      return { body };
    },
  });
});
afterEach(async () => {
  cleanup();
  await server.stop();
});

async function openFeed() {
  const useFeed = () => {
    useCatalogLiveHost();
    const { data, refetch } = useListActiveMarketsQuery({});
    const market = useMarketEntity(data?.data[0] && mapActiveMarketRow(data.data[0]));
    return { refetch, card: market && `${market.apiStatus} ${market.yesPrice.toFixed(2)}` };
  };
  const { result } = renderHook(useFeed, { wrapper: StoreProviders });
  await eventually(() => expect(result.current.card).toBe('open 5.00'));
  server.trade('1', '6.00');
  await eventually(() => expect(result.current.card).toBe('open 6.00'));
  await pass(100);
  return result;
}

test('a page more says nothing of the markets before it', async () => {
  // The rows are made once, so the first page goes on saying 5.00 however often it is served. With
  // a limit of 1, the offset is also the index of the page.
  const pages = [[row()], [{ ...row(), marketNo: '2' }]];
  serve({
    'GET /v1/markets/active': ({ query }) => ({ body: { data: pages[Number(query.offset)], total: 2 } }),
  });
  const useFeed = ({ offset }: { offset: number }) => {
    useCatalogLiveHost();
    const { data } = useListActiveMarketsInfiniteQuery({ limit: 1, offset });
    const market = useMarketEntity(data?.data[0] && mapActiveMarketRow(data.data[0]));
    return `${data?.data.length} ${market?.yesPrice.toFixed(2)}`;
  };
  const { result, rerender } = renderHook(useFeed, { wrapper: StoreProviders, initialProps: { offset: 0 } });
  await eventually(() => expect(result.current).toBe('1 5.00'));
  server.trade('1', '6.00');
  await eventually(() => expect(result.current).toBe('1 6.00'));
  await server.stop();
  await pass(1000);
  rerender({ offset: 1 });
  await eventually(() => expect(result.current).toMatch(/^2/));
  // Two rows show that the second page has arrived while the channel was down. The first market
  // must keep 6.00 from its mark and not fall back to the 5.00 of its older page.
  expect(result.current).toBe('2 6.00');
});

const suspendAt = (price: string) => {
  // Set before the trade, so the status is already in place when the new price is told.
  server.statuses.set('1', 'suspended');
  server.trade('1', price);
};

test('a list that was asked for before the line went is no younger than the marks', async () => {
  const feed = await openFeed();
  // The promise runs its callback at once, so `answer` is the real resolver before the request is
  // made.
  let answer = () => {};
  answering = new Promise((resolve) => (answer = resolve));
  act(() => void feed.current.refetch());
  await pass(100);
  server.trade('1', '6.50');
  await eventually(() => expect(feed.current.card).toBe('open 6.50'));
  await server.stop();
  await pass(1000);
  // The answer was built at 6.00 and arrives after the line has gone, yet the 6.50 that the
  // channel told in between must stay.
  answer();
  await pass(1000);
  expect(feed.current.card).toBe('open 6.50');
});

test('what was fetched over a line that was dead already counts as soon as that is noticed', async () => {
  const feed = await openFeed();
  server.freezeAll();
  // The frozen line does not bring this change to the card, so 7.00 can only come from the list
  // fetched next.
  suspendAt('7.00');
  act(() => void feed.current.refetch());
  await pass(1000);
  await server.stop();
  await eventually(() => expect(feed.current.card).toBe('suspended 7.00'));
});

test('a list that is fetched while the channel is down wins over its marks, until it is back', async () => {
  const feed = await openFeed();
  await server.stop();
  await pass(1000);
  suspendAt('7.00');
  // Losing the channel alone changes nothing: the last mark stays until a newer list arrives.
  expect(feed.current.card).toBe('open 6.00');
  act(() => void feed.current.refetch());
  await eventually(() => expect(feed.current.card).toBe('suspended 7.00'));

  // Without an entry the status falls back to open. The list is not fetched again here, so the
  // returning channel has to replace the suspended 7.00.
  server.statuses.clear();
  server.trade('1', '8.00');
  await server.start();
  await eventually(() => expect(feed.current.card).toBe('open 8.00'));
});
