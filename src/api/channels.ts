/** The ways besides push messages on which the user gets alerts: e-mail, and a bot on Telegram. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import {
  isRecord,
  readList,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { store } from '@/core/store';

import { qraftQueryFn, qraftReadFn, type QueryResult } from './adapters';
import { notificationChannelInvalidateTags } from './invalidation';
import { makeSure } from './makeSure';
import { createPendingChanges } from './pendingChanges';
import { FAILURE, requestDone, requestJson } from './request';

/** Named when the server names none. */
export const DEFAULT_TELEGRAM_BOT = process.env.EXPO_PUBLIC_TELEGRAM_BOT?.trim() || 'velun_alerts_bot';
/** After this many seconds the user may ask for a new code. */
export const TELEGRAM_RESEND_SECONDS = 60;
export const TELEGRAM_POLL_MS = 2000;
export const TELEGRAM_POLL_MAX_MS = 120_000;

/** The bot's public page. */
export const telegramBotUrl = (botUsername: string) => `https://t.me/${botUsername}`;

const CHANNELS = ['email', 'telegram'] as const;
const STATUSES = ['pending', 'linked', 'unlinked'] as const;

export type ChannelName = (typeof CHANNELS)[number];

export interface NotificationChannel {
  channel: ChannelName;
  /** "pending" until the user has answered the mail or the bot. */
  status: (typeof STATUSES)[number];
  /** The address or the account it leads to. */
  displayName: string | null;
  enabled: boolean;
}

/** The list comes bare or under `channels`. */
export function coerceNotificationChannels(value: unknown): NotificationChannel[] {
  return readList(isRecord(value) ? value.channels : value, (row) => {
    const channel = readOneOf(row.channel, CHANNELS, null);
    if (!channel) return null;
    return {
      channel,
      status: readOneOf(row.status, STATUSES, 'unlinked'),
      displayName: readTextOrNull(row.displayName),
      enabled: Boolean(row.enabled),
    };
  });
}

export interface EmailChannelStart {
  /** Where the confirmation went. */
  sentTo: string;
}

export interface TelegramStart {
  /** What the user sends to the bot; empty while the bot is out of order. */
  code: string;
  botUsername: string;
  url: string;
  sentTo: string | null;
}

/** Fields stand in the answer itself or in its envelope, under the one name or the other. */
const readSent = (body: unknown) => {
  const answer = readRecord(body);
  const places: UnknownRecord[] = [answer, readRecord(answer.data)];
  return (...names: string[]) =>
    names.flatMap((name) => places.map((place) => readText(place[name]))).find((text) => text !== '') ?? '';
};

export function coerceTelegramStart(body: unknown): TelegramStart {
  const sent = readSent(body);
  const code = sent('code', 'otp');
  const botUsername = sent('botUsername', 'bot_username').replace(/^@/, '') || DEFAULT_TELEGRAM_BOT;
  const botUrl = `${telegramBotUrl(botUsername)}?start=${encodeURIComponent(code)}`;
  return {
    code,
    botUsername,
    url: sent('url', 'deepLink') || (code && botUrl),
    sentTo: sent('sentTo') || null,
  };
}

export interface EmailChannelLink {
  kind: 'confirm' | 'unsubscribe';
  token: string;
}

const LINK_KINDS = new Map<unknown, EmailChannelLink['kind']>([
  ['email-confirm', 'confirm'],
  ['email-unsubscribe', 'unsubscribe'],
]);

type SearchParameter = string | string[] | undefined;

/** What a link in one of our mails asks for, from the parameters of its address. */
export function parseEmailChannelLink(
  screen: SearchParameter,
  token: SearchParameter,
): EmailChannelLink | null {
  const [kind, sentToken] = [LINK_KINDS.get([screen].flat()[0]), readText([token].flat()[0])];
  return kind && sentToken ? { kind, token: sentToken } : null;
}

const CHANNELS_PATH = '/v1/me/notification-channels';

export async function listNotificationChannels(): Promise<NotificationChannel[]> {
  const body = await requestJson('signedIn', CHANNELS_PATH);
  return coerceNotificationChannels(readRecord(body).data ?? body);
}

