/*
 * Connects the address of a contest entry to the view of its team. RevealedTeam supplies the data,
 * and the function inside it picks out what concerns this entry: its leaderboard row, or null if
 * there is none, and whether it is among the user's own entries. The view doesn't navigate to the
 * comparison itself but calls back here, where the link is put together.
 */
import { useTranslation } from 'react-i18next';

import { fantasyCompareHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { FantasyEntryTeamView } from './FantasyEntryTeamView';
import { type EntryAddress, RevealedTeam } from './RevealedTeam';

/** The team behind an entry, once the match has begun. */
export function FantasyEntryTeamScreen(address: EntryAddress) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // The entry number selects the row and the ownership, and together with the contest number it
  // forms the comparison link.
  const { contestNo, entryNo } = address;
  return (
    <StackSubScreen title={t('fantasy.teamPreview')}>
      <Box padding="pageGutter">
        <RevealedTeam {...address}>
          {({ detail, team, squad, sideOrder, matchId }) => (
            <FantasyEntryTeamView
              row={detail.leaderboard.find((row) => row.entryNo === entryNo) ?? null}
              team={team}
              squad={squad}
              sideOrder={sideOrder}
              cricketMatchId={matchId}
              isMine={detail.myEntries.some((entry) => entry.entryNo === entryNo)}
              onCompare={() => push(fantasyCompareHref(contestNo, entryNo, matchId))}
            />
          )}
        </RevealedTeam>
      </Box>
    </StackSubScreen>
  );
}
