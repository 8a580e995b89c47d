import { router } from 'expo-router';
import { type Context, type ReactNode, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { shallowEqual } from 'react-redux';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getErrorMessage } from '@/core/errors';
import { showAppAlert } from '@/core/show';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { type TradeIntent, useTradeRequest } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { formatEventWhen } from '@/market/mappers';
import {
  isMarketClosed,
  isMarketSettled,
  isMarketSuspended,
  isMarketTradingInactive,
  isMarketVoided,
  isSettledMarketStatus,
  isSuspendedMarketStatus,
} from '@/market/marketStatus';
import { getMockRetailBookResolved } from '@/market/mockMarkets';
import { formatInrAmountOrDash } from '@/market/money';
import { emptyRetailBook } from '@/market/retailBook';
import { sideLabels } from '@/market/sides';
import type { ChartTimeframe, DisplayMarket, TradeSide } from '@/market/types';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useSafeBack } from '@/navigation/useSafeBack';
import { useRs } from '@/theme/theme';

import { MARKET_DETAIL_HEADER_BODY_HEIGHT_BASE } from './hero/MarketDetailHeader';
import { resolveShownBook } from './liveFigures';
import {
  ActionsContext,
  BookContext,
  ChartContext,
  DataContext,
  type MarketDetailActions,
  type MarketDetailChart,
  type MarketDetailData,
  type MarketDetailShell,
  type MarketDetailTrades,
  ShellContext,
  TradesContext,
} from './marketDetailContexts';
import { useDeferredChartMount } from './useDeferredChartMount';
import { useMarketDetailData } from './useMarketDetailData';
import { useMarketDetailOutcomeOptions } from './useMarketDetailOutcomeOptions';
import { useMarketDetailScroll } from './useMarketDetailScroll';
import { useMarketHolding } from './useMarketHolding';
import { useMarketPageMotion } from './useMarketPageMotion';

const NO_BOOK = emptyRetailBook();
const NO_TRADES: MarketDetailTrades = { trades: [], tradeTotal: 0 };
const SAMPLE_CHART: MarketDetailChart = {
  chartPoints: [42, 44, 46, 48, 47, 50, 53, 51, 54, 57, 55, 56, 58, 57, 55],
  chartStartMs: null,
  chartEndMs: null,
  chartDataPending: false,
};
const NOTHING_REALIZED = 0.0001;

interface Props {
  /** What is known of the market before its own answer. */
  initialMarket: DisplayMarket;
  /** Off for sample markets, which no server knows. */
  useLiveData?: boolean;
  children: ReactNode;
}

