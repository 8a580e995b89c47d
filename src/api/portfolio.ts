/** What the user holds, held and earned, and every movement of the money. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import {
  isRecord,
  pick,
  readAmount,
  readAmountOrNull,
  readFlag,
  readOneOf,
  readOptionalText,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';
import type { PortfolioPosition, ServerAmount } from '@/market/types';

import { qraftInvokeArgs, qraftReadFn, type QueryResult } from './adapters';
import { readServerAmount } from './marketRecords';
import { answerEveryPage, heldList, isOtherPage, pagedList, readEveryRow, withoutPage } from './paging';
import { FAILURE, requestJson } from './request';

/**
 * Null stands for a figure that the answer leaves out, so that it can be told from a real zero.
 */
type Amount = ServerAmount | null;

export interface PortfolioEarnings {
  wallet: { balance: Amount; locked: Amount };
  cashFlow: {
    /** The part of the balance that was paid in, and the part that was won; only the latter can be withdrawn. */
    availablePrincipal: Amount;
    availableWinnings: Amount;
    deposits: Amount;
    withdrawals: Amount;
  };
  tradingPnl: {
    total: Amount;
    markets: { winnings: Amount; realized: Amount; unrealized: Amount; marketPayouts: Amount };
  };
  /** The server capped some markets, so the totals may be incomplete. */
  truncated: boolean;
}

export interface PortfolioSummary {
  invested: Amount;
  currentValue: Amount;
  unrealizedPnl: Amount;
  totalPnl: Amount;
  portfolioValue: Amount;
}

/** Amounts are rupees, mostly as texts that may hold commas or a rupee sign. */
export interface PortfolioDashboard {
  userId: string;
  wallet: { buyingPower: Amount; balance: Amount; onHold: Amount; locked: Amount } | null;
  summary: PortfolioSummary | null;
  earnings: PortfolioEarnings | null;
}

/**
 * Each level goes through readRecord, so a missing part still gives the whole shape: `{}` ends as
 * an object whose amounts are null, and tradingPnl.markets can be read without checks on the way.
 */
function coerceEarnings(value: unknown): PortfolioEarnings {
  const earnings = readRecord(value);
  const wallet = readRecord(earnings.wallet);
  const cashFlow = readRecord(earnings.cashFlow);
  const tradingPnl = readRecord(earnings.tradingPnl);
  const markets = readRecord(tradingPnl.markets);
  return {
    wallet: { balance: readServerAmount(wallet.balance), locked: readServerAmount(wallet.locked) },
    cashFlow: {
      availablePrincipal: readServerAmount(cashFlow.availablePrincipal),
      availableWinnings: readServerAmount(cashFlow.availableWinnings),
      deposits: readServerAmount(cashFlow.deposits),
      withdrawals: readServerAmount(cashFlow.withdrawals),
    },
    tradingPnl: {
      total: readServerAmount(tradingPnl.total),
      markets: {
        winnings: readServerAmount(markets.winnings),
        realized: readServerAmount(markets.realized),
        unrealized: readServerAmount(markets.unrealized),
        // Older servers have the second name.
        marketPayouts: readServerAmount(pick(markets, 'marketPayouts', 'settlementPayouts')),
      },
    },
    truncated: readFlag(earnings.truncated),
  };
}

function coerceSummary(value: unknown): PortfolioSummary {
  const summary = readRecord(value);
  return {
    invested: readServerAmount(summary.invested),
    currentValue: readServerAmount(summary.currentValue),
    unrealizedPnl: readServerAmount(summary.unrealizedPnl),
    totalPnl: readServerAmount(summary.totalPnl),
    portfolioValue: readServerAmount(summary.portfolioValue),
  };
}

/**
 * A missing part becomes null as a whole, while one that is there but empty becomes an object of
 * null amounts. So `{}` gives earnings as null, and `{ earnings: {} }` gives earnings whose
 * availableWinnings is null. The isRecord checks have to stay in front of the coercers, which
 * would make an object even of a missing part.
 */
export function coercePortfolioDashboard(body: unknown): PortfolioDashboard {
  const { userId, wallet, summary, earnings } = readRecord(body);
  return {
    userId: readText(userId),
    wallet: isRecord(wallet)
      ? {
          buyingPower: readServerAmount(wallet.buyingPower),
          balance: readServerAmount(wallet.balance),
          onHold: readServerAmount(wallet.onHold),
          locked: readServerAmount(wallet.locked),
        }
      : null,
    summary: isRecord(summary) ? coerceSummary(summary) : null,
    earnings: isRecord(earnings) ? coerceEarnings(earnings) : null,
  };
}

/** Still to be read by `coercePortfolioDashboard`. */
export const fetchPortfolioDashboard = (signal?: AbortSignal): Promise<unknown> =>
  requestJson('gated', '/v1/portfolio', { signal, failure: FAILURE.exactText });

