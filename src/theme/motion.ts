import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { cubicBezier, Easing, ReduceMotion, type WithTimingConfig } from 'react-native-reanimated';

/** Milliseconds. */
export const motion = {
  motionFast: 120,
  motionDefault: 220,
  motionSlow: 360,
  motionReduced: 1, // not 0: an animation still ends, and whoever waits for its end is told
};

/** Off quickly, then a long and gentle end. */
const CURVE = [0.2, 0.8, 0.2, 1] as const;
export const motionEasing = Easing.bezier(...CURVE);
/** The same for `animationTimingFunction`. */
export const motionCssEasing = cubicBezier(...CURVE);

/** For `withTiming`, with a duration that has been through `useMotionDuration`. */
export const motionTiming = (duration: number): WithTimingConfig => ({
  duration,
  easing: motionEasing,
  // The animation kit reads the system's setting once, when the app starts; ours follows it.
  reduceMotion: ReduceMotion.Never,
});

let reduced = false;
const listeners = new Set<() => void>();
let stopWatching: (() => void) | null = null;

function setReduced(next: boolean) {
  if (next === reduced) return;
  reduced = next;
  for (const listener of listeners) listener();
}

function watchSystem() {
  let told = false; // a change that arrives before the first answer is the newer of the two
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (next) => {
    told = true;
    setReduced(next);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    (now) => !told && setReduced(now),
    () => {}, // without an answer things keep moving
  );
  return () => subscription.remove();
}

/** One listener for the system's setting, however many components animate. */
function subscribe(listener: () => void) {
  listeners.add(listener);
  stopWatching ??= watchSystem();
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stopWatching?.();
    stopWatching = null;
  };
}

const isReduced = () => reduced;

/** Whether the user asked the system for less motion. */
export const useReducedMotion = () => useSyncExternalStore(subscribe, isReduced, isReduced);

export const useMotionDuration = (duration = motion.motionDefault, reducedDuration = motion.motionReduced) =>
  useReducedMotion() ? reducedDuration : duration;
