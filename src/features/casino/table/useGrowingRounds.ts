import { useState } from 'react';

import { appendHistoryPage, type CasinoHistoryPage } from '@/api/casino';

interface Answer<Row> {
  page: CasinoHistoryPage<Row> | null;
  loading: boolean;
  error: Error | null;
  refetch: () => Promise<void>;
}

/** Rounds of the past, a page more with each press. They start over whenever their sheet opens. */
export function useGrowingRounds<Row extends { roundNo: string }>(
  usePage: (asked: { game: string; offset: number; enabled: boolean }) => Answer<Row>,
  game: string,
  open: boolean,
) {
  const [offset, setOffset] = useState(0);
  const [held, setHeld] = useState<{ page: CasinoHistoryPage<Row>; rows: Row[] } | null>(null);
  const { page, loading, error, refetch } = usePage({ game, offset, enabled: open });

  if (open && page && page !== held?.page) {
    setHeld({ page, rows: appendHistoryPage(page.offset, held?.rows ?? [], page.data) });
  }
  if (!open && held) {
    setHeld(null);
    setOffset(0);
  }
  const rows = held?.rows ?? null;
  const failed = error !== null && (rows === null || offset === rows.length);
  return {
    /** Null until the first page is there. */
    rows,
    hasMore: held ? held.rows.length < held.page.total : failed,
    loading,
    /** The page that was asked for last didn't come. */
    failed,
    loadMore: () => {
      if (rows === null || failed) void refetch();
      else setOffset(rows.length);
    },
  };
}