/** Earnings and summary also have addresses of their own, where they stand beside the account they belong to. */
interface OfAccount {
  ok: boolean;
  userId: string;
}

/**
 * Widens a reader of figures by the account fields of the same body. The figures are spread last,
 * so they would win if a coercer ever returned a field named ok or userId.
 */
function ofAccount<Figures>(coerce: (body: unknown) => Figures) {
  return (body: unknown): Figures & OfAccount => {
    const { ok, userId } = readRecord(body);
    return { ok: readFlag(ok, true), userId: readText(userId), ...coerce(body) };
  };
}

const SIDES = ['yes', 'no'] as const;
/**
 * A holding may be mixed, but a winner is yes or no: side is read against this list, winnerSide
 * against SIDES.
 */
const SHOWN_SIDES = [...SIDES, 'mixed'] as const;

/**
 * Reads one row of the open or the closed list; some fields are looked up under a camel case and a
 * snake case name. Sparkline points that read as null are dropped, so the array can be shorter
 * than the one sent and its indexes need not match. A sparkline that is no array becomes null, and
 * so does a display that is no object.
 */
export function coercePortfolioPosition(row: UnknownRecord): PortfolioPosition {
  const display = readRecord(row.display);
  return {
    marketNo: readOptionalText(pick(row, 'marketNo', 'market_no')),
    outcomeId: readServerAmount(row.outcomeId),
    outcomeKey: readTextOrNull(pick(row, 'outcomeKey', 'outcome_key')),
    outcomeLabel: readTextOrNull(pick(row, 'outcomeLabel', 'outcome_label')),
    side: readOneOf(row.side, SHOWN_SIDES, null),
    marketTitle: readTextOrNull(row.marketTitle),
    eventTitle: readTextOrNull(row.eventTitle),
    eventNo: readTextOrNull(row.eventNo),
    eventType: readTextOrNull(row.eventType),
    casinoGame: readTextOrNull(row.casinoGame),
    display: isRecord(row.display)
      ? {
          kind: readOptionalText(display.kind),
          ticker: readOptionalText(display.ticker),
          short: readOptionalText(display.short),
          color: readOptionalText(display.color),
        }
      : null,
    sparkline: Array.isArray(row.sparkline) ? row.sparkline.map(readAmountOrNull).filter(isKnown) : null,
    imageUrl: readTextOrNull(row.imageUrl),
    eventMetadata: isRecord(row.eventMetadata) ? row.eventMetadata : null,
    marketStatus: readTextOrNull(row.marketStatus),
    lastTradeAt: readTextOrNull(row.lastTradeAt),
    netShares: readServerAmount(row.netShares),
    avgCost: readServerAmount(row.avgCost),
    costBasis: readServerAmount(row.costBasis),
    currentPrice: readServerAmount(row.currentPrice),
    realizedPnl: readServerAmount(row.realizedPnl),
    unrealizedPnlPct: readAmountOrNull(row.unrealizedPnlPct),
    totalInvested: readServerAmount(row.totalInvested),
    totalReturns: readServerAmount(row.totalReturns),
    totalGrossReturns: readServerAmount(row.totalGrossReturns),
    outcomesHeld: readAmountOrNull(row.outcomesHeld),
    closeReason: readTextOrNull(row.closeReason),
    winnerSide: readOneOf(row.winnerSide, SIDES, null),
    winnerLabel: readTextOrNull(row.winnerLabel),
  };
}

/**
 * Compares with null, because a plain truth test would also drop a price of 0 from the sparkline.
 */
const isKnown = (value: number | null) => value !== null;

export interface PortfolioPositionsPage {
  positions: PortfolioPosition[];
  /** Of all closed markets, not only of those on the page. */
  summary: { totalInvested: Amount; totalReturns: Amount } | null;
  /**
   * Goes back as the cursor of the next request; null ends the list.
   */
  nextCursor: string | null;
}

/**
 * Reads the pages of both position lists, and profiles.ts uses it for another user's closed
 * positions.
 */
export function coercePortfolioPositions(body: unknown): PortfolioPositionsPage {
  const { positions, summary, nextCursor } = readRecord(body);
  return {
    positions: readEveryRow(positions, coercePortfolioPosition),
    summary: isRecord(summary)
      ? {
          totalInvested: readServerAmount(summary.totalInvested),
          totalReturns: readServerAmount(summary.totalReturns),
        }
      : null,
    nextCursor: readTextOrNull(nextCursor),
  };
}

/**
 * Anything that is no text counts as empty, so the merge key keeps its six fields whatever is
 * missing.
 */
const textOrEmpty = (value: unknown) => (typeof value === 'string' ? value : '');

