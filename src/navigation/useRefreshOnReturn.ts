import { useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { subscribeToAppActive } from '@/realtime/appActive';

/**
 * Runs `refresh` whenever the user comes back to the screen, as `active` tells; at first a screen asks by itself. Enough
 * for money and orders: after a return to the app the account's channel has them asked for.
 */
export function useRefreshOnFocus(refresh: () => void, active: boolean): void {
  const wasActive = useRef(active);
  const onReturn = useStableCallback(refresh);
  useEffect(() => {
    if (active && !wasActive.current) onReturn();
    wasActive.current = active;
  }, [active, onReturn]);
}

/** The same, and also when the user comes back to the app while the screen is the one shown. */
export function useRefreshOnReturn(refresh: () => void, active: boolean): void {
  useRefreshOnFocus(refresh, active);
  const onReturn = useStableCallback(refresh);
  useEffect(
    () => (active ? subscribeToAppActive((inFront) => inFront && onReturn()) : undefined),
    [active, onReturn],
  );
}
