import { type ReactNode, useRef, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { useRs, useTheme } from '@/theme/theme';
import { useKeyboardHeight } from '@/ui/frames/useKeyboardHeight';
import { Box } from '@/ui/primitives';
import { useCloseOnBack } from '@/ui/sheets/useCloseOnBack';
import { useSheetFocus } from '@/ui/sheets/useSheetFocus';

const HIGHEST = 380;
/** Some rows have to be in sight: a panel with less room below its control lies over that, too. */
const LOWEST = 220;
const MARGIN = 8;

interface Props {
  /** From the top of the control that opens it, or "100%" for its end, in which case a gap follows. */
  top: number | '100%';
  onClose: () => void;
  children: ReactNode;
}

/** Lies over what follows the control that opens it. A press anywhere else, or Back, closes it. */
export function DropDownPanel({ top, onClose, children }: Props) {
  const rs = useRs();
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight(true);
  const panel = useRef<View>(null);
  const [y, setY] = useState(0);
  useCloseOnBack(true, onClose);
  const focus = useSheetFocus(true, true);
  const room = height - bottom - keyboard - y - MARGIN;
  return (
    <>
      <Pressable testID="outside" aria-hidden tabIndex={-1} onPress={onClose} style={styles.outside} />
      <View
        ref={panel}
        onLayout={() => panel.current?.measureInWindow((_x, top) => setY(top))}
        style={[styles.panel, { top }, top === '100%' && { marginTop: rs(6) }]}
      >
        <Box
          {...focus}
          overflow="hidden"
          borderWidth={1}
          borderRadius="lg"
          borderColor="borderDefault"
          backgroundColor="surfaceCard"
          style={{
            outlineStyle: 'solid',
            outlineWidth: 0,
            maxHeight: Math.min(rs(HIGHEST), Math.max(room, rs(LOWEST))),
            transform: [{ translateY: Math.min(room - rs(LOWEST), 0) }],
            boxShadow: `0 8px 24px ${colorWithAlpha(colors.shadowBase, 0.24)}`,
          }}
        >
          {children}
        </Box>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  outside: { position: 'absolute', top: -4000, bottom: -4000, left: -4000, right: -4000 },
  panel: { position: 'absolute', left: 0, right: 0 },
});
