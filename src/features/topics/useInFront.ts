import { useSyncExternalStore } from 'react';

import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

/** Whether somebody may be looking: the screen around is the one shown, and the app is in the foreground. */
export function useInFront(): boolean {
  const isActive = useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);
  return useOptionalIsFocused() && isActive;
}
