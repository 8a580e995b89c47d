import { useNavigation } from 'expo-router';
import { useCallback, useSyncExternalStore } from 'react';

import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

import { useOptionalIsFocused } from './useOptionalIsFocused';

/** Whether somebody may be looking: the screen around is the one shown, and the app is in the foreground. */
export function useInFront(): boolean {
  const isActive = useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);
  return useOptionalIsFocused() && isActive;
}

function useOptionalNavigation() {
  try {
    // oxlint-disable-next-line react/rules-of-hooks -- without a navigator it throws each time
    return useNavigation();
  } catch {
    return null;
  }
}

/** The same to be asked at any moment; nothing is drawn anew when it changes. */
export function useSight(): () => boolean {
  const screen = useOptionalNavigation();
  return useCallback(() => isAppActive() && screen?.isFocused() !== false, [screen]);
}
