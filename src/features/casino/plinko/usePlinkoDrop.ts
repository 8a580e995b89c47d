import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';

import { type BoardLayout, bucketColumn, entryMs, plinkoDropDurationMs, stepMs } from './board';
import type { Bounce } from './plinkoRound';

/** How long a peg shines that the ball has met. */
export const PEG_LIGHT_MS = 1010;
const SWEEP_MS = 1300;
const NOWHERE = -99;

const { quad, cubic } = Easing;
const over = (value: number, duration: number, easing = Easing.out(quad)) =>
  withTiming(value, { duration, easing, reduceMotion: ReduceMotion.Never });

export interface Drop {
  /** The ball's place, counted in pegs and rows. */
  column: SharedValue<number>;
  row: SharedValue<number>;
  /** Of the chute, from 0 to 1. */
  charge: SharedValue<number>;
  /** The row that is lit while the ball waits. */
  sweep: SharedValue<number>;
  /** Milliseconds since the ball left. */
  fallen: SharedValue<number>;
}

interface Shown {
  layout: BoardLayout;
  path: readonly Bounce[] | null;
  bucket: number | null;
  rolling: boolean;
  revealKey: string;
  /** The theme's usual length of a motion. */
  unit: number;
  still: boolean;
}

/** Moves the ball: into the chute while the round is decided, and then along its path, peg by peg. */
export function usePlinkoDrop({ layout, path, bucket, rolling, revealKey, unit, still }: Shown): Drop {
  const { rows, chuteRow } = layout;
  const column = useSharedValue(rows / 2);
  const row = useSharedValue(chuteRow);
  const charge = useSharedValue(0);
  const sweep = useSharedValue(NOWHERE);
  const fallen = useSharedValue(NOWHERE);

  function wait() {
    row.set(over(chuteRow, unit));
    column.set(over(rows / 2, unit));
    if (still) {
      charge.set(0);
      sweep.set(NOWHERE);
      return;
    }
    const inOut = Easing.inOut(quad);
    charge.set(withRepeat(withSequence(over(1, 3 * unit, inOut), over(0.25, 3 * unit, inOut)), -1));
    sweep.set(-1);
    sweep.set(withRepeat(over(rows + 1, SWEEP_MS, Easing.linear), -1));
  }

  function rest() {
    column.set(bucket === null ? rows / 2 : bucketColumn(bucket, rows));
    row.set(bucket === null ? chuteRow : rows);
  }

  function fall(bounces: readonly Bounce[]) {
    column.set(rows / 2);
    row.set(chuteRow);
    let at = rows / 2;
    const across = bounces.map((bounce, step) => {
      at += bounce === 'R' ? 0.5 : -0.5;
      return over(at, stepMs(step, unit));
    });
    const down = bounces.map((_, step) => over(step + 1, stepMs(step, unit), Easing.in(quad)));
    if (bucket !== null) across.push(over(bucketColumn(bucket, rows), 0.5 * unit));
    column.set(withSequence(over(rows / 2, entryMs(unit)), ...across));
    row.set(
      withSequence(
        over(0, entryMs(unit)),
        ...down,
        over(rows + 0.3, 0.4 * unit, Easing.in(quad)),
        over(rows, 0.5 * unit, Easing.out(cubic)),
      ),
    );
    const lastsMs = plinkoDropDurationMs(unit, rows) + PEG_LIGHT_MS;
    fallen.set(0);
    fallen.set(over(lastsMs, lastsMs, Easing.linear));
  }

  const restart = useStableCallback(() => {
    for (const value of [column, row, charge, sweep, fallen]) cancelAnimation(value);
    fallen.set(NOWHERE);
    if (rolling) {
      wait();
      return;
    }
    charge.set(over(0, unit));
    sweep.set(NOWHERE);
    if (path && path.length > 0) fall(path);
    else rest();
  });
  useEffect(() => restart(), [restart, rolling, revealKey, rows, chuteRow, unit, still]);

  return { column, row, charge, sweep, fallen };
}
