/*
 * Turns the phase of an over into a pill's wording and colours, and draws that pill. Choosing and
 * drawing are kept apart, so a caller can alter the text in between, as the match list does when
 * it puts the over's number in front.
 */
import type { TFunction } from 'i18next';

import { Box, Text } from '@/ui/primitives';

import type { OverPhase } from './overPhase';

export interface ZbPill {
  text: string;
  bg: string;
  ink: string;
}

/**
 * 75 seconds give "1:15" and negative ones "0:00". The remainder is not rounded, so the seconds
 * should be whole.
 */
const clockOf = (seconds: number) =>
  `${Math.floor(Math.max(0, seconds) / 60)}:${String(Math.max(0, seconds) % 60).padStart(2, '0')}`;

/** How an over stands; without a clock nobody knows when its betting ends. */
export function zbStatusPill(
  phase: OverPhase,
  seconds: number,
  isVoid: boolean,
  t: TFunction,
  clocked = true,
): ZbPill {
  switch (phase) {
    case 'betting':
      return {
        text: clocked
          ? t('casino.zbPillBetting', { clock: clockOf(seconds) })
          : t('casino.zbPillBettingOpen'),
        bg: '#F2B925',
        ink: '#2B1D00',
      };
    case 'live':
      return { text: t('casino.zbInPlay'), bg: '#E0453F', ink: '#FFFFFF' };
    case 'result':
      // A voided over shares the phase 'result' with a counted one; only this flag tells them
      // apart.
      return isVoid
        ? { text: t('casino.zbPillRefunded'), bg: '#7B5BD6', ink: '#FFFFFF' }
        : { text: t('casino.zbPillResult'), bg: '#2E9E5B', ink: '#FFFFFF' };
    case 'waiting':
      return { text: t('casino.zbPillWaiting'), bg: '#3A3F63', ink: '#C9CCE6' };
  }
}

interface PillProps {
  pill: ZbPill;
  maxFontSizeMultiplier?: number;
}

export const StatusPill = ({ pill: { text, bg, ink }, maxFontSizeMultiplier }: PillProps) => (
  <Box
    paddingHorizontal="space3"
    paddingVertical="space1"
    borderRadius="full"
    style={{ backgroundColor: bg }}
  >
    <Text
      variant="diceSmall"
      numberOfLines={1}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      fontVariant={['tabular-nums']}
      style={{ color: ink }}
    >
      {text}
    </Text>
  </Box>
);
