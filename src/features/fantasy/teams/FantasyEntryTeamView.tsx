/*
 * Shows an entry's team on the pitch under a header, with a dialog for the player who was pressed.
 * Two pieces of state steer it: the display mode, shared by the header's toggle and the details
 * under the names, and the chosen player, whose presence opens the dialog. Everything else is
 * derived from the props.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

import type { FantasyContestStanding } from '../data/entries';
import type { FantasyPlayer, FantasySquad } from '../data/players';
import { buildTeamView, type FantasyEntryTeam } from '../data/teamRules';
import type { FantasyDisplayMode } from '../kit/TeamPieces';
import { EntryHeader } from './EntryHeader';
import { FantasyPitchPreview } from './FantasyPitchPreview';
import { FantasyPlayerModal } from './FantasyPlayerModal';
import { usePitchDetail } from './usePitchDetail';

interface Props {
  /**
   * Null when the entry has no row on the leaderboard.
   */
  row: FantasyContestStanding | null;
  team: FantasyEntryTeam;
  squad: FantasySquad;
  sideOrder: readonly string[];
  cricketMatchId: string;
  /**
   * Hides the button that compares this team with the user's.
   */
  isMine: boolean;
  onCompare: () => void;
}

export function FantasyEntryTeamView({
  row,
  team,
  squad,
  sideOrder,
  cricketMatchId,
  isMine,
  onCompare,
}: Props) {
  const { t } = useTranslation();
  const [mode, setMode] = useState<FantasyDisplayMode>('points');
  // Holds the player as they were when pressed. The dialog looks the pid up in the squad again, so
  // it shows fresh points if the squad is reloaded while it is open; this copy serves if the
  // player is no longer there.
  const [chosen, setChosen] = useState<FantasyPlayer | null>(null);
  // The lineup is resolved through a map by pid, rebuilt when team, squad or side order changes
  // but not on a mere change of mode.
  const view = useMemo(
    () => buildTeamView(team, new Map(squad.players.map((player) => [player.pid, player])), sideOrder),
    [team, squad, sideOrder],
  );
  // Follows the mode, so the toggle in the header changes the figures on the pitch as well.
  const detailOf = usePitchDetail(mode, team, squad.rules);
  return (
    <Box gap="space3">
      <EntryHeader
        row={row}
        teamLabel={team.teamLabel}
        view={view}
        rules={squad.rules}
        displayMode={mode}
        onToggleDisplayMode={() => setMode(mode === 'points' ? 'credits' : 'points')}
      />
      {view.missing > 0 && (
        <Text variant="caption" color="no700">
          {t('fantasy.teamMissingPlayers', { count: view.missing })}
        </Text>
      )}
      <FantasyPitchPreview view={view} sideOrder={sideOrder} detailOf={detailOf} onPlayerPress={setChosen} />
      {!isMine && <Button variant="secondary" title={t('fantasy.compare')} onPress={onCompare} />}
      <FantasyPlayerModal
        player={chosen && (squad.players.find(({ pid }) => pid === chosen.pid) ?? chosen)}
        onClose={() => setChosen(null)}
        cricketMatchId={cricketMatchId}
        sideOrder={sideOrder}
        captainPid={team.captainPid}
        viceCaptainPid={team.viceCaptainPid}
        rules={squad.rules}
      />
    </Box>
  );
}
