import { Platform } from 'react-native';

/** For a button that stays on. Browsers know it as pressed, the phone's reader as selected. */
export const pressedState = (on: boolean) =>
  Platform.OS === 'web' ? { 'aria-pressed': on } : { 'aria-selected': on };
