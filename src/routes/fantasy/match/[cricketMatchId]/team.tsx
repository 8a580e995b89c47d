/*
 * Opens the team builder for a cricket match, with or without a team or a contest to join.
 */
import { Redirect } from 'expo-router';

import { FantasyTeamScreen } from '@/features/fantasy/builder/FantasyTeamScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyTeamRoute() {
  const { cricketMatchId, teamNo, joinContest } = useFirstParams<
    'cricketMatchId' | 'teamNo' | 'joinContest'
  >();
  // Just the match id is required; an empty `teamNo` or `joinContest` is passed on as null.
  if (!cricketMatchId) return <Redirect href={FANTASY_HREF} />;
  return (
    <FantasyTeamScreen
      cricketMatchId={cricketMatchId}
      teamNo={teamNo || null}
      joinContestNo={joinContest || null}
    />
  );
}
