/** Placing orders, and what has become of them. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { ApiError } from '@/core/errors';
import {
  isRecord,
  pick,
  readAmount,
  readAmountOrNull,
  readFlag,
  readList,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  readTimeMs,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import { getClockAheadMs, getServerNowMs } from '@/core/serversTime';
import { getSessionNo } from '@/core/session';
import { withDeadline } from '@/core/store/deadline';
import { selectIsOffline } from '@/core/store/network';
import { closedPositionsRefreshRequested } from '@/core/store/ui';
import { userApi as client } from '@/core/userApiClient';
import { i18n } from '@/i18n';
import { CANCELLED, exactOrderInvested, FILLED, mayShow, ownOrderId, standingShares } from '@/market/orders';
import type { OrderRow, PlaceOrderContext, ServerAmount } from '@/market/types';
import { unwrapPlaceOrderContextQueryData } from '@/market/valuationContext';

import { qraftInvokeArgs, qraftQueryFn, qraftReadFn, type QueryResult } from './adapters';
import {
  automationInvalidateTags,
  cancelOrderInvalidateTags,
  placeOrderInvalidateTags,
} from './invalidation';
import { PLACE_ORDER_CONTEXT_STALE_MS } from './liveModes';
import { makeSure } from './makeSure';
import { coerceOutcomeRow, coerceRetailBook, readServerAmount } from './marketRecords';
import { answerEveryPage, heldList, pagedList, readEveryRow } from './paging';
import { coercePortfolioPosition } from './portfolio';
import { sendInTurn } from './pendingChanges';
import { path, requestJson } from './request';

/** Null for a row without an order number, which could be neither shown nor cancelled. */
export function coerceOrderRow(row: UnknownRecord): OrderRow | null {
  const orderId = readText(pick(row, 'orderId', 'order_id'));
  if (!orderId) return null;
  return {
    orderId,
    marketNo: readText(pick(row, 'marketNo', 'market_no')),
    marketTitle: readTextOrNull(row.marketTitle),
    imageUrl: readTextOrNull(row.imageUrl),
    eventType: readTextOrNull(row.eventType),
    eventMetadata: isRecord(row.eventMetadata) ? row.eventMetadata : null,
    outcomeId: readServerAmount(row.outcomeId),
    outcomeKey: readTextOrNull(pick(row, 'outcomeKey', 'outcome_key')),
    side: readTextOrNull(row.side),
    outcomeLabel: readTextOrNull(pick(row, 'outcomeLabel', 'outcome_label')),
    yesOutcomeLabel: readTextOrNull(row.yesOutcomeLabel),
    noOutcomeLabel: readTextOrNull(row.noOutcomeLabel),
    tradeType: readAmount(row.tradeType),
    orderType: readTextOrNull(row.orderType),
    limitPrice: readServerAmount(row.limitPrice),
    shares: readAmount(row.shares),
    matchedShares: readServerAmount(row.matchedShares),
    remainingShares: readAmountOrNull(row.remainingShares),
    availableShares: readAmountOrNull(row.availableShares),
    availableSharesAfterRestingSells: readAmountOrNull(row.availableSharesAfterRestingSells),
    lockedAmount: readServerAmount(row.lockedAmount),
    matchedAmount: readServerAmount(row.matchedAmount),
    returnedAmount: readServerAmount(row.returnedAmount),
    exactAvgMatchPrice: readServerAmount(row.exactAvgMatchPrice),
    avgMatchPrice: readServerAmount(row.avgMatchPrice),
    settlementPnl: readServerAmount(row.settlementPnl),
    unrealizedPnl: readServerAmount(row.unrealizedPnl),
    realizedPnl: readServerAmount(pick(row, 'realizedPnl', 'realizedPnL')),
    realizedGrossPnl: readServerAmount(row.realizedGrossPnl),
    status: readAmount(row.status),
    cancelReason: readTextOrNull(row.cancelReason),
    targetLotTradeId: readTextOrNull(row.targetLotTradeId),
    hasBookProfit: readFlag(row.hasBookProfit),
    hasStopLoss: readFlag(row.hasStopLoss),
    _isFullyExited: row._isFullyExited === true,
    expiryType: readTextOrNull(row.expiryType),
    expiresAt: readTextOrNull(row.expiresAt),
    createdAt: readTextOrNull(row.createdAt),
    updatedAt: readTextOrNull(row.updatedAt),
  };
}

