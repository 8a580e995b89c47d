import AsyncStorage from '@react-native-async-storage/async-storage';

import { readRecord, type UnknownRecord } from '../read';
import { withDeadline } from './deadline';

const DEADLINE_MS = 3000;

/** The device's key-value storage. The app starts only after reading it, so a read that never answers fails. */
export const persistStorage = {
  getItem: (key: string) => withDeadline(AsyncStorage.getItem(key), DEADLINE_MS),
  // A write that fails (a full phone) costs the choice at the next start, nothing now.
  setItem: (key: string, value: string) =>
    withDeadline(AsyncStorage.setItem(key, value), DEADLINE_MS).catch(() => {}),
  removeItem: (key: string) => AsyncStorage.removeItem(key).catch(() => {}),
};

const readFields = (text: string | null) => readRecord(JSON.parse(text ?? '{}'));

/** As this tab has read or stored them last. */
let knownFields: UnknownRecord = {};
let lastWrite = Promise.resolve();

async function storeChanged(key: string, text: string) {
  const own = readFields(text);
  const changed = Object.entries(own).filter(([field, value]) => value !== knownFields[field]);
  knownFields = own;
  const stored = await persistStorage
    .getItem(key)
    .then(readFields)
    .catch(() => own);
  await persistStorage.setItem(key, JSON.stringify({ ...own, ...stored, ...Object.fromEntries(changed) }));
}

/** For the one record that all browser tabs share: each stores only the fields that were changed in it. */
export const sharedRecordStorage = {
  ...persistStorage,
  async getItem(key: string) {
    const text = await persistStorage.getItem(key);
    knownFields = readFields(text);
    return text;
  },
  // One after the other: the next has to find what this one has stored.
  setItem: (key: string, text: string) => (lastWrite = lastWrite.then(() => storeChanged(key, text))),
};
