/*
 * Shows a centred card with an icon, a title and, if there is one, a line of description. It holds
 * no state and offers no action, so a way out of the emptiness has to come from the screen around
 * it.
 */
import { useRs } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { IconTile } from '../badges/IconTile';
import { Box, Text } from '../primitives';

interface Props {
  title: string;
  description?: string;
  icon?: IconName;
}

/** Stands in place of a list that has nothing to show. */
export function EmptyStateCard({ title, description, icon = 'chartBars' }: Props) {
  const rs = useRs();
  // Fills its parent to centre the card, so it needs a parent with height to spare.
  return (
    <Box flex={1} justifyContent="center" paddingHorizontal="pageGutter">
      <Box
        alignItems="center"
        padding="space5"
        borderRadius="xl"
        borderWidth={1}
        borderColor="borderDefault"
        backgroundColor="surfaceCard"
      >
        <IconTile icon={icon} color="brand500" ground="surfaceInput" size={56} iconSize={24} stroke={2} />
        <Text variant="cardTitle" textAlign="center" style={{ marginTop: rs(14) }}>
          {title}
        </Text>
        {description && (
          <Text variant="body" color="textSecondary" textAlign="center" style={{ marginTop: rs(6) }}>
            {description}
          </Text>
        )}
      </Box>
    </Box>
  );
}
