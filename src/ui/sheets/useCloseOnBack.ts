import { useEffect } from 'react';
import { BackHandler } from 'react-native';

/** The phone's back button closes what lies on top, and the screen beneath stays. */
export function useCloseOnBack(open: boolean, close: () => void) {
  useEffect(() => {
    if (!open) return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      close();
      return true;
    });
    return () => subscription.remove();
  }, [open, close]);
}
