/*
 * Fills its parent with a wave picture for the current appearance, shifted upwards and deaf to
 * touches. It takes no props, so `memo` spares it the parent's renders and it redraws when the
 * appearance changes.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsDarkAppearance } from '@/theme/theme';

// `assets/auth/draw.mjs` draws them.
const darkWaves = require('../../../assets/auth/auth-silk-backdrop-dark.webp');
const lightWaves = require('../../../assets/auth/auth-silk-backdrop-light.webp');

/**
 * Used with opposite signs at top and bottom, which moves the frame without changing its height.
 * The lowest 95 are left to the colour behind.
 */
const RAISED_PX = 95;

export const AuthWavesBackdrop = memo(function AuthWavesBackdrop() {
  const dark = useIsDarkAppearance();
  return (
    <View style={styles.frame}>
      <Image
        source={dark ? darkWaves : lightWaves}
        priority="high"
        contentFit="cover"
        accessibilityLabel=""
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    top: -RAISED_PX,
    bottom: RAISED_PX,
    left: 0,
    right: 0,
    pointerEvents: 'none',
  },
});
