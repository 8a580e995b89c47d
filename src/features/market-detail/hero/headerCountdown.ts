const HOUR_MS = 3_600_000;

const SECONDS = /^\d+s$/i;
const ZERO_UNIT = /^0[a-z]+$/i;

/** "2d 3h 15m 40s" as 2d · 3h · 15m. */
export function compactCountdownLabel(verboseLabel: string, keepSeconds = false): string {
  return verboseLabel
    .split(' ')
    .filter((part) => part !== '' && !ZERO_UNIT.test(part) && (keepSeconds || !SECONDS.test(part)))
    .join(' · ');
}

type Time = string | null | undefined;

/** How much of a market's time is over; in its last hour, how much of that hour. */
export function countdownElapsedProgress(opensAtIso: Time, closesAtIso: Time, nowMs: number) {
  const closesAtMs = Date.parse(closesAtIso ?? '');
  if (Number.isNaN(closesAtMs)) return { progress: null, isFinalWindow: false };
  const leftMs = closesAtMs - nowMs;
  const spanMs = closesAtMs - Date.parse(opensAtIso ?? '');
  if (!(spanMs > 0)) return { progress: null, isFinalWindow: leftMs <= HOUR_MS };
  const finalMs = Math.min(spanMs, HOUR_MS);
  const isFinalWindow = leftMs <= finalMs;
  const windowMs = isFinalWindow ? finalMs : spanMs;
  return { progress: clampToOne((windowMs - leftMs) / windowMs), isFinalWindow };
}

const clampToOne = (value: number) => Math.min(1, Math.max(0, value));
