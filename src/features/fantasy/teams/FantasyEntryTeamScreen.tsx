import { useTranslation } from 'react-i18next';

import { fantasyCompareHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchPlayers } from '../data/reads';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import { FantasyEntryTeamView } from './FantasyEntryTeamView';
import { BLOCKED_COPY, useContestTeamAccess } from './useContestTeamAccess';

interface Props {
  contestNo: string;
  entryNo: string;
  cricketMatchId: string | null;
}

const NO_PLAYERS: FantasyPlayer[] = [];

/** The team behind an entry, once the match has begun. */
export function FantasyEntryTeamScreen({ contestNo, entryNo, cricketMatchId }: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const access = useContestTeamAccess(contestNo, cricketMatchId, entryNo);
  const { contest, detail, pollMs, matchId, theirs, blocked } = access;
  const { squad, error: squadError, refetch: refetchSquad } = useFantasyMatchPlayers(matchId, { pollMs });
  const sideOrder = useFantasySideOrder(matchId, squad?.players ?? NO_PLAYERS);
  const { team } = theirs;
  const isThere = team !== null && squad !== null;

  function failure() {
    if (!detail) return contest.error;
    if (blocked || isThere) return null;
    return theirs.error ?? (squad ? null : squadError);
  }
  const error = failure();
  const copy = BLOCKED_COPY[blocked ?? 'hidden'];
  return (
    <StackSubScreen title={t('fantasy.teamPreview')}>
      <Box padding="pageGutter">
        <FantasyListState
          loading={!isThere && !blocked && !error}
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
          {team && squad && matchId && (
            <FantasyEntryTeamView
              row={detail?.leaderboard.find((row) => row.entryNo === entryNo) ?? null}
              team={team}
              squad={squad}
              sideOrder={sideOrder}
              cricketMatchId={matchId}
              isMine={detail?.myEntries.some((entry) => entry.entryNo === entryNo) ?? false}
              onCompare={() => push(fantasyCompareHref(contestNo, entryNo, matchId))}
            />
          )}
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}
