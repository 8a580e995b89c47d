/*
 * Opens a fantasy contest, or the fantasy home when the address names no contest.
 */
import { Redirect } from 'expo-router';

import { FantasyContestScreen } from '@/features/fantasy/contest/FantasyContestScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyContestRoute() {
  const { contestId, cricketMatchId = null } = useFirstParams<'contestId' | 'cricketMatchId'>();
  if (!contestId) return <Redirect href={FANTASY_HREF} />;
  // The key starts a fresh screen when the contest changes; a change of match id alone keeps it.
  return <FantasyContestScreen key={contestId} contestNo={contestId} cricketMatchId={cricketMatchId} />;
}
