/**
 * Asks for what the first screen shows, while the screens and all they are made of are still being loaded. It runs when it
 * is imported, and imports no component.
 */
import { beginSession } from '@/auth/sessionStart';
import { getTokens } from '@/auth/tokenStore';
import { prefetchHome } from '@/features/explore/prefetchHome';
import { fetchTexts } from '@/i18n';

/** The phone learns only later whether a link has started it. */
const leadsHome = () => (globalThis.location?.pathname ?? '/') === '/';

const sessionRestored = beginSession();
void getTokens().then((tokens) => {
  if (tokens && leadsHome()) void prefetchHome(sessionRestored);
});

// A browser's page knows the language of the last visit before the stored preferences are back.
fetchTexts(globalThis.document?.documentElement.lang).catch(() => {}); // the start asks again
