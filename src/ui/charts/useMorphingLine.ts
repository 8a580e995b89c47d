import { useEffect, useRef } from 'react';
import { useAnimatedProps, useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';

import { motionTiming } from '@/theme/motion';

import {
  areaPathFromCoords,
  lerpCoords,
  linePathFromCoords,
  resampleCoords,
  smoothLinePathFromCoords,
} from './chartPaths';

/**
 * Draws a line that flows into its next shape, also out of the middle of the last change. All of it happens on the
 * animation thread. Both lists are equally long; the area under the line closes along `baseY`, and `ms` 0 jumps.
 */
export function useMorphingLine(
  nextX: readonly number[],
  nextY: readonly number[],
  baseY: number,
  ms: number,
  curved = false,
) {
  const fromX = useSharedValue(nextX);
  const fromY = useSharedValue(nextY);
  const toX = useSharedValue(nextX);
  const toY = useSharedValue(nextY);
  const progress = useSharedValue(1);
  const curve = useSharedValue(curved ? 1 : 0);

  const atRest = useRef(true); // the first line stands at once
  useEffect(() => {
    if (atRest.current) {
      atRest.current = false;
      return;
    }
    const timing = motionTiming(ms);
    scheduleOnUI(() => {
      'worklet';
      const count = nextX.length;
      const morphs = ms > 0 && count > 1 && toX.get().length > 1;
      const t = progress.get();
      fromX.set(morphs ? resampleCoords(lerpCoords(fromX.get(), toX.get(), t), count) : nextX);
      fromY.set(morphs ? resampleCoords(lerpCoords(fromY.get(), toY.get(), t), count) : nextY);
      toX.set(nextX);
      toY.set(nextY);
      progress.set(0);
      progress.set(ms > 0 ? withTiming(1, timing) : 1);
    });
  }, [nextX, nextY, ms, fromX, fromY, toX, toY, progress]);

  useEffect(() => {
    curve.set(curved ? 1 : 0);
  }, [curved, curve]);

  const coords = useDerivedValue(() => ({
    xs: lerpCoords(fromX.get(), toX.get(), progress.get()),
    ys: lerpCoords(fromY.get(), toY.get(), progress.get()),
  }));
  // The line and its area share one text: writing it is most of the work of a frame.
  const line = useDerivedValue(() => {
    const { xs, ys } = coords.get();
    return curve.get() > 0 ? smoothLinePathFromCoords(xs, ys) : linePathFromCoords(xs, ys);
  });
  const lineProps = useAnimatedProps(() => ({ d: line.get() }));
  const areaProps = useAnimatedProps(() => ({ d: areaPathFromCoords(line.get(), coords.get().xs, baseY) }));
  const dotProps = useAnimatedProps(() => {
    const { xs, ys } = coords.get();
    return { cx: xs[xs.length - 1] ?? 0, cy: ys[ys.length - 1] ?? 0 };
  });
  return { lineProps, areaProps, dotProps };
}
