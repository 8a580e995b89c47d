/*
 * Owns the five shared values that pose the chicken and sets them going from the state of the
 * round. No landed count means waiting at the start; a count means a run, timed by runOf so that
 * the moves fit the hops and the car. A change of state stops everything and begins again from the
 * start, and where nothing moves the final pose is set at once.
 */
import { useEffect } from 'react';
import { cancelAnimation, Easing, type SharedValue, useSharedValue } from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';

import { after, again, inTurn, over, spring } from './moves';
import { HOP_MS, type RoadGeometry, runOf, spotX } from './road';

const { quad } = Easing;

export interface ChickenMoves {
  x: SharedValue<number>;
  /** Off the ground; negative upwards. */
  lift: SharedValue<number>;
  /**
   * Factor around 1; above it while breathing in and on take-off, below it in the second part of a
   * hop.
   */
  stretch: SharedValue<number>;
  /** 1 under a car. */
  flat: SharedValue<number>;
  cheer: SharedValue<number>;
}

interface Shown {
  g: RoadGeometry;
  /** The round is being decided. */
  running: boolean;
  /** Crossed, once that may be seen. */
  landedLanes: number | null;
  still: boolean;
}

/** The chicken waits and breathes, or runs as far as the round has drawn for it. */
export function useChickenRun({ g, running, landedLanes, still }: Shown): ChickenMoves {
  const x = useSharedValue(g.startW / 2);
  const lift = useSharedValue(0);
  const stretch = useSharedValue(1);
  const flat = useSharedValue(0);
  const cheer = useSharedValue(0);

  function wait() {
    x.set(spotX(0, g));
    lift.set(0);
    stretch.set(1);
    if (still) return;
    // Quicker and deeper breaths while the round is being decided: 6% in 180 ms instead of 3% in
    // 700 ms.
    const [most, breathMs] = running ? [1.06, 180] : [1.03, 700];
    stretch.set(again(inTurn(over(most, breathMs), over(1, breathMs))));
  }

  function run(crossed: number) {
    const { hops, reached, arrivalMs, impactMs } = runOf(crossed, g.lanes);
    if (still) {
      // hops is one more than was crossed: after 3 crossed lanes it stands in lane 4, where it was
      // hit.
      x.set(spotX(hops, g));
      lift.set(0);
      stretch.set(1);
      flat.set(reached ? 0 : 1);
      cheer.set(reached ? 1 : 0);
      return;
    }
    x.set(spotX(0, g));
    x.set(inTurn(...Array.from({ length: hops }, (_, hop) => over(spotX(hop + 1, g), HOP_MS))));
    const up = over(-0.35 * g.laneW, HOP_MS / 2, Easing.out(quad));
    lift.set(again(inTurn(up, over(0, HOP_MS / 2, Easing.in(quad))), hops));
    // 153 + 136 + 51 = 340, one HOP_MS. The parts must keep that sum, or the stretch drifts away
    // from the hops.
    stretch.set(again(inTurn(over(1.12, 153), over(0.84, 136), over(1, 51)), hops));
    if (reached) cheer.set(after(arrivalMs, spring(1, 7, 140)));
    else flat.set(after(impactMs, over(1, 120)));
  }

  const restart = useStableCallback(() => {
    for (const value of [x, lift, stretch, flat, cheer]) cancelAnimation(value);
    // wait leaves these two alone and run moves only one of them, so the end of the last run must
    // be cleared here.
    flat.set(0);
    cheer.set(0);
    if (landedLanes === null) wait();
    else run(landedLanes);
  });
  // Lists the width and lane count instead of g, so a new object with equal measures does not
  // restart a run.
  useEffect(() => restart(), [restart, landedLanes, running, still, g.viewW, g.lanes]);

  return { x, lift, stretch, flat, cheer };
}
