import type { PlaceOrderRequest } from '@/api/trading';
import { displayPriceToApiLimit, RETAIL_TICK } from '@/market/money';
import { BUY, SELL } from '@/market/orders';

import type { PlaceBuyAutomations } from './tradingAutomations';

export interface OrderTerms {
  marketId: string;
  qty: number;
  orderKind: string;
  limitPrice: number;
  priceStep?: number;
  tradeType?: typeof BUY | typeof SELL;
  /** The buy order whose shares a sale closes. */
  closeOrderId?: string | null;
  automations?: PlaceBuyAutomations;
  expiryType?: string;
  expiresAt?: string | null;
}

/** The order as the server takes it. Price and expiry are those of a limit order; legs come with a buy only. */
export function buildPlaceOrderBody(order: OrderTerms, outcomeId: string): PlaceOrderRequest {
  const { marketId, qty, orderKind, limitPrice, priceStep = RETAIL_TICK.step } = order;
  const { automations, closeOrderId, expiryType = 'gtc', expiresAt = null } = order;
  const isSale = order.tradeType === SELL;
  const isLimit = orderKind === 'limit';
  return {
    marketNo: marketId,
    outcomeId,
    tradeType: isSale ? SELL : BUY,
    orderType: orderKind,
    ...(isLimit && { limitPrice: displayPriceToApiLimit(limitPrice, priceStep) }),
    shares: qty,
    ...(isLimit && { expiryType }),
    expiresAt: isLimit && expiryType === 'datetime' ? expiresAt : null,
    ...(!isSale && automations && { automations }),
    ...(isSale && closeOrderId && { closeOrderId }),
  };
}
