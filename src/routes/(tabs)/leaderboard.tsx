/*
 * Shows the leaderboard screen as a tab, without props.
 */
import { LeaderboardScreen } from '@/features/social/leaderboard/LeaderboardScreen';

export default function LeaderboardTab() {
  return <LeaderboardScreen />;
}
