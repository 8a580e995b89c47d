import { readAmount } from '@/core/read';
import { persistStorage } from '@/core/store/persistStorage';

/** The last account event that this phone has dealt with, so that none counts twice, also after a restart. */

const storageKey = (userId: number) => `@velun/user_event_seq/${userId}`;

const applied = new Map<number, number>();
const reads = new Map<number, Promise<number>>();

async function read(userId: number): Promise<number> {
  const text = await persistStorage.getItem(storageKey(userId)).catch(() => null);
  // Events may have been recorded while the storage was being read.
  const seq = Math.max(0, readAmount(text), applied.get(userId) ?? 0);
  applied.set(userId, seq);
  reads.delete(userId);
  return seq;
}

/** 0 when there is none. */
export async function loadAppliedSeq(userId: number): Promise<number> {
  const known = reads.get(userId) ?? applied.get(userId);
  if (known !== undefined) return known;
  const reading = read(userId);
  reads.set(userId, reading);
  return reading;
}

/** False when this event or a later one was recorded before. */
export function recordAppliedSeq(userId: number, seq: number): boolean {
  if (seq <= (applied.get(userId) ?? 0)) return false;
  applied.set(userId, seq);
  void persistStorage.setItem(storageKey(userId), String(seq));
  return true;
}

/** What is stored stays. */
export function resetAppliedSeqCache(): void {
  applied.clear();
  reads.clear();
}
