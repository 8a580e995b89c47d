import {
  invalidateAffiliateQueries,
  invalidateMeQueries,
  invalidatePortfolioDashboardQueries,
  invalidatePortfolioPositionsQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { useAskAgain } from '@/navigation/useAskAgain';
import { useMeProfile } from '@/api/useMeProfile';
import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useWallet } from '@/api/useWallet';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnFocus } from '@/navigation/useRefreshOnReturn';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { TabScreen } from '@/ui/frames/TabScreen';

import { ProfileContent } from './ProfileContent';

function refreshMoney() {
  invalidateWalletQueries();
  invalidatePortfolioDashboardQueries();
  invalidatePortfolioPositionsQueries();
}

function refreshAll() {
  refreshMoney();
  invalidateMeQueries();
  invalidateAffiliateQueries();
}

/** Why something on the tab is missing. */
function useFailure(): Error | null {
  const { profile, error } = useMeProfile();
  const wallet = useWallet();
  const dashboard = usePortfolioDashboard({ refetchOnMount: false });
  return (
    (profile ? null : error) ??
    (wallet.wallets.length > 0 ? null : wallet.error) ??
    (dashboard.earnings ? null : dashboard.error)
  );
}

/** The user's own tab. */
export function ProfileScreen() {
  const wallet = useWallet();
  const { profile, loading } = useMeProfile();
  // A profile that could not be had is asked for again, too.
  useRefreshOnFocus(profile ? refreshMoney : refreshAll, useOptionalIsFocused());
  useAskAgain(useFailure());
  return (
    <TabScreen showHeader={false} {...useUserRefresh(wallet.loading || loading, refreshAll)}>
      <ProfileContent />
    </TabScreen>
  );
}
