import { useTranslation } from 'react-i18next';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

/** Stands where the bets are while there is nothing to bet on. */
export function NextRoundCard({ clockLabel }: { clockLabel: string }) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const rs = useRs();
  return (
    <Box
      minHeight={rs(140)}
      alignItems="center"
      justifyContent="center"
      gap="space2"
      padding="space4"
      borderRadius="xl"
      backgroundColor="diceCard"
      style={shadows.elev1}
    >
      {/* Not the whole card: readers would say every second. */}
      <Text variant="diceBody" textAlign="center" aria-live="polite">
        {t('casino.nextRoundStartsIn')}
      </Text>
      <Text variant="diceTitle" fontVariant={['tabular-nums']}>
        {clockLabel}
      </Text>
    </Box>
  );
}
