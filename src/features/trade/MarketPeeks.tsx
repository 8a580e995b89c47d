import { MarketCricketScorePeek } from '@/features/sports/cricket/MarketCricketScorePeek';
import { MarketWeatherPeek } from '@/features/topics/weather/MarketWeatherPeek';
import type { DisplayMarket } from '@/market/types';

/** What the market is about, floating over it: the score of its match, or the weather of its city. */
export const MarketPeeks = ({ market }: { market: DisplayMarket }) => (
  <>
    <MarketCricketScorePeek market={market} />
    <MarketWeatherPeek market={market} />
  </>
);
