import { usePathname } from 'expo-router';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAuth } from '@/auth/AuthProvider';
import { prefetchHome } from '@/features/explore/prefetchHome';

import { useSplashCover } from './splash/useSplashCover';
import { useSplashHold } from './splash/useSplashHold';
import { VelunSplashScreen } from './splash/VelunSplashScreen';

/** Shows the splash until it is known whether someone is signed in, so that nothing behind it ever sees a wrong answer. */
export function AuthGate({ children }: { children: ReactNode }) {
  const { isReady, isAuthenticated } = useAuth();
  const isOpen = !useSplashHold(!isReady);
  const isCovered = useSplashCover(isOpen);
  const leadsHome = usePathname() === '/' && isAuthenticated;

  useEffect(() => {
    if (isReady && !isOpen && leadsHome) prefetchHome();
  }, [isReady, isOpen, leadsHome]);

  return (
    <>
      {isOpen && children}
      {(!isOpen || isCovered) && (
        <View style={StyleSheet.absoluteFill}>
          <VelunSplashScreen />
        </View>
      )}
    </>
  );
}
