import * as SecureStore from 'expo-secure-store';

/** The phone decrypts at each read, and every request reads the tokens; so what was read or written is kept. */
const known = new Map<string, string | null>();

export async function getSecureItem(key: string): Promise<string | null> {
  const held = known.get(key);
  if (held !== undefined) return held;
  const stored = await SecureStore.getItemAsync(key);
  // What was written or deleted meanwhile is newer than what this read found.
  const current = known.get(key);
  return current === undefined ? remember(key, stored) : current;
}

/** What the phone refuses to store lasts as long as the app runs. */
export async function setSecureItem(key: string, value: string): Promise<void> {
  remember(key, value);
  try {
    await SecureStore.setItemAsync(key, value);
  } catch {
    // An old refresh token that stayed would end the session at the next start.
    await SecureStore.deleteItemAsync(key).catch(() => {});
  }
}

export async function deleteSecureItem(key: string): Promise<void> {
  remember(key, null);
  await SecureStore.deleteItemAsync(key);
}

function remember(key: string, value: string | null): string | null {
  known.set(key, value);
  return value;
}
