import { ThemeProvider } from '@shopify/restyle';
import { type ReactNode, useMemo } from 'react';

import { darkTheme, useTheme } from '@/theme/theme';

/** What lies on a dark ground in both appearances. */
export function InTheDark({ children }: { children: ReactNode }) {
  const theme = useTheme();
  const dark = useMemo(() => ({ ...theme, colors: darkTheme.colors }), [theme]);
  return <ThemeProvider theme={dark}>{children}</ThemeProvider>;
}
