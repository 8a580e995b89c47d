import { requireNativeModule } from 'expo';
import type { Notification, NotificationRequest } from 'expo-notifications';

import { isPreviewClient } from '@/core/runningBuild';

import type { PushMessage } from './pushKit';

const DEFAULT_CHANNEL_ID = 'default';
const ANDROID_NOTIFICATION_ACCENT = '#1F4FD1';

const SHOWN = { shouldShowBanner: true, shouldShowList: true, shouldPlaySound: true, shouldSetBadge: false };
const HIDDEN = {
  shouldShowBanner: false,
  shouldShowList: false,
  shouldPlaySound: false,
  shouldSetBadge: false,
};

/** Loading the kit in the preview app throws. */
export const isNativePushAvailable = (): boolean => !isPreviewClient();

type Kit = typeof import('expo-notifications');
let loadedKit: Kit | null = null;

/** Loaded with the first question. Null where there is no push. */
function getKit(): Kit | null {
  if (!isNativePushAvailable()) return null;
  if (!loadedKit) {
    loadedKit = require('expo-notifications') as Kit;
    loadedKit.setNotificationHandler({
      // `displayForegroundNotification` shows what comes from the server, when its time has come.
      handleNotification: async ({ request }) => (isFromServer(request) ? HIDDEN : SHOWN),
    });
  }
  return loadedKit;
}

const isFromServer = ({ trigger }: NotificationRequest) =>
  trigger !== null && 'type' in trigger && trigger.type === 'push';

function toMessage({ date, request: { identifier, trigger, content } }: Notification): PushMessage {
  // Where the server sends data alone, the kit takes its fields for the notification's texts.
  const remote = trigger !== null && 'remoteMessage' in trigger ? trigger.remoteMessage : undefined;
  const texts = remote ? remote.notification : content;
  return {
    id: `${identifier} ${date}`,
    title: texts?.title ?? null,
    body: texts?.body ?? null,
    data: content.data,
  };
}

let hasChannel = false;

export async function ensureDefaultNotificationChannel(): Promise<void> {
  const kit = getKit();
  if (!kit || hasChannel) return;
  await kit.setNotificationChannelAsync(DEFAULT_CHANNEL_ID, {
    name: 'Default',
    importance: kit.AndroidImportance.HIGH,
  });
  hasChannel = true;
}

export async function hasPushPermission(): Promise<boolean> {
  return (await getKit()?.getPermissionsAsync())?.status === 'granted';
}

export async function requestPushPermission(): Promise<boolean> {
  await ensureDefaultNotificationChannel();
  return (await getKit()?.requestPermissionsAsync())?.status === 'granted';
}

/** The kit reports a token as new each time somebody asks for it. */
let knownToken: string | null = null;

interface TokenModule {
  getDevicePushTokenAsync: () => Promise<string>;
}

export async function getFcmToken(): Promise<string | null> {
  if (!isNativePushAvailable()) return null;
  await ensureDefaultNotificationChannel();
  // Not through the kit: it keeps a failed question, and would answer with that failure until the app restarts.
  const token = await requireNativeModule<TokenModule>('ExpoPushTokenManager').getDevicePushTokenAsync();
  if (!token?.trim()) return null;
  knownToken = token;
  return token;
}

/** Needs the network. */
export async function deleteFcmToken(): Promise<void> {
  knownToken = null;
  await getKit()?.unregisterForNotificationsAsync();
}

type Subscription = { remove: () => void } | undefined;
const stopping = (subscription: Subscription) => () => subscription?.remove();

export const onTokenRefresh = (listener: (token: string) => void) =>
  stopping(
    getKit()?.addPushTokenListener(({ data }) => {
      if (typeof data !== 'string' || data === knownToken) return;
      knownToken = data;
      listener(data);
    }),
  );

export const onForegroundMessage = (listener: (message: PushMessage) => void) =>
  stopping(
    getKit()?.addNotificationReceivedListener((notification) => {
      if (isFromServer(notification.request)) listener(toMessage(notification));
    }),
  );

export const onNotificationOpenedApp = (listener: (message: PushMessage) => void) =>
  stopping(
    getKit()?.addNotificationResponseReceivedListener(({ notification }) =>
      listener(toMessage(notification)),
    ),
  );

export async function getInitialNotification(): Promise<PushMessage | null> {
  const response = getKit()?.getLastNotificationResponse();
  return response ? toMessage(response.notification) : null;
}

/** Its small icon and the sound of its channel are set when the app is built. */
export async function displayForegroundNotification({ title, body, data }: PushMessage): Promise<void> {
  const kit = getKit();
  if (!kit || (!title && !body)) return;
  await ensureDefaultNotificationChannel();
  await kit.scheduleNotificationAsync({
    content: {
      title,
      body,
      data: data as Record<string, unknown> | undefined,
      color: ANDROID_NOTIFICATION_ACCENT,
    },
    trigger: { channelId: DEFAULT_CHANNEL_ID },
  });
}
