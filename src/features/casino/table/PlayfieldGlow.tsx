/*
 * Paints one radial gradient over the whole of its parent, with both colours from the theme and no
 * props, so memo skips it when only the card around it renders again.
 */
import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, RadialGradient, Rect, Stop, Svg } from 'react-native-svg';

import { useTheme } from '@/theme/theme';

/** Light from the upper right corner. Drawn in a square that stretches with the card, so it never has to be redrawn. */
export const PlayfieldGlow = memo(function PlayfieldGlow() {
  const { diceHeroGlow, diceHeroDeep } = useTheme().colors;
  // The fill finds its gradient by this id, which keeps two glows on one page apart.
  const id = useId();
  return (
    <View aria-hidden style={styles.layer}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
        <Defs>
          <RadialGradient
            id={id}
            gradientUnits="userSpaceOnUse"
            cx={0}
            cy={0}
            r={100}
            gradientTransform="translate(100 0) scale(0.9 1.2)"
          >
            <Stop offset="0" stopColor={diceHeroGlow} stopOpacity={1} />
            <Stop offset="1" stopColor={diceHeroDeep} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={100} height={100} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

/**
 * Lies over the parent's full area without taking part in its layout, and lets touches through to
 * what is beneath.
 */
const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
