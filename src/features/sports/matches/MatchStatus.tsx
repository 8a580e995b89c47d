/** How a match stands, in a word or two; nothing before it begins. */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { StatusPill } from '@/ui/badges/StatusPill';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FootballMatchState } from './footballState';
import type { TennisMatchState } from './tennisState';

/**
 * Looked up by state.ending, so a further ending needs its entry here. The const assertion keeps
 * the keys literal for the typed t function.
 */
const ENDINGS = {
  penalties: 'football.penalties',
  extraTime: 'football.extraTime',
  fullTime: 'football.fullTime',
} as const;

function LivePill() {
  const { t } = useTranslation();
  return <StatusPill compact>{t('common.live')}</StatusPill>;
}

const Ending = ({ children }: { children: ReactNode }) => (
  <Text variant="metaStrong" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
    {children}
  </Text>
);

/**
 * Upcoming, cancelled and finished return early, so below them the state is a running match with
 * halfTime and minuteLabel.
 */
export function FootballMatchStatus({ state }: { state: FootballMatchState }) {
  const { t } = useTranslation();
  if (state.kind === 'upcoming') return null;
  if (state.kind === 'cancelled') return <Ending>{t('football.cancelled')}</Ending>;
  if (state.kind === 'finished') return <Ending>{t(ENDINGS[state.ending])}</Ending>;
  // Half-time wins over the minute, which may be null during the break. With neither, the live
  // pill stands alone.
  const label = state.halfTime ? t('football.halfTime') : state.minuteLabel;
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: 6 }}>
      <LivePill />
      {label && (
        <Text variant="metaStrong" color="no500" fontVariant={['tabular-nums']} numberOfLines={1}>
          {label}
        </Text>
      )}
    </Box>
  );
}

/**
 * Whatever is neither upcoming nor in play reads as ended, so a retirement and a match settled
 * early look the same here.
 */
export function TennisMatchStatus({ state }: { state: TennisMatchState }) {
  const { t } = useTranslation();
  if (state.kind === 'upcoming') return null;
  return state.kind === 'inPlay' ? <LivePill /> : <Ending>{t('tennis.ended')}</Ending>;
}
