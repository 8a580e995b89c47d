import { useCallback, useMemo, useState } from 'react';

import { useStableCallback } from '@/core/useStableCallback';

import type { FantasyPlayer, FantasySquad } from '../data/players';
import {
  buildTeamView,
  canAddPick,
  type FantasyTeam,
  type FantasyTeamBody,
  isLegalLineup,
  isLegalTeam,
  roundCredits,
  toPick,
} from '../data/teamRules';
import { nameCaptain, nameViceCaptain, NOBODY, picksOf, togglePlayer } from './selection';

interface Options {
  squad: FantasySquad | null;
  /** The user's own for this match. */
  teams: readonly FantasyTeam[];
  teamsLoading: boolean;
  /** They could not be had. */
  teamsFailed: boolean;
  /** Of the team to change; null for a new one. */
  teamNo: string | null;
  locked: boolean;
  /** It is on its way to the server: what changed now would look saved, and not be. */
  saving: boolean;
  /** As an earlier screen has sent the team, whose answer isn't there yet. */
  sent: FantasyTeamBody | null;
  sideOrder: readonly string[];
}

const NO_PLAYERS: FantasyPlayer[] = [];

/** A team in the making: it starts empty or as it was saved, and takes only whom the rules allow. */
export function useFantasyTeamBuilder(options: Options) {
  const { squad, teams, teamsLoading, teamsFailed, teamNo, locked, saving, sent, sideOrder } = options;
  const [selection, setSelection] = useState(NOBODY);
  const [hydrated, setHydrated] = useState(teamNo === null);

  if (!hydrated && squad) {
    const saved = sent ? { ...sent, lineup: sent.pids } : teams.find((team) => team.teamNo === teamNo);
    if (saved) {
      const { lineup, captainPid, viceCaptainPid } = saved;
      setSelection({ lineup, captainId: captainPid, viceCaptainId: viceCaptainPid });
      setHydrated(true);
    } else if (!teamsLoading && !teamsFailed) {
      // After a failure the team may well be there: started empty, it would be saved over.
      setHydrated(true);
    }
  }

  const { lineup, captainId, viceCaptainId } = selection;
  const rules = squad?.rules ?? null;
  const players = squad?.players ?? NO_PLAYERS;
  const byId = useMemo(() => new Map(players.map((player) => [player.pid, player])), [players]);
  const picks = useMemo(() => picksOf(lineup, byId), [lineup, byId]);
  const selectedSet = useMemo(() => new Set(lineup), [lineup]);
  const view = useMemo(() => {
    const team = { lineup, captainPid: captainId ?? '', viceCaptainPid: viceCaptainId ?? '' };
    return buildTeamView(team, byId, sideOrder);
  }, [lineup, captainId, viceCaptainId, byId, sideOrder]);

  const fixed = locked || saving;
  const lead = useStableCallback((name: typeof nameCaptain, pid: string) => {
    if (!saving) setSelection((held) => name(held, pid));
  });
  return {
    rules,
    byId,
    hydrated,
    selectedIds: lineup,
    selectedSet,
    picks,
    captainId,
    viceCaptainId,
    view,
    /** Negative over the cap. */
    creditsLeft: rules ? roundCredits(rules.creditCap - view.credits) : 0,
    lineupOk: rules !== null && isLegalLineup(picks, rules),
    teamOk: rules !== null && isLegalTeam({ picks, captainId, viceCaptainId }, rules),
    canAdd: useCallback(
      (player: FantasyPlayer) => !fixed && rules !== null && canAddPick(picks, toPick(player), rules),
      [fixed, picks, rules],
    ),
    toggle: useStableCallback((pid: string) => {
      // Judged by what is picked then: two quick taps may come before the next drawing.
      if (!fixed) setSelection((held) => togglePlayer(held, pid, byId, rules));
    }),
    chooseCaptain: useCallback((pid: string) => lead(nameCaptain, pid), [lead]),
    chooseVice: useCallback((pid: string) => lead(nameViceCaptain, pid), [lead]),
  };
}
