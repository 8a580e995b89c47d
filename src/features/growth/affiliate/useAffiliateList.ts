import { useState } from 'react';

import type { AffiliatePage } from '@/api/affiliate';
import type { useAffiliateReferrals } from '@/api/useAffiliate';

const PAGE_SIZE = 50;

type Answer<Row> = Omit<ReturnType<typeof useAffiliateReferrals>, 'data' | 'lastData'> & {
  data: AffiliatePage<Row> | undefined;
};

/** All rows so far. The list starts over when `version` changes: money has moved, and with it the figures. */
export function useAffiliateList<Row>(
  usePage: (page: { limit: number; offset: number }) => Answer<Row>,
  version: string,
) {
  const [asked, setAsked] = useState({ version, offset: 0 });
  const offset = asked.version === version ? asked.offset : 0;
  const { data: page, fetching, error, refetch } = usePage({ limit: PAGE_SIZE, offset });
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
    loadMore: () => {
      if (rows.length >= total || fetching) return;
      // The same page again, if it didn't come.
      if (rows.length === offset && error) void refetch();
      else setAsked({ version, offset: rows.length });
    },
  };
}
