/*
 * Stacks an optional header, a middle part that takes the free height, and an optional footer,
 * over a backdrop or a plain surface. The column sits in a keyboard-avoiding view, so the footer
 * moves up with the middle part when the keyboard opens.
 */
import type { ReactElement, ReactNode } from 'react';
import { KeyboardAvoidingView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, StatusBarChrome } from '@/ui/primitives';

interface Props {
  children: ReactNode;
  header?: ReactElement;
  footer?: ReactElement;
  /** A picture behind everything. */
  backdrop?: ReactElement;
}

/** The frame of the sign-in and PIN screens. */
export function AuthScreenLayout({ children, header, footer, backdrop }: Props) {
  useTellDrawn();
  // The top inset is kept for the whole column, the bottom one only under a footer: an inset of 34
  // with `rs(24)` at 24 gives 58. Without a footer the children reach the screen's lower edge.
  const { top, bottom } = useSafeAreaInsets();
  const rs = useRs();
  return (
    <Box flex={1} backgroundColor={backdrop ? 'splashBackdrop' : 'surfaceCard'} overflow="hidden">
      {backdrop ?? <StatusBarChrome />}
      <KeyboardAvoidingView behavior="padding" style={{ flex: 1, paddingTop: top }}>
        {header}
        <Box flex={1} paddingHorizontal="space6">
          {children}
        </Box>
        {footer && (
          <Box paddingHorizontal="space6" style={{ paddingBottom: bottom + rs(24) }}>
            {footer}
          </Box>
        )}
      </KeyboardAvoidingView>
    </Box>
  );
}
