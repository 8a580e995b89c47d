import { trackAppEvent } from '@/api/analytics';
import type { PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
import { coerceErrorMessageText, NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { isMaintenanceError } from '@/core/maintenanceGate';
import { isOutcomeUnknown } from '@/core/outcome';
import { readNumberOrNull } from '@/core/read';
import { getSessionNo } from '@/core/session';
import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { resolveOutcomeIdForSide } from '@/market/money';
import { SELL } from '@/market/orders';
import type { OutcomeRow, TradeSide } from '@/market/types';

import { buildPlaceOrderBody, type OrderTerms } from './placeOrderBody';
import {
  formatPlaceOrderErrorMessage,
  formatPlaceOrderResponseMessage,
  isRiskOrderRejectedText,
  rawErrorText,
} from './placeOrderTexts';
import { keepSentOrder, type SentOrder, settleSentOrder } from './sentOrders';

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
  /** What stays true once the maintenance that the message tells of is over. */
  messageAfterwards?: string;
}

/** What became of an order. One that is "unanswered" may stand at the server: it must not be told as refused. */
export type OrderAnswer =
  | {
      outcome: 'placed';
      orderId: string | null;
      fill: OrderFill | null;
      /** What was really ordered: a repeated order goes out as it did at first. */
      body: PlaceOrderRequest;
    }
  | {
      outcome: 'refused' | 'unanswered';
      /** Null when there is nobody to tell, or the user has been told. */
      failure: OrderFailure | null;
    };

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
  /** What the user asked for, where that is less than the terms: a price that follows the market is not asked for. */
  wish?: string;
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

const rejected = (reason: string) => trackAppEvent('order_rejected', { reason });

function failed(
  outcome: 'refused' | 'unanswered',
  message: string,
  rawText: string,
  messageAfterwards?: string,
): OrderAnswer {
  const isRiskRejected = isRiskOrderRejectedText(rawText);
  rejected(isRiskRejected ? 'risk' : rawText === STP_CANCELLED ? 'stp' : 'other');
  return { outcome, failure: { message, isRiskRejected, messageAfterwards } };
}

function readAnswer(reply: PlaceOrderReply, body: PlaceOrderRequest): OrderAnswer {
  // With an order number it was placed, whatever else the answer says.
  if (reply.ok === false && !reply.orderId) {
    const { message } = reply;
    return failed('refused', formatPlaceOrderResponseMessage(message), coerceErrorMessageText(message));
  }
  if (reply.stpCancelled) return failed('refused', i18n.t('trading.selfMatchPrevented'), STP_CANCELLED);
  return { outcome: 'placed', orderId: reply.orderId ?? null, fill: readOrderFill(reply), body };
}

function readFailure(error: unknown, isRepeated: boolean): OrderAnswer {
  const isMaintenance = isMaintenanceError(error);
  // In maintenance nobody looks whether the order stands from the time before.
  const mayStand = isOutcomeUnknown(error) || (isMaintenance && isRepeated);
  const afterwards = mayStand ? NETWORK_REQUEST_FAILED_MESSAGE : i18n.t('trading.couldNotPlaceOrder');
  return failed(
    mayStand ? 'unanswered' : 'refused',
    formatPlaceOrderErrorMessage(error),
    rawErrorText(error),
    isMaintenance ? afterwards : undefined,
  );
}

function trackPlaced({ side, tradeType, orderKind, analytics = {} }: TradeOrder) {
  trackAppEvent('order_placed', {
    side,
    action: analytics.action ?? (tradeType === SELL ? 'sell' : 'buy'),
    kind: analytics.kind ?? orderKind,
    surface: analytics.surface ?? 'trade',
    ...(analytics.game && { game: analytics.game }),
  });
}

async function send(sent: SentOrder, order: TradeOrder): Promise<OrderAnswer> {
  const { body, idempotencyKey } = sent;
  let answer: OrderAnswer;
  try {
    answer = readAnswer(await order.submitOrder({ marketNo: body.marketNo, idempotencyKey, body }), body);
  } catch (error) {
    answer = readFailure(error, sent.times > 1);
  }
  if (answer.outcome === 'unanswered') return answer;
  const isFirst = settleSentOrder(sent, answer);
  if (isFirst && answer.outcome === 'placed') trackPlaced(order);
  return answer;
}

const refusedHere = (title: string, body: string): OrderAnswer => {
  showAppAlert(title, body);
  return { outcome: 'refused', failure: null };
};

/**
 * Places one order and tells what became of it. The same wish sent again before there is an answer is the same order,
 * and the first answer counts for both.
 */
export async function submitTradeOrder(order: TradeOrder): Promise<OrderAnswer> {
  const { qty } = order;
  const outcomeId = resolveOutcomeIdForSide(order.outcomes, order.side);
  if (outcomeId === null) {
    return refusedHere(i18n.t('trading.cannotTradeTitle'), i18n.t('trading.noOutcomeFound'));
  }
  if (!Number.isInteger(qty) || qty <= 0) {
    rejected('invalid');
    return refusedHere(i18n.t('trading.invalidQuantityTitle'), i18n.t('trading.invalidQuantityBody'));
  }

  const mine = getSessionNo();
  const body = buildPlaceOrderBody(order, outcomeId);
  const sent = keepSentOrder(order.wish ?? JSON.stringify(body), body);
  const answer = await Promise.race([sent.answered, send(sent, order)]);
  return mine === getSessionNo() ? answer : { outcome: 'unanswered', failure: null };
}

export function showRiskOrderRejectedAlert(): void {
  showAppAlert(i18n.t('trading.riskOrderRejectedTitle'), i18n.t('trading.riskOrderRejectedBody'));
}
