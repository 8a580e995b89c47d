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

type Owns = (marketNo: string) => boolean;

const owners = new Set<Owns>();
/** Results that are left to a table which may never tell them; null while no table has any to tell. */
let inDoubt: (() => void)[] | null = null;

onSignOut(() => {
  resetRollGate();
  inDoubt &&= [];
});

/** For a casino table that shows the results of its own markets. Returns the function that gives the claim back. */
export function claimCasinoResults(owns: Owns): () => void {
  owners.add(owns);
  return () => void owners.delete(owns);
}

/** Tells the result of a bet on the market, unless its table is on screen and does. */
export function tellUnlessOwned(marketNo: string, tell: () => void): void {
  if ([...owners].some((owns) => owns(marketNo))) inDoubt?.push(tell);
  else tell();
}

/**
 * While the user's money is on a round of the table. Returns the function that ends it: a result that the table hasn't
 * told by then is told outside it.
 */
export function doubtCasinoResults(): (isTold: boolean) => void {
  inDoubt = [];
  return (isTold) => {
    const left = inDoubt ?? [];
    inDoubt = null;
    if (!isTold) left.forEach((tell) => tell());
  };
}
