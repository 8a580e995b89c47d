/*
 * Draws the button that asks for more rows.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { Text } from '@/ui/primitives';

export function LoadMore({ loading, onPress }: { loading: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  // Disabled while loading, as each press raises the limit by another page and a second tap would
  // ask for more than the reader wanted.
  return (
    <Pressable role="button" disabled={loading} onPress={onPress} style={ROOM}>
      <Text variant="labelStrong" color={loading ? 'textSecondary' : 'textLink'}>
        {loading ? t('common.loading') : t('common.loadMore')}
      </Text>
    </Pressable>
  );
}

const ROOM = { minHeight: 44, paddingHorizontal: 24, alignSelf: 'center', justifyContent: 'center' } as const;
