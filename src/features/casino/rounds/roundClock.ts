/** Where a round stands at a given moment, by the servers' clock. */
import type { RoundTimes } from './roundDocument';

/** The phone's clock is so far from the round that it can't tell how much time is left. */
export const LOCK_LEAD_MS = 30_000;
/** A table waits this long beyond the animation for a result that is late. */
export const RESULT_HOLD_MS = 5000;
export const MIN_ROLL_MS = 1500;
const DEFAULT_INTERVAL_SECONDS = 5;
/** A document that can't be replaced is shown for so much longer than its interval. */
const RETENTION_MS = 15_000;

export interface RoundTiming {
  opensAt: string;
  closesAt: string;
  /** The animation that the table shows: before the opening that of the round before. */
  rollsAtMs: number;
  rollsAt: string;
  rollEndsAtMs: number;
  hasResult: boolean;
}

/** "locked": the phone's clock is too far off. "closed": the result is known, or nobody waits for it any longer. */
export type RoundStatus = 'idle' | 'locked' | 'open' | 'rolling' | 'closed';

export const isBettingOpen = (status: RoundStatus): boolean => status === 'open';

/** Not a number where the text is no time. Some servers put the zone's name behind it, in brackets. */
export function parseClock(text: string | null | undefined): number {
  const time = Date.parse(text ?? '');
  return Number.isNaN(time) ? Date.parse((text ?? '').replace(/\s*\([^)]*\)\s*$/, '')) : time;
}

/** How long the animation has for an interval of so many seconds. */
export function getRollDurationMs(intervalSeconds = DEFAULT_INTERVAL_SECONDS): number {
  if (intervalSeconds >= 8) return 3000;
  if (intervalSeconds >= 5) return 2500;
  return Math.max(MIN_ROLL_MS, Math.floor((intervalSeconds * 1000) / 2));
}

/** Larger than a number can be exact; null for what is no number. */
function readRoundNo(roundNo: string | null | undefined): bigint | null {
  return roundNo && /^-?\d+$/.test(roundNo) ? BigInt(roundNo) : null;
}

/** Whether the first round is the second or comes after it; false where one of them has no number. */
export function isAtLeast(roundNo: string | null | undefined, other: string | null | undefined): boolean {
  const [one, two] = [readRoundNo(roundNo), readRoundNo(other)];
  return one !== null && two !== null && one >= two;
}

/** What the servers tell of a game's rounds. */
export interface ToldRounds {
  currentRound: RoundTimes | null;
  lastRound: Pick<RoundTimes, 'roundNo'> | null;
  intervalSeconds?: number;
}

const intervalMsOf = ({ intervalSeconds = DEFAULT_INTERVAL_SECONDS }: ToldRounds) => intervalSeconds * 1000;

export function roundTiming(meta: ToldRounds | null, nowMs: number): RoundTiming | null {
  if (!meta?.currentRound) return null;
  const { currentRound, lastRound } = meta;
  const { opensAt, closesAt, roundNo } = currentRound;
  const opensAtMs = Date.parse(opensAt);
  const closesAtMs = Date.parse(closesAt);
  if (Number.isNaN(opensAtMs) || Number.isNaN(closesAtMs)) return null;
  const isAhead = nowMs < opensAtMs;
  const rollsAtMs = isAhead ? opensAtMs - intervalMsOf(meta) : closesAtMs;
  const isSettled = lastRound?.roundNo === roundNo || isAtLeast(lastRound?.roundNo, roundNo);
  return {
    opensAt,
    closesAt,
    rollsAtMs,
    rollsAt: new Date(rollsAtMs).toISOString(),
    rollEndsAtMs: rollsAtMs + getRollDurationMs(meta.intervalSeconds),
    hasResult: isAhead ? lastRound !== null : isSettled,
  };
}

export function roundStatus(timing: RoundTiming | null, nowMs: number): RoundStatus {
  if (!timing) return 'idle';
  const opensAtMs = Date.parse(timing.opensAt);
  const closesAtMs = Date.parse(timing.closesAt);
  if (Number.isNaN(opensAtMs) || Number.isNaN(closesAtMs)) return 'idle';
  const { rollsAtMs, rollEndsAtMs, hasResult } = timing;
  const isOver = nowMs >= rollEndsAtMs && (hasResult || nowMs >= rollEndsAtMs + RESULT_HOLD_MS);
  const ended = isOver ? 'closed' : 'rolling';
  // Told before the opening, the timing speaks of the round before.
  if (nowMs < Math.min(rollsAtMs, opensAtMs) - LOCK_LEAD_MS) return 'locked';
  if (rollsAtMs < opensAtMs && nowMs < opensAtMs) return ended;
  return nowMs < closesAtMs ? 'open' : ended;
}

/** A roll is shown until `holdUntilMs`, however soon its result comes. */
export function holdRoll(status: RoundStatus, holdUntilMs: number, nowMs: number): RoundStatus {
  return (status === 'open' || status === 'closed') && nowMs < holdUntilMs ? 'rolling' : status;
}

/** The round whose animation the table shows: before an opening the one before. */
export function rolledRoundNo(
  { currentRound }: ToldRounds,
  { rollsAtMs, opensAt }: RoundTiming,
): string | null {
  const current = readRoundNo(currentRound?.roundNo);
  if (current === null) return null;
  return String(rollsAtMs < Date.parse(opensAt) ? current - 1n : current);
}

/** The document while it may still be shown in place of one that can't be read. */
export function retainableMetadata<Meta extends ToldRounds>(meta: Meta | null, nowMs: number): Meta | null {
  const timing = roundTiming(meta, nowMs);
  if (!meta || !timing) return null;
  return nowMs - timing.rollsAtMs <= intervalMsOf(meta) + RETENTION_MS ? meta : null;
}

/** Whether the servers told of a round as if it went on, so long after its end by the phone's clock. */
export const isClockFast = (meta: ToldRounds, toldAtMs: number): boolean =>
  !isRoundSettled(meta) && toldAtMs - parseClock(meta.currentRound?.closesAt) > LOCK_LEAD_MS;

/** Whether the current round has its result already. */
export const isRoundSettled = ({ lastRound, currentRound }: ToldRounds): boolean =>
  isAtLeast(lastRound?.roundNo, currentRound?.roundNo);

export const isAhead = (round: Pick<RoundTimes, 'opensAt'> | null, nowMs: number): boolean =>
  nowMs < parseClock(round?.opensAt);

/** Whether the round before the current one, which hasn't opened yet, still lacks its result. */
export function awaitingPreviousResult({ currentRound, lastRound }: ToldRounds, nowMs: number): boolean {
  if (!currentRound?.roundNo || !isAhead(currentRound, nowMs)) return false;
  if (!lastRound) return true;
  const [last, current] = [readRoundNo(lastRound.roundNo), readRoundNo(currentRound.roundNo)];
  return last !== null && current !== null && last < current - 1n;
}
