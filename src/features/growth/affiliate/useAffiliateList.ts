import { useState } from 'react';

import type { AffiliatePage } from '@/api/affiliate';
import type { useAffiliateReferrals } from '@/api/useAffiliate';
import { useListPages } from '@/api/useListPages';

const PAGE_SIZE = 50;

type Answer<Row> = Omit<ReturnType<typeof useAffiliateReferrals>, 'data' | 'lastData'> & {
  data: AffiliatePage<Row> | undefined;
};

/** All rows so far. The list starts over when `version` changes: money has moved, and with it the figures. */
export function useAffiliateList<Row>(
  usePage: (page: { limit: number; offset: number }) => Answer<Row>,
  version: string,
) {
  const { offset, growth } = useListPages(version);
  const answer = usePage({ limit: PAGE_SIZE, offset });
  const { data: page, fetching, error } = answer;
  const [held, setHeld] = useState<{ page: AffiliatePage<Row> | null; rows: Row[] }>({
    page: null,
    rows: [],
  });
  if (page && page !== held.page && page.offset === offset) {
    setHeld({ page, rows: [...held.rows.slice(0, offset), ...page.rows] });
  }
  const { rows } = held;
  const total = held.page?.total ?? rows.length;
  return {
    rows,
    total,
    /** Whether the servers have ever said who or what is in it. */
    isKnown: held.page !== null,
    loading: fetching,
    error,
    loadMore: growth({ ...answer, total, held: rows.length }).fetchNextPage,
  };
}
