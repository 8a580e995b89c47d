/*
 * Builds the theme from window width, colour mode, build branding, language and font state, and
 * provides it to the app. Nothing is rendered while the fonts load; if they are missing, the text
 * variants change to the system's face.
 */
import { ThemeProvider } from '@shopify/restyle';
import { type ReactNode, useMemo } from 'react';

import { useLocalePreference } from '@/core/store/preferences';

import { BUILD_BRANDING } from './branding';
import { getResponsiveScale } from './layout';
import { createScaledTheme, type Theme, useLayoutDimensions, useThemeMode } from './theme';
import { withSystemFace } from './typography';
import { useAppFonts } from './useAppFonts';

const inSystemFace = (theme: Theme): Theme => ({
  ...theme,
  textVariants: withSystemFace(theme.textVariants),
  buttonTextSizeVariants: withSystemFace(theme.buttonTextSizeVariants),
});

export function VelunThemeProvider({ children }: { children: ReactNode }) {
  const mode = useThemeMode();
  const { width } = useLayoutDimensions();
  const fonts = useAppFonts();
  const fontsMissing = fonts === 'missing';
  const joinsLetters = useLocalePreference() !== 'en';

  // Memoised so that a render without changes keeps the same object; a new one would redraw
  // everything that reads the theme. BUILD_BRANDING is a module constant and needs no place among
  // the dependencies.
  const theme = useMemo(() => {
    const scaled = createScaledTheme(getResponsiveScale(width), mode, width, BUILD_BRANDING.colors);
    const fitted = { ...scaled, joinsLetters };
    return fontsMissing ? inSystemFace(fitted) : fitted;
  }, [width, mode, fontsMissing, joinsLetters]);

  // Only while they are loading: a font that cannot be had must not keep anyone from their money.
  if (fonts === 'loading') return null;
  return <ThemeProvider theme={theme}>{children}</ThemeProvider>;
}
