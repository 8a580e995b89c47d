import { useEffect, useState } from 'react';

import { getServerNowMs } from '@/core/serversTime';

import {
  isAtLeast,
  parseClock,
  RESULT_HOLD_MS,
  rolledRoundNo,
  type RoundStatus,
  type RoundTiming,
} from '../rounds/roundClock';
import { useTimeAt } from '../rounds/useTimeAt';
import type { CrashMetadata } from './crashRound';

const TICK_MS = 250;
const SHORTEST_PAUSE_MS = 3000;
const LEAST_GAP_SECONDS = 5;

interface Crashed {
  roundNo: string;
  multiplier: number;
  /** The pause until the next round. */
  sinceMs: number;
  untilMs: number;
}

const newestOf = (meta: CrashMetadata | null) => meta?.lastRound ?? meta?.recent[0] ?? null;

/** When the next round opens, after this one has crashed. */
function nextOpeningMs(meta: CrashMetadata | null, roundNo: string, nowMs: number): number {
  const current = meta?.currentRound;
  if (current && current.roundNo !== roundNo) return parseClock(current.opensAt);
  const gapMs = Math.max(LEAST_GAP_SECONDS, meta?.intervalSeconds ?? 0) * 1000;
  return (current ? parseClock(current.closesAt) : nowMs) + gapMs;
}

/** The time, while a pause runs. */
function usePauseClock(untilMs: number | null): number {
  const [nowMs, setNowMs] = useState(getServerNowMs);
  useEffect(() => {
    if (untilMs === null) return undefined;
    const tick = () => {
      setNowMs(getServerNowMs());
      if (getServerNowMs() >= untilMs) clearInterval(timer);
    };
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [untilMs]);
  return nowMs;
}

/**
 * Which round flies now. A round's result comes after its betting has closed, and is flown then, also when it comes late;
 * nothing tells it before its flight has ended.
 */
export function useCrashFlight(
  meta: CrashMetadata | null,
  timing: RoundTiming | null,
  phase: RoundStatus,
  /** Another round is to come. */
  isBetweenRounds: boolean,
) {
  const newest = newestOf(meta);
  const [flown, setFlown] = useState<ReadonlySet<string> | null>(null);
  const [lastNo, setLastNo] = useState<string | null>(null);
  const currentNo = meta?.currentRound?.roundNo ?? null;
  if (currentNo !== null && currentNo !== lastNo) setLastNo(currentNo);
  const isLate = useTimeAt(meta) - parseClock(meta?.currentRound?.opensAt) > RESULT_HOLD_MS;
  const isMissed = newest?.roundNo !== lastNo || (isLate && lastNo !== currentNo);
  const wasAway = newest !== null && isMissed && isAtLeast(newest.roundNo, lastNo);
  // What was settled before the screen opened, or went by while nobody looked, has been flown already: the next round
  // takes no bets during a flight.
  if (meta && (flown === null || (wasAway && !flown.has(newest.roundNo)))) {
    setFlown(
      new Set([...meta.recent, ...(meta.lastRound ? [meta.lastRound] : [])].map((one) => one.roundNo)),
    );
  }
  const [crashed, setCrashed] = useState<Crashed | null>(null);

  const isNew = (roundNo: string | null | undefined): roundNo is string =>
    Boolean(roundNo) && flown !== null && !flown.has(roundNo!);
  // Until the next round opens; a round without a result doesn't hold that one up.
  const isOver = phase === 'rolling' || isBetweenRounds;
  const rolled = meta && timing && isOver ? rolledRoundNo(meta, timing) : null;
  const waits = isNew(rolled) ? rolled : null;
  const flightRound = isNew(newest?.roundNo) ? newest.roundNo : waits;

  const tickedMs = usePauseClock(crashed?.untilMs ?? null);
  const nowMs = Math.max(tickedMs, crashed?.sinceMs ?? 0);
  const pause = crashed && nowMs < crashed.untilMs && flightRound === null ? crashed : null;

  function onCrash(roundNo: string, multiplier: number) {
    const sinceMs = getServerNowMs();
    const untilMs = Math.max(nextOpeningMs(meta, roundNo, sinceMs), sinceMs + SHORTEST_PAUSE_MS);
    setFlown((rounds) => new Set(rounds).add(roundNo));
    setCrashed({ roundNo, multiplier, sinceMs, untilMs });
  }

  return {
    /** It flies, or waits for its result to do so. */
    flightRound,
    flightMultiplier:
      [newest, ...(meta?.recent ?? [])].find((one) => one?.roundNo === flightRound)?.crashMultiplier ?? null,
    /** After a flight, until the next round takes bets. */
    pause: pause && {
      ...pause,
      seconds: Math.max(0, Math.ceil((pause.untilMs - nowMs) / 1000)),
      progress: Math.min(
        1,
        Math.max(0, (pause.untilMs - nowMs) / Math.max(1000, pause.untilMs - pause.sinceMs)),
      ),
    },
    hasFlown: (roundNo: string | null) => roundNo !== null && flown !== null && flown.has(roundNo),
    onCrash,
  };
}
