/** Copy trading: a leader lets others mirror their trades for a commission, a copier has one subscription a leader. */
import { isRecord, readAmount, readRecord, readText, readTextOrNull, readTexts } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';

import { qraftQueryFn, qraftReadFn, type QueryResult } from './adapters';
import { copyLeaderInvalidateTags, copySubscriptionInvalidateTags } from './invalidation';
import { readEveryRow } from './paging';
import { sendInTurn } from './pendingChanges';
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

/**
 * Runs a change of the subscriptions. Its answer may be lost on the way, and copying moves money without another tap:
 * before a failure is told, the list says whether the change was made.
 */
async function makeSure<Answer>(
  change: () => Promise<Answer>,
  findMade: (rows: CopySubscription[]) => Answer | undefined,
): Promise<Answer> {
  try {
    return await change();
  } catch (error) {
    const rows = await listCopySubscriptions().catch(() => null);
    const made = rows && findMade(rows);
    if (made) return made;
    throw error;
  }
}

const termsOf = ({ leaderUserNo, mirrorBps, maxNotionalMinor, eventTypes, enabled }: CopySubscriptionBody) =>
  [leaderUserNo, mirrorBps, maxNotionalMinor, enabled, ...[...eventTypes].sort()].join();

/** Creates the subscription to a leader, or replaces the one there is. */
export const upsertCopySubscription = (body: CopySubscriptionBody) =>
  makeSure(
    async () => coerceCopySubscription(unwrap(await ask(SUBSCRIPTIONS, { method: 'POST', body }))),
    (rows) => rows.find((row) => termsOf(row) === termsOf(body)),
  );

export const patchCopySubscription = async (id: string, body: Partial<CopySubscriptionBody>) =>
  coerceCopySubscription(unwrap(await ask(path`/v1/copy/subscriptions/${id}`, { method: 'PATCH', body })));

export function deleteCopySubscription(id: string): Promise<{ ok: true }> {
  const done = { ok: true } as const;
  const options = { method: 'DELETE', failure: FAILURE.firstText } as const;
  return makeSure(
    async () => {
      await requestDone('signedIn', path`/v1/copy/subscriptions/${id}`, options);
      return done;
    },
    (rows) => (rows.some((row) => row.id === id) ? undefined : done),
  );
}

const LEADER_TAG = { type: TAG.CopyLeader, id: 'LIST' };
const SUBSCRIPTIONS_TAG = { type: TAG.CopySubscriptions, id: 'LIST' };

/** One after another: a change of terms that arrives after the end of a subscription would begin it again. */
const changeInTurn = <Answer>({ signal }: { signal: AbortSignal }, change: () => Promise<Answer>) =>
  sendInTurn('copying', signal, () => qraftQueryFn(change) as Promise<QueryResult<Answer>>);

export const copyApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCopyLeader: build.query({
      queryFn: (_none: void) => qraftReadFn(getCopyLeader),
      providesTags: [LEADER_TAG],
    }),
    getCopyLeaderStats: build.query({
      queryFn: (_none: void) => qraftReadFn(getCopyLeaderStats),
      providesTags: [LEADER_TAG],
    }),
    upsertCopyLeader: build.mutation<CopyLeaderSettings, CopyLeaderBody>({
      queryFn: (body) => qraftQueryFn(() => upsertCopyLeader(body)),
      invalidatesTags: copyLeaderInvalidateTags(),
    }),
    getCopySubscriptions: build.query({
      queryFn: (_none: void) => qraftReadFn(listCopySubscriptions),
      providesTags: [SUBSCRIPTIONS_TAG],
    }),
    upsertCopySubscription: build.mutation<CopySubscription, CopySubscriptionBody>({
      queryFn: (body, api) => changeInTurn(api, () => upsertCopySubscription(body)),
      invalidatesTags: copySubscriptionInvalidateTags(),
    }),
    patchCopySubscription: build.mutation<
      CopySubscription,
      { id: string; body: Partial<CopySubscriptionBody> }
    >({
      queryFn: ({ id, body }, api) => changeInTurn(api, () => patchCopySubscription(id, body)),
      invalidatesTags: [SUBSCRIPTIONS_TAG],
    }),
    deleteCopySubscription: build.mutation<{ ok: true }, string>({
      queryFn: (id, api) => changeInTurn(api, () => deleteCopySubscription(id)),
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
