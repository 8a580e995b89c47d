/*
 * Draws as many rows as count asks for, each with two skeleton bars of 38% and 22% width at
 * opposite edges; a count of zero leaves an empty box.
 */
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

/** Keep the place of a list that is still loading. */
export function MarketTabPlaceholderRows({ count }: { count: number }) {
  const rs = useRs();
  return (
    <Box style={{ gap: rs(10) }}>
      {Array.from({ length: count }, (_, at) => (
        <Box key={at} flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width="38%" height={rs(12)} />
          <SkeletonBlock width="22%" height={rs(12)} />
        </Box>
      ))}
    </Box>
  );
}
