/** The records that markets, books, orders and positions are made of. Fields a server may leave out are optional. */

/** Rupees as the servers send them: a number or a decimal text. */
export type ServerAmount = number | string;

export type TradeSide = 'yes' | 'no';

export type MarketKind = 'sports' | 'crypto' | 'event';

/** How a market or an event is marked; each is a variant of the status pill. */
export type MarketStatusKind =
  | 'live'
  | 'open'
  | 'hot'
  | 'closing'
  | 'suspended'
  | 'new'
  | 'settled'
  | 'voided'
  | 'closed';

export type HotTag = 'hot' | 'trending';

/** The badge of one side of a market. */
export interface MarketTeam {
  name: string;
  short: string;
  imageUrl?: string | null;
  color: string;
  score?: string;
}

export interface MarketAsset {
  ticker: string;
  color: string;
}

export interface MatchupCrest {
  url: string;
  /** Colour behind the picture. */
  accent: string;
}

/** Home side, or YES side, first. */
export type MatchupCrests = [MatchupCrest, MatchupCrest];

/** The one market record of all screens. */
export interface DisplayMarket {
  /** The market number. */
  id: string;
  eventNo?: string;
  imageUrl?: string | null;
  kind: MarketKind;
  category: string;
  tag: string;
  title: string;
  tagSlugs?: string[];
  casinoGame?: string;
  status: MarketStatusKind;
  /** A key that begins "common." and is translated when shown, or a text shown unchanged. */
  statusLabel: string;
  /** The server's own status text. */
  apiStatus?: string;
  voidReason?: string | null;
  /** `formatStartsAt` says it in the words of the phone. That is too slow to do for every market of a list. */
  closesAtIso?: string | null;
  opensAtIso?: string | null;
  updatedAtIso?: string | null;
  /** Time left at the moment of mapping; it doesn't count down. */
  closesIn?: string;
  /** YES chance in whole percent. */
  yes: number;
  /** Marks, 0 to 10 rupees; they add up to 10. */
  yesPrice: number;
  noPrice: number;
  /** What a share costs now, 0.01 to 9.99 rupees. */
  buyYesPrice?: number;
  buyNoPrice?: number;
  tradeAmount?: number;
  /** The traded amount as text. */
  volume: string;
  trades: number;
  teamA?: MarketTeam;
  teamB?: MarketTeam;
  asset?: MarketAsset;
  yesOutcomeLabel?: string;
  noOutcomeLabel?: string;
  description?: string;
  source?: string;
  categorySlug?: string | null;
  groupKey?: string | null;
  groupTitle?: string | null;
  formatString?: string;
  eventShortName?: string;
  /** Those of the match that it is about, home side first, if the event gives them short names. */
  eventTeams?: readonly [EventTeam, EventTeam];
  pinPriority?: number | null;
  /** Its name among the markets of its group. */
  chipLabel?: string;
}

/** A team of a match, as its event names it. */
export interface EventTeam {
  name: string;
  short: string;
}

/** Details of an event; every sport and topic adds fields of its own. */
export interface EventMetadata {
  [field: string]: unknown;
  competition?: string | null;
  formatString?: string | null;
  eventShortName?: string | null;
  homeTeamName?: string | null;
  homeTeamShortName?: string | null;
  homeTeamImageUrl?: string | null;
  awayTeamName?: string | null;
  awayTeamShortName?: string | null;
  awayTeamImageUrl?: string | null;
  tournamentImageUrl?: string | null;
}

