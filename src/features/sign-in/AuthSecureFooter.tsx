/*
 * Draws a centred note on data security beside a shield. The lock is laid over the shield in an
 * absolute box, so it takes no room and the centring of its parent puts it in the middle.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

export function AuthSecureFooter() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="center" gap="space2">
      <Box alignItems="center" justifyContent="center">
        <Icon name="shield" size={rs(22)} color="secondary600" />
        <Box position="absolute">
          <Icon name="lock" size={rs(9)} stroke={2.5} color="secondary600" />
        </Box>
      </Box>
      <Text variant="caption" flexShrink={1} style={{ maxWidth: rs(220) }}>
        {t('auth.dataSecureNote')}
      </Text>
    </Box>
  );
}
