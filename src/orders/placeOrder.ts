import { trackAppEvent } from '@/api/analytics';
import type { PlaceOrderAnswer, PlaceOrderCall, PlaceOrderReply, PlaceOrderRequest } from '@/api/trading';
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

import { lookForLostOrders, lookForOrder } from './lookForOrders';
import { buildPlaceOrderBody, type OrderTerms } from './placeOrderBody';
import {
  formatPlaceOrderErrorMessage,
  formatPlaceOrderResponseMessage,
  isRiskOrderRejectedText,
  rawErrorText,
} from './placeOrderTexts';
import {
  awaitOrder,
  leaveOrder,
  ordersBefore,
  restoreSentOrders,
  type SentOrder,
  takeUpOrder,
} from './sentOrders';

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

/**
 * "unanswered": it may stand at the server, and must not be told as refused. "heldBack": it wasn't sent, since the user
 * first has to know that an earlier one stands.
 */
export type UnplacedOutcome = 'refused' | 'unanswered' | 'heldBack';

/** What became of an order. */
export type OrderAnswer =
  | { outcome: 'placed'; orderId: string | null; fill: OrderFill | null }
  | {
      outcome: UnplacedOutcome;
      /** Null when there is nobody to tell, or the user has been told. */
      failure: OrderFailure | null;
    };

export interface OrderToPlace extends Pick<PlaceOrderCall, 'settle'> {
  marketNo: string;
  idempotencyKey: string;
  body: PlaceOrderRequest;
}

export interface TradeOrder extends OrderTerms {
  side: TradeSide;
  outcomes: readonly OutcomeRow[];
  /** Sends it: `mutateAsync` of `usePlaceOrderMutation`. */
  submitOrder: (order: OrderToPlace) => Promise<PlaceOrderReply>;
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

const unanswered = () => failed('unanswered', NETWORK_REQUEST_FAILED_MESSAGE, '');

/** With an order number it was placed, whatever else the answer says. */
const isRefusal = ({ ok, orderId }: PlaceOrderReply) => ok === false && !orderId;

function readAnswer(reply: PlaceOrderReply, mayStand: boolean): OrderAnswer {
  if (isRefusal(reply)) {
    const { message } = reply;
    if (mayStand) return unanswered();
    return failed('refused', formatPlaceOrderResponseMessage(message), coerceErrorMessageText(message));
  }
  if (reply.stpCancelled) return failed('refused', i18n.t('trading.selfMatchPrevented'), STP_CANCELLED);
  return { outcome: 'placed', orderId: reply.orderId ?? null, fill: readOrderFill(reply) };
}

function readFailure(error: unknown, mayStand: boolean): OrderAnswer {
  const isMaintenance = isMaintenanceError(error);
  if (mayStand && !isMaintenance) return unanswered();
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

/** There is nobody to tell, or the user hears it from someone else. */
const UNTOLD: OrderAnswer = { outcome: 'unanswered', failure: null };

async function send(sent: SentOrder, order: TradeOrder): Promise<OrderAnswer> {
  const { body, idempotencyKey } = sent;
  /** A no speaks only for the request that it answers: an earlier one for the order may have been carried out. */
  const mayStand = () => sent.lostAtMs !== null || sent.tries > 1;

  async function settle(request: Promise<PlaceOrderAnswer>): Promise<PlaceOrderAnswer> {
    const known = sent.answered.then((data): PlaceOrderAnswer => ({ data }));
    const answer = await Promise.race([request, known]);
    if (answer.data && !isRefusal(answer.data)) {
      sent.answer(answer.data);
      return answer;
    }
    const isLost = answer.error !== undefined && isOutcomeUnknown(answer.error.data);
    if (isLost) sent.lostAtMs = Date.now();
    if (!mayStand()) return answer;
    const seen = await lookForOrder(sent, true);
    if (seen === 'missing' && !isLost) sent.lostAtMs = null; // then the no is for all of them
    return sent.reply ? { data: sent.reply } : answer;
  }

  try {
    const reply = await order.submitOrder({ marketNo: body.marketNo, idempotencyKey, body, settle });
    return readAnswer(reply, mayStand());
  } catch (error) {
    return readFailure(error, mayStand());
  }
}

const refusedHere = (title: string, body: string): OrderAnswer => {
  showAppAlert(title, body);
  return { outcome: 'refused', failure: null };
};

/**
 * Looks first what became of the orders before this one. Gives what the user is told in place of sending it; null when
 * it may go out.
 */
async function holdBack(sent: SentOrder, press: object): Promise<OrderAnswer | null> {
  const earlier = ordersBefore(sent);
  for (const other of earlier) awaitOrder(other, press);
  const seen = await Promise.all(earlier.map((other) => lookForOrder(other, other === sent)));
  for (const other of earlier) if (other !== sent) leaveOrder(other, press);

  const placed = earlier.filter(({ reply }) => reply && !reply.stpCancelled);
  if (placed.length > 0) {
    const count = placed.reduce((sum, { body }) => sum + body.shares, 0);
    const message = i18n.t('trading.earlierOrderPlaced', { count });
    return { outcome: 'heldBack', failure: { message, isRiskRejected: false } };
  }
  // A sale can't sell more than there is, and the server knows a repeated order by its key.
  const isSafe = sent.body.tradeType === SELL || earlier.includes(sent);
  if (seen.includes('unknown') && !isSafe) return unanswered();
  return null;
}

/** Places one order and tells what became of it. */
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
  await restoreSentOrders();
  const press = {};
  const sent = takeUpOrder(buildPlaceOrderBody(order, outcomeId), press);
  const heldBack = await holdBack(sent, press);
  // After a sign-out it would be the next user who buys.
  const answer = mine === getSessionNo() ? (heldBack ?? (await send(sent, order))) : UNTOLD;
  sent.tries -= 1;
  const isLast = leaveOrder(sent, press);
  if (mine !== getSessionNo()) return UNTOLD;
  if (answer.outcome === 'unanswered') void lookForLostOrders();
  // Who pressed after this one, and waited for the same order, tells what became of it.
  if (!isLast && answer.outcome !== 'refused') return UNTOLD;
  if (answer.outcome === 'placed') trackPlaced(order);
  return answer;
}

export function showRiskOrderRejectedAlert(): void {
  showAppAlert(i18n.t('trading.riskOrderRejectedTitle'), i18n.t('trading.riskOrderRejectedBody'));
}
