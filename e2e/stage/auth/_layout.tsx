import { Stack } from 'expo-router';

import { EmailLinkHost } from '@/auth/screens/EmailLinkHost';
import { PinGateHost } from '@/auth/screens/PinGateHost';
import { useIsAuthReady } from '@/core/store/auth';
import { Providers } from '@/shell/Providers';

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
