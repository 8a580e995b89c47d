import { createContext, type RefObject, useContext, useDeferredValue } from 'react';

import type { SellMode, TradeIntent } from '@/core/store/ui';
import type { SideLabel } from '@/market/sides';
import type { DisplayMarket, PriceTick, TradeSide } from '@/market/types';
import type { PlaceBuyAutomations, TradingAutomation } from '@/orders/tradingAutomations';

import type { LegBounds } from './legBounds';
import type { FieldHandle } from './NumberInput';
import type { ExpiryChoice, ExpiryType } from './orderExpiry';
import type { OrderKind, whyNoOrder } from './orderFigures';

/** What the views of the trade sheet read. Three contexts, so that typing a price doesn't redraw what shows none. */

export interface TradeSheetShell {
  isMock: boolean;
  /** The place-order context is not there yet. */
  loading: boolean;
  fetching: boolean;
  error: Error | null;
  refetch: () => void;
  hasContext: boolean;
  /** Milliseconds that a section takes to appear. */
  enterDuration: number;
  reduceMotion: boolean;
  onClose: () => void;
  parts: TradeSheetParts;
}

/** What the confirm button asks of the sections: the numbers on screen, and the legs that go out with a buy. */
export interface TradeSheetParts {
  limitPrice: RefObject<FieldHandle | null>;
  /** The field that sizes the order, in shares or in rupees. */
  shares: RefObject<FieldHandle | null>;
  legs: RefObject<LegsHandle | null>;
}

export interface LegsHandle {
  /** Null when the legs fit a buy of so many shares, else what is wrong with them. */
  validatePlaceBuy: (shares: number) => string | null;
  placeBuyPayload: () => PlaceBuyAutomations | undefined;
}

/** What a confirm knows better than the form: numbers that were typed a moment ago, and the legs of a buy. */
export interface PlaceOverrides {
  qty?: number;
  limitPrice?: number;
  automations?: PlaceBuyAutomations;
}

/**
 * The same functions at every draw. Whatever changes the order takes the error line away; the expiry leaves it. While
 * the order is on its way nothing changes it.
 */
export interface TradeSheetActions {
  setSide: (side: TradeSide) => void;
  setIntent: (intent: TradeIntent) => void;
  setQty: (qty: number) => void;
  /** Orders as many shares as there is money for, or all that can be sold. */
  takeMax: () => void;
  /**
   * Sizes a market buy in rupees and gives the shares that they buy, or null when they buy none. The sheet keeps the
   * amount, so that the quantity follows the price and the side, and forgets it when the field for it goes.
   */
  setAmount: (rupees: number) => number | null;
  /** While the field that the user is in holds no number, nothing can be ordered. */
  setFieldEmpty: (isEmpty: boolean) => void;
  /** From here on the price is the user's and no longer follows the market, also when it is the same as before. */
  setLimitPrice: (price: number) => void;
  setOrderKind: (kind: OrderKind) => void;
  setExpirationEnabled: (enabled: boolean) => void;
  setExpiryType: (type: ExpiryType) => void;
  setExpiresAt: (expiresAt: string | null) => void;
  showTradeError: (message: string | null) => void;
  /** A second call while an order is under way does nothing. */
  place: (overrides?: PlaceOverrides) => void;
}

export interface SideOption extends SideLabel {
  id: TradeSide;
  /** Mark in rupees. */
  price: number;
  percent: number;
}

export interface TradeSheetData extends ExpiryChoice {
  market: DisplayMarket;
  sellMode?: SellMode;
  resetKey: unknown;
  side: TradeSide;
  intent: TradeIntent;
  sideOptions: SideOption[];
  sideLabel: SideLabel;
  orderKind: OrderKind;
  qty: number;
  /** The shares that a confirm orders and that `pay` is for: `qty`, or all that can be sold while selling all. */
  orderQty: number;
  maxQty: number;
  /** The number of shares is that of "Max" in a buy, which a higher price lowers. */
  isMax: boolean;
  limitPrice: number;
  priceTick: Readonly<PriceTick>;
  /** Rupees that the order costs or brings. */
  pay: number;
  winPayout: number;
  /** How many of the shares stand in the book at the price of the order. */
  fillQty: number;
  sizeMarketBuy: (rupees: number) => number | null;
  effectivePrice: number;
  balanceMinor: number;
  bonusUsable: boolean;
  enough: boolean;
  sized: boolean;
  submitting: boolean;
  sellable: number;
  outcomeId: string | null;
  legBounds: LegBounds;
  tradable: boolean;
  /** What the market itself has against it. */
  whyNoOrder: ReturnType<typeof whyNoOrder>;
  /** The line under the confirm button. */
  disclaimer: string;
  riskAffectsTrading: boolean;
  hardBlocked: boolean;
  tradeError: string | null;
  tradeErrorKind?: 'error' | 'info';
  clearTradeError: () => void;
  contextAutomations: TradingAutomation[];
  automationsEnabled: boolean;
}

export const TradeSheetShellContext = createContext<TradeSheetShell | null>(null);
export const TradeSheetActionsContext = createContext<TradeSheetActions | null>(null);
export const TradeSheetDataContext = createContext<TradeSheetData | null>(null);

function provided<Value>(value: Value | null, hook: string): Value {
  if (value === null) throw new Error(`${hook} must be used within TradeSheetProvider`);
  return value;
}

export const useTradeSheetShell = () => provided(useContext(TradeSheetShellContext), 'useTradeSheetShell');
export const useTradeSheetActions = () =>
  provided(useContext(TradeSheetActionsContext), 'useTradeSheetActions');
export const useTradeSheetData = () => provided(useContext(TradeSheetDataContext), 'useTradeSheetData');

/** For texts that are only read: they follow right after the control that was pressed, which then answers sooner. */
export const useTradeSheetFigures = () => useDeferredValue(useTradeSheetData());
