/** Whether a match still takes teams, whether it has begun, and how often a screen that shows it asks again. */
import { isRecord, pick, readAmount, readRecord, type UnknownRecord } from '@/core/read';

export interface FantasyMatchState {
  /** Teams and entries can no longer be changed. */
  lineupsLocked?: boolean;
  lineupLockAt?: string | null;
  startedAt?: string | null;
  /** The playing elevens are announced. */
  lineupsOut?: boolean;
  refreshSeconds?: number;
  matchStatus?: string;
  tossNote?: string;
  /** The score provider's own document. */
  liveScore?: { response: unknown };
}

const OVER = ['finished', 'cancelled'];
const LOCKED_POLL_MS = 60_000;
/** Prizes and refunds come some time after the end of a match, and nobody tells. */
export const SETTLING_POLL_MS = 60_000;

export const isFantasyMatchOver = ({ matchStatus = '' }: Pick<FantasyMatchState, 'matchStatus'>) =>
  OVER.includes(matchStatus);
const isOver = (state?: FantasyMatchState | null) => Boolean(state && isFantasyMatchOver(state));

/** The first of these fields that holds a value of the right kind. */
function accepted<T>(record: UnknownRecord, names: string[], is: (value: unknown) => value is T) {
  return names.map((name) => record[name]).find(is);
}
const isFlag = (value: unknown) => typeof value === 'boolean';
const isText = (value: unknown) => typeof value === 'string';
const isTextOrNull = (value: unknown) => value === null || typeof value === 'string';

function readLiveScore(value: unknown): FantasyMatchState['liveScore'] {
  if (!isRecord(value)) return undefined;
  if ('response' in value) return { response: value.response };
  return 'match_info' in value ? { response: value } : undefined;
}

export function asFantasyMatchState(value: unknown): FantasyMatchState {
  const record = readRecord(value);
  const refreshSeconds = readAmount(pick(record, 'refreshSeconds', 'refresh_seconds'));
  const state: FantasyMatchState = {
    lineupsLocked: accepted(record, ['lineupsLocked', 'lineups_locked'], isFlag),
    lineupLockAt: accepted(record, ['lineupLockAt', 'lineup_lock_at'], isTextOrNull),
    startedAt: accepted(record, ['startedAt', 'started_at'], isTextOrNull),
    lineupsOut: accepted(record, ['lineupsOut', 'lineups_out'], isFlag),
    refreshSeconds: refreshSeconds > 0 ? refreshSeconds : undefined,
    matchStatus: accepted(record, ['matchStatus', 'match_status'], isText),
    tossNote: accepted(record, ['tossNote', 'toss_note', 'tossDecision', 'toss_decision'], isText),
    liveScore: readLiveScore(pick(record, 'liveScore', 'live_score')),
  };
  return Object.fromEntries(Object.entries(state).filter(([, field]) => field !== undefined));
}

/** No instant has ever passed that nobody has named. */
export const hasPassed = (instant: string | null | undefined, now: number) =>
  Date.parse(instant ?? '') <= now;

export function isFantasyMatchLocked(state?: FantasyMatchState | null, now = Date.now()): boolean {
  // One that is called off before it begins takes no more teams either.
  return state?.lineupsLocked === true || hasPassed(state?.lineupLockAt, now) || isOver(state);
}

export function isFantasyMatchStarted(
  state?: FantasyMatchState | null,
  scheduledAt?: string | null,
  now = Date.now(),
): boolean {
  if (isFantasyMatchLocked(state, now) || state?.startedAt) return true;
  if (state?.matchStatus === 'live') return true;
  return hasPassed(scheduledAt, now);
}

/** How often the server wants to be asked about a match, 0 for not at all. */
export function fantasyPollMs(state?: FantasyMatchState | null, now = Date.now()): number {
  if (state?.refreshSeconds === undefined || isFantasyMatchOver(state)) return 0;
  if (state.matchStatus !== 'live' && isFantasyMatchLocked(state, now)) return 0;
  return state.refreshSeconds * 1000;
}

const shortest = (waits: number[]) => {
  const some = waits.filter((ms) => ms > 0);
  return some.length > 0 ? Math.min(...some) : 0;
};

export const fantasyListPollMs = (states: readonly FantasyMatchState[], now = Date.now()): number =>
  shortest(states.map((state) => fantasyPollMs(state, now)));

/** What a screen polls at: a locked match goes live without telling anybody, so it is looked after now and then. */
export function fantasyScreenPollMs(state?: FantasyMatchState | null, now = Date.now()): number {
  const asked = fantasyPollMs(state, now);
  if (asked > 0 || !state || state.matchStatus === 'live' || isFantasyMatchOver(state)) return asked;
  return isFantasyMatchLocked(state, now) ? LOCKED_POLL_MS : 0;
}

export const fantasyListScreenPollMs = (states: readonly FantasyMatchState[], now = Date.now()): number =>
  shortest(states.map((state) => fantasyScreenPollMs(state, now)));
