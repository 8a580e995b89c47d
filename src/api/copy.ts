/** Copy trading: a leader lets others mirror their trades for a commission, a copier has one subscription a leader. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { isMissing } from '@/core/errors';
import { isRecord, readAmount, readRecord, readText, readTextOrNull, readTexts } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';

import { qraftReadFn } from './adapters';
import { copyLeaderInvalidateTags, copySubscriptionInvalidateTags } from './invalidation';
import { ifSaved, makeSure } from './makeSure';
import { readEveryRow } from './paging';
import { createPendingChanges, sendInTurn, unchanged } from './pendingChanges';
import { FAILURE, path, requestDone, requestJson, type RequestOptions } from './request';

/** The signed-in user's own offer to be copied. */
export interface CopyLeaderSettings {
  enabled: boolean;
  commissionBps: number;
  optedIn: boolean;
}

export interface CopyLeaderStats {
  totalCopiers: number;
  totalCommissionMinor: number;
}

export interface CopySubscription {
  id: string;
  leaderUserNo: string;
  leaderUsername: string | null;
  /** How much of the leader's trade is copied. */
  mirrorBps: number;
  /** The most that one copied trade may cost. */
  maxNotionalMinor: number;
  eventTypes: string[];
  enabled: boolean;
  createdAt: string;
}

/** The server sends the same values bare and in an envelope. */
const unwrap = (body: unknown) => (isRecord(body) && 'data' in body ? body.data : body);

export function coerceCopyLeader(body: unknown): CopyLeaderSettings {
  const leader = readRecord(unwrap(body));
  return {
    enabled: Boolean(leader.enabled),
    commissionBps: readAmount(leader.commissionBps),
    optedIn: Boolean(leader.optedIn),
  };
}

export function coerceCopyLeaderStats(body: unknown): CopyLeaderStats {
  const { totalCopiers, totalCommissionMinor } = readRecord(unwrap(body));
  return {
    totalCopiers: readAmount(totalCopiers),
    totalCommissionMinor: readAmount(totalCommissionMinor),
  };
}

export function coerceCopySubscription(value: unknown): CopySubscription {
  const subscription = readRecord(value);
  return {
    id: readText(subscription.id),
    leaderUserNo: readText(subscription.leaderUserNo),
    leaderUsername: readTextOrNull(subscription.leaderUsername),
    mirrorBps: readAmount(subscription.mirrorBps),
    maxNotionalMinor: readAmount(subscription.maxNotionalMinor),
    eventTypes: readTexts(subscription.eventTypes),
    enabled: Boolean(subscription.enabled),
    createdAt: readText(subscription.createdAt),
  };
}

export type CopyLeaderBody = Pick<CopyLeaderSettings, 'enabled' | 'commissionBps'>;
export type CopySubscriptionBody = Pick<
  CopySubscription,
  'leaderUserNo' | 'mirrorBps' | 'maxNotionalMinor' | 'eventTypes' | 'enabled'
>;

const ask = (address: string, options?: RequestOptions) =>
  requestJson('signedIn', address, { ...options, failure: FAILURE.firstText });

const LEADER = '/v1/copy/leader';
const SUBSCRIPTIONS = '/v1/copy/subscriptions';

export const getCopyLeader = async () => coerceCopyLeader(await ask(LEADER));
export const getCopyLeaderStats = async () => coerceCopyLeaderStats(await ask(`${LEADER}/stats`));
export const upsertCopyLeader = async (body: CopyLeaderBody) =>
  coerceCopyLeader(await ask(LEADER, { method: 'PATCH', body }));

export const listCopySubscriptions = async () =>
  readEveryRow(unwrap(await ask(SUBSCRIPTIONS)), coerceCopySubscription);

/** Creates the subscription to a leader, or replaces the one there is. */
export const upsertCopySubscription = async (body: CopySubscriptionBody) =>
  coerceCopySubscription(unwrap(await ask(SUBSCRIPTIONS, { method: 'POST', body })));

export const patchCopySubscription = async (id: string, body: Partial<CopySubscriptionBody>) =>
  coerceCopySubscription(unwrap(await ask(path`/v1/copy/subscriptions/${id}`, { method: 'PATCH', body })));

const DONE = { ok: true } as const;

export async function deleteCopySubscription(id: string): Promise<typeof DONE> {
  const address = path`/v1/copy/subscriptions/${id}`; // without an id nothing is sent, and nothing ended
  try {
    await requestDone('signedIn', address, { method: 'DELETE', failure: FAILURE.firstText });
  } catch (error) {
    if (!isMissing(error)) throw error; // one ended on another phone is as good as ended here
  }
  return DONE;
}

