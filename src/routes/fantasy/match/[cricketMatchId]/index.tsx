/*
 * Opens the lobby of a cricket match.
 */
import { Redirect } from 'expo-router';

import { FantasyLobbyScreen } from '@/features/fantasy/lobby/FantasyLobbyScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyMatchRoute() {
  const { cricketMatchId } = useFirstParams<'cricketMatchId'>();
  // A missing or empty match id leads to the fantasy home, so the lobby always gets a non-empty
  // one.
  if (!cricketMatchId) return <Redirect href={FANTASY_HREF} />;
  return <FantasyLobbyScreen cricketMatchId={cricketMatchId} />;
}
