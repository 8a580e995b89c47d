/*
 * Shows the lower part of a market's page on its own, with live data where there is some and
 * fetched data until then. The page picks a market and waits for its detail; Contexts then gathers
 * the subscription, the fetched answers and the user's orders into the five contexts that the
 * sections read. The address can bend what is shown, with longer labels or a cut book, without
 * touching what the servers hold. Scrolling is shared through one value in the shell.
 */
import { useLocalSearchParams } from 'expo-router';
import { type ReactNode, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions } from 'react-native';
import Animated, {
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { useMarketDetail } from '@/api/marketDetailData';
import { marketsApi, useListActiveMarketsQuery } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useMarketSnapshot } from '@/core/store/live';
import { useTradeRequest } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { MarketDetailSectionsBlock } from '@/features/market-detail/book/MarketDetailSectionsBlock';
import { MarketTradeCTAs } from '@/features/market-detail/footer/MarketTradeCTAs';
import {
  ActionsContext,
  BookContext,
  DataContext,
  type MarketDetailActions,
  type MarketDetailShell,
  ShellContext,
  TradesContext,
  useMarketDetailShell,
} from '@/features/market-detail/marketDetailContexts';
import { displayTradeFromApi, marketLiveToDetailPatch, marketLiveToTrades } from '@/market/liveAdapters';
import { snapshotLiveFields } from '@/market/liveMerge';
import { mapMarketDetailPayload } from '@/market/mappers';
import {
  isMarketClosed,
  isMarketSettled,
  isMarketSuspended,
  isMarketTradingInactive,
  isMarketVoided,
} from '@/market/marketStatus';
import { formatInrAmountOrDash } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { summarizeMarketPositions } from '@/market/positionSummary';
import { emptyRetailBook } from '@/market/retailBook';
import type { DisplayMarket, RetailBook } from '@/market/types';
import { useTradeSheet } from '@/navigation/openTrade';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

/**
 * Book, tabs and foot of a market's page with what the servers say: `/?market=10512`. More in the address:
 * `labels=long`, `book=one` or `book=empty` or `book=side`, `depth=late`.
 */
export default function BookPage() {
  const { market: wanted } = useLocalSearchParams<{ market?: string }>();
  const { data } = useListActiveMarketsQuery({ limit: 100, offset: 0 });
  // Without a number in the address the first active market is taken. An empty list leaves none,
  // and the page stays blank.
  const marketNo = wanted ?? data?.data[0]?.marketNo;
  const { data: detail } = useMarketDetail(marketNo);
  if (!marketNo || !detail) return null;
  return (
    <Contexts marketNo={marketNo} market={mapMarketDetailPayload(detail)}>
      <Page />
    </Contexts>
  );
}

function Page() {
  // Held to the height of the window, so that the list scrolls inside it and the page does not
  // grow with its content.
  const { height } = useWindowDimensions();
  return (
    <Box backgroundColor="surfacePage" style={{ height }}>
      <Scroll />
      <MarketTradeCTAs />
    </Box>
  );
}

const LONG = {
  yes: 'Mumbai Indians win by more than twenty runs',
  no: 'Chennai Super Kings win, or it rains',
};

/**
 * Changes a copy, as the book may belong to the store. Wherever levels are cut the display is
 * cleared too, or it could carry the uncut book past the cut. An unknown word leaves the book as
 * it is.
 */
const cut = (book: RetailBook, how: string | undefined): RetailBook => {
  if (how === 'empty') return emptyRetailBook();
  if (how === 'side') return { ...book, noLevels: [], display: null };
  if (how !== 'one') return book;
  return {
    ...book,
    yesLevels: book.yesLevels.slice(0, 1),
    noLevels: book.noLevels.slice(0, 1),
    display: null,
  };
};

