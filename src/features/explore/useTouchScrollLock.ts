import type { RefObject } from 'react';
import type { View } from 'react-native';

/** On the phone the row itself stands still while one of its tabs is dragged. */
export const useTouchScrollLock =
  (_target: RefObject<View | null>) =>
  (_locked: boolean): void => {};
