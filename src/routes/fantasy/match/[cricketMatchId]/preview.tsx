/*
 * Previews a saved team of a cricket match.
 */
import { Redirect } from 'expo-router';

import { FantasyTeamPreviewScreen } from '@/features/fantasy/teams/FantasyTeamPreviewScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyTeamPreviewRoute() {
  const { cricketMatchId, teamNo } = useFirstParams<'cricketMatchId' | 'teamNo'>();
  // The team number is required here, unlike in the team builder's route, which opens without one.
  // Otherwise the fantasy home opens.
  if (!cricketMatchId || !teamNo) return <Redirect href={FANTASY_HREF} />;
  return <FantasyTeamPreviewScreen cricketMatchId={cricketMatchId} teamNo={teamNo} />;
}
