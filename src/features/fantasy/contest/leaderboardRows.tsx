/*
 * Turns the standings of a contest into list rows, in the order that `orderLeaderboard` gives
 * them. Three things decide what a row lets the user do: whether the match is revealed, whether
 * they may view teams, and whether the entry is their own.
 */
import type { FantasyContestStanding } from '../data/entries';
import type { ContestRow } from './contestRow';
import { type EntryAction, FantasyLeaderboardRow } from './FantasyLeaderboardRow';
import { orderLeaderboard } from './orderLeaderboard';

interface Board {
  rows: readonly FantasyContestStanding[];
  /** The user's own. */
  mineEntryNos: ReadonlySet<string>;
  /** The match has begun: teams, points and ranks may be seen. */
  revealed: boolean;
  /** The user has paid to be in. */
  canView: boolean;
  onOpenMine: EntryAction;
  onViewTeam: EntryAction;
  onCompare: EntryAction;
}

export function leaderboardRows({
  rows,
  mineEntryNos,
  revealed,
  canView,
  onOpenMine,
  onViewTeam,
  onCompare,
}: Board): ContestRow[] {
  // Before the reveal only the user's own rows can be opened, through `onOpenMine`. After it
  // `onViewTeam` opens their own and others' alike, provided `canView` holds.
  const opening = (mine: boolean) => {
    if (revealed) return canView ? onViewTeam : undefined;
    return mine ? onOpenMine : undefined;
  };
  return orderLeaderboard(rows, mineEntryNos, revealed).map((row, place) => {
    const mine = mineEntryNos.has(row.entryNo);
    return {
      key: row.entryNo,
      type: 'standing',
      element: (
        <FantasyLeaderboardRow
          row={row}
          mine={mine}
          revealed={revealed}
          onOpen={opening(mine)}
          onCompare={revealed && canView && !mine ? onCompare : undefined}
          divider={!revealed || place > 0}
        />
      ),
    };
  });
}
