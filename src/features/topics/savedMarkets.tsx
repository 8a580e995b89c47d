/** What the pages of bookmarks and of saved filters share. */
import { memo, type ReactNode } from 'react';

import type { DisplayMarket } from '@/market/types';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';
import { useTellFewer } from '@/ui/doubleTap';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { CardSkeletons } from './CardSkeletons';

/** In design pixels, between two markets and between two blocks of the page. */
const CARD_GAP = 10;
export const SAVED_PAGE_GAP = 12;

interface HeaderProps {
  title: string;
  /** Keeps its line while it is not known yet. */
  caption: string | null;
  children?: ReactNode;
}

export const SavedPageHeader = ({ title, caption, children }: HeaderProps) => (
  <Box paddingHorizontal="pageGutter" style={{ gap: CARD_GAP }}>
    <Text variant="h2" role="heading" {...LETTER_ROOM} numberOfLines={1}>
      {title}
    </Text>
    <Text variant="caption">{caption ?? ' '}</Text>
    {children}
  </Box>
);

interface CardsProps {
  markets: readonly DisplayMarket[];
  /** Stands at the foot of a market's card. */
  footerOf?: (market: DisplayMarket) => ReactNode;
}

export const SavedMarketCards = memo(function SavedMarketCards({ markets, footerOf }: CardsProps) {
  useTellFewer(markets.length);
  const { openMarket } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  return (
    <Box paddingHorizontal="pageGutter" style={{ gap: CARD_GAP }}>
      {markets.map((market) => (
        <ExploreLiveGaugeCard
          key={market.id}
          market={market}
          showCategory
          onOpen={() => openMarket(market)}
          onTrade={(side) => openTrade(market, side)}
        >
          {footerOf?.(market)}
        </ExploreLiveGaugeCard>
      ))}
    </Box>
  );
});

export const SavedMarketsSkeleton = () => <CardSkeletons height={150} />;
