/**
 * Asks for what the first screen shows, while the screens and all they are made of are still being loaded. It runs when it
 * is imported, and imports no component.
 */
import { AppState } from 'react-native';

import { beginSession, isSessionTaken } from '@/auth/sessionStart';
import { getTokens } from '@/auth/tokenStore';
import { prefetchHome } from '@/features/explore/prefetchHome';
import { fetchTexts } from '@/i18n';

/** The phone learns only later whether a link has started it. */
const leadsHome = () => (globalThis.location?.pathname ?? '/') === '/';

function ask(): void {
  const sessionRestored = beginSession();
  void getTokens().then((tokens) => {
    if (tokens && leadsHome()) void prefetchHome(sessionRestored);
  });
}

// Some push messages start the closed app without a screen. Nobody waits for an answer then, and each costs battery.
if (AppState.currentState === 'active') {
  ask();
} else {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    subscription.remove();
    if (!isSessionTaken()) ask();
  });
}

// A browser's page knows the language of the last visit before the stored preferences are back.
fetchTexts(globalThis.document?.documentElement.lang).catch(() => {}); // the start asks again
