import { useMemo } from 'react';

import { type CasinoRoundMarket, casinoApi } from '@/api/casino';
import { userApi } from '@/core/requestCache';
import { useAppSelector } from '@/core/store/hooks';
import { mergeRetailBooks } from '@/market/retailBook';
import type { OutcomeRow, RetailBook } from '@/market/types';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';

type Cache = Parameters<typeof userApi.util.selectCachedArgsForQuery>[0];

/** A market as the round's answer had it, whichever table asked. */
export function selectCasinoRoundMarket(state: Cache, marketNo: string | null): CasinoRoundMarket | null {
  if (!marketNo) return null;
  for (const table of casinoApi.util.selectCachedArgsForQuery(state, 'getCasinoRound')) {
    const { data } = casinoApi.endpoints.getCasinoRound.select(table)(state as never);
    const market = data?.data.markets.find((row) => row.marketNo === marketNo);
    if (market) return market;
  }
  return null;
}

export interface CasinoOrderContext {
  data: { outcomes: readonly OutcomeRow[] };
  retailBook: RetailBook | null;
}

/** What an order on a question of the round needs. */
export function useCasinoOrderContext(
  marketNo: string | null,
  enabled: boolean,
): { ctx: CasinoOrderContext | null } {
  const row = useAppSelector((state) => selectCasinoRoundMarket(state, enabled ? marketNo : null));
  const ctx = useMemo(
    () => (row ? { data: { outcomes: row.outcomes }, retailBook: row.retailBook } : null),
    [row],
  );
  return { ctx };
}

/** The book from which the keys take their prices, live while bets are taken. */
export function useCasinoHouseBook(
  marketNo: string | null,
  enabled: boolean,
  fallback: RetailBook | null,
): RetailBook {
  const { snapshot } = useMarketLiveSubscription(enabled ? marketNo : null);
  const live = snapshot?.retail ?? null;
  return useMemo(() => mergeRetailBooks(live, fallback), [live, fallback]);
}
