/*
 * Shows the profile of one user as the header of a list whose rows are that user's closed
 * positions. The profile is found by user number or username, and the number feeds the positions
 * here and the chart and stats in ProfileTop. Guests are sent to sign in, and a 403 or 404
 * replaces the whole screen, while other errors leave the list in place.
 */
import type { ListRenderItem } from '@shopify/flash-list';
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { invalidateProfilePages } from '@/api/invalidation';
import type { PlPeriod, PublicProfile } from '@/api/profiles';
import { useProfilePlHistory, useProfileStats, usePublicProfile } from '@/api/usePublicProfiles';
import { ApiError } from '@/core/errors';
import { useIsAuthenticated } from '@/core/store/auth';
import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { type ClosedHolding, closedHoldingKey } from '@/features/portfolio/closedHoldings';
import { ClosedPortfolioRow } from '@/features/portfolio/ClosedPortfolioRow';
import { HoldingRowSkeleton } from '@/features/portfolio/HoldingRowSkeleton';
import { SIGN_IN_HREF } from '@/navigation/links';
import { useRs, useTheme } from '@/theme/theme';
import { publicDisplayName } from '@/ui/badges/profileTexts';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { ProfileActions } from './ProfileActions';
import { ProfileCounts } from './ProfileCounts';
import { ProfileHeader } from './ProfileHeader';
import { ProfilePerformanceCard } from './ProfilePerformanceCard';
import { useProfileClosedPositions } from './useProfileClosedPositions';

interface Props {
  userNo?: string;
  username?: string;
}

/**
 * One array for every render, so the list does not take a new empty one for new data.
 */
const NO_ROWS: ClosedHolding[] = [];

/** The answers that hold also against a profile that was shown before. */
const CLOSED_BY_STATUS = {
  403: { title: 'profile.profilePrivate', hint: 'profile.profilePrivateHint', icon: 'lock' },
  404: { title: 'profile.userNotFound', hint: 'profile.userNotFoundHint', icon: 'users' },
} as const;

/**
 * The cast hides that other statuses have no entry: 403 finds the lock, 500 gives undefined and
 * the screen goes on as usual.
 */
const closedBy = (error: Error | null) =>
  error instanceof ApiError ? CLOSED_BY_STATUS[error.status as keyof typeof CLOSED_BY_STATUS] : undefined;

/** What everybody who has an account may see of a user. */
export function CommunityProfileScreen(subject: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const { profile, loading, error } = usePublicProfile(subject);
  // The number the profile carries wins over the one passed in. Opened by username, the screen has
  // none until the profile is there.
  const userNo = profile?.userNo || subject.userNo || '';
  const closedPositions = useProfileClosedPositions(userNo);
  const pull = useUserRefresh(loading, invalidateProfilePages);
  // The first return comes only here, below the hooks, because React needs the same hooks in the
  // same order on every render.
  if (!useIsAuthenticated()) return <Redirect href={SIGN_IN_HREF} />;

  // Looked at before the profile, so that a user who turns private vanishes even if the earlier
  // answer is still at hand.
  const closed = closedBy(error);
  if (closed) {
    return (
      <StackSubScreen title={t(closed.title)}>
        <EmptyStateCard icon={closed.icon} title={t(closed.title)} description={t(closed.hint)} />
      </StackSubScreen>
    );
  }
  // Opened by userNo, the positions can arrive before the profile; the list holds them back until
  // then. Without a profile the empty part stays blank too, as ProfileTop already shows the
  // waiting or the error. An error of the positions counts only while no answer is known: if a
  // later refetch fails on an empty list, NoPositions stays.
  return (
    <StackSubScreen title={profile ? publicDisplayName(profile) : t('common.user')} hideHeader scroll={false}>
      <FeedList
        data={profile ? closedPositions.holdings : NO_ROWS}
        renderItem={renderHolding}
        keyExtractor={closedHoldingKey}
        maintainVisibleContentPosition={KEEP_OFFSET}
        refreshControl={<RefreshControl {...pull} />}
        contentContainerStyle={{ paddingHorizontal: spacing.pageGutter, paddingBottom: spacing.space6 }}
        ListHeaderComponent={<ProfileTop userNo={userNo} profile={profile} loading={loading} error={error} />}
        ListEmptyComponent={
          profile ? (
            <ScreenState
              loading={closedPositions.loading}
              loadingComponent={<HoldingRowSkeleton isLast />}
              error={closedPositions.isKnown ? null : closedPositions.error}
              onRetry={refetchFailed}
            >
              <NoPositions />
            </ScreenState>
          ) : undefined
        }
      />
    </StackSubScreen>
  );
}

const renderHolding: ListRenderItem<ClosedHolding> = ({ item }) => <ClosedPortfolioRow item={item} />;

interface TopProps {
  /** Known before the profile when the screen was opened by it; the figures are then on their way already. */
  userNo: string;
  profile: PublicProfile | null;
  loading: boolean;
  error: Error | null;
}

/**
 * The hooks run before the check for a profile, which lets a known userNo start the figures at
 * once. The period is state of this header, so a change renders the header and not the whole
 * screen.
 */
function ProfileTop({ userNo, profile, loading, error }: TopProps) {
  const [period, setPeriod] = useState<PlPeriod>('1M');
  const { data: pl } = useProfilePlHistory(userNo, period);
  const { stats } = useProfileStats(userNo);
  if (!profile) {
    return (
      <ScreenState loading={loading} loadingComponent={<Waiting />} error={error} onRetry={refetchFailed} />
    );
  }
  return (
    <Box gap="space4" paddingBottom="space4">
      <ProfileHeader profile={profile} />
      <ProfileActions profile={profile} />
      <ProfileCounts profile={profile} />
      <ProfilePerformanceCard pl={pl} stats={stats} period={period} onPeriodChange={setPeriod} />
      <Quote />
    </Box>
  );
}

/**
 * The mark has a line height of 40 in a box of 24, so the tall glyph does not stretch the card; it
 * is decoration and hidden from screen readers.
 */
function Quote() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Card flexDirection="row" gap="space3">
      <Text variant="heroValue" color="brand600" aria-hidden style={{ lineHeight: rs(40), height: rs(24) }}>
        “
      </Text>
      <Text variant="body" flex={1} fontStyle="italic">
        {t('profile.tradingQuote')}
      </Text>
    </Card>
  );
}

function NoPositions() {
  const { t } = useTranslation();
  return (
    <Card alignItems="center" gap="space2" paddingVertical="space8">
      <Icon name="portfolio" size={useRs()(28)} color="textPlaceholder" />
      <Text variant="cardTitle" role="heading" textAlign="center">
        {t('profile.emptyPositions')}
      </Text>
      <Text variant="body" color="textSecondary" textAlign="center">
        {t('profile.emptyPositionsHint')}
      </Text>
    </Card>
  );
}

/**
 * The circle has the 72 of the avatar in ProfileHeader, so little moves when the profile comes in.
 */
function Waiting() {
  const rs = useRs();
  return (
    <Box flexDirection="row" gap="space4">
      <SkeletonBlock width={rs(72)} height={rs(72)} borderRadius="full" />
      <Box flex={1} justifyContent="center" gap="space3">
        <SkeletonBlock width="50%" height={rs(18)} />
        <SkeletonBlock width="80%" height={rs(14)} />
      </Box>
    </Box>
  );
}