/** Without an address the server takes that of the account. */
export async function startEmailChannel(email?: string): Promise<EmailChannelStart> {
  const address = email?.trim();
  const options = { method: 'POST', body: address ? { email: address } : {} } as const;
  const sent = readSent(await requestJson('signedIn', `${CHANNELS_PATH}/email/start`, options));
  return { sentTo: sent('sentTo') };
}

export const startTelegramChannel = async (): Promise<TelegramStart> =>
  coerceTelegramStart(
    await requestJson('signedIn', `${CHANNELS_PATH}/telegram/start`, { method: 'POST', body: {} }),
  );

interface Done {
  ok: true;
}

export async function unlinkNotificationChannel(channel: ChannelName): Promise<Done> {
  await requestDone('signedIn', `${CHANNELS_PATH}/${channel}`, { method: 'DELETE' });
  return { ok: true };
}

/** The token of the mail is enough: whoever opens it need not be signed in here. */
async function followEmailLink(action: EmailChannelLink['kind'], token: string): Promise<Done> {
  const options = { query: { token }, failure: FAILURE.text };
  await requestDone('public', `/v1/notification-channels/email/${action}`, options);
  return { ok: true };
}

export const confirmEmailChannel = (token: string) => followEmailLink('confirm', token);
export const unsubscribeEmailChannel = (token: string) => followEmailLink('unsubscribe', token);

/** Switches that are pressed but not yet accepted; they belong to the preferences, and are sent with those. */
export const channelChanges = createPendingChanges<void, NotificationChannel[]>('getNotificationChannels');

const CHANNELS_TAG = { type: TAG.NotificationChannels, id: 'LIST' };

/** Sent once more it would be another mail, after which the link in the first no longer holds. */
async function startEmail(email: string | void, api: BaseQueryApi): Promise<QueryResult<EmailChannelStart>> {
  const emailOf = (rows: NotificationChannel[] = []) => rows.find(({ channel }) => channel === 'email');
  const before = emailOf(channelsApi.endpoints.getNotificationChannels.select()(store.getState()).data);
  return makeSure(api, email, {
    send: () => startEmailChannel(email ?? undefined),
    find: async () => {
      const now = emailOf(await listNotificationChannels());
      // One that has waited at this address before says nothing of another mail.
      const isNews =
        now?.status === 'pending' && (before?.status !== 'pending' || before.displayName !== now.displayName);
      return isNews && now.displayName && (!email || email === now.displayName)
        ? { sentTo: now.displayName }
        : null;
    },
  });
}

export const channelsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getNotificationChannels: build.query<NotificationChannel[], void>({
      queryFn: (_none, api) =>
        channelChanges.read(api, undefined, () => qraftReadFn(listNotificationChannels)),
      providesTags: [CHANNELS_TAG],
    }),
    startEmailChannel: build.mutation<EmailChannelStart, string | void>({
      queryFn: startEmail,
      invalidatesTags: [CHANNELS_TAG],
    }),
    startTelegramChannel: build.mutation<TelegramStart, void>({
      queryFn: () => qraftQueryFn(startTelegramChannel),
      invalidatesTags: [CHANNELS_TAG],
    }),
    unlinkNotificationChannel: build.mutation<Done, ChannelName>({
      queryFn: (channel, api) =>
        makeSure(api, channel, {
          send: () => unlinkNotificationChannel(channel),
          find: async () => {
            const row = (await listNotificationChannels()).find((one) => one.channel === channel);
            return row && row.status !== 'unlinked' ? null : { ok: true };
          },
        }),
      invalidatesTags: notificationChannelInvalidateTags(),
    }),
    confirmEmailChannel: build.mutation<Done, string>({
      queryFn: (token) => qraftQueryFn(() => confirmEmailChannel(token)),
      invalidatesTags: notificationChannelInvalidateTags(),
    }),
    unsubscribeEmailChannel: build.mutation<Done, string>({
      queryFn: (token) => qraftQueryFn(() => unsubscribeEmailChannel(token)),
      invalidatesTags: [{ type: TAG.MePreferences, id: 'LIST' }],
    }),
  }),
});

export const {
  useGetNotificationChannelsQuery,
  useStartEmailChannelMutation,
  useStartTelegramChannelMutation,
  useUnlinkNotificationChannelMutation,
  useConfirmEmailChannelMutation,
  useUnsubscribeEmailChannelMutation,
} = channelsApi;
