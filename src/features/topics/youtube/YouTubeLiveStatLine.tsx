import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRowInView } from '@/features/feed/LiveInView';
import type { EventRow } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useInFront } from '../useInFront';
import { LiveCounter } from './LiveCounter';
import { REFETCH_MS, useEventLiveStats } from './useEventLiveStats';

/** The number that an event is about, as it moves. */
export function YouTubeLiveStatLine({ event }: { event: Pick<EventRow, 'eventNo' | 'metadata'> }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { fontSize, lineHeight = rs(18), fontFamily } = useTheme().textVariants.labelStrong;
  const isInFront = useInFront();
  const isInView = useRowInView();
  const { metric, value } = useEventLiveStats(event.eventNo, event.metadata, {
    history: false,
    enabled: isInFront && isInView,
  });
  // A row that is scrolled out of sight keeps its number, and with it its height.
  const [shown, setShown] = useState(value);
  const next = value ?? (isInFront ? shown : null);
  if (next !== shown) setShown(next);
  if (!metric || next === null) return null;
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: rs(6) }}>
      <Box width={rs(6)} height={rs(6)} borderRadius="full" backgroundColor="no500" />
      <LiveCounter value={next} durationMs={REFETCH_MS} {...{ fontSize, lineHeight, fontFamily }} />
      <Text variant="caption" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {t(`event.liveStatsLabels.${metric}`)}
      </Text>
    </Box>
  );
}
