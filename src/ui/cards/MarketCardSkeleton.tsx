/*
 * Draws grey blocks in the arrangement of a market card: pills, icon with title lines, probability
 * bar, two trade buttons and a footer. Heights come from the theme's layout values where it has
 * them, and from scaled or fixed numbers elsewhere. The layout mode decides twice: compact picks
 * smaller sizes and drops the footer, while every mode but fluid gets a minimum height.
 */
import { memo } from 'react';
import { type DimensionValue, View } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';

import { SkeletonBlock } from '../feedback/SkeletonBlock';
import { Box, Card } from '../primitives';
import { compactIconSize, type MarketCardLayout } from './MarketCard';

/**
 * Percentages are allowed for the width alone; they count against the row or column the block
 * stands in.
 */
type Size = [width: DimensionValue, height: number];

/** Takes the room of a market card while it loads. */
export const MarketCardSkeleton = memo(function MarketCardSkeleton({
  layoutMode = 'fluid',
}: {
  layoutMode?: MarketCardLayout;
}) {
  const { layout } = useTheme();
  const rs = useRs();
  const compact = layoutMode === 'compact';
  // Compact counts as fixed as well. A fixed card has a minimum height, and the growing empty view
  // further down takes up what is left of it, which keeps the bar and buttons at the bottom.
  const fixed = layoutMode !== 'fluid';
  // The compact size comes from the card's own helper, so the icon's place cannot drift from it
  // when that helper changes.
  const iconSize = compact ? compactIconSize(layout) : layout.teamBadgeSize;
  const pills: Size[] = compact
    ? [
        [36, 12],
        [28, 12],
      ]
    : [
        [44, 14],
        [32, 14],
      ];
  const lines: Size[] = compact
    ? [
        ['88%', 13],
        ['62%', 13],
      ]
    : [
        ['82%', 14],
        ['42%', 12],
      ];
  // The index will do as a key because these lists keep their order and hold no state of their
  // own.
  const blocks = (sizes: Size[]) =>
    sizes.map(([width, height], at) => (
      <SkeletonBlock key={at} width={width} height={height} borderRadius="lg" />
    ));
  // Goes to both buttons; they have no width here and share the row by shrinking.
  const buttonHeight = compact ? layout.marketCardCompactTradeHeight : layout.tradeButtonHeightMd;

  return (
    <Card
      variant="elevated"
      padding={compact ? 'space3' : 'cardPadding'}
      minHeight={fixed ? layout.marketCardRailHeight : undefined}
      style={{ gap: compact ? rs(8) : layout.marketCardSectionGap }}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        minHeight={compact ? rs(20) : layout.marketCardMetaRowHeight}
        style={{ gap: rs(6) }}
      >
        {blocks(pills)}
        {compact && <SkeletonBlock width={40} height={12} borderRadius="lg" style={{ marginLeft: 'auto' }} />}
      </Box>
      <Box flexDirection="row" alignItems="center" minHeight={iconSize} style={{ gap: 10 }}>
        <SkeletonBlock width={iconSize} height={iconSize} />
        <Box flex={1} style={{ gap: 6 }}>
          {blocks(lines)}
        </Box>
      </Box>
      {fixed && <View style={{ flexGrow: 1 }} />}
      <Box style={{ gap: layout.probBarLabelGap }}>
        <Box flexDirection="row" justifyContent="space-between">
          {blocks([
            [50, 12],
            [42, 12],
          ])}
        </Box>
        <SkeletonBlock height={compact ? rs(5) : layout.probBarHeight} borderRadius="lg" />
      </Box>
      <Box flexDirection="row" style={{ gap: layout.marketCardTradeGap }}>
        {['yes', 'no'].map((side) => (
          <SkeletonBlock key={side} height={buttonHeight} borderRadius="lg" style={{ flexShrink: 1 }} />
        ))}
      </Box>
      {!compact && (
        <Box
          flexDirection="row"
          alignItems="center"
          justifyContent="space-between"
          minHeight={layout.marketCardFooterRowHeight}
        >
          {blocks([
            [rs(98), layout.footerLineHeight],
            [rs(46), layout.footerLineHeight],
          ])}
        </Box>
      )}
    </Card>
  );
});
