/*
 * Wraps the Reanimated builders so that each gets the same reduceMotion, and callers build a move
 * by nesting them, as in after(ms, inTurn(a, b)).
 */
import {
  Easing,
  ReduceMotion,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

/** `useReducedMotion` decides, and not the animation kit. */
const reduceMotion = ReduceMotion.Never;
const { quad } = Easing;

export const over = (value: number, duration: number, easing = Easing.inOut(quad)) =>
  withTiming(value, { duration, easing, reduceMotion });
/**
 * Reanimated types an animation as the number it yields, hence move: number.
 */
export const after = (delayMs: number, move: number) => withDelay(delayMs, move, reduceMotion);
export const spring = (value: number, damping: number, stiffness: number) =>
  withSpring(value, { damping, stiffness, reduceMotion });
export const inTurn = (...moves: number[]) => withSequence(reduceMotion, ...moves);
/**
 * -1 repeats without end, and each round starts over instead of running backwards.
 */
export const again = (move: number, times = -1) => withRepeat(move, times, false, undefined, reduceMotion);
