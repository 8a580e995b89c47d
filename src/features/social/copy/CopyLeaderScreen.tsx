/*
 * Shows copy trading to a signed-in user and sends others to sign in. `CopyTrading` makes three
 * reads, of the leader settings, the earnings and the copied traders, and hands each to its own
 * section. The settings read decides on the error state of the whole page; the list of copied
 * traders has one of its own, and failed earnings merely leave their figures blank. Pulling down
 * asks for all three again.
 */
import { Redirect } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { useCopyLeader, useCopyLeaderStats, useCopySubscriptions } from '@/api/useCopyTrading';
import { useIsAuthenticated, useIsAuthReady } from '@/core/store/auth';
import { formatMinorToRupees, NO_FIGURE } from '@/market/money';
import { SIGN_IN_HREF } from '@/navigation/links';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonCard } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Text } from '@/ui/primitives';

import { CopiedTraderCard } from './CopiedTraderCard';
import { CopyHeroBanner } from './CopyHeroBanner';
import { CopyStatCard } from './CopyStatCard';
import { LeaderSettingsCard } from './LeaderSettingsCard';

/** Copy trading from both sides: those who copy the user, and those whom the user copies. */
export function CopyLeaderScreen() {
  const isReady = useIsAuthReady();
  const isAuthenticated = useIsAuthenticated();
  // Before the auth state is ready, `isAuthenticated` can't be relied on yet, and a redirect here
  // could send a signed-in user to the sign-in page.
  if (!isReady) return null;
  return isAuthenticated ? <CopyTrading /> : <Redirect href={SIGN_IN_HREF} />;
}

/**
 * Mounted only for a signed-in user, which is why the three reads live here and not in
 * `CopyLeaderScreen`, where they would run before the redirect.
 */
function CopyTrading() {
  const { t } = useTranslation();
  // Once its data is there, a later failure isn't shown as a page error: the settings already held
  // stay on screen. With neither data nor error, a skeleton takes the card's place.
  const leader = useCopyLeader();
  const stats = useCopyLeaderStats();
  const copied = useCopySubscriptions();
  // The pull counts as busy for the settings and the copied traders only. The stats are fetched
  // again as well, but their cards show their own loading.
  const pull = useUserRefresh(leader.loading || copied.loading, () => {
    void leader.refetch();
    void stats.refetch();
    void copied.refetch();
  });

  return (
    <StackSubScreen title={t('copy.title')} avoidKeyboard refreshControl={<RefreshControl {...pull} />}>
      {/* Asked for once more, it looks as at first: on a slow line Retry would seem dead otherwise. */}
      <ScreenState error={leader.data || leader.loading ? null : leader.error} onRetry={refetchFailed}>
        <Box padding="pageGutter" gap="space5">
          <CopyHeroBanner />
          <Earnings stats={stats} />
          <Section title={t('copy.leaderSection')}>
            {leader.data ? <LeaderSettingsCard settings={leader.data} /> : <SkeletonCard />}
          </Section>
          <Section title={t('copy.copiesSection')}>
            <CopiedTraders copied={copied} />
          </Section>
        </Box>
      </ScreenState>
    </StackSubScreen>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="space3">
    <Text variant="cardTitle" role="heading">
      {title}
    </Text>
    {children}
  </Box>
);

/**
 * The test is on `data` and not on the number, so nobody copying reads "0", while stats that
 * couldn't be had read `NO_FIGURE`.
 */
function Earnings({ stats: { data, loading } }: { stats: ReturnType<typeof useCopyLeaderStats> }) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="space3">
      <CopyStatCard
        icon="users"
        iconBg="secondary50"
        iconColor="secondary600"
        label={t('copy.statsCopiers')}
        value={data ? String(data.totalCopiers) : NO_FIGURE}
        loading={loading}
      />
      <CopyStatCard
        icon="coins"
        iconBg="yes50"
        iconColor="yes700"
        label={t('copy.statsCommission')}
        value={data ? `₹${formatMinorToRupees(data.totalCommissionMinor)}` : NO_FIGURE}
        loading={loading}
      />
    </Box>
  );
}

/** A list that can't be had is no empty one: the user's money may be following somebody. */
function CopiedTraders({ copied }: { copied: ReturnType<typeof useCopySubscriptions> }) {
  const { t } = useTranslation();
  // The error is passed on only while the list isn't known, so a failed refresh doesn't replace
  // rows that were loaded before.
  const { rows, isFirstLoad, isKnown, error } = copied;
  return (
    <ScreenState
      loading={isFirstLoad}
      loadingComponent={<SkeletonCard />}
      error={isKnown ? null : error}
      onRetry={refetchFailed}
      empty={rows.length === 0}
      emptyTitle={t('copy.emptyCopies')}
      emptyDescription={t('copy.emptyCopiesHint')}
    >
      <Box gap="space3">
        {rows.map((subscription) => (
          <CopiedTraderCard key={subscription.id} subscription={subscription} />
        ))}
      </Box>
    </ScreenState>
  );
}
