/** The affiliate programme: the user's account in it, whom their code brought and what that earned. */
import { RequestTimeoutError } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import {
  readAmount,
  readAmountOrNull,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi, type QueryTag } from '@/core/requestCache';

import { qraftQueryFn, qraftReadFn } from './adapters';
import { AFFILIATE_CHANNELS, type AffiliateApplicationBody, type AffiliateChannel } from './affiliateDraft';
import { type AffiliateTransfer, moveEarnings } from './affiliateTransfer';
import { readEveryRow } from './paging';
import { transferAffiliateInvalidateTags } from './invalidation';
import { ifSaved, makeSure } from './makeSure';
import { createPendingChanges } from './pendingChanges';
import { path, requestDone, requestJson } from './request';

/**
 * Both the type of a status and the check in readStatus come from this list. A word that the
 * server adds is read as 'pending' until it is listed here.
 */
const STATUSES = ['pending', 'under_review', 'approved', 'rejected', 'suspended', 'blocked'] as const;

export interface AffiliateApplication {
  name: string;
  email: string;
  mobile: string;
  state: string;
  city: string;
  /**
   * Blank when the server's word is not in AFFILIATE_CHANNELS: 'radio' becomes '', not 'other', so
   * a caller has to handle a channel that cannot be shown by name.
   */
  channel: AffiliateChannel | '';
  otherChannel: string | null;
  /**
   * Null rather than 0 when there is no readable size, as for the blank text ''.
   */
  communitySize: number | null;
  communityName: string;
  communityUrl: string;
}

/**
 * Reading the account, applying and changing the code all answer with this shape, built by
 * coerceAffiliateAccount. That is why a lookup with getAffiliate can take the place of a lost
 * answer to either change.
 */
export interface AffiliateAccount {
  /** Null without an application. */
  status: (typeof STATUSES)[number] | null;
  referralCode: string | null;
  referralLink: string | null;
  canChangeCode: boolean;
  /**
   * Null when absent or unreadable, which keeps an unknown share apart from a share of 0. The
   * other shares below are read with readAmount, where a missing value becomes 0.
   */
  shareBps: number | null;
  rejectionReason: string | null;
  /**
   * Present even when nobody has applied, with blank fields. Whether there is an application is
   * told by status, not by this.
   */
  application: AffiliateApplication;
  referredUsers: number;
  activeReferredUsers: number;
  tradingVolumeMinor: number;
  totalDepositMinor: number;
  totalInvestmentMinor: number;
  earnedMinor: number;
  /** What can be moved to the deposit wallet, and what can be withdrawn. */
  availableDepositMinor: number;
  availableWithdrawMinor: number;
  depositShareBps: number;
  withdrawShareBps: number;
  /** Bonus on a move to the deposit wallet. */
  depositBonusBps: number;
  /** The least that can be moved or withdrawn. */
  minPayoutMinor: number;
}

/**
 * Accepts a missing application: each field then falls back to its blank value, and the rest of
 * the account can still be read.
 */
function coerceApplication(value: unknown): AffiliateApplication {
  const application = readRecord(value);
  return {
    name: readText(application.name),
    email: readText(application.email),
    mobile: readText(application.mobile),
    state: readText(application.state),
    city: readText(application.city),
    channel: readOneOf(application.channel, AFFILIATE_CHANNELS, ''),
    otherChannel: readTextOrNull(application.otherChannel),
    communitySize: readAmountOrNull(application.communitySize),
    communityName: readText(application.communityName),
    communityUrl: readText(application.communityUrl),
  };
}

/** A status that is not known yet shows as waiting, since an open application must not be offered the form again. */
const readStatus = (value: unknown) =>
  value === undefined || value === null || value === '' ? null : readOneOf(value, STATUSES, 'pending');

/**
 * Takes the whole body and unwraps data itself. Nothing in it is required: { status: 'archived',
 * shareBps: '2500' } gives the status 'pending', the share 2500 and canChangeCode false, since
 * only a literal true allows a change of code.
 */
