import { useCallback, useState } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import { userApi } from '@/core/requestCache';
import { getSessionNo, onSignOut } from '@/core/session';
import { store, useAppDispatch } from '@/core/store';

import { fantasyFailureKey } from '../data/failures';
import { fantasyApi, joinFantasyInvalidateTags } from '../data/fantasyApi';
import { fetchFreshContest } from '../data/freshContest';
import { type AwaitedEntry, waitForFantasyEntry } from './entryWait';

export type JoinStep =
  | 'queued'
  | 'joining'
  /** The server has it; the payment is still open. */
  | 'confirming'
  | 'paid'
  | 'rejected'
  /** The contest was called off: nothing is to be paid. */
  | 'voided'
  | 'timeout'
  | 'failed'
  /** A team before it has stopped the run. */
  | 'skipped';

export interface JoinProgress {
  step: JoinStep;
  /** With "failed". */
  error?: Error;
}

export interface JoinRunResult {
  /** Team numbers, in the order in which they were joined. */
  paid: string[];
  stoppedBy: 'failed' | 'rejected' | 'voided' | 'timeout' | null;
  /** With "failed". */
  error?: Error;
}

const api = fantasyApi.endpoints;

interface JoinEnd extends JoinProgress {
  step: 'paid' | 'rejected' | 'voided' | 'timeout' | 'failed';
}

/** Entries whose end the user has been told: a later one of the same team is another. */
const told = new Set<string>();
onSignOut(() => told.clear());

/** The entries that the user has as far as the phone knows. */
function knownEntries(contestNo: string): ReadonlySet<string> {
  const { data } = api.getFantasyContest.select(contestNo)(store.getState());
  return new Set([...told, ...(data?.myEntries ?? []).flatMap(({ entryNo }) => entryNo ?? [])]);
}

interface Options {
  contestNo: string;
  pollMs?: number;
  timeoutMs?: number;
}

/**
 * Joins a contest with several teams, strictly one after another: each costs money, and the first that isn't paid ends
 * the run. It goes on when its sheet is closed, and is found running by the next one. It ends with the session: `run`
 * then gives null, as for a second tap.
 */
export function useJoinFantasyTeams({ contestNo, pollMs, timeoutMs }: Options) {
  const dispatch = useAppDispatch();
  const [progress, setProgress] = useState<Readonly<Record<string, JoinProgress>>>({});
  const change = `fantasyJoin ${contestNo}`;

  const run = useCallback(
    async (teamNos: readonly string[]): Promise<JoinRunResult | null> => {
      const mine = getSessionNo();
      const isWanted = () => mine === getSessionNo();
      const note = (teamNo: string, step: JoinStep, error?: Error) =>
        setProgress((held) => ({ ...held, [teamNo]: { step, ...(error && { error }) } }));

      const join = async (teamNo: string): Promise<JoinEnd> => {
        const before = knownEntries(contestNo);
        let awaited: AwaitedEntry = { before };
        try {
          const request = { contestNo, teamNo, before: [...before] };
          const entry = await dispatch(api.joinFantasyContest.initiate(request)).unwrap();
          if (entry?.entryNo) awaited = { entryNo: entry.entryNo };
          if (entry?.status === 'paid') return { step: 'paid' };
        } catch (failure) {
          const error = unwrapRtkError(failure) ?? (failure as Error);
          // A team that is in already came in unseen: the contest knows more.
          if (fantasyFailureKey(error) !== 'fantasy.errTeamJoined') return { step: 'failed', error };
          awaited = {};
        }
        note(teamNo, 'confirming');
        const wait = { contestNo, teamNo, pollMs, timeoutMs, isWanted, ...awaited };
        return { step: await waitForFantasyEntry({ ...wait, fetchDetail: fetchFreshContest(dispatch) }) };
      };
      const joinAll = async () => {
        const result: JoinRunResult = { paid: [], stoppedBy: null };
        setProgress(Object.fromEntries(teamNos.map((teamNo) => [teamNo, { step: 'queued' }])));
        for (const teamNo of teamNos) {
          if (!isWanted()) return null;
          if (result.stoppedBy) {
            note(teamNo, 'skipped');
            continue;
          }
          note(teamNo, 'joining');
          const { step, error } = await join(teamNo);
          if (!isWanted()) return null;
          note(teamNo, step, error);
          if (step === 'paid') result.paid.push(teamNo);
          else Object.assign(result, { stoppedBy: step, ...(error && { error }) });
          if (step === 'failed') continue;
          for (const entryNo of knownEntries(contestNo)) told.add(entryNo);
          dispatch(userApi.util.invalidateTags(joinFantasyInvalidateTags(contestNo)));
        }
        return result;
      };
      return holdOnce(change, joinAll);
    },
    [dispatch, change, contestNo, pollMs, timeoutMs],
  );

  const reset = useCallback(() => setProgress({}), []);
  return {
    run,
    reset,
    progress,
    isRunning: useIsUnderWay(change),
  };
}
