/*
 * Builds a card for each of the user's entries, together with the one sheet in which an entry's
 * team is swapped. A card's swap button stores the entry's number as the target, and each render
 * looks the entry up again from it. The sheet thus follows fresh entries, and dismissing it clears
 * the target.
 */
import { type ReactElement, useCallback, useMemo, useState } from 'react';

import { fantasyPreviewHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import { type FantasyEntry, isActiveEntry, joinableTeams } from '../data/entries';
import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchTeams } from '../data/reads';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import type { ContestRow } from './contestRow';
import { FantasyEntryCard } from './FantasyEntryCard';
import { FantasySwapSheet } from './FantasySwapSheet';

interface Props {
  contestNo: string;
  cricketMatchId: string | null;
  entries: readonly FantasyEntry[];
  /** Null while nobody knows them. */
  players: readonly FantasyPlayer[] | null;
  /** They could not be had. */
  areTeamsLost: boolean;
  canSwap: boolean;
}

/**
 * One shared list, so the side order gets the same array in each render while the players are
 * unknown.
 */
const NO_PLAYERS: readonly FantasyPlayer[] = [];

/** The user's teams for the match, and whether there is one that could take an entry's place. */
function useFantasySwapTeams(cricketMatchId: string | null, entries: readonly FantasyEntry[]) {
  const { teams } = useFantasyMatchTeams(cricketMatchId);
  const rows = useMemo(() => joinableTeams(teams, entries), [teams, entries]);
  // A swap needs at least one team that has not joined yet.
  return { rows, hasTarget: rows.some(({ joined }) => !joined) };
}

/** The user's entries as rows, and the sheet in which one of them gets another team. */
export function useMyEntries({ contestNo, cricketMatchId, entries, players, areTeamsLost, canSwap }: Props): {
  rows: ContestRow[];
  sheet: ReactElement;
} {
  const { push } = useNavigationGuard();
  const sideOrder = useFantasySideOrder(cricketMatchId, players ?? NO_PLAYERS);
  // Stays null while the players are unknown, which a card can tell from an empty squad.
  const squadByPid = useMemo(() => players && new Map(players.map((one) => [one.pid, one])), [players]);
  const swapTeams = useFantasySwapTeams(cricketMatchId, entries);
  // An object and not the bare number: asking twice for the same entry still makes a new `request`
  // for the sheet.
  const [target, setTarget] = useState<{ entryNo: string } | null>(null);
  const askForSwap = useCallback((entryNo: string) => setTarget({ entryNo }), []);

  const preview = useCallback(
    (teamNo: string) => {
      if (cricketMatchId && teamNo) push(fantasyPreviewHref(cricketMatchId, teamNo));
    },
    [cricketMatchId, push],
  );
  // An entry without a number can't be named as a target, so it gets no swap button.
  const isSwappable = (entry: FantasyEntry) =>
    canSwap && swapTeams.hasTarget && Boolean(entry.entryNo) && isActiveEntry(entry);
  // An entry that can no longer be swapped, say because `canSwap` has turned false, gives null
  // here although the target is still set. With no target, an entry lacking a number would match
  // `undefined`, but `isSwappable` turns it down.
  const swapped = entries.find((entry) => entry.entryNo === target?.entryNo && isSwappable(entry)) ?? null;

  const rows = entries.map((entry, place) => ({
    key: entry.entryNo ?? `entry ${place}`,
    type: 'entry' as const,
    element: (
      <FantasyEntryCard
        entry={entry}
        squadByPid={squadByPid}
        isTeamLost={areTeamsLost}
        sideOrder={sideOrder}
        onPreview={preview}
        onSwap={isSwappable(entry) ? askForSwap : undefined}
      />
    ),
  }));
  const sheet = (
    <FantasySwapSheet
      contestNo={contestNo}
      entry={swapped}
      request={target}
      rows={swapTeams.rows}
      squadByPid={squadByPid}
      sideOrder={sideOrder}
      onDismiss={() => setTarget(null)}
    />
  );
  return { rows, sheet };
}
