import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { motionTiming, useMotionDuration } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { useToastsAboveFooter } from '@/ui/frames/useToastsAboveFooter';

import { useMarketDetailShell } from '../marketDetailContexts';

const SHEET_FOOTER_TRANSLATE = 8;

/**
 * Lies over the page's lower edge, with toasts above it. Sinks away under the trade sheet, and comes anew with another
 * market. Its buttons can be pressed before they are seen again: else the press would fall through to the orders beneath.
 */
export function FooterFrame({ children }: { children: ReactNode }) {
  const rs = useRs();
  const { isTradeSheetOpen, marketTransitionProgress } = useMarketDetailShell();
  const duration = useMotionDuration();
  const covered = useSharedValue(isTradeSheetOpen ? 1 : 0);
  useEffect(() => {
    covered.set(withTiming(isTradeSheetOpen ? 1 : 0, motionTiming(duration)));
  }, [isTradeSheetOpen, duration, covered]);
  const lift = rs(6);
  const animated = useAnimatedStyle(() => {
    const arrived = marketTransitionProgress.get();
    const sunk = SHEET_FOOTER_TRANSLATE * covered.get();
    return {
      opacity: (1 - covered.get()) * arrived,
      transform: [{ translateY: sunk + interpolate(arrived, [0, 1], [lift, 0]) }],
    };
  });

  const setHeight = useToastsAboveFooter();
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.footer, animated]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ footer: { position: 'absolute', left: 0, right: 0, bottom: 0 } });
