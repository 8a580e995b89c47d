/*
 * Shows the team behind one entry of a contest.
 */
import { Redirect } from 'expo-router';

import { FantasyEntryTeamScreen } from '@/features/fantasy/teams/FantasyEntryTeamScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyEntryTeamRoute() {
  const { contestId, entryNo, cricketMatchId } = useFirstParams<'contestId' | 'entryNo' | 'cricketMatchId'>();
  // Without a contest or an entry the user lands on the fantasy home. A missing match id doesn't
  // stop the screen, which then gets null.
  if (!contestId || !entryNo) return <Redirect href={FANTASY_HREF} />;
  return (
    <FantasyEntryTeamScreen contestNo={contestId} entryNo={entryNo} cricketMatchId={cricketMatchId || null} />
  );
}
