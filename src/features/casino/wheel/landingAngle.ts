/** By how much the wheel has turned, in degrees, when this slice lies under the pointer at the top. */
export const landingAngle = (slice: number, slices: number): number =>
  (360 - (((slice * 360) / slices) % 360)) % 360;
