/*
 * Draws the weather at rest as vector shapes in a box of 100 by 100, which the view box stretches
 * to the wanted size. The scene tells which parts there are, and they are painted from the back to
 * the front: sun or moon, clouds, fog, falling marks, bolt. Rays and falling marks can be left out
 * and drawn alone in an equal set of coordinates, so that a moving picture can shift them by
 * themselves. Colours come from the palette hook, while the shapes are worked out once, when the
 * module loads.
 */
import { memo } from 'react';
import Svg, { Circle, G, Line, Path, Rect } from 'react-native-svg';

import { useWeatherArtPalette } from './weatherPalette';
import type { WeatherScene } from './weatherConditions';

/** Where something drawn into the whole box of 100 by 100 stands. */
interface Placement {
  x: number;
  y: number;
  scale: number;
}

const WHOLE: Placement = { x: 0, y: 0, scale: 1 };
/**
 * SUN_BOX says the same in parts of the side, 0.36 and 0.6. Change both together, or the moving
 * rays leave their sun.
 */
const BEHIND: Placement = { x: 36, y: 0, scale: 0.6 };
/** Clouds rise where something falls from them. */
const FRONT_CLOUD = { still: { x: 0, y: 8, scale: 1 }, falling: { x: 4, y: -14, scale: 0.92 } };
const BACK_CLOUD = { still: { x: 22, y: -6, scale: 0.78 }, falling: { x: 26, y: -22, scale: 0.72 } };
const BOLT: Placement = { x: 30, y: 42, scale: 0.44 };

/**
 * The scale is applied first and the shift after it: in BEHIND, the middle of the sun at 50, 50
 * comes to 66, 30.
 */
const place = ({ x, y, scale }: Placement) => `translate(${x} ${y}) scale(${scale})`;

/**
 * The outer edge is an arc of radius 28, and an arc of radius 24 back to the start cuts the
 * crescent out of it.
 */
const MOON = 'M45.74 22.33 A28 28 0 1 0 76.59 58.78 A24 24 0 0 1 45.74 22.33 Z';
const CLOUD = 'M26 76 H76 A15 15 0 0 0 76 46 A20 20 0 0 0 40 40 A16 16 0 0 0 26 76 Z';
const BOLT_PATH = 'M55 5 L25 55 H48 L38 95 L78 40 H54 L66 5 Z';

const SPARKLES = [
  { x: 14, y: 28, radius: 6 },
  { x: 84, y: 12, radius: 5 },
  { x: 89, y: 65, radius: 4 },
].map(({ x, y, radius }) => {
  // The corners between the points are drawn in close to the middle, which makes a slim star: for
  // a radius of 5 they lie 1.4 away on both axes.
  const inner = 0.28 * radius;
  const corners = [
    [0, -radius],
    [inner, -inner],
    [radius, 0],
    [inner, inner],
    [0, radius],
    [-inner, inner],
    [-radius, 0],
    [-inner, -inner],
  ] as const;
  return `M${corners.map(([dx, dy]) => `${x + dx} ${y + dy}`).join('L')}Z`;
});

/**
 * Eight rays, 45 degrees apart, by turns long and short. They begin at 31, clear of the disc of
 * radius 22. The long ones end at 45, and their round caps add 3, which still fits into the 50
 * from the middle to the edge.
 */
const RAYS = Array.from({ length: 8 }, (_, at) => {
  const angle = (at * Math.PI) / 4;
  const on = (radius: number) =>
    [50 + radius * Math.cos(angle), 50 + radius * Math.sin(angle)].map((n) => n.toFixed(2)).join(' ');
  return `M${on(31)}L${on(at % 2 === 0 ? 45 : 40)}`;
}).join('');

/**
 * Places are the tops of the drops and the middles of the flakes. Within one kind no x may occur
 * twice, since it serves as the React key.
 */
const MARKS = {
  drizzle: {
    length: 7,
    at: [
      [38, 62],
      [54, 74],
      [70, 64],
    ],
  },
  rain: {
    length: 12,
    at: [
      [30, 60],
      [42, 74],
      [54, 62],
      [66, 76],
      [76, 62],
    ],
  },
  snow: {
    length: 0,
    at: [
      [34, 64],
      [50, 80],
      [64, 66],
      [78, 82],
    ],
  },
} satisfies Record<NonNullable<WeatherScene['fall']>, { length: number; at: [number, number][] }>;

/** The drop that a bolt would cover all but a speck of. */
const BEHIND_THE_BOLT = 54;

