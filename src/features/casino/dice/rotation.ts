/** Turning things in space. All of it also runs on the animation thread. */
export type Vector = readonly [x: number, y: number, z: number];
/** x, y, z and the scalar part. */
export type Quaternion = readonly [x: number, y: number, z: number, w: number];

export function dot(a: Vector, b: Vector): number {
  'worklet';
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

export function cross(a: Vector, b: Vector): Vector {
  'worklet';
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

export function normalize(a: Vector): Vector {
  'worklet';
  const length = Math.hypot(a[0], a[1], a[2]);
  // A vector without length stays zero; dividing by its length would give NaN.
  return length === 0 ? [0, 0, 0] : [a[0] / length, a[1] / length, a[2] / length];
}

export function quatNormalize(q: Quaternion): Quaternion {
  'worklet';
  const length = Math.hypot(q[0], q[1], q[2], q[3]);
  // A zero quaternion holds no pose, so it becomes the identity, which turns nothing.
  return length === 0 ? [0, 0, 0, 1] : [q[0] / length, q[1] / length, q[2] / length, q[3] / length];
}

/** Turns by `b` first. */
export function quatMul(a: Quaternion, b: Quaternion): Quaternion {
  'worklet';
  return [
    a[3] * b[0] + a[0] * b[3] + a[1] * b[2] - a[2] * b[1],
    a[3] * b[1] - a[0] * b[2] + a[1] * b[3] + a[2] * b[0],
    a[3] * b[2] + a[0] * b[1] - a[1] * b[0] + a[2] * b[3],
    a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2],
  ];
}

export function quatFromAxisAngle(axis: Vector, angle: number): Quaternion {
  'worklet';
  const [x, y, z] = normalize(axis);
  const half = Math.sin(angle / 2);
  // A quarter turn about z has half = sin 45° ≈ 0.707, which gives [0, 0, 0.707, 0.707].
  return [x * half, y * half, z * half, Math.cos(angle / 2)];
}

/**
 * Adds two cross products to v instead of multiplying out q · v · q⁻¹. This holds for unit
 * quaternions only; with another length the result is no pure turn.
 */
export function quatRotate(q: Quaternion, v: Vector): Vector {
  'worklet';
  const axis: Vector = [q[0], q[1], q[2]];
  const t = cross(axis, v);
  const twice: Vector = [2 * t[0], 2 * t[1], 2 * t[2]];
  const more = cross(axis, twice);
  return [
    v[0] + q[3] * twice[0] + more[0],
    v[1] + q[3] * twice[1] + more[1],
    v[2] + q[3] * twice[2] + more[2],
  ];
}

const ALMOST = 1e-6;

/** The shortest turn from one direction to another. */
export function quatFromTo(a: Vector, b: Vector): Quaternion {
  'worklet';
  // Both directions must have unit length, as the dot product is read as the cosine of the angle
  // between them.
  const along = dot(a, b);
  if (along >= 1 - ALMOST) return [0, 0, 0, 1];
  if (along <= -1 + ALMOST) {
    // Opposite directions have no cross product to take an axis from, so an axis at right angles
    // to a is made up for the half turn. x helps to find it unless a lies close to x; then y does.
    const aside: Vector = Math.abs(a[0]) < 0.9 ? [1, 0, 0] : [0, 1, 0];
    const [x, y, z] = normalize(cross(a, aside));
    return [x, y, z, 0];
  }
  const [x, y, z] = cross(a, b);
  // Adding 1 to the cosine halves the angle. At 90° the cross product has length 1 and w is 1,
  // which normalizes to 0.707 each, the sine and cosine of 45°.
  return quatNormalize([x, y, z, 1 + along]);
}

/** On the way from one pose to another, the short way round. */
export function quatSlerp(a: Quaternion, b: Quaternion, t: number): Quaternion {
  'worklet';
  const along = a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
  // A quaternion and its negative are the same pose, so b is flipped when that makes the way
  // shorter.
  const sign = along < 0 ? -1 : 1;
  // Nearly equal poses would divide by a sine close to 0. They are mixed in a straight line
  // instead, which shortens the result, so it is normalized at the end.
  const isClose = along * sign > 0.9995;
  const angle = isClose ? 0 : Math.acos(along * sign);
  const fromA = isClose ? 1 - t : Math.sin((1 - t) * angle) / Math.sin(angle);
  const fromB = sign * (isClose ? t : Math.sin(t * angle) / Math.sin(angle));
  const mixed: Quaternion = [
    a[0] * fromA + b[0] * fromB,
    a[1] * fromA + b[1] * fromB,
    a[2] * fromA + b[2] * fromB,
    a[3] * fromA + b[3] * fromB,
  ];
  return isClose ? quatNormalize(mixed) : mixed;
}
