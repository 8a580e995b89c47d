import {
  isCatalogOpenMarket,
  isMarketSuspended,
  isMarketTradingInactive,
  isSuspendedMarketStatus,
} from './marketStatus';
import { formatInrVolume, parseAmount } from './money';
import { parseSharePriceOrProb } from './outcomes';
import { marksForChance } from './sharePrices';
import type { CatalogMark, DisplayMarket, LiveMarkSnapshot, MarketLiveSnapshot, ServerAmount } from './types';

/**
 * Brings a market up to date with the live channels. Every merge gives back the very same market when nothing
 * changed, so that its card is not drawn again.
 */

type Maybe<Value> = Value | null | undefined;

export type LiveTick = Partial<
  Pick<CatalogMark, 'yesRealtimePrice' | 'noRealtimePrice' | 'status' | 'tradeVolume' | 'tradeTotal'>
>;

export interface SnapshotLiveFields {
  lastYes: string | null;
  lastNo: string | null;
  status: string | null;
}

export interface LiveSources {
  /** The catalog's mark; while that channel is silent, `realtime/` writes younger news over it. It goes first. */
  tick?: LiveTick | null;
  /** From the market's own channel. */
  snapshot?: SnapshotLiveFields | null;
}

export interface LiveMarkPair {
  yes: ServerAmount | null;
  no: ServerAmount | null;
}

export function snapshotLiveFields(
  snapshot: Maybe<MarketLiveSnapshot | LiveMarkSnapshot>,
): SnapshotLiveFields | null {
  if (!snapshot) return null;
  const { lastPrice, status } = snapshot;
  return { lastYes: lastPrice?.yes ?? null, lastNo: lastPrice?.no ?? null, status: status ?? null };
}

export function resolveLiveMarkPair({ tick, snapshot }: LiveSources): LiveMarkPair {
  return {
    yes: tick?.yesRealtimePrice ?? snapshot?.lastYes ?? null,
    no: tick?.noRealtimePrice ?? snapshot?.lastNo ?? null,
  };
}

export const resolveLiveMark = (sources: LiveSources) => resolveLiveMarkPair(sources).yes;

export function resolveLiveStatus({ tick, snapshot }: LiveSources): string | null {
  return tick?.status ?? snapshot?.status ?? null;
}

export function mergeLiveIntoFeaturedMarket(
  market: DisplayMarket,
  yesPrice: Maybe<ServerAmount>,
): DisplayMarket {
  // A live figure of 0 is a channel without a price; a market at 0 is told as text.
  const chance = yesPrice === 0 ? null : parseSharePriceOrProb(yesPrice);
  if (chance === null) return market;
  const marks = marksForChance(chance);
  const same =
    marks.yes === market.yes && marks.yesPrice === market.yesPrice && marks.noPrice === market.noPrice;
  return same ? market : { ...market, ...marks };
}

/**
 * Only between suspended and open. A market that ends says so in the server's own data, and the last live word on it may
 * still be the suspension before.
 */
export function mergeLiveStatusIntoMarket(market: DisplayMarket, status: Maybe<string>): DisplayMarket {
  if (isSuspendedMarketStatus(status) && !isMarketTradingInactive(market)) {
    return { ...market, status: 'suspended', statusLabel: 'common.suspended', apiStatus: 'suspended' };
  }
  if (isCatalogOpenMarket(status) && isMarketSuspended(market)) {
    return { ...market, status: 'open', statusLabel: 'common.open', apiStatus: 'open' };
  }
  return market;
}

/** What was traded can only grow, so a smaller live figure is an old one. */
export function mergeLiveStatsIntoMarket(
  market: DisplayMarket,
  stats: Pick<LiveTick, 'tradeVolume' | 'tradeTotal'>,
): DisplayMarket {
  const amount = parseAmount(stats.tradeVolume);
  const count = typeof stats.tradeTotal === 'number' ? stats.tradeTotal : 0;
  const moreTraded = amount > (market.tradeAmount ?? 0);
  const moreTrades = count > (market.trades ?? 0);
  if (!moreTraded && !moreTrades) return market;
  return {
    ...market,
    ...(moreTraded && { tradeAmount: amount, volume: formatInrVolume(amount) }),
    ...(moreTrades && { trades: count }),
  };
}

export function mergeMarketEntity(market: DisplayMarket, sources: LiveSources): DisplayMarket {
  const priced = mergeLiveIntoFeaturedMarket(market, resolveLiveMark(sources));
  const marked = mergeLiveStatusIntoMarket(priced, resolveLiveStatus(sources));
  return mergeLiveStatsIntoMarket(marked, sources.tick ?? {});
}
