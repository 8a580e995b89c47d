/*
 * Ties one market to a live gauge card: the card's callbacks name no market, so it is added here.
 * The activity section is keyed by the market's id and starts afresh when the card gets another
 * market.
 */
import type { DisplayMarket, TradeSide } from '@/market/types';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';
import type { CardMarket } from '@/ui/cards/feedCard';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';

interface Props {
  market: CardMarket;
  onOpen: (market: DisplayMarket) => void;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** A market that stands alone in its event's list. */
export const EventMarketCard = ({ market, onOpen, onTrade }: Props) => (
  <ExploreLiveGaugeCard
    market={market}
    onOpen={() => onOpen(market)}
    onTrade={(side) => onTrade(market, side)}
  >
    <MarketActivitySection key={market.id} market={market} />
  </ExploreLiveGaugeCard>
);