export interface OrdersPage {
  data: OrderRow[];
  total: number;
  /** When all of a list that grows was last asked for. */
  wholeAtMs?: number;
}

export function coerceOrders(body: unknown): OrdersPage {
  const { data, total } = readRecord(body);
  return { data: readList(data, coerceOrderRow), total: readAmount(total) };
}

const flagOrNull = (value: unknown) => (typeof value === 'boolean' ? value : null);

/** `ok` is true only for a context that can be used. Automations and lots have readers of their own. */
export function coercePlaceOrderContext(body: unknown): PlaceOrderContext {
  const context = readRecord(unwrapPlaceOrderContextQueryData(body));
  const data = readRecord(context.data);
  return {
    ok: context.ok === true,
    data: {
      status: readTextOrNull(data.status),
      outcomes: readList(data.outcomes, coerceOutcomeRow),
      bonusAllowed: flagOrNull(data.bonusAllowed),
      automationsEnabled: flagOrNull(data.automationsEnabled),
      automations: data.automations,
      positions: readEveryRow(data.positions, coercePortfolioPosition),
    },
    wallets: readEveryRow(context.wallets, (wallet) => ({
      walletType: readText(pick(wallet, 'walletType', 'wallet_type')),
      balanceMinor: readServerAmount(pick(wallet, 'balanceMinor', 'balance_minor')),
      balance: readServerAmount(wallet.balance),
    })),
    positions: readEveryRow(context.positions, coercePortfolioPosition),
    openOrders: readList(context.openOrders, coerceOrderRow),
    retailBook: coerceRetailBook(context.retailBook),
    automations: context.automations,
    automationsEnabled: flagOrNull(context.automationsEnabled),
    lots: context.lots,
  };
}

/** A trade that filled a part of an order. */
export interface OrderMatch {
  tradeId: string;
  matchedPrice: ServerAmount | null;
  matchedShares: number;
  totalAmount: ServerAmount | null;
}

export function coerceOrderMatches(body: unknown): { data: OrderMatch[] } {
  return {
    data: readList(readRecord(body).data, (row) => ({
      tradeId: readText(row.tradeId),
      matchedPrice: readServerAmount(row.matchedPrice),
      matchedShares: readAmount(row.matchedShares),
      totalAmount: readServerAmount(row.totalAmount),
    })),
  };
}

const PROFIT_STATES = ['held', 'released', 'forfeited', 'reversed'] as const;

/** Where the money of a sale is, in paise. */
export interface SellProfit {
  principalMinor: number | null;
  feeMinor: number | null;
  /** The fee is an estimate, taken after the settlement. */
  feeIsProjected: boolean;
  heldMinor: number | null;
  releasedMinor: number | null;
  forfeitedMinor: number | null;
  reversedMinor: number | null;
  status: (typeof PROFIT_STATES)[number] | 'none';
}

export function coerceSellProfit(body: unknown): { sellProfit: SellProfit | null } {
  const profit = readRecord(body).sellProfit;
  if (!isRecord(profit)) return { sellProfit: null };
  return {
    sellProfit: {
      principalMinor: readAmountOrNull(profit.principalMinor),
      feeMinor: readAmountOrNull(profit.feeMinor),
      feeIsProjected: readFlag(profit.feeIsProjected),
      heldMinor: readAmountOrNull(profit.heldMinor),
      releasedMinor: readAmountOrNull(profit.releasedMinor),
      forfeitedMinor: readAmountOrNull(profit.forfeitedMinor),
      reversedMinor: readAmountOrNull(profit.reversedMinor),
      status: readOneOf(profit.status, PROFIT_STATES, 'none'),
    },
  };
}

export interface AutomationLeg {
  price: string;
  shares: number;
}

interface AutomationLegs {
  bookProfit?: AutomationLeg;
  stopLoss?: AutomationLeg;
}

