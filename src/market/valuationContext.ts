import { isRecord, pick, readAmountOrNull, readText } from '@/core/read';

import { outcomeKeySide } from './outcomes';
import type { MarketDetailPayload, PlaceOrderContext, PortfolioPosition, RetailBook } from './types';

/**
 * What valuing a position needs to know of its market. The same data reaches the request cache in several wrappings,
 * for some of it is put there by other requests.
 */

type Lookup<Value> = Pick<ReadonlyMap<string, Value>, 'get'>;

/** By market number. */
export interface ValuationContext {
  detailByMarket: Lookup<MarketDetailPayload>;
  retailByMarket: Lookup<RetailBook>;
  placeOrderByMarket: Lookup<PlaceOrderContext>;
  /** Asked for what the three don't hold: the request cache, as `cachedReaders` reads it. */
  cached?: ValuationContext;
}

const holds = (value: Record<string, unknown>, ...fields: string[]) => fields.some((field) => field in value);

export function unwrapMarketDetailQueryData(value: unknown): MarketDetailPayload | null {
  if (!isRecord(value)) return null;
  const { ok, data } = value;
  if (ok === true && isRecord(data)) return data;
  return holds(value, 'marketNo', 'market_no') ? value : unwrapMarketDetailQueryData(data);
}

export function isRetailBook(value: unknown): value is RetailBook {
  return isRecord(value) && holds(value, 'indicative', 'yesLevels', 'bestExecutable');
}

export function unwrapRetailOrderbookQueryData(value: unknown): RetailBook | null {
  if (isRetailBook(value)) return value;
  return isRecord(value) ? unwrapRetailOrderbookQueryData(value.data) : null;
}

/** The whole answer: positions, wallets and open orders stand beside its `data`. */
export function unwrapPlaceOrderContextQueryData(value: unknown): PlaceOrderContext | null {
  if (!isRecord(value)) return null;
  if (value.ok === true && pick(value, 'data') !== undefined) return value;
  return isRecord(value.data) && value.data.ok === true ? value.data : null;
}

const NO_POSITIONS: PortfolioPosition[] = [];

export function readPlaceOrderContextPositions(
  context: PlaceOrderContext | null | undefined,
): PortfolioPosition[] {
  const { positions, data } = context ?? {};
  return positions && positions.length > 0 ? positions : (data?.positions ?? NO_POSITIONS);
}

const keyOf = ({ outcomeKey }: PortfolioPosition) => outcomeKey?.toLowerCase() ?? '';
/** NaN for a count that is none, which equals nothing, not even itself. */
const signOf = ({ netShares }: PortfolioPosition) => Math.sign(readAmountOrNull(netShares) ?? Number.NaN);

/** Whether both name a side, and not the same one. */
function areOpposite(a: PortfolioPosition, b: PortfolioPosition): boolean {
  const [side, other] = [outcomeKeySide(a), outcomeKeySide(b)];
  return side !== null && other !== null && side !== other;
}

/**
 * The row that the order context has for a position of the portfolio; it is the fresher of the two. A guess never falls
 * on the other side, for a holding that was just sold would be valued as the one that is left.
 */
export function findPlaceOrderPositionRow(
  position: PortfolioPosition,
  context: PlaceOrderContext | null | undefined,
): PortfolioPosition | undefined {
  const rows = readPlaceOrderContextPositions(context);
  const id = readText(position.outcomeId);
  const key = keyOf(position);
  const sameSign = rows.filter((row) => signOf(row) === signOf(position));
  const named =
    rows.find((row) => id !== '' && readText(row.outcomeId) === id) ??
    sameSign.find((row) => key !== '' && keyOf(row) === key);
  if (named) return named;
  const guess = onlyOne(sameSign) ?? onlyOne(rows);
  return guess && !areOpposite(guess, position) ? guess : undefined;
}

const onlyOne = <Item>(items: readonly Item[]) => (items.length === 1 ? items[0] : undefined);

/** The legs to value for one market: those of the order context when it has any. */
export function legsForMarketSummary(
  marketNo: string,
  legs: readonly PortfolioPosition[],
  context?: ValuationContext | null,
): PortfolioPosition[] {
  const key = marketNo.trim();
  if (!key) return [];
  const fresh = readPlaceOrderContextPositions(context?.placeOrderByMarket.get(key));
  return fresh.length > 0 ? fresh : legs.filter((leg) => leg.marketNo === key);
}

interface QueryResult {
  data?: unknown;
}

type MarketQueries = [details: QueryResult[], retailBooks: QueryResult[], placeOrderContexts: QueryResult[]];

/** From the queries of a screen; each list runs parallel to the market numbers. */
export function buildValuationContextFromQueries(
  marketNos: readonly string[],
  ...[details, retailBooks, placeOrderContexts]: MarketQueries
): ValuationContext {
  const byMarket = <Value>(results: QueryResult[], unwrap: (value: unknown) => Value | null) => {
    const values = new Map<string, Value>();
    marketNos.forEach((marketNo, at) => {
      const value = unwrap(results[at]?.data);
      if (value !== null) values.set(marketNo, value);
    });
    return values;
  };
  return {
    detailByMarket: byMarket(details, unwrapMarketDetailQueryData),
    retailByMarket: byMarket(retailBooks, unwrapRetailOrderbookQueryData),
    placeOrderByMarket: byMarket(placeOrderContexts, unwrapPlaceOrderContextQueryData),
  };
}

export function placeOrderContextValuationSignature(context: PlaceOrderContext | null | undefined): string {
  return readPlaceOrderContextPositions(context)
    .map((row) => [row.outcomeId, row.currentPrice, row.outcomeKey].map((field) => field ?? '').join(':'))
    .join(',');
}

/** A text that changes whenever a valued figure does. */
export function buildValuationQuerySignature(
  marketNos: readonly string[],
  ...queries: MarketQueries
): string {
  const context = buildValuationContextFromQueries(marketNos, ...queries);
  const section = (sign: (marketNo: string) => string) =>
    marketNos.map((marketNo) => `${marketNo}=${sign(marketNo)}`).join('|');
  return [
    section((marketNo) => {
      const detail = context.detailByMarket.get(marketNo);
      return detail ? `${detail.yesRealtimePrice ?? ''}:${detail.noRealtimePrice ?? ''}` : '';
    }),
    section((marketNo) => context.retailByMarket.get(marketNo)?.indicative?.yes ?? ''),
    section((marketNo) => placeOrderContextValuationSignature(context.placeOrderByMarket.get(marketNo))),
  ].join(';;');
}
