import { useTranslation } from 'react-i18next';

import { hotTagLabelKey } from '@/market/categoryList';
import type { HotTag } from '@/market/types';

import { StatusPill } from '../badges/StatusPill';
import { Box, LETTER_ROOM, Text } from '../primitives';

interface Props {
  hotTag?: HotTag | null;
  category?: string | null;
}

/** The tag that made a card hot, and what the card is about. */
export function HotCategoryBadges({ hotTag, category }: Props) {
  const { t } = useTranslation();
  const name = category?.trim();
  if (!hotTag && !name) return null;
  return (
    <Box flexDirection="row" flexWrap="wrap" style={{ gap: 6 }}>
      {hotTag && (
        <StatusPill kind="hot" compact>
          {t(hotTagLabelKey(hotTag))}
        </StatusPill>
      )}
      {name && (
        <Box
          flexShrink={1}
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="full"
          backgroundColor="surfaceCard"
          style={{ paddingHorizontal: 6, paddingVertical: 1 }} // with the border as high as the pill beside it
        >
          <Text variant="micro" {...LETTER_ROOM} numberOfLines={1}>
            {name}
          </Text>
        </Box>
      )}
    </Box>
  );
}
