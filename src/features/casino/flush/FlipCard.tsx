/*
 * Draws a card as two faces lying on each other and turns both about the vertical axis once its
 * number is known. One shared value drives the pair: 0 shows the back, 1 the front. The effect
 * sets that value and the two animated styles read it.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';
import { useTheme } from '@/theme/theme';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/primitives';

import { cardLabel, isRedSuit } from './cards';

const BACK = require('../../../../assets/games/flush/card_back.webp') as number;
/**
 * With Never the spring runs whatever the system setting says; the effect below asks for reduced
 * motion itself, through still.
 */
const TURN = { damping: 14, stiffness: 150, reduceMotion: ReduceMotion.Never };

interface Props {
  /** The card's number; face down without one. */
  c: number | null;
  /** Its height. */
  size: number;
  delayMs: number;
}

/** A playing card that turns over when its number comes. */
export function FlipCard({ c, size, delayMs }: Props) {
  const { colors, borderRadii } = useTheme();
  const still = useReducedMotion();
  const isKnown = c !== null;
  // A card that mounts with its number starts face up, without a flip.
  const turned = useSharedValue(isKnown ? 1 : 0);

  useEffect(() => {
    // Losing the number, or reduced motion, sets the end state at once. Otherwise the card springs
    // over after its delay.
    if (!isKnown || still) turned.set(isKnown ? 1 : 0);
    else turned.set(withDelay(delayMs, withSpring(1, TURN), ReduceMotion.Never));
  }, [isKnown, still, delayMs, turned]);

  const back = useAnimatedStyle(() => ({
    transform: [{ perspective: 1000 }, { rotateY: `${turned.get() * 180}deg` }],
  }));
  // Half a turn ahead of the back: 180° at 0 and 360° at 1. With backfaceVisibility hidden, only
  // the face turned to the viewer is seen.
  const front = useAnimatedStyle(() => ({
    transform: [{ perspective: 1000 }, { rotateY: `${180 + turned.get() * 180}deg` }],
  }));
  const label = isKnown ? cardLabel(c) : '';
  const face = [styles.face, { borderRadius: borderRadii.md }];
  return (
    <View style={{ width: size * 0.7, height: size }}>
      <Animated.View style={[face, back]}>
        <Picture uri={BACK} />
      </Animated.View>
      <Animated.View style={[face, { backgroundColor: colors.diceCardFace }, front]}>
        <Text variant="diceKey" color={isRedSuit(label) ? 'diceCardRed' : 'diceCardInk'}>
          {label}
        </Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  face: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backfaceVisibility: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(0,0,0,0.1)',
  },
});
