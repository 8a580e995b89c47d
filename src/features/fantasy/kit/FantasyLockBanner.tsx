/*
 * Shows a lock with a fixed heading and a line of explanation, announced as an alert. `calledOff`
 * changes only that explanation. The banner doesn't look at the match itself: whoever renders it
 * decides when it is locked.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

/** Tells that the match takes no more teams and entries. */
export function FantasyLockBanner({ calledOff = false }: { calledOff?: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      role="alert"
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space3"
      borderRadius="lg"
      backgroundColor="surfaceInput"
    >
      <Icon name="lock" size={rs(20)} color="textSecondary" />
      <Box flex={1} minWidth={0}>
        <Text variant="labelStrong">{t('fantasy.lineupsLocked')}</Text>
        <Text variant="caption" color="textSecondary">
          {t(calledOff ? 'fantasy.calledOffBody' : 'fantasy.lineupsLockedBody')}
        </Text>
      </Box>
    </Box>
  );
}
