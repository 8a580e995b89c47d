/*
 * Draws one choice in the chip row of a grouped card: a label, the chance as a number and the same
 * chance as a bar. The figures come from the live entity of the market, while the selection is
 * decided by the parent and only shown here.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { isMarketTradingInactive } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { gaugeTone } from '@/ui/cards/ProbGauge';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  market: DisplayMarket;
  /** What tells it from the others. */
  label: string;
  selected: boolean;
  compact: boolean;
  /** Shares the row with the others, instead of scrolling. */
  fill: boolean;
  onPress: () => void;
}

/**
 * Sizes before scaling by rs. The two widths bound a chip in a scrolling row only; one that fills
 * takes an equal part of the row instead.
 */
const METRICS = {
  regular: { label: 14, share: 12, bar: 3, minWidth: 96, maxWidth: 140 },
  compact: { label: 13, share: 11, bar: 2, minWidth: 72, maxWidth: 120 },
};

/** One market of a group, with its chance. */
export function GroupedMarketChip({ market, label, selected, compact, fill, onPress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors, borderRadii, spacing } = useTheme();
  const live = useMarketEntity(market);
  const metrics = METRICS[compact ? 'compact' : 'regular'];
  const disabled = isMarketTradingInactive(live);
  // Serves as text, as the width of the bar and for its colour, so it has to be a whole number
  // from 0 to 100: 64.6 becomes 65, and 100.7 becomes 100.
  const pct = Math.min(100, Math.max(0, Math.round(live.yes)));
  // Taken off the padding again below: where rs(8) is 8, a chosen chip has 2 + 6 and any other 1 +
  // 7.
  const borderWidth = selected ? 2 : 1;
  // Where the market has a chipLabel, the percentage stands alone; otherwise the word for Yes goes
  // before it, to say which side the chance belongs to. A minWidth of 0 lets chips that share the
  // row shrink below the width of their text.
  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      {...pressOnSpace(onPress)}
      style={{
        ...(fill
          ? { flex: 1, minWidth: 0 }
          : { minWidth: rs(metrics.minWidth), maxWidth: rs(metrics.maxWidth) }),
        justifyContent: 'space-between',
        gap: spacing.space2,
        padding: rs(8) - borderWidth, // so that the chosen one is no larger
        borderWidth,
        borderColor: selected ? colors.brand500 : colors.borderDefault,
        borderRadius: borderRadii.md,
        opacity: disabled ? 0.5 : 1,
      }}
    >
      <Box
        flexDirection="row"
        flexWrap="wrap"
        alignItems="baseline"
        justifyContent="space-between"
        columnGap="space1"
      >
        <Text
          fontFamily="PlusJakartaSans_700Bold"
          fontSize={rs(metrics.label)}
          lineHeight={rs(metrics.label * 1.3)}
          color="textPrimary"
          fontVariant={['tabular-nums']}
          flexShrink={1}
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {label}
        </Text>
        <Text
          fontFamily="Inter_600SemiBold"
          fontSize={rs(metrics.share)}
          lineHeight={rs(metrics.share * 1.3)}
          color="textSecondary"
          fontVariant={['tabular-nums']}
        >
          {market.chipLabel ? `${pct}%` : `${t('common.yes')} ${pct}%`}
        </Text>
      </Box>
      <Box height={rs(metrics.bar)} borderRadius="full" overflow="hidden" backgroundColor="neutral200">
        <Box height="100%" width={`${pct}%`} borderRadius="full" backgroundColor={gaugeTone(pct).fill} />
      </Box>
    </Pressable>
  );
}
