/*
 * Reads the signed-in user's closed positions a page at a time and turns each into a holding with
 * a card to draw. The cursor held here picks the page: undefined asks for the first, and the
 * cursor that came with the data asks for the next. Positions without a title are dropped and the
 * rest sorted. Those of a summed-up market then get a cached holding, while single sides are
 * valued anew with the live marks.
 */
import { useEffect, useMemo, useRef, useState } from 'react';

import { portfolioApi, type PositionsQuery } from '@/api/portfolio';
import { useSignedInRead } from '@/api/useSignedInRead';
import { useAppSelector, useLiveSelector } from '@/core/store';
import { useStableCallback } from '@/core/useStableCallback';
import { liveMarksEqual, liveMarkToSnapshot, selectLiveMarks } from '@/market/liveMarks';
import type { PortfolioPosition } from '@/market/types';
import { groupPortfolioLegsByMarket } from '@/market/valuation';

import {
  type ClosedHolding,
  closedLegHolding,
  closedMarketHolding,
  isClosedMarket,
  sortClosedByLastTrade,
} from './closedHoldings';

const NONE: PortfolioPosition[] = [];
const PAGE: PositionsQuery = { status: 'closed', limit: 10, includeSparkline: false };
const ALWAYS_FRESH = { refetchOnMountOrArgChange: true };

/** The same object for a position as long as the position is: a page more draws no row anew. */
const holdings = new WeakMap<PortfolioPosition, ClosedHolding>();

function holdingOf(position: PortfolioPosition): ClosedHolding {
  const known = holdings.get(position);
  if (known) return known;
  const holding = closedMarketHolding(position);
  holdings.set(position, holding);
  return holding;
}

/** The user's closed positions, page by page. */
export function usePortfolioPositions() {
  const [cursor, setCursor] = useState<string>();
  const { getPortfolioClosedPositionsInfinite } = portfolioApi.endpoints;
  const read = useSignedInRead(getPortfolioClosedPositionsInfinite, { ...PAGE, cursor }, ALWAYS_FRESH);
  const { data, idle, loading, fetching, error, refetch } = read;

  // With the cursor already undefined, setting it again would change nothing and ask for nothing,
  // so the first page is refetched by hand.
  const startOver = useStableCallback(() => {
    if (cursor === undefined) void refetch();
    else setCursor(undefined);
  });
  const nonce = useAppSelector(({ ui }) => ui.closedPositionsRefreshNonce);
  // Starts at the present nonce, so mounting doesn't start the list over; only a later change of
  // it does.
  const seen = useRef(nonce);
  useEffect(() => {
    if (seen.current === nonce) return;
    seen.current = nonce;
    startOver();
  }, [nonce, startOver]);

  const positions = useMemo(
    () => sortClosedByLastTrade((data?.positions ?? NONE).filter(({ marketTitle }) => marketTitle?.trim())),
    [data?.positions],
  );
  // A market summed up is worth what it brought; only single sides follow their prices.
  const marketNos = useMemo(
    () => [...groupPortfolioLegsByMarket(positions.filter((position) => !isClosedMarket(position))).keys()],
    [positions],
  );
  const marks = useLiveSelector((state) => selectLiveMarks(state, marketNos), liveMarksEqual);
  const closedHoldings = useMemo(
    () =>
      positions.map((position) => {
        if (isClosedMarket(position)) return holdingOf(position);
        const marketNo = position.marketNo?.trim() ?? '';
        // The marks stand in the order of marketNos, so a market's index there finds its mark. A
        // number that isn't listed gives -1, and thus an undefined mark.
        return closedLegHolding(position, liveMarkToSnapshot(marketNo, marks[marketNos.indexOf(marketNo)]));
      }),
    [positions, marketNos, marks],
  );
  const cards = useMemo(() => closedHoldings.map(({ card }) => card), [closedHoldings]);

  // A null from the server has to become undefined, or hasMoreClosed would be true after the last
  // page.
  const nextCursor = data?.nextCursor ?? undefined;
  const hasMoreClosed = nextCursor !== undefined;
  return {
    closedHoldings,
    cards,
    closedSummary: data?.summary ?? null,
    hasMoreClosed,
    loadMoreClosed: () => {
      if (fetching || !hasMoreClosed) return;
      // If page B was asked for and failed, the data still names B as next. Setting the cursor to
      // B again would do nothing, hence the refetch.
      if (cursor === nextCursor) void refetch(); // that page has failed
      else setCursor(nextCursor);
    },
    loading: idle || loading,
    fetching,
    error,
    refetch,
  };
}
