/*
 * Shows the referral claim to a signed-in user, whom the sign-in layout may send here, and
 * otherwise redirects to sign-in.
 */
import { Redirect } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';
import { ReferralClaimScreen } from '@/features/growth/referral/ReferralClaimScreen';
import { SIGN_IN_HREF } from '@/navigation/links';

export default function ReferralClaimRoute() {
  return useIsAuthenticated() ? <ReferralClaimScreen /> : <Redirect href={SIGN_IN_HREF} />;
}
