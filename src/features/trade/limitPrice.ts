/** How a limit price keeps to its ladder, and how a circling finger turns it. */
import type { PriceTick } from '@/market/types';

/** Nearer to the press point a finger has no steady direction. */
export const RADIAL_DEAD_ZONE_PX = 26;
/** Up to here a turn counts as it is; farther out it counts more and more. */
export const RADIAL_PRECISION_PX = 50;
export const RADIAL_ACCEL_SCALE = 120;
export const RADIAL_MAX_ACCEL = 9;
export const RADIAL_RAD_PER_STEP = 0.28;

/** The nearest price that an order may carry. */
export function snapLimitPrice(price: number, { min, max, step }: PriceTick): number {
  'worklet';
  const clean = Math.round(Math.round(price / step) * step * 10_000) / 10_000;
  return Math.min(max, Math.max(min, clean));
}

export function radialAccel(distance: number): number {
  'worklet';
  const far = Math.abs(distance) - RADIAL_PRECISION_PX;
  if (!Number.isFinite(far) || far <= 0) return 1;
  return Math.min(RADIAL_MAX_ACCEL, 1 + 3 * (far / RADIAL_ACCEL_SCALE) ** 2);
}

/** From angle `b` to angle `a` the short way round, in radians. */
export function shortestAngleDelta(a: number, b: number): number {
  'worklet';
  let delta = a - b;
  while (delta > Math.PI) delta -= 2 * Math.PI;
  while (delta < -Math.PI) delta += 2 * Math.PI;
  return delta;
}

export interface RadialScrub {
  startPrice: number;
  price: number;
  /** Where the finger was, seen from the press point; null while it is too near to tell. */
  angle: number | null;
  /** The turn so far in radians, clockwise, with its acceleration. */
  turned: number;
}

export function startRadialScrub(price: number): RadialScrub {
  'worklet';
  return { startPrice: price, price, angle: null, turned: 0 };
}

/** The scrub after the finger moved to (x, y) from the press point; clockwise raises the price. */
export function turnRadialScrub(scrub: RadialScrub, x: number, y: number, tick: PriceTick): RadialScrub {
  'worklet';
  const { startPrice, price, angle: before, turned } = scrub;
  const distance = Math.hypot(x, y);
  if (distance < RADIAL_DEAD_ZONE_PX) return { startPrice, price, angle: null, turned };
  const angle = Math.atan2(y, x);
  if (before === null) return { startPrice, price, angle, turned };

  const steps = (turned + shortestAngleDelta(angle, before) * radialAccel(distance)) / RADIAL_RAD_PER_STEP;
  // Turning on past an end builds no slack: the way back moves the price at once.
  const held = Math.min(
    (tick.max - startPrice) / tick.step,
    Math.max((tick.min - startPrice) / tick.step, steps),
  );
  return {
    startPrice,
    price: snapLimitPrice(startPrice + Math.round(held) * tick.step, tick),
    angle,
    turned: held * RADIAL_RAD_PER_STEP,
  };
}