export interface PlaceOrderRequest {
  marketNo: string;
  outcomeId: string;
  /** 1 buys, 2 sells. */
  tradeType: 1 | 2;
  orderType: string;
  /** With two decimals. */
  limitPrice?: string;
  shares: number;
  expiryType?: string;
  expiresAt: string | null;
  automations?: AutomationLegs;
  /** The buy order whose shares are sold. */
  closeOrderId?: string;
}

export interface PlaceOrderCall {
  body: PlaceOrderRequest;
  /** Keeps a request that is sent again from placing a second order. */
  header: { 'Idempotency-Key': string };
  /** Sends it by means of `once`, as often as it takes; until then it is still being placed. */
  send?: (once: () => Promise<PlaceOrderAnswer>) => Promise<PlaceOrderAnswer>;
}

export interface PlaceOrderReply {
  ok: boolean;
  orderId: string | null;
  /** Why the order was refused: a text, or a record that holds one. */
  message: unknown;
  /** The order would have traded against one of the user's own. */
  stpCancelled: boolean;
  /** Null when the server doesn't tell. */
  matchedShares: number | null;
  fillPrice: string | null;
  cost: string | null;
}

export type PlaceOrderAnswer = QueryResult<PlaceOrderReply>;

export function coercePlaceOrderReply(body: unknown): PlaceOrderReply {
  const reply = readRecord(body);
  const orderId = readTextOrNull(reply.orderId);
  return {
    // An answer that says nothing at all is no order.
    ok: readFlag(reply.ok, orderId !== null),
    orderId,
    message: reply.message ?? null,
    stpCancelled: readFlag(reply.stpCancelled),
    matchedShares: readAmountOrNull(reply.matchedShares),
    fillPrice: readTextOrNull(reply.fillPrice),
    cost: readTextOrNull(reply.cost),
  };
}

/** What the server would have answered to an order that stands in its list. */
export function replyFromRow(row: OrderRow): PlaceOrderReply {
  const { orderId, matchedShares, cancelReason } = row;
  const isFilled = readAmount(matchedShares) > 0;
  const stpCancelled = cancelReason === 'stp_cancelled' && !isFilled;
  if (standingShares(row) === 0 && !stpCancelled)
    return coercePlaceOrderReply({ ok: false, message: i18n.t('trading.orderCancelledToast') });
  const fillPrice = row.avgMatchPrice ?? row.limitPrice;
  const fill = isFilled && { fillPrice, cost: exactOrderInvested(row).toFixed(2) };
  return coercePlaceOrderReply({ ok: true, orderId, stpCancelled, matchedShares, ...fill });
}

/** An answer that says nothing leaves open whether the order stands, so it fails like the network. */
function requirePlaceOrderReply(body: unknown): PlaceOrderReply {
  const reply = coercePlaceOrderReply(body);
  const { ok, message } = readRecord(body);
  if (!reply.ok && !reply.stpCancelled && (ok ?? message ?? null) === null) {
    throw new ApiError('No answer to the order', 0, body);
  }
  return reply;
}

export interface AttachAutomationsRequest extends AutomationLegs {
  marketNo: string;
  outcomeId: string;
}

interface AutomationOfMarket {
  automationNo: string;
  marketNo: string;
}

const AUTOMATIONS = '/v1/trading/automations';

export const attachAutomations = (body: AttachAutomationsRequest): Promise<unknown> =>
  requestJson('gated', AUTOMATIONS, { method: 'POST', body });

export const patchAutomation = async (automationNo: string, body: AutomationLeg): Promise<unknown> =>
  requestJson('gated', AUTOMATIONS + path`/${automationNo}`, { method: 'PATCH', body });

export const cancelAutomation = async (automationNo: string): Promise<unknown> =>
  requestJson('gated', AUTOMATIONS + path`/${automationNo}/cancel`, { method: 'POST' });

const ENDED = ['triggered', 'cancelled', 'expired', 'failed'];
const isActive = ({ status }: UnknownRecord) => !ENDED.includes(readText(status));

