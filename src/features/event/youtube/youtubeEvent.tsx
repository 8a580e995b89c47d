/*
 * Fills the slots of an EventHero with the parts for these events. The functions receive the
 * event, the scroll values and the callbacks, and pass on to each part only what it needs, with a
 * missing picture turned into null.
 */
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { Box, StatusBarChrome } from '@/ui/primitives';

import type { EventHero } from '../eventHeroes';
import { YouTubeEventHero } from './YouTubeEventHero';
import { YouTubeMarketCard } from './YouTubeMarketCard';
import { YouTubeMarketsHeader } from './YouTubeMarketsHeader';

/** What the screen of an event about a channel or a video has of its own. */
export const YOUTUBE_EVENT: EventHero = {
  color: 'transparent',
  hero: ({ event, view, onBack, onViewMarkets, scrollY, marketsTop }) => (
    <YouTubeEventHero
      view={view}
      eventNo={event.eventNo}
      bannerUrl={event.bannerUrl ?? null}
      metadata={event.metadata}
      question={event.featuredMarket?.title}
      {...{ onBack, onViewMarkets, scrollY, marketsTop }}
    />
  ),
  overlay: () => <StatusBarChrome backgroundColor="surfacePage" />,
  // The comparison gives false for an empty list, so no heading is drawn; a bare count would give
  // 0 instead.
  tabs: ({ marketsTotal }) =>
    marketsTotal > 0 && (
      <Box paddingHorizontal="pageGutter">
        <YouTubeMarketsHeader count={marketsTotal} />
      </Box>
    ),
  // The card's own callbacks do not name the market, so it is bound here. The key gives each
  // market an activity section with state of its own.
  card: (market, { event, onOpen, onTrade }) => (
    <YouTubeMarketCard
      market={market}
      imageUrl={event.bannerUrl ?? null}
      onOpen={() => onOpen(market)}
      onTrade={(side) => onTrade(market, side)}
    >
      <MarketActivitySection key={market.id} market={market} />
    </YouTubeMarketCard>
  ),
};
