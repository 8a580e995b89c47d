/*
 * Draws the user's matches below a row of tabs, one group at a time. All matches come from a
 * single read that isn't told the segment; the stored tab name then picks the group that the list
 * gets. Loading, failure and emptiness are shown in the list's empty slot, so the tabs above stay
 * in place whatever the read does.
 */
import { useCallback, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { useRouter } from 'expo-router';

import { useFantasyMyContestsSegment, useUiActions } from '@/core/store/ui';
import { FeedList } from '@/features/feed/FeedList';
import { FANTASY_HREF } from '@/navigation/links';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { TabScreen } from '@/ui/frames/TabScreen';
import { Box } from '@/ui/primitives';

import type { FantasyMyMatch } from '../data/matches';
import { groupMyMatchesByStatus, MY_CONTESTS_SEGMENTS } from '../data/phases';
import { useFantasyMyMatches } from '../data/reads';
import { estimateFantasyChromeBody, FantasyHomeChrome } from '../home/FantasyHomeChrome';
import { useOpenFantasyMatch } from '../home/useOpenFantasyMatch';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyUnderlineTabs } from '../kit/FantasyUnderlineTabs';
import { MyMatchRow } from './MyMatchRow';

/**
 * Kept outside the component so that the list gets the same function at each render.
 */
const keyOf = ({ cricketMatchId }: FantasyMyMatch) => cricketMatchId;

/** The matches in which the user plays or has played. */
export function FantasyContestsScreen() {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors } = useTheme();
  const router = useRouter();
  const openMatch = useOpenFantasyMatch();
  const { setFantasyMyContestsSegment } = useUiActions();
  const stored = useFantasyMyContestsSegment();
  // The stored name is looked up among the known segments, so `groups` is never indexed with a
  // stale or unknown one; anything else becomes 'upcoming'.
  const segment = MY_CONTESTS_SEGMENTS.find((name) => name === stored) ?? 'upcoming';
  const { matches, loading, error, refetch } = useFantasyMyMatches();
  const groups = useMemo(() => groupMyMatchesByStatus(matches), [matches]);
  // Asks about all the matches, not the chosen group. With three matches in one group, another
  // group's tab is empty but `holdsNone` is false, so that tab shows neither the first load nor
  // its error.
  const holdsNone = matches.length === 0;
  // True only for a load while matches are held. A load with none held is shown by
  // `FantasyListState` instead, so the two signs of loading don't appear together.
  const pull = useUserRefresh(loading && !holdsNone, () => void refetch());
  // `MyMatchRow` is memoised, so it gets `openMatch` itself; a new closure for each row would make
  // every row draw again.
  const renderRow = useCallback(
    ({ item }: { item: FantasyMyMatch }) => (
      <Box paddingHorizontal="pageGutter">
        <MyMatchRow match={item} onOpen={openMatch} />
      </Box>
    ),
    [openMatch],
  );

  // The props handed over by `TabScreen` are spread first, so the ones written out after them win
  // where names meet.
  return (
    <TabScreen
      showHeader={false}
      overlayHeader={<FantasyHomeChrome title={t('fantasy.myContests')} />}
      overlayHeaderEstimatedHeight={estimateFantasyChromeBody(rs)}
      statusBarFillColor={colors.surfacePage}
      statusBarFillColorScrolled={colors.surfaceCard}
      {...pull}
      renderList={(list) => (
        <FeedList
          {...list}
          data={groups[segment]}
          renderItem={renderRow}
          keyExtractor={keyOf}
          ItemSeparatorComponent={Gap}
          ListHeaderComponent={
            <Box paddingTop="space2" paddingBottom="space3" paddingHorizontal="pageGutter">
              <FantasyUnderlineTabs
                tabs={MY_CONTESTS_SEGMENTS.map((key) => ({ key, label: t(`fantasy.${key}`) }))}
                active={segment}
                onSelect={setFantasyMyContestsSegment}
              />
            </Box>
          }
          ListEmptyComponent={
            <Box paddingHorizontal="pageGutter">
              <FantasyListState
                loading={loading && holdsNone}
                error={holdsNone && error}
                empty={!loading && !error}
                emptyTitle={t('fantasy.emptyMyContests')}
                emptyBody={t('fantasy.emptyMyContestsBody')}
                emptyAction={
                  <Button title={t('fantasy.joinAContest')} onPress={() => router.navigate(FANTASY_HREF)} />
                }
              />
            </Box>
          }
        />
      )}
    />
  );
}

/**
 * Declared once at module level: a component created inside the screen would be a new type at each
 * render, and React would mount all separators again. It is read only during rendering, so it may
 * stand below its use.
 */
const Gap = () => <Box height={8} />;
