/*
 * Draws a picture of the weather and, where asked, keeps it moving. The scene decides the kind of
 * movement, and one shared value that runs from 0 to 1 without end is turned into a rotation, a
 * shift or a fall. Drift and float move the whole picture. Rays and falling marks move in a layer
 * of their own beneath the rest, which is then drawn without them. Where nothing should move, the
 * still scene is rendered alone.
 */
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotion } from '@/theme/motion';

import { FallLayer, SunRays, WeatherArtScene } from './WeatherArtScene';
import { artScene, type WeatherConditionKey, type WeatherScene } from './weatherConditions';

interface Props {
  condition: WeatherConditionKey;
  isDay: boolean | null;
  /** Side of the square. */
  size: number;
  /** Only where somebody looks. */
  animated?: boolean;
}

/** A picture of the weather. The sun turns its rays, rain and snow fall, clouds drift, a clear night floats. */
export const WeatherArt = memo(function WeatherArt({ condition, isDay, size, animated = false }: Props) {
  const scene = useMemo(() => artScene(condition, isDay), [condition, isDay]);
  // The hook stands first on purpose: after "animated &&" it would be skipped in some renders, and
  // React needs the same hooks in each.
  const moves = !useReducedMotion() && animated;
  if (!moves) return <WeatherArtScene scene={scene} size={size} />;
  const movement = movementOf(scene);
  // A new movement begins at its start.
  return <MovingArt key={movement} movement={movement} scene={scene} size={size} />;
});

/** Parts of the picture's side. */
const SWAY_SHIFT = 0.08;
const FALL_DROP = 0.1;
/** Where the sun stands, as parts of the picture's side. */
export const SUN_BOX = {
  full: { left: 0, top: 0, scale: 1 },
  behind: { left: 0.36, top: 0, scale: 0.6 },
};

/**
 * With andBack the value swings to and fro. The others jump from 1 to 0: a full turn looks the
 * same at both ends, and falling marks have faded out by then.
 */
const MOVEMENTS = {
  spin: { duration: 14_000, easing: Easing.linear, andBack: false },
  rain: { duration: 900, easing: Easing.in(Easing.quad), andBack: false },
  drizzle: { duration: 1300, easing: Easing.in(Easing.quad), andBack: false },
  snow: { duration: 2600, easing: Easing.in(Easing.quad), andBack: false },
  drift: { duration: 2800, easing: Easing.inOut(Easing.sin), andBack: true },
  float: { duration: 2800, easing: Easing.inOut(Easing.sin), andBack: true },
};
type Movement = keyof typeof MOVEMENTS;

/**
 * Each kind of fall is itself the name of a movement, so a new kind needs an entry in MOVEMENTS.
 */
function movementOf({ body, fall, cloud }: WeatherScene): Movement {
  if (body === 'sun') return 'spin';
  return fall ?? (cloud ? 'drift' : 'float');
}

interface MovingProps {
  movement: Movement;
  scene: WeatherScene;
  size: number;
}

function MovingArt({ movement, scene, size }: MovingProps) {
  const progress = useSharedValue(0);
  useEffect(() => {
    const { andBack, ...timing } = MOVEMENTS[movement];
    // WeatherArt has already asked about reduced motion, so the animation does not ask again.
    const once = withTiming(1, { ...timing, reduceMotion: ReduceMotion.Never });
    progress.set(withRepeat(once, -1, andBack, undefined, ReduceMotion.Never));
    // The repetition has no end of its own, so it has to be stopped when the picture goes.
    return () => cancelAnimation(progress);
  }, [movement, progress]);

  const style = useAnimatedStyle(() => {
    const t = progress.get();
    // Swings around the resting place: with a size of 50, from -2 to 2.
    const shift = (t - 0.5) * size * SWAY_SHIFT;
    switch (movement) {
      case 'spin':
        return { transform: [{ rotate: `${t * 360}deg` }] };
      case 'drift':
        return { transform: [{ translateX: shift }] };
      case 'float':
        return { transform: [{ translateY: shift }] };
      default:
        // Half way down the opacity is still 0.75, and at the end it is 0, which hides the jump
        // back to the top.
        return { opacity: 1 - t * t, transform: [{ translateY: t * size * FALL_DROP }] };
    }
  });

  if (movement === 'drift' || movement === 'float') {
    return (
      <Animated.View style={style}>
        <WeatherArtScene scene={scene} size={size} />
      </Animated.View>
    );
  }
  const { left, top, scale } = SUN_BOX[scene.bodyBehind ? 'behind' : 'full'];
  const { fall, bolt } = scene;
  // Falling marks use the whole box, rays only that of their sun. Behind a cloud at size 50, that
  // box starts 18 from the left and is 30 wide.
  const place = fall ? styles.layer : { ...styles.layer, left: size * left, top: size * top };
  return (
    <View style={{ width: size, height: size }}>
      {/* Below the rest: rays go behind a cloud, and nothing falls in front of a bolt. */}
      <Animated.View style={[place, style]}>
        {fall ? <FallLayer kind={fall} bolt={bolt} size={size} /> : <SunRays size={size * scale} />}
      </Animated.View>
      <View style={styles.layer}>
        <WeatherArtScene scene={scene} size={size} withRays={false} withFall={false} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { position: 'absolute', left: 0, top: 0 } });
