import { useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { subscribeToAppActive } from '@/realtime/appActive';

/**
 * Runs `refresh` whenever the user comes back: to the screen, as `active` tells, or to the app while the screen is the
 * one shown. At first a screen asks by itself.
 */
export function useRefreshOnReturn(refresh: () => void, active: boolean): void {
  const wasActive = useRef(active);
  const onReturn = useStableCallback(refresh);
  useEffect(() => {
    if (active && !wasActive.current) onReturn();
    wasActive.current = active;
  }, [active, onReturn]);
  useEffect(
    () => (active ? subscribeToAppActive((inFront) => inFront && onReturn()) : undefined),
    [active, onReturn],
  );
}
