import { skipToken, type SkipToken } from '@reduxjs/toolkit/query';
import { useListPages } from '@/api/useListPages';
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
  const { offset, growth, startOver } = useListPages(JSON.stringify(query));
  const read = useSignedInRead(
    endpoint,
    query === skipToken ? skipToken : { ...query, limit: PAGE_SIZE, offset },
    ASK_AGAIN,
  );
  const { data, loading, fetching, error, refetch } = read;
  const total = data?.total ?? 0;
  return {
    data,
    total,
    /** Nothing is known yet, not even that there is nothing. */
    loading,
    fetching,
    ...growth({ ...read, total, held: data ? countRows(data) : 0 }),
    error,
    /** From its beginning. */
    refetch: () => (offset === 0 ? void refetch() : startOver()),
    /** All that is held, anew. */
    reload: refetch,
  };
}
