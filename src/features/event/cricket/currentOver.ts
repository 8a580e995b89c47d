import type { BallChip } from '@/features/sports/cricket/scoreboard';

/** The over in progress by the overs bowled so far: after 12.3 the thirteenth, after 12 still the twelfth. */
export function currentOverNumber(overs: string | number | null | undefined): number | null {
  const bowled = Number(String(overs ?? '').replace(/[()]/g, ''));
  return Number.isFinite(bowled) && bowled > 0 ? Math.ceil(bowled) : null;
}

/** The runs of an over. A wicket counts as none. */
export const overTotal = (balls: readonly BallChip[]): number =>
  balls.reduce(
    (sum, { kind, label }) =>
      sum + (kind === 'wicket' ? 0 : Number.parseInt(/^\d+/.exec(label.trim())?.[0] ?? '0', 10)),
    0,
  );
