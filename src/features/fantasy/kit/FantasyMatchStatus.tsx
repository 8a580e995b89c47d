/*
 * Draws the state of a match as a small centred column, from a record that the caller has worked
 * out already; nothing is timed here. The phase picks what is shown: a live pill, the word for a
 * finished match, or the countdown, which turns to a warning colour when the record is urgent. The
 * note about the lineups goes with the countdown, so it is gone once the phase is no longer
 * upcoming.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyMatchStatusRecord } from '../data/phases';

interface Props {
  status: FantasyMatchStatusRecord;
  /** Says below the countdown that the elevens are known. */
  lineupsOut?: boolean;
  /** A countdown that ticks doesn't push its neighbours about. */
  fixedWidth?: boolean;
}

/** The time until a match, or that it is played or over. */
export function FantasyMatchStatus({ status, lineupsOut = false, fixedWidth = true }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { phase, countdown, urgent } = status;
  // Also decides the width: 84 scaled units are held for a countdown with fixedWidth, while the
  // pill and the finished text take the room they need.
  const isAhead = phase === 'upcoming';
  return (
    <Box alignItems="center" style={{ gap: rs(2), width: isAhead && fixedWidth ? rs(84) : undefined }}>
      {phase === 'live' && <StatusPill compact>{t('fantasy.live')}</StatusPill>}
      {phase === 'over' && (
        <Text variant="captionStrong" color="textSecondary" {...LETTER_ROOM}>
          {t('fantasy.completed')}
        </Text>
      )}
      {isAhead && (
        <Text
          variant="captionStrong"
          color={urgent ? 'warning700' : 'textPrimary'}
          textAlign="center"
          fontVariant={['tabular-nums']}
        >
          {countdown}
        </Text>
      )}
      {isAhead && lineupsOut && (
        <Box flexDirection="row" alignItems="center" gap="space1">
          <Box width={rs(5)} height={rs(5)} borderRadius="full" backgroundColor="yes500" />
          <Text variant="meta" color="yes700" {...LETTER_ROOM} numberOfLines={1}>
            {t('fantasy.lineupsOut')}
          </Text>
        </Box>
      )}
    </Box>
  );
}
