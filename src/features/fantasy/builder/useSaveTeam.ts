import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { useUiActions } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { fantasyMatchHref } from '@/navigation/fantasyLinks';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useSafeBack } from '@/navigation/useSafeBack';

import { fantasyFailureMessage } from '../data/failures';
import { useSaveFantasyTeam } from '../data/mutations';
import type { FantasyTeam } from '../data/teamRules';
import type { useFantasyTeamBuilder } from './useFantasyTeamBuilder';

interface Options {
  cricketMatchId: string;
  teamNo: string | null;
  /** The contest that the team is made for. */
  joinContestNo: string | null;
  locked: boolean;
}

type BuiltTeam = Pick<
  ReturnType<typeof useFantasyTeamBuilder>,
  'picks' | 'captainId' | 'viceCaptainId' | 'teamOk'
>;

/** Saves the team once, leaves the screen, and goes on to the contest that it was made for. */
export function useSaveTeam({ cricketMatchId, teamNo, joinContestNo, locked }: Options) {
  const { t } = useTranslation();
  const toast = useToast();
  const { create, update, isPending, once } = useSaveFantasyTeam(cricketMatchId);
  const { requestFantasyJoin } = useUiActions();
  const goBack = useSafeBack(fantasyMatchHref(cricketMatchId));
  const [saved, setSaved] = useState<Partial<FantasyTeam> | null>(null);
  const isDone = useRef(false); // the screen takes a moment to go, and a tap on it would save another team

  const leave = useStableCallback((team: Partial<FantasyTeam>) => {
    // First, so that the sheet opens over the screen behind.
    if (joinContestNo)
      requestFantasyJoin({ contestNo: joinContestNo, cricketMatchId, teamNo: team.teamNo ?? null });
    goBack();
  });
  // Back leads away from whatever is in front, and by the time of the answer that may be another screen.
  const inFront = useOptionalIsFocused();
  useEffect(() => {
    if (saved && inFront) leave(saved);
  }, [saved, inFront, leave]);

  const save = useStableCallback(async ({ picks, captainId, viceCaptainId, teamOk }: BuiltTeam) => {
    if (locked) return toast.show(t('fantasy.errLocked'), 'error');
    if (!teamOk || !captainId || !viceCaptainId || isDone.current) return undefined;
    // Only those who are still in the squad: whoever has left it can't be taken out by the user.
    const body = { pids: picks.map(({ id }) => id), captainPid: captainId, viceCaptainPid: viceCaptainId };
    const saving = once(() => (teamNo ? update(teamNo, body) : create(body)));
    if (!saving) return undefined;
    try {
      const team = await saving;
      isDone.current = true;
      return setSaved(team ?? {});
    } catch (failure) {
      return toast.show(fantasyFailureMessage(failure, t), 'error');
    }
  });
  return { save, saving: isPending || saved !== null };
}
