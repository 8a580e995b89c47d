/*
 * Renders the explore cards one below another with extreme inputs: overlong or empty titles,
 * prices at both ends, suspended markets and pictures that fail to load. A small factory lays
 * overrides over the featured sample market, and the results go straight into the cards as props.
 * The press handlers of the featured card, the top markets and the carousel all write to one
 * string, shown at the top under the test id "pressed", so a test can read which callback ran.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';

import { EventBannerCard } from '@/features/explore/preview/EventBannerCard';
import { EventCarousel } from '@/features/explore/preview/EventCarousel';
import { ExploreEventCard } from '@/features/explore/ExploreEventCard';
import { ExploreSummaryCard, ExploreSummaryCardSkeleton } from '@/features/explore/ExploreSummaryCard';
import { HomeFeaturedMarketCard } from '@/features/explore/preview/FeaturedMarketCard';
import {
  HOME_EVENT_CAROUSEL_ITEMS,
  HOME_FEATURED_EVENT_SUBTITLE,
  HOME_FEATURED_MARKET,
  HOME_TOP_MARKETS,
} from '@/features/explore/preview/homePreviewData';
import { HomeTopMarketsSection } from '@/features/explore/preview/HomeTopMarketsSection';
import { CategoryPill, MotivationBadge, OutcomeStatusPill } from '@/features/explore/preview/marketPills';
import { buildEventCardFromMarkets } from '@/features/explore/homeFeed';
import type { DisplayMarket } from '@/market/types';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';
import { Box, Text } from '@/ui/primitives';

/**
 * Long enough to force wrapping or truncation wherever a title is shown, and reused for markets,
 * an event and a banner.
 */
const LONG =
  'Will the question that somebody wrote in five times as many words as anybody would read come true before the end of the year?';
/**
 * Nothing normally listens on port 1 of the local machine, so loading this picture fails and the
 * card has to cope without it.
 */
const GONE = 'http://localhost:1/gone.png';

/**
 * Spreads the overrides last, so they win over both the sample and the defaults here. The teams
 * are cleared because the sample's own would otherwise carry over into unrelated questions. For
 * example, market('1', { yes: 0 }) keeps "Will it rain?" with the labels Yes and No, and changes
 * only the percentage.
 */
const market = (id: string, fields: Partial<DisplayMarket> = {}): DisplayMarket => ({
  ...HOME_FEATURED_MARKET,
  id,
  teamA: undefined,
  teamB: undefined,
  title: 'Will it rain?',
  yesOutcomeLabel: 'Yes',
  noOutcomeLabel: 'No',
  ...fields,
});
/**
 * The const assertion keeps the status as the literal 'suspended'. Widened to string, it would no
 * longer fit the market's status type when spread into the overrides.
 */
const suspended = { status: 'suspended', statusLabel: 'common.suspended' } as const;
const [bannerEvent] = HOME_EVENT_CAROUSEL_ITEMS;

/** The cards in every state that is hard to come by. */
export default function LooksPage() {
  const { t } = useTranslation();
  // Starts as true so that the selected look of the third gauge card shows without a press.
  const [selected, setSelected] = useState(true);
  // Holds the last press only: "featured", "details", "all", a market's id, "event 2" or whatever
  // value the trade callback passes. Pressing the same thing twice leaves the text as it was.
  const [pressed, setPressed] = useState('');
  // An empty sample list leaves no banner event to copy. The check stands below the hooks because
  // they must run in the same order on every render.
  if (!bannerEvent) return null;
  // Three copies of one event, told apart by number and title, so that the carousel has slides to
  // move between and the number reported on opening is distinct.
  const events = [1, 2, 3].map((no) => ({
    ...bannerEvent,
    eventNo: `${no}`,
    title: `${bannerEvent.title} ${no}`,
  }));
  // Zero volume and an overlong title meet in one event card, which is built from an open market
  // and a suspended one.
  const event = { eventNo: 'e', title: LONG, status: 'live', tradeVolume: 0, hotTagSlugs: ['hot'] };
  return (
    <ScrollView>
      <Box padding="pageGutter" gap="space3" backgroundColor="surfacePage">
        <Text testID="pressed">{pressed}</Text>
        <ExploreLiveGaugeCard
          market={market('1', { yes: 0, yesPrice: 0, noPrice: 10, volume: '—', trades: 0 })}
        />
        <ExploreLiveGaugeCard
          market={market('2', {
            title: LONG,
            ...suspended,
            tagSlugs: ['trending'],
            imageUrl: GONE,
            yes: 45,
            trades: 1,
          })}
        />
        <ExploreLiveGaugeCard
          market={market('3', { title: '', yes: 100, yesPrice: 10, noPrice: 0, kind: 'crypto' })}
          selected={selected}
          onToggleSelect={() => setSelected(!selected)}
          showCategory
        >
          <Text variant="caption">What its owner puts below</Text>
        </ExploreLiveGaugeCard>
        <ExploreLiveGaugeCard
          market={market('4', {
            title: 'Will Royal Challengers Bengaluru beat Chennai Super Kings?',
            yesOutcomeLabel: 'Royal Challengers Bengaluru',
            noOutcomeLabel: 'Kharagpur',
            yes: 5,
            yesPrice: 0.45,
            noPrice: 9.55,
          })}
        />
        <ExploreEventCard
          card={buildEventCardFromMarkets(
            event,
            [
              market('5', { title: LONG, yesPrice: 0.45 }),
              market('6', { ...suspended, yesOutcomeLabel: 'Chennai' }),
            ],
            t,
            GONE,
          )}
        />
        <ExploreSummaryCardSkeleton />
        <ExploreSummaryCard
          invested="₹12,34,56,789.00"
          currentValue="₹12,34,56,789.00"
          pnl="+₹0.00"
          pnlGain
        />
        <HomeFeaturedMarketCard
          market={HOME_FEATURED_MARKET}
          eventSubtitle={HOME_FEATURED_EVENT_SUBTITLE}
          onPress={() => setPressed('featured')}
          onDetails={() => setPressed('details')}
          onTrade={setPressed}
        />
        <HomeFeaturedMarketCard market={market('7', { title: LONG, ...suspended, imageUrl: GONE })} />
        <HomeTopMarketsSection
          items={HOME_TOP_MARKETS}
          onPressMarket={({ id }) => setPressed(id)}
          onSeeAll={() => setPressed('all')}
        />
      </Box>
      <EventCarousel events={events} onOpenEvent={(no) => setPressed(`event ${no}`)} />
      <Box padding="pageGutter" gap="space3">
        <View style={{ height: 190 }}>
          <EventBannerCard event={{ ...bannerEvent, bannerUrl: '/pictures/banner/cricket-IND-AUS.svg' }} />
        </View>
        <View style={{ height: 190 }}>
          <EventBannerCard event={{ ...bannerEvent, title: LONG, status: 'upcoming', bannerUrl: GONE }} />
        </View>
        <Box flexDirection="row" gap="space2">
          <MotivationBadge label="live" />
          <MotivationBadge label="New today" />
          <CategoryPill label="Cricket" />
          <OutcomeStatusPill kind="open" label="Open" />
        </Box>
      </Box>
    </ScrollView>
  );
}
