/*
 * Sets the mark and the app name in one row, with the branding's name first and the translated
 * brand name in lower case as the fallback.
 */
import { useTranslation } from 'react-i18next';

import { BUILD_BRANDING } from '@/theme/branding';
import type { ColorToken } from '@/theme/palette';
import { VelunMark } from '@/ui/badges/VelunMark';
import { Box, Text } from '@/ui/primitives';

/** The logo and the name beside it. */
export function VelunWordmark({
  markSize = 22,
  color = 'textPrimary',
}: {
  /**
   * Resizes the mark alone; the name keeps its h3 size.
   */
  markSize?: number;
  color?: ColorToken;
}) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <VelunMark size={markSize} />
      <Text variant="h3" color={color} letterSpacing={-0.2}>
        {BUILD_BRANDING.appName ?? t('auth.brandName').toLowerCase()}
      </Text>
    </Box>
  );
}
