/*
 * Shows a player within a cricket match.
 */
import { Redirect } from 'expo-router';

import { FantasyPlayerInfoScreen } from '@/features/fantasy/player/FantasyPlayerInfoScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyPlayerRoute() {
  const { cricketMatchId, pid } = useFirstParams<'cricketMatchId' | 'pid'>();
  // The match and the player are needed together; if either is missing or empty, the fantasy home
  // opens instead.
  if (!cricketMatchId || !pid) return <Redirect href={FANTASY_HREF} />;
  return <FantasyPlayerInfoScreen cricketMatchId={cricketMatchId} pid={pid} />;
}
