/** Chance that a normally spread quantity ends above a line. */
export function chanceAbove(expected: number, line: number, spread: number): number {
  if (spread <= 0) return expected > line ? 1 : 0;
  return 1 / (1 + Math.exp((-1.702 * (expected - line)) / spread));
}
