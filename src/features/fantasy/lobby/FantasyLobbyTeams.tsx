/*
 * Lists the teams saved for a match and lets the user preview, edit or copy them, or begin a new
 * one. A saved team holds only player ids, so two reads have to come together: the teams, and the
 * match's squad, from which each card's view is built. Copying goes through useCopyTeam, which
 * saves the same lineup again and tells the outcome in a toast.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { useStableCallback } from '@/core/useStableCallback';
import { fantasyPreviewHref, fantasyTeamHref } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Button } from '@/ui/buttons/Button';
import { tellChange } from '@/ui/doubleTap';
import { Box } from '@/ui/primitives';

import { FantasyTeamCard } from '../contest/FantasyTeamCard';
import { fantasyFailureMessage } from '../data/failures';
import { useSaveFantasyTeam } from '../data/mutations';
import type { FantasyPlayer } from '../data/players';
import { useFantasyMatchPlayers, useFantasyMatchTeams } from '../data/reads';
import { buildTeamView, type FantasyTeam } from '../data/teamRules';
import { FantasyListState } from '../kit/FantasyListState';
import { useFantasySideOrder } from '../kit/useFantasySideOrder';

interface Props {
  cricketMatchId: string;
  locked: boolean;
}

/**
 * One array for every render without a squad. A fresh [] each time would count as a change and
 * make the memo below build all views again.
 */
const NO_PLAYERS: FantasyPlayer[] = [];

/** The teams that the user has saved for a match. */
export function FantasyLobbyTeams({ cricketMatchId, locked }: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const { teams, loading, error } = useFantasyMatchTeams(cricketMatchId);
  const match = useFantasyMatchPlayers(cricketMatchId);
  const players = match.squad?.players ?? NO_PLAYERS;
  const sideOrder = useFantasySideOrder(cricketMatchId, players);
  // The map finds a player by pid without searching the squad for each place in each team. Views
  // are built again only when the teams, the players or the order of the sides change.
  const cards = useMemo(() => {
    const pool = new Map(players.map((player) => [player.pid, player]));
    return teams.map((team) => ({ team, view: buildTeamView(team, pool, sideOrder) }));
  }, [teams, players, sideOrder]);
  const copy = useCopyTeam(cricketMatchId, teams);
  const preview = useStableCallback((teamNo: string) => push(fantasyPreviewHref(cricketMatchId, teamNo)));
  const edit = useStableCallback((teamNo: string) => push(fantasyTeamHref(cricketMatchId, teamNo)));

  // Decides whose error is shown. With no teams it is that of the teams read; with teams, that of
  // the squad read, and only while there is no squad, so a later failure leaves the cards in
  // place.
  const isEmpty = teams.length === 0;
  return (
    <FantasyListState
      loading={(loading && isEmpty) || (match.loading && !match.squad)}
      // Without the squad a card would say that its team has no players.
      error={isEmpty ? error : !match.squad && match.error}
      empty={isEmpty}
      emptyTitle={t('fantasy.emptyTeams')}
      emptyBody={t('fantasy.emptyTeamsBody')}
    >
      <Box gap="space3">
        {cards.map(({ team, view }) => (
          <FantasyTeamCard
            key={team.teamNo}
            team={team}
            view={view}
            sideOrder={sideOrder}
            locked={locked}
            onPreview={preview}
            onEdit={edit}
            onClone={copy}
          />
        ))}
        {!locked && (
          <Button
            variant="secondary"
            icon="plus"
            title={t('fantasy.createTeamN', { n: teams.length + 1 })}
            onPress={() => push(fantasyTeamHref(cricketMatchId))}
          />
        )}
      </Box>
    </FantasyListState>
  );
}

/** Saves a team once more, as a new one. */
function useCopyTeam(cricketMatchId: string, teams: readonly FantasyTeam[]) {
  const { t } = useTranslation();
  const toast = useToast();
  const save = useSaveFantasyTeam(cricketMatchId);
  // One function serves all cards, so it is given the number and looks the team up when it is
  // pressed.
  return useStableCallback(async (teamNo: string) => {
    const team = teams.find((one) => one.teamNo === teamNo);
    // The list may have changed since the card was drawn; without the team there is nothing to
    // copy.
    if (!team) return;
    const { lineup, captainPid, viceCaptainPid } = team;
    try {
      // Null stands where the number of an existing team would go, which makes this a new team.
      // Captain and vice-captain are taken over with the lineup.
      const copied = await save(null, { pids: lineup, captainPid, viceCaptainPid });
      // A save that gives nothing back ends without a toast. One that throws is reported below.
      if (!copied) return;
      tellChange(); // a team can't be deleted: nobody means a second copy by tapping on
      toast.show(t('fantasy.teamCopied'), 'success');
    } catch (failure) {
      toast.show(fantasyFailureMessage(failure, t), 'error');
    }
  });
}
