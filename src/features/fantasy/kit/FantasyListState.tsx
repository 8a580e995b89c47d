import type { ComponentProps, ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import type { IconName } from '@/ui/iconGlyphs';
import { Box } from '@/ui/primitives';

import { fantasyFailureMessage } from '../data/failures';

interface Props {
  /** Nothing is there yet. */
  loading: boolean;
  /** Only while nothing is there: old data are better than a failure. */
  error: unknown;
  /** Left out where there always is something. */
  empty?: boolean;
  emptyTitle?: string;
  emptyBody?: string;
  emptyAction?: ReactNode;
  emptyIcon?: IconName;
  children?: ReactNode;
}

const SKELETONS = [0, 1, 2, 3];

/** Around every list and detail of the area: what stands there until the content does, or in its place. */
export function FantasyListState({
  loading,
  error,
  empty = false,
  emptyTitle = '',
  emptyBody,
  emptyAction,
  emptyIcon = 'trophy',
  children,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  if (loading) {
    return (
      <Box gap="space3">
        {SKELETONS.map((row) => (
          <SkeletonBlock key={row} height={rs(72)} borderRadius="lg" />
        ))}
      </Box>
    );
  }
  if (error) {
    return (
      <Box gap="space3">
        <Notice icon="trophy" title={t('fantasy.loadError')} description={fantasyFailureMessage(error, t)} />
        <Button variant="secondary" title={t('fantasy.retry')} onPress={refetchFailed} />
      </Box>
    );
  }
  if (!empty) return children;
  return (
    <Box gap="space3">
      <Notice icon={emptyIcon} title={emptyTitle} description={emptyBody} />
      {emptyAction}
    </Box>
  );
}

/** The card has a page's gutter of its own, and stands within one already. */
function Notice(props: ComponentProps<typeof EmptyStateCard>) {
  const { spacing } = useTheme();
  return (
    <Box style={{ marginHorizontal: -spacing.pageGutter }}>
      <EmptyStateCard {...props} />
    </Box>
  );
}
