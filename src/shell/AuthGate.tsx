import { type ReactNode, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAuth } from '@/auth/AuthProvider';
import { lateComponent } from '@/core/lateComponent';

import { isSceneWorthwhile } from './splash/splashClock';
import { useSplashCover } from './splash/useSplashCover';
import { useSplashHold } from './splash/useSplashHold';

/** Of its own, since a slow phone in a browser never draws it. Where it doesn't come, the app starts without it. */
const VelunSplashScreen = lateComponent(() =>
  import('./splash/VelunSplashScreen').then(
    (file) => file.VelunSplashScreen,
    () => () => null,
  ),
);

/** Shows the splash until it is known whether someone is signed in, so that nothing behind it ever sees a wrong answer. */
export function AuthGate({ children }: { children: ReactNode }) {
  const { isReady } = useAuth();
  const isOpen = !useSplashHold(!isReady);
  const isCovered = useSplashCover(isOpen);
  const [hasScene] = useState(isSceneWorthwhile);

  return (
    <>
      {isOpen && children}
      {hasScene && (!isOpen || isCovered) && (
        <View style={StyleSheet.absoluteFill}>
          <Suspense>
            <VelunSplashScreen />
          </Suspense>
        </View>
      )}
    </>
  );
}
