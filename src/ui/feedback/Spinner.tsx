import { useTranslation } from 'react-i18next';
import { ActivityIndicator } from 'react-native';

import { useTheme } from '@/theme/theme';

/** Turns where content is on its way. */
export function Spinner() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return <ActivityIndicator aria-label={t('common.loading')} color={colors.brand600} />;
}
