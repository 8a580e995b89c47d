/*
 * Decides whether the user may see another entry's team and fetches it once that is so. The polled
 * contest gives the match and the lock time; once these say the teams are revealed, a paid entry
 * of the user's own enables the team request. If that request is refused all the same, the refusal
 * outweighs the local view of the lock until asking again succeeds.
 */
import { useEffect, useState } from 'react';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useStableCallback } from '@/core/useStableCallback';
import type { TextKey } from '@/i18n/types';

import { bestPaidEntry } from '../data/entries';
import { fantasyFailureKey } from '../data/failures';
import { fantasyScreenPollMs, isFantasyMatchLocked } from '../data/matchState';
import { useFantasyContest, useFantasyEntryTeam } from '../data/reads';

export const BLOCKED_COPY = {
  hidden: { title: 'fantasy.compareHiddenTitle', body: 'fantasy.compareHiddenBody' },
  notIn: { title: 'fantasy.compareNotInTitle', body: 'fantasy.compareNotInBody' },
} as const satisfies Record<string, { title: TextKey; body: TextKey }>;

export type TeamBlock = keyof typeof BLOCKED_COPY;

/**
 * Another entry's team, for those who may see it: nobody before the match has begun, and after that those who have paid
 * to be in the contest.
 */
export function useContestTeamAccess(contestNo: string, routeMatchId: string | null, entryNo: string) {
  // The interval depends on the contest that is itself polled at it, so it lives in state and
  // starts at 0.
  const [pollMs, setPollMs] = useState(0);
  const contest = useFantasyContest(contestNo, { pollMs });
  const { detail } = contest;
  const match = detail?.match;
  const hasClosed = useDeadlinePassed(match?.lineupLockAt ?? detail?.contest.lineupLockAt);
  const revealed = isFantasyMatchLocked(match) || hasClosed;
  const wantedPollMs = fantasyScreenPollMs(match && { ...match, lineupsLocked: revealed });
  // React renders again at once after this; without the comparison it would go on without end.
  if (wantedPollMs !== pollMs) setPollMs(wantedPollMs);

  const mine = bestPaidEntry(detail?.myEntries ?? []);
  const theirs = useFantasyEntryTeam(contestNo, entryNo, { enabled: revealed && mine !== null });
  const isRefused = fantasyFailureKey(theirs.error) === 'fantasy.errTeamsHidden';
  // Runs again when a poll brings another match object, and repeats the request only after a
  // refusal.
  const askAgain = useStableCallback(() => {
    if (isRefused) void theirs.refetch();
  });
  // A phone whose clock is fast has asked before the lock.
  useEffect(askAgain, [askAgain, match]);

  // Hidden goes before notIn, so a user without a paid entry is first told that teams aren't
  // revealed yet. Until the contest has loaded nothing is blocked.
  function blockedBy(): TeamBlock | null {
    if (!detail) return null;
    if (!revealed || isRefused) return 'hidden';
    return mine ? null : 'notIn';
  }
  return {
    contest,
    detail,
    pollMs,
    matchId: routeMatchId || detail?.contest.cricketMatchId || null,
    revealed,
    mine,
    theirs,
    blocked: blockedBy(),
  };
}
