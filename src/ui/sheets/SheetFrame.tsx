import { BottomSheetScrollView, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { createContext, type ReactElement, type ReactNode, use, useRef } from 'react';
import { type LayoutChangeEvent, Platform, View, type ViewStyle } from 'react-native';
import Animated, { clamp, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTheme } from '@/theme/theme';

import { useBrowserKeyboardHeight } from './useBrowserKeyboardHeight';
import { useSheetKeyboardInset } from './useSheetKeyboardInset';
import { SheetLiftContext, useSheetLift } from './useSheetLift';

/** Told how high the fixed foot of the sheet is. */
export const SheetFootContext = createContext<(height: number) => void>(() => {});

const CONTROLS = ['button', 'radio', 'tab', 'switch'].map((role) => `[role=${role}]`).join();

/** A browser would give the control the focus, and with the field that had it the keyboard would go. */
const leaveKeyboardOpen = Platform.OS === 'web' && {
  onMouseDown: (event: { target: Element; preventDefault: () => void }) => {
    if (event.target.closest(CONTROLS)) event.preventDefault();
  },
};

/** A sheet of several heights is laid out for the highest; at the others its frame ends where the screen does. */
function useVisiblePart() {
  const { animatedPosition, animatedDetentsState } = useBottomSheetInternal();
  return useAnimatedStyle(() => {
    const { detents, highestDetentPosition: highest = 0 } = animatedDetentsState.get();
    const lowest = detents?.[0] ?? highest;
    return { paddingBottom: clamp(animatedPosition.get() - highest, 0, lowest - highest) };
  });
}

type Part = 'header' | 'middle' | 'foot';

/** Tells a sheet that hugs its content how high that is: the kit knows only of what scrolls. */
function useContentHeight() {
  const { enableDynamicSizing, animatedLayoutState } = useBottomSheetInternal();
  const heights = useRef({ header: 0, middle: 0, foot: 0 });
  return (part: Part, height: number) => {
    heights.current[part] = height;
    const { header, middle, foot } = heights.current;
    if (!enableDynamicSizing || middle === 0) return;
    animatedLayoutState.modify((state) => {
      'worklet';
      state.contentHeight = header + middle + foot;
      return state;
    });
  };
}

interface Props {
  /** Stays above what scrolls, as a `SheetHeader` does. */
  header?: ReactElement;
  /** Stays below what scrolls, as a `SheetFooter` does. */
  footer?: ReactElement;
  children: ReactNode;
  /** Nothing in it can be pressed: what scrolls takes the focus itself, and the arrow keys move it. */
  textOnly?: boolean;
  /** In place of the usual room around what scrolls. */
  contentStyle?: ViewStyle;
}

/** The inside of a sheet that may hold more than there is room for. The sheet needs `contentWrapper="none"`. */
export function SheetFrame({ header, footer, children, textOnly = false, contentStyle }: Props) {
  const { spacing } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { enableDynamicSizing: hugs } = useBottomSheetInternal();
  const phoneKeyboard = useSheetKeyboardInset();
  const browserKeyboard = useBrowserKeyboardHeight();
  const visiblePart = useVisiblePart();
  const setHeight = useContentHeight();
  const { context, minHeight, ...lifted } = useSheetLift();
  const tellFoot = use(SheetFootContext);
  const measure =
    (part: Part) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      setHeight(part, nativeEvent.layout.height);
      if (part === 'foot') tellFoot(nativeEvent.layout.height);
    };

  // Android brings a field into sight only where the list itself grows shorter. A browser has moved the field by then,
  // and a shorter list would cut it off. A sheet that hugs its content rises with the keyboard by itself.
  const size = hugs ? { flexShrink: 1 } : { flex: 1, marginBottom: phoneKeyboard };
  const covered = hugs ? 0 : browserKeyboard;
  const inset = { paddingHorizontal: spacing.pageGutter };
  const atEnd = { paddingBottom: Math.max(spacing.space6 + spacing.space1, bottom + spacing.space4) };
  return (
    <Animated.View {...leaveKeyboardOpen} style={[size, visiblePart]}>
      {header && (
        <View onLayout={measure('header')} style={inset}>
          {header}
        </View>
      )}
      <BottomSheetScrollView
        ref={lifted.scrollRef}
        onLayout={lifted.onLayout}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        {...(textOnly && { tabIndex: 0 })}
        style={{ flexGrow: hugs ? 0 : 1, flexShrink: 1 }}
        contentContainerStyle={{
          flexGrow: 1,
          minHeight,
          ...inset,
          ...(footer ? { paddingBottom: spacing.space4 } : atEnd),
          ...contentStyle,
        }}
        onContentSizeChange={(_width: number, height: number) => setHeight('middle', height)}
      >
        <SheetLiftContext value={context}>{children}</SheetLiftContext>
        {!footer && covered > 0 && <View style={{ height: covered }} />}
      </BottomSheetScrollView>
      {footer && (
        <View onLayout={measure('foot')} style={[inset, atEnd, { marginBottom: covered }]}>
          {footer}
        </View>
      )}
    </Animated.View>
  );
}
