/** The user's wallets, and the requests to pay money in and out. */
import {
  isRecord,
  readAmount,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftQueryFn, qraftReadFn } from './adapters';
import { walletRequestInvalidateTags } from './invalidation';
import { answerEveryPage, pagedList, readEveryRow } from './paging';
import { requestJson } from './request';

/** Amounts are rupee texts. Null means not sent; an empty text was sent and says that there is none. */
export interface WalletEntry {
  /** "deposited", "cash" or "bonus"; others may come. */
  walletType: string;
  balance: string | null;
  /**
   * The first wallet that gives this figure, even as "0", decides what can be spent; only when
   * none does are the balances added up.
   */
  buyingPower: string | null;
  onHold: string | null;
  /** The same as `onHold`, from older servers. */
  lockedBalance: string | null;
}

export interface WalletResponse {
  wallets: WalletEntry[];
  /** Switches and limits of deposits and withdrawals, for the payments configuration to read. */
  payments: UnknownRecord | null;
  /**
   * Read as a record even when the server sent none, so its fields can be looked up without a null
   * check, unlike those of `payments`.
   */
  withdrawalUsage: UnknownRecord;
}

/**
 * Keeps "not sent" (null) apart from "sent empty" (''). The on-hold sum relies on it: `onHold ??
 * lockedBalance` passes null on to the older field but stops at ''. A number such as 20 becomes
 * "20".
 */
const amountText = (value: unknown) => (value === undefined || value === null ? null : readText(value));

/**
 * Reads an answer of unknown shape field by field, so a field that isn't named here never reaches
 * the cache. `payments` becomes null when it is no record, and the payments configuration then
 * uses its defaults.
 */
export function coerceWallet(body: unknown): WalletResponse {
  const { wallets, payments, withdrawalUsage } = readRecord(body);
  return {
    wallets: readEveryRow(wallets, (entry) => ({
      walletType: readText(entry.walletType),
      balance: amountText(entry.balance),
      buyingPower: amountText(entry.buyingPower),
      onHold: amountText(entry.onHold),
      lockedBalance: amountText(entry.lockedBalance),
    })),
    payments: isRecord(payments) ? payments : null,
    withdrawalUsage: readRecord(withdrawalUsage),
  };
}

/**
 * Serves both as the check on the server's value and as the source of the `status` type. A state
 * that is missing here, such as "lost", reads as "cancelled", so a new one must be added to this
 * list before screens can tell it apart.
 */
const MOVEMENT_STATES = ['pending', 'approved', 'rejected', 'failed', 'cancelled'] as const;

/** A request to pay in or out. */
export interface WalletMovement {
  movementId: string;
  /** The payment behind a withdrawal, by which it is cancelled. */
  paymentRequestId: string | null;
  kind: 'recharge' | 'withdraw';
  status: (typeof MOVEMENT_STATES)[number];
  /** "awaiting_review" while a pending withdrawal may still be cancelled. */
  reviewState: string | null;
  /**
   * A number, unlike the rupee texts in `WalletEntry`; the two can't be mixed without converting.
   */
  amountMinor: number;
  feeMinor: number;
  createdAt: string;
}

export interface WalletMovementPage {
  data: WalletMovement[];
  /**
   * Is 0 when the server names no total, so a 0 doesn't prove that `data` is empty.
   */
  total: number;
}

/**
 * The common reader of both request lists, so their rows have one shape. An unknown `kind` such as
 * "payout" becomes "withdraw", never "recharge".
 */
export function coerceWalletMovements(body: unknown): WalletMovementPage {
  const { data, total } = readRecord(body);
  return {
    data: readEveryRow(data, (row) => ({
      movementId: readText(row.movementId),
      paymentRequestId: readTextOrNull(row.paymentRequestId),
      kind: readOneOf(row.kind, ['recharge'], 'withdraw'),
      status: readOneOf(row.status, MOVEMENT_STATES, 'cancelled'),
      reviewState: readTextOrNull(row.reviewState),
      amountMinor: readAmount(row.amountMinor),
      feeMinor: readAmount(row.feeMinor),
      createdAt: readText(row.createdAt),
    })),
    total: readAmount(total),
  };
}

