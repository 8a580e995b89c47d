import { useRs } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Box, Icon, Text } from '../primitives';

interface Props {
  title: string;
  description?: string;
  icon?: IconName;
}

/** Stands in place of a list that has nothing to show. */
export function EmptyStateCard({ title, description, icon = 'chartBars' }: Props) {
  const rs = useRs();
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
        <Box
          alignItems="center"
          justifyContent="center"
          width={rs(56)}
          height={rs(56)}
          borderRadius="full"
          backgroundColor="surfaceInput"
        >
          <Icon name={icon} size={rs(24)} stroke={2} color="brand500" />
        </Box>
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
