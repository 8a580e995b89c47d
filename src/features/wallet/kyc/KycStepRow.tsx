/*
 * Draws one step as a card with three looks. A step that is done has a check and a badge, the
 * active one a stronger frame and a start button, and the rest their number and a chevron. The row
 * keeps no state: the parent says which look applies, and hears of a press through `onStart`.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, type ViewStyle } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { KycStep } from './kycSteps';

/**
 * The parent uses `id` for the key and to pick the active step; nothing in the row reads it.
 */
interface Props extends Omit<KycStep, 'id'> {
  /**
   * Counts from zero, and is shown plus one: index 1 reads 2.
   */
  index: number;
  /**
   * Must not be true together with `done`, or the badge and the start button would both appear.
   * `KycScreen` rules that out.
   */
  isActive: boolean;
  onStart: () => void;
}

/**
 * Android draws its shadow from `elevation`, iOS from opacity and radius, so each entry has all
 * three. `satisfies` checks the values but keeps the exact keys, so a misspelt one doesn't
 * compile.
 */
const SHADOW = {
  active: { shadowOpacity: 0.1, shadowRadius: 8, elevation: 2 },
  atRest: { shadowOpacity: 0.04, shadowRadius: 2, elevation: 1 },
} satisfies Record<string, ViewStyle>;

export const KycStepRow = memo(function KycStepRow({
  label,
  subtitle,
  done,
  index,
  isActive,
  onStart,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  // The start button never gets lower than 44: if `rs(44)` came to 40, `Math.max` would still give
  // 44.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space3"
      borderRadius="lg"
      borderWidth={1}
      borderColor={isActive ? 'secondary600' : 'borderDefault'}
      backgroundColor="surfaceCard"
      style={{
        shadowColor: colors.shadowBase,
        shadowOffset: { width: 0, height: 1 },
        ...(isActive ? SHADOW.active : SHADOW.atRest),
      }}
    >
      <Box
        width={rs(36)}
        height={rs(36)}
        alignItems="center"
        justifyContent="center"
        borderRadius="md"
        backgroundColor={done ? 'yes50' : isActive ? 'secondary50' : 'neutral100'}
      >
        {done ? (
          <Icon name="check" size={rs(18)} stroke={2.5} color="yes700" />
        ) : (
          <Text variant="labelStrong" color={isActive ? 'secondary700' : 'textSecondary'}>
            {index + 1}
          </Text>
        )}
      </Box>
      <Box flex={1} minWidth={0}>
        <Text variant="cardTitle" {...LETTER_ROOM}>
          {label}
        </Text>
        <Text variant="caption" color="textSecondary">
          {subtitle}
        </Text>
      </Box>
      {done && (
        <Box paddingHorizontal="space3" paddingVertical="space1" borderRadius="full" backgroundColor="yes50">
          <Text variant="captionStrong" color="yes700">
            {t('kyc.done')}
          </Text>
        </Box>
      )}
      {isActive && (
        <Pressable role="button" aria-label={t('kyc.startStep', { step: label })} onPress={onStart}>
          <Box
            minHeight={Math.max(44, rs(44))}
            justifyContent="center"
            paddingHorizontal="space4"
            borderRadius="md"
            backgroundColor="brand600"
          >
            <Text variant="labelStrong" color="textOnBrand">
              {t('kyc.start')}
            </Text>
          </Box>
        </Pressable>
      )}
      {!done && !isActive && <Icon name="chevRight" size={rs(18)} color="textSecondary" />}
    </Box>
  );
});
