import { type BottomSheetScrollViewMethods, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { createContext, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

/** Lets what stands at the end of a sheet's content move up all that is above it, and stay in its own place. */
export const SheetLiftContext = createContext({ lift: 0, setLift: (_height: number) => {} });

/** Whoever lifts puts as much room above itself; here the content is scrolled by it, also where all of it fits. */
export function useSheetLift() {
  const { animatedScrollableState } = useBottomSheetInternal();
  const [lift, setLift] = useState(0);
  const [height, setHeight] = useState(0);
  const scrollRef = useRef<BottomSheetScrollViewMethods>(null);
  const before = useRef(0);
  useLayoutEffect(() => {
    if (lift > 0) scrollRef.current?.scrollTo({ y: before.current + lift, animated: false });
  }, [lift]);

  const context = useMemo(
    () => ({
      lift,
      setLift: (next: number) => {
        if (lift === 0) before.current = animatedScrollableState.get().contentOffsetY;
        setLift(next);
      },
    }),
    [lift, animatedScrollableState],
  );
  return {
    context,
    scrollRef,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
    minHeight: lift > 0 ? height + lift : undefined,
  };
}
