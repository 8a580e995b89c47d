import { createTheme, useTheme as useNearestTheme } from '@shopify/restyle';
import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { Dimensions, PixelRatio, useColorScheme, useWindowDimensions } from 'react-native';

import { useThemePreference } from '@/core/store/preferences';

import {
  breakpoints,
  DESIGN_WIDTH,
  getBreakpointFlags,
  getLayoutMetrics,
  getResponsiveScale,
  hp,
  scalePx,
  scaleRecord,
  wp,
} from './layout';
import { motion } from './motion';
import {
  borderRadii,
  type ColorOverrides,
  resolveThemeColorLayers,
  spacing,
  type ThemeColors,
} from './palette';
import { scaledTextVariants, type TextLook, textVariants } from './typography';
import * as variants from './variants';

export type ThemeMode = 'light' | 'dark';
export type Theme = ReturnType<typeof createScaledTheme>;

function scaleText<K extends string>(looks: Record<K, TextLook>, scale: number) {
  const resize = (px?: number) => (px === undefined ? px : scalePx(px, scale));
  const scaled = {} as Record<K, TextLook>;
  for (const key in looks) {
    const look = looks[key];
    scaled[key] = { ...look, fontSize: resize(look.fontSize), lineHeight: resize(look.lineHeight) };
  }
  return scaled;
}

/** Everything that components are drawn with, for one appearance and one window width. */
export function createScaledTheme(scale: number, mode: ThemeMode, width: number, branding?: ColorOverrides) {
  const dark = mode === 'dark';
  const { lightColors, darkColors } = resolveThemeColorLayers(branding);
  const layout = getLayoutMetrics(scale, width);
  const { buttonSizeVariants: button, iconButtonSizeVariants: iconButton } = variants;
  const square = (size: number) => ({ width: size, height: size });
  const scaledText = scaleText(scaledTextVariants, scale);
  const text: Record<keyof typeof textVariants, TextLook> = {
    ...textVariants,
    ...scaledText,
    display: { ...scaledText.display, letterSpacing: -0.32 },
  };

  return createTheme({
    spacing: scaleRecord(spacing, scale),
    borderRadii: scaleRecord(borderRadii, scale),
    breakpoints,
    textVariants: text,
    buttonSizeVariants: {
      ...button,
      sm: { ...button.sm, height: scalePx(button.sm.height, scale) },
      md: { ...button.md, height: scalePx(button.md.height, scale) },
      lg: { ...button.lg, height: scalePx(button.lg.height, scale) },
    },
    buttonStyleVariants: variants.buttonStyleVariants,
    buttonTextSizeVariants: scaleText(variants.buttonTextSizeVariants, scale),
    buttonTextStyleVariants: variants.buttonTextStyleVariants,
    iconButtonVariants: variants.iconButtonVariants,
    iconButtonSizeVariants: {
      ...iconButton,
      sm: square(layout.iconButtonSizeSm),
      md: square(layout.iconButtonSizeMd),
      lg: square(layout.iconButtonSizeLg),
    },
    statusPillVariants: variants.statusPillVariants,
    statusPillTextVariants: variants.statusPillTextVariants,
    tagVariants: variants.tagVariants,
    chipVariants: variants.chipVariants,
    chipTextVariants: variants.chipTextVariants,
    filterChipVariants: variants.filterChipVariants,
    filterChipTextVariants: variants.filterChipTextVariants,
    motion,
    layout,
    colors: (dark ? darkColors : lightColors) as ThemeColors,
    cardVariants: dark ? variants.darkCardVariants : variants.lightCardVariants,
    shadows: dark ? variants.darkShadows : variants.lightShadows,
    /** Whether the app's language joins the letters of a word, which space between them would tear apart. */
    joinsLetters: false,
  });
}

function readyTheme(mode: ThemeMode): Theme {
  const theme = createScaledTheme(1, mode, DESIGN_WIDTH);
  return { ...theme, textVariants: { ...theme.textVariants, display: textVariants.display } };
}

/** For code outside the provider; screens use `useTheme`. */
export const lightTheme = readyTheme('light');
export const darkTheme = readyTheme('dark');

/** The theme of the nearest provider: the app's own, or that of a part which is always dark. */
export const useTheme = () => useNearestTheme<Theme>();

export const useLayoutMetrics = () => useTheme().layout;

/** The appearance of the app: the user's choice, or the phone's while the choice is "system". */
export function useThemeMode(): ThemeMode {
  const preference = useThemePreference();
  const system = useColorScheme();
  return (preference === 'system' ? system : preference) === 'dark' ? 'dark' : 'light';
}

export const useIsDarkAppearance = () => useThemeMode() === 'dark';

export function useLayoutDimensions() {
  const { width, height } = useWindowDimensions();
  return { width, height };
}

function subscribeToWindow(onChange: () => void) {
  const subscription = Dimensions.addEventListener('change', onChange);
  return () => subscription.remove();
}
const windowScale = () => getResponsiveScale(Dimensions.get('window').width);

// Hundreds of components scale their sizes: they are drawn again only when the scale changes, not the window.
const useScale = () => useSyncExternalStore(subscribeToWindow, windowScale, windowScale);

/** Scales a size of the design to this window. The function stays the same while the scale does. */
export function useRs() {
  const scale = useScale();
  return useCallback((px: number) => scalePx(px, scale), [scale]);
}

/** To the nearest physical pixel, and not clamped as `rs` is. */
export const normalize = (px: number, width = DESIGN_WIDTH) =>
  PixelRatio.roundToNearestPixel(px * (width / DESIGN_WIDTH));

export function useResponsive() {
  const { width, height } = useLayoutDimensions();
  const scale = getResponsiveScale(width);
  const layout = useLayoutMetrics();
  return useMemo(
    () => ({
      width,
      height,
      scale,
      layout,
      rs: (px: number) => scalePx(px, scale),
      wp: (percent: number) => wp(percent, width),
      hp: (percent: number) => hp(percent, height),
      normalize: (px: number) => normalize(px, width),
      ...getBreakpointFlags(width),
    }),
    [width, height, scale, layout],
  );
}
