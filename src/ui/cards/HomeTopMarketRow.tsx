/*
 * Draws a market as a list line: picture or category badge, title with a line of details, and the
 * chance in a coloured pill. The row works out one category key and hands it to whichever badge is
 * used, and a picture carries that same badge as its fallback. Pressing gives the whole item back
 * to the list. The badge is exported and can be used without the row, at its own default size.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { formatMarketVolumeLabel } from '@/market/money';
import type { DisplayMarket } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';

import { HomeCategoryGlyph, homeCategoryGlyphName } from '../badges/HomeCategoryGlyph';
import { Picture } from '../Picture';
import { Box, LETTER_ROOM, Text } from '../primitives';
import { withoutGaps } from './feedCard';
import { formatMarketStatusLabel } from './marketStatusLabel';
import { useStatusLabel } from './useStatusLabel';

export interface TopMarketItem {
  market: DisplayMarket;
  emoji?: string;
  iconUrl?: string | null;
}

interface Props {
  item: TopMarketItem;
  isLast?: boolean;
  onSelect?: (item: TopMarketItem) => void;
  /** On first touch, to fetch what the press will need. */
  onPressIn?: (item: TopMarketItem) => void;
  /** Shows the item's picture in place of its category. */
  preferImageIcon?: boolean;
}

/** One market as a line of a list. */
export const HomeTopMarketRow = memo(function HomeTopMarketRow({
  item,
  isLast = false,
  onSelect,
  onPressIn,
  preferImageIcon = false,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { market, emoji, iconUrl } = item;
  const statusLabel = useStatusLabel(market);
  // The category, or the tag where the category is blank, opens the line; the raw status stands in
  // when the hook gives no label.
  const meta = withoutGaps([
    market.category.trim() || market.tag.trim(),
    market.formatString,
    formatMarketStatusLabel(statusLabel || market.status, t),
    formatMarketVolumeLabel(market.volume),
  ]);
  // The first of the three that isn't empty picks the drawing, so a market with neither category
  // nor tag is looked up by its kind.
  const category = market.category || market.tag || market.kind;
  // The handlers receive the item, so a list can pass the same two functions to all its rows and
  // memo can skip those that haven't changed.
  return (
    <Pressable role="button" onPress={() => onSelect?.(item)} onPressIn={() => onPressIn?.(item)}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space3"
        padding="space3"
        borderBottomWidth={isLast ? 0 : 1}
        borderColor="surfaceDivider"
      >
        {preferImageIcon && iconUrl ? (
          <RowPicture uri={iconUrl} emoji={emoji} categoryKey={category} boxSize={rs(40)} />
        ) : (
          <CategoryFilterIconBadge emoji={emoji} categoryKey={category} boxSize={rs(40)} />
        )}
        <Box flex={1} style={{ gap: 2 }}>
          <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={1}>
            {market.title}
          </Text>
          <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
            {meta.join(' · ')}
          </Text>
        </Box>
        <ChancePill pct={market.yes} />
      </Box>
    </Pressable>
  );
});

/**
 * Picture and badge share one box size, so the title doesn't move when the fallback is shown.
 */
function RowPicture({ uri, ...badge }: BadgeProps & { uri: string; boxSize: number }) {
  const { borderRadii } = useTheme();
  return (
    <Picture
      uri={uri}
      style={{ width: badge.boxSize, height: badge.boxSize, borderRadius: borderRadii.md }}
      fallback={<CategoryFilterIconBadge {...badge} />}
    />
  );
}

function ChancePill({ pct }: { pct: number }) {
  // An even chance counts as yes: 50 takes the yes colours, 49 the no colours. The number shown is
  // always that of yes.
  const side = pct >= 50 ? 'yes' : 'no';
  return (
    <Box
      flexShrink={0}
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="full"
      borderWidth={1}
      borderColor={tradeActionColorKey(side, 'bg100')}
      backgroundColor={tradeActionColorKey(side, 'bg50')}
    >
      <Text
        variant="captionBold"
        color={tradeActionColorKey(side, 'label700')}
        fontVariant={['tabular-nums']}
      >
        {pct}%
      </Text>
    </Box>
  );
}

interface BadgeProps {
  emoji?: string;
  /** An event type or a category's name. */
  categoryKey?: string | null;
  /** In pixels. */
  boxSize?: number;
}

/** A category's own drawing, else its emoji. */
export function CategoryFilterIconBadge({ emoji, categoryKey, boxSize = 28 }: BadgeProps) {
  const { colors } = useTheme();
  const glyph = homeCategoryGlyphName(categoryKey);
  // Drawing and emoji fill about half the box: 28 gives 15, and the emoji's line height becomes
  // 20. The emoji ignores the system's font scale, because the box would not grow with it.
  const inner = Math.round(boxSize * 0.55);
  // With neither a drawing nor an emoji the empty square still holds its place, which keeps the
  // titles of a list in line.
  return (
    <Box
      width={boxSize}
      height={boxSize}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      borderRadius="md"
      backgroundColor="surfaceInput"
    >
      {glyph ? (
        <HomeCategoryGlyph name={glyph} size={inner} color={colors.textSecondary} />
      ) : (
        emoji?.trim() && (
          <Text fontSize={inner} lineHeight={Math.round(inner * 1.3)} allowFontScaling={false}>
            {emoji.trim()}
          </Text>
        )
      )}
    </Box>
  );
}
