/*
 * Draws the wheel as SVG and turns it for as long as the ball is in play. The rotation is a shared
 * value on the view around the memoized face, so turning doesn't draw the sectors anew. A pocket's
 * place in the list gives its angle, and its number gives its colour.
 */
import { memo, useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Path } from 'react-native-svg';

import { roulettePocketColor } from '@/market/betCodes';
import { useReducedMotion } from '@/theme/motion';
import { useTheme } from '@/theme/theme';

import { ringSector } from '../shapes/circle';

/** Clockwise from the top. */
const POCKETS = [
  0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14, 31, 9, 22,
  18, 29, 7, 28, 12, 35, 3, 26,
];
/**
 * 37 pockets make about 9.73 degrees each.
 */
const STEP = 360 / POCKETS.length;
/**
 * Linear, so one turn runs into the next without a change of speed. Reanimated's own handling of
 * reduced motion is switched off, as the effect below decides that.
 */
const TURN = { duration: 1200, easing: Easing.linear, reduceMotion: ReduceMotion.Never };

export const POCKET_COLORS = {
  green: 'diceRouletteGreen',
  red: 'diceRouletteRed',
  black: 'diceRouletteBlack',
} as const;

/** Turns while the ball is in play. It doesn't stop at the number: the ball tells that. */
export function RouletteWheel({ size, spinning }: { size: number; spinning: boolean }) {
  const still = useReducedMotion();
  const angle = useSharedValue(0);
  useEffect(() => {
    if (!spinning || still) return undefined;
    // A cancelled turn leaves the angle where it was. From 200, say, each repetition would cover
    // just 160 degrees and then jump back.
    angle.set(0);
    // Repeats without end, so the cleanup has to stop it.
    angle.set(withRepeat(withTiming(360, TURN), -1));
    return () => cancelAnimation(angle);
  }, [spinning, still, angle]);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return (
    <View accessible role="img" aria-label="Roulette wheel">
      <Animated.View style={style}>
        <Face size={size} />
      </Animated.View>
    </View>
  );
}

const Face = memo(function Face({ size }: { size: number }) {
  const { colors } = useTheme();
  const centre = size / 2;
  const disc = (share: number, fill: string, strokeWidth = 0) => (
    <Circle
      cx={centre}
      cy={centre}
      r={share * centre}
      fill={fill}
      stroke={colors.diceGold}
      strokeWidth={strokeWidth}
    />
  );
  // Painted from the back to the front: the gold disc shows as a rim outside 0.93 of the radius,
  // and the hub covers the middle.
  return (
    <Svg width={size} height={size}>
      {disc(1, colors.diceGold)}
      {POCKETS.map((pocket, place) => {
        // Half a step back centres the first pocket on the top: it runs from about -94.9 to -85.1
        // degrees.
        const from = -90 + place * STEP - STEP / 2;
        return (
          <Path
            key={pocket}
            d={ringSector(centre, 0.56 * centre, 0.93 * centre, from, from + STEP)}
            fill={colors[POCKET_COLORS[roulettePocketColor(pocket)]]}
            stroke={colors.diceGold}
            strokeWidth={0.6}
          />
        );
      })}
      {disc(0.56, colors.diceHeroDeep)}
      {disc(0.2, colors.diceHeroTrack, 1.5)}
      {disc(0.07, colors.diceGold)}
    </Svg>
  );
});