/** Keeps everything that a market's page shows, and hands it out in records that change one by one. */
export function MarketDetailProvider({ initialMarket, useLiveData = false, children }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  const isFocused = useOptionalIsFocused();
  const signedIn = useAuthFetchEnabled();
  const [selected, setSelected] = useState(initialMarket);
  const [timeframe, setTimeframe] = useState<ChartTimeframe>('1D');

  const enabled = useLiveData && isFocused;
  const data = useMarketDetailData(selected.id, selected, { enabled, timeframe });
  const { detail, displayMarket: market, retailBook, bookDisplay, orderBook } = data;
  const holding = useMarketHolding(market, detail?.outcomes, enabled);
  const { summary, hasPosition, tradingStatus } = holding;
  const marketOptions = useMarketDetailOutcomeOptions(market);

  const isSettled = isMarketSettled(market);
  const isSuspended = isMarketSuspended(market);
  const isTradingInactive = isMarketTradingInactive(market);

  const { scrollRef, ...scroll } = useMarketDetailScroll();
  const { chartReady } = useDeferredChartMount();
  const isTradeSheetOpen = useTradeRequest()?.marketNo === market.id;
  const { liftIn, ...pageMotion } = useMarketPageMotion(isTradeSheetOpen);

  const selectMarket = useStableCallback((next: DisplayMarket) => {
    if (next.id === selected.id) return;
    liftIn();
    setSelected(next);
    router.setParams({ chosen: next.id }); // for the way back from its orders, and for a reload
    scrollRef.current?.scrollTo({ y: 0, animated: false });
  });
  const refetch = useStableCallback(() => {
    data.refetch();
    holding.refetch();
  });

  const tradeSheet = useTradeSheet();
  const openTrade = useStableCallback(
    (side: TradeSide, limitPrice?: number | null, qty?: number | null, intent?: TradeIntent) => {
      const refuse = (title: string, body: string) =>
        showAppAlert(title, body, [{ text: t('trading.close') }]);
      if (isSettled || isSettledMarketStatus(tradingStatus)) {
        refuse(t('market.settledTradeTitle'), t('market.settledTradeBody'));
      } else if (isSuspended || isSuspendedMarketStatus(tradingStatus)) {
        refuse(t('market.suspendedTradeTitle'), t('market.suspendedTradeBody'));
      } else {
        tradeSheet.openTrade(market, side, retailBook, limitPrice, qty, intent);
      }
    },
  );

  const footerPadBottom = bottom + rs(14);
  const hasTotals = !isSettled && (hasPosition || Math.abs(summary.realizedPnL) > NOTHING_REALIZED);
  const shell: MarketDetailShell = {
    useLiveData,
    showInitialLoading: data.loading,
    showInitialError: data.error !== null,
    errorMessage: data.error && getErrorMessage(data.error),
    isRefreshing: data.refreshing,
    isTradeSheetOpen,
    contentPaddingTop: top + rs(MARKET_DETAIL_HEADER_BODY_HEIGHT_BASE),
    footerPadBottom,
    scrollBottom: rs(hasTotals ? 204 : 168) + footerPadBottom,
    chartReady,
    ...pageMotion,
    scrollRef,
    ...scroll,
  };
  const actions: MarketDetailActions = {
    timeframe,
    setTimeframe,
    selectMarket,
    refetch,
    onBack: useSafeBack(),
    openTrade,
  };
  const { chartPoints, chartStartMs, chartEndMs, chartDataPending } = useLiveData ? data : SAMPLE_CHART;
  const labels = sideLabels(market, t);
  const page: MarketDetailData = {
    market,
    marketOptions,
    eventNo: useLiveData ? market.eventNo || null : null,
    positions: holding.positions,
    positionSummary: summary,
    positionQty: summary.qty,
    hasPosition,
    investedLabel: formatInrAmountOrDash(summary.invested),
    currentValueLabel: formatInrAmountOrDash(summary.currentValue),
    yesLabel: labels.yes.label,
    noLabel: labels.no.label,
    orders: holding.orders,
    outcomes: holding.outcomes,
    lots: holding.lots,
    ordersLoading: holding.isLoading,
    ordersError: holding.error,
    showOrders: useLiveData && signedIn,
    depthLoaded: isTradingInactive || data.depthLoaded,
    isLive: !isTradingInactive && data.isLive,
    opensAt: detail?.opensAt ? formatEventWhen(detail.opensAt) : null,
    isSettled,
    isClosed: isMarketClosed(market),
    isSuspended,
    isVoided: isMarketVoided(market),
    isTradingInactive,
    isBookmarked: detail?.isBookmarked ?? false,
  };

  const liveBook = useMemo(
    () => resolveShownBook(retailBook, bookDisplay, orderBook),
    [retailBook, bookDisplay, orderBook],
  );
  const openBook = useLiveData ? liveBook : (getMockRetailBookResolved() ?? NO_BOOK);
  const trades = isTradingInactive ? NO_TRADES : { trades: data.trades, tradeTotal: data.tradeTotal };

  // Whoever signs in or out on the screen above finds nothing of the user before.
  const [shownTo, setShownTo] = useState(signedIn);
  if (isFocused && shownTo !== signedIn) setShownTo(signedIn);
  const isCovered = !isFocused && shownTo === signedIn;
  return (
    <Publish in={ShellContext} record={shell} isCovered={isCovered}>
      <Publish in={ActionsContext} record={actions} isCovered={isCovered}>
        <Publish
          in={ChartContext}
          record={{ chartPoints, chartStartMs, chartEndMs, chartDataPending }}
          isCovered={isCovered}
        >
          <Publish in={DataContext} record={page} isCovered={isCovered}>
            <Publish
              in={BookContext}
              record={{ retailBook: isTradingInactive ? NO_BOOK : openBook }}
              isCovered={isCovered}
            >
              <Publish in={TradesContext} record={trades} isCovered={isCovered}>
                {children}
              </Publish>
            </Publish>
          </Publish>
        </Publish>
      </Publish>
    </Publish>
  );
}

interface PublishProps<Record> {
  in: Context<Record | null>;
  record: Record;
  /** By another screen. What is below shows while screens slide, so it stays as it was last seen. */
  isCovered: boolean;
  children: ReactNode;
}

/** A record counts as changed only when one of its fields does. */
function Publish<Record extends object>({
  in: RecordContext,
  record,
  isCovered,
  children,
}: PublishProps<Record>) {
  const [shown, setShown] = useState(record);
  if (!isCovered && !shallowEqual(shown, record)) setShown(record);
  return <RecordContext value={shown}>{children}</RecordContext>;
}
