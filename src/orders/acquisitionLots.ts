/** The shares that a user still holds in a market, as the server keeps them: a lot for each buy that brought some. */
import { readAmount, readList, readText } from '@/core/read';
import { round2 } from '@/market/money';
import { LOT_OF_ORDER } from '@/market/orders';
import type { AcquisitionLot, OrderRow, PlaceOrderContext } from '@/market/types';

export type Lots = readonly AcquisitionLot[] | null | undefined;

/** Null where the server doesn't tell. An empty list says that nothing is held. */
export function readPlaceOrderContextLots(
  context: Pick<PlaceOrderContext, 'lots'> | null | undefined,
): AcquisitionLot[] | null {
  if (!Array.isArray(context?.lots)) return null;
  return readList(context.lots, (lot) => ({
    lotId: readText(lot.lotId),
    originOrderId: readText(lot.originOrderId),
    outcomeId: readText(lot.outcomeId),
    availableShares: readAmount(lot.availableShares),
    displayEntryPrice: readAmount(lot.displayEntryPrice),
  }));
}

const sharesOf = (lots: readonly AcquisitionLot[]) =>
  lots.reduce((sum, { availableShares }) => sum + availableShares, 0);
const costOf = (lots: readonly AcquisitionLot[]) =>
  lots.reduce((sum, { availableShares, displayEntryPrice }) => sum + availableShares * displayEntryPrice, 0);

/** What is held in a market, in rupees. `priceOf` gives the price of an outcome's share now, 0 when nobody knows it. */
export function summarizeRemainingAcquisitionLots(lots: Lots, priceOf: (outcomeId: string) => number) {
  const held = (lots ?? []).filter(({ availableShares }) => availableShares > 0);
  const valueOf = ({ outcomeId, availableShares }: AcquisitionLot) => {
    const price = priceOf(outcomeId);
    return price >= 0 && Number.isFinite(price) ? price * availableShares : 0;
  };
  return {
    remainingShares: sharesOf(held),
    invested: round2(costOf(held)),
    currentValue: round2(held.reduce((sum, lot) => sum + valueOf(lot), 0)),
  };
}

/** The buy order whose shares a sell closes; null when it names none. */
export function sellTargetBuyOrderId(
  { targetLotTradeId: target }: Pick<OrderRow, 'targetLotTradeId'>,
  lots: Lots,
): string | null {
  if (!target) return null;
  if (target.startsWith(LOT_OF_ORDER)) return target.slice(LOT_OF_ORDER.length) || null;
  return lots?.find(({ lotId }) => lotId === target)?.originOrderId || null;
}

/** What is left of a buy; null when nothing is. The money is in rupees, not rounded. */
export function getRemainingAcquisition(
  buy: Pick<OrderRow, 'orderId' | 'outcomeId'>,
  lots: Lots,
): { remainingShares: number; invested: number } | null {
  const left = (lots ?? []).filter(
    ({ outcomeId, originOrderId }) =>
      outcomeId === String(buy.outcomeId ?? '') && originOrderId === buy.orderId,
  );
  return left.length > 0 ? { remainingShares: sharesOf(left), invested: costOf(left) } : null;
}

/** Shares still held of those that an order brought; null when the server says neither that nor the lots. */
export function serverHeldShares(
  { orderId, availableShares }: Pick<OrderRow, 'orderId' | 'availableShares'>,
  lots: Lots,
): number | null {
  if (typeof availableShares === 'number') return availableShares;
  return lots ? sharesOf(lots.filter(({ originOrderId }) => originOrderId === orderId)) : null;
}
