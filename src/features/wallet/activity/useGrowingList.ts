import { skipToken, type SkipToken } from '@reduxjs/toolkit/query';
import { useState } from 'react';

import { useSignedInRead } from '@/api/useSignedInRead';

const PAGE_SIZE = 20;
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

interface Paged {
  limit?: number;
  offset?: number;
}
type Endpoint<Query, Page> = Parameters<typeof useSignedInRead<Query, Page>>[0];

/** A list of the user's own that a screen asks for page by page. Another `query` begins another list. */
export function useGrowingList<Query extends Paged, Page extends { total: number }>(
  endpoint: Endpoint<Query, Page>,
  query: Query | SkipToken,
  countRows: (page: Page) => number,
) {
  const list = JSON.stringify(query);
  const [asked, setAsked] = useState({ list, offset: 0, atMs: 0 });
  const offset = asked.list === list ? asked.offset : 0;
  const {
    data,
    loading,
    fetching,
    error,
    refetch,
    fulfilledTimeStamp = 0,
  } = useSignedInRead(
    endpoint,
    query === skipToken ? skipToken : { ...query, limit: PAGE_SIZE, offset },
    ASK_AGAIN,
  );
  const total = data?.total ?? 0;
  const held = data ? countRows(data) : 0;
  // A page without a row ends the list, whatever its total says: else the screen would ask for it for ever.
  const isAtEnd = offset > 0 && held <= offset && fulfilledTimeStamp > asked.atMs;
  const hasNextPage = held < total && !isAtEnd; // all that was sent counts, also what isn't shown

  /** The same question once more needs a push; another one is asked by itself. */
  const askFrom = (next: number) =>
    next === offset ? void refetch() : setAsked({ list, offset: next, atMs: fulfilledTimeStamp });
  return {
    data,
    total,
    /** Nothing is known yet, not even that there is nothing. */
    loading,
    fetching,
    hasNextPage,
    fetchNextPage: () => {
      if (hasNextPage && !fetching) askFrom(held);
    },
    error,
    refetch: () => askFrom(0),
    /** All that is held, anew. */
    reload: refetch,
  };
}
