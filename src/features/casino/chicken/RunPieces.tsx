/** What the run leaves behind: barricades in crossed lanes, feathers after a hit, confetti on the other side. */
import { type ReactNode, useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';

import { after, over, spring } from './moves';
import { HOP_MS, type RoadGeometry, spotX } from './road';
import { BarricadeSprite, FeatherSprite } from './sprites';

/** From 0 to 1, beginning so long after the run began; 1 at once where nothing moves. */
function useProgress(still: boolean, begin: () => number): SharedValue<number> {
  const progress = useSharedValue(0);
  useEffect(() => {
    // begin is called here and not while rendering, so its delay counts from mounting. It stays
    // out of the dependencies, or the new closure of each render would restart the piece.
    progress.set(still ? 1 : begin());
    // Stops a delay or a flight still under way when the piece goes.
    return () => cancelAnimation(progress);
    // The pieces of a run are mounted with it and know their time.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [still, progress]);
  return progress;
}

interface PieceProps {
  g: RoadGeometry;
  still: boolean;
}

export function BarricadeDrop({ lane, g, still }: PieceProps & { lane: number }) {
  const width = 0.9 * g.laneW;
  // Lane 3 gets its barricade after 3 * 340 = 1020 ms, when the third hop ends and the chicken
  // takes off again.
  const progress = useProgress(still, () => after(lane * HOP_MS, spring(1, 9, 180)));
  const style = useAnimatedStyle(() => {
    const t = progress.get();
    // The spring overshoots 1, so the barricade dips below its place and swings back. Opacity is
    // capped for that reason, and is full from t = 1/3.
    return {
      opacity: Math.min(1, 3 * t),
      transform: [{ translateY: -0.6 * g.laneW * (1 - t) }, { scale: 0.6 + 0.4 * t }],
    };
  });
  const place = { left: spotX(lane, g) - width / 2, top: g.rowY - 0.95 * g.laneW };
  return (
    <Animated.View style={[{ position: 'absolute', ...place }, style]}>
      <BarricadeSprite width={width} />
    </Animated.View>
  );
}

interface FlightProps {
  still: boolean;
  atMs: number;
  durationMs: number;
  easing: typeof Easing.linear;
  left: number;
  top: number;
  /** How far it flies to the side and down, and by how much it turns. */
  dx: number;
  dy: number;
  /**
   * Grows with the square of the progress and is added to dy: a feather with dy -1.6 and sinks
   * 0.5, in units of reach, ends 1.1 up.
   */
  sinks: number;
  spin: number;
  /**
   * The share of opacity lost by the end: 0.6 leaves a feather at 0.4, also where nothing moves.
   */
  fades: number;
  children: ReactNode;
}

function Flight({
  still,
  atMs,
  durationMs,
  easing,
  left,
  top,
  dx,
  dy,
  sinks,
  spin,
  fades,
  children,
}: FlightProps) {
  const progress = useProgress(still, () => after(atMs, over(1, durationMs, easing)));
  const style = useAnimatedStyle(() => {
    const t = progress.get();
    // Hidden at exactly 0, since the piece is mounted before its time and would otherwise lie on
    // the road until atMs.
    return {
      opacity: t === 0 ? 0 : 1 - fades * t,
      transform: [
        { translateX: dx * t },
        { translateY: dy * t + sinks * t * t },
        { rotate: `${spin * t}deg` },
      ],
    };
  });
  return <Animated.View style={[{ position: 'absolute', left, top }, style]}>{children}</Animated.View>;
}

/**
 * Sideways and downward distance in units of reach, then the turn in degrees. The turn is also the
 * React key, so no two rows may share one.
 */
const FEATHERS = [
  [-0.9, -1.1, -160],
  [0.8, -1.3, 200],
  [-0.3, -1.6, 120],
  [1.1, -0.6, -220],
  [-1.2, -0.4, 260],
] as const;

export function Feathers({
  lane,
  g,
  size,
  atMs,
  still,
}: PieceProps & { lane: number; size: number; atMs: number }) {
  const reach = 0.9 * size;
  return FEATHERS.map(([dx, dy, spin]) => (
    <Flight
      key={spin}
      {...{ still, atMs, spin }}
      durationMs={700}
      easing={Easing.out(Easing.cubic)}
      left={spotX(lane, g) - 0.2 * size}
      top={g.rowY - 0.2 * size}
      dx={dx * reach}
      dy={dy * reach}
      sinks={0.5 * reach}
      fades={0.6}
    >
      <FeatherSprite size={0.42 * size} />
    </Flight>
  ));
}

/**
 * One piece per entry. The first colour comes back at the end, so the key is the index and not the
 * colour.
 */
const CONFETTI = ['#F0C53C', '#4E8DF5', '#E8574F', '#5CC28A', '#9C6BE0', '#F28C3A', '#FFFFFF', '#F0C53C'];

export function Confetti({ g, atMs, still }: PieceProps & { atMs: number }) {
  const reach = 0.9 * g.laneW;
  const width = 0.09 * g.laneW;
  return CONFETTI.map((color, i) => {
    // Eight pieces leave 45 degrees apart. Taking 0.4 off the sine lifts the whole ring: the
    // lowest piece ends 0.6 of reach down, the highest 1.4 up.
    const angle = (i / CONFETTI.length) * 2 * Math.PI;
    return (
      <Flight
        key={i}
        {...{ still, atMs }}
        durationMs={1000}
        easing={Easing.out(Easing.quad)}
        left={spotX(g.lanes + 1, g)}
        top={g.rowY - 0.2 * g.laneW}
        dx={Math.cos(angle) * reach}
        dy={(Math.sin(angle) - 0.4) * reach}
        sinks={0}
        spin={540}
        fades={0.4}
      >
        <Animated.View
          style={{ width, height: 1.8 * width, borderRadius: width / 3, backgroundColor: color }}
        />
      </Flight>
    );
  });
}
