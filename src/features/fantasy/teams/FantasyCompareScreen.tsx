/*
 * RevealedTeam takes the entry's address and hands both teams, the squad and the contest detail to
 * the function inside it. Comparison then has compareTeams work out the rows and totals, and finds
 * each team's owner on the leaderboard. FantasyCompareView gets the finished result and does the
 * drawing.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { type FantasyContestStanding, knownRank } from '../data/entries';
import { compareTeams } from './compareTeams';
import { FantasyCompareView, type TeamOwner } from './FantasyCompareView';
import { type EntryAddress, RevealedTeam, type ShownTeam } from './RevealedTeam';

/** The user's best team in a contest beside another one. */
export function FantasyCompareScreen(address: EntryAddress) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <StackSubScreen title={t('fantasy.compareTitle')}>
      <Box style={{ padding: rs(16), paddingBottom: rs(32) }}>
        <RevealedTeam {...address}>
          {(shown) => <Comparison {...shown} entryNo={address.entryNo} />}
        </RevealedTeam>
      </Box>
    </StackSubScreen>
  );
}

/**
 * The row is undefined when the entry isn't on the leaderboard at hand. An empty name or label
 * also falls through to the next choice because of ||, and a label that is empty everywhere ends
 * as null.
 */
const ownerOf = (row: FantasyContestStanding | undefined, name: string, teamLabel: string): TeamOwner => ({
  name: row?.displayName || name,
  teamLabel: row?.teamLabel || teamLabel || null,
  avatarUrl: row?.avatarUrl ?? null,
  rank: knownRank(row?.rank),
});

function Comparison({ detail, mine, team, squad, sideOrder, entryNo }: ShownTeam & { entryNo: string }) {
  const { t } = useTranslation();
  // Players are indexed by pid for the lookup. The rules come from the squad, so the squad as a
  // dependency covers them too.
  const comparison = useMemo(
    () => compareTeams(mine, team, new Map(squad.players.map((one) => [one.pid, one])), squad.rules),
    [mine, team, squad],
  );
  const rowOf = (wanted: string | undefined) => detail.leaderboard.find((row) => row.entryNo === wanted);
  return (
    <FantasyCompareView
      comparison={comparison}
      mine={ownerOf(rowOf(mine.entryNo), t('fantasy.compareYou'), mine.teamLabel)}
      theirs={ownerOf(rowOf(entryNo), '–', team.teamLabel)}
      sideOrder={sideOrder}
    />
  );
}
