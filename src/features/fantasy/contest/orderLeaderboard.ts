import type { FantasyContestStanding } from '../data/entries';

/** Before the ranks are known, the user's own entries come first. */
export function orderLeaderboard(
  rows: readonly FantasyContestStanding[],
  mineEntryNos: ReadonlySet<string>,
  revealed: boolean,
): FantasyContestStanding[] {
  if (revealed) return [...rows];
  const isMine = ({ entryNo }: FantasyContestStanding) => mineEntryNos.has(entryNo);
  return [...rows.filter(isMine), ...rows.filter((row) => !isMine(row))];
}
