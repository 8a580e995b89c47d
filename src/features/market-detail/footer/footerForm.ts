import type { PositionSummary, TradeSide } from '@/market/types';

interface State {
  isSettled: boolean;
  isClosed: boolean;
  isSuspended: boolean;
  isVoided: boolean;
  isTradingInactive: boolean;
  hasPosition: boolean;
  positionQty: number;
  positionSummary: Pick<PositionSummary, 'realizedPnL'>;
  /** The user's orders that still wait. */
  openOrders: number;
  signedIn: boolean;
}

const NO_PROFIT = 0.0001;

/** Which parts of a market's footer there are. Closed or suspended win where the market is called settled as well. */
export function resolveFooterForm(state: State) {
  const { isSettled, isClosed, isSuspended, isVoided, isTradingInactive, hasPosition } = state;
  const isPaused = isSuspended || isClosed;
  const isOver = isVoided || (isSettled && !isPaused);
  /** Everything is sold, with a profit or a loss. */
  const isRealizedFlat =
    !(isSettled && !isPaused) &&
    state.positionQty <= 0 &&
    Math.abs(state.positionSummary.realizedPnL) > NO_PROFIT;
  const hasFigures = hasPosition || isRealizedFlat;
  return {
    isRealizedFlat,
    // A paused market shows no list of orders, so this is the only way there to take the money back.
    showsStrip: !isOver && (hasFigures || (isPaused && state.openOrders > 0)),
    showsTradeRow: !isVoided && (!isTradingInactive || isPaused),
    showsTotals: state.signedIn && hasFigures,
  };
}

/** Null for a difference of less than half a paisa. */
export function resolveTrend({
  invested,
  currentValue,
}: Pick<PositionSummary, 'invested' | 'currentValue'>): 'up' | 'down' | null {
  const gain = currentValue - invested;
  if (Math.abs(gain) < 0.005) return null;
  return gain > 0 ? 'up' : 'down';
}

/** Of how many shares the user could sell, and how many of those nothing guards. */
type SideShares = Record<'shares' | 'free', number>;

/** The side whose Book Profit and Stop Loss are offered: a guard that stands must be seen, and can be taken away. */
export function resolveGuardSide(held: Record<TradeSide, SideShares>, sellSide: TradeSide): TradeSide {
  const [yes, no] = [held.yes, held.no].map(({ shares, free }) => free < shares);
  if (yes === no) return sellSide;
  return yes ? 'yes' : 'no';
}
