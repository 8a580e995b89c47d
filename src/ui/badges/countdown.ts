/** The time left until an instant, in the forms in which screens write it. Unit words stay English everywhere. */
export interface Countdown {
  /** The largest unit alone: "3days", "1hour", "12min". */
  label: string;
  /** "1d 2h 3m 4s" */
  verboseLabel: string;
  /** "26:03:04", hours in total; "0:59" below an hour. */
  clockLabel: string;
  /** Also where there is no target, or one that is no time. */
  expired: boolean;
  /** Whole seconds left. */
  seconds: number;
}

const EXPIRED: Countdown = { label: '', verboseLabel: '', clockLabel: '', expired: true, seconds: 0 };

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const whole = (seconds: number, unit: number) => Math.floor(seconds / unit);
const twoDigits = (value: number) => String(value).padStart(2, '0');
const inUnits = (count: number, unit: string) => (count === 1 ? `1${unit}` : `${count}${unit}s`);

function shortLabel(seconds: number) {
  if (seconds >= DAY) return inUnits(whole(seconds, DAY), 'day');
  if (seconds >= HOUR) return inUnits(whole(seconds, HOUR), 'hour');
  return `${Math.max(1, whole(seconds, MINUTE))}min`;
}

function verboseLabel(seconds: number) {
  const parts = [
    `${whole(seconds, DAY)}d`,
    `${whole(seconds % DAY, HOUR)}h`,
    `${whole(seconds % HOUR, MINUTE)}m`,
    `${seconds % MINUTE}s`,
  ];
  const first = [DAY, HOUR, MINUTE].findIndex((unit) => seconds >= unit);
  return parts.slice(first === -1 ? -1 : first).join(' ');
}

function clockLabel(seconds: number) {
  const hours = whole(seconds, HOUR);
  const minutes = whole(seconds % HOUR, MINUTE);
  const rest = twoDigits(seconds % MINUTE);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}

export function computeCountdown(targetIso: string | null | undefined, nowMs: number): Countdown {
  const leftMs = Date.parse(targetIso ?? '') - nowMs;
  if (!(leftMs > 0)) return EXPIRED; // not a number either
  const seconds = Math.floor(leftMs / 1000);
  return {
    label: shortLabel(seconds),
    verboseLabel: verboseLabel(seconds),
    clockLabel: clockLabel(seconds),
    expired: false,
    seconds,
  };
}
