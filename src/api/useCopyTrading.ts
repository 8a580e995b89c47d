/** Whom the user copies and on what terms, and the user's own offer to be copied. */
import { useMemo } from 'react';

import { copyApi, type CopySubscription, type CopySubscriptionBody } from './copy';
import { useServerChange } from './useServerChange';
import { type ReadOptions, useSignedInRead } from './useSignedInRead';

const api = copyApi.endpoints;
const NONE: CopySubscription[] = [];

export function useCopySubscriptions(options?: ReadOptions) {
  const read = useSignedInRead(api.getCopySubscriptions, undefined, options);
  const { data, fetching, error, refetch, fulfilledTimeStamp } = read;
  const rows = data ?? NONE;
  return {
    rows,
    byLeader: useMemo(() => new Map(rows.map((row) => [row.leaderUserNo, row])), [rows]),
    /** Also while rows are there. */
    loading: fetching,
    /** Whether the user copies anyone can't be said yet. */
    isFirstLoad: read.loading,
    /** An answer has come, be it an empty list. */
    isKnown: data !== undefined,
    error,
    refetch,
    fulfilledTimeStamp,
  };
}

export function useCopyLeader() {
  const { data, fetching, error, refetch } = useSignedInRead(api.getCopyLeader, undefined);
  return { data: data ?? null, loading: fetching, error, refetch };
}

/** While they are fetched again the old figures stay. */
export function useCopyLeaderStats() {
  const { data, loading, error, refetch } = useSignedInRead(api.getCopyLeaderStats, undefined);
  return { data: data ?? null, loading, error, refetch };
}

/** Starts copying a leader, or changes the terms. */
export const useUpsertCopySubscription = (leaderUserNo: string) =>
  useServerChange(api.upsertCopySubscription, undefined, leaderUserNo);
export const useDeleteCopySubscription = (id = '') =>
  useServerChange(api.deleteCopySubscription, undefined, id);
export const useUpsertCopyLeader = () => useServerChange(api.upsertCopyLeader);

export function usePatchCopySubscription() {
  const { isPending, error, mutateAsync } = useServerChange(api.patchCopySubscription);
  return {
    isPending,
    error,
    mutateAsync: (id: string, body: Partial<CopySubscriptionBody>) => mutateAsync({ id, body }),
  };
}
