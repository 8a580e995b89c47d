import { readRecord } from '@/core/read';
import { clearUserMemories } from '@/core/session';

import { parseBody } from './authTransport';

export const hasOtherTabs = true;

/** For what all tabs share, as the refresh token: the server takes it once, and ends the session of whoever comes second. */
export async function oneTabAtATime<Result>(
  work: () => Promise<Result>,
  lock = 'velun_refresh',
): Promise<Result> {
  const locks = navigator.locks as LockManager | undefined; // pages without https have none
  let isBegun = false;
  const begin = () => {
    isBegun = true;
    return work();
  };
  try {
    if (locks) return await locks.request(lock, begin);
  } catch (error) {
    if (isBegun) throw error; // else the browser blocks site data, and the tabs share nothing
  }
  return work();
}

const userIdOf = (profile: string | null) => readRecord(parseBody(profile)).id;

/**
 * Starts the page anew when another tab has changed the user; this one would go on showing the last one's money, and
 * trade with the next one's. Returns what ends it.
 */
export function followOtherTabs(profileKey: string) {
  const onStored = ({ key, oldValue, newValue }: StorageEvent) => {
    if (key !== profileKey || userIdOf(oldValue) === userIdOf(newValue)) return;
    clearUserMemories(); // also closes what the last user has open in other windows
    location.reload();
  };
  addEventListener('storage', onStored);
  return () => removeEventListener('storage', onStored);
}
