/*
 * Shows the ranking for a chosen period and sort, with the user's own card above the rows. Period
 * and sort are the screen's only state; useLeaderboard turns them into a snapshot, from which both
 * the rows and the own card are made. The own card is then given the name and picture of the
 * loaded profile. Whatever snapshot there is gets shown, even while a refresh runs or after one
 * has failed.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { LeaderboardPeriod, LeaderboardSort } from '@/api/leaderboard';
import { useMeProfile } from '@/api/useMeProfile';
import { useStableCallback } from '@/core/useStableCallback';
import { communityProfileHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useLayoutMetrics, useRs } from '@/theme/theme';
import { profileInitials } from '@/ui/badges/initials';
import { profileDisplayName } from '@/ui/badges/profileTexts';
import { Button } from '@/ui/buttons/Button';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { TabScreen } from '@/ui/frames/TabScreen';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { isYourEntry, type LeaderboardYou, nextLeaderboardSort } from './leaderboardModel';
import { LeaderboardRankCard, RankCardPlaceholder } from './LeaderboardRankCard';
import { LeaderboardSortToggle } from './LeaderboardSortToggle';
import { LeaderboardYouCard } from './LeaderboardYouCard';
import { useLeaderboard } from './useLeaderboard';

/**
 * The order here is the order of the segments. The satisfies clause has the compiler refuse a
 * period the API type doesn't know, while as const keeps the exact values.
 */
const PERIODS = [
  ['today', 'leaderboard.periodToday'],
  ['week', 'leaderboard.periodWeek'],
  ['month', 'leaderboard.periodMonth'],
  ['all', 'leaderboard.periodAll'],
] as const satisfies [LeaderboardPeriod, string][];

/**
 * Serve only as keys; their number is the number of grey rows.
 */
const PLACEHOLDERS = ['1', '2', '3', '4', '5', '6', '7'];

/** How traders rank over a period, with the user's own standing above them. */
export function LeaderboardScreen() {
  const { t } = useTranslation();
  const rs = useRs();
  const { pageGutter, pageTopPadding } = useLayoutMetrics();
  const { push } = useNavigationGuard();
  const [period, setPeriod] = useState<LeaderboardPeriod>('month');
  const [sort, setSort] = useState<LeaderboardSort>('accuracy');
  // The snapshot may be null while loading or after a failure, and each use below allows for it.
  const { snapshot, loading, error, refetch } = useLeaderboard(period, { sort });
  const pull = useUserRefresh(loading, refetch);
  const you = useOwnLook(snapshot?.you ?? null);
  // The podium comes first and the list goes on after it in one run of indexes, so the rows come
  // in as a single series. With a podium of three, the first of the list has index 3.
  const rows = snapshot ? [...snapshot.podium, ...snapshot.list] : [];
  // Passed to each row that has a userNo; were it new on each render, the memoized cards would all
  // be drawn again.
  const openProfile = useStableCallback((userNo: string) => void push(communityProfileHref(userNo)));

  // The cases are tried in order, and the grey rows and the error both require that there is no
  // snapshot. The text for an empty ranking is thus left for a snapshot without rows. The
  // animation key is made of period and sort alone, so fresh numbers for the same choice don't
  // make the rows come in again.
  return (
    <TabScreen {...pull}>
      <Box gap="space3" style={{ paddingHorizontal: pageGutter, paddingTop: pageTopPadding }}>
        <SegmentedControl
          options={PERIODS.map(([value, label]) => ({ value, label: t(label) }))}
          value={period}
          onChange={setPeriod}
        />
        {you && <LeaderboardYouCard you={you} sort={sort} />}
        <Box flexDirection="row" alignItems="center" justifyContent="space-between">
          <Text variant="micro" numberOfLines={1} {...LETTER_ROOM}>
            {`#  ${t('leaderboard.trader')}`}
          </Text>
          <LeaderboardSortToggle sort={sort} onPress={() => setSort(nextLeaderboardSort)} />
        </Box>
        {loading && !snapshot ? (
          <Box style={{ gap: rs(10) }}>
            {PLACEHOLDERS.map((key) => (
              <RankCardPlaceholder key={key} />
            ))}
          </Box>
        ) : error && !snapshot ? (
          <Box alignItems="center" gap="space3" paddingVertical="space6">
            <Text variant="body" color="textSecondary" textAlign="center">
              {t('leaderboard.couldNotLoad')}
            </Text>
            <Button title={t('common.tryAgain')} size="sm" onPress={refetch} />
          </Box>
        ) : rows.length > 0 ? (
          <Box style={{ gap: rs(10) }}>
            {rows.map((entry, index) => (
              <LeaderboardRankCard
                key={index} // by trader, whoever has changed places would vanish and come in again
                entry={entry}
                sortKey={sort}
                index={index}
                animationKey={`${period}-${sort}`}
                isYou={isYourEntry(you, entry)}
                onPress={entry.userNo ? openProfile : undefined}
              />
            ))}
          </Box>
        ) : (
          <Text variant="body" color="textSecondary" textAlign="center" paddingVertical="space6">
            {t('leaderboard.noRankedYet')}
          </Text>
        )}
        <Box style={{ height: rs(8) }} />
      </Box>
    </TabScreen>
  );
}

/** A picture or a name that was just saved is in the profile before the ranking knows of it. */
function useOwnLook(you: LeaderboardYou | null): LeaderboardYou | null {
  // The language is passed on to profileDisplayName, so the name follows a change of language.
  const { i18n } = useTranslation();
  const { profile } = useMeProfile();
  // Without a standing there is no card to dress up, and without a profile the ranking's own name
  // and picture do.
  if (!you || !profile) return you;
  // Rank and the other fields stay those of the ranking. An empty picture in the profile falls
  // back to the ranking's, as || passes over an empty string as well as null.
  return {
    ...you,
    name: profileDisplayName(profile, i18n.language),
    initials: profileInitials(profile),
    avatarUrl: profile.avatarUrl || you.avatarUrl,
  };
}
