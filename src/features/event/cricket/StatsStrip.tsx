/*
 * Shows three figures side by side: the rate so far, the rate needed and the target. The last two
 * count only in a chase, which is told by a target above 0. Whatever is missing reads as a dash,
 * so the three cells keep their places.
 */
import { useTranslation } from 'react-i18next';

import { type CricketScoreboard, NO_SCORE } from '@/features/sports/cricket/scoreboard';
import { cricketHero } from '@/theme/mediaColors';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { cardSizes } from './cardSizes';

interface Props {
  board: CricketScoreboard;
  compact?: boolean;
}

/**
 * The board marks a missing rate with the same NO_SCORE as a missing score, so it is turned into a
 * dash here and the marker itself isn't shown.
 */
const figureOf = (rate: string) => (rate === NO_SCORE ? '-' : rate);

/** How fast runs come, how fast they must, and how many are wanted. */
export function StatsStrip({ board: { crr, rrr, target }, compact = false }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // While the target is 0, the needed rate is shown as a dash even if the board holds a value for
  // it.
  const isChase = target > 0;
  return (
    <Box
      flexDirection="row"
      borderWidth={1}
      style={{ borderColor: cricketHero.statsBorder, borderRadius: rs(12), paddingVertical: rs(8) }}
    >
      <Figure icon="markets" color="actionYes500" label={t('event.statCrr')} {...{ compact }}>
        {figureOf(crr)}
      </Figure>
      <Figure icon="target" color="actionYes500" label={t('event.statRrr')} {...{ compact }}>
        {isChase ? figureOf(rrr) : '-'}
      </Figure>
      <Box width={1} style={{ backgroundColor: cricketHero.divider }} />
      <Figure icon="target" color="textSecondary" label={t('event.statTarget')} {...{ compact }}>
        {isChase ? String(target) : '-'}
      </Figure>
    </Box>
  );
}

interface FigureProps {
  icon: IconName;
  color: ColorToken;
  label: string;
  compact: boolean;
  /**
   * Text only, so a number such as the target has to be turned into a string by the caller.
   */
  children: string;
}

function Figure({ icon, color, label, compact, children }: FigureProps) {
  const rs = useRs();
  // The line height is the figure plus 6 before scaling: 18 gives 24 in the regular card, 15 gives
  // 21 in the compact one. A change to `figure` moves both.
  const sizes = cardSizes(compact);
  return (
    <Box flex={1} flexDirection="row" alignItems="center" justifyContent="center" gap="space2">
      <Icon name={icon} size={rs(sizes.icon)} color={color} />
      <Box flexShrink={1}>
        <Text variant="note" numberOfLines={1} {...LETTER_ROOM}>
          {label}
        </Text>
        <Text
          fontFamily="PlusJakartaSans_700Bold"
          fontSize={rs(sizes.figure)}
          lineHeight={rs(sizes.figure + 6)}
          color="textPrimary"
          fontVariant={['tabular-nums']}
          numberOfLines={1}
        >
          {children}
        </Text>
      </Box>
    </Box>
  );
}
