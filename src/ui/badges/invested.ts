import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { portfolioApi } from '@/api/portfolio';
import { useSignedInRead } from '@/api/useSignedInRead';
import { summarizeMarketPositions } from '@/market/positionSummary';
import type { PortfolioPosition } from '@/market/types';

const OPEN_POSITIONS = { status: 'open' } as const;
const NONE: PortfolioPosition[] = [];

function useInvested(field: 'marketNo' | 'eventNo', no: string | null | undefined): number {
  const { data } = useSignedInRead(
    portfolioApi.endpoints.getPortfolioPositions,
    no ? OPEN_POSITIONS : skipToken,
  );
  const positions = data?.positions ?? NONE;
  return useMemo(() => {
    const held = no ? positions.filter((position) => position[field] === no) : NONE;
    return held.length > 0 ? summarizeMarketPositions(held).invested : 0;
  }, [positions, field, no]);
}

/** Rupees that the user has in a market. Every card asks; all of them share one request. */
export const useMarketInvested = (marketNo: string | null | undefined) => useInvested('marketNo', marketNo);

/** Rupees that the user has in all markets of an event. */
export const useEventInvested = (eventNo: string | null | undefined) => useInvested('eventNo', eventNo);
