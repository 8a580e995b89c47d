/*
 * Lays out one market's page from the records that the provider publishes. The screen sets up the
 * provider, and the content beneath picks between a skeleton, an error with a retry and the full
 * page with its trade buttons. A market that belongs to a game is sent on to that game's screen as
 * long as it can be traded. Header and footer lie over the scrolling content, so the paddings from
 * the shell record have to be applied wherever something scrolls.
 */
import { Redirect } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Platform, ScrollView, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTradeRequest } from '@/core/store/ui';
import { MarketPeeks } from '@/features/trade/MarketPeeks';
import { isMarketClosed, isMarketTerminal } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';
import { marketDetailHref, marketOrGameHref } from '@/navigation/links';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { useStatusLabel } from '@/ui/cards/useStatusLabel';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, StatusBarChrome, Text } from '@/ui/primitives';

import { MarketDetailSectionsBlock } from './book/MarketDetailSectionsBlock';
import { MarketTradeCTAs } from './footer/MarketTradeCTAs';
import { MarketDetailHeader, MarketDetailHeaderSkeleton } from './hero/MarketDetailHeader';
import { MarketDetailHeroSection } from './hero/MarketDetailHeroSection';
import { MarketDetailLoadingSkeleton } from './hero/MarketDetailLoadingSkeleton';
import { MarketDetailOutcomeTabs } from './hero/MarketDetailOutcomeTabs';
import { MarketDetailPositionSection } from './hero/MarketDetailPositionSection';
import {
  useMarketDetailActions,
  useMarketDetailDataContext,
  useMarketDetailShell,
} from './marketDetailContexts';
import { MarketDetailProvider } from './MarketDetailProvider';

interface Props {
  /** What is known of the market before its own answer. */
  market: DisplayMarket;
  /** Off for sample markets, which no server knows. */
  useLiveData?: boolean;
}

/** One market: price, chart, book, trades, rules, and what the user has in it. */
export const MarketDetailScreen = ({ market, useLiveData = false }: Props) => (
  <MarketDetailProvider initialMarket={market} useLiveData={useLiveData}>
    <CatalogRealtimeHost enabled={useLiveData} />
    <MarketDetailContent />
  </MarketDetailProvider>
);

/**
 * Reads the market from context and not from a prop, because the selected sibling may differ from
 * the market the screen was opened with. It therefore has to stand below the provider.
 */
export function MarketDetailContent() {
  useTellDrawn();
  const { showInitialLoading, showInitialError, errorMessage } = useMarketDetailShell();
  // The same `refetch` serves the retry button and the pull to refresh. It asks for the market and
  // for the user's holding.
  const { refetch } = useMarketDetailActions();
  const { market, isTradingInactive } = useMarketDetailDataContext();

  const game = market.casinoGame ? { game: market.casinoGame } : undefined;
  // For an ordinary market this equals its own page's link, and the page stays. A different link
  // means that the market is shown elsewhere, and the redirect below follows it unless trading is
  // inactive.
  const href = marketOrGameHref(market.id, game, market.title, market.category);
  // A game's table knows nothing of its past rounds.
  if (!isTradingInactive && href !== marketDetailHref(market.id)) return <Redirect href={href} />;

  // The page, the buttons and the peeks wait for both flags. After a failed first load the real
  // header still shows, so the user can go back.
  const isShown = !showInitialLoading && !showInitialError;
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <StatusBarChrome backgroundColor="surfacePage" />
      {showInitialLoading ? <MarketDetailHeaderSkeleton /> : <Header />}
      {showInitialLoading && <Loading />}
      {showInitialError && <MarketDetailErrorState message={errorMessage ?? ''} onRetry={refetch} />}
      {isShown && <Page marketNo={market.id} />}
      {isShown && <MarketTradeCTAs />}
      {isShown && <Peeks market={market} />}
    </Box>
  );
}

/** What floats over the page of a market that goes on. The trade sheet has its own. */
function Peeks({ market }: { market: DisplayMarket }) {
  // Looks for a request on any market, unlike the shell's `isTradeSheetOpen`, which asks about
  // this one.
  const isSheetOpen = useTradeRequest() !== null;
  // A closed market is asked about separately, since it may still await its result and so need not
  // be terminal.
  const isOver = isMarketTerminal(market) || isMarketClosed(market);
  return !isSheetOpen && !isOver && <MarketPeeks market={market} />;
}

