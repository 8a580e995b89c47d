/*
 * Runs the banner inside the real providers and a small router, against a fake server that reports
 * an active check. One test follows it through its states: above the tab bar, hidden during a
 * trade, shown again, pressed, and hidden on the page that it leads to.
 */
import { Slot } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { uiActions } from '@/core/store/ui';
import { MOCK_MARKETS } from '@/market/mockMarkets';

import { Providers } from './Providers';
import { RiskActiveBanner } from './RiskActiveBanner';

const AppLayout = () => (
  <Providers>
    <Slot />
    <RiskActiveBanner />
  </Providers>
);

/**
 * Two turns, since what arrives in the first can render something that asks the server again.
 */
const settle = async () => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(50));
};
const banner = () => screen.queryByRole('button', { name: 'Safety check active — tap for details' });

test('a check of the account is in sight above the bars, but not while trading or where it is explained', async () => {
  const item = { id: 'r', category: 'trading_safety', since: '2026-05-02T06:30:00Z' };
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/risk-status': { body: { data: { active: true, severity: 'review', items: [item] } } },
  });
  // The banner shows only to a signed-in user, so the tokens are stored before anything renders.
  await setTokens(tokens('a', 900_000));
  const app = renderRouter(
    {
      _layout: AppLayout,
      '(tabs)/portfolio': () => null,
      'market/[id]': () => null,
      'profile/account-safety': () => null,
    },
    { initialUrl: '/portfolio' },
  );
  await settle();

  act(() => void store.dispatch(uiActions.setTabPinnedFooterHeight(64)));
  // Tab bar, pinned footer and gap make 128; the bottom inset adds nothing here.
  expect(banner()).toHaveStyle({ bottom: 56 + 64 + 8 });
  act(() => void store.dispatch(uiActions.requestTrade(MOCK_MARKETS[0]!, 'yes')));
  expect(banner()).toBeNull();
  // Without this the banner would stay hidden, and there would be nothing to press.
  act(() => void store.dispatch(uiActions.clearTradeRequest()));

  fireEvent.press(banner()!);
  await settle();
  expect(app.getPathname()).toBe('/profile/account-safety');
  expect(banner()).toBeNull();
});
