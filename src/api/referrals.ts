/** The user's own referral code, and whom it brought. */
import { readAmount, readFlag, readOneOf, readRecord, readText, readTextOrNull } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';

import { qraftReadFn } from './adapters';
import { claimReferralInvalidateTags, referralCodeInvalidateTags } from './invalidation';
import { ifSaved, makeSure } from './makeSure';
import { readEveryRow } from './paging';
import { createPendingChanges, unchanged } from './pendingChanges';
import { requestJson } from './request';

/**
 * A status outside this list is read as `pending`.
 */
const STATUSES = ['pending', 'credited', 'skipped', 'failed'] as const;

export interface ReferralRow {
  /**
   * Empty when the server sent none: even a null row is kept, so this can't be relied on as a
   * unique key.
   */
  userNo: string;
  username: string | null;
  phoneLast4: string | null;
  createdAt: string;
  /** Of the bonus. */
  status: (typeof STATUSES)[number];
  amountMinor: number;
}

export interface ReferralsSummary {
  code: string | null;
  referralLink: string | null;
  /**
   * True unless the server says exactly `false`. A missing field thus leaves the code changeable,
   * while a missing `programEnabled` counts as off.
   */
  canChangeCode: boolean;
  /** The user has taken somebody's code. */
  referredByApplied: boolean;
  programEnabled: boolean;
  referrerBonusMinor: number;
  refereeBonusMinor: number;
  /**
   * The server's own number, read apart from `referrals`; nothing here makes it equal the length
   * of that list.
   */
  referredCount: number;
  earnedMinor: number;
  referrals: ReferralRow[];
}

/**
 * Accepts any body and fills the gaps: an empty `data` gives no code, amounts of 0 and an empty
 * list, and an amount sent as the text `'150'` becomes 150.
 */
export function coerceReferrals(body: unknown): ReferralsSummary {
  const data = readRecord(readRecord(body).data);
  return {
    code: readTextOrNull(data.code),
    referralLink: readTextOrNull(data.referralLink),
    canChangeCode: data.canChangeCode !== false,
    referredByApplied: readFlag(data.referredByApplied),
    programEnabled: readFlag(data.programEnabled),
    referrerBonusMinor: readAmount(data.referrerBonusMinor),
    refereeBonusMinor: readAmount(data.refereeBonusMinor),
    referredCount: readAmount(data.referredCount),
    earnedMinor: readAmount(data.earnedMinor),
    referrals: readEveryRow(data.referrals, (row) => ({
      userNo: readText(row.userNo),
      username: readTextOrNull(row.username),
      phoneLast4: readTextOrNull(row.phoneLast4),
      createdAt: readText(row.createdAt),
      status: readOneOf(row.status, STATUSES, 'pending'),
      amountMinor: readAmount(row.amountMinor),
    })),
  };
}

export interface ReferralClaim {
  applied: boolean;
  /**
   * Anything but `affiliate` is read as `referral`, a missing value included.
   */
  program: 'affiliate' | 'referral';
}

export function coerceReferralClaim(body: unknown): ReferralClaim {
  const { applied, program } = readRecord(readRecord(body).data);
  return {
    applied: readFlag(applied),
    program: readOneOf(program, ['affiliate'] as const, 'referral'),
  };
}

export type ReferralCode = Pick<ReferralsSummary, 'code' | 'referralLink'>;

/**
 * A null code means that the answer did not repeat it; `patchReferralCode` then shows the code
 * that was sent.
 */
export function coerceReferralCode(body: unknown): ReferralCode {
  const { code, referralLink } = readRecord(readRecord(body).data);
  return { code: readTextOrNull(code), referralLink: readTextOrNull(referralLink) };
}

const REFERRALS = '/v1/me/referrals';

/**
 * Asks the server each time, past the cache. The mutations below rely on that when they look
 * whether a change has arrived.
 */
export const getMyReferrals = async (): Promise<ReferralsSummary> =>
  coerceReferrals(await requestJson('signedIn', REFERRALS));

/** Fails with the status 409 when the user has taken a code already, 403 when they may not, 400 for a wrong one. */
export const claimReferral = async (code: string): Promise<ReferralClaim> =>
  coerceReferralClaim(
    await requestJson('signedIn', `${REFERRALS}/claim`, { method: 'POST', body: { code } }),
  );

export const patchReferralCode = async (code: string): Promise<ReferralCode> =>
  coerceReferralCode(await requestJson('signedIn', REFERRALS, { method: 'PATCH', body: { code } }));

/** Of whose programme the code was, they don't say. */
const CLAIMED: ReferralClaim = { applied: true, program: 'referral' };

/**
 * The text is the name of the endpoint below, so the two must be renamed together. The argument is
 * `void` because there is just one summary, the user's own.
 */
const ownChanges = createPendingChanges<void, ReferralsSummary>('getMeReferrals');

/**
 * The summary is fetched anew when a mutation invalidates this type, either with this id or
 * without one. The tags of both mutations come from `./invalidation` and have to fit it.
 */
const OWN = { type: TAG.Referrals, id: 'LIST' };

export const referralsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getMeReferrals: build.query<ReferralsSummary, void>({
      // Read through `ownChanges`, on which `patchReferralCode` runs its change too; a plain fetch
      // would know nothing of a change still under way.
      queryFn: (_none, api) => ownChanges.read(api, undefined, () => qraftReadFn(getMyReferrals)),
      providesTags: [OWN],
    }),
    claimReferral: build.mutation<ReferralClaim, string>({
      // Claiming again fails with 409 once a code is taken, so `find` looks in a fresh summary for
      // a claim that did arrive. The summary tells only that some code was taken, not which one,
      // hence the fixed answer `CLAIMED`; null means that no claim is found.
      queryFn: (code, api) =>
        makeSure(api, code, {
          send: () => claimReferral(code),
          find: async () => ((await getMyReferrals()).referredByApplied ? CLAIMED : null),
        }),
      invalidatesTags: claimReferralInvalidateTags(),
    }),
    patchReferralCode: build.mutation<ReferralCode, string>({
      // Here `find` can be stricter than for a claim, since the summary names the code: `ifSaved`
      // is given the fresh summary together with the code that was sent.
      queryFn: (code, api) =>
        makeSure(api, code, {
          send: () => patchReferralCode(code),
          find: async () => ifSaved(await getMyReferrals(), { code }),
        }),
      // At once, or the old code would be shared while the summary can't be read anew. It can be changed once.
      onQueryStarted: (sent, mutation) =>
        ownChanges.run(mutation, unchanged, ({ code, referralLink }) => (own) => ({
          ...own,
          code: code ?? sent,
          referralLink,
          canChangeCode: false,
        })),
      invalidatesTags: referralCodeInvalidateTags(),
    }),
  }),
});

/**
 * RTK Query derives these names from the endpoints, so renaming an endpoint renames its hook.
 */
export const { useGetMeReferralsQuery, useClaimReferralMutation, usePatchReferralCodeMutation } =
  referralsApi;
