/*
 * Collapses the block at the top of a page as the page scrolls. The outer view writes its laid-out
 * height into a shared value; the animated style reads that height with the scroll offset, turns
 * both into a progress from 0 to 1, and derives the fade and the transform from it.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

const ROTATE_X_DEG = 16;
const PERSPECTIVE = 900;
const TRANSLATE_Y_FACTOR = 0.35;
const SCALE_DELTA = 0.12;

/** 0 with the page at its top, 1 once it has scrolled by the hero's height. */
export function heroCollapseProgress(scrollY: number, collapseHeight: number): number {
  'worklet';
  // A height of 0 gives 0 instead of a division by zero, and a pull past the top clamps to 0. With
  // a height of 200, a scroll of 50 gives 0.25.
  return collapseHeight > 0 ? Math.min(1, Math.max(0, scrollY / collapseHeight)) : 0;
}

interface Props {
  scrollY: SharedValue<number>;
  /** Written here: the hero's own height. */
  collapseHeight: SharedValue<number>;
  /** 1 or 0. */
  reduceMotion: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Sinks back and fades while the page scrolls over it. */
export function MarketCollapsibleHero({ scrollY, collapseHeight, reduceMotion, style, children }: Props) {
  const sinking = useAnimatedStyle(() => {
    const height = collapseHeight.get();
    const progress = heroCollapseProgress(scrollY.get(), height);
    // With reduced motion only the fade stays, and the empty list leaves no movement behind.
    if (reduceMotion.get() > 0) return { opacity: 1 - progress * 0.96, transform: [] };
    return {
      opacity: 1 - progress * 0.98,
      transform: [
        { perspective: PERSPECTIVE },
        { translateY: -progress * height * TRANSLATE_Y_FACTOR },
        { scale: 1 - progress * SCALE_DELTA },
        { rotateX: `${progress * ROTATE_X_DEG}deg` },
      ],
    };
  });
  return (
    <View
      style={[{ overflow: 'hidden' }, style]}
      onLayout={({ nativeEvent }) => collapseHeight.set(nativeEvent.layout.height)}
    >
      <Animated.View style={sinking}>{children}</Animated.View>
    </View>
  );
}
