import AsyncStorage from '@react-native-async-storage/async-storage';

import { withDeadline } from './deadline';

const READ_DEADLINE_MS = 3000;

/** The device's key-value storage. The app starts only after reading it, so a read that never answers fails. */
export const persistStorage = {
  getItem: (key: string) => withDeadline(AsyncStorage.getItem(key), READ_DEADLINE_MS),
  // A write that fails (a full phone) costs the choice at the next start, nothing now.
  setItem: (key: string, value: string) => AsyncStorage.setItem(key, value).catch(() => {}),
  removeItem: (key: string) => AsyncStorage.removeItem(key).catch(() => {}),
};