export function coerceAffiliateAccount(body: unknown): AffiliateAccount {
  const data = readRecord(readRecord(body).data);
  return {
    status: readStatus(data.status),
    referralCode: readTextOrNull(data.referralCode),
    referralLink: readTextOrNull(data.referralLink),
    canChangeCode: data.canChangeCode === true,
    shareBps: readAmountOrNull(data.shareBps),
    rejectionReason: readTextOrNull(data.rejectionReason),
    application: coerceApplication(data.application),
    referredUsers: readAmount(data.referredUsers),
    activeReferredUsers: readAmount(data.activeReferredUsers),
    tradingVolumeMinor: readAmount(data.tradingVolumeMinor),
    totalDepositMinor: readAmount(data.totalDepositMinor),
    totalInvestmentMinor: readAmount(data.totalInvestmentMinor),
    earnedMinor: readAmount(data.earnedMinor),
    availableDepositMinor: readAmount(data.availableDepositMinor),
    availableWithdrawMinor: readAmount(data.availableWithdrawMinor),
    depositShareBps: readAmount(data.depositShareBps),
    withdrawShareBps: readAmount(data.withdrawShareBps),
    depositBonusBps: readAmount(data.depositBonusBps),
    minPayoutMinor: readAmount(data.minPayoutMinor),
  };
}

/**
 * One page of a list, in the shape shared by the referrals and the earning days.
 */
export interface AffiliatePage<Row> {
  rows: Row[];
  limit: number;
  /** As the server understood it: a list takes only the page that it asked for. */
  offset: number;
  total: number;
}

/**
 * The parts lie at different depths: the rows in data, limit and offset in page, and total beside
 * them. Without page both limit and offset are 0, so the answer counts as the first page. { data:
 * [null], total: '3' } gives one blank row and a total of 3; the null row is not dropped.
 */
function coercePage<Row>(body: unknown, readRow: (row: UnknownRecord) => Row): AffiliatePage<Row> {
  const answer = readRecord(body);
  const { limit, offset } = readRecord(answer.page);
  return {
    rows: readEveryRow(answer.data, readRow),
    limit: readAmount(limit),
    offset: readAmount(offset),
    total: readAmount(answer.total),
  };
}

/**
 * The two nullable fields are the ones that a screen must be ready to miss; the other texts fall
 * back to '' and the amounts to 0.
 */
export interface AffiliateReferralRow {
  userNo: string;
  username: string | null;
  joinedAt: string;
  volumeMinor: number;
  depositMinor: number;
  investmentMinor: number;
  commissionMinor: number;
  lastActiveAt: string | null;
}

/**
 * The row reader runs once for each entry of data. Dates stay text as the server wrote them, so a
 * missing joinedAt is '' and has to be checked before it is formatted.
 */
export const coerceAffiliateReferrals = (body: unknown): AffiliatePage<AffiliateReferralRow> =>
  coercePage(body, (row) => ({
    userNo: readText(row.userNo),
    username: readTextOrNull(row.username),
    joinedAt: readText(row.joinedAt),
    volumeMinor: readAmount(row.volumeMinor),
    depositMinor: readAmount(row.depositMinor),
    investmentMinor: readAmount(row.investmentMinor),
    commissionMinor: readAmount(row.commissionMinor),
    lastActiveAt: readTextOrNull(row.lastActiveAt),
  }));

export interface AffiliateEarningDay {
  date: string;
  amountMinor: number;
}

/**
 * Uses the same page reader as the referrals; only the fields of a row differ.
 */
export const coerceAffiliateEarningDays = (body: unknown): AffiliatePage<AffiliateEarningDay> =>
  coercePage(body, (row) => ({ date: readText(row.date), amountMinor: readAmount(row.amountMinor) }));

/**
 * Both the number and the title of the market can be null, so neither is enough as a key for a
 * row.
 */
export interface AffiliateEarningMarket {
  marketNo: string | null;
  marketTitle: string | null;
  amountMinor: number;
  referredUsers: number;
}

export interface AffiliateEarningMarkets {
  date: string;
  markets: AffiliateEarningMarket[];
}

/**
 * Here data is a single record with the date and its markets, not a list of rows, so coercePage
 * does not fit. There is no limit, offset or total to page by.
 */
export function coerceAffiliateEarningDay(body: unknown): AffiliateEarningMarkets {
  const { date, markets } = readRecord(readRecord(body).data);
  return {
    date: readText(date),
    markets: readEveryRow(markets, (row) => ({
      marketNo: readTextOrNull(row.marketNo),
      marketTitle: readTextOrNull(row.marketTitle),
      amountMinor: readAmount(row.amountMinor),
      referredUsers: readAmount(row.referredUsers),
    })),
  };
}