/** A row of the active-markets list. */
export interface ActiveMarketRow {
  marketNo?: string;
  title?: string;
  status?: string;
  eventNo?: string;
  marketType?: string;
  eventType?: string;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
  yesImageUrl?: string | null;
  noImageUrl?: string | null;
  imageUrl?: string | null;
  eventBannerUrl?: string | null;
  eventMetadata?: EventMetadata | null;
  yesRealtimePrice?: ServerAmount | null;
  noRealtimePrice?: ServerAmount | null;
  buyYesPrice?: ServerAmount | null;
  buy_yes_price?: ServerAmount | null;
  buyNoPrice?: ServerAmount | null;
  buy_no_price?: ServerAmount | null;
  opensAt?: string | null;
  closesAt?: string | null;
  updatedAt?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeAmount?: ServerAmount | null;
  tradeCount?: number | null;
  voidReason?: string | null;
  tagSlugs?: string[];
  categorySlug?: string | null;
  groupKey?: string | null;
  groupTitle?: string | null;
  pinPriority?: number | null;
}

/** One outcome of a market, in a market's detail and in its place-order context. */
export interface OutcomeRow {
  id?: ServerAmount | null;
  outcomeKey?: string | null;
  outcome_key?: string | null;
  outcomeLabel?: string | null;
  realtimePrice?: ServerAmount | null;
  imageUrl?: string | null;
  isWinner?: boolean | null;
  settlementPayout?: ServerAmount | null;
}

export interface MarketDetailPayload {
  marketNo?: string;
  title?: string;
  status?: string;
  eventNo?: string;
  marketType?: string;
  eventType?: string;
  imageUrl?: string | null;
  eventMetadata?: EventMetadata | null;
  yesRealtimePrice?: ServerAmount | null;
  noRealtimePrice?: ServerAmount | null;
  buyYesPrice?: ServerAmount | null;
  buy_yes_price?: ServerAmount | null;
  buyNoPrice?: ServerAmount | null;
  buy_no_price?: ServerAmount | null;
  opensAt?: string | null;
  closesAt?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeAmount?: ServerAmount | null;
  tradeCount?: number | null;
  voidReason?: string | null;
  categorySlug?: string | null;
  groupKey?: string | null;
  groupTitle?: string | null;
  /** How the market is decided, in the server's words. */
  description?: string | null;
  source?: string | null;
  outcomes?: OutcomeRow[];
}

/** A market inside an event. An empty price text means that there is none. */
export interface EventMarketSummary {
  marketNo: string;
  title: string;
  status: string;
  marketType?: string;
  yesRealtimePrice?: ServerAmount | null;
  noRealtimePrice?: ServerAmount | null;
  buyYesPrice?: ServerAmount | null;
  buy_yes_price?: ServerAmount | null;
  buyNoPrice?: ServerAmount | null;
  buy_no_price?: ServerAmount | null;
  closesAt?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeCount?: number | null;
  imageUrl?: string | null;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
  yesImageUrl?: string | null;
  noImageUrl?: string | null;
  updatedAt?: string | null;
  tagSlugs?: string[];
  categorySlug?: string | null;
  groupKey?: string | null;
  groupTitle?: string | null;
  pinPriority?: number | null;
}

/**
 * An event of the events list. Its slots come in one of two forms: the markets themselves, or, as soon as
 * `referencedMarkets` is there, market numbers that point into that list.
 */
export interface EventRow {
  eventNo: string;
  title: string;
  status: string;
  eventType: string;
  topicId?: string;
  metadata?: EventMetadata | null;
  football?: Record<string, unknown> | null;
  bannerUrl?: string | null;
  homeCardStyle?: 'auto' | 'event' | 'gauge';
  marketCount?: number;
  tradeCount?: number;
  tradeVolume?: ServerAmount | null;
  tradeAmount?: ServerAmount | null;
  hotTagSlugs?: string[];
  primaryMarket?: EventMarketSummary | null;
  featuredMarket?: EventMarketSummary | null;
  gaugeMarket?: EventMarketSummary | null;
  previewMarkets?: EventMarketSummary[];
  referencedMarkets?: EventMarketSummary[];
  primaryMarketNo?: string | null;
  featuredMarketNo?: string | null;
  gaugeMarketNo?: string | null;
  previewMarketNos?: string[];
  featured?: boolean;
  externalFixtureId?: string | null;
  startsAt?: string | null;
  endsAt?: string | null;
  settledAt?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  pinPriority?: number | null;
}

