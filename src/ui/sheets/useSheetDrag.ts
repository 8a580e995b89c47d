import {
  type GestureEventsHandlersHookType,
  useBottomSheetInternal,
  useGestureEventsHandlersDefault,
} from '@gorhom/bottom-sheet';
import { useSharedValue } from 'react-native-reanimated';

/** How a finger moves the sheet. A sheet that leaves can't be pulled back: it would stay, and its owner takes it for closed. */
export const useSheetDrag: GestureEventsHandlersHookType = () => {
  const { animatedAnimationState, animatedDetentsState } = useBottomSheetInternal();
  const { handleOnStart, handleOnChange, handleOnEnd, handleOnFinalize } = useGestureEventsHandlersDefault();
  const isHeld = useSharedValue(false);
  const isLeaving = () => {
    'worklet';
    const { nextPosition } = animatedAnimationState.get();
    return nextPosition !== undefined && nextPosition === animatedDetentsState.get().closedDetentPosition;
  };
  return {
    handleOnStart: (source, event) => {
      'worklet';
      isHeld.set(!isLeaving());
      if (isHeld.get()) handleOnStart(source, event);
    },
    handleOnChange: (source, event) => {
      'worklet';
      if (isLeaving()) isHeld.set(false);
      if (isHeld.get()) handleOnChange(source, event);
    },
    handleOnEnd: (source, event) => {
      'worklet';
      if (isHeld.get() && !isLeaving()) handleOnEnd(source, event);
    },
    handleOnFinalize,
  };
};
