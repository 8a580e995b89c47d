/*
 * Follows the kit's keyboard state in a reaction and copies the covered height into React state,
 * so a component renders again only when that number changes.
 */
import { KEYBOARD_STATUS, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** How much of the enclosing bottom sheet the keyboard covers, in pixels; 0 outside a sheet. */
export function useSheetKeyboardInset(): number {
  const keyboard = useBottomSheetInternal(true)?.animatedKeyboardState;
  const [inset, setInset] = useState(0);
  useAnimatedReaction(
    () => {
      if (!keyboard) return 0;
      const { status, height, heightWithinContainer } = keyboard.get();
      // Heights of 300 and 260 give 300; any status but shown gives 0.
      return status === KEYBOARD_STATUS.SHOWN ? Math.max(height, heightWithinContainer) : 0;
    },
    (next, previous) => {
      if (next !== previous) scheduleOnRN(setInset, next);
    },
    [keyboard],
  );
  return inset;
}
