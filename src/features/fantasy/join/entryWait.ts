/** Waits until the fee of a new entry is paid, or isn't. */
import type { FantasyContestDetail, FantasyEntry } from '../data/entries';

export const ENTRY_POLL_MS = 1500;
export const ENTRY_TIMEOUT_MS = 30_000;

/** "voided" is an entry of a contest that was called off: its fee is not taken, or given back. */
export type EntryResult = 'paid' | 'rejected' | 'voided';

/** Which of a team's entries is meant. */
export interface AwaitedEntry {
  /** Where the join was answered. */
  entryNo?: string;
  /** Those that were there before, when nobody knows the new one's number. */
  before?: ReadonlySet<string>;
}

/** An entry is known by its number also when another team has taken its place meanwhile. */
const isAwaited = (entry: FantasyEntry, of: string, { entryNo: wanted, before }: AwaitedEntry) =>
  wanted ? entry.entryNo === wanted : entry.teamNo === of && !(entry.entryNo && before?.has(entry.entryNo));

/** Null as long as it is open, or not listed yet. The newest entry of a team stands last. */
export function entryResultOf(
  { contest, myEntries }: Pick<FantasyContestDetail, 'contest' | 'myEntries'>,
  teamNo: string,
  awaited: AwaitedEntry = {},
): EntryResult | null {
  const entry = myEntries.findLast((one) => isAwaited(one, teamNo, awaited));
  if (entry?.status === 'voided' && contest.status === 'cancelled') return 'voided';
  if (entry?.status === 'paid') return 'paid';
  return entry?.status === 'rejected' || entry?.status === 'voided' ? 'rejected' : null;
}

interface Wait extends AwaitedEntry {
  contestNo: string;
  teamNo: string;
  fetchDetail: (contestNo: string) => Promise<FantasyContestDetail | null>;
  pollMs?: number;
  timeoutMs?: number;
  sleep?: (ms: number) => Promise<void>;
  now?: () => number;
  /** Whoever waited may have signed out. */
  isWanted?: () => boolean;
}

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export async function waitForFantasyEntry({
  contestNo,
  teamNo,
  fetchDetail,
  pollMs = ENTRY_POLL_MS,
  timeoutMs = ENTRY_TIMEOUT_MS,
  sleep = pause,
  now = Date.now,
  isWanted = () => true,
  ...awaited
}: Wait): Promise<EntryResult | 'timeout'> {
  let deadline = now() + timeoutMs;
  while (now() < deadline && isWanted()) {
    const detail = await fetchDetail(contestNo).catch(() => null); // asked again
    const result = detail && entryResultOf(detail, teamNo, awaited);
    if (result) return result;
    const pausedMs = now();
    await sleep(pollMs);
    deadline += Math.max(0, now() - pausedMs - pollMs); // the phone was asleep, and nobody has waited
  }
  return 'timeout';
}
