/**
 * What the sections of a market's page read. Six records, so that each section is drawn again only for what it shows: a
 * new book redraws the book, not the header. `MarketDetailProvider` fills them.
 */
import { type Context, createContext, type RefObject, use } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView, ViewStyle } from 'react-native';
import type { AnimatedStyle, SharedValue } from 'react-native-reanimated';

import type { TradeIntent } from '@/core/store/ui';
import type {
  AcquisitionLot,
  ChartTimeframe,
  DisplayMarket,
  DisplayTrade,
  OrderRow,
  OutcomeRow,
  PortfolioPosition,
  PositionSummary,
  RetailBook,
  TradeSide,
} from '@/market/types';

export interface MarketDetailShell {
  useLiveData: boolean;
  showInitialLoading: boolean;
  showInitialError: boolean;
  errorMessage: string | null;
  isRefreshing: boolean;
  /** For this market, to buy or to sell. */
  isTradeSheetOpen: boolean;
  contentPaddingTop: number;
  footerPadBottom: number;
  scrollBottom: number;
  chartReady: boolean;
  /** Lets the page recede while the trade sheet is open. */
  pageDimStyle: AnimatedStyle<ViewStyle>;
  /** Lifts the page in after a switch to a sibling market. */
  marketTransitionStyle: AnimatedStyle<ViewStyle>;
  marketTransitionProgress: SharedValue<number>;
  scrollRef: RefObject<ScrollView | null>;
  scrollY: SharedValue<number>;
  heroCollapseHeight: SharedValue<number>;
  /** 1 or 0. */
  reduceMotion: SharedValue<number>;
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

export interface MarketDetailActions {
  timeframe: ChartTimeframe;
  setTimeframe: (timeframe: ChartTimeframe) => void;
  selectMarket: (market: DisplayMarket) => void;
  refetch: () => void;
  onBack: () => void;
  openTrade: (side: TradeSide, limitPrice?: number | null, qty?: number | null, intent?: TradeIntent) => void;
}

export interface MarketDetailChart {
  /** YES chances from 0 to 100. */
  chartPoints: readonly number[];
  chartStartMs: number | null;
  chartEndMs: number | null;
  chartDataPending: boolean;
}

export interface MarketDetailData {
  market: DisplayMarket;
  /** The markets of its group, for the tabs; none when it stands alone. */
  marketOptions: readonly DisplayMarket[];
  eventNo: string | null;
  positions: readonly PortfolioPosition[];
  positionSummary: PositionSummary;
  positionQty: number;
  hasPosition: boolean;
  investedLabel: string;
  currentValueLabel: string;
  yesLabel: string;
  noLabel: string;
  orders: readonly OrderRow[];
  outcomes: readonly OutcomeRow[] | null;
  lots: readonly AcquisitionLot[] | null;
  /** The servers have not told yet what the user has here: neither "no orders" nor "held nothing" is known. */
  ordersLoading: boolean;
  /** Why not. */
  ordersError: Error | null;
  showOrders: boolean;
  depthLoaded: boolean;
  isLive: boolean;
  opensAt: string | null;
  isSettled: boolean;
  isClosed: boolean;
  isSuspended: boolean;
  isVoided: boolean;
  /** Any of the four. */
  isTradingInactive: boolean;
  isBookmarked: boolean;
}

export interface MarketDetailBook {
  retailBook: RetailBook;
}

export interface MarketDetailTrades {
  trades: readonly DisplayTrade[];
  tradeTotal: number;
}

export const ShellContext = createContext<MarketDetailShell | null>(null);
export const ActionsContext = createContext<MarketDetailActions | null>(null);
export const ChartContext = createContext<MarketDetailChart | null>(null);
export const DataContext = createContext<MarketDetailData | null>(null);
export const BookContext = createContext<MarketDetailBook | null>(null);
export const TradesContext = createContext<MarketDetailTrades | null>(null);

function useWithin<Value>(context: Context<Value | null>, reader: string): Value {
  const value = use(context);
  if (!value) throw new Error(`${reader} must be used within MarketDetailProvider`);
  return value;
}

export const useMarketDetailShell = () => useWithin(ShellContext, 'useMarketDetailShell');
export const useMarketDetailActions = () => useWithin(ActionsContext, 'useMarketDetailActions');
export const useMarketDetailChartContext = () => useWithin(ChartContext, 'useMarketDetailChartContext');
export const useMarketDetailDataContext = () => useWithin(DataContext, 'useMarketDetailDataContext');
export const useMarketDetailBookContext = () => useWithin(BookContext, 'useMarketDetailBookContext');
export const useMarketDetailTradesContext = () => useWithin(TradesContext, 'useMarketDetailTradesContext');
