/*
 * Joins two reads for one player's page: the player, and the squad of the match. Only the player
 * decides whether the page or its loading and error state is shown; the squad merely serves to
 * order the sides.
 */
import { useTranslation } from 'react-i18next';

import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchPlayers, useFantasyPlayer } from '../data/reads';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import { FantasyPlayerInfoView } from './FantasyPlayerInfoView';

/**
 * One shared array: `?? []` would hand the hook a new one at each render while the squad is
 * missing.
 */
const NO_PLAYERS: FantasyPlayer[] = [];

interface Props {
  cricketMatchId: string;
  pid: string;
}

/** One player's fantasy record, as somebody who picks a team wants to know it. */
export function FantasyPlayerInfoScreen({ cricketMatchId, pid }: Props) {
  const { t } = useTranslation();
  const { player, loading, error } = useFantasyPlayer(cricketMatchId, pid);
  const { squad } = useFantasyMatchPlayers(cricketMatchId);
  const sideOrder = useFantasySideOrder(cricketMatchId, squad?.players ?? NO_PLAYERS);
  // The player is tested first, so one already held stays on screen during a later load or
  // failure.
  return (
    <StackSubScreen title={t('fantasy.playerInfo')}>
      {player ? (
        <FantasyPlayerInfoView player={player} sideOrder={sideOrder} />
      ) : (
        <Box paddingHorizontal="pageGutter" paddingTop="space4">
          <FantasyListState loading={loading} error={error} />
        </Box>
      )}
    </StackSubScreen>
  );
}