/** Tells closed positions apart; a market can be closed more than once. */
export function closedPositionMergeKey(position: PortfolioPosition, index: number): string {
  // A market a with returns of '1' and nothing else known gives `a|||||1`. Since the amounts are
  // part of the key, a row whose returns changed counts as a new one: merging cannot update a held
  // row, and readClosedList builds the list anew for that. The index matters only to rows without
  // a market number.
  const { marketNo, outcomeId, closeReason, lastTradeAt, totalInvested, totalReturns } = position;
  return [
    marketNo ?? `idx:${index}`,
    String(outcomeId ?? ''),
    ...[closeReason, lastTradeAt, totalInvested, totalReturns].map(textOrEmpty),
  ].join('|');
}

/** The page's own summary and cursor, with its new positions behind those held. */
function withClosedPage(held: PortfolioPositionsPage, page: PortfolioPositionsPage): PortfolioPositionsPage {
  // A copy, because the held list may be the very object in the cache, which must not be changed
  // in place.
  const positions = [...held.positions];
  // `map` hands over the index as the second argument, so rows without a market number get keys by
  // their place.
  const keys = new Set(positions.map(closedPositionMergeKey));
  for (const position of page.positions) {
    // The length is the place that the row would take. With three rows held, a row without a
    // market number gets `idx:3`, which none of those before it can have, so it is added and not
    // taken for a repeat.
    const key = closedPositionMergeKey(position, positions.length);
    if (keys.has(key)) continue;
    keys.add(key);
    positions.push(position);
  }
  // The order matters: the page brings its summary and cursor, then the merged rows replace its
  // own.
  return { ...page, positions };
}

export interface ActivityItem {
  createdAt: string;
  category: string;
  /** Rupees; what left the account is negative. */
  amount: Amount;
  label: string;
  source: string;
  pnlImpact: boolean;
  /** Details, different for each category. */
  meta: UnknownRecord | null;
  /**
   * The object is there even if the row has no ref; its fields are null then.
   */
  ref: {
    ledgerId: string | null;
    tradeId: string | null;
    orderId: string | null;
    marketNo: string | null;
    marketTitle: string | null;
    txType: string | null;
  };
}

export interface ActivityPage {
  items: ActivityItem[];
  total: number;
}

/**
 * The total is the server's own count and is not derived from the rows of this page; left out, it
 * reads as 0.
 */
export function coerceActivityPage(body: unknown): ActivityPage {
  const { items, total } = readRecord(body);
  return {
    items: readEveryRow(items, (row) => {
      const ref = readRecord(row.ref);
      return {
        createdAt: readText(row.createdAt),
        category: readText(row.category),
        amount: readServerAmount(row.amount),
        label: readText(row.label),
        source: readText(row.source),
        pnlImpact: readFlag(row.pnlImpact),
        meta: isRecord(row.meta) ? row.meta : null,
        ref: {
          ledgerId: readTextOrNull(ref.ledgerId),
          tradeId: readTextOrNull(ref.tradeId),
          orderId: readTextOrNull(ref.orderId),
          marketNo: readTextOrNull(ref.marketNo),
          marketTitle: readTextOrNull(ref.marketTitle),
          txType: readTextOrNull(ref.txType),
        },
      };
    }),
    total: readAmount(total),
  };
}

export interface PositionsQuery {
  status?: 'open' | 'closed';
  limit?: number;
  cursor?: string;
  marketNo?: string;
  includeSparkline?: boolean;
  summaryOnly?: boolean;
}

export interface ActivityQuery {
  limit?: number;
  offset?: number;
  source?: string;
}

/**
 * The client is fetched inside the callback, so at each request and not when the module loads.
 */
const readPositions = (query: PositionsQuery) =>
  qraftReadFn(
    () => client().v1.portfolioControllerPositions(qraftInvokeArgs({ query })),
    coercePortfolioPositions,
  );

/**
 * Without a cursor the list starts over, with that of the next page it grows. An older cursor comes with a repeat,
 * which reads as many positions as were held anew: any of them may have changed.
 */
