/*
 * Lays out the lobby as one scroll view: the head, tabs that stick to the top, and the list of the
 * active tab, with a footer below it. The chosen tab and the contest filter are kept here, while
 * data and actions come in as props. Scroll offset and head height are written by the scroll
 * view's events and read when a tab is chosen, to bring the new list to its top.
 */
import { type ReactElement, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { FooterBar } from '@/ui/frames/FooterBar';
import { Box } from '@/ui/primitives';

import { DEFAULT_FANTASY_SORT, type FantasyContest } from '../data/contests';
import type { FantasyContestType } from '../data/contestTypes';
import type { FantasyMyEntry } from '../data/entries';
import { FantasyLockBanner } from '../kit/FantasyLockBanner';
import { FantasyUnderlineTabs } from '../kit/FantasyUnderlineTabs';
import { type ContestChoice, FantasyLobbyContests } from './FantasyLobbyContests';
import { FantasyLobbyMine } from './FantasyLobbyMine';

interface Props {
  header: ReactElement;
  /** The header fills more of the width. */
  headerSnug?: boolean;
  contests: readonly FantasyContest[];
  types: readonly FantasyContestType[];
  contestsLoading: boolean;
  contestsError: unknown;
  /** The user's entries in this match. */
  mine: readonly FantasyMyEntry[];
  mineLoading: boolean;
  mineError: unknown;
  /**
   * Zero leaves the number off the tab, which is also what the screen passes while the teams
   * aren't ready.
   */
  teamCount: number;
  teamsTab: ReactElement;
  joinedCounts: ReadonlyMap<string, number>;
  canJoin: (contest: FantasyContest) => boolean;
  onOpenContest: (contestNo: string) => void;
  onJoin: (contest: FantasyContest) => void;
  onCreateTeam: () => void;
  /**
   * Puts the lock banner in the footer in place of the create button. An unlocked teams tab has no
   * footer, since that tab brings a create button of its own.
   */
  locked: boolean;
  /**
   * Goes to the lock banner and nowhere else, so it has no effect unless locked is set too.
   */
  calledOff: boolean;
  live: boolean;
  refreshing: boolean;
  onRefresh: () => void;
}

type Tab = 'contests' | 'mine' | 'teams';

/** A match's lobby: its head, and below it the contests, the user's entries or the user's teams. */
export function FantasyLobbyView({
  header,
  headerSnug = false,
  mine,
  teamCount,
  teamsTab,
  locked,
  live,
  refreshing,
  onRefresh,
  ...props
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // What the user pressed, which isn't always what is shown: during live play the contests give
  // way to the user's entries.
  const [chosen, setChosen] = useState<Tab>('contests');
  // Kept here because FantasyLobbyContests is unmounted when another tab is shown and would forget
  // its league and sort.
  const [choice, setChoice] = useState<ContestChoice>({ league: null, sort: DEFAULT_FANTASY_SORT });
  // This and the next two are refs, not state: they change while scrolling or laying out, and
  // nothing drawn depends on them, so they shouldn't cause a render.
  const scroller = useRef<ScrollView>(null);
  const scrolled = useRef(0);
  const headerHeight = useRef(0);

  // Nobody joins a match that is played. Its contests come back, still chosen, should it not be live after all.
  const tab = live && chosen === 'contests' ? 'mine' : chosen;
  // With 3 entries the label ends in "(3)"; with none it stands alone, without a "(0)".
  const counted = (label: string, count: number) => (count > 0 ? `${label} (${count})` : label);
  const tabs: { key: Tab; label: string }[] = [
    { key: 'mine', label: counted(t('fantasy.myContests'), mine.length) },
    { key: 'teams', label: counted(t('fantasy.myTeams'), teamCount) },
  ];
  // Put in front, so that the contests are the first tab when there are any to join. During live
  // play the tab is missing altogether.
  if (!live) tabs.unshift({ key: 'contests', label: t('fantasy.contests') });

  // With a head 180 high, a list scrolled to 500 jumps to 180, where the tabs are just at the top.
  // At 100 the head is still partly in view, and nothing moves.
  const choose = (next: Tab) => {
    setChosen(next);
    // Another list begins at its own top, with the tabs where they are.
    if (scrolled.current > headerHeight.current)
      scroller.current?.scrollTo({ y: headerHeight.current, animated: false });
  };

  return (
    <Box flex={1}>
      <ScrollView
        ref={scroller}
        showsVerticalScrollIndicator={false}
        stickyHeaderIndices={STICKY}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => {
          // Arrives at intervals set by scrollEventThrottle, which is exact enough for a
          // comparison made on a press.
          scrolled.current = nativeEvent.contentOffset.y;
        }}
        style={{ flex: 1 }}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: rs(24) }}
      >
        <Box
          onLayout={({ nativeEvent }) => {
            // Measured again with each layout, because the head changes its height when a skeleton
            // or a live card takes its place.
            headerHeight.current = nativeEvent.layout.height;
          }}
          paddingHorizontal={headerSnug ? 'space2' : 'pageGutter'}
          paddingTop={headerSnug ? 'space1' : 'space2'}
          paddingBottom="space2"
        >
          {header}
        </Box>
        <FantasyUnderlineTabs tabs={tabs} active={tab} onSelect={choose} />
        <Box paddingHorizontal="pageGutter" paddingTop="space3">
          {tab === 'contests' && (
            <FantasyLobbyContests
              contests={props.contests}
              types={props.types}
              loading={props.contestsLoading}
              error={props.contestsError}
              choice={choice}
              onChoose={setChoice}
              joinedCounts={props.joinedCounts}
              canJoin={props.canJoin}
              onOpen={props.onOpenContest}
              onJoin={props.onJoin}
            />
          )}
          {tab === 'mine' && (
            <FantasyLobbyMine
              entries={mine}
              loading={props.mineLoading}
              error={props.mineError}
              onOpen={props.onOpenContest}
            />
          )}
          {tab === 'teams' && teamsTab}
        </Box>
      </ScrollView>
      {(locked || tab !== 'teams') && (
        <FooterBar>
          {locked ? (
            <FantasyLockBanner calledOff={props.calledOff} />
          ) : (
            <Button size="lg" title={t('fantasy.createTeam')} onPress={props.onCreateTeam} />
          )}
        </FooterBar>
      )}
    </Box>
  );
}

/** The tabs stay at the top. */
const STICKY = [1];
