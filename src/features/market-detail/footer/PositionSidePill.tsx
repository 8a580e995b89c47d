/*
 * Draws a small coloured label for the side a position is on, with the market's own outcome names
 * where it has them.
 */
import { useTranslation } from 'react-i18next';

import { labelToShort } from '@/market/outcomes';
import { namesToCut } from '@/market/shortNames';
import type { PositionSummary } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * `satisfies` checks the colour names yet keeps the exact keys, so a side without a look fails to
 * compile where it is used as an index.
 */
const LOOKS = {
  yes: { fill: 'actionYes50', ink: 'actionYes700' },
  no: { fill: 'actionNo50', ink: 'actionNo700' },
  mixed: { fill: 'surfaceInput', ink: 'textSecondary' },
} satisfies Record<string, Record<'fill' | 'ink', ColorToken>>;

interface Props {
  /**
   * Never null: a caller without a side must leave the pill out.
   */
  side: NonNullable<PositionSummary['side']>;
  yesLabel?: string | null;
  noLabel?: string | null;
  dense?: boolean;
}

/** Which outcome the user's shares are of. */
export function PositionSidePill({ side, yesLabel, noLabel, dense = false }: Props) {
  const { t } = useTranslation();
  const { fill, ink } = LOOKS[side];
  // The two names are passed as a pair, even though one pill shows at most one of them.
  const [yes, no] = namesToCut([yesLabel ?? t('common.yes'), noLabel ?? t('common.no')]);
  const labels = {
    yes,
    no,
    mixed: t('common.mixed', { defaultValue: 'Mixed' }),
  };
  const label = labels[side];
  return (
    <Box
      flexShrink={1}
      paddingHorizontal={dense ? 'space1' : 'space2'}
      borderRadius="full"
      backgroundColor={fill}
      style={{ paddingVertical: 2 }}
    >
      <Text variant={dense ? 'footnote' : 'microBold'} color={ink} {...LETTER_ROOM} numberOfLines={1}>
        {dense ? labelToShort(label) : label}
      </Text>
    </Box>
  );
}
