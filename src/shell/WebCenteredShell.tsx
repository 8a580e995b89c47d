import type { ReactNode } from 'react';

import { Box } from '@/ui/primitives';

/** Fills the screen in the page's colour; in the browser it keeps the app in a column. */
export const WebCenteredShell = ({ children }: { children: ReactNode }) => (
  <Box flex={1} backgroundColor="surfacePage">
    {children}
  </Box>
);
