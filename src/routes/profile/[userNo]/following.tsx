/*
 * Lists whom a user follows, or shows the not-found screen when the address gives no usable
 * number.
 */
import { ProfileSocialListScreen } from '@/features/social/community/ProfileSocialListScreen';
import { useUserNoParam } from '@/features/social/community/profileParams';
import { NotFoundScreen } from '@/shell/NotFoundScreen';

export default function ProfileFollowingRoute() {
  const userNo = useUserNoParam();
  return userNo ? (
    <ProfileSocialListScreen key={userNo} userNo={userNo} kind="following" />
  ) : (
    <NotFoundScreen />
  );
}
