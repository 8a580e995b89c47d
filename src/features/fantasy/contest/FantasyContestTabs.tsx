/*
 * Turns a contest's detail into one scrolling list whose rows depend on the active tab. The
 * summary, the tab strip and whatever belongs to the active tab are drawn in the list's header, so
 * they scroll away with the rows. Prizes live wholly in that header, which leaves their tab
 * without rows. The rows of the other two tabs are prepared on each render, whichever tab is
 * active, by leaderboardRows and useMyEntries. The latter also supplies a sheet, mounted beside
 * the list and only while its tab is active.
 */
import { type ReactElement, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import type { FantasyContestDetail } from '../data/entries';
import type { useFantasyMatchPlayers } from '../data/reads';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyUnderlineTabs } from '../kit/FantasyUnderlineTabs';
import type { ContestRow } from './contestRow';
import { FantasyLeaderboardHeader } from './FantasyLeaderboardHeader';
import type { EntryAction } from './FantasyLeaderboardRow';
import { FantasyPrizeBreakup } from './FantasyPrizeBreakup';
import { leaderboardRows } from './leaderboardRows';
import { useMyEntries } from './useMyEntries';

type Tab = 'breakup' | 'leaderboard' | 'mine';

interface Props {
  detail: FantasyContestDetail;
  matchId: string | null;
  /**
   * Drives three things: the tab shown at first, whether standings are revealed, and, together
   * with canView, whether a download is offered.
   */
  locked: boolean;
  canSwap: boolean;
  players: ReturnType<typeof useFantasyMatchPlayers>;
  /** The user has paid to be in. */
  canView: boolean;
  downloading: boolean;
  onDownload: () => void;
  onOpenMine: EntryAction;
  onViewTeam: EntryAction;
  onCompare: EntryAction;
  /** Above the tabs; it scrolls with them. */
  summary: ReactElement;
}

/**
 * Kept outside the component so that the prizes tab hands the list the same array on each render,
 * not a new one that looks like changed data.
 */
const NO_ROWS: ContestRow[] = [];
const keyOf = ({ key }: ContestRow) => key;
const typeOf = ({ type }: ContestRow) => type;
const renderRow = ({ item }: { item: ContestRow }) => item.element;

/** A contest's prizes, its leaderboard and the user's own teams. One list holds them, so that hundreds scroll well. */
export function FantasyContestTabs({
  detail,
  matchId,
  locked,
  canSwap,
  players,
  canView,
  downloading,
  onDownload,
  onOpenMine,
  onViewTeam,
  onCompare,
  summary,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { contest, myEntries, leaderboard } = detail;
  // Null means the user hasn't picked a tab. The default is therefore worked out anew on each
  // render, and an untouched screen moves from prizes to leaderboard when locked turns true.
  const [chosen, choose] = useState<Tab | null>(null);
  const hasEntries = myEntries.length > 0;
  const wanted = chosen ?? (locked ? 'leaderboard' : 'breakup');
  // If the user chose 'mine' and the entries are gone after a reload, prizes are shown, since that
  // tab is no longer in the strip. The choice itself stays, so the tab comes back with the
  // entries.
  const active = wanted === 'mine' && !hasEntries ? 'breakup' : wanted;
  const tabs: { key: Tab; label: string }[] = [
    { key: 'breakup', label: t('fantasy.winningBreakup') },
    { key: 'leaderboard', label: t('fantasy.leaderboard') },
  ];
  if (hasEntries) tabs.push({ key: 'mine', label: t('fantasy.yourTeams') });

  // Without the players nobody can say who is in a team.
  const areTeamsLost = Boolean(players.error) && !players.squad && !players.loading;
  const mine = useMyEntries({
    contestNo: contest.contestNo,
    cricketMatchId: matchId,
    entries: myEntries,
    players: players.squad?.players ?? null,
    areTeamsLost,
    canSwap,
  });
  // An entry without a number adds nothing to the set, because flatMap drops the empty array put
  // in its place.
  const board = leaderboardRows({
    rows: leaderboard,
    mineEntryNos: new Set(myEntries.flatMap(({ entryNo }) => entryNo || [])),
    revealed: locked,
    canView,
    onOpenMine,
    onViewTeam,
    onCompare,
  });
  return (
    <>
      <FeedList
        data={{ breakup: NO_ROWS, leaderboard: board, mine: mine.rows }[active]}
        renderItem={renderRow}
        keyExtractor={keyOf}
        getItemType={typeOf}
        maintainVisibleContentPosition={KEEP_OFFSET}
        ListHeaderComponent={
          <>
            {summary}
            <FantasyUnderlineTabs tabs={tabs} active={active} onSelect={choose} />
            {active === 'breakup' && <FantasyPrizeBreakup contest={contest} />}
            {active === 'mine' && areTeamsLost && (
              <Box padding="pageGutter">
                <FantasyListState loading={false} error={players.error} />
              </Box>
            )}
            {active === 'leaderboard' && (
              <FantasyLeaderboardHeader
                count={leaderboard.length}
                revealed={locked}
                onDownload={locked && canView ? onDownload : undefined}
                downloading={downloading}
              />
            )}
          </>
        }
        contentContainerStyle={{ paddingBottom: rs(24) }}
      />
      {active === 'mine' && mine.sheet}
    </>
  );
}
