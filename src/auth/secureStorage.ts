/**
 * Small secrets of the device: the tokens, the cached profile, the PIN device key. Phones take `.native.ts`, which
 * keeps them encrypted. A browser has no such store that survives a reload, so a page keeps them in its local storage:
 * readable by every script of the page, which is why the page must load none but its own.
 */
const memory = new Map<string, string>();

/** Browsers throw on the mere look at a storage they block; the session then lasts as long as the page. */
function localStorageOrNull(): Storage | null {
  try {
    return globalThis.localStorage ?? null;
  } catch {
    return null;
  }
}

export async function getSecureItem(key: string): Promise<string | null> {
  const storage = localStorageOrNull();
  return storage ? storage.getItem(key) : (memory.get(key) ?? null);
}

export async function setSecureItem(key: string, value: string): Promise<void> {
  const storage = localStorageOrNull();
  if (storage) storage.setItem(key, value);
  else memory.set(key, value);
}

export async function deleteSecureItem(key: string): Promise<void> {
  localStorageOrNull()?.removeItem(key);
  memory.delete(key);
}
