/*
 * Draws the chicken as a shadow, a standing bird and, after a crash, a flattened one, all at the
 * same x. The movement comes from the shared values in moves, read inside animated styles, so it
 * needs no new render. As flat goes from 0 to 1, the standing bird fades out while the lying one
 * fades in.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { OWN_LAYER } from '../shapes/ownLayer';
import type { RoadGeometry } from './road';
import { ChickenSprite } from './sprites';
import type { ChickenMoves } from './useChickenRun';

interface Props {
  g: RoadGeometry;
  size: number;
  moves: ChickenMoves;
  /** Whether its run ends under a car. */
  crashed: boolean;
}

export function Chicken({ g, size, moves, crashed }: Props) {
  const { x, lift, stretch, flat, cheer } = moves;
  const shadowWidth = 0.5 * size;
  // A negative lift is up, so the shadow shrinks in a hop: at -0.3 of a lane's width its scale is
  // 0.75.
  const shadow = useAnimatedStyle(() => ({
    opacity: 0.18 * (1 - flat.get()),
    transform: [{ translateX: x.get() - shadowWidth / 2 }, { scale: 1 + lift.get() / (1.2 * g.laneW) }],
  }));
  // Width goes against height: a stretch of 1.1 makes the bird 1.1 high and 0.9 wide.
  const standing = useAnimatedStyle(() => ({
    opacity: 1 - flat.get(),
    transform: [
      { translateX: x.get() - size / 2 },
      { translateY: lift.get() - 0.25 * size * cheer.get() },
      { scaleY: stretch.get() * (1 - 0.62 * flat.get()) },
      { scaleX: (2 - stretch.get()) * (1 + 0.3 * flat.get()) },
    ],
  }));
  // Near the squashed end of the standing bird, 0.38 high and 1.3 wide, so the change hardly
  // shows.
  const lying = useAnimatedStyle(() => ({
    opacity: flat.get(),
    transform: [
      { translateX: x.get() - size / 2 },
      { translateY: 0.28 * size },
      { scaleY: 0.42 },
      { scaleX: 1.3 },
    ],
  }));
  const place = { position: 'absolute', left: 0, top: g.rowY - 0.62 * size } as const;
  return (
    <>
      <Animated.View
        style={[
          {
            position: 'absolute',
            left: 0,
            top: g.rowY + 0.34 * size,
            width: shadowWidth,
            height: 0.11 * size,
            borderRadius: '50%',
            backgroundColor: 'black',
          },
          shadow,
        ]}
      />
      <Animated.View style={[place, OWN_LAYER, standing]}>
        <ChickenSprite size={size} />
      </Animated.View>
      {crashed && (
        <Animated.View style={[place, lying]}>
          <ChickenSprite size={size} dazed />
        </Animated.View>
      )}
    </>
  );
}
