/*
 * Opens the comparison for one entry of a contest.
 */
import { Redirect } from 'expo-router';

import { FantasyCompareScreen } from '@/features/fantasy/teams/FantasyCompareScreen';
import { FANTASY_HREF } from '@/navigation/links';
import { useFirstParams } from '@/navigation/useFirstParams';

export default function FantasyCompareRoute() {
  const { contestId, entryNo, cricketMatchId } = useFirstParams<'contestId' | 'entryNo' | 'cricketMatchId'>();
  // Contest and entry are both required, and an empty string counts as missing. The match id is
  // optional and reaches the screen as null when empty.
  if (!contestId || !entryNo) return <Redirect href={FANTASY_HREF} />;
  return (
    <FantasyCompareScreen contestNo={contestId} entryNo={entryNo} cricketMatchId={cricketMatchId || null} />
  );
}
