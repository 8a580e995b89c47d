import AsyncStorage from '@react-native-async-storage/async-storage';

import { getInitialNotification, type PushMessage } from '@/api/pushKit';

const OPENED_MESSAGE_KEY = '@velun/opened_message';

let openedMessage: string | null = null;
let isStartMessageAsked = false;

/** Whether this tap has not been answered yet. */
export function noteOpened({ id }: PushMessage): boolean {
  if (id === openedMessage) return false;
  openedMessage = id;
  AsyncStorage.setItem(OPENED_MESSAGE_KEY, id).catch(() => {});
  return true;
}

/**
 * The message whose tap started the app. Asked once, since the phone goes on naming the last one: also after an update
 * has restarted the app, and when it is opened from the list of recent apps, where nobody has tapped anything.
 */
export async function takeStartMessage(): Promise<PushMessage | null> {
  if (isStartMessageAsked) return null;
  isStartMessageAsked = true;
  const message = await getInitialNotification();
  if (!message) return null;
  const answered = await AsyncStorage.getItem(OPENED_MESSAGE_KEY).catch(() => null);
  return message.id !== answered && noteOpened(message) ? message : null;
}
