import { useEffect } from 'react';
import { BackHandler } from 'react-native';

import { useTellOpen } from '../doubleTap';
import { isSheetOpen } from './useSheetFocus';

/**
 * The phone's back button closes what lies on top, and the screen beneath stays. A second press in haste closes the
 * next sheet, but doesn't leave the screen while the last one still slides away.
 */
export function useCloseOnBack(open: boolean, close: () => void) {
  useTellOpen(open);
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (open) close();
      return open || !isSheetOpen();
    });
    return () => subscription.remove();
  }, [open, close]);
}
