/*
 * Keeps the state of app-wide sheets, filters and layout measures, so that one screen can ask for
 * something that another component shows. An action puts a request into the state, the component
 * concerned reads it through a hook, and a clear or close action takes it away again. Requests and
 * signals carry a nonce, which makes a repeated one differ from the last even when the rest is
 * equal. Time stamps and defaults for requests are made in `prepare` functions, because reducers
 * have to stay pure.
 */
import { bindActionCreators, createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useMemo } from 'react';

import type { DisplayMarket, RetailBook, TradeSide } from '@/market/types';

import { isMockMarket } from '../mockMarketIds';
import { useAppDispatch, useAppSelector } from './hooks';

export type WalletSheetMode = 'recharge' | 'withdraw';
export type WalletSheetSource = 'opinion' | 'fantasy';
export type TradeIntent = 'buy' | 'sell';
export type SellMode = 'sell-all' | 'sell-individual';

/** Asks the trade sheet to open. The fresh `nonce` gives it a fresh form, also for the same market. */
export interface TradeRequest extends Pick<
  DisplayMarket,
  'title' | 'yesOutcomeLabel' | 'noOutcomeLabel' // as the card has them, in the words of its sport
> {
  marketNo: string;
  side: TradeSide;
  isMock: boolean;
  retailBookSeed: RetailBook | null;
  initialLimitPrice: number | null;
  /**
   * For the sale of one lot, the lot's available shares; null when the caller names no quantity.
   */
  initialQty: number | null;
  intent: TradeIntent;
  /**
   * Set only by the two sell requests; a plain trade request has none, even when its intent is
   * 'sell'.
   */
  sellMode?: SellMode;
  /** The order whose shares are sold; null when all of them are. */
  closeOrderId?: string | null;
  /**
   * The sell requests set it to null, and a plain trade request leaves it out.
   */
  closeLotId?: null;
  nonce: number;
}

export interface CopySubscribeFields {
  leaderUserNo: string;
  leaderName: string;
  commissionBps: number;
}

export interface CopySubscribeRequest extends CopySubscribeFields {
  nonce: number;
}

export interface FantasyJoinFields {
  contestNo: string;
  cricketMatchId: string;
  teamNo?: string | null;
}

export interface FantasyJoinRequest extends FantasyJoinFields {
  /**
   * Narrows the optional field: `prepare` turns a missing team into null, so readers needn't
   * handle undefined.
   */
  teamNo: string | null;
  nonce: number;
}

export interface ExploreFilters {
  tagSlugs: string[];
  sort: string | null;
}

interface UiState {
  walletSheetOpen: boolean;
  walletSheetMode: WalletSheetMode;
  walletSheetSource: WalletSheetSource;
  /** Grows with every request for the wallet sheet. */
  walletSheetNonce: number;
  /**
   * Null while nothing is asked for, as with the two requests below. A new request replaces the
   * old one; they don't queue up.
   */
  tradeRequest: TradeRequest | null;
  copySubscribeRequest: CopySubscribeRequest | null;
  fantasyJoinRequest: FantasyJoinRequest | null;
  /** Footer that the visible tab pins above the bottom navigation. */
  tabPinnedFooterHeight: number;
  /** Fixed bottom bar that toasts must clear. */
  toastBottomAnchorHeight: number;
  /**
   * Only a change of this counter means something, not its value.
   */
  exploreScrollTopNonce: number;
  portfolioWarmEnabled: boolean;
  exploreFilters: ExploreFilters;
  closedPositionsRefreshNonce: number;
  fantasyMyContestsSegment: string;
}

/**
 * The part of the root state that the exported selector needs, so it can be called with any object
 * that has it.
 */
interface WithUi {
  ui: UiState;
}

/**
 * Serves as the initial value and as what `clearExploreFilters` puts back. Immer changes a copy,
 * so toggling a tag leaves this shared object empty.
 */
const NO_FILTERS: ExploreFilters = { tagSlugs: [], sort: null };

const initialState: UiState = {
  walletSheetOpen: false,
  walletSheetMode: 'recharge',
  walletSheetSource: 'opinion',
  walletSheetNonce: 0,
  tradeRequest: null,
  copySubscribeRequest: null,
  fantasyJoinRequest: null,
  tabPinnedFooterHeight: 0,
  toastBottomAnchorHeight: 0,
  exploreScrollTopNonce: 0,
  portfolioWarmEnabled: false,
  exploreFilters: NO_FILTERS,
  closedPositionsRefreshNonce: 0,
  fantasyMyContestsSegment: 'upcoming',
};

/** Dispatched wherever closed positions may have changed; their list then starts again from its first page. */
export const closedPositionsRefreshRequested = createAction('portfolio/closedPositionsRefreshRequested');

/**
 * The order of the spread matters: `given` overrides the defaults above it, while the nonce comes
 * last so that no caller can set it. For a lot of 12 shares, `initialQty` goes from null to 12 and
 * `intent` from 'buy' to 'sell'. A key given as undefined would override its default too, which is
 * why the callers write `?? null`.
 */
