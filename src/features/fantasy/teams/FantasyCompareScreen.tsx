import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { type FantasyContestStanding, knownRank } from '../data/entries';
import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchPlayers } from '../data/reads';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import { compareTeams } from './compareTeams';
import { FantasyCompareView, type TeamOwner } from './FantasyCompareView';
import { BLOCKED_COPY, useContestTeamAccess } from './useContestTeamAccess';

interface Props {
  contestNo: string;
  entryNo: string;
  cricketMatchId: string | null;
}

const NO_PLAYERS: FantasyPlayer[] = [];

const ownerOf = (
  row: FantasyContestStanding | undefined,
  name: string,
  teamLabel: string | undefined,
): TeamOwner => ({
  name: row?.displayName || name,
  teamLabel: row?.teamLabel || teamLabel || null,
  avatarUrl: row?.avatarUrl ?? null,
  rank: knownRank(row?.rank),
});

/** The user's best team in a contest beside another one. */
export function FantasyCompareScreen({ contestNo, entryNo, cricketMatchId }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const access = useContestTeamAccess(contestNo, cricketMatchId, entryNo);
  const { contest, detail, pollMs, matchId, mine, theirs, blocked } = access;
  const { squad, error: squadError, refetch: refetchSquad } = useFantasyMatchPlayers(matchId, { pollMs });
  const sideOrder = useFantasySideOrder(matchId, squad?.players ?? NO_PLAYERS);
  const { team } = theirs;

  const comparison = useMemo(() => {
    if (!mine || !team || !squad) return null;
    return compareTeams(mine, team, new Map(squad.players.map((one) => [one.pid, one])), squad.rules);
  }, [mine, team, squad]);

  function failure() {
    if (!detail) return contest.error;
    if (blocked || comparison) return null;
    return theirs.error ?? (squad ? null : squadError);
  }
  const error = failure();
  const copy = BLOCKED_COPY[blocked ?? 'hidden'];
  const rowOf = (wanted: string | undefined) => detail?.leaderboard.find((row) => row.entryNo === wanted);
  return (
    <StackSubScreen title={t('fantasy.compareTitle')}>
      <Box style={{ padding: rs(16), paddingBottom: rs(32) }}>
        <FantasyListState
          loading={!comparison && !blocked && !error}
          error={error}
          onRetry={() => {
            void contest.refetch();
            void theirs.refetch();
            void refetchSquad();
          }}
          empty={blocked !== null}
          emptyTitle={t(copy.title)}
          emptyBody={t(copy.body)}
        >
          {comparison && (
            <FantasyCompareView
              comparison={comparison}
              mine={ownerOf(rowOf(mine?.entryNo), t('fantasy.compareYou'), mine?.teamLabel)}
              theirs={ownerOf(rowOf(entryNo), '–', team?.teamLabel)}
              sideOrder={sideOrder}
            />
          )}
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}
