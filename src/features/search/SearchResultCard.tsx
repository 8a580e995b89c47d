/*
 * Fits the live gauge card to the search results by binding the market into its callbacks, so that
 * one set of functions can serve all rows.
 */
import { memo } from 'react';

import { RemoveFromFilterButton } from '@/features/topics/RemoveFromFilterButton';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';

interface Props {
  market: DisplayMarket;
  onOpen: (market: DisplayMarket) => void;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
  onRemove?: (marketNo: string) => void;
  selected: boolean;
  onToggleSelect?: (marketNo: string) => void;
}

/** A market that the search has found. */
export const SearchResultCard = memo(function SearchResultCard({
  market,
  onOpen,
  onTrade,
  onRemove,
  selected,
  onToggleSelect,
}: Props) {
  // A missing callback takes its control away: without `onRemove` there is no remove button, and
  // without `onToggleSelect` the card is given no toggle at all.
  return (
    <ExploreLiveGaugeCard
      market={market}
      showCategory
      onOpen={() => onOpen(market)}
      onTrade={(side) => onTrade(market, side)}
      selected={selected}
      onToggleSelect={onToggleSelect && (() => onToggleSelect(market.id))}
    >
      {onRemove && <RemoveFromFilterButton marketNo={market.id} onRemove={onRemove} />}
    </ExploreLiveGaugeCard>
  );
});
