import { useRouter } from 'expo-router';

import { useAffiliateCelebration } from '@/api/useAffiliate';
import { AFFILIATE_HREF } from '@/navigation/links';

import { AffiliateApprovedModal } from './AffiliateApprovedModal';

/** Tells an applicant, over any screen, that the programme has taken them in. */
export function AffiliateCelebrationHost() {
  const router = useRouter();
  const { pending, markSeen } = useAffiliateCelebration();
  if (!pending) return null;
  function openDashboard() {
    markSeen();
    router.push(AFFILIATE_HREF);
  }
  return <AffiliateApprovedModal onDashboard={openDashboard} onClose={markSeen} />;
}
