/*
 * Draws market tiles in a strip that scrolls sideways inside a card. The items come ready from the
 * home feed and are shown in the order given, without sorting or cutting. A press travels back up
 * as the item's id, which the caller gets as the market number.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Card, LETTER_ROOM, Text } from '@/ui/primitives';

import type { MoverItem } from './homeFeed';
import { StripHeader } from './StripHeader';

interface Props {
  items: readonly MoverItem[];
  /**
   * Without it the tiles are still drawn, and a press does nothing.
   */
  onPressItem?: (marketNo: string) => void;
}

/** The markets that move most, side by side. */
export const ExploreMoversCard = memo(function ExploreMoversCard({ items, onPressItem }: Props) {
  const { t } = useTranslation();
  // One spacing value serves three times: the strip's negative margin cancels the card's padding,
  // and the content's own padding puts it back, so the first tile still lines up with the header.
  // Change all three together.
  const { spacing } = useTheme();
  return (
    <Card padding="space3" gap="space3">
      <StripHeader icon="arrowUpRt" title={t('explore.topMoversToday')}>
        <Text variant="meta">{t('explore.moversWindow')}</Text>
      </StripHeader>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        // To the card's edges, so that the next tile shows that there are more.
        style={{ marginHorizontal: -spacing.space3 }}
        contentContainerStyle={{ gap: spacing.space2, paddingHorizontal: spacing.space3 }}
      >
        {items.map((item) => (
          <MoverCard key={item.id} {...item} onPress={onPressItem} />
        ))}
      </ScrollView>
    </Card>
  );
});

/**
 * Gets the shared handler and adds its own `id`. A closure made for each item in the list would be
 * new on every draw and defeat this `memo`.
 */
const MoverCard = memo(function MoverCard({
  id,
  title,
  pct,
  subtitle,
  onPress,
}: MoverItem & { onPress?: (marketNo: string) => void }) {
  const rs = useRs();
  // Room for two lines of title is kept even when it needs one, so the percentages line up across
  // tiles: a line height of 18 would reserve 36. If the variant has none, the 0 reserves nothing.
  const { lineHeight = 0 } = useTheme().textVariants.captionStrong;
  return (
    <Pressable role="button" onPress={() => onPress?.(id)}>
      <Box
        width={rs(150)}
        padding="space3"
        gap="space1"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="md"
        backgroundColor="surfacePage"
      >
        <Box minHeight={2 * lineHeight}>
          <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={2}>
            {title}
          </Text>
        </Box>
        <Text variant="numericLg" fontVariant={['tabular-nums']}>
          {pct}%
        </Text>
        <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
          {subtitle}
        </Text>
      </Box>
    </Pressable>
  );
});
