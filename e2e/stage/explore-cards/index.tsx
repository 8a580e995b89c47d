/*
 * Loads events and the portfolio, turns them into the home feed and draws its movers, summary,
 * event and gauge cards. Event cards get their markets through a map by id, shared by them all.
 * Presses open nothing: each handler writes what was pressed into the text at the top, replacing
 * the last.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { useListEventsInfiniteQuery } from '@/api/events';
import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { ExploreEventCard } from '@/features/explore/ExploreEventCard';
import { ExploreMoversCard } from '@/features/explore/ExploreMoversCard';
import { ExploreSummaryCard, ExploreSummaryCardSkeleton } from '@/features/explore/ExploreSummaryCard';
import { buildHomeFeedFromEventRows } from '@/features/explore/homeFeed';
import { portfolioSummaryTexts } from '@/features/explore/portfolioSummary';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';
import { Box, Text } from '@/ui/primitives';

/**
 * Kept outside the component, so every render passes the same object.
 */
const QUERY = { surface: 'home', fields: 'compact', limit: 30, offset: 0 };

/** The home feed's cards with the markets of the stand-in servers. */
export default function FeedPage() {
  const { t } = useTranslation();
  const { data } = useListEventsInfiniteQuery(QUERY);
  const [pressed, setPressed] = useState('');
  // While this is empty the skeleton stands in for the summary card.
  const summary = portfolioSummaryTexts(usePortfolioDashboard());
  // Until the events arrive the feed is built from an empty list. Without the memo each press
  // would build it again, as `pressed` renders the whole page.
  const home = useMemo(() => buildHomeFeedFromEventRows(data?.data ?? [], { t }), [data, t]);
  // Flattens the markets of all event entries into one lookup by id. If two entries hold the same
  // id, the later one wins. It depends on `home` alone, so the cards get the same map until the
  // feed changes.
  const markets = useMemo(
    () => new Map(home.eventEntries.flatMap((entry) => entry.markets).map((market) => [market.id, market])),
    [home],
  );
  return (
    <ScrollView>
      <Box padding="pageGutter" gap="space2" backgroundColor="surfacePage">
        <Text testID="pressed">{pressed}</Text>
        <ExploreMoversCard items={home.movers} onPressItem={(id) => setPressed(`mover ${id}`)} />
        {summary ? (
          <ExploreSummaryCard {...summary} onOpenPortfolio={() => setPressed('portfolio')} />
        ) : (
          <ExploreSummaryCardSkeleton />
        )}
        {home.feed.map((item) =>
          item.type === 'event' ? (
            <ExploreEventCard
              key={item.key}
              card={item.entry.card}
              liveMarketById={markets}
              investedEventNo={item.entry.eventNo}
              onOpen={() => setPressed(item.key)}
              onOpenMarket={(id) => setPressed(`open ${id}`)}
              onTrade={(id, side) => setPressed(`${side} ${id}`)}
            />
          ) : (
            <ExploreLiveGaugeCard
              key={item.key}
              market={item.entry.market}
              onOpen={() => setPressed(item.key)}
              onTrade={(side) => setPressed(`${side} ${item.entry.market.id}`)}
            />
          ),
        )}
      </Box>
    </ScrollView>
  );
}
