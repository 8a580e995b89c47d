/*
 * Reads the user's totals from the server's answer, one figure per field, and tells from them
 * whether the user has played at all.
 */
import { readAmount, readRecord } from '@/core/read';

/** What the user has played and won so far. */
export interface FantasyStats {
  contests: number;
  matches: number;
  series: number;
  wins: number;
  totalWinningsMinor: number;
}

export function asFantasyStats(value: unknown): FantasyStats {
  const stats = readRecord(value);
  // Negative totals make no sense, so −3 becomes 0.
  const count = (name: keyof FantasyStats) => Math.max(0, readAmount(stats[name]));
  return {
    contests: count('contests'),
    matches: count('matches'),
    series: count('series'),
    wins: count('wins'),
    totalWinningsMinor: count('totalWinningsMinor'),
  };
}

export const hasPlayedFantasy = ({ contests }: FantasyStats) => contests > 0;
