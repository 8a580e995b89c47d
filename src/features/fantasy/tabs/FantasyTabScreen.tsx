import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';
import { BOTTOM_NAV_HEIGHT } from '@/ui/controls/BottomNav';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, LETTER_ROOM, StatusBarChrome, Text } from '@/ui/primitives';

interface Props {
  title: string;
  subtitle?: string;
  refreshControl?: ScrollViewProps['refreshControl'];
  children: ReactNode;
}

/** The plain frame of the area's own tabs. */
export function FantasyTabScreen({ title, subtitle, refreshControl, children }: Props) {
  useTellDrawn();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <StatusBarChrome backgroundColor="surfacePage" />
      <ScrollView
        showsVerticalScrollIndicator={false}
        refreshControl={refreshControl}
        contentContainerStyle={{
          paddingTop: top + rs(16),
          paddingBottom: bottom + BOTTOM_NAV_HEIGHT + rs(16),
        }}
      >
        <Box gap="space3" paddingHorizontal="pageGutter">
          <Text variant="h1" role="heading" {...LETTER_ROOM}>
            {title}
          </Text>
          {subtitle && (
            <Text variant="body" color="textSecondary">
              {subtitle}
            </Text>
          )}
          {children}
        </Box>
      </ScrollView>
    </Box>
  );
}
