/**
 * The second half of a double tap must not reach what the first has brought to light: a button that nobody has seen yet.
 * It does nothing where the first tap has opened or closed a dialog or a sheet, or has left the screen.
 */
import { useLayoutEffect } from 'react';

/** From the end of one tap to the beginning of the next. */
const DOUBLE_TAP_MS = 300;
/** How far from the first tap a finger may put the second. */
const SPOT_SIZE = 12;

interface Press {
  x: number;
  y: number;
  atMs: number;
  /** What lies under the finger. */
  target: unknown;
}

let changes = 0;
const tellChange = () => void (changes += 1);

/** For whatever lies over the screen. */
export function useTellOpen(open: boolean): void {
  useLayoutEffect(() => {
    if (!open) return undefined;
    tellChange();
    return tellChange;
  }, [open]);
}

let readScreen = (): string | undefined => undefined;
/** `read` tells which screen is shown. */
export const followScreens = (read: typeof readScreen) => void (readScreen = read);

let last: (Press & { changes: number; screen: string | undefined }) | null = null;
let isIgnored = false;

/** Whether the press has to do nothing. */
export function beginPress(press: Press): boolean {
  const now = { ...press, changes, screen: readScreen() };
  isIgnored =
    last !== null &&
    now.atMs - last.atMs < DOUBLE_TAP_MS &&
    Math.hypot(now.x - last.x, now.y - last.y) <= SPOT_SIZE &&
    // A tab that has led to another screen is still there, and may be meant twice.
    (now.changes !== last.changes || (now.screen !== last.screen && now.target !== last.target));
  if (!isIgnored) last = now;
  return isIgnored;
}

export function endPress(atMs: number): void {
  if (last && !isIgnored) last.atMs = atMs;
}
