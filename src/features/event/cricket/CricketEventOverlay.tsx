/*
 * Lays two things over the scrolling page: a band as high as the status bar, and the sticky score
 * itself. The band's opacity follows the shared scroll position and the bottom of the score card,
 * so scrolling needs no render. The same top inset sets its height, its reveal and the header's
 * offset.
 */
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { cricketHero } from '@/theme/mediaColors';

import { stickyScoreRevealProgress } from './stickyScore';
import { StickyScoreHeader } from './StickyScoreHeader';

/** Over the page of a cricket event: the sticky score, and its colour under the status bar. */
export function CricketEventOverlay(props: Omit<ComponentProps<typeof StickyScoreHeader>, 'topInset'>) {
  const { scrollY, scoreCardBottom } = props;
  const { top } = useSafeAreaInsets();
  const reveal = useAnimatedStyle(() => ({
    opacity: stickyScoreRevealProgress(scrollY.get(), scoreCardBottom.get(), top),
  }));
  return (
    <>
      <Animated.View style={[styles.behindStatusBar, { height: top }, reveal]} />
      <StickyScoreHeader {...props} topInset={top} />
    </>
  );
}

/**
 * The band lies above the page even while it is transparent, so it has to let touches through.
 */
const styles = StyleSheet.create({
  behindStatusBar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 20,
    pointerEvents: 'none',
    backgroundColor: cricketHero.bg,
  },
});
