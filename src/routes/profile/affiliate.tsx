/*
 * Shows the affiliate screen to a signed-in user and the sign-in page to others, following changes
 * in that state.
 */
import { Redirect } from 'expo-router';

import { useIsAuthenticated } from '@/core/store/auth';
import { AffiliateScreen } from '@/features/growth/affiliate/AffiliateScreen';
import { SIGN_IN_HREF } from '@/navigation/links';

export default function AffiliateRoute() {
  return useIsAuthenticated() ? <AffiliateScreen /> : <Redirect href={SIGN_IN_HREF} />;
}
