/** A die in perspective, as outlines to draw. Its half is 1 long; x to the right, y down, z away from the viewer. */
import {
  dot,
  quatFromAxisAngle,
  quatFromTo,
  quatMul,
  quatNormalize,
  quatRotate,
  type Quaternion,
  type Vector,
} from './rotation';

/**
 * One side of the die before any turning. The normal points outward, and u and v span the side, so
 * a point on it is the normal plus shares of u and v.
 */
interface Face {
  value: number;
  normal: Vector;
  /** Across and down the face. */
  u: Vector;
  v: Vector;
}

/** Opposite faces add up to 7. */
const CUBE_FACES: readonly Face[] = [
  { value: 1, normal: [0, 0, -1], u: [1, 0, 0], v: [0, 1, 0] },
  { value: 6, normal: [0, 0, 1], u: [-1, 0, 0], v: [0, 1, 0] },
  { value: 3, normal: [1, 0, 0], u: [0, 0, 1], v: [0, 1, 0] },
  { value: 4, normal: [-1, 0, 0], u: [0, 0, -1], v: [0, 1, 0] },
  { value: 2, normal: [0, -1, 0], u: [1, 0, 0], v: [0, 0, 1] },
  { value: 5, normal: [0, 1, 0], u: [1, 0, 0], v: [0, 0, -1] },
];

/**
 * Shares of the face's width or height, from 0 at one edge to 1 at the other.
 */
const [NEAR, MIDDLE, FAR] = [0.27, 0.5, 0.73];
type Pip = readonly [across: number, down: number];
const TWO: Pip[] = [
  [NEAR, NEAR],
  [FAR, FAR],
];
const CENTRE: Pip = [MIDDLE, MIDDLE];
const FOUR: Pip[] = [
  [NEAR, NEAR],
  [FAR, NEAR],
  [NEAR, FAR],
  [FAR, FAR],
];
const SIX: Pip[] = [...FOUR, [NEAR, MIDDLE], [FAR, MIDDLE]];
/**
 * Indexed by the face's value; the empty first entry only fills place 0.
 */
const PIP_GRID: readonly (readonly Pip[])[] = [
  [],
  [CENTRE],
  TWO,
  [...TWO, CENTRE],
  FOUR,
  [...FOUR, CENTRE],
  SIX,
];

/** From the eye to the middle of the die. */
const CAMERA_DISTANCE = 8;
/**
 * As a share of the die's size: 100 gives a corner radius of 17.
 */
const HULL_ROUND = 0.17;
/**
 * Lift and radius are in units of half an edge, like the die itself.
 */
const PIP_LIFT = 0.004;
const PIP_RADIUS = 0.176;
/**
 * A face turned so far that its normal hardly points at the viewer is left out, as is a pip with a
 * radius below LEAST_PIP.
 */
const EDGE_ON = 0.02;
const LEAST_PIP = 0.25;
/**
 * Points from the die towards the light: left, up and to the viewer, since y runs down and z away.
 * It is about 1 long, so its dot product with a normal stays near -1 to 1.
 */
const LIGHT: Vector = [-0.42, -0.63, -0.65];
const VIEW: Vector = [0, 0, -1];
/**
 * Turns the die a little about two axes, so that at rest two more faces show beside the front one.
 */
export const REST_TILT = quatMul(quatFromAxisAngle([0, 1, 0], -0.34), quatFromAxisAngle([1, 0, 0], -0.24));

/** The pose in which a die shows this value. */
export function restingPose(value: number): Quaternion {
  // A value that no face has falls back to the front normal and so shows the 1.
  const normal = CUBE_FACES.find((face) => face.value === value)?.normal ?? VIEW;
  // The face is first brought to the front and then tilted; the other order would give each value
  // a different tilt.
  return quatMul(REST_TILT, quatFromTo(normal, VIEW));
}

