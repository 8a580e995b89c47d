/*
 * Takes an affiliate code from a link and hands it to the code-link screen.
 */
import { useLocalSearchParams } from 'expo-router';

import { persistPendingAffiliateCode } from '@/auth/referralCodes';
import { CodeLink } from '@/features/growth/referral/CodeLink';
import { AFFILIATE_HREF } from '@/navigation/links';

export default function AffiliateLinkRoute() {
  const { affiliate } = useLocalSearchParams<{ affiliate?: string | string[] }>();
  // Both `a` and the list `['a', 'b']` give "a"; a missing or empty code gives null.
  return (
    <CodeLink code={[affiliate].flat()[0] || null} keep={persistPendingAffiliateCode} home={AFFILIATE_HREF} />
  );
}