/** Shown once to a newly approved affiliate. */
export interface AffiliateCelebration {
  pending: boolean;
  referralCode: string | null;
}

/**
 * Unlike the account and page readers it expects the inner record, which getAffiliateCelebration
 * unwraps first. Given a whole body it would find no pending and quietly answer false. Only a
 * literal true opens the celebration.
 */
export function asAffiliateCelebration(value: unknown): AffiliateCelebration {
  const { pending, referralCode } = readRecord(value);
  return { pending: pending === true, referralCode: readTextOrNull(referralCode) };
}

const AFFILIATE = '/v1/me/affiliate';

export const getAffiliateCelebration = async (): Promise<AffiliateCelebration> =>
  asAffiliateCelebration(readRecord(await requestJson('signedIn', `${AFFILIATE}/celebration`)).data);

/**
 * The returned value is made here, not read from the server, and its referralCode is null. It must
 * not replace the cached celebration, which still holds the code.
 */
export async function markAffiliateCelebrationSeen(): Promise<AffiliateCelebration> {
  await requestDone('signedIn', `${AFFILIATE}/celebration/seen`, { method: 'POST', body: {} });
  return { pending: false, referralCode: null };
}

/**
 * Also used by the lookups of submitAffiliateApplication and changeAffiliateCode below, to learn
 * whether a change has reached the server.
 */
export const getAffiliate = async (): Promise<AffiliateAccount> =>
  coerceAffiliateAccount(await requestJson('signedIn', AFFILIATE));

/** Fails with the status 409 while an application is open. */
export const submitAffiliateApplication = async (body: AffiliateApplicationBody): Promise<AffiliateAccount> =>
  coerceAffiliateAccount(
    await requestJson('signedIn', `${AFFILIATE}/applications`, { method: 'POST', body }),
  );

export const changeAffiliateCode = async (code: string): Promise<AffiliateAccount> =>
  coerceAffiliateAccount(
    await requestJson('signedIn', `${AFFILIATE}/code`, { method: 'PATCH', body: { code } }),
  );

/**
 * Serves as the cache key as well: each pair of limit and offset has an entry of its own, so going
 * back to an earlier page can be answered from the cache.
 */
export interface AffiliatePageQuery {
  limit: number;
  offset: number;
}

export const getAffiliateReferrals = async ({ limit, offset }: AffiliatePageQuery) =>
  coerceAffiliateReferrals(
    await requestJson('signedIn', `${AFFILIATE}/referrals`, { query: { limit, offset } }),
  );

export const getAffiliateEarningDays = async ({ limit, offset }: AffiliatePageQuery) =>
  coerceAffiliateEarningDays(
    await requestJson('signedIn', `${AFFILIATE}/earnings/days`, { query: { limit, offset } }),
  );

export const getAffiliateEarningDay = async (date: string): Promise<AffiliateEarningMarkets> =>
  coerceAffiliateEarningDay(await requestJson('signedIn', AFFILIATE + path`/earnings/days/${date}`));

/** Only notes what is wanted: the money leaves with the payout that follows. */
export async function startAffiliateWithdrawal(amountMinor: number) {
  const body = { amountMinor };
  const answer = await requestJson('signedIn', `${AFFILIATE}/withdrawals`, { method: 'POST', body });
  // Hands back the amount that the server noted, not the one that was asked for. When the answer
  // names none, this is 0.
  return { amountMinor: readAmount(readRecord(readRecord(answer).data).amountMinor) };
}

/**
 * Shared by the account, both lists and the single day, so one invalidation makes all of them
 * stale. The celebration has an id of its own and is not read again when the account changes.
 */
const ACCOUNT: QueryTag = { type: TAG.Affiliate, id: 'LIST' };

/**
 * Used by both celebration endpoints: the query reads through it and the mutation runs its change
 * through it. The text has to stay the name of the query endpoint whose data is changed.
 */
const celebrationChanges = createPendingChanges<void, AffiliateCelebration>('getAffiliateCelebration');

/**
 * Adds to the shared userApi, so these endpoints use its cache and tags. Inside queryFn a name
 * such as getAffiliate means the plain function above, not the endpoint. Plain reads go through
 * qraftReadFn; the application and the change of code go through makeSure, which gets a way to
 * send and a way to find out.
 */
