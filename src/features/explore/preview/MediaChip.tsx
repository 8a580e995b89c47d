/*
 * Draws a rounded chip around its children, and a badge that puts a status into such a chip and
 * passes compact on, so that padding and letters shrink together.
 */
import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';
import { mediaOverlayScrim } from '@/theme/mediaColors';
import { Box, Text } from '@/ui/primitives';

interface Props {
  /** A colour value. */
  color?: string;
  compact?: boolean;
  children: ReactNode;
}

/** Holds a few words over a picture. */
export function MediaChip({ color = mediaOverlayScrim.strong, compact = false, children }: Props) {
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal={compact ? 'space2' : 'space3'}
      paddingVertical="space1"
      borderRadius="full"
      style={{ backgroundColor: color }}
    >
      {children}
    </Box>
  );
}

/**
 * The status is shown as it comes, capitalised by style alone: "settled" reads "Settled". Compact
 * takes the letters from 11 to 10 but leaves the line height, so both sizes are equally high.
 */
export function StatusBadge({ status, compact = false }: { status: string; compact?: boolean }) {
  const rs = useRs();
  return (
    <MediaChip compact={compact}>
      <Text
        fontFamily="PlusJakartaSans_600SemiBold"
        fontSize={rs(compact ? 10 : 11)}
        lineHeight={rs(14)}
        color="textOnMedia"
        textTransform="capitalize"
      >
        {status}
      </Text>
    </MediaChip>
  );
}
