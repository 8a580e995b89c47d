/*
 * Draws a tinted notice with an info icon, a title that has `code` filled in, and a hint below it.
 * It keeps no state and checks nothing, so it shows for whatever code it is given.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

/**
 * `code` goes into the title as it is: an empty one still draws the note, so whether to show it is
 * the caller's decision.
 */
export function AffiliateJoinNote({ code }: { code: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      testID="affiliate-join-note"
      flexDirection="row"
      gap="space3"
      padding="space3"
      borderWidth={1}
      borderRadius="md"
      borderColor="actionYes100"
      backgroundColor="actionYes50"
    >
      <Icon name="info" size={rs(18)} stroke={2} color="actionYes700" />
      <Box flex={1} gap="space1">
        <Text variant="labelStrong" color="actionYes700">
          {t('auth.affiliateJoiningTitle', { code })}
        </Text>
        <Text variant="caption" color="actionYes700">
          {t('auth.affiliateJoiningHint')}
        </Text>
      </Box>
    </Box>
  );
}
