/*
 * Loads a contest and its match's players and decides how often each is asked for again. The
 * contest's answer, corrected by the clock, sets a common pace for both reads. Separate timers add
 * requests while a payment is pending and while points can still change. A new status in the
 * players' answer makes the contest be read again.
 */
import { useEffect, useState } from 'react';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { useStableCallback } from '@/core/useStableCallback';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';

import type { FantasyContestDetail } from '../data/entries';
import {
  fantasyScreenPollMs,
  isFantasyMatchLocked,
  isFantasyMatchOver,
  isFantasyMatchStarted,
  SETTLING_POLL_MS,
} from '../data/matchState';
import { useFantasyContest, useFantasyMatchPlayers } from '../data/reads';
import { useEntryMoney } from './useEntryMoney';

const NO_ENTRIES: FantasyContestDetail['myEntries'] = [];
const PAYMENT_POLL_MS = 3000;
const SQUAD_POLL_MS = 15_000;

/** Asks again and again, also while another screen lies over this one. */
function useAskingEvery(ms: number, isWanted: boolean, ask: () => Promise<void>) {
  // A change of `ask` starts the interval anew, so a function that differed in each render would
  // keep putting the next request off.
  useEffect(() => {
    if (!isWanted) return undefined;
    const timer = setInterval(() => void ask(), ms);
    return () => clearInterval(timer);
  }, [ms, isWanted, ask]);
}

/** The match as it stands at this moment: a lock takes effect on time, and not with the next answer. */
function useMatchNow(detail: FantasyContestDetail | null) {
  const isLockTime = useDeadlinePassed(detail?.match?.lineupLockAt);
  const isStartTime = useDeadlinePassed(detail?.contest.scheduledAt);
  const locked = isFantasyMatchLocked(detail?.match) || isLockTime;
  // The copy carries the lock that the clock has found, so what is worked out from `match` needn't
  // wait for the server.
  const match = detail?.match && { ...detail.match, lineupsLocked: locked };
  return { match, locked, started: isStartTime || isFantasyMatchStarted(match) };
}

/** A contest with its match's players, kept fresh. */
export function useContestPage(contestNo: string, cricketMatchId: string | null) {
  // The pace depends on the detail that is read with it, so it is kept as state and starts at 0.
  const [pollMs, setPollMs] = useState(0);
  const { detail, loading, error, refetch } = useFantasyContest(contestNo, { pollMs });
  const matchId = cricketMatchId || detail?.contest.cricketMatchId || null;
  const players = useFantasyMatchPlayers(matchId, { pollMs });
  const { squad, refetch: refetchSquad } = players;
  const { match, locked, started } = useMatchNow(detail);

  useRefreshOnReturn(() => {
    void refetch();
    void refetchSquad();
  }, useOptionalIsFocused());
  // The match is over, but the contest still counts as live.
  const isSettling = match && isFantasyMatchOver(match) && detail?.contest.status === 'live';
  const wantedPollMs = isSettling ? SETTLING_POLL_MS : fantasyScreenPollMs(match);
  // Set while rendering, so React renders again at once. The comparison ends this as soon as both
  // are equal; without it the renders would never stop.
  if (wantedPollMs !== pollMs) setPollMs(wantedPollMs);

  const entries = detail?.myEntries ?? NO_ENTRIES;
  useEntryMoney(entries, match?.matchStatus);
  const isPaying = entries.some(({ status }) => status === 'pending_payment');
  useAskingEvery(PAYMENT_POLL_MS, isPaying, refetch);
  // Until the players have been read nothing is final, so the asking goes on.
  const arePointsFinal = squad !== null && isFantasyMatchOver(squad);
  useAskingEvery(SQUAD_POLL_MS, started && matchId !== null && !arePointsFinal, refetchSquad);

  // The players' answers are the first to tell that the match is being played.
  const squadStatus = squad?.matchStatus;
  // Runs when the players' status changes, not when the contest's does. A contest that still lags
  // after its new answer is therefore not asked for again and again.
  const followSquad = useStableCallback(() => {
    if (match?.matchStatus && squadStatus && match.matchStatus !== squadStatus) void refetch();
  });
  useEffect(() => followSquad(), [squadStatus, followSquad]);

  return { detail, loading, error, refetch, matchId, players, locked, started };
}
