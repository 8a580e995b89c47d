/*
 * Shows a window onto a road that is wider than the view, and moves the road under it as the
 * chicken advances. Once landedLanes is known, runOf turns it into hops, times and an ending. From
 * these come the barricades, the traffic still ahead, and either confetti or a car with feathers.
 */
import { memo, type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';

import { OWN_LAYER } from '../shapes/ownLayer';
import { Chicken } from './Chicken';
import { roadGeometry, runOf } from './road';
import { RoadSurface } from './RoadSurface';
import { BarricadeDrop, Confetti, Feathers } from './RunPieces';
import { HitCar, LaneTraffic } from './Traffic';
import { useChickenRun } from './useChickenRun';

/** The chicken stays here in the view, as a share of its width. */
const CAMERA_ANCHOR = 0.38;
const TRAFFIC_LANES = 3;

interface Props {
  width: number;
  lanes: number;
  /** The round is being decided. */
  running: boolean;
  /** Crossed, once that may be seen. */
  landedLanes: number | null;
  /** Over the view. */
  children?: ReactNode;
}

/** The road from above. The view follows the chicken from lane to lane. */
export function ChickenRoad({ children, ...shown }: Props) {
  // The key builds the world anew when the width changes, so no position measured for the old
  // width lives on.
  return (
    <View style={{ width: shown.width, height: 0.92 * shown.width, overflow: 'hidden' }}>
      <View accessible role="img" aria-label="Road" style={StyleSheet.absoluteFill}>
        <World key={shown.width} {...shown} />
      </View>
      <View style={styles.overlay}>{children}</View>
    </View>
  );
}

/**
 * It does not get the children, so a ticking clock over the road does not draw the road again.
 */
const World = memo(function World({ width, lanes, running, landedLanes }: Omit<Props, 'children'>) {
  const g = useMemo(() => roadGeometry(width, lanes), [width, lanes]);
  const still = useReducedMotion();
  const moves = useChickenRun({ g, running, landedLanes, still });
  const size = 0.8 * g.laneW;
  const run = landedLanes === null ? null : runOf(landedLanes, lanes);

  // Keeps the view within the road. With a view of 400 the anchor is at 152: at x 100 the road
  // stays put, at x 500 it moves left by 348, and at the far end it stops.
  const camera = useAnimatedStyle(() => {
    const offset = moves.x.get() - CAMERA_ANCHOR * g.viewW;
    return { transform: [{ translateX: -Math.min(Math.max(0, offset), g.worldW - g.viewW) }] };
  });
  // Traffic keeps to lanes the chicken does not enter. After 3 hops on a road of 5 lanes, that
  // leaves lanes 4 and 5; before the result it is 1 to 3.
  const firstBusy = run ? run.hops + 1 : 1;
  const busy = Array.from({ length: TRAFFIC_LANES }, (_, i) => firstBusy + i).filter((lane) => lane <= lanes);
  // Lanes count from 1, so 3 crossed lanes give barricades on 1, 2 and 3.
  const crossed = Array.from({ length: Math.min(landedLanes ?? 0, lanes) }, (_, i) => i + 1);
  return (
    <Animated.View style={[{ width: g.worldW, height: g.viewH, pointerEvents: 'none' }, OWN_LAYER, camera]}>
      <RoadSurface g={g} />
      {!still && busy.map((lane) => <LaneTraffic key={lane} lane={lane} g={g} />)}
      {crossed.map((lane) => (
        <BarricadeDrop key={lane} {...{ lane, g, still }} />
      ))}
      <Chicken g={g} size={size} moves={moves} crashed={run !== null && !run.reached} />
      {run && !run.reached && (
        <>
          <Feathers lane={run.hops} atMs={run.impactMs} {...{ g, size, still }} />
          <HitCar lane={run.hops} startMs={run.arrivalMs} {...{ g, still }} />
        </>
      )}
      {run?.reached && <Confetti atMs={run.arrivalMs} {...{ g, still }} />}
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 0, right: 0, top: 0, pointerEvents: 'none' },
});