/**
 * Three strokes through one middle, 60 degrees apart, give a flake of six arms, each 5 long.
 */
const FLAKE = [0, 60, 120].map((degrees) => {
  const angle = (degrees * Math.PI) / 180;
  return { dx: 5 * Math.cos(angle), dy: 5 * Math.sin(angle) };
});

const Rays = ({ color }: { color: string }) => (
  <Path d={RAYS} stroke={color} strokeWidth={6} strokeLinecap="round" />
);

interface MarksProps {
  kind: NonNullable<WeatherScene['fall']>;
  bolt?: boolean;
}

function FallingMarks({ kind, bolt = false }: MarksProps) {
  const { drop, flake } = useWeatherArtPalette();
  const { length, at } = MARKS[kind];
  // Rain and drizzle both have a drop at x 54, so each loses one beside a bolt. Whoever moves that
  // drop has to change the constant too.
  const shown = at.filter(([x]) => !bolt || x !== BEHIND_THE_BOLT);
  // Drops lean to the left as they fall: the rain drop at 30, 60 runs from 32, 60 to 29, 72.
  if (kind !== 'snow') {
    return shown.map(([x, y]) => (
      <Line
        key={x}
        x1={x + 2}
        y1={y}
        x2={x - 1}
        y2={y + length}
        stroke={drop}
        strokeWidth={4.5}
        strokeLinecap="round"
      />
    ));
  }
  return shown.map(([x, y]) => (
    <Path
      key={x}
      d={FLAKE.map(({ dx, dy }) => `M${x - dx} ${y - dy}L${x + dx} ${y + dy}`).join('')}
      stroke={flake}
      strokeWidth={2.2}
      strokeLinecap="round"
    />
  ));
}

interface SizeProps {
  /** Side of the square. */
  size: number;
}

const box = (size: number) => ({ width: size, height: size, viewBox: '0 0 100 100' });

/** The rays alone, in the box of their sun. */
export const SunRays = memo(function SunRays({ size }: SizeProps) {
  const { sunRay } = useWeatherArtPalette();
  return (
    <Svg {...box(size)}>
      <Rays color={sunRay} />
    </Svg>
  );
});

/** What falls, alone. */
export const FallLayer = memo(function FallLayer({ size, ...marks }: SizeProps & MarksProps) {
  // The box is that of the whole picture, so the marks keep their places when this layer lies
  // under the scene.
  return (
    <Svg {...box(size)}>
      <FallingMarks {...marks} />
    </Svg>
  );
});

interface Props extends SizeProps {
  scene: WeatherScene;
  withRays?: boolean;
  withFall?: boolean;
}

/** A picture of the weather, at rest. */
export const WeatherArtScene = memo(function WeatherArtScene({
  scene: { body, cloud, bodyBehind, fall, fog, bolt },
  size,
  withRays = true,
  withFall = true,
}: Props) {
  const colors = useWeatherArtPalette();
  const bodyPlace = place(bodyBehind ? BEHIND : WHOLE);
  // A bolt lifts the clouds even where nothing falls, as it hangs below them at a fixed place.
  const state = fall || bolt ? 'falling' : 'still';
  return (
    <Svg {...box(size)}>
      {body === 'sun' && (
        <G transform={bodyPlace}>
          {withRays && <Rays color={colors.sunRay} />}
          <Circle cx={50} cy={50} r={22} fill={colors.sunCore} />
        </G>
      )}
      {body === 'moon' && <Path d={MOON} transform={bodyPlace} fill={colors.moon} />}
      {body === 'moon' && !bodyBehind && <Path d={SPARKLES.join('')} fill={colors.sparkle} />}
      {cloud === 'two' && <Path d={CLOUD} transform={place(BACK_CLOUD[state])} fill={colors.cloudBack} />}
      {cloud && (
        <Path
          d={CLOUD}
          transform={place(FRONT_CLOUD[state])}
          fill={cloud === 'storm' ? colors.cloudStorm : colors.cloud}
        />
      )}
      {fog && <Rect x={10} y={64} width={56} height={7} rx={3.5} fill={colors.fog} />}
      {fog && <Rect x={26} y={80} width={60} height={7} rx={3.5} fill={colors.fog} />}
      {fall && withFall && <FallingMarks kind={fall} bolt={bolt} />}
      {bolt && <Path d={BOLT_PATH} transform={place(BOLT)} fill={colors.bolt} />}
    </Svg>
  );
});