/** Those of a market, as the server has them right now. */
async function readAutomations(marketNo: string): Promise<UnknownRecord[]> {
  const path = { marketNo };
  const { data } = await client().v1.tradingControllerPlaceOrderContext(qraftInvokeArgs({ path }));
  const context = coercePlaceOrderContext(data);
  const lists = [context.automations, context.data?.automations];
  return lists.flatMap((list) => readEveryRow(list, (row) => row));
}

/** One that has begun to sell, or has sold, can't be switched off any more. */
export function isSwitchedOff(automations: UnknownRecord[], automationNo: string): boolean | null {
  const rows = automations.filter((row) => row.automationNo === automationNo);
  if (rows.every(({ status }) => status === 'cancelled')) return true;
  return rows.some(({ status }) => status === 'triggering' || status === 'triggered') ? false : null;
}

const isLeg = (row: UnknownRecord, { price, shares }: AutomationLeg) =>
  readAmount(row.triggerPrice) === Number(price) && readAmount(row.shares) === shares;

/** One after another: a price that is changed again while its answer is looked for would seem never to have been set. */
const changeAutomations = (
  api: BaseQueryApi,
  request: { marketNo: string },
  send: () => Promise<unknown>,
  isMade: (automations: UnknownRecord[]) => boolean | null,
  doubts: { doubtsRefusal?: boolean } = {},
) =>
  sendInTurn(`automations ${request.marketNo}`, api.signal, () =>
    makeSure(api, request, {
      ...doubts,
      send: async () => readRecord(await send()),
      find: async () => {
        const found = isMade(await readAutomations(request.marketNo));
        return found ? {} : found;
      },
    }),
  );

interface StartedMutation {
  dispatch: (action: ReturnType<typeof closedPositionsRefreshRequested>) => unknown;
  queryFulfilled: PromiseLike<{ data: { ok?: unknown } }>;
}

/** What was accepted may have closed a position. */
async function refreshClosedPositions<Request>(
  _request: Request,
  { dispatch, queryFulfilled }: StartedMutation,
) {
  try {
    const { data } = await queryFulfilled;
    if (data.ok !== false) dispatch(closedPositionsRefreshRequested());
  } catch {
    // Refused. Whoever sent it says so.
  }
}

interface TradesQuery {
  orderId?: string;
  orderIds?: string;
  marketNo?: string;
  limit: number;
}

const listTrades = ({ limit, ...of }: TradesQuery) =>
  client().v1.tradingControllerListTrades(qraftInvokeArgs({ query: { ...of, limit, offset: 0 } }));

export interface OrdersQuery {
  marketNo?: string;
  limit?: number;
  offset?: number;
  matchStatus?: string;
}

/**
 * The user's orders in a market as the server lists them right now, and how far the phone's clock runs ahead of the
 * server's.
 */
export async function readCurrentOrders(
  marketNo: string,
): Promise<{ orders: OrderRow[]; clockAheadMs: number }> {
  const query = { marketNo, limit: 200, offset: 0 };
  const { data, response } = await client().v1.tradingControllerListOrders(qraftInvokeArgs({ query }));
  // Read as an empty list, an answer without one would say that an order was never placed.
  if (!Array.isArray(readRecord(data).data)) throw new ApiError('No list of orders', 0, data);
  const serverMs = readTimeMs(response.headers.get('Date'));
  // Browsers hide it where the API has another address than the page.
  const clockAheadMs = serverMs === null ? getClockAheadMs() : Date.now() - serverMs;
  return { orders: coerceOrders(data).data, clockAheadMs };
}

/** What became of orders of a market: null for one that is open still, or isn't listed. */
async function readEnds(
  marketNo: string,
  orderIds: readonly string[],
): Promise<('cancelled' | 'filled' | null)[]> {
  const { orders } = await readCurrentOrders(marketNo);
  return orderIds.map((orderId) => {
    const parts = orders.filter((row) => ownOrderId(row.orderId) === ownOrderId(orderId));
    if (parts.some(({ status }) => CANCELLED.includes(status))) return 'cancelled';
    return parts.length > 0 && parts.every(({ status }) => status === FILLED) ? 'filled' : null;
  });
}

