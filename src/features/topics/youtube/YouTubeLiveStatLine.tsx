import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRowInView } from '@/features/feed/LiveInView';
import type { EventRow } from '@/market/types';
import { useInFront } from '@/navigation/useInFront';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { LiveCounter } from './LiveCounter';
import { REFETCH_MS, useEventLiveStats } from './useEventLiveStats';

/** After this long without an answer the next one is caught up with at once. */
const OLD_MS = 2 * REFETCH_MS;
const CATCH_UP_MS = 400;

/** The number that an event is about, as it moves. */
export function YouTubeLiveStatLine({ event }: { event: Pick<EventRow, 'eventNo' | 'metadata'> }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { fontSize, lineHeight = rs(18), fontFamily } = useTheme().textVariants.labelStrong;
  const isInFront = useInFront();
  const isInView = useRowInView();
  const { metric, value, updatedAt } = useEventLiveStats(event.eventNo, event.metadata, {
    history: false,
    enabled: isInFront && isInView,
  });
  // A row that is scrolled out of sight keeps its number, and with it its height.
  const [shown, setShown] = useState({ value, updatedAt, countMs: REFETCH_MS });
  const next = value ?? (isInFront ? shown.value : null);
  const nextAt = updatedAt ?? shown.updatedAt;
  if (next !== shown.value || nextAt !== shown.updatedAt) {
    const isOld = nextAt !== null && shown.updatedAt !== null && nextAt - shown.updatedAt > OLD_MS;
    setShown({ value: next, updatedAt: nextAt, countMs: isOld ? CATCH_UP_MS : REFETCH_MS });
  }
  if (!metric || next === null) return null;
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: rs(6) }}>
      <Box width={rs(6)} height={rs(6)} borderRadius="full" backgroundColor="no500" />
      <LiveCounter value={next} durationMs={shown.countMs} {...{ fontSize, lineHeight, fontFamily }} />
      <Text variant="caption" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {t(`event.liveStatsLabels.${metric}`)}
      </Text>
    </Box>
  );
}
