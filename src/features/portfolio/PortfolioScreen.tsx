import { useFocusEffect, useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  invalidatePortfolioDashboardQueries,
  invalidatePortfolioPositionsQueries,
  invalidateTradingListOrdersQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { useAskAgain } from '@/navigation/useAskAgain';
import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useWallet } from '@/api/useWallet';
import { useUiActions } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { parseRupeeString } from '@/market/money';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box } from '@/ui/primitives';

import { ClosedPositionsList } from './ClosedPositionsList';
import { PortfolioFilterPills } from './PortfolioFilterPills';
import { PortfolioInnerTabs } from './PortfolioInnerTabs';
import { PortfolioOrdersList } from './PortfolioOrdersList';
import { PortfolioSummaryCard } from './PortfolioSummaryCard';
import { parsePortfolioTabParam, PORTFOLIO_TAB_PARAM, PORTFOLIO_TABS } from './portfolioTabs';
import type { PortfolioOrderFilter } from './usePortfolioOrderPages';

/** All that the user owns and waits for, and what became of the rest. */
export function PortfolioScreen() {
  const { t } = useTranslation();
  const [tab, setTab] = useTabOfLink();
  const [filter, setFilter] = useState<PortfolioOrderFilter>('all');
  const dashboard = usePortfolioDashboard();
  useFreshWhileShown();
  useAskAgain(dashboard.summary ? null : dashboard.error);

  const refresh = () => {
    invalidateWalletQueries(); // for the balance above
    if (tab === 'closed') {
      invalidatePortfolioPositionsQueries();
      return;
    }
    refreshFigures();
    void dashboard.refetch();
  };
  return (
    <TabScreen
      balance={useShownBalance(dashboard.wallet)}
      onRefresh={refresh}
      contentResetKey={tab}
      headerFooter={
        <Box paddingTop="space1" paddingBottom="space3">
          <PortfolioInnerTabs
            tabs={PORTFOLIO_TABS.map((id) => ({ id, label: t(`portfolio.${id}`) }))}
            active={tab}
            onChange={setTab}
          />
        </Box>
      }
      renderList={(list) =>
        tab === 'closed' ? (
          <ClosedPositionsList list={list} />
        ) : (
          <PortfolioOrdersList
            filter={filter}
            list={list}
            header={
              <Box paddingTop="space3">
                <PortfolioSummaryCard
                  invested={dashboard.realTimeInvested}
                  currentValue={dashboard.realTimeCurrentValue}
                  returns={dashboard.realTimeUnrealizedPnl}
                  isLoading={!dashboard.summary}
                />
                <PortfolioFilterPills filter={filter} setFilter={setFilter} />
              </Box>
            }
          />
        )
      }
    />
  );
}

/** The tab shown. A link may choose it, once: the user's next tap counts more, and the same link works again. */
function useTabOfLink() {
  const { setParams } = useRouter();
  const wanted = parsePortfolioTabParam(useLocalSearchParams()[PORTFOLIO_TAB_PARAM]);
  const [tab, setTab] = useState(wanted ?? 'positions');
  if (wanted && wanted !== tab) setTab(wanted);
  useEffect(() => {
    if (!wanted) return undefined;
    // Where all code is at hand, the screen is there a moment before the router can change its address.
    const timer = setTimeout(() => setParams({ [PORTFOLIO_TAB_PARAM]: '' }));
    return () => clearTimeout(timer);
  }, [wanted, setParams]);
  return [tab, setTab] as const;
}

/** Prices move the figures without any event of the account. */
const REFRESH_MS = 30_000;

/** Total and rows at the same time, so that they agree. */
function refreshFigures() {
  invalidatePortfolioDashboardQueries();
  invalidateTradingListOrdersQueries();
}

function refreshAll() {
  refreshFigures();
  invalidateWalletQueries();
  invalidatePortfolioPositionsQueries();
}

/** At first the lists ask by themselves; whoever stays or comes back, to the screen or to the app, finds the figures of now. */
function useFreshWhileShown() {
  const { enablePortfolioWarm } = useUiActions();
  const wasFocused = useRef(false);
  const onFocus = useStableCallback(() => {
    enablePortfolioWarm();
    if (wasFocused.current) refreshAll();
    wasFocused.current = true;
  });
  useFocusEffect(
    useCallback(() => {
      onFocus();
      const timer = setInterval(() => isAppActive() && refreshFigures(), REFRESH_MS);
      const stopWatching = subscribeToAppActive((inFront) => inFront && refreshAll());
      return () => {
        clearInterval(timer);
        stopWatching();
      };
    }, [onFocus]),
  );
}

/** Rupees that can be spent; a wallet of 0 is one, too. Nothing until any is known. */
function useShownBalance(wallet: ReturnType<typeof usePortfolioDashboard>['wallet']) {
  const { buyingPower } = useWallet();
  const told = wallet?.buyingPower ?? wallet?.balance ?? null;
  return buyingPower ?? (told === null ? undefined : parseRupeeString(told));
}
