/*
 * Chooses what to draw for a feed row by its kind. Event and market rows bring their data with
 * them, while promo, movers and summary rows get theirs from hooks or context. Cards that report a
 * press by market number have it looked up in a Map first, and a number that is not found does
 * nothing; the full market then goes to the page's shared actions.
 */
import { memo, use, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useLiveSelector } from '@/core/store';
import { useHeldMarks } from '@/core/store/live';
import { usePortfolioWarmEnabled } from '@/core/store/ui';
import { ExplorePathBanners } from '@/features/topics/ExplorePathBanners';
import { mergeLiveIntoFeaturedMarket, resolveLiveMark } from '@/market/liveMerge';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { ExploreLiveGaugeCard } from '@/ui/cards/ExploreGaugeCard';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { PromoBannerCarousel } from '@/ui/cards/PromoBannerCarousel';
import { usePromoBanners } from '@/ui/cards/usePromoBanners';
import { Box } from '@/ui/primitives';

import { BannerSkeleton } from './CmsExploreStates';
import { ExploreEventCard } from './ExploreEventCard';
import { ExploreMoversCard } from './ExploreMoversCard';
import { ExploreSummaryCard, ExploreSummaryCardSkeleton } from './ExploreSummaryCard';
import { HomeExploreHeroPromo } from './HomeExploreHeroPromo';
import type { EventFeedEntry } from './homeFeed';
import type { HomeFeedRow } from './homeFeedRows';
import { MoversContext } from './moversContext';
import { portfolioSummaryTexts } from './portfolioSummary';

/** What a press does; the page holds one of each for all its rows. */
export interface FeedActions {
  openEvent: (eventNo: string) => void;
  openMarket: (market: DisplayMarket) => void;
  openTrade: (market: DisplayMarket, side: TradeSide) => void;
  openPortfolio: () => void;
}

interface Props {
  row: HomeFeedRow;
  actions: FeedActions;
}

/** One row of the home page. It takes what changes by itself, so that a change draws this row and not the list. */
export const HomeFeedRowView = memo(function HomeFeedRowView({ row, actions }: Props) {
  // Promo rows stay outside the box with the page gutter, since the carousel is told to pad
  // itself.
  if (row.kind === 'promo') return <PromoRow />;
  return (
    <Box paddingHorizontal="pageGutter">
      {row.kind === 'event' && <FeedEventRow entry={row.entry} actions={actions} />}
      {row.kind === 'market' && <FeedMarketRow market={row.market} actions={actions} />}
      {row.kind === 'movers' && <MoversRow actions={actions} />}
      {row.kind === 'summary' && <SummaryRow actions={actions} />}
    </Box>
  );
});

/**
 * The hero has to come first: its negative margin and its padding place what follows under the
 * header.
 */
function PromoRow() {
  const { homeBanners, loading } = usePromoBanners();
  return (
    <>
      <HomeExploreHeroPromo />
      {loading ? <BannerSkeleton /> : <PromoBannerCarousel banners={homeBanners} padded flushTop />}
      <ExplorePathBanners belowOthers />
    </>
  );
}

interface WithActions {
  actions: FeedActions;
}

function FeedEventRow({ entry, actions }: { entry: EventFeedEntry } & WithActions) {
  // One Map serves both the card and the two handlers below, and is built again only for another
  // entry.
  const markets = useMemo(() => new Map(entry.markets.map((market) => [market.id, market])), [entry]);
  return (
    <ExploreEventCard
      card={entry.card}
      investedEventNo={entry.eventNo}
      liveMarketById={markets}
      onOpen={() => actions.openEvent(entry.eventNo)}
      onOpenMarket={(marketNo) => {
        const market = markets.get(marketNo);
        if (market) actions.openMarket(market);
      }}
      onTrade={(marketNo, side) => {
        const market = markets.get(marketNo);
        if (market) actions.openTrade(market, side);
      }}
    />
  );
}

/**
 * The list reuses row views for other items. The key makes the activity section start afresh with
 * another market, so no state of the former one remains.
 */
function FeedMarketRow({ market, actions }: { market: DisplayMarket } & WithActions) {
  return (
    <ExploreLiveGaugeCard
      market={market}
      onOpen={() => actions.openMarket(market)}
      onTrade={(side) => actions.openTrade(market, side)}
    >
      <MarketActivitySection key={market.id} market={market} />
    </ExploreLiveGaugeCard>
  );
}

function MoversRow({ actions }: WithActions) {
  const { movers, markets } = use(MoversContext);
  useHeldMarks(movers.map(({ id }) => id));
  // One mark for each mover, in the order of movers, so that the index pairs them below. The
  // selector makes a new array each time it runs; shallowEqual compares the entries, and without
  // it every store update would draw this row again.
  const chances = useLiveSelector(
    ({ realtime }) => movers.map(({ id }) => resolveLiveMark({ tick: realtime.catalogMarks[id] })),
    shallowEqual,
  );
  const items = movers.map((mover, at) => {
    const market = markets.get(mover.id);
    // A mover whose market is not in the feed keeps the pct it came with. For the others pct is
    // the yes value after the live mark has been merged in.
    return market ? { ...mover, pct: mergeLiveIntoFeaturedMarket(market, chances[at]).yes } : mover;
  });
  return (
    <ExploreMoversCard
      items={items}
      onPressItem={(marketNo) => {
        const market = markets.get(marketNo);
        if (market) actions.openMarket(market);
      }}
    />
  );
}

/** The portfolio is asked for once the user has seen this row; until then the placeholder stands still. */
function SummaryRow({ actions }: WithActions) {
  // Turned on by the page's onSeen. With refetchOnMount off, a row that is mounted again while
  // scrolling does not ask anew.
  const wanted = usePortfolioWarmEnabled();
  const texts = portfolioSummaryTexts(usePortfolioDashboard({ refetchOnMount: false, enabled: wanted }));
  // Without texts the placeholder stays, and it shows as loading only once the portfolio is
  // wanted.
  if (!texts) return <ExploreSummaryCardSkeleton loading={wanted} />;
  return <ExploreSummaryCard {...texts} onOpenPortfolio={actions.openPortfolio} />;
}