/**
 * After a failed load it gets null for the market number, as there is no loaded market to
 * bookmark. Sample markets show no status label.
 */
function Header() {
  const { useLiveData, showInitialError } = useMarketDetailShell();
  const { onBack } = useMarketDetailActions();
  const { market, isBookmarked } = useMarketDetailDataContext();
  const statusLabel = useStatusLabel(market);
  return (
    <MarketDetailHeader
      statusLabel={useLiveData ? statusLabel : undefined}
      closesAtIso={market.closesAtIso}
      opensAtIso={market.opensAtIso}
      marketNo={showInitialError ? null : market.id}
      isBookmarked={isBookmarked}
      onBack={onBack}
    />
  );
}

/**
 * Uses the same top and bottom padding as the page, so the content doesn't jump when it takes the
 * skeleton's place.
 */
function Loading() {
  const { contentPaddingTop, scrollBottom } = useMarketDetailShell();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingTop: contentPaddingTop, paddingBottom: scrollBottom }}
    >
      <MarketDetailLoadingSkeleton />
    </ScrollView>
  );
}

/**
 * The provider's jump to the top works through the `scrollRef` attached here. Without it, a newly
 * chosen sibling would open at the old scroll position.
 */
function Page({ marketNo }: { marketNo: string }) {
  const { colors } = useTheme();
  const { refetch } = useMarketDetailActions();
  // `marketTransitionStyle` goes on the view below the tabs, so the tabs hold still while the
  // content of the chosen market moves in. The sections there are keyed by market number, and a
  // change from 101 to 102 mounts them anew.
  const {
    useLiveData,
    isRefreshing,
    contentPaddingTop,
    scrollBottom,
    scrollRef,
    onScroll,
    marketTransitionStyle,
  } = useMarketDetailShell();
  return (
    <ScrollView
      ref={scrollRef}
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      onScroll={onScroll}
      scrollEventThrottle={16}
      // What the keyboard reaches must not lie below the header or the footer.
      style={
        Platform.OS === 'web' &&
        ({ scrollPaddingTop: contentPaddingTop, scrollPaddingBottom: scrollBottom } as ViewStyle)
      }
      contentContainerStyle={{ paddingTop: contentPaddingTop, paddingBottom: scrollBottom }}
      refreshControl={
        useLiveData ? (
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={refetch}
            colors={[colors.brand500]}
            tintColor={colors.brand500}
            progressViewOffset={contentPaddingTop}
          />
        ) : undefined
      }
    >
      <MarketDetailOutcomeTabs />
      <Animated.View style={marketTransitionStyle}>
        <MarketDetailHeroSection />
        <MarketDetailPositionSection />
        {/* The page of trades that was open, and the tab, are those of one market. */}
        <MarketDetailSectionsBlock key={marketNo} />
      </Animated.View>
    </ScrollView>
  );
}

/**
 * Reads the shell record as well as its props, so it can't be used outside the provider.
 */
export function MarketDetailErrorState({ message, onRetry }: { message: string; onRetry: () => void }) {
  const { t } = useTranslation();
  // The screen's header is laid out apart from this box, so the text gets the inset plus a fixed
  // 80: with an inset of 24 it starts at 104.
  const { top } = useSafeAreaInsets();
  // Shows the retry as a spinner in the button while the request runs. The error text stays until
  // the provider reports something else.
  const { isRefreshing } = useMarketDetailShell();
  return (
    <Box flex={1} alignItems="center" paddingHorizontal="pageGutter" style={{ paddingTop: top + 80 }}>
      <Text variant="cardTitle" role="heading" textAlign="center">
        {t('market.couldNotLoad')}
      </Text>
      <View style={{ marginTop: 8, marginBottom: 16 }}>
        <Text variant="body" color="textSecondary" textAlign="center">
          {message}
        </Text>
      </View>
      <Button size="sm" title={t('common.tryAgain')} loading={isRefreshing} onPress={onRetry} />
    </Box>
  );
}
