import * as SplashScreen from 'expo-splash-screen';

/** The system's launch screen stands until our own has something to show in its place. */
export function keepNativeSplash(): void {
  SplashScreen.preventAutoHideAsync().catch(() => {});
}

let isHidden = false;

export function hideNativeSplash(): void {
  if (isHidden) return;
  isHidden = true;
  SplashScreen.hideAsync().catch(() => {});
}

let isHandedOff = false;

/** For the first layout of our splash, which is drawn one turn later. */
export function handOffToAppSplash(): void {
  if (isHandedOff) return;
  isHandedOff = true;
  setTimeout(hideNativeSplash, 0);
}
