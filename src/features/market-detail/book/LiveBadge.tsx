/*
 * Draws a small pill with a dot and the translated word for live, or nothing at all unless `live`
 * is set.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/** Says that what stands beside it changes by itself. */
export function LiveBadge({ live = false }: { live?: boolean }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Stands after the hooks, which must run in the same order on each render even when `live`
  // changes.
  if (!live) return null;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      borderRadius="full"
      backgroundColor="no50"
      style={{ paddingHorizontal: rs(8), paddingVertical: rs(3) }}
    >
      <Box width={rs(5)} height={rs(5)} borderRadius="full" backgroundColor="no500" />
      <Text variant="microBold" color="no700" letterSpacing={0.4} textTransform="uppercase" {...LETTER_ROOM}>
        {t('common.live')}
      </Text>
    </Box>
  );
}
