/*
 * Wraps the pages in the app's providers, applies the look asked for in the address and mounts the
 * catalogue's realtime host beside them.
 */
import { Slot } from 'expo-router';
import { useEffect } from 'react';

import { store } from '@/core/store';
import { setTheme } from '@/core/store/preferences';
import { changeAppLocale } from '@/i18n';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { Providers } from '@/shell/Providers';

/** `?theme=dark&lang=hi` choose how the pages look. */
function Look() {
  // Runs once after mounting, so later changes to the query have no effect. A theme other than
  // `dark`, or none, gives light; a missing `lang` gives `en`. It reads `location`, so it needs a
  // browser.
  useEffect(() => {
    const wanted = new URLSearchParams(location.search);
    store.dispatch(setTheme(wanted.get('theme') === 'dark' ? 'dark' : 'light'));
    void changeAppLocale(wanted.get('lang') ?? 'en');
  }, []);
  return null;
}

export default function ExploreCardsLayout() {
  return (
    <Providers>
      <Look />
      <CatalogRealtimeHost />
      <Slot />
    </Providers>
  );
}
