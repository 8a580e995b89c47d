/*
 * Sends a signed-in user to the tabs and others to the phone page.
 */
import { Redirect } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';

export default function Start() {
  return <Redirect href={useIsAuthenticated() ? '/(tabs)' : '/(auth)/phone'} />;
}
