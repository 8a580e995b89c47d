import { FadeInDown, ReduceMotion } from 'react-native-reanimated';

const STEP_MS = 50;

/** Lets the sections of a sheet come in one after another, by their place in it. */
export function sheetSectionEnter(index: number, duration: number, reduceMotion: boolean) {
  const enter = FadeInDown.duration(duration).reduceMotion(ReduceMotion.Never); // the duration knows the setting
  return reduceMotion || index === 0 ? enter : enter.delay(index * STEP_MS);
}