const LEADER_TAG = { type: TAG.CopyLeader, id: 'LIST' };
const SUBSCRIPTIONS_TAG = { type: TAG.CopySubscriptions, id: 'LIST' };

const leaderChanges = createPendingChanges<void, CopyLeaderSettings>('getCopyLeader');
const subscriptionChanges = createPendingChanges<void, CopySubscription[]>('getCopySubscriptions');

/** Shown as it was accepted: the list that is then read anew may not come for a while. */
const withSubscription = (stored: CopySubscription | CopySubscriptionBody) => (rows: CopySubscription[]) => {
  const isSame = (row: CopySubscription) => row.leaderUserNo === stored.leaderUserNo;
  if (rows.some(isSame)) return rows.map((row) => (isSame(row) ? { ...row, ...stored } : row));
  return 'id' in stored ? [...rows, stored] : rows;
};

/**
 * One after another: a change of terms that arrives after the end of a subscription would begin it again. What became of
 * one whose answer was lost is in the list.
 */
const changeInTurn = <Answer>(
  api: BaseQueryApi,
  request: unknown,
  send: () => Promise<Answer>,
  findMade: (rows: CopySubscription[]) => Answer | null,
) =>
  sendInTurn('copying', api.signal, () =>
    makeSure(api, request, { send, find: async () => findMade(await listCopySubscriptions()) }),
  );

/** Texts in the order of the alphabet, which is not always that of the server. */
const hasTerms =
  ({ eventTypes = [], ...terms }: Partial<CopySubscriptionBody>) =>
  (row: CopySubscription) =>
    ifSaved(row, terms) !== null && [...eventTypes].sort().join() === [...row.eventTypes].sort().join();

export const copyApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCopyLeader: build.query({
      queryFn: (_none: void, api) => leaderChanges.read(api, undefined, () => qraftReadFn(getCopyLeader)),
      providesTags: [LEADER_TAG],
    }),
    getCopyLeaderStats: build.query({
      queryFn: (_none: void) => qraftReadFn(getCopyLeaderStats),
      providesTags: [LEADER_TAG],
    }),
    upsertCopyLeader: build.mutation<CopyLeaderSettings, CopyLeaderBody>({
      queryFn: (body, api) =>
        makeSure(api, body, {
          send: () => upsertCopyLeader(body),
          find: async () => ifSaved(await getCopyLeader(), body),
        }),
      onQueryStarted: (body, mutation) =>
        leaderChanges.run(mutation, unchanged, () => (leader) => ({ ...leader, ...body })),
      invalidatesTags: copyLeaderInvalidateTags(),
    }),
    getCopySubscriptions: build.query({
      queryFn: (_none: void, api) =>
        subscriptionChanges.read(api, undefined, () => qraftReadFn(listCopySubscriptions)),
      providesTags: [SUBSCRIPTIONS_TAG],
    }),
    upsertCopySubscription: build.mutation<CopySubscription, CopySubscriptionBody>({
      queryFn: (body, api) =>
        changeInTurn(
          api,
          body,
          () => upsertCopySubscription(body),
          (rows) => rows.find(hasTerms(body)) ?? null,
        ),
      onQueryStarted: (terms, mutation) =>
        subscriptionChanges.run(
          mutation,
          unchanged,
          (answer) => withSubscription(answer.id ? answer : terms), // some answers only say that it is done
        ),
      invalidatesTags: copySubscriptionInvalidateTags(),
    }),
    patchCopySubscription: build.mutation<
      CopySubscription,
      { id: string; body: Partial<CopySubscriptionBody> }
    >({
      queryFn: ({ id, body }, api) =>
        changeInTurn(
          api,
          { id, body },
          () => patchCopySubscription(id, body),
          (rows) => rows.find((row) => row.id === id && hasTerms({ ...row, ...body })(row)) ?? null,
        ),
      invalidatesTags: [SUBSCRIPTIONS_TAG],
    }),
    deleteCopySubscription: build.mutation<{ ok: true }, string>({
      queryFn: (id, api) =>
        changeInTurn(
          api,
          id,
          () => deleteCopySubscription(id),
          (rows) => (rows.some((row) => row.id === id) ? null : DONE),
        ),
      onQueryStarted: (id, mutation) =>
        subscriptionChanges.run(mutation, unchanged, () => (rows) => rows.filter((row) => row.id !== id)),
      invalidatesTags: copySubscriptionInvalidateTags(),
    }),
  }),
});

export const {
  useGetCopyLeaderQuery,
  useGetCopyLeaderStatsQuery,
  useUpsertCopyLeaderMutation,
  useGetCopySubscriptionsQuery,
  useUpsertCopySubscriptionMutation,
  usePatchCopySubscriptionMutation,
  useDeleteCopySubscriptionMutation,
} = copyApi;
