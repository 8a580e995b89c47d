import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { profilesApi } from '@/api/profiles';
import { useProfileRead } from '@/api/usePublicProfiles';
import {
  type ClosedHolding,
  closedMarketHolding,
  isClosedMarket,
  sortClosedByLastTrade,
} from '@/features/portfolio/closedHoldings';
import type { PortfolioPosition } from '@/market/types';

const NONE: PortfolioPosition[] = [];

/** Without the market that leads to the breakdown of a sale: that is always one of the signed-in user's own. */
function holdingOf(position: PortfolioPosition): ClosedHolding {
  const holding = closedMarketHolding(position);
  return { ...holding, card: { ...holding.card, marketNo: undefined } };
}

const isShown = (position: PortfolioPosition) =>
  Boolean(position.marketNo && position.marketTitle?.trim()) && isClosedMarket(position);

/** What became of a user's closed positions, the latest first. */
export function useProfileClosedPositions(userNo: string) {
  const { getProfileClosedPositions } = profilesApi.endpoints;
  const { data, loading, error } = useProfileRead(getProfileClosedPositions, userNo || skipToken);
  const positions = data?.positions ?? NONE;
  const holdings = useMemo(
    () => sortClosedByLastTrade(positions.filter(isShown)).map(holdingOf),
    [positions],
  );
  return { holdings, isKnown: data !== undefined, loading, error };
}
