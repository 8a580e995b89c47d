/** What the user changes, but for joining contests. Each call rejects with an error that may be shown. */
import { useServerChange } from '@/api/useServerChange';

import { fantasyApi } from './fantasyApi';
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
  const { isPending, mutateAsync } = useServerChange(api.swapFantasyEntryTeam);
  return {
    isPending,
    swap: async (contestNo: string, entryNo: string, teamNo: string) =>
      mutateAsync({ contestNo, entryNo, teamNo }),
  };
}
