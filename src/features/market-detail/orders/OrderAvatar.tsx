import { useTranslation } from 'react-i18next';

import type { TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

interface Props {
  side: TradeSide | null;
  /** Of the outcome's name; null for its side instead. */
  letters: string | null;
  size?: number;
}

/** The outcome that an order is about, as a badge in the colour of its side. */
export function OrderAvatar({ side, letters, size = 34 }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const color = side === null ? 'neutral400' : side === 'yes' ? 'actionYes600' : 'actionNo600';
  return (
    <Box
      width={rs(size)}
      height={rs(size)}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      backgroundColor={color}
    >
      <Text variant={size > 40 ? 'bodyStrong' : 'microStrong'} color="textOnMedia" numberOfLines={1}>
        {letters ?? (side && t(`common.${side}`).toUpperCase())}
      </Text>
    </Box>
  );
}
