import { trackAppEvent } from '@/api/analytics';
import {
  coercePlaceOrderReply,
  type PlaceOrderAnswer,
  type PlaceOrderCall,
  type PlaceOrderReply,
  type PlaceOrderRequest,
  replyFromRow,
} from '@/api/trading';
import { getSessionNo } from '@/core/session';
import { showAppAlert } from '@/core/show';
import { i18n } from '@/i18n';
import { resolveOutcomeIdForSide } from '@/market/money';
import { SELL, standingShares } from '@/market/orders';
import type { OrderRow, OutcomeRow, TradeSide } from '@/market/types';

import { lookForLostOrders, lookForOrder, lookOnce } from './lookForOrders';
import { buildPlaceOrderBody, type OrderTerms } from './placeOrderBody';
import { earlierPlaced, readFailure, readRefusal } from './placeOrderTexts';
import { isRefusal, isRepeated, sendUntilKnown, type ServerAnswer } from './sendUntilKnown';
import { closeKey, newPress, type OpenKey, type Press, takeKey, takeTurn, UNTOLD } from './sentOrders';

/** What was filled at once, its money in rupees as the server writes them. */
export type OrderFill = Pick<PlaceOrderReply, 'fillPrice' | 'cost'> & { matchedShares: number };

export interface OrderFailure {
  message: string;
  /** Refused by the account's safety checks, which have an alert of their own. */
  isRiskRejected: boolean;
  /** What stays true once the maintenance that the message tells of is over. */
  messageAfterwards?: string;
}

/** "unanswered": it may stand at the server. "heldBack": the user first has to know that an earlier one stands. */
export type UnplacedOutcome = 'refused' | 'unanswered' | 'heldBack';

/** What became of an order. `shares` are those of the order that the user is told to stand. */
export type OrderAnswer =
  | { outcome: 'placed'; shares: number; orderId: string | null; fill: OrderFill | null }
  | {
      outcome: UnplacedOutcome;
      shares?: number;
      /** Null when there is nobody to tell, or the user has been told. */
      failure: OrderFailure | null;
      /** Those that it was held back for, unless they were told as placed themselves. */
      earlier?: readonly OrderRow[];
    };

export interface OrderToPlace extends Pick<PlaceOrderCall, 'send'> {
  marketNo: string;
  idempotencyKey: string;
  body: PlaceOrderRequest;
}

export interface TradeOrder extends OrderTerms {
  side: TradeSide;
  outcomes: readonly OutcomeRow[];
  /** Sends it: `mutateAsync` of `usePlaceOrderMutation`. */
  submitOrder: (order: OrderToPlace) => Promise<PlaceOrderReply>;
  isGame?: boolean;
  analytics?: { action?: string; kind?: string; surface?: string; game?: string };
}

const rejected = (reason: string) => trackAppEvent('order_rejected', { reason });

function failed(
  outcome: UnplacedOutcome,
  failure: OrderFailure,
  reason = failure.isRiskRejected ? 'risk' : 'other',
): OrderAnswer {
  rejected(reason);
  return { outcome, failure };
}

/** Null where the server doesn't tell it. */
export const readOrderFill = ({ matchedShares, fillPrice, cost }: PlaceOrderReply): OrderFill | null =>
  matchedShares === null ? null : { matchedShares, fillPrice, cost };

function readReply(reply: PlaceOrderReply, shares: number): OrderAnswer {
  if (isRefusal(reply)) return failed('refused', readRefusal(reply.message));
  const message = i18n.t('trading.selfMatchPrevented');
  if (reply.stpCancelled) return failed('refused', { message, isRiskRejected: false }, 'stp');
  return { outcome: 'placed', shares, orderId: reply.orderId, fill: readOrderFill(reply) };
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

/** A server that goes on refusing a repeated request may have listed its order long since. */
async function ask(once: () => Promise<PlaceOrderAnswer>, key: OpenKey): Promise<PlaceOrderAnswer> {
  const answer = await once();
  const found = isRepeated(answer) ? await lookOnce(key) : 'missing';
  return typeof found === 'string' ? answer : { data: replyFromRow(found.row) };
}

interface End {
  /**
   * "earlier": not this order stands, but one that was pressed before. "again": the key is used up, since servers repeat
   * an earlier no, or refuse other terms. "doubted": refused, while another try may still be on its way.
   */
  is: 'own' | 'earlier' | 'again' | 'doubted' | 'unknown';
  answer: PlaceOrderAnswer;
  row?: OrderRow;
}

/** What became of the last press under the key. The answer may be that to an earlier one; then the list decides. */
async function findEnd({ answer, isPlaced, isSure }: ServerAnswer, key: OpenKey): Promise<End> {
  const isAlone = key.presses.length === 1;
  if (isPlaced ? isAlone : isPlaced === false && isSure) return { is: 'own', answer };

  const found = await lookForOrder(key, answer.data?.orderId);
  if (typeof found !== 'string') {
    const { row, press } = found;
    if (standingShares(row) === 0 && !isAlone) return { is: 'again', answer, row };
    if (press !== key.presses.at(-1)) return { is: 'earlier', answer, row };
    return { is: 'own', answer: isPlaced ? answer : { data: replyFromRow(row) }, row };
  }
  if (isPlaced === false && isAlone) return { is: 'doubted', answer };
  // A yes may repeat that to an order which was cancelled since.
  return { is: isPlaced === false && found === 'missing' ? 'again' : 'unknown', answer };
}

/** For those who would note the order of the press, where another one stands. */
const NO_ORDER: PlaceOrderAnswer = { data: coercePlaceOrderReply({ ok: true }) };

function readEnd({ is, answer: { data, error }, row }: End, shares: number): OrderAnswer {
  if (is === 'earlier' && row) return earlierPlaced(standingShares(row), [row]);
  if (is === 'unknown') return failed('unanswered', readFailure(error?.data, true));
  return error ? failed('refused', readFailure(error.data, false)) : readReply(data, shares);
}

/** Sends what was pressed until it is known what became of it. */
async function send(order: TradeOrder, body: PlaceOrderRequest, press: Press): Promise<OrderAnswer> {
  const mine = getSessionNo();
  const key = await takeKey(press);
  if (mine !== getSessionNo()) return UNTOLD;
  let end = { is: 'unknown', answer: NO_ORDER } as End;
  const request = order.submitOrder({
    marketNo: body.marketNo,
    idempotencyKey: key.idempotencyKey,
    body,
    async send(once) {
      end = await findEnd(await sendUntilKnown(() => ask(once, key), key), key);
      return end.is === 'own' ? end.answer : NO_ORDER;
    },
  });
  await request.catch(() => {}); // its end says more
  if (mine !== getSessionNo()) return UNTOLD;
  if (end.is !== 'unknown' && end.is !== 'doubted')
    await closeKey(key, end.row?.orderId ?? end.answer.data?.orderId);
  return end.is === 'again' ? send(order, body, press) : readEnd(end, press.shares);
}

const refusedHere = (title: string, body: string): OrderAnswer => {
  showAppAlert(title, body);
  return { outcome: 'refused', failure: null };
};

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

  const body = buildPlaceOrderBody(order, outcomeId);
  const press = newPress(body);
  const answer = await takeTurn(press, order.isGame === true, () => send(order, body, press));
  if (answer.outcome === 'placed') trackPlaced(order);
  else void lookForLostOrders();
  return answer;
}

export function showRiskOrderRejectedAlert(): void {
  showAppAlert(i18n.t('trading.riskOrderRejectedTitle'), i18n.t('trading.riskOrderRejectedBody'));
}
