/** The signed-in user's own account: profile, settings and statistics. */
import {
  isRecord,
  readAmount,
  readAmountOrNull,
  readFlag,
  readRecord,
  readTextAsSent,
  readTextOrNull,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { channelChanges } from './channels';
import { profileInvalidateTags } from './invalidation';
import { ifSaved, makeSure } from './makeSure';
import { createPendingChanges, sendInTurn, unchanged } from './pendingChanges';
import { coerceProfileStats, coercePublicPlHistory, type PlPeriod } from './profiles';

/**
 * The texts and `kycStatus` can be null and each screen has to allow for that, while the two
 * counts are plain numbers.
 */
export interface MeProfile {
  /** The public user number; older accounts have only an `id`. */
  userNo: string | null;
  id: string | null;
  username: string | null;
  /** Digits with the country code. */
  phone: string | null;
  bio: string | null;
  /** A web address or the name of a built-in picture. */
  avatarUrl: string | null;
  createdAt: string | null;
  /** 3 and above is verified, 1 and 2 are under way. */
  kycStatus: number | null;
  followerCount: number;
  followingCount: number;
}

/**
 * patchMePreferences sends any part of these fields under the same names, and the same names are
 * looked for in the answer, so a field renamed here has to match the server in both directions.
 */
export interface MePreferences {
  locale: string | null;
  pushEnabled: boolean;
  marketClosingAlerts: boolean;
  marketingSummaries: boolean;
  profilePrivate: boolean;
  emailEnabled: boolean;
  telegramEnabled: boolean;
}

/**
 * An answer without a record under `data` gives null instead of a profile of empty fields.
 * withSaved then finds nothing saved in it, and the change of patchMeProfile leaves such an answer
 * as it is.
 */
export function coerceMeProfile(body: unknown): { data: MeProfile | null } {
  const { data } = readRecord(body);
  if (!isRecord(data)) return { data: null };
  return {
    data: {
      // As sent: an empty user number is none, not a reason to take the `id`.
      userNo: readTextAsSent(data.userNo),
      id: readTextAsSent(data.id),
      username: readTextOrNull(data.username),
      phone: readTextOrNull(data.phone),
      bio: readTextOrNull(data.bio),
      avatarUrl: readTextOrNull(data.avatarUrl),
      createdAt: readTextOrNull(data.createdAt),
      kycStatus: readAmountOrNull(data.kycStatus),
      followerCount: readAmount(data.followerCount),
      followingCount: readAmount(data.followingCount),
    },
  };
}

/**
 * `ok` and `data` go together: `data` is null exactly when `ok` is false.
 */
interface PreferencesAnswer {
  ok: boolean;
  data: MePreferences | null;
}

/**
 * `ok` is worked out from the shape of `data` alone; an `ok` that the server sends is not looked
 * at.
 */
export function coerceMePreferences(body: unknown): PreferencesAnswer {
  const { data } = readRecord(body);
  if (!isRecord(data)) return { ok: false, data: null };
  return {
    ok: true,
    data: {
      locale: readTextOrNull(data.locale),
      pushEnabled: readFlag(data.pushEnabled),
      marketClosingAlerts: readFlag(data.marketClosingAlerts),
      marketingSummaries: readFlag(data.marketingSummaries),
      profilePrivate: readFlag(data.profilePrivate),
      emailEnabled: readFlag(data.emailEnabled),
      telegramEnabled: readFlag(data.telegramEnabled),
    },
  };
}

/**
 * The string names the query below whose answers the changes are laid over, so it has to follow
 * when that endpoint is renamed.
 */
const profileChanges = createPendingChanges<void, { data: MeProfile | null }>('getMeProfile');
const preferenceChanges = createPendingChanges<void, PreferencesAnswer>('getMePreferences');

/**
 * Shared by the query and by the look-up after a patch, so both judge the same answer of the
 * server.
 */
const readProfile = () => client().v1.meControllerProfile();
const readPreferences = () => client().v1.meControllerPreferences();

/** The answer, when what was to be changed stands in it. */
const withSaved = <Saved extends object, Answer extends { data: Saved | null }>(
  answer: Answer,
  wished: Partial<Saved>,
) => (answer.data && ifSaved(answer.data, wished) ? answer : null);

/**
 * Queries read through the pending changes, so that an answer fetched meanwhile does not hide a
 * change. Patches go through makeSure and then invalidate their tag, which has the server's own
 * state loaded again.
 */
export const meApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getMeProfile: build.query<{ data: MeProfile | null }, void>({
      queryFn: (_none, api) =>
        profileChanges.read(api, undefined, () => qraftReadFn(readProfile, coerceMeProfile)),
      providesTags: [{ type: TAG.MeProfile, id: 'LIST' }],
    }),
    patchMeProfile: build.mutation<
      { data: MeProfile | null },
      Partial<Pick<MeProfile, 'username' | 'bio' | 'avatarUrl'>>
    >({
      // If it stays open whether the patch arrived, `find` reads the profile and takes it as the
      // result only when the wished fields stand in it. Null says that they were not found.
      queryFn: (body, api) =>
        makeSure(api, body, {
          send: async () =>
            coerceMeProfile((await client().v1.meControllerPatchProfile(qraftInvokeArgs({ body }))).data),
          find: async () => withSaved(coerceMeProfile((await readProfile()).data), body),
        }),
      // Shown once it is accepted, and without waiting for the profile to be loaded anew.
      onQueryStarted: (body, mutation) =>
        profileChanges.run(
          mutation,
          unchanged,
          () => (answer) => (answer.data ? { data: { ...answer.data, ...body } } : answer),
        ),
      invalidatesTags: profileInvalidateTags(),
    }),

    getMePreferences: build.query<PreferencesAnswer, void>({
      queryFn: (_none, api) =>
        preferenceChanges.read(api, undefined, () => qraftReadFn(readPreferences, coerceMePreferences)),
      providesTags: [{ type: TAG.MePreferences, id: 'LIST' }],
    }),
    patchMePreferences: build.mutation<PreferencesAnswer, Partial<MePreferences>>({
      // The key is made of the field names: two patches of `pushEnabled` share "preferences
      // pushEnabled" and go one after the other, while a patch of `profilePrivate` has another key
      // and need not wait for them.
      queryFn: (body, api) =>
        sendInTurn(`preferences ${Object.keys(body).join()}`, api.signal, () =>
          makeSure(api, body, {
            send: async () =>
              coerceMePreferences(
                (await client().v1.meControllerPatchPreferences(qraftInvokeArgs({ body }))).data,
              ),
            find: async () => withSaved(coerceMePreferences((await readPreferences()).data), body),
          }),
        ),
      // Unlike the profile, a setting shows its new value before the server has answered, and goes
      // back if it is refused.
      onQueryStarted: (body, mutation) => {
        const { emailEnabled, telegramEnabled } = body;
        const shown = preferenceChanges.run(mutation, (answer) =>
          answer.data ? { ...answer, data: { ...answer.data, ...body } } : answer,
        );
        // Compared with undefined and not tested for truth, since `false` switches a channel off
        // and has to reach the channel list too.
        if (emailEnabled === undefined && telegramEnabled === undefined) return shown;
        const switches = { email: emailEnabled, telegram: telegramEnabled };
        // With { emailEnabled: false } the email row becomes false, and the telegram row keeps its
        // own value because its switch is undefined. `??` is needed here: `||` would drop the
        // false.
        const listed = channelChanges.run(mutation, (rows) =>
          rows.map((row) => ({ ...row, enabled: switches[row.channel] ?? row.enabled })),
        );
        // Finished only when both the settings and the channel list are done; the last step drops
        // the two results, as the handler is to return nothing.
        return Promise.all([shown, listed]).then(() => {});
      },
      invalidatesTags: [{ type: TAG.MePreferences, id: 'LIST' }],
    }),

    getMeStats: build.query({
      // build.query has no type parameters here, so the argument type comes from this annotation;
      // void lets the hook be called without an argument.
      queryFn: (_none: void) => qraftReadFn(() => client().v1.meControllerStats(), coerceProfileStats),
      providesTags: [{ type: TAG.MeStats, id: 'LIST' }],
    }),
    getMePlHistory: build.query({
      // The period goes to the server and also to the coercer, which gets undefined when the
      // caller names none.
      queryFn: (query: { period?: PlPeriod }) =>
        qraftReadFn(
          () => client().v1.meControllerPlHistory(qraftInvokeArgs({ query })),
          (body) => coercePublicPlHistory(body, query.period),
        ),
      providesTags: [{ type: TAG.MePlHistory, id: 'LIST' }],
    }),
  }),
});

/**
 * RTK Query forms these names from the endpoint names, so renaming an endpoint renames its hook.
 */
export const {
  useGetMeProfileQuery,
  usePatchMeProfileMutation,
  useGetMePreferencesQuery,
  usePatchMePreferencesMutation,
  useGetMeStatsQuery,
  useGetMePlHistoryQuery,
} = meApi;
