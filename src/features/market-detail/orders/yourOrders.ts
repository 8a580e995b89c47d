/** Which of the user's orders the list of a market shows, and what it tells of each. */
import { readAmount, readAmountOrNull } from '@/core/read';
import {
  exactOrderInvested,
  type OrderStatusKind,
  outcomeSide,
  resolveOrderStatusKind,
  SELL,
  CANCELLED_BY_USER,
} from '@/market/orders';
import { cleanOutcomeLabel, isOneLabel, outcomeKeySide, outcomeLabelOrGeneric } from '@/market/outcomes';
import { type OwnSideLabel, ownSideLabel } from '@/market/sides';
import type { DisplayMarket, OrderRow, OutcomeRow, TradeSide } from '@/market/types';
import { getRemainingAcquisition, type Lots, serverHeldShares } from '@/orders/acquisitionLots';
import { matchPrice } from '@/orders/matchPrice';
import {
  buildOrderDisplayMaps,
  consolidateExecutedSellRows,
  type ListedOrder,
  type OrderDisplayMaps,
} from '@/orders/orderAllocation';
import { exactOrderReturn } from '@/orders/orderFilters';
import type { TradingAutomation } from '@/orders/tradingAutomations';

/** What the orders of a market are read with. */
export interface OrderSetting extends Pick<DisplayMarket, 'eventTeams'> {
  lots: Lots;
  outcomes: readonly OutcomeRow[] | null | undefined;
  yesLabel: string;
  noLabel: string;
  /** The market is over, and the list a statement of it. */
  isSettled: boolean;
  automations?: readonly TradingAutomation[];
}

export function listYourOrders(
  orders: readonly OrderRow[],
  { lots, isSettled, automations }: Pick<OrderSetting, 'lots' | 'isSettled' | 'automations'>,
): { rows: ListedOrder[]; maps: OrderDisplayMaps } {
  const maps = buildOrderDisplayMaps(orders, lots, isSettled, automations);
  const rows = isSettled ? orders : consolidateExecutedSellRows(orders, lots);
  const isShown = ({ orderId, tradeType, status, cancelReason, matchedShares }: OrderRow) => {
    const isUnmatched = readAmount(matchedShares) <= 0;
    if (isUnmatched && cancelReason === 'stp_cancelled') return false;
    // All of it is sold: the sales tell the rest.
    if (tradeType !== SELL && (maps.displayQtyMap.get(orderId) ?? 0) <= 0) return false;
    return !isSettled || !isUnmatched || status === CANCELLED_BY_USER;
  };
  return { rows: rows.filter(isShown), maps };
}

const outcomeOf = ({ outcomeId }: OrderRow, outcomes: OrderSetting['outcomes']) =>
  outcomes?.find(({ id }) => String(id ?? '') === String(outcomeId ?? '')) ?? null;

export function orderSide(row: OrderRow, outcomes: OrderSetting['outcomes']): TradeSide | null {
  const named = outcomeSide({ ...row, outcomeId: null });
  if (named) return named;
  const outcome = outcomeOf(row, outcomes);
  const place = outcome ? (outcomes?.indexOf(outcome) ?? -1) : -1;
  // Lists without yes and no keys hold the YES side first.
  return (outcome && outcomeKeySide(outcome)) ?? (['yes', 'no'] as const)[place] ?? outcomeSide(row);
}

/** By the order's own label; one that only says yes or no gives way to the market's word for the side. */
export function orderLabels(
  row: OrderRow,
  side: TradeSide | null,
  { outcomes, yesLabel, noLabel, eventTeams }: Omit<OrderSetting, 'lots' | 'isSettled'>,
): OwnSideLabel {
  const { outcomeLabel, outcome_label, outcomeKey } = row;
  const [yes, no] = outcomes ?? [];
  const isNameless = isOneLabel(yes?.outcomeLabel, no?.outcomeLabel);
  const label = [
    outcomeLabel,
    outcome_label,
    outcomeOf(row, outcomes)?.outcomeLabel,
    side === null ? outcomeKey : null,
  ].find((own) => outcomeLabelOrGeneric(cleanOutcomeLabel(own), '') !== '');
  return ownSideLabel(isNameless ? null : label, side, { yes: yesLabel, no: noLabel, eventTeams });
}

/** What a list tells of one order. Money is in rupees; null is a figure that is not known or doesn't apply. */
export interface OrderLine extends OwnSideLabel {
  row: ListedOrder;
  isSale: boolean;
  side: TradeSide | null;
  /** Null for a market order that waits. */
  price: number | null;
  kind: OrderStatusKind;
  /** Matched shares, for a buy those that are still held, and how many there were to be. */
  filled: number;
  total: number;
  matched: number;
  invested: number | null;
  returns: number | null;
  /** Shares that can be sold by this buy. */
  sellable: number;
  /** Shares that the statement of a settled market names. */
  quantity: number;
}

export function describeOrder(row: ListedOrder, maps: OrderDisplayMaps, setting: OrderSetting): OrderLine {
  const { lots, isSettled } = setting;
  const { orderId, shares } = row;
  const isSale = row.tradeType === SELL;
  const matched = readAmount(row.matchedShares);
  const unsold = isSale ? matched : (maps.displayMatchedMap.get(orderId) ?? matched);
  const kind = resolveOrderStatusKind({
    ...row,
    availableShares: maps.remainingPositionMap.get(orderId) ?? serverHeldShares(row, lots) ?? matched,
  });
  const acquisition = isSettled || isSale ? null : getRemainingAcquisition(row, lots);

  const investedInBuy = () => {
    const paid = exactOrderInvested(row);
    if (matched > 0 && paid === 0 && !acquisition) return null; // the price of a fill comes after its shares
    return acquisition?.invested ?? (matched > 0 ? (paid * unsold) / matched : paid);
  };
  const invested = () => {
    if (kind === 'cancelled') return null;
    if (isSale) return maps.settledSellInvestedMap.get(orderId) ?? null;
    return maps.settledBuyInvestedMap.get(orderId) ?? investedInBuy();
  };

  const price = (matched > 0 ? matchPrice(row) : null) ?? readAmountOrNull(row.limitPrice);
  const side = orderSide(row, setting.outcomes);
  return {
    row,
    isSale,
    side,
    ...orderLabels(row, side, setting),
    price: price === 0 ? null : price,
    kind,
    filled: unsold,
    total: isSale || matched !== shares ? shares : unsold,
    matched,
    invested: invested(),
    returns: exactOrderReturn(row),
    sellable: maps.availableToSellMap.get(orderId) ?? 0,
    quantity: isSale ? (matched > 0 ? matched : shares) : (maps.displayQtyMap.get(orderId) ?? shares),
  };
}
