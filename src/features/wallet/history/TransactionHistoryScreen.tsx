import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  invalidatePortfolioActivityQueries,
  invalidatePortfolioDashboardQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useWallet } from '@/api/useWallet';
import { useIsAuthenticated, useIsAuthReady } from '@/core/store/auth';
import { isFantasyMockEnabled } from '@/core/store/preferences';
import { parseRupeeString } from '@/market/money';
import { SIGN_IN_HREF } from '@/navigation/links';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnFocus } from '@/navigation/useRefreshOnReturn';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box } from '@/ui/primitives';

import { usePortfolioActivity } from '../activity/usePortfolioActivity';
import { AgentWalletRequestsSection } from './AgentWalletRequestsSection';
import { isBonusLine } from './bonusItems';
import type { Direction } from './PortfolioActivityFilters';
import { PortfolioHeroSummary } from './PortfolioHeroSummary';
import { ReferralBonusSection } from './ReferralBonusSection';
import { WalletHistorySection } from './WalletHistorySection';

const TABS = {
  account: 'wallet.tabAccount',
  recharge: 'wallet.tabRecharge',
  withdraw: 'wallet.tabWithdraw',
  bonus: 'wallet.tabBonus',
  fantasy: 'wallet.tabFantasy',
} as const;

type HistoryTab = keyof typeof TABS;

const openTabs = () =>
  (Object.keys(TABS) as HistoryTab[]).filter((tab) => tab !== 'fantasy' || isFantasyMockEnabled());

interface Props {
  initialTab?: HistoryTab;
}

/** Every change to the user's wallet. */
export function TransactionHistoryScreen({ initialTab }: Props) {
  const isReady = useIsAuthReady();
  const isAuthenticated = useIsAuthenticated();
  if (!isReady) return null;
  return isAuthenticated ? <History initialTab={initialTab} /> : <Redirect href={SIGN_IN_HREF} />;
}

function History({ initialTab = 'account' }: Props) {
  const { t } = useTranslation();
  const tabs = openTabs();
  const [chosen, setTab] = useState(initialTab);
  const tab = tabs.includes(chosen) ? chosen : 'account';
  const [direction, setDirection] = useState<Direction>('all');
  const { buyingPower } = useWallet(); // here, so that it stays fresh under every tab
  const { refetchIfStale, ...dashboard } = usePortfolioDashboard();
  const feed = usePortfolioActivity();
  const { transactions } = feed;

  const refresh = () => {
    invalidateWalletQueries();
    invalidatePortfolioDashboardQueries();
    feed.refetch();
  };
  // What is held is read anew, so that the user finds the place again.
  useRefreshOnFocus(() => {
    invalidatePortfolioActivityQueries();
    refetchIfStale();
  }, useOptionalIsFocused());

  const ofFeed = { feed, direction, onDirectionChange: setDirection, onRefresh: refresh };
  const bodies: Record<HistoryTab, () => React.JSX.Element> = {
    account: () => (
      <WalletHistorySection
        {...ofFeed}
        transactions={transactions}
        header={<Summary {...dashboard} buyingPower={buyingPower} />}
      />
    ),
    recharge: () => <AgentWalletRequestsSection key="recharge" kind="recharge" onRefresh={refresh} />,
    withdraw: () => <AgentWalletRequestsSection key="withdraw" kind="withdraw" onRefresh={refresh} />,
    bonus: () => (
      <ReferralBonusSection
        ledgerTransactions={transactions.filter(isBonusLine)}
        feed={feed}
        onRefresh={refresh}
      />
    ),
    fantasy: () => (
      <WalletHistorySection
        {...ofFeed}
        transactions={transactions.filter(({ kind }) => kind === 'fantasy')}
      />
    ),
  };
  return (
    <StackSubScreen title={t('profile.transactionHistory')} scroll={false}>
      <Box paddingHorizontal="pageGutter" borderBottomWidth={1} borderColor="borderDefault">
        <SegmentedControl
          variant="underline"
          options={tabs.map((value) => ({ value, label: t(TABS[value]) }))}
          value={tab}
          onChange={setTab}
        />
      </Box>
      {bodies[tab]()}
    </StackSubScreen>
  );
}

interface SummaryProps extends Omit<ReturnType<typeof usePortfolioDashboard>, 'refetchIfStale'> {
  buyingPower: number | null;
}

function Summary({ buyingPower, wallet, summary, earnings, ...dashboard }: SummaryProps) {
  const other = earnings?.wallet;
  const value = summary?.portfolioValue ?? null;
  return (
    <PortfolioHeroSummary
      buyingPower={buyingPower ?? parseRupeeString(wallet?.buyingPower ?? wallet?.balance ?? other?.balance)}
      onHold={parseRupeeString(wallet?.onHold ?? wallet?.locked ?? other?.locked)}
      portfolioValue={value === null ? null : parseRupeeString(value)}
      earnings={earnings}
      loading={dashboard.loading && !dashboard.error} // later tries go on unseen
      realTimeInvested={dashboard.realTimeInvested}
      realTimeCurrentValue={dashboard.realTimeCurrentValue}
    />
  );
}
