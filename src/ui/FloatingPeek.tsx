import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { type LayoutChangeEvent, Platform, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';

import { motionTiming, useMotionDuration } from '@/theme/motion';
import { useLayoutDimensions, useRs, useTheme } from '@/theme/theme';

import { clampScorePeekPosition, restScorePeekPosition, scorePeekBounds } from './peekPosition';

/** Design size of the square that the bubble's content is drawn in. */
export const PEEK_BUBBLE_SIZE = 56;
const EDGE_INSET = 10;
const LEAST_DRAG = 6;

/** Lets a peek start at the left, so far down. Until somebody drags it, it goes along when this changes. */
export const PeekStart = createContext<number | null>(null);
/** As a part of the window's height. */
const USUAL_START = 0.3;

interface Props {
  /** In design units. */
  expandedWidth: number;
  labels: {
    /** What readers call the bubble. */
    show: string;
    /** What they call the card. */
    hide: string;
    dragHint: string;
  };
  /** Drawn while the peek is small. */
  bubble: ReactNode;
  card: ReactNode;
}

/**
 * A bubble that floats over the whole of its parent and opens into a card. It can be dragged out of the way and rests
 * at a side.
 */
export function FloatingPeek({ expandedWidth, labels, bubble, card }: Props) {
  const { colors, borderRadii, shadows } = useTheme();
  const [expanded, setExpanded] = useState(false);
  const [height, setHeight] = useState(0);
  const rs = useRs();
  const width = rs(expanded ? expandedWidth : PEEK_BUBBLE_SIZE);
  const { setLayer, drag, placeStyle } = usePlace(width, height);

  const toggle = () => setExpanded((is) => !is);
  const tap = Gesture.Tap()
    .withTestId('peek-tap')
    .onEnd(() => scheduleOnRN(toggle));

  return (
    <View
      onLayout={({ nativeEvent }) => setLayer(nativeEvent.layout)}
      style={[StyleSheet.absoluteFill, styles.layer]}
    >
      <GestureDetector gesture={Gesture.Exclusive(drag, tap)}>
        <Animated.View
          accessible
          role="button"
          aria-expanded={expanded}
          accessibilityHint={labels.dragHint}
          accessibilityActions={ACTIONS}
          onAccessibilityAction={toggle}
          {...inBrowser}
          onLayout={({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height)}
          style={[
            styles.peek,
            shadows.elev3,
            {
              width,
              borderRadius: borderRadii.lg,
              backgroundColor: colors.surfaceCard,
              borderColor: colors.borderDefault,
            },
            placeStyle,
          ]}
        >
          {/* In front of what the peek shows: readers hear both. */}
          <View role="img" aria-label={expanded ? labels.hide : labels.show} />
          <View style={styles.content}>{expanded ? card : bubble}</View>
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

/** Follows the finger, glides to a side, and keeps what grows inside. */
function usePlace(cardWidth: number, cardHeight: number) {
  const rs = useRs();
  const window = useLayoutDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const glideMs = useMotionDuration();
  const glide = motionTiming(glideMs); // made here: the animation thread can't call it
  // A sheet is lower than the window: below its end the peek would be out of reach.
  const [layer, setLayer] = useState(window);
  const bounds = scorePeekBounds({
    screenWidth: Math.min(window.width, layer.width),
    screenHeight: Math.min(window.height, layer.height),
    cardWidth,
    cardHeight,
    edgeInset: rs(EDGE_INSET),
    insetTop: top,
    insetBottom: bottom,
  });
  const { minX, maxX, minY, maxY } = bounds;

  const leftStart = use(PeekStart);
  const startY = leftStart ?? window.height * USUAL_START;
  const x = useSharedValue(leftStart === null ? maxX : minX);
  const y = useSharedValue(startY);
  const start = useSharedValue({ x: 0, y: 0 });
  const held = useSharedValue(false);
  const isMoved = useSharedValue(false);
  const isAtLeft = useSharedValue(leftStart !== null);

  useEffect(() => {
    scheduleOnUI(() => {
      'worklet';
      if (held.get()) return; // it comes to rest when the finger leaves it
      x.set(isAtLeft.get() ? minX : maxX);
      y.set(
        clampScorePeekPosition({ x: 0, y: isMoved.get() ? y.get() : startY }, { minX, maxX, minY, maxY }).y,
      );
    });
  }, [minX, maxX, minY, maxY, startY, x, y, held, isMoved, isAtLeft]);

  const drag = Gesture.Pan()
    .withTestId('peek-drag')
    .minDistance(LEAST_DRAG)
    .onStart(() => {
      held.set(true);
      isMoved.set(true);
      start.set({ x: x.get(), y: y.get() });
    })
    .onUpdate(({ translationX, translationY }) => {
      const from = start.get();
      const next = clampScorePeekPosition({ x: from.x + translationX, y: from.y + translationY }, bounds);
      x.set(next.x);
      y.set(next.y);
    })
    .onFinalize(({ velocityX }) => {
      if (!held.get()) return;
      held.set(false);
      const rest = restScorePeekPosition({ position: { x: x.get(), y: y.get() }, bounds, velocityX });
      isAtLeft.set(rest.x <= minX);
      x.set(withTiming(rest.x, glide));
      y.set(withTiming(rest.y, glide));
    });

  const placeStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }],
  }));
  return { setLayer, drag, placeStyle };
}

const ACTIONS = [{ name: 'activate' }];

const inBrowser = Platform.OS === 'web' && {
  tabIndex: 0 as const,
  // The browser's click follows when the card has closed by the tap, and would press what lay beneath it.
  onTouchEnd: (event: { cancelable: boolean; preventDefault: () => void }) => {
    if (event.cancelable) event.preventDefault(); // after a drag no click follows
  },
  // The gesture kit takes Enter and the space bar for a tap; the page must not scroll with the latter.
  onKeyDown: (event: { key: string; preventDefault: () => void }) => {
    if (event.key === ' ') event.preventDefault();
  },
};

const styles = StyleSheet.create({
  layer: { zIndex: 30, pointerEvents: 'box-none' },
  // The border lies on it. Not to be pressed: a browser would drag its pictures away instead of the peek.
  content: { margin: -1, pointerEvents: 'none' },
  peek: { position: 'absolute', top: 0, left: 0, overflow: 'hidden', borderWidth: 1 },
});