const tradeRequest = (
  market: DisplayMarket,
  side: TradeSide,
  given: Partial<TradeRequest>,
): { payload: TradeRequest } => ({
  payload: {
    marketNo: market.id,
    title: market.title,
    yesOutcomeLabel: market.yesOutcomeLabel,
    noOutcomeLabel: market.noOutcomeLabel,
    side,
    isMock: isMockMarket(market),
    retailBookSeed: null,
    initialLimitPrice: null,
    initialQty: null,
    intent: 'buy',
    ...given,
    nonce: Date.now(),
  },
});

const slice = createSlice({
  name: 'ui',
  initialState,
  reducers: {
    openWalletSheet: {
      // Leaves missing arguments undefined; the reducer settles them.
      prepare: (mode?: WalletSheetMode, source?: WalletSheetSource) => ({ payload: { mode, source } }),
      reducer: (
        state,
        { payload }: PayloadAction<{ mode?: WalletSheetMode; source?: WalletSheetSource }>,
      ) => {
        state.walletSheetOpen = true;
        // Grows also when the sheet is already open, so that a second request can be noticed.
        state.walletSheetNonce += 1;
        // Anything but 'withdraw', including a missing mode, means 'recharge'. The mode of the
        // previous opening is not carried over, and the source below works the same way.
        state.walletSheetMode = payload.mode === 'withdraw' ? 'withdraw' : 'recharge';
        state.walletSheetSource = payload.source === 'fantasy' ? 'fantasy' : 'opinion';
      },
    },
    closeWalletSheet: (state) => {
      // Mode, source and nonce keep their values until the next opening.
      state.walletSheetOpen = false;
    },
    requestTrade: {
      // `??` replaces only null and undefined, so a price or quantity of 0 is kept. An intent
      // other than 'sell' becomes 'buy'.
      prepare: (
        market: DisplayMarket,
        side: TradeSide,
        retailBookSeed?: RetailBook | null,
        initialLimitPrice?: number | null,
        initialQty?: number | null,
        intent?: TradeIntent,
      ) =>
        tradeRequest(market, side, {
          retailBookSeed: retailBookSeed ?? null,
          initialLimitPrice: initialLimitPrice ?? null,
          initialQty: initialQty ?? null,
          intent: intent === 'sell' ? 'sell' : 'buy',
        }),
      reducer: storeTradeRequest,
    },
    requestSellAll: {
      // The quantity has to be passed, if only as null, and the null order id marks a sale that
      // isn't tied to one order.
      prepare: (
        market: DisplayMarket,
        side: TradeSide,
        initialQty: number | null,
        retailBookSeed?: RetailBook | null,
      ) =>
        tradeRequest(market, side, {
          retailBookSeed: retailBookSeed ?? null,
          initialQty,
          intent: 'sell',
          sellMode: 'sell-all',
          closeOrderId: null,
          closeLotId: null,
        }),
      reducer: storeTradeRequest,
    },
    requestSellIndividual: {
      // Takes the order and the quantity from the same lot, so the two belong together in the
      // request.
      prepare: (
        market: DisplayMarket,
        side: TradeSide,
        lot: { closeOrderId: string; availableShares: number },
        retailBookSeed?: RetailBook | null,
      ) =>
        tradeRequest(market, side, {
          retailBookSeed: retailBookSeed ?? null,
          initialQty: lot.availableShares,
          intent: 'sell',
          sellMode: 'sell-individual',
          closeOrderId: lot.closeOrderId,
          closeLotId: null,
        }),
      reducer: storeTradeRequest,
    },
    clearTradeRequest: (state) => {
      state.tradeRequest = null;
    },
    requestCopySubscribe: {
      // The nonce is made here and not in the reducer, which must give the same result for the
      // same action.
      prepare: (fields: CopySubscribeFields) => ({ payload: { ...fields, nonce: Date.now() } }),
      reducer: (state, { payload }: PayloadAction<CopySubscribeRequest>) => {
        state.copySubscribeRequest = payload;
      },
    },
    clearCopySubscribe: (state) => {
      state.copySubscribeRequest = null;
    },
    requestFantasyJoin: {
      // Picks the fields by name, so other properties of the caller's object don't reach the
      // state.
      prepare: ({ contestNo, cricketMatchId, teamNo }: FantasyJoinFields) => ({
        payload: { contestNo, cricketMatchId, teamNo: teamNo ?? null, nonce: Date.now() },
      }),
      reducer: (state, { payload }: PayloadAction<FantasyJoinRequest>) => {
        state.fantasyJoinRequest = payload;
      },
    },
    clearFantasyJoin: (state) => {
      state.fantasyJoinRequest = null;
    },
    setTabPinnedFooterHeight: (state, { payload }: PayloadAction<number>) => {
      state.tabPinnedFooterHeight = payload;
    },
    setToastBottomAnchorHeight: (state, { payload }: PayloadAction<number>) => {
      state.toastBottomAnchorHeight = payload;
    },
    setFantasyMyContestsSegment: (state, { payload }: PayloadAction<string>) => {
      state.fantasyMyContestsSegment = payload;
    },
    signalExploreScrollToTop: (state) => {
      state.exploreScrollTopNonce += 1;
    },
    enablePortfolioWarm: (state) => {
      state.portfolioWarmEnabled = true;
    },
    resetPortfolioWarm: (state) => {
      state.portfolioWarmEnabled = false;
    },
    // Destructuring the draft is fine as long as its contents are changed, as here; assigning to
    // the local name would change nothing in the store. A tag that is chosen again goes to the
    // end: 'a' toggled twice in [a, b, c] gives [b, c, a].
    toggleExploreTagFilter: ({ exploreFilters }, { payload: slug }: PayloadAction<string>) => {
      const at = exploreFilters.tagSlugs.indexOf(slug);
      if (at === -1) exploreFilters.tagSlugs.push(slug);
      else exploreFilters.tagSlugs.splice(at, 1);
    },
    setExploreSort: (state, { payload }: PayloadAction<string | null>) => {
      state.exploreFilters.sort = payload;
    },
    clearExploreFilters: (state) => {
      // Drops the sort order as well as the tags.
      state.exploreFilters = NO_FILTERS;
    },
    removeExploreTagFilters: ({ exploreFilters }, { payload: slugs }: PayloadAction<string[]>) => {
      // Slugs that aren't chosen are ignored.
      exploreFilters.tagSlugs = exploreFilters.tagSlugs.filter((slug) => !slugs.includes(slug));
    },
  },
  extraReducers: (builder) => {
    // This action is created outside the slice under a 'portfolio' type, so the slice has to
    // listen for it here.
    builder.addCase(closedPositionsRefreshRequested, (state) => {
      state.closedPositionsRefreshNonce += 1;
    });
  },
});

