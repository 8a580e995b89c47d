/**
 * The one door to the phone's push messages and notifications. A browser has neither, so here every operation answers
 * that there is nothing; phones take `.native.ts`.
 */

export interface PushMessage {
  /** The same each time the phone reports this message. */
  id: string;
  title: string | null;
  body: string | null;
  data: unknown;
}

type Stop = () => void;

const nothingToStop: Stop = () => {};

export const isNativePushAvailable = (): boolean => false;

export async function ensureDefaultNotificationChannel(): Promise<void> {}

export async function hasPushPermission(): Promise<boolean> {
  return false;
}

/** Whether the phone asks the user is for the phone to say. */
export async function requestPushPermission(): Promise<boolean> {
  return false;
}

export async function getFcmToken(): Promise<string | null> {
  return null;
}

/** Never fails. */
export async function deleteFcmToken(): Promise<void> {}

export const onTokenRefresh = (_listener: (token: string) => void): Stop => nothingToStop;

/** Messages that arrive while the app is on screen; the phone itself shows the others. */
export const onForegroundMessage = (_listener: (message: PushMessage) => void): Stop => nothingToStop;

/** Taps on notifications while the app runs. */
export const onNotificationOpenedApp = (_listener: (message: PushMessage) => void): Stop => nothingToStop;

/** The message whose tap started the app; the phone may go on naming it long after. */
export async function getInitialNotification(): Promise<PushMessage | null> {
  return null;
}

export async function displayForegroundNotification(_message: PushMessage): Promise<void> {}
