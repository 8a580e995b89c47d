/*
 * Shows a heading with an optional link and, under it, a card with one row for each market. Rows
 * hand back their whole item, and the section unwraps it: the market for a press, just its id for
 * a first touch.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { DisplayMarket } from '@/market/types';
import { HomeTopMarketRow, type TopMarketItem } from '@/ui/cards/HomeTopMarketRow';
import { Box, Card, Text } from '@/ui/primitives';

interface Props {
  /**
   * Only a missing title brings the translated one; an empty string is kept and leaves the heading
   * empty.
   */
  title?: string;
  seeAllLabel?: string;
  /**
   * The market ids must differ, as they are the keys of the rows. With no items the heading still
   * stands, over an empty card.
   */
  items: readonly TopMarketItem[];
  onPressMarket: (market: DisplayMarket) => void;
  /** On first touch, to fetch what the press will need. */
  onPrefetchMarket?: (marketNo: string) => void;
  /**
   * Without it the link isn't drawn.
   */
  onSeeAll?: () => void;
}

export function HomeTopMarketsSection({
  title,
  seeAllLabel,
  items,
  onPressMarket,
  onPrefetchMarket,
  onSeeAll,
}: Props) {
  const { t } = useTranslation();
  const select = ({ market }: TopMarketItem) => onPressMarket(market);
  // Rows get this in any case; it does nothing when there is no onPrefetchMarket.
  const prefetch = ({ market }: TopMarketItem) => onPrefetchMarket?.(market.id);
  return (
    <Box gap="space3">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        <Text variant="h3" role="heading" flexShrink={1}>
          {title ?? t('explore.topMarkets')}
        </Text>
        {onSeeAll && (
          <Pressable role="button" hitSlop={8} onPress={onSeeAll}>
            <Text variant="captionStrong" color="secondary600">
              {seeAllLabel ?? t('explore.seeAll')}
            </Text>
          </Pressable>
        )}
      </Box>
      <Card borderRadius="xl" overflow="hidden" style={{ padding: 0 }}>
        {items.map((item, at) => (
          <HomeTopMarketRow
            key={item.market.id}
            item={item}
            isLast={at === items.length - 1}
            onSelect={select}
            onPressIn={prefetch}
          />
        ))}
      </Card>
    </Box>
  );
}
