import type { Random } from '../random';

/** Chance that a normally spread quantity ends above a line. */
export function chanceAbove(expected: number, line: number, spread: number): number {
  if (spread <= 0) return expected > line ? 1 : 0;
  return 1 / (1 + Math.exp((-1.702 * (expected - line)) / spread));
}

/** An opinion that wanders without a reason one could see, a little every minute. */
export class Opinion {
  private seenAtMs: number;

  constructor(
    private readonly random: Random,
    public chance: number,
    now: number,
    private readonly restlessness = 0.06,
  ) {
    this.seenAtMs = now;
  }

  at(now: number): number {
    const hours = (now - this.seenAtMs) / 3_600_000;
    if (hours > 0.01) {
      const room = 4 * this.chance * (1 - this.chance);
      this.chance += this.random.normal() * this.restlessness * Math.sqrt(Math.min(hours, 24)) * room;
      this.chance = Math.min(0.99, Math.max(0.01, this.chance));
      this.seenAtMs = now;
    }
    return this.chance;
  }

  /** What comes true, as often as people thought it would. */
  resolve = () => (this.random.next() < this.chance ? 'yes' : 'no');
}
