import { trackAppEvent } from '@/api/analytics';
import type { PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
import { ApiError, coerceErrorMessageText } from '@/core/errors';
import { readNumberOrNull } from '@/core/read';
import { onSignOut } from '@/core/session';
import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { resolveOutcomeIdForSide } from '@/market/money';
import { SELL } from '@/market/orders';
import type { OutcomeRow, TradeSide } from '@/market/types';

import { newIdempotencyKey } from './idempotencyKey';
import { buildPlaceOrderBody, type OrderTerms } from './placeOrderBody';
import {
  formatPlaceOrderErrorMessage,
  formatPlaceOrderResponseMessage,
  isRiskOrderRejectedText,
  rawErrorText,
} from './placeOrderTexts';

/** What was filled at once. */
export interface OrderFill {
  matchedShares: number;
  /** Rupees, as the server writes them. */
  fillPrice: string | null;
  cost: string | null;
}

export interface OrderFailure {
  message: string;
  /** Refused by the account's safety checks, which have an alert of their own. */
  isRiskRejected: boolean;
}

export interface OrderToPlace {
  marketNo: string;
  idempotencyKey: string;
  body: PlaceOrderRequest;
}

export interface TradeOrder extends OrderTerms {
  side: TradeSide;
  outcomes: readonly OutcomeRow[];
  /** Sends it: `mutateAsync` of `usePlaceOrderMutation`. */
  submitOrder: (order: OrderToPlace) => Promise<PlaceOrderReply>;
  onConfirm: (side: TradeSide, orderId: string | null, fill: OrderFill | null) => void;
  /** Without it a failure is told in an alert. */
  onFailure?: (failure: OrderFailure) => void;
  analytics?: { action?: string; kind?: string; surface?: string; game?: string };
}

const STP_CANCELLED = 'stp_cancelled';

/** Null when the server doesn't tell how much was filled. */
export function readOrderFill({ matchedShares, fillPrice, cost }: PlaceOrderReply): OrderFill | null {
  const matched = readNumberOrNull(matchedShares);
  return matched === null
    ? null
    : { matchedShares: matched, fillPrice: fillPrice ?? null, cost: cost ?? null };
}

/** After this long the same order is a new wish: by then the user has seen in the portfolio what became of the first. */
const UNANSWERED_MS = 600_000;

/** Keys of orders whose answer never came, by their body. They may stand at the server all the same. */
const unanswered = new Map<string, { key: string; atMs: number }>();
onSignOut(() => unanswered.clear());

/** With the key of the attempt before, the server answers a repeated order and doesn't place it again. */
function takeKeyFor(body: string): string {
  const earlier = unanswered.get(body);
  unanswered.delete(body);
  return earlier && Date.now() - earlier.atMs < UNANSWERED_MS ? earlier.key : newIdempotencyKey();
}

export const hadNoAnswer = (error: unknown) => !(error instanceof ApiError) || error.status === 0;

const rejected = (reason: string) => trackAppEvent('order_rejected', { reason });

function fail({ onFailure }: TradeOrder, message: string, rawText: string) {
  const isRiskRejected = isRiskOrderRejectedText(rawText);
  rejected(isRiskRejected ? 'risk' : rawText === STP_CANCELLED ? 'stp' : 'other');
  if (onFailure) onFailure({ message, isRiskRejected });
  else showAppAlert(i18n.t('trading.couldNotPlaceOrder'), message);
}

/** Places one order and reports what became of it. Settles once it is reported, whether or not it was placed. */
export async function submitTradeOrder(order: TradeOrder): Promise<void> {
  const { marketId, side, qty, analytics = {} } = order;
  const outcomeId = resolveOutcomeIdForSide(order.outcomes, side);
  if (outcomeId === null) {
    showAppAlert(i18n.t('trading.cannotTradeTitle'), i18n.t('trading.noOutcomeFound'));
    return;
  }
  if (!Number.isInteger(qty) || qty <= 0) {
    rejected('invalid');
    showAppAlert(i18n.t('trading.invalidQuantityTitle'), i18n.t('trading.invalidQuantityBody'));
    return;
  }

  const body = buildPlaceOrderBody(order, outcomeId);
  const sameOrder = JSON.stringify(body);
  const idempotencyKey = takeKeyFor(sameOrder);
  let reply: PlaceOrderReply;
  try {
    reply = await order.submitOrder({ marketNo: marketId, idempotencyKey, body });
  } catch (error) {
    if (hadNoAnswer(error)) unanswered.set(sameOrder, { key: idempotencyKey, atMs: Date.now() });
    fail(order, formatPlaceOrderErrorMessage(error), rawErrorText(error));
    return;
  }

  // With an order number it was placed, whatever else the answer says.
  if (reply.ok === false && !reply.orderId) {
    fail(order, formatPlaceOrderResponseMessage(reply.message), coerceErrorMessageText(reply.message));
    return;
  }
  if (reply.stpCancelled) {
    fail(order, i18n.t('trading.selfMatchPrevented'), STP_CANCELLED);
    return;
  }
  trackAppEvent('order_placed', {
    side,
    action: analytics.action ?? (order.tradeType === SELL ? 'sell' : 'buy'),
    kind: analytics.kind ?? order.orderKind,
    surface: analytics.surface ?? 'trade',
    ...(analytics.game && { game: analytics.game }),
  });
  order.onConfirm(side, reply.orderId ?? null, readOrderFill(reply));
}

export function showRiskOrderRejectedAlert(): void {
  showAppAlert(i18n.t('trading.riskOrderRejectedTitle'), i18n.t('trading.riskOrderRejectedBody'));
}
