import { BlurView, type BlurViewProps } from 'expo-blur';
import type { ReactNode } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colorWithAlpha } from '@/theme/colorWithAlpha';
import { useTheme } from '@/theme/theme';

/** The settings named after Android hold on the phone alone, and there before the others. */
interface Props {
  children?: ReactNode;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
  /** "top" is for a surface that reaches the other edges of the screen. */
  borderEdges?: 'all' | 'top';
  blurIntensity?: number;
  blurIntensityAndroid?: number;
  fillOpacity?: number;
  fillOpacityAndroid?: number;
  blurTint?: BlurViewProps['tint'];
  androidBlurMethod?: BlurViewProps['blurMethod'];
  androidBlurReductionFactor?: number;
  /** On the phone a plain fill in place of the blur, which is slow there and needs to know what lies below. */
  androidFrostedFillOnly?: boolean;
}

const FAINT_FILL = 0.55;
const ON_PHONE = Platform.OS === 'android';

/** Frosted glass over whatever scrolls below it. */
export function BlurSurface({
  children,
  borderRadius = 0,
  style,
  borderEdges = 'all',
  blurIntensity = 72,
  blurIntensityAndroid = blurIntensity,
  fillOpacity,
  fillOpacityAndroid = fillOpacity,
  blurTint,
  androidBlurMethod,
  androidBlurReductionFactor,
  androidFrostedFillOnly = false,
}: Props) {
  const { colors } = useTheme();
  const light = colors.neutral0 === '#FFFFFF';
  const opacity = ON_PHONE ? fillOpacityAndroid : fillOpacity;
  const fill = light
    ? colorWithAlpha(colors.neutral0, opacity ?? 0.78)
    : colorWithAlpha(colors.neutral50, opacity ?? 0.72);
  const themeTint = light ? 'light' : 'dark';
  const tint = (opacity ?? 1) < FAINT_FILL ? 'default' : themeTint;
  const blurred = !(androidFrostedFillOnly && ON_PHONE);
  const borderColor = light ? colorWithAlpha(colors.neutral900, 0.08) : colorWithAlpha(colors.neutral0, 0.14);
  const border =
    borderEdges === 'top'
      ? { borderTopWidth: StyleSheet.hairlineWidth, borderColor }
      : { borderWidth: 1, borderRadius, borderColor };

  return (
    <View style={[{ borderRadius, overflow: 'hidden' }, style]}>
      {blurred && (
        <BlurView
          intensity={ON_PHONE ? blurIntensityAndroid : blurIntensity}
          tint={blurTint ?? tint}
          blurMethod={androidBlurMethod}
          blurReductionFactor={androidBlurReductionFactor}
          style={styles.layer}
        />
      )}
      {(!blurred || (opacity ?? 0) > 0) && <View style={[styles.layer, { backgroundColor: fill }]} />}
      <View style={[styles.layer, border]} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  // In the browser it would otherwise lie over a drawing, which has no layer of its own.
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none', zIndex: -1 },
});
