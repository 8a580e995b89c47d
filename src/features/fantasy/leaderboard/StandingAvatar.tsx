/*
 * Adapts a standing to the shared leaderboard avatar. A standing has no username of its own, so
 * the display name fills that place and gives the initials too.
 */
import { initialsForEntry } from '@/features/social/leaderboard/leaderboardModel';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';

import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';

interface Props {
  row: FantasyInvestmentStanding;
  size: number;
}

export const StandingAvatar = ({ row: { displayName, avatarUrl }, size }: Props) => (
  <LeaderboardAvatar
    username={displayName}
    avatarUrl={avatarUrl}
    initials={initialsForEntry(displayName, '', displayName)}
    size={size}
  />
);
