/*
 * Frames the footer's children and reports the footer's height, so that toasts can stay clear of
 * it.
 */
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useToastsAboveFooter } from '@/ui/frames/useToastsAboveFooter';
import { Box } from '@/ui/primitives';

/** Below a screen's list, with toasts above it. */
export function FantasyFooterBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  // Fed on each layout, so it follows children that grow or shrink. The box has no padding for the
  // bottom inset, hence the sum: a box 80 high over an inset of 34 reports 114.
  const setHeight = useToastsAboveFooter();
  return (
    <Box
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height + bottom)}
      gap="space2"
      padding="space4"
      borderTopWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfacePage"
    >
      {children}
    </Box>
  );
}
