import type { ReactNode } from 'react';

import { View } from 'react-native';

import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

/** On a wide window the app stands in the middle, as wide as a large phone. */
export function WebCenteredShell({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <Box flex={1} alignItems="center" backgroundColor="surfacePage">
      <View
        style={{
          flex: 1,
          width: '100%',
          maxWidth: WEB_APP_MAX_WIDTH,
          // Unlike a hidden one, a browser can't scroll it, as it would to show a field in a sheet.
          overflow: 'clip' as 'hidden',
          boxShadow: `0 0 0 1px ${colors.borderDefault}`, // outside of the column, which keeps all its width
        }}
      >
        {children}
      </View>
    </Box>
  );
}
