import { useEffect, useRef } from 'react';

import { useExploreScrollTopNonce } from '@/core/store/ui';

/** Calls `scrollToTop` when the home tab is pressed while it shows. A press that a feed misses is not made up for. */
export function useExploreScrollToTop(scrollToTop: () => void, enabled: boolean): void {
  const presses = useExploreScrollTopNonce();
  const seen = useRef(presses);
  useEffect(() => {
    if (seen.current === presses) return;
    seen.current = presses;
    if (enabled) scrollToTop();
  }, [presses, enabled, scrollToTop]);
}
