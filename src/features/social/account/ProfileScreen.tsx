/*
 * Frames the profile tab and decides when its data is fetched again. Coming back to the tab renews
 * the money, and the profile too if there is none yet; a refresh by the user renews everything.
 * Fetching goes through invalidated queries, so the cards below get new data from their own hooks.
 */
import {
  invalidateAffiliateQueries,
  invalidateMeQueries,
  invalidatePortfolioDashboardQueries,
  invalidatePortfolioPositionsQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { useMeProfile } from '@/api/useMeProfile';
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

/**
 * Builds on the money refresh, so a query added there is renewed here as well.
 */
function refreshAll() {
  refreshMoney();
  invalidateMeQueries();
  invalidateAffiliateQueries();
}

/** The user's own tab. */
export function ProfileScreen() {
  const wallet = useWallet();
  const { profile, loading } = useMeProfile();
  // A profile that could not be had is asked for again, too.
  useRefreshOnFocus(profile ? refreshMoney : refreshAll, useOptionalIsFocused());
  return (
    <TabScreen showHeader={false} {...useUserRefresh(wallet.loading || loading, refreshAll)}>
      <ProfileContent />
    </TabScreen>
  );
}
