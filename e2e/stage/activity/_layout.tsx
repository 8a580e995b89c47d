/*
 * Puts a signed-in user around the pages of this stage without any server. The sign-in fills the
 * storage and the store and replaces fetch, and only then are the providers and the page mounted,
 * so their first reads already meet the fixed answer. In that answer each order's own fields win
 * over the shared ones: the first has 124.50 matched, the third keeps 100.00.
 */
import { Slot } from 'expo-router';
import { useEffect, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { store } from '@/core/store';
import { setAuthHydrating, setSession } from '@/core/store/auth';
import { setTheme } from '@/core/store/preferences';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

/** Signed in, with orders that no server knows of. */
const ANSWER = {
  total: 6,
  data: [
    { orderId: 'a', outcomeKey: 'yes', matchedAmount: '124.50' },
    { orderId: 'b', outcomeKey: 'no', outcomeLabel: 'Royal Challengers Bengaluru', matchedAmount: '23.10' },
    { orderId: 'c', outcomeKey: 'team-3', outcomeLabel: 'Draw' },
    { orderId: 'd', outcomeKey: 'yes', status: 1, remainingShares: 120, limitPrice: '4.50' },
    { orderId: 'e', outcomeKey: 'no', status: 1, remainingShares: 7, tradeType: 2, limitPrice: '6.25' },
    { orderId: 'f', outcomeKey: 'no', status: 1, remainingShares: 7 },
  ].map((order) => ({
    marketNo: 'M1',
    tradeType: 1,
    status: 3,
    shares: 25,
    matchedShares: 25,
    availableShares: 25,
    matchedAmount: '100.00',
    ...order,
  })),
};

function signIn() {
  // Every request gets the same orders, whatever its address, so this comes before anything that
  // might send one.
  globalThis.fetch = async () => Response.json(ANSWER);
  // Good for 1e9 ms, over eleven days, so no visit sees the token run out.
  const tokens = { accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 1e9 };
  localStorage.setItem('velun_auth_tokens_v1', JSON.stringify(tokens));
  store.dispatch(setTheme('system'));
  store.dispatch(setAuthHydrating(false));
  store.dispatch(setSession({ tokens, me: { id: '7' } as never }));
}

export default function ActivityLayout() {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    signIn();
    void initI18n().then(() => setReady(true));
  }, []);
  // Nothing mounts before the texts are loaded.
  if (!ready) return null;
  return (
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider>
          <Slot />
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>
  );
}
