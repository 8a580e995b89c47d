import { useState } from 'react';

import { appendHistoryPage, type CasinoHistoryPage } from '@/api/casino';
import { useListPages } from '@/api/useListPages';

interface Answer<Row> {
  page: CasinoHistoryPage<Row> | null;
  loading: boolean;
  error: Error | null;
  refetch: () => Promise<void>;
  fulfilledTimeStamp?: number;
}

/** Rounds of the past, a page more with each press. They start over whenever their sheet opens. */
export function useGrowingRounds<Row extends { roundNo: string }>(
  usePage: (asked: { game: string; offset: number; enabled: boolean }) => Answer<Row>,
  game: string,
  open: boolean,
) {
  const { offset, growth, startOver } = useListPages(game);
  const [held, setHeld] = useState<{ page: CasinoHistoryPage<Row>; rows: Row[] } | null>(null);
  const answer = usePage({ game, offset, enabled: open });
  const { page, loading, error, refetch } = answer;

  if (open && page && page !== held?.page) {
    setHeld({ page, rows: appendHistoryPage(page.offset, held?.rows ?? [], page.data) });
  }
  if (!open && held) {
    setHeld(null);
    startOver();
  }
  const rows = held?.rows ?? null;
  // New rounds move the old ones: a page may hold only what is there already, and others follow it.
  const count = held ? held.page.offset + held.page.data.length : 0;
  const failed = error !== null && (rows === null || offset === count);
  const { hasNextPage, fetchNextPage } = growth({
    ...answer,
    fetching: loading,
    total: held?.page.total ?? 0,
    held: count,
  });
  return {
    /** Null until the first page is there. */
    rows,
    hasMore: hasNextPage || failed,
    loading,
    /** The page that was asked for last didn't come. */
    failed,
    loadMore: () => {
      if (rows === null || failed) void refetch();
      else fetchNextPage();
    },
  };
}
