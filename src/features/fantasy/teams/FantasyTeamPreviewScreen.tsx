/*
 * Shows a team the user has saved for a match, with its total, the pitch and a dialog for the
 * pressed player. The squad and the saved teams are read separately, and the content appears once
 * both the squad and the wanted team are there. The squad in turn decides how often it is read
 * again and, with its deadline, whether the team can still be edited. Once the match is locked, a
 * notice takes the place of the edit button.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useDeadlinePassed } from '@/core/useDeadlinePassed';
import { fantasyTeamHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useLayoutDimensions, useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Icon, Text } from '@/ui/primitives';

import { FantasyTeamStats } from '../builder/FantasyTeamStats';
import { formatMatchDetail } from '../data/format';
import { fantasyScreenPollMs, isFantasyMatchLocked, isFantasyMatchOver } from '../data/matchState';
import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchPlayers, useFantasyMatchTeams } from '../data/reads';
import { buildTeamView, teamPoints } from '../data/teamRules';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';
import type { FantasyDisplayMode } from '../kit/TeamPieces';
import { FantasyPitchPreview } from './FantasyPitchPreview';
import { FantasyPlayerModal } from './FantasyPlayerModal';
import { usePitchDetail } from './usePitchDetail';

/**
 * One shared array, so that the side order hook gets the same reference on each render before the
 * squad arrives; a literal in its place would be new every time.
 */
const NO_PLAYERS: FantasyPlayer[] = [];

/** One of the user's own teams on the ground. */
export function FantasyTeamPreviewScreen({
  cricketMatchId,
  teamNo,
}: {
  cricketMatchId: string;
  teamNo: string;
}) {
  const { t } = useTranslation();
  const rs = useRs();
  // Sizes the pitch, which gets the height less 250, held between 520 and 600: a height of 800
  // gives 550, one of 700 gives 520 and one of 900 gives 600.
  const { height } = useLayoutDimensions();
  const { push } = useNavigationGuard();
  // The interval depends on the squad, and reading the squad needs the interval. State breaks the
  // circle: the first read starts with 0, and the value is corrected once a squad is known.
  const [pollMs, setPollMs] = useState(0);
  // Loading and errors from here count just as long as there is no squad, so a repeated read, even
  // a failed one, leaves the team on screen.
  const { squad, loading, error } = useFantasyMatchPlayers(cricketMatchId, { pollMs });
  const saved = useFantasyMatchTeams(cricketMatchId);
  // Null while the teams load and also when no team has this number; in the second case the empty
  // state appears.
  const team = saved.teams.find((one) => one.teamNo === teamNo) ?? null;
  // Locks the screen when the deadline passes while it is open, without waiting for the next read
  // of the squad.
  const hasClosed = useDeadlinePassed(squad?.lineupLockAt);
  // Besides the button this governs the total: before the lock a total of 0 is withheld,
  // afterwards it is shown as 0.
  const locked = isFantasyMatchLocked(squad) || hasClosed;
  const wantedPollMs = fantasyScreenPollMs(squad);
  // Sets state during rendering, upon which React renders again at once with the new interval. The
  // comparison is essential, as an unconditional call would loop without end.
  if (wantedPollMs !== pollMs) setPollMs(wantedPollMs);
  const players = squad?.players ?? NO_PLAYERS;
  const sideOrder = useFantasySideOrder(cricketMatchId, players);
  const [mode, setMode] = useState<FantasyDisplayMode>('points');
  // Keeps the player as pressed; the dialog shows this copy until it is closed.
  const [chosen, setChosen] = useState<FantasyPlayer | null>(null);
  const detailOf = usePitchDetail(mode, team, squad?.rules ?? null);

  // View and total come from the same team and squad in one step, so they can't be out of step.
  // Null until both are present, which the list state below treats as empty.
  const seen = useMemo(() => {
    if (!team || !squad) return null;
    const pool = new Map(squad.players.map((player) => [player.pid, player]));
    // Pids that the squad doesn't contain are dropped, as flatMap removes the empty array: eleven
    // pids with one unknown leave ten players to score.
    const scored = team.lineup
      .flatMap((pid) => pool.get(pid) ?? [])
      .map(({ pid: id, points }) => ({ id, points }));
    return {
      view: buildTeamView(team, pool, sideOrder),
      total: teamPoints(scored, team.captainPid, team.viceCaptainPid, squad.rules),
    };
  }, [team, squad, sideOrder]);

  // Missing parts are filtered out before joining, so no separator is left dangling. If nothing
  // remains, the empty string is turned into undefined below.
  const subtitle = [team?.label, formatMatchDetail(squad) ?? squad?.tournamentName]
    .filter(Boolean)
    .join(' · ');
  return (
    <StackSubScreen title={t('fantasy.teamPreview')} subtitle={subtitle || undefined}>
      <Box paddingHorizontal="pageGutter" paddingTop="space3" style={{ gap: rs(10) }}>
        <FantasyListState
          loading={(loading && !squad) || (saved.loading && !team)}
          error={(squad ? null : error) ?? (team ? null : saved.error)}
          empty={!seen}
          emptyTitle={t('fantasy.emptyTeams')}
          emptyBody={t('fantasy.emptyTeamsBody')}
        >
          {seen && squad && team && (
            <>
              <FantasyTeamStats
                view={seen.view}
                rules={squad.rules}
                displayMode={mode}
                onToggleDisplayMode={() => setMode(mode === 'points' ? 'credits' : 'points')}
                totalPoints={locked || seen.total > 0 ? seen.total : undefined}
              />
              {seen.view.missing > 0 && (
                <Text variant="caption" color="no700">
                  {t('fantasy.teamMissingPlayers', { count: seen.view.missing })}
                </Text>
              )}
              <FantasyPitchPreview
                view={seen.view}
                sideOrder={sideOrder}
                detailOf={detailOf}
                onPlayerPress={setChosen}
                minHeight={Math.max(520, Math.min(600, height - 250))}
              />
              {locked ? (
                <LockedLine isOver={isFantasyMatchOver(squad)} />
              ) : (
                <Button
                  title={t('fantasy.editTeam')}
                  onPress={() => push(fantasyTeamHref(cricketMatchId, teamNo))}
                />
              )}
              <FantasyPlayerModal
                player={chosen}
                onClose={() => setChosen(null)}
                cricketMatchId={cricketMatchId}
                sideOrder={sideOrder}
                captainPid={team.captainPid}
                viceCaptainPid={team.viceCaptainPid}
                rules={squad.rules}
              />
            </>
          )}
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}

/**
 * Stands where the edit button was. While the match isn't over, it adds that the points are still
 * being updated.
 */
function LockedLine({ isOver }: { isOver: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="space2"
      padding="space3"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Icon name="lock" size={rs(14)} color="textSecondary" />
      <Text variant="captionStrong" color="textSecondary" flexShrink={1}>
        {isOver
          ? t('fantasy.matchLocked')
          : `${t('fantasy.matchLocked')} · ${t('fantasy.livePointsUpdating')}`}
      </Text>
    </Box>
  );
}
