/** The affiliate programme: the user's account in it, whom their code brought and what that earned. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { NotSentError } from '@/core/errors';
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
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { userApi as client } from '@/core/userApiClient';
import { parseAmount, rupeesToMinor } from '@/market/money';

import { qraftInvokeArgs, qraftQueryFn, qraftReadFn, type QueryResult } from './adapters';
import { AFFILIATE_CHANNELS, type AffiliateApplicationBody, type AffiliateChannel } from './affiliateDraft';
import { readEveryRow } from './paging';
import { transferAffiliateInvalidateTags } from './invalidation';
import { ifSaved, makeSure } from './makeSure';
import { createPendingChanges } from './pendingChanges';
import { coerceActivityPage } from './portfolio';
import { path, requestDone, requestJson } from './request';

const STATUSES = ['pending', 'under_review', 'approved', 'rejected', 'suspended', 'blocked'] as const;

export interface AffiliateApplication {
  name: string;
  email: string;
  mobile: string;
  state: string;
  city: string;
  channel: AffiliateChannel | '';
  otherChannel: string | null;
  communitySize: number | null;
  communityName: string;
  communityUrl: string;
}

export interface AffiliateAccount {
  /** Null without an application. */
  status: (typeof STATUSES)[number] | null;
  referralCode: string | null;
  referralLink: string | null;
  canChangeCode: boolean;
  shareBps: number | null;
  rejectionReason: string | null;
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

export interface AffiliatePage<Row> {
  rows: Row[];
  limit: number;
  /** As the server understood it: a list takes only the page that it asked for. */
  offset: number;
  total: number;
}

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

export const coerceAffiliateEarningDays = (body: unknown): AffiliatePage<AffiliateEarningDay> =>
  coercePage(body, (row) => ({ date: readText(row.date), amountMinor: readAmount(row.amountMinor) }));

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

export function asAffiliateCelebration(value: unknown): AffiliateCelebration {
  const { pending, referralCode } = readRecord(value);
  return { pending: pending === true, referralCode: readTextOrNull(referralCode) };
}

const AFFILIATE = '/v1/me/affiliate';

export const getAffiliateCelebration = async (): Promise<AffiliateCelebration> =>
  asAffiliateCelebration(readRecord(await requestJson('signedIn', `${AFFILIATE}/celebration`)).data);

export async function markAffiliateCelebrationSeen(): Promise<AffiliateCelebration> {
  await requestDone('signedIn', `${AFFILIATE}/celebration/seen`, { method: 'POST', body: {} });
  return { pending: false, referralCode: null };
}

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

const postAmount = async (address: string, amountMinor: number): Promise<UnknownRecord> =>
  readRecord(
    readRecord(await requestJson('signedIn', AFFILIATE + address, { method: 'POST', body: { amountMinor } }))
      .data,
  );

export interface AffiliateTransfer {
  amountMinor: number;
  bonusMinor: number;
}

export async function transferAffiliateToDeposit(amountMinor: number): Promise<AffiliateTransfer> {
  const moved = await postAmount('/transfer-to-deposit', amountMinor);
  return { amountMinor: readAmount(moved.amountMinor), bonusMinor: readAmount(moved.bonusMinor) };
}

export async function startAffiliateWithdrawal(amountMinor: number) {
  const started = await postAmount('/withdrawals', amountMinor);
  return { amountMinor: readAmount(started.amountMinor) };
}

/** Earnings can be had only once, and are booked by the minute. */
const EARNINGS = { isCostly: true, listedAfterMs: 60_000 };

/** What has happened to the user's money last, in the words of the wallet's history. */
async function listMoves() {
  const query = { limit: 50, offset: 0 };
  const { data } = await client().v1.portfolioControllerActivity(qraftInvokeArgs({ query }));
  return coerceActivityPage(data).items.map(({ ref: { ledgerId, txType }, amount }) => ({
    ledgerId,
    txType,
    amountMinor: rupeesToMinor(parseAmount(amount)),
  }));
}

function moveToDeposit(amountMinor: number, api: BaseQueryApi) {
  const mine = getSessionNo();
  let before: (string | null)[] = [];
  return makeSure<AffiliateTransfer>(api, amountMinor, {
    ...EARNINGS,
    send: async () => {
      // What is listed by now is not this move. And no money is moved over a line that brings no answers.
      const moves = await listMoves().catch((error: unknown) => {
        throw new NotSentError(error);
      });
      // Signed out meanwhile: it would move the next user's money.
      if (mine !== getSessionNo()) throw new NotSentError(new Error('Signed out'));
      before = moves.map(({ ledgerId }) => ledgerId);
      return transferAffiliateToDeposit(amountMinor);
    },
    find: async () => {
      const news = (await listMoves()).filter(({ ledgerId }) => !before.includes(ledgerId));
      const bonus = news.find(({ txType }) => txType === 'AFFILIATE_DEPOSIT_BONUS');
      const isMade = news.some(
        (move) => move.txType === 'AFFILIATE_TRANSFER_IN' && move.amountMinor === amountMinor,
      );
      return isMade ? { amountMinor, bonusMinor: bonus?.amountMinor ?? 0 } : null;
    },
  });
}

function withdraw(amountMinor: number, api: BaseQueryApi): Promise<QueryResult<{ amountMinor: number }>> {
  const { data: before } = affiliateApi.endpoints.getAffiliate.select()(store.getState());
  return makeSure(api, amountMinor, {
    ...EARNINGS,
    send: () => startAffiliateWithdrawal(amountMinor),
    find: async () => {
      const { availableWithdrawMinor } = await getAffiliate();
      return before && availableWithdrawMinor < before.availableWithdrawMinor ? { amountMinor } : null;
    },
  });
}

const ACCOUNT: QueryTag = { type: TAG.Affiliate, id: 'LIST' };

const celebrationChanges = createPendingChanges<void, AffiliateCelebration>('getAffiliateCelebration');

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
            return mine.status === null || mine.status === 'rejected' ? null : mine;
          },
        }),
      invalidatesTags: [ACCOUNT],
    }),
    changeAffiliateCode: build.mutation<AffiliateAccount, string>({
      queryFn: (code, api) =>
        makeSure(api, code, {
          send: () => changeAffiliateCode(code),
          find: async () => ifSaved(await getAffiliate(), { referralCode: code }),
        }),
      invalidatesTags: [ACCOUNT],
    }),
    transferAffiliateToDeposit: build.mutation<AffiliateTransfer, number>({
      queryFn: moveToDeposit,
      invalidatesTags: transferAffiliateInvalidateTags(),
    }),
    /** Changes no balance yet: the money leaves with the payout that follows. */
    startAffiliateWithdrawal: build.mutation<{ amountMinor: number }, number>({
      queryFn: withdraw,
    }),

    getAffiliateCelebration: build.query<AffiliateCelebration, void>({
      queryFn: (_none, api) =>
        celebrationChanges.read(api, undefined, () => qraftReadFn(getAffiliateCelebration)),
      providesTags: [{ type: TAG.Affiliate, id: 'CELEBRATION' }],
    }),
    /** Closes the celebration at once; it comes back when the server did not take note. */
    markAffiliateCelebrationSeen: build.mutation<AffiliateCelebration, void>({
      queryFn: () => qraftQueryFn(markAffiliateCelebrationSeen),
      onQueryStarted: (_none, mutation) =>
        celebrationChanges.run(mutation, (celebration) => ({ ...celebration, pending: false })),
    }),
  }),
});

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
