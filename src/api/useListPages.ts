import { useState } from 'react';

interface Answer {
  /** How many rows are there so far, also those that aren't shown. */
  held: number;
  /** What the servers say. */
  total: number;
  fetching: boolean;
  fulfilledTimeStamp?: number;
  refetch: () => unknown;
}

/**
 * Where a list stands that a screen asks for page by page: `offset` goes into its question, and `growth` tells from the
 * answer whether more will come. Another `list` begins anew.
 */
export function useListPages(list = '') {
  const [asked, setAsked] = useState({ list, offset: 0, atMs: 0 });
  if (asked.list !== list) setAsked({ list, offset: 0, atMs: 0 });
  const offset = asked.list === list ? asked.offset : 0;

  function growth({ held, total, fetching, fulfilledTimeStamp: atMs = 0, refetch }: Answer) {
    // A page without a row ends the list, whatever its total says: else the screen would ask for it for ever.
    const isAtEnd = offset > 0 && held <= offset && atMs > asked.atMs;
    const hasNextPage = held < total && !isAtEnd;
    return {
      hasNextPage,
      fetchNextPage: () => {
        if (!hasNextPage || fetching) return;
        if (held === offset) void refetch(); // that page has failed
        else setAsked({ list, offset: held, atMs });
      },
    };
  }

  return { offset, growth, startOver: () => setAsked({ list, offset: 0, atMs: 0 }) };
}
