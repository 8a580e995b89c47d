/*
 * Sets a heading above a column of notifications, or bars in their place while they are awaited.
 * Both forms go through the same section, which keeps their margins and gaps alike.
 */
import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

import { NotificationRowSkeleton } from './NotificationRow';

/** The entries of one day. */
export function NotificationGroup({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Section
      title={
        <Text variant="micro" color="textSecondary" role="heading" letterSpacing={0.4}>
          {title}
        </Text>
      }
    >
      {children}
    </Section>
  );
}

/**
 * The index can serve as key because the placeholders hold no state and never change places. With
 * 0 rows only the heading's bar is left.
 */
export function NotificationGroupSkeleton({ rows }: { rows: number }) {
  const rs = useRs();
  return (
    <Section title={<SkeletonBlock width={rs(72)} height={rs(10)} />}>
      {Array.from({ length: rows }, (_row, at) => (
        <NotificationRowSkeleton key={at} />
      ))}
    </Section>
  );
}

/**
 * Takes the title as a node, since it is a text in one case and a bar in the other.
 */
function Section({ title, children }: { title: ReactNode; children: ReactNode }) {
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter" paddingTop="space4" gap="space2">
      {title}
      <Box style={{ gap: rs(10) }}>{children}</Box>
    </Box>
  );
}
