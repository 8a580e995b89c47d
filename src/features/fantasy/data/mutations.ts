/** What the user changes, but for joining contests. Each call rejects with an error that may be shown. */
import { useServerChange } from '@/api/useServerChange';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';

import { fantasyApi, hasLineup } from './fantasyApi';
import type { FantasyTeam, FantasyTeamBody } from './teamRules';

const api = fantasyApi.endpoints;

interface TeamSave {
  cricketMatchId: string;
  /** Null for a new team. */
  teamNo: string | null;
  body: FantasyTeamBody;
}

/** On a bad line one takes long, and the user goes on to the next team. */
const saves = createModuleStore<readonly TeamSave[]>([]);
onSignOut(() => saves.set([]));

/** Of the same team, or of a new one with the same line-up. */
const isDouble = (save: TeamSave, { cricketMatchId, teamNo, body }: TeamSave) =>
  save.cricketMatchId === cricketMatchId &&
  save.teamNo === teamNo &&
  (teamNo !== null || hasLineup({ ...body, lineup: body.pids }, save.body));

/** The save on its way that this one would be the double of. */
export const useTeamSaveUnderWay = (wanted: TeamSave): TeamSave | null =>
  useModuleStore(saves).find((save) => isDouble(save, wanted)) ?? null;

export function useSaveFantasyTeam(cricketMatchId: string) {
  const creation = useServerChange(api.createFantasyTeam, undefined, cricketMatchId);
  const change = useServerChange(api.updateFantasyTeam, undefined, cricketMatchId);
  const send = async (save: TeamSave): Promise<FantasyTeam> => {
    const { teamNo, body } = save;
    saves.set([...saves.get(), save]);
    try {
      return await (teamNo === null
        ? creation.mutateAsync({ cricketMatchId, body })
        : change.mutateAsync({ cricketMatchId, teamNo, body }));
    } finally {
      saves.set(saves.get().filter((other) => other !== save));
    }
  };
  /** Gives null while its double is on its way. */
  return (teamNo: string | null, body: FantasyTeamBody): Promise<FantasyTeam> | null => {
    const save = { cricketMatchId, teamNo, body };
    return saves.get().some((other) => isDouble(other, save)) ? null : send(save);
  };
}

export function useSwapFantasyEntryTeam() {
  const { isPending, mutateAsync } = useServerChange(api.swapFantasyEntryTeam);
  return {
    isPending,
    swap: (contestNo: string, entryNo: string, teamNo: string) => mutateAsync({ contestNo, entryNo, teamNo }),
  };
}
