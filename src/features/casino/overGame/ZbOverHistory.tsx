/*
 * Shows the overs already played as a sideways strip of tiles, each with its number, its runs and
 * any wickets. The colour tells how the runs stood against the line, and a refunded over has a
 * neutral tile without figures.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import type { PlayedOver } from './zorbatDocument';

function faceOf({ voidReason, runs, runsLine }: PlayedOver): string {
  // Tested first, so that a voided over takes neither the green nor the red, whatever its runs.
  if (voidReason) return '#3A3F63';
  // Strictly more is needed: with a line of 7.5, 8 runs are green and 7 red. Runs equal to the
  // line count as red.
  return runs > runsLine ? '#1F7A45' : '#9C2F2B';
}

/** The last overs of the match. */
export function ZbOverHistory({ overs }: { overs: readonly PlayedOver[] }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  // Stands after the hooks, which must run in the same order on every render.
  if (overs.length === 0) return null;
  const title = t('casino.zbLastOvers');
  return (
    <Box gap="space2">
      <Text variant="diceMicro">{title}</Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        accessibilityLabel={title}
        contentContainerStyle={{ gap: spacing.space2 }}
      >
        {overs.map((over) => (
          <Box
            key={over.roundNo}
            alignItems="center"
            minWidth={spacing.space12}
            padding="space2"
            borderRadius="lg"
            style={{ backgroundColor: faceOf(over) }}
          >
            <Text variant="diceSmall" color="diceOnDark" style={{ opacity: 0.75 }}>
              {t('casino.zbOverShort', { over: String(over.over) })}
            </Text>
            <Text variant="diceLabel" color="diceOnDark" fontVariant={['tabular-nums']}>
              {over.voidReason ? t('casino.zbRefundShort') : over.runs}
            </Text>
            {!over.voidReason && over.wickets > 0 && (
              <Text variant="diceSmall" style={{ color: '#FFB4B0' }}>
                {over.wickets > 1 ? `${over.wickets}W` : 'W'}
              </Text>
            )}
          </Box>
        ))}
      </ScrollView>
    </Box>
  );
}
