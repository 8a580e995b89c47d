import { useSyncExternalStore } from 'react';

import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

import { useOptionalIsFocused } from './useOptionalIsFocused';

/** Whether somebody may be looking: the screen around is the one shown, and the app is in the foreground. */
export function useInFront(): boolean {
  const isActive = useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);
  return useOptionalIsFocused() && isActive;
}
