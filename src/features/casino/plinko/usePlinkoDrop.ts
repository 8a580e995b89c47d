import { useEffect, useMemo } from 'react';
import {
  cancelAnimation,
  type DerivedValue,
  Easing,
  ReduceMotion,
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';

import { ballAt, type BoardLayout, layOutFall, plinkoDropDurationMs } from './board';
import type { Bounce } from './plinkoRound';

/** How long a peg shines that the ball has met. */
export const PEG_LIGHT_MS = 1010;
const SWEEP_MS = 1300;
const NOWHERE = -99;

const { quad } = Easing;
const over = (value: number, duration: number, easing = Easing.out(quad)) =>
  withTiming(value, { duration, easing, reduceMotion: ReduceMotion.Never });

export interface Drop {
  /** The ball's place, counted in pegs and rows. */
  ball: DerivedValue<{ column: number; row: number }>;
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

/** Moves the ball: it waits in the chute until the round is decided, and then follows its path, peg by peg. */
export function usePlinkoDrop({ layout, path, bucket, rolling, revealKey, unit, still }: Shown): Drop {
  const { rows, chuteRow } = layout;
  const charge = useSharedValue(0);
  const sweep = useSharedValue(NOWHERE);
  const fallen = useSharedValue(NOWHERE);

  const fall = useMemo(
    () => (path && bucket !== null ? layOutFall(path, bucket, { rows, chuteRow }, unit) : null),
    [path, bucket, rows, chuteRow, unit],
  );
  // One clock for the ball and the pegs that it lights: a chain of motions falls behind with every link.
  const ball = useDerivedValue(() =>
    fall && fallen.get() >= 0 ? ballAt(fall, fallen.get()) : { column: rows / 2, row: chuteRow },
  );

  const restart = useStableCallback(() => {
    for (const value of [charge, sweep, fallen]) cancelAnimation(value);
    fallen.set(NOWHERE);
    sweep.set(NOWHERE);
    if (rolling && !still) {
      const pulse = (value: number) => over(value, 3 * unit, Easing.inOut(quad));
      charge.set(withSequence(pulse(1), withRepeat(withSequence(pulse(0.25), pulse(1)), -1)));
      sweep.set(-1);
      sweep.set(withRepeat(over(rows + 1, SWEEP_MS, Easing.linear), -1));
      return;
    }
    charge.set(over(0, unit));
    if (rolling || !fall) return;
    const lastsMs = plinkoDropDurationMs(unit, rows) + PEG_LIGHT_MS;
    fallen.set(0);
    fallen.set(over(lastsMs, lastsMs, Easing.linear));
  });
  useEffect(() => restart(), [restart, rolling, revealKey, rows, chuteRow, unit, still]);

  return { ball, charge, sweep, fallen };
}
