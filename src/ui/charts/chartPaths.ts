/**
 * From coordinates to SVG path data. All of it runs on the animation thread, many times a second. Lists of one call
 * are equally long, and either empty or of two entries at least.
 */

const NOTHING = 'M 0 0';

export function lerpCoords(from: readonly number[], to: readonly number[], t: number): number[] {
  'worklet';
  return from.map((start, at) => start + ((to[at] ?? start) - start) * t);
}

/** The same line with `count` entries, its ends in place. */
export function resampleCoords(coords: readonly number[], count: number): number[] {
  'worklet';
  const last = coords.length - 1;
  return Array.from({ length: count }, (_, at) => {
    const place = (at / (count - 1)) * last;
    const before = Math.floor(place);
    const start = coords[before] ?? 0;
    return start + ((coords[before + 1] ?? start) - start) * (place - before);
  });
}

/** A hundredth of a pixel is finer than any screen, and keeps the text short. */
function px(value: number): number {
  'worklet';
  return Math.round(value * 100) / 100;
}

export function linePathFromCoords(xs: readonly number[], ys: readonly number[]): string {
  'worklet';
  if (xs.length === 0) return NOTHING;
  return xs.map((x, at) => `${at === 0 ? 'M' : 'L'} ${px(x)} ${px(ys[at] ?? 0)}`).join(' ');
}

/** How steeply the curve passes through an inner point: level at a peak, so that it never overshoots the values. */
function slopeAt(xs: readonly number[], ys: readonly number[], at: number): number {
  'worklet';
  const x = xs[at] ?? 0;
  const y = ys[at] ?? 0;
  const runBefore = x - (xs[at - 1] ?? x);
  const runAfter = (xs[at + 1] ?? x) - x;
  if (runBefore <= 0 || runAfter <= 0) return 0;
  const before = (y - (ys[at - 1] ?? y)) / runBefore;
  const after = ((ys[at + 1] ?? y) - y) / runAfter;
  if (before * after <= 0) return 0;
  const mean = (before * runAfter + after * runBefore) / (runBefore + runAfter);
  return Math.sign(mean) * Math.min(Math.abs(before), Math.abs(after), Math.abs(mean) / 2) * 2;
}

export function smoothLinePathFromCoords(xs: readonly number[], ys: readonly number[]): string {
  'worklet';
  if (xs.length < 3) return linePathFromCoords(xs, ys);
  const last = xs.length - 1;
  let x0 = xs[0] ?? 0;
  let y0 = ys[0] ?? 0;
  let slope = 0;
  let before = 0; // a third of the last piece
  let path = `M ${px(x0)} ${px(y0)}`;
  for (let at = 1; at <= last; at += 1) {
    const x1 = xs[at] ?? 0;
    const y1 = ys[at] ?? 0;
    const third = (x1 - x0) / 3;
    const chord = x1 > x0 ? (y1 - y0) / (x1 - x0) : 0;
    const inner = at < last ? slopeAt(xs, ys, at) : 0;
    // At both ends the curve leaves its neighbour's slope evenly.
    const from = at === 1 ? (3 * chord - inner) / 2 : slope;
    const to = at === last ? (3 * chord - slope) / 2 : inner;
    // Of two equally long pieces, the second leaves as the first arrived, and need not say so again.
    const leave = Math.abs(third - before) < 0.005 ? 'S' : `C ${px(x0 + third)} ${px(y0 + third * from)},`;
    path += ` ${leave} ${px(x1 - third)} ${px(y1 - third * to)}, ${px(x1)} ${px(y1)}`;
    before = third;
    x0 = x1;
    y0 = y1;
    slope = inner;
  }
  return path;
}

/** The area between a line that is already written and a level below it. */
export function areaPathFromCoords(line: string, xs: readonly number[], baseY: number): string {
  'worklet';
  if (xs.length === 0) return NOTHING;
  const base = px(baseY);
  return `${line} L ${px(xs[xs.length - 1] ?? 0)} ${base} L ${px(xs[0] ?? 0)} ${base} Z`;
}
