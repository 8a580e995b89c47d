import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { createContext, type ReactNode, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import type { Theme } from '@/theme/theme';

import { useDoubleTapPast } from '../useDoubleTapPast';
import { useCloseOnBack } from './useCloseOnBack';
import { useSheetFocus } from './useSheetFocus';

/** What the heading of a sheet has to be called, so that the sheet bears its name. */
export const SheetTitleContext = createContext<string | undefined>(undefined);

/** False from the moment in which the sheet begins to leave. */
export const SheetOpenContext = createContext(true);

/** From the first moment until the sheet begins to leave. */
export function useIsOpen() {
  const { animatedAnimationState, animatedDetentsState } = useBottomSheetInternal();
  const [isOpen, setIsOpen] = useState(true);
  useAnimatedReaction(
    () => {
      const { nextPosition } = animatedAnimationState.get(); // none while the sheet stands
      if (nextPosition === undefined) return null;
      return nextPosition !== animatedDetentsState.get().closedDetentPosition;
    },
    (opens, before) => {
      if (opens !== null && opens !== before) scheduleOnRN(setIsOpen, opens);
    },
  );
  return isOpen;
}

interface Props {
  children: ReactNode;
  /** That of the place where the sheet is written; its content is drawn far from there. */
  theme: Theme;
  /** For a sheet without a `SheetHeader`, whose title is the name otherwise. */
  name?: string;
  /** As high as what it holds. */
  hugs?: boolean;
  /** Drawn within its screen and not over all of them. */
  inPlace?: boolean;
  /** Closes the sheet, for Escape and Back; the same function at every draw. */
  onClose: () => void;
  onHeight?: (height: number) => void;
}

/** What every sheet's content stands in: it has a name and the focus, and closes on Back. */
export function SheetContent({ children, theme, name, hugs = false, inPlace, onClose, onHeight }: Props) {
  const titleId = useId();
  const isOpen = useIsOpen();
  useCloseOnBack(isOpen, onClose);
  const focus = useSheetFocus(isOpen, inPlace);
  // While it still slides in, a press was aimed at the screen.
  const isSeen = useDoubleTapPast(isOpen);
  return (
    <ThemeProvider theme={theme}>
      <SheetTitleContext value={titleId}>
        <View
          role="dialog"
          aria-modal
          {...(name ? { 'aria-label': name } : { 'aria-labelledby': titleId })}
          {...focus}
          onLayout={({ nativeEvent }) => onHeight?.(nativeEvent.layout.height)}
          style={[styles.content, !hugs && styles.fills, { pointerEvents: isSeen ? 'auto' : 'none' }]}
        >
          <SheetOpenContext value={isOpen}>{children}</SheetOpenContext>
        </View>
      </SheetTitleContext>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  content: { flexShrink: 1, outlineStyle: 'solid', outlineWidth: 0 },
  fills: { flexGrow: 1, flexBasis: 0 },
});
