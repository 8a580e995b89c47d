import { useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { subscribeToAppActive } from '@/realtime/appActive';

interface Answer {
  /** Of the last success; none before the first. */
  fulfilledTimeStamp?: number;
  refetch: () => unknown;
}

/**
 * Asks again when the user comes back to a screen whose answer has grown old, from another one or from another app:
 * markets that closed meanwhile would stand there as if they were open. At first the query asks by itself.
 */
export function useRefetchOnReturn({ fulfilledTimeStamp = 0, refetch }: Answer, staleMs: number) {
  const focused = useOptionalIsFocused();
  const wasFocused = useRef(focused);
  const onReturn = useStableCallback(() => {
    if (Date.now() - fulfilledTimeStamp > staleMs) refetch();
  });
  useEffect(() => {
    if (focused && !wasFocused.current) onReturn();
    wasFocused.current = focused;
  }, [focused, onReturn]);
  useEffect(
    () => (focused ? subscribeToAppActive((isActive) => isActive && onReturn()) : undefined),
    [focused, onReturn],
  );
}
