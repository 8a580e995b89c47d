/*
 * Shows what was invested and what it is worth now, side by side in one pressable row. The trend
 * between the two amounts gives the current value its arrow and colour. While loading, both
 * figures are placeholders and there is no trend, so nothing is coloured by amounts that aren't
 * known yet. Each half shrinks its own figure to fit.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated, { FadeInDown, ReduceMotion } from 'react-native-reanimated';

import { formatInrAmount, NO_FIGURE } from '@/market/money';
import type { PositionSummary } from '@/market/types';
import { useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { resolveTrend } from './footerForm';

/**
 * There is no entry for an even result: the trend is then null, and the value goes without arrow
 * and special colour.
 */
const TREND = {
  up: { arrow: '↑', color: 'actionYes700' },
  down: { arrow: '↓', color: 'actionNo700' },
} as const;

interface Props extends Pick<PositionSummary, 'invested' | 'currentValue'> {
  loading: boolean;
  onPress: () => void;
}

/** What the user has paid for the shares on this market, and what they are worth. Leads to all about them. */
export function PositionTotals({ invested, currentValue, loading, onPress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const enterMs = useMotionDuration(300);
  const trend = loading ? null : resolveTrend({ invested, currentValue });
  // Nothing invested is written out here and doesn't go through the formatter; the current value
  // has no such exception.
  const paid = invested === 0 ? '₹0' : formatInrAmount(invested);
  // The arrow is part of the text, so it also counts towards the length by which `Total` scales
  // the figure.
  const worth = `${trend ? TREND[trend].arrow : ''}${formatInrAmount(currentValue)}`;
  // `ReduceMotion.Never` keeps Reanimated from dropping the entrance by itself, so how long it
  // lasts depends on `enterMs` alone.
  return (
    <Animated.View entering={FadeInDown.duration(enterMs).delay(50).reduceMotion(ReduceMotion.Never)}>
      <Pressable role="button" onPress={onPress} style={({ pressed }) => ({ opacity: pressed ? 0.7 : 1 })}>
        <Box flexDirection="row" alignItems="center" gap="space2">
          <Total icon="wallet" label={t('portfolio.totalInvested')} value={loading ? NO_FIGURE : paid} />
          <Box width={1} height={rs(36)} backgroundColor="surfaceDivider" />
          <Total
            icon="markets"
            label={t('portfolio.totalCurrent')}
            value={loading ? NO_FIGURE : worth}
            color={trend ? TREND[trend].color : undefined}
          />
          <Icon name="chevUp" size={rs(16)} color="textSecondary" />
        </Box>
      </Pressable>
    </Animated.View>
  );
}

const FITS = 12; // characters that half of the row holds at full size

interface TotalProps {
  icon: IconName;
  label: string;
  value: string;
  /**
   * Without one the figure is drawn in the primary text colour.
   */
  color?: ColorToken;
}

function Total({ icon, label, value, color = 'textPrimary' }: TotalProps) {
  // The variant's own size is needed as a number, since the figure below is drawn at a fraction of
  // it.
  const { fontSize = 0 } = useTheme().textVariants.amountStrong;
  // The size is cut in proportion to the length: 15 characters give 12 / 15, or 0.8 of the full
  // size, while 8 would give 1.5 and are held at 1. This works from the character count alone,
  // before anything is measured. `minWidth` of 0 lets the text become narrower than its content,
  // so one long amount can't push the other half aside.
  return (
    <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space2">
      <IconTile icon={icon} color="textSecondary" ground="surfaceInput" size={36} iconSize={18} />
      <Box flex={1} minWidth={0}>
        <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
        <Text
          variant="amountStrong"
          color={color}
          fontVariant={['tabular-nums']}
          numberOfLines={1}
          adjustsFontSizeToFit // for the system's larger letters; browsers can't
          minimumFontScale={0.4}
          fontSize={fontSize * Math.min(1, FITS / value.length)}
        >
          {value}
        </Text>
      </Box>
    </Box>
  );
}
