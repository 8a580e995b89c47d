import { Suspense } from 'react';
import { View } from 'react-native';

import { lateComponent } from '@/core/lateComponent';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, StatusBarChrome } from '@/ui/primitives';

import type { EventHero } from '../eventHeroes';

const YouTubeEventHero = lateComponent(async () => (await import('./YouTubeEventHero')).YouTubeEventHero);
const YouTubeMarketCard = lateComponent(async () => (await import('./YouTubeMarketCard')).YouTubeMarketCard);
const YouTubeMarketsHeader = lateComponent(
  async () => (await import('./YouTubeMarketsHeader')).YouTubeMarketsHeader,
);

/** Until the hero's code is there. */
const ROOM = <View style={{ height: 240 }} />;

/** What the screen of an event about a channel or a video has of its own. */
export const YOUTUBE_EVENT: EventHero = {
  color: 'transparent',
  hero: ({ event, view, onBack, onViewMarkets, scrollY, marketsTop }) => (
    <Suspense fallback={ROOM}>
      <YouTubeEventHero
        view={view}
        eventNo={event.eventNo}
        bannerUrl={event.bannerUrl ?? null}
        metadata={event.metadata}
        question={event.featuredMarket?.title}
        {...{ onBack, onViewMarkets, scrollY, marketsTop }}
      />
    </Suspense>
  ),
  overlay: () => <StatusBarChrome backgroundColor="surfacePage" />,
  tabs: ({ marketsTotal }) =>
    marketsTotal > 0 && (
      <Box paddingHorizontal="pageGutter">
        <YouTubeMarketsHeader count={marketsTotal} />
      </Box>
    ),
  card: (market, { event, onOpen, onTrade }) => (
    <Suspense fallback={<SkeletonBlock height={150} borderRadius="lg" />}>
      <YouTubeMarketCard
        market={market}
        imageUrl={event.bannerUrl ?? null}
        onOpen={() => onOpen(market)}
        onTrade={(side) => onTrade(market, side)}
      >
        <MarketActivitySection key={market.id} market={market} />
      </YouTubeMarketCard>
    </Suspense>
  ),
};