/** The list trails a cancel by so much at most. */
const CANCELLED_AFTER_MS = 4000;
const LOOK_AGAIN_MS = 1000;

/** Waits until none of them is open any more, or nothing more can come of it. */
async function countCancelled(marketNo: string, orderIds: readonly string[]): Promise<number> {
  const mine = getSessionNo();
  const endsAtMs = Date.now() + CANCELLED_AFTER_MS;
  let cancelled = 0;
  for (;;) {
    const ends = await withDeadline(readEnds(marketNo, orderIds), endsAtMs - Date.now()).catch(() => null);
    if (ends) cancelled = ends.filter((end) => end === 'cancelled').length;
    const isOver = ends?.every((end) => end !== null) || Date.now() + LOOK_AGAIN_MS > endsAtMs;
    if (isOver || mine !== getSessionNo()) return cancelled;
    await new Promise((resolve) => setTimeout(resolve, LOOK_AGAIN_MS));
  }
}

const readOrders = (query: OrdersQuery) =>
  qraftReadFn(() => client().v1.tradingControllerListOrders(qraftInvokeArgs({ query })), coerceOrders);

const MOST_ORDERS = 200;

/** Whole pages, as many as are wanted and fit into an answer. */
function readOrderPages({ limit = MOST_ORDERS, ...query }: OrdersQuery, wanted = limit) {
  const pages = Math.min(Math.ceil(wanted / limit), Math.floor(MOST_ORDERS / limit));
  return readOrders({ ...query, limit: Math.max(pages, 1) * limit });
}

const orderPages = pagedList('data', readOrderPages);

/** So long an order that is over is taken for over. */
const OVER_MS = 30_000;

/** Also what has just changed: the servers' lots trail a fill, which reads as sold until they have it. */
const mayYetShow = (order: OrderRow) =>
  mayShow(order) || Math.abs(getServerNowMs() - (readTimeMs(order.updatedAt) ?? 0)) < OVER_MS;

/** Asks anew for the first page, and for whatever else of a list can still show. Null when the list has moved meanwhile. */
async function refreshOrders(query: OrdersQuery, held: OrdersPage): Promise<QueryResult<OrdersPage> | null> {
  const orders = [...held.data];
  let offset = 0;
  while (offset >= 0) {
    const wanted = orders.slice(offset, offset + MOST_ORDERS).findLastIndex(mayYetShow) + 1;
    const answer = await readOrderPages({ ...query, offset }, wanted);
    if (answer.error) return answer;
    const { data, total } = answer.data;
    if (total !== held.total || data[0]?.orderId !== orders[offset]?.orderId) return null;
    orders.splice(offset, data.length, ...data);
    const end = offset + data.length;
    offset = orders.findIndex((order, at) => at >= end && mayYetShow(order));
  }
  return { data: { ...held, data: orders } };
}

/**
 * Most of a long list is over, and all of it is read anew whenever prices move. So what is over isn't asked for again for a
 * while, and behind a page of nothing else the next one is as long as an answer can be.
 */
async function readGrowingOrders(query: OrdersQuery, api: BaseQueryApi): Promise<QueryResult<OrdersPage>> {
  const { offset = 0, limit = MOST_ORDERS } = query;
  const startMs = Date.now();
  const held = offset > 0 ? heldList<OrdersPage>(api) : undefined;
  const wholeAtMs = held?.wholeAtMs ?? 0;

  if (held && held.data.length > offset && startMs - wholeAtMs < OVER_MS) {
    const refreshed = await refreshOrders(query, held);
    if (refreshed) return refreshed;
  }
  const isNextPage = held?.data.length === offset;
  const isBehindPast = isNextPage && !held.data.slice(-limit).some(mayShow);
  const pageQuery = { ...query, limit: isBehindPast ? MOST_ORDERS : limit };
  const answer: QueryResult<OrdersPage> = await orderPages.queryFn(pageQuery, api);
  return answer.error ? answer : { data: { ...answer.data, wholeAtMs: isNextPage ? wholeAtMs : startMs } };
}

