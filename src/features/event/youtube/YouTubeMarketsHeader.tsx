/*
 * Draws a heading whose translated text takes in the number of markets.
 */
import { useTranslation } from 'react-i18next';

import { Text } from '@/ui/primitives';

export function YouTubeMarketsHeader({ count }: { count: number }) {
  const { t } = useTranslation();
  return (
    <Text variant="subhead" role="heading">
      {t('youtube.marketsHeading', { count })}
    </Text>
  );
}
