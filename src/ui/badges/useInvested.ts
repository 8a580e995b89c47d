import { useMemo } from 'react';

import { useGetPortfolioPositionsQuery } from '@/api/portfolio';
import { useAuthFetchEnabled } from '@/core/store/auth';
import { summarizeMarketPositions } from '@/market/positionSummary';
import type { PortfolioPosition } from '@/market/types';

const OPEN_POSITIONS = { status: 'open' } as const;
const NONE: PortfolioPosition[] = [];

function useInvested(field: 'marketNo' | 'eventNo', no: string | null | undefined): number {
  const signedIn = useAuthFetchEnabled();
  // Not `data`: it outlives the sign-out and would show the last user's money.
  const { currentData } = useGetPortfolioPositionsQuery(OPEN_POSITIONS, { skip: !signedIn || !no });
  const positions = currentData?.positions ?? NONE;
  return useMemo(() => {
    const held = no ? positions.filter((position) => position[field] === no) : NONE;
    return held.length > 0 ? summarizeMarketPositions(held).invested : 0;
  }, [positions, field, no]);
}

/** Rupees that the user has in a market. Every card asks; all of them share one request. */
export const useMarketInvested = (marketNo: string | null | undefined) => useInvested('marketNo', marketNo);

/** Rupees that the user has in all markets of an event. */
export const useEventInvested = (eventNo: string | null | undefined) => useInvested('eventNo', eventNo);
