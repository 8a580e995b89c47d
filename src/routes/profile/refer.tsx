/*
 * Shows the refer-and-earn screen to a signed-in user; a signed-out one is redirected to sign-in.
 */
import { Redirect } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';
import { ReferAndEarnScreen } from '@/features/growth/referral/ReferAndEarnScreen';
import { SIGN_IN_HREF } from '@/navigation/links';

export default function ReferRoute() {
  return useIsAuthenticated() ? <ReferAndEarnScreen /> : <Redirect href={SIGN_IN_HREF} />;
}