/** Price texts of both sides, in rupees. */
export interface MarkPair {
  yes: string;
  no: string;
}

export interface PriceTick {
  min: number;
  max: number;
  step: number;
}

export interface BookLevel {
  price: string;
  totalQuantity: number;
  totalAmount?: string;
}

export interface BookSide {
  bids: BookLevel[];
  asks: BookLevel[];
}

/** The depth book of a market. In `buy`, the bids are the YES levels and the asks the NO levels. */
export interface OpinionBookSnapshot {
  marketNo: string;
  seq: number;
  ts: number;
  buy: BookSide;
  sell: BookSide;
  unified: BookSide;
  indicative?: MarkPair;
  matchEngineSeq: string | null;
}

export interface RetailLevel {
  price: string;
  qty: number;
  /** "complement": derived from the orders of the other side, not resting here itself. */
  source?: string;
}

export interface ExecutableLevel {
  price: ServerAmount;
  qty: number;
}

/** The book that users trade against. */
export interface RetailBook {
  yesLevels: RetailLevel[];
  noLevels: RetailLevel[];
  indicative: MarkPair | null;
  spreadInr: number | null;
  tick: PriceTick;
  bestExecutable: { buyYes: ExecutableLevel; buyNo: ExecutableLevel };
  display?: BookDisplay | null;
  spreadPolicy?: { maxIndicativeSpread?: number | null } | null;
}

export interface BookDisplayRow {
  price: string;
  qty: number;
  kind?: 'bid' | 'ask';
  /** "mint": made by the exchange, not an order that rests. */
  route?: string;
  source?: string;
}

export interface BookDisplaySide {
  outcomeKey: TradeSide;
  mark: string | null;
  summary: {
    bestBuy: { price: string; qty: number; route?: string };
    topBid: BookDisplayRow | null;
    topAsk: BookDisplayRow | null;
  };
  bids: BookDisplayRow[];
  asks: BookDisplayRow[];
}

/** Bids and asks of each side, ready to show. */
export interface BookDisplay {
  mintSpreadInr: number | null;
  yes: BookDisplaySide;
  no: BookDisplaySide;
}

export interface ContractLevel {
  price: number;
  qty: number;
}

export interface ContractBookSide {
  bids: ContractLevel[];
  asks: ContractLevel[];
}

export interface ContractOrderBook {
  buy: ContractBookSide;
  sell: ContractBookSide;
}

/** The live mark of one market, as the catalog channel sends it. */
export interface CatalogMark {
  v: 1;
  seq: number;
  ts: number;
  marketNo: string;
  yesRealtimePrice?: ServerAmount | null;
  noRealtimePrice?: ServerAmount | null;
  buyYesPrice?: ServerAmount | null;
  buyNoPrice?: ServerAmount | null;
  status?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeTotal?: number | null;
}

export type TradeKind = 'create' | 'destroy' | 'p2p';

export interface LiveTrade {
  tradeId: string;
  yesPrice: string;
  noPrice: string;
  matchedShares: number;
  /** Epoch milliseconds or a time text. */
  createdAt: number | string;
  kind?: TradeKind;
}

export interface LiveLastPrice extends MarkPair {
  /** Epoch seconds of the last trade. */
  tsUnix: number;
}

/** The live state of one market, as the market channel sends it. */
export interface MarketLiveSnapshot {
  v: 1;
  marketNo: string;
  seq: number;
  ts: number;
  book: OpinionBookSnapshot;
  quote: MarkPair | null;
  trades: LiveTrade[];
  lastPrice: LiveLastPrice | null;
  tradeTotal?: number;
  tradeVolume?: string;
  status?: string;
  retail?: RetailBook;
  retailDisplay?: BookDisplay;
  /** The book holds nothing yet; last price and quote count all the same. */
  empty: boolean;
}

