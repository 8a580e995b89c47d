/*
 * Drives the cars: an endless stream in a lane, and the single car that ends a run. Each moves one
 * shared value, the top edge of its sprite, from above the view to below it, and adds the car's
 * length to the way so that it starts and ends out of sight. Delays and speeds in LaneTraffic are
 * worked out from the lane number, so lanes differ without chance and a lane keeps its rhythm when
 * it is mounted again.
 */
import { memo, useEffect } from 'react';
import Animated, { cancelAnimation, Easing, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { OWN_LAYER } from '../shapes/ownLayer';
import { after, again, inTurn, over } from './moves';
import { APPROACH_MS, DRIVE_ON_MS, type RoadGeometry, spotX } from './road';
import { carLength, CarSprite, type Vehicle } from './sprites';

/** By lane, over and over. */
const VEHICLES: readonly [Vehicle, string][] = [
  ['car', '#F0C53C'],
  ['van', '#4E8DF5'],
  ['car', '#E8574F'],
  ['truck', '#5CC28A'],
  ['car', '#9C6BE0'],
  ['van', '#F28C3A'],
];

interface LaneProps {
  lane: number;
  g: RoadGeometry;
}

/** The traffic of one lane, which never ends. */
export const LaneTraffic = memo(function LaneTraffic({ lane, g }: LaneProps) {
  const [kind, color] = VEHICLES[lane % VEHICLES.length]!;
  const width = 0.62 * g.laneW;
  const length = width * carLength(kind);
  const y = useSharedValue(-length);

  useEffect(() => {
    // Lane 3 takes 1300 + 1167 % 900 = 1567 ms to pass.
    const drive = over(g.viewH + length, 1300 + ((lane * 389) % 900), Easing.linear);
    // The move of no length only gives the delay something to run; the car already waits above the
    // view.
    const pause = after(400 + ((lane * 577) % 1600), over(-length, 0));
    y.set(-length);
    // The jump back up comes before the pause, while the car is below the view, so it is not seen.
    y.set(after((lane * 263) % 1200, again(inTurn(drive, over(-length, 0), pause))));
    return () => cancelAnimation(y);
  }, [lane, length, g.viewH, y]);

  const style = useAnimatedStyle(() => ({ transform: [{ translateY: y.get() }] }));
  return (
    <Animated.View
      style={[{ position: 'absolute', top: 0, left: spotX(lane, g) - width / 2 }, OWN_LAYER, style]}
    >
      <CarSprite width={width} kind={kind} color={color} />
    </Animated.View>
  );
});

/** The car that ends the run. */
export function HitCar({ lane, g, startMs, still }: LaneProps & { startMs: number; still: boolean }) {
  const kind = lane % 2 === 1 ? 'van' : 'truck';
  const width = 0.7 * g.laneW;
  const length = width * carLength(kind);
  const y = useSharedValue(-1.2 * length);

  useEffect(() => {
    if (still) {
      // Where nothing moves, the car stands at the bottom with 0.6 of its length in view.
      y.set(g.viewH - 0.6 * length);
      return undefined;
    }
    // Gathers speed until the nose is 0.15 of a length past the row, at startMs + APPROACH_MS;
    // driveOn then keeps a steady pace.
    const approach = over(g.rowY - 0.85 * length, APPROACH_MS, Easing.in(Easing.quad));
    const driveOn = over(g.viewH + length, DRIVE_ON_MS, Easing.linear);
    y.set(-1.2 * length);
    y.set(after(startMs, inTurn(approach, driveOn)));
    return () => cancelAnimation(y);
  }, [still, startMs, length, g.viewH, g.rowY, y]);

  const style = useAnimatedStyle(() => ({ transform: [{ translateY: y.get() }] }));
  return (
    <Animated.View
      style={[{ position: 'absolute', top: 0, left: spotX(lane, g) - width / 2 }, OWN_LAYER, style]}
    >
      <CarSprite width={width} kind={kind} color="#E8574F" />
    </Animated.View>
  );
}
