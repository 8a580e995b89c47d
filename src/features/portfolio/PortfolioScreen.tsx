import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  invalidateOrderPages,
  invalidatePortfolioDashboardQueries,
  invalidatePortfolioPositionsQueries,
  invalidateTradingListOrdersQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useWallet } from '@/api/useWallet';
import { endQuiet } from '@/core/quietRequests';
import { useUiActions } from '@/core/store/ui';
import { parseRupeeString } from '@/market/money';
import { useInFront } from '@/navigation/useInFront';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnFocus } from '@/navigation/useRefreshOnReturn';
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
  useFreshWhileShown(dashboard.answeredAtMs);

  const refresh = () => {
    invalidateWalletQueries(); // for the balance above
    if (tab === 'closed') {
      invalidatePortfolioPositionsQueries();
      return;
    }
    refreshFigures();
    void dashboard.refetch();
    endQuiet(); // where the orders couldn't be read, the user sees that they are asked for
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

const REPRICE_MS = 8000;

/** Prices move the figures without any event of the account. */
function reprice() {
  invalidatePortfolioDashboardQueries();
  invalidateOrderPages();
}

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

/**
 * At first the lists ask by themselves, and after a return to the app the account's channel has them asked for. Who comes
 * back to the screen, or stays, finds the figures of now, too.
 */
function useFreshWhileShown(answeredAtMs: number) {
  const { enablePortfolioWarm } = useUiActions();
  useEffect(() => void enablePortfolioWarm(), [enablePortfolioWarm]);
  useRefreshOnFocus(refreshAll, useOptionalIsFocused());
  const isInFront = useInFront();
  useEffect(() => {
    // After an answer: on a slow line questions don't follow one another, and what has failed is asked for again anyway.
    if (!isInFront || answeredAtMs === 0) return undefined;
    const timer = setTimeout(reprice, REPRICE_MS);
    return () => clearTimeout(timer);
  }, [isInFront, answeredAtMs]);
}

/** Rupees that can be spent; a wallet of 0 is one, too. Nothing until any is known. */
function useShownBalance(wallet: ReturnType<typeof usePortfolioDashboard>['wallet']) {
  const { buyingPower } = useWallet();
  const told = wallet?.buyingPower ?? wallet?.balance ?? null;
  return buyingPower ?? (told === null ? undefined : parseRupeeString(told));
}
