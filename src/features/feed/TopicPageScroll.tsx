import type { ComponentProps, ReactNode, Ref } from 'react';
import type { ScrollView } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTheme } from '@/theme/theme';
import { BOTTOM_NAV_HEIGHT } from '@/ui/controls/BottomNav';
import { Box } from '@/ui/primitives';

/** Room below a page's last row, so that it comes out from under the tab bar. */
export const usePageBottomPadding = () => useSafeAreaInsets().bottom + BOTTOM_NAV_HEIGHT + 24;

interface Props extends Pick<ComponentProps<typeof Animated.ScrollView>, 'onScroll' | 'refreshControl'> {
  scrollRef: Ref<ScrollView>;
  isActive: boolean;
  contentTopPadding: number;
  gap: number;
  children: ReactNode;
}

/** All that a page draws while another is shown: what it listed would cost, and be old when the user comes back. */
export const HiddenPage = () => <Box flex={1} backgroundColor="surfacePage" />;

/** The frame of the explore tab's shorter pages; the long lists bring their own. */
export function TopicPageScroll({ scrollRef, isActive, contentTopPadding, gap, children, ...scroll }: Props) {
  const { colors } = useTheme();
  const paddingBottom = usePageBottomPadding();
  if (!isActive) return <HiddenPage />;
  return (
    <Animated.ScrollView
      ref={scrollRef as Ref<Animated.ScrollView>}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={{ flex: 1, backgroundColor: colors.surfacePage }}
      contentContainerStyle={{ flexGrow: 1, gap, paddingTop: contentTopPadding, paddingBottom }}
      {...scroll}
    >
      {children}
    </Animated.ScrollView>
  );
}
