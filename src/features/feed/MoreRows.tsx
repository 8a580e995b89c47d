/*
 * Fills the place after a list's last row with a spinner while loading, and otherwise with a text
 * to press. The two replace each other, so nothing can be pressed here during a load.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';

interface Props {
  loading: boolean;
  onPress: () => void;
}

/** The end of a list that goes on. */
export function MoreRows({ loading, onPress }: Props) {
  const { t } = useTranslation();
  return (
    <Box alignItems="center" justifyContent="center" minHeight={44}>
      {loading ? (
        <Spinner />
      ) : (
        <Pressable role="button" onPress={onPress} style={BUTTON}>
          <Text variant="labelStrong" color="textLink">
            {t('portfolio.loadMore')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}

/**
 * May stand below MoreRows because it is read only when that draws, after the whole module has
 * run.
 */
const BUTTON = { paddingVertical: 12, paddingHorizontal: 24 };
