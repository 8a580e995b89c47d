/*
 * Lays out a footer's controls and reports its height whenever the layout changes, so that toasts
 * can stand clear of it.
 */
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Box } from '../primitives';
import { useToastsAboveFooter } from './useToastsAboveFooter';

interface Props {
  children: ReactNode;
  surface?: 'surfacePage' | 'surfaceCard';
}

/** Below a screen's list, with toasts above it. */
export function FooterBar({ children, surface = 'surfacePage' }: Props) {
  const { bottom } = useSafeAreaInsets();
  // Gets the bottom inset on top of the measured height: a bar of 80 over an inset of 24 reports
  // 104.
  const setHeight = useToastsAboveFooter();
  return (
    <Box
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height + bottom)}
      gap="space2"
      padding="space4"
      borderTopWidth={1}
      borderColor="borderDefault"
      backgroundColor={surface}
    >
      {children}
    </Box>
  );
}
