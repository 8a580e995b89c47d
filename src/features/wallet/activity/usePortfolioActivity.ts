import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo, useState } from 'react';

import { type ActivityItem, portfolioApi } from '@/api/portfolio';
import { useSignedInRead } from '@/api/useSignedInRead';

import { activityTransactions } from './activityTransactions';

const PAGE_SIZE = 20;
const NO_ITEMS: ActivityItem[] = [];
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

/** Every movement of the user's money, newest first, page by page; `source` narrows it to "market" or "wallet". */
export function usePortfolioActivity(source = '', { enabled = true }: { enabled?: boolean } = {}) {
  const [offset, setOffset] = useState(0);
  const query = { limit: PAGE_SIZE, offset, ...(source && { source }) };
  const { data, fetching, error, refetch } = useSignedInRead(
    portfolioApi.endpoints.getPortfolioActivityInfinite,
    enabled ? query : skipToken,
    ASK_AGAIN,
  );
  const items = data?.items ?? NO_ITEMS;
  const total = data?.total ?? 0;
  const hasNextPage = items.length < total; // all that was sent counts, also what isn't shown

  /** The same question once more needs a push; another one is asked by itself. */
  const askFrom = (next: number) => (next === offset ? void refetch() : setOffset(next));
  return {
    items,
    transactions: useMemo(() => activityTransactions(items), [items]),
    total,
    loading: fetching && offset === 0,
    isFetchingNextPage: fetching && offset > 0,
    hasNextPage,
    fetchNextPage: () => {
      if (hasNextPage && !fetching) askFrom(items.length);
    },
    error,
    refetch: () => askFrom(0),
  };
}
