/*
 * Draws one die as SVG paths that are worked out anew for each animation frame. An effect drives
 * three shared values: how far the tumble is, where it stopped, and how far the die has settled.
 * From these a derived value makes the pose, then the three faces and the outline around them. The
 * animated paths read only that derived value, so a roll needs no React render per frame.
 */
import { useEffect, useId, useMemo } from 'react';
import {
  cancelAnimation,
  Easing,
  interpolateColor,
  ReduceMotion,
  type DerivedValue,
  useAnimatedProps,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { ClipPath, Defs, G } from 'react-native-svg';

import { useRs } from '@/theme/theme';
import { AnimatedPath } from '@/ui/charts/animatedShapes';

import { type ProjectedFace, projectCube, projectCubeHull, restingPose, tumbleOrientation } from './cube';
import { quatSlerp } from './rotation';

/** The die's corners reach beyond its size while it turns. */
export const CUBE_CANVAS_SCALE = 1.42;

const reduceMotion = ReduceMotion.Never; // `still` decides
const TUMBLE = { duration: 1500, easing: Easing.linear, reduceMotion };
const SETTLE = { duration: 450, easing: Easing.out(Easing.cubic), reduceMotion };

/** In shade and in full light. */
const BODY = ['#E3E7F3', '#FFFFFF'];
const RIM = ['#AAB4D4', '#C8CFE4'];
const PIPS = ['#11101B', '#353B52'];

interface Props {
  /** 1 to 6. */
  value: number;
  rolling: boolean;
  size: number;
  /** Keeps two dice out of step. */
  phase: number;
  /** Under reduced motion. */
  still: boolean;
  /**
   * A change runs the effect again, so that a new result settles even if rolling did not change.
   */
  revealKey: string;
  label: string;
}

/** A die that tumbles, and then turns to the face that it landed on. */
export function DiceCube({ value, rolling, size, phase, still, revealKey, label }: Props) {
  const rs = useRs();
  // The id goes into a url(#…) reference, where the punctuation that useId puts in could break the
  // match, so only word characters stay.
  const clipId = `dice-clip-${useId().replace(/\W/g, '')}`;
  // A size of 100 gives a canvas of 142, with the die's middle at 71.
  const canvas = size * CUBE_CANVAS_SCALE;
  const target = useMemo(() => restingPose(value), [value]);
  const spin = useSharedValue(0);
  const frozen = useSharedValue(0);
  // Starts at 1, so a die that is first shown without rolling is at rest at once.
  const settle = useSharedValue(1);

  useEffect(() => {
    if (rolling && !still) {
      // At 0 the pose follows the spin alone. The spin restarts from 0, and -1 repeats it until it
      // is cancelled.
      settle.set(0);
      spin.set(0);
      spin.set(withRepeat(withTiming(1, TUMBLE), -1));
      return () => cancelAnimation(spin);
    }
    // The spin's place is kept before settling starts, so the turn to the result begins from the
    // pose last seen in the air.
    frozen.set(spin.get());
    cancelAnimation(spin);
    settle.set(still ? 1 : withTiming(1, SETTLE));
    return undefined;
  }, [rolling, still, revealKey, spin, frozen, settle]);

  const cube = useDerivedValue(() => {
    const settled = settle.get();
    const inAir = settled > 0 ? frozen.get() : spin.get();
    // From 1 on the target is used as it is; between 0 and 1 the pose is a blend from the stopped
    // tumble to the target.
    const pose = settled >= 1 ? target : quatSlerp(tumbleOrientation(inAir, phase), target, settled);
    return { faces: projectCube(pose, size, canvas / 2), hull: projectCubeHull(pose, size, canvas / 2) };
  });
  const hullProps = useAnimatedProps(() => ({ d: cube.get().hull }));

  // The faces have sharp corners; clipping them to the rounded hull rounds the die as a whole.
  // Later places are painted over earlier ones, which is why the faces must come farthest first.
  return (
    <Svg width={canvas} height={canvas} role="img" aria-label={label}>
      <Defs>
        <ClipPath id={clipId}>
          <AnimatedPath animatedProps={hullProps} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clipId})`}>
        {([0, 1, 2] as const).map((place) => (
          <CubeFace key={place} place={place} cube={cube} stroke={rs(0.6)} />
        ))}
      </G>
    </Svg>
  );
}

/**
 * Draws a place in the painting order, not a fixed side of the die: the side in it can change from
 * frame to frame. With three fixed places the number of hooks and paths stays the same.
 */
function CubeFace({
  place,
  cube,
  stroke,
}: {
  place: 0 | 1 | 2;
  cube: DerivedValue<{ faces: ProjectedFace[]; hull: string }>;
  stroke: number;
}) {
  const body = useAnimatedProps(() => {
    // Relies on projectCube giving three entries at all times; an unused one has an empty outline
    // and draws nothing.
    const { outline, light } = cube.get().faces[place]!;
    return {
      d: outline,
      fill: interpolateColor(light, [0, 1], BODY),
      stroke: interpolateColor(light, [0, 1], RIM),
    };
  });
  const pips = useAnimatedProps(() => {
    const face = cube.get().faces[place]!;
    return { d: face.pips, fill: interpolateColor(face.light, [0, 1], PIPS) };
  });
  return (
    <>
      <AnimatedPath animatedProps={body} strokeWidth={stroke} />
      <AnimatedPath animatedProps={pips} />
    </>
  );
}
