/*
 * Shows a public profile by user number, or the not-found screen without one.
 */
import { CommunityProfileScreen } from '@/features/social/community/CommunityProfileScreen';
import { useUserNoParam } from '@/features/social/community/profileParams';
import { NotFoundScreen } from '@/shell/NotFoundScreen';

export default function PublicProfileByUserNoRoute() {
  const userNo = useUserNoParam();
  // The key starts afresh for another user.
  return userNo ? <CommunityProfileScreen key={userNo} userNo={userNo} /> : <NotFoundScreen />;
}
