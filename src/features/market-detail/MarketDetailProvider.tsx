/*
 * Gathers a market's data, the user's holding, the page's motion and its actions, and publishes
 * them through six nested contexts. The selected market drives everything: choosing a sibling
 * swaps it in place, and the data hooks then work for the new one. Splitting the result lets a new
 * trade redraw the tape without touching the chart. That depends on `Publish`, which compares
 * records field by field, so fields must keep their identity while their content is the same.
 * While another screen covers the page, live fetching is off and the records stay frozen unless
 * the user signs in or out.
 */
import { router } from 'expo-router';
import { type Context, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { shallowEqual } from 'react-redux';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getErrorMessage } from '@/core/errors';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { useTradeRequest } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { formatEventWhen } from '@/market/mappers';
import {
  isMarketClosed,
  isMarketSettled,
  isMarketSuspended,
  isMarketTradingInactive,
  isMarketVoided,
  whyNoTrade,
} from '@/market/marketStatus';
import { getMockRetailBookResolved } from '@/market/mockMarkets';
import { emptyRetailBook } from '@/market/retailBook';
import { sideLabels } from '@/market/sides';
import type { ChartTimeframe, DisplayMarket } from '@/market/types';
import { refuseTrade, useTradeSheet } from '@/navigation/useTradeSheet';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useSafeBack } from '@/navigation/useSafeBack';
import { useRs } from '@/theme/theme';

import { MARKET_DETAIL_HEADER_BODY_HEIGHT_BASE } from './hero/MarketDetailHeader';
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

/**
 * Kept outside the component so it is the same object on every render. A fresh empty book each
 * time would count as a change and redraw the book section.
 */
const NO_BOOK = emptyRetailBook();
const NO_TRADES: MarketDetailTrades = { trades: [], tradeTotal: 0 };
/**
 * Drawn for markets without live data. The points are fixed, so there is no time range and nothing
 * pending.
 */
