/** What the user changes, but for joining contests. Each call rejects with an error that may be shown. */
import { useState } from 'react';

import { useServerChange } from '@/api/useServerChange';
import { isOutcomeUnknown } from '@/core/outcome';
import { useAppDispatch } from '@/core/store';

import { fantasyApi } from './fantasyApi';
import { fetchFreshContest } from './freshContest';
import type { FantasyTeamBody } from './teamRules';

const api = fantasyApi.endpoints;

export function useSaveFantasyTeam() {
  const creation = useServerChange(api.createFantasyTeam);
  const change = useServerChange(api.updateFantasyTeam);
  return {
    isPending: creation.isPending || change.isPending,
    create: async (cricketMatchId: string, body: FantasyTeamBody) =>
      creation.mutateAsync({ cricketMatchId, body }),
    update: async (cricketMatchId: string, teamNo: string, body: FantasyTeamBody) =>
      change.mutateAsync({ cricketMatchId, teamNo, body }),
  };
}

export function useSwapFantasyEntryTeam() {
  const dispatch = useAppDispatch();
  const { isPending, mutateAsync } = useServerChange(api.swapFantasyEntryTeam);
  const [isChecking, setChecking] = useState(false);

  /** Without an answer the swap may have been made all the same: the contest knows. */
  const isMade = async (contestNo: string, entryNo: string, teamNo: string) => {
    setChecking(true);
    const detail = await fetchFreshContest(dispatch)(contestNo).catch(() => null);
    setChecking(false);
    return detail?.myEntries.find((entry) => entry.entryNo === entryNo)?.teamNo === teamNo;
  };
  return {
    isPending: isPending || isChecking,
    swap: async (contestNo: string, entryNo: string, teamNo: string) => {
      try {
        return await mutateAsync({ contestNo, entryNo, teamNo });
      } catch (error) {
        if (isOutcomeUnknown(error) && (await isMade(contestNo, entryNo, teamNo))) return { entryNo, teamNo };
        throw error;
      }
    },
  };
}
