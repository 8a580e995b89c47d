/*
 * Shows the same profile screen as the number route, found by username and started afresh for
 * another name.
 */
import { CommunityProfileScreen } from '@/features/social/community/CommunityProfileScreen';
import { useUsernameParam } from '@/features/social/community/profileParams';

export default function PublicProfileByUsernameRoute() {
  const username = useUsernameParam();
  return <CommunityProfileScreen key={username} username={username} />;
}
