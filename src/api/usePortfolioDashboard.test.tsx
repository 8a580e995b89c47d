/*
 * Follows the portfolio hook through one session against a fake server: signed out, signed in,
 * growing stale, signed out again. The one bundle answer must also supply the separate summary and
 * earnings queries. The steps build on each other, since the list of requests and the age of the
 * figures carry over from one to the next.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useGetPortfolioEarningsQuery, useGetPortfolioSummaryQuery } from './portfolio';
import { usePortfolioDashboard } from './usePortfolioDashboard';

/**
 * The bundle has no `wallet` of its own, so the balance of '90' expected below can only come from
 * `earnings.wallet`. The amounts are strings, one with a currency sign and a comma, to show that
 * '₹ 1,250.50' is parsed to 1250.5.
 */
const BUNDLE = {
  userId: '7',
  summary: { invested: '₹ 1,250.50', currentValue: '1238.5', unrealizedPnl: '-12' },
  earnings: { wallet: { balance: '90' }, cashFlow: { availableWinnings: '40' }, tradingPnl: { total: '5' } },
};

test('one request fills the summary and the earnings too, and is repeated only for old figures', async () => {
  const requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/portfolio': { body: BUNDLE },
  });
  store.dispatch(setAuthHydrating(false));
  // Matches by prefix, so a request to a longer path under `/v1/portfolio` would also show up and
  // break the exact lists below.
  const asked = () =>
    requests.map(({ route }) => route.split(' ')[1]).filter((path) => path?.startsWith('/v1/portfolio'));
  const { result } = renderHook(() => usePortfolioDashboard(), { wrapper: StoreProviders });
  act(() => void result.current.refetch()); // signed out, there is nothing to ask for

  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.wallet?.balance).toBe('90');
  expect(result.current).toMatchObject({
    realTimeInvested: 1250.5,
    realTimeCurrentValue: 1238.5,
    realTimeUnrealizedPnl: -12,
  });
  const parts = renderHook(() => [useGetPortfolioSummaryQuery(), useGetPortfolioEarningsQuery()], {
    wrapper: StoreProviders,
  });
  expect(parts.result.current.map(({ data }) => data)).toMatchObject([
    { ok: true, userId: '7', currentValue: '1238.5' },
    { ok: true, userId: '7', cashFlow: { availableWinnings: '40' } },
  ]);

  const comeBackAfter = async (ms: number) => {
    await act(() => jest.advanceTimersByTimeAsync(ms));
    act(() => result.current.refetchIfStale());
    await waitFor(() => expect(result.current.loading).toBe(false));
  };
  // Figures go stale after 15 seconds. At 10 seconds nothing is asked for; the next 6 make it
  // about 16, and a second request goes out.
  await comeBackAfter(10_000);
  expect(asked()).toEqual(['/v1/portfolio']);
  await comeBackAfter(6000);
  expect(asked()).toEqual(['/v1/portfolio', '/v1/portfolio']);

  await act(async () => store.dispatch(signOut()));
  expect(result.current).toMatchObject({ dashboard: null, wallet: null, realTimeInvested: 0 });
});