/** Last price and quote alone, for places that value holdings and need no book. */
export interface LiveMarkSnapshot extends Pick<MarketLiveSnapshot, 'marketNo' | 'lastPrice' | 'quote'> {
  empty: true;
  status?: undefined;
  retail?: undefined;
  retailDisplay?: undefined;
}

export type NotificationAction = 'partial_started' | 'fully_filled' | 'none';

/** One event of the account, as the user channel sends it. */
export interface UserLiveNotify {
  v: 1;
  seq: number;
  ts: number;
  /** 0 when the server names no user. */
  userId: number;
  eventType: string;
  payload: Record<string, unknown>;
  marketTitle?: string;
  notificationAction?: NotificationAction;
  unreadFlag?: true;
}

/** A matched trade as the server's trade list has it. */
export interface MarketTradeRow {
  tradeId: string;
  marketNo: string;
  /** What the taker paid for a share. */
  matchedPrice: string;
  matchedShares: string;
  totalAmount: string;
  buyUserId?: ServerAmount | null;
  sellUserId?: ServerAmount | null;
  createdAt: string;
  takerSide?: TradeSide | null;
  kind?: string | null;
}

/** A matched trade as the tapes show it. */
export interface DisplayTrade extends Omit<MarketTradeRow, 'kind'> {
  yesPrice: string;
  noPrice: string;
  kind?: TradeKind;
}

/** One point of a market's YES price over time. */
export interface PriceHistoryPoint {
  id: string;
  marketNo: string;
  outcomeId?: string;
  /** Epoch seconds. */
  tsUnix: number;
  timeLabel: string | null;
  /** YES chance, 0 to 1. */
  chance?: ServerAmount | null;
  price?: ServerAmount | null;
  ctxInt1: number | null;
  ctxInt2: number | null;
  createdAt: string | null;
}

export type ChartTimeframe = '1H' | '6H' | '12H' | '1D' | 'ALL';

/** One of the user's orders. */
export interface OrderRow {
  orderId: string;
  marketNo: string;
  marketTitle?: string | null;
  imageUrl?: string | null;
  eventType?: string | null;
  eventMetadata?: EventMetadata | null;
  outcomeId?: ServerAmount | null;
  outcomeKey?: string | null;
  outcome_key?: string | null;
  side?: string | null;
  outcomeLabel?: string | null;
  outcome_label?: string | null;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
  /** 1 buys, 2 sells. */
  tradeType: number;
  orderType?: string | null;
  /** Missing on a market order. */
  limitPrice?: ServerAmount | null;
  shares: number;
  matchedShares?: ServerAmount | null;
  remainingShares?: number | null;
  /** Filled shares not yet sold. */
  availableShares?: number | null;
  /** Filled shares neither sold nor listed in a resting sell. */
  availableSharesAfterRestingSells?: number | null;
  lockedAmount?: ServerAmount | null;
  matchedAmount?: ServerAmount | null;
  returnedAmount?: ServerAmount | null;
  exactAvgMatchPrice?: ServerAmount | null;
  avgMatchPrice?: ServerAmount | null;
  settlementPnl?: ServerAmount | null;
  unrealizedPnl?: ServerAmount | null;
  realizedPnl?: ServerAmount | null;
  realizedPnL?: ServerAmount | null;
  realizedGrossPnl?: ServerAmount | null;
  /** 1 open, 2 partly filled, 3 filled, 4 cancelled, 5 cancelled by the system. */
  status: number;
  cancelReason?: string | null;
  /** On a sell that closes one lot: "ord:" and the id of the order that bought it. */
  targetLotTradeId?: string | null;
  hasBookProfit?: boolean;
  hasStopLoss?: boolean;
  /** The server's mark on an order whose row tells no returns: its position is closed. */
  _isFullyExited?: boolean;
  expiryType?: string | null;
  expiresAt?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}