/** The die in the air, after so many turns. */
export function tumbleOrientation(turns: number, phase: number): Quaternion {
  'worklet';
  // Two turns about different axes run at different speeds, 1 and 0.62 per unit, which makes the
  // motion look like a tumble. The phase shifts both: 0.37 puts a die 0.37 and 0.629 turns ahead.
  const around = quatFromAxisAngle([0.35, 1, 0.18], 2 * Math.PI * (turns + phase));
  const over = quatFromAxisAngle([1, 0.22, 0.62], 2 * Math.PI * (0.62 * turns + 1.7 * phase));
  return quatNormalize(quatMul(around, over));
}

export interface ProjectedFace {
  outline: string;
  pips: string;
  /** From 0 to 1. */
  light: number;
  /**
   * The mean z of the four corners; a larger one is farther away.
   */
  depth: number;
}

type Point = readonly [x: number, y: number];

function at(x: number, y: number): string {
  'worklet';
  return `${x.toFixed(2)},${y.toFixed(2)}`;
}

function scaleAt(z: number, size: number): number {
  'worklet';
  // At z = -1 this is exactly half the size, so a front face seen straight on is as wide as the
  // size. For 100 that is 50, and at z = 1 it falls to about 38.9.
  return ((size / 2) * (CAMERA_DISTANCE - 1)) / (z + CAMERA_DISTANCE);
}

function onFace(
  face: { normal: Vector; u: Vector; v: Vector },
  across: number,
  down: number,
  lift = 0,
): Vector {
  'worklet';
  const { normal, u, v } = face;
  // The lift moves the point out along the normal, just off the face.
  const out = 1 + lift;
  return [
    normal[0] * out + u[0] * across + v[0] * down,
    normal[1] * out + u[1] * across + v[1] * down,
    normal[2] * out + u[2] * across + v[2] * down,
  ];
}

const EMPTY: ProjectedFace = { outline: '', pips: '', light: 0, depth: 0 };
const CORNERS: readonly Point[] = [
  [-1, -1],
  [1, -1],
  [1, 1],
  [-1, 1],
];

/** The faces that can be seen, the farthest first; always three. */
export function projectCube(rotation: Quaternion, size: number, centre: number): ProjectedFace[] {
  'worklet';
  const faces: ProjectedFace[] = [];
  for (const { value, ...still } of CUBE_FACES) {
    const normal = quatRotate(rotation, still.normal);
    // 1 for a face seen straight on, 0 for one on edge, negative for one turned away. Opposite
    // faces have opposite signs, so at most three get past the check.
    const facing = -normal[2];
    if (facing <= EDGE_ON) continue;
    const face = { normal, u: quatRotate(rotation, still.u), v: quatRotate(rotation, still.v) };

    let outline = '';
    let depth = 0;
    for (const [across, down] of CORNERS) {
      const [x, y, z] = onFace(face, across, down);
      const k = scaleAt(z, size);
      outline += `${outline ? 'L' : 'M'}${at(centre + x * k, centre + y * k)}`;
      depth += z / 4;
    }

    let pips = '';
    for (const [across, down] of PIP_GRID[value]!) {
      // Turns grid shares into face units: 0.27 becomes -0.46, 0.5 becomes 0.
      const [x, y, z] = onFace(face, 2 * across - 1, 2 * down - 1, PIP_LIFT);
      const k = scaleAt(z, size);
      // A pip stays a circle but shrinks as its face turns away.
      const r = PIP_RADIUS * k * facing;
      if (r < LEAST_PIP) continue;
      const [radius, width] = [r.toFixed(2), (2 * r).toFixed(2)];
      // Starts at the circle's left edge and draws two half arcs, because a single SVG arc that
      // ends where it starts draws nothing.
      pips += `M${at(centre + x * k - r, centre + y * k)}a${radius},${radius} 0 1,0 ${width},0`;
      pips += `a${radius},${radius} 0 1,0 -${width},0`;
    }
    // Brings the dot product from -1 to 1 into 0 to 1. At rest the front face has about 0.608,
    // which gives 0.804.
    const light = Math.min(1, Math.max(0, (dot(normal, LIGHT) + 1) / 2));
    faces.push({ outline: `${outline}Z`, pips, light, depth });
  }
  // Farthest first, so that nearer faces are painted over them. Blank entries then fill up the
  // three places that the drawing code indexes; they share one object, so callers must not change
  // it.
  faces.sort((a, b) => b.depth - a.depth);
  while (faces.length < 3) faces.push(EMPTY);
  return faces.slice(0, 3);
}

