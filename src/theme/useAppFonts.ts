import { useFonts } from 'expo-font';

import { allFontsToLoad } from './typography';

export type AppFonts = 'loading' | 'loaded' | 'missing';

/** The faces lie in the app, so nothing is drawn before all of them are there. */
export function useAppFonts(): AppFonts {
  const [loaded, error] = useFonts(allFontsToLoad);
  if (error) return 'missing';
  return loaded ? 'loaded' : 'loading';
}