/** An order that was just placed and that the server's lists don't have yet. */
export interface PendingPlacedOrder {
  row: OrderRow;
  /** When it was added, in epoch milliseconds. */
  ts: number;
}

/**
 * A row of the user's positions: either a leg, with `netShares`, or a closed market summed up, whose
 * `totalInvested` is a text.
 */
export interface PortfolioPosition {
  marketNo?: string;
  outcomeId?: ServerAmount | null;
  outcomeKey?: string | null;
  outcomeLabel?: string | null;
  side?: TradeSide | 'mixed' | null;
  marketTitle?: string | null;
  eventTitle?: string | null;
  eventNo?: string | null;
  eventType?: string | null;
  casinoGame?: string | null;
  display?: { kind?: string; ticker?: string; short?: string; color?: string } | null;
  sparkline?: number[] | null;
  imageUrl?: string | null;
  eventMetadata?: EventMetadata | null;
  marketStatus?: string | null;
  lastTradeAt?: string | null;
  netShares?: ServerAmount | null;
  avgCost?: ServerAmount | null;
  costBasis?: ServerAmount | null;
  currentPrice?: ServerAmount | null;
  realizedPnl?: ServerAmount | null;
  unrealizedPnlPct?: number | null;
  totalInvested?: ServerAmount | null;
  totalReturns?: ServerAmount | null;
  totalGrossReturns?: ServerAmount | null;
  outcomesHeld?: number | null;
  closeReason?: string | null;
  winnerSide?: TradeSide | null;
  winnerLabel?: string | null;
}

export interface PositionSummary {
  qty: number;
  invested: number;
  currentValue: number;
  unrealizedPnL: number;
  realizedPnL: number;
  totalPnL: number;
  returnPct: number;
  side: TradeSide | 'mixed' | null;
}

/** The row of one position, market or order in the portfolio. */
export interface PositionCard {
  id: string;
  marketNo?: string;
  kind?: string;
  ticker?: string;
  short?: string;
  color?: string;
  title: string;
  eventTitle?: string;
  eventNo?: string;
  category?: string;
  eventType?: string | null;
  casinoGame?: string | null;
  side: TradeSide | 'mixed';
  shares: number;
  avg: number;
  pnl: number;
  realizedPnl: number;
  /** Returns of a closed market before the fee on wins. */
  grossRealizedPnl?: number;
  unrealizedPnl: number;
  pnlPct: number;
  spark: number[];
  outcomeLabel?: string;
  showReturns?: boolean;
  imageUrl?: string | null;
}

export interface WalletRow {
  /** "bonus" is bonus money, anything else cash. */
  walletType?: string;
  wallet_type?: string;
  /** Paise. */
  balanceMinor?: ServerAmount | null;
  /** Rupees, for rows without `balanceMinor`. */
  balance?: ServerAmount | null;
}

/** Shares that one buy order has brought and the user still holds. */
export interface AcquisitionLot {
  /** A sell that closes this lot names it in its `targetLotTradeId`. */
  lotId: string;
  originOrderId: string;
  outcomeId: string;
  availableShares: number;
  /** Rupees a share. */
  displayEntryPrice: number;
}

/** What the server knows about placing an order on one market. */
export interface PlaceOrderContext {
  ok?: boolean;
  data?: {
    status?: string | null;
    outcomes?: OutcomeRow[];
    bonusAllowed?: boolean | null;
    automationsEnabled?: boolean | null;
    automations?: unknown;
    positions?: PortfolioPosition[];
  } | null;
  wallets?: WalletRow[];
  positions?: PortfolioPosition[];
  openOrders?: OrderRow[];
  retailBook?: RetailBook | null;
  automations?: unknown;
  automationsEnabled?: boolean | null;
  lots?: unknown;
}
