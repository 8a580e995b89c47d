/*
 * Looks among the user's saved teams for one that equals a given body, using a fresh answer from
 * the server. The hook returns a callback that fetches the match's teams, compares them with
 * isSame and gives the last match, or undefined if there is none.
 */
import { useCallback } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { useAppDispatch } from '@/core/store';

import { fantasyApi } from '../data/fantasyApi';
import type { FantasyTeam, FantasyTeamBody } from '../data/teamRules';

/**
 * The order of the players doesn't count, but each leader must hold the same place. The equal
 * lengths rule out a team that has all the wanted players and others besides.
 */
const isSame = ({ lineup, captainPid, viceCaptainPid }: FantasyTeam, body: FantasyTeamBody) =>
  captainPid === body.captainPid &&
  viceCaptainPid === body.viceCaptainPid &&
  lineup.length === body.pids.length &&
  body.pids.every((pid) => lineup.includes(pid));

/** Asks the server for the user's team of just these players and leaders; the latest if there are several. */
export function useFindSavedTeam(cricketMatchId: string) {
  const dispatch = useAppDispatch();
  return useCallback(
    async (body: FantasyTeamBody): Promise<FantasyTeam | undefined> => {
      const { initiate } = fantasyApi.endpoints.getFantasyMatchTeams;
      // A cached list could lack a team saved a moment ago, so it is passed over; without a
      // subscription there is nothing to release afterwards.
      const request = dispatch(initiate(cricketMatchId, { forceRefetch: true, subscribe: false }));
      const teams = await request.unwrap().catch((error: unknown) => {
        throw unwrapRtkError(error) ?? error;
      });
      return teams?.findLast((team) => isSame(team, body));
    },
    [dispatch, cricketMatchId],
  );
}
