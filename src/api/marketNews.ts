/**
 * Each request for markets or events tells which markets it has just read, and when it asked. Of a market whose live
 * prices are silent, nothing younger is known.
 */
import type { CatalogMark } from '@/market/types';

export type MarketNews = Partial<
  Pick<
    CatalogMark,
    'marketNo' | 'status' | 'yesRealtimePrice' | 'noRealtimePrice' | 'buyYesPrice' | 'buyNoPrice'
  >
>;

export interface ReadMarkets {
  /** By the phone's clock. */
  askedAtMs: number;
  markets: readonly MarketNews[];
}

let tell: (read: ReadMarkets) => void = () => {};
/** The live channels hand in who listens. */
export const onMarketsRead = (listener: typeof tell) => void (tell = listener);

/** For `qraftReadFn` and `qraftQueryFn`, where the answer holds markets: `marketsOf` gives all of them. */
export function tellingMarkets<Data>(
  call: () => Promise<unknown>,
  read: (payload: unknown) => Data,
  marketsOf: (data: Data) => readonly MarketNews[],
): [call: () => Promise<unknown>, read: (payload: unknown) => Data] {
  let askedAtMs = 0;
  return [
    () => {
      askedAtMs = Date.now();
      return call();
    },
    (payload) => {
      const data = read(payload);
      tell({ askedAtMs, markets: marketsOf(data) });
      return data;
    },
  ];
}
