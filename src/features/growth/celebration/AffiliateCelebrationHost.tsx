import { useAffiliateCelebration } from '@/api/useAffiliate';
import { AFFILIATE_HREF } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';

import { AffiliateApprovedModal } from './AffiliateApprovedModal';

/** Tells an applicant, over any screen, that the programme has taken them in. */
export function AffiliateCelebrationHost() {
  const { pending, markSeen } = useAffiliateCelebration();
  if (!pending) return null;
  function openDashboard() {
    markSeen();
    openScreen(AFFILIATE_HREF);
  }
  return <AffiliateApprovedModal onDashboard={openDashboard} onClose={markSeen} />;
}
