/*
 * Wraps the sign-in pages in the app's providers and lays the e-mail and PIN hosts beside the
 * stack, once the session's state is known.
 */
import { Stack } from 'expo-router';

import { EmailLinkHost } from '@/features/sign-in/EmailLinkHost';
import { PinGateHost } from '@/features/sign-in/PinGateHost';
import { useIsAuthReady } from '@/core/store/auth';
import { Providers } from '@/shell/Providers';

/**
 * A component of its own, because its hook needs the providers above it.
 */
const Gate = () =>
  useIsAuthReady() && (
    <>
      <Stack screenOptions={{ headerShown: false }} />
      <EmailLinkHost />
      <PinGateHost />
    </>
  );

export default function StageLayout() {
  return (
    <Providers>
      <Gate />
    </Providers>
  );
}
