/** Which announcements this device has shown, among those that are shown once. */
import type { PromoPlacement } from '@/api/releases';
import { persistStorage } from '@/core/store/persistStorage';

const KEY = 'velun.loginPopup.seen';
const KEPT = 30;

/** An announcement that was edited is another one. */
export const loginPopupKey = ({ id, updatedAt }: Pick<PromoPlacement, 'id' | 'updatedAt'>): string =>
  `${id}:${updatedAt}`;

async function readSeen(): Promise<string[]> {
  try {
    const seen: unknown = JSON.parse((await persistStorage.getItem(KEY)) ?? '[]');
    return Array.isArray(seen) ? seen.filter((key): key is string => typeof key === 'string') : [];
  } catch {
    return [];
  }
}

export const hasSeenLoginPopup = async (key: string): Promise<boolean> => (await readSeen()).includes(key);

export async function markLoginPopupSeen(key: string): Promise<void> {
  const others = (await readSeen()).filter((one) => one !== key);
  await persistStorage.setItem(KEY, JSON.stringify([...others, key].slice(-KEPT)));
}
