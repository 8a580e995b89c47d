/** One timeline for the whole splash, whenever its parts are drawn: it starts with the first question and never anew. */
let startedAtMs: number | null = null;

/** Long enough to see the scene settle, however quick the start was. */
export const SPLASH_MIN_VISIBLE_MS = 1800;

export function splashElapsedMs(): number {
  const now = performance.now();
  startedAtMs ??= now;
  return now - startedAtMs;
}

export const remainingHoldMs = (elapsedMs: number) => Math.max(0, SPLASH_MIN_VISIBLE_MS - elapsedMs);

/** How far an element that is drawn only now has already come. */
export const entranceStartProgress = (elapsedMs: number, delayMs: number, durationMs: number) =>
  Math.min(1, Math.max(0, (elapsedMs - delayMs) / durationMs));
