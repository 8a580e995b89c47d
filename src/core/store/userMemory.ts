import { readRecord, type UnknownRecord } from '../read';
import { getSessionNo, onSignOut } from '../session';
import { selectAuthSession } from './auth';
import { store } from './index';
import { persistStorage } from './persistStorage';

/**
 * Keeps something of the user on the phone, so that a restart of the app doesn't forget it: until the sign-out, or, with
 * `outlivesSignOut`, for each user apart until the next sign-in.
 */
export function createUserMemory(name: string, { outlivesSignOut = false } = {}) {
  const userId = () => selectAuthSession(store.getState())?.me.id;
  const storageKey = () => (outlivesSignOut ? `${name}_${userId()}` : name);
  const clear = () => persistStorage.removeItem(storageKey());
  if (!outlivesSignOut) onSignOut(() => void clear());
  return {
    clear,
    write: (fields: UnknownRecord) =>
      persistStorage.setItem(storageKey(), JSON.stringify({ ...fields, userId: userId() })),
    /** Empty when nothing is kept, or nothing can be read. */
    async read(): Promise<UnknownRecord> {
      const mine = getSessionNo();
      const stored = persistStorage.getItem(storageKey()).then((text) => JSON.parse(text ?? '{}') as unknown);
      const kept = readRecord(await stored.catch(() => null));
      // A sign-out that the phone didn't live to finish leaves it to the next user.
      return mine === getSessionNo() && kept.userId === userId() ? kept : {};
    },
  };
}
