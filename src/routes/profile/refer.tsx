import { ReferAndEarnScreen } from '@/features/growth/referral/ReferAndEarnScreen';

export default function ReferRoute() {
  return <ReferAndEarnScreen />;
}
