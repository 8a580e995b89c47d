import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  icon: IconName;
  title: string;
  /** At the right end. */
  children: ReactNode;
}

/** The first line of the strips that stand between the feed's cards. */
export function StripHeader({ icon, title, children }: Props) {
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      <Box
        width={rs(22)}
        height={rs(22)}
        alignItems="center"
        justifyContent="center"
        borderRadius="sm"
        backgroundColor="secondary50"
      >
        <Icon name={icon} size={rs(13)} stroke={2} color="secondary600" />
      </Box>
      <Text variant="labelStrong" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {title}
      </Text>
      {children}
    </Box>
  );
}