/** Asks for page after page until all are there, or until one brings nothing new, whatever its total says. */
async function readAllOrders(query: OrdersQuery): Promise<QueryResult<OrdersPage>> {
  const orders: OrderRow[] = [];
  for (;;) {
    const page = await readOrders({ ...query, offset: orders.length });
    if (page.error) return page;
    const { data, total } = page.data;
    // A new order moves all others down, and the next page begins with some that are known.
    const known = new Set(orders.map(({ orderId }) => orderId));
    const more = data.filter(({ orderId }) => !known.has(orderId));
    orders.push(...more);
    if (more.length === 0 || orders.length >= total) return { data: { data: orders, total } };
  }
}

export const tradingApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getPlaceOrderContext: build.query<PlaceOrderContext, string>({
      queryFn: (marketNo) =>
        qraftReadFn(
          () => client().v1.tradingControllerPlaceOrderContext(qraftInvokeArgs({ path: { marketNo } })),
          coercePlaceOrderContext,
        ),
      providesTags: (_context, _error, marketNo) => [
        { type: TAG.PlaceOrderContext, id: tagId(marketNo) },
        { type: TAG.Wallet, id: 'LIST' }, // it says what there is to spend
      ],
      keepUnusedDataFor: PLACE_ORDER_CONTEXT_STALE_MS / 1000,
    }),
    getOrders: build.query<OrdersPage, OrdersQuery>({
      // A market's orders are set off against each other: without the oldest, sales would take their shares from younger buys.
      queryFn: (query) => (query.marketNo ? readAllOrders(query) : readOrders(query)),
      providesTags: [{ type: TAG.Orders, id: 'LIST' }],
      keepUnusedDataFor: 60,
    }),
    getOrdersInfinite: build.query<OrdersPage, OrdersQuery>({
      ...orderPages,
      queryFn: readGrowingOrders,
      providesTags: [
        { type: TAG.Orders, id: 'LIST' },
        { type: TAG.Orders, id: 'PAGES' },
      ],
      keepUnusedDataFor: 60,
    }),
    getOrderMatches: build.query<{ data: OrderMatch[] }, string>({
      queryFn: (orderId) => qraftReadFn(() => listTrades({ orderId, limit: 200 }), coerceOrderMatches),
      providesTags: (_matches, _error, orderId) => [{ type: TAG.Orders, id: tagId(`MATCHES:${orderId}`) }],
      keepUnusedDataFor: 60,
    }),
    getSellProfitForOrders: build.query<{ sellProfit: SellProfit | null }, string[]>({
      queryFn: (orderIds) =>
        qraftReadFn(() => listTrades({ orderIds: orderIds.join(), limit: 1 }), coerceSellProfit),
      providesTags: (_profit, _error, orderIds) => [
        { type: TAG.Orders, id: tagId(`SELL_PROFIT_ORDERS:${orderIds.join()}`) },
      ],
      keepUnusedDataFor: 60,
    }),
    getSellProfitForMarket: build.query<{ sellProfit: SellProfit | null }, string>({
      queryFn: (marketNo) => qraftReadFn(() => listTrades({ marketNo, limit: 1 }), coerceSellProfit),
      providesTags: (_profit, _error, marketNo) => [
        { type: TAG.Orders, id: tagId(`SELL_PROFIT_MARKET:${marketNo}`) },
      ],
      keepUnusedDataFor: 60,
    }),

    placeOrder: build.mutation<PlaceOrderReply, PlaceOrderCall>({
      queryFn: ({ send = (once) => once(), ...order }) =>
        send(() =>
          qraftQueryFn(
            () => client().v1.tradingControllerPlace(qraftInvokeArgs(order)),
            requirePlaceOrderReply,
          ),
        ),
      invalidatesTags: (_reply, _error, { body }) => placeOrderInvalidateTags(body.marketNo ?? ''),
      onQueryStarted: refreshClosedPositions,
    }),
    cancelOrder: build.mutation<UnknownRecord, { orderId: string; marketNo: string }>({
      queryFn: (order, api) =>
        makeSure(api, order, {
          send: async () => {
            const { orderId, marketNo } = order;
            const request = qraftInvokeArgs({ path: { orderId }, body: { marketNo } });
            return readRecord((await client().v1.tradingControllerCancel(request)).data);
          },
          doubtsRefusal: true,
          find: async () => {
            const [end] = await readEnds(order.marketNo, [order.orderId]);
            if (end === 'cancelled') return {};
            return end === 'filled' ? false : null;
          },
        }),
      invalidatesTags: (_reply, _error, { marketNo }) => cancelOrderInvalidateTags(marketNo),
    }),
    batchCancelOrders: build.mutation<{ cancelled: number }, { marketNo: string; orderIds: string[] }>({
      queryFn: async (body, { getState }) => {
        const result = await qraftQueryFn(
          () => client().v1.tradingControllerBatchCancel(qraftInvokeArgs({ body })),
          (reply) => ({ cancelled: readAmount(readRecord(reply).cancelled) }),
        );
        const isOffline = selectIsOffline(getState() as Parameters<typeof selectIsOffline>[0]);
        if (isOffline || result.data?.cancelled === body.orderIds.length) return result;
        // The others may have been cancelled by another try, or have been bought.
        const cancelled = await countCancelled(body.marketNo, body.orderIds);
        return cancelled > 0 ? { data: { cancelled } } : result;
      },
      invalidatesTags: (_reply, _error, { marketNo }) => cancelOrderInvalidateTags(marketNo),
    }),

    attachAutomations: build.mutation<UnknownRecord, AttachAutomationsRequest>({
      queryFn: (body, api) =>
        changeAutomations(
          api,
          body,
          () => attachAutomations(body),
          (automations) => {
            const active = automations.filter(isActive);
            const isThere = (kind: string, leg?: AutomationLeg) =>
              !leg ||
              active.some(
                (row) => row.kind === kind && String(row.outcomeId) === body.outcomeId && isLeg(row, leg),
              );
            return (isThere('book_profit', body.bookProfit) && isThere('stop_loss', body.stopLoss)) || null;
          },
          { doubtsRefusal: true }, // the network may send it twice, and a leg is attached only once
        ),
      invalidatesTags: (_reply, _error, { marketNo }) => automationInvalidateTags(marketNo),
      onQueryStarted: refreshClosedPositions,
    }),
    patchAutomation: build.mutation<UnknownRecord, AutomationOfMarket & { body: AutomationLeg }>({
      queryFn: (change, api) =>
        changeAutomations(
          api,
          change,
          () => patchAutomation(change.automationNo, change.body),
          (automations) =>
            automations.some(
              (row) => row.automationNo === change.automationNo && isActive(row) && isLeg(row, change.body),
            ) || null,
        ),
      invalidatesTags: (_reply, _error, { marketNo }) => automationInvalidateTags(marketNo),
      onQueryStarted: refreshClosedPositions,
    }),
    cancelAutomation: build.mutation<UnknownRecord, AutomationOfMarket>({
      queryFn: (change, api) =>
        changeAutomations(
          api,
          change,
          () => cancelAutomation(change.automationNo),
          (automations) => isSwitchedOff(automations, change.automationNo),
        ),
      invalidatesTags: (_reply, _error, { marketNo }) => automationInvalidateTags(marketNo),
      onQueryStarted: refreshClosedPositions,
    }),
  }),
});

answerEveryPage(tradingApi.endpoints.getOrdersInfinite);

/** Placing, cancelling and automating have an accessor of their own, under the plain name, that does more. */
export const {
  useGetPlaceOrderContextQuery,
  useGetOrdersQuery,
  useGetOrderMatchesQuery,
  useLazyGetOrderMatchesQuery,
  useLazyGetSellProfitForOrdersQuery,
  useLazyGetSellProfitForMarketQuery,
  usePlaceOrderMutation: usePlaceOrderRtkMutation,
  useCancelOrderMutation: useCancelOrderRtkMutation,
  useBatchCancelOrdersMutation: useBatchCancelOrdersRtkMutation,
  useAttachAutomationsMutation: useAttachAutomationsRtkMutation,
  usePatchAutomationMutation: usePatchAutomationRtkMutation,
  useCancelAutomationMutation: useCancelAutomationRtkMutation,
} = tradingApi;