const SAMPLE_CHART: MarketDetailChart = {
  chartPoints: [42, 44, 46, 48, 47, 50, 53, 51, 54, 57, 55, 56, 58, 57, 55],
  chartStartMs: null,
  chartEndMs: null,
  chartDataPending: false,
};
/**
 * Realized amounts are sums of fractions, so a remainder such as 0.00005 counts as zero, while a
 * profit or loss of 0.01 counts as real.
 */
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
  const isFocused = useOptionalIsFocused();
  const signedIn = useAuthFetchEnabled();
  // `initialMarket` is read on the first render only. A later change of the prop doesn't switch
  // the page; `selectMarket` does.
  const [selected, setSelected] = useState(initialMarket);
  const [timeframe, setTimeframe] = useState<ChartTimeframe>('1D');

  // Both hooks below get this flag, so a covered page stops asking for the market and for the
  // holding alike.
  const enabled = useLiveData && isFocused;
  const data = useMarketDetailData(selected.id, selected, { enabled, timeframe });
  const { detail, displayMarket: market, retailBook } = data;
  // `tradingStatus` and `refetchHolding` are taken out because the rest is spread into the
  // published data record. They serve the actions here.
  const { tradingStatus, refetchHolding, ...holding } = useMarketHolding(market, detail?.outcomes, enabled);

  const state = stateOf(data);
  const { isSettled, isTradingInactive } = state;
  // The absolute value lets a realized loss count as well as a profit.
  const hasRealized = Math.abs(holding.positionSummary.realizedPnL) > NOTHING_REALIZED;
  // Feeds the space kept free at the bottom of the page: an unsettled market with a holding or a
  // realized result needs more.
  const hasTotals = !isSettled && (holding.hasPosition || hasRealized);
  const { shell, startAtTop } = useShell(data, useLiveData, hasTotals);

  const tradeSheet = useTradeSheet();
  // These callbacks keep their identity from render to render yet see the latest values, so the
  // actions record changes when `timeframe` does and not with each new price.
  const actions: MarketDetailActions = {
    timeframe,
    setTimeframe,
    selectMarket: useStableCallback((next) => {
      // Without this, a tap on the open tab would throw the page back to its top and run the entry
      // motion for nothing.
      if (next.id === selected.id) return;
      startAtTop();
      setSelected(next);
      router.setParams({ chosen: next.id }); // for the way back from its orders, and for a reload
    }),
    refetch: useStableCallback(() => {
      data.refetch();
      refetchHolding();
    }),
    onBack: useSafeBack(),
    openTrade: useStableCallback((side, limitPrice, qty, intent) => {
      // Two sources can forbid a trade: the market's own status and what the order desk last said.
      // `refuseTrade` tells the user and returns whether it refused; the sheet opens only if it
      // didn't.
      if (!refuseTrade(whyNoTrade(market, tradingStatus))) {
        tradeSheet.openTrade(market, side, retailBook, limitPrice, qty, intent);
      } else if (!isTradingInactive) {
        refetchHolding(); // only the order desk knew of a reason, and nobody else tells when that is over
      }
    }),
  };

  const { chartPoints, chartStartMs, chartEndMs, chartDataPending } = useLiveData ? data : SAMPLE_CHART;
  // The four chart fields are picked one by one. Publishing `data` whole would make the chart
  // redraw on each new trade or book.
  const chart: MarketDetailChart = { chartPoints, chartStartMs, chartEndMs, chartDataPending };
  const labels = sideLabels(market, t);
  const page: MarketDetailData = {
    market,
    marketOptions: useMarketDetailOutcomeOptions(market),
    eventNo: useLiveData ? market.eventNo || null : null,
    yesLabel: labels.yes.label,
    noLabel: labels.no.label,
    ...state,
    ...holding,
    showOrders: useLiveData && signedIn,
  };
  // `retailBook` above goes to the trade sheet, while the page draws `shownBook`. Sample markets
  // use the mock book, or the empty one if there is none.
  const openBook = useLiveData ? data.shownBook : (getMockRetailBookResolved() ?? NO_BOOK);
  const book = { retailBook: isTradingInactive ? NO_BOOK : openBook };
  const trades = isTradingInactive ? NO_TRADES : { trades: data.trades, tradeTotal: data.tradeTotal };

  // Whoever signs in or out on the screen above finds nothing of the user before.
  const [shownTo, setShownTo] = useState(signedIn);
  // Setting state during render makes React render again at once, and the values are then equal.
  // While covered this is skipped: if the user signs out beneath another screen, `shownTo` stays
  // true and `signedIn` is false, so `isCovered` is false and the cleared records go through.
  if (isFocused && shownTo !== signedIn) setShownTo(signedIn);
  const isCovered = !isFocused && shownTo === signedIn;
  return (
    <Publish in={ShellContext} record={shell} isCovered={isCovered}>
      <Publish in={ActionsContext} record={actions} isCovered={isCovered}>
        <Publish in={ChartContext} record={chart} isCovered={isCovered}>
          <Publish in={DataContext} record={page} isCovered={isCovered}>
            <Publish in={BookContext} record={book} isCovered={isCovered}>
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

type LiveData = ReturnType<typeof useMarketDetailData>;

/** How the market stands. One that isn't traded has no book to wait for, and no live prices. */
function stateOf({ displayMarket: market, detail, depthLoaded, isLive }: LiveData) {
  // An inactive market counts as loaded and not live, so no section waits for depth that won't be
  // shown.
  const isTradingInactive = isMarketTradingInactive(market);
  return {
    isSettled: isMarketSettled(market),
    isClosed: isMarketClosed(market),
    isSuspended: isMarketSuspended(market),
    isVoided: isMarketVoided(market),
    isTradingInactive,
    depthLoaded: isTradingInactive || depthLoaded,
    isLive: !isTradingInactive && isLive,
    opensAt: detail?.opensAt ? formatEventWhen(detail.opensAt) : null,
    isBookmarked: detail?.isBookmarked ?? false,
  };
}

/** Where the page stands on the screen and how it moves, and what it shows before there is a market. */
function useShell(data: LiveData, useLiveData: boolean, hasTotals: boolean) {
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  const { scrollRef, ...scroll } = useMarketDetailScroll();
  const { chartReady } = useDeferredChartMount();
  // Compared with this page's own market, so a sheet opened for another one doesn't make this page
  // recede. With no request the left side is undefined and the result is false.
  const isTradeSheetOpen = useTradeRequest()?.marketNo === data.displayMarket.id;
  const { liftIn, ...pageMotion } = useMarketPageMotion(isTradeSheetOpen);

  // Used when a sibling is chosen. The jump isn't animated, since the content under it is swapped
  // at the same moment.
  const startAtTop = () => {
    liftIn();
    scrollRef.current?.scrollTo({ y: 0, animated: false });
  };
  // With a bottom inset of 16 and a scale of 1 this is 16 + 14 = 30. `scrollBottom` is then 204 +
  // 30 = 234 with totals and 168 + 30 = 198 without.
  const footerPadBottom = bottom + rs(14);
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
  return { shell, startAtTop };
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
  // The first record is shown even if the page starts out covered, so readers don't find null.
  const [shown, setShown] = useState(record);
  // Runs during render, so readers don't see the old record first. It ends after one more pass
  // because the record then equals what is shown. `children` is the same element in that pass, so
  // only readers of this context draw again.
  if (!isCovered && !shallowEqual(shown, record)) setShown(record);
  return <RecordContext value={shown}>{children}</RecordContext>;
}
