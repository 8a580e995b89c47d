/**
 * People who wait tap on, two or three times a second, and what comes up under the thumb is a button that they have never
 * seen. On the spot of the last tap nothing can be pressed until the thumb has paused, once something has opened, closed or
 * gone there. Where only the screen has changed, just the second half of a double tap does nothing. A form that orders
 * something may come long after the tap that opened it: it also has to have been in sight for a moment.
 *
 * New code calls `tellChange`, or `tellForm`. Clocks of their own have only those who can't go by the spot of the last tap:
 * - `useDoubleTapPast`: "Trade" takes no second half of the tap that has made it ready, or was refused at once; a sheet or
 *   dialog that comes up takes no press that was aimed at the screen.
 * - `TradeConfirmBar`: nor does "Trade" while it slides in.
 * - `useGivesWay`: nor does what takes the place of something that has gone by itself.
 * - `useNavigationGuard`: a screen opens once, however long it takes to slide in.
 * - `priceNews`: nothing is ordered at a price that nobody could read yet.
 * - `sentOrders`: nor by a press made before the news of an earlier order could be read.
 * - `useOneTapBet`: a second tap calls a bet off, and never makes another.
 */
import { useLayoutEffect, useRef } from 'react';

/** From the end of one tap to the beginning of the next, as the second half of a double tap. */
export const DOUBLE_TAP_MS = 300;
/** The same for a thumb that has stopped tapping on. */
const PAUSE_MS = 1200;
/** And for one that goes on after a pause. */
const AFTER_PAUSE_MS = 500;
/** For a form that opens where the thumb is: who taps slower than this has seen it. */
const SEEN_FORM_MS = 850;
/** How far from the last tap a thumb may put the next. */
const SPOT_SIZE = 24;

interface Press {
  x: number;
  y: number;
  /** When the finger came, and not when a busy app learns of it. By `performance.now()`, also on Android. */
  atMs: number;
  /** What lies under the finger. */
  target: unknown;
}

let changes = 0;
let pauseMs = PAUSE_MS;

/** Something else lies under the thumb now, or is about to. */
export function tellChange(forMs = PAUSE_MS): void {
  changes += 1;
  pauseMs = forMs;
}

let formSeenAtMs = -Infinity;

/** For a form that opens where the thumb is. To be called as it is drawn. */
export function tellForm(): void {
  tellChange(SEEN_FORM_MS);
  formSeenAtMs = Infinity;
  // The second frame begins once the first is on the screen, which takes a cheap phone a while.
  requestAnimationFrame(() => requestAnimationFrame(() => (formSeenAtMs = performance.now())));
}

/** The press has turned what it was on, and the second half of a double tap would turn it back. */
export const tellTurn = () => tellChange(DOUBLE_TAP_MS);

/** For whatever lies over the screen. */
export function useTellOpen(open: boolean): void {
  useLayoutEffect(() => {
    if (!open) return undefined;
    tellChange();
    return tellChange;
  }, [open]);
}

/** For a list from which a press takes a row: the next one moves up to its place. */
export function useTellFewer(rows: number): void {
  const before = useRef(rows);
  useLayoutEffect(() => {
    if (rows < before.current) tellChange();
    before.current = rows;
  }, [rows]);
}

let readScreen = (): string | undefined => undefined;
/** `read` tells which screen is shown. */
export const followScreens = (read: typeof readScreen) => void (readScreen = read);

/** The last tap, and the last that has done something. */
let last: Press | null = null;
let counted: (Press & { changes: number; screen: string | undefined }) | null = null;

const isSoonAfter = (press: Press, earlier: Press, ms: number) => press.atMs - earlier.atMs < ms;

/** Whether the press has to do nothing. */
export function beginPress(press: Press): boolean {
  const now = { ...press, changes, screen: readScreen() };
  const isIgnored =
    last !== null &&
    counted !== null &&
    Math.hypot(now.x - last.x, now.y - last.y) <= SPOT_SIZE &&
    (now.changes !== counted.changes
      ? isSoonAfter(now, last, pauseMs) || now.atMs - formSeenAtMs < SEEN_FORM_MS
      : // A tab that has led to another screen is still there, and may be meant twice.
        now.screen !== counted.screen &&
        now.target !== counted.target &&
        isSoonAfter(now, counted, DOUBLE_TAP_MS));
  // Who has paused once needn't do so as long again: too early for the form, he presses on, and would never be heard.
  if (last && !isSoonAfter(now, last, pauseMs)) pauseMs = Math.min(pauseMs, AFTER_PAUSE_MS);
  last = now;
  if (!isIgnored) counted = now;
  return isIgnored;
}

export function endPress(atMs: number): void {
  if (last) last.atMs = atMs;
}

/** How far something has to move, up or down, to lie beside the spot of the last tap. */
export function wayPastThumb(top: number, height: number): number {
  if (!last) return 0;
  const down = last.y + SPOT_SIZE - top;
  const up = top + height + SPOT_SIZE - last.y;
  if (down <= 0 || up <= 0) return 0;
  return down < up ? down : -up;
}

/** The user has done something else meanwhile, and means the next tap wherever it is. */
export function forgetTaps(): void {
  last = null;
}
