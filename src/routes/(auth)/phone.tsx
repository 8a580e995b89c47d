/*
 * Sends a remembered device on to the PIN screen and shows account verification otherwise.
 */
import { Redirect } from 'expo-router';

import { useRememberedPinDevice } from '@/auth/pinDevice';
import { AccountVerificationScreen } from '@/features/sign-in/AccountVerificationScreen';

export default function PhoneRoute() {
  const device = useRememberedPinDevice();
  // Undefined draws nothing, while other empty values lead to verification.
  if (device === undefined) return null;
  return device ? <Redirect href="/(auth)/pin" /> : <AccountVerificationScreen />;
}
