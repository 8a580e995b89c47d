/*
 * Shows how many markets are ticked, beside one button that adds them to a filter and one that
 * makes a new filter of them.
 */
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  count: number;
  busy: boolean;
  onAddToFilter: () => void;
  onCreateFilter: () => void;
}

/** What can be done with the ticked markets. */
export function SelectionBar({ count, busy, onAddToFilter, onCreateFilter }: Props) {
  const { t } = useTranslation();
  // With an inset of 34 and a spacing of 12, the margin is -34 and the padding 46: the bar reaches
  // 34 further down, while its buttons stay 12 above the inset.
  const { bottom } = useSafeAreaInsets();
  const { spacing } = useTheme();
  // Locks both buttons while a request runs, so that a second press can't send the same markets
  // again; only the second button shows the loading.
  const disabled = count === 0 || busy;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="pageGutter"
      paddingTop="space3"
      borderTopWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      // The screen ends above the system's own bar; the colour goes on beneath it.
      style={{ marginBottom: -bottom, paddingBottom: bottom + spacing.space3 }}
    >
      <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {t('filters.selectedCount', { count })}
      </Text>
      <Button
        title={t('filters.addToFilter')}
        variant="secondary"
        size="sm"
        disabled={disabled}
        onPress={onAddToFilter}
      />
      <Button
        title={t('filters.createFilter')}
        size="sm"
        disabled={disabled}
        loading={busy}
        onPress={onCreateFilter}
      />
    </Box>
  );
}
