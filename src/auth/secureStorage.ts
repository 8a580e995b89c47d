/**
 * Small secrets of the device: the tokens, the cached profile, the PIN device key. Phones take `.native.ts`, which
 * keeps them encrypted. A browser has no such store that survives a reload, so a page keeps them in its local storage:
 * readable by every script of the page, which is why the page must load none but its own.
 */

/** What the browser would not keep: it blocks its storage, or that is full. It lasts as long as the page. */
const memory = new Map<string, string>();

/** Browsers throw on the mere look at a storage they block. */
function localStorageOrNull(): Storage | null {
  try {
    return globalThis.localStorage ?? null;
  } catch {
    return null;
  }
}

export async function getSecureItem(key: string): Promise<string | null> {
  return memory.get(key) ?? localStorageOrNull()?.getItem(key) ?? null;
}

export async function setSecureItem(key: string, value: string): Promise<void> {
  const storage = localStorageOrNull();
  try {
    if (!storage) throw new Error('No storage');
    storage.setItem(key, value);
    memory.delete(key);
  } catch {
    storage?.removeItem(key); // an old refresh token that stayed would end the session at the next start
    memory.set(key, value);
  }
}

export async function deleteSecureItem(key: string): Promise<void> {
  localStorageOrNull()?.removeItem(key);
  memory.delete(key);
}