export const affiliateApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getAffiliate: build.query<AffiliateAccount, void>({
      queryFn: () => qraftReadFn(getAffiliate),
      providesTags: [ACCOUNT],
    }),
    getAffiliateReferrals: build.query<AffiliatePage<AffiliateReferralRow>, AffiliatePageQuery>({
      queryFn: (query) => qraftReadFn(() => getAffiliateReferrals(query)),
      providesTags: [ACCOUNT],
    }),
    getAffiliateEarningDays: build.query<AffiliatePage<AffiliateEarningDay>, AffiliatePageQuery>({
      queryFn: (query) => qraftReadFn(() => getAffiliateEarningDays(query)),
      providesTags: [ACCOUNT],
    }),
    getAffiliateEarningDay: build.query<AffiliateEarningMarkets, string>({
      queryFn: (date) => qraftReadFn(() => getAffiliateEarningDay(date)),
      providesTags: [ACCOUNT],
    }),
    submitAffiliateApplication: build.mutation<AffiliateAccount, AffiliateApplicationBody>({
      queryFn: (body, api) =>
        makeSure(api, body, {
          send: () => submitAffiliateApplication(body),
          find: async () => {
            const mine = await getAffiliate();
            // Null says that the application did not arrive. A rejected account has to count as
            // that too: it shows the earlier application, and would otherwise pass for the new
            // one. With 'pending', for example, the account itself is the answer.
            return mine.status === null || mine.status === 'rejected' ? null : mine;
          },
        }),
      invalidatesTags: [ACCOUNT],
    }),
    changeAffiliateCode: build.mutation<AffiliateAccount, string>({
      queryFn: (code, api) =>
        makeSure(api, code, {
          send: () => changeAffiliateCode(code),
          // The account counts as the answer only if it already carries the requested code; the
          // old code means that the change was not saved.
          find: async () => ifSaved(await getAffiliate(), { referralCode: code }),
        }),
      invalidatesTags: [ACCOUNT],
    }),
    /** Without an amount it only looks for what was sent before a restart, and answers null when that is nothing. */
    transferAffiliateToDeposit: build.mutation<AffiliateTransfer | null, number | null>({
      queryFn: moveEarnings,
      invalidatesTags: transferAffiliateInvalidateTags(),
    }),
    /** Takes no looking for: started twice, it is still one payout. */
    startAffiliateWithdrawal: build.mutation<{ amountMinor: number }, number>({
      queryFn: (amountMinor) =>
        qraftQueryFn(() =>
          startAffiliateWithdrawal(amountMinor).catch((error: unknown) => {
            // An unknown outcome becomes a timeout, while a plain refusal keeps its own error, so
            // a screen can tell the two apart. This is thrown inside the callback so that
            // qraftQueryFn can turn it into the error of the result.
            throw isOutcomeUnknown(error) ? new RequestTimeoutError() : error;
          }),
        ),
    }),

    getAffiliateCelebration: build.query<AffiliateCelebration, void>({
      // The undefined stands for the argument of the query, which has none; it names the one cache
      // entry that the closing below changes.
      queryFn: (_none, api) =>
        celebrationChanges.read(api, undefined, () => qraftReadFn(getAffiliateCelebration)),
      providesTags: [{ type: TAG.Affiliate, id: 'CELEBRATION' }],
    }),
    /** Closes the celebration at once; it comes back when the server did not take note. */
    markAffiliateCelebrationSeen: build.mutation<AffiliateCelebration, void>({
      queryFn: () => qraftQueryFn(markAffiliateCelebrationSeen),
      // Starts with the mutation, before the server answers. It copies the cached celebration, so
      // { pending: true, referralCode: 'ASHA' } keeps its code and only pending turns false.
      onQueryStarted: (_none, mutation) =>
        celebrationChanges.run(mutation, (celebration) => ({ ...celebration, pending: false })),
    }),
  }),
});

/**
 * The hooks get their names from the endpoints above, so renaming an endpoint renames its hook
 * here too.
 */
export const {
  useGetAffiliateQuery,
  useGetAffiliateReferralsQuery,
  useGetAffiliateEarningDaysQuery,
  useGetAffiliateEarningDayQuery,
  useSubmitAffiliateApplicationMutation,
  useChangeAffiliateCodeMutation,
  useTransferAffiliateToDepositMutation,
  useStartAffiliateWithdrawalMutation,
  useGetAffiliateCelebrationQuery,
  useMarkAffiliateCelebrationSeenMutation,
} = affiliateApi;
