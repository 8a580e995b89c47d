/*
 * Lays a bar with a short text and a way back over the top edge of the screen. It is positioned
 * absolutely, so the sign-in beneath is not pushed down and stays usable.
 */
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

/** Above the sign-in while all else is closed. */
export function TesterSignInBanner({ onBack }: { onBack: () => void }) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  // Goes into the padding and not into the position, so the bar's background also fills the strip
  // behind the status bar.
  const { top } = useSafeAreaInsets();
  return (
    <Box
      role="region"
      aria-label={t('common.maintenanceTitle')}
      position="absolute"
      top={0}
      left={0}
      right={0}
      zIndex={50}
      flexDirection="row"
      alignItems="center"
      gap="space3"
      paddingHorizontal="pageGutter"
      paddingBottom="space2"
      borderBottomWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      style={{ paddingTop: top + spacing.space2 }}
    >
      <Text variant="caption" flex={1}>
        {t('common.maintenanceSignInBanner')}
      </Text>
      <Button title={t('common.maintenanceBack')} variant="ghost" size="sm" onPress={onBack} />
    </Box>
  );
}
