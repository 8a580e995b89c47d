import { ThemeProvider } from '@shopify/restyle';
import { type ReactNode, useMemo } from 'react';

import { createScaledTheme, useLayoutDimensions, useTheme } from '@/theme/theme';

/** Dark whatever the app is, and with letters of the same size on every phone. */
export function DarkPart({ children }: { children: ReactNode }) {
  const { width } = useLayoutDimensions();
  const { joinsLetters } = useTheme();
  const theme = useMemo(
    () => ({ ...createScaledTheme(1, 'dark', width), joinsLetters }),
    [width, joinsLetters],
  );
  return <ThemeProvider theme={theme}>{children}</ThemeProvider>;
}
