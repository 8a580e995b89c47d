import { useIsFocused } from 'expo-router';

/** Whether the screen around is the one shown. What stands in no screen always is. */
export function useOptionalIsFocused(): boolean {
  try {
    // oxlint-disable-next-line react/rules-of-hooks -- without a navigator it throws before its first hook, each time
    return useIsFocused();
  } catch {
    return true;
  }
}
