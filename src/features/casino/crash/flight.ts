/** The flight as a curve: how the multiplier climbs, and how it is drawn. */

/** Below this a flight ends on the ground. */
const LEAST_CLIMB = 1.01;
const SHORTEST_MS = 300;
const LONGEST_MS = 18_000;

export function multiplierAt(seconds: number): number {
  'worklet';
  return 1 + 0.08 * seconds + 0.026 * seconds * seconds;
}

/** When the curve reaches a multiplier, by its own clock. */
const reachedMs = (multiplier: number): number =>
  ((-0.08 + Math.sqrt(0.0064 + 0.104 * (Math.max(1, multiplier) - 1))) / 0.052) * 1000;

export function flightDurationFor(multiplier: number): number {
  if (multiplier <= LEAST_CLIMB) return SHORTEST_MS;
  return Math.min(LONGEST_MS, Math.max(SHORTEST_MS, Math.round(reachedMs(multiplier))));
}

export interface Flight {
  durationMs: number;
  /** How much faster than the clock the curve runs, so that a high flight ends in time. */
  speed: number;
}

export function planFlight(multiplier: number, longestMs: number): Flight {
  const naturalMs = reachedMs(multiplier);
  const durationMs = Math.min(longestMs, flightDurationFor(multiplier));
  const isShort = multiplier > LEAST_CLIMB && naturalMs < durationMs;
  return {
    durationMs: isShort ? naturalMs : durationMs,
    speed: Math.max(1, naturalMs / durationMs),
  };
}

export interface Plot {
  width: number;
  height: number;
}

export const [LEFT, RIGHT, TOP, BOTTOM] = [36, 36, 28, 32];

export function axisTop(multiplier: number): number {
  'worklet';
  return Math.max(5, 1.25 * multiplier);
}

export function headOf(multiplier: number, { width, height }: Plot): { x: number; y: number } {
  'worklet';
  const share = Math.min(1, Math.max(0, (multiplier - 1) / (axisTop(multiplier) - 1)));
  return {
    x: LEFT + Math.max(8, share * Math.max(10, width - LEFT - RIGHT)),
    y: height - BOTTOM - share ** 1.2 * Math.max(10, height - TOP - BOTTOM),
  };
}

export function curveTo(multiplier: number, plot: Plot): string {
  'worklet';
  const { x, y } = headOf(multiplier, plot);
  const ground = plot.height - BOTTOM;
  const dx = x - LEFT;
  const bend = `${LEFT + 0.45 * dx} ${ground} ${LEFT + 0.75 * dx} ${ground - 0.4 * (ground - y)}`;
  return `M${LEFT} ${ground}C${bend} ${x} ${y}`;
}
