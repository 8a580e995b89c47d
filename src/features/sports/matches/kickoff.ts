/** What the time says about a match that has not begun: its kick-off in words, and the countdown to it. */
import type { TFunction } from 'i18next';

import { timeFormatter } from '@/core/localTime';

/**
 * Shared by kickoffPhase and msUntilChange, so that a clock wakes at the very moment the phase
 * turns to "delayed".
 */
export const KICKOFF_DELAYED_AFTER_MS = 600_000;
/** The minutes are counted down so long before the kick-off. */
export const KICKOFF_COUNTDOWN_WINDOW_MS = 10_800_000;
/** And the seconds so long. */
export const KICKOFF_TIMER_WINDOW_MS = 86_400_000;

const DAY_MS = 86_400_000;
const MINUTE_MS = 60_000;
const SECOND_MS = 1000;

/** "delayed" is a match that should have begun ten minutes ago, so it is asked only of one that hasn't. */
export type KickoffPhase = 'scheduled' | 'starting' | 'delayed';

export interface KickoffLabel {
  day: { kind: 'today' } | { kind: 'tomorrow' } | { kind: 'date'; label: string };
  time: string;
}

export interface KickoffTextOptions {
  locale?: string;
  timeZone?: string;
  hour12?: boolean;
}

/**
 * Negative once the time has passed. A missing or unreadable time gives null instead of NaN, and
 * the callers test for null before they compare.
 */
export function msUntil(timeIso: string | null | undefined, now: number): number | null {
  const timeMs = Date.parse(timeIso ?? '');
  return Number.isNaN(timeMs) ? null : timeMs - now;
}

/**
 * One formatter for each locale and set of parts, kept as long as the module lives; entries are
 * not removed.
 */
const formatters = new Map<string, ReturnType<typeof timeFormatter>>();

function formatIn(parts: Intl.DateTimeFormatOptions, locale: string | undefined, date: Date): string {
  // The order of the parts counts in the key. Each caller below writes its own in a fixed order,
  // so a repeated request finds its formatter again.
  const key = JSON.stringify([locale, parts]);
  let format = formatters.get(key);
  if (!format) {
    format = timeFormatter(parts, locale);
    formatters.set(key, format);
  }
  return format(date);
}

export function formatKickoff(
  kickoffAt: string | null | undefined,
  now: number,
  { locale, timeZone, hour12 }: KickoffTextOptions = {},
): KickoffLabel | null {
  const kickoff = new Date(kickoffAt ?? '');
  // An unreadable kick-off ends here, before an invalid date can reach a formatter.
  if (Number.isNaN(kickoff.getTime())) return null;
  const hour = hour12 === true ? 'numeric' : '2-digit';
  const time = formatIn({ hour, minute: '2-digit', hour12, timeZone }, locale, kickoff);
  // Compared, not shown. It takes the same time zone as the label: a kick-off at 23:30 UTC falls
  // on the next day in Tokyo.
  const calendarDay = (date: Date) =>
    formatIn({ year: 'numeric', month: 'numeric', day: 'numeric', timeZone }, 'en', date);
  // A function, so that the text is made only for a day that is neither today nor tomorrow.
  const dayText = () =>
    formatIn({ weekday: 'short', day: 'numeric', month: 'short', timeZone }, locale, kickoff);
  const day = calendarDay(kickoff);
  return {
    day:
      day === calendarDay(new Date(now))
        ? { kind: 'today' }
        : day === calendarDay(new Date(now + DAY_MS))
          ? { kind: 'tomorrow' }
          : { kind: 'date', label: dayText() },
    time: hour12 === true ? time.toUpperCase() : time,
  };
}

export function kickoffPhase(kickoffAt: string | null | undefined, now: number): KickoffPhase {
  const remaining = msUntil(kickoffAt, now);
  // A kick-off that can't be read stays "scheduled". At exactly 0 left the match is already
  // "starting", and at -600,000 it is "delayed".
  if (remaining === null || remaining > 0) return 'scheduled';
  return -remaining < KICKOFF_DELAYED_AFTER_MS ? 'starting' : 'delayed';
}

/**
 * Rounds up, so the last unit shows 1 and 0 is never given: in minutes, 61,000 ms make 2 and
 * 60,000 make 1. The window's far edge still counts.
 */
function unitsLeft(remaining: number | null, windowMs: number, unitMs: number): number | null {
  return remaining === null || remaining <= 0 || remaining > windowMs ? null : Math.ceil(remaining / unitMs);
}

export const minutesToKickoff = (kickoffAt: string | null | undefined, now: number) =>
  unitsLeft(msUntil(kickoffAt, now), KICKOFF_COUNTDOWN_WINDOW_MS, MINUTE_MS);

export const secondsToKickoff = (kickoffAt: string | null | undefined, now: number) =>
  unitsLeft(msUntil(kickoffAt, now), KICKOFF_TIMER_WINDOW_MS, SECOND_MS);

/** Until the countdown begins, its figure drops, or the phase turns; null once nothing changes any more. */
function msUntilChange(remaining: number | null, windowMs: number, unitMs: number): number | null {
  if (remaining === null) return null;
  // The far edge is where unitsLeft gives its first figure.
  if (remaining > windowMs) return remaining - windowMs;
  // With 150,000 ms left, the minutes show 3 until 120,000, so the wait is 30,000. On an exact
  // multiple it is a whole unit, never 0, which keeps a timer from firing over and over.
  if (remaining > 0) return remaining - (Math.ceil(remaining / unitMs) - 1) * unitMs;
  // Three minutes late, remaining is -180,000 and the wait 420,000.
  return -remaining < KICKOFF_DELAYED_AFTER_MS ? KICKOFF_DELAYED_AFTER_MS + remaining : null;
}

export const msUntilKickoffClockChange = (kickoffAt: string | null | undefined, now: number) =>
  msUntilChange(msUntil(kickoffAt, now), KICKOFF_COUNTDOWN_WINDOW_MS, MINUTE_MS);

export const msUntilKickoffTimerChange = (kickoffAt: string | null | undefined, now: number) =>
  msUntilChange(msUntil(kickoffAt, now), KICKOFF_TIMER_WINDOW_MS, SECOND_MS);

/** 01:02:05 */
export function formatCountdown(seconds: number): string {
  // Fractions are cut and negatives become 0. The hours don't wrap at a day: 90,061 seconds give
  // 25:01:01.
  const left = Math.max(0, Math.floor(seconds));
  const groups = [Math.floor(left / 3600), Math.floor((left % 3600) / 60), left % 60];
  return groups.map((group) => String(group).padStart(2, '0')).join(':');
}

/** Stands above the time: the countdown once it runs, else the day. */
export function kickoffDayLabel(
  { day }: KickoffLabel,
  { phase, minutes }: { phase: KickoffPhase; minutes: number | null },
  t: TFunction,
): string {
  // The phase is asked first: from the kick-off on there are no minutes left to count, and the day
  // would be shown instead.
  if (phase === 'starting') return t('football.startingSoon');
  if (phase === 'delayed') return t('football.delayed');
  // The kinds "today" and "tomorrow" are also the ends of their translation keys, so renaming one
  // means renaming both.
  if (minutes === null) return day.kind === 'date' ? day.label : t(`football.${day.kind}`);
  if (minutes < 60) return t('football.startsInMinutes', { minutes });
  const hours = Math.floor(minutes / 60);
  // 150 minutes give 2 hours and 30; 120 take the text without minutes.
  const rest = minutes % 60;
  return rest === 0
    ? t('football.startsInHoursOnly', { hours })
    : t('football.startsInHours', { hours, minutes: rest });
}
