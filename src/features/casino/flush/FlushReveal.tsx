/*
 * Lays three FlipCards in a row and lets the row pop when a result comes into view. Without a
 * result the cards get null and lie face down; with one they turn over after 0, 150 and 300 ms.
 */
import { useEffect } from 'react';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';

import { FlipCard } from './FlipCard';
import type { FlushResult } from './flushRound';

const POP = { damping: 12, stiffness: 220, mass: 0.6, reduceMotion: ReduceMotion.Never };
const APART_MS = 150;

interface Props {
  /** Once it may be seen. */
  result: FlushResult | null;
  rolling: boolean;
  size: number;
  revealKey: string;
}

/** The three cards, turned over one after the other. */
export function FlushReveal({ result, rolling, size, revealKey }: Props) {
  const rs = useRs();
  const still = useReducedMotion();
  const isShown = !rolling && result !== null;
  const scale = useSharedValue(1);
  useEffect(() => {
    if (!isShown || still) return;
    // Shrinks at once so that the spring has a way back to 1. With revealKey among the
    // dependencies, another round pops too, even if isShown stays true throughout.
    scale.set(0.82);
    scale.set(withSpring(1, POP));
  }, [isShown, revealKey, still, scale]);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  const cards = result ? [result.c1, result.c2, result.c3] : [null, null, null];
  return (
    <Animated.View style={[{ flexDirection: 'row', gap: rs(8) }, style]}>
      {cards.map((card, place) => (
        <FlipCard key={place} c={card} size={size} delayMs={place * APART_MS} />
      ))}
    </Animated.View>
  );
}
