/*
 * Draws grey blocks in the layout of the real upper part: avatar with two lines and a button, the
 * follow counts, then the balance card. The avatar's 64 and the shared minimum height must match
 * the real parts, or the page jumps when they replace the blocks.
 */
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Card } from '@/ui/primitives';

import { FOLLOW_COUNTS_MIN_HEIGHT } from './ProfileFollowCounts';

/** Keeps the place of the tab's upper part until profile and wallet are there. */
export function ProfileTopSkeleton() {
  const rs = useRs();
  return (
    <Box testID="profile-top-skeleton" gap="space4">
      <Box flexDirection="row" alignItems="center" gap="space3">
        <SkeletonBlock width={rs(64)} height={rs(64)} borderRadius="full" />
        <Box flex={1} gap="space2">
          <SkeletonBlock width="60%" height={rs(18)} />
          <SkeletonBlock width="40%" height={rs(14)} />
        </Box>
        <SkeletonBlock width={rs(72)} height={rs(40)} />
      </Box>
      <SkeletonBlock height={rs(FOLLOW_COUNTS_MIN_HEIGHT)} borderRadius="lg" />
      <Card gap="space3">
        <SkeletonBlock height={rs(40)} />
        <SkeletonBlock height={rs(16)} />
        <SkeletonBlock height={rs(48)} />
      </Card>
    </Box>
  );
}