function Contexts({
  marketNo,
  market: fetched,
  children,
}: {
  marketNo: string;
  market: DisplayMarket;
  children: ReactNode;
}) {
  const { t } = useTranslation();
  const rs = useRs();
  const params = useLocalSearchParams<{ labels?: string; book?: string; depth?: string }>();
  const signedIn = useAuthFetchEnabled();
  const { openTrade } = useTradeSheet();
  const request = useTradeRequest();
  const { status: line } = useMarketLiveSubscription(marketNo);
  const snapshot = useMarketSnapshot(marketNo);
  // Serves only until a live book arrives, which then takes its place.
  const { data: answer } = usePublicRead(marketsApi.endpoints.getRetailOrderbook, marketNo);
  const { data: rest } = usePublicRead(marketsApi.endpoints.getMarketTrades, {
    marketNo,
    query: { limit: 10, offset: 0 },
  });
  const { ctx, loading } = usePlaceOrderContext(marketNo);

  const scrollY = useSharedValue(0);
  // These two never change. The shell wants shared values for its transition and collapse, so
  // constants are wrapped as such.
  const one = useSharedValue(1);
  const zero = useSharedValue(0);
  // A trade request for another market does not dim this page.
  const isOpen = request?.marketNo === marketNo;
  const pageDimStyle = useAnimatedStyle(() => ({ opacity: withTiming(isOpen ? 0.92 : 1) }), [isOpen]);
  const { data: detail } = useMarketDetail(marketNo);
  // Taken out one by one so that the memo below depends on plain values. A snapshot that brings
  // only a new book then does not map the market again.
  const { lastYes = null, lastNo = null, status = null } = snapshotLiveFields(snapshot) ?? {};
  const market = useMemo(() => {
    // The live prices and status are laid over the fetched detail before it is mapped. Without a
    // detail or a patch, the market that the page handed in is used.
    const patched = detail && marketLiveToDetailPatch({ snapshot: { lastYes, lastNo, status } }, detail);
    const own = patched ? mapMarketDetailPayload(patched) : fetched;
    return params.labels === 'long' ? { ...own, yesOutcomeLabel: LONG.yes, noOutcomeLabel: LONG.no } : own;
  }, [detail, lastYes, lastNo, status, fetched, params.labels]);

  const shell = useMemo(
    (): MarketDetailShell => ({
      useLiveData: true,
      showInitialLoading: false,
      showInitialError: false,
      errorMessage: null,
      isRefreshing: false,
      isTradeSheetOpen: isOpen,
      contentPaddingTop: 0,
      footerPadBottom: rs(14),
      scrollBottom: rs(218),
      chartReady: true,
      pageDimStyle,
      marketTransitionStyle: {},
      marketTransitionProgress: one,
      scrollRef: { current: null },
      scrollY,
      heroCollapseHeight: zero,
      reduceMotion: zero,
      // Empty because Scroll has its own handler, which writes the position into scrollY.
      onScroll: () => {},
    }),
    [isOpen, pageDimStyle, one, zero, scrollY, rs],
  );
  const isTradingInactive = isMarketTradingInactive(market);
  // The live book comes first, then the fetched one, then an empty one, so the sections always
  // have a book to draw.
  const book = snapshot?.retail
    ? { ...snapshot.retail, display: snapshot.retailDisplay }
    : (answer?.data ?? emptyRetailBook());
  // Fields that this stage has no source for get fixed values, such as no lots and no bookmark. A
  // market counts as live only while it can be traded and the line is open.
  const data = useMemo(() => {
    const positions = ctx?.positions ?? NONE;
    const summary = summarizeMarketPositions(positions, null, market);
    return {
      market,
      marketOptions: NONE,
      eventNo: null,
      positions,
      positionSummary: summary,
      positionQty: summary.qty,
      hasPosition: summary.qty > 0,
      investedLabel: formatInrAmountOrDash(summary.invested),
      currentValueLabel: formatInrAmountOrDash(summary.currentValue),
      yesLabel: outcomeLabelOrGeneric(market.yesOutcomeLabel, t('common.yes')),
      noLabel: outcomeLabelOrGeneric(market.noOutcomeLabel, t('common.no')),
      orders: ctx?.openOrders ?? NONE,
      outcomes: ctx?.data?.outcomes ?? detail?.outcomes ?? null,
      lots: null,
      ordersLoading: loading,
      showOrders: signedIn,
      depthLoaded: params.depth !== 'late',
      isLive: !isTradingInactive && line === 'open',
      opensAt: null,
      isSettled: isMarketSettled(market),
      isClosed: isMarketClosed(market),
      isSuspended: isMarketSuspended(market),
      isVoided: isMarketVoided(market),
      isTradingInactive,
      isBookmarked: false,
    };
  }, [market, ctx, detail, loading, line, signedIn, isTradingInactive, params.depth, t]);
  // Trading gets the whole book: the cut from the address applies only to what is drawn.
  const trade = useStableCallback<Parameters<MarketDetailActions['openTrade']>, void>(
    (side, price, qty, intent) => openTrade(market, side, book, price, qty, intent),
  );
  // Only trading does something here. Going back, refreshing or picking another market has no
  // meaning on this stage.
  const actions = useMemo(
    (): MarketDetailActions => ({
      timeframe: '1D',
      setTimeframe: () => {},
      selectMarket: () => {},
      refetch: () => {},
      onBack: () => {},
      openTrade: trade,
    }),
    [trade],
  );
  const liveTrades = snapshot?.trades;
  // The live total wins, then the fetched one. Zero stands until either has come.
  const total = snapshot?.tradeTotal ?? rest?.total ?? 0;
  // Once there is a snapshot its trades replace the fetched ones altogether; the two lists are not
  // merged.
  const trades = useMemo(
    () => ({
      trades: snapshot ? marketLiveToTrades(snapshot) : (rest?.data ?? []).map(displayTradeFromApi),
      tradeTotal: total,
    }),
    // oxlint-disable-next-line react/exhaustive-deps -- the snapshot is new for every book
    [liveTrades, rest, total],
  );
  return (
    <ShellContext value={shell}>
      <ActionsContext value={actions}>
        <DataContext value={data}>
          <BookContext value={{ retailBook: cut(book, params.book) }}>
            <TradesContext value={trades}>{children}</TradesContext>
          </BookContext>
        </DataContext>
      </ActionsContext>
    </ShellContext>
  );
}

/**
 * One shared empty list, so that a missing value does not look like a new one to a memo at each
 * render. Being declared below its users does no harm, as they read it only when they render.
 */
const NONE: never[] = [];

/**
 * Stands in for the page's own scroll view, with a plain box where the chart would be and 800
 * units of room below, so that even a short book can be scrolled.
 */
function Scroll() {
  const rs = useRs();
  const { scrollY } = useMarketDetailShell();
  // Writes the position into the shared value directly, so scrolling does not render the page
  // again.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  return (
    <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16} style={{ flex: 1 }}>
      <Box height={rs(120)} justifyContent="center" alignItems="center">
        <Text variant="caption">Chance and chart</Text>
      </Box>
      <MarketDetailSectionsBlock />
      <Box height={rs(800)} />
    </Animated.ScrollView>
  );
}
