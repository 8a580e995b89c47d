/*
 * Chooses between drawing nothing, leaving the sign-in screens and showing their stack, from the
 * state of sign-in, PIN setup and affiliate code.
 */
import { Redirect, Stack } from 'expo-router';

import { useAuth } from '@/auth/AuthProvider';
import { useOfferReferralClaim, usePinSetupPending } from '@/core/store/auth';
import { useCapturedAffiliateCode } from '@/features/sign-in/useCapturedAffiliateCode';
import { useTheme } from '@/theme/theme';

/** Holds whoever has not signed in, or still has to set a PIN, and sends everybody else into the app. */
export default function AuthLayout() {
  const { colors } = useTheme();
  const { isAuthenticated } = useAuth();
  const isSettingPin = usePinSetupPending();
  const offersReferralClaim = useOfferReferralClaim();

  // The hook sits inside the condition but runs on every draw, as no return comes before it.
  // Neither the stack nor the redirect appears until it gives a truthy value.
  if (!useCapturedAffiliateCode()) return null;
  if (isAuthenticated && !isSettingPin) {
    return <Redirect href={offersReferralClaim ? '/referral-claim' : '/(tabs)'} />;
  }
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'slide_from_right',
        contentStyle: { backgroundColor: colors.surfacePage },
      }}
    >
      <Stack.Screen name="phone" />
      <Stack.Screen name="pin" />
      <Stack.Screen name="set-pin" />
    </Stack>
  );
}
