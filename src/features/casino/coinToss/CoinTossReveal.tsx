/*
 * Animates a coin made of two faces back to back, which share one spin, one hop and one scale.
 * While the round rolls, the first effect repeats turn and hop without end; when rolling stops it
 * springs to the angle that shows the result. The second effect adds a short pop once a result is
 * shown. With reduced motion the coin does not spin or pop and takes its resting angle directly.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';

import { type Coin, CoinFace } from './CoinFace';

const TURN_MS = 250;
/** Of its own height. */
const HOP_HEIGHT = 0.18;
/** Above it, or the edge of the playfield would cut the coin at the top of its hop. */
const HEADROOM = 0.05;
const reduceMotion = ReduceMotion.Never; // `useReducedMotion` decides
const LANDING = { damping: 12, stiffness: 220, mass: 0.6, reduceMotion };
const TURN = { duration: TURN_MS, easing: Easing.linear, reduceMotion };
const HOP = { duration: TURN_MS, easing: Easing.inOut(Easing.quad), reduceMotion };

interface Props {
  /** "heads" or "tails", once it may be seen. */
  coinResult: string | null;
  rolling: boolean;
  size: number;
  /** Another one for each result. */
  revealKey: string;
}

/** The coin: it spins in the air and lands on its face, from whatever angle it has then. */
export function CoinTossReveal({ coinResult, rolling, size, revealKey }: Props) {
  const still = useReducedMotion();
  const isSpinning = rolling && !still;
  const isShown = !rolling && coinResult !== null;
  // Any shown result other than 'tails' lands on heads.
  const landsOnTails = isShown && coinResult === 'tails';
  const spin = useSharedValue(0);
  const hop = useSharedValue(0);
  const scale = useSharedValue(1);

  useEffect(() => {
    if (isSpinning) {
      // Turns on from the present angle, so the coin does not jump at the start. Each repeat goes
      // back by 360 degrees, which looks the same.
      spin.set(withRepeat(withTiming(spin.get() + 360, TURN), -1));
      hop.set(withRepeat(withTiming(1, HOP), -1, true));
      return undefined;
    }
    cancelAnimation(spin);
    cancelAnimation(hop);
    // Whole turns only, so the resting angle depends on the face alone: at 800 degrees this is
    // 720, and heads rests at 1080, tails at 900.
    const wholeTurns = Math.floor(Math.abs(spin.get()) / 360) * 360;
    const restAt = wholeTurns + (landsOnTails ? 180 : 360);
    spin.set(still ? restAt : withSpring(restAt, LANDING));
    hop.set(withTiming(0, HOP));
    return undefined;
  }, [isSpinning, landsOnTails, still, spin, hop]);

  // revealKey is a dependency so that a new result pops even when the one before it is still
  // shown.
  useEffect(() => {
    if (!isShown || still) return;
    scale.set(0.82);
    scale.set(withSpring(1, LANDING));
  }, [isShown, revealKey, still, scale]);

  // Idle gives way to heads as soon as the coin rolls, since the back is tails. When tails wins,
  // this side is turned away.
  const front: Coin = isShown || rolling ? 'heads' : 'idle';
  const seen = isShown ? (landsOnTails ? 'tails' : 'heads') : 'idle';
  return (
    <View
      role="img"
      aria-label={`Coin showing ${seen}`}
      style={{ width: size, height: size, marginTop: size * HEADROOM }}
    >
      <Face value={front} turnedBy={0} {...{ size, spin, hop, scale }} />
      <Face value="tails" turnedBy={180} {...{ size, spin, hop, scale }} />
    </View>
  );
}

interface FaceProps {
  value: Coin;
  turnedBy: number;
  size: number;
  spin: SharedValue<number>;
  hop: SharedValue<number>;
  scale: SharedValue<number>;
}

function Face({ value, turnedBy, size, spin, hop, scale }: FaceProps) {
  // At hop 0 and 1 the sine is 0, so each run of 250 ms is a full hop with its top at 0.5. The
  // back is turned by 180 more and hidden faces are not drawn, so a spin of 180 shows it upright.
  const style = useAnimatedStyle(() => ({
    transform: [
      { perspective: 800 },
      { translateY: -Math.sin(hop.get() * Math.PI) * size * HOP_HEIGHT },
      { rotateX: `${spin.get() + turnedBy}deg` },
      { scale: scale.get() },
    ],
  }));
  return (
    <Animated.View aria-hidden style={[{ position: 'absolute', backfaceVisibility: 'hidden' }, style]}>
      <CoinFace value={value} size={size} />
    </Animated.View>
  );
}
