export interface SliderRange {
  min: number;
  max: number;
  /** 0 or less means any value. */
  step: number;
}

// Both threads ask: the finger's, on every move, and the app's.

function clamp(value: number, min: number, max: number) {
  'worklet';
  return Math.min(max, Math.max(min, value));
}

/** Where a value stands on the track, 0 to 1. */
export function sliderRatio(value: number, { min, max }: SliderRange) {
  'worklet';
  return max > min && Number.isFinite(value) ? clamp((value - min) / (max - min), 0, 1) : 0;
}

/** The value to report for a place on the track. */
export function sliderValue(ratio: number, { min, max, step }: SliderRange) {
  'worklet';
  const raw = min + ratio * (max - min);
  if (!(step > 0)) return clamp(raw, min, max);
  const stepped = min + Math.round((raw - min) / step) * step;
  return clamp(Math.round(stepped * 100) / 100, min, max);
}
