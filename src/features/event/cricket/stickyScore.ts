/** Over so many pixels of scrolling the sticky score appears. */
export const REVEAL_RANGE = 28;

/** From 0, while the hero's score card is on the screen, to 1 once it has gone under the status bar. */
export function stickyScoreRevealProgress(
  scrollY: number,
  scoreCardBottom: number,
  topInset: number,
): number {
  'worklet';
  if (scoreCardBottom <= 0) return 0;
  const from = scoreCardBottom - topInset - REVEAL_RANGE;
  return Math.min(1, Math.max(0, (scrollY - from) / REVEAL_RANGE));
}