async function readClosedList(
  query: PositionsQuery,
  api: BaseQueryApi,
): Promise<QueryResult<PortfolioPositionsPage>> {
  // Taken before the first request, since it decides both whether the list grows and how much a
  // repeat must read.
  const held = heldList<PortfolioPositionsPage>(api);
  const isAsked = api.startReason === 'refetch'; // by a screen, not by an invalidation after a page that failed
  // The check for undefined is needed: with nothing held, `held?.nextCursor` is undefined too, and
  // a first request without a cursor would pass for one that grows the list.
  const grows = isAsked && query.cursor !== undefined && query.cursor === held?.nextCursor;
  let list = grows ? held : undefined;
  let cursor = grows ? query.cursor : undefined;
  // Zero means that one page is enough, both for starting over and for growing. Otherwise it is
  // the number of rows to read again: with four held, a list at cursor d and a repeat of cursor b,
  // pages of two are read from the start until four are there.
  const wanted = query.cursor === undefined || grows ? 0 : (held?.positions.length ?? 0);
  for (;;) {
    // The loop's own cursor replaces the one in the query. In a repeat it starts as undefined, so
    // that the older cursor does not cut off the beginning of the list.
    const page = await readPositions({ ...query, cursor });
    // A failure ends the whole read, and the pages already fetched in this run are dropped. A half
    // list is not returned as if it were complete.
    if (page.error) return page;
    const before = list?.positions.length ?? 0;
    list = list ? withClosedPage(list, page.data) : page.data;
    cursor = list.nextCursor ?? undefined;
    // A page that added no row also ends the loop. Otherwise a server that keeps sending the same
    // rows with a cursor would be asked forever.
    const isLast = cursor === undefined || list.positions.length === before;
    // Pages are merged whole, so a repeat may return more rows than were held, or fewer if the
    // list has become shorter.
    if (isLast || list.positions.length >= wanted) return { data: list };
  }
}

const readActivity = (query: ActivityQuery) =>
  qraftReadFn(() => client().v1.portfolioControllerActivity(qraftInvokeArgs({ query })), coerceActivityPage);

/**
 * Adds the endpoints to the shared userApi, so they use its cache and its tags. Those with
 * `keepUnusedDataFor: 0` lose their data as soon as no component subscribes to them: a screen
 * opened again starts with a fresh first page and not with a long old list.
 */
export const portfolioApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getPortfolioBundle: build.query<PortfolioDashboard, void>({
      queryFn: () => qraftReadFn(() => fetchPortfolioDashboard(), coercePortfolioDashboard),
      providesTags: [{ type: TAG.PortfolioBundle, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
    getPortfolioEarnings: build.query<PortfolioEarnings & OfAccount, void>({
      queryFn: () => qraftReadFn(() => client().v1.portfolioControllerEarnings(), ofAccount(coerceEarnings)),
      providesTags: [{ type: TAG.PortfolioEarnings, id: 'LIST' }],
    }),
    getPortfolioSummary: build.query<PortfolioSummary & OfAccount, void>({
      queryFn: () => qraftReadFn(() => client().v1.portfolioControllerSummary(), ofAccount(coerceSummary)),
      providesTags: [{ type: TAG.PortfolioSummary, id: 'LIST' }],
    }),
    getPortfolioPositions: build.query<PortfolioPositionsPage, PositionsQuery>({
      queryFn: readPositions,
      providesTags: [{ type: TAG.PortfolioPositions, id: 'LIST' }],
    }),
    getPortfolioClosedPositionsInfinite: build.query<PortfolioPositionsPage, PositionsQuery>({
      queryFn: readClosedList,
      // The cursor stays out of the cache key, so all pages of one query land in a single entry,
      // which heldList can then find. The other arguments still keep lists apart.
      serializeQueryArgs: ({ queryArgs }) => withoutPage(queryArgs, ['cursor']),
      // As the key is the same for each page, the cache would answer a new cursor from the held
      // entry without a request. This makes another page a reason to fetch.
      forceRefetch: ({ currentArg, previousArg }) => isOtherPage(currentArg, previousArg),
      providesTags: [{ type: TAG.PortfolioPositions, id: 'CLOSED_PAGINATED' }],
      keepUnusedDataFor: 0,
    }),
    getPortfolioActivity: build.query<ActivityPage, ActivityQuery>({
      queryFn: readActivity,
      providesTags: [{ type: TAG.PortfolioActivity, id: 'LIST' }],
    }),
    getPortfolioActivityInfinite: build.query<ActivityPage, ActivityQuery>({
      ...pagedList('items', readActivity),
      providesTags: [{ type: TAG.PortfolioActivity, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
  }),
});

// Has to come after injectEndpoints, which creates the endpoint objects passed here.
answerEveryPage(portfolioApi.endpoints.getPortfolioClosedPositionsInfinite);
answerEveryPage(portfolioApi.endpoints.getPortfolioActivityInfinite);

/**
 * The hook names are made from the endpoint names, so renaming an endpoint above also changes its
 * name here.
 */
export const {
  useGetPortfolioBundleQuery,
  useGetPortfolioEarningsQuery,
  useGetPortfolioSummaryQuery,
  useGetPortfolioPositionsQuery,
  useGetPortfolioClosedPositionsInfiniteQuery,
  useGetPortfolioActivityQuery,
  useGetPortfolioActivityInfiniteQuery,
} = portfolioApi;
