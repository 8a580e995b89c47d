/** What the user changes, but for joining contests. Each call rejects with an error that may be shown. */
import { holdOnce } from '@/api/changesUnderWay';
import { useServerChange } from '@/api/useServerChange';

import { fantasyApi } from './fantasyApi';
import type { FantasyTeamBody } from './teamRules';

const api = fantasyApi.endpoints;

export function useSaveFantasyTeam(cricketMatchId: string) {
  const creation = useServerChange(api.createFantasyTeam, undefined, cricketMatchId);
  const change = useServerChange(api.updateFantasyTeam, undefined, cricketMatchId);
  return {
    isPending: creation.isPending || change.isPending,
    /** Around what a tap saves: gives null for a second one, which would make another team. */
    once: <Answer>(save: () => Promise<Answer>) => holdOnce(`fantasyTeam ${cricketMatchId}`, save),
    create: async (body: FantasyTeamBody) => creation.mutateAsync({ cricketMatchId, body }),
    update: async (teamNo: string, body: FantasyTeamBody) =>
      change.mutateAsync({ cricketMatchId, teamNo, body }),
  };
}

export function useSwapFantasyEntryTeam() {
  const { isPending, mutateAsync } = useServerChange(api.swapFantasyEntryTeam);
  return {
    isPending,
    swap: (contestNo: string, entryNo: string, teamNo: string) => mutateAsync({ contestNo, entryNo, teamNo }),
  };
}
