/*
 * Takes a referral code from a link and hands it to the shared code-link screen with the way to
 * store it.
 */
import { useLocalSearchParams } from 'expo-router';

import { trackAppEvent } from '@/api/analytics';
import { persistPendingReferralCode } from '@/auth/referralCodes';
import { CodeLink } from '@/features/growth/referral/CodeLink';
import { REFER_HREF } from '@/navigation/links';

async function keep(code: string) {
  await persistPendingReferralCode(code);
  // The event waits for the code to be stored, so a failed write isn't counted.
  trackAppEvent('referral_landed');
}

export default function ReferralLinkRoute() {
  const { code } = useLocalSearchParams<{ code?: string | string[] }>();
  return <CodeLink code={[code].flat()[0] || null} keep={keep} home={REFER_HREF} />;
}
