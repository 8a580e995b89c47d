import type { ReactNode } from 'react';

import { IconTile } from '@/ui/badges/IconTile';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  icon: IconName;
  title: string;
  /** At the right end. */
  children: ReactNode;
}

/** The first line of the strips that stand between the feed's cards. */
export function StripHeader({ icon, title, children }: Props) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <IconTile
        icon={icon}
        color="secondary600"
        ground="secondary50"
        size={22}
        iconSize={13}
        stroke={2}
        radius="sm"
      />
      <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {title}
      </Text>
      {children}
    </Box>
  );
}
