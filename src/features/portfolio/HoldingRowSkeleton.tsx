import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

/** Keeps the place of a closed position. */
export const HoldingRowSkeleton = ({ isLast = false }: { isLast?: boolean }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    borderWidth={1}
    borderColor="borderDefault"
    borderRadius="md"
    backgroundColor="surfaceCard"
    style={{ gap: 10, padding: 10, marginBottom: isLast ? 0 : 8 }}
  >
    <SkeletonBlock width={32} height={32} />
    <Box flex={1} style={{ gap: 6 }}>
      <SkeletonBlock width="75%" height={13} />
      <SkeletonBlock width="35%" height={10} />
    </Box>
    <Box alignItems="flex-end" style={{ gap: 6 }}>
      <SkeletonBlock width={56} height={13} />
      <SkeletonBlock width={40} height={10} />
    </Box>
  </Box>
);