function turnsLeft(a: Point, b: Point, c: Point): boolean {
  'worklet';
  // The sign of the cross product. Points in a line, and equal points, give 0 and don't count as a
  // turn.
  return (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]) > 0;
}

/**
 * Builds one half of the hull from sorted points, dropping a kept point as soon as the next one
 * shows that it lies inside or on the line. The last point is left off, because the other half
 * starts with it.
 */
function chain(points: readonly Point[]): Point[] {
  'worklet';
  const kept: Point[] = [];
  for (const point of points) {
    while (kept.length > 1 && !turnsLeft(kept[kept.length - 2]!, kept[kept.length - 1]!, point)) kept.pop();
    kept.push(point);
  }
  return kept.slice(0, -1);
}

/** The outermost points, in order. */
export function convexHull(points: readonly Point[]): readonly Point[] {
  'worklet';
  if (points.length < 3) return points;
  // The chains need the points by x, and by y where x is equal. The second run goes through them
  // backwards to close the loop.
  const sorted = [...points].sort((a, b) => (a[0] === b[0] ? a[1] - b[1] : a[0] - b[0]));
  return [...chain(sorted), ...chain([...sorted].reverse())];
}

/** Not 0, so that it can divide. */
function lengthOf(a: Point, b: Point): number {
  'worklet';
  const length = Math.hypot(a[0] - b[0], a[1] - b[1]);
  return length === 0 ? 1 : length;
}

/**
 * Replaces each corner with a curve that starts and ends on its two edges and has the corner as
 * its control point.
 */
export function roundedPolygon(points: readonly Point[], radius: number): string {
  'worklet';
  if (points.length < 3) return '';
  let path = '';
  points.forEach((vertex, i) => {
    const before = points[(i + points.length - 1) % points.length]!;
    const after = points[(i + 1) % points.length]!;
    const inLength = lengthOf(vertex, before);
    const outLength = lengthOf(vertex, after);
    // At most half of each edge, so that the curves at both its ends can't overlap. A radius of 17
    // on an edge of 100 takes a share of 0.17.
    const r = Math.min(radius, inLength / 2, outLength / 2);
    const [inShare, outShare] = [r / inLength, r / outLength];
    const start = at(
      vertex[0] + (before[0] - vertex[0]) * inShare,
      vertex[1] + (before[1] - vertex[1]) * inShare,
    );
    const end = at(
      vertex[0] + (after[0] - vertex[0]) * outShare,
      vertex[1] + (after[1] - vertex[1]) * outShare,
    );
    path += `${path ? 'L' : 'M'}${start}Q${at(vertex[0], vertex[1])} ${end}`;
  });
  return `${path}Z`;
}

/** The outline of the whole die. */
export function projectCubeHull(rotation: Quaternion, size: number, centre: number): string {
  'worklet';
  // All eight corners are projected, and the hull then drops those that fall inside the outline.
  const corners: Point[] = [];
  for (const [across, down] of CORNERS) {
    for (const deep of [-1, 1]) {
      const [x, y, z] = quatRotate(rotation, [across, down, deep]);
      const k = scaleAt(z, size);
      corners.push([centre + x * k, centre + y * k]);
    }
  }
  return roundedPolygon(convexHull(corners), size * HULL_ROUND);
}
