/** Small parts that the pages of the explore tab have in common. */
import type { ReactNode } from 'react';

import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

/**
 * How many placeholder cards the rail skeleton below draws; its row clips those that run past the
 * edge.
 */
export const LOADING_EVENT_CARDS = 3;

interface RefreshOptions {
  isActive: boolean;
  refreshing: boolean;
  onRefresh: () => void;
  /** Height of the header over the page; the spinner comes out below it. */
  contentTopPadding: number;
}

/** Pull to refresh, for the page shown alone. */
export function useTopicRefreshControl({
  isActive,
  refreshing,
  onRefresh,
  contentTopPadding,
}: RefreshOptions) {
  const { colors } = useTheme();
  // This comes after the theme hook, because hooks must run in the same order at every render,
  // also when the page turns active or hidden. A hidden page gets undefined in place of a control.
  if (!isActive) return undefined;
  return (
    <RefreshControl
      refreshing={refreshing}
      onRefresh={onRefresh}
      progressViewOffset={contentTopPadding}
      tintColor={colors.textPrimary}
      colors={[colors.brand500]}
    />
  );
}

/**
 * It doesn't know whether more is left, so the caller decides when to draw it; `loading` only
 * changes how the button looks.
 */
export const TopicLoadMoreButton = ({ loading, onPress }: { loading: boolean; onPress: () => void }) => (
  <Box paddingHorizontal="pageGutter">
    <Button title="Load more" variant="secondary" size="md" loading={loading} onPress={onPress} />
  </Box>
);

/**
 * The heading role lets screen readers announce the title as one and jump between sections.
 */
export const TopicSectionTitle = ({ children }: { children: ReactNode }) => (
  <Box paddingHorizontal="pageGutter" paddingTop="space2">
    <Text
      variant="subhead"
      role="heading"
      fontFamily="PlusJakartaSans_600SemiBold"
      color="textPrimary"
      letterSpacing={-0.3}
    >
      {children}
    </Text>
  </Box>
);

/**
 * Holds the place of a titled rail while its cards load: a short bar for the title, then a row of
 * blocks. The sizes come from the theme's layout, so they follow it when it changes, and no block
 * shrinks to fit the row.
 */
export function TopicRailSkeleton() {
  const { layout } = useTheme();
  return (
    <Box style={{ gap: 10 }}>
      <Box paddingHorizontal="pageGutter">
        <SkeletonBlock height={14} width="40%" borderRadius="sm" />
      </Box>
      <Box
        flexDirection="row"
        overflow="hidden"
        paddingLeft="pageGutter"
        style={{ gap: layout.marketCardTradeGap + 4 }}
      >
        {Array.from({ length: LOADING_EVENT_CARDS }, (_, at) => (
          <SkeletonBlock
            key={at}
            width={layout.marketCardRailWidth}
            height={layout.eventCardBannerHeight}
            borderRadius="lg"
            style={{ flexShrink: 0 }}
          />
        ))}
      </Box>
    </Box>
  );
}
