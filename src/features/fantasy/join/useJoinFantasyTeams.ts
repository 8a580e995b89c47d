import { useCallback, useState } from 'react';

import { unwrapRtkError } from '@/api/adapters';
import { isOutcomeUnknown } from '@/core/outcome';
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
  stoppedBy: 'failed' | 'rejected' | 'timeout' | null;
  /** With "failed". */
  error?: Error;
}

const api = fantasyApi.endpoints;

interface JoinEnd extends JoinProgress {
  step: 'paid' | 'rejected' | 'timeout' | 'failed';
}

/** Entries whose end the user has been told: a later one of the same team is another. */
const told = new Set<string>();
/** Joins that have no end yet. A sheet that is opened again waits for the same ones. */
const underWay = new Map<string, Promise<JoinEnd>>();
onSignOut(() => {
  told.clear();
  underWay.clear();
});

/** The entries that the user has as far as the phone knows. */
function knownEntries(contestNo: string): ReadonlySet<string> {
  const { data } = api.getFantasyContest.select(contestNo)(store.getState());
  return new Set([...told, ...(data?.myEntries ?? []).flatMap(({ entryNo }) => entryNo ?? [])]);
}

/**
 * Joins a contest with several teams, strictly one after another: each costs money, and the first that isn't paid ends
 * the run. It goes on when its sheet is closed, and ends with the session: `run` then gives null.
 */
export function useJoinFantasyTeams({ pollMs, timeoutMs }: { pollMs?: number; timeoutMs?: number } = {}) {
  const dispatch = useAppDispatch();
  const [progress, setProgress] = useState<Readonly<Record<string, JoinProgress>>>({});
  const [isRunning, setRunning] = useState(false);

  const run = useCallback(
    async (contestNo: string, teamNos: readonly string[]): Promise<JoinRunResult | null> => {
      const mine = getSessionNo();
      const isWanted = () => mine === getSessionNo();
      const note = (teamNo: string, step: JoinStep, error?: Error) =>
        setProgress((held) => ({ ...held, [teamNo]: { step, ...(error && { error }) } }));

      const join = async (teamNo: string): Promise<JoinEnd> => {
        let awaited: AwaitedEntry = { before: knownEntries(contestNo) };
        try {
          const entry = await dispatch(api.joinFantasyContest.initiate({ contestNo, teamNo })).unwrap();
          if (entry?.entryNo) awaited = { entryNo: entry.entryNo };
          if (entry?.status === 'paid') return { step: 'paid' };
        } catch (failure) {
          const error = unwrapRtkError(failure) ?? (failure as Error);
          // Without an answer the fee may have been taken, and a team that is in already came in unseen: the contest knows.
          if (fantasyFailureKey(error) === 'fantasy.errTeamJoined') awaited = {};
          else if (!isOutcomeUnknown(error)) return { step: 'failed', error };
        }
        note(teamNo, 'confirming');
        const wait = { contestNo, teamNo, pollMs, timeoutMs, isWanted, ...awaited };
        return { step: await waitForFantasyEntry({ ...wait, fetchDetail: fetchFreshContest(dispatch) }) };
      };
      const joinOnce = async (teamNo: string): Promise<JoinEnd> => {
        const key = `${contestNo} ${teamNo}`;
        const end = underWay.get(key) ?? join(teamNo).finally(() => underWay.delete(key));
        underWay.set(key, end);
        return end;
      };

      const result: JoinRunResult = { paid: [], stoppedBy: null };
      setRunning(true);
      setProgress(Object.fromEntries(teamNos.map((teamNo) => [teamNo, { step: 'queued' }])));
      try {
        for (const teamNo of teamNos) {
          if (!isWanted()) return null;
          if (result.stoppedBy) {
            note(teamNo, 'skipped');
            continue;
          }
          note(teamNo, 'joining');
          const { step, error } = await joinOnce(teamNo);
          if (!isWanted()) return null;
          note(teamNo, step, error);
          if (step === 'paid') result.paid.push(teamNo);
          else Object.assign(result, { stoppedBy: step, ...(error && { error }) });
          if (step === 'failed') continue;
          for (const entryNo of knownEntries(contestNo)) told.add(entryNo);
          dispatch(userApi.util.invalidateTags(joinFantasyInvalidateTags(contestNo)));
        }
        return result;
      } finally {
        setRunning(false);
      }
    },
    [dispatch, pollMs, timeoutMs],
  );

  const reset = useCallback(() => setProgress({}), []);
  return { run, reset, progress, isRunning };
}
