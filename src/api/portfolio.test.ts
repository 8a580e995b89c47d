/*
 * Checks two things about the portfolio code: how the closed list is kept across pages, and how a
 * dashboard with gaps is read. The list runs through a real store, while the replaced fetch serves
 * two rows at a time from a shared array that the test changes to play the server's side. The
 * dashboard cases call the reader directly and need no request.
 */
import { setTokens } from '@/auth/tokenStore';
import { userApi } from '@/core/requestCache';
import { makeStore } from '@/core/store';

import { coercePortfolioDashboard, portfolioApi } from './portfolio';

interface ClosedRow {
  marketNo: string;
  totalReturns: string;
}

/** Closed markets, newest first; a cursor is the market that a page ended with. */
let closed: ClosedRow[] = [];

beforeAll(async () => {
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  globalThis.fetch = async (url) => {
    const cursor = new URL(url as string).searchParams.get('cursor');
    // Without a cursor nothing matches, so -1 + 1 starts at the first row. Cursor b is found at 1,
    // so its page starts at 2, with c.
    const from = closed.findIndex(({ marketNo }) => marketNo === cursor) + 1;
    const positions = closed.slice(from, from + 2);
    const nextCursor = from + 2 < closed.length ? positions[1]?.marketNo : null;
    return Response.json({ positions, summary: { totalReturns: '9' }, nextCursor });
  };
});

test('the closed list grows by its cursor, shows a changed market once, and starts over without one', async () => {
  closed = ['a', 'b', 'c', 'd', 'e'].map((marketNo) => ({ marketNo, totalReturns: '1' }));
  const store = makeStore();
  const { getPortfolioClosedPositionsInfinite: list } = portfolioApi.endpoints;
  const ask = (cursor?: string) => store.dispatch(list.initiate({ status: 'closed', cursor }));
  const held = () => {
    // Selected without a cursor on purpose: all pages share one cache entry.
    const { data } = list.select({ status: 'closed' })(store.getState());
    return data?.positions.map(({ marketNo, totalReturns }) => `${marketNo}${totalReturns}`).join(' ');
  };

  await ask();
  await ask('b');
  expect(held()).toBe('a1 b1 c1 d1');

  closed = [{ marketNo: 'n', totalReturns: '1' }, ...closed];
  // With n in front, index 4 is d.
  Object.assign(closed[4] ?? {}, { totalReturns: '5' });
  // Repeats the last request, whose cursor b is older than the held one, d. Four rows were held,
  // so two pages are read from the start, and d drops out behind the new n.
  store.dispatch(userApi.util.invalidateTags(['PortfolioPositions']));
  // The repeat isn't returned by the dispatch, so its two requests are given time to finish.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(held()).toBe('n1 a1 b1 c1');
  await ask('c');
  expect(held()).toBe('n1 a1 b1 c1 d5 e1');

  await ask();
  expect(held()).toBe('n1 a1');
  store.dispatch(userApi.util.resetApiState());
});

test.each<[string, object, object]>([
  ['no figures', {}, { wallet: null, summary: null, earnings: null }],
  [
    'earnings without their parts',
    { earnings: {} },
    { earnings: { cashFlow: { availableWinnings: null }, tradingPnl: { markets: { realized: null } } } },
  ],
  [
    'payouts under their older name',
    { earnings: { tradingPnl: { markets: { settlementPayouts: '₹ 1,200.50' } } } },
    { earnings: { tradingPnl: { markets: { marketPayouts: '₹ 1,200.50' } } } },
  ],
])('dashboard with %s', (_case, body, dashboard) => {
  expect(coercePortfolioDashboard(body)).toMatchObject(dashboard);
});
