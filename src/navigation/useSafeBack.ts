import { type Href, useRouter } from 'expo-router';
import { useCallback } from 'react';

/** A way back also for a screen that a link or a message opened, with nothing below it. */
export function useSafeBack(fallback: Href = '/') {
  const router = useRouter();
  return useCallback(() => {
    if (router.canGoBack()) router.back();
    else router.replace(fallback);
  }, [router, fallback]);
}
