import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  useBottomSheetTimingConfigs,
} from '@gorhom/bottom-sheet';
import { useTranslation } from 'react-i18next';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ReduceMotion } from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { useTheme } from '@/theme/theme';

import { useDoubleTapPast } from '../useDoubleTapPast';
import { useIsOpen } from './SheetContent';
import { useSheetDrag } from './useSheetDrag';

export const DEFAULT_SNAP_POINTS = ['40%', '75%'];

function Backdrop(props: BottomSheetBackdropProps) {
  const { t } = useTranslation();
  const mayLeave = useDoubleTapPast();
  const isOpen = useIsOpen();
  // While it fades, which takes longer than one sees, the screen can be pressed again. A browser knows that as `inert`.
  const passes = { inert: !isOpen };
  return (
    <View {...passes} style={[StyleSheet.absoluteFill, { pointerEvents: isOpen ? 'box-none' : 'none' }]}>
      <BottomSheetBackdrop
        {...props}
        pressBehavior={mayLeave ? 'close' : 0}
        appearsOnIndex={0}
        disappearsOnIndex={-1}
        // In the browser no key would press it; there Escape closes the sheet.
        accessible={Platform.OS !== 'web'}
        accessibilityRole={Platform.OS === 'web' ? null : 'button'}
        accessibilityLabel={Platform.OS === 'web' ? null : t('common.close')}
        accessibilityHint=" " // without one the kit speaks English
      />
    </View>
  );
}

/** A browser gives a touch to what can be clicked nearby, and the first controls of the sheet are near. */
const keepTouches = Platform.OS === 'web' && { onClick: () => {} };

const Handle = ({ indicatorStyle }: BottomSheetHandleProps & { indicatorStyle?: StyleProp<ViewStyle> }) => (
  <View {...keepTouches} style={{ alignItems: 'center', padding: 10 }}>
    <View style={indicatorStyle} />
  </View>
);

// The kit's own calls itself a slider.
const Background = ({ style }: BottomSheetBackgroundProps) => (
  <View style={[style, { pointerEvents: 'none' }]} />
);

/** What all sheets of the app share. */
export function useSheetLook() {
  const { colors, borderRadii } = useTheme();
  const still = useReducedMotion();
  const corners = { borderTopLeftRadius: borderRadii.xl, borderTopRightRadius: borderRadii.xl };
  return {
    animationConfigs: useBottomSheetTimingConfigs({}), // as Android has them; browsers would take three times as long
    enablePanDownToClose: true,
    gestureEventsHandlersHook: useSheetDrag,
    backdropComponent: Backdrop,
    handleComponent: Handle,
    backgroundComponent: Background,
    handleIndicatorStyle: { width: 36, height: 4, borderRadius: 2, backgroundColor: colors.neutral300 },
    backgroundStyle: { backgroundColor: colors.surfaceCard, borderRadius: 0, ...corners },
    // The kit would make one element of the whole sheet, and a reader would find nothing in it.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
    overrideReduceMotion: still ? ReduceMotion.Always : ReduceMotion.Never,
  };
}
