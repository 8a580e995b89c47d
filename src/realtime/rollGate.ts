/** Settlements are announced only once the game on screen has shown its result; a toast would give it away. */

import { onSignOut } from '@/core/session';

export const MAX_HOLD_MS = 45_000;
export const REVEAL_SETTLE_MS = 600;

type Timer = ReturnType<typeof setTimeout>;

let holding = false;
let queue: (() => void)[] = [];
let safetyTimer: Timer | undefined;
let settleTimer: Timer | undefined;

function clearTimers() {
  clearTimeout(safetyTimer);
  clearTimeout(settleTimer);
  safetyTimer = undefined;
  settleTimer = undefined;
}

function release() {
  const held = queue;
  resetRollGate();
  held.forEach((announce) => announce());
}

export function openRollGate(): void {
  clearTimers();
  holding = true;
  safetyTimer = setTimeout(release, MAX_HOLD_MS);
}

export function closeRollGate(): void {
  if (holding) settleTimer ??= setTimeout(release, REVEAL_SETTLE_MS);
}

/** Runs `announce` now, or when the game has shown its result. */
export function deferWhileRolling(announce: () => void): void {
  if (holding) queue.push(announce);
  else announce();
}

export const isHoldingAnnouncements = (): boolean => holding;

/** What is held is dropped. */
export function resetRollGate(): void {
  clearTimers();
  holding = false;
  queue = [];
}
onSignOut(resetRollGate);
