import { Platform } from 'react-native';

/**
 * One timeline for the whole splash, whenever its parts are drawn: it starts with the first question and never anew. In a
 * browser it has started with the page, which shows the logo while the code is on its way.
 */
let startedAtMs: number | null = Platform.OS === 'web' ? 0 : null;

/** Long enough to see the scene settle, however quick the start was. */
export const SPLASH_MIN_VISIBLE_MS = 1800;

/** Less of it would only flash up. */
const SCENE_MIN_VISIBLE_MS = 800;

export function splashElapsedMs(): number {
  const now = performance.now();
  startedAtMs ??= now;
  return now - startedAtMs;
}

export const remainingHoldMs = (elapsedMs: number) => Math.max(0, SPLASH_MIN_VISIBLE_MS - elapsedMs);

/** Whether there is time left for the scene; on a slow phone the page has had its logo for long enough by then. */
export const isSceneWorthwhile = () => remainingHoldMs(splashElapsedMs()) >= SCENE_MIN_VISIBLE_MS;

/** How far an element that is drawn only now has already come. */
export const entranceStartProgress = (elapsedMs: number, delayMs: number, durationMs: number) =>
  Math.min(1, Math.max(0, (elapsedMs - delayMs) / durationMs));