/**
 * The `= {}` allows a call without arguments, which asks for `limit=50&offset=0`. Defaults replace
 * only undefined, so a limit of 0 would be passed on as 0.
 */
export async function listAgentWalletRequests({ limit = 50, offset = 0 } = {}): Promise<WalletMovementPage> {
  const query = { limit, offset };
  return coerceWalletMovements(await requestJson('signedIn', '/v1/wallet/agent-requests', { query }));
}

export interface WalletMovementQuery {
  kind: WalletMovement['kind'];
  status?: WalletMovement['status'] | 'all';
  limit?: number;
  offset?: number;
}

/**
 * Given only the kind "withdraw" and an offset of 20, it asks for
 * `kind=withdraw&status=all&limit=20&offset=20`.
 */
export async function listWalletMovements({
  kind,
  status = 'all',
  limit = 20,
  offset = 0,
}: WalletMovementQuery): Promise<WalletMovementPage> {
  const query = { kind, status, limit, offset };
  return coerceWalletMovements(await requestJson('signedIn', '/v1/wallet/movements', { query }));
}

/**
 * Returns the inner `data` alone. Both reads accept a missing value, so an answer without `data`
 * still gives a record instead of throwing, and a caller that needs a certain field has to check
 * for it.
 */
export async function createAgentWalletRequest(body: object): Promise<UnknownRecord> {
  const answer = await requestJson('signedIn', '/v1/wallet/agent-requests', { method: 'POST', body });
  return readRecord(readRecord(answer).data);
}

/**
 * One tag for both request lists, so invalidating it refetches whichever of them is on screen.
 */
const REQUESTS = { type: TAG.WalletAgentRequests, id: 'LIST' };

/**
 * The endpoints join the shared `userApi` cache and are tied together by tags: invalidating the
 * wallet's "LIST" tag renews the wallet and the movements, but not the ledger, which has its own
 * id. The wallet and the movements are dropped as soon as nothing uses them, so a screen opened
 * later fetches them anew.
 */
export const walletApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getWallet: build.query<WalletResponse, void>({
      // The answer is coerced before it is cached, so the hooks and selectors can rely on the
      // `WalletResponse` shape.
      queryFn: () => qraftReadFn(() => client().v1.walletControllerWallet(), coerceWallet),
      providesTags: [{ type: TAG.Wallet, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
    /** Fetched after a payment; no screen shows its lines. */
    getWalletLedger: build.query<UnknownRecord, { limit?: number; offset?: number }>({
      queryFn: (query) =>
        qraftReadFn(() => client().v1.walletControllerLedger(qraftInvokeArgs({ query })), readRecord),
      providesTags: [{ type: TAG.Wallet, id: 'LEDGER' }],
    }),
    getAgentWalletRequests: build.query<WalletMovementPage, number | void>({
      // The limit may be left out; `?? undefined` also turns null into undefined, the one value
      // for which the default of 50 applies.
      queryFn: (limit) => qraftReadFn(() => listAgentWalletRequests({ limit: limit ?? undefined })),
      providesTags: [REQUESTS],
    }),
    getWalletMovementsInfinite: build.query<WalletMovementPage, WalletMovementQuery>({
      ...pagedList('data', (query: WalletMovementQuery) => qraftReadFn(() => listWalletMovements(query))),
      // Whatever moves the wallet may have decided a request.
      providesTags: [REQUESTS, { type: TAG.Wallet, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
    createAgentWalletRequest: build.mutation<UnknownRecord, object>({
      queryFn: (body) => qraftQueryFn(() => createAgentWalletRequest(body)),
      invalidatesTags: walletRequestInvalidateTags(),
    }),
  }),
});

// Needs the finished endpoint, so it has to come after `injectEndpoints`.
answerEveryPage(walletApi.endpoints.getWalletMovementsInfinite);

/**
 * RTK Query derives these names from the endpoints' names, so renaming an endpoint renames its
 * hook here too.
 */
export const {
  useGetWalletQuery,
  useGetWalletLedgerQuery,
  useGetAgentWalletRequestsQuery,
  useGetWalletMovementsInfiniteQuery,
  useCreateAgentWalletRequestMutation,
} = walletApi;
