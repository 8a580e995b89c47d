import { ReferralClaimScreen } from '@/features/growth/referral/ReferralClaimScreen';

export default function ReferralClaimRoute() {
  return <ReferralClaimScreen />;
}
