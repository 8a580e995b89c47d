import { AffiliateScreen } from '@/features/growth/affiliate/AffiliateScreen';

export default function AffiliateRoute() {
  return <AffiliateScreen />;
}
