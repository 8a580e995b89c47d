import { trackAppEvent } from '@/api/analytics';
import {
  coercePlaceOrderReply,
  type PlaceOrderAnswer,
  type PlaceOrderCall,
  type PlaceOrderReply,
  type PlaceOrderRequest,
} from '@/api/trading';
import { coerceErrorMessageText, NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { isMaintenanceError } from '@/core/maintenanceGate';
import { readNumberOrNull } from '@/core/read';
import { getSessionNo } from '@/core/session';
import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { resolveOutcomeIdForSide } from '@/market/money';
import { BUY, SELL } from '@/market/orders';
import type { OrderRow, OutcomeRow, TradeSide } from '@/market/types';

import { GIVEN_UP_MS, lookForLostOrders, lookForOrder } from './lookForOrders';
import { buildPlaceOrderBody, type OrderTerms } from './placeOrderBody';
import {
  formatPlaceOrderErrorMessage,
  formatPlaceOrderResponseMessage,
  isRiskOrderRejectedText,
  rawErrorText,
} from './placeOrderTexts';
import { findOutcome, isRefusal, type PressOutcome } from './pressOutcome';
import {
  endOrder,
  isWaitedFor,
  lastTryEndsMs,
  type SentOrder,
  type SentPress,
  takeKey,
  withdraw,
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
 * "unanswered": it may stand at the server, and must not be told as refused. "heldBack": it wasn't placed, since the user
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
      /** Those that it was held back for, where the server's list has told them. */
      earlier?: readonly OrderRow[];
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

function readReply(reply: PlaceOrderReply): OrderAnswer {
  if (isRefusal(reply)) {
    const { message } = reply;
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

function heldBack(shares: number, earlier: readonly (OrderRow | null)[]): OrderAnswer {
  const message = i18n.t('trading.earlierOrderPlaced', { count: shares });
  const found = earlier.filter((row) => row !== null);
  return { outcome: 'heldBack', failure: { message, isRiskRejected: false }, earlier: found };
}

/** For those who would note the order of the press, where another one stands, or nobody knows whose. */
const NO_ORDER = coercePlaceOrderReply({ ok: true });

/** By then the no is meant for the press itself. */
const MOST_NOES = 4;

/** `noes`: how often the server has refused the press so far, when that may have been meant for another one. */
async function send(order: TradeOrder, sent: SentPress, noes = 0): Promise<OrderAnswer> {
  const { body } = sent.press;
  const heard: { outcome: PressOutcome } = { outcome: { is: 'unknown' } };
  async function settle(request: Promise<PlaceOrderAnswer>): Promise<PlaceOrderAnswer> {
    const answer = await request;
    heard.outcome = await findOutcome(sent, answer);
    if (heard.outcome.is === 'placed') return { data: heard.outcome.reply };
    return answer.data && !isRefusal(answer.data) ? { data: NO_ORDER } : answer;
  }

  const { marketNo } = body;
  const { idempotencyKey } = sent.order;
  const answer = await order.submitOrder({ marketNo, idempotencyKey, body, settle }).then(
    (reply) => ({ reply }),
    (error: unknown) => ({ error }),
  );
  const { outcome } = heard;
  if (outcome.is === 'told') return UNTOLD;
  if (outcome.is === 'earlier') return heldBack(outcome.shares, [outcome.row]);
  const isRefusedAgain = outcome.is === 'again' && noes + 1 === MOST_NOES;
  if (outcome.is === 'again' && !isRefusedAgain) {
    if (!isWaitedFor(sent)) return UNTOLD;
    // Refused for the moment, as by a busy server, it keeps the key: the order before it may still be on its way. Two
    // presses that follow each other from key to key would never end, so the last try is under a key of its own.
    const refused = [undefined, sent.order, 'all' as const][noes];
    const anew = await takeKey(body, refused);
    return anew ? send(order, anew, noes + 1) : UNTOLD;
  }
  const mayStand =
    outcome.is === 'unknown' || (isRefusedAgain && 'reply' in answer && !isRefusal(answer.reply));
  if ('error' in answer) return readFailure(answer.error, mayStand);
  return mayStand ? unanswered() : readReply(answer.reply);
}

const refusedHere = (title: string, body: string): OrderAnswer => {
  showAppAlert(title, body);
  return { outcome: 'refused', failure: null };
};

/**
 * Looks first what became of the orders before this one. Gives what the user is told in place of sending it; null when
 * it may go out.
 */
async function tellOfOthers(
  others: readonly SentOrder[],
  { tradeType }: PlaceOrderRequest,
): Promise<OrderAnswer | null> {
  const mine = getSessionNo();
  const looks = await Promise.all(others.map(async (order) => ({ order, seen: await lookForOrder(order) })));
  if (mine !== getSessionNo()) return null;
  let shares = 0;
  const rows: (OrderRow | null)[] = [];
  for (const { order, seen } of looks) {
    if (typeof seen === 'string') continue;
    await endOrder(order, seen);
    shares += seen.shares ?? 0;
    rows.push(seen.row);
  }
  if (shares > 0) return heldBack(shares, rows);
  // More can't be sold than there is. A purchase beside one that may stand waits, but not for ever.
  const mayStand = ({ order, seen }: (typeof looks)[number]) =>
    typeof seen === 'string'
      ? seen === 'unknown' && Math.abs(Date.now() - lastTryEndsMs(order)) < GIVEN_UP_MS // clocks are set back, too
      : seen.shares === null;
  return tradeType === BUY && looks.some(mayStand) ? unanswered() : null;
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
  const body = buildPlaceOrderBody(order, outcomeId);
  // Before anything else: by the time the others are known, one for the same thing may have been answered.
  const sent = await takeKey(body);
  const others = sent && (await tellOfOthers(sent.before, body));
  // After a sign-out it would be the next user who buys.
  if (!sent || mine !== getSessionNo()) return UNTOLD;
  if (others) await withdraw(sent);
  const answer = others ?? (await send(order, sent));
  if (mine !== getSessionNo()) return UNTOLD;
  if (answer.outcome === 'unanswered') void lookForLostOrders();
  if (answer.outcome === 'placed') trackPlaced(order);
  return answer;
}

export function showRiskOrderRejectedAlert(): void {
  showAppAlert(i18n.t('trading.riskOrderRejectedTitle'), i18n.t('trading.riskOrderRejectedBody'));
}