/**
 * A function declaration is hoisted, so the slice above can already use it while it is being
 * built; a `const` would not be ready. The whole request is replaced, so nothing of an earlier
 * sale stays in a later purchase.
 */
function storeTradeRequest(state: UiState, { payload }: PayloadAction<TradeRequest>) {
  state.tradeRequest = payload;
}

export const uiReducer = slice.reducer;
export const uiActions = slice.actions;
export const { resetPortfolioWarm, enablePortfolioWarm, openWalletSheet, closeWalletSheet } = slice.actions;

/**
 * Takes the two sell actions out so that the hook offers them only under their `open…` names;
 * `uiActions` keeps the original ones.
 */
const { requestSellAll, requestSellIndividual, ...sameNames } = slice.actions;
const OPERATIONS = { ...sameNames, openSellAll: requestSellAll, openSellIndividual: requestSellIndividual };

/** Everything that screens ask of the app-wide sheets and lists, ready to call. */
export function useUiActions() {
  const dispatch = useAppDispatch();
  // `dispatch` is the only dependency, so screens get the same functions at every render.
  return useMemo(() => bindActionCreators(OPERATIONS, dispatch), [dispatch]);
}

export const useWalletSheetOpen = () => useAppSelector(({ ui }) => ui.walletSheetOpen);
export const useWalletSheetMode = () => useAppSelector(({ ui }) => ui.walletSheetMode);
export const useWalletSheetSource = () => useAppSelector(({ ui }) => ui.walletSheetSource);
export const useWalletSheetNonce = () => useAppSelector(({ ui }) => ui.walletSheetNonce);
export const useTradeRequest = () => useAppSelector(({ ui }) => ui.tradeRequest);
export const useCopySubscribeRequest = () => useAppSelector(({ ui }) => ui.copySubscribeRequest);
export const useFantasyJoinRequest = () => useAppSelector(({ ui }) => ui.fantasyJoinRequest);
export const useFantasyMyContestsSegment = () => useAppSelector(({ ui }) => ui.fantasyMyContestsSegment);
export const useTabPinnedFooterHeight = () => useAppSelector(({ ui }) => ui.tabPinnedFooterHeight);
export const useToastBottomAnchorHeight = () => useAppSelector(({ ui }) => ui.toastBottomAnchorHeight);
export const useExploreScrollTopNonce = () => useAppSelector(({ ui }) => ui.exploreScrollTopNonce);
export const usePortfolioWarmEnabled = () => useAppSelector(({ ui }) => ui.portfolioWarmEnabled);
/**
 * Returns the array from the state itself; a copy made in the selector would be new each time and
 * cause needless renders.
 */
export const useExploreTagFilter = () => useAppSelector(({ ui }) => ui.exploreFilters.tagSlugs);
export const useExploreSort = () => useAppSelector(({ ui }) => ui.exploreFilters.sort);

/**
 * Every tag counts as one and a sort order as one more: two tags with a sort make 3, and no
 * filters make 0.
 */
export const selectExploreFilterActiveCount = ({ ui: { exploreFilters } }: WithUi) =>
  exploreFilters.tagSlugs.length + (exploreFilters.sort ? 1 : 0);
export const useExploreFilterActiveCount = () => useAppSelector(selectExploreFilterActiveCount);
